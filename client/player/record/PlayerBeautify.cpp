/*
 * Keeps the player's beautify cards and profile decorations in step with the server. A sync fills
 * the worn cards, the unlocked cards and the dress-up ids in m_kept, which the queries about cards
 * read. Windows put their choices into mineNewDecorateDic; UseDecorate sends those that differ
 * from the worn cards and records them once the server accepts. Merge groups and head frames are
 * built from the config tables, and a head frame's ownership comes from the bag.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/bag/ClientItem.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/player/record/ClientBeautify.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

void ClientPlayer::OnBeautifySync(const GameMSG_S2C_SyncBeautifyInfo& msg)
{
    m_kept.m_hasBeautifyInfo = true;
    m_kept.m_DressedUp = {msg.m_nTheme, msg.m_nBackground};
    m_kept.m_CurSetHorseCardID = msg.m_nHorseCardID;
    m_kept.m_mineDecorateDic = msg.info.m_decoratedDic;
    m_kept.m_unlockedDic = msg.info.m_unlockedDic;
    // A type in the message loses its pending choice to the worn card; a type that is missing from
    // it keeps its choice.
    for (const auto& [type, card] : msg.info.m_decoratedDic)
        mineNewDecorateDic.Set(type, card);
}

u16 ClientPlayer::GetUsedDecorateId(EBeautifySetting type) const
{
    const u16* card = mineDecorateDic().Find(type);
    return card ? *card : u16(0);
}

bool ClientPlayer::isUsed(EBeautifySetting type, u32 id) const
{
    // Without Contains, id 0 would count as used for a type that has no entry, since
    // GetUsedDecorateId returns 0 there too. UseDecorate would then hold back a pending 0.
    return mineDecorateDic().Contains(type) && GetUsedDecorateId(type) == id;
}

bool ClientPlayer::isUnlock(EBeautifySetting type, u32 id) const
{
    const std::vector<u16>* cards = m_kept.m_unlockedDic.Find(type);
    // Before the first sync this is false even for cards that AddUnlockBeautify has recorded.
    return m_kept.m_hasBeautifyInfo && cards && std::ranges::count(*cards, id) != 0;
}

std::vector<u16> ClientPlayer::unlockedList() const
{
    std::vector<u16> all;
    // Zeros are dropped, but an id listed under two types stays twice: {0, 3} and {3, 7} give 3,
    // 3, 7.
    for (const auto& [type, cards] : m_kept.m_unlockedDic)
        std::ranges::remove_copy(cards, std::back_inserter(all), 0);
    return all;
}

void ClientPlayer::AddUnlockBeautify(EBeautifySetting type, u16 id)
{
    std::vector<u16>& cards = m_kept.m_unlockedDic[type];
    if (std::ranges::count(cards, id) == 0)
        cards.push_back(id);
}

void ClientPlayer::BuyDecorate(EBeautifySetting type, u32 id)
{
    GameMsg_C2S_BeautifyBuy msg;
    msg.type = type;
    msg.id = static_cast<u16>(id);
    // The code goes out after a refusal too, so listeners must check it. The unlocked cards are
    // left as they are here.
    const auto answered = [](const GameMsg_S2C_BeautifyBuyRes& reply) {
        Messenger::Broadcast(Str_OnBuyDecorateResHandle, reply.code);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifyBuy(msg, Modules::UI::Masked(m_life, answered));
}

void ClientPlayer::UseDecorate()
{
    Decorations changed;
    for (const auto& [type, card] : mineNewDecorateDic)
        if (!isUsed(type, card))
            changed.Set(type, card);
    if (changed.empty())
        return;
    // A choice that is made while the request is under way stays pending.
    const auto answered = [this, changed](const GameMsg_S2C_BeautifySettingRes& reply) {
        // After a refusal nothing is recorded, so the same choices still differ and go out again
        // with the next call.
        if (reply.code == 0)
            for (const auto& [type, card] : changed)
                m_kept.m_mineDecorateDic.Set(type, card);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifySetting(
        GameMsg_C2S_BeautifySetting(changed), Modules::UI::Masked(m_life, answered));
}

void ClientPlayer::SendMsgBeautifyExchange(u16 exchangeID)
{
    const auto exchanged = [this](const GameMSG_S2C_BeautifyExchangeRes& reply) {
        // The cards that the table lists for this exchange stop being unlocked before the
        // broadcast, so listeners already see them gone.
        for (const Row<Item_t_beautify_card> card :
            Config_t_beautify_card::Singleton().GetMergeCardByExchangeId(reply.m_nExchangeID))
            if (std::vector<u16>* cards =
                    m_kept.m_unlockedDic.Find(static_cast<EBeautifySetting>(Config_t_beautify_card::GetType(card))))
                std::erase(*cards, card->f_Index);
        Messenger::Broadcast(Str_OnBeautifyExchangeSuc, reply.m_nExchangeID);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgBeautifyExchange(exchangeID, Modules::UI::Ask(m_life, exchanged));
}

OrderedMap<u32, ExchangeData>& ClientPlayer::AllMerge()
{
    // Callers hold a reference to this same map, so a new call empties and refills what they hold.
    m_AllMerge.Clear();
    for (const Row<Item_t_beautify_card> card : Config_t_beautify_card::Singleton().AllRows())
        if (card->f_Type != ClientBeautify::kMergedCard && card->f_Exchange != 0) {
            // Rows with f_Exchange 40, 0 and 40 give one group, 40, with two cards.
            ExchangeData& group = m_AllMerge[card->f_Exchange];
            group.m_MergeId = card->f_Exchange;
            group.m_ExchangeConfig.push_back(card);
        }
    return m_AllMerge;
}

bool ClientPlayer::IsHaveDressedUp(u32 itemID) { return itemID == 0 || ClientItem::Singleton().GetItemAllCount(itemID) != 0; }

std::vector<HeadFramData> ClientPlayer::AllHeadFrame()
{
    std::vector<HeadFramData> frames;
    for (const Row<Item_t_Headframe> frame : Config_t_Headframe::Singleton().HeadFrameList()) {
        if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(frame->f_HeadframeID))
            frames.push_back({frame, item, IsHaveDressedUp(frame->f_HeadframeID)});
        else
            Log::Error("t_item 中未找到itemid：  {0}", frame->f_HeadframeID);
    }
    // Owned frames sort first because false is less than true, then by f_FirstOrder; equal ones
    // keep the table's order. Owned 5, unowned 1 and owned 2 become 2, 5, 1.
    std::ranges::stable_sort(
        frames, {}, [](const HeadFramData& frame) { return std::pair(!frame.m_Have, frame.m_HeadframeConfig->f_FirstOrder); });
    // The default goes in after the sort because its m_HeadframeConfig is null and the sort key
    // reads that row.
    frames.insert(frames.begin(), {.m_Have = 1, .isDefault = true});
    return frames;
}

} // namespace ClientData
