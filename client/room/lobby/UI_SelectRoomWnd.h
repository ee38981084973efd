#pragma once
#include "client/room/lobby/RoomListWnd.h"
#include "client/room/lobby/StarSignButtons.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

ENUM(ESelectRoomType, i32, None, Heart, Star, Yacht)

/// The lobby that the city opens. It lists normal rooms, star-sign rooms and yacht parties along a curve.
/// TODO(social): the yacht tab gets its party rows, the player's own party, the invitations with their red dot, and the guide.
class UI_SelectRoomWnd : public RoomListWnd {
    WIDGET(UITexture, m_BG);
    WIDGET(UITexture, m_ModeSign);
    WIDGET(UIButton, m_PreviewBtn);
    WIDGET(SceneObject, m_AllMode);
    WIDGET(UIToggle, m_AllModeBtn);
    WIDGET(UISprite, m_pickedMode);
    WIDGET(UILabel, m_pickedModeName);
    WIDGETS(SceneObject, m_SimpAllModeArray, 7);
    WIDGET(StarSignButtons, m_StarAllMode);
    WIDGET(SceneObject, m_SimpScrollObj);
    WIDGET(UIScrollView, m_SimpScrollView);
    WIDGET(UIGrid, m_roomGrid);
    WIDGET(SceneObject, m_noRooms);
    WIDGET(SceneObject, m_YachtScrollObj);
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
    void LateUpdate() override;

private:
    void ShowTab() override;
    i32 RoomsPerPage() const override;
    bool HidesBusyRooms() const override;
    void OnListShown(bool isEmpty) override;
    bool ReturnsAsStarLobby() const override;

    void ShowPickedMode(int button);
    void OnClickSelectMode(int button);
    void OnClickStarMode(Row<Item_t_star_sign> sign);
    void OnDragFinished();

    ImageSlot iMage_BG, iMage_Font;
    std::optional<float> tempY; // The list's place when the drag began.
};

} // namespace Modules::UI
