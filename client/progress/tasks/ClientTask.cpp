/*
 * Keeps the player's quests in step with the server and tells what can be claimed. Records arrive
 * at the handlers set in RegisterMessage and pass through CheckQuests to CheckQuest, which
 * creates, updates or removes the quest in m_DicAllQuest; File puts a new one into the lists as
 * well. Dictionary and lists share the same quest objects, so one update shows in both, while a
 * removal must clean both. Replies that change the local state do so before they are broadcast, so
 * that listeners read the new state.
 */
#include "client/progress/tasks/ClientTask.h"

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/progress/QuestRequests.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/progress/tasks/TaskEvents.h"
#include "client/progress/tasks/window/UI_TaskTipWnd.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/VipStanding.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Clock.h"

namespace ClientData {

CLIENT_DATA(ClientTask)
RED_DOT_CONDITION(Mission, ClientTask, HasRewardsToReceive_MainTask)
RED_DOT_CONDITION(Mission, ClientTask, HasRewardsToReceive_RandomTask)
RED_DOT_CONDITION(Mission, ClientTask, HasRewardsToReceive_ActiveTask)

using Modules::UI::Masked;
using Modules::UI::Relay;

namespace {

// File compares the first two with f_ActivityId and the last two with f_Type.
constexpr u32 kSevenDays = 44, kStarAvenue = 45, kDaily = 1, kWeekly = 2;

// Gives 0 while there is no role record, which keeps the level checks below from passing for a
// minimum above 0.
u32 RoleLevel()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    return role ? role->Level() : 0;
}

bool AnyClaimable(const QuestList& quests)
{
    return std::ranges::any_of(quests, [](const Shared<ClientQuestData>& quest) { return quest->IsClaimable(); });
}

bool IsQuestWeekOpen(u32 questId)
{
    using Week = Item_t_activity_Activeweeklytask;
    // The weekly table is keyed by the quest's own ID. A quest without a row there counts as
    // closed.
    const Row<Week> week = Config_t_activity_Activeweeklytask::Singleton().GetConfig(questId);
    return week && week->IsOpen(ServerClock::SavedServerTime()) == Week::OpenType::UnLock;
}

} // namespace

// ---- The record of a quest

Shared<ClientQuestData> ClientQuestData::CreateQuest(const QuestDataInfo& record)
{
    // This check must come first, because UpdateData reads the row without testing it.
    if (!Config_t_quest::Singleton().GetConfig(record.m_nQuestID)) {
        Log::Error("Quest config is null, id: {0}", record.m_nQuestID);
        return nullptr;
    }
    const Shared<ClientQuestData> quest = MakeShared<ClientQuestData>();
    quest->UpdateData(record);
    return quest;
}

void ClientQuestData::UpdateData(const QuestDataInfo& record)
{
    m_nQuestID = record.m_nQuestID;
    m_nProgress = record.m_nProgress;
    m_eState = record.m_eState;
    m_ConfigData = Config_t_quest::Singleton().GetConfig(m_nQuestID);
    // An unknown kind is cut to Max, so a story of 20 gives Max and File puts the quest into no
    // list.
    m_eQuestType = static_cast<eQuestType>(std::min(m_ConfigData->f_Story, static_cast<u32>(eQuestType::Max)));
    if (m_eQuestType == eQuestType::ActivityQuest)
        m_ActivityQuestConfig = Config_t_activity_Activetask::Singleton().GetConfig(m_nQuestID);
}

// ---- What the server tells

std::array<QuestList*, 10> ClientTask::Quests::Lists()
{
    // RemoveQuestById walks these lists. A new list must be added here, or removed quests would
    // stay in it.
    return {&m_randQuestList, &m_activeQuestList, &m_coupleQuestList, &m_ActivityQuestList, &m_sevenDaysActivityQuestList,
        &m_starLightQuestList, &m_starLightDayQuest, &m_openQuestList, &m_familyQuest, &m_fishQuest};
}

void ClientTask::RegisterMessage()
{
    QuestRequests requests = AppInterface::Requests<QuestRequests>();
    requests.PushMsgQuestListHandle({this, &ClientTask::OnQuestList});
    requests.PushMsgUpdateQuestDayHandle({this, &ClientTask::OnDay});
    requests.PushMsgUpdateQuestResHandle({this, &ClientTask::OnQuests});
}

// The noted tips are forgotten so that they do not silence those of the next login, and a draw
// that was still waiting does not block the next one.
void ClientTask::ClearData()
{
    m_quests = {};
    m_TaskTipQuest.clear();
    m_drawEnds = 0;
}

void ClientTask::OnQuestList(const GameMsg_S2C_GetQuestListRes& msg)
{
    // Records are merged into what is held: a quest that the message does not name stays as it is.
    CheckQuests(msg.m_listQuest);
    m_currQuestDayInfo = msg.m_questDayInfo;
    for (const Shared<ClientQuestData>& quest : ActiveQuestList())
        if (quest->IsClaimable())
            m_TaskTipQuest.insert(quest->QuestID()); // What was complete before the login is no news.
    // Each marker keeps a red dot lit until its list has quests. From then on the dot depends on
    // whether one of them can be claimed.
    ClientSetting& markers = ClientSetting::Singleton();
    if (markers.IsShowRandomTaskRedPoint() && !RandQuestList().empty())
        markers.SetIsShowRandomTaskRedPoint(false);
    if (markers.IsShowCoupleQuestRedPoint() && !CoupleQuestList().empty())
        markers.SetIsShowCoupleQuestRedPoint(false);
    Messenger::Broadcast(MessengerEventDef::RefreshTaskInfo);
}

void ClientTask::OnDay(const GameMsg_S2C_UpdateQuestDayRes& msg)
{
    m_currQuestDayInfo = msg.m_nDayInfo;
    Messenger::Broadcast(MessengerEventDef::RefreshTaskInfo);
}

void ClientTask::OnQuests(const GameMsg_S2C_UpdateQuestRes& msg)
{
    // The order matters: the tips need the new states, and the listeners of the broadcast read the
    // lists after both steps.
    CheckQuests(msg.m_listQuest);
    CheckIsTaskHaveDone();
    Messenger::Broadcast(MessengerEventDef::RefreshTaskInfo);
}

void ClientTask::CheckQuests(const std::vector<QuestDataInfo>& records)
{
    for (const QuestDataInfo& record : records)
        CheckQuest(record);
    // A random quest that is not yet claimed shows that the drawn quests are here, so the wait set
    // by SendMsgRandQuest can end. An empty list counts as all claimed and leaves the wait
    // running.
    if (!IsAllRandomQuestGotReward())
        m_drawEnds = 0;
}

void ClientTask::CheckQuest(const QuestDataInfo& record)
{
    if (record.m_eState == eQuestState::eQuestState_Destroy)
        return RemoveQuestById(record.m_nQuestID);
    // One lookup both finds the quest and makes room for a new one. If CreateQuest fails, the
    // entry stays with a null pointer, which is why a later record for the same ID has to be
    // tested below.
    const auto [entry, isNew] = m_quests.m_DicAllQuest.try_emplace(record.m_nQuestID);
    Shared<ClientQuestData>& quest = entry->second;
    if (!isNew && !quest)
        return Log::Error("Quest is null, id: {0}", record.m_nQuestID);
    // Updated in place, so the lists that share this object need no change. The quest is not filed
    // a second time.
    if (!isNew)
        return quest->UpdateData(record);
    quest = ClientQuestData::CreateQuest(record);
    if (quest)
        File(quest);
}

// Sorts a new quest into the lists by its kind. Main and branch quests go into none and are found
// by ID in the dictionary. Activity quests leave the switch and may enter several lists: a daily
// one of kStarAvenue lands in four, the activity, star light, star light day and open lists.
void ClientTask::File(const Shared<ClientQuestData>& quest)
{
    switch (quest->EQuestType()) {
    case eQuestType::RandQuest: return m_quests.m_randQuestList.push_back(quest);
    case eQuestType::ActiveQuest: return m_quests.m_activeQuestList.push_back(quest);
    case eQuestType::CoupleQuest: return m_quests.m_coupleQuestList.push_back(quest);
    case eQuestType::FamilyQuest: return m_quests.m_familyQuest.push_back(quest);
    case eQuestType::FishQuest: return m_quests.m_fishQuest.push_back(quest);
    case eQuestType::ActivityQuest: break;
    case eQuestType::MainQuest:
    case eQuestType::BranchQuest:
    case eQuestType::Max: return;
    }
    const Row<Item_t_activity_Activetask> row = quest->ActivityQuestConfig();
    // Without an activity row there is no telling which activity the quest belongs to, so it stays
    // in the dictionary alone.
    if (!row)
        return;
    m_quests.m_ActivityQuestList.push_back(quest);
    if (row->f_ActivityId == kSevenDays)
        m_quests.m_sevenDaysActivityQuestList.push_back(quest);
    if (row->f_ActivityId != kStarAvenue)
        return;
    m_quests.m_starLightQuestList.push_back(quest);
    if (row->f_Type == kDaily)
        m_quests.m_starLightDayQuest.push_back(quest);
    // A daily quest is open at once, a weekly one only if its week is open at this moment. This is
    // decided when the quest is filed.
    if (row->f_Type == kDaily || (row->f_Type == kWeekly && IsQuestWeekOpen(quest->QuestID())))
        m_quests.m_openQuestList.push_back(quest);
}

// Opens a tip once for each completion of an active quest. m_TaskTipQuest holds the IDs already
// told, and insert reports true only for an ID that was not in it. An ID leaves the set when its
// quest is in progress again, so the next completion is told too.
void ClientTask::CheckIsTaskHaveDone()
{
    for (const Shared<ClientQuestData>& quest : ActiveQuestList()) {
        if (!quest->IsClaimable() && !quest->IsClaimed())
            m_TaskTipQuest.erase(quest->QuestID()); // The day has given it out anew.
        else if (quest->IsClaimable() && m_TaskTipQuest.insert(quest->QuestID()).second)
            Modules::UI::UI_TaskTipWnd::CreateTaskTipWnd(quest);
    }
}

void ClientTask::RemoveQuestById(u32 id)
{
    const auto found = m_quests.m_DicAllQuest.find(id);
    if (found == m_quests.m_DicAllQuest.end())
        return;
    // The copy keeps the quest alive and comparable after its dictionary entry is gone. The lists
    // are searched for the same object, not for the ID.
    const Shared<ClientQuestData> quest = found->second;
    m_quests.m_DicAllQuest.erase(found);
    for (QuestList* list : m_quests.Lists())
        std::erase(*list, quest);
}

void ClientTask::ClearCoupleQuestDatas()
{
    // The exchange empties the member list first and the loop then walks the old content. File
    // puts couple quests into no other list, so the dictionary is the one other place to clean.
    for (const Shared<ClientQuestData>& quest : std::exchange(m_quests.m_coupleQuestList, {}))
        m_quests.m_DicAllQuest.erase(quest->QuestID());
}

// ---- Queries

Shared<ClientQuestData> ClientTask::GetQuestInfoById(u32 id) const
{
    // An ID that is not held gives null, and so does an entry whose quest could not be created.
    // Callers have to test the result.
    const auto found = m_quests.m_DicAllQuest.find(id);
    return found == m_quests.m_DicAllQuest.end() ? nullptr : found->second;
}

// Gives null for a quest that is held but is not a branch quest.
Shared<ClientQuestData> ClientTask::GetLevelQuestDataById(u32 id) const
{
    const Shared<ClientQuestData> quest = GetQuestInfoById(id);
    return quest && quest->EQuestType() == eQuestType::BranchQuest ? quest : nullptr;
}

// Reads the quest table and not the held quests, so it also works for a quest the player does not
// have. An unknown ID gives an empty list, and items that cannot be created are left out. The role
// record must be present, because the reward depends on the sex.
std::vector<Shared<ClientItemData>> ClientTask::GetQuestRewardById(u32 id) const
{
    std::vector<Shared<ClientItemData>> items;
    const Row<Item_t_quest> row = Config_t_quest::Singleton().GetConfig(id);
    if (!row)
        return items;
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    for (const TableText::RewardItem& reward : TableText::ParseRewards(BySex(sex, row->f_MaleReward, row->f_FemaleReward)))
        if (const Shared<ClientItemData> item =
                ClientItemData::CreateItem(reward.ItemID, static_cast<u32>(reward.ItemCount), static_cast<i32>(reward.HoldTime)))
            items.push_back(item);
    return items;
}

void ClientTask::ShowQuestReward(u32 id) const
{
    std::vector<RewardItemElem> rewards;
    for (const Shared<ClientItemData>& item : GetQuestRewardById(id))
        rewards.push_back({item->ItemID(), item->Count(), item->m_nExpiredTime});
    Modules::UI::UI_ItemRewardWnd::Create(std::move(rewards));
}

// Finds the first quest to claim in the order of the main list, and 0 if there is none. A main
// quest comes before the branches of its level: if it cannot be claimed but one of its branches
// can, the branch's ID is returned. The branches of a main quest that the player does not hold are
// not looked at.
u32 ClientTask::CalMinIndexHadReward() const
{
    const Config_t_quest& table = Config_t_quest::Singleton();
    for (const Row<Item_t_quest>& main : table.MainList()) {
        const Shared<ClientQuestData> quest = GetQuestInfoById(main->f_TaskId);
        if (!quest)
            continue;
        if (quest->IsClaimable())
            return main->f_TaskId;
        for (const Row<Item_t_quest>& branch : table.GetLevelConfigListByLevel(main->f_TaskLevel))
            if (const auto held = GetLevelQuestDataById(branch->f_TaskId); held && held->IsClaimable())
                return branch->f_TaskId;
    }
    return 0;
}

// True if the main quest or one of its level's branches can be claimed. Here the branches count
// even if the main quest is not held, unlike in CalMinIndexHadReward.
bool ClientTask::HadKeyResPoint(u32 mainQuestId) const
{
    if (const auto quest = GetQuestInfoById(mainQuestId); quest && quest->IsClaimable())
        return true;
    return std::ranges::any_of(Config_t_quest::Singleton().GetLevelConfigListById(mainQuestId), [this](const auto& branch) {
        const Shared<ClientQuestData> quest = GetLevelQuestDataById(branch->f_TaskId);
        return quest && quest->IsClaimable();
    });
}

bool ClientTask::HasRewardsToReceive_MainTask() const
{
    return std::ranges::any_of(
        Config_t_quest::Singleton().MainList(), [this](const auto& main) { return HadKeyResPoint(main->f_TaskId); });
}

bool ClientTask::HasRewardsToReceive_ActiveTask() const
{
    // Boxes count at any level, while the quests count only from the minimum level on.
    return HadActiveBoxReward() ||
           (RoleLevel() >= Config_t_quest::Singleton().ActiveQuestMinLevel() && AnyClaimable(ActiveQuestList()));
}

bool ClientTask::HasRewardsToReceive_RandomTask() const
{
    // The marker lights the dot even if no quest can be claimed, but not below the minimum level.
    return RoleLevel() >= Config_t_quest::Singleton().RandQuestMinLevel() &&
           (ClientSetting::Singleton().IsShowRandomTaskRedPoint() || AnyClaimable(RandQuestList()));
}

bool ClientTask::HasRewardsToReceive_CoupleTask() const
{
    return FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_CoupleQuest) && Relation::IsMarried() &&
           (ClientSetting::Singleton().IsShowCoupleQuestRedPoint() || AnyClaimable(CoupleQuestList()));
}

bool ClientTask::HasRewardsToReceive_FamilyTask() const
{
    return FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_CoupleQuest) && AnyClaimable(FamilyQuestList());
}

bool ClientTask::HasRewardsToReceive_ActivityTask() const { return AnyClaimable(SevenDaysActivityQuestList()); }
bool ClientTask::HasRewardsToReceive_StarLightTask() const { return AnyClaimable(OpenQuestList()); }

bool ClientTask::IsAllRandomQuestGotReward() const
{
    // True for an empty list as well, which CheckQuests relies on.
    return std::ranges::all_of(RandQuestList(), [](const Shared<ClientQuestData>& quest) { return quest->IsClaimed(); });
}

i32 ClientTask::ResetRandQuestUpper() const
{
    // Without a VIP row there are no draws.
    const Row<Item_t_vip> vip = VipStanding::Config();
    return vip ? static_cast<i32>(vip->f_RandomTaskNum) : 0;
}

// Gives the price of the next draw from the number of draws made. With prices 10, 20 and 30, the
// first draw costs 10, the third 30 and the eighth still 30, as long as the upper limit allows it.
// The result is also 0 when the limit is reached or the price list is missing or empty, so 0 alone
// does not mean a free draw.
i32 ClientTask::ResetRandQuestCostDemCount() const
{
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::RandomTaskPrice);
    const std::size_t draws = m_currQuestDayInfo.m_nRandNum;
    if (!row || row->PriceList().empty() || static_cast<i32>(draws) >= ResetRandQuestUpper())
        return 0;
    return static_cast<i32>(row->PriceList()[std::min(draws, row->PriceList().size() - 1)]); // The last price repeats.
}

bool ClientTask::CheckHadGotActiveBoxRewardByVal(u32 threshold) const
{
    return std::ranges::count(m_currQuestDayInfo.m_listRecord, threshold) > 0;
}

void ClientTask::AddActiveBoxRecord(u32 threshold)
{
    // Keeps each threshold once, even if it is recorded again.
    if (!CheckHadGotActiveBoxRewardByVal(threshold))
        m_currQuestDayInfo.m_listRecord.push_back(threshold);
}

bool ClientTask::HadActiveBoxReward() const
{
    // A box counts from exactly its threshold on, until that threshold is recorded. With a score
    // of 60 and boxes at 30, 60 and 90, a record of 30 leaves the box at 60 to claim; once 60 is
    // recorded too, the answer is false.
    return std::ranges::any_of(Config_t_active::Singleton().Array, [this](const Item_t_active& box) {
        return box.f_VctiveValue <= m_currQuestDayInfo.m_nActivenessScore && !CheckHadGotActiveBoxRewardByVal(box.f_VctiveValue);
    });
}

void ClientTask::SortByActiveQuest(QuestList& list)
{
    // Claimable quests come first, then those in progress, then the claimed ones, and equal states
    // go by ID. Quests 5 in progress, 8 claimable and 2 claimed are ordered 8, 5, 2.
    std::ranges::sort(list, {}, [](const Shared<ClientQuestData>& quest) {
        return std::pair(quest->IsClaimable() ? 0 : quest->IsClaimed() ? 2 : 1, quest->QuestID());
    });
}

// ---- Requests

void ClientTask::Claim(u32 questId, Modules::UI::Tell refusal, Callback<u32> showReward)
{
    Submit(questId, m_life([this, refusal, showReward](const GameMsg_S2C_SubmitQuestRes& reply) {
        if (reply.m_nMsgCode != 0)
            Modules::UI::TellCode(reply.m_nMsgCode, refusal);
        else if (showReward)
            showReward(reply.m_nQuestID);
        else
            ShowQuestReward(reply.m_nQuestID);
    }));
}

void ClientTask::SendMsgSubmitQuest(u32 questId)
{
    // Looks for an active window that also implements ShowsQuests. The pointer is tested first
    // because an entry may have no window behind it.
    const auto showsQuests = [](const auto& window) {
        const Modules::UI::UIWndBase* wnd = window.second.Get();
        return wnd && wnd->Object().IsActive() && dynamic_cast<const ShowsQuests*>(wnd);
    };
    // With such a window in view the reward is shown; without one the quest is submitted silently.
    if (std::ranges::any_of(Modules::UI::UIManager::SingleUIMgr().AllUIWnd(), showsQuests))
        Claim(questId);
    else
        Submit(questId, nullptr);
}

void ClientTask::Submit(u32 questId, Callback<const GameMsg_S2C_SubmitQuestRes&> tell)
{
    // The state is set first, the broadcast follows and the caller's own callback comes last. A
    // refusal changes no state but is broadcast too.
    const auto claimed = [this, tell](const GameMsg_S2C_SubmitQuestRes& reply) {
        // The quest is looked up again by the ID in the reply, since it may have been removed
        // while the request was under way.
        if (const auto quest = GetQuestInfoById(reply.m_nQuestID); quest && reply.m_nMsgCode == 0)
            quest->SetEState(eQuestState::eQuestState_HasReward);
        Messenger::Broadcast(MessengerEventDef::SubmitQuestRes, reply);
        tell(reply);
    };
    AppInterface::Requests<QuestRequests>().SendMsgSubmitQuest(GameMsg_C2S_SubmitQuest(questId), Masked(m_life, claimed));
}

/// The quests may come before or after the reply. Until then a second draw would be paid for nothing.
void ClientTask::SendMsgRandQuest()
{
    // m_drawEnds is the time until which another draw is ignored. It runs out by itself after
    // kPatience, and is set to 0 earlier by CheckQuests when unclaimed random quests are held, or
    // by a refusal.
    if (Clock::SinceStart() < m_drawEnds)
        return;
    m_drawEnds = Clock::SinceStart() + Modules::UI::TimedRequest::kPatience;
    const auto drawn = [this](const GameMsg_S2C_RandQuestRes& reply) {
        if (reply.m_nMsgCode == 0) {
            // Takes away 1 if a free draw is left and 0 otherwise, so 2 becomes 1 and 0 stays 0.
            m_currQuestDayInfo.m_nFreeNum -= m_currQuestDayInfo.m_nFreeNum > 0;
            ++m_currQuestDayInfo.m_nRandNum;
        } else {
            // Nothing was drawn, so the player may try again at once. After a success the wait
            // goes on, because the new quests may still be on their way.
            m_drawEnds = 0;
        }
        Messenger::Broadcast(MessengerEventDef::RandQuestRes, reply);
    };
    AppInterface::Requests<QuestRequests>().SendMsgRandQuest({}, Masked(m_life, drawn));
}

void ClientTask::SendMsgDeleteRandQuest(u32 questId)
{
    GameMsg_C2S_DeleteRandQuest msg;
    msg.m_nQuestID = questId;
    const auto dropped = [this](const GameMsg_S2C_DeleteRandQuestRes& reply) {
        // Removed before the broadcast, so that a listener that draws the list again no longer
        // finds it.
        if (reply.m_nMsgCode == 0)
            RemoveQuestById(reply.m_nQuestID);
        Messenger::Broadcast(MessengerEventDef::DeleteRandomTaskRes, reply);
    };
    AppInterface::Requests<QuestRequests>().SendMsgDeleteRandQuest(msg, Masked(m_life, dropped));
}

void ClientTask::SendMsgGetQuestReward(u32 threshold)
{
    GameMsg_C2S_GetQuestReward msg;
    msg.m_nActivenessScore = threshold;
    const auto opened = [this](const GameMsg_S2C_GetQuestRewardRes& reply) {
        // The reply names the threshold of the opened box. Recording it here keeps
        // HadActiveBoxReward from counting that box again.
        if (reply.m_nMsgCode == 0)
            AddActiveBoxRecord(reply.m_nActivenessScore);
        Messenger::Broadcast(MessengerEventDef::GetActiveBoxRewardRes, reply);
    };
    AppInterface::Requests<QuestRequests>().SendMsgGetQuestReward(msg, Masked(m_life, opened));
}

void ClientTask::SendMsgRandomCoupleQuest()
{
    // The reply is passed on as an event, and no quest is changed here.
    AppInterface::Requests<QuestRequests>().SendMsgRandomCoupleQuest(
        {}, Masked(m_life, Relay(MessengerEventDef::RandomCoupleQuestRes)));
}

void ClientTask::SendMsgRefreshCoupleQuest(const GameMsg_C2S_RefreshCoupleQuest& msg)
{
    // The ID of the replaced quest is copied from the request, as msg may be gone when the reply
    // comes.
    const auto replaced = [this, old = msg.m_nQuestID](const GameMsg_S2C_RefreshCoupleQuestRes& reply) {
        if (reply.m_nMsgCode == 0)
            RemoveQuestById(old);
        Messenger::Broadcast(MessengerEventDef::RefreshCoupleQuestRes, reply);
    };
    AppInterface::Requests<QuestRequests>().SendMsgRefreshCoupleQuest(msg, Masked(m_life, replaced));
}

void ClientTask::SendMsgGetQuestAction(EQuestAction action)
{
    GameMsg_C2S_QuestAction msg;
    msg.m_nQuestAction = action;
    // Sent without a mask or a reply handler, so the player can go on at once.
    AppInterface::Requests<QuestRequests>().SendMsgGetQuestAction(msg);
}

} // namespace ClientData
