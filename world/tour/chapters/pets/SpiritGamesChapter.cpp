#include "client/core/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/pets/catching/shooting/UI_QTEShootSpiritWnd.h"
#include "client/pets/catching/shooting/UI_ShootSpiritWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/ui/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/DanceFloor.h"
#include "world/tour/SpiritGames.h"

namespace World {

namespace {

using enum ESpriteCatchMode;

const std::vector<Station> kSpiritGameStations = {
    {"lottery", "a spirit wants to play with the slot machine",
     [](Tour& tour) { CatchSpirit(tour, ESpriteCatchMode_SlotMachine); }, true},
    {"reels", "the reels turn",
     [](Tour& tour) {
         tour.Touch("ui_spirit_lottery/btnRule");
         tour.Touch("ui_spirit_lottery/btnGo");
         tour.Wait(1.2);
     },
     false, 0},
    {"lottery prize", "they stop, and she gets something", [](Tour& tour) { tour.Find("ui_item_reward/Row0/0"); }},
    {"race", "two runners wait for her choice",
     [](Tour& tour) {
         CatchSpirit(tour, ESpriteCatchMode_SportsMeeting);
         tour.Find("ui_spirit_sports/btnChoose1");
     },
     true},
    {"running", "she backs the fox",
     [](Tour& tour) {
         tour.Touch("ui_spirit_sports/btnChoose1");
         tour.Wait(9);
     },
     false, 0},
    {"finish", "the race is over", [](Tour& tour) { tour.Find("ui_item_reward/Row0/0"); }},
    {"wheel", "angels and demons lie on the wheel of destiny", [](Tour& tour) { CatchSpirit(tour, ESpriteCatchMode_Destiny); },
     true},
    {"spinning", "the pointer spins",
     [](Tour& tour) {
         tour.Touch("ui_spirit_whell_fortune/btnStart");
         tour.Wait(1);
     },
     false, 0},
    {"throwing", "balls fly at the spirit",
     [](Tour& tour) {
         CatchSpirit(tour, ESpriteCatchMode_ShootArrow);
         tour.Until("the spirit", [] { return Finger::Sees("ui_qv_qte_shoot_spirit/m_goCircle"); });
         tour.Touch("ui_qv_qte_shoot_spirit/m_btnShoot");
         tour.Wait(0.5);
     },
     true, 0},
    {"avatar throws", "she throws herself",
     [](Tour& tour) {
         EndGames(tour);
         tour.Open(UIFlag::ui_qv_shoot_spirit, kWildSpirit);
         auto& window = *Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_ShootSpiritWnd>(UIFlag::ui_qv_shoot_spirit);
         tour.Until("the avatar", [&] { return window.Game()->CanShoot(); });
         tour.Wait(1);
         tour.Drag("ui_qv_shoot_spirit/m_btnShoot", {-50, 12});
         tour.Wait(1);
     },
     true, 0},
    {"ordeal", "a dance with targets",
     [](Tour& tour) {
         BeginOrdeal(tour);
         DanceUntil(tour, 12);
     },
     true, 0},
    {"ordeal passed", "she may choose a box", [](Tour& tour) { DanceUntilSeen(tour, "ui_spirit_ordeal_reward", 1); }},
    {"witch", "the witch appears",
     [](Tour& tour) {
         tour.Me().State<Catching>() = {
             .m_isOn = true, .m_spirit = kWildSpirit, .m_mode = ESpriteCatchMode_Destiny, .m_tries = 1};
         AppInterface::GetDanceModule().StartDance(eDanceGameMode::SpiritChallengeWith, Dance::DanceParameter());
         tour.UntilShown(UIFlag::ui_spirit_challenge_witch);
         tour.Until(
             "the announcement", [] { return Finger::Sees("ui_spirit_challenge_witch/warningRoot"); }, 200);
         tour.Wait(1);
     },
     true, 0},
    {"witch alone", "she stands in the dark", [](Tour& tour) { tour.Wait(4); }, false, 0},
    {"duel", "both fight with their dances",
     [](Tour& tour) {
         tour.Until(
             "the rows", [] { return Finger::Sees("ui_dance_audition_witch/arrowGrid/#1"); }, 200);
         tour.Wait(1);
     },
     false, 0},
};
const Chapter kSpiritGamesChapter("spirit-games", "rich", kSpiritGameStations);

} // namespace

} // namespace World
