/*
 * Turns a record of the mall into the shared goods object and answers questions about its prices.
 * Create makes one entry for each price that is not 0, with the discount applied, in the order of
 * the record. The lookups search that list by duration, so they depend on each entry keeping its
 * price type.
 */
#include "client/items/mall/ClientGoodsData.h"

#include "client/protocol/items/MallMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/message/UIMessageMgr.h"

namespace ClientData {

std::string_view DurationKey(ePriceType priceType)
{
    switch (priceType) {
    case ePriceType::ePriceType_SevenDay: return "Goods_7Day";
    case ePriceType::ePriceType_ThirtyDay: return "Goods_30Day";
    default: return "ItemBag_Forever";
    }
}

std::string_view MallCurrencySprite(MallCurrencyType currency) { return CommonClass::GetCurrencySpriteName(currency); }

ClientGoodsPrices ClientGoodsPrices::Create(u32 price, ePriceType priceType, MallCurrencyType currency, u8 discount)
{
    // The product needs 64 bits: 100000000 * 85 does not fit in 32. The division rounds down, so
    // 99 at 85 per cent costs 84. The cap matters only for a discount above 100, which raises the
    // price.
    const u64 current = std::min<u64>(u64{price} * discount / 100, std::numeric_limits<u32>::max());
    return {priceType, static_cast<u32>(current), price, currency};
}

bool ClientGoodsPrices::CanUsePt() const { return m_CurrencyType == MallCurrencyType::MallCurrencyType_Pt; }
bool ClientGoodsData::CanUsePt() const { return m_CurrencyType == MallCurrencyType::MallCurrencyType_Pt; }

Shared<ClientGoodsData> ClientGoodsData::Create(const MallData& record)
{
    const Shared<ClientGoodsData> goods = MakeShared<ClientGoodsData>();
    const u8 discount = record.m_nDiscount;
    goods->m_nItemType = record.m_nItemType;
    goods->m_ItemData = ClientItemData::CreateItem(record.m_nItemType);
    goods->m_nDiscount = discount;
    goods->m_IsDiscount = discount != 100;
    // The per cent becomes tenths, without a trailing zero: 85 gives "8.5", 80 gives "8" and 5
    // gives "0.5".
    goods->m_StrDiscount = discount % 10 ? Format("{0}.{1}", discount / 10, discount % 10) : std::to_string(discount / 10);
    goods->m_IsNew = record.m_bNew;
    goods->m_IsHot = record.m_bHot;
    goods->m_CanSend = record.m_bCanSend;
    goods->m_IsShow = record.m_bShow;
    goods->m_IsShowGift = record.m_nIsShowGift;
    goods->m_CurrencyType = record.m_nCurrency;
    goods->SortIndex = record.m_nShowIdx;
    goods->m_nCountry = record.m_nCountry;
    goods->m_OpenSellTime = record.m_nSellTime0;
    goods->m_CloseSellTime = record.m_nSellTime1;
    const u32 prices[] = {record.m_nPrice1, record.m_nPrice2, record.m_nPrice3};
    // The index is also the price type, so the array must keep the order of the enum. Prices of 0,
    // 50 and 200 give two entries, of types 1 and 2.
    for (int i = 0; i < std::ssize(prices); ++i)
        if (prices[i] != 0)
            goods->m_ListPrices.push_back(ClientGoodsPrices::Create(prices[i], ePriceType{i}, record.m_nCurrency, discount));
    // This has to follow the loop, because it tests the finished list.
    goods->m_IsNotForSale = record.m_bNonsale || goods->m_ListPrices.empty();
    return goods;
}

std::optional<ClientGoodsPrices> ClientGoodsData::GetGoodsPrices(ePriceType priceType) const
{
    const auto found = std::ranges::find(m_ListPrices, priceType, &ClientGoodsPrices::m_PriceType);
    return found == m_ListPrices.end() ? std::nullopt : std::optional(*found);
}

ePriceType ClientGoodsData::GetNextPriceType(ePriceType priceType) const
{
    // An empty list would make the modulo below divide by zero.
    if (m_ListPrices.empty())
        return priceType;
    const auto found = std::ranges::find(m_ListPrices, priceType, &ClientGoodsPrices::m_PriceType);
    // A duration that is not sold counts as the first entry, so the answer is the second, if there
    // is one. From the last of three, (2 + 1) % 3 leads back to the first.
    const std::size_t index = found == m_ListPrices.end() ? 0 : found - m_ListPrices.begin();
    return m_ListPrices[(index + 1) % m_ListPrices.size()].m_PriceType;
}

} // namespace ClientData
