/*
 * Passes a component's life calls on to functions of the same name in a script table. Load fetches
 * the table by ComponentName and keeps its Update and LateUpdate, which spares a lookup by name in
 * each frame; the other functions are looked up at each call. Awake tries to load first, and Start
 * tries again if there is still no table.
 */
#include "client/app/script/LuaComponentLoader.h"

#include "client/app/script/ScriptManager.h"
#include "client/core/events/QVGameEvent.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"

COMPONENT(LuaComponentLoader)

bool LuaComponentLoader::IsLuaWnd() const { return ToLower(ComponentName).find("wnd") != std::string::npos; }
// The search ignores case. "ShopFullScreenWnd" passes this test and IsLuaWnd, "ShopWnd" only the
// latter.
bool LuaComponentLoader::IsFullScreenWnd() const { return ToLower(ComponentName).find("fullscreenwnd") != std::string::npos; }

bool LuaComponentLoader::Load()
{
    if (ComponentName.empty())
        return false;
    try {
        m_table = ScriptManager::Singleton().GetLuaTable(ComponentName);
    } catch (const ScriptError& error) { // no module, or a broken one
        // A script error ends here as a log entry, and the empty table then makes Load return
        // false.
        Log::Write(LogLevel::Error, error.what());
    }
    if (!m_table)
        return false;
    SceneObject* const object = &Object();
    m_table.Set("transform", object);
    m_table.Set("gameObject", object);
    // Looked up once, so an Update that the script assigns later is not called until Load runs
    // again.
    m_updateFunc = m_table.Get("Update");
    m_lateUpdateFunc = m_table.Get("LateUpdate");
    return true;
}

void LuaComponentLoader::CallLuaFunction(std::string_view funcName)
{
    if (funcName.empty())
        Log::Error("argument error: funcName");
    else if (!m_table)
        Log::Error("Lua table is null, name: {0}", ComponentName);
    else if (const ScriptValue function = m_table.Get(funcName))
        function.Call();
}

void LuaComponentLoader::Awake()
{
    if (Load())
        CallLuaFunction("Awake");
    else if (!ComponentName.empty())
        return LogMissingTable();
    Messenger::Broadcast(QVGameEvent::Event_OnLuaComponentLoad, this); // a name may still come
}

void LuaComponentLoader::Start()
{
    if (IsLuaWnd())
        Modules::UI::QVWnd::TryFixLuaWndDepth(this);
    if (!m_table) {
        if (ComponentName.empty())
            return Log::Error("string.IsNullOrEmpty(ComponentName)");
        if (!Load())
            return LogMissingTable();
    }
    CallLuaFunction("Start");
}

void LuaComponentLoader::Update()
{
    if (m_updateFunc)
        m_updateFunc.Call();
}

void LuaComponentLoader::LateUpdate()
{
    if (m_lateUpdateFunc)
        m_lateUpdateFunc.Call();
}

void LuaComponentLoader::OnEnable() { CallLuaFunction("OnEnable"); }
void LuaComponentLoader::OnDisable() { CallLuaFunction("OnDisable"); }

void LuaComponentLoader::OnDestroy()
{
    Messenger::Broadcast(QVGameEvent::Event_OnLuaComponentDestroy, this);
    // Guarded, so that an error in the script does not keep the references below from being
    // dropped.
    Loop::Guarded("the end of a script component", [&] { CallLuaFunction("OnDestroy"); });
    m_updateFunc = m_lateUpdateFunc = m_table = {};
}

void LuaComponentLoader::LogMissingTable() const { Log::Error("Load lua table failed, no table in {0}", ComponentName); }
