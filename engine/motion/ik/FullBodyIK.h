#pragma once
#include <array>

#include "engine/motion/ik/SolvedPose.h"

namespace engine {

ENUM(FullBodyEffector, u8, Body, LeftShoulder, RightShoulder, LeftThigh, RightThigh, LeftHand, RightHand, LeftFoot, RightFoot)

struct IKEffector {
    Vec3 m_position{0}; // in the world
    float m_positionWeight = 0; // 0 changes nothing
};

/// Pulls the body and the limbs of the two-legged skeleton below its object towards points of the world. Body, shoulders
/// and thighs shift the whole skeleton; hands and feet bend their limb and keep their own rotation.
class FullBodyIK : public Component {
public:
    std::string m_rootBone = "Bip001"; // the names of the other bones begin with it: "Bip001 L Hand"
    SETTINGS(m_rootBone)

    IKEffector& Effector(FullBodyEffector which) { return m_effectors.at(static_cast<std::size_t>(which)); }

    /// It also runs by itself in the late step, after the clips have posed the bones.
    void Solve();

    void LateUpdate() override { Solve(); }
    int LateOrder() const override { return 200; }
    void OnDisable() override { m_pose.Undo(); }

private:
    static constexpr std::size_t kEffectors = 9;

    bool FindBones();
    float WeightOf(std::size_t effector) const;
    void ShiftBody();
    void Reach(SceneObject& end, const Vec3& goal, const Vec3& bendsTo);

    std::array<IKEffector, kEffectors> m_effectors;
    std::array<Ref<SceneObject>, kEffectors> m_bones;
    Ref<SceneObject> m_root;
    SolvedPose m_pose;
};

} // namespace engine
