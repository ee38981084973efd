#pragma once
#include "client/room/lobby/RoomListWnd.h"
#include "client/room/lobby/StarSignButtons.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The lobby with two tabs and pages of six tiles, which invitations and the star signs lead to.
class UI_LobbyWnd : public RoomListWnd {
    WIDGET(SceneObject, modeSelectObj);
    WIDGET(TweenAlpha, modeTweenAlpha);
    WIDGET(TweenScale, modeTweenScale);
    WIDGET(SceneObject, m_outside);
    WIDGET(SceneObject, arrowSp);
    WIDGET(UILabel, modeLabel);
    WIDGETS(UIToggle, checkBoxArray, 6);
    WIDGET(SceneObject, dropPreviewBtn);
    WIDGET(UI_SearchRoomCtrl, searchRoomCtrl);
    WIDGET(UISlider, slider);
    WIDGET(StarSignButtons, m_starSigns);

public:
    struct LobbyExtendData {
        bool isStarSign = false;
        bool isInviteEnter = false;
        u32 roomID = 0;
        Secret<std::string> roomPwd;
    };

    /// Opens ui_select_room as this window, whose layout lies in another package than that of UI_SelectRoomWnd.
    static void Open(LobbyExtendData data, UIFlag previous = UIFlag::none, UIFlag hidden = UIFlag::none);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowTab() override;
    void OnListShown(bool isEmpty) override;
    bool ReturnsAsStarLobby() const override;

    void ResetStarSingButtons();
    void SelectStarSign(Row<Item_t_star_sign> sign);
    void OnCheckBoxChange(int mode);
    void ShowModePanel(bool isShown);
    void TurnPage(i32 step);

    bool m_isShowingModePanel = true;
};

} // namespace Modules::UI
