#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "world/tour/Chapter.h"
#include "world/tour/DanceFloor.h"
#include "world/tour/Lessons.h"
#include "world/tour/WaitingRoom.h"

namespace World {

namespace {

void OpenTeachingPage(Tour& tour)
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    Profile::Create(UIFlag::none,
                    Profile::Content{Profile::TagType::Setting, Modules::UI::UISettingCtrl::TagType::DanceTeaching});
    tour.Find("m_btnAudition");
}

void OpenLessonAtFirstHint(Tour& tour, eDanceGameMode mode)
{
    StartLesson(tour, mode);
    TapDialog(tour);
    UntilHint(tour);
}

const std::vector<Station> kLessonStations = {
    {"teaching", "the settings offer a lesson for each mode", OpenTeachingPage, true},
    {"welcome", "the coach opens the audition lesson",
     [](Tour& tour) {
         tour.Touch("m_btnAudition");
         tour.Find("m_buttonDialog");
     }},
    {"beat", "two arrows are entered, and the hand points at the beat key",
     [](Tour& tour) {
         TapDialog(tour);
         FollowHint(tour, "m_buttonLeftArrow");
         FollowHint(tour, "m_buttonUpArrow");
         UntilHint(tour);
     }},
    {"song card", "the practice song is announced",
     [](Tour& tour) {
         tour.Touch("m_buttonEnter");
         TapDialog(tour);
         tour.Until("the song's card", [] { return Finger::Sees("m_animSongInfo"); });
     }},
    {"passed", "she has danced the song", DancePractice},
    {"city", "the last dialog leads back to the city",
     [](Tour& tour) {
         TapDialog(tour);
         tour.Until("the main city", Tour::IsInCity);
     }},
    {"dynamic", "the light band has reached the line",
     [](Tour& tour) {
         OpenLessonAtFirstHint(tour, eDanceGameMode::DynamicGuide);
         for (const char* key : {"m_colliderArrows", "m_colliderLight1", "m_butonRightDown"})
             FollowHint(tour, key);
         UntilHint(tour);
     },
     true},
    {"left", "she leaves in the middle", LeaveLesson},
    {"double bubble", "two hands point at the double bubble",
     [](Tour& tour) {
         StartLesson(tour, eDanceGameMode::BubbleGuide);
         TapDialog(tour);
         TapDialog(tour);
         FollowHint(tour, "m_noteSingle/m_button");
         TapDialog(tour);
         UntilHint(tour);
     },
     true},
    {"hold again", "she lets go too early, and the hold bubble waits for another try",
     [](Tour& tour) {
         PressBothBubbles(tour);
         TapDialog(tour);
         tour.Hold("m_noteLong/m_button", 0.5);
         tour.Find("m_noteLong/m_button");
     },
     false, 5},
    {"ordinary round", "after a lesson that was left, a round runs as usual",
     [](Tour& tour) {
         LeaveLesson(tour);
         HostRoom(tour, 1);
         StartRound(tour, eDanceGameMode::Bubble);
         DanceUntil(tour, 12);
     }},
};
const Chapter kLessonsChapter("lessons", "rich", kLessonStations);

const std::vector<Station> kTrackLessonStations = {
    {"blue note", "the practice track waits at its first note",
     [](Tour& tour) {
         OpenTeachingPage(tour);
         tour.Touch("m_btnTrack");
         TapDialog(tour);
         UntilHint(tour);
     },
     true},
    {"long note", "after the taps and the swipe it waits at a held note",
     [](Tour& tour) {
         PlayShortTrackNotes(tour);
         UntilHint(tour);
     }},
    {"passed", "she holds the long notes and dances the practice song",
     [](Tour& tour) {
         PlayLongTrackNotes(tour);
         TapDialog(tour);
         DancePractice(tour);
     }},
};
const Chapter kTrackLessonChapter("track_lesson", "rich", kTrackLessonStations);

const std::vector<Station> kFirstSongStations = {
    {"demonstration", "a guided first song opens with the single bubble", StartGuidedBubbleRound, true},
    {"practice", "a practice bubble closes its ring",
     [](Tour& tour) {
         tour.Touch("m_Btn_Next");
         tour.Find("m_noteSingle/m_button");
     }},
    {"slide", "the last demonstration shows a swipe",
     [](Tour& tour) {
         tour.Touch("m_Btn_Next");
         tour.Find("m_Btn_Next");
     }},
    {"song", "the lesson lets the round begin",
     [](Tour& tour) {
         tour.Touch("m_Btn_Next");
         TapDialog(tour);
         DanceUntil(tour, 12);
     }},
};
const Chapter kFirstSongChapter("first_song", "rich", kFirstSongStations);

} // namespace

} // namespace World
