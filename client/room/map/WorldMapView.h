#pragma once
#include "client/ui/animation/ActionRunner.h"
#include "client/unlock/eFuncOpenKey.h"
#include "engine/draw/Camera.h"
#include "engine/scene/BoxCollider.h"

enum class UIFlag : int;

/// The model of the city with one building for each feature. It scrolls sideways, and a tap on a building opens its feature.
class WorldMapView : public Component {
public:
    CLASS_ENUM(BuildingType, i32, Church, DanceRegiment, DanceHall, Arena, Mall, HallofFame, WishingWell, Planetarium, ElvenTown,
        ImagingCenter, Theatre, Socity, Idol, BabyHouse, Plane, Courtyard)

    struct Building {
        BuildingType Type;
        Ref<SceneObject> Obj;
        Ref<BoxCollider> Collider;
    };

    static constexpr std::string_view AssetName = "WorldMap2_2", AssetName2 = "WorldMap2"; // By day and by night.

    // Scripts may change these for another model.
    float BoundX = -60, BoundY = 45; // How far the city moves to the left and to the right at 16:9.
    float DragSpeed = 1, DragLag = 0.09f;
    bool IsMapFixed = false; // The city stays at MapFixPos.
    Vec3 MapFixPos{0};
    SETTINGS(BoundX, BoundY, DragSpeed, DragLag, IsMapFixed, MapFixPos)

    /// Opens the building's feature, or tells at which level it unlocks. The hidden window closes when the new one shows.
    static void OpenBuilding(BuildingType type, UIFlag hideFlag = {});
    /// Returns whether the building is open to the player. The key becomes the row of the lock table that decides it.
    static bool BuildingUnlocked(BuildingType type, eFuncOpenKey& key);
    /// Returns the range of the city's local x on a screen of this shape.
    Vec2 Bound(float aspect) const;

    bool Show() const { return m_camera->IsActive(); } // not while a full-screen window covers it
    void SetShow(bool isShown);
    Camera& GetCamera() const { return *m_camera; }
    const Building* GetBuilding(BuildingType type) const; // Both return null when the map has no such building.
    const Building* GetBuildingByCollider(const engine::Collider* collider) const;

    void DragMap(float x) { m_dragSpeed = DragSpeed * x; }
    // These return false when the map has hit a bound.
    bool MoveMapBy(float x);
    bool SetMapPos(float x);

    /// Scrolls until the building is in the middle or the map at its end. It never calls back for a missing building.
    void MoveBuildingToCenter(BuildingType type, Callback<> onFinished = {});
    void MoveBuildingToCenter(BuildingType type, Callback<> onFinished, float speed, float delayBackTime);

    void ClickMap(); // It taps where the pointer is.
    void ClickMap(const engine::Collider* collider);

    void Awake() override;
    void Update() override;
    void LateUpdate() override;

private:
    Vec2 CurrentBound() const;
    void InitBuildings();
    static void TakeTapsOnWalls(const Building& building);
    bool BuildingInCenter(const Building& building, float& offsetX) const;
    void StepCentring();
    void PlacePlates() const;
    Task<> PlayAndOpen(BuildingType type, Ref<UIAnimation::Actions::ActionRunner> runner);

    Ref<SceneObject> m_mainCity;
    Ref<Camera> m_camera;
    std::vector<Building> m_buildings;
    float m_dragSpeed = 0;
    float m_moveSpeed = 10;
    std::optional<BuildingType> m_buildingMovingCenter;
    Callback<> m_onBuildingMovedCenter;
    Lifetime m_tap;
};
