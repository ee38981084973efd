/*
 * Stores the goods that the server pushes and turns a cart into a buy or send request. Pushes fill
 * m_DicAllGoods, which the lookups read. Buying and sending both go through ListLines, where one
 * line that costs too much stops the whole request. RegisterMessage has to run before a push
 * arrives, because it attaches the handler that fills the map.
 */
#include "client/items/mall/ClientMall.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/net/requests/items/MallRequests.h"
#include "client/protocol/items/MallMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientMall)

namespace {

using Modules::UI::OpenShoppingCartType;

// A cart without a case of its own is bought as EBuyType_ShoppingCart.
EBuyType BuyTypeOf(OpenShoppingCartType cart)
{
    switch (cart) {
    case OpenShoppingCartType::BuyAll: return EBuyType::EBuyType_SaveMould;
    case OpenShoppingCartType::QuickBuy: return EBuyType::EBuyType_QuickBill;
    case OpenShoppingCartType::QuickBuyAndUse: return EBuyType::EBuyType_QuckBillAndUse;
    default: return EBuyType::EBuyType_ShoppingCart;
    }
}

// On false, items may already hold the lines before the failing one, so the callers drop the
// message. A cart in which no line counts gives true and adds nothing.
bool ListLines(OpenShoppingCartType cart, std::vector<BuyItem>& items)
{
    for (const Shared<Modules::UI::ShoppingCart_Goods>& line : Modules::UI::ShoppingCartData::Singleton().GetGoodsByType(cart)) {
        if (!line->Counts())
            continue;
        const ClientGoodsData& goods = *line->m_Goods;
        const u64 cost = line->Amount();
        // The request holds the cost in 32 bits. A price of 1,000,000 times 9,999 is
        // 9,999,000,000, above the limit of 4,294,967,295; the cast below would turn it into
        // 1,409,065,408.
        if (!std::in_range<u32>(cost)) {
            Log::Error("{0} of item {1} cost {2}, more than a purchase may: nothing is bought", line->m_BuyCount,
                goods.m_nItemType, cost);
            Modules::UI::TellKey("货币不足", Modules::UI::Tell::Tip);
            return false;
        }
        items.push_back({goods.m_nItemType, line->m_BuyCount, goods.m_CurrencyType, line->m_PriceType, static_cast<u32>(cost)});
    }
    return true;
}

} // namespace

void ClientMall::RegisterMessage()
{
    CurrentSortType = eMallGoodsSortType::DefaultSort;
    AppInterface::Requests<MallRequests>().RegPushMsg_Mall_Sync({this, &ClientMall::OnPushMsgMallAllGoodsInfo});
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientMall::CleanData});
}

void ClientMall::OnPushMsgMallAllGoodsInfo(const GameMsg_S2C_Mall_Sync& msg)
{
    // Goods that the message lacks stay in the map. A record for a known item replaces the entry,
    // while cart lines keep the pointer that they took earlier.
    for (const MallData& record : msg.m_listData)
        if (record.m_nCurrency >= MallCurrencyType::Min && record.m_nCurrency <= MallCurrencyType::Max)
            m_DicAllGoods[record.m_nItemType] = ClientGoodsData::Create(record);
        else
            Log::Warning("the goods {0} have the unknown currency {1} and are left out", record.m_nItemType, record.m_nCurrency);
}

Shared<ClientGoodsData> ClientMall::GetGoodsByID(u32 itemId) const
{
    const Shared<ClientGoodsData>* goods = m_DicAllGoods.Find(itemId);
    return goods ? *goods : nullptr;
}

Shared<ClientGoodsData> ClientMall::GetOffer(u32 itemId) const
{
    const Shared<ClientGoodsData> goods = GetGoodsByID(itemId);
    return goods && !goods->m_IsNotForSale ? goods : nullptr;
}

bool ClientMall::Buy(OpenShoppingCartType cart, Callback<u8> onBought)
{
    // The buyer's callback runs before the listeners of the broadcast.
    const auto onReturn = [onBought](const GameMsg_S2C_Mall_BuyRes& reply) {
        onBought(reply.m_nBuyType);
        Messenger::Broadcast(Str_OnMallBuyResHandle, reply.m_nBuyType);
    };
    return MallBuyGoods(cart, Modules::UI::Ask(m_life, onReturn, Modules::UI::Tell::Box));
}

bool ClientMall::MallBuyGoods(OpenShoppingCartType cart, Callback<const GameMsg_S2C_Mall_BuyRes&> onReturn)
{
    GameMsg_C2S_Mall_Buy msg;
    msg.m_nBuyType = static_cast<u8>(BuyTypeOf(cart));
    if (!ListLines(cart, msg.m_listItems))
        return false;
    // From here on, true only says that the request was handed over; the outcome comes with the
    // reply. If ListLines fails, onReturn is not called.
    AppInterface::Requests<MallRequests>().SendMsg_Mall_Buy(msg, std::move(onReturn));
    return true;
}

bool ClientMall::MallSendGoods(u32 roleID, OpenShoppingCartType cart)
{
    GameMsg_C2S_Mall_Send msg;
    msg.m_nTargetRoleID = roleID;
    if (!ListLines(cart, msg.m_listItems))
        return false;
    const auto onSent = [] { Messenger::Broadcast(Str_OnMallSendResHandle); };
    AppInterface::Requests<MallRequests>().SendMsg_Mall_Send(msg, Modules::UI::Ask(m_life, onSent, Modules::UI::Tell::Box));
    return true;
}

} // namespace ClientData
