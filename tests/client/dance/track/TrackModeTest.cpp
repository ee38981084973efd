/*
 * Plays the track mode of the dance in a test game and checks the marks, scores and messages that
 * come out. TrackGame loads a song, can put its own notes and lines into the easy chart, and uses
 * the beat as its clock: a test runs to a beat, presses or taps, and lets a frame judge it. Once
 * the results are there, Ranks gives a letter for each mark and Steps its nodeLevel. Where the
 * gestures don't matter, an AutoPlayer dances the whole song instead.
 */
#include "client/config/SystemConfigTable.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/track/TrackDance.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/sound/AudioManager.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIKeyTouch.h"
#include "tests/client/dance/notes/NoteRound.h"

namespace {

using Dance::MusicTool::LinePointData, Dance::MusicTool::TrackDanceEditorData;

/// A straight line of some beats, along which the camera follows.
Dance::MusicTool::TrackRound Straight(i32 beat, i32 beats)
{
    // Four units of Duration make a beat, and the line grows by 160 for each beat. Straight(9, 4)
    // thus has a Duration of 16, runs from x 640 to 1280 and ends on beat 13.
    const Dance::MusicTool::TrackRoundLine line{.Points = {{640, 360}, {640 + 160 * beats, 360}}};
    return {.Beat = beat, .Duration = 4 * beats, .AheadMoveTime = 12, .LineList = {line}, .CameraLineList = {line}};
}

TrackNote OnTrack(i32 beat, eTrackChannelType channel = eTrackChannelType::Single, eTrackDirection way = eTrackDirection::Left)
{
    // In the quarter beats that Straight counts in, a Duration of 8 is two beats, so a long note
    // on beat 44 ends on 46.
    return {.Beat = beat, .Duration = 8, .Direction = way, .Channel = channel};
}

struct TrackGame : NoteRound {
    using NoteRound::NoteRound;

    // The cast to a reference throws std::bad_cast if the round plays another mode, so a track
    // song has to be loaded first.
    static Dance::TrackPlay& Mode() { return dynamic_cast<Dance::TrackPlay&>(Round().Play()); }
    static Dance::MusicTool::TrackNoteController& Ctrl() { return *Ref(Mode().NoteCtrl()); }

    /// Plays these notes and lines in place of the short song's, at 120 beats a minute. The song ends on the given beat.
    void Play(std::vector<TrackNote> notes, TrackDanceEditorData lines, i32 lastBeat)
    {
        // The song is loaded before anything is replaced, because the chart and the mode belong to
        // the loaded round. The notes go into the easy chart alone, so the lines that are passed
        // in must be easy ones too.
        Load(eDanceGameMode::Track);
        Dance::MusicTool::MusicData& chart = *Round().musicData();
        chart.BPM = 120;
        chart.EasyTrackNotes = std::move(notes);
        // The beat is converted after the BPM has been replaced, and its seconds are stored as
        // whole milliseconds.
        chart.LastBeatTime = static_cast<i32>(chart.TimeOf(lastBeat, 0) * 1000);
        Mode().SetLines(std::make_shared<TrackDanceEditorData>(std::move(lines)));
    }
    /// Runs until the frame nearest to the beat has been shown.
    void At(float beat)
    {
        UntilBeat(beat);
        Frames(1);
    }
    void Hold(std::string_view key, float from, float to)
    {
        At(from);
        UIKeyTouch::Press(key);
        At(to);
        UIKeyTouch::Release(key);
        Frames(1);
    }
    void TapAt(float beat, std::string_view key = "F")
    {
        At(beat);
        // At has already run the frame of this beat, so the tap is judged in the frame that
        // follows.
        World::AutoPlayer::Tap(key);
        Frames(1);
    }
    std::vector<int> Steps()
    {
        // Joins the marks of all reports in the order of sending, so that a test can compare them
        // with its notes one by one.
        std::vector<int> steps;
        for (const GameMsg_C2S_SyncRoundMark& report : Sent<GameMsg_C2S_SyncRoundMark>())
            for (const RankMark& mark : report.m_lstRoundRank)
                steps.push_back(mark.nodeLevel);
        return steps;
    }
};

} // namespace

TEST_CASE("track: a line is measured, resampled and windowed")
{
    Game game;
    LinePointData line({{0, 0}, {12, 0}, {12, 0}, {12, 8}});
    // The repeated point adds a stretch of no length: 12 + 0 + 8 = 20.
    CHECK(line.GetLength() == 20);
    // A distance before the start or past the end is held at that end, and 15 lies 3 into the
    // second stretch.
    for (const auto& [distance, point] : {std::pair(-1.0f, Vec2(0, 0)), {12, {12, 0}}, {15, {12, 3}}, {99, {12, 8}}})
        CHECK(line.GetPoint(distance) == point);
    // Steps of 8 give points at 0, 8 and 16. The next would be at 24, past the length of 20, and
    // the old end point is not kept.
    line.ResetPoint(8);
    CHECK(line.PointList == std::vector<Vec2>{{0, 0}, {8, 0}, {12, 4}});

    std::vector<Vec2> window(2);
    // The window keeps its size of two, and {1, 1} is added to each point.
    line.SetPoints(window, 0, {1, 1});
    CHECK(window == std::vector<Vec2>{{1, 1}, {9, 1}});
    // A start far past the end falls back to the last two points, so the window is still filled.
    line.SetPoints(window, 50, {});
    CHECK(window == std::vector<Vec2>{{8, 0}, {12, 4}});
}

TEST_CASE("track: a faultless player earns the best score, which the world has summed too")
{
    TrackGame game;
    game.Load(eDanceGameMode::Track, World::kShortSong, 3);
    World::DanceToTheEnd(game);
    CHECK(World::MyDancing(game).m_score == game.Ctrl().totalNoteScore);
    // Difficulty 3 was loaded, and its total stands at index 2.
    CHECK(game.Ctrl().totalNoteScore == game.Round().musicData()->TotalScoreTrack.at(2));
    CHECK(World::MyDancing(game).m_maxCombo == game.Ctrl().TotalComboNum);
    CHECK(game.Round().mineDanceResult == eDanceResult::AP);
    CHECK(game.Sent<GameMsg_C2S_SyncRoundMark>().back().m_nRound == game.Round().TotalDanceRound);
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
}

TEST_CASE("track: a late player gets the grade of the window, and an idle one only misses")
{
    using enum eNoteJudgeLevel;
    // The offsets are in beats, and a negative one plays early. With 1000 beats the player is too
    // late for every note, which makes him the idle one.
    for (const auto& [lateBeats, level] : {std::pair(0.16f, Great), {0.285f, Cool}, {-0.425f, Bad}, {1000, Miss}}) {
        CAPTURE(lateBeats);
        TrackGame game;
        game.Load(eDanceGameMode::Track);
        const World::AutoPlayer player(game, lateBeats);
        World::ExpectOnly(game, level);
    }
}

TEST_CASE("track: each kind of note judges its own gesture")
{
    using enum eTrackChannelType;
    using eTrackDirection::Right, eTrackDirection::Up;
    TrackGame game;
    // The line runs from beat 9 to 53, and the song ends a beat later. The notes are listed in the
    // order in which the gestures below follow, one gesture or hold for each.
    game.Play({OnTrack(10), OnTrack(14, Both), OnTrack(18, Both), OnTrack(22, Slider, Up), OnTrack(26, Slider, Up),
                  OnTrack(30, Slider, Right), OnTrack(34, LongSingle), OnTrack(39, LongSingle), OnTrack(44, LongSingle),
                  OnTrack(49, LongSingle)},
        {.EasyData = {Straight(9, 44)}}, 54);

    game.TapAt(10, "J");
    CHECK(game.Sees("ui_dance_track/Note_Miss")); // The answer comes in the frame of the press.
    // Both thumbs have to come nearly together. At 120 beats a minute the first pair is 0.3 beats
    // or 0.15 seconds apart and hits; the second is 0.5 beats or 0.25 seconds apart and misses.
    for (const auto& [first, second] : {std::pair(13.7f, 14.0f), {17.5f, 18.0f}}) {
        game.At(first);
        UIKeyTouch::Press("F");
        game.TapAt(second, "J");
        UIKeyTouch::Release("F");
    }
    game.TapAt(22, "Up");
    // The note asks for Up, so the opposite swipe misses although it is on the beat.
    game.TapAt(26, "Down");
    game.At(30);
    const Vec2 thumb = Screen::Size() * 0.2f;
    game.Press(thumb);
    // This move of 19 is too short to settle the direction, or the swipe would count as vertical.
    // After the next one it is 30 across against 25, which makes it a swipe to the right.
    game.Move(thumb + Vec2(0, 19));
    game.Move(thumb + Vec2(30, 25));
    game.Release(thumb);

    // Held beyond the note's end on beat 36, which counts as a full hold.
    game.Hold("F", 34, 36.5f);
    game.At(39);
    UIKeyTouch::Press("F");
    game.TapAt(39.7f, "J"); // The other thumb may tap meanwhile.
    // The note ends on beat 41, and letting go 0.15 beats before that still counts as held.
    game.At(40.85f);
    UIKeyTouch::Release("F");
    // Let go 0.8 beats before the end on 46: the press keeps its P, but the step is 3 instead of
    // 6.
    game.Hold("F", 44, 45.2f);
    game.TapAt(45.9f); // It comes too late to have held the note.
    // Pressed 0.8 beats late, so the note is already missed and holding on gains nothing.
    game.Hold("F", 49.8f, 51.5f);
    game.UntilResults();
    CHECK(game.Ranks() == "MPMPMPPPPM");
    // The steps go with the letters above: a miss gives 0, a tap or swipe 1, a full hold 6, and a
    // hold that was let go too early 3.
    CHECK(game.Steps() == std::vector{0, 1, 0, 1, 0, 1, 6, 6, 3, 0});
    std::vector<bool> isReleaseHit; // A release that never comes counts as hit, also after a missed press.
    for (const GameMsg_C2S_SyncRoundMark& report : game.Sent<GameMsg_C2S_SyncRoundMark>())
        for (const RankMark& mark : report.m_lstRoundRank)
            if (mark.m_nNodeType == static_cast<u8>(LongSingle))
                isReleaseHit.push_back(mark.isShowTime);
    CHECK(isReleaseHit == std::vector{true, true, false, true});
    CHECK(game.ScreenShowsWorldsSum());
}

TEST_CASE("track: the judge circle meets a note on its beat while the camera travels, also on a wide screen")
{
    TrackGame game;
    Screen::SetSize(2340, 1080);
    game.Play({OnTrack(14), OnTrack(20)}, {.EasyData = {Straight(9, 16)}}, 30);
    // The line passes 160 a beat, which is 320 a second at 120 beats a minute, measured on a
    // screen 720 high. At a height of 1080 this makes 480 pixels a second, here taken for the
    // length of one frame.
    const float frameWay = 320 * static_cast<float>(game.kFrameSeconds) * Screen::Size().y / 720;
    game.At(14);
    const Vec2 circle = game.PlaceOf(*Ref(game.Seek("ui_dance_track/JudgeCircle")));
    CHECK(glm::distance(circle, Screen::Size() / 2.0f) < 2);
    // The frame nearest to the beat is at most half a frame away from it, so the note may be half
    // a frame's way from the circle, with one pixel to spare.
    CHECK(glm::distance(circle, game.PlaceOf(*Ref(game.Seek("ui_dance_track/NoteRoot/spNote")))) <= frameWay / 2 + 1);
}

TEST_CASE("track: a critical run pays for the hits before its first miss")
{
    TrackGame game;
    std::vector<TrackNote> notes;
    for (i32 beat = 10; beat < 18; ++beat)
        notes.push_back(OnTrack(beat));
    // Each run lasts 12 quarter beats, that is three beats. The first takes in the notes on 10, 11
    // and 12, the second those on 14, 15 and 16, and the note on 13 lies between them.
    game.Play(notes,
        {.EasyData = {Straight(9, 12)}, .EasyLink = {{10, 0, 12, eNoteType::Critical}, {14, 0, 12, eNoteType::Critical}}}, 26);
    Lifetime listening;
    std::vector<i32> shown;
    Messenger::AddListener(MessengerEventDef::ShowCritAddScores, listening([&](i32 bonus) { shown.push_back(bonus); }));

    for (const float beat : {10, 11, 12, 13, 14})
        game.TapAt(beat);
    CHECK(game.Sees("ui_dance_track/UIFX_GJ_Note_Quan"));
    // The note on 15 is left out. By 15.8 its miss has ended the second run, so the run's effect
    // must be gone.
    game.At(15.8f);
    CHECK_FALSE(game.Sees("ui_dance_track/UIFX_GJ_Note_Quan"));
    game.TapAt(16);
    game.TapAt(17);
    game.UntilResults();

    // A small letter is a critical hit. The note on 16 counts as a plain one although the second
    // run reaches it, because the miss on 15 came first.
    CHECK(game.Ranks() == "pppPpMPP");
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    const i32 plain = static_cast<i32>(tuning.TrackSingleScore()), critical = plain * tuning.TrackCritNoteRatio() / 100;
    const i32 bonus = static_cast<i32>(tuning.TrackCritNoteScore() * tuning.TrackCritRoundRatio() / 100);
    // The plain hits are those on 13, 16 and 17, the critical ones those on 10, 11, 12 and 14, and
    // each critical hit also earns one bonus.
    CHECK(World::MyDancing(game).m_score == 3 * plain + 4 * critical + 4 * bonus);
    CHECK(game.ScreenShowsWorldsSum());
    REQUIRE_FALSE(shown.empty());
    // The first run pays for its three hits in one sum, not hit by hit.
    CHECK(shown.front() == 3 * bonus);
}

TEST_CASE("track: odd charts end the song, and no mark is lost")
{
    TrackGame game;
    // doctest runs the test case anew for each subcase, so each gets a fresh game. A subcase that
    // sets nothing else expects two perfect marks.
    std::string expected = "PP";
    SUBCASE("a note on the border of two rounds does not hold back the next")
    {
        // The first line ends on beat 13, where the second begins and the first note lies.
        game.Play({OnTrack(13), OnTrack(20)}, {.EasyData = {Straight(9, 4), Straight(13, 12)}}, 26);
        game.TapAt(13);
        game.TapAt(20);
    }
    SUBCASE("the last note lies on the song's end")
    {
        game.Play({OnTrack(10), OnTrack(13)}, {.EasyData = {Straight(9, 4)}}, 13);
        game.TapAt(10);
        // This tap falls after the song's last beat, so the end has to wait until the note is
        // judged.
        game.TapAt(13.16f);
        expected = "PG";
    }
    SUBCASE("a hold outlasts the last line")
    {
        TrackNote hold = OnTrack(10, eTrackChannelType::LongSingle);
        // 60 quarter beats are 15 beats, so the hold would reach beat 25 while the line ends on
        // 13. Nothing is pressed, and a single miss is expected although there are two notes.
        hold.Duration = 60;
        game.Play({hold, OnTrack(12)}, {.EasyData = {Straight(9, 4)}}, 28);
        expected = "M";
    }
    SUBCASE("the song stops early")
    {
        game.Play({OnTrack(10), OnTrack(11), OnTrack(12)}, {.EasyData = {Straight(9, 40)}}, 60);
        game.TapAt(10);
        game.TapAt(11);
        // The note on 12 is still to come when the music stops. It gets no mark, and the end must
        // be reported all the same.
        AudioManager::Stop(eAudioChannel::BGM);
    }
    SUBCASE("there are no lines")
    {
        // With no line the note gets no mark, yet the round still has to report its end.
        game.Play({OnTrack(10)}, {}, 12);
        expected = "";
    }
    game.Until(
        "the end", [&] { return !game.Sent<GameMsg_C2S_WaitToEnd>().empty(); }, 40);
    CHECK(game.Ranks() == expected);
}

TEST_CASE("track: couples earn love and have no critical runs")
{
    TrackGame game(3);
    World::DanceAsCouples(game);
    game.Load(eDanceGameMode::Track, World::kShortSong, 2);
    const World::AutoPlayer player(game);
    Lifetime listening;
    u32 love = 0, most = 0, losses = 0;
    const auto seeLove = [&](u32 now, u32 ofAll) {
        // std::exchange stores the new value and returns the old one, so this counts how often the
        // love went down.
        losses += now < std::exchange(love, now);
        most = ofAll;
    };
    Messenger::AddListener(MessengerEventDef::RefreshSelfLoveValue, listening(seeLove));
    Messenger::AddListener(MessengerEventDef::RefreshPlayerLoveValue, listening([&](u32 role, u32 now, u32 ofAll) {
        if (role == game.Me().Id())
            seeLove(now, ofAll);
    }));
    std::string frames; // Of the combo.
    Messenger::AddListener(
        MessengerEventDef::BubbleModelChangeComboLvl, listening([&](i32 level) { frames += std::to_string(level); }));
    Messenger::AddListener(MessengerEventDef::OnChangeCoupleComboLvl, listening([&] { frames += " love"; }));
    game.UntilResults();
    // The frame goes through levels 1 and 2 and then to that of the couple, each of them once.
    CHECK(frames == "12 love");
    // A small p would betray a critical run.
    CHECK(game.Ranks().find_first_not_of('P') == std::string::npos);
    CHECK(losses == 0);
    CHECK(love == World::MyDancing(game).m_love);
    CHECK(2 * love == most); // Two faultless dancers fill the heart.
}

TEST_CASE("track: a star boss scores the chart, and its skills are marked on the notes")
{
    TrackGame game;
    World::DanceAgainstBoss(game, 1);
    game.Load(eDanceGameMode::Track, World::kShortSong, 2);
    const World::AutoPlayer player(game);
    game.UntilResults();
    // The nodes carry running totals, so the one at the last note's index holds the final score.
    const i32 bossScore = Ref(game.Round().StarBoss())->ListBossNode.at(game.Ctrl().AllNotes().size() - 1).totalScore;
    CHECK(bossScore > game.Ctrl().totalNoteScore / 4);
    CHECK(game.TextOf("ui_dance/m_bossScore") == ToText(bossScore));
    CHECK(bossScore == *World::RoundOf(game).m_target);
    // The member pointer serves as the condition: a skillID other than zero counts.
    CHECK(std::ranges::any_of(game.Sent<GameMsg_C2S_SyncRoundMark>(),
        [](const auto& report) { return std::ranges::any_of(report.m_lstRoundRank, &RankMark::skillID); }));
}
