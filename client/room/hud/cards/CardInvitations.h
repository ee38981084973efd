#pragma once
#include <deque>

#include "client/room/model/RoomPlayerData.h"

namespace Modules::UI {

/// Asks the local player about invitations to actions for two, one after the other, and refuses those that wait too long.
/// The window of a room owns it, and calls Step every frame.
class CardInvitations : public Owner {
public:
    void Add(Row<Item_t_animation_card> card, u32 inviter);
    void Step();

private:
    void ShowAskPanel();
    void Accept();
    void Refuse();

    std::deque<ActionAskTipStruct> askQueue;
    float currDue = 0; // The seconds that are left to answer the first invitation.
    bool m_isAsking = false; // The message box shows an invitation.
};

} // namespace Modules::UI
