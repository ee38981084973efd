#pragma once
#include "client/items/mall/ClientMall.h"

namespace Modules::UI {

ENUM(OpenShoppingCartType, i32, Buy, BuyAll, OpenShoppingCart, QuickBuy, Send, SendShoppingCart, SendAll, QuickBuyAndUse, Max)

/// One line of a cart.
class ShoppingCart_Goods {
public:
    ShoppingCart_Goods(Shared<ClientGoodsData> goods,
                       ePriceType priceType); // the shortest duration, when this one is not offered

    u64 Amount() const; // what all pieces cost, in the goods' own currency

    Shared<ClientGoodsData> m_Goods;
    ePriceType m_PriceType;
    u16 m_BuyCount = 1;
};

/// The carts, as far as a quick purchase needs them. Choosing lines, the prices of presents and the news of a change
/// come here, with the mall's windows.
class ShoppingCartData : public CSingleton<ShoppingCartData> {
public:
    std::vector<ShoppingCart_Goods>& GetGoodsByType(OpenShoppingCartType type);
    void CleanData(OpenShoppingCartType type);

    /// Points are spent in the order of the lines; what they do not cover is paid in gems.
    void CalculateAllPrice(OpenShoppingCartType openType);
    u64 GetTotalPriceByType(MallCurrencyType type) const; // of the cart that was calculated last

private:
    std::array<std::vector<ShoppingCart_Goods>, static_cast<std::size_t>(OpenShoppingCartType::Max)> m_ListGoods;
    OrderedMap<MallCurrencyType, u64> m_DicTotalPrice;
};

} // namespace Modules::UI
