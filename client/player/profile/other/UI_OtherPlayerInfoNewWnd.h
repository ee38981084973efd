/*
 * Declares the window for another player's profile, with its tabs, figure, background and photo
 * panel as widgets. The tabs share one profile, m_RoleInfo, which arrives through m_request and is
 * handed to a tab when that tab is chosen.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/player/profile/album/PhotoPanels.h"
#include "client/player/profile/cards/UI_BeautifyCardNewCtrl.h"
#include "client/player/profile/cards/UI_DressedUpCtrl.h"
#include "client/player/profile/other/OtherPlayerTabs.h"
#include "client/social/couples/profile/UI_OtherPlayer_Couple.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// Another player's profile. It opens with the role id, and stays unseen until the profile has arrived.
class UI_OtherPlayerInfoNewWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UI_TagManager, m_TagManager);
    WIDGET(UI_OtherPlayer_Info, m_info);
    WIDGET(UI_OtherPlayer_Couple, m_coupleCtrl);
    WIDGET(UI_OtherPlayer_Crew, m_CrewCtrl);
    WIDGET(UI_OtherPlayer_Gift, m_GiftCtrl);
    WIDGET(SceneObject, m_btnFamily);
    WIDGET(SceneObject, m_SpriteFoldTop);
    WIDGET(TweenPosition, m_RightTween);
    WIDGET(TweenPosition, m_CharacterTween);
    WIDGET(OtherPlayer_DressedUpCtrl, m_background);
    WIDGET(UI_BeautifyCardNewCtrl, m_beautifyCtrl);
    WIDGET(UI_OtherPlayerPhotoCtrl, m_photoCtrl);

public:
    // A role id of 0 opens nothing. The window named by hideID is hidden as this one opens, and by
    // default there is none.
    static void Create(UIFlag preID, u32 roleID, UIFlag hideID = UIFlag::none);

    const Shared<OtherPlayerInfo>& RoleInfo() const { return m_RoleInfo; } // Null until the profile has arrived.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;

private:
    void OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info);
    void ShowFigure();
    void OnChooseHandle(int index);
    void Fold(bool isFolded);
    void OnPhotoCellClick(UI_Cell_PhotoNew* cell);
    void HideSelf();

    ProfileRequest m_request;
    // OnHideWnd does not reset this, so on a later showing it holds the last profile received
    // until the next answer replaces it.
    Shared<OtherPlayerInfo> m_RoleInfo;
    // Change this only through Fold, or the tweens and the turned arrow no longer agree with it.
    bool m_closeMenu = false;
};

} // namespace Modules::UI
