/*
 * Keeps four lists in the player's Unlocks state and guards the ways to extend them. The handlers
 * check that the table has a row and that nothing is claimed twice before they take a price or
 * give a reward. Flights and note skins reach the client with the role data, the growth line on
 * request, and the purchase counts through SendDay. Those counts last for one day: OnNewDay clears
 * them.
 */
#include "client/config/dance/MusicTables.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/player/LevelTables.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "world/Area.h"
#include "world/core/RoleData.h"

namespace World {

/// What a role gains over time: flights, note skins, the growth line's rewards, and the daily purchases of gold and action
/// points.
class UnlocksArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_ActivateSceneFly, GameMsg_C2S_ActivateNote, GameMsg_C2S_GetGrowthLineInfo,
            GameMsg_C2S_GetGrowthLineReward, GameMsg_C2S_PurchaseShopItem>(this);
    }

    void AddRoleData(Player& player, RoleData& data) override
    {
        data.m_progress.m_listSceneFly = player.State<Unlocks>().m_flights;
        data.m_progress.m_listNote = player.State<Unlocks>().m_noteSkins;
    }

    // Clearing the counts restores the daily limits and also brings the prices back to the first
    // of each list.
    void OnNewDay(Player& player) override { player.State<Unlocks>().m_purchases.Clear(); }

    void SendDay(Player& player) override
    {
        GameMsg_S2C_PurchaseShopInfo counts;
        // The whole map is sent and not one entry, which is why PurchaseShopItem can use the same
        // method after a sale.
        counts.mapItem = player.State<Unlocks>().m_purchases;
        player.Send(counts);
    }

    GameMsg_S2C_ActivateSceneFlyRes On(Player& player, const GameMsg_C2S_ActivateSceneFly& request)
    {
        std::vector<u32>& flights = player.State<Unlocks>().m_flights;
        const Row<Item_t_activateflying> flight = Table<Config_t_activateflying>().GetConfig(request.m_nItemType);
        constexpr u8 kOfSpirit = 3; // The spirit brings it along.
        // A flight of type 3 may be activated without holding the item; for other types the player
        // must have it.
        Require(flight && (flight->f_Type == kOfSpirit || player.Count(request.m_nItemType) != 0));
        // Tested before Take, so asking again for an active flight costs nothing.
        Require(std::ranges::count(flights, request.m_nItemType) == 0, kAlreadyDone);
        player.Take(flight->f_Consume, flight->f_ConsumeNumber);
        GameMsg_S2C_ActivateSceneFlyRes reply;
        reply.m_nItemType = flights.emplace_back(request.m_nItemType);
        return reply;
    }

    GameMsg_S2C_ActivateNoteRes On(Player& player, const GameMsg_C2S_ActivateNote& request)
    {
        std::vector<u8>& skins = player.State<Unlocks>().m_noteSkins;
        const Row<Item_t_noteskin> skin = Table<Config_t_noteskin>().GetConfig(request.m_nID);
        Require(bool(skin));
        Require(std::ranges::count(skins, request.m_nID) == 0, kAlreadyDone);
        // A count of 0 means that the skin is free, and nothing is taken.
        if (const RewardItemElem cost = TableText::ParseRewardItem(skin->f_ExchangeNeed); cost.m_nCount != 0)
            player.Take(cost.m_nItemID, cost.m_nCount);
        skins.push_back(request.m_nID);
        return {};
    }

    GameMsg_S2C_GetGrowthLineInfoRes On(Player& player, const GameMsg_C2S_GetGrowthLineInfo&)
    {
        GameMsg_S2C_GetGrowthLineInfoRes reply;
        reply.m_GetFuncId = player.State<Unlocks>().m_growthClaimed;
        reply.m_AllGetReward = HasClaimedAll(player);
        return reply;
    }

    GameMsg_S2C_GetGrowthLineRewardRes On(Player& player, const GameMsg_C2S_GetGrowthLineReward& request)
    {
        std::vector<u8>& claimed = player.State<Unlocks>().m_growthClaimed;
        const Row<Item_t_growth_line> step = Table<Config_t_growth_line>().GetConfig(request.m_FuncId);
        Require(bool(step));
        Require(player.Level() >= step->f_UnlockLevel, kLevelTooLow);
        Require(std::ranges::count(claimed, request.m_FuncId) == 0, kAlreadyDone);
        GameMsg_S2C_GetGrowthLineRewardRes reply;
        // The list holds u8, so the ids of the growth line have to stay below 256. The step is
        // entered before the reward is given and before HasClaimedAll counts, so the reply to the
        // last claim already says that all is done.
        reply.m_FuncId = claimed.emplace_back(static_cast<u8>(request.m_FuncId));
        reply.m_RewardLsit = player.Give(player.Sex() == Sex_Type::Boy ? step->f_RewardsM : step->f_RewardsF);
        reply.m_AllGetReward = HasClaimedAll(player);
        return reply;
    }

    GameMsg_S2C_PurchaseShopItem On(Player& player, const GameMsg_C2S_PurchaseShopItem& request)
    {
        const Row<Item_t_purchase_times> offer = Table<Config_t_purchase_times>().GetConfig(request.nPurchaseID);
        Require(bool(offer));
        // This is a reference to the stored count, so raising it below changes the state itself.
        // The entry must stay in the map until then.
        u16& bought = player.State<Unlocks>().m_purchases[request.nPurchaseID];
        const std::vector<u32> prices = TableText::ParseUIntArray(offer->f_MoneyQuantity);
        // An f_Times of 0 means no limit. With 3, sales go through at counts of 0, 1 and 2 and are
        // refused at 3. The price list must not be empty, since prices.size() - 1 would wrap
        // around.
        Require(!prices.empty() && (offer->f_Times == 0 || bought < offer->f_Times));
        // The price rises with today's count and then stays at the last one. With prices 10, 20
        // and 50, the first purchase costs 10, the third 50, and the sixth, at a count of 5, uses
        // index 2 and costs 50 again.
        player.Pay(offer->f_CurrencyType, prices[std::min<std::size_t>(bought, prices.size() - 1)]);
        using enum eConsumeItemType;
        // The offer's id decides what is given: 2 gives Gold, 1 gives Apt and all others
        // Courtyard. A new row in the table therefore pays out Courtyard unless it gets a case
        // here.
        player.Give(request.nPurchaseID == kGoldOffer     ? Gold
                    : request.nPurchaseID == kEnergyOffer ? Apt
                                                          : Courtyard,
            offer->f_Value);
        // Raised after payment and gift but before SendDay, so that the client receives the new
        // count.
        ++bought;
        SendDay(player);
        return {};
    }

private:
    // These are row ids of t_purchase_times and have to match the table.
    static constexpr u32 kEnergyOffer = 1, kGoldOffer = 2;

    struct Unlocks {
        std::vector<u32> m_flights;
        // A new role starts with skin 1, so a request to activate that one is answered with
        // kAlreadyDone.
        std::vector<u8> m_noteSkins{1};
        std::vector<u8> m_growthClaimed;
        OrderedMap<u32, u16> m_purchases; // Today's count of each offer.
        FIELDS(m_flights, m_noteSkins, m_growthClaimed, m_purchases)
    };

    bool HasClaimedAll(Player& player) const
    {
        // Comparing sizes is enough, because a step is entered only if it has a row and is not in
        // the list yet.
        return player.State<Unlocks>().m_growthClaimed.size() >= Table<Config_t_growth_line>().Array.size();
    }
};
AREA(UnlocksArea)

} // namespace World
