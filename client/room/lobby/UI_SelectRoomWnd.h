/*
 * Declares the window whose room tabs and yacht tab share one set of hooks from RoomListWnd. The
 * overrides branch on the tab, and the yacht side keeps its own pages, scroll view and grid. Party
 * answers arrive as messages and end up in ShowParties, either as a page of the list or as a
 * single party. Which of the two is asked for depends on m_showsOwnParty.
 */
#pragma once
#include "client/room/lobby/RoomListWnd.h"
#include "client/room/lobby/StarSignButtons.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_Party_ListRes;
struct GameMsg_S2C_Party_QuickEnterRes;
struct GameMsg_S2C_Party_SearchRes;
struct PartyBriefInfo;
} // namespace GMClient

namespace Modules::UI {

ENUM(ESelectRoomType, i32, None, Heart, Star, Yacht)

/// The lobby that the city opens. It lists normal rooms, star-sign rooms and yacht parties along a curve.
/// The yacht tab is in YachtTab.cpp.
class UI_SelectRoomWnd : public RoomListWnd {
    WIDGET(UITexture, m_BG);
    WIDGET(UITexture, m_ModeSign);
    WIDGET(UIButton, m_PreviewBtn);
    WIDGET(SceneObject, m_AllMode);
    WIDGET(UIToggle, m_AllModeBtn);
    WIDGET(UISprite, m_pickedMode);
    WIDGET(UILabel, m_pickedModeName);
    WIDGET(SceneObject, m_modeList);
    WIDGET(SceneObject, m_outside);
    // A button's index also picks its entry in kModeButtons, so the two must have the same length
    // and order.
    WIDGETS(SceneObject, m_SimpAllModeArray, 7);
    WIDGET(StarSignButtons, m_StarAllMode);
    WIDGET(SceneObject, m_SimpScrollObj);
    WIDGET(UIScrollView, m_SimpScrollView);
    WIDGET(UIGrid, m_roomGrid);
    WIDGET(SceneObject, m_noRooms);
    WIDGET(SceneObject, m_YachtScrollObj);
    WIDGET(UIScrollView, m_YachtScrollView);
    WIDGET(UIGrid, m_partyGrid);
    WIDGET(SceneObject, m_noParties);
    WIDGET(SceneObject, m_MyInviteBtn);
    WIDGET(SceneObject, m_RedPoint);
    WIDGET(SceneObject, m_MyRoomBtn);
    WIDGET(UILabel, m_myRoomLabel);
    WIDGET(SceneObject, YachtGrideBtn);
    WIDGET(SceneObject, fx_root);
    WIDGET(SceneObject, yachtGridePanel);
    WIDGET(UI_Select_Search, searchRoomCtrl);
    WIDGET(SceneObject, m_ACurve_Start);
    WIDGET(SceneObject, m_ACurve_End);

public:
    struct RoomExtendData {
        ESelectRoomType roomType = ESelectRoomType::Heart;
        bool isInviteEnter = false;
        u32 roomID = 0;
        Secret<std::string> roomPwd;
    };

    float xMin = -26, xMax = 26; // A card's place at the ends of the curve, and in its middle.
    SETTINGS(xMin, xMax)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    // Also called directly after a list is filled, not just by the engine.
    void LateUpdate() override;
    void RequestRoomList() override;

private:
    void OnClickQuickJoin() override;
    void ShowTab() override;
    bool HidesBusyRooms() const override;
    void OnListShown(bool isEmpty) override;
    bool ReturnsAsStarLobby() const override;

    void ShowPickedMode(int button);
    void OnClickSelectMode(int button);
    void OnClickStarMode(Row<Item_t_star_sign> sign);
    void OnDragFinished();

    // True for a room type that is not a waiting room.
    bool IsYachtTab() const;
    void InitYachtTab();
    void ShowYachtTab();
    void RequestPartyList();
    void RequestPartyListRes(const GameMsg_S2C_Party_ListRes& msg);
    void RequestSearchPartyRes(const GameMsg_S2C_Party_SearchRes& msg);
    void RequestQuickJoinPartyRes(const GameMsg_S2C_Party_QuickEnterRes& msg);
    // Fills the places of the grid in order. Parties beyond the number of places are not shown.
    void ShowParties(const std::vector<PartyBriefInfo>& parties);
    void OnYachtDragFinished();
    void OnClickMyRoom();
    void SetMyRoom(bool isOn);
    void OnClickMyInvite();
    void GetPartyInviteRes();
    void OnClickYachtGride();

    ImageSlot m_imageBG, m_imageFont;
    // Both scroll views use it, since one tab is in view at a time. It is emptied when the press
    // ends.
    std::optional<float> m_tempY; // The list's place when the drag began.
    // Apart from the room pages, so turning one list does not move the other.
    ListPages m_partyPages;
    bool m_showsOwnParty = false; // and no others
    // Set by a tap on the invitations and used up by the next GetPartyInviteRes, which tells an
    // answer the player waits for from one that came unasked.
    bool m_isClickMyInvite = false;
    EffectSlot m_guideHighlight;
};

} // namespace Modules::UI
