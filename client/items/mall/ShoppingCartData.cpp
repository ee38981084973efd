#include "client/items/mall/ShoppingCartData.h"

#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIMessageMgr.h"

namespace Modules::UI {

ShoppingCart_Goods::ShoppingCart_Goods(Shared<ClientGoodsData> goods, ePriceType priceType)
    : m_Goods(goods), m_PriceType(goods->GetGoodsPrices(priceType) ? priceType : goods->FirstPrice().m_PriceType)
{}

u64 ShoppingCart_Goods::Amount() const { return u64{m_Goods->GetGoodsPrices(m_PriceType).value().m_CurrentPrice} * m_BuyCount; }

std::vector<ShoppingCart_Goods>& ShoppingCartData::GetGoodsByType(OpenShoppingCartType type)
{
    return m_ListGoods.at(static_cast<std::size_t>(type));
}

void ShoppingCartData::CleanData(OpenShoppingCartType type)
{
    if (type != OpenShoppingCartType::Max)
        GetGoodsByType(type).clear();
}

void ShoppingCartData::CalculateAllPrice(OpenShoppingCartType openType)
{
    m_DicTotalPrice.Clear();
    u64 leftPtCount = ClientPlayer::Singleton().GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    for (const ShoppingCart_Goods& line : GetGoodsByType(openType)) {
        const MallCurrencyType currency = line.m_Goods->m_CurrencyType;
        u64 paid = line.Amount();
        if (currency == MallCurrencyType::MallCurrencyType_Pt) {
            paid = std::min(paid, leftPtCount);
            leftPtCount -= paid;
            const float missing = static_cast<float>(line.Amount() - paid);
            m_DicTotalPrice[MallCurrencyType::MallCurrencyType_Gem] += static_cast<u64>(missing / ClientMall::RATIO_PT2GEM);
        }
        m_DicTotalPrice[currency] += paid;
    }
}

u64 ShoppingCartData::GetTotalPriceByType(MallCurrencyType type) const
{
    const u64* total = m_DicTotalPrice.Find(type);
    return total ? *total : 0;
}

} // namespace Modules::UI
