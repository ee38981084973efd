#pragma once
#include "client/protocol/items/Prices.h"

namespace GMClient {
struct MallData;
}

namespace ClientData {

class ClientItemData;

/// Returns the text key that names a duration.
std::string_view DurationKey(ePriceType priceType);
/// Returns the sprite that the mall shows beside a price.
std::string_view MallCurrencySprite(MallCurrencyType currency);

/// What an item costs for one duration.
struct ClientGoodsPrices {
    ePriceType m_PriceType{};
    u32 m_CurrentPrice = 0; // The price after the discount.
    u32 m_OriginalPrice = 0;
    MallCurrencyType m_CurrencyType{1};

    /// The discount is the per cent of the price that is paid.
    static ClientGoodsPrices Create(u32 price, ePriceType priceType, MallCurrencyType currency, u8 discount);
    bool CanUsePt() const;
};

/// What the mall sells of one item. Lists, carts and windows share it, and nobody changes it.
class ClientGoodsData {
public:
    u32 m_nItemType = 0;
    Shared<ClientItemData> m_ItemData; // It is null if the item table lacks the item.
    bool m_IsDiscount = false;
    bool m_IsNew = false;
    bool m_IsHot = false;
    bool m_CanSend = false;
    bool m_IsNotForSale = false; // Goods without any price count as not for sale.
    bool m_IsShow = false; // The mall lists it. Other features can buy it in any case.
    bool m_IsShowGift = false;
    MallCurrencyType m_CurrencyType{1};
    u16 SortIndex = 0;
    u8 m_nDiscount = 100; // The per cent of the list price that is paid.
    std::string m_StrDiscount; // The same in tenths: "8.5".
    u8 m_nCountry = 0;
    std::vector<ClientGoodsPrices> m_ListPrices; // The shortest duration comes first.
    u32 m_OpenSellTime = 0;
    u32 m_CloseSellTime = 0; // 0 means that the sale does not end.

    static Shared<ClientGoodsData> Create(const MallData& record);

    u32 ItemID() const { return m_nItemType; }
    bool CanUsePt() const;
    bool IsLimitSell() const { return m_CloseSellTime != 0; }
    // Goods without a price answer these two with a price of 0.
    ClientGoodsPrices FirstPrice() const { return m_ListPrices.empty() ? ClientGoodsPrices() : m_ListPrices.front(); }
    ClientGoodsPrices HighestPrices() const { return m_ListPrices.empty() ? ClientGoodsPrices() : m_ListPrices.back(); }
    std::optional<ClientGoodsPrices> GetGoodsPrices(ePriceType priceType) const;
    ePriceType GetNextPriceType(ePriceType priceType) const;

    bool IsSellOpen(i64 now) const { return m_OpenSellTime < now; }
    bool IsSoldOut(i64 now) const { return IsLimitSell() && now >= m_CloseSellTime; }
    bool IsInSellTime(i64 now) const { return IsSellOpen(now) && !IsSoldOut(now); }
};

using GoodsList = std::vector<Shared<ClientGoodsData>>;

} // namespace ClientData
