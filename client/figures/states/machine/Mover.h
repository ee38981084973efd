#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class NavMeshAgent;
}

namespace Dance::Behavior {

/// Takes a body to a point for a state: along its agent's path, or in a straight line. The body turns to face its way.
class Mover {
public:
    void BeginPath(NavMeshAgent& agent, float speed, const Vec3& destination);
    void BeginStraight(NavMeshAgent& agent, float speed); // it switches the agent off
    void End();

    /// False when it follows a path and somebody has switched its agent off.
    bool Retarget(const Vec3& destination);
    /// One frame's step. True when the body has arrived.
    bool Step(const Vec3& destination);

    /// A step that never passes the destination and does not turn. True when the body was there already.
    static bool StepStraight(SceneObject& body, const Vec3& destination, float speed);
    /// One frame's turn at so many degrees per second. It gives the part of the remaining angle that was turned.
    static float Turn(SceneObject& body, const Quat& target, float speed);
    /// Whether a companion that gets no further has yet to reach its leader, who stands where one can walk. A link lies between
    /// them, at which its agent has stopped, or he has been carried off.
    static bool HasLost(const SceneObject& companion, const SceneObject& leader);
    /// Whether a companion on the ground has to wait: its leader is where nobody can walk, as on a ride through the air.
    static bool MustWait(const SceneObject& companion, const SceneObject& leader);

private:
    Ref<NavMeshAgent> m_agent;
    float m_speed = 0;
    bool m_isStraight = false;
};

} // namespace Dance::Behavior
