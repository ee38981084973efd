#pragma once
#include "client/room/parts/RoomPart.h"

struct Item_t_animation_card;
namespace Dance {
class AnimationCard;
}
namespace ClientData {
struct RoomPlayerAniCardInfo;
}

namespace Room {

/// The action cards that participants play, alone or together, and the mounts and flights that two of them share.
class RoomCards : public RoomPart {
public:
    explicit RoomCards(RoomBase& room);
    ~RoomCards() override;

    void Listen() override;

    void PlayOnceAniCard(u32 cardId, u32 roleID);
    /// Shows the cards that were being played before the local player came.
    void ShowRunning();
    /// Returns whom a participant has asked to his card, or null.
    RoomPlayer* CardPartnerOf(u32 roleId) const;
    /// Ends the card or the ride that binds another participant to one who leaves.
    void PartFromOthers(RoomPlayer& leaver);

private:
    Dance::AnimationCard& CardOf(u32 cardId);
    void PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StartCard(const RoomPlayerAniCardInfo& use, bool isReplay);
    void StartActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay);
    void StartMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay);
    void GetAniCardInvite(u32 cardId, u32 askerId);
    void PlayerStopAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StopActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver);
    void StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver);
    bool DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver);

    std::map<u32, Own<Dance::AnimationCard>> m_animationCards;
};

} // namespace Room
