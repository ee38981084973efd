/*
 * Dances the charts of every song that isn't hidden, in one mode per test case, and compares the
 * totals the client's controllers broadcast with those the server's round keeps. DanceAll loads a
 * song's charts, Dance sets up the same round on both sides, and DanceArrows, DanceNotes or
 * DanceTrack feeds made-up judgements to the controllers. PaperDance's listeners gather what is
 * broadcast in m_shown, which Dance holds against the server's RoundDancer at the end. The
 * server's round has to begin first, because the client's round takes its dancers from it.
 */
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/arrows/audition/AuditionDance.h"
#include "client/dance/arrows/burst/BurstAuDance.h"
#include "client/dance/arrows/dynamic/DynamicDance.h"
#include "client/dance/boss/BossEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/VOSMusicData.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/notes/NoteController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/songs/BGMModule.h"
#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackLineAssets.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Random.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundStream.h"
#include "tests/InGame.h"
#include "world/areas/dance/round/DanceRounds.h"

// Two sides count a round: the client, which shows it, and the server, which decides. Here every chart is danced with made-up
// hits and misses, without a stage and at once, and both must have counted the same.

namespace {

using namespace Dance::MusicTool;
namespace Bus = MessengerEventDef;

/// It lasts longer than any song, so the music clock can be put anywhere.
struct Silence : SoundClip {
    static constexpr int kRate = 8000, kSeconds = 1000;
    struct Stream : SoundStream {
        int Rate() const override { return kRate; }
        // Counted in frames, not seconds: 8000 * 1000 = 8,000,000.
        i64 Length() const override { return i64{kRate} * kSeconds; }
        // Every place in the stream sounds the same, so there is no position to keep.
        void Seek(i64) override {}
        int Read(float* out, int frames) override
        {
            // A frame is two floats, one for each ear, so 512 frames clear 1024 floats. The full
            // count is returned each time, so the stream itself never reports an end.
            std::fill_n(out, 2 * frames, 0.0f);
            return frames;
        }
    };
    const std::string& Name() const override { return m_name; }
    double Length() const override { return kSeconds; }
    int SampleRate() const override { return kRate; }
    std::unique_ptr<SoundStream> Open() const override { return std::make_unique<Stream>(); }
    const std::string m_name = "silence";
};

/// What the player would see.
struct Shown {
    i32 m_score = 0, m_boss = 0;
    u32 m_combo = 0, m_bestCombo = 0, m_love = 0, m_mostLove = 0;
    // Once set, it stays set until the next dance clears the whole struct, so a single drop
    // anywhere in a dance is enough.
    bool m_hasLostLove = false;
    // The inner assignment runs first, so the best is compared with the new combo: after 3, 4, 0,
    // 1 the combo is 1 and the best 4.
    void Combo(u32 combo) { m_bestCombo = std::max(m_bestCombo, m_combo = combo); }
};

/// A round without a stage.
struct PaperRound : Dance::BaseDance {
    // Built from the same DanceInfo as the server's room, so both sides count one song, level and
    // mode.
    explicit PaperRound(const DanceInfo& dance) : BaseDance(static_cast<eDanceGameMode>(dance.m_nMusicMode))
    {
        m_danceParam.MusicID = dance.m_nMusicID;
        m_danceParam.difficulty = dance.m_nMusicLevel;
        m_danceParam.reverseKey = dance.m_nReverseKey;
    }
    // The flag takes the result of the load, so a chart that can't be loaded leaves it false.
    // Dance waits for it before it reads musicData().
    Task<> Load() { m_isLoaded = co_await m_song->LoadChart(DanceMusicID()); }
    // The same record goes to the round's parameters and to the dancer's controller, so the two
    // agree on id and colour.
    void Invite(const World::Player& player, ERoomTeamColor colour)
    {
        const Shared<RoomPlayerData> record = MakeShared<RoomPlayerData>();
        record->roleId = player.Id();
        record->TeamColor = colour;
        m_danceParam.DancePlayerDataList.push_back(record);
        m_dancers.push_back(New<Dance::DancerController>(record));
    }
    void InviteBoss(u32 bossId)
    {
        m_starBossCtrl = New<Dance::StarBossController>(bossId);
        m_starBossCtrl->InitData();
    }
    using BaseDance::m_teamType;
    bool m_isLoaded = false;
};

/// The bubbles or the lane notes of a song.
struct PaperNotes : NoteController {
    // Lanes are given the bubble mode's messages too, so the same combo listeners of PaperDance
    // serve both modes.
    PaperNotes(PaperRound& round, ScoreSheet sheet)
        : NoteController(&round, *round.musicData(),
              {Bus::BubbleModeComboAdd, Bus::BubbleModeComboStop, Bus::BubbleModelChangeComboLvl, Bus::BubbleRefreshPrefectCount},
              2)
    {
        SetSheet(std::move(sheet));
    }
    using NoteController::Finish, NoteController::m_sheet, NoteController::StepClock;
};

// Finish is made callable here, because DanceTrack has to end the count itself after the last
// note.
struct PaperTrack : TrackNoteController {
    using TrackNoteController::TrackNoteController, NoteController::Finish;
};

// One room and one set of listeners serve all dances of a test case, so whatever a dance leaves
// behind must be reset by the next one.
struct PaperDance : InGame {
    PaperDance() : InGame("rich"), m_room(GetWorld().Get<World::Rooms>().Open(ERoomType::ERoomType_None, 0))
    {
        // The game's own music is switched off and silence takes its channel, since MoveTo sets
        // that channel's clock by hand.
        AppInterface::GetBGMModule().GetBGM().SetActive(false);
        AudioManager::PlayAudio(MakeShared<Silence>(), eAudioChannel::BGM);
        m_room.m_extend = 1;
        Messenger::AddListener(Bus::BubbleModeScoreChange, m_listening([this](i32 score, i32) { m_shown.m_score = score; }));
        Messenger::AddListener(Bus::BubbleModeComboAdd, m_listening([this](u32 combo, float) { m_shown.Combo(combo); }));
        // A stop is kept as a combo of 0, which leaves the best combo as it was.
        Messenger::AddListener(Bus::BubbleModeComboStop, m_listening([this] { m_shown.Combo(0); }));
        Messenger::AddListener(
            Bus::AuditionShowJudgeLevel, m_listening([this](eNoteJudgeLevel, u16 combo) { m_shown.Combo(combo); }));
        Messenger::AddListener(
            Bus::DynShowJudgeLevel, m_listening([this](eNoteJudgeLevel, u16 combo, i32) { m_shown.Combo(combo); }));
        Messenger::AddListener(Bus::RefreshBossScore, m_listening([this](i32 score) { m_shown.m_boss = score; }));
        Messenger::AddListener(Bus::RefreshSelfLoveValue, m_listening([this](u32 love, u32 most) {
            // The comparison must come before m_love is overwritten. Values of 5, 7, 6 set the
            // flag at the 6.
            m_shown.m_hasLostLove |= love < m_shown.m_love;
            m_shown.m_love = love;
            m_shown.m_mostLove = most;
        }));
        // The group comes by reference, so what is written into it stands in for the key presses.
        // The arrows are all hit here, and a fault can only lie in the level of the row.
        Messenger::AddListener(Bus::AuditionDisplayArrows, m_listening([this](AuditionGroup& group, float) {
            for (Dance::AuditionArrows& arrow : group.arrowsList)
                arrow.isHit = true;
            EndRow(group);
        }));
        Messenger::AddListener(Bus::BurstAuDisplayArrows, m_listening([this](BurstAuGroup& group, float) {
            // Unlike in audition, single arrows can be missed: a draw of 0 is a miss, unless the
            // dance is to be faultless.
            for (Dance::BurstAuArrows& arrow : group.arrowsList)
                arrow.IsHit = m_isFaultless || Random::Range(0, 4) > 0;
            EndRow(group);
        }));
        // Only the address is kept. DanceArrows fills the group in after Update has returned.
        Messenger::AddListener(Bus::DynDisplayUI, m_listening([this](DynamicGroup& group, float, bool) { m_group = &group; }));
    }

    eNoteJudgeLevel Draw() const
    {
        // The sum is cut down to 4, so that level is by far the commonest and combos have time to
        // grow. Draws of 2 and 5 give 3, and a first draw of 9 gives 4. Level 0 needs a 0 in both
        // draws.
        return m_isFaultless ? eNoteJudgeLevel::Perfect
                             : static_cast<eNoteJudgeLevel>(std::min(Random::Range(0, 12) + (Random::Range(0, 6) > 0), 4));
    }
    // The clock is never put at 0 itself: the first step of DanceArrows, at 0, goes to 0.01
    // seconds.
    static void MoveTo(float time) { AudioManager::SetAudioTime(eAudioChannel::BGM, std::max(time, 0.01f)); }
    // Draws one level for the whole row, whatever became of its single arrows, and marks the beat
    // as hit.
    void EndRow(ArrowGroup& group) const
    {
        group.judgeLevel = Draw();
        group.isHitBeat = true;
    }

    // Moves the clock on by 0.3 seconds at a time until the controller says it has ended. Audition
    // and burst rows are answered by the listeners during Update, a dynamic group only after it.
    void DanceArrows(PaperRound& round)
    {
        Own<Dance::ArrowsController> arrows;
        if (round.Mode() == eDanceGameMode::Audition)
            arrows = New<Dance::AuditionArrowsController>(round);
        else if (round.Mode() == eDanceGameMode::BurstAu)
            arrows = New<Dance::BurstAuArrowsController>(round);
        else
            arrows = New<Dance::DynamicArrowsController>(round);
        arrows->Init();
        for (float time = 0; !arrows->IsEnd; time += 0.3f) {
            MoveTo(time);
            arrows->Update();
            // The exchange leaves null behind, so a group is danced once, even when later updates
            // tell of no new one. A group that isn't shown is dropped.
            if (DynamicGroup* group = std::exchange(m_group, nullptr); group && group->isShow) {
                for (Dance::DynamicOneBeatKeys& beat : group->beatKeys) {
                    const i32 count = static_cast<i32>(beat.arrows.size());
                    beat.judgeLevel = Draw();
                    // A perfect beat has all its arrows. The + 1 lets the draw for any other level
                    // reach the full count as well, so such a beat may also be complete.
                    beat.curArrowsIndex = beat.judgeLevel == eNoteJudgeLevel::Perfect ? count : Random::Range(0, count + 1);
                    // It takes no arguments, so the level and the index must be in the beat before
                    // this call.
                    beat.CalculateJudgeRatio();
                }
                Messenger::Broadcast(Bus::DynOneGroupFinished);
            }
        }
        arrows->Stop();
    }

    void DanceNotes(PaperRound& round, ScoreSheet sheet)
    {
        const Own<PaperNotes> notes = New<PaperNotes>(round, std::move(sheet));
        // The sheet was moved into the controller, so its steps are read from there and no longer
        // from the parameter.
        for (const ScoreStep& step : notes->m_sheet.m_steps) {
            MoveTo(step.m_time);
            // The clock was moved by hand, so the controller has to take up the new time before it
            // judges the step.
            notes->StepClock();
            notes->Judge({.m_level = Draw(), .m_node = step.m_node, .m_isFinal = !step.m_isPress});
        }
        notes->Finish();
    }

    /// Tells the controller of each note what its window would tell.
    void DanceTrack(PaperRound& round)
    {
        const Own<PaperTrack> notes = New<PaperTrack>(round, *m_track, m_track->Chart());
        const auto hold = [](const TrackNote& note) {
            Messenger::Broadcast(Bus::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
        };
        for (TrackNote* note : notes->AllNotes()) {
            note->judgeLevel = Draw();
            if (note->IsLong()) {
                // Two steps aren't counted as held ones, the first hold message and the closing
                // note message. A note of 7 steps leaves 5.
                const i32 steps = note->AllSteps() - 2;
                const i32 held = m_isFaultless || Random::Range(0, 3) > 0 ? steps : Random::Range(0, steps);
                // One message goes out at 0 and one after each increase. Holding all 5 gives six
                // messages, at 0 to 5, and the note message below makes the seventh step.
                for (hold(*note); note->LongNoteCenterCombo < held; hold(*note))
                    ++note->LongNoteCenterCombo;
                note->isJudgeSecond = true;
                note->isHitSecond = held == steps;
                // A note let go early gets one more message with the count unchanged: with 3 of 5
                // held they come at 0, 1, 2, 3 and 3 again.
                if (held < steps)
                    hold(*note);
            }
            // A short note has this message alone. For a long one it must follow the holds and the
            // flags of the second judgement.
            Messenger::Broadcast(Bus::OnCalculeTrackNote, note->NoteNumb);
        }
        notes->Finish();
    }

    /// Dances one chart, and compares.
    void Dance(const DanceInfo& dance, World::Player* partner, bool hasBoss)
    {
        INFO(Format("song {0}, level {1}{2}{3}{4}", dance.m_nMusicID, dance.m_nMusicLevel, partner ? ", as a couple" : "",
            hasBoss ? ", against a boss" : "", m_isFaultless ? ", without a fault" : ""));
        const auto mode = static_cast<eDanceGameMode>(dance.m_nMusicMode);
        // The room is used again for each dance. Members, type, team and dance must all be set
        // before Begin, which is given nothing but the room.
        m_room.m_members.clear();
        m_room.m_members.push_back({.m_player = &Me(), .m_color = ERoomTeamColor::ERoomTeamColor_Red});
        if (partner) // They wear different colours, and still are a couple.
            m_room.m_members.push_back({.m_player = partner, .m_seat = 1, .m_color = ERoomTeamColor::ERoomTeamColor_Blue});
        m_room.m_type = hasBoss ? ERoomType::StarSignRoom : ERoomType::ERoomType_None;
        m_room.m_teamType = partner ? ERoomTeamType::ERoomTeamType_Couple : ERoomTeamType();
        m_room.m_dance = dance;
        GetWorld().Get<World::DanceRounds>().Begin(m_room);
        World::DanceRound& counted = m_room.State<World::DanceRound>();
        counted.m_paysGains = false;
        Me().Ask(GameMsg_C2S_WaitToStart());
        Frames(2);

        const Own<PaperRound> round = New<PaperRound>(dance);
        round->GetLife().Run(round->Load());
        Until("the chart", [&] { return round->m_isLoaded; });
        // The dancers come from the server's round, with its colours and in its order, so both
        // sides have the same ones.
        for (const World::RoundDancer& dancer : counted.m_dancers)
            round->Invite(*dancer.m_player, dancer.m_color);
        // The round's parameters carry no team type, so it is set by hand, before any controller
        // is made.
        round->m_teamType = m_room.m_teamType;
        if (hasBoss)
            round->InviteBoss(1);
        // Must come before the first judgement. If the love of the last dance stayed, the first
        // small value of this one would look like a loss.
        m_shown = {};
        const MusicData& chart = *round->musicData();
        if (mode == eDanceGameMode::Bubble)
            DanceNotes(*round, BubbleSheet(chart, dance.m_nMusicLevel, partner));
        else if (mode == eDanceGameMode::VOS)
            DanceNotes(*round, LaneSheet(chart, m_lanes->GetScoreNotes(dance.m_nMusicLevel)));
        else if (mode == eDanceGameMode::Track)
            DanceTrack(*round);
        else
            DanceArrows(*round);
        // Gives what the client has sent time to reach the server before its totals are read.
        Frames(2);

        // This player was the first member put into the room, hence the front.
        const World::RoundDancer me = counted.m_dancers.front();
        // Misses count as judged too, so a step that got lost shows here even if it would have
        // changed no score.
        CHECK(me.m_judged == counted.m_plan.m_steps.size());
        CHECK(m_shown.m_score == me.m_score);
        CHECK(m_shown.m_combo == me.m_combo);
        CHECK(m_shown.m_bestCombo == me.m_maxCombo);
        CHECK_FALSE(m_shown.m_hasLostLove);
        if (partner && (mode == eDanceGameMode::Bubble || mode == eDanceGameMode::Track)) // Elsewhere the server tells the love.
            CHECK(m_shown.m_love == me.m_love);
        if (hasBoss)
            CHECK(m_shown.m_boss == *counted.m_target);
        if (m_isFaultless) {
            CHECK(me.m_score == counted.m_plan.m_bestScore);
            // The love must be exactly half of the most, such as 100 of 200. If no love was told,
            // both are 0 and this holds as well.
            CHECK(2 * m_shown.m_love == m_shown.m_mostLove); // So a faultless couple fills the heart.
        }
        // The callback in DanceAll appends, so places of the last dance must go first. No frame
        // passes between the request and the check, so the results have to come during Ask.
        m_places.clear();
        Me().Ask(GameMsg_C2S_WaitToEnd());
        CHECK(m_places == std::vector<u8>(counted.m_dancers.size(), 1)); // A couple has one place.
    }

    void DanceAll(eDanceGameMode mode)
    {
        // Added once for the whole test case. A second call of DanceAll on the same object would
        // put every place in twice.
        GetWorld().Get<World::DanceRounds>().m_onResults.push_back(
            [this](World::GameRoom&, const std::vector<DancingResult>& results) {
                std::ranges::transform(results, std::back_inserter(m_places), &DancingResult::m_nPlace);
            });
        for (const Item_t_music& song : Config_t_music::Singleton().Array) {
            if (song.f_Hide)
                continue;
            m_track = New<TrackLineAssets>();
            const Own<Loads> loads = New<Loads>();
            // Both are references to items that were handed to loads, so loads has to live until
            // the song is done.
            const auto& lanes = loads->Add(New<VOSMusicAssetItem>(ChartName(song.f_NodeFile)));
            const auto& lines = loads->Add(New<TrackLineAssetItem>(ChartName(song.f_NodeFile)));
            loads->Start();
            m_track->GetLife().Run(m_track->LoadAsset(song.f_MusicId));
            // A song without track lines never gets a track chart, so their failure ends the wait
            // too.
            Until("the charts", [&] { return loads->IsDone() && (lines.IsFailed() || m_track->HasChart()); });
            if ((mode == eDanceGameMode::VOS && lanes.IsFailed()) || (mode == eDanceGameMode::Track && lines.IsFailed()))
                continue; // It is a recorded song for other modes.
            // Only the lanes mode reads this, and there a failed load has already skipped the
            // song.
            m_lanes = lanes.AssetData();
            for (const u8 level : {1, 2, 3}) {
                const DanceInfo dance{20001, level, static_cast<u8>(mode), song.f_MusicId, 2};
                // Alone and as a couple, each level is danced with faults and without, but against
                // the boss only with faults. That makes five dances a level and fifteen a song.
                for (const bool isFaultless : {false, true}) {
                    m_isFaultless = isFaultless;
                    Dance(dance, nullptr, false);
                    Dance(dance, &Resident(0), false);
                }
                m_isFaultless = false;
                Dance(dance, nullptr, true);
            }
        }
    }

    World::GameRoom& m_room;
    Lifetime m_listening;
    Shown m_shown;
    DynamicGroup* m_group = nullptr;
    Own<TrackLineAssets> m_track;
    Shared<const VOSMusicData> m_lanes;
    std::vector<u8> m_places;
    // Read by Draw, the burst listener and DanceTrack, so it must be set before Dance is called.
    bool m_isFaultless = false;
};

} // namespace

TEST_CASE("The server has counted what is shown of each chart: bubbles") { PaperDance().DanceAll(eDanceGameMode::Bubble); }
TEST_CASE("The server has counted what is shown of each chart: audition") { PaperDance().DanceAll(eDanceGameMode::Audition); }
TEST_CASE("The server has counted what is shown of each chart: dynamic") { PaperDance().DanceAll(eDanceGameMode::Dynamic); }
TEST_CASE("The server has counted what is shown of each chart: track") { PaperDance().DanceAll(eDanceGameMode::Track); }
TEST_CASE("The server has counted what is shown of each chart: burst") { PaperDance().DanceAll(eDanceGameMode::BurstAu); }
TEST_CASE("The server has counted what is shown of each chart: lanes") { PaperDance().DanceAll(eDanceGameMode::VOS); }
