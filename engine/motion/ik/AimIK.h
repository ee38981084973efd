#pragma once
#include "engine/motion/ik/SolvedPose.h"

namespace engine {

/// Turns a chain of bones until an axis of the aimed node, which hangs below them, points at the target.
class AimIK : public Component {
public:
    Ref<SceneObject> m_aimed;
    Vec3 m_axis{0, 0, 1}; // in the aimed node's space
    float m_weight = 1;
    std::vector<Ref<SceneObject>> m_chain; // parents first; they share the turn
    Ref<SceneObject> m_target; // without one nothing is turned

    void Solve();

    void LateUpdate() override { Solve(); }
    int LateOrder() const override { return 201; } // after the body has been shifted
    void OnDisable() override { m_pose.Undo(); }

private:
    SolvedPose m_pose;
};

} // namespace engine
