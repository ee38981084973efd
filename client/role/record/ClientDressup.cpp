/*
 * Lists the themes, backgrounds and head frames that the player can choose and sends the choice to
 * the server. Ownership is looked up in the bag each time a list is built, so a list goes stale
 * when the bag changes. Each change is stored from the server's reply and only then broadcast, so
 * listeners see the new state.
 */
#include "client/role/record/ClientDressup.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientDressup)

using Modules::UI::Ask;

ClientDressupData ClientDressupData::CreateDressup(u32 itemId, DataType dataType)
{
    // Id 0 is the default look: it has no table rows and counts as owned.
    if (itemId == 0)
        return {.m_Have = true, .m_DataType = dataType};
    return {Config_t_Dressup::Singleton().GetConfig(itemId), Config_t_item::Singleton().GetConfig(itemId),
        ClientDressup::IsHaveDressedUp(itemId), dataType, itemId};
}

std::vector<ClientDressupData> ClientDressup::GetDressUpGoods()
{
    using enum ClientDressupData::DataType;
    Rows<Item_t_Dressup> rows = Config_t_Dressup::Singleton().GetAllDressUp();
    // False sorts before true, so owned goods come first and f_FirstOrder decides within each
    // half. An owned one with order 9 has the key (false, 9) and precedes an unowned one with
    // order 1, whose key is (true, 1).
    std::ranges::stable_sort(
        rows, {}, [](Row<Item_t_Dressup> row) { return std::pair(!IsHaveDressedUp(row->f_ItemID), row->f_FirstOrder); });

    // The two defaults are put in ahead of the sorted rows, so they lead the list whatever the
    // order numbers say.
    std::vector<ClientDressupData> goods = {
        ClientDressupData::CreateDressup(0, DefaultBg), ClientDressupData::CreateDressup(0, DefaultTheme)};
    // A row whose type is neither 1 nor 2 is still listed, marked as Max.
    for (const Row<Item_t_Dressup> row : rows)
        goods.push_back(ClientDressupData::CreateDressup(row->f_ItemID, row->f_Type == 1 ? Theme : row->f_Type == 2 ? Bg : Max));
    return goods;
}

void ClientDressup::SendMsgChangeTheme(u32 themeID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeThemeRes& reply) {
        m_DressedUp.m_nTheme = reply.m_nThemeID;
        Messenger::Broadcast(Str_OnChangeThemeSuc, m_DressedUp);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeTheme(themeID, Ask(m_life, changed));
}

void ClientDressup::SendMsgChangeBackground(u32 backgroundID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeBackgroundRes& reply) {
        m_DressedUp.m_nBackground = reply.m_nBackgroundID;
        Messenger::Broadcast(Str_OnChangeBgSuc, m_DressedUp);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeBackground(backgroundID, Ask(m_life, changed));
}

void ClientDressup::SendMsgChangeHeadFrame(u32 itemID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeHeadFrameRes& reply) {
        // The head frame is kept in the player's record and not in m_DressedUp. The event carries
        // no value, so this must be written before it is raised.
        ClientPlayer::Singleton().RoleInfo()->m_HeadFrame = reply.m_nItemType;
        Messenger::Broadcast(Str_OnChangeHeadFrameSuc);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeHeadFrame(itemID, Ask(m_life, changed));
}

// For any other id, a single copy found by ClientItem is enough.
bool ClientDressup::IsHaveDressedUp(u32 itemID) { return itemID == 0 || ClientItem::Singleton().GetItemAllCount(itemID) != 0; }

std::vector<HeadFramData> ClientDressup::AllHeadFrame()
{
    std::vector<HeadFramData> frames;
    for (const Row<Item_t_Headframe> frame : Config_t_Headframe::Singleton().HeadFrameList()) {
        // A frame without an item row is logged and left out, and the others are still listed.
        if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(frame->f_HeadframeID))
            frames.push_back({frame, item, IsHaveDressedUp(frame->f_HeadframeID)});
        else
            Log::Error("t_item 中未找到itemid：  {0}", frame->f_HeadframeID);
    }
    std::ranges::stable_sort(
        frames, {}, [](const HeadFramData& frame) { return std::pair(!frame.m_Have, frame.m_HeadframeConfig->f_FirstOrder); });
    // Added after the sort, which reads m_HeadframeConfig of each entry; the default frame leaves
    // that unset. It also keeps the default in first place.
    frames.insert(frames.begin(), {.m_Have = 1, .isDefault = true});
    return frames;
}

} // namespace ClientData
