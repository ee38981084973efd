/*
 * Checks the button that hides a room's controls and leaves only the scene. The helpers bring a
 * player into a room, tap that button or tap the scene, and the tests then compare which targets a
 * finger can reach. The first test goes through ten kinds of room. The others cover what meets the
 * hidden state: an expanded chat, a finger on the joystick, a window that comes up meanwhile, the
 * back key and flying.
 */
#include "client/core/UIFlag.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/room/hud/JoyStick.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/tour/harness/Targets.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"

namespace {

constexpr const char* kEye = "ui_world_chat_ctrl/btnHide";

// Targets with the same path count once and their order is lost, so two snapshots can be compared
// as a whole.
std::set<std::string> InReach()
{
    std::set<std::string> paths;
    for (const World::Target& target : World::TargetsInReach())
        paths.insert(target.m_path);
    return paths;
}

void HideControls(InGame& game)
{
    game.Touch(kEye);
    game.Wait(0.5);
}

// The touch goes to a point of the screen and not to a path: 0.3 of the width and half the height.
void TapScene(InGame& game)
{
    game.Touch(World::Finger::kScreen * Vec2(0.3f, 0.5f));
    game.Wait(0.5);
}

void StrollInTown(InGame& game)
{
    World::EnterOnlineCity(game);
    World::Stroll(game);
}

// The garden is looked up by type in the world's list, after the lobby has had five frames. The
// first match is taken, and REQUIRE stops the test before end() could be dereferenced.
void EnterWeddingGarden(InGame& game)
{
    ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::MarryRoom);
    game.Frames(5);
    const std::list<World::GameRoom>& rooms = game.GetWorld().Get<World::Rooms>().All();
    const auto garden = std::ranges::find(rooms, ERoomType::MarryRoom, &World::GameRoom::m_type);
    REQUIRE(garden != rooms.end());
    ClientRoom::Singleton().SendMsgEnterRoom(garden->m_id, {});
    game.UntilShown(UIFlag::ui_marry_room);
}

void EnterHouse(InGame& game)
{
    Room::CourtyardRoom::Visit();
    game.Touch("ui_courtyard_external_main/m_Room");
    game.UntilShown(UIFlag::ui_courtyard_internal_main);
}

} // namespace

TEST_CASE("the eye leaves nothing but the scene, in every kind of room, and a tap there brings everything back")
{
    const struct {
        std::string m_name;
        void (*m_enter)(InGame&);
        // Holds for each place that names no scene of its own; only the city does.
        const char* m_scene = "ui_joy_stick/pad/alone";
    } places[] = {
        {"city", [](InGame& game) { World::Stroll(game); }, "ui_world/m_cameraArea/alone"},
        {"town", StrollInTown},
        {"waiting room", [](InGame& game) { World::HostRoom(game); }},
        {"beach", [](InGame& game) { World::VisitBeach(game); }},
        {"spirit city", [](InGame& game) { World::VisitSpiritCity(game); }},
        {"dance group's hall", [](InGame& game) { World::EnterHall(game); }},
        {"yacht", [](InGame& game) { World::BoardYacht(game); }},
        {"wedding garden", EnterWeddingGarden},
        {"yard", [](InGame&) { Room::CourtyardRoom::Visit(); }},
        {"house", EnterHouse},
    };
    for (const auto& place : places) {
        CAPTURE(place.m_name);
        InGame game("rich");
        place.m_enter(game);
        // The snapshot below is compared exactly at the end, so the room has to settle first: a
        // target that came later would make the two sets differ.
        game.Find(kEye);
        game.UntilGone(InGame::kLoadingScreen);
        game.Wait(1);
        const std::set<std::string> before = InReach();
        HideControls(game);
        // Equality fails both for a control left behind and for a scene that takes no touch.
        CHECK(InReach() == std::set<std::string>{place.m_scene});
        game.Picture(Format("eye-{0}", place.m_name));
        TapScene(game);
        CHECK(InReach() == before);
    }
}

TEST_CASE("the eye and its neighbours stay in reach when the chat is wide open and the player could fly")
{
    constexpr u32 kWings = 21001;
    InGame game("rich", [](World::Player& player) {
        player.Give(kWings, 1);
        player.Wear({kWings});
    });
    World::VisitBeach(game);
    game.Find("ui_room_common/Flight");
    game.Touch("ui_world_chat_ctrl/m_BtnExpand");
    game.Frames(2);
    for (const std::string button : {"btnOptimize", "btnHide", "m_SPK", "m_Mic"})
        CHECK_MESSAGE(InGame::Reaches("ui_world_chat_ctrl/" + button), button);
    CHECK(InGame::Reaches("ui_room_common/Flight"));
}

TEST_CASE("whoever walks while she hides the controls goes on in the same direction until she lets go")
{
    InGame game("rich");
    World::VisitBeach(game);
    Lifetime listening;
    std::pair<float, float> push;
    Modules::UI::JoyStick::Ev_JsCont().Add(listening([&](float angle, float ratio) { push = {angle, ratio}; }));
    // The same number in press, move and release makes them one finger, which is still down while
    // HideControls taps the eye.
    constexpr int kThumb = 3;
    const Vec2 centre = InGame::PlaceOf(game.Find("ui_joy_stick/stick")), left = centre - Vec2(60, 0);
    InGame::Press(centre, kThumb);
    game.Frames(2);
    InGame::Move(left, kThumb);
    HideControls(game);
    CHECK(push.first == doctest::Approx(-90));
    InGame::Release(left, kThumb);
    game.Frames(2);
    CHECK(push.second == -1);
}

TEST_CASE("whoever comes to the water while she sees the scene alone is offered the rod only afterwards")
{
    InGame game("rich");
    World::VisitBeach(game);
    HideControls(game);
    World::PutAvatar(game, {12, 0.3f, -14});
    game.UntilShown(UIFlag::ui_fishing_enter);
    // The window does come up while the controls are hidden; only its button is out of reach.
    CHECK_FALSE(InGame::Reaches("ui_fishing_enter/m_btnFish"));
    TapScene(game);
    CHECK(InGame::Reaches("ui_fishing_enter/m_btnFish"));
}

TEST_CASE("the back key brings the controls back before it leaves the room")
{
    InGame game("rich");
    World::VisitBeach(game);
    HideControls(game);
    game.HoldKey("Escape");
    game.Wait(0.5);
    CHECK(InGame::Reaches("ui_hawaii/btnClose"));
    game.HoldKey("Escape");
    game.Wait(1);
    CHECK(InGame::Sees("UI_MessageBox/m_BtnOK"));
}

TEST_CASE("the upper buttons stay away from whoever flies, also when she has looked at the scene alone")
{
    InGame game("rich");
    World::VisitBeach(game);
    Messenger::Broadcast(ClientRoom::str_ChangeFlightStateUI, true);
    HideControls(game);
    TapScene(game);
    // The eye in reach shows that the tap has brought the controls back, so the upper buttons are
    // not merely still hidden.
    CHECK(InGame::Reaches(kEye));
    CHECK_FALSE(InGame::Sees("ui_world_up_button"));
}
