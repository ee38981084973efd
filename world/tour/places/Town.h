#pragma once
#include "client/room/map/WorldMapView.h"
#include "world/tour/Tour.h"

namespace World {

/// Makes the main city the town's room on the server, and waits until it has loaded.
void EnterOnlineCity(Finger& finger);
/// Closes the box that says that a place has no free room, and returns whether there was one.
bool DismissRefusal(Tour& tour);
/// Switches from the city's menu to walking.
void Stroll(Finger& finger);
/// Opens the world map from the city's menu.
WorldMapView& OpenMap(Tour& tour);
/// Scrolls the open map to a building and touches it.
void TouchBuilding(Tour& tour, WorldMapView::BuildingType type);
/// Touches the screen where the camera shows this point of the world.
void TouchScene(Finger& finger, const Camera& camera, const Vec3& point);

} // namespace World
