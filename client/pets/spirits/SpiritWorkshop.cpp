/*
 * Keeps the client's copy of the magic array and of the exchange, and sends the requests that
 * change them or hatch eggs. The two lists arrive as pushed messages that rebuild the copy, while
 * replies to single actions patch one slot, one entry or the countdown, and only on success.
 * Whatever the outcome, the result is broadcast after the patch, so listeners read the new state.
 * Prices come from the configuration tables.
 */
#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"

// The magic array, the eggs and the exchange.

namespace ClientData {

using Modules::UI::Masked;

namespace {

std::vector<u32> PricesOf(SundryType type)
{
    // A missing row gives an empty list, so callers have to check for that before they index it.
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(type);
    return row ? row->PriceList() : std::vector<u32>();
}

} // namespace

void ClientSpirit::RegisterWorkshop()
{
    // The two list requests are sent without a callback, so their answers reach this object only
    // through these registrations. Without them m_listMagicArray would stay empty and
    // m_exchangeInfo null.
    auto client = AppInterface::Requests<SpriteRequests>();
    client.RegPushMsgSpriteGetMagicArrayListRes({this, &ClientSpirit::OnGetMagicArrayListResHandle});
    client.RegPushMsgSpriteGetExchangeListRes({this, &ClientSpirit::OnGetExchangeListResHandle});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientSpirit::SendMsgGetMagicArrayList});
    Messenger::AddListener(OnNewDay, m_life([this] {
        if (!IsNeedGetInfo())
            SendMsgGetExchangeList();
    }));
}

// ---- The magic array

void ClientSpirit::SendMsgGetMagicArrayList() { AppInterface::Requests<SpriteRequests>().SendMsgSpriteGetMagicArrayList({}); }

void ClientSpirit::OnGetMagicArrayListResHandle(const GameMsg_S2C_Sprite_GetMagicArrayListRes& msg)
{
    // The message holds the whole array, so the old slots are cleared first; appending to them
    // would leave two slots with the same Pos.
    CountMagicArrayDown(msg.m_nCountDown);
    m_listMagicArray.clear();
    for (const SpriteMagicArrayInfo& slot : msg.m_listSprites)
        m_listMagicArray.push_back({slot.m_nPos, slot.m_bLocked, slot.m_strSpriteID});
    Messenger::Broadcast(Str_OnGetMagicArrayRes);
}

// The end of the countdown is stored as a moment, so nothing has to tick. With 100 seconds left at
// server time 5000 it is 5100, and MagicArrayCD gives 60 at 5040. Past the end MagicArrayCD is
// negative.
void ClientSpirit::CountMagicArrayDown(i32 seconds) { m_magicArrayLaunchTime = ServerClock::SavedServerTime() + seconds; }

ClientSpiritMagicArrayData* ClientSpirit::SlotAt(u8 pos)
{
    // The pointer leads into m_listMagicArray and is void once the list is filled again, so it
    // must not be kept.
    const auto found = std::ranges::find(m_listMagicArray, pos, &ClientSpiritMagicArrayData::Pos);
    return found == m_listMagicArray.end() ? nullptr : &*found;
}

void ClientSpirit::SendMsgMagicArrayUnlock(u8 pos)
{
    GameMsg_C2S_Sprite_MagicArrayUnlock msg;
    msg.m_nPos = pos;
    // The closure keeps the position, not the slot, because a new list may arrive before the
    // reply. If the slot is gone by then, only the event is sent.
    const auto onReply = [this, pos](const GameMsg_S2C_Sprite_MagicArrayUnlockRes& reply) {
        if (ClientSpiritMagicArrayData* slot = SlotAt(pos);
            slot && reply.m_nRes == ESpriteMagicArrayUnlockRes::ESpriteMagicArrayUnlockRes_Success)
            slot->IsLocked = false;
        Messenger::Broadcast(Str_OnMagicArrayUnlockRes, reply.m_nRes);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteMagicArrayUnlock(msg, Masked(m_life, onReply));
}

void ClientSpirit::SendMsgMagicArrayReplace(u8 pos, std::string spiritID)
{
    GameMsg_C2S_Sprite_MagicArrayReplace msg;
    msg.m_nPos = pos;
    msg.m_strReplaceID = spiritID;
    // The reply is not asked which spirit now lies there; the ID that was sent is kept in the
    // closure and written into the slot on success.
    const auto onReply = [this, pos, spiritID](const GameMsg_S2C_Sprite_MagicArrayReplaceRes& reply) {
        if (ClientSpiritMagicArrayData* slot = SlotAt(pos);
            slot && reply.m_nRes == ESpriteMagicArrayReplaceRes::ESpriteMagicArrayReplaceRes_Success)
            slot->SpiritSingleID = spiritID;
        Messenger::Broadcast(Str_OnMagicArrayReplacePosRes, reply.m_nRes);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteMagicArrayReplace(msg, Masked(m_life, onReply));
}

void ClientSpirit::SendMsgMagicArraySpeedUp(i16 reduceTime)
{
    GameMsg_C2S_Sprite_MagicArraySpeedUp msg;
    msg.m_nReduceTime = reduceTime;
    const auto onReply = [this](const GameMsg_S2C_Sprite_MagicArraySpeedUpRes& reply) {
        // The server's new countdown replaces the old one, so reduceTime is never subtracted here.
        // After a failure the old end stands.
        if (reply.m_nRes == ESpriteMagicArraySpeedUpRes::ESpriteMagicArraySpeedUpRes_Success)
            CountMagicArrayDown(reply.m_nCountDown);
        Messenger::Broadcast(Str_OnMagicArraySpeedUpRes, reply.m_nRes);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteMagicArraySpeedUp(msg, Masked(m_life, onReply));
}

void ClientSpirit::SendMsgMagicArrayReceive()
{
    // The slots keep their spirits here; success only starts the next countdown. The list of IDs
    // goes to the listeners and is not stored.
    const auto onReply = [this](const GameMsg_S2C_Sprite_MagicArrayReceiveRes& reply) {
        if (reply.m_nRes == ESpriteMagicArrayReceiveRes::ESpriteMagicArrayReceiveRes_Success)
            CountMagicArrayDown(reply.m_nCountDown);
        Messenger::Broadcast(Str_OnMagicArrayLaunchRes, reply.m_nRes, reply.m_listMagicID);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteMagicArrayReceive({}, Masked(m_life, onReply));
}

bool ClientSpirit::MagicArrayIsValid() const
{
    // One slot with a spirit is enough, and its lock is not looked at.
    return std::ranges::any_of(m_listMagicArray, [](const auto& slot) { return !slot.SpiritSingleID.empty(); });
}

int ClientSpirit::MagicArrayCD() const { return static_cast<int>(m_magicArrayLaunchTime - ServerClock::SavedServerTime()); }

// A countdown of 0 or below means that the time is up, hence the comparison with 1.
bool ClientSpirit::AnyArrayDeploymentCanStart() const { return MagicArrayIsValid() && MagicArrayCD() < 1; }

bool ClientSpirit::CheckSpiritPutMagicArray(std::string_view singleID) const
{
    // A spirit in a locked slot does not count as placed.
    return std::ranges::any_of(
        m_listMagicArray, [&](const auto& slot) { return !slot.IsLocked && slot.SpiritSingleID == singleID; });
}

u32 ClientSpirit::GetMagicArrayUnlockPrices() const
{
    const std::vector<u32> prices = PricesOf(SundryType::MagicArraySlotPrice);
    // The price depends on how many slots were opened beyond the free ones. With 2 free and 3
    // open, 1 was bought, so prices[1] applies. The clamp gives the first price if fewer are open
    // than are free, and the last one once the list is used up. The count is signed so that it can
    // fall below 0. The check for an empty list must stay, since the clamp's upper bound would be
    // -1.
    const auto open = std::ranges::count(m_listMagicArray, false, &ClientSpiritMagicArrayData::IsLocked);
    const auto bought = open - std::ptrdiff_t{Config_t_system_config::Number<u32>(SystemSetting::kFreeMagicSlots)()};
    return prices.empty() ? 0 : prices.at(std::clamp<std::ptrdiff_t>(bought, 0, std::ssize(prices) - 1));
}

// ---- Eggs

void ClientSpirit::SendMsgHatch(ESpriteHatchType hatchType, u8 hatchEgg)
{
    GameMsg_C2S_Sprite_Hatch msg;
    msg.m_nHatchType = hatchType;
    msg.m_nHatchEgg = hatchEgg;
    // Nothing is stored here; the hatched IDs reach the listeners only through this event.
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteHatch(msg, Masked(m_life, [](const GameMsg_S2C_Sprite_HatchRes& reply) {
        Messenger::Broadcast(Str_OnSpiritHatchRes, reply.m_nRes, reply.m_listHatchID);
    }));
}

// ---- The exchange

u32 ClientSpiritExchangeItem::exchangePrice() const { return exchangeConfig ? exchangeConfig->f_GoldBellPrice : 0; }
// Both prices are 0 without a row, so a 0 does not prove that an entry is free of charge.
u32 ClientSpiritExchangeItem::unlockPrice() const { return exchangeConfig ? exchangeConfig->f_DiamondPrice : 0; }

void ClientSpiritExchangeInfo::UnlockItem(u16 exchangeID)
{
    for (ClientSpiritExchangeItem& item : listItems)
        if (item.exchangeID == exchangeID)
            item.bUnlock = false;
}

void ClientSpiritExchangeInfo::SetItemVaild(u16 exchangeID)
{
    for (ClientSpiritExchangeItem& item : listItems)
        if (item.exchangeID == exchangeID)
            item.bValid = false;
}

void ClientSpirit::SendMsgGetExchangeList() { AppInterface::Requests<SpriteRequests>().SendMsgSpriteGetExchangeList({}); }

void ClientSpirit::OnGetExchangeListResHandle(const GameMsg_S2C_Sprite_GetExchangeListRes& msg)
{
    // A fresh object is built instead of changing the old one, so whoever still holds the earlier
    // offers keeps them unchanged.
    m_exchangeInfo = MakeShared<ClientSpiritExchangeInfo>();
    m_exchangeInfo->alreadyRefreshCount = msg.m_nRefreshCount;
    m_exchangeInfo->freeRefreshCount = msg.m_nFreeRefreshCount;
    for (const SpriteExchangeInfo& told : msg.m_listExchange) {
        ClientSpiritExchangeItem& item = m_exchangeInfo->listItems.emplace_back();
        item.exchangeID = told.m_nExchangeID;
        // The flag is true for a locked entry, so the server's value is copied without negation.
        item.bUnlock = told.m_bLocked;
        item.bValid = told.m_bValid;
        item.exchangeConfig = Config_t_spirit_exchange::Singleton().GetConfig(told.m_nExchangeID);
        // Only the first reward of the row is shown as the item. An entry without a row or rewards
        // stays in the list with a null itemData, so readers must check it.
        const Rewards goods = item.exchangeConfig ? TableText::ParseRewards(item.exchangeConfig->f_ExchangeItem) : Rewards();
        if (!goods.empty())
            item.itemData = ClientItemData::CreateItem(
                goods.front().ItemID, static_cast<u32>(goods.front().ItemCount), static_cast<i32>(goods.front().HoldTime));
    }
    Messenger::Broadcast(Str_OnSpiritGetExchangeRes);
}

void ClientSpirit::SendMsgExchangeRefresh()
{
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteExchangeRefresh(
        {}, Masked(m_life, [](const GameMsg_S2C_Sprite_ExchangeRefreshRes& reply) {
            // The stored offers and counters are not touched by this reply;
            // OnGetExchangeListResHandle is what replaces them.
            Messenger::Broadcast(Str_OnSpiritExchangeRefreshRes, reply.m_nRes);
        }));
}

void ClientSpirit::SendMsgExchangeUnlock(u16 exchangeID)
{
    GameMsg_C2S_Sprite_ExchangeUnlock msg;
    msg.m_nExchangeID = exchangeID;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteExchangeUnlock(
        msg, Masked(m_life, [this](const GameMsg_S2C_Sprite_ExchangeUnlockRes& reply) {
            // m_exchangeInfo is null until the first list has come. The entry is found by the ID
            // in the reply, and an ID that is not on offer changes nothing.
            if (m_exchangeInfo && reply.m_nRes == ESpriteExchangeUnlockRes::ESpriteExchangeUnlockRes_Success)
                m_exchangeInfo->UnlockItem(reply.m_nExchangeID);
            Messenger::Broadcast(Str_OnSpiritExchangeUnlockRes, reply.m_nRes, reply.m_nExchangeID);
        }));
}

void ClientSpirit::SendMsgExchange(u16 exchangeID)
{
    GameMsg_C2S_Sprite_Exchange msg;
    msg.m_nExchangeID = exchangeID;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteExchange(
        msg, Masked(m_life, [this](const GameMsg_S2C_Sprite_ExchangeRes& reply) {
            if (m_exchangeInfo && reply.m_nRes == ESpriteExchangeRes::ESpriteExchangeRes_Success)
                m_exchangeInfo->SetItemVaild(reply.m_nExchangeID);
            Messenger::Broadcast(Str_OnSpiritExchangeRes, reply.m_nRes, reply.m_nExchangeID);
        }));
}

/* static */ std::vector<u32> ClientSpirit::RefreshExchangePrices() { return PricesOf(SundryType::SpiritExchangeRefreshPrice); }

/* static */ MallCurrencyType ClientSpirit::RefreshCurrency()
{
    // The currency stands in the same row as the prices of RefreshExchangePrices; without that row
    // it falls back to gems.
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::SpiritExchangeRefreshPrice);
    return row ? row->f_CurrencyType : MallCurrencyType::MallCurrencyType_Gem;
}

} // namespace ClientData
