#pragma once
#include "client/assets/CommonTemplate.h"
#include "client/unlock/eFuncOpenKey.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

/// Decides where the padlock sits on a button.
ENUM(LockUIType, i32, None, Lobby, Max)

/// Marks a button with the function that has locked it.
class FuncIdCtrl : public Component {
public:
    eFuncOpenKey FuncId{};
};

/// A locked button, and the click handlers that it gets back.
class BtnCacheInfo {
public:
    static constexpr std::string_view lockName = "FunOpenlock";

    static void InitLockPrefab() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> lockPrefab() { return CommonTemplate::Get(kTemplate); }

    /// Puts the padlock on the button and lets its clicks show the function's tip.
    BtnCacheInfo(eFuncOpenKey lockedBy, SceneObject& button, LockUIType uiType);
    void RecoverClick() const;

    eFuncOpenKey key;
    Ref<SceneObject> btn;

private:
    static constexpr std::string_view kTemplate = "ui_fun_lock";

    Signal<SceneObject*> m_originCallbck;
};
