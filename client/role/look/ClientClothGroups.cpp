/*
 * Keeps the local player's outfits as the server sends them and passes the player's changes back.
 * A sync fills the groups and adds empty ones up to the number the vip table allows. Saving,
 * selecting, unlocking and renaming send a request, and the local record changes when the server
 * has accepted it. A group holds the single ids of bag stacks, plus the model's defaults for the
 * slots these leave bare, so the garments themselves are looked up in the bag when asked for. Both
 * pushes are ignored until the role exists.
 */
#include "client/role/look/ClientClothGroups.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/core/app/AppHooks.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/look/OwnShape.h"
#include "client/role/look/SuitRules.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientClothGroups)

using Modules::UI::Ask;
using Modules::UI::Tell;

namespace {

// Pairs each slot with the table column of its default item, so that DefaultsOfModel can read them
// in one loop. A slot that is absent here never gets a default.
constexpr std::pair<ItemCloth_3rdType, u32 Item_t_default_fashion::*> kDefaultColumns[] = {
    {ItemCloth_3rdType::Hair, &Item_t_default_fashion::f_Hair},
    {ItemCloth_3rdType::Coat, &Item_t_default_fashion::f_Clothes},
    {ItemCloth_3rdType::Pants, &Item_t_default_fashion::f_Trousers},
    {ItemCloth_3rdType::Shoes, &Item_t_default_fashion::f_Shoes},
    {ItemCloth_3rdType::Face, &Item_t_default_fashion::f_face},
    {ItemCloth_3rdType::Gloves, &Item_t_default_fashion::f_Hands},
    {ItemCloth_3rdType::Skin, &Item_t_default_fashion::f_skin},
};

} // namespace

ClothesBySlot ClientClothGroupData::dicCloths() const
{
    // The stacks cannot hide a default here: RefreshGroupCloths has already removed the defaults
    // of the slots that a stack fills or covers.
    ClothesBySlot clothes = m_defaults;
    for (const auto& [slot, stack] : m_stacks)
        if (const Shared<ClientItemData> held = ClientItem::Singleton().GetItemBySingleID(stack.m_singleID))
            clothes[slot] = held;
    return clothes;
}

std::vector<u32> ClientClothGroupData::LostItems() const
{
    std::vector<u32> lost;
    for (const auto& [slot, stack] : m_stacks)
        if (!ClientItem::Singleton().GetItemBySingleID(stack.m_singleID))
            lost.push_back(stack.m_itemID);
    return lost;
}

void ClientClothGroups::RegisterMessage()
{
    auto client = AppInterface::Requests<ItemRequests>();
    client.RegPushMsg_Item_SyncClothGroup({this, &ClientClothGroups::OnNotifySyncClothGroup});
    client.RegPushMsg_Item_ClothGroupUpdate({this, &ClientClothGroups::OnNotifyClothGroupUpdate});
    // Unlike ClearData, a line switch drops the outfits but leaves the dyes, which the next sync
    // requests anew.
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientClothGroups::ClearGroups});
}

void ClientClothGroups::ClearGroups()
{
    m_DicClothGroups.clear();
    m_DicDefaultCloth.clear();
    m_CurGroupID = 0;
    // Forgets a save that still waits for its reply, so that its mask is let go and its wish to
    // announce a change does not pass to a later reply.
    m_saving.reset();
    m_isChangeAnnounced = false;
}

void ClientClothGroups::ClearData()
{
    ClearGroups();
    ClientDiscolor::Singleton().Unregister();
    ClientDiscolor::Singleton().ClearData();
}

Shared<ClientClothGroupData> ClientClothGroups::GetGroup(u8 groupID) const
{
    const auto found = m_DicClothGroups.find(groupID);
    return found == m_DicClothGroups.end() ? nullptr : found->second;
}

Shared<ClientItemData> ClientClothGroups::GetDefaultCloth(ItemCloth_3rdType slot) const
{
    const auto found = m_DicDefaultCloth.find(slot);
    return found == m_DicDefaultCloth.end() ? nullptr : found->second;
}

// An unknown model gives an empty map, and a column that yields no item leaves its slot out, so
// the entries are never null.
ClothesBySlot ClientClothGroups::DefaultsOfModel(u32 modelID)
{
    ClothesBySlot defaults;
    if (const Row<Item_t_default_fashion> model = Config_t_default_fashion::Singleton().GetConfig(modelID))
        for (const auto& [slot, column] : kDefaultColumns)
            if (const Shared<ClientItemData> item = ClientItemData::CreateItem((*model).*column))
                defaults[slot] = item;
    return defaults;
}

ItemList ClientClothGroups::GetCurrentEquipedCloth() const
{
    ItemList worn;
    if (const Shared<ClientClothGroupData> group = GetGroup(m_CurGroupID))
        for (const auto& [slot, item] : group->dicCloths())
            if (slot < ItemCloth_3rdType::Max)
                worn.push_back(item);
    return worn;
}

std::vector<u32> ClientClothGroups::GetCurrentEquipedClothByID() const
{
    std::vector<u32> itemIDs;
    for (const Shared<ClientItemData>& item : GetCurrentEquipedCloth())
        itemIDs.push_back(item->ItemID());
    return itemIDs;
}

SingleIDsBySlot ClientClothGroups::currentEquipedCloth() const
{
    SingleIDsBySlot worn;
    if (const Shared<ClientClothGroupData> group = GetGroup(m_CurGroupID))
        for (const auto& [slot, stack] : group->m_stacks)
            worn[slot] = stack.m_singleID;
    return worn;
}

// Builds a map that can be passed to a save and leaves the group itself as it is. It touches this
// one slot alone: garments that the new one displaces by SuitRules stay in the map.
SingleIDsBySlot ClientClothGroups::GetChangedClothGroupData(i64 itemSingleID, ItemCloth_3rdType type) const
{
    SingleIDsBySlot worn = currentEquipedCloth();
    if (itemSingleID != 0)
        worn[type] = itemSingleID;
    else
        worn.erase(type);
    return worn;
}

std::optional<u32> ClientClothGroups::GetCurFaceID() const
{
    const Shared<ClientClothGroupData> group = GetGroup(m_CurGroupID);
    if (!group)
        return {};
    // A stack goes before the default. Its item id was noted at the last refresh, so the answer
    // holds even if the stack has left the bag since.
    if (const auto face = group->m_stacks.find(ItemCloth_3rdType::Face); face != group->m_stacks.end())
        return face->second.m_itemID;
    if (const auto face = group->m_defaults.find(ItemCloth_3rdType::Face); face != group->m_defaults.end())
        return face->second->ItemID();
    return {};
}

bool ClientClothGroups::IsInCurrentClothGroup(u32 itemID) const
{
    const Shared<ClientClothGroupData> group = GetGroup(m_CurGroupID);
    return group && (std::ranges::any_of(group->m_stacks, [&](const auto& worn) {
        return worn.second.m_itemID == itemID;
    }) || std::ranges::any_of(group->m_defaults, [&](const auto& worn) { return worn.second->ItemID() == itemID; }));
}

bool ClientClothGroups::IsInClothGroups(i64 singleID) const
{
    for (const auto& [id, group] : m_DicClothGroups)
        for (const auto& [slot, stack] : group->m_stacks)
            if (id < MaxGroups && singleID != 0 && stack.m_singleID == singleID)
                return true;
    return false;
}

std::vector<u32> ClientClothGroups::AppendDefaultClothGroup(const std::vector<u32>& itemsID, u8 modleID)
{
    OrderedMap<ItemCloth_3rdType, u32> worn;
    // The slot comes from the item table, not from the bag, so this works for other players too.
    // Ids that the table does not know are dropped.
    for (const u32 id : itemsID)
        if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(id))
            worn.Set(static_cast<ItemCloth_3rdType>(item->f_Type2), id);
    for (const auto& [slot, item] : DefaultsOfModel(modleID))
        if (SuitRules::IsBare(worn, slot))
            worn.Set(slot, item->ItemID());

    std::vector<u32> completed;
    for (const auto& [slot, id] : worn)
        completed.push_back(id);
    return completed;
}

void ClientClothGroups::RefreshGroupCloths(
    ClientClothGroupData& group, const OrderedMap<u8, i64>& clothes, const OrderedMap<u32, u32>& body) const
{
    group.m_stacks.clear();
    for (const auto& [slot, singleID] : clothes)
        if (const Shared<ClientItemData> held = ClientItem::Singleton().GetItemBySingleID(singleID))
            group.m_stacks[static_cast<ItemCloth_3rdType>(slot)] = {singleID, held->ItemID()};
    group.m_defaults = m_DicDefaultCloth;
    // This must follow the filling of m_stacks, by which IsBare judges. With a stack in UpBody,
    // the defaults for hair and coat go, while those for pants and shoes stay.
    std::erase_if(group.m_defaults, [&](const auto& entry) { return !SuitRules::IsBare(group.m_stacks, entry.first); });
    group.DicPinchFace = body;
}

void ClientClothGroups::OnNotifySyncClothGroup(const GameMsg_S2C_Item_SyncClothGroup& msg)
{
    if (!ClientPlayer::Singleton().RoleInfo())
        return Log::Warning("the outfits have arrived before the role, and are ignored");
    // The defaults must be set before the first call of keep, since RefreshGroupCloths copies them
    // into each group.
    m_DicDefaultCloth = DefaultsOfModel(ClientPlayer::Singleton().RoleInfo()->ModelID());
    m_CurGroupID = msg.m_nCurGroupID;
    m_MaxGroupID = msg.m_nMaxGroupID;
    const auto keep = [this](const ClothGroupInfo& info) {
        const auto group = MakeShared<ClientClothGroupData>();
        group->groupID = info.m_nGroupID;
        group->groupName = info.m_strGroupName;
        RefreshGroupCloths(*group, info.m_mapClothes, info.m_dicPinchFace);
        // A known id gets a new object, so a pointer that somebody took before the sync still
        // shows the old outfit.
        m_DicClothGroups[info.m_nGroupID] = group;
    };
    std::ranges::for_each(msg.m_mapClothGroup, keep);

    MaxGroups = 0;
    // Each row raises the number of groups to its own limit, and a group gets the level of the row
    // that first reaches it. If level 0 allows 3 groups and level 1 allows 5, ids 0 to 2 get level
    // 0, and ids 3 and 4 get level 1. A row whose limit is not higher than the number reached adds
    // nothing.
    for (const Item_t_vip& vip : Config_t_vip::Singleton().Array)
        for (; MaxGroups < std::min<i32>(vip.f_FashionCollocationNum, kCurrentGroup); ++MaxGroups) {
            // The cap above keeps the ids at 254 or less, so the cast loses nothing and 255 stays
            // free for kCurrentGroup.
            const auto id = static_cast<u8>(MaxGroups);
            if (!GetGroup(id))
                keep({.m_nGroupID = id});
            GetGroup(id)->openVipLevel = static_cast<u16>(vip.f_VIP);
        }
    Messenger::Broadcast(Str_OnLookChanged);
    // The dyes come in a reply of their own, and if there are any, Str_OnLookChanged is broadcast
    // a second time.
    ClientDiscolor::Singleton().GetDiscolorData();
}

void ClientClothGroups::UpdateClothGroup(const SingleIDsBySlot& dicClothInfo, u8 groupID, bool announceChange)
{
    // The role must be there already. The clothes are saved with the body as it stands now, not
    // with the one that the group was saved with before.
    const Quovella::PinchValues& shape = *ClientPlayer::Singleton().RoleInfo()->DataPinchFace();
    Save(dicClothInfo, Resolve(groupID), Quovella::OwnShape::SideOf(shape.PinchData, false), announceChange);
}

void ClientClothGroups::UpdateClothGroupAndSomato(
    const SingleIDsBySlot& dicClothInfo, const OrderedMap<u32, u32>& somatotype, bool announceChange)
{
    Save(dicClothInfo, m_CurGroupID, somatotype, announceChange);
}

void ClientClothGroups::Save(const SingleIDsBySlot& clothes, u8 groupID, const OrderedMap<u32, u32>& body, bool announceChange)
{
    GameMsg_C2S_Item_UpdateClothGroup msg;
    msg.m_nGroupID = groupID;
    for (const auto& [slot, singleID] : clothes)
        msg.m_mapClothes[static_cast<u8>(slot)] = singleID;
    msg.m_dicPinchFace = body;
    // The reply is a push and does not say which call it answers, so the mask and the flag wait
    // here for OnNotifyClothGroupUpdate. There is room for one save: another one replaces both.
    m_saving = Modules::UI::Hold<Modules::UI::WaitMask>(m_life);
    m_isChangeAnnounced = announceChange;
    AppInterface::Requests<ItemRequests>().SendMsg_Item_UpdateClothGroup(msg);
}

void ClientClothGroups::OnNotifyClothGroupUpdate(const GameMsg_S2C_Item_UpdateClothGroupRes& msg)
{
    if (!ClientPlayer::Singleton().RoleInfo())
        return Log::Warning("a saved outfit has arrived before the role, and is ignored");
    m_saving.reset();
    // The flag is taken before the code is checked. Otherwise a refused save would leave it set,
    // and the next reply would announce a change that nobody asked for.
    const bool isChangeAnnounced = std::exchange(m_isChangeAnnounced, false);
    if (msg.m_nMsgCode != 0) {
        TellCode(msg.m_nMsgCode, Tell::Box);
        Messenger::Broadcast(Str_UpdateCurrentClothGroupRes, false);
        return;
    }
    if (const Shared<ClientClothGroupData> group = GetGroup(msg.m_nGroupID))
        RefreshGroupCloths(*group, msg.m_mapClothes, msg.m_dicPinchFace);
    if (msg.m_nGroupID == m_CurGroupID) {
        // Without this, the next save would send the old body back.
        Quovella::OwnShape::Store(
            *ClientPlayer::Singleton().RoleInfo()->DataPinchFace(), Quovella::OwnShape::SideOf(msg.m_dicPinchFace, false), {});
        // This comes after the refresh and the store, so that listeners find the new clothes and
        // the new body.
        Messenger::Broadcast(Str_UpdateCurrentClothGroupRes, true);
        Messenger::Broadcast(Str_OnLookChanged);
    } else {
        // Saving a group that is not worn leaves the player's look as it was, so Str_OnLookChanged
        // is not sent.
        Messenger::Broadcast(Str_UpdateClothGroupByIDRes, msg.m_nGroupID);
    }
    if (isChangeAnnounced)
        Messenger::Broadcast(Str_ChangeClothRes, true);
}

// Takes the id as it is: kCurrentGroup is not resolved here. Until the server agrees, the old
// group stays the current one.
void ClientClothGroups::SelectClothGroup(u8 groupID)
{
    GameMsg_C2S_Item_SelectClothGroup msg;
    msg.m_nGroupID = groupID;
    const auto selected = [this, groupID] {
        m_CurGroupID = groupID;
        const Shared<ClientClothGroupData> group = GetGroup(groupID);
        Messenger::Broadcast(Str_SelectClothGroupRes, true, group ? group->LostItems() : std::vector<u32>());
        Messenger::Broadcast(Str_OnLookChanged);
    };
    const auto refused = [](u32 code) {
        TellCode(code, AppHooks::IsInRoom() ? Tell::Box : Tell::Silent);
        Messenger::Broadcast(Str_SelectClothGroupRes, false, std::vector<u32>());
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_SelectClothGroup(
        msg, Ask(m_life, selected, Tell::Silent, m_life(refused)));
}

void ClientClothGroups::UnlockClothGroup(u8 groupID)
{
    GameMsg_C2S_Item_UnlockClothGroup msg;
    msg.m_nGroupID = Resolve(groupID);
    // The resolved id is captured, because another group may be the current one by the time the
    // answer arrives.
    const auto unlocked = [this, id = msg.m_nGroupID] {
        m_MaxGroupID = id;
        Messenger::Broadcast(Str_UnLockClothGroupRes, true);
    };
    const auto refused = [] { Messenger::Broadcast(Str_UnLockClothGroupRes, false); };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_UnlockClothGroup(msg, Ask(m_life, unlocked, Tell::Box, m_life(refused)));
}

void ClientClothGroups::UpDateClothGroupName(std::string strName, u8 groupID)
{
    GameMsg_C2S_Item_RenameClothGroup msg;
    msg.m_nGroupID = groupID;
    msg.m_strName = strName;
    const auto renamed = [this, groupID, strName] {
        // The group is looked up when the answer arrives, since a sync may have replaced it or a
        // line switch removed it in the meantime.
        if (const Shared<ClientClothGroupData> group = GetGroup(groupID))
            group->groupName = strName;
        Messenger::Broadcast(Str_UpdateClothNameRes, groupID, strName);
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_RenameClothGroup(msg, Ask(m_life, renamed, Tell::Box));
}

} // namespace ClientData
