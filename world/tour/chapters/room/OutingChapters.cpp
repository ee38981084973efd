#include "client/core/MessengerEventDef.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/ui/UIManager.h"
#include "world/tour/Beach.h"
#include "world/tour/Chapter.h"
#include "world/tour/Town.h"

namespace World {

namespace {

const std::vector<Station> kBeachStations = {
    {"arrival", "the beach fills with people",
     [](Tour& tour) {
         Room::RoomHawaii::Visit(90001);
         tour.Wait(1);
         if (DismissRefusal(tour))
             VisitBeach(tour);
         TheBeach(tour);
         tour.GetWorld().SetResidentsActive(true);
         tour.Wait(6);
     },
     true},
    {"locals", "who lives here", [](Tour& tour) { tour.Touch("ui_hawaii/btnOpenShopPanelSpr"); }},
    {"swim", "she wades in and swims",
     [](Tour& tour) {
         tour.Touch("ui_hawaii/ShopPanelCollider");
         WadeIn(tour);
         tour.HoldKey("Up", 4);
     }},
    {"dive", "under water her breath runs down",
     [](Tour& tour) {
         Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::Down);
         tour.Wait(2);
         Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::None);
         tour.Until(
             "the breath meter", [] { return Tour::Sees("ui_hawaii/sliderBreathe"); }, 2);
     }},
    {"box", "a chest opens", [](Tour& tour) { TouchBox(tour, 7); }},
    {"treasure", "and has something in it", [](Tour& tour) { tour.UntilShown(UIFlag::ui_item_reward); }},
    {"stage", "she dances on the stage",
     [](Tour& tour) {
         Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
         DanceOnStage(tour, 2);
         tour.Wait(6);
     }},
    {"paid", "a minute of idle dancing pays",
     [](Tour& tour) {
         tour.Find("ui_dance_onhook/btnClose");
         const std::string before = Tour::TextOf("ui_dance_onhook/lblLimitUp");
         tour.Until(
             "the coins", [&] { return Tour::TextOf("ui_dance_onhook/lblLimitUp") != before; }, 70);
     }},
    {"jump", "a parachute jump",
     [](Tour& tour) {
         LeaveStage(tour);
         BeginJump(tour);
         tour.Wait(4);
         tour.HoldKey("Left", 0.4);
     }},
    {"landed", "what it has brought", [](Tour& tour) { tour.UntilShown(UIFlag::ui_hawaii_parachuting_result); }},
    {"back", "and back to the city",
     [](Tour& tour) {
         tour.Touch("ui_hawaii_parachuting_result/btnOK");
         tour.Touch("ui_hawaii/btnClose");
         tour.Touch("UI_MessageBox/m_BtnOK");
         tour.Until("the city", Tour::IsInCity);
     }},
};
const Chapter kBeachChapter("beach", "rich", kBeachStations);

const std::vector<Station> kCourtyardStations = {
    {"yard", "her own yard",
     [](Tour& tour) {
         Room::CourtyardRoom::Visit();
         tour.Find("ui_courtyard_external_main/Renamed");
     },
     true},
    {"rename", "the house gets a name",
     [](Tour& tour) {
         tour.Touch("ui_courtyard_external_main/Renamed");
         tour.Type("ui_courtyard_renamed/InputName", "Rose Cottage");
     }},
    {"spirits", "the places for spirits",
     [](Tour& tour) {
         tour.Touch("ui_courtyard_renamed/btnOK");
         tour.UntilGone("ui_courtyard_renamed");
         tour.Read("Rose Cottage");
         tour.Touch("ui_courtyard_external_main/Pet");
     }},
    {"house", "inside the house",
     [](Tour& tour) {
         tour.Touch("ui_courtyard_pet/m_btnClose");
         tour.Touch("ui_courtyard_external_main/m_Room");
         tour.Find("ui_courtyard_internal_main/m_BtnHome");
     }},
    {"back", "out again, and back to the city",
     [](Tour& tour) {
         tour.Touch("ui_courtyard_internal_main/m_BtnHome");
         tour.Touch("ui_courtyard_external_main/m_btnLeave");
         tour.Until("the city", Tour::IsInCity);
     }},
};
const Chapter kCourtyardChapter("courtyard", "rich", kCourtyardStations);

} // namespace

} // namespace World
