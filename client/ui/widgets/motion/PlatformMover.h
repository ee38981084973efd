#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

ENUM(MoverDetailsEasingType, int, Linear, EaseIn, EaseOut, EaseInOut)

/// One of the two places between which a platform moves.
struct PlatformMoverLocationDetails {
    bool toggleOnly = false; // it waits here for a toggle, not for a time
    float waitTime = 1;
    float timeToNextTargetTime = 1; // seconds from here to the other place
    MoverDetailsEasingType easingToNextTarget = MoverDetailsEasingType::EaseInOut;
    FIELDS(toggleOnly, waitTime, timeToNextTargetTime, easingToNextTarget)

    Vec3 positon{0}; // in the world, taken when the platform is enabled
    Quat rotation{1, 0, 0, 0};
};

struct MoverDetailsSpin {
    bool isSpinToTarget = false;
    float spinRevolutions = 0; // on the way
    Vec3 spinAxis{0, 1, 0};
    FIELDS(isSpinToTarget, spinRevolutions, spinAxis)
};

struct MoverDetails {
    bool isWaitFirstTime = false; // also before the first way
    PlatformMoverLocationDetails start, target;
    MoverDetailsSpin spin;
    FIELDS(isWaitFirstTime, start, target, spin)
};

/// Stores the details for other components to read.
class MoverDetailsContainer : public Component {
public:
    MoverDetails details;
    SETTINGS(details)
};

/// A platform that goes to and fro between its own place and another one.
class PlatformMover : public Component {
public:
    OPTIONAL_WIDGET(SceneObject, targetTransform);
    MoverDetails details;
    SETTINGS(details)

    void Toggle() { m_isToggled = true; } // lets it leave a place that waits for it
    void ResetToggle() { m_isToggled = false; }

    void OnEnable() override;
    void OnDisable() override;

private:
    Task<> Move();
    Task<> Wait(bool toggleOnly, float seconds);
    void Show(const PlatformMoverLocationDetails& from, const PlatformMoverLocationDetails& to, float part, bool isSpinning);

    float m_progress = 0; // of the way; it outlives being disabled
    bool m_isToggled = false;
};
