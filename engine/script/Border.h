#pragma once
#include <lua.hpp>

#include "engine/base/Log.h"
#include "engine/script/Classes.h"
#include "engine/script/Slot.h"

// Values on their way between C++ and the Lua state. Only the .cpp files of this folder include this.

namespace engine::script {

// Places in the registry: the metatables of objects and vectors, and the owners that scripts hold, by address.
inline constexpr const char* kObject = "object";
inline constexpr const char* kFloats = "floats";
inline constexpr const char* kOwners = "owners";

/// What a script holds of anything that is no plain value.
struct Held {
    Thing m_thing; // as the type that it crossed with
    Whole m_whole;
    Owner* m_owner = nullptr; // null for plain objects
    std::shared_ptr<void> m_keep; // null for what is only lent
    Life m_life; // the owner's being; for something lent, the call it came with
    const Slot* m_passed = nullptr; // a task whose body runs past this slot

    /// An error when the object is gone.
    void Check() const;
    bool IsAlive() const { return m_life.Now() == Life::State::Alive; }
};

/// A Lua state whose scripts get a limited amount of time and memory.
lua_State* OpenState();
void CloseState(lua_State* lua);
void WatchLibraries(lua_State* lua); // once they are there
void OpenPatterns(lua_State* lua); // once the library of texts is there

/// An error when the call has had its time. Asked by the look at the clock, and by functions that may take long in one call.
void WatchTime(lua_State* lua, lua_Debug* = nullptr);
double ProcessorTime(); // in seconds

/// The scope of a call from C++ into the scripts. Objects lent to them during it are invalid afterwards, and a call that takes
/// too much of the processor's time ends with an error.
class Crossing {
public:
    Crossing();
    explicit Crossing(Life& life); // continues an earlier scope and leaves it open
    ~Crossing();

    static const Life& Now(); // of the innermost one

private:
    Life m_outer;
    double m_outerBegin;
    bool m_isClosing;
};

struct Limits;

/// Tells who goes on: a thread of the scripts, or C++, which gets all the memory that it asks for. An error of Lua's would run
/// through code that does not expect one.
class Turn {
public:
    enum class Who { Script, Host };
    Turn(lua_State* lua, Who who);
    Turn(const Turn&) = delete;
    ~Turn();

private:
    Limits& m_limits;
    lua_State* m_outer;
    i64 m_outerMost;
};

/// Puts a value on the stack. A way to free it hands the object over; otherwise it is lent. What lies in an object that a script
/// holds goes by that object's life.
void Push(lua_State* lua, const Thing& thing, void (*free)(void*) = nullptr);
void PushPart(lua_State* lua, const Thing& part, const std::shared_ptr<void>& keep, const Life& life);
void Push(lua_State* lua, const Signature& signature, void* const* arguments);

/// Whether the value could be an argument of this type.
bool Fits(lua_State* lua, int index, const Type& type);

/// The value as C++ has it; an error that says what was wanted and found.
std::shared_ptr<void> Read(lua_State* lua, int index, const Type& type);

/// Sets a C++ variable from a value that was read. Only plain values change.
void Assign(const Type& type, void* variable, void* value);

/// The object at this place; null when it is something else.
Held* HeldAt(lua_State* lua, int index);
void PushHeld(lua_State* lua, Held held);

/// What a value is called in errors, like its type.
std::string Describe(lua_State* lua, int index);

/// Fields of records, and the settings of components, by name. False when there is no such field.
using VisitFields = std::function<void(Archive&)>;
bool PushField(lua_State* lua, const VisitFields& visit, std::string_view name);
bool SetField(lua_State* lua, const VisitFields& visit, std::string_view name, int index);

/// Public members of the classes that the build has described (Record.h). False when there is no such member.
bool PushMember(lua_State* lua, const Held& held, std::string_view name);
bool SetMember(lua_State* lua, const Held& held, std::string_view name, int index);
/// Sets what a table names in an object. The rest stays as it is.
void SetMembers(lua_State* lua, int object, int table);

/// Leaves the stack as it found it.
struct StackTop {
    explicit StackTop(lua_State* lua) : m_lua(lua), m_top(lua_gettop(lua)) {}
    StackTop(const StackTop&) = delete;
    ~StackTop() { lua_settop(m_lua, m_top); }

    lua_State* const m_lua;
    const int m_top;
};

/// An error with the place where the script is. This takes no memory of the script's.
std::string WithPlace(lua_State* lua, const std::string& error);

/// Whether an error came out of a script. It says where already, and needs no more words on its way through further calls.
bool HasTrace(std::string_view error);

/// Makes a function fit for Lua: an error in it becomes an error of the script.
template <int (*Function)(lua_State*)>
int Guarded(lua_State* lua)
{
    try {
        const Turn turn(lua, Turn::Who::Host);
        return Function(lua);
    } catch (const std::exception& error) {
        if (HasTrace(error.what()))
            lua_pushliteral(lua, "");
        else
            luaL_where(lua, 1);
        lua_pushstring(lua, error.what());
    }
    lua_concat(lua, 2);
    return lua_error(lua);
}

/// Calls the function at this place with all that lies above it. An error of the script arrives as a ScriptError that begins with
/// the name.
void Call(lua_State* lua, int function, int results, std::string_view name);

/// Makes the function at this place fit for a coroutine. If the look at the clock ends a coroutine outside a protected call, Lua
/// allows no further looks there, and what the function wants closed could go on for ever. With a name, errors get it and a
/// trace.
void Protect(lua_State* lua, int function, const std::string_view* name = nullptr);

/// The error on top of the stack, which it leaves there. Where memory was refused, Lua says neither where nor why, but this does.
std::string ErrorText(lua_State* lua, std::string_view name);

/// The way between ScriptValue and the stack.
struct StackValue {
    static lua_State* Lua(const ScriptValue& value); // its Lua state; an error if it has none
    static void Push(lua_State* lua, const ScriptValue& value);
    static ScriptValue Take(lua_State* lua, int index); // null for nil
};

} // namespace engine::script
