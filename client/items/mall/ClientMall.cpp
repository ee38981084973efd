#include "client/items/mall/ClientMall.h"

#include "client/core/AppInterface.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/net/CClientCore.h"
#include "client/protocol/items/MallMessages.h"

namespace ClientData {

CLIENT_DATA(ClientMall)

void ClientMall::ClearData() { m_goods.Clear(); }

using namespace Modules::UI;

namespace {

u8 BuyTypeOf(OpenShoppingCartType cart)
{
    switch (cart) {
    case OpenShoppingCartType::BuyAll: return 1;
    case OpenShoppingCartType::QuickBuy: return 2;
    case OpenShoppingCartType::QuickBuyAndUse: return 3;
    default: return 0;
    }
}

} // namespace

std::optional<ClientGoodsPrices> ClientGoodsData::GetGoodsPrices(ePriceType priceType) const
{
    const auto found = std::ranges::find(m_ListPrices, priceType, &ClientGoodsPrices::m_PriceType);
    return found == m_ListPrices.end() ? std::nullopt : std::optional(*found);
}

Shared<ClientGoodsData> ClientMall::GetGoodsByID(u32 itemId) const
{
    const Shared<ClientGoodsData>* goods = m_goods.Find(itemId);
    return goods ? *goods : nullptr;
}

bool ClientMall::MallBuyGoods(OpenShoppingCartType type, Callback<const GameMsg_S2C_Mall_BuyRes&> onReturn)
{
    GameMsg_C2S_Mall_Buy msg;
    msg.m_nBuyType = BuyTypeOf(type);
    for (const ShoppingCart_Goods& line : ShoppingCartData::Singleton().GetGoodsByType(type)) {
        const ClientGoodsData& goods = *line.m_Goods;
        const u64 cost = line.Amount();
        if (!std::in_range<u32>(cost)) {
            Log::Error("{0} of item {1} cost {2}, more than a purchase may: nothing is bought", line.m_BuyCount,
                       goods.m_nItemType, cost);
            return false;
        }
        msg.m_listItems.push_back(
            {goods.m_nItemType, line.m_BuyCount, goods.m_CurrencyType, line.m_PriceType, static_cast<u32>(cost)});
    }
    AppInterface::ClientHandle().SendMsg_Mall_Buy(msg, std::move(onReturn));
    return true;
}

} // namespace ClientData
