#pragma once
#include "client/role/room/RoomEvents.h"
#include "client/room/parts/RoomPart.h"
#include "engine/base/Task.h"

namespace Room {

class RoomBabyControl;

/// The babies that participants carry, and the view in which a child stands in for its parent.
class RoomBabies : public RoomPart {
public:
    explicit RoomBabies(RoomBase& room);
    ~RoomBabies() override;

    void Listen() override;
    void OnLeaving(RoomPlayer& leaver) override;
    bool OnTap(SceneObject& tapped) override;
    void Update() override;
    void LateUpdate() override;

    RoomBabyControl& Carried() const { return *m_BabyControl; }

private:
    void OnUpdateRoomBaby(u32 roleID, RoomEvents::eBabyUpdateState state);
    void RenewBaby(RoomPlayer& carrier);
    void OnChangeCarriedBabyView(u32 roleID, bool isUsing);
    Task<> AsyncChangeBabyView(u32 roleID, bool isUsing);

    const Own<RoomBabyControl> m_BabyControl;
};

} // namespace Room
