/*
 * Plays the games that wild spirits offer, in four walks: the round of smaller games, the novice
 * lesson, the dance ordeal and the witch. Apart from the lesson, a walk visits the city and calls
 * CatchSpirit with the kind of game it wants. Where a game depends on chance, the outcome is
 * decided before the start button is touched, since later stations count on it. One game is left
 * before the next is caught.
 */
#include "client/config/items/ItemTables.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/pets/catching/shooting/UI_ShootSpiritWnd.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/SpiritGames.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/GuideSteps.h"

namespace World {

namespace {

using enum eSpiritCatchType;
using Modules::UI::UIManager;

const std::vector<Station> kSpiritGameStations = {
    {"lottery", "a wild spirit wants to play with the slot machine",
        [](Tour& tour) {
            VisitSpiritCity(tour);
            CatchSpirit(tour, SlotMachine);
        },
        true},
    {"reels", "the reels turn",
        [](Tour& tour) {
            // Has to come before btnGo, because the next station looks for a prize in the reward
            // window.
            DecideSpin(tour);
            tour.Touch("ui_spirit_lottery/btnRule");
            tour.Touch("ui_spirit_lottery/btnGo");
            tour.Wait(1.2);
        },
        false, 0},
    {"lottery prize", "they stop, and she gets something", [](Tour& tour) { tour.Find("ui_item_reward/Row0/0"); }},
    {"points", "the next spin costs more points than she has",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            // Spends exactly what she owns: with 350 points, 350 are paid and none are left. The
            // prize is taken first, so nothing it brought arrives after the count. The next spin
            // then ends in the window about missing points.
            tour.Me().Pay(eConsumeItemType::Pt, tour.Me().Count(eConsumeItemType::Pt));
            tour.Touch("ui_spirit_lottery/btnGo");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_spirit_consume_tips);
        }},
    {"race", "two runners wait for her choice",
        [](Tour& tour) {
            tour.Touch("ui_spirit_consume_tips/btnCannel");
            LeaveGame(tour, UIFlag::ui_spirit_lottery);
            CatchSpirit(tour, SportsMeeting);
            tour.Touch("ui_spirit_sports/btnDoubleReward");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("ui_spirit_sports/btnChoose1");
        }},
    {"running", "she backs the fox",
        [](Tour& tour) {
            tour.Touch("ui_spirit_sports/btnChoose1");
            // Nine seconds of the race are shown. The finish station does not rely on that length,
            // as it looks for the prize itself.
            tour.Wait(9);
        },
        false, 0},
    {"finish", "the race is over", [](Tour& tour) { tour.Find("ui_item_reward/Row0/0"); }},
    {"wheel", "the pointer of the wheel of destiny spins",
        [](Tour& tour) {
            LeaveGame(tour, UIFlag::ui_spirit_sports);
            CatchSpirit(tour, Destiny);
            // True leads to the angel's boxes, which the next station looks for. The witch chapter
            // passes false and gets the demon's. Either way the call has to come before btnStart.
            DecideFate(tour, true);
            tour.Touch("ui_spirit_whell_fortune/btnStart");
            tour.Wait(1);
        },
        false, 0},
    {"angel", "an angel lets her open boxes", [](Tour& tour) { tour.Find("ui_spirit_whell_fortune/m_angelBoxes/txBoxs1"); }},
    {"throwing", "balls fly at the spirit",
        [](Tour& tour) {
            tour.Touch("ui_spirit_whell_fortune/m_angelBoxes/txBoxs1");
            // The opened box gives a reward, which is taken before the wheel is left and the next
            // spirit caught.
            TakeReceivedItems(tour);
            LeaveGame(tour, UIFlag::ui_spirit_whell_fortune);
            CatchSpirit(tour, ShootArrow);
            // The ring has to be on screen before the button is pressed, as there is nothing to
            // aim at earlier.
            tour.Until("the spirit", [] { return Finger::Sees("ui_qv_qte_shoot_spirit/m_goCircle"); });
            tour.Touch("ui_qv_qte_shoot_spirit/m_btnShoot");
            tour.Wait(0.5);
        },
        false, 0},
    {"avatar throws", "she throws herself",
        [](Tour& tour) {
            LeaveGame(tour, UIFlag::ui_qv_qte_shoot_spirit);
            // This game is opened directly by its window, without catching a spirit in the city.
            tour.Open(UIFlag::ui_qv_shoot_spirit, {.data = u32{101}});
            const auto* window = UIManager::GetUIWnd<Modules::UI::UI_ShootSpiritWnd>(UIFlag::ui_qv_shoot_spirit);
            // A window that is shown may not be ready to play yet, so its game is asked until it
            // accepts a throw. The window pointer is fetched after opening and used within this
            // station alone.
            tour.Until("the avatar", [&] { return window->Game()->CanShoot(); });
            tour.Wait(1);
            // This throw is a drag from the button, 50 to the left and 12 along y, where the game
            // before took a plain touch.
            tour.Drag("ui_qv_shoot_spirit/m_btnShoot", {-50, 12});
            tour.Wait(0.8);
        },
        false, 0},
};
const Chapter kSpiritGamesChapter("spirit-games", "rich", kSpiritGameStations);

const std::vector<Station> kSpiritGuideStations = {
    {"guided", "the novice guide leads a player to her first spirit",
        [](Tour& tour) {
            StartNoviceGuide({{0, 1, 255, 0}, {0, 2, 255, 0}}); // Only the lesson with the spirit is left.
            // The guide must be listening for the spirit before the city is visited, since the
            // visit is what it reacts to. The function itself is passed as the condition.
            tour.Until("the guide", NoviceGuide::ListeningSpirit);
            VisitSpiritCity(tour);
            tour.ReadKey("novice_3_1_1");
        }},
    {"lesson", "she throws a ball when the ring is small",
        [](Tour& tour) {
            tour.Touch("ui_novice_guide/m_buttonWorldMapBuilding");
            tour.Until("the spirit", [] { return Finger::Sees("ui_qv_qte_shoot_spirit_guide/m_goCircle"); });
            tour.Touch("ui_qv_qte_shoot_spirit_guide/m_btnShoot");
            tour.Wait(0.5);
        },
        false, 0},
    {"caught", "the spirit has been caught",
        [](Tour& tour) {
            constexpr double kFlight = 1.2;
            // The ball thrown in the station before is still on its way, so its flight is awaited
            // before another is thrown.
            tour.Wait(kFlight);
            // A throw may miss, so balls are thrown until the window closes, 60 at most. At 1.2
            // seconds each that is at least 72 seconds. If the window is still there after the
            // last, the wait below the loop decides.
            for (int balls = 0; balls < 60 && Tour::Sees("ui_qv_qte_shoot_spirit_guide"); ++balls) {
                tour.Touch("ui_qv_qte_shoot_spirit_guide/m_btnShoot");
                tour.Wait(kFlight);
            }
            tour.UntilGone("ui_qv_qte_shoot_spirit_guide");
        }},
};
const Chapter kSpiritGuideChapter("spirit-guide", "rich", kSpiritGuideStations);

const std::vector<Station> kSpiritOrdealStations = {
    {"ordeal", "a wild spirit wants to see her dance",
        [](Tour& tour) {
            VisitSpiritCity(tour);
            CatchSpirit(tour, Test);
            // The dance is not finished here. The next station keeps dancing until the choice of
            // boxes is seen.
            DanceUntil(tour, 12);
        },
        true, 0},
    {"ordeal passed", "she may choose a box", [](Tour& tour) { DanceUntilSeen(tour, "ui_spirit_ordeal_reward", 1); }},
    {"ordeal prize", "whichever she takes, it is a good one",
        [](Tour& tour) {
            tour.Touch("ui_spirit_ordeal_reward/cellTrans0");
            tour.Find("ui_item_reward/Row0/0");
        }},
};
const Chapter kSpiritOrdealChapter("spirit-ordeal", "rich", kSpiritOrdealStations);

const std::vector<Station> kSpiritWitchStations = {
    {"demon", "the wheel of destiny points to a demon",
        [](Tour& tour) {
            VisitSpiritCity(tour);
            CatchSpirit(tour, Destiny);
            // False makes the wheel point to the demon, and the help window awaited below follows
            // from that.
            DecideFate(tour, false);
            tour.Touch("ui_spirit_whell_fortune/btnStart");
            tour.UntilShown(UIFlag::ui_spirit_whell_fortune_help);
        },
        true},
    {"witch", "its witch appears",
        [](Tour& tour) {
            tour.Touch("ui_spirit_whell_fortune_help/btnOK");
            tour.Until(
                "the announcement", [] { return Finger::Sees("ui_spirit_challenge_witch/warningRoot"); }, 200);
            tour.Wait(1);
        },
        false, 0},
    {"witch alone", "she is in her element", [](Tour& tour) { tour.Wait(4); }, false, 0},
    {"duel", "both fight with their dances",
        [](Tour& tour) {
            int blows = 0;
            // Declared after the counter, so it is destroyed first: the listener holds the counter
            // by reference and must not outlive it.
            Lifetime counting;
            Messenger::AddListener(MessengerEventDef::OnShowWitchChangeHp, counting([&] { ++blows; }));
            // Blows are counted from this station on, not from the start of the duel. The test is
            // for two or more, because several can land between two checks and the count may jump
            // from 1 to 3.
            AttackWitchUntil(tour, [&] { return blows >= 2; });
            tour.Wait(0.2);
        },
        false, 0},
    {"demon boxes", "the witch is beaten, and the demon's boxes are hers",
        [](Tour& tour) {
            // The city's own window is the sign that the duel is over. The wheel with the demon's
            // boxes comes back after it.
            AttackWitchUntil(tour, [] { return Tour::Sees("ui_spirit"); });
            tour.UntilShown(UIFlag::ui_spirit_whell_fortune);
            tour.Find("ui_spirit_whell_fortune/m_demonBoxes/txBoxs0");
        }},
};
const Chapter kSpiritWitchChapter("spirit-witch", "rich", kSpiritWitchStations);

} // namespace

} // namespace World
