#pragma once
#include "client/items/mall/ClientMall.h"
#include "engine/base/Signal.h"

namespace Modules::UI {

ENUM(OpenShoppingCartType, i32, Buy, BuyAll, OpenShoppingCart, QuickBuy, Send, SendShoppingCart, SendAll, QuickBuyAndUse, Max)

/// An amount in each currency of the mall.
class CurrencyAmounts {
public:
    u64 Of(MallCurrencyType currency) const; // It returns 0 for an unknown currency.
    void Add(MallCurrencyType currency, u64 amount);
    void Add(const CurrencyAmounts& other);

private:
    std::array<u64, 4> m_amounts{};
};

/// One line of a cart.
class ShoppingCart_Goods {
public:
    /// The line takes the shortest duration if the goods do not offer this one.
    ShoppingCart_Goods(Shared<ClientGoodsData> goods, ePriceType priceType);

    bool Counts() const { return m_IsSelected && m_BuyCount != 0; } // It takes part in totals, checks and requests.
    u64 Amount() const; // What all pieces cost in the goods' own currency.
    /// Spends the points that are left; what they do not cover is paid in gems. A present is paid in gems alone.
    void CalculatePrice(u64& leftPtCount, bool isSend);
    u64 CaluclateOriginPriceByType(MallCurrencyType currency) const;

    Shared<ClientGoodsData> m_Goods;
    ePriceType m_PriceType;
    bool m_IsSelected = true;
    u16 m_BuyCount = 1;
    CurrencyAmounts m_DicPrice; // As of the last calculation.
};

/// The carts: one for each purpose. Every purchase and every present goes through one of them.
class ShoppingCartData : public CSingleton<ShoppingCartData> {
public:
    using Cart = OpenShoppingCartType;
    using Lines = std::vector<Shared<ShoppingCart_Goods>>;

    bool isExitByBuyAll = false; // The mall closes once the tried-on look is saved.
    Signal<Cart, int> onChangeCount; // A cart's number of lines may have changed.

    Lines& GetGoodsByType(Cart cart) { return m_ListGoods.at(static_cast<std::size_t>(cart)); }
    void CleanData(Cart cart);
    void RemoveOneGoodsData(Cart cart, const Shared<ShoppingCart_Goods>& line);
    void SetAllGoodsSelected(Cart cart, bool isSelected);

    // These return whether a line was added. Goods that are in the cart already only take the duration.
    bool AddInShoppingCart(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    bool AddInSendShoppingCart(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    // These return false for goods that are not for sale.
    bool SetBuyData(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    bool SetSendData(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    bool AddBuyAllData(u32 mallID, ePriceType priceType) { return Append(Cart::BuyAll, mallID, priceType); }
    bool AddSendAllData(u32 mallID, ePriceType priceType) { return Append(Cart::SendAll, mallID, priceType); }
    // These return the cart's only line.
    Shared<ShoppingCart_Goods> SetQuickBuyData(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    Shared<ShoppingCart_Goods> AddQuickBuyAndUseData(const Shared<ClientGoodsData>& goods, ePriceType priceType);

    /// Points are spent in the order of the lines.
    void CalculateAllPrice(Cart cart, bool isSend = false);
    u64 GetTotalPriceByType(MallCurrencyType currency) const { return m_DicTotalPrice.Of(currency); } // Of the last calculation.
    u64 GetOriginPriceByType(Cart cart, MallCurrencyType currency); // Nothing is converted into gems here.

    bool WhetherHaveOneGoodsSelected(Cart cart);
    bool WhetherCanSend(Cart cart);
    /// Whether this sex cannot use some selected line.
    bool WhetherHaveDifferentSex(Cart cart, Sex_Type checkType);
    /// Returns the sex that a receiver must have, or nothing if the cart mixes goods for boys with goods for girls.
    std::optional<Sex_Type> ReceiverSex(Cart cart);

private:
    bool Collect(Cart cart, const Shared<ClientGoodsData>& goods, ePriceType priceType);
    bool Append(Cart cart, u32 mallID, ePriceType priceType);
    Shared<ShoppingCart_Goods> Replace(Cart cart, const Shared<ClientGoodsData>& goods, ePriceType priceType);
    bool AnySelected(Cart cart, const std::function<bool(const ClientGoodsData&)>& test);
    void OnBroadcastingChange(Cart cart);

    std::array<Lines, static_cast<std::size_t>(Cart::Max)> m_ListGoods;
    CurrencyAmounts m_DicTotalPrice;
};

/// The carts that a window fills bit by bit: empty at first. When they go, the window below finds its own as it has left them.
class OwnCarts {
public:
    OwnCarts() { Exchange(); }
    ~OwnCarts() { Exchange(); }
    OwnCarts(const OwnCarts&) = delete;

private:
    void Exchange();

    std::map<OpenShoppingCartType, ShoppingCartData::Lines> m_others{
        {OpenShoppingCartType::OpenShoppingCart, {}}, {OpenShoppingCartType::SendShoppingCart, {}}};
};

} // namespace Modules::UI
