/*
 * Declares the controls, handlers and small state of the window that is open while players wait
 * for a round. InitWndOnAwake ties clicks to the private handlers and RegisterMessage ties
 * messages to them, while OnShowWnd fills the window from the room's current data. The plain
 * members at the end hold what must last from one handler to the next.
 */
#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/room/RoomEvents.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/room/hud/cards/ActionAskQueue.h"
#include "client/room/waiting/Cell_PlayerListItem.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The overlay of the waiting room. Its seats and buttons are in UI_WaiteRoomWnd.cpp, and the rest in WaitRoomExtras.cpp.
class UI_WaiteRoomWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_SetRoomBtn);
    WIDGET(SceneObject, objInviteFrinedBtn);
    WIDGET(UIWidget, functionSelectObj);
    WIDGET(UIGrid, rbBtnsGrid);
    // This is both the button and its picture: it starts the round for the host, and switches a
    // guest between ready and waiting.
    WIDGET(UISprite, startGameSpr);
    WIDGET(UILabel, startLbl);
    WIDGET(SceneObject, m_BtnJoinDancer);

    // One of the two grids is visible at a time, chosen by changeGuestsToggle, whose value is true
    // for the audience.
    WIDGET(UIGrid, m_PlayerGrid);
    WIDGET(UIGrid, m_AudienceGrid);
    // The index in this array is the seat's position in the room, from 0 to 7.
    WIDGETS(Cell_PlayerListItem, playerListItemArray, 8);
    WIDGET(UIToggle, changeGuestsToggle);
    WIDGET(SceneObject, btnJoin);
    WIDGET(UILabel, lblJoin);

    WIDGET(UILabel, m_labelRoomInfo);
    WIDGET(UI_LabelCountDown, m_labelRoomInfoWithTime); // It takes that label's place in a match of the idols' election.
    WIDGET(SceneObject, btnIdolEventDetail);
    WIDGET(SceneObject, m_LockSprite);
    WIDGET(UILabel, m_SongName);
    WIDGET(SceneObject, bossObj);
    WIDGET(SceneObject, m_energyBtn);
    WIDGET(UILabel, m_labelApt);
    WIDGET(UI_LabelCountDown, m_RecoverTimeLabel);
    // A click hides the box itself; its parent goes when the reward is shown.
    WIDGET(SceneObject, boxObj);
    WIDGET(SceneObject, RatioObj);
    WIDGET(UILabel, lblRatio);
    WIDGET(SceneObject, dropNode);
    WIDGET(SceneObject, powerSetBtn);
    WIDGET(UIGrid, powerGrid);
    WIDGET(UIToggle, togglePower);
    // It is shown just while the room has a boss, whereas togglePower does not depend on one.
    WIDGET(UIToggle, toggleStar);
    WIDGET(TweenPosition, powerSetTweenPos);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void SetActiveByRoot(bool state) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    // Leaves without asking; OnClickGoBack puts the question first.
    void QuitWaitRoom();
    void RefreshPlayerList();
    void RequestKickPlayer(i16 pos);
    void RefreshBaseInfo();

private:
    void OnToggleChange();
    void RefreshPlayerUIList();
    void RefreshBtnText();
    void OnEnterPlayerHandle();
    void PromoteHost();
    void OnChangeRoleTypeRes(bool isSelf, EChangeRoomRoleTypeRes result);
    void OnClickStartBtn();
    void RoomStartHandle(ERequestToStartRes result);
    void OnClickChangeRoleType();
    void AskForSeat(RoleRoomType type);
    void OnClickGoBack();
    void OnClickSetRoomBtn();
    void ClickInviteFriendBtn();

    void SetBtnsStatus();
    void RefreshSong();
    void ShowPlayoffCountDown();
    void StartIdolEvent();
    void ShowInfoLine(std::string_view format, const std::string& name, const std::string& mode);
    void RefreshRoomNameAndPwd();
    void RefreshCurrentStarBossInfo(u8 bossId);
    void OnRefreshApt();
    void InitPowerSettingInfo();
    void OnChangeDropSetting();
    void OnClickArrowBtn();
    void InitRewardBox();
    void OnClickBoxBtn();
    void ShowReward();

    bool m_isEnterNewPlayer = false; // Somebody has entered since the host last changed.
    RoleRoomType m_roleTargetType = RoleRoomType::Dancer;
    std::shared_ptr<Endable> m_starting; // The wait mask.
    // RefreshBaseInfo sets both, the second by way of RefreshSong. RefreshRoomNameAndPwd uses them
    // again, so it needs an earlier RefreshBaseInfo.
    std::string m_modeName, m_starCountText;
    bool m_isShowPowerSetInfo = true;
    EffectSlot m_boxEffect;
    ActionAskQueue m_invitations;
};

} // namespace Modules::UI
