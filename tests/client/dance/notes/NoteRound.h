#pragma once
#include "client/core/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ModeDance.h"
#include "engine/assets/Assets.h"
#include "tests/InGame.h"
#include "world/tour/AutoPlayer.h"
#include "world/tour/DanceFloor.h"
#include "world/tour/WaitingRoom.h"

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
    /// Runs frames until the next one is the nearest to a beat of the chart.
    void UntilBeat(float beat)
    {
        const Dance::MusicTool::MusicData& chart = *Round().musicData();
        World::UntilSongTime(*this,
                             chart.TimeOf(1, 0) + (beat - 1) * chart.BeatSeconds() - 1.5f * static_cast<float>(kFrameSeconds));
    }
    /// Dances the whole song without an error, and returns what was loaded between its first beat and its last.
    std::string DanceFaultlessly()
    {
        const Dance::MusicTool::MusicData& chart = *Round().musicData();
        World::UntilSongTime(*this, chart.TimeOf(1, 0));
        const auto loaded = std::make_shared<std::string>();
        Assets::SetLocationHook([loaded](const std::string& url, const AssetInfo&) {
            *loaded += url + ' ';
            return url;
        });
        World::DanceUntil(*this, static_cast<float>(chart.LastBeatTime) / 1000 - 0.2f);
        const std::string duringSong = *loaded;
        World::DanceToTheEnd(*this);
        return duringSong;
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
    bool ScreenShowsWorldsSum() { return TextOf("ui_dance/roleHeads0/lbl_Score") == ToText(World::MyDancing(*this).m_score); }
};
