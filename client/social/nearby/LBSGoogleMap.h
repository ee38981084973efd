#pragma once
#include "client/social/nearby/LBSMap.h"
#include "engine/ui/UITexture.h"

/// Shows the players on a ground with a line each kilometre. One finger moves it; two fingers and the wheel change its scale.
class LBSGoogleMap : public LBSMap {
    WIDGET(SceneObject, m_ground); // It moves and grows with the map. Markers lie on it.
    WIDGET(UITexture, m_tile);
    WIDGET(SceneObject, m_touchArea);

public:
    void Awake() override;
    void Update() override;
    Camera* GetCamera() const override;
    void SetInputEnable(bool isEnabled) override { m_isInputEnabled = isEnabled; }
    void SetCenter(const Vec2& lnglat) override;

protected:
    void AddOrUpdateMarker(u32 roleId, const Vec2& lnglat) override;
    void RemoveOtherMarkers() override;

private:
    Vec2 PlaceOf(const Vec2& lnglat) const; // On the ground.
    Vec2 LnglatOf(const Vec2& place) const;
    void Look(const Vec2& place, float scale);
    void FollowFingers();

    std::map<u32, Ref<SceneObject>> m_markerObjects;
    std::vector<Ref<UITexture>> m_tiles;
    Vec2 m_origin{0}; // The position at the ground's own origin.
    Vec2 m_center{0}; // The place in the middle of the screen.
    float m_scale = 1;
    float m_fingerSpan = 0; // The distance of two fingers in the last frame.
    bool m_isInputEnabled = false;
};

/// The variant for the provider's other map. It draws the same ground.
class LBSGaoDeMap : public LBSGoogleMap {};
