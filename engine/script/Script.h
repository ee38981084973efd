#pragma once
#include <functional>
#include <optional>

#include "engine/script/ScriptValue.h"

struct lua_State;

namespace engine {

/// The script environment: Lua 5.4 without files, processes and native libraries, fed with texts only.
/// Everything here happens on the main thread.
class Script : public Owner {
public:
    Script();
    ~Script() override;
    static Script& Of(lua_State* lua);

    /// Runs a text. An error names the chunk and the line.
    void Run(std::string_view text, std::string_view chunk);

    /// Runs the module of this name, once, and returns what it returned.
    ScriptValue Require(std::string_view module);
    /// Knows some modules by name and gives their texts. Asked one after the other, in the order in which they came.
    using Loader = std::function<std::optional<std::string>(const std::string& module)>;
    void AddLoader(Loader loader) { m_loaders.push_back(std::move(loader)); }

    /// A global value; null when there is none.
    ScriptValue Global(std::string_view name) const;

    /// Waits as a script would: a number of seconds, until a function returns true, for a task, or one frame for nil.
    static Task<> Wait(ScriptValue what);

    static Task<> AsTask(ScriptValue function); // one that may wait

    /// The same function, but an error in it goes to the log under this name and no further. It returns nothing.
    static ScriptValue WithErrorsLogged(const ScriptValue& function, std::string_view name);

    /// The operations of this name that scripts replace on the object, the nearest class first.
    static std::vector<std::string> ReplacedOperations(Owner& object, std::string_view operation);

    /// How much of the processor's time, in seconds, a call into the scripts may take.
    double LongestCall() const { return m_longestCall; }
    void SetLongestCall(double seconds) { m_longestCall = seconds; }

    void Step(); // a little of the housekeeping, every frame
    void Collect(); // all of it, now
    lua_State* Lua() const { return m_lua; }

private:
    static int FindModule(lua_State* lua);

    lua_State* m_lua;
    std::vector<Loader> m_loaders;
    double m_longestCall = 3;
};

} // namespace engine
