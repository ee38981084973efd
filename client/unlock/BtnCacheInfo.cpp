/*
 * Locks a button and gives it back. The constructor keeps the click handlers, hangs a padlock on
 * the button and makes a click show the tip instead; RecoverClick undoes this.
 */
#include "client/unlock/BtnCacheInfo.h"

#include "client/unlock/FuncOpenManager.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"

COMPONENT(FuncIdCtrl)

namespace {

constexpr Vec3 kLockPos{20, 20, 0}, kLockPosRoomLobby{-85, 0, 0};

void ShowPressedLook(SceneObject& button, bool isShown)
{
    if (UIButton* look = button.Get<UIButton>())
        look->SetEnabled(isShown);
}

} // namespace

// The handlers are copied here, before Set replaces them below. A handler given to the button
// while it is locked is lost when RecoverClick puts the copy back.
BtnCacheInfo::BtnCacheInfo(eFuncOpenKey lockedBy, SceneObject& button, LockUIType uiType)
    : key(lockedBy), btn(&button), m_originCallbck(UIEventListener::Get(button).m_onClick)
{
    // Without the template the button is locked all the same, only with no padlock to see.
    if (const Shared<const Template> prefab = lockPrefab()) {
        SceneObject& padlock = Instantiate(*prefab, &button);
        padlock.SetName(std::string(lockName));
        padlock.SetLayerOfTree(button.Layer());
        padlock.SetLocalPosition(uiType == LockUIType::Lobby ? kLockPosRoomLobby : kLockPos);
        padlock.SetActive(true);
    }
    ShowPressedLook(button, false);
    button.Need<FuncIdCtrl>().FuncId = key;
    // The handler captures the key and not this, because these objects move about in a vector.
    UIEventListener::Get(button).m_onClick.Set(button.GetLife()([lockedBy] { FuncOpenManager::PopLockTips(lockedBy); }));
}

void BtnCacheInfo::RecoverClick() const
{
    if (!btn)
        return;
    if (SceneObject* padlock = btn->Child(lockName))
        Destroy(padlock);
    ShowPressedLook(*btn, true);
    UIEventListener::Get(*btn).m_onClick = m_originCallbck;
}
