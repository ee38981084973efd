/*
 * Keeps the player's bag as the server tells it and answers questions about it. Pushed messages
 * fill two maps that share the same stacks: m_dicAllItems finds one by its single ID,
 * m_dicItemTypes gathers those of one item. Both must change together, since counts read the
 * second while filters walk the first through Where. After a change the handlers broadcast events,
 * and listeners can then read the new totals back from here.
 */
#include "client/role/bag/ClientItem.h"

#include <set>

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientItem)

namespace {

constexpr std::size_t kMostToResolve = 30;

constexpr std::pair<eConsumeItemType, Event<>> kCurrencyEvents[] = {
    {eConsumeItemType::RedCrystal, ClientItem::Str_OnRefreshStarStone},
    {eConsumeItemType::GoldStar, ClientItem::Str_OnRefreshGoldStar},
    {eConsumeItemType::GemStar, ClientItem::Str_OnRefreshGemStar},
    {eConsumeItemType::GoldBell, ClientItem::Str_OnRefreshSpiritExchangeItem},
    {eConsumeItemType::GroupCoin, ClientItem::Str_OnRefreshDanceGroupCoin},
    {eConsumeItemType::SpriteBall, ClientItem::Str_OnRefreshSpiritBall},
    {eConsumeItemType::SpriteCoin, ClientItem::Str_OnRefreshWishSpriteCoin},
    {eConsumeItemType::AngelCoin, ClientItem::Str_OnRefreshWishAngelCoin},
    {eConsumeItemType::SpriteHatchCoin, ClientItem::Str_OnRefreshSpriteHatchCoin},
    {eConsumeItemType::ActGrabTreasureCoin, ClientItem::Str_OnRefreshActGrabTreasureCoin},
    {eConsumeItemType::ActGrabLuckStarCoin, ClientItem::Str_OnRefreshActGrabLuckStarCoin},
    {eConsumeItemType::IdolCoin, ClientItem::Str_OnRefreshIdolCoin},
    {eConsumeItemType::LoveTreeCoin, ClientItem::Str_OnRefreshLoveTreeCoin},
    {eConsumeItemType::SakuraCoin, ClientItem::Str_OnRefreshSakuraCoin},
    {eConsumeItemType::RainbowCoin, ClientItem::Str_OnRefreshRainbowCoin},
    {eConsumeItemType::IllustrationCion, ClientPlayer::Str_OnRefreshIllustrationHandle},
    {eConsumeItemType::Family, ClientItem::Str_OnRefreshFamilyCoin},
    {eConsumeItemType::IdolEnergy, ClientPlayer::Str_OnRefreshIdolEnergyHandle},
    {eConsumeItemType::FishMeat, ClientItem::Str_OnRefreshFishMeat},
    {eConsumeItemType::Courtyard, ClientPlayer::Str_OnRefreshCourtyardHandle},
};

void AnnounceIfCurrency(u32 itemID)
{
    const Config_t_consume& currencies = Config_t_consume::Singleton();
    if (!currencies.ItemTypeDic().Contains(itemID)) // Most of a full bag is no currency.
        return;
    for (const auto& [type, event] : kCurrencyEvents)
        if (currencies.GetConsumeItemID(type) == itemID)
            return Messenger::Broadcast(event);
}

// A stack that the item table does not know is still returned and stored, so the counts include
// it.
Shared<ClientItemData> ArrivedStack(const Item& item)
{
    Shared<ClientItemData> stack = ClientItemData::CreateItem(item);
    if (!stack->ConfigData())
        Log::Warning("The item table lacks the item {0}, so the bag does not list its stack.", item.m_nType);
    return stack;
}

u32 TotalOf(const ItemList& stacks, bool withWorn)
{
    u64 total = 0;
    for (const Shared<ClientItemData>& stack : stacks)
        if (withWorn || !stack->IsEquiped())
            total += stack->Count();
    // Summed in 64 bits and then capped, so a total of 6000000000 gives 4294967295 instead of
    // wrapping round to 1705032704.
    return static_cast<u32>(std::min<u64>(total, std::numeric_limits<u32>::max()));
}

} // namespace

void ClientItem::RegisterMessage()
{
    auto client = AppInterface::Requests<ItemRequests>();
    client.RegPushMsg_Item_Sync({this, &ClientItem::OnItemSync});
    client.RegPushMsg_Item_Update({this, &ClientItem::OnItemUpdate});
    client.RegPushMsg_Item_SyncGiftOpenLimit({this, &ClientItem::OnGiftLimits});
    client.RegPushMsg_Item_OpenGiftRes(m_life(
        [](const GameMsg_S2C_Item_OpenGiftRes& msg) { Messenger::Broadcast(Str_OnOpenPackageResHandle, msg.m_listItems); }));
    client.RegPushMsg_Item_SyncDecomposeCode(
        m_life([this](const MSG_S2C_Item_SyncDecomposeCode& msg) { m_resolvePwd = msg.m_strCurCode; }));
    // If the bag is sent again after the switch, stacks left over would make OnItemSync skip their
    // IDs as duplicates. The resolve code stays.
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientItem::ClearStacks});
}

void ClientItem::ClearStacks()
{
    m_dicAllItems.Clear();
    m_dicItemTypes.clear();
}

void ClientItem::ClearData()
{
    ClearStacks();
    m_resolvePwd = {}; // The next account must not be asked for this one's code.
}

// Adds to the bag and does not empty it first, as the bag can come in parts. Currencies are
// announced here, OnBagChanged is not.
void ClientItem::OnItemSync(const GameMsg_S2C_Item_Sync& msg)
{
    for (const Item& item : msg.m_listItems) {
        if (m_dicAllItems.Contains(item.m_nID)) {
            Log::Error("ItemSync Error Same ItemSingleID: {0}", item.m_nID);
            continue;
        }
        const Shared<ClientItemData> stack = ArrivedStack(item);
        m_dicAllItems.Set(item.m_nID, stack);
        m_dicItemTypes[item.m_nType].push_back(stack);
        AnnounceIfCurrency(item.m_nType);
    }
}

// Deletions come first, so an ID in both sets ends up in the bag. An updated stack is a new
// object: whoever holds the old one keeps the old data, and the new one moves to the end of its
// item's list.
void ClientItem::OnItemUpdate(const GameMsg_S2C_Item_Update& msg)
{
    std::vector<u32> touched;
    for (const i64 singleID : msg.m_setDelete)
        if (const Shared<ClientItemData> held = GetItemBySingleID(singleID)) {
            Unlist(held);
            m_dicAllItems.Remove(singleID);
            touched.push_back(held->ItemID());
        }
    for (const Item& item : msg.m_setUpdate) {
        if (const Shared<ClientItemData> held = GetItemBySingleID(item.m_nID))
            Unlist(held);
        const Shared<ClientItemData> stack = ArrivedStack(item);
        m_dicAllItems.Set(item.m_nID, stack);
        m_dicItemTypes[item.m_nType].push_back(stack);
        stack->m_nAddCount = GetItemAllCount(item.m_nType) + item.m_nCount;
        touched.push_back(item.m_nType);
    }
    // Waits until both maps are complete, so that a listener who asks for a count gets the final
    // one.
    for (const u32 itemID : touched)
        AnnounceIfCurrency(itemID);
    Messenger::Broadcast(MessengerEventDef::OnBagChanged);
}

// OnItemSync files by m_nType and this looks by ItemID(), so the two must agree. An emptied list
// stays in the map, which is why a list that StacksOf finds can be empty.
void ClientItem::Unlist(const Shared<ClientItemData>& stack) { std::erase(m_dicItemTypes[stack->ItemID()], stack); }

void ClientItem::OnGiftLimits(const GameMsg_S2C_Item_SyncGiftOpenLimit& msg)
{
    m_dicLimitGift.Clear();
    m_saveOnlineTimePoint = ServerClock::SavedServerTime();
    for (const auto& [key, limit] : msg.m_mapGiftOpenLimit) {
        const auto singleID = static_cast<i64>(limit.m_nItemSingleID);
        m_dicLimitGift.Set(singleID, {singleID, static_cast<i32>(limit.m_nOnlineTime), static_cast<i32>(limit.m_nCreateTime),
                                         CommonFunc::ConvertIntDateTime(limit.m_nCreateTime)});
    }
    Messenger::Broadcast(MessengerEventDef::OnGiftLimits);
}

const ItemList& ClientItem::StacksOf(u32 itemID) const
{
    // Static, because the returned reference outlives the call. find adds no list for an item that
    // was merely asked about.
    static const ItemList kNone;
    const auto found = m_dicItemTypes.find(itemID);
    return found == m_dicItemTypes.end() ? kNone : found->second;
}

u32 ClientItem::GetItemAllCount(u32 itemID) const { return TotalOf(StacksOf(itemID), true); }
u32 ClientItem::GetUnEquipedItemAllCount(u32 itemID) const { return TotalOf(StacksOf(itemID), false); }

u32 ClientItem::GetItemNum(eConsumeItemType type) const
{
    return GetItemAllCount(Config_t_consume::Singleton().GetConsumeItemID(type));
}

Shared<ClientItemData> ClientItem::GetItemBySingleID(i64 singleID) const
{
    const Shared<ClientItemData>* stack = m_dicAllItems.Find(singleID);
    return stack ? *stack : nullptr;
}

Shared<ClientItemData> ClientItem::GetItemByItemID(u32 itemID) const
{
    const ItemList& stacks = StacksOf(itemID);
    return stacks.empty() ? nullptr : stacks.front();
}

Shared<ClientItemData> ClientItem::GetItemByLongestTime(u32 itemID) const
{
    Shared<ClientItemData> longest;
    for (const Shared<ClientItemData>& stack : StacksOf(itemID)) {
        // Nothing outlasts a permanent stack, so the search ends. Among the others an equal time
        // keeps the earlier stack: of 100, 300 and 300 the second is returned.
        if (stack->IsForever())
            return stack;
        if (!longest || stack->MatureTimestamp() > longest->MatureTimestamp())
            longest = stack;
    }
    return longest;
}

void ClientItem::GetSameItemIDInBag(u32 itemID, ItemList& list) const
{
    std::ranges::copy(StacksOf(itemID), std::back_inserter(list));
}

// Calls the test once per stack in the order of m_dicAllItems, on which GetCanResolveItemList
// relies. The test must not change the bag during the walk.
ItemList ClientItem::Where(const std::function<bool(const ClientItemData&)>& test) const
{
    ItemList stacks;
    for (const auto& [singleID, stack] : m_dicAllItems)
        if (test(*stack))
            stacks.push_back(stack);
    return stacks;
}

ItemList ClientItem::GetCanResolveItemList() const
{
    std::set<u32> kept; // The player keeps the first permanent stack of each item.
    ItemList spare = Where([&](const ClientItemData& stack) {
        if (!stack.CanResolve() || stack.IsEquiped() || GetItemAllCount(stack.ItemID()) < 2)
            return false;
        // insert tells whether the item is new to kept, so the first unworn permanent stack is
        // refused and later ones are spare. Timed stacks with an end are spare at once. Two
        // permanent stacks and a timed one of the same item thus give two entries.
        return stack.IsForever() ? !kept.insert(stack.ItemID()).second : stack.MatureTimestamp() > 0;
    });
    // min keeps resize from growing a short list with null entries.
    spare.resize(std::min(spare.size(), kMostToResolve));
    // These are the bag's own stacks, so the mark stays on them after the list is gone.
    for (const Shared<ClientItemData>& stack : spare)
        stack->IsSelect = true;
    return spare;
}

std::optional<LimitTimeGiftData> ClientItem::GetLimitTimeGiftData(i64 singleID) const
{
    const LimitTimeGiftData* limit = m_dicLimitGift.Find(singleID);
    return limit ? std::optional(*limit) : std::nullopt;
}

// The time that has passed since OnGiftLimits last ran, not the time that is left.
i64 ClientItem::LeftOnlineTime() const { return ServerClock::SavedServerTime() - m_saveOnlineTimePoint; }
// An expiry of 0 or below means no end. With an expiry of 500 the item is overdue at 500, not yet
// at 499.
bool ClientItem::IsTimeOverdue(i64 expiry) { return expiry >= 1 && ServerClock::SavedServerTime() >= expiry; }

std::string_view ClientItem::GetItemIconName(Row<Item_t_item> item)
{
    return item && !item->f_IconName.empty() ? item->f_IconName : "0_default";
}

std::string ClientItem::GetItemTagName(Row<Item_t_item> item)
{
    switch (item ? item->f_LabelType : 0) {
    case 1: return Localization::Get("绝版");
    case 2: return Localization::Get("稀有");
    case 3: return Localization::Get("典藏");
    default: return {};
    }
}

void ClientItem::SortItemByGrid(ItemList& list)
{
    // Higher orders come first, a stack without a row counts as 0, and equal ones keep their
    // order: 2, 5, 2 becomes 5 and then both 2s as they stood.
    std::ranges::stable_sort(list, std::greater(),
        [](const Shared<ClientItemData>& stack) { return stack->m_ConfigData ? stack->m_ConfigData->f_FirstOrder : 0; });
}

} // namespace ClientData
