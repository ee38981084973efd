#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

/// Keeps a widget over a point of the scene, as a camera sees it.
class UIFollow3DPosition : public Component {
public:
    static constexpr float NearDistance = 6.5f; // full size up to here
    static constexpr float FarDistance = 40; // smallest from here on
    static constexpr float MinScale = 0.5f;

    Ref<SceneObject> targetTrans;
    Ref<Camera> targetCa;
    Vec3 offsetPos{0}; // in the scene, or with is2DOffset on the screen
    bool is2DOffset = false;
    bool isAutoScale = false; // smaller with the distance
    SETTINGS(offsetPos, is2DOffset, isAutoScale)

    void QuickUpdate(); // goes to its place at once

    int LateOrder() const override { return 600; }
    void Awake() override;
    void LateUpdate() override;
};
