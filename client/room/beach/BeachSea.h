#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Room {

class RoomBase;
class RoomPlayer;

/// The water of the beach. Each client decides from the avatars' positions who swims; no message tells it.
class BeachSea : public Owner {
public:
    explicit BeachSea(RoomBase& room) : m_room(room) {}

    /// Reads the stage's "SwimArea". Each child is a plane that faces into the water, and the first is the surface.
    void Begin(const SceneObject& stage);
    void Update();

    bool Contains(const Vec3& position) const { return !m_swimAreaList.empty() && IsBeforePlanes(position, 0); }
    void Enter(RoomPlayer& swimmer);
    void Exit(RoomPlayer& swimmer);
    /// Keeps a step of the local avatar in the water, or out of it while it may not swim.
    void CheckMoveTargetPos(Vec3& target);

private:
    bool IsBeforePlanes(const Vec3& position, std::size_t first) const;
    bool IsInWater(const RoomPlayer& participant) const;
    void UpdateLocal(RoomPlayer& self);
    void TellOfLocalSwimmer(const RoomPlayer& self);

    RoomBase& m_room;
    std::vector<Ref<SceneObject>> m_swimAreaList;
    Ref<SceneObject> m_objBubbleEffect;
    int m_checkCount = 0;
    bool m_isDisplayTips = false;
    double m_displayTipsTime = 0;
};

} // namespace Room
