#include "client/pets/city/SpiritCityGuideRoom.h"

#include "client/config/app/GameConfigTables.h"
#include "client/core/UIFlag.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Room {

ROOM(SpiritCityGuideRoom, Guide_SpiritCity)

void SpiritCityGuideRoom::Dispose()
{
    SpiritCityRoom::Dispose();
    if (NoviceGuide::IsRunning())
        NoviceGuide::Instance()->Clear();
}

RoomPlayers SpiritCityGuideRoom::GetAllRoomPlayers() const
{
    RoomPlayers players = SpiritCityRoom::GetAllRoomPlayers();
    std::erase_if(players, [](const auto& player) { return player->roleId != ClientPlayer::Singleton().RoleID(); });
    return players;
}

void SpiritCityGuideRoom::LoadCharacterComplete()
{
    SpiritCityRoom::LoadCharacterComplete();
    const SceneObject* places = StageObject() ? StageObject()->Child("InitPos") : nullptr;
    if (!LocalPlayer() || !places || places->ChildCount() <= SpiritPoint)
        return;
    if (LocalPlayer()->agent)
        LocalPlayer()->agent->SetEnabled(false);
    LocalPlayer()->Body().SetPosition(places->ChildAt(SpiritPoint).Position() + Vec3(1, 0, 0));
}

void SpiritCityGuideRoom::ShowSpirits()
{
    ClientSpiritRefreshPoint spirit{Config_t_game_config::Singleton().SpiritCityGuide_SpiritID, eSpiritCatchType::Destiny};
    spirit.Point = SpiritPoint;
    Spirits().Add({MakeShared<ClientSpiritRefreshPoint>(spirit)});
}

void SpiritCityGuideRoom::ClickSpirit()
{
    Modules::UI::UIManager::Open(UIFlag::ui_qv_qte_shoot_spirit_guide,
        {.data = Config_t_game_config::Singleton().SpiritCityGuide_SpiritID, .previous = UIFlag::ui_spirit});
    Spirits().Clear();
}

} // namespace Room
