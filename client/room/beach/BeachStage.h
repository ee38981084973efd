#pragma once
#include "client/core/Core.h"
#include "engine/scene/Collider.h"

namespace Dance {
class RoomDancerController;
}

namespace Room {

class RoomBase;

/// The beach's dance stage. A player who takes one of its positions dances by himself, song after song, until he stops.
class BeachStage : public Owner {
public:
    explicit BeachStage(RoomBase& room);
    ~BeachStage() override;

    /// Puts those who dance already on their positions, and follows the world tour from now on.
    void Begin(const SceneObject& stage);
    void Update();
    void Dispose();

    Dance::RoomDancerController& Dancers() const { return *dancerCtrl; }
    bool IsDancer(u32 roleId) const;
    void RemoveDancer(u32 roleId);

private:
    SceneObject* PositionAt(u8 pos) const; // It returns null for a position that the stage lacks.
    void GoToRoomDancePos(u8 pos);
    void DancerCtrlAddPlayer(u32 roleId, u8 pos);
    void OnBeginRoomDance(u8 pos, bool isByItself);
    void OnEndRoomDance(u32 roleId, u8 pos);
    void SelfBeginOnHook();
    void OnDanceMusicComplete();

    RoomBase& m_room;
    Own<Dance::RoomDancerController> dancerCtrl;
    Ref<SceneObject> dancePosRoot;
    std::optional<Bounds> danceArea;
    bool isInDancingArea = false;
    bool isOnHook = false;
    int checkTimer = 0;
};

} // namespace Room
