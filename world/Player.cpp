/*
 * Keeps what a player owns and shows to others, and tells the client when it changes. Items have
 * two homes: those that the consume table marks as gold, pt, gems, exp or apt are numbers in the
 * RoleAttribute, and the rest are stacks in the Inventory record. Count, Give and Take ask
 * AmountOf which home applies, and the Pay overloads, the reward lists and Wear are built on these
 * three. Changes to either home end in SendMessage, which leads to the areas for a resident and to
 * the session for a person. Take checks the whole amount before its first change.
 */
#include "world/Player.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/look/SuitRules.h"
#include "client/role/record/GemPayment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/DemoWorld.h"
#include "world/core/Inventory.h"
#include "world/core/Lasting.h"
#include "world/core/Line.h"
#include "world/core/PayInPoints.h"
#include "world/net/GameServer.h"

namespace World {

namespace {

using AttrChange = GameMsg_S2C_RefreshAttrChange;

/// A kind of item that is a number of the role instead of a stack.
struct RoleAmount {
    eConsumeItemType m_type;
    // The two member pointers let SetAmount write the role's field and fill the matching part of
    // the push with the same code for each row.
    u32 RoleAttribute::*m_held;
    std::optional<u32> AttrChange::*m_pushed;
    Code m_shortage;
};
// A type without a row here, such as RedCrystal, is counted, given and taken as stacks of the
// Inventory.
constexpr RoleAmount kRoleAmounts[] = {
    {eConsumeItemType::Gold, &RoleAttribute::m_nGold, &AttrChange::gold, kNotEnoughGold},
    {eConsumeItemType::Pt, &RoleAttribute::m_nPt, &AttrChange::pt, kNotEnoughPt},
    {eConsumeItemType::Gem, &RoleAttribute::m_nGem, &AttrChange::gem, kNotEnoughGems},
    {eConsumeItemType::Exp, &RoleAttribute::m_nExp, &AttrChange::exp, kNotPossible},
    {eConsumeItemType::Apt, &RoleAttribute::m_nAPoint, &AttrChange::aPt, kNotEnoughActionPoints},
};

// Returns null for an item that does not live in the role. The consume table turns the item's
// number into a type, and the type is then searched in kRoleAmounts.
const RoleAmount* AmountOf(Player& player, u32 item)
{
    const eConsumeItemType type = player.GetWorld().Table<Config_t_consume>().GetConsumeItemType(item);
    const auto* found = std::ranges::find(kRoleAmounts, type, &RoleAmount::m_type);
    return found == std::end(kRoleAmounts) ? nullptr : found;
}

/// Whoever has as much gets no more.
u64 LimitOf(Player& player, eConsumeItemType type)
{
    const Row<Item_t_system_config> limit =
        player.GetWorld().Table<Config_t_system_config>().GetConfig(SystemSetting::kTotalAptLimit);
    // Only action points take their limit from the settings. The others, and action points if the
    // setting is missing, may grow to the largest number that their u32 field holds.
    return type == eConsumeItemType::Apt && limit ? ParseOrZero<u32>(limit->f_value) : std::numeric_limits<u32>::max();
}

u32 ItemOf(Player& player, eConsumeItemType type) { return player.GetWorld().Table<Config_t_consume>().GetConsumeItemID(type); }

// The push carries this one amount, plus the level if it rose. The other optional fields stay
// empty.
void SetAmount(Player& player, const RoleAmount& amount, u64 value)
{
    RoleAttribute& role = player.Role();
    AttrChange change;
    // The value is cut to the u32 maximum before the cast, because the cast alone would wrap a
    // larger number round to a small one.
    change.*amount.m_pushed = role.*amount.m_held = static_cast<u32>(std::min<u64>(value, std::numeric_limits<u32>::max()));
    if (amount.m_type == eConsumeItemType::Exp) {
        // The level follows experience upwards only. After experience has been taken the reached
        // row may be a lower one, and the role then keeps its level.
        const auto reached = player.GetWorld().Table<Config_t_level>().ReachedRow(&Item_t_level::f_RoleExp, role.m_nExp);
        if (reached && reached->f_RoleLevel > role.m_nLev)
            change.level = role.m_nLev = static_cast<u16>(reached->f_RoleLevel);
    }
    player.SendMessage(change);
}

// Refuses with the shortage code of the currency, or with kNotEnoughItems for stacks. A count of 0
// passes for whatever item.
void RequireItems(Player& player, u32 item, u64 count)
{
    const RoleAmount* amount = AmountOf(player, item);
    Require(player.Count(item) >= count, amount ? amount->m_shortage : kNotEnoughItems);
}

} // namespace

// The records are labelled from m_account and not from the parameter, which has been moved from by
// then. This relies on m_account being declared before m_records.
Player::Player(DemoWorld& world, std::string account)
    : m_world(world), m_account(std::move(account)), m_role(std::make_unique<RoleAttribute>()),
      m_records(Format("the account '{0}'", m_account)), m_lastSeen(static_cast<u32>(world.Now()))
{}

// It is defined here because the header only declares RoleAttribute, and the unique_ptr needs the
// complete type to delete it.
Player::~Player() = default;

u32 Player::Id() const { return m_role->m_RoleID; }
const std::string& Player::Name() const { return m_role->m_strRoleName; }
Sex_Type Player::Sex() const { return static_cast<Sex_Type>(m_role->m_Sex); }
u16 Player::Level() const { return m_role->m_nLev; }

BasePlayerInfo Player::Info()
{
    BasePlayerInfo info{.m_nRoleID = Id(),
        .m_nSex = m_role->m_Sex,
        .m_strName = Name(),
        .m_nLev = Level(),
        .m_strBirthDay = m_role->m_strBirthday,
        .m_nConstellation = m_role->m_nConstellation,
        .m_strCity = m_role->m_strCity,
        .m_nHeadFrame = m_role->m_HeadFrame,
        .m_nMood = m_role->m_Mood};
    m_world.EachArea([&](Area& area) { area.Describe(*this, info); });
    return info;
}

WornItems Player::Worn()
{
    Inventory& inventory = State<Inventory>();
    WornItems worn;
    // An outfit maps slots to stack ids, not to item numbers, so each id is looked up in the
    // Inventory. An id without a stack is left out.
    for (const auto& [slot, id] : inventory.CurrentOutfit().m_mapClothes)
        if (const Item* stack = inventory.Find(id))
            worn.Set(stack->m_nType, {});
    m_world.EachArea([&](Area& area) { area.DescribeWorn(*this, worn); });
    return worn;
}

COtherRoleInfo Player::PublicProfile()
{
    COtherRoleInfo profile;
    profile.basePlayerInfo = Info();
    profile.m_nConstellation = m_role->m_nConstellation;
    profile.m_ModelID = m_role->m_nModelIndex;
    profile.m_nCurLine = m_role->m_nCurLineID;
    profile.m_strSign = m_role->m_strSignature;
    profile.m_bIsOnline = m_isOnline;
    profile.m_nTime = m_lastSeen;
    profile.m_nPopularity = m_role->m_nPopularity;
    profile.m_nWealth = m_role->m_nWealth;
    for (const auto& [item, dye] : Worn())
        profile.m_ListEquip.Set(item, dye);
    m_world.EachArea([&](Area& area) { area.DescribeProfile(*this, profile); });
    return profile;
}

// A resident's message goes out as it is. For a person PutInTongue works on the message itself, so
// it has to run before the session sends it.
void Player::SendMessage(GameMsgBase& msg)
{
    if (m_isOnline && m_isResident) {
        m_world.TellResident(*this, msg);
    } else if (m_isOnline && m_session) {
        PutInTongue(msg, State<Tongue>().m_isChinese);
        m_session->SendMessage(msg);
    }
}

// A player who is online without a session, as a resident is, counts as reached: the function is
// dropped without being run.
void Player::AwaitReceipt(std::function<void()> ifLost)
{
    if (!m_isOnline)
        ifLost();
    else if (m_session)
        m_session->m_receipts.Await(std::move(ifLost));
}

bool Player::Ask(const GameMsgBase& request) { return m_world.Dispatch(*this, request); }

// An amount of the role is read directly. For other items all stacks of that number are added up,
// whatever their expiry and whether they are worn or not.
u64 Player::Count(u32 item)
{
    if (const RoleAmount* amount = AmountOf(*this, item))
        return *m_role.*amount->m_held;
    u64 count = 0;
    for (const Item& stack : State<Inventory>().m_stacks)
        count += stack.m_nType == item ? stack.m_nCount : 0;
    return count;
}

u64 Player::Count(eConsumeItemType type) { return Count(ItemOf(*this, type)); }

void Player::Give(u32 item, u64 count, i32 seconds)
{
    // Item 0 and count 0 mean that there is nothing to give, so neither a lookup nor a push
    // follows.
    if (item == 0 || count == 0)
        return;
    if (const RoleAmount* amount = AmountOf(*this, item)) {
        const u64 held = Count(item);
        // With a limit of 200, someone who holds 190 and gets 20 ends at 200. Someone who already
        // holds 250 keeps 250, because the outer max never lets a gift lower the amount.
        return SetAmount(*this, *amount, std::max(held, std::min(held + count, LimitOf(*this, amount->m_type))));
    }
    const Row<Item_t_item> row = m_world.Table<Config_t_item>().GetConfig(item);
    if (!row)
        throw std::out_of_range(Format("the item {0} cannot be given: t_item does not have it", item));
    // At least 1, since with 0 each new stack would count as full at once and the loop below would
    // add stacks without end.
    const u32 most = std::max(row->f_MaxStackCount, 1u);
    // An expiry of 0 marks an item that does not expire.
    const u32 expiry = seconds > 0 ? static_cast<u32>(m_world.Now() + Lasting(seconds)) : 0;
    bool isKept = false;
    // An area can keep the item in its own way instead of the Inventory. Once one has done so, the
    // later areas are not asked, so it is kept only once.
    m_world.EachArea([&](Area& area) { isKept = isKept || area.Keep(*this, *row, count, expiry); });
    if (isKept)
        return;
    Inventory& inventory = State<Inventory>();
    GameMsg_S2C_Item_Update update;
    // Fills matching stacks first and appends a new one when the list is used up. With a maximum
    // of 99, giving 10 to a stack of 95 adds 4 there and puts 6 into a new stack. Only stacks with
    // the same expiry are merged, so that no item gains or loses time.
    for (std::size_t i = 0; count > 0; ++i) {
        if (i == inventory.m_stacks.size())
            inventory.m_stacks.push_back({.m_nID = ++inventory.m_lastStack, .m_nType = item, .m_nExpiredTime = expiry});
        Item& stack = inventory.m_stacks[i];
        if (stack.m_nType != item || stack.m_nExpiredTime != expiry || stack.m_nCount >= most)
            continue;
        const u32 added = static_cast<u32>(std::min<u64>(count, most - stack.m_nCount));
        stack.m_nCount += added;
        count -= added;
        update.m_setUpdate.push_back(stack);
    }
    SendMessage(update);
}

void Player::Give(eConsumeItemType type, u64 count) { Give(ItemOf(*this, type), count); }

// Each reward is given on its own and causes its own push. Its m_nMatune is passed on as the
// seconds until it expires.
void Player::Give(const std::vector<RewardItemElem>& rewards)
{
    for (const RewardItemElem& reward : rewards)
        Give(reward.m_nItemID, reward.m_nCount, reward.m_nMatune);
}

std::vector<RewardItemElem> Player::Give(std::string_view rewards)
{
    std::vector<RewardItemElem> parsed = TableText::ParseRewardItems(rewards);
    Give(parsed);
    return parsed;
}

void Player::Take(u32 item, u64 count)
{
    RequireItems(*this, item, count);
    if (const RoleAmount* amount = AmountOf(*this, item))
        return SetAmount(*this, *amount, Count(item) - count);
    // Works on a copy, because TakeFromStack erases emptied stacks from the Inventory's own list.
    std::vector<Item> stacks = State<Inventory>().m_stacks;
    std::erase_if(stacks, [&](const Item& stack) { return stack.m_nType != item; });
    std::ranges::stable_sort(stacks, {}, &Item::m_bEquiped); // A piece that is worn goes last.
    // The loop needs no check for the end, since RequireItems has shown that the stacks hold
    // enough. Taking 7 from an unworn stack of 5 and a worn one of 8 empties the first and takes 2
    // from the second.
    for (auto stack = stacks.begin(); count > 0; ++stack) {
        const u32 taken = static_cast<u32>(std::min<u64>(count, stack->m_nCount));
        TakeFromStack(stack->m_nID, taken);
        count -= taken;
    }
}

void Player::Take(const std::vector<RewardItemElem>& costs)
{
    // Costs for the same item are added up before the check. Two costs of 3 and 4 need 7 together,
    // while a player with 5 would pass each check alone.
    OrderedMap<u32, u64> totals;
    for (const RewardItemElem& cost : costs)
        totals[cost.m_nItemID] += cost.m_nCount;
    for (const auto& [item, count] : totals)
        RequireItems(*this, item, count);
    for (const auto& [item, count] : totals)
        Take(item, count);
}

// Takes from exactly this stack and does not turn to others of the same item. A stack that reaches
// 0 is removed, and with it each place that it has in an outfit.
void Player::TakeFromStack(i64 id, u32 count)
{
    Inventory& inventory = State<Inventory>();
    Item* stack = inventory.Find(id);
    Require(stack && stack->m_nCount >= count, kNotEnoughItems);
    stack->m_nCount -= count;
    GameMsg_S2C_Item_Update update;
    if (stack->m_nCount > 0) {
        update.m_setUpdate = {*stack};
        return SendMessage(update);
    }
    // From here on the stack pointer must not be used, as the element it points to is erased.
    std::erase_if(inventory.m_stacks, [&](const Item& one) { return one.m_nID == id; });
    bool wasInOutfit = false;
    for (ClothGroupInfo& outfit : inventory.m_outfits)
        for (const auto& [slot, worn] : OrderedMap(outfit.m_mapClothes))
            if (worn == id) {
                outfit.m_mapClothes.Remove(slot);
                wasInOutfit = true;
            }
    update.m_setDelete = {id};
    SendMessage(update);
    if (!wasInOutfit)
        return;
    // Only needed if an outfit has lost a piece. The client hears of the deleted stack before it
    // gets the outfits without it.
    SendOutfits(*this);
    WearOutfit(*this);
}

void Player::Pay(eConsumeItemType type, u64 price) { Take(ItemOf(*this, type), price); }

void Player::Pay(MallCurrencyType currency, u64 price)
{
    switch (currency) {
    case MallCurrencyType::MallCurrencyType_Gem: return Pay(eConsumeItemType::Gem, price);
    case MallCurrencyType::MallCurrencyType_Pt: return Pay(eConsumeItemType::Pt, price);
    case MallCurrencyType::MallCurrencyType_Gold: return Pay(eConsumeItemType::Gold, price);
    case MallCurrencyType::MallCurrencyTYpe_Star: return Pay(eConsumeItemType::RedCrystal, price);
    // A currency that is not listed can only pay a price of 0. Anything else is refused.
    default: Require(price == 0);
    }
}

void PayInPoints(Player& player, u64 price, u64 pointsPerGem)
{
    // The split depends on the points that the player holds now, so it is made anew for each
    // payment.
    const auto [points, gems] = GemPayment::Of(price, player.Count(eConsumeItemType::Pt), pointsPerGem);
    player.Pay(eConsumeItemType::Gem, gems); // Only this can be refused.
    player.Pay(eConsumeItemType::Pt, points);
}

// Zeros in the list are skipped. The pieces go on one after another, so a later one can push out
// an earlier one.
void Player::Wear(const std::vector<u32>& items)
{
    Inventory& inventory = State<Inventory>();
    auto& clothes = inventory.CurrentOutfit().m_mapClothes;
    for (const u32 item : items) {
        if (item == 0)
            continue;
        if (Count(item) == 0)
            Give(item);
        const auto slot = static_cast<ItemCloth_3rdType>(m_world.Table<Config_t_item>().GetConfig(item)->f_Type2);
        // Searched only after Give, which may append to the stacks and so move them in memory.
        const auto stack = std::ranges::find(inventory.m_stacks, item, &Item::m_nType);
        Require(stack != inventory.m_stacks.end());
        // Whatever cannot stay on together with the new piece comes off first, and only then is
        // the slot filled.
        for (const ItemCloth_3rdType displaced : SuitRules::WearOver(clothes, slot).m_takenOff)
            clothes.Remove(static_cast<u8>(displaced));
        clothes.Set(static_cast<u8>(slot), stack->m_nID);
    }
    WearOutfit(*this);
    SendOutfits(*this);
}

} // namespace World
