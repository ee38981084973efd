/*
 * Walks a new player through the novice guide, then through the places that open at levels 2 and
 * 3. In the first chapter each station answers the dialog or pointer that the one before left on
 * screen, and ends by waiting for the text key of the next step, so stations can't be swapped or
 * dropped alone. The second chapter starts the guide with most of it marked as done, and raises
 * the level by handing out experience.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/UIFlag.h"
#include "client/guide/novice/NoviceGuide.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/Lessons.h"
#include "world/tour/harness/Words.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/GuideSteps.h"

namespace World {

namespace {

// The dress that the guide gives. It is counted when it arrives and later found in the bag by this
// same id.
constexpr u32 kGuideDress = 58004;

/// Taps the guide's target, and waits for the text of the step that follows.
void FollowGuideTo(Tour& tour, const std::string& key)
{
    // The tap must come first, since it is what moves the guide on. The key passed in belongs to
    // the step after the tap, not to the one on screen.
    TouchGuideTarget(tour);
    tour.ReadKey(key);
}

void RiseToLevel(Tour& tour, int level)
{
    // Gives just the experience that is missing: if the level asks for 300 and she holds 120, she
    // gets 180. She must not hold more than the level asks for, as the difference would fall below
    // zero.
    tour.Me().Give(
        eConsumeItemType::Exp, Config_t_level::Singleton().GetConfig(level)->f_RoleExp - tour.Me().Count(eConsumeItemType::Exp));
    // Compares the whole label, so a banner left over from level 2 doesn't pass for level 3.
    tour.Until("the banner", [&] { return Tour::TextOf("ui_level_up/lblLevel") == std::to_string(level); });
}

const std::vector<Station> kNoviceStations = {
    {"welcome", "the guide greets a new player",
        [](Tour& tour) {
            StartNoviceGuide();
            tour.ReadKey("novice_1_1_1");
        }},
    {"lesson", "after one tap she learns the four bubbles, and is promised a dress",
        [](Tour& tour) {
            // Reads the dialog whose key the station before waited for. The tap after it leads
            // into the lesson, and a further tap is needed once the lesson is over.
            ReadGuideDialog(tour, "novice_1_1_1");
            TapDialog(tour);
            DoLesson(tour, eDanceGameMode::BubbleGuide);
            TapDialog(tour);
            // This key is itself a Chinese sentence, which promises clothes for finishing the
            // practice.
            tour.ReadKey("完成练习，可以获得时装奖励哦：");
        }},
    {"gifts", "she dances the practice song, and the guide awaits her in the city",
        [](Tour& tour) {
            TapDialog(tour);
            DancePractice(tour);
            TapDialog(tour);
            tour.ReadKey("novice_1_2_2");
        }},
    {"bag", "she gets the dress, and is led to her bag",
        [](Tour& tour) {
            ReadGuideDialog(tour, "novice_1_2_2");
            TakeReceivedItems(tour);
            // Waits for the count to be exactly one, so she must not own the dress beforehand.
            tour.Until("the dress", [&] { return tour.Me().Count(kGuideDress) == 1; });
            tour.ReadKey("novice_1_3_1");
        }},
    {"dress", "where it lies", [](Tour& tour) { FollowGuideTo(tour, "novice_1_3_2"); }},
    {"hall", "she puts it on, and is led to the dance hall",
        [](Tour& tour) {
            ReadGuideDialog(tour, "novice_1_3_2");
            // Touching the dress puts it on, but the look is kept only by the save button. The
            // pause leaves time for that before the bag is closed, and closing the bag brings the
            // guide's next step.
            TouchBagItem(tour, kGuideDress);
            tour.Touch("ui_bag/m_BtnSaveImage");
            tour.Wait(1);
            tour.Touch("ui_bag/m_BtnGoBack");
            tour.ReadKey("novice_1_4_1");
        }},
    {"resumed", "after a lost link the guide goes on where it was",
        [](Tour& tour) {
            tour.Reconnect();
            // The same key as before the link was lost: it shows that the guide has neither
            // started over nor skipped ahead.
            tour.ReadKey("novice_1_4_1");
        }},
    {"join", "the hall has a button that leads to other dancers", [](Tour& tour) { FollowGuideTo(tour, "novice_1_4_2"); }},
    {"room", "she stands among residents",
        [](Tour& tour) {
            // The keys jump from 1_4_2 to 1_4_4 here, and the tap also takes her into a room, so
            // both the text and the room are awaited.
            FollowGuideTo(tour, "novice_1_4_4");
            UntilInRoom(tour);
        }},
    {"free", "the guide has ended, and they welcome her",
        [](Tour& tour) {
            ReadGuideDialog(tour, "novice_1_4_4");
            // Reading the last dialog isn't enough. The room's buttons are looked for after the
            // guide has stopped running.
            tour.Until("the guide's end", [] { return !NoviceGuide::IsRunning(); });
            tour.Find("ui_waite_room/objInviteFrinedBtn");
        }},
    {"shortcuts", "from where the shortcuts lead on",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/functionSelectObj");
            tour.Find("ui_quick_enter/Mall");
        }},
};
const Chapter kNoviceChapter("novice", "new", kNoviceStations);

const std::vector<Station> kUnlockStations = {
    {"locked", "for a new player the weddings are still locked",
        [](Tour& tour) {
            StartNoviceGuide({{0, 1, 255, 0}, {0, 3, 255, 0}}); // Only the theatre is left.
            // The same button opens the wedding lobby in the last station. Here it answers with a
            // text that names the level she needs.
            tour.Touch("ui_world/m_btnLove");
            tour.Read("level 3");
        }},
    {"level", "a banner announces level 2", [](Tour& tour) { RiseToLevel(tour, 2); }},
    {"hint", "a finger hints at the theatre",
        [](Tour& tour) {
            // The level banner covers the whole screen and takes the tap, and the finger is
            // awaited after it.
            tour.Touch("ui_level_up/m_fullScreenClick");
            tour.Until("the hint", [] { return Tour::Sees("ui_novice_guide/m_fingerRightClick"); });
        }},
    {"theatre", "on the map the theatre is announced",
        [](Tour& tour) {
            OpenMap(tour);
            tour.Until(
                "the announcement", [] { return Words::AreIn(Tour::TextOf("ui_new_fun_tip/titleLabel"), "Starlight Theatre"); });
        }},
    {"guided", "and whichever way she goes in, the guide awaits her",
        [](Tour& tour) {
            // The announcement must be gone before the building is tapped, or it could still lie
            // over the map.
            tour.UntilGone("ui_new_fun_tip");
            tour.Wait(1);
            // The building type called Arena is the one that leads to the theatre.
            TouchBuilding(tour, WorldMapView::BuildingType::Arena);
            tour.ReadKey("novice_2_1_2");
        }},
    {"weddings", "level 3 opens the weddings",
        [](Tour& tour) {
            ReadGuideDialog(tour, "novice_2_1_2");
            // Waits until there is no guide object left, which differs from the first chapter's
            // test of whether it is running.
            tour.Until("the guide's end", [] { return !NoviceGuide::Instance(); });
            tour.Touch("ui_starlight_theatre/m_buttonClose");
            // Builds on level 2 from the earlier station, so only the experience between the two
            // levels is added.
            RiseToLevel(tour, 3);
            tour.Until("the announcement", [] { return Words::AreIn(Tour::TextOf("ui_new_fun_tip/titleLabel"), "Weddings"); });
        },
        false, 25},
    {"open", "whose tile in the city leads in now",
        [](Tour& tour) {
            // She is still on the map, so she has to go back to the town before its wedding button
            // can be reached.
            tour.TouchText("Town");
            tour.Touch("ui_world/m_btnLove");
            tour.UntilShown(UIFlag::ui_marry_lobby);
        }},
};
const Chapter kUnlockChapter("unlock", "new", kUnlockStations);

} // namespace

} // namespace World
