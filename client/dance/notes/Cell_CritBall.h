#pragma once
#include "client/core/Core.h"
#include "engine/motion/Curve.h"
#include "engine/scene/SceneObject.h"

namespace Dance {

/// Moves one ball of a critical run: it drops to the floor, bounces, and later flies back into the dancer.
class Cell_CritBall : public Component {
public:
    enum class BallMoveType : u8 { Stop, Drop, Rebound, Flyback };

    Ref<SceneObject> TrailingEffect;

    virtual void Appear(const Curve& curve, const Vec3& begin, const Vec3& end);
    /// The flight follows the target as it moves. At its end the ball is hidden.
    virtual void Flyback(SceneObject& endTrans, Callback<> onFinished);
    void ResetData();

    void FixedUpdate() override;

protected:
    void ShowTrail(bool isShown);

    Vec3 m_beginPos{0}; // Where the ball appeared decides which way round it flies back.

private:
    void StepDrop(float step);
    void StepRebound();
    void StepFlyback();

    BallMoveType m_moveType = BallMoveType::Stop;
    float m_dTime = 0; // It counts the seconds of the present motion.
    Curve m_animCurve;
    Vec3 m_endPos{0}, m_speed{0}, m_endBouncePos{0};
    Ref<SceneObject> m_endTrans;
    std::array<Vec3, 5> m_ctrlPos{};
    float m_moveTime = 1;
    Callback<> m_onFlybackFinish;
};

} // namespace Dance
