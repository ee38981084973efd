/*
 * Tests the four lessons of the settings, and the one that the theatre's first song opens.
 * StationsOf turns a lesson type into a chapter: the type supplies the button, the modes, the
 * mistakes in GoWrong and the way on in Recover, while the template supplies the story. The lesson
 * is done rightly, then with mistakes, then abandoned, and at last an ordinary round shows that
 * nothing of it lingers. GoWrong must leave the lesson at the step where Recover takes it up.
 */
#include "engine/draw/Screen.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Lessons.h"
#include "world/tour/dance/Theatre.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

void OpenTeachingPage(Tour& tour)
{
    tour.Touch("ui_world/m_BtnPersonalInfo");
    tour.Touch("TabSetting/#1");
    tour.Touch("m_UISettingCtrl/TabTeaching");
    tour.Find("m_btnAudition");
}

void HostQuietRoom(Tour& tour)
{
    tour.GetWorld().SetResidentsActive(false); // One who walks in would not be ready for the start.
    HostRoom(tour, 1);
}

void ExpectHint(Tour& tour, const char* key)
{
    // The wait comes first because the hint from before the mistake may still be up, and would be
    // taken for the lesson's answer to it.
    tour.Wait(1);
    UntilHint(tour);
    tour.ReadKey(key);
}

// The place is a share of the screen, so it follows the window's size: on 1280 by 720 it is the
// point 128, 576.
void TouchBesideTheKeys(Tour& tour) { tour.Touch(Screen::Size() * Vec2(0.1f, 0.8f)); }

// Each lesson has a mistake at which it must wait, and the rest of its steps.

struct BubbleLesson {
    // kLesson is the guided mode that DoLesson plays, and kMode the ordinary one for the round at
    // the chapter's end.
    static constexpr eDanceGameMode kLesson = eDanceGameMode::BubbleGuide, kMode = eDanceGameMode::Bubble;
    static constexpr const char* kButton = "m_btnBubble";

    static void GoWrong(Tour& tour)
    {
        TapDialog(tour);
        FollowHint(tour, "m_noteSingle/m_button");
        TapDialog(tour);
        // The mistake is to tap the two bubbles one after the other, where the hint wants both at
        // the same time.
        tour.Touch("m_note1/m_button");
        tour.Touch("m_button2");
        ExpectHint(tour, "当节拍器与泡泡外圈重合时，同时点击两个泡泡。");
    }
    static void Recover(Tour& tour)
    {
        PressBothBubbles(tour);
        TapDialog(tour);
        // The same bubble is held twice: 0.5 lets go too early, and 1.7 lasts to its end.
        tour.Hold("m_noteLong/m_button", 0.5);
        tour.Hold("m_noteLong/m_button", 1.7);
        TapDialog(tour);
        tour.Drag("m_noteSlide/m_button", {-160, 0});
        tour.Drag("m_noteSlide/m_button", {160, 0});
    }
};

struct AuditionLesson {
    static constexpr eDanceGameMode kLesson = eDanceGameMode::AuditionGuide, kMode = eDanceGameMode::Audition;
    static constexpr const char* kButton = "m_btnAudition";

    static void GoWrong(Tour& tour)
    {
        FollowHint(tour, "m_buttonUpArrow"); // Any of the lesson's keys passes a step.
        FollowHint(tour, "m_buttonLeftArrow");
        // The key is awaited but not pressed, so the first mistake is to do nothing. The second is
        // a touch that misses the keys. After both, the same hint must be back.
        tour.Find("m_buttonEnter");
        ExpectHint(tour, "当圆点与判定线重合时，点击BEAT键");
        TouchBesideTheKeys(tour);
        ExpectHint(tour, "当圆点与判定线重合时，点击BEAT键");
    }
    static void Recover(Tour& tour) { FollowHint(tour, "m_buttonEnter"); }
};

struct DynamicLesson {
    static constexpr eDanceGameMode kLesson = eDanceGameMode::DynamicGuide, kMode = eDanceGameMode::Dynamic;
    static constexpr const char* kButton = "m_btnDynamic";

    static void GoWrong(Tour& tour)
    {
        for (const char* key : {"m_colliderArrows", "m_colliderLight1", "m_butonLeftDown"}) // The last is the wrong key.
            FollowHint(tour, key);
        // The lesson must have stopped again after the wrong key, or the touch beside the keys
        // would not count as a mistake of its own.
        UntilHint(tour);
        TouchBesideTheKeys(tour);
        ExpectHint(tour, "光带顶端与判定线重合时，是最佳点击时机");
    }
    static void Recover(Tour& tour)
    {
        // Begins with the key that should have been pressed when GoWrong pressed m_butonLeftDown,
        // and then finishes the row.
        for (const char* key : {"m_butonLeftUp", "m_butonLeftDown", "m_butonRightUp"})
            FollowHint(tour, key);
    }
};

struct TrackLesson {
    static constexpr eDanceGameMode kLesson = eDanceGameMode::TrackGuide, kMode = eDanceGameMode::Track;
    static constexpr const char* kButton = "m_btnTrack";

    static void GoWrong(Tour& tour)
    {
        UntilHint(tour);
        // The two flags stand for the left and the right side. The hint asks for the left, so
        // holding the right alone is the mistake.
        HoldTrackSides(tour, false, true);
        ExpectHint(tour, "当节拍器与蓝色音符重合时，点击屏幕左侧");
        PlayShortTrackNotes(tour);
        UntilHint(tour);
        // This time the side is right but the hold of 1 is too short. Recover holds the same side
        // for 2.2.
        HoldTrackSides(tour, true, false, 1);
        ExpectHint(tour, "当节拍器与蓝色音符的头部重合时，按住屏幕左侧");
    }
    static void Recover(Tour& tour)
    {
        HoldTrackSides(tour, true, false, 2.2);
        // The first pass holds the right side alone, the second both sides together.
        for (const bool isLeft : {false, true}) {
            UntilHint(tour);
            HoldTrackSides(tour, isLeft, true, 3);
        }
    }
};

template <class Lesson>
void OpenFromTheSettings(Tour& tour)
{
    OpenTeachingPage(tour);
    tour.Touch(Lesson::kButton);
    TapDialog(tour);
}

// Builds the ten stations for one lesson. They go through the lesson three times, and since the
// first time ends in the city and the others are left on purpose, the settings have to be opened
// anew for each.
template <class Lesson>
std::vector<Station> StationsOf()
{
    return {
        {"teaching", "the settings offer a lesson for each mode", OpenTeachingPage, true},
        {"welcome", "the coach opens the lesson",
            [](Tour& tour) {
                tour.Touch(Lesson::kButton);
                tour.Find("m_buttonDialog");
            }},
        {"right", "she does every step right, and the practice song is announced",
            [](Tour& tour) {
                TapDialog(tour);
                DoLesson(tour, Lesson::kLesson);
                TapDialog(tour);
                tour.Until("the song's card", [] { return Finger::Sees("m_animSongInfo"); });
            }},
        {"practice", "she dances it", [](Tour& tour) { DanceUntil(tour, 12); }, false, 0},
        {"passed", "the coach praises her", DancePractice},
        {"city", "the last dialog leads back to the city",
            [](Tour& tour) {
                TapDialog(tour);
                tour.Until("the main city", Tour::IsInCity);
            }},
        {"wrong", "the second time she makes mistakes, and the lesson waits",
            [](Tour& tour) {
                OpenFromTheSettings<Lesson>(tour);
                Lesson::GoWrong(tour);
            },
            true},
        {"learnt", "and still leads her to its end",
            [](Tour& tour) {
                Lesson::Recover(tour);
                tour.ReadKey("太棒了，你已经完全学会了，现在开始练习吧");
                tour.Find("m_buttonDialog");
            }},
        {"left", "the third time she leaves in the middle",
            [](Tour& tour) {
                // The dialog leads on from the praise, and the second run is left there. The third
                // is left right after its mistakes, so leaving is tried at two different points.
                TapDialog(tour);
                LeaveLesson(tour);
                OpenFromTheSettings<Lesson>(tour);
                Lesson::GoWrong(tour);
                LeaveLesson(tour);
            }},
        {"ordinary round", "after that, a round runs as usual to its settlement",
            [](Tour& tour) {
                HostQuietRoom(tour);
                // Uses the ordinary mode that belongs to the lesson, where a leftover of the guide
                // would show most readily.
                StartRound(tour, Lesson::kMode);
                DanceToTheEnd(tour);
                UntilSettlement(tour);
            }},
    };
}

// A further lesson needs a type with the same five members and one more line here.
const Chapter kBubbleLessonChapter("lesson_bubble", "rich", StationsOf<BubbleLesson>());
const Chapter kAuditionLessonChapter("lesson_audition", "rich", StationsOf<AuditionLesson>());
const Chapter kDynamicLessonChapter("lesson_dynamic", "rich", StationsOf<DynamicLesson>());
const Chapter kTrackLessonChapter("lesson_track", "rich", StationsOf<TrackLesson>());

// The lesson comes up by itself when the song is chosen, and m_Btn_Next leads through it. The
// round that follows is abandoned, and the last station checks that the next one has no lesson.
const std::vector<Station> kFirstSongStations = {
    {"demonstration", "the theatre's first song opens with the single bubble",
        [](Tour& tour) {
            OpenTheatre(tour);
            OpenAlbum(tour, 0);
            tour.Touch(SongRow(0));
            tour.Find("m_Btn_Next");
        },
        true},
    {"practice", "a practice bubble closes its ring",
        [](Tour& tour) {
            tour.Touch("m_Btn_Next");
            tour.Find("m_noteSingle/m_button");
        }},
    {"slide", "she lets the bubbles pass, and the last demonstration shows a swipe",
        [](Tour& tour) {
            // No practice bubble is tapped: the lesson has to go on even if she lets them pass.
            tour.Touch("m_Btn_Next");
            tour.Find("m_Btn_Next");
        }},
    {"card", "the lesson lets the round begin",
        [](Tour& tour) {
            tour.Touch("m_Btn_Next");
            TapDialog(tour);
            tour.Until("the song's card", [] { return Finger::Sees("m_goSongInfoNode"); });
        }},
    {"song", "she dances it", [](Tour& tour) { DanceUntil(tour, 12); }, false, 0},
    {"left", "she leaves the song, and is back at the list",
        [](Tour& tour) {
            tour.Touch("ui_dance/m_btnBack");
            tour.Touch("UI_MessageBox/m_BtnOK");
            UntilSongList(tour);
        }},
    {"ordinary round", "the next round opens no lesson",
        [](Tour& tour) {
            // The song list lies over the theatre, so it is closed first.
            tour.Touch("ui_starlight_theatre_song/m_buttonClose");
            tour.Touch("ui_starlight_theatre/m_buttonClose");
            HostQuietRoom(tour);
            // Bubble is the mode that the lesson has just taught. Dancing on to 12 shows that no
            // lesson stands in the way.
            StartRound(tour, eDanceGameMode::Bubble);
            DanceUntil(tour, 12);
        }},
};
const Chapter kFirstSongChapter("first_song", "rich", kFirstSongStations);

} // namespace

} // namespace World
