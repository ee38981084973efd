/*
 * Turns items in a player's bag into something else: a card, spirits, a contribution to the group,
 * a title, the contents of a pack or the yield of taking items apart. A request to use an item
 * passes RowOf, which checks the stack and the count, then the kinds of gene; what matches none of
 * them must have a row among the gifts. Packs that open only after a wait are noted on entering
 * and while the world steps, and the handler reads the same notes. Taking items apart asks for the
 * code in Guard.
 */
#include <set>

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "world/Area.h"
#include "world/DemoWorld.h"
#include "world/areas/items/bag/Guard.h"
#include "world/areas/pets/spirits/Spirits.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/progress/honours/HonourArea.h"
#include "world/areas/social/groups/Groups.h"
#include "world/core/Inventory.h"

namespace World {

/// Opens gift packs, uses beautify cards and decomposes items.
class BagArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_Item_Use, GameMsg_C2S_Item_Decompose, MSG_C2S_Item_DecomposeCode>(this); }

    /// A rich player also owns some clothes twice, half of them for a limited time, so that there is something to decompose.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        constexpr i32 kWeek = 7 * kDay, kSpares = 8;
        // A copy, because Give can change m_stacks while the loop runs over it.
        const std::vector<Item> stacks = player.State<Inventory>().m_stacks;
        // Only loose stacks that can be decomposed count in seen, and every third of them is
        // doubled until eight have been. Odd spares get a limit of 1 * kWeek, even ones 0 * kWeek,
        // which is none.
        i32 seen = 0, given = 0;
        for (const Item& stack : stacks)
            if (Table<Config_t_item>().GetConfig(stack.m_nType)->f_Decompose == 1 && !stack.m_bEquiped && ++seen % 3 == 0 &&
                given < kSpares)
                player.Give(stack.m_nType, 1, ++given % 2 * kWeek);
    }

    void OnEnter(Player& player) override
    {
        MSG_S2C_Item_SyncDecomposeCode sync;
        sync.m_strCurCode = player.State<Guard>().m_code;
        player.Send(sync);

        // The result is ignored: a client that has just entered needs the list even if nothing new
        // was noted.
        NoteWaitingPacks(player);
        SendWaitingPacks(player);
    }

    /// Packs come in many ways, so they are looked at once a second.
    void Step() override
    {
        if (Time() < m_nextLook)
            return;
        m_nextLook = Time() + 1;
        EachPerson([this](Player& player) {
            if (NoteWaitingPacks(player))
                SendWaitingPacks(player);
        });
    }

    GameMsg_S2C_Item_UseRes On(Player& player, const GameMsg_C2S_Item_Use& request)
    {
        const Item_t_item& item = RowOf(player, request.m_nSingleID, request.m_nCount);
        // One card is used up per request, whatever the count. UnlockCard runs before the take, so
        // a player who already has the card keeps the item.
        if (const GeneData gene = GeneData::Parse(item.f_Gene); gene.geneId == static_cast<i32>(EGeneID::AddBeautify)) {
            UnlockCard(player, static_cast<u16>(gene.gene2rdType));
            player.TakeFromStack(request.m_nSingleID, 1);
            return {};
        }
        if (const GeneData gene = GeneData::Parse(item.f_Gene); gene.geneId == static_cast<i32>(EGeneID::SpiritId)) {
            player.TakeFromStack(request.m_nSingleID, request.m_nCount);
            // Each item brings a spirit of its own, and a perAddExp of 0 counts as 1.
            for (u32 i = 0; i < request.m_nCount; ++i)
                Get<Spirits>().Add(player, static_cast<u32>(gene.gene2rdType), static_cast<u16>(std::max(gene.perAddExp, 1)));
            return {};
        }
        if (const GeneData gene = GeneData::Parse(item.f_Gene); gene.geneId == static_cast<i32>(EGeneID::DanceGroupBuildItem)) {
            DanceGroups& groups = Get<DanceGroups>();
            // Comes before the take, so that a player without a group does not lose the items.
            DanceGroup& group = groups.RequireGroup(player);
            player.TakeFromStack(request.m_nSingleID, request.m_nCount);
            groups.ContributeItem(group, player, static_cast<EDanceGroupFacilityType>(gene.gene2rdType),
                static_cast<u32>(gene.perAddExp) * request.m_nCount);
            return {};
        }
        if (const GeneData gene = GeneData::Parse(item.f_Gene); gene.geneId == static_cast<i32>(EGeneID::Title)) {
            Get<HonourArea>().GiveTitle(player, static_cast<u32>(gene.gene2rdType));
            player.TakeFromStack(request.m_nSingleID, 1);
            return {};
        }
        const Row<Item_t_gift> gift = Table<Config_t_gift>().GetConfig(item.f_ItemID);
        Require(bool(gift));
        // Each of these checks binds only the packs of its own limit type and lets the others
        // through.
        Require(gift->f_LimitType != kFromLevel || player.Level() >= gift->f_LimitValue, kLevelTooLow);
        Require(gift->f_LimitType != kFromVipLevel || player.Info().m_nVipLev >= gift->f_LimitValue);
        // Null for a stack that has not been noted yet; a pack that has to wait is then refused.
        // One noted at 10000 with a limit of 3600 opens from 13600 on.
        const u32* firstSeen = player.State<WaitingPacks>().m_firstSeen.Find(request.m_nSingleID);
        Require(gift->f_LimitType != kFromAge || (firstSeen && Now() - *firstSeen >= gift->f_LimitValue));
        Require(gift->f_LimitType != kFromMoment || Now() >= gift->f_LimitValue);

        GameMsg_S2C_Item_OpenGiftRes opened;
        // The contents of all packs are gathered before the stack is touched, so a refused choice
        // costs nothing. The growing list goes back into AddContents, so that a later pack takes
        // account of clothes drawn from an earlier one.
        for (u32 i = 0; i < request.m_nCount; ++i)
            AddContents(*gift, player, request.m_nOptional, opened.m_listItems);
        player.TakeFromStack(request.m_nSingleID, request.m_nCount);
        player.Give(opened.m_listItems);
        player.Send(opened);
        return {};
    }

    GameMsg_S2C_Item_DecomposeRes On(Player& player, const GameMsg_C2S_Item_Decompose& request)
    {
        Require(request.m_strCode == player.State<Guard>().m_code);
        std::vector<RewardItemElem> costs, yield;
        // This pass only checks and adds up. Nothing is taken until all stacks have passed, so one
        // bad stack refuses the whole request.
        for (const auto& [stack, count] : request.m_mapItems) {
            const Item_t_item& row = RowOf(player, stack, count);
            const Item& held = *player.State<Inventory>().Find(stack);
            Require(row.f_Decompose == 1 && !held.m_bEquiped);
            if (held.m_nExpiredTime != 0) { // An item with a time limit costs nothing and yields one coin.
                yield.push_back({Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::Gold), count, 0});
                continue;
            }
            // The lists are added once per item: a material list of two entries and a count of 3
            // put six entries into costs.
            for (u32 i = 0; i < count; ++i) {
                TableText::ParseRewardItems(row.f_DecomposeMaterial, costs);
                TableText::ParseRewardItems(row.f_DecomposeProductID, yield);
            }
        }
        player.Take(costs);
        for (const auto& [stack, count] : request.m_mapItems)
            player.TakeFromStack(stack, count);
        player.Give(yield);
        return {};
    }

    MSG_S2C_Item_DecomposeCodeRes On(Player& player, const MSG_C2S_Item_DecomposeCode& request)
    {
        Require(request.m_strOldCode == player.State<Guard>().m_code);
        MSG_S2C_Item_DecomposeCodeRes reply;
        reply.m_strNewCode = player.State<Guard>().m_code = request.m_strNewCode;
        return reply;
    }

private:
    static constexpr u16 kFromLevel = 2, kFromVipLevel = 3, kFromAge = 5, kFromMoment = 6; // Values of f_LimitType.

    /// When the packs that open only after some time have come.
    struct WaitingPacks {
        // By stack id. It is named in FIELDS and so is saved, unlike Guard: a pack does not begin
        // its wait anew with the world.
        OrderedMap<i64, u32> m_firstSeen;
        FIELDS(m_firstSeen)
    };

    /// Returns whether there are new ones.
    bool NoteWaitingPacks(Player& player)
    {
        // An entry is made once and never moved, so the wait runs from the first sight of the
        // stack. As entries are only added here, a changed size is enough to tell of new ones.
        OrderedMap<i64, u32>& firstSeen = player.State<WaitingPacks>().m_firstSeen;
        const std::size_t before = firstSeen.size();
        for (const Item& stack : player.State<Inventory>().m_stacks)
            if (const Row<Item_t_gift> gift = Table<Config_t_gift>().GetConfig(stack.m_nType);
                gift && gift->f_LimitType == kFromAge && !firstSeen.Contains(stack.m_nID))
                firstSeen.Set(stack.m_nID, static_cast<u32>(Now()));
        return firstSeen.size() != before;
    }

    void SendWaitingPacks(Player& player)
    {
        GameMsg_S2C_Item_SyncGiftOpenLimit limits;
        // Notes of stacks that have left the bag stay in the map and are passed over here.
        for (const auto& [stack, time] : player.State<WaitingPacks>().m_firstSeen)
            if (player.State<Inventory>().Find(stack))
                limits.m_mapGiftOpenLimit.Set(stack, GiftOpenLimit{static_cast<u64>(stack), time});
        player.Send(limits);
    }

    const Item_t_item& RowOf(Player& player, i64 stack, u32 count) const
    {
        const Item* item = player.State<Inventory>().Find(stack);
        // Callers loop and multiply by the count, relying on it to lie between 1 and what the
        // stack holds.
        Require(item && count >= 1 && item->m_nCount >= count, kNotEnoughItems);
        return *Table<Config_t_item>().GetConfig(item->m_nType);
    }

    void UnlockCard(Player& player, u16 id)
    {
        const Row<Item_t_beautify_card> card = Table<Config_t_beautify_card>().GetConfig(id);
        Require(bool(card));
        MSG_S2C_NotifyUnlockBeautify notice;
        notice.type = static_cast<EBeautifySetting>(Config_t_beautify_card::GetType(card));
        notice.id = id;
        BeautifyInfo& cards = player.State<Profile>().m_cards;
        Require(std::ranges::count(cards.m_unlockedDic[notice.type], id) == 0, kAlreadyDone);
        // A part is of no use to whoever has the card that it is merged into.
        Require(std::ranges::count(cards.m_unlockedDic[EBeautifySetting::CardMerge], card->f_Exchange) == 0, kAlreadyDone);
        cards.AddUnlockItem(notice.type, id);
        player.Send(notice);
    }

    /// Draws by the table's weights. Clothes that the player has for good come again only when nothing else is left.
    RewardItemElem Draw(const Item_t_drop& drop, Player& player, const std::vector<RewardItemElem>& drawn, bool areOddsRaised)
    {
        // What the player has for good, from the bag and from the packs opened earlier in this
        // request. Items with a time limit do not count.
        std::set<u32> held;
        for (const Item& stack : player.State<Inventory>().m_stacks)
            if (stack.m_nExpiredTime == 0)
                held.insert(stack.m_nType);
        for (const RewardItemElem& reward : drawn)
            if (reward.m_nMatune <= 0)
                held.insert(reward.m_nItemID);

        const std::vector<RewardItemElem> rewards = TableText::ParseRewardItems(drop.f_ItemId);
        const std::vector<u32> weights = TableText::ParseUIntArray(drop.f_RewardWeight);
        // Weights of 10, 30 and 60 with the third piece of clothing already held become 10, 30 and
        // 0. Rewards with another f_Type1 than 0 keep their weight however many are held.
        std::vector<u32> ofMissing = weights;
        for (std::size_t i = 0; i < std::min(rewards.size(), weights.size()); ++i)
            if (rewards[i].m_nMatune <= 0 && held.contains(rewards[i].m_nItemID) &&
                Table<Config_t_item>().GetConfig(rewards[i].m_nItemID)->f_Type1 == 0)
                ofMissing[i] = 0;
        // Once all weights are 0 the table's own are used again, so that there is still something
        // to draw.
        const std::vector<u32>& lots = std::ranges::any_of(ofMissing, std::identity()) ? ofMissing : weights;
        // Raised odds mean a second roll, of which the smaller weight wins. Between 10 and 30, the
        // 10 then comes up in 7 of 16 cases instead of 4. Otherwise both places are the same.
        const auto place = RollByWeight(lots), other = areOddsRaised ? RollByWeight(lots) : place;
        return rewards.at(lots[other] < lots[place] ? other : place); // The rarer one of two.
    }

    /// A selectable pack gives the chosen one of its rewards. The others give all of theirs, and of each of their drops
    /// everything (a plain pack) or one entry (a random pack).
    void AddContents(const Item_t_gift& gift, Player& player, u8 choice, std::vector<RewardItemElem>& contents)
    {
        const Sex_Type sex = player.Sex();
        const auto type = static_cast<ItemGift_Type>(gift.f_Type);
        const auto rewards = TableText::ParseRewardItems(sex == Sex_Type::Boy ? gift.f_RewardMaleItem : gift.f_RewardFemaleItem);
        if (type == ItemGift_Type::Gift_Selectable) {
            // The choice counts from 0 and must lie within the list for the player's sex.
            Require(choice < rewards.size());
            return AddReward(contents, rewards[choice]);
        }
        std::vector<RewardItemElem> found;
        for (const u32 id : sex == Sex_Type::Boy ? gift.DropMaleIds() : gift.DropFemaleId()) {
            const Item_t_drop& drop = *Table<Config_t_drop>().GetConfig(id);
            if (type == ItemGift_Type::Gift_Random)
                found.push_back(Draw(drop, player, contents, gift.IsInUpProbabilityTime(GetWorld().DateNow())));
            else
                std::ranges::copy(TableText::ParseRewardItems(drop.f_ItemId), std::back_inserter(found));
        }
        found.insert(found.end(), rewards.begin(), rewards.end());
        for (const RewardItemElem& reward : found) // Twenty packs tell of twenty boots in one line.
            AddReward(contents, reward);
    }

    // When Step looks next, for all players together. Starting at 0, it lets the first step look
    // at once.
    double m_nextLook = 0;
};
AREA(BagArea)

} // namespace World
