#pragma once
#include "client/room/parts/RoomPart.h"
#include "engine/scene/SceneObject.h"

namespace Room {

/// The water of the beach and round the yacht. Each client decides from the avatars' positions who swims; no message tells it.
class RoomSea : public RoomPart {
public:
    using RoomPart::RoomPart;
    static bool Serves(const RoomBase& room);

    /// Reads the stage's "SwimArea". Each child is a plane that faces into the water, and the first is the surface.
    void OnStage(SceneObject& stage) override;
    /// Whoever floats there already swims at once. As a walker he would be put on the ground below.
    void OnPlaced(RoomPlayer& newcomer) override;
    void Update() override;
    /// Keeps a step of the local avatar in the water, or out of it while it may not swim.
    void LimitStep(Vec3& target) override;
    void OnSetOff(RoomPlayer& walker, Vec3& goal) override;
    void OnLeaving(RoomPlayer& leaver) override;

    bool Contains(const Vec3& position) const { return !m_swimAreaList.empty() && IsBeforePlanes(position, 0); }
    /// Whether he has to swim. Both screens and the room's promises go by this.
    bool IsInWater(const RoomPlayer& participant) const;
    void Enter(RoomPlayer& swimmer);

private:
    struct WayOut {
        Vec3 m_goal;
        std::optional<Vec3> m_reached; // At the last check.
    };

    bool IsBeforePlanes(const Vec3& position, std::size_t first) const;
    Vec3 UpToWater(const RoomPlayer& walker, const Vec3& goal) const;
    void CheckWater(RoomPlayer& participant);
    void TellLocalPlayer(const RoomPlayer& self);
    void ClimbOut(RoomPlayer& swimmer);
    bool EndsCardFor(const RoomPlayer& swimmer);
    void Leave(RoomPlayer& swimmer);
    void OnSwimEnded(RoomPlayer& swimmer);
    void TellOfLocalSwimmer(const RoomPlayer& self);

    std::vector<Ref<SceneObject>> m_swimAreaList;
    std::map<u32, WayOut> m_waysOut; // Of swimmers who are to stand above the water, by role.
    Ref<SceneObject> m_objBubbleEffect;
    int m_checkCount = 0;
    bool m_isDisplayTips = false;
    bool m_isCardEnding = false;
    double m_displayTipsTime = 0;
};

} // namespace Room
