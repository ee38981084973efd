#pragma once
#include <any>

#include "client/config/dance/eDanceGameMode.h"
#include "client/role/room/RoomCommonDef.h"

struct Item_t_scene;

namespace ClientData {
class ClientRoomInfo;
class RoomPlayerData;
} // namespace ClientData

namespace Dance {

/// What a round is started with. The round keeps it for its whole life.
struct DanceParameter {
    u32 MusicID = 0;
    std::string StageName;
    std::vector<Shared<RoomPlayerData>> DancePlayerDataList; // Copies of the room's records, in stage order.
    i32 difficulty = 0;
    u32 BossId = 0;
    u32 CameraEffects = 0; // A stage without camera effects gets a brighter light.
    eDanceGameType gameType = eDanceGameType::Common;
    std::any ExtraData;
    RoleRoomType RoleType = RoleRoomType::Dancer;
    u8 reverseKey = 1; // The number of reversed arrows in the burst mode.

    /// What the room has chosen: the song, its level and the stage, which may be null. The dancers are still missing.
    static DanceParameter ChosenIn(const ClientRoomInfo& room, Row<Item_t_scene> stage, eDanceGameType type);
};

} // namespace Dance
