/*
 * Runs the wishing well: paid and free wishes for random items, and a small shop whose offers are
 * drawn at random. The state for both lies in the player's Well, which a new day replaces as a
 * whole; SendDay then draws new offers when it finds none. Wishes go through DrawMissing, which
 * repeats Draw to avoid clothes the player has already. Every action that changes the Well ends
 * with SendDay, so the client gets the new state before the reply is returned.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/WishTables.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/bag/ItemKinds.h"
#include "world/areas/progress/honours/HonourArea.h"

namespace World {

/// The wishing well. Each pool has a few free wishes a day, with a pause after each, and the exchange shop draws its offers anew
/// every day.
class WishingWellArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_WishingWellInfo, GameMsg_C2S_WishingWellRefreshExchangeItem, GameMsg_C2S_WishingWellExchangeItem,
            GameMsg_C2S_WishingWellCall>(this);
    }

    // This resets the free wishes, the wish counts, the offers and the paid refreshes together.
    // The empty offer list is the sign for SendDay to draw.
    void OnNewDay(Player& player) override { player.State<Well>() = {}; }

    void SendDay(Player& player) override
    {
        Well& well = player.State<Well>();
        // Offers are drawn when they are first needed, so anything that shows the shop has to pass
        // through here.
        if (well.m_offers.empty())
            DrawOffers(player);
        GameMsg_S2C_WishingWellInfo info;
        info.m_ExchangeData.m_RefreshTimes = well.m_refreshes;
        // The value beside each offer tells whether it has been taken since the last draw.
        for (const u32 offer : well.m_offers)
            info.m_ExchangeData.m_DicExchangeData.Set(offer, std::ranges::count(well.m_taken, offer) > 0);
        // The client knows a pool by its place in m_pools, which is the f_WishPoolType of the
        // themes that use it.
        for (u8 type = 0; const Pool& pool : well.m_pools) {
            info.m_WishRecord.Set(type, {type, pool.m_wishes, static_cast<u32>(pool.m_nextFree), pool.m_freeWishes, 0});
            ++type;
        }
        player.Send(info);
    }

    void On(Player& player, const GameMsg_C2S_WishingWellInfo&) { SendDay(player); }

    GameMsg_S2C_WishingWellRefreshExchangeItem On(Player& player, const GameMsg_C2S_WishingWellRefreshExchangeItem&)
    {
        Well& well = player.State<Well>();
        const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(player.State<CVIPUpdateInfo>().m_nLevel);
        // The VIP level sets how many refreshes a day are allowed.
        Require(vip && well.m_refreshes < vip->f_RefreshNumOfWishPoolExchange, kAlreadyDone);
        const Row<Item_t_sundry> row = Table<Config_t_sundry>().GetConfig(SundryType::WishingWellRefreshPrice);
        const std::vector<u32> prices = TableText::ParseUIntArray(row->f_Value);
        // The price depends on the refreshes already made, and the last price holds for all
        // further ones. With prices 10, 20 and 30 the fourth refresh takes index min(3, 2) = 2 and
        // costs 30. An empty list makes at() throw before anything is paid.
        player.Pay(row->f_CurrencyType, prices.at(std::min<std::size_t>(well.m_refreshes, prices.size() - 1)));
        // Count and offers change after the payment, so they stay as they were if Pay throws.
        ++well.m_refreshes;
        DrawOffers(player);
        SendDay(player);
        return {};
    }

    GameMsg_S2C_WishingWellExchangeItem On(Player& player, const GameMsg_C2S_WishingWellExchangeItem& request)
    {
        Well& well = player.State<Well>();
        // The id comes from the client, so it must be among the offers drawn for this player, not
        // just in the table.
        Require(std::ranges::count(well.m_offers, request.m_ExchangeID) > 0);
        Require(std::ranges::count(well.m_taken, request.m_ExchangeID) == 0, kAlreadyDone);
        const Item_t_wish_pool_exchange& offer = *Table<Config_t_wish_pool_exchange>().GetConfig(request.m_ExchangeID);
        player.Take(offer.MaterialItem().ItemID, static_cast<u64>(offer.MaterialItem().ItemCount));
        GameMsg_S2C_WishingWellExchangeItem reply;
        reply.m_ListItem = player.Give(offer.f_ItemID);
        // The offer is marked before SendDay, which would otherwise still show it as open. The
        // mark lasts until DrawOffers clears the list.
        well.m_taken.push_back(request.m_ExchangeID);
        SendDay(player);
        return reply;
    }

    GameMsg_S2C_WishingWellCall On(Player& player, const GameMsg_C2S_WishingWellCall& request)
    {
        // The request sends an index into this list, not a number of wishes: 1 stands for ten.
        constexpr u32 kWishes[] = {1, 10, 100};
        const Row<Item_t_wish_pool> theme = Table<Config_t_wish_pool>().GetConfig(request.m_WishingWellID);
        // The pool type is checked here because it is the index into m_pools below. Several themes
        // can share one pool and then share its free wishes.
        Require(theme && theme->f_IsOpen == 1 && theme->f_WishPoolType < kPools);
        Require(request.m_WishingWellType < std::size(kWishes));
        Pool& pool = player.State<Well>().m_pools.at(theme->f_WishPoolType);
        const u32 count = kWishes[request.m_WishingWellType];
        // Just a single wish can be free, and not during the pause. Three free wishes begun at
        // 12:00 can be used at 12:00, 12:30 and 13:00 at the earliest; a single wish in between is
        // paid for.
        if (count == 1 && pool.m_freeWishes > 0 && pool.m_nextFree <= Now()) {
            --pool.m_freeWishes;
            pool.m_nextFree = Now() + kPause;
        } else {
            player.Pay(theme->f_WishPoolType == 0 ? eConsumeItemType::AngelCoin : eConsumeItemType::SpriteCoin, count);
        }
        GameMsg_S2C_WishingWellCall reply;
        // The items are handed over after the loop, so the bag does not show them yet. DrawMissing
        // therefore also gets the list of this call's winnings. The wish count rises with each
        // round, so at most the first round can be the pool's first wish.
        for (u32 i = 0; i < count; ++i)
            AddReward(reply.m_ListItem, DrawMissing(player, *theme, reply.m_ListItem, pool.m_wishes++ == 0));
        player.Give(reply.m_ListItem);
        // A call for a hundred wishes counts as a hundred, not as one.
        Get<HonourArea>().Count(player, EAchievementType::EAchievementType_Wish, count);
        SendDay(player);
        return reply;
    }

private:
    static constexpr std::size_t kPools = 2;
    // In seconds, so half an hour.
    static constexpr i64 kPause = 30 * 60;

    // m_nextFree is the earliest time for the next free wish; 0 lets the first one start at once.
    struct Pool {
        u32 m_freeWishes = 3, m_wishes = 0;
        i64 m_nextFree = 0;
        FIELDS(m_freeWishes, m_wishes, m_nextFree)
    };
    // m_taken holds those ids from m_offers that were already exchanged, so the two lists have to
    // be renewed together.
    struct Well {
        std::vector<Pool> m_pools = std::vector<Pool>(kPools);
        std::vector<u32> m_offers, m_taken;
        u32 m_refreshes = 0;
        FIELDS(m_pools, m_offers, m_taken, m_refreshes)
    };

    /// Those that lie there now come back only where there are too few others.
    void DrawOffers(Player& player)
    {
        constexpr std::size_t kPlaces = 8;
        Well& well = player.State<Well>();
        // The present offers go to drawn and the rest to others, as far as they suit the player's
        // sex. This reads m_offers, so the list must not be replaced before the loop is done.
        std::vector<u32> others, drawn;
        for (const Item_t_wish_pool_exchange& row : Table<Config_t_wish_pool_exchange>().Array)
            if (row.f_Gender == Sex_Type::Both || row.f_Gender == player.Sex())
                (std::ranges::count(well.m_offers, row.f_ExchangeID) > 0 ? drawn : others).push_back(row.f_ExchangeID);
        // The order matters: the old offers are thinned out first, and the others are touched when
        // no old one is left. With 8 old and 5 others, 5 old ones go and 3 stay; with 8 old and 20
        // others, all the old ones go and then 12 others. With 8 or fewer in total nothing is
        // removed.
        for (std::vector<u32>* offers : {&drawn, &others})
            while (!offers->empty() && drawn.size() + others.size() > kPlaces)
                offers->erase(offers->begin() + Roll(static_cast<u32>(offers->size())));
        others.insert(others.end(), drawn.begin(), drawn.end());
        well.m_offers = std::move(others);
        // An offer that comes back can be exchanged again.
        well.m_taken.clear();
    }

    /// Clothes that the player has, or has just won, give way to others while there are any.
    RewardItemElem DrawMissing(
        Player& player, const Item_t_wish_pool& theme, const std::vector<RewardItemElem>& won, bool isFirst)
    {
        // The limit ends the search for a player who owns all the clothes. The last draw then
        // counts, even if it is a duplicate or, on a first wish, not something to wear.
        constexpr int kDraws = 30;
        RewardItemElem reward;
        for (int draw = 0; draw < kDraws; ++draw) {
            reward = Draw(theme, player.Sex());
            const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(reward.m_nItemID);
            const bool isCloth = item && item->f_Type1 == static_cast<u16>(ClientData::Item_1stType::Equip);
            if (!isCloth && isFirst) // The first wish of all brings something to wear.
                continue;
            // Things that are not clothes may repeat freely.
            if (!isCloth || (player.Count(reward.m_nItemID) == 0 &&
                                std::ranges::count(won, reward.m_nItemID, &RewardItemElem::m_nItemID) == 0))
                break;
        }
        return reward;
    }

    /// First one of the theme's drops is chosen by weight, then one of its rewards.
    RewardItemElem Draw(const Item_t_wish_pool& theme, Sex_Type sex)
    {
        const std::vector<u32> drops =
            TableText::ParseUIntArray(sex == Sex_Type::Boy ? theme.f_RoutineDropMaleID : theme.f_RoutineDropFemaleID);
        // The weights stand in the same order as the drops, so the index rolled from one list fits
        // the other.
        std::vector<u32> weights;
        for (const u32 drop : drops)
            weights.push_back(ParseOrZero<u32>(Table<Config_t_drop>().GetConfig(drop)->f_DropWeight));
        return RollDrop(drops.at(RollByWeight(weights)));
    }
};
AREA(WishingWellArea)

} // namespace World
