// Avatars in a room: how they look, walk, sit, ride and fly, and how they come and go.

#include "client/figures/states/eCharState.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/room/hud/cards/ActionCardCells.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/Words.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

// Indices for Tour::Resident, not role ids; FigureOf gets the role id from the resident. They are
// not seats in the player list either, see OpenCardsFor.
constexpr std::size_t kLuna = 0, kKai = 1, kMochi = 2;

Rooms& AllRooms(Tour& tour) { return tour.GetWorld().Get<Rooms>(); }
// Looks the figure up anew at each call, after waiting to be in a room, so callers need not hold a
// reference across a change of room.
Room::RoomPlayer& OwnFigure(Tour& tour) { return *UntilInRoom(tour).LocalPlayer(); }
// Gives the position relative to the room's root, the frame in which this code states its fixed
// places. A position for a body or a tap has to be turned back with ToWorld.
Vec3 OwnPlace(Tour& tour) { return UntilInRoom(tour).RoomRoot().ToLocal(OwnFigure(tour).Body().Position()); }

// Waits up to 10 for the client to show the resident's avatar, then returns it. The wait is what
// makes the final dereference valid, as an avatar may appear some time after its owner has joined.
Room::RoomPlayer& FigureOf(Tour& tour, std::size_t resident)
{
    const Room::RoomBase& scene = UntilInRoom(tour);
    const u32 roleId = tour.Resident(resident).Id();
    tour.Until(
        "the resident's avatar", [&] { return scene.GetRoomPlayer(roleId) != nullptr; }, 10);
    return *scene.GetRoomPlayer(roleId);
}

// Moves a resident into the room that the player is in, at a place relative to the room's root.
// The resident leaves first, so it does not matter whether they are elsewhere or already here. The
// player must be in a room herself, because the result of Of is dereferenced.
void BringResident(Tour& tour, std::size_t resident, const Vec3& place)
{
    AllRooms(tour).Leave(tour.Resident(resident));
    AllRooms(tour).Join(*AllRooms(tour).Of(tour.Me()), tour.Resident(resident), place);
    // Called for its wait alone: when BringResident returns, the avatar is there to be looked at.
    FigureOf(tour, resident);
}

/// The client itself puts the last item on, so that it learns of the change in the usual way.
void DressSelf(Tour& tour, const std::vector<u32>& items)
{
    // The list must not be empty, since its last item is taken below. The answer is awaited before
    // the client's own item data is searched for that item.
    tour.Me().Wear(items);
    tour.AwaitAnswer();
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(items.back());
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(stack->SingleID(), stack->GetClothPos()));
    tour.Wait(1);
}

// Waits for the items one after another, with up to 5 for each, so the 32 items of kFullOutfit
// could take 160 at worst. It tests that an item is among those worn, whatever slot it is filed
// under, and does not mind other clothes beside it.
void UntilWorn(Tour& tour, const Room::RoomPlayer& figure, const std::vector<u32>& items)
{
    for (const u32 item : items)
        tour.Until(
            Format("the avatar to wear {0}", item),
            [&] {
                return std::ranges::any_of(
                    figure.player->OriginCostumeDic(), [&](const auto& worn) { return worn.second == item; });
            },
            5);
}

/// Moves the hue slider of a garment's first area, from 0 to 1.
void DyeOwn(Tour& tour, u32 garment, float hue)
{
    constexpr u32 kDye = 34001;
    // Dye is handed out on every call, before the change is requested; three garments thus bring
    // six.
    tour.Me().Give(kDye, 2);
    OrderedMap<u8, Vec4> sliders;
    sliders.Set(0, {hue, 0.6f, 0.5f, 0});
    // The request names the garment by its SingleID, not its item id, so the client must already
    // hold the item. That is why the dyeing comes after DressSelf.
    ClientDiscolor::Singleton().UpdateDiscolorData(ClientItem::Singleton().GetItemByItemID(garment)->SingleID(), sliders, {});
    tour.AwaitAnswer();
}

// Turns the reverse of her forward direction about the vertical axis and looks along the result.
// At 0 degrees the camera faces her: if she looks along (0, 0, 1), it looks along (0, 0, -1). At
// 90 degrees that becomes (-1, 0, 0), a view from the side, and 180 shows her back.
void LookAtOwnFigure(Tour& tour, float degreesAround, float distance)
{
    LookAlong(tour, glm::angleAxis(glm::radians(degreesAround), Vec3(0, 1, 0)) * -OwnFigure(tour).Body().Forward(), distance);
}

// Taps the floor at a place given relative to the room's root and waits until she is within 0.3 of
// it. The tap goes through the camera's view, so callers first turn the camera to where the place
// can be seen.
void WalkByTap(Tour& tour, const Vec3& place)
{
    TouchInRoom(tour, UntilInRoom(tour).RoomRoot().ToWorld(place));
    tour.Until(
        "the end of the walk", [&] { return glm::distance(OwnPlace(tour), place) < 0.3f; }, 15);
}

// The seat is a position in the player list and differs from the resident's index. In the
// "avatars" chapter Luna, Kai and Mochi join in that order after the host, so Luna (index 0) is at
// seat 1 and Mochi (index 2) at seat 3.
void OpenCardsFor(Tour& tour, int seat)
{
    tour.Touch(Format("playerListItemArray{0}/m_HeadIcon", seat));
    tour.Touch("ui_quick_action/action/m_Btn");
    tour.Find("ui_actioncard/Tab1");
}

// Finds a card by its caption and presses the button on that same card. It goes from the matching
// label up to the card's ActionCardItemCtrl and from there down to the button, because the buttons
// of all cards share one name. The first match ends the search; with no match nothing is touched.
void UseCardNamed(Tour& tour, const std::string& name)
{
    // The list has to be filled before it is searched, as Seek's result is used below without a
    // test.
    tour.Find("ui_actioncard/wrapContent/useEquipUnequipBtnGo");
    tour.Read(name);
    // One name can stand for several wordings, and a label matches if it ends with any of them, so
    // a caption may have something in front of the name.
    const std::vector<std::string> names = Words::For(name);
    for (const UILabel* label : Tour::Seek("ui_actioncard/wrapContent")->AllBelow<UILabel>())
        if (std::ranges::any_of(names, [&](const std::string& word) { return label->Text().ends_with(word); }))
            return tour.Touch(
                *label->Object().GetAbove<Modules::UI::ActionCardItemCtrl>()->Object().FindBelow("useEquipUnequipBtnGo"));
}

// Sends the request straight from the asking player, without any window. It therefore works in
// both directions: Kai can offer a card to her, and she can ask Luna.
void AskForCard(Player& asker, u32 card, const Player& partner)
{
    GameMsg_C2S_ExecuteAction request;
    request.m_nAniCardID = card;
    request.m_nTargetRoleID = partner.Id();
    asker.Ask(request);
}

// Needs a card that is still being played, since it presses the Remove button that goes with one.
// The button's disappearance confirms the end, and the short wait lets the figures settle before
// the next step.
void EndOwnCard(Tour& tour)
{
    tour.Touch("ui_room_common/Remove");
    tour.UntilGone("ui_room_common/Remove");
    tour.Wait(1.5);
}

/// It has an item for every slot but the mount and the three kinds of suit.
const std::vector<u32> kFullOutfit = {50002, 52008, 53003, 58002, 20011, 20071, 20072, 21003, 56002, 20001, 20031, 20051, 20052,
    20042, 20041, 57002, 24002, 20081, 20061, 20091, 55003, 20002, 20021, 20022, 23004, 23012, 23021, 23031, 23001, 23041, 23042,
    23002};

const std::vector<Station> kAvatarStations = {
    {"dressed", "she wears something in every slot, dyed and made up; the girl beside her has the same clothes as sold",
        [](Tour& tour) {
            // Active residents drop into rooms by themselves, as the "come" station below shows.
            // Keeping them off leaves the seats in the order in which they are brought in, which
            // OpenCardsFor depends on.
            tour.GetWorld().SetResidentsActive(false);
            HostRoom(tour);
            DressSelf(tour, kFullOutfit);
            // The avatar must have the whole outfit on before the dyeing starts.
            UntilWorn(tour, OwnFigure(tour), kFullOutfit);
            DyeOwn(tour, 50002, 0.15f);
            DyeOwn(tour, 52008, 0.9f);
            DyeOwn(tour, 53003, 0.2f);
            // Luna is dressed before she is brought in, so she arrives in these clothes. They
            // include the three garments dyed above, which puts dyed and undyed ones side by side.
            tour.Resident(kLuna).Wear({50002, 52008, 53003, 58002, 56002});
            BringResident(tour, kLuna, OwnPlace(tour) + OwnFigure(tour).Body().Right() * 1.1f);
            // Hides the windows for the pictures; the "cards" station brings them back with a tap.
            tour.Touch("btnHide");
            LookAtOwnFigure(tour, 0, 5.2f);
        },
        true},
    {"close", "her make-up, lenses and lashes", [](Tour& tour) { LookAtOwnFigure(tour, 0, 2.0f); }},
    {"suits", "a dress, a jacket that brings its own hair, and a whole costume",
        [](Tour& tour) {
            // With Luna already at 1.1 along this direction, Kai at -1.1 and Mochi at 2.0 complete
            // a row: Kai, the player, Luna, Mochi.
            const Vec3 aside = OwnFigure(tour).Body().Right();
            BringResident(tour, kKai, OwnPlace(tour) - aside * 1.1f);
            BringResident(tour, kMochi, OwnPlace(tour) + aside * 2.0f);
            // The first entry spells out std::pair so that the element type can be deduced; the
            // others can then be plain braces.
            for (const auto& [resident, suit] : {std::pair(kLuna, 58005u), {kKai, 18011u}, {kMochi, 58012u}}) {
                tour.Resident(resident).Wear({suit});
                // These residents are already in the room, so a change of clothes has to be shown
                // to it explicitly, unlike in "dressed", where Luna changed before she came.
                AllRooms(tour).ShowLook(tour.Resident(resident));
                UntilWorn(tour, FigureOf(tour, resident), {suit});
            }
            LookAtOwnFigure(tour, 0, 6.5f);
        }},
    {"cards", "the action cards for two",
        [](Tour& tour) {
            TouchInRoom(tour, OwnFigure(tour).Body().Position()); // Any tap brings the windows back.
            OpenCardsFor(tour, 1);
        }},
    {"high_five", "a card that two play",
        [](Tour& tour) {
            UseCardNamed(tour, "High Five");
            const NewPlayer::Player& partner = *FigureOf(tour, kLuna).player;
            // Watches the partner's avatar rather than her own, so the wait ends once Luna is
            // taking part.
            tour.Until(
                "the high five", [&] { return partner.IsPlayingAnimCard(); }, 10);
            LookAtOwnFigure(tour, 70, 6);
        },
        false, 0},
    {"asked", "a boy offers to carry her",
        [](Tour& tour) {
            // The high five has to finish before the next card is offered.
            UntilOwnState(tour, eCharState::Idle);
            AskForCard(tour.Resident(kKai), 2, tour.Me());
            tour.Read(tour.Resident(kKai).Name() + " invites");
        }},
    {"carried", "and does",
        [](Tour& tour) {
            tour.TouchText("OK");
            // The Remove button tells that the card is now being played, and EndOwnCard uses the
            // same button in the next station.
            tour.Find("ui_room_common/Remove");
            tour.Wait(1.5);
            LookAtOwnFigure(tour, 60, 6);
        }},
    {"tandem", "a card that brings a scooter",
        [](Tour& tour) {
            EndOwnCard(tour);
            OpenCardsFor(tour, 1);
            UseCardNamed(tour, "Tandem Ride");
            tour.Find("ui_room_common/Remove");
            tour.Wait(1.5);
            LookAtOwnFigure(tour, 60, 6);
        }},
    {"mount", "she rides her own mount",
        [](Tour& tour) {
            EndOwnCard(tour);
            DressSelf(tour, {22001});
            UntilOwnState(tour, eCharState::RideIdle);
            LookAtOwnFigure(tour, 50, 6);
        }},
    {"passenger", "and drives off with a passenger",
        [](Tour& tour) {
            OpenCardsFor(tour, 3);
            tour.Touch("ui_actioncard/Tab3");
            UseCardNamed(tour, "Neon Scooter");
            const NewPlayer::Player& passenger = *FigureOf(tour, kMochi).player;
            // Being a passenger is read from Mochi's avatar, so she does not drive off before
            // Mochi is seated.
            tour.Until(
                "the passenger", [&] { return passenger.IsPassenger(); }, 10);
            tour.UntilGone("ui_actioncard");
            tour.HoldKey("Left", 0.4);
            tour.Wait(1);
        }},
};
const Chapter kAvatarsChapter("avatars", "rich", kAvatarStations);

/// A sofa of the library stands between these two places.
constexpr Vec3 kBeforeSofa{4.6f, 0, 0}, kBehindSofa{7.8f, 0, 0};

const std::vector<Station> kRoomStations = {
    {"invited", "a resident invites her to a locked room",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            std::list<GameRoom>& rooms = AllRooms(tour).All();
            GameMsg_C2S_InvitePlayer invitation;
            invitation.mInviteList = {tour.Me().Id()};
            // Picks the room by its password and lets its host send the invitation. A room with
            // the password "1234" must exist, because the result of the search is dereferenced at
            // once.
            std::ranges::find(rooms, "1234", &GameRoom::m_password)->Host()->m_player->Ask(invitation);
            tour.UntilShown(UIFlag::ui_response_invite);
        },
        true},
    {"accepted", "she accepts",
        [](Tour& tour) {
            tour.Touch("ui_response_invite/btnOK");
            UntilInRoom(tour);
            tour.Read("Knock with 1234");
        }},
    {"tap", "in a room of her own, a tap leads her round a sofa",
        [](Tour& tour) {
            HostRoom(tour);
            // Turns the camera towards the target before the tap. The second walk gets a more
            // distant view along -z, from which the place beyond the sofa can be tapped.
            LookAlong(tour, kBeforeSofa - OwnPlace(tour), 7, 35);
            WalkByTap(tour, kBeforeSofa);
            LookAlong(tour, {0, 0, -1}, 12, 55);
            WalkByTap(tour, kBehindSofa);
        }},
    {"stick", "the stick pushes her against it, and she goes round its end",
        [](Tour& tour) {
            tour.HoldKey("Right", 1.5);
            // She starts behind the sofa at x = 7.8, z = 0 and must end at x of 6.2 or less and at
            // least 1 away from the middle line. (5.5, 0, 1.2) passes; (7, 0, 1.2) has not got far
            // enough, and (5.5, 0, 0.4) would mean that she went through the sofa.
            if (OwnPlace(tour).x > 6.2f || std::abs(OwnPlace(tour).z) < 1)
                throw std::runtime_error("the avatar has not gone round the end of the sofa");
        }},
    {"sit", "a tap on the sofa seats her",
        [](Tour& tour) {
            const Room::RoomBase& scene = UntilInRoom(tour);
            const auto wayTo = [&](const SceneObject* seat) {
                return glm::distance(seat->Position(), OwnFigure(tour).Body().Position());
            };
            // Takes the seat with the shortest distance to her, both positions in world space. The
            // room needs at least one child under "Chair", as std::ranges::min has no result for
            // an empty range.
            const SceneObject* nearest = std::ranges::min(scene.StageObject()->Child("Chair")->Children(), {}, wayTo);
            LookAlong(tour, {1, 0, 0}, 7, 25);
            // Aims 0.3 above the seat's origin; the camera is turned first because the tap depends
            // on the view.
            TouchInRoom(tour, nearest->Position() + Vec3(0, 0.3f, 0));
            UntilOwnState(tour, eCharState::SitDownIng);
            LookAtOwnFigure(tour, 20, 6);
        }},
    {"invite", "she invites a resident",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/objInviteFrinedBtn");
            tour.Touch("ui_invite_friends/cellContent/Invitee");
            tour.Touch("ui_invite_friends/inviteBtn");
        }},
    {"come", "who accepts, and others drop in",
        [](Tour& tour) {
            const Room::RoomBase& scene = UntilInRoom(tour);
            // Two participants are the player and her guest. The residents are still inactive, so
            // nobody else can make up the number.
            tour.Until(
                "the guest", [&] { return scene.Participants().size() == 2; }, 10);
            tour.Touch("ui_invite_friends/objBackBtn");
            // Residents are switched on just long enough for a third participant to come, then off
            // again, so the number stays put for the picture and for the next station.
            tour.GetWorld().SetResidentsActive(true);
            tour.Until("a visitor", [&] { return scene.Participants().size() == 3; });
            tour.GetWorld().SetResidentsActive(false);
            LookAlong(tour, {-1, 0, 0.5f}, 6, 10);
        }},
    {"go", "one of them leaves",
        [](Tour& tour) {
            const Room::RoomBase& scene = UntilInRoom(tour);
            const std::size_t before = scene.Participants().size();
            // The last member of the list leaves by their own request. The count is taken
            // beforehand: if it was 3, the wait ends at 2.
            AllRooms(tour).Of(tour.Me())->m_members.back().m_player->Ask(GameMsg_C2S_QuitRoom());
            tour.Until(
                "the departure", [&] { return scene.Participants().size() < before; }, 5);
        }},
    {"shortcuts", "the shortcuts to other features", [](Tour& tour) { tour.Touch("ui_waite_room/functionSelectObj"); }},
    {"loading", "another room begins to load",
        [](Tour& tour) {
            EnterNewRoom(tour);
            tour.Until(
                "the loading screen", [] { return Tour::Sees(Tour::kLoadingScreen); }, 5);
        },
        false, 1},
    {"left", "she leaves it before it has loaded, and is back in the lobby",
        [](Tour& tour) {
            // Leaves through Rooms directly instead of pressing a button, since the loading screen
            // is still up at this point.
            AllRooms(tour).Leave(tour.Me());
            tour.AwaitAnswer();
            tour.Until("the city", Tour::IsInCity, 20);
            tour.Read("101"); // the first room of the list
        }},
};
const Chapter kRoomsChapter("rooms", "rich", kRoomStations);

// Expects the activation window to be open already. The flight chapter goes through this once for
// the wings and again for the cloud, so one activation does not stand for both.
void ActivateFlight(Tour& tour)
{
    tour.Touch("ui_activate_flight/btnActivate");
    tour.Touch("ui_activate_flight/btnCloseActivatedPanel1");
}

// Notes the height before take-off, then climbs and requires a gain of more than 1: from a ground
// height of 0 she has to pass 1 within the limit of 2. Flight must have been activated, or the
// button opens the activation window instead.
void TakeOffAndClimb(Tour& tour)
{
    const float ground = OwnPlace(tour).y;
    tour.Touch("ui_room_common/Flight");
    tour.Hold("ui_room_common/btnGoUp", 1);
    tour.Until(
        "some height", [&] { return OwnPlace(tour).y > ground + 1; }, 2);
}

// Presses the same button that started the flight, so she must be in the air. The climb button
// vanishing does not yet mean that she is down; the wait goes on until the avatar is neither
// flying nor landing.
void LandAgain(Tour& tour)
{
    tour.Touch("ui_room_common/Flight");
    tour.UntilGone("ui_room_common/btnGoUp");
    const NewPlayer::Player& avatar = *OwnFigure(tour).player;
    tour.Until(
        "the ground", [&] { return !avatar.IsInFlight && !avatar.IsInLanding(); }, 15);
}

const std::vector<Station> kFlightStations = {
    {"permit", "on the beach, wings need a permit to fly",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            // The wings go on before she enters the beach, so a plain Wear is enough. The cloud is
            // put on while she is there and goes through DressSelf.
            tour.Me().Wear({21001});
            VisitBeach(tour);
            tour.Touch("ui_room_common/Flight");
            tour.Find("ui_activate_flight/btnActivate");
        },
        true},
    {"wings", "she takes off and climbs",
        [](Tour& tour) {
            ActivateFlight(tour);
            TakeOffAndClimb(tour);
            tour.HoldKey("Left", 0.6);
        },
        false, 2},
    {"landed", "and lands", LandAgain},
    {"cloud", "a friend joins her on a cloud",
        [](Tour& tour) {
            DressSelf(tour, {22002});
            BringResident(tour, kLuna, OwnPlace(tour));
            // She must be seated on the cloud before the flight button is pressed, because the
            // activation that follows is meant for the cloud and not the wings.
            UntilOwnState(tour, eCharState::RideIdle);
            tour.Touch("ui_room_common/Flight");
            ActivateFlight(tour);
            AskForCard(tour.Me(), 7, tour.Resident(kLuna));
            tour.Find("ui_room_common/Remove");
            LookAtOwnFigure(tour, 60, 6.5f);
        }},
    {"together", "which flies with both",
        [](Tour& tour) {
            TakeOffAndClimb(tour);
            tour.HoldKey("Left", 0.6);
        }},
    {"down", "and sets them down",
        [](Tour& tour) {
            // She lands before the shared card is ended, so that the two do not part in the air.
            LandAgain(tour);
            EndOwnCard(tour);
            tour.HoldKey("Right", 0.2);
        }},
};
const Chapter kFlightChapter("flight", "rich", kFlightStations);

constexpr Vec3 kCrown{5.2f, 3.4f, -10.5f}; // Of a cherry tree of the town.

const std::vector<Station> kTreetopStations = {
    {"crown", "in the town she flies against a tree, which does not let her into its leaves",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            tour.Me().Wear({21001});
            TravelToTown(tour);
            tour.Touch("ui_room_common/Flight");
            ActivateFlight(tour);
            TakeOffAndClimb(tour);
            // Puts her at (5.2, 2.4, -6.5) relative to the room's root: 4 away from the crown
            // along z, and 1 below it, so that the point 1 above her origin is level with its
            // centre.
            OwnFigure(tour).Body().SetPosition(UntilInRoom(tour).RoomRoot().ToWorld(kCrown + Vec3(0, -1, 4)));
            LookAlong(tour, {0, 0, -1}, 6);
            tour.HoldKey("Up", 0.75);
            // Measures from the point 1 above her origin, which starts 4 from the crown's centre.
            // The flight towards it must stop at a distance of 1.5 or more.
            if (glm::distance(OwnPlace(tour) + Vec3(0, 1, 0), kCrown) < 1.5f)
                throw std::runtime_error("she is among the leaves");
        },
        true},
    {"view", "and the camera keeps clear of the crown that is behind it",
        [](Tour& tour) {
            LookAlong(tour, {0, 0, 1}, 6);
            const Vec3 camera = UntilInRoom(tour).CurrentCamera().Object().Position();
            // The camera was asked for a distance of 6 and now has the tree at its back. Ending up
            // more than 4 away means that it was not drawn in.
            if (glm::distance(camera, OwnFigure(tour).Body().Position()) > 4)
                throw std::runtime_error("the camera has not made way for the crown");
        }},
};
const Chapter kTreetopsChapter("treetops", "rich", kTreetopStations);

} // namespace

} // namespace World
