#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Camera.h"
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
    CHECK(taps == 0);

    AppInterface::GetGUIModule().BillboardUI().ShowSpiritBubble(&beach.LocalPlayer()->Body(), &beach.CurrentCamera());
    game.Touch("ui_spirit_skill_reward/btnGet");
    game.UntilGone("ui_spirit_skill_reward");
    CHECK(taps == 0);
    game.Touch("ui_joy_stick/pad");
    CHECK(taps == 1);
}
