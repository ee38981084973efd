#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class NavMeshLink;
}

namespace Room {
class RoomPlayer;
}

namespace Quovella {

/// Two triggers at the ends of a link of the walkable mesh. An avatar that walks into one jumps to the other, into the hot
/// spring or out of it.
class QVHotSpringCollider : public Component {
public:
    static constexpr float ColliderSize = 0.5f;

    static QVHotSpringCollider& Create(NavMeshLink& link);
    static void CreateAll(const SceneObject& stage);
    /// Lets an avatar jump unless it is busy or on that side already. Both ends are points of the world.
    static void JumpAcross(const Room::RoomPlayer& visitor, const Vec3& from, const Vec3& to);

    void Start() override;

private:
    void GenerateCollider(const Vec3& point, const Vec3& otherEnd, std::string name);

    Ref<NavMeshLink> m_link;
};

} // namespace Quovella
