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

/// The action cards that participants play, alone or together, and the mounts and flights that two of them share. The server's
/// record of a card begins and ends an occupation, and the avatars follow that. If something else ends the occupation, the server
/// hears of it.
class RoomCards : public RoomPart {
public:
    explicit RoomCards(RoomBase& room);
    ~RoomCards() override;

    void Listen() override;
    void Update() override;

    void PlayOnceAniCard(u32 cardId, u32 roleID);
    /// Shows the cards that have begun before the participant was here, or before anybody was.
    void ShowRunning(const RoomPlayer* newcomer = nullptr);
    /// Returns whom a participant has asked to his card, or null.
    RoomPlayer* CardPartnerOf(u32 roleId) const;
    /// Whether a card lets the role ride, alone or with somebody else.
    static bool HasMount(u32 roleId);
    /// Asks the server to end this card, until it no longer keeps the local player in it.
    void TellEndOf(const ClientData::RoomPlayerAniCardInfo& use);
    /// Ends the flight or the ride that binds another participant to one who leaves.
    void PartFromOthers(const RoomPlayer& leaver);

private:
    Dance::AnimationCard& CardOf(u32 cardId);
    void PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StartCard(const RoomPlayerAniCardInfo& use);
    void StartActionCard(const RoomPlayerAniCardInfo& use, RoomPlayer& asker, RoomPlayer* receiver);
    void StartMountCard(const RoomPlayerAniCardInfo& use, RoomPlayer& asker, RoomPlayer* receiver);
    void EndInWater(const RoomPlayerAniCardInfo& use, const RoomPlayer* local);
    void StartBabyCard(const RoomPlayerAniCardInfo& use, RoomPlayer& carrier);
    void Begin(Activity activity, const RoomPlayerAniCardInfo& use, RoomPlayer& leader, RoomPlayer* partner, Callback<> stop);
    void GetAniCardInvite(u32 cardId, u32 askerId);
    void PlayerStopAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StopActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver);
    void StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver);
    void GetOff(RoomPlayer& passenger);
    bool DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver);

    std::map<u32, Own<Dance::AnimationCard>> m_animationCards;
};

} // namespace Room
