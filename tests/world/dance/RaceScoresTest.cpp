#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Random.h"
#include "tests/client/dance/riding/InRace.h"

// In a race the client shows the server's own totals. By itself it counts the combo, by which it scores, and how far the riders
// get, which decides who beats the boss.

namespace {

/// A race against a boss, with made-up hits and misses. Its song runs faster than the frames.
struct QuickRace : InRace {
    QuickRace() : InRace(0)
    {
        World::DanceAgainstBoss(*this, 1);
        Messenger::AddListener(MessengerEventDef::BubbleModeComboAdd,
            m_listening([this](u32 combo, float) { m_bestCombo = std::max(m_bestCombo, m_combo = combo); }));
        Messenger::AddListener(
            MessengerEventDef::SyncRoomPlayerRoundScore, m_listening([this](u8, i32 score, u16) { m_score = score; }));
    }

    /// Rides one chart to the end. The skill is the share of faultless hits, after some circles that are missed.
    void Ride(u32 song, u8 level, float skill, float missed)
    {
        // The circles come so much nearer in a frame. They can be hit on more than that, and three frames or more lie between
        // two.
        constexpr float kWay = 3;
        m_score = 0;
        m_combo = m_bestCombo = 0;
        World::StartRound(*this, eDanceGameMode::Ride, song, level);
        Until("the race", [] { return World::RunningRace() != nullptr; });
        Me().Ask(GameMsg_C2S_WaitToStart()); // So there is no opening show.
        UntilRunning();
        const Quovella::RidingTrack& track = *Rider().Track;
        const float sleep = missed * static_cast<float>(track.Circles().size());
        while (!track.IsEnd()) {
            AudioManager::SetAudioTime(eAudioChannel::BGM, Race().DanceMusicTime() + kWay / track.CircleMoveSpeed() - 1.0f / 30);
            Frames(1);
            for (const Ref<Quovella::RidingTrackCircle>& circle : track.Circles())
                if (!circle->IsJudged && circle->Distance2Player < kWay / 2)
                    circle->OnLocalJudgeSuccess(static_cast<float>(circle->Index) < sleep ? eNoteJudgeLevel::Miss
                                                : Random::Range(0.0f, 1.0f) <= skill
                                                    ? eNoteJudgeLevel::Perfect
                                                    : static_cast<eNoteJudgeLevel>(Random::Range(0, 4)));
        }
        Until("the results", [this] { return World::RoundOf(*this).m_phase == World::DanceRound::Phase::None; });
        Frames(2);
    }

    void RideAll(u8 level, float skill, float missed = 0)
    {
        for (const Item_t_music& song : Config_t_music::Singleton().Array) {
            if (song.f_Hide)
                continue;
            INFO(Format("song {0}, level {1}", song.f_MusicId, level));
            Ride(song.f_MusicId, level, skill, missed);
            const World::DanceRound& round = World::RoundOf(*this);
            const World::RoundDancer& me = World::MyDancing(*this);
            CHECK(me.m_judged == round.m_plan.m_steps.size());
            CHECK(m_score == me.m_score);
            CHECK((me.m_score == round.m_plan.m_bestScore) == (skill == 1 && missed == 0));
            CHECK(m_combo == me.m_combo);
            CHECK(m_bestCombo == me.m_maxCombo);
            const float lead = Rider().DistanceFromBornPos() - Race().Boss()->DistanceFromBornPos();
            const double counted = me.m_road.At(round.m_plan.m_seconds) - round.BossRoad().At(round.m_plan.m_seconds);
            CHECK(std::abs(lead - counted) < 4); // The boss hits each circle a little beside its middle.
            CHECK(Race().IsWin() == round.HasWon(me));
            AppInterface::GetDanceModule().FinishDance();
            World::UntilInRoom(*this);
        }
    }

    Lifetime m_listening;
    i32 m_score = 0;
    u32 m_combo = 0, m_bestCombo = 0;
};

} // namespace

TEST_CASE("The server has counted what is shown of each race: without a fault") { QuickRace().RideAll(1, 1); }
TEST_CASE("The server has counted what is shown of each race: hits and misses") { QuickRace().RideAll(2, 0.6f); }
TEST_CASE("The server has counted what is shown of each race: a late start") { QuickRace().RideAll(3, 1, 0.25f); }
