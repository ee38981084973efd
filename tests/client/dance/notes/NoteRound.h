#pragma once
#include <numeric>

#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ModeDance.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/sound/AudioManager.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

/// Runs one frame of another length, so that a press that falls between two of the next frames is made at that moment of the
/// song.
inline void AimAt(World::Finger& finger, float moment)
{
    constexpr auto kFrame = static_cast<float>(World::Finger::kFrameSeconds);
    const float toGo = moment - AudioManager::GetAudioTime(eAudioChannel::BGM);
    Single<Loop>().Step(kFrame / 2 + std::fmod(toGo - kFrame, kFrame));
    if (finger.m_afterFrame)
        finger.m_afterFrame();
}

/// A round of a mode with charted notes, and what the world has heard of it.
struct NoteRound : InGame {
    explicit NoteRound(std::size_t residents = 0) : InGame("rich") { World::HostRoom(*this, residents); }

    static Dance::ModeDance& Round()
    {
        return dynamic_cast<Dance::ModeDance&>(*Ref(AppInterface::GetDanceModule().DanceLogic()));
    }

    /// Starts the round, and waits until it has loaded. Its chart may still be changed.
    void Load(eDanceGameMode mode, u32 song = World::kShortSong, u8 level = 1)
    {
        World::StartRound(*this, mode, song, level);
        Until("the round has loaded", [this] { return !Sent<GameMsg_C2S_WaitToStart>().empty(); });
    }
    /// Runs frames until a press is the nearest to a beat of the chart.
    void UntilBeat(float beat)
    {
        const Dance::MusicTool::MusicData& chart = *Round().musicData();
        World::UntilSongTime(*this, chart.TimeOf(1, 0) + (beat - 1) * chart.BeatSeconds() - static_cast<float>(kFrameSeconds));
    }
    /// Dances a hard chart without an error. It returns the files that were first asked for between the first beat and the last.
    std::string DanceFaultlessly(eDanceGameMode mode, u32 song)
    {
        const auto asked = std::make_shared<std::vector<std::string>>();
        Assets::SetLocationHook([asked](const std::string& url, const AssetInfo&) {
            if (std::ranges::count(*asked, url) == 0)
                asked->push_back(url);
            return url;
        });
        Load(mode, song, 3);
        const Dance::MusicTool::MusicData& chart = *Round().musicData();
        World::UntilSongTime(*this, chart.TimeOf(1, 0));
        const std::size_t before = asked->size();
        World::DanceUntil(*this, static_cast<float>(chart.LastBeatTime) / 1000 - 0.2f);
        const std::string late =
            std::accumulate(asked->begin() + static_cast<std::ptrdiff_t>(before), asked->end(), std::string());
        World::DanceToTheEnd(*this);
        return late;
    }
    void UntilResults()
    {
        Until(
            "the results", [this] { return World::RoundOf(*this).m_phase == World::DanceRound::Phase::None; }, 180);
        Frames(2);
    }
    /// Returns the first letters of all reported ranks, such as "PGM". Those of counted critical notes are small.
    std::string Ranks()
    {
        std::string ranks;
        for (const GameMsg_C2S_SyncRoundMark& report : Sent<GameMsg_C2S_SyncRoundMark>())
            for (const RankMark& mark : report.m_lstRoundRank)
                ranks += std::string_view(mark.m_bBurst ? "mbcgp" : "MBCGP").at(mark.m_nRank - 1u);
        return ranks;
    }
    /// Whether a sound other than the music loops.
    static bool SomethingLoops()
    {
        return std::ranges::any_of(Single<Scene>().FindComponents<AudioSource>(), [](const AudioSource* one) {
            return one->m_loops && one->IsPlaying() && one != AudioManager::GetAudioSource(eAudioChannel::BGM).Get();
        });
    }
    bool ScreenShowsWorldsSum() { return TextOf("ui_dance/roleHeads0/lbl_Score") == ToText(World::MyDancing(*this).m_score); }
};
