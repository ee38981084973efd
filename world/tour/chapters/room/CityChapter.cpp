/*
 * Shows the city, its menus, a walk, and the map by day and by night, with a round through the
 * buildings in between. The map stays open from the day station through that round, and is closed
 * before the clock is moved.
 */
#include "client/core/UIFlag.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/role/clock/ServerClock.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

/// Enters the buildings and leaves them again.
void VisitBuildings(Tour& tour)
{
    using enum WorldMapView::BuildingType;
    // Pairs each building with the button that leaves its window. The button's path serves twice:
    // finding it proves that the right window opened, and touching it closes that window.
    const std::pair<WorldMapView::BuildingType, const char*> exits[] = {{Mall, "ui_mall/m_BtnGoBack"},
        {DanceHall, "ui_select_room/m_CloseBtn"}, {Arena, "ui_starlight_theatre/m_buttonClose"},
        {Theatre, "ui_pinch_face/m_btnBack"}, {Idol, "ui_synthesis/m_BtnClose"}, {WishingWell, "ui_wishingwell/m_BtnBack"},
        {HallofFame, "ui_rank/goBackBtn"}, {Plane, "ui_travel_world/m_btnClose"}};
    for (const auto& [building, exit] : exits) {
        TouchBuilding(tour, building);
        tour.Find(exit);
        tour.Wait(1);
        tour.UntilPreviews();
        tour.Touch(exit);
        // The map has to be back before the loop touches the next building on it. The first pass
        // likewise needs the map already open.
        tour.Find("ui_world_map/m_btnBack");
    }
}

const std::vector<Station> kCityStations = {
    {"menu", "the city greets her with its menu", [](Tour& tour) { tour.Find("ui_world/m_btnDancingHall"); }, true},
    {"more", "further functions", [](Tour& tour) { tour.Touch("ui_world/m_btnMoreFunc"); }},
    {"events", "a window that is a script",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_BtnActivity");
            tour.Read("Treasure hunt");
        }},
    {"stroll", "she walks towards the fountain",
        [](Tour& tour) {
            tour.Touch("Back");
            Stroll(tour);
            Quovella::QVDanceRoot& root = Quovella::QVDanceRoot::Singleton();
            // Turns the dance root's local origin into a world position, so the target moves along
            // with the root.
            TouchScene(tour, root.MainCamera(), root.Object().ToWorld({0, 0, 0}));
        }},
    {"map-by-day", "the map of the city",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnToggleRightButtons");
            OpenMap(tour);
        }},
    {"buildings", "into the buildings and back", VisitBuildings},
    {"map-by-night", "the map late in the evening",
        [](Tour& tour) {
            // The map is closed and opened again around the change of time, so that it opens under
            // the new hour.
            tour.Touch("ui_world_map/m_btnBack");
            // 7 * 3600 is 25200 seconds, or seven hours after the start. The world and the
            // client's clock hold the time separately and must get the same value.
            tour.GetWorld().SetTime(Tour::kStartTime + 7 * 3600);
            ServerClock::SetSavedServerTime(Tour::kStartTime + 7 * 3600);
            OpenMap(tour);
        }},
};
const Chapter kCityChapter("city", "rich", kCityStations);

} // namespace

} // namespace World
