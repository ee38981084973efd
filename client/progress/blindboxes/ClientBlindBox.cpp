/*
 * Keeps the player's boxes, badges and collected styles in step with the server and filters the
 * series that are on sale. RegisterMessage has to run first, because it reads the luck costs,
 * sorts the goods list that the sale queries filter, and registers the handlers for server
 * messages. Replies that alter the stored data do so before they broadcast, so listeners already
 * read the new state.
 */
#include "client/progress/blindboxes/ClientBlindBox.h"

#include "client/config/SexType.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/progress/BlindBoxRequests.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Random.h"

namespace ClientData {

CLIENT_DATA(ClientBlindBox)

using Modules::UI::Ask;
using Modules::UI::UIMessageMgr;

namespace {

BlindBoxRequests BlindBoxServer() { return AppInterface::Requests<BlindBoxRequests>(); }

// A missing setting gives a cost of 0. The cost is a u8, like the spent luck in the reply, which
// the shelf cells compare with it.
u8 LuckCost(u32 setting)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(setting);
    return row ? ParseOrZero<u8>(row->f_value) : u8{};
}

/// Returns the series of the list that a player of this sex can buy now, and for which the condition holds.
template <class Condition>
ClientBlindBox::SeriesList OnSale(const ClientBlindBox::SeriesList& all, Sex_Type sex, const Condition& condition)
{
    // The time is read once, so each series is judged by the same moment. The result keeps the
    // order of the list passed in.
    const DateTime now = ServerClock::CurDtServerTime();
    ClientBlindBox::SeriesList found;
    for (const Row<Item_t_blindbox_series>& series : all)
        if ((series->f_Gender == sex || series->f_Gender == Sex_Type::Both) && condition(*series) &&
            Config_t_blindbox_series::IsOpen(series, now))
            found.push_back(series);
    return found;
}

} // namespace

void ClientBlindBox::RegisterMessage()
{
    m_ConsumeLittleLuckyValue = LuckCost(SystemSetting::kLittleLuckCost);
    m_ConsumeSuperLuckLuckyValue = LuckCost(SystemSetting::kSuperLuckCost);
    // The list is emptied first, so that registering again does not list a series twice.
    m_AllBlindBoxGoodsList.clear();
    for (const Item_t_blindbox_series& series : Config_t_blindbox_series::Singleton().Array)
        m_AllBlindBoxGoodsList.push_back(&series);
    // The minus sign puts higher f_NewHot values first: 1 becomes -1 and sorts before 0. Equal
    // values go by rising discount, then currency, and the series id settles the rest.
    std::ranges::stable_sort(m_AllBlindBoxGoodsList, {}, [](const Row<Item_t_blindbox_series>& series) {
        return std::tuple(-int{series->f_NewHot}, series->f_Discount, series->f_Currency, series->f_BlindBoxSeriesID);
    });
    BlindBoxServer().RegMsg_GetBlindBoxInfo({this, &ClientBlindBox::SyncBlindboxInfo});
    BlindBoxServer().RegMsg_AddBlindBoxBadge({this, &ClientBlindBox::Msg_AddBlindBoxBadge});
    BlindBoxServer().RegMsg_AddBlindbox({this, &ClientBlindBox::Msg_AddBlindboxRes});
}

// Drops what belongs to the player. The sorted goods list, the luck costs and the choice about the
// effect stay.
void ClientBlindBox::ClearData()
{
    m_mapBlindbox.Clear();
    m_ListBadge.clear();
    m_mapBlindBoxSeries.Clear();
    m_ListCurrVecID.clear();
    m_CurrGuideModule = CurrGuideModule::None;
}

// ---- What the player has

ClientBlindBox::Boxes ClientBlindBox::BoxesOf(EBlindboxStatus status) const
{
    // The caller gets its own map, so a box that is opened or removed later does not change it.
    Boxes boxes;
    for (const auto& [id, box] : m_mapBlindbox)
        if (box.m_nStatus == status)
            boxes.Set(id, box);
    return boxes;
}

std::vector<u16> ClientBlindBox::GetHaveStyeBySeriesID(u32 seriesID) const
{
    // The collection is keyed by u16, so the id is narrowed first. A series without collected
    // styles gives an empty list.
    const std::vector<u16>* styles = m_mapBlindBoxSeries.Find(static_cast<u16>(seriesID));
    return styles ? *styles : std::vector<u16>();
}

void ClientBlindBox::SyncBlindboxInfo(const GameMsg_S2C_Blindbox_SyncInfo& msg)
{
    // The message replaces all three collections instead of merging them, and no event is
    // broadcast for it.
    m_mapBlindbox = msg.m_blindbox.m_mapBlindbox;
    m_ListBadge = msg.m_blindbox.m_setBadge;
    m_mapBlindBoxSeries = msg.m_blindbox.m_mapBlindBoxSeries;
}

void ClientBlindBox::Msg_AddBlindBoxBadge(const GameMsg_S2C_Blindbox_AddBadge& msg)
{
    m_ListBadge.push_back(msg.m_nBadgeID);
    UIMessageMgr::ShowMessageTipsById("您获得了一个盲盒徽章,快去个人信息界面查看.");
    Messenger::Broadcast(BlindBox_AddBlindBoxBadge);
}

void ClientBlindBox::Msg_AddBlindboxRes(const GameMsg_S2C_Blindbox_AddBlindbox& msg)
{
    m_mapBlindbox.Set(msg.m_nID, msg.m_blindbox);
    UIMessageMgr::ShowMessageTipsById("好友赠送给你一个盲盒，快去盲盒界面开盒");
    Messenger::Broadcast(BlindBox_AddBlindbox);
}

// ---- What is on sale

ClientBlindBox::SeriesList ClientBlindBox::GetAllGoods(Sex_Type sex) const
{
    return OnSale(m_AllBlindBoxGoodsList, sex, [](const Item_t_blindbox_series&) { return true; });
}

ClientBlindBox::SeriesList ClientBlindBox::GetRecommendGoods(Sex_Type sex) const
{
    return OnSale(m_AllBlindBoxGoodsList, sex, [](const Item_t_blindbox_series& series) { return series.f_Recommend == 1; });
}

ClientBlindBox::SeriesList ClientBlindBox::GetCurrTagGoods(Sex_Type sex, CurrShowTag tag) const
{
    // The tag's number is compared with the table's value, from Cloth = 0 to LimitedTime = 5, so
    // the order of the enum must not change.
    return OnSale(m_AllBlindBoxGoodsList, sex,
        [tag](const Item_t_blindbox_series& series) { return series.f_Classification == static_cast<u16>(tag); });
}

/* static */ std::vector<std::string> ClientBlindBox::GetTipsListString(std::size_t tipsCount, u32 seriesID, u32 styleID)
{
    const Row<Item_t_blindbox> style = Config_t_blindbox::Singleton().GetConfig(styleID);
    if (!style)
        return {};
    Rows<Item_t_blindbox> others = Config_t_blindbox::Singleton().GetListCurrSeriesItem(seriesID);
    // The style itself is taken out of the others, or its name could appear twice.
    std::erase(others, style);
    // The real name goes in first, so it is there whatever the count. With a tipsCount of 3 and
    // five styles in the series, two of the four others join it. A smaller series gives a shorter
    // list.
    std::vector<std::string> names{style->f_StyleName()};
    for (const i32 place : CommonFunc::GetRandomSequence(static_cast<i32>(others.size())))
        if (names.size() < tipsCount)
            names.push_back(others[static_cast<std::size_t>(place)]->f_StyleName());
    // Without this swap the real name would stand first each time and give itself away.
    std::swap(names.front(), names[static_cast<std::size_t>(Random::Range(0, static_cast<int>(names.size())))]);
    return names;
}

// ---- Requests

void ClientBlindBox::SendMsg_RefreshBlindBox(u32 seriesID)
{
    const auto keep = [this](const GameMsg_S2C_Blindbox_RefreshRes& reply) {
        m_ListCurrVecID = reply.m_vecID;
        Messenger::Broadcast(BlindBox_RefreshBlindBox);
    };
    BlindBoxServer().SendMsg_RefreshBlindBox(static_cast<u16>(seriesID), Ask(m_life, keep));
}

void ClientBlindBox::SendMsg_UseLucky(u32 luck, u16 styleID)
{
    // The style is captured from the request, so that each cell can tell whether the hint is meant
    // for it.
    const auto tell = [styleID](const GameMsg_S2C_Blindbox_UseLuckyRes& reply) {
        Messenger::Broadcast(BlindBox_UseLucky, reply.m_nMsgCode, reply.m_nCount, styleID);
    };
    // Masked is used here instead of Ask because refusals are broadcast too; the listener has to
    // check the result code.
    BlindBoxServer().SendMsg_UseLucky(luck, Modules::UI::Masked(m_life, tell));
}

void ClientBlindBox::SendMsg_BuyBlindbox(u32 couponID, const std::vector<u16>& styleIDs)
{
    const auto keep = [this](const GameMsg_S2C_Blindbox_BuyRes& reply) {
        // A box that is already known keeps its local record, and only new ids are added.
        for (const auto& [id, box] : reply.m_mapBlindbox)
            if (!m_mapBlindbox.Find(id))
                m_mapBlindbox.Set(id, box);
        Messenger::Broadcast(BlindBox_BuyBlindbox, reply.m_nMsgCode);
    };
    BlindBoxServer().SendMsg_BuyBlindbox(couponID, styleIDs, Ask(m_life, keep));
}

void ClientBlindBox::SendMsg_OpenBlindBox(u32 boxID)
{
    const auto open = [this](const GameMsg_S2C_Blindbox_OpenRes& reply) {
        // The status changes before the broadcast, which moves the box from the closed list to the
        // open one. An unknown id is only logged, and the event still goes out.
        if (BlindboxData* box = m_mapBlindbox.Find(reply.m_nID))
            box->m_nStatus = EBlindboxStatus::EBlindboxStatus_Open;
        else
            Log::Info("An opened box is unknown: {0}", reply.m_nID);
        Messenger::Broadcast(BlindBox_OpenBlindBox, reply.m_nMsgCode);
    };
    BlindBoxServer().SendMsg_OpenBlindBox(boxID, Ask(m_life, open));
}

void ClientBlindBox::SendMsg_SendBlindBox(u32 boxID, u32 friendID)
{
    const auto remove = [this](const GameMsg_S2C_Blindbox_SendRes& reply) {
        m_mapBlindbox.Remove(reply.m_nID);
        Messenger::Broadcast(BlindBox_SendBlindBox, reply.m_nMsgCode);
    };
    BlindBoxServer().SendMsg_SendBlindBox(boxID, friendID, Ask(m_life, remove));
}

void ClientBlindBox::SendMsg_DestroyBlindBox(u32 boxID, bool isRecycled)
{
    BlindBoxServer().SendMsg_DestroyBlindBox(boxID, isRecycled, Ask(this, &ClientBlindBox::OnTakenOut));
}

/// A box whose content went into the bag counts for its series.
void ClientBlindBox::OnTakenOut(const GameMsg_S2C_Blindbox_DestroyRes& reply)
{
    // The pointer leads into the map, so everything that needs the box must happen before Remove
    // below.
    const BlindboxData* box = m_mapBlindbox.Find(reply.m_nID);
    const Row<Item_t_blindbox> style = box ? Config_t_blindbox::Singleton().GetConfig(box->m_nType) : nullptr;
    // The style is null if the box or its table row is unknown; then nothing is collected, but the
    // box is still removed and the event sent. A recovered box does not count either.
    if (style && !reply.m_bRecycle) {
        // The index operator creates the entry when this is the first style of its series.
        std::vector<u16>& collected = m_mapBlindBoxSeries[static_cast<u16>(style->f_SeriesID)];
        // Each style is listed once: taking out a second box of style 12 leaves the list as it
        // was.
        if (std::ranges::count(collected, box->m_nType) == 0)
            collected.push_back(box->m_nType);
    }
    m_mapBlindbox.Remove(reply.m_nID);
    Messenger::Broadcast(BlindBox_DestroyBlindBox, reply.m_nMsgCode, reply.m_bRecycle);
}

} // namespace ClientData
