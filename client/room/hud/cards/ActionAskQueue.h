#pragma once
#include <deque>

#include "client/room/model/RoomPlayerData.h"

namespace Modules::UI {

/// Other players' invitations to a joint action. It asks about the oldest in a box, and declines it after ten seconds.
class ActionAskQueue : public Owner {
public:
    static constexpr float timeDue = 10;

    /// If set, it decides whether the local player and that inviter can act together now.
    std::function<bool(u32 inviter)> m_canAct;
    /// If set, it may turn an invitation down that the player has just accepted. It tells the player why.
    std::function<bool()> m_mustDecline;

    void Add(Row<Item_t_animation_card> config, u32 inviteRoleId);
    void Update();

private:
    void ShowAskPanel();
    void Accept();
    void CancelHandle();

    std::deque<ActionAskTipStruct> m_askQueue;
    Lifetime m_asking; // It ends with the question about the head of the queue.
    float m_currDue = 0;
};

} // namespace Modules::UI
