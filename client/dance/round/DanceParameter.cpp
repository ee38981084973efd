/*
 * Turns a room's choices into the parameters that start a round. A null stage leaves the name
 * empty and the camera effects at 0, which means a brighter light.
 */
#include "client/dance/round/DanceParameter.h"

#include "client/config/room/SceneTables.h"
#include "client/role/room/ClientRoomInfo.h"

namespace Dance {

DanceParameter DanceParameter::ChosenIn(const ClientRoomInfo& room, Row<Item_t_scene> stage, eDanceGameType type)
{
    DanceParameter chosen;
    chosen.MusicID = room.chooseSongId;
    chosen.difficulty = static_cast<i32>(room.chooseGameLevel);
    chosen.gameType = type;
    if (stage) {
        chosen.StageName = stage->f_Resources;
        chosen.CameraEffects = stage->f_CameraEffects;
    }
    return chosen;
}

} // namespace Dance
