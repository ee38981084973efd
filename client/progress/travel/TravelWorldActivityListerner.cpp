/*
 * Checks the day's two travel events against the server's clock, shows their count on a button
 * while one runs, and keeps an index that the click hands to the travel window.
 */
#include "client/progress/travel/TravelWorldActivityListerner.h"

#include "client/config/RowParts.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

COMPONENT(TravelWorldActivityListerner)

void TravelWorldActivityListerner::Awake()
{
    BtnPlane->OnClick(m_life([this] { UIManager::Open(UIFlag::ui_travel_world, {.data = m_firstOpenIndex}); }));
}

void TravelWorldActivityListerner::Init(i32 activityCount, i32 firstOpenIndex)
{
    ActivitiesCount->SetText(std::to_string(activityCount));
    m_firstOpenIndex = firstOpenIndex;
}

void TravelWorldActivityListerner::Refresh()
{
    // An event without hours in the table counts as not running.
    const auto isOn = [](WorldEvent event) {
        const std::optional<DayTimes> times = ClientWorld::TimesOf(event);
        return times && times->Contains(ServerClock::CurDtServerTime());
    };
    const bool hasFireworks = isOn(WorldEvent::Fireworks), hasHunt = isOn(WorldEvent::TreasureHunt);
    // The fireworks win when both events run, giving a count of 2 and an index of 1. The hunt
    // alone gives 1 and 2.
    Init(hasFireworks + hasHunt, hasFireworks ? 1 : hasHunt ? 2 : 0);
    ClientRoom& rooms = ClientRoom::Singleton();
    const bool isThere =
        rooms.CheckIsInRoomByRoomType(CreateRoomType::Japan) || rooms.CheckIsInRoomByRoomType(CreateRoomType::Hawaii);
    Object().SetActive((hasFireworks || hasHunt) && !isThere);
}

} // namespace Modules::UI
