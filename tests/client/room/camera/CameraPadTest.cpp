/*
 * Checks who receives a touch in a room: the camera, the scene or a window. Taps on the scene are
 * counted through the RoomOnClickRay message, and camera moves are read from its direction or
 * distance. Both cases use the beach as their room.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/room/camera/QVCameraController.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UITouch.h"
#include "tests/InGame.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("in a room a drag turns the view, a tap reaches the scene, and a gift over the spirit can be taken")
{
    InGame game("rich");
    const Room::RoomHawaii& beach = World::VisitBeach(game);
    Lifetime listening;
    int taps = 0;
    Messenger::AddListener(MessengerEventDef::RoomOnClickRay, listening([&] { ++taps; }));
    const Vec3 before = beach.CurrentCamera().Object().Forward();
    game.Drag("ui_joy_stick/pad", {200, 0});
    game.Wait(1);
    CHECK(glm::distance(before, beach.CurrentCamera().Object().Forward()) > 0.1f);
    // A drag has to turn the view without also counting as a tap when the finger is lifted.
    CHECK(taps == 0);

    AppInterface::GetGUIModule().BillboardUI().ShowSpiritBubble(&beach.LocalPlayer()->Body(), &beach.CurrentCamera());
    game.Touch("ui_spirit_skill_reward/btnGet");
    game.UntilGone("ui_spirit_skill_reward");
    // The gift's button keeps the touch to itself, so the count stays at zero until the bare pad
    // is tapped.
    CHECK(taps == 0);
    game.Touch("ui_joy_stick/pad");
    CHECK(taps == 1);
}

TEST_CASE("two fingers bring the camera nearer, but not while a window is under them")
{
    InGame game("rich");
    World::VisitBeach(game);
    const Quovella::QVCameraController& camera = Quovella::QVDanceRoot::Singleton().CameraController();
    // Returns how much nearer the camera has come. The fingers start 20 apart, and the second
    // moves from 40 to 130 right of the middle, which widens the gap to 110. A frame passes before
    // each move so that the camera sees a gradual spread and not one jump.
    const auto pinch = [&] {
        const Vec2 middle = Screen::Size() / 2.0f;
        const float before = camera.Distance();
        for (const int finger : {1, 2})
            UITouches::Press(finger, middle + Vec2(finger * 20, 0));
        for (int step = 1; step < 10; ++step) {
            game.Frames(1);
            UITouches::Move(2, middle + Vec2(40 + step * 10, 0));
        }
        for (const int finger : {1, 2})
            UITouches::Release(finger, middle + Vec2(finger * 20, 0));
        game.Frames(2);
        return before - camera.Distance();
    };
    CHECK(pinch() > 0.5f);
    game.Open(UIFlag::ui_help);
    CHECK(pinch() == 0);
}
