#pragma once
#include "client/ui/animation/TweenActionBase.h"

#include <optional>

namespace UIAnimation::Tween {

/// An action that changes its object's local position, angles or scale: from what they are when it begins to where the
/// class says. Those that go to a certain place go back when they are reset, those that go on by some way stay.
class TransformTween : public Actions::TweenActionBase {
public:
    void Awake() override;
    void Prepare() override;
    void ResetStatus() override;

protected:
    enum class Property : u8 { Position, Angles, Scale };
    enum class Reset : u8 { GoesBack, Stays };
    TransformTween(Property property, Reset reset) : m_property(property), m_reset(reset) {}

    virtual Vec3 End(const Vec3& from) const = 0;
    virtual Vec3 Between(const Vec3& from, const Vec3& to, float t) const; // the straight way

    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;
    Vec3 Value() const;
    void SetValue(const Vec3& value);

private:
    const Property m_property;
    const Reset m_reset;
    std::optional<Vec3> m_original; // before it ever moved
    std::optional<Vec3> m_to;
    Vec3 m_from{0};
};

class TweenTransformMoveTo : public TransformTween {
public:
    Vec3 toPosition{0};
    MORE_SETTINGS(TweenActionBase, toPosition)
    TweenTransformMoveTo() : TransformTween(Property::Position, Reset::GoesBack) {}
    Vec3 End(const Vec3&) const override { return toPosition; }
};

class TweenTransformMoveBy : public TransformTween {
public:
    Vec3 deltaVec3{0};
    MORE_SETTINGS(TweenActionBase, deltaVec3)
    TweenTransformMoveBy() : TransformTween(Property::Position, Reset::Stays) {}
    Vec3 End(const Vec3& from) const override { return from + deltaVec3; }
};

/// Each angle goes its plain way: from 350 to 10 degrees it turns back through 180.
class TweenTransformRotationTo : public TransformTween {
public:
    Vec3 toRotation{0};
    MORE_SETTINGS(TweenActionBase, toRotation)
    TweenTransformRotationTo() : TransformTween(Property::Angles, Reset::GoesBack) {}
    Vec3 End(const Vec3&) const override { return toRotation; }
};

class TweenTransformRotationBy : public TransformTween {
public:
    Vec3 deltaVec3{0};
    MORE_SETTINGS(TweenActionBase, deltaVec3)
    TweenTransformRotationBy() : TransformTween(Property::Angles, Reset::Stays) {}
    Vec3 End(const Vec3& from) const override { return from + deltaVec3; }
};

class TweenTransformScaleTo : public TransformTween {
public:
    float toScaleX = 1, toScaleY = 1, toScaleZ = 1;
    MORE_SETTINGS(TweenActionBase, toScaleX, toScaleY, toScaleZ)
    TweenTransformScaleTo() : TransformTween(Property::Scale, Reset::GoesBack) {}
    Vec3 End(const Vec3&) const override { return {toScaleX, toScaleY, toScaleZ}; }
};

class TweenTransformScaleBy : public TransformTween {
public:
    float deltaScaleX = 0, deltaScaleY = 0, deltaScaleZ = 0;
    MORE_SETTINGS(TweenActionBase, deltaScaleX, deltaScaleY, deltaScaleZ)
    TweenTransformScaleBy() : TransformTween(Property::Scale, Reset::Stays) {}
    Vec3 End(const Vec3& from) const override { return from + Vec3(deltaScaleX, deltaScaleY, deltaScaleZ); }
};

/// Leaves the depth alone. It ends at so much of the scale that its author calls the original one, and goes back to that.
class TweenRealLocalScaleTo : public TransformTween {
public:
    float toScaleX = 1, toScaleY = 1;
    float originX = 1, originY = 1;
    MORE_SETTINGS(TweenActionBase, toScaleX, toScaleY, originX, originY)
    TweenRealLocalScaleTo() : TransformTween(Property::Scale, Reset::GoesBack) {}
    Vec3 End(const Vec3& from) const override { return {toScaleX, toScaleY, from.z}; }
    Vec3 Between(const Vec3& from, const Vec3& to, float t) const override;
    void ResetStatus() override;

protected:
    void OnActionIsDone() override;
};

class TweenCubicBezier : public TransformTween {
public:
    Vec3 endPosition{0}, controlPosition1{0}, controlPosition2{0};
    MORE_SETTINGS(TweenActionBase, endPosition, controlPosition1, controlPosition2)
    TweenCubicBezier() : TransformTween(Property::Position, Reset::GoesBack) {}
    Vec3 End(const Vec3&) const override { return endPosition; }
    Vec3 Between(const Vec3& from, const Vec3& to, float t) const override;
};

/// On the way its depth is 0.
class TweenQuadraticBezier : public TransformTween {
public:
    Vec3 endPosition{0}, controlPosition{0};
    MORE_SETTINGS(TweenActionBase, endPosition, controlPosition)
    TweenQuadraticBezier() : TransformTween(Property::Position, Reset::GoesBack) {}
    Vec3 End(const Vec3&) const override { return endPosition; }
    Vec3 Between(const Vec3& from, const Vec3& to, float t) const override;
};

} // namespace UIAnimation::Tween
