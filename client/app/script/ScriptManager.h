#pragma once
#include "client/assets/LoadState.h"
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/script/Script.h"

namespace engine {
class SceneObject;
}
namespace Common {
class LuaAssetItem;
}

/// The script host: the environment, the modules of the asset group "lua", and the tables that windows and activities
/// written in script are reached by.
class ScriptManager : public Owner {
public:
    static ScriptManager& Singleton(); // made on first use, with its environment

    ScriptManager();
    ~ScriptManager() override;

    Script* LuaEnv() const;
    void SetLuaEnv(Own<Script> environment);

    /// Loads the scripts and calls back when they are ready. The scripts start only once, so a later login finds them running.
    void Initialize(Callback<> callback);
    LoadState State() const;
    void Update(); // every frame

    void LoadLuaTable(std::string_view name); // runs the module of that name, once
    ScriptValue GetLuaTable(std::string_view name); // the global table; null when no module makes it

    // The table of a script component on the object: the first, or the first of a type.
    static ScriptValue GetLuaComponent(SceneObject* object);
    static ScriptValue GetLuaComponent(SceneObject* object, std::string_view type);
    static ScriptValue AddLuaComponent(SceneObject& object, std::string_view type);

    /// Says in the log that the scripts replace nothing. Scripts that work replace this.
    static void TestLuaHotfix();

    /// Ends the environment and everything in it. The next use makes a new one.
    void Dispose();

private:
    void Start();
    std::optional<std::string> BundleLuaLoader(const std::string& module) const;

    Own<Script> m_luaEnv;
    Own<Common::LuaAssetItem> m_asset;
    Signal<> m_onStart;
    bool m_isStarted = false;
};
