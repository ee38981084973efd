/*
 * Keeps a list of the couples in the room and shows each one's ring effect midway between the two
 * while they are near each other. Players who are placed, or whose ring effect changes, are
 * matched by the pair id in their records; whoever leaves takes the entry out again. LateUpdate
 * measures the distances, so the list must hold only players who are still there. Taking off a
 * ring touches only the plates.
 */
#include "client/config/social/CoupleTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/parts/RoomPart.h"
#include "client/room/scene/RoomBase.h"

namespace Room {

/// The rings on the name plates, and the glow between two partners who stand close together.
class RoomRings : public RoomPart {
public:
    using RoomPart::RoomPart;

    void Listen() override
    {
        using ClientData::RoomEvents;
        Messenger::AddListener(RoomEvents::str_UpdateEquipedRingEffect, {this, &RoomRings::UpdateEquipedRingEffect});
        Messenger::AddListener(RoomEvents::str_UpdateEquipedRing, {this, &RoomRings::UpdateEquipedRing});
        Messenger::AddListener(MessengerEventDef::RefreshRoomRing, {this, &RoomRings::RefreshRoomRingCallback});
    }

    void OnPlaced(RoomPlayer& newcomer) override { PairUp(newcomer); }
    void OnLeaving(RoomPlayer& leaver) override { Unpair(leaver.roleId); }

    void LateUpdate() override
    {
        for (AllCoupleInfo& couple : m_couplePlayer)
            CountPartnerDis(couple);
    }

private:
    struct AllCoupleInfo {
        Ref<RoomPlayer> role1, role2;
        Own<EffectSlot> m_effect;
        // The effect last asked for while the two stood close; 0 until then.
        u32 effectId = 0;

        bool IsCouple(u32 roleId) const { return role1->roleId == roleId || role2->roleId == roleId; }
    };

    void PairUp(RoomPlayer& newcomer)
    {
        const u32 pairId = newcomer.roomPlayer->m_nCouplePairID;
        for (const Ref<RoomPlayer>& partner : m_room.Participants()) {
            // Pair id 0 means no partner; without this test a newcomer who has none would match
            // others who have none.
            if (pairId == 0 || partner.Get() == &newcomer || partner->roomPlayer->m_nCouplePairID != pairId)
                continue;
            // The second partner's ring effect is the one that shows, and the local player is always the second.
            RoomPlayer* second = partner->IsLocal() ? partner.Get() : &newcomer;
            m_couplePlayer.push_back({second == &newcomer ? partner.Get() : &newcomer, second, New<EffectSlot>()});
            return;
        }
    }

    // Goes by either partner. CountPartnerDis follows both references unchecked, so an entry must
    // not outlive one of them.
    void Unpair(u32 roleId)
    {
        std::erase_if(m_couplePlayer, [&](const AllCoupleInfo& couple) { return couple.IsCouple(roleId); });
    }

    void CountPartnerDis(AllCoupleInfo& couple)
    {
        constexpr float CoupleDis = 1.5f;
        const u32 effectId = couple.role2->roomPlayer->m_nRingEffectID;
        const Vec3 one = couple.role1->Body().Position(), other = couple.role2->Body().Position();
        const bool isClose = glm::distance(one, other) < CoupleDis;
        // The exchange runs only when they are close, so a new effect is loaded at the next
        // approach. With effect 7, the first approach swaps 0 for 7 and loads it; parting and
        // meeting again finds 7 and merely switches the loaded one on.
        if (isClose && std::exchange(couple.effectId, effectId) != effectId) {
            couple.m_effect->Clear();
            if (const Row<Item_t_marry_ring_effect> row = Config_t_marry_ring_effect::Singleton().GetConfig(effectId))
                couple.m_effect->Show(EffectAssetHelp::Subfolder_UI_Ring, row->f_EffectResource, m_room.RoomRoot());
        }
        if (SceneObject* effect = couple.m_effect->Shown()) {
            effect->SetActive(isClose);
            effect->SetPosition((one + other) * 0.5f);
        }
    }

    void UpdateEquipedRingEffect(u32 roleId, u32 effectId)
    {
        // The old entry goes first, or PairUp would list the couple twice. The id here only tells
        // whether there is an effect; the one shown comes from the record.
        Unpair(roleId);
        if (RoomPlayer* wearer = m_room.GetRoomPlayer(roleId); wearer && effectId != 0)
            PairUp(*wearer);
    }

    /// A ring that is put on shows when the plate is made next.
    void UpdateEquipedRing(u32 roleId, u32 ringId)
    {
        if (ringId != 0)
            return;
        // The local player's own plate is left to RefreshRoomRingCallback, unless he is in a
        // couple below.
        if (RoomPlayer* wearer = m_room.GetRoomPlayer(roleId); wearer && !wearer->IsLocal())
            TakeOff(*wearer);
        for (const AllCoupleInfo& couple : m_couplePlayer)
            if (couple.IsCouple(roleId))
                for (const Ref<RoomPlayer>& partner : {couple.role1, couple.role2})
                    TakeOff(*partner);
    }

    void RefreshRoomRingCallback()
    {
        if (m_room.LocalPlayer())
            TakeOff(*m_room.LocalPlayer());
    }

    void TakeOff(RoomPlayer& wearer) const { wearer.ShowTopUI(0, m_room.IsWaitRoom()); }

    std::vector<AllCoupleInfo> m_couplePlayer;
};
ROOM_PART(RoomRings)

} // namespace Room
