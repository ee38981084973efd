/*
 * Plays the dance lessons through the same taps, holds, drags and keys that a player has, and
 * checks where they lead. A lesson starts in one of two ways: by itself, where it ends in the
 * city, or as the opening of a room's round, where SetLesson comes before StartRound and the
 * round's own song follows. Wrong inputs are tried before right ones, so that a note that accepts
 * too much is noticed. Other cases leave, delay or break a lesson and then look for windows or
 * music that stayed behind.
 */
#include "world/tour/dance/Lessons.h"

#include "client/config/app/GameConfigTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/dance/lessons/DanceTeachWidget.h"
#include "client/dance/lessons/GuidTrackDanceNoteCtrl.h"
#include "client/dance/lessons/LessonEvents.h"
#include "client/dance/lessons/UI_DanceTrackGuide.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIKeyTouch.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

constexpr eDanceGameMode kLessonModes[] = {
    eDanceGameMode::BubbleGuide, eDanceGameMode::AuditionGuide, eDanceGameMode::DynamicGuide, eDanceGameMode::TrackGuide};

} // namespace

TEST_CASE("A lesson that is done right leads through its practice song back to the city")
{
    for (const eDanceGameMode mode : kLessonModes) {
        CAPTURE(NameOf(mode));
        InGame game("rich");
        Lifetime listening;
        int ends = 0;
        // Both the listener and its counter are made anew for each mode, so the count of 1 below
        // belongs to one lesson.
        Messenger::AddListener(MessengerEventDef::NoviceGuide_EndDance, listening([&] { ++ends; }));
        World::StartLesson(game, mode);
        CHECK(game.PlaceOf(*game.Seek("m_labelDialog")).y > 0);
        World::TapDialog(game);
        game.Wait(0.5);
        CHECK(!game.Sees("m_labelDialog"));
        World::DoLesson(game, mode);
        World::TapDialog(game);
        game.Wait(8.5);
        // The music has to stand at 0 for 8.5 seconds after the tap. By 11 seconds the label must
        // show a time below a minute that is not 00:00, so a label that is never filled in fails
        // too.
        CHECK(AppInterface::GetDanceModule().DanceMusicTime() == 0);
        game.Wait(2.5);
        CHECK(game.TextOf("m_labelTime").starts_with("00:"));
        CHECK(game.TextOf("m_labelTime") != "00:00");

        World::DancePractice(game);
        game.Wait(2);
        CHECK(ends == 1);
        CHECK(AppInterface::GetDanceModule().DanceLogic()->mineDanceResult == eDanceResult::AP);
        // A practice song reports its marks and one start as a round does, but it must not report
        // an end.
        CHECK(!game.Sent<GameMsg_C2S_SyncRoundMark>().empty());
        CHECK(game.Sent<GameMsg_C2S_WaitToStart>().size() == 1);
        CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().empty());
        World::TapDialog(game);
        game.Until("the main city", World::Tour::IsInCity);
    }
}

TEST_CASE("A lesson that is left in the middle does not disturb the next round")
{
    for (const eDanceGameMode mode : kLessonModes) {
        CAPTURE(NameOf(mode));
        InGame game("rich");
        World::StartLesson(game, mode);
        World::TapDialog(game);
        if (mode == eDanceGameMode::AuditionGuide) { // This one is left during its count-down.
            World::DoLesson(game, mode);
            World::TapDialog(game);
        }
        game.Wait(2);
        World::LeaveLesson(game);

        World::HostRoom(game, 1);
        World::StartRound(game, eDanceGameMode::Audition);
        // The round is danced to its end before the windows are looked for, so that one which a
        // left lesson opens late is found as well.
        World::DanceToTheEnd(game);
        CHECK(!game.Sees("m_guideWidget"));
        CHECK(!game.Sees("ui_dance_practice"));
        CHECK(!game.Sees("ui_dance_track_guide"));
    }
}

TEST_CASE("A lesson waits for a player who reads slowly")
{
    constexpr double kLongReading = 140;
    InGame game("rich");
    World::StartLesson(game, eDanceGameMode::BubbleGuide);
    // No input comes for 140 seconds, and the dialog must still take a tap afterwards. The guided
    // round gets the same pause before its first button is touched.
    game.Wait(kLongReading);
    World::TapDialog(game);
    World::LeaveLesson(game);

    World::StartGuidedBubbleRound(game);
    game.Wait(kLongReading);
    CHECK(game.Sees("m_Btn_Next"));
}

TEST_CASE("A lesson whose song or window is missing says so and leads back to the city")
{
    InGame game("rich");
    // Doctest runs the case once for each subcase, so exactly one of the two faults is in place
    // when the lesson starts.
    SUBCASE("the song") { Config_t_game_config::Singleton().DanceGuide_MusicID = 7; }
    SUBCASE("the window") { LoseFiles({"ui_track_dance_guide"}); }
    DanceTeachWidget::StartLesson(eDanceGameMode::TrackGuide);
    game.Until(
        "the message", [] { return InGame::Reads(Localization::Get("DanceLoadFailed")); }, 10);
    // The city has to be reached while the message is still open: the way back must not depend on
    // the OK button.
    game.Until("the main city", World::Tour::IsInCity, 10);
    game.TouchText("OK");
    CHECK(!game.Sees("ui_dance_track_guide"));
}

TEST_CASE("A practice bubble waits until it is played in the right way")
{
    InGame game("rich");
    World::StartLesson(game, eDanceGameMode::BubbleGuide);
    World::TapDialog(game);
    World::TapDialog(game);
    CHECK(!game.Reaches("m_noteSingle/m_button"));
    World::FollowHint(game, "m_noteSingle/m_button");

    World::TapDialog(game);
    // Touching the two buttons one after the other does not finish the double note. It takes both
    // sides held down together, here by keys.
    game.Touch("m_note1/m_button");
    game.Touch("m_button2");
    CHECK(game.Sees("m_noteDouble"));
    for (const char* key : {"F", "J"})
        UIKeyTouch::Press(key);
    for (const char* key : {"F", "J"}) // A slow frame brings both at once.
        UIKeyTouch::Release(key);

    World::TapDialog(game);
    // Two holds of one second make two, which is more than the 1.7 that are enough below. The note
    // may therefore remain only if each hold is counted from zero.
    for (int attempt = 0; attempt < 2; ++attempt) // Short holds do not add up.
        game.Hold("m_noteLong/m_button", 1);
    CHECK(game.Sees("m_noteLong"));
    game.Hold("m_noteLong/m_button", 1.7);

    World::TapDialog(game);
    // Each swipe is wrong in one respect: the opposite way, too short at 60, about 29 degrees off
    // the line, or too slow at 0.7 seconds. The drag after the loop has the right way and length
    // at the default pace.
    for (const auto& [way, seconds] : {std::pair(Vec2(-160, 0), 0.3), {{60, 0}, 0.3}, {{160, 90}, 0.3}, {{160, 0}, 0.7}}) {
        game.Drag("m_noteSlide/m_button", way, seconds);
        REQUIRE(game.Sees("m_noteSlide"));
    }
    game.Drag("m_noteSlide/m_button", {160, 0});
    game.ReadKey("太棒了，你已经完全学会了，现在开始练习吧");
}

TEST_CASE("The practice track of a guided first song waits at each note for the right input")
{
    InGame game("rich");
    World::HostRoom(game);
    ClientRoom::Singleton().SetLesson(eDanceGameMode::TrackGuide);
    World::StartRound(game, eDanceGameMode::Track);
    World::TapDialog(game);
    const auto* window =
        dynamic_cast<Modules::UI::UI_DanceTrackGuide*>(Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance_track_guide));
    REQUIRE(window);
    const Modules::UI::GuidTrackDanceNoteCtrl& track = *window->TrackCtrl();
    // Waits for the hint first, since the track is still running towards the note before that. A
    // stopped track at the right beat means that the last input was either refused or led on to
    // the next note.
    const auto waitsAt = [&](float beat) {
        World::UntilHint(game);
        return !track.IsPlaying() && track.CurrentBeatIndex() == doctest::Approx(beat);
    };

    game.Until("the first note's approach", [&] { return track.CurrentBeatIndex() > 5; });
    World::HoldTrackSides(game, true, false); // It comes too early.
    REQUIRE(waitsAt(6));
    // A refused input leaves the track at the same beat, and an accepted one lets it run to the
    // next note. So beat 6 refuses the second side and takes the first, which brings the track to
    // 8.
    World::HoldTrackSides(game, false, true);
    REQUIRE(waitsAt(6));
    World::HoldTrackSides(game, true, false);
    REQUIRE(waitsAt(8));
    World::HoldTrackSides(game, false, true);
    REQUIRE(waitsAt(10));
    World::HoldTrackSides(game, true, false);
    REQUIRE(waitsAt(10));
    World::HoldTrackSides(game, true, true);
    REQUIRE(waitsAt(12));
    // The first swipe has the right direction but is only 10 long. The second is 100 long but
    // leans 60 degrees away from (0, 1), and the third goes the opposite way. The accepted (50,
    // 87) leans only 30 degrees.
    for (const Vec2 way : {Vec2(0, 10), Vec2(87, 50), Vec2(0, -100)}) {
        game.Drag("ui_dance_track_guide/btnRight", way);
        REQUIRE(waitsAt(12));
    }
    game.Drag("ui_dance_track_guide/btnRight", {50, 87});
    REQUIRE(waitsAt(14));

    World::HoldTrackSides(game, true, false, 1.4); // Letting go stops the track, and the hint stays.
    const float halfWay = track.CurrentBeatIndex();
    // Holding for 1.4 seconds moves the track from beat 14 to about 16, with a tolerance of a
    // third of a beat. It must neither fall back to 14 nor run on, as the second hold continues
    // from there.
    CHECK(halfWay == doctest::Approx(16).epsilon(0.02));
    game.Wait(1);
    REQUIRE(waitsAt(halfWay));
    World::HoldTrackSides(game, true, false, 1.7);
    REQUIRE(waitsAt(20));
    game.HoldKey("J", 3);
    REQUIRE(waitsAt(26));
    World::HoldTrackSides(game, true, true, 3);

    game.Find("m_buttonDialog");
    CHECK(!game.Sees("ui_dance_track_guide"));
    World::TapDialog(game);
    World::DanceToTheEnd(game);
}

TEST_CASE("The guided bubble lesson offers two notes of each kind, and then lets its round begin")
{
    InGame game("rich");
    World::StartGuidedBubbleRound(game);
    CHECK(AppInterface::GetDanceModule().DanceMusicTime() > 0);
    game.Touch("m_Btn_Next");
    game.Find("m_noteSingle/m_button");
    CHECK(game.Reads("1 of 2"));
    game.Wait(0.7);
    game.Touch("m_noteSingle/m_button");
    CHECK(game.Reads("2 of 2"));

    game.Touch("m_Btn_Next");
    game.Find("m_noteLong/m_button");
    game.Wait(0.7);
    // One played note is enough to move the counter to the second of its kind; the second is not
    // played before the next button is touched.
    game.Hold("m_noteLong/m_button", 1.7); // The hold outlasts the note's 1.3 seconds.
    CHECK(game.Reads("2 of 2"));

    game.Touch("m_Btn_Next");
    int swipes = 0;
    bool wasSeen = false;
    game.Until("the last dialog", [&] {
        const bool isSeen = game.Sees("m_noteSlide");
        // Counts only the change from unseen to seen, so a note that stays for many frames adds
        // one. No swipe is made, which shows that the lesson goes on past notes that are missed.
        swipes += isSeen && !wasSeen;
        wasSeen = isSeen;
        return game.Sees("m_buttonDialog");
    });
    CHECK(swipes == 2);
    World::TapDialog(game);
    game.UntilGone("ui_dance_bubble_guide_new");
    CHECK(!ClientRoom::Singleton().isNewGuid);
    World::DanceToTheEnd(game);
}

TEST_CASE("The guided bubble lesson and its music end with their round")
{
    InGame game("rich");
    World::StartGuidedBubbleRound(game);
    Lifetime listening;
    int restarts = 0;
    // Listening begins after the round has started, so only later starts of the guide's music are
    // counted. The 45 seconds below give a forgotten timer the time to fire.
    Messenger::AddListener(ClientRoom::str_StartGuideBGM, listening([&](bool) { ++restarts; }));
    AppInterface::GetDanceModule().DropDance();
    game.Wait(45);
    CHECK(!game.Sees("ui_dance_bubble_guide_new"));
    CHECK(restarts == 0);
}

TEST_CASE("An arrow lesson in the opening of a guided first song leads on to that song")
{
    InGame game("rich");
    World::HostRoom(game);
    ClientRoom::Singleton().SetLesson(eDanceGameMode::AuditionGuide);
    World::StartRound(game, eDanceGameMode::Audition);
    World::TapDialog(game);
    // The leave button is there during the lesson and must go once the round's song takes over.
    CHECK(game.Sees("m_btnLeave"));
    World::DoLesson(game, eDanceGameMode::AuditionGuide);
    World::TapDialog(game);
    CHECK(!game.Sees("m_btnLeave"));
    World::DanceToTheEnd(game);
    CHECK(!game.Sees("ui_dance_practice"));
}
