/*
 * Unpacks a server record into a profile that windows can read, and describes where that player
 * is. The constructor keeps a copy of the record and builds items, spirits and decoration cards
 * from its ids, leaving out items and cards that the client's tables do not know.
 * GetPositionString works from the stored record alone, so it tells the state at InitTime.
 */
#include "client/role/others/OtherPlayerInfo.h"

#include "client/config/items/KnownModel.h"
#include "client/config/player/ProfileTables.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/others/FollowedRooms.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "engine/ui/Localization.h"

namespace ClientData {

OtherPlayerInfo::OtherPlayerInfo(const COtherRoleInfo& record, i64 serverTime)
    : InitTime(serverTime), Presents(record.Presents), CoupleActions(record.m_listCoupleActions),
      ListAchievement(record.m_listAchievement), m_record(record)
{
    // RoleSex() reads m_record, so this has to wait until the record is copied.
    m_record.m_ModelID = KnownModel(record.m_ModelID, RoleSex());
    m_RingID = record.m_nRingID;
    m_ListBadge = record.m_listBadge;
    m_dataPinchFace->PinchData = record.basePlayerInfo.m_dataPinchFace;
    // At most three values are taken. A list of two sets the first two axes and leaves the third
    // at its initial value.
    for (int axis = 0; axis < 3 && axis < std::ssize(record.m_personPosInCardBg); ++axis)
        PersonPosInCardBg[axis] = record.m_personPosInCardBg[static_cast<std::size_t>(axis)];

    for (const auto& [itemID, dye] : record.m_ListEquip) {
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(itemID))
            m_ListEquip.emplace_back(item)->itemDiscolor = MakeShared<ItemDiscolor>(dye);
        else
            Log::Error("OtherRoleInfo equip not find.. roleid: {0} equipID: {1}", record.basePlayerInfo.m_nRoleID, itemID);
    }

    for (const SpriteBase& told : record.m_SpriteList)
        if (m_ListSpirit.emplace_back(ClientSpiritData::CreateSpiritData(told))->CurrentState == eSpiritState::Leading) {
            // Taken before the sort, while back() is still this spirit. The shared pointer follows
            // it wherever the sort puts it. If several are leading, the last one wins.
            m_LeadingSpirit = m_ListSpirit.back();
            m_LeadingSpirit->SetUseSkill(static_cast<eSpiritSkillType>(record.m_nUsingStarSkill));
        }
    std::ranges::stable_sort(m_ListSpirit, ClientSpiritDataComparer);

    for (const u16 index : record.m_listBeautifyCard)
        if (const Row<Item_t_beautify_card> card = Config_t_beautify_card::Singleton().GetConfig(index))
            m_beautifyDic.Set(static_cast<EBeautifySetting>(Config_t_beautify_card::GetType(card)), index);
}

std::string OtherPlayerInfo::GetPositionString(bool& canTrace) const
{
    // A zero in either field counts as the lobby, which gets a place name but cannot be followed.
    const bool isInRoom = RoomType() != 0 && RoomID() != 0;
    const std::string_view place = isInRoom ? FollowedRoomKey(static_cast<ERoomType>(RoomType())) : "大厅";
    canTrace = IsOnline() && isInRoom && !place.empty();
    if (!IsOnline() || place.empty())
        return Localization::Get("不可追踪");
    const Row<Item_t_change_line> line = Config_t_change_line::Singleton().FirstRow(&Item_t_change_line::f_LineID, CurLine());
    // The room number fills the place's placeholder: with {0:D3}, room 7 reads 007. An unknown
    // line leaves the part before the dash empty.
    return Format("{0} - {1}", line ? line->f_LineName() : std::string(), Format(Localization::Get(place), RoomID()));
}

} // namespace ClientData
