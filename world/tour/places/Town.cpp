/*
 * Moves the player between the city's menu, walking and the map, and turns points of a scene into
 * touches. OpenMap must come before TouchBuilding, which uses the open map's view and camera.
 * TouchScene is the common end of touches in a scene, for the map as for rooms.
 */
#include "world/tour/places/Town.h"

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/map/WorldMapController.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/ui/Localization.h"

namespace World {

using Quovella::Director_QVMainCity;

void EnterOnlineCity(Finger& finger)
{
    Director_QVMainCity::IsOffline() = false;
    Quovella::Director_Room::Current()->QuitDirector(Director_QVMainCity::CreateMainCity());
    // The old director may still count as the city just after the change, so some frames pass
    // before the wait.
    finger.Frames(3);
    finger.Until("the online city", Finger::IsInCity);
}

bool DismissRefusal(Tour& tour)
{
    if (!Tour::Reads(Localization::Get("EQuickEnterRoomRes_NoEmptyRoom")))
        return false;
    // The box is closed only once the city is back, so the caller can go on from there at once.
    tour.Until("the city", Tour::IsInCity);
    tour.Touch("UI_MessageBox/m_BtnOnlyOK");
    return true;
}

void Stroll(Finger& finger)
{
    // The button toggles, so it is touched only while the menu is open.
    if (Director_QVMainCity::Current()->IsWorldWndOpening())
        finger.Touch("ui_world/m_btnToggleRightButtons");
    finger.UntilGone("ui_world/m_animMain");
    finger.Wait(1.5); // The camera swings back.
}

WorldMapView& OpenMap(Tour& tour)
{
    tour.Touch("ui_world/m_btnMap");
    tour.UntilShown(UIFlag::ui_world_map);
    tour.UntilGone("ui_world/m_animMain");
    return *Ref(AppInterface::GetGUIModule().WorldMapCtrl().View());
}

void TouchBuilding(Tour& tour, WorldMapView::BuildingType type)
{
    WorldMapView& map = *Ref(AppInterface::GetGUIModule().WorldMapCtrl().View());
    // Shared with the callback, which may outlive this call if the wait gives up.
    const auto isThere = std::make_shared<bool>(false);
    map.MoveBuildingToCenter(type, map.GetLife()([isThere] { *isThere = true; }));
    tour.Until(
        "the building in the middle", [&] { return *isThere; }, 10);
    const BoxCollider& box = *map.GetBuilding(type)->Collider;
    // A box 10 high is touched 3 above its object's position.
    TouchScene(
        tour, map.GetCamera(), box.Object().Position() + Vec3(0, box.m_size.y * 0.3f, 0)); // Another may stand before its foot.
}

void TouchScene(Finger& finger, const Camera& camera, const Vec3& point) { finger.Touch(Vec2(camera.WorldToScreen(point))); }

} // namespace World
