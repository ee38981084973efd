#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// Moves its object around a circle.
class RoundAction : public Component {
public:
    float radius = 0;
    float angleSpeed = 0; // radians per second; below 0: clockwise
    float tempAngle = 0; // where it is
    Vec3 centerPos{0};
    bool isRoundCenter = false; // the centre is where it is when it is created
    SETTINGS(radius, angleSpeed, tempAngle, centerPos, isRoundCenter)

    void Awake() override;
    void Update() override;
};

} // namespace Modules::UI
