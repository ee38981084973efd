#pragma once
#include "client/core/Core.h"
#include "client/ui/windows/ScriptWindow.h"
#include "engine/scene/SceneObject.h"
#include "engine/script/ScriptValue.h"

/// Binds an object to a script table: the table's functions take part in the object's life.
class LuaComponentLoader : public Component, public Modules::UI::ScriptWindow {
public:
    std::string ComponentName; // of the global table, and of the module that makes it
    SETTINGS(ComponentName)

    const ScriptValue& Table() const { return m_table; }
    void SetTable(ScriptValue table) { m_table = std::move(table); }

    bool IsLuaWnd() const override; // a window written in script
    bool IsFullScreenWnd() const;

    bool Load();
    void CallLuaFunction(std::string_view funcName); // passes no arguments; does nothing if the table lacks the function

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void LogMissingTable() const;

    ScriptValue m_table;
    ScriptValue m_updateFunc;
    ScriptValue m_lateUpdateFunc;
};
