#include "client/dance/round/QVDanceRoot.h"
#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/Town.h"
#include "world/tour/WaitingRoom.h"

namespace World {

namespace {

/// Each building opens a window or answers with a tip. What it opened is closed again.
void VisitBuildings(Tour& tour)
{
    using Modules::UI::UIManager;
    using enum WorldMapView::BuildingType;
    const std::vector<UIFlag> city = UIManager::GetAllShowingUI();
    for (const auto building : {Arena, HallofFame, Mall, DanceHall, WishingWell, Theatre, Church, Idol, Planetarium, Plane}) {
        tour.UntilGone(Tour::kTip);
        TouchBuilding(tour, building);
        tour.Until(
            Format("an answer of {0}", building), [&] { return Tour::Sees(Tour::kTip) || UIManager::GetAllShowingUI() != city; },
            5);
        tour.Wait(1);
        for (const UIFlag window : UIManager::GetAllShowingUI())
            if (std::ranges::count(city, window) == 0)
                UIManager::HideUIWnd(window);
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
         TouchScene(tour, root.MainCamera(), root.Object().ToWorld({0, 0, 0}));
     }},
    {"map-by-day", "the map of the city",
     [](Tour& tour) {
         tour.Touch("ui_world/m_btnToggleRightButtons");
         OpenMap(tour);
     }},
    {"buildings", "into each building and back", VisitBuildings},
    {"map-by-night", "the map late in the evening",
     [](Tour& tour) {
         tour.Touch("ui_world_map/m_btnBack");
         tour.GetWorld().SetTime(Tour::kStartTime + 7 * 3600);
         ClientPlayer::Singleton().SetSavedServerTime(Tour::kStartTime + 7 * 3600);
         OpenMap(tour);
     }},
};
const Chapter kCityChapter("city", "rich", kCityStations);

} // namespace

} // namespace World
