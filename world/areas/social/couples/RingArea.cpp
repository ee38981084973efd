/*
 * Manages each player's RingBox, a list of row indexes of t_marry_ring in which a ring with its
 * stars is one row. A level-up replaces an index by the one after it, and the worn index has to
 * follow. The effect is kept with the couple, not in the box, and needs the stars of both. Changes
 * of ring and effect go to the player's room, changes of stars to the partner.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"

namespace World {

/// Wedding rings: their stars, and what the couple wears.
class RingArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Ring_Equip, GameMsg_C2S_Ring_LevelUp, GameMsg_C2S_Ring_EquipEffect, GameMsg_C2S_Ring_KeepLevel>(this);
    }

    GameMsg_S2C_Ring_EquipRes On(Player& player, const GameMsg_C2S_Ring_Equip& request)
    {
        RingBox& box = MarriedBox(player);
        // An id of 0 takes the ring off, so it needs no owner.
        Require(request.m_nRingID == 0 || Owns(box, request.m_nRingID));
        box.m_worn = request.m_nRingID;
        GameMsg_S2C_UpdateEquipedRing news;
        news.m_nRoleID = player.Id();
        news.m_nRingID = box.m_worn;
        if (GameRoom* room = Get<Rooms>().Of(player))
            room->Send(news);
        return {};
    }

    GameMsg_S2C_Ring_LevelUpRes On(Player& player, const GameMsg_C2S_Ring_LevelUp& request)
    {
        const Config_t_marry_ring& table = Table<Config_t_marry_ring>();
        RingBox& box = MarriedBox(player);
        const Row<Item_t_marry_ring> ring = table.GetConfig(request.m_nRingID);
        const Row<Item_t_marry_ring> next = table.GetConfig(request.m_nRingID + 1);
        // The next star is the next index, as long as it belongs to the same ring. If row 5 is the
        // last of its ring, index 6 either has no row or names another ring, and the request is
        // refused.
        Require(Owns(box, request.m_nRingID) && next && next->f_RingID == ring->f_RingID);
        const std::vector<RewardItemElem> materials = TableText::ParseRewardItems(next->f_MaterialOfEnhance);
        // Tested before the materials are taken, so that a player short of gold doesn't lose them.
        Require(player.Count(eConsumeItemType::Gold) >= next->f_GoldOfEnhance, kNotEnoughGold);
        player.Take(materials);
        player.Pay(eConsumeItemType::Gold, next->f_GoldOfEnhance);
        // The new index takes the place of the old one. The order of the list must last, because
        // KeepLevel reads its price from the last ring.
        std::ranges::replace(box.m_owned, ring->f_IndexID, next->f_IndexID);
        if (box.m_worn == ring->f_IndexID)
            box.m_worn = next->f_IndexID;
        // A ring is complete when no row follows its new index. If its rows ran from 11 to 15 and
        // those of the next from 21, reaching 15 would add 21.
        if (!table.GetConfig(next->f_IndexID + 1))
            OpenNextRing(box, next->f_RingID + 1);
        TellStars(player);
        return {};
    }

    GameMsg_S2C_Ring_EquipEffectRes On(Player& player, const GameMsg_C2S_Ring_EquipEffect& request)
    {
        // Called for its test alone: it refuses the unmarried, and the partner below is used
        // without a check.
        MarriedBox(player);
        Player& partner = *Get<Couples>().PartnerOf(player);
        const Row<Item_t_marry_ring_effect> effect = Table<Config_t_marry_ring_effect>().GetConfig(request.m_nEffectID);
        const u32 stars = Get<Couples>().StarsOf(player) + Get<Couples>().StarsOf(partner);
        Require(request.m_nEffectID == 0 || (effect && stars >= effect->f_RequirementsForActivation));
        // Kept once for both, so either partner's choice replaces the other's. An effect of 0
        // removes it and needs no stars.
        Get<Couples>().Of(player)->m_ringEffect = request.m_nEffectID;
        GameMsg_S2C_Ring_NotifyEquipEffect news;
        news.m_nEffectID = request.m_nEffectID;
        partner.Send(news);
        GameMsg_S2C_UpdateEquipedRingEffect seen;
        seen.m_nRoleID = player.Id();
        seen.m_nRingEffectID = request.m_nEffectID;
        if (GameRoom* room = Get<Rooms>().Of(player))
            room->Send(seen);
        GameMsg_S2C_Ring_EquipEffectRes reply;
        reply.effectId = request.m_nEffectID;
        return reply;
    }

    /// After a divorce, the player pays for the stars or begins anew.
    GameMsg_S2C_Ring_KeepLevelRes On(Player& player, const GameMsg_C2S_Ring_KeepLevel& request)
    {
        // MarriedBox would refuse here, as the player is divorced.
        RingBox& box = player.State<RingBox>();
        // A divorce time other than 0 means that the choice is still open. It is cleared below, so
        // a second request is refused and nobody pays twice.
        Require(box.m_divorceTime != 0 && !box.m_owned.empty(), kAlreadyDone);
        // The price comes from the ring added last, at the star it has now. Declining leaves the
        // first row of the table as the single ring.
        if (request.m_bKeepLevel)
            player.Pay(eConsumeItemType::Gem, Table<Config_t_marry_ring>().GetConfig(box.m_owned.back())->f_GemOfMaintain);
        else
            box.m_owned = {Table<Config_t_marry_ring>().FirstRow()->f_IndexID};
        TellStars(player);
        box.m_divorceTime = 0;
        box.m_formerPartnerId = 0;
        box.m_formerPartner.clear();
        box.m_hasAskedForDivorce = false;
        return {};
    }

private:
    RingBox& MarriedBox(Player& player) const
    {
        const Couple* couple = Get<Couples>().Of(player);
        Require(couple && couple->IsMarried());
        return player.State<RingBox>();
    }

    /// The partner's effects need the stars of both.
    void TellStars(Player& player) const
    {
        // Call this after the box has changed, since the stars are counted here. Without a partner
        // nothing is sent.
        GameMsg_S2C_Ring_NotifyStarChange news;
        news.m_nCoupleRingStar = static_cast<u16>(Get<Couples>().StarsOf(player));
        if (Player* partner = Get<Couples>().PartnerOf(player))
            partner->Send(news);
    }

    static bool Owns(const RingBox& box, u16 index) { return std::ranges::count(box.m_owned, index) > 0; }

    void OpenNextRing(RingBox& box, u32 ringId) const
    {
        // Takes the first row of the ring in the table's order, so its lowest star must stand
        // first. After the last ring nothing is found and the box stays as it is.
        for (const Item_t_marry_ring& row : Table<Config_t_marry_ring>().Array)
            if (row.f_RingID == ringId) {
                box.m_owned.push_back(row.f_IndexID);
                return;
            }
    }
};
AREA(RingArea)

} // namespace World
