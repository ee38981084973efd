/*
 * Turns a chosen theatre song into the parameter of a dance round and starts that round on
 * entering. The song's table row gives the mode, the difficulty and the music, while GetScene
 * picks the stage and its camera effects. When the round broadcasts
 * Event_OnGoBackFromStarlightDance, the director passes the callback on to the main city. A lesson
 * is noted in ClientRoom before the start and cleared on Exit.
 */
#include "client/dance/theatre/Director_StarlightDance.h"

#include "client/config/app/GameConfigTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Random.h"

namespace Quovella {

Director_StarlightDance::Director_StarlightDance(TheatreSong content, std::vector<Shared<RoomPlayerData>> selectedPlayers)
    : m_content(std::move(content)), m_selectedPlayers(std::move(selectedPlayers))
{}

void Director_StarlightDance::Enter()
{
    Director_OfflineRoom::Enter();
    // A round that cannot load may end inside its start.
    Messenger::AddListener(
        QVGameEvent::Event_OnGoBackFromStarlightDance, {m_current, this, &Director_StarlightDance::GoBackToMainCity});
    StartDance();
}

void Director_StarlightDance::Exit()
{
    Director_OfflineRoom::Exit();
    // Otherwise the next ordinary round would open a lesson that was left before its end.
    ClientRoom::Singleton().SetLesson({});
}

void Director_StarlightDance::StartDance()
{
    const Item_t_perform_music& song = *m_content.Config;
    // GetDanceMode does more than read: it also sets the lesson in ClientRoom, so it has to run
    // before the round starts.
    const eDanceGameMode mode = GetDanceMode();
    const Row<Item_t_scene> scene = GetScene(song);
    Dance::DanceParameter param;
    param.MusicID = song.f_MusicID;
    param.StageName = scene->f_Resources;
    param.CameraEffects = scene->f_CameraEffects;
    param.difficulty = song.f_MusicStar;
    param.ExtraData = m_content;
    param.DancePlayerDataList = m_selectedPlayers;
    // The player's own data goes to the front, before the selected partners. Only the parameter's
    // copy of the list grows, and m_selectedPlayers stays as it was.
    param.DancePlayerDataList.insert(param.DancePlayerDataList.begin(), ClientRoom::Singleton().GetSelfRoomData());
    AppInterface::GetDanceModule().StartDance(mode, param);
    AudioManager::Stop(eAudioChannel::BGM);
}

eDanceGameMode Director_StarlightDance::GetDanceMode() const
{
    using enum eDanceGameMode;
    constexpr std::pair<eDanceGameMode, eDanceGameMode> kRoundsAndLessons[] = {{StarlightTheatreBubble, BubbleGuide},
        {StarlightTheatreAudition, AuditionGuide}, {StarlightTheatreDynamic, DynamicGuide}, {StarlightTheatreTrack, TrackGuide}};
    // The table counts modes from 1. Mode 2 reads entry 1, so it plays StarlightTheatreAudition,
    // and a lesson also sets AuditionGuide.
    const i32 mode = m_content.Config->f_MusicMode;
    // An unknown mode still gets a bubble round, but no lesson is set for it.
    if (mode < 1 || mode > std::ssize(kRoundsAndLessons)) {
        Log::Error("Unknown music mode: {0}", mode);
        return StarlightTheatreBubble;
    }
    const auto [round, lesson] = kRoundsAndLessons[mode - 1];
    if (m_content.IsLesson())
        ClientRoom::Singleton().SetLesson(lesson);
    return round;
}

/* static */ Row<Item_t_scene> Director_StarlightDance::GetScene(const Item_t_perform_music& song)
{
    constexpr u32 kDanceStage = 2;
    const Config_t_scene& scenes = Config_t_scene::Singleton();
    // The configured scene serves only songs with index 0. If its row is missing, those songs draw
    // from the stages below like the others.
    if (const Row<Item_t_scene> first = scenes.GetConfig(Config_t_game_config::Singleton().StarlightFirstSongSceneID))
        if (song.f_MusicIndex == 0)
            return first;
    Rows<Item_t_scene> stages;
    for (const Item_t_scene& scene : scenes.Array)
        if (scene.f_SceneType == kDanceStage)
            stages.push_back(&scene);
    // The draw is random, so two calls for the same song may return different stages.
    return stages.empty() ? nullptr : stages[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(stages.size())))];
}

void Director_StarlightDance::GoBackToMainCity(Callback<> callback) { InCity(std::move(callback)); }

} // namespace Quovella
