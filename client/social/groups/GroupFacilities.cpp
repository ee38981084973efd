/*
 * Tracks what the player may still do today for the group's base, tree and hot spring, sends that
 * work to the server and works out the tree's rewards. The server sets the daily counts as a
 * whole, and between such messages the handlers here raise them one by one. Levels and experience
 * are not kept here but written into the group's record in Regiment(), from where the checks and
 * the level sums read them. The reward queries build their items anew from the tables on each
 * call, so rewards are compared by content and not by pointer.
 */
#include "client/social/groups/GroupFacilities.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/Purse.h"
#include "client/role/record/VipStanding.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"
#include "client/unlock/FuncOpenManager.h"

namespace ClientData {

CLIENT_DATA(GroupFacilities)

namespace {

// GetMaxCount uses the number of an eBaseBuildType as the index, so the entries have to stand in
// the order of that enum. An activity numbered past the end makes GetMaxCount throw until it has
// its column here.
constexpr u16 Item_t_vip::*kDailyLimits[] = {&Item_t_vip::f_BuildingNumOfDance, &Item_t_vip::f_CultureNumOfDanceTree,
    &Item_t_vip::f_CleanNumOfDanceHotSpring, &Item_t_vip::f_ThrowNoapNum, &Item_t_vip::f_PickUpNoapNum};

using FacilityOption = Item_t_dance_company_facilities;

// The two member pointers choose the pair of columns, so one search serves base, tree and spring.
// One affordable row is enough: with options at 100 of one currency and 10 of another, a player
// holding 40 and 12 passes through the second. An empty table gives false.
bool CanPayAnyOption(MallCurrencyType FacilityOption::*currency, u32 FacilityOption::*price)
{
    return std::ranges::any_of(Config_t_dance_company_facilities::Singleton().Array,
        [=](const FacilityOption& option) { return Purse::CheckCurrencyEnough(option.*currency, option.*price); });
}

// Negative counts become 0 before the cast, as -1 would otherwise turn into 4294967295. A reward
// for which no item could be created is left out, so the result can be shorter than the input.
ItemList ItemsOf(const Rewards& rewards)
{
    ItemList items;
    for (const TableText::RewardItem& reward : rewards)
        if (auto item = ClientItemData::CreateItem(
                reward.ItemID, static_cast<u32>(std::max(reward.ItemCount, 0)), static_cast<i32>(reward.HoldTime)))
            items.push_back(std::move(item));
    return items;
}

// Id, count and expiry must all match. The same item in another amount is therefore another
// reward.
bool IsSameReward(const ClientItemData& a, const ClientItemData& b)
{
    return a.ItemID() == b.ItemID() && a.Count() == b.Count() && a.m_nExpiredTime == b.m_nExpiredTime;
}

} // namespace

void GroupFacilities::ClearData()
{
    DanceGroupRecordList.clear();
    // Signing counts as open until the server says otherwise, which is why CanCard also asks for
    // membership.
    CanSign = true;
    BuildCount = TreeGrowCount = SpringCleanCount = ThrowSoapCount = PickUpSoapCount = 0;
}

void GroupFacilities::RegisterMessage()
{
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushMsgDanceGroup_SyncFacilityHandle({this, &GroupFacilities::OnFacilityCounts});
    client.PushMsgDanceGroupUpdateFacilityHandle({this, &GroupFacilities::OnFacilityUpdate});
    AppInterface::Requests<RoomSyncRequests>().RegNotifyThrowSoap(m_life([](const GameMsg_S2C_NotifyThrowSoap& msg) {
        Messenger::Broadcast(MessengerEventDef::Str_NotifyThrowSoap, msg.m_nRoleID);
    }));
}

// These are absolute values. They overwrite whatever the handlers have counted up since the last
// such message, so the local counts cannot drift for long.
void GroupFacilities::OnFacilityCounts(const GameMsg_S2C_DanceGroup_SyncFacility& msg)
{
    CanSign = msg.m_bCanSign();
    BuildCount = msg.m_nBuildCount();
    TreeGrowCount = msg.m_nTreeGrowCount();
    SpringCleanCount = msg.m_nSpringCleanCount();
    ThrowSoapCount = msg.m_nThrowSoapCount();
    PickUpSoapCount = msg.m_nPickUpSoapCount();
    Messenger::Broadcast(MessengerEventDef::PushMsgDanceGroupBaseInfo);
}

// Handles work done by any member: first that member's own contribution, if the member is in the
// list, then the facility, and then the events, which go out even when neither was found.
void GroupFacilities::OnFacilityUpdate(const GameMsg_S2C_DanceGroup_NotifyUpdateFacility& msg)
{
    if (DanceGroupMember* member = Regiment().Member(msg.m_nRoleID)) {
        member->m_nBuild = msg.m_nBuild;
        member->m_nBuildTime = msg.m_nBuildTime;
        member->m_nTotalBuild = msg.m_nTotalBuild;
    }
    // Writes the level and experience into the two fields given by member pointers, so the three
    // facilities share one path. Without a group record it does nothing, and the count stays as
    // well.
    const auto grow = [&](u16 DanceGroupBaseInfo::*level, u32 DanceGroupBaseInfo::*exp, u8& ownCount) {
        if (!Regiment().danceGroupInfo)
            return;
        Regiment().danceGroupInfo->BaseInfo.*level = msg.m_nLevel;
        Regiment().danceGroupInfo->BaseInfo.*exp = msg.m_nExp;
        // The message also comes for the work of others, and only the player's own may use up the
        // player's daily count.
        if (msg.m_nRoleID == ClientPlayer::Singleton().RoleID())
            ++ownCount;
    };
    using enum EDanceGroupFacilityType;
    if (msg.m_nFacilityType == EDanceGroupFacilityType_MainBase)
        grow(&DanceGroupBaseInfo::m_nLevel, &DanceGroupBaseInfo::m_nBuild, BuildCount);
    else if (msg.m_nFacilityType == EDanceGroupFacilityType_Tree)
        grow(&DanceGroupBaseInfo::m_nTreeLv, &DanceGroupBaseInfo::m_nTreeExp, TreeGrowCount);
    else if (msg.m_nFacilityType == EDanceGroupFacilityType_HotSpring)
        grow(&DanceGroupBaseInfo::m_nSpringLv, &DanceGroupBaseInfo::m_nSpringExp, SpringCleanCount);
    Messenger::Broadcast(MessengerEventDef::DanceGroupSyncInfo);
    Messenger::Broadcast(MessengerEventDef::DanceGroupSyncUpdateFacility, static_cast<u8>(msg.m_nFacilityType));
    Messenger::Broadcast(MessengerEventDef::PushMsgDanceGroupBaseInfo);
}

// ---- Counts

u8 GroupFacilities::GetFacilityCountByBuildType(eBaseBuildType type) const
{
    switch (type) {
    case eBaseBuildType::BaseBuild: return BuildCount;
    case eBaseBuildType::FosterTree: return TreeGrowCount;
    case eBaseBuildType::CleanHotSpring: return SpringCleanCount;
    case eBaseBuildType::ThrowSoap: return ThrowSoapCount;
    case eBaseBuildType::PickUpSoap: return PickUpSoapCount;
    }
    // Reached only by a number that is none of the five enumerators.
    return 0;
}

i32 GroupFacilities::GetMaxCount(eBaseBuildType type)
{
    // The cast to an unsigned type turns a negative number into a huge one, so this single test
    // covers both ends of the table.
    if (static_cast<std::size_t>(type) >= std::size(kDailyLimits))
        throw std::logic_error(Format("a dance group has no activity {0}", static_cast<i32>(type)));
    const Row<Item_t_vip> vip = VipStanding::Config();
    // Without a VIP row the limit is 0, and since the checks ask for a count below the limit, they
    // all fail.
    return vip ? (*vip).*kDailyLimits[static_cast<std::size_t>(type)] : 0;
}

bool GroupFacilities::IsCanBuildBase() const
{
    return Regiment().danceGroupInfo && BuildCount < BuildMaxCount() &&
           CanPayAnyOption(&FacilityOption::f_BuildingCurrency, &FacilityOption::f_BuildingNum);
}
bool GroupFacilities::IsCanCultivateTree() const
{
    // The tree may not outgrow the base: with both at level 5 it can still be tended, but a tree
    // at 6 has to wait until the base reaches 6 too. The group record is tested first, so the
    // levels are read only when there is one.
    return Regiment().danceGroupInfo && Regiment().Base().m_nLevel >= Regiment().Base().m_nTreeLv &&
           TreeGrowCount < TreeGrowMaxCount() &&
           CanPayAnyOption(&FacilityOption::f_CultureCurrency, &FacilityOption::f_CultureNum);
}
bool GroupFacilities::IsCanCleanHotSpring() const
{
    // The same rule as for the tree, with the spring's level held against the base.
    return Regiment().danceGroupInfo && Regiment().Base().m_nLevel >= Regiment().Base().m_nSpringLv &&
           SpringCleanCount < SpringCleanMaxCount() &&
           CanPayAnyOption(&FacilityOption::f_CleanCurrency, &FacilityOption::f_CleanNum);
}

// ---- Requests

void GroupFacilities::SendMsgUpdateFacility(eBaseBuildType type, u8 option)
{
    GameMsg_C2S_DanceGroup_UpdateFacility msg;
    // The cast keeps the number as it is, so the two enums must agree on the values sent this way.
    msg.m_nFacilityType = static_cast<EDanceGroupFacilityType>(type);
    // The field carries the chosen option, not the level of the facility.
    msg.m_nLevel = option;
    AppInterface::Requests<DanceGroupRequests>().SendMsgUpdateFacility(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupUpdateFacilityRes)));
}

void GroupFacilities::SengMsgDanceGroupSign()
{
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_SignRes& reply) {
        // Code 0 means that the signing went through, so the player cannot sign again; any other
        // code leaves it open. It is set before the broadcast because listeners may read it.
        CanSign = reply.m_nMsgCode != 0;
        Messenger::Broadcast(MessengerEventDef::DanceGroupSignRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SengMsgDanceGroupSign({}, Modules::UI::Masked(m_life, onReply));
}

ItemList GroupFacilities::GetDanceGroupCardData()
{
    // A missing setting gives an empty list, so callers need no check of their own.
    const auto setting = Config_t_system_config::Singleton().GetConfig(SystemSetting::kGroupSignRewards);
    return setting ? ItemsOf(TableText::ParseRewards(setting->f_value)) : ItemList();
}

void GroupFacilities::SendMsgDrawLots(u8 count)
{
    GameMsg_C2S_DanceGroup_DrawLots msg;
    msg.m_nCount = count;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupDrawLots(
        msg, Masked(m_life, Relay(MessengerEventDef::SendMsgDrawLotsRes)));
}

void GroupFacilities::SendMsgThrowSoap(u8 level, const std::string& content)
{
    GameMsg_C2S_DanceGroup_ThrowSoap msg;
    msg.m_nSoapLv = level;
    msg.m_strContent = content;
    // The handler takes nothing from the answer, so the count is raised here and the next
    // OnFacilityCounts puts the server's figure in its place.
    const auto onThrown = [this] {
        ++ThrowSoapCount;
        Messenger::Broadcast(MessengerEventDef::Str_ThrowSoapSuc);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroup_ThrowSoap(
        msg, Modules::UI::Ask(m_life, onThrown, Modules::UI::Tell::Box));
}

void GroupFacilities::SendMsgPickUpSoap()
{
    // Counts like the throw, but passes the answer on to the listeners.
    const auto onPicked = [this](const GameMsg_S2C_DanceGroup_PickUpSoapRes& reply) {
        ++PickUpSoapCount;
        Messenger::Broadcast(MessengerEventDef::Str_PickUpSoapSuc, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroup_PickUpSoap(
        {}, Modules::UI::Ask(m_life, onPicked, Modules::UI::Tell::Box));
}

void GroupFacilities::GetEventList()
{
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_GetRecordListRes& reply) {
        DanceGroupRecordList = reply.m_listRecord;
        // Newest first. The sort is stable, so records of the same second keep the server's order:
        // times 10, 30, 30, 20 become 30, 30, 20, 10 with the two 30s as they came.
        std::ranges::stable_sort(DanceGroupRecordList, std::greater(), &DanceGroupRecord::m_nTime);
        Messenger::Broadcast(MessengerEventDef::GetEventListRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupGetRecordList({}, Modules::UI::Masked(m_life, onReply));
}

// ---- Levels

u32 GroupFacilities::GetUpLevelNeedBuildValByLevel(u32 level)
{
    return Config_t_dance_company_upgrade::Singleton().ValueToNext(level);
}
u32 GroupFacilities::GetTreeUpLevelNeedCultureValByLevel(u32 level)
{
    return Config_t_dance_company_tree::Singleton().ValueToNext(level);
}
u32 GroupFacilities::GetHotSpringUpLevelNeedCleanValByLevel(u32 level)
{
    return Config_t_dance_company_hot_spring::Singleton().ValueToNext(level);
}
u32 GroupFacilities::CurrUpLevelNeedBuildVal() const
{
    // Without a group there is no level to look up, and the answer is 0. The tree and the spring
    // below do the same.
    return Regiment().danceGroupInfo ? GetUpLevelNeedBuildValByLevel(Regiment().Base().m_nLevel) : 0;
}
u32 GroupFacilities::CurrTreeUpLevelNeedCultureVal() const
{
    return Regiment().danceGroupInfo ? GetTreeUpLevelNeedCultureValByLevel(Regiment().Base().m_nTreeLv) : 0;
}
u32 GroupFacilities::CurrHotSpringUpLevelNeedCleanVal() const
{
    return Regiment().danceGroupInfo ? GetHotSpringUpLevelNeedCleanValByLevel(Regiment().Base().m_nSpringLv) : 0;
}
u32 GroupFacilities::CurrLevelBuildVal() const
{
    return Config_t_dance_company_upgrade::Singleton().ValueWithin(Regiment().Base().m_nLevel, Regiment().Base().m_nBuild);
}
u32 GroupFacilities::CurrTreeLevelCultureVal() const
{
    return Config_t_dance_company_tree::Singleton().ValueWithin(Regiment().Base().m_nTreeLv, Regiment().Base().m_nTreeExp);
}
u32 GroupFacilities::CurrHotSpringLevelCleanVal() const
{
    return Config_t_dance_company_hot_spring::Singleton().ValueWithin(
        Regiment().Base().m_nSpringLv, Regiment().Base().m_nSpringExp);
}

// ---- The tree's rewards

ItemList GroupFacilities::GetRewardListByTreeLevel(const Item_t_dance_company_tree& level)
{
    // Each tree level names two drops, one for each sex, so two players in the same group can see
    // different rewards. An unknown drop gives an empty list.
    const u32 drop = ForOwnSex(level.f_DivinationDropM, level.f_DivinationDropF);
    const auto row = Config_t_drop::Singleton().GetConfig(drop);
    return row ? ItemsOf(row->DropData()) : ItemList();
}

u32 GroupFacilities::GetTreeRewardUnlockLevelById(const ClientItemData& item)
{
    // The search follows the order of the table and stops at the first level that has the reward,
    // even if later levels have it too. A reward found nowhere counts as level 1.
    for (const Item_t_dance_company_tree& level : Config_t_dance_company_tree::Singleton().Array)
        for (const Shared<ClientItemData>& reward : GetRewardListByTreeLevel(level))
            if (IsSameReward(*reward, item))
                return level.f_TreeLevel;
    return 1;
}

ItemList GroupFacilities::AllTreeRewardDataList() const
{
    ItemList all;
    // Rows below the tree's present level are passed over and the present one is included: at
    // level 3 the rows for 1 and 2 add nothing. A reward that several levels share is taken once,
    // but item 7 once and item 7 five times both stay, since their counts differ.
    for (const Item_t_dance_company_tree& level : Config_t_dance_company_tree::Singleton().Array)
        if (level.f_TreeLevel >= Regiment().Base().m_nTreeLv)
            for (const Shared<ClientItemData>& reward : GetRewardListByTreeLevel(level))
                if (std::ranges::none_of(all, [&](const auto& known) { return IsSameReward(*known, *reward); }))
                    all.push_back(reward);
    return all;
}

std::vector<u32> GroupFacilities::AllTreeRewardIdList() const
{
    std::vector<u32> ids;
    // Narrower than the list it reads: here the id alone decides, so item 7 in two amounts gives a
    // single 7. The ids keep the order in which they first appear.
    for (const Shared<ClientItemData>& reward : AllTreeRewardDataList())
        if (std::ranges::count(ids, reward->ItemID()) == 0)
            ids.push_back(reward->ItemID());
    return ids;
}

std::vector<u32> GroupFacilities::GetRewardIdListByTreeLevel(u32 level)
{
    std::vector<u32> ids;
    // An unknown level gives an empty list. Ids are not made unique here, so an item that drops in
    // two amounts appears twice.
    if (const Row<Item_t_dance_company_tree> row = Config_t_dance_company_tree::Singleton().GetConfig(level))
        std::ranges::transform(GetRewardListByTreeLevel(*row), std::back_inserter(ids), &ClientItemData::ItemID);
    return ids;
}
std::vector<u32> GroupFacilities::GetTreeRewardIdList() const
{
    return Regiment().danceGroupInfo ? GetRewardIdListByTreeLevel(Regiment().Base().m_nTreeLv) : std::vector<u32>();
}
std::vector<u32> GroupFacilities::GetAllreeRewardIdList() const
{
    // Takes the number of rows minus one as the level, so 11 rows ask for level 10. That is the
    // last level as long as the table counts from 0 without gaps.
    const std::size_t levels = Config_t_dance_company_tree::Singleton().Array.size();
    return Regiment().danceGroupInfo ? GetRewardIdListByTreeLevel(static_cast<u32>(levels) - 1) : std::vector<u32>();
}
// Looks only at the drops of the tree's present level; without a group the list is empty and the
// answer is false.
bool GroupFacilities::CheckUnlockByItemId(u32 itemID) const { return std::ranges::count(GetTreeRewardIdList(), itemID) != 0; }

bool GroupFacilities::CanCard() const { return CanSign && Regiment().IsJoinDanceGroup(); }

// IsCanBuildBase covers the group, the daily limit and the price; this adds whether the feature is
// open to the player.
bool GroupFacilities::CanBuildBase() const { return IsCanBuildBase() && FuncOpenManager::IsEnabled(eFuncOpenKey::BuildGroup); }

} // namespace ClientData
