/*
 * Keeps the one script environment, feeds it modules from the script asset and finds the tables
 * that scripts define. Initialize queues its callback and loads the asset, and Start then answers
 * everyone waiting, once. Modules come in through BundleLuaLoader, which reads the same asset, so
 * it can deliver none before Initialize has made it. Dispose gives the manager up, and the next
 * Singleton call builds another.
 */
#include "client/app/script/ScriptManager.h"

#include "client/app/script/LuaComponentLoader.h"
#include "client/assets/AssetItems.h"

namespace {

struct Host {
    Own<ScriptManager> m_manager;
};

// Loaders that have no table yet are passed over before the condition is asked, so the result is
// the first match with a table, not simply the first match.
template <class Wanted>
ScriptValue TableOf(SceneObject& object, const Wanted& wanted)
{
    for (const Own<Component>& component : object.Components())
        if (const auto* loader = dynamic_cast<const LuaComponentLoader*>(component.get()))
            if (loader->Table() && wanted(*loader))
                return loader->Table();
    return {};
}

} // namespace

/* static */ ScriptManager& ScriptManager::Singleton()
{
    Own<ScriptManager>& manager = Single<Host>().m_manager;
    if (!manager)
        manager = New<ScriptManager>();
    return *manager;
}

ScriptManager::ScriptManager() : m_luaEnv(New<Script>())
{
    // Only the environment made here gets this loader. SetLuaEnv adds none to the one it puts in
    // its place.
    m_luaEnv->AddLoader([this](const std::string& module) { return BundleLuaLoader(module); });
}

ScriptManager::~ScriptManager() = default;

Script* ScriptManager::LuaEnv() const { return m_luaEnv.get(); }
void ScriptManager::SetLuaEnv(Own<Script> environment) { Retire(std::exchange(m_luaEnv, std::move(environment))); }

void ScriptManager::Initialize(Callback<> callback)
{
    // Once the scripts have started, a further callback is neither kept nor called.
    if (m_isStarted)
        return;
    // Queued before the load begins, so that a load which ends at once still finds it. Several
    // calls before the start are all answered by the same Start.
    m_onStart.Add(std::move(callback));
    if (!m_asset)
        m_asset = New<Common::LuaAssetItem>();
    m_asset->Load({this, &ScriptManager::Start}); // also after a load that failed
}

LoadState ScriptManager::State() const { return m_asset ? m_asset->State() : LoadState::Failed; }

void ScriptManager::Start()
{
    // The flag is set before the callbacks run, so one that calls Initialize again returns at once
    // instead of loading anew.
    if (std::exchange(m_isStarted, true))
        return;
    // The list is moved out first, so the callbacks do not run from a member that they could
    // change on the way.
    const Signal<> waiting = std::exchange(m_onStart, {});
    waiting();
}

void ScriptManager::Update()
{
    if (m_luaEnv)
        m_luaEnv->Step();
}

void ScriptManager::LoadLuaTable(std::string_view name)
{
    if (name.empty())
        Log::Error("string.IsNullOrEmpty(name)");
    else if (m_luaEnv)
        m_luaEnv->Require(name);
}

ScriptValue ScriptManager::GetLuaTable(std::string_view name)
{
    if (name.empty()) {
        Log::Error("string.IsNullOrEmpty(name)");
        return {};
    }
    if (!m_luaEnv)
        return {};
    // A table that exists already is returned without running a module. Otherwise the module is
    // run for its side effect of making the global, which is why the name is looked up a second
    // time.
    if (const ScriptValue table = m_luaEnv->Global(name); table.IsTable())
        return table;
    LoadLuaTable(name);
    const ScriptValue table = m_luaEnv->Global(name);
    return table.IsTable() ? table : ScriptValue();
}

/* static */ ScriptValue ScriptManager::GetLuaComponent(SceneObject* object)
{
    if (!object) {
        Log::Error("Argument null exception, transform == null");
        return {};
    }
    return TableOf(*object, [](const LuaComponentLoader&) { return true; });
}

/* static */ ScriptValue ScriptManager::GetLuaComponent(SceneObject* object, std::string_view type)
{
    // Unlike the overload without a type, which logs and returns null, this one throws when there
    // is no object.
    if (!object)
        throw std::invalid_argument("transform: wanted an object, but there is none");
    if (type.empty())
        throw std::invalid_argument("type: wanted the name of a script component, but it is empty");
    return TableOf(*object, [&](const LuaComponentLoader& loader) { return loader.ComponentName == type; });
}

/* static */ ScriptValue ScriptManager::AddLuaComponent(SceneObject& object, std::string_view type)
{
    LuaComponentLoader& loader = object.Add<LuaComponentLoader>();
    loader.ComponentName = type;
    loader.Load();
    return loader.Table();
}

/* static */ void ScriptManager::TestLuaHotfix()
{
    Log::Error("Lua hotfix failed.");
    try {
        const Script* environment = Singleton().LuaEnv();
        // Without an environment or a GameHelper table the value stays null, and nothing is
        // called.
        const ScriptValue helper = environment ? environment->Global("GameHelper") : ScriptValue();
        if (const ScriptValue show = helper.IsTable() ? helper.Get("ShowHotfixError") : ScriptValue())
            show.Call();
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Error, error.what());
    }
}

void ScriptManager::Dispose()
{
    if (m_luaEnv)
        m_luaEnv->Collect();
    if (m_asset)
        m_asset->Destroy();
    Retire(std::move(Single<Host>().m_manager)); // a script may have asked for it
}

std::optional<std::string> ScriptManager::BundleLuaLoader(const std::string& module) const
{
    if (!m_asset) {
        Log::Error("m_asset == null");
        return {};
    }
    if (module.empty()) {
        Log::Error("Load original lua failed, because filepath is empty");
        return {};
    }
    // The module name is used as it stands: "ui.main" is looked up as "ui.main.lua", with no dots
    // turned into folders.
    const std::string name = module + ".lua";
    if (const Shared<const TextAsset> text = m_asset->GetLua(name))
        return text->m_text;
    Log::Error("Load lua failed: {0}", name);
    return {};
}
