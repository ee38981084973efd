#pragma once
#include "client/protocol/room/HomeRecords.h"
#include "client/room/scene/RoomBase.h"

namespace GMClient {
struct GameMsg_S2C_GetPlayerHomeInfoRes;
} // namespace GMClient

namespace Room {

class RoomSpirit;

/// A scene of the player's home. Only the local avatar walks there, and the server has no room for it.
class CourtyardRoom : public RoomBase {
public:
    /// Takes the player from the present scene to the yard.
    static void Visit();
    /// Changes between the yard and the house.
    static void SwitchTo(eRoomModel model);

    void Start(const RoomParam& param) override;
    void Dispose() override;
    void SelfPlayerSyncPosition(const Vec3&) override {}

protected:
    CourtyardRoom(eRoomModel model, UIFlag mainWindow) : RoomBase(model), m_mainWindow(mainWindow) {}

private:
    std::string_view StageFolder() const override { return ModelAssetHelp::SubFolder_Courtyard; }
    std::vector<Window> Windows() const override;
    RoomPlayers GetAllRoomPlayers() const override { return {m_self}; }
    bool CheckIsInRoom() override { return true; }

    const UIFlag m_mainWindow;
    Shared<RoomPlayerData> m_self;
};

/// The yard. It keeps the player's home record, and carries the requests that change it.
class CourtyardExternalRoom : public CourtyardRoom {
public:
    static CourtyardExternalRoom* Current(); // It is null unless the open room is the yard.

    CourtyardExternalRoom();
    ~CourtyardExternalRoom() override;
    void Start(const RoomParam& param) override;
    void Dispose() override;

    const std::optional<HomeInfo>& Home() const { return m_home; } // It is empty until the server has answered.
    /// Returns the name that the player gave to a room of the house, or else the default of the home's level. Room 0 is the
    /// building.
    std::string NameOfRoom(u8 roomID) const;

private:
    void LoadStageComplete() override { PlaceSpritesInTheScene(); }
    void PlaceSpritesInTheScene(); // It does nothing until both the stage and the record are there.
    void ReceiveGetPlayerHomeInfo(const GameMsg_S2C_GetPlayerHomeInfoRes& reply);
    void ChangeHomeBuildingName(u8 roomID, const std::string& name);
    void ChangeHomeSpriteShow(u8 pos, u32 spiritId);

    std::optional<HomeInfo> m_home;
    std::vector<Own<RoomSpirit>> m_roomSpiritList;
};

} // namespace Room
