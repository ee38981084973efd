/*
 * Starts the dance of a ranked match from the current room, then polls for its end and asks for
 * the way back to the hall's ranked page. Update takes the absence of a dance logic as the end of
 * the round, so Enter has to start the dance before the polling means anything.
 */
#include "client/progress/challenge/Director_ChallengeDance.h"

#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"

namespace Quovella {

void Director_ChallengeDance::Enter()
{
    Director_Room::Enter();
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(room.chooseSceneId);
    if (!scene)
        return Log::Error("the ranked match has an unknown stage, {0}, so it does not start", room.chooseSceneId);
    room.ResetAllDancersWaiteState();
    Dance::DanceParameter param = Dance::DanceParameter::ChosenIn(room, scene, eDanceGameType::DanceParty);
    param.BossId = room.bossId;
    param.reverseKey = room.reverseKeyCount;
    rooms.EnterDance(param.gameType);
    // Each dancer goes in as a clone, so the dance's list doesn't hold the room's own objects.
    for (const Shared<RoomPlayerData>& dancer : room.GetListDancer())
        param.DancePlayerDataList.push_back(dancer->Clone());
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetDanceModule().StartDance(room.chooseGameMode, param);
}

Own<DirectorBase> Director_ChallengeDance::Update()
{
    // The exchange is reached only when the dance logic is gone, and its old value lets a single
    // call through, however often Update runs after that.
    if (!AppInterface::GetDanceModule().DanceLogic() && !std::exchange(m_isLeaving, true))
        InCity([] { Modules::UI::UIManager::Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather}); });
    return Director_Room::Update();
}

} // namespace Quovella
