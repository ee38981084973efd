#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

/// A ball on a bone that swinging chains stay out of.
class SpringCollider : public Component {
public:
    Vec3 m_center{0};
    float m_radius = 0.5f;
    SETTINGS(m_center, m_radius)
};

/// Lets one chain of bones swing behind its wearer, on whose root object it sits. The chain's first bone stays in its
/// place. The rotations that the bones have when the chain is set are its rest pose; clips must not move them.
class SpringBone : public Component {
public:
    float m_radius = 0; // of each bone, against the colliders
    float m_damping = 0.1f; // 0 to 1: the share of speed that a step loses
    float m_elasticity = 0.1f; // 0 to 1: the share of the way to the rest pose that a step goes
    float m_stiffness = 0.1f; // 0 to 1: how close to the rest pose a bone must stay
    float m_inertia = 0; // 0 to 1: the share of the wearer's own movement that the chain does not feel
    std::string m_rootBone; // its name, where a template has the chain
    SETTINGS(m_radius, m_damping, m_elasticity, m_stiffness, m_inertia, m_rootBone)

    std::vector<Ref<SpringCollider>> m_colliders;

    SceneObject* RootBone() const { return m_root.Get(); }
    void SetRootBone(SceneObject* bone); // the chain is that bone and all below it

    int LateOrder() const override { return 300; }
    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    struct Link {
        Ref<SceneObject> m_bone;
        int m_parent = -1; // stands before it
        bool m_leads = false; // its parent turns towards it
        Quat m_restRotation{1, 0, 0, 0};
        Vec3 m_rest{0}, m_position{0}, m_last{0}; // in the world
    };

    void AddLinks(SceneObject& bone, int parent, bool leads);
    void TakeRestPose();
    void Step(const Vec3& carried);
    void TurnBones();

    Ref<SceneObject> m_root;
    std::vector<Link> m_links;
    std::vector<Vec4> m_balls; // the colliders in the world
    Vec3 m_wearerPosition{0};
    float m_timeLeft = 0;
    bool m_isSwinging = false;
};

} // namespace engine
