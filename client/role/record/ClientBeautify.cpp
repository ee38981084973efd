/*
 * Keeps the local player's decoration cards in step with the server. A sync message replaces the
 * owned state in m_own, and later pushes and replies adjust it piece by piece. Windows write their
 * choices into mineNewDecorateDic; UseDecorate sends those that differ from the cards in use, and
 * m_used changes only once the server agrees. The theme and background in the sync message are
 * handed on to ClientDressup.
 */
#include "client/role/record/ClientBeautify.h"

#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientDressup.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientBeautify)

void ClientBeautify::RegisterMessage()
{
    auto client = AppInterface::Requests<PlayerRequests>();
    client.RegPushMsgSyncBeautifyInfo({this, &ClientBeautify::OnBeautifySync});
    client.RegPushMsgUnlockBeautify(
        m_life([this](const MSG_S2C_NotifyUnlockBeautify& msg) { AddUnlockBeautify(msg.type, msg.id); }));
}

void ClientBeautify::ForgetRole()
{
    // This also resets m_isTold, so isUnlock says no until the next sync message.
    m_own = {};
    mineNewDecorateDic.Clear();
    m_AllMerge.Clear();
}

ClientBeautify::Cards ClientBeautify::OfType(u32 type)
{
    return Config_t_beautify_card::Singleton().RowsWhere(
        [type](const Item_t_beautify_card& card) { return card.f_Type == type; });
}

void ClientBeautify::OnBeautifySync(const GameMSG_S2C_SyncBeautifyInfo& msg)
{
    // The values follow the order of the members of Own: told, used, unlocked, mount.
    m_own = {true, msg.info.m_decoratedDic, msg.info.m_unlockedDic, msg.m_nHorseCardID};
    // Merges instead of replacing, so a pending choice survives if the message has no card of its
    // type.
    for (const auto& [type, card] : msg.info.m_decoratedDic)
        mineNewDecorateDic.Set(type, card);
    ClientDressup::Singleton().Take({msg.m_nTheme, msg.m_nBackground});
}

u16 ClientBeautify::GetUsedDecorateId(EBeautifySetting type) const
{
    const u16* card = mineDecorateDic().Find(type);
    return card ? *card : u16(0);
}

bool ClientBeautify::isUsed(EBeautifySetting type, u32 id) const
{
    // Without the Contains check, id 0 would count as used for a type that has no card, because
    // GetUsedDecorateId returns 0 there.
    return mineDecorateDic().Contains(type) && GetUsedDecorateId(type) == id;
}

bool ClientBeautify::isUnlock(EBeautifySetting type, u32 id) const
{
    const std::vector<u16>* cards = m_own.m_unlocked.Find(type);
    return m_own.m_isTold && cards && std::ranges::count(*cards, id) != 0;
}

std::vector<u16> ClientBeautify::unlockedList() const
{
    std::vector<u16> all;
    // Zeros are dropped: a list of 0, 12 and 15 adds just 12 and 15.
    for (const auto& [type, cards] : m_own.m_unlocked)
        std::ranges::remove_copy(cards, std::back_inserter(all), 0);
    return all;
}

void ClientBeautify::AddUnlockBeautify(EBeautifySetting type, u16 id)
{
    // Creates an empty list for a type that had none. The check below keeps a repeated push from
    // adding the card twice.
    std::vector<u16>& cards = m_own.m_unlocked[type];
    if (std::ranges::count(cards, id) == 0)
        cards.push_back(id);
}

void ClientBeautify::BuyDecorate(EBeautifySetting type, u32 id)
{
    GameMsg_C2S_BeautifyBuy msg;
    msg.type = type;
    // The message carries 16 bits, so the id has to be below 65536.
    msg.id = static_cast<u16>(id);
    const auto answered = [](const GameMsg_S2C_BeautifyBuyRes& reply) {
        // The code goes out whether the purchase succeeded or not, so listeners must check it. The
        // owned cards are not changed here.
        Messenger::Broadcast(Str_OnBuyDecorateResHandle, reply.code);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifyBuy(msg, Modules::UI::Masked(m_life, answered));
}

void ClientBeautify::UseDecorate()
{
    // Only differences are sent. If cards 10 and 20 are in use for two types and 10 and 25 are
    // pending, just 25 goes out.
    Decorations changed;
    for (const auto& [type, card] : mineNewDecorateDic)
        if (!isUsed(type, card))
            changed.Set(type, card);
    if (changed.empty())
        return;
    // A choice that is made while the request is under way stays pending.
    const auto answered = [this, changed](const GameMsg_S2C_BeautifySettingRes& reply) {
        // After a refusal m_used stays as it was, so the same choices still differ and the next
        // call sends them again.
        if (reply.code == 0)
            for (const auto& [type, card] : changed)
                m_own.m_used.Set(type, card);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifySetting(
        GameMsg_C2S_BeautifySetting(changed), Modules::UI::Masked(m_life, answered));
}

void ClientBeautify::SendMsgBeautifyExchange(u16 exchangeID)
{
    const auto exchanged = [this](const GameMSG_S2C_BeautifyExchangeRes& reply) {
        for (const Row<Item_t_beautify_card> card :
            Config_t_beautify_card::Singleton().GetMergeCardByExchangeId(reply.m_nExchangeID))
            if (std::vector<u16>* cards =
                    m_own.m_unlocked.Find(static_cast<EBeautifySetting>(Config_t_beautify_card::GetType(card))))
                std::erase(*cards, card->f_Index);
        Messenger::Broadcast(Str_OnBeautifyExchangeSuc, reply.m_nExchangeID);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifyExchange(exchangeID, Modules::UI::Ask(m_life, exchanged));
}

OrderedMap<u32, ExchangeData>& ClientBeautify::AllMerge()
{
    // The result refers to the member, so a new call empties the groups an earlier caller still
    // holds and resets their m_isExchange.
    m_AllMerge.Clear();
    // Groups the parts by f_Exchange: two parts with the value 7 both land in group 7. Merged
    // cards, and cards with 0, belong to no group.
    for (const Row<Item_t_beautify_card> card : Config_t_beautify_card::Singleton().AllRows())
        if (card->f_Type != kMergedCard && card->f_Exchange != 0) {
            ExchangeData& group = m_AllMerge[card->f_Exchange];
            group.m_MergeId = card->f_Exchange;
            group.m_ExchangeConfig.push_back(card);
        }
    return m_AllMerge;
}

void ClientBeautify::SendMsgSetHorseCardID(u32 horseCardID)
{
    const auto changed = [this](const GameMsg_S2C_SetHorseCardIDRes& reply) {
        // Takes the id from the reply, not from the request, so the server has the last word.
        m_own.m_mount = reply.m_nHorsetCardID;
        Messenger::Broadcast(Str_OnSetHorseCardIDSuc, reply.m_nHorsetCardID);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgSetHorseCardID(horseCardID, Modules::UI::Ask(m_life, changed));
}

} // namespace ClientData
