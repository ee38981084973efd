#pragma once
#include "client/role/room/RoomCommonDef.h"
#include "client/views/person/PersonCell.h"

namespace ClientData {
class RoomPlayerData;
}

namespace Modules::UI {

/// Returns what a person cell shows of a room's participant.
Person PersonInRoom(const RoomPlayerData& player);

/// The card of one seat in the waiting room.
class Cell_PlayerListItem : public Component {
    WIDGET(PersonCell, m_HeadIcon);
    WIDGET(UISprite, sexTypeSpr);
    WIDGET(UILabel, m_RoleName);
    WIDGET(UILabel, m_LvLbl);
    WIDGET(UILabel, readyLbl);
    WIDGET(SceneObject, m_HostFlag);
    WIDGET(SceneObject, m_flagOldPlayer);
    WIDGET(UI_VIPIcon, m_vipIcon);
    OPTIONAL_WIDGET(UISprite, spTeamBG);
    OPTIONAL_WIDGET(SceneObject, changeTeamBtn);
    WIDGET(UILabel, IdolLevel);
    WIDGET(SceneObject, IdolLevelIcon);

public:
    /// An empty seat, which has no data, hides the card.
    void ShowInfo(Shared<RoomPlayerData> data, bool isCoupleRoom);
    void RefreshUI();
    void Awake() override;

private:
    void ShowState();
    void ShowTeam();
    void ShowIdolLevel();
    void OnClickHeadIcon();

    Shared<RoomPlayerData> m_CurRoomPlayerData;
    bool m_isTeamType = false;
};

/// Marks an object as a seat.
class Room_PlayerPosition : public Component {
public:
    i32 pos = 0;
    RoomPosState posState = RoomPosState::Open;
    SETTINGS(pos, posState)
};

} // namespace Modules::UI
