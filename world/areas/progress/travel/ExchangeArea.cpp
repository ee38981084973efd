/*
 * Runs two stalls for each player, one for each kind of coin. A stall is filled when its list is
 * first asked for, filled anew for gems, and sells each of its offers once per filling. An empty
 * list of offers is the sign that the stall must be drawn, which is how the new day brings other
 * goods: OnNewDay just empties both stalls. Exchange accepts what Draw has put there, so the rules
 * about coin and sex are kept in Draw alone.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "world/Area.h"

namespace World {

/// The stalls for sakura coins and rainbow coins. Each player finds other offers there every day.
class ExchangeArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_WorldTour_GetExchangeList, GameMsg_C2S_WorldTour_ExchangeRefresh, GameMsg_C2S_WorldTour_Exchange>(
            this);
    }

    // This also sets the count of refreshes back to 0, so the daily limit begins anew.
    void OnNewDay(Player& player) override { player.State<Stalls>() = {}; }

    GameMsg_S2C_WorldTour_GetExchangeListRes On(Player& player, const GameMsg_C2S_WorldTour_GetExchangeList& request)
    {
        Stall& stall = StallOf(player, request.m_nExchangeType);
        if (stall.m_offers.empty())
            Draw(player, request.m_nExchangeType);
        GameMsg_S2C_WorldTour_GetExchangeListRes reply;
        reply.m_nRefreshCount = stall.m_refreshes;
        // The value beside each offer tells whether it has been taken; taken offers stay in the
        // list.
        for (const u32 offer : stall.m_offers)
            reply.m_mapExchangeItem.Set(offer, std::ranges::count(stall.m_taken, offer) > 0);
        return reply;
    }

    GameMsg_S2C_WorldTour_ExchangeRefreshRes On(Player& player, const GameMsg_C2S_WorldTour_ExchangeRefresh& request)
    {
        const Item_t_world_constant& rules = Table<Config_t_world_constant>().Array.at(0);
        Stall& stall = StallOf(player, request.m_nExchangeType);
        Require(stall.m_refreshes < rules.f_RefreshTimes, kAlreadyDone);
        // The limit is tested before the gems are paid, and the payment comes before the count and
        // the offers change.
        player.Pay(eConsumeItemType::Gem, rules.f_RefreshCost);
        ++stall.m_refreshes;
        // Draw changes the same stall that the reference above names, so the reply below reads the
        // new offers.
        Draw(player, request.m_nExchangeType);
        GameMsg_S2C_WorldTour_ExchangeRefreshRes reply;
        reply.m_nRefreshCount = stall.m_refreshes;
        reply.m_setExchangeItem = stall.m_offers;
        return reply;
    }

    GameMsg_S2C_WorldTour_ExchangeRes On(Player& player, const GameMsg_C2S_WorldTour_Exchange& request)
    {
        Stall& stall = StallOf(player, request.m_nExchangeType);
        // An id on the stall came from the table, which is why its row is read below without a
        // check. Without this test, a player could buy offers meant for the other sex or not drawn
        // today.
        Require(std::ranges::count(stall.m_offers, request.m_nExchangeID) > 0);
        Require(std::ranges::count(stall.m_taken, request.m_nExchangeID) == 0, kAlreadyDone);
        const Item_t_world_exchange& offer = *Table<Config_t_world_exchange>().GetConfig(request.m_nExchangeID);
        player.Take(offer.MaterialItem().ItemID, static_cast<u64>(offer.MaterialItem().ItemCount));
        player.Give(offer.f_ItemID);
        // The offer is marked and not removed, so that the list can still show it as taken.
        stall.m_taken.push_back(request.m_nExchangeID);
        return {};
    }

private:
    struct Stall {
        // Both hold exchange ids, and what is taken is also among the offers until the next Draw.
        std::vector<u32> m_offers, m_taken;
        u8 m_refreshes = 0;
        FIELDS(m_offers, m_taken, m_refreshes)
    };
    struct Stalls {
        Stall m_sakura, m_rainbow;
        FIELDS(m_sakura, m_rainbow)
    };

    static Stall& StallOf(Player& player, EWorldTourExchangeType type)
    {
        using enum EWorldTourExchangeType;
        // Other types are refused here. Draw treats all but Sakura as Rainbow and relies on its
        // callers having passed through StallOf first.
        Require(type == EWorldTourExchangeType_Sakura || type == EWorldTourExchangeType_Rainbow);
        Stalls& stalls = player.State<Stalls>();
        return type == EWorldTourExchangeType_Sakura ? stalls.m_sakura : stalls.m_rainbow;
    }

    /// Puts other offers on the stall, and as many as it has places.
    void Draw(Player& player, EWorldTourExchangeType type)
    {
        constexpr std::size_t kPlaces = 8;
        const eConsumeItemType coin = type == EWorldTourExchangeType::EWorldTourExchangeType_Sakura
                                          ? eConsumeItemType::SakuraCoin
                                          : eConsumeItemType::RainbowCoin;
        std::vector<u32> offers;
        for (const Item_t_world_exchange& row : Table<Config_t_world_exchange>().Array)
            if (row.f_CoinType == static_cast<u32>(coin) && (row.f_Gender == Sex_Type::Both || row.f_Gender == player.Sex()))
                offers.push_back(row.f_ExchangeID);
        // Of 11 fitting offers, 3 are struck out at random and the rest keep the table's order.
        // With 8 or fewer, all stay. Roll gets the current size, since the list shrinks with each
        // turn.
        while (offers.size() > kPlaces)
            offers.erase(offers.begin() + Roll(static_cast<u32>(offers.size())));
        Stall& stall = StallOf(player, type);
        stall.m_offers = std::move(offers);
        // An offer may come back after a refresh and can then be bought again.
        stall.m_taken.clear();
    }
};
AREA(ExchangeArea)

} // namespace World
