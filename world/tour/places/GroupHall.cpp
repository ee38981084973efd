/*
 * Takes the player into the dance group's hall and out again, and drives the pool and the clock
 * there. TheHall waits for the loaded room and throws std::bad_cast if it is another one.
 */
#include "world/tour/places/GroupHall.h"

#include "client/role/clock/ServerClock.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

Room::DanceGroupRoom& EnterHall(Finger& finger)
{
    finger.Touch("ui_world/m_btnRace");
    finger.UntilGone("ui_world");
    return TheHall(finger);
}

Room::DanceGroupRoom& TheHall(Finger& finger) { return dynamic_cast<Room::DanceGroupRoom&>(UntilInRoom(finger)); }

void LeaveHall(Tour& tour)
{
    tour.Touch("ui_dance_regiment/closeBtn");
    tour.Until("the city", Tour::IsInCity);
}

void CrossPoolEdge(Tour& tour)
{
    const NewPlayer::Player& avatar = *TheHall(tour).LocalPlayer()->player;
    tour.Until("the end of her gesture", [&] { return !avatar.IsPlayingAnimCard(); }); // Nobody walks during one.
    // Read before the touch, because it selects the expected question and the last wait compares
    // against it.
    const bool wasBathing = avatar.IsInHotSpring;
    tour.Touch("ui_dance_regiment/spaBtn");
    tour.ReadKey(wasBathing ? "是否离开泳池?" : "是否进入泳池?");
    tour.Touch("UI_MessageBox/m_BtnOK");
    tour.Until("the other side of the edge", [&] { return TheHall(tour).LocalPlayer()->player->IsInHotSpring != wasBathing; });
}

void SetHour(Tour& tour, double hour)
{
    constexpr double kFirstHour = 14;
    // Hour 20 gives (20 - 14) * 3600 = 21600 seconds after kStartTime. An hour before 14 gives an
    // earlier time, and fractions of a second are cut off.
    const i64 now = Tour::kStartTime + static_cast<i64>((hour - kFirstHour) * 3600);
    tour.GetWorld().SetTime(now);
    ServerClock::SetSavedServerTime(now);
}

} // namespace World
