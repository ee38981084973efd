/*
 * Pays out the collection handbook: a reward for an entry whose pieces are owned, a badge on top
 * of it, an award for finishing enough of a set of entries, and goods exchanged for material. What
 * has been paid is kept in Claims, which is how a second claim is refused. CollectorOf joins those
 * claims with a look into the bag, the spirits and the nursery, and progress is judged from that.
 * An entry's reward has to be claimed before its badge, while awards look only at progress and
 * start afresh with a new period.
 */
#include "client/pets/babies/views/ChildSex.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/protocol/items/ItemMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/areas/pets/spirits/Spirits.h"

namespace World {

/// Gives the rewards of the collection handbook and runs its shop.
class HandbookArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Item_GetFinishHandbookReward, GameMsg_C2S_Item_GetHandBookAdditional,
            GameMsg_C2S_Item_GetHandBookActivityReward, GameMsg_C2S_Item_HandBookMallExchange>(this);
    }

    void Prepare(Player& player, Preset preset) override
    {
        constexpr u32 kPaperWings = 30;
        if (preset == Preset::Rich)
            player.State<Claims>().m_entries = {kPaperWings};
    }

    void SendDay(Player& player) override
    {
        const Claims& claims = player.State<Claims>();
        GameMsg_S2C_Item_SyncFinishHandbook sync;
        sync.m_HandbookIdList = claims.m_entries;
        sync.m_GotAdditionalList = claims.m_badges;
        // Going through AwardsOf instead of claims.m_activities lets the awards of a past period
        // be dropped first.
        for (const u32 activity : AwardsOf(player))
            sync.m_ActivityIdRewardTimeDict.Set(static_cast<u8>(activity), 1);
        sync.m_nEndTime = static_cast<u32>(GetWorld().EndOfOffer(kActivityDays));
        player.Send(sync);
    }

    GameMsg_S2C_Item_GetFinishHandbookRewardRes On(Player& player, const GameMsg_C2S_Item_GetFinishHandbookReward& request)
    {
        const Row<Item_t_Illustratedhandbook> entry = Table<Config_t_Illustratedhandbook>().GetConfig(request.m_nHandbookID);
        Require(bool(entry));
        // The same sex decides which pieces are looked at and which reward is given, so it is
        // worked out once. It can depend on the player's babies.
        const Sex_Type sex = SexFor(player, *entry);
        const Collection::Collector collector = CollectorOf(player, sex);
        // Asked first, so that a repeated claim is answered as already done and not as a lack of
        // items.
        Require(!collector.HasClaimed(*entry), kAlreadyDone);
        Require(collector.CanClaim(*entry), kNotEnoughItems);
        player.State<Claims>().m_entries.push_back(request.m_nHandbookID);
        player.Give(sex == Sex_Type::Boy ? entry->f_RewardMale : entry->f_RewardFemale);
        return {};
    }

    GameMsg_S2C_Item_GetHandBookAdditionalRes On(Player& player, const GameMsg_C2S_Item_GetHandBookAdditional& request)
    {
        const Row<Item_t_Illustratedhandbook> entry = Table<Config_t_Illustratedhandbook>().GetConfig(request.m_nHandBookID);
        Require(entry && CollectorOf(player, player.Sex()).HasClaimed(*entry), kNotEnoughItems); // The coins come first.
        Claim(player.State<Claims>().m_badges, request.m_nHandBookID);
        player.Give(entry->f_ConstellationBadge);
        return {};
    }

    GameMsg_S2C_Item_GetHandBookActivityRewardRes On(Player& player, const GameMsg_C2S_Item_GetHandBookActivityReward& request)
    {
        const auto activity = Table<Config_t_Illustratedhandbook_activity>().GetConfig(request.m_nHandBookActivityId);
        Require(bool(activity));
        const std::vector<u32> wanted = TableText::ParseUIntArray(activity->f_ComposeHandBookID);
        // An entry counts as soon as its progress is complete, even if its own reward has not been
        // claimed. An id without a row counts as incomplete.
        const auto isComplete = [&, collector = CollectorOf(player, player.Sex())](u32 id) {
            const Row<Item_t_Illustratedhandbook> entry = collector.m_book.GetConfig(id);
            return entry && collector.ProgressOf(*entry).IsComplete();
        };
        // With five ids listed and f_Conditions at 3, any three complete entries are enough.
        Require(static_cast<u32>(std::ranges::count_if(wanted, isComplete)) >= activity->f_Conditions, kNotEnoughItems);
        Claim(AwardsOf(player), request.m_nHandBookActivityId);
        player.Give(player.Sex() == Sex_Type::Boy ? activity->f_MaleActivityReward : activity->f_FemaleActivityReward);
        return {};
    }

    GameMsg_S2C_Item_HandBookMallExchangeRes On(Player& player, const GameMsg_C2S_Item_HandBookMallExchange& request)
    {
        const auto offer = Table<Config_t_Illustratedhandbook_Mall>().GetConfig(request.m_nExchangeId);
        Require(offer && request.m_nCount != 0);
        const RewardItemElem cost = TableText::ParseRewardItem(offer->f_MaterialItem),
                             goods = TableText::ParseRewardItem(offer->f_ItemID);
        // The widening to u64 comes before the product: 100000 pieces times 50000 would not fit
        // into 32 bits. The goods keep the time limit that the offer gives them.
        player.Take(cost.m_nItemID, u64(cost.m_nCount) * request.m_nCount);
        player.Give(goods.m_nItemID, u64(goods.m_nCount) * request.m_nCount, goods.m_nMatune);
        return {};
    }

private:
    static constexpr i64 kActivityDays = 7;

    struct Claims {
        std::vector<u32> m_entries, m_badges, m_activities;
        i64 m_period = 0; // The first day of the one in which the activities were claimed.
        FIELDS(m_entries, m_badges, m_activities, m_period)
    };

    /// The activities whose awards the player has claimed since the present period began.
    std::vector<u32>& AwardsOf(Player& player) const
    {
        Claims& claims = player.State<Claims>();
        // Rounds down to a multiple of seven: day 20003 leaves 4 over, so its period began on day
        // 19999.
        const i64 period = Today() - Today() % kActivityDays;
        // Even a mere look moves m_period on, so the activities must be reached through this
        // method and not directly. If the period was still 0, the claims are kept and counted to
        // the present one.
        const i64 before = std::exchange(claims.m_period, period);
        if (before != period && before != 0) // Earlier versions did not note it.
            claims.m_activities.clear();
        return claims.m_activities;
    }

    static void Claim(std::vector<u32>& claimed, u32 id)
    {
        Require(std::ranges::count(claimed, id) == 0, kAlreadyDone);
        claimed.push_back(id);
    }

    Sex_Type SexFor(const Player& player, const Item_t_Illustratedhandbook& entry) const
    {
        const BabyFamily* family = Get<Nursery>().Of(player);
        // Without a family there is no baby to go by, hence the empty value.
        return Collection::SexFor(entry, player.Sex(), family ? FirstSexOf(family->m_babies) : std::nullopt);
    }

    Collection::Collector CollectorOf(Player& player, Sex_Type sex) const
    {
        // Holds the player by reference, so a collector must not be kept beyond the request that
        // it was made for. Spirits, pieces for babies and all other pieces are each counted where
        // they are kept.
        const auto has = [this, &player](HandBookType type, u32 piece) {
            if (type == HandBookType::Spirit)
                return std::ranges::count(Spirits::Of(player), piece, &SpriteBase::m_nTypeID) != 0;
            return (Collection::IsForBabies(type) ? Get<Nursery>().CountPieces(player, piece) : player.Count(piece)) != 0;
        };
        return {sex, has, player.State<Claims>().m_entries, Table<Config_t_Illustratedhandbook>()};
    }
};
AREA(HandbookArea)

} // namespace World
