/*
 * Starts a dance with the player as its one dancer, using the scene and mode already chosen in the
 * current room, so these must be set before the director is entered. The player's data is
 * registered with ClientRoom before the dance begins and taken back on exit.
 */
#include "client/idol/rounds/Director_IdolCompete.h"

#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioManager.h"

namespace Quovella {

void Director_IdolCompete::Enter()
{
    Director_OfflineRoom::Enter();
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(room.chooseSceneId);
    const Shared<RoomPlayerData> self = rooms.GetSelfRoomData();
    // Without a stage the round ends with a message.
    Dance::DanceParameter param = Dance::DanceParameter::ChosenIn(room, scene, eDanceGameType::IdolCompete);
    param.DancePlayerDataList = {self};
    rooms.SetSelf(self);
    rooms.EnterDance(param.gameType);
    // The background music is stopped before the dance starts, so that it does not play over the
    // song.
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetDanceModule().StartDance(room.chooseGameMode, param);
}

void Director_IdolCompete::Exit()
{
    Director_OfflineRoom::Exit();
    // This takes back what Enter has set, so the dancer's data does not outlast the round.
    ClientRoom::Singleton().SetSelf(nullptr);
}

} // namespace Quovella
