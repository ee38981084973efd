/*
 * Manages the lines of the carts and works out what they cost. A line's Amount goes through
 * MallPriceOf into its m_DicPrice, and CalculateAllPrice adds these up while handing the remaining
 * points from line to line. Adding, removing or selecting lines does not refresh the prices, so
 * CalculateAllPrice has to run again afterwards. Collect, CleanData and RemoveOneGoodsData
 * announce the new line count, whereas Append and Replace do not.
 */
#include "client/items/mall/ShoppingCartData.h"

#include "client/config/SexType.h"
#include "client/items/mall/MallPrice.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

u64 CurrencyAmounts::Of(MallCurrencyType currency) const
{
    // Currency 1 sits at index 0. Currency 0 wraps round to a huge index, which the range check
    // turns into an amount of 0.
    const std::size_t index = static_cast<std::size_t>(currency) - 1;
    return index < m_amounts.size() ? m_amounts[index] : 0;
}

void CurrencyAmounts::Add(MallCurrencyType currency, u64 amount)
{
    // An amount in a currency outside the array is dropped silently.
    if (const std::size_t index = static_cast<std::size_t>(currency) - 1; index < m_amounts.size())
        m_amounts[index] += amount;
}

void CurrencyAmounts::Add(const CurrencyAmounts& other)
{
    std::ranges::transform(m_amounts, other.m_amounts, m_amounts.begin(), std::plus());
}

// A price type that the goods do not offer is replaced by that of their first price. The pointer
// is copied, not moved, because the second initializer still reads it; it must not be null.
ShoppingCart_Goods::ShoppingCart_Goods(Shared<ClientGoodsData> goods, ePriceType priceType)
    : m_Goods(goods), m_PriceType(goods->GetGoodsPrices(priceType) ? priceType : goods->FirstPrice().m_PriceType)
{}

u64 ShoppingCart_Goods::Amount() const
{
    // Widening comes before the multiplication: 500,000 times 9,999 is 4,999,500,000, too much for
    // 32 bits. ListLines needs the full value to refuse such a line.
    return u64{m_Goods->GetGoodsPrices(m_PriceType).value_or(m_Goods->FirstPrice()).m_CurrentPrice} * m_BuyCount;
}

CurrencyAmounts MallPriceOf(MallCurrencyType currency, u64 amount, u64 pointsHeld, bool isPresent)
{
    using enum MallCurrencyType;
    CurrencyAmounts price;
    if (currency == MallCurrencyType_Pt) {
        // With 100 points to a gem, 500 points against 300 held cost 300 points and 2 gems. For a
        // present the points held count as 0, so the same 500 cost 5 gems.
        const auto [points, gems] = GemPayment::Of(amount, isPresent ? 0 : pointsHeld, ClientMall::RATIO_PT2GEM);
        price.Add(currency, points);
        price.Add(MallCurrencyType_Gem, gems);
    } else if (isPresent) {
        // A present of 50 gold costs 5 gems, at 10 gold to a gem. Other currencies are taken one
        // to one.
        const u32 perGem = currency == MallCurrencyType_Gold ? ClientMall::RATIO_GOLD2GEM : 1;
        price.Add(MallCurrencyType_Gem, GemPayment::Of(amount, 0, perGem).m_gems);
    } else {
        price.Add(currency, amount);
    }
    return price;
}

// An unselected line gets an empty price, which also wipes an earlier one. The points that a line
// uses are taken off leftPtCount; the subtraction relies on MallPriceOf charging no more points
// than it was given.
void ShoppingCart_Goods::CalculatePrice(u64& leftPtCount, bool isSend)
{
    m_DicPrice = m_IsSelected ? MallPriceOf(m_Goods->m_CurrencyType, Amount(), leftPtCount, isSend) : CurrencyAmounts();
    leftPtCount -= m_DicPrice.Of(MallCurrencyType::MallCurrencyType_Pt);
}

// Gives the amount in the goods' own currency, before gems stand in for points. It still rests on
// the current price, through Amount.
u64 ShoppingCart_Goods::CaluclateOriginPriceByType(MallCurrencyType currency) const
{
    return m_IsSelected && m_Goods->m_CurrencyType == currency ? Amount() : 0;
}

void ShoppingCartData::OnBroadcastingChange(Cart cart) { onChangeCount(cart, static_cast<int>(GetGoodsByType(cart).size())); }

// Swaps the stored lines with the live ones, so a second call restores the first state. Each count
// is announced right after its own swap, when later carts in the map are not yet exchanged.
void OwnCarts::Exchange()
{
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    for (auto& [cart, lines] : m_others) {
        std::swap(lines, carts.GetGoodsByType(cart));
        carts.onChangeCount(cart, static_cast<int>(carts.GetGoodsByType(cart).size()));
    }
}

void ShoppingCartData::CleanData(Cart cart)
{
    // Max names no cart, so it must not reach GetGoodsByType.
    if (cart == Cart::Max)
        return;
    GetGoodsByType(cart).clear();
    OnBroadcastingChange(cart);
}

void ShoppingCartData::RemoveOneGoodsData(Cart cart, const Shared<ShoppingCart_Goods>& line)
{
    // The caller may pass a reference to an element of this same list. Erasing shifts the
    // elements, so the comparison needs a copy of its own.
    std::erase(GetGoodsByType(cart), Shared<ShoppingCart_Goods>(line));
    OnBroadcastingChange(cart);
}

void ShoppingCartData::SetAllGoodsSelected(Cart cart, bool isSelected)
{
    for (const Shared<ShoppingCart_Goods>& line : GetGoodsByType(cart))
        line->m_IsSelected = isSelected;
}

// Returns true only for a new line. If the item is already held, its count stays and only the
// price type changes, provided the goods offer it.
bool ShoppingCartData::Collect(Cart cart, const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    if (goods->m_IsNotForSale)
        return false;
    Lines& lines = GetGoodsByType(cart);
    // Matching by item id also finds a line whose goods object has since been replaced by a push.
    const auto held = std::ranges::find(lines, goods->ItemID(), [](const auto& line) { return line->m_Goods->ItemID(); });
    // This is settled before push_back, which can invalidate held.
    const bool isNew = held == lines.end();
    if (isNew)
        lines.push_back(MakeShared<ShoppingCart_Goods>(goods, priceType));
    else if (goods->GetGoodsPrices(priceType))
        (*held)->m_PriceType = priceType;
    OnBroadcastingChange(cart);
    return isNew;
}

// Nothing looks for an existing line here, so adding the same id twice gives two lines.
bool ShoppingCartData::Append(Cart cart, u32 mallID, ePriceType priceType)
{
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetOffer(mallID);
    if (!goods)
        return false;
    GetGoodsByType(cart).push_back(MakeShared<ShoppingCart_Goods>(goods, priceType));
    return true;
}

Shared<ShoppingCart_Goods> ShoppingCartData::Replace(Cart cart, const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    GetGoodsByType(cart).clear();
    return GetGoodsByType(cart).emplace_back(MakeShared<ShoppingCart_Goods>(goods, priceType));
}

bool ShoppingCartData::AddInShoppingCart(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    return Collect(Cart::OpenShoppingCart, goods, priceType);
}

bool ShoppingCartData::AddInSendShoppingCart(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    return Collect(Cart::SendShoppingCart, goods, priceType);
}

bool ShoppingCartData::SetBuyData(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    // If the goods are not for sale, Replace is skipped and the cart keeps its previous line.
    return !goods->m_IsNotForSale && Replace(Cart::Buy, goods, priceType);
}

bool ShoppingCartData::SetSendData(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    return !goods->m_IsNotForSale && Replace(Cart::Send, goods, priceType);
}

Shared<ShoppingCart_Goods> ShoppingCartData::SetQuickBuyData(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    return Replace(Cart::QuickBuy, goods, priceType);
}

Shared<ShoppingCart_Goods> ShoppingCartData::AddQuickBuyAndUseData(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    return Replace(Cart::QuickBuyAndUse, goods, priceType);
}

void ShoppingCartData::CalculateAllPrice(Cart cart, bool isSend)
{
    m_DicTotalPrice = {};
    // With 300 points held and two lines of 200 and 300 points, the first uses 200 and leaves 100.
    // The second uses those and 2 gems, so the total is 300 points and 2 gems. The order of the
    // lines decides which one shows the gems.
    u64 leftPtCount = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    for (const Shared<ShoppingCart_Goods>& line : GetGoodsByType(cart)) {
        line->CalculatePrice(leftPtCount, isSend);
        m_DicTotalPrice.Add(line->m_DicPrice);
    }
}

u64 ShoppingCartData::GetOriginPriceByType(Cart cart, MallCurrencyType currency)
{
    u64 sum = 0;
    for (const Shared<ShoppingCart_Goods>& line : GetGoodsByType(cart))
        sum += line->CaluclateOriginPriceByType(currency);
    return sum;
}

bool ShoppingCartData::AnySelected(Cart cart, const std::function<bool(const ClientGoodsData&)>& test)
{
    return std::ranges::any_of(GetGoodsByType(cart), [&](const auto& line) { return line->Counts() && test(*line->m_Goods); });
}

bool ShoppingCartData::WhetherHaveOneGoodsSelected(Cart cart)
{
    return AnySelected(cart, [](const ClientGoodsData&) { return true; });
}

bool ShoppingCartData::WhetherCanSend(Cart cart)
{
    // A cart in which no line counts also passes, since nothing in it forbids sending.
    // WhetherHaveOneGoodsSelected tells that case apart.
    return !AnySelected(cart, [](const ClientGoodsData& goods) { return !goods.m_CanSend; });
}

bool ShoppingCartData::WhetherHaveDifferentSex(Cart cart, Sex_Type checkType)
{
    return AnySelected(
        cart, [=](const ClientGoodsData& goods) { return goods.m_ItemData && !goods.m_ItemData->ComparedToSex(checkType); });
}

// A line that does not fit a girl needs a boy, and the reverse. Girls' clothes with an item for
// both give Girl; clothes for each sex together give nullopt, as no one receiver fits. An empty
// cart gives Both.
std::optional<Sex_Type> ShoppingCartData::ReceiverSex(Cart cart)
{
    const bool needsBoy = WhetherHaveDifferentSex(cart, Sex_Type::Girl), needsGirl = WhetherHaveDifferentSex(cart, Sex_Type::Boy);
    if (needsBoy && needsGirl)
        return std::nullopt;
    return needsBoy ? Sex_Type::Boy : needsGirl ? Sex_Type::Girl : Sex_Type::Both;
}

} // namespace Modules::UI
