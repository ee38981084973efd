#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

// Small components that move, turn or scale their own object in every frame.

/// Turns around the world's axes, also while the game is paused.
class AutoRotation : public Component {
public:
    Vec3 rotationDir{1, 0, 0};
    float roundTime = 30; // seconds for a whole turn
    SETTINGS(rotationDir, roundTime)
    int LateOrder() const override { return 100; }
    void LateUpdate() override;
};

/// Grows with how much the screen's shape differs from the one that it was made for.
class AutoScaleSize : public Component {
public:
    float m_AspectWidth = 1280, m_AspectHeight = 720;
    bool runOnlyOnce = true;
    SETTINGS(m_AspectWidth, m_AspectHeight, runOnlyOnce)
    void Start() override { Adjust(); }
    void Update() override { Adjust(); }

private:
    void Adjust();
};

/// Keeps its angles in the world, whatever its parents do.
class FixedRotation : public Component {
public:
    Vec3 FixedAngle{0};
    SETTINGS(FixedAngle)
    int LateOrder() const override { return 100; }
    void LateUpdate() override;
};

/// Stays beside another object, on the chosen axes, and may look at a third one.
class FollowPosition : public Component {
public:
    OPTIONAL_WIDGET(SceneObject, targetTrans);
    OPTIONAL_WIDGET(SceneObject, lookAtTrans);
    Vec3 offsetPos{0};
    bool x = false, y = false, z = false;
    SETTINGS(offsetPos, x, y, z)
    int LateOrder() const override { return 100; }
    void LateUpdate() override;
};

/// Looks at something once, whenever it is told to.
class WYLookAt : public Component {
public:
    bool mIsLooking = true;
    OPTIONAL_WIDGET(SceneObject, mLookTarget);
    SETTINGS(mIsLooking)

    void SetLooking(bool isLooking) { mIsLooking = isLooking; }
    void SetLookTarget(SceneObject* target) { mLookTarget = target; }
    int LateOrder() const override { return 100; }
    void LateUpdate() override;
};

/// Holds the up direction of the character on its object, for the code that moves the character.
class GravityWalker : public Component {
public:
    const Vec3& Up() const { return m_up; }
    void RotateGravity(const Vec3& up) { m_up = up; }

private:
    Vec3 m_up{0, 1, 0};
};

/// Stands upright on a planet.
class Gravity : public Component {
public:
    OPTIONAL_WIDGET(SceneObject, planet);
    void Update() override;
};
