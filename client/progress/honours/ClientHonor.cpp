/*
 * Keeps the player's achievements in step with the server and works out points, claimable rewards,
 * profile figures and red dots from them. A full sync rebuilds listAchievementItemInfo from the
 * table. Later counts wait in m_achieveStatisticsList until their burst ends and then go through
 * UpdateAchievementList into the same shared entries. After either, ShowNewAchievementInfo
 * compares the completed ids with m_toldCompleted and queues the difference in m_uncelebrated. The
 * lookups of steps and chains read listAchievementItemInfo, so they find nothing before the first
 * sync.
 */
#include "client/progress/honours/ClientHonor.h"

#include "client/config/TableText.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/requests/progress/AchievementRequests.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/protocol/progress/AchievementMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/OwnSex.h"
#include "client/settings/ClientSetting.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientHonor)
RED_DOT_CONDITION(Honor, ClientHonor, CanReceiveAchievementRewards)

namespace {

// None is -1, so the groups run from 0 and Max equals their number, here 5.
constexpr u32 kTypes = static_cast<u32>(eAhievementType::Max);
constexpr float kEndOfBurst = 1;

} // namespace

void ClientHonor::RegisterMessage()
{
    AchievementRequests server = AppInterface::Requests<AchievementRequests>();
    server.SyncAchievementList({this, &ClientHonor::SyncAchievementList});
    server.UpdateAchieveStatistics({this, &ClientHonor::UpdateAchieveStatistics});
    Messenger::AddListener(MessengerEventDef::CheckIsGoeNewAchievement, {this, &ClientHonor::ShowNewAchievementInfo});
    StopCacheData();
}

void ClientHonor::ClearData()
{
    // A refresh that is still due would otherwise run on the emptied lists. m_toldCompleted and
    // m_uncelebrated stay, so that what the same role completes between two syncs still counts as
    // new.
    StopCacheData();
    per_AchievementItemList.clear();
    listAchievement.clear();
    listStatistics.clear();
    listAchievementItemInfo.clear();
    m_achieveStatisticsList.clear();
    totalScore = lastScore = 0;
}

void ClientHonor::ForgetRole()
{
    // Another role has its own completed achievements. Without the reset, its first sync would
    // report those as new.
    m_toldCompleted.reset();
    m_uncelebrated.clear();
}

// ---- What the server tells

void ClientHonor::SyncAchievementList(const GameMsg_S2C_GetAchievementListRes& res)
{
    // The list comes first because CreateListAchievementItemInfo looks its entries up in it.
    listAchievement = res.m_listAchievement;
    CreateListAchievementItemInfo();
    listStatistics = res.m_listStatistics;
    // Nothing is recounted here, as the message brings the total itself.
    UpdateAchievementList(false);
    totalScore = res.m_nTotalScore;
    lastScore = res.m_nLastScore;
    // The first sync only sets the baseline, after the counts have completed their steps, so
    // nothing in it is new. At a later sync the old baseline stays and the difference is reported.
    if (!m_toldCompleted)
        m_toldCompleted = GetAllCompletedAchievementId();
    ShowNewAchievementInfo();
}

void ClientHonor::CreateListAchievementItemInfo()
{
    listAchievementItemInfo.clear();
    for (u32 type = 0; type < kTypes; ++type)
        for (const Row<Item_t_achievement>& row : Config_t_achievement::Singleton().GetAchievementListByType(type)) {
            // A row that the server has not told of gets a blank record with only its id, so no
            // row goes without an entry.
            const AchievementInfo* told = GetAchievementInfoById(row->f_AchieveID);
            listAchievementItemInfo.push_back(
                MakeShared<AchievementItemInfo>(row, told ? *told : AchievementInfo{.m_nAchieveId = row->f_AchieveID}));
        }
}

void ClientHonor::UpdateAchieveStatistics(const GameMsg_S2C_UpdateAchieveStatisticsRes& res)
{
    StartCahcheData();
    m_achieveStatisticsList.insert(
        m_achieveStatisticsList.end(), res.m_listUpdateStatistics.begin(), res.m_listUpdateStatistics.end());
}

void ClientHonor::StartCahcheData()
{
    // Each message starts the wait anew: with messages at 0, 0.6 and 1.2 seconds, the refresh is
    // due at about 2.2.
    StopCacheData();
    After(kEndOfBurst, {this, &ClientHonor::RefreshAchieveStatistics});
}

void ClientHonor::StopCacheData() { Cancel({this, &ClientHonor::RefreshAchieveStatistics}); }

void ClientHonor::RefreshAchieveStatistics()
{
    // The waiting list is emptied before the loop. Its entries are applied in the order of their
    // arrival, so the latest one for an event comes last.
    for (const AchieveStatistics& told : std::exchange(m_achieveStatisticsList, {}))
        if (AchieveStatistics* known = GetAchieveStatisticByEvent(told.m_nEvent))
            known->Update(told);
        else
            AddAchieveStatistic(told);
    // The steps have to be refreshed first, since ShowNewAchievementInfo looks for completed ones.
    UpdateAchievementList(true);
    ShowNewAchievementInfo();
    HonorTitles::Singleton().SendMsgCoverTitle();
}

void ClientHonor::UpdateAchievementList(bool isRefreshPoint)
{
    // The sum starts from zero because the loop also adds the points of steps that were completed
    // earlier.
    if (isRefreshPoint)
        totalScore = 0;
    // The chain is a sorted copy, but its entries are shared, so the progress reaches
    // listAchievementItemInfo. With steps at 10 and 50, a count of 30 completes the first and
    // leaves the second at 30.
    for (const AchieveStatistics& done : listStatistics)
        for (const Shared<AchievementItemInfo>& step : GetAchievementItemInfoListByEventType(static_cast<u32>(done.m_nEvent))) {
            step->RefreshInfoByProcess(done.m_nCount);
            if (isRefreshPoint && step->IsCompleted())
                totalScore += step->config->f_PointReward;
        }
    Messenger::Broadcast(MessengerEventDef::OnAchievementsChanged);
}

void ClientHonor::ShowNewAchievementInfo()
{
    // Nothing is lost by leaving here: m_toldCompleted keeps its old ids, so a later call still
    // finds the difference.
    if (ClientPlayer::Singleton().IsShowingLevelUpTips || AppInterface::GetDanceModule().DanceLogic())
        return;
    const AchievementList completed = GetNewCompletedAchList();
    // A later batch goes in front of earlier ones that have not been taken yet.
    m_uncelebrated.insert(m_uncelebrated.begin(), completed.begin(), completed.end());
}

ClientHonor::AchievementList ClientHonor::GetNewCompletedAchList()
{
    AchievementList completed;
    // An empty list must not become the baseline, or the next sync would report every completed
    // achievement as new.
    if (!m_toldCompleted || listAchievementItemInfo.empty()) // The server has yet to tell them, or to do so again.
        return completed;
    // The baseline moves on at once, so the next call does not return the same achievements again.
    // From {1, 2} to {1, 2, 5}, only 5 is new.
    const std::vector<u32> told = std::exchange(*m_toldCompleted, GetAllCompletedAchievementId());
    for (const u32 id : *m_toldCompleted)
        if (std::ranges::count(told, id) == 0) {
            ClientSetting::Singleton().SaveAchievementStatus(static_cast<i32>(id));
            completed.push_back(GetAchievementItemInfoById(id));
        }
    std::ranges::sort(completed, std::greater(), [](const auto& entry) { return entry->config->f_AchieveID; });
    return completed;
}

// ---- Looking achievements up

const AchievementInfo* ClientHonor::GetAchievementInfoById(u32 id) const
{
    // The pointer leads into listAchievement and goes stale when a sync replaces that list.
    const auto found = std::ranges::find(listAchievement, id, &AchievementInfo::m_nAchieveId);
    return found == listAchievement.end() ? nullptr : &*found;
}

AchieveStatistics* ClientHonor::GetAchieveStatisticByEvent(EAchievementType eventType)
{
    // The pointer goes stale when listStatistics grows or is replaced, so it must not be kept
    // across AddAchieveStatistic.
    const auto found = std::ranges::find(listStatistics, eventType, &AchieveStatistics::m_nEvent);
    return found == listStatistics.end() ? nullptr : &*found;
}

Shared<AchievementItemInfo> ClientHonor::GetAchievementItemInfoById(u32 id) const
{
    const auto found =
        std::ranges::find(listAchievementItemInfo, id, [](const auto& entry) { return entry->config->f_AchieveID; });
    return found == listAchievementItemInfo.end() ? nullptr : *found;
}

std::vector<u32> ClientHonor::GetAllCompletedAchievementId() const
{
    std::vector<u32> ids;
    for (const Shared<AchievementItemInfo>& entry : listAchievementItemInfo)
        if (entry->IsCompleted())
            ids.push_back(entry->config->f_AchieveID);
    return ids;
}

u32 ClientHonor::CalAchievementPointByType(u32 typeIndex) const
{
    u32 points = 0;
    for (const Shared<AchievementItemInfo>& entry : listAchievementItemInfo)
        if (entry->config->f_AchieveType == typeIndex && entry->IsCompleted())
            points += entry->config->f_PointReward;
    return points;
}

Shared<AchievementItemInfo> ClientHonor::GetAchievementItemInfoByEvent(u32 eventType) const
{
    const AchievementList chain = GetAchievementItemInfoListByEvent(eventType);
    return chain.empty() ? nullptr : chain.front();
}

ClientHonor::AchievementList ClientHonor::GetAchievementItemInfoListByEvent(u32 eventType) const
{
    AchievementList chain;
    std::ranges::copy_if(listAchievementItemInfo, std::back_inserter(chain),
        [eventType](const auto& entry) { return entry->config->f_AchieveEvent == eventType; });
    return chain;
}

ClientHonor::AchievementList ClientHonor::GetAchievementItemInfoListByEventType(u32 enentType) const
{
    AchievementList chain = GetAchievementItemInfoListByEvent(enentType);
    // The state decides first and the id second, which needs the completed state to rank above the
    // others. With step 1 done and 2 and 3 open, the order is 2, 3, 1.
    std::ranges::sort(chain, {}, [](const auto& entry) { return std::pair(entry->info.m_nState, entry->config->f_AchieveID); });
    return chain;
}

ClientHonor::AchievementList ClientHonor::GetAchievementItemInfoListByType(u32 typeIndex) const
{
    AchievementList chains;
    u32 lastEvent = 0;
    // A chain is recognised by a change of event, so its entries must lie side by side: the events
    // 7, 7, 9 give two entries, but 7, 9, 7 would give three.
    for (const Shared<AchievementItemInfo>& entry : listAchievementItemInfo)
        if (entry->config->f_AchieveType == typeIndex && entry->config->f_AchieveEvent != lastEvent) {
            chains.push_back(entry);
            lastEvent = entry->config->f_AchieveEvent;
        }
    return chains;
}

Shared<AchievementItemInfo> ClientHonor::GetNeedShowAchItemInfoByType(u32 enentType) const
{
    const AchievementList chain = GetAchievementItemInfoListByEventType(enentType); // What is still to do comes first.
    // If the front is completed, so is the rest, as open steps sort before completed ones. The
    // back is then the step with the highest id.
    return chain.empty() ? nullptr : chain.front()->IsCompleted() ? chain.back() : chain.front();
}

// ---- Points and their rewards

u32 ClientHonor::NextGetAchievementRewardPoints() const
{
    return Config_t_achievement_reward::Singleton().GetNextRewardPoints(lastScore);
}

bool ClientHonor::CanGetAchievementReward() const
{
    const u32 next = NextGetAchievementRewardPoints();
    // Without the test for 0, a player with nothing left to claim would pass, as any total is at
    // least 0.
    return next != 0 && totalScore >= next;
}

void ClientHonor::SendMsgGetAchievementReward(u32 score)
{
    const auto take = [this](const GameMsg_S2C_GetAchievementRewardRes& res) {
        // Another code leaves lastScore alone but is still broadcast. On success lastScore changes
        // first, so that listeners already read the new threshold.
        if (res.m_nMsgCode == 0)
            lastScore = res.m_nLastScore;
        Messenger::Broadcast(MessengerEventDef::GetAchievementRewardRes, res);
    };
    AppInterface::Requests<AchievementRequests>().SendMsgGetAchievementReward(score, m_life(take));
}

std::vector<Shared<ClientItemData>> ClientHonor::GetRewardDatasByPoint(u32 point) const
{
    const Row<Item_t_achievement_reward> row = Config_t_achievement_reward::Singleton().GetConfig(point);
    std::vector<Shared<ClientItemData>> items;
    // Points that match no row of the table give an empty list.
    if (!row)
        return items;
    for (const TableText::RewardItem& reward : TableText::ParseRewards(ForOwnSex(row->f_MaleReward, row->f_FemaleReward)))
        items.push_back(
            ClientItemData::CreateItem(reward.ItemID, static_cast<u32>(reward.ItemCount), static_cast<i32>(reward.HoldTime)));
    return items;
}

std::vector<AchievementRewardData> ClientHonor::GetAchievementRewardDatas() const
{
    using enum EAchievementRewardStatus;
    const u32 next = NextGetAchievementRewardPoints();
    std::vector<AchievementRewardData> rewards;
    for (const Item_t_achievement_reward& row : Config_t_achievement_reward::Singleton().Array) {
        // Only the next threshold can be claimed. With next at 200 and a total of 350, row 100 is
        // Received, 200 is Completed, and 300 stays Processing although the total covers it. When
        // next is 0, no row is ahead.
        const bool isAhead = next != 0 && (totalScore < row.f_Points || next < row.f_Points);
        rewards.push_back({&row, isAhead ? Processing : next == row.f_Points ? Completed : Received});
    }
    // The order of the enum puts Completed before Processing and Received. Within a status, lower
    // thresholds come first.
    std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return std::pair(reward.status, reward.config->f_Points); });
    return rewards;
}

// ---- Profiles and red dots

void ClientHonor::InitAchievementItemList()
{
    per_AchievementItemList.clear();
    for (u32 type = 0; type < kTypes; ++type) {
        // An entry is added even for a group without rows, so the index in the list equals the
        // type.
        PernalShowAchievementItem& item = per_AchievementItemList.emplace_back();
        item.typeIndex = type;
        const Rows<Item_t_achievement> rows = Config_t_achievement::Singleton().GetAchievementListByType(type);
        if (rows.empty())
            continue;
        // The text key ends in the name of the enumerator, such as Achievement_Type_CZZL for type
        // 0, so renaming one changes the key.
        item.name = Localization::Get(Format("Achievement_Type_{0}", NameOf(static_cast<eAhievementType>(type))));
        item.iconRes = rows.front()->f_EventRes;
        for (const Row<Item_t_achievement>& row : rows)
            item.totalPoint += row->f_PointReward;
    }
}

/* static */ void ClientHonor::SetOtherRoleAchDataList(
    const std::vector<u32>& overAchIdList, std::vector<PernalShowAchievementItem>& list, u32& point)
{
    // Whatever the caller passes in is overwritten. InitAchievementItemList adds up a whole group,
    // while this counts only the achievements in overAchIdList.
    point = 0;
    list.clear();
    for (u32 type = 0; type < kTypes; ++type) {
        PernalShowAchievementItem& item = list.emplace_back();
        item.typeIndex = type;
        const Rows<Item_t_achievement> rows = Config_t_achievement::Singleton().GetAchievementListByType(type);
        if (rows.empty())
            continue;
        item.name = rows.front()->f_TypeExplain();
        item.iconRes = rows.front()->f_EventRes;
        for (const Row<Item_t_achievement>& row : rows)
            if (std::ranges::count(overAchIdList, row->f_AchieveID) != 0)
                item.totalPoint += row->f_PointReward;
        point += item.totalPoint;
    }
}

bool ClientHonor::CanReceiveAchievementRewards() const
{
    // While the function is closed there is no dot, whatever is left to claim.
    return FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Achievement) &&
           (CanGetAchievementReward() || !ClientSetting::Singleton().GetAchievementIdList().empty());
}

bool ClientHonor::CheckIsHadRedPointAchTag(u32 achType) const
{
    return std::ranges::any_of(ClientSetting::Singleton().GetAchievementIdList(), [achType](i32 id) {
        // An id without a row in the table is passed over.
        const Row<Item_t_achievement> row = Config_t_achievement::Singleton().GetConfig(id);
        return row && row->f_AchieveType == achType;
    });
}

} // namespace ClientData
