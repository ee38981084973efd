#pragma once
#include "client/protocol/room/RoomRecords.h"
#include "client/role/others/ProfileRequest.h"
#include "client/room/lobby/ListPages.h"
#include "client/room/lobby/RoomPrompts.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace GMClient {
struct GameMsg_S2C_GetRoomListRes;
} // namespace GMClient

/// The room that the lobby enters as soon as its first list has arrived.
struct MarryLobbyExtendData {
    u32 roomId = 0;
    Secret<std::string> roomPwd;
};

namespace Modules::UI {

class UI_MarryLobbyWnd;

/// A wedding room in the lobby's list. Without a room it offers to create one.
class UI_Cell_MarryRoomInfo : public Component {
    WIDGET(SceneObject, emptyRoomObj);
    WIDGET(SceneObject, roomInfoObj);
    WIDGET(UILabel, lblRoomNumb);
    WIDGET(UILabel, lblLeftName);
    WIDGET(UILabel, lblRightName);
    WIDGET(UILabel, lblPlayerNumb);
    WIDGET(UILabel, lblRoomState);
    WIDGET(SceneObject, lockObj);

public:
    void Awake() override;
    void InitRoom(const RoomBriefInfo* room, UI_MarryLobbyWnd& lobby); // Null shows the empty look.

private:
    Ref<UI_MarryLobbyWnd> m_lobbyWnd;
    std::optional<u32> m_roomId;
};

/// The lobby of weddings: its rooms, and the player's way to a wedding of their own. It opens once the player is out of
/// any other room.
class UI_MarryLobbyWnd : public QVFullScreenWnd, public ILobbyFun {
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, m_btnChurch);
    WIDGET(UITexture, txBG);
    WIDGET(SceneObject, m_married); // It takes the place of the next one for a married player.
    WIDGET(SceneObject, spinsterhoodObj);
    WIDGET(UITexture, txPhotoFrame);
    WIDGET(UILabel, m_labelCouple);
    WIDGET(UILabel, m_labelWeddingDay);
    WIDGET(PersonCell, m_self);
    WIDGET(PersonCell, m_partner);
    WIDGET(UILabel, lblSelfName);
    WIDGET(UILabel, lblPartnerName);
    WIDGETS(UI_Cell_MarryRoomInfo, roomCells, 6);
    WIDGET(UILabel, m_page);
    WIDGET(UIButton, m_btnPreviousPage);
    WIDGET(UIButton, m_btnNextPage);
    WIDGET(SceneObject, btnCreateRoom);
    WIDGET(SceneObject, btnFindRoom);
    WIDGET(UI_SearchRoomCtrl, searchRoomCtrl);
    WIDGET(UI_RoomPwd, uiRoomPwd);
    WIDGET(SceneObject, btnFindLovers);
    WIDGET(SceneObject, btnHoistingIntimacy);
    WIDGET(SceneObject, btnBuyRing);
    WIDGET(SceneObject, btnPutonRing);
    WIDGETS(SceneObject, targetEnoughObjs, 3); // A lover, the intimacy and the ring.
    WIDGET(UILabel, lblLoverLevelTarget);
    WIDGET(UILabel, m_levelTarget);
    WIDGET(SceneObject, m_areLevelsReached);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void ResetUIData() override;

    void EnterRoom(u32 roomId, const Secret<std::string>& password) override;
    void CreateNewRoom();

private:
    /// What a couple that wants to marry has already.
    struct Targets {
        bool m_hasLover = false;
        bool m_isCloseEnough = false;
        bool m_wearsNewRing = false; // One that has served at no wedding.
        bool m_ownsNewRing = false; // Nothing is worn, but such a ring lies in the bag.
        bool m_wearsUsedRing = false;
    };

    void LeaveRoomFirst();
    void EnterLobby();
    void ShowTargets();
    void ShowLevels();
    static Targets FindTargets(u32 neededLevel);
    void TurnPage(int step);
    void RequestRoomList();
    void RequestRoomListRes(const GameMsg_S2C_GetRoomListRes& reply);
    void EnterRoomFailHandle(EEnterRoomRes result);
    void ClickClose();
    void RaiseIntimacy();

    Targets m_targets;
    u32 m_needLoverLevel = 1;
    ListPages m_pages;
    std::optional<MarryLobbyExtendData> m_invitation;
    ImageSlot m_bgAsset, m_photoFrameAsset;
    ProfileRequest m_partnerProfile;
};

} // namespace Modules::UI
