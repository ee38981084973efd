/*
 * Keeps the client's copy of the wishing well's state and sends its requests. Refresh prices come
 * from the sundry table on registration, while the counts, offers and wish records are replaced as
 * a whole by the server's push. A reply to a request is only passed on as an event with its code,
 * so windows listen to the events and then read the state from here.
 */
#include "client/progress/wishing/ClientWishingWell.h"

#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

// The red dot is tied to the sprite well alone; a free wish at the angel well does not meet its
// condition.
CLIENT_DATA(ClientWishingWell)
RED_DOT_CONDITION(WishingWell, ClientWishingWell, IsSpriteFree)

using Modules::UI::Masked;

void ClientWishingWell::RegisterMessage()
{
    // ClearData() empties the prices too, and no push brings them back, so they are read again on
    // each registration.
    InitData();
    AppInterface::Requests<PlayerRequests>().RegPushMsgWishingWellInfo({this, &ClientWishingWell::OnPushMsgInfo});
}

void ClientWishingWell::RemoveMessage() { AppInterface::Requests<PlayerRequests>().RemoveAllWishingWellRegisterMsg(); }

void ClientWishingWell::InitData()
{
    // Clearing first means that a missing row leaves no old prices behind, and NextRefreshPrice()
    // then has none to give.
    m_RefreshPrice.clear();
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::WishingWellRefreshPrice);
    if (!row)
        return;
    m_RefreshPrice = TableText::ParseUIntArray(row->f_Value);
    m_RefreshCurrency = static_cast<MallCurrencyType>(static_cast<u8>(row->f_CurrencyType));
}

void ClientWishingWell::ClearData()
{
    m_RefreshPrice.clear();
    m_RefreshCurrency = MallCurrencyType::MallCurrencyType_Gold;
    // Without this reset SendMsgGetInfo() would send nothing after a clear, and the offers and
    // records would stay empty until the server pushed by itself.
    m_IsGetInfo = false;
    m_RefreshCount = 0;
    m_DicExchangeData.Clear();
    m_DicRecord.Clear();
}

void ClientWishingWell::OnPushMsgInfo(const GameMsg_S2C_WishingWellInfo& msg)
{
    m_IsGetInfo = true;
    m_RefreshCount = msg.m_ExchangeData.m_RefreshTimes;
    m_DicExchangeData = msg.m_ExchangeData.m_DicExchangeData;
    m_DicRecord = msg.m_WishRecord;
    // The event carries no data and its listeners read this object, so it must come after all the
    // fields are set.
    Messenger::Broadcast(Str_OnRefreshInfo);
}

// ---- Requests

void ClientWishingWell::SendMsgGetInfo()
{
    // The flag is set by the push, not by sending, so calls made before the answer arrives each
    // send a request.
    if (!m_IsGetInfo)
        AppInterface::Requests<PlayerRequests>().SendMsgWishingWellGetInfo(GameMsg_C2S_WishingWellInfo());
}

void ClientWishingWell::RefreshExchangeItem()
{
    const auto tell = [](const GameMsg_S2C_WishingWellRefreshExchangeItem& reply) {
        Messenger::Broadcast(Str_OnRefreshExchangeItem, reply.m_nMsgCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgWishingWellRefreshExchangeItem(
        GameMsg_C2S_WishingWellRefreshExchangeItem(), Masked(m_life, tell));
}

void ClientWishingWell::ExchangeItem(u32 exchangeID)
{
    GameMsg_C2S_WishingWellExchangeItem msg;
    msg.m_ExchangeID = exchangeID;
    const auto tell = [](const GameMsg_S2C_WishingWellExchangeItem& reply) {
        Messenger::Broadcast(Str_OnExchangeItem, reply.m_nMsgCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgWishingWellExchangeItem(msg, Masked(m_life, tell));
}

void ClientWishingWell::WishingWellCall(u32 wishPoolID, eWishingWellCallType callType)
{
    GameMsg_C2S_WishingWellCall msg;
    msg.m_WishingWellID = wishPoolID;
    msg.m_WishingWellType = static_cast<u8>(callType);
    // The won items are passed by reference to the reply, so a listener that keeps them needs its
    // own copy.
    const auto tell = [](const GameMsg_S2C_WishingWellCall& reply) {
        Messenger::Broadcast(Str_OnWishingWellCall, reply.m_nMsgCode, reply.m_ListItem);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgWishingWellCall(msg, Masked(m_life, tell));
}

// ---- Queries

const CWishingWellRecord* ClientWishingWell::GetWishingWellRecord(eWishingWellType type) const
{
    return m_DicRecord.Find(static_cast<u8>(type));
}

/* static */ bool ClientWishingWell::IsFree(eWishingWellType type)
{
    // A well without a record counts as not free. Otherwise a free wish must be left and its time
    // reached: with m_LastFreeTime at 1000 it is free from server time 1000 on, but not at 999.
    const CWishingWellRecord* record = Singleton().GetWishingWellRecord(type);
    if (!record || record->m_LeftFreeCount == 0)
        return false;
    return i64{record->m_LastFreeTime} <= ServerClock::SavedServerTime();
}

/* static */ u32 ClientWishingWell::CoinCount(eWishingWellType type)
{
    return ClientItem::Singleton().GetItemNum(
        type == eWishingWellType::Sprite ? eConsumeItemType::SpriteCoin : eConsumeItemType::AngelCoin);
}

/* static */ u32 ClientWishingWell::MaxRefreshNum()
{
    const Row<Item_t_vip> row = VipStanding::Config();
    // Without a row the limit is 0, at which the shop refuses every refresh.
    return row ? row->f_RefreshNumOfWishPoolExchange : 0;
}

std::optional<u32> ClientWishingWell::NextRefreshPrice() const
{
    if (m_RefreshPrice.empty())
        return std::nullopt;
    // The refreshes already made are the index, held at the last entry. With prices 10, 20 and 50,
    // a count of 0 gives 10, and counts of 2 or 7 give 50. The check for an empty list must come
    // first, as size() - 1 would wrap.
    return m_RefreshPrice[std::min<std::size_t>(m_RefreshCount, m_RefreshPrice.size() - 1)];
}

} // namespace ClientData
