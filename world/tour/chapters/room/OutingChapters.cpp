/*
 * Scripts four tours of places outside a waiting room, as lists of stations that touch interface
 * objects by path and then wait for, find or read what should appear. The stations of a list lean
 * on one another: a window that one of them leaves open is closed at the start of the next, so a
 * station cannot be moved or dropped without looking at its neighbours. The four lists end back in
 * the city, three through LeavePlace and the courtyard through its own two exits. Each Chapter
 * constant takes the list defined just above it.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

// Presses the window's close button, confirms the message box that asks about it, then waits. The
// window is given by its root name: "ui_hawaii" becomes the path "ui_hawaii/btnClose". Whatever
// else is going on there must be ended first, as the callers do with the jump's result and the
// stage.
void LeavePlace(Tour& tour, const std::string& window)
{
    tour.Touch(window + "/btnClose");
    tour.Touch("UI_MessageBox/m_BtnOK");
    // The city test alone would not show that she has left, since Tour::IsInCity also holds inside
    // the town, where the "moved" station relies on it. The window's disappearance is what tells
    // the two apart.
    tour.UntilGone(window);
    tour.Until("the city", Tour::IsInCity);
}

const std::vector<Station> kTravelStations = {
    {"postcards", "the airport on the map opens the world tour",
        [](Tour& tour) {
            OpenMap(tour);
            TouchBuilding(tour, WorldMapView::BuildingType::Plane);
            ChooseCard(tour, 80001);
            tour.ReadKey("入场时效:永久免费");
        },
        true},
    {"help", "how to travel",
        [](Tour& tour) {
            tour.Touch("ui_travel_world/Corner/BtnHelp");
            tour.ReadKey("help_travel_world");
        }},
    {"beach help", "what the beach offers",
        [](Tour& tour) {
            // The help window is still open from the station before, and it has to be gone before
            // the card is touched.
            tour.Touch("ui_help/BtnClose");
            tour.UntilGone("ui_help");
            ChooseCard(tour, 90001);
            tour.Touch("ui_travel_world/90001/BtnHelp");
            // UntilShown takes the window's UIFlag, whereas UntilGone in the next station takes
            // its name as a string; both mean the same window.
            tour.UntilShown(UIFlag::ui_function_help);
        }},
    {"tickets", "the beach needs a ticket",
        [](Tour& tour) {
            tour.Touch("ui_function_help/btnTopClose");
            tour.UntilGone("ui_function_help");
            tour.Touch("ui_travel_world/90001/BtnBuyTicket");
            tour.Read("Week Ticket");
        }},
    {"pass", "she activates one", ActivateTicket},
    {"invite", "on the beach she invites a friend",
        [](Tour& tour) {
            TravelToBeach(tour);
            tour.Touch("ui_hawaii/btnInvite");
            tour.Touch("ui_world_invite/Invite");
            tour.Read("Invited");
        }},
    {"instructor", "Lani offers a jump",
        [](Tour& tour) {
            tour.Touch("ui_world_invite/BtnClose");
            TalkTo(tour, "Lani");
            // The tip is compared as a whole string, so it has to read exactly "3".
            tour.Until(
                "three jumps", [] { return Tour::TextOf("ui_npc_dialog/6/Tips") == "3"; }, 5);
        }},
    {"rainbow stall", "and sells things for rainbow coins",
        [](Tour& tour) {
            tour.Touch("ui_npc_dialog/m_grid/7");
            tour.UntilShown(UIFlag::ui_sakura_coin_exchange);
            tour.UntilPreviews();
        }},
    {"jump", "a parachute jump",
        [](Tour& tour) {
            // The exchange window opened by the previous station must be gone before the jump
            // begins.
            tour.Touch("ui_sakura_coin_exchange/m_BtnClose");
            tour.UntilGone("ui_sakura_coin_exchange");
            BeginJump(tour);
            tour.Wait(4);
            tour.HoldKey("Left", 0.4);
        }},
    {"landed", "what it has brought", [](Tour& tour) { tour.Read("Rainbow coins collected"); }},
    {"back", "and back to the city",
        [](Tour& tour) {
            // The jump's result is dismissed first, because LeavePlace starts with a touch on the
            // beach window's own close button.
            tour.Touch("ui_hawaii_parachuting_result/btnOK");
            LeavePlace(tour, "ui_hawaii");
        }},
};
const Chapter kTravelChapter("travel", "rich", kTravelStations);

const std::vector<Station> kTownStations = {
    {"arrival", "the town that she shares with others",
        [](Tour& tour) {
            TravelToTown(tour);
            ShareRoom(tour, 8);
        },
        true},
    {"players", "who is here", [](Tour& tour) { tour.Touch("ui_japan/btnOpenPlayerPanelSpr"); }},
    {"rooms", "the town's other rooms",
        [](Tour& tour) {
            // The player panel is still out from the station before, so its collider is touched
            // ahead of the button for changing rooms.
            tour.Touch("ui_japan/playerPanelCollider");
            tour.Touch("ui_japan/btnChangeRoom");
            tour.Find("ui_change_room/btnOK");
        }},
    {"moved", "she moves to a quieter one",
        [](Tour& tour) {
            // Read before anything is touched, since both the choice of a row and the wait below
            // compare with the room she starts in.
            const std::string before = Tour::TextOf("ui_japan/lblRoomID");
            // Avoids choosing the room she is already in. If row #3 carries the same text as her
            // current room label, row #2 is taken, otherwise row #3.
            const bool isInThird = Tour::TextOf("ui_change_room/m_WrapContentHelp/#3/m_labelName") == before;
            tour.Touch(isInThird ? "ui_change_room/m_WrapContentHelp/#2" : "ui_change_room/m_WrapContentHelp/#3");
            tour.Touch("ui_change_room/btnOK");
            tour.Until("the other room", [&] {
                // The order of the tests matters: the label is looked for before its text is
                // compared, so a label that is absent during the move does not count as a changed
                // room.
                return Tour::IsInCity() && Tour::Sees("ui_japan/lblRoomID") && Tour::TextOf("ui_japan/lblRoomID") != before;
            });
        }},
    {"back", "and back to the city", [](Tour& tour) { LeavePlace(tour, "ui_japan"); }},
};
const Chapter kTownChapter("town", "rich", kTownStations);

const std::vector<Station> kBeachStations = {
    {"arrival", "the beach fills with people",
        [](Tour& tour) {
            TravelToBeach(tour);
            ShareRoom(tour, 6);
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
            tour.Hold("ui_room_common/btnGoDown", 2);
            tour.Until(
                "the breath meter", [] { return Tour::Sees("ui_hawaii/sliderBreathe"); }, 2);
        }},
    {"box", "a chest opens", [](Tour& tour) { TouchBox(tour, 7); }},
    {"treasure", "and has something in it", [](Tour& tour) { tour.UntilShown(UIFlag::ui_item_reward); }},
    {"stage", "she dances on the stage",
        [](Tour& tour) {
            // The reward shown by the "treasure" station is dealt with before she goes to the
            // stage.
            TakeReceivedItems(tour);
            DanceOnStage(tour, 2);
            tour.Wait(6);
        }},
    {"paid", "a minute of idle dancing pays",
        [](Tour& tour) {
            tour.Find("ui_dance_onhook/btnClose");
            // Kept for the comparison below, in which any change of the label's text counts as the
            // payment. The limit of 70 leaves a margin over the minute that the station's text
            // speaks of.
            const std::string before = Tour::TextOf("ui_dance_onhook/lblLimitUp");
            tour.Until(
                "the coins", [&] { return Tour::TextOf("ui_dance_onhook/lblLimitUp") != before; }, 70);
        }},
    {"back", "and back to the city",
        [](Tour& tour) {
            LeaveStage(tour);
            LeavePlace(tour, "ui_hawaii");
        }},
};
const Chapter kBeachChapter("beach", "rich", kBeachStations);

const std::vector<Station> kCourtyardStations = {
    {"yard", "her own yard",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnHome");
            tour.Find("ui_courtyard_external_main/Renamed");
            tour.Wait(2);
        },
        true},
    {"rename", "the house gets a name",
        [](Tour& tour) {
            tour.Touch("ui_courtyard_external_main/Renamed");
            // The name is merely typed here and the dialog stays open; the next station confirms
            // it.
            tour.Type("ui_courtyard_renamed/InputName", "Rose Cottage");
        }},
    {"spirits", "the places for spirits",
        [](Tour& tour) {
            tour.Touch("ui_courtyard_renamed/btnOK");
            // The dialog has to go before the name is read, or the text in its own input field
            // could satisfy the check without the house being renamed.
            tour.UntilGone("ui_courtyard_renamed");
            tour.Read("Rose Cottage");
            tour.Touch("ui_courtyard_external_main/Pet");
        }},
    {"level", "what the next level of her home needs",
        [](Tour& tour) {
            tour.Touch("ui_courtyard_pet/m_btnClose");
            tour.Touch("ui_courtyard_external_main/LevelUp");
            tour.UntilShown(UIFlag::ui_courtyard_level_up);
        }},
    {"house", "inside the house",
        [](Tour& tour) {
            tour.Touch("ui_courtyard_level_up/btnTopClose");
            tour.Touch("ui_courtyard_external_main/m_Room");
            tour.Find("ui_courtyard_internal_main/m_BtnHome");
        }},
    {"back", "out again, and back to the city",
        [](Tour& tour) {
            // Leaving takes two steps, from the house to the yard and from the yard to the city.
            // No message box is confirmed on the way, which is why LeavePlace does not fit here.
            tour.Touch("ui_courtyard_internal_main/m_BtnHome");
            tour.Touch("ui_courtyard_external_main/m_btnLeave");
            tour.Until("the city", Tour::IsInCity);
        }},
};
const Chapter kCourtyardChapter("courtyard", "rich", kCourtyardStations);

} // namespace

} // namespace World
