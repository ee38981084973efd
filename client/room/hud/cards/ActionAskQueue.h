#pragma once
#include "client/role/room/RoomPlayerData.h"

namespace Modules::UI {

/// Other players' invitations to a joint action. It asks about one at a time in a box, and declines it after ten seconds.
class ActionAskQueue : public Owner {
public:
    static constexpr float timeDue = 10;

    /// If set, it decides whether the local player and that inviter can act together now.
    std::function<bool(u32 inviter)> m_canAct;
    /// If set, it may turn an invitation down that the player has just accepted. It tells the player why.
    std::function<bool()> m_mustDecline;

    void Add(Row<Item_t_animation_card> config, u32 inviteRoleId);

private:
    bool CanAct(u32 inviter) const { return !m_canAct || m_canAct(inviter); }
    void ShowAskPanel(const ActionAskTipStruct& ask);
    void Accept();
    void CancelHandle();
    void Answer(bool isAccepted);

    std::optional<ActionAskTipStruct> m_asked;
    Lifetime m_asking; // It ends with the question.
    Lifetime m_others; // Those that wait. One acceptance ends them all.
};

} // namespace Modules::UI
