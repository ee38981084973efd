/*
 * Sends the price list to the client and sells from it. Both handlers go through Charge, which
 * works out the price of each line from the table, refuses if the client reckoned with another
 * one, takes the payment and returns the goods. The handler then gives these to the buyer or
 * passes them on as a present. Buying for oneself can bring coins as well, where a row of the
 * purchase channels ties the item to one.
 */
#include "client/config/TableRows.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/core/time/Spans.h"
#include "client/items/mall/MallPrice.h"
#include "client/protocol/items/MallMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/DemoWorld.h"
#include "world/areas/social/mail/Mailbox.h"

namespace World {

/// The server's own table: clients learn of the goods from its push.
struct MallGoodsRow {
    u32 f_ItemID{};
    MallCurrencyType f_Currency{};
    u32 f_WeekPrice{}, f_MonthPrice{}, f_Price{};
    u8 f_Discount{}, f_New{}, f_Hot{}, f_NoPresent{}, f_Unlisted{}, f_Gift{}, f_Country{};
    u32 f_SaleDays{}; // So many days after a sale has begun, the next one begins.
    FIELDS(f_ItemID, f_Currency, f_WeekPrice, f_MonthPrice, f_Price, f_Discount, f_New, f_Hot, f_NoPresent, f_Unlisted, f_Gift,
        f_Country, f_SaleDays)
};
struct MallGoodsTable : ConfigTable<MallGoodsTable, &MallGoodsRow::f_ItemID> {
    static constexpr std::string_view kName = "t_mall_goods";
};

/// Sells the goods of t_mall_goods, to the buyer or as a present.
class MallArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_Mall_Buy, GameMsg_C2S_Mall_Send>(this); }

    void SendDay(Player& player) override
    {
        GameMsg_S2C_Mall_Sync sync;
        sync.m_bEnd = true;
        for (const MallGoodsRow& row : Table<MallGoodsTable>().Array) {
            const u32 end = row.f_SaleDays == 0 ? 0 : static_cast<u32>(GetWorld().EndOfOffer(row.f_SaleDays));
            // New goods share place 0 and hot ones place 1, and the rest follow in the order of
            // the table. A plain row with three rows before it gets 2 + 3 = 5.
            const auto place = static_cast<u16>(row.f_New ? 0 : row.f_Hot ? 1 : 2 + sync.m_listData.size());
            sync.m_listData.push_back({row.f_ItemID, row.f_Discount, row.f_New != 0, row.f_Hot != 0, !row.f_NoPresent, false,
                !row.f_Unlisted, row.f_Gift != 0, row.f_Currency, row.f_WeekPrice, row.f_MonthPrice, row.f_Price, place,
                row.f_Country, 0, end});
        }
        player.Send(sync);
    }

    GameMsg_S2C_Mall_BuyRes On(Player& player, const GameMsg_C2S_Mall_Buy& request)
    {
        GameMsg_S2C_Mall_BuyRes reply;
        reply.m_nBuyType = request.m_nBuyType;
        player.Give(Charge(player, player, request.m_listItems));
        // Channels that give anything but a coin are passed over. Three of a matching item bring
        // three of its coin.
        for (const BuyItem& line : request.m_listItems)
            for (const Item_t_purchase_channel& channel : Table<Config_t_purchase_channel>().Array)
                if (ParseOrZero<u32>(channel.f_BuyItemID) == line.m_nItemType && IsCoin(channel.f_GiveItemID))
                    reply.m_listGift.push_back({channel.f_GiveItemID, line.m_nCount});
        player.Give(reply.m_listGift);
        return reply;
    }

    GameMsg_S2C_Mall_SendRes On(Player& player, const GameMsg_C2S_Mall_Send& request)
    {
        Player& receiver = RequirePlayer(request.m_nTargetRoleID);
        // Charge knows a present by the buyer and the receiver being different players.
        Require(&receiver != &player);
        GivePresent(player, receiver, Charge(player, receiver, request.m_listItems));
        return {};
    }

private:
    bool IsCoin(u32 item) const { return Table<Config_t_consume>().GetConsumeItemType(item) != eConsumeItemType::None; }

    /// Takes the price of all lines, or refuses and takes nothing. Returns what they deliver.
    std::vector<RewardItemElem> Charge(Player& buyer, Player& receiver, const std::vector<BuyItem>& lines) const
    {
        const bool isPresent = &buyer != &receiver;
        Modules::UI::CurrencyAmounts price;
        std::vector<RewardItemElem> delivery;
        Require(!lines.empty());
        for (const BuyItem& line : lines) {
            const Row<MallGoodsRow> goods = Table<MallGoodsTable>().GetConfig(line.m_nItemType);
            const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(line.m_nItemType);
            const auto duration = static_cast<std::size_t>(line.m_nPriceType);
            // The duration serves as an index into the two arrays below, so it must be under 3: 0
            // is a week, 1 a month and 2 for good.
            Require(goods && item && duration < 3 && !(isPresent && goods->f_NoPresent));
            // Clothes have to suit the receiver, who is not the buyer if this is a present.
            Require(item->f_Type1 != 0 || item->f_SexNeed == Sex_Type::Both || item->f_SexNeed == receiver.Sex());
            const u64 listed = std::array{goods->f_WeekPrice, goods->f_MonthPrice, goods->f_Price}[duration];
            // The fraction is dropped before the count comes in: 199 at a discount of 85 gives
            // 169, so three cost 507. The client must round in the same order, or its m_nCost is
            // refused.
            const u64 cost = listed * goods->f_Discount / 100 * line.m_nCount;
            Require(cost != 0 && cost == line.m_nCost);
            // Points that earlier lines have used up are taken off, so that no two lines count on
            // the same ones.
            const u64 pointsLeft = buyer.Count(eConsumeItemType::Pt) - price.Of(MallCurrencyType::MallCurrencyType_Pt);
            price.Add(Modules::UI::MallPriceOf(goods->f_Currency, cost, pointsLeft, isPresent));
            const i64 seconds = std::array{7 * kDay, 30 * kDay, i64{0}}[duration];
            delivery.push_back({line.m_nItemType, line.m_nCount, static_cast<i32>(seconds)});
        }
        using enum MallCurrencyType;
        // Gold and stars are checked before the first payment, and gems are paid ahead of the
        // rest. If the gems are refused, no other currency has been touched yet.
        Require(buyer.Count(eConsumeItemType::Gold) >= price.Of(MallCurrencyType_Gold), kNotEnoughGold);
        Require(buyer.Count(eConsumeItemType::RedCrystal) >= price.Of(MallCurrencyTYpe_Star), kNotEnoughItems);
        for (const MallCurrencyType currency :
            {MallCurrencyType_Gem, MallCurrencyType_Gold, MallCurrencyTYpe_Star, MallCurrencyType_Pt})
            buyer.Pay(currency, price.Of(currency));
        return delivery;
    }
};
AREA(MallArea)

} // namespace World

using World::MallGoodsTable;
TABLE(MallGoodsTable)
