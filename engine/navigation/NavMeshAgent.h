#pragma once
#include "engine/navigation/NavMesh.h"

namespace engine {

ENUM(AvoidanceQuality, u8, None, Low, Medium, Good, High)

/// A link of a path, from the end that the agent comes to first.
struct OffMeshLinkData {
    bool m_isActive = false; // false: there is no such link
    Vec3 m_start{0}, m_end{0};
};

/// Moves its object along a path over the walkable mesh, in the motion phase. It never turns the object. At a link it
/// stops and keeps its path. Switching it off drops the path; when it is switched on, it starts from where the object is.
class NavMeshAgent : public Component {
public:
    float m_speed = 3.5f;
    float m_acceleration = 8;
    float m_stoppingDistance = 0;
    float m_baseOffset = 0; // how high the object stands above the ground
    u32 m_areas = kAllAreas;
    // These are only kept: agents walk through each other, and the surface's settings keep them from the walls.
    float m_radius = 0.5f;
    float m_height = 2;
    AvoidanceQuality m_avoidance = AvoidanceQuality::None;
    int m_avoidancePriority = 50;
    SETTINGS(
        m_speed, m_acceleration, m_stoppingDistance, m_baseOffset, m_areas, m_radius, m_height, m_avoidance, m_avoidancePriority)

    /// Finds the path at once, to the nearest point that it can reach. False, and no path, when it is off or off the mesh.
    /// On its way there it keeps its path: a new search might turn it back each time, or lead it to a link, where it stops.
    bool SetDestination(const Vec3& destination);
    Vec3 Destination() const; // where the path ends; without one, its own position
    bool SetPath(const NavMeshPath& path);
    void ResetPath();

    bool HasPath() const { return !m_path.m_corners.empty(); } // the path goes on arrival
    bool PathPending() const { return false; }
    float RemainingDistance() const; // 0 without a path
    Vec3 SteeringTarget() const; // the next corner; without a path, its own position

    void Stop() { SetStopped(true); } // it keeps its path
    void SetStopped(bool isStopped) { m_isStopped = isStopped; }
    bool IsStopped() const { return m_isStopped; }

    bool IsOnNavMesh() const;
    bool IsOnOffMeshLink() const { return m_isOnLink; }
    OffMeshLinkData CurrentOffMeshLink() const;
    OffMeshLinkData NextOffMeshLink() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    void Step();
    void Settle();
    void Advance(float distance);
    void PlaceAt(const Vec3& ground);
    Vec3 Feet() const;
    Vec3 Corner(std::size_t index) const;

    Ref<NavMeshSurface> m_surface;
    NavMeshPath m_path; // in the surface's space, which may move
    std::optional<Vec3> m_goal; // for which it was found, in the surface's space too
    std::size_t m_next = 0; // the corner that it walks to
    Vec3 m_walked{0}; // how far it has come, in the surface's space
    Vec3 m_placed{0}; // the object's local position after the last step: any other one was set from outside
    std::optional<float> m_placedOffset;
    float m_currentSpeed = 0;
    bool m_isStopped = false;
    bool m_isOnLink = false;
};

/// A capsule that agents are meant to avoid. Its values are only kept, like their avoidance settings.
class NavMeshObstacle : public Component {
public:
    Vec3 m_center{0};
    float m_radius = 0.5f;
    float m_height = 2;
    bool m_isCarving = false;
    SETTINGS(m_center, m_radius, m_height, m_isCarving)
};

} // namespace engine
