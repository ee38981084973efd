#pragma once
#include "client/core/Core.h"
#include "client/social/nearby/LBSWebService.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {
class WaitMask;
}

/// The map of nearby players: it finds the device, keeps the local player's position in the provider's table and looks for
/// the others there. A derived class draws the map. Positions are longitude and latitude.
class LBSMap : public Component {
public:
    static constexpr i32 SearchRadiusMeters = 50000;
    static constexpr int SearchNearbyInterval = 1; // In seconds.

    struct IMarkable {
        virtual ~IMarkable() = default;
        /// The player is at the place of this object, which is new or has been moved.
        virtual void OnAddMarker(u32 roleId, SceneObject* markerObj) = 0;
    };

    /// Uses the map on the object, or adds one.
    static LBSMap& Create(SceneObject& source, IMarkable& markable);
    template <class Map>
    static Map& Create(SceneObject& source, IMarkable& markable)
    {
        Map& map = source.Need<Map>();
        map.Initialize(markable);
        return map;
    }

    virtual Camera* GetCamera() const = 0; // It sees the markers' objects.
    virtual void SetInputEnable(bool isEnabled) = 0; // Whether fingers move the map.
    virtual void SetCenter(const Vec2& lnglat) = 0;

    /// Finds the device and tells whether that worked. The latest callback is the one that is called.
    void LocationAsync(Callback<bool, Vec2> onFinished);
    LBSWebService& WebService() { return *m_webService; }

protected:
    virtual void AddOrUpdateMarker(u32 roleId, const Vec2& lnglat) = 0;
    virtual void RemoveOtherMarkers() = 0;
    virtual void OnLocationSucceed(const Vec2& lnglat);
    /// Looks for players around a place, unless it lies within a search that was made since the last location.
    void SearchNearby(const Vec2& center);

    void Initialize(IMarkable& markable) { m_markable = &markable; }
    IMarkable* m_markable = nullptr;

private:
    Task<> Locate();
    void OnLocationFinished(bool succeed, const Vec2& lnglat);
    Task<> KeepCloudRow(Vec2 lnglat);
    Task<> FindPlayers(Vec2 center);

    Callback<bool, Vec2> m_onLocationFinishedEvent;
    const Own<LBSWebService> m_webService = New<LBSWebService>();
    Vec2 m_lastCenter{0};
    std::vector<Vec2> m_searchedCenter;
    double m_lastSearchNearbyTime = -SearchNearbyInterval;
    Lifetime m_location;
};
