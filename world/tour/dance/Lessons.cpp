/*
 * Walks the player through the dance lessons by touching what the lesson's hand points at.
 * StartLesson or StartGuidedBubbleRound comes first, then DoLesson picks the steps for the mode,
 * and DancePractice and LeaveLesson end it. Most steps wait for a hint or an object before they
 * touch, so the lesson sets the pace.
 */
#include "world/tour/dance/Lessons.h"

#include "client/dance/lessons/DanceTeachWidget.h"
#include "client/role/room/ClientRoom.h"
#include "engine/ui/Localization.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

void StartLesson(Tour& tour, eDanceGameMode mode)
{
    DanceTeachWidget::StartLesson(mode);
    tour.Find("m_buttonDialog");
}

void StartGuidedBubbleRound(Tour& tour)
{
    HostRoom(tour);
    // The guide mode is set on the room that HostRoom has just made, before the start, while the
    // round itself is asked for as plain Bubble.
    ClientRoom::Singleton().SetLesson(eDanceGameMode::BubbleGuide);
    StartRound(tour, eDanceGameMode::Bubble);
    tour.Find("m_Btn_Next");
}

void TapDialog(Tour& tour) { tour.Touch("m_buttonDialog"); }

void UntilHint(Tour& tour)
{
    tour.Until("the lesson's hint", [] { return Finger::Sees("m_spriteNearButton"); });
}

void FollowHint(Tour& tour, const std::string& path)
{
    UntilHint(tour);
    tour.Touch(path);
    tour.Frames(2);
}

void PressBothBubbles(Tour& tour)
{
    // Both places are looked up before the first press, since a wait between the presses would
    // part them. Two fingers are needed because both bubbles must be down together.
    const Vec2 left = Finger::PlaceOf(tour.Find("m_note1/m_button")), right = Finger::PlaceOf(tour.Find("m_button2"));
    Finger::Press(left, 0);
    Finger::Press(right, 1);
    tour.Frames(2);
    Finger::Release(left, 0);
    Finger::Release(right, 1);
    tour.Frames(1);
}

void HoldTrackSides(Tour& tour, bool isLeft, bool isRight, double seconds)
{
    // Each place is kept with its finger, so that the release goes to the same spot as the press.
    // If neither side is asked for, this only waits.
    std::vector<std::pair<Vec2, int>> fingers;
    if (isLeft)
        fingers.emplace_back(Finger::PlaceOf(tour.Find("ui_dance_track_guide/btnLeft")), 0);
    if (isRight)
        fingers.emplace_back(Finger::PlaceOf(tour.Find("ui_dance_track_guide/btnRight")), 1);
    for (const auto& [place, finger] : fingers)
        Finger::Press(place, finger);
    tour.Wait(seconds);
    for (const auto& [place, finger] : fingers)
        Finger::Release(place, finger);
    tour.Frames(2);
}

namespace {

void PlayEachTrackSide(Tour& tour, double seconds)
{
    // The lesson asks for left, right and then both, and the hint before each shows that it is
    // ready for the next.
    for (const auto& [isLeft, isRight] : {std::pair(true, false), {false, true}, {true, true}}) {
        UntilHint(tour);
        HoldTrackSides(tour, isLeft, isRight, seconds);
    }
}

} // namespace

void PlayShortTrackNotes(Tour& tour)
{
    PlayEachTrackSide(tour, 0.1);
    UntilHint(tour);
    tour.Drag("ui_dance_track_guide/btnLeft", {0, 100});
}

// The steps are those of the short notes, but each hold lasts 3 seconds instead of 0.1.
void PlayLongTrackNotes(Tour& tour) { PlayEachTrackSide(tour, 3); }

void DoLesson(Tour& tour, eDanceGameMode mode)
{
    if (mode == eDanceGameMode::AuditionGuide) {
        for (const char* key : {"m_buttonLeftArrow", "m_buttonUpArrow", "m_buttonEnter"})
            FollowHint(tour, key);
    } else if (mode == eDanceGameMode::DynamicGuide) {
        for (const char* key :
            {"m_colliderArrows", "m_colliderLight1", "m_butonRightDown", "m_butonLeftUp", "m_butonLeftDown", "m_butonRightUp"})
            FollowHint(tour, key);
    } else if (mode == eDanceGameMode::TrackGuide) {
        PlayShortTrackNotes(tour);
        PlayLongTrackNotes(tour);
    } else {
        // Any mode not named above is played as the bubble lesson. A dialog stands before each
        // kind of bubble, single, double, long and slide, and must be tapped away first.
        TapDialog(tour);
        FollowHint(tour, "m_noteSingle/m_button");
        TapDialog(tour);
        PressBothBubbles(tour);
        TapDialog(tour);
        tour.Hold("m_noteLong/m_button", 1.7);
        TapDialog(tour);
        tour.Drag("m_noteSlide/m_button", {160, 0});
    }
    tour.ReadKey("太棒了，你已经完全学会了，现在开始练习吧");
}

void DancePractice(Tour& tour)
{
    // The player has to live until the dialog shows, because nothing else here dances the song.
    const AutoPlayer player(tour);
    tour.Until(
        "the closing dialog", [] { return Finger::Reads(Localization::Get("真棒！顺利出师。")); }, 90);
}

void LeaveLesson(Tour& tour)
{
    tour.Touch("m_btnLeave");
    tour.TouchText(Localization::Get("确定"));
    tour.Until("the main city", Tour::IsInCity);
}

} // namespace World
