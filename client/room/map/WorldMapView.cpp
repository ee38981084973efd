/*
 * Runs the 3D city: it finds the buildings, scrolls the city under a fixed camera and turns taps
 * into windows or rooms. Awake fills m_buildings, on which plates, centring and taps all rely.
 * Dragging and centring both move the city through SetMapPos, which keeps it within its bounds and
 * moves the plates along. A tap goes from ClickMap through the building's animation to
 * OpenBuilding, where the lock is checked.
 */
#include "client/room/map/WorldMapView.h"

#include "client/core/scene/CameraLayer.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/progress/travel/UI_TravelWorldWnd.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/map/UI_WorldMapWnd.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/unlock/MenuLocks.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

using Modules::UI::UI_WorldMapWnd;
using Modules::UI::UIManager;

namespace {

namespace buildings {
using Type = WorldMapView::BuildingType;
using enum UIFlag;

// Describes a building that needs no more than a window opened. Where m_hides is false, the window
// to hide that OpenBuilding was given is replaced by none.
struct Entrance {
    Type m_type;
    UIFlag m_window;
    UIFlag m_previous = ui_world;
    bool m_hides = true; // It passes the caller's window to hide on.
};

constexpr Entrance kEntrances[] = {
    {Type::Church, ui_marry_lobby, ui_world, false},
    {Type::DanceHall, ui_select_room},
    {Type::Arena, ui_starlight_theatre, none, false},
    {Type::Mall, ui_mall},
    {Type::HallofFame, ui_rank},
    {Type::WishingWell, ui_wishingwell},
    {Type::Planetarium, ui_constellation},
    {Type::ImagingCenter, ui_honor},
    {Type::Theatre, ui_pinch_face, none, false},
    {Type::Socity, ui_society},
    {Type::Idol, ui_synthesis, ui_world, false},
};

std::string ObjectName(Type type)
{
    // Two objects in the model carry names that differ from their types: Idol is found under
    // "DanceRegiment" and DanceRegiment under "Home". The others use the type's own name.
    return type == Type::Idol ? "DanceRegiment" : type == Type::DanceRegiment ? "Home" : TextOf(type);
}
} // namespace buildings

UI_WorldMapWnd* MapWindow() { return UIManager::GetUIWnd<UI_WorldMapWnd>(UIFlag::ui_world_map); }

} // namespace

void WorldMapView::Awake()
{
    m_mainCity = Object().Child("City");
    m_camera = Ref(Object().Child("Camera"))->Get<Camera>();
    InitBuildings();
    m_camera->Object().SetLocalPosition({0, 35, -56});
    m_camera->m_order = -1;
    // The city starts at the upper end of its range. The plates are placed here only if the window
    // already exists; otherwise it is created below.
    SetMapPos(CurrentBound().y);
    if (!MapWindow())
        UI_WorldMapWnd::Create();
}

void WorldMapView::InitBuildings()
{
    using enum BuildingType;
    // The loop relies on Courtyard being the last type. Socity, Courtyard and ImagingCenter are
    // switched off in whole or in part, so they never enter m_buildings, and GetBuilding returns
    // null for them.
    for (i32 index = 0; index <= static_cast<i32>(Courtyard); ++index) {
        const auto type = static_cast<BuildingType>(index);
        SceneObject* object = m_mainCity->Child("Buildings/" + buildings::ObjectName(type));
        SceneObject* collider = object ? object->Child("Collider") : nullptr;
        if (!collider)
            continue;
        object->SetActive(type != Socity && type != Courtyard);
        collider->SetActive(type != ImagingCenter);
        if (object->ActiveSelf() && collider->ActiveSelf())
            m_buildings.push_back({type, object, collider->Get<BoxCollider>()});
    }
    for (const Building& building : m_buildings)
        TakeTapsOnWalls(building);
}

/// The boxes overlap on the screen, so taps go to what is drawn. The box says only how large the building is.
/* static */ void WorldMapView::TakeTapsOnWalls(const Building& building)
{
    const std::vector<MeshRenderer*> parts = building.Obj->AllBelow<MeshRenderer>();
    for (MeshRenderer* part : parts)
        part->Object().Need<MeshCollider>();
    // Without any mesh the box stays enabled, or the building could not be tapped at all. A
    // disabled box still identifies its building when a plate hands it to ClickMap, because only
    // its place in the tree is compared.
    building.Collider->SetEnabled(parts.empty());
}

void WorldMapView::SetShow(bool isShown)
{
    // A tap whose animation is still playing must not open its building after the map has been
    // hidden.
    if (!isShown)
        m_tap.End();
    Object().SetActive(isShown);
    if (UI_WorldMapWnd* window = MapWindow())
        window->SetActiveByRoot(isShown);
}

const WorldMapView::Building* WorldMapView::GetBuilding(BuildingType type) const
{
    const auto found = std::ranges::find(m_buildings, type, &Building::Type);
    return found == m_buildings.end() ? nullptr : &*found;
}

const WorldMapView::Building* WorldMapView::GetBuildingByCollider(const engine::Collider* collider) const
{
    // The hit may be on a mesh deep inside the building, so the test is whether it lies below the
    // building's object.
    const auto found = std::ranges::find_if(
        m_buildings, [&](const Building& building) { return collider && collider->Object().IsBelow(*building.Obj); });
    return found == m_buildings.end() ? nullptr : &*found;
}

// ---- Scrolling

Vec2 WorldMapView::Bound(float aspect) const
{
    // Wider screens see more of the city, so both ends move inwards. An aspect of 2 gives (2 /
    // 1.7777778 - 1) * 65, about 8.1 units at each end, and 16:9 gives none.
    const float narrowing = (aspect / 1.7777778f - 1) * 65;
    // Once the ends would cross, both become the midpoint and the city can't scroll. This also
    // keeps the lower bound from exceeding the upper one, which std::clamp in SetMapPos requires.
    const Vec2 range(BoundX + narrowing, BoundY - narrowing);
    return range.x <= range.y ? range : Vec2((BoundX + BoundY) / 2); // The widest screens show the whole city.
}

/// Narrower screens show as much of the city's width.
Vec2 WorldMapView::CurrentBound() const { return Bound(std::max(m_camera->Aspect(), 16 / 9.0f)); }

// The speed counts tens of units a second: 3 moves the city by 0.6 in a frame of 0.02 seconds. The
// result is false when the bounds cut the move short.
bool WorldMapView::MoveMapBy(float x) { return SetMapPos(m_mainCity->LocalPosition().x + Clock::Delta() * x * 10); }

bool WorldMapView::SetMapPos(float x)
{
    const Vec2 bound = CurrentBound();
    Vec3 position = m_mainCity->LocalPosition();
    position.x = std::clamp(x, bound.x, bound.y);
    m_mainCity->SetLocalPosition(IsMapFixed ? MapFixPos : position);
    PlacePlates();
    // Clamping returns an x within the range unchanged, so the exact comparison tells whether a
    // limit was hit. A fixed map reports success though it stays at MapFixPos.
    return IsMapFixed || position.x == x;
}

void WorldMapView::PlacePlates() const
{
    if (UI_WorldMapWnd* window = MapWindow())
        window->Reset(*this);
}

void WorldMapView::Update()
{
    constexpr float kStill = 0.01f;
    PlacePlates();
    StepCentring();
    // The glide loses the same share of its speed at each frame and would never quite reach zero,
    // so small speeds are cut to zero.
    m_dragSpeed = std::abs(m_dragSpeed) < kStill ? 0 : m_dragSpeed * (1 - DragLag);
    if (m_dragSpeed != 0)
        MoveMapBy(m_dragSpeed);
}

/// Nothing is drawn behind a full-screen window. A window that opens in this frame counts already, or the frame would stay black.
void WorldMapView::LateUpdate() { m_camera->SetEnabled(MapWindow() && MapWindow()->Object().IsActive()); }

bool WorldMapView::BuildingInCenter(const Building& building, float& offsetX) const
{
    // A positive offset means that the building lies at a larger x than the camera. On a fixed map
    // every building counts as centred, so centring ends without a move.
    offsetX = IsMapFixed ? 0 : building.Obj->Position().x - m_camera->Object().Position().x;
    return std::abs(offsetX) < 10;
}

void WorldMapView::StepCentring()
{
    if (!m_buildingMovingCenter)
        return;
    float offset = 0;
    // The city moves against the offset: at 25 it goes by -m_moveSpeed. Centring ends within 10
    // units of the camera or when the city reaches its limit, so buildings near the edge finish
    // too. The type is known to exist, because MoveBuildingToCenter checked it.
    if (!BuildingInCenter(*GetBuilding(*m_buildingMovingCenter), offset) && MoveMapBy(offset > 0 ? -m_moveSpeed : m_moveSpeed))
        return;
    m_buildingMovingCenter.reset();
    // The target and the callback are cleared before the call, so the callback may start another
    // centring.
    std::exchange(m_onBuildingMovedCenter, {})();
}

// The callback runs at once if the building is already centred, and not at all if the view has no
// such building. A new target replaces an unfinished one together with its callback.
void WorldMapView::MoveBuildingToCenter(BuildingType type, Callback<> onFinished)
{
    const Building* building = GetBuilding(type);
    float offset = 0;
    if (!building)
        return;
    if (BuildingInCenter(*building, offset))
        return onFinished();
    m_buildingMovingCenter = type;
    m_onBuildingMovedCenter = std::move(onFinished);
}

void WorldMapView::MoveBuildingToCenter(BuildingType type, Callback<> onFinished, float speed, float delayBackTime)
{
    // The speed stays set, so later calls of the shorter overload use it too.
    m_moveSpeed = speed;
    MoveBuildingToCenter(
        type, m_life([this, onFinished, delayBackTime] { After(delayBackTime, m_life([onFinished] { onFinished(); })); }));
}

// ---- Taps

/// A finger that just misses a building means it all the same.
void WorldMapView::ClickMap()
{
    constexpr float kFingerRadius = 2;
    constexpr u32 kLayers = LayerMask({CameraLayer::Stage});
    const Ray ray = m_camera->ScreenToRay(UITouches::LastPosition());
    // The thin ray goes first, so a building right under the finger wins over a neighbour that the
    // wider sphere would touch earlier.
    std::optional<RaycastHit> hit = Physics::Raycast(ray, m_camera->m_far, kLayers);
    if (!hit)
        hit = Physics::SphereCast(ray, kFingerRadius, m_camera->m_far, kLayers);
    if (hit)
        ClickMap(hit->m_collider);
}

void WorldMapView::ClickMap(const engine::Collider* collider)
{
    if (!collider)
        return Log::Error("!buildingCollider");
    const Building* building = GetBuildingByCollider(collider);
    if (!building)
        return;
    AudioManager::PlayAudio(AudioDefine::Effect_UI_Common, eAudioChannel::Sound_UI);
    // Ending the earlier tap first means that only the building tapped last opens.
    m_tap.End();
    m_tap.Run(PlayAndOpen(building->Type, building->Obj->Get<UIAnimation::Actions::ActionRunner>()));
}

Task<> WorldMapView::PlayAndOpen(BuildingType type, Ref<UIAnimation::Actions::ActionRunner> runner)
{
    if (runner)
        runner->Stop();
    if (runner && runner->Run()) {
        const Modules::UI::EmptyMask mask;
        // The building can be destroyed during the wait, so a lost runner also ends it. The mask
        // lasts just as long as this block and is gone before the building opens. Without an
        // animation to run, the building opens straight away.
        co_await Until([&] { return !runner || runner->Status() != UIAnimation::Actions::ActionRunner::RunnerStatus::Play; });
    }
    OpenBuilding(type);
}

bool WorldMapView::BuildingUnlocked(BuildingType type, eFuncOpenKey& key)
{
    key = FuncOpenManager::GetFunOpenKeyByMapType(static_cast<i32>(type));
    // This building needs two keys. If the star chart is closed, its key is the one reported, so
    // that the caption and the tip name what is still lacking.
    if (type == BuildingType::Planetarium && !FuncOpenManager::IsEnabled(MenuLocks::kStarChart))
        key = MenuLocks::kStarChart;
    return FuncOpenManager::IsEnabled(key);
}

void WorldMapView::OpenBuilding(BuildingType type, UIFlag hideFlag)
{
    using enum BuildingType;
    if (eFuncOpenKey key{}; !BuildingUnlocked(type, key))
        return FuncOpenManager::PopLockTips(key);
    for (const buildings::Entrance& way : buildings::kEntrances)
        if (way.m_type == type)
            return UIManager::Open(way.m_window, {.hides = way.m_hides ? hideFlag : UIFlag::none, .previous = way.m_previous});
    // What remains needs more than a window. DanceRegiment for a member and ElvenTown are entered
    // through the room's director, and without one they end at the general tip below. Courtyard
    // does nothing.
    const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
    if (type == DanceRegiment && !ClientData::ClientDanceRegiment::Singleton().IsJoinDanceGroup())
        UIManager::Open(UIFlag::ui_dance_regiment_list, {.hides = hideFlag});
    else if (type == DanceRegiment && director)
        director->EnterDanceGroupRoom();
    else if (type == ElvenTown && director)
        director->EnterSpiritCity();
    else if (type == BabyHouse)
        ClientBaby::Singleton().OpenBabyHouse();
    else if (type == Plane)
        Modules::UI::UI_TravelWorldWnd::Create();
    else if (type != Courtyard)
        Modules::UI::UIMessageMgr::ShowSystemUnopenedMsgTip();
}
