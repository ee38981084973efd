/*
 * Plays rounds of the bubble mode and compares the marks, the score and the reports to the server
 * with what the gestures should earn. Some cases let an automatic player dance a real song. Others
 * swap in a few notes through BubbleRound::Play and then press, move and release at chosen beats,
 * which must be given in rising order because the song runs on meanwhile. The marks are read back
 * as a string of letters: P, G, C and B for hits, M for a miss, and a small letter for a hit that
 * counts towards a critical run.
 */
#include "client/config/SystemConfigTable.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/bubble/BubbleNoteController.h"
#include "client/dance/round/RoundEvents.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/sound/AudioManager.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/ui/UISprite.h"
#include "tests/client/dance/notes/NoteRound.h"

namespace {

using Dance::MusicTool::BubbleNote;

struct BubbleRound : NoteRound {
    using NoteRound::NoteRound;

    // Needs a loaded bubble round. The cast is to a reference, so in another mode it throws
    // std::bad_cast instead of giving null.
    static Dance::MusicTool::BubbleNoteController& Ctrl()
    {
        return *Ref(dynamic_cast<Dance::BubblePlay&>(Round().Play()).NoteCtrl());
    }

    /// Plays these notes in place of the short song's, at 120 beats a minute. The song ends on the given beat.
    void Play(std::vector<BubbleNote> notes, i32 lastBeat)
    {
        // The round must be loaded first, since its chart is what the next lines overwrite. The
        // notes go into the easy list, which this load without a difficulty plays. The tempo is
        // set before TimeOf turns the last beat into milliseconds.
        Load(eDanceGameMode::Bubble);
        Dance::MusicTool::MusicData& chart = *Round().musicData();
        chart.BPM = 120;
        chart.EasyBubbleNotes = std::move(notes);
        chart.LastBeatTime = static_cast<i32>(chart.TimeOf(lastBeat, 0) * 1000);
    }
    // Turns units from the middle of a screen 720 units high into pixels. On a screen 1440 pixels
    // high, {300, 0} lies 600 pixels right of the middle.
    static Vec2 At(const Vec2& units) { return Screen::Size() / 2.0f + units * Screen::Size().y / 720.0f; }
    // The closing frame lets the game take in the tap before the caller goes on. A beat that has
    // already passed, such as 0, taps without waiting.
    void TapAt(float beat, const Vec2& units = {})
    {
        UntilBeat(beat);
        Press(At(units));
        Release(At(units));
        Frames(1);
    }
};

BubbleNote Bubble(i32 beat, eNoteChannel channel, eNoteType type = eNoteType::Normal)
{
    // A duration of 8 is two beats, which matters for holds. Position_B is where the second half
    // of a double bubble is tapped.
    return {.Beat = beat, .Duration = 8, .Channel = channel, .Type = type, .Position_B = {300, 0}};
}

} // namespace

TEST_CASE("bubbles: a faultless player earns the best score, which the world has summed too")
{
    BubbleRound game;
    CHECK(game.DanceFaultlessly(eDanceGameMode::Bubble, World::kSongWithShowTime) == "");
    CHECK(World::MyDancing(game).m_score == game.Ctrl().totalNoteScore);
    CHECK(World::MyDancing(game).m_score == World::RoundOf(game).m_plan.m_bestScore);
    CHECK(game.Round().mineDanceResult == eDanceResult::AP);
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
}

TEST_CASE("bubbles: a late player gets the grade of the window, and an idle one only misses")
{
    // The delays are in beats, and a negative one is early. A delay of 1000 beats lies beyond the
    // end of the song, so that player never presses at all.
    for (const auto& [lateBeats, rank] : {std::pair(0.16f, 'G'), {0.285f, 'C'}, {-0.42f, 'B'}, {1000, 'M'}}) {
        CAPTURE(lateBeats);
        BubbleRound game;
        game.Load(eDanceGameMode::Bubble, World::kShortSong, 2);
        const World::AutoPlayer player(game, lateBeats);
        game.UntilResults();
        const std::vector<BubbleNote>& notes = game.Round().musicData()->NormalBubbleNotes;
        // Hits in a critical run are written in small letters, so both sides are made small before
        // they are counted.
        const std::string ranks = ToLower(game.Ranks());
        const auto presses = std::ranges::count(ranks, std::tolower(rank));
        CHECK(ranks.size() == game.Ctrl().TotalComboNum);
        const auto bubbles = std::ssize(notes) - std::ranges::count(notes, eNoteType::Showtime, &BubbleNote::Type);
        CHECK(presses == (rank == 'M' ? std::ssize(ranks) : bubbles)); // Releases have windows of their own.
        CHECK(game.ScreenShowsWorldsSum());
    }
}

TEST_CASE("bubbles: each kind judges its own gesture")
{
    using enum eNoteChannel;
    BubbleRound game;
    std::vector<BubbleNote> notes;
    // The eleven notes lie five beats apart, from beat 10 to beat 60, so a gesture for one cannot
    // reach the window of the next.
    for (const eNoteChannel channel : {Single, Double, Double, Slide, Slide, Slide, Slide, Long, Long, Long, Long})
        notes.push_back(Bubble(10 + 5 * static_cast<i32>(notes.size()), channel));
    game.Play(notes, 66);

    game.TapAt(9);
    CHECK(game.Sees("ui_dance/panel/Note_Miss")); // The answer comes in the frame of the press.
    for (const auto& [beat, gap] : {std::pair(15.0f, 5), {20.0f, 7}}) {
        game.TapAt(beat);
        // TapAt has already run one frame, so the second half comes exactly gap frames after the
        // first. Five frames still make a pair, seven do not.
        game.Frames(gap - 1);
        game.TapAt(0, {300, 0});
    }
    // The first stroke is long and nearly straight and earns a P. The second leans too far to the
    // side and the third is too short, and both drop to C.
    for (const auto& [beat, stroke] : {std::pair(25.0f, Vec2(12, 70)), {30.0f, {26, 70}}, {35.0f, {0, 40}}}) {
        game.UntilBeat(beat);
        game.Press(game.At({}));
        game.Move(game.At(stroke));
        game.Release(game.At(stroke));
    }
    // The first of these is a slide that is only held. The others are holds of two beats.
    for (const auto& [from, to] : {std::pair(40.0f, 42.5f), {45, 46.65f}, {50, 50.5f}, {55, 57.8f}, {59, 62}}) {
        // The release is judged against the beat two after the note's own. For the note on 45 that
        // is 47, so letting go at 46.65 gives G. Letting go at 50.5 instead of 52 is a miss, while
        // 57.8 instead of 57 still gives P. The last press comes a beat early and misses, yet its
        // release at 62 is judged by itself and gives P.
        game.UntilBeat(from);
        game.Press(game.At({}));
        game.UntilBeat(to);
        game.Release(game.At({}));
    }
    game.UntilResults();
    CHECK(game.Ranks() == "MPMPCCCPGPMPPMP"); // A hold has two marks.
}

TEST_CASE("bubbles: the keys F and J press the halves of a double bubble")
{
    BubbleRound game;
    game.Play({Bubble(10, eNoteChannel::Double), Bubble(15, eNoteChannel::Double), Bubble(20, eNoteChannel::Double)}, 25);
    game.UntilBeat(10);
    game.HoldKey("F");
    game.HoldKey("J");
    game.UntilBeat(15);
    game.HoldKey("F");
    game.UntilBeat(20);
    UIKeyTouch::Press("F");
    game.Frames(1);
    UIKeyTouch::Press("J"); // It comes soon after, but the frame that brings it is slow.
    // One step of a quarter of a second is half a beat here. The pair must still count, so the
    // length of the frame may not be taken for the gap between the two keys.
    Single<Loop>().Step(0.25);
    game.UntilResults();
    CHECK(game.Ranks() == "PMP");
}

TEST_CASE("bubbles: a critical run pays for the hits before its first miss")
{
    BubbleRound game;
    std::vector<BubbleNote> notes;
    // The bubbles lie on beats 10 to 19, and the normal ones at 13 and 17 part three critical
    // runs. Beats 15 and 18 are left untouched.
    for (const char kind : std::string_view("CCCnCCCnCC"))
        notes.push_back(
            Bubble(10 + std::ssize(notes), eNoteChannel::Single, kind == 'C' ? eNoteType::Critical : eNoteType::Normal));
    game.Play(notes, 24);
    Lifetime listening;
    std::vector<i32> shown;
    Messenger::AddListener(MessengerEventDef::ShowCritAddScores, listening([&](i32 bonus) { shown.push_back(bonus); }));

    for (const float beat : {10, 11, 12, 13, 14})
        game.TapAt(beat);
    CHECK(game.Sees("ui_dance/panel/Halo"));
    game.UntilBeat(16);
    CHECK_FALSE(game.Sees("ui_dance/panel/Halo"));
    game.TapAt(16);
    game.TapAt(17);
    game.TapAt(19);
    game.UntilResults();

    // A critical bubble hit after a miss in its own run gets a capital P, like a normal one. That
    // happens on beats 16 and 19.
    CHECK(game.Ranks() == "pppPpMPPMP");
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    const i32 plain = static_cast<i32>(tuning.SingleNotePoint()), critical = plain * tuning.BubbleCritNoteRatio() / 100;
    const i32 bonus = static_cast<i32>(tuning.BubbleCritNoteScore() * tuning.BubbleCritRoundRatio() / 100);
    // Four capital P marks pay the plain points. The hits on beats 10, 11, 12 and 14 pay the
    // critical points and one bonus apiece. The third run opens with a miss and pays no bonus.
    CHECK(World::MyDancing(game).m_score == 4 * plain + 4 * critical + 4 * bonus);
    CHECK(game.ScreenShowsWorldsSum());
    std::vector<u16> closing;
    for (const GameMsg_C2S_SyncRoundMark& report : game.Sent<GameMsg_C2S_SyncRoundMark>())
        if (report.m_bAllBurst)
            closing.push_back(report.m_nRound);
    // Counted from one, the first two runs end at bubbles 3 and 7. The second is reported although
    // it holds a miss, and the third, which ends with the chart, is not.
    CHECK(closing == std::vector<u16>{3 + 2, 7 + 2});
    REQUIRE_FALSE(shown.empty());
    CHECK(shown.front() > 0);
}

TEST_CASE("bubbles: a miss costs only its own critical run, also when a mere rest parts it from the next")
{
    BubbleRound game;
    std::vector<BubbleNote> notes;
    for (const eNoteType type :
        {eNoteType::Critical, eNoteType::Critical, eNoteType::Rest, eNoteType::Critical, eNoteType::Critical})
        notes.push_back(Bubble(10 + std::ssize(notes), eNoteChannel::Single, type));
    game.Play(notes, 18);
    for (const float beat : {11, 13, 14})
        game.TapAt(beat);
    game.UntilResults();
    // The rest gets no mark, so five notes give four letters. It still ends the broken run, which
    // is why the last two hits count as critical again.
    CHECK(game.Ranks() == "MPpp");
    CHECK(game.ScreenShowsWorldsSum());
}

TEST_CASE("bubbles: the last marks are sent before the end, also when the song stops early")
{
    for (const bool stopsEarly : {false, true}) {
        BubbleRound game;
        game.Play({Bubble(10, eNoteChannel::Single), Bubble(11, eNoteChannel::Single), Bubble(12, {}, eNoteType::Rest)},
            stopsEarly ? 60 : 11);
        game.TapAt(10);
        // 0.16 beats late is inside the G window, but already past the last beat of the shorter
        // chart. The round must wait for this mark before it reports its end.
        game.TapAt(11.16f);
        if (stopsEarly)
            AudioManager::Stop(eAudioChannel::BGM);
        game.Frames(3);
        CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
        CHECK(game.Ranks() == "PG");
    }
}

TEST_CASE("bubbles: couples have hearts and no critical runs")
{
    BubbleRound game(3);
    World::DanceAsCouples(game);
    game.Load(eDanceGameMode::Bubble, World::kSongWithShowTime, 2);
    World::DanceUntilSeen(game, "ui_dance/panel/sp_Love", 1);
    World::DanceUntil(game, 60);
    // A hit in a critical run would show as a small p, so nothing but capitals proves that there
    // was none.
    CHECK(game.Ranks().find_first_not_of('P') == std::string::npos);
    CHECK(World::MyDancing(game).m_love > 0);
}

TEST_CASE("bubbles: a star boss scores the chart, and its skills are marked on the notes")
{
    BubbleRound game;
    World::DanceAgainstBoss(game, 1);
    game.Load(eDanceGameMode::Bubble, World::kShortSong, 2);
    const World::AutoPlayer player(game);
    game.UntilResults();
    const Dance::StarBossController& boss = *Ref(game.Round().StarBoss());
    // totalScore is a running sum, so the node of the chart's last note holds the boss's score for
    // the whole song.
    const i32 bossScore = boss.ListBossNode.at(game.Round().musicData()->NormalBubbleNotes.size() - 1).totalScore;
    CHECK(bossScore > game.Ctrl().totalNoteScore / 4);
    CHECK(game.TextOf("ui_dance/m_bossScore") == ToText(bossScore));
    CHECK(World::RoundOf(game).m_target == bossScore);
    CHECK(std::ranges::any_of(game.Sent<GameMsg_C2S_SyncRoundMark>(),
        [](const auto& report) { return std::ranges::any_of(report.m_lstRoundRank, &RankMark::skillID); }));
}
