#pragma once
#include "client/room/lobby/ListPages.h"
#include "client/room/lobby/RoomListCards.h"
#include "client/room/lobby/RoomPrompts.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

struct Item_t_star_sign;
namespace GMClient {
struct GameMsg_S2C_GetRoomListRes;
} // namespace GMClient

namespace Modules::UI {

/// The base of the two windows that answer to ui_select_room. It leaves the player's old room, enters a lobby, keeps its
/// list of rooms fresh, and enters rooms. The room's director takes over when that succeeds.
class RoomListWnd : public QVFullScreenWnd, public IRoomFun {
protected:
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_CreateRoomBtn);
    WIDGET(SceneObject, m_FindBtn);
    WIDGET(SceneObject, m_QuickJoin);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(UIToggle, emptyRooms);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(UI_Tag_Cell, m_BtnObjStarTag);
    WIDGET(UI_RoomPwd, m_UIRoomPwd);

public:
    UIFlag GetUIFlag() const override;
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void ResetUIData() override;
    void Update() override;

    void EnterRoom(u32 roomId, const Secret<std::string>& pwd) override;
    void EnterYachtRoom(u32 roomid) override;
    void InviteEnterRoom(const RoomInviterInfo& info);
    void AskForPassword(u32 roomId);
    void ClickCreateRoom();
    virtual void RequestRoomList();

protected:
    static constexpr int kNormalTab = 0, kStarTab = 1, kYachtTab = 2;

    /// Opens the wanted tab as soon as the player is out of their room, and then enters the room of an invitation.
    void Begin(const UIWndData& wndData);
    void ShowRoomListInfo(int tab);
    void RestartList(); // The first page is requested in the next frame.
    void OpenDropPreview();
    bool IsInLobby() const { return m_refreshTimeInterval.has_value(); }
    bool IsStarTab() const { return m_curRoomType == CreateRoomType::StarSignRoom; }

    virtual void OnClickQuickJoin();
    virtual void ShowTab() = 0;
    virtual bool HidesBusyRooms() const;
    virtual void OnListShown(bool isEmpty) = 0;
    virtual bool ReturnsAsStarLobby() const = 0;

    int m_wantedTab = kNormalTab;
    CreateRoomType m_curRoomType = CreateRoomType::Normal;
    i32 m_showGameRoomModeList = 0; // The dance mode that is listed; 0 lists all.
    Row<Item_t_star_sign> m_listedSign; // None lists all.
    ListPages m_pages;
    std::shared_ptr<Endable> m_entering; // The wait mask.

private:
    void RequestRoomListRes(const GameMsg_S2C_GetRoomListRes& msg);
    void JoinPartyRes(u32 code);
    void EnterRoomFailHandle(EEnterRoomRes result);
    void QuickEnterRoomFailHandle(EQuickEnterRoomRes result);
    void ClickGoBack();

    std::optional<float> m_refreshTimeInterval; // It is empty until the lobby is entered.
    std::optional<RoomInviterInfo> m_invitation; // It waits until the lobby is entered.
    Lifetime m_leaving;
};

} // namespace Modules::UI
