/*
 * Keeps the players' quest logs: it gives quests out, raises their progress, pays rewards and
 * tells the client. A quest enters the log through Offer or, for the drawn kinds, through Draw and
 * Replace. Advance then takes it from running to completed, and the submit request from completed
 * to claimed. Claimed quests stay in the log, which keeps Offer from giving them out twice. A new
 * day restarts the daily quests and removes the drawn ones. The Push methods queue their messages
 * with Later instead of sending them at once.
 */
#include "world/areas/progress/quests/QuestArea.h"

#include <set>

#include "client/config/CommonTable.h"
#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Doings.h"

namespace World {

namespace {

constexpr u8 kFreeDraws = 1;
constexpr std::size_t kRandomQuests = 4, kCoupleQuests = 3;
// The f_ActivityId and f_Type that the task row of a kActivity quest must both have for the quest
// to restart each day.
constexpr u32 kStarAvenue = 45, kDailyTask = 1;

constexpr auto kRunning = eQuestState::eQuestState_Accepted;
constexpr auto kCompleted = eQuestState::eQuestState_Completed;
constexpr auto kClaimed = eQuestState::eQuestState_HasReward;

} // namespace

// The pointer leads into m_quests, so adding or erasing a quest may leave it dangling. Finish with
// it before the list changes.
QuestDataInfo* QuestLog::Find(u32 quest)
{
    const auto found = std::ranges::find(m_quests, quest, &QuestDataInfo::m_nQuestID);
    return found == m_quests.end() ? nullptr : &*found;
}

void QuestArea::Start()
{
    Handle<GameMsg_C2S_SubmitQuest, GameMsg_C2S_RandQuest, GameMsg_C2S_DeleteRandQuest, GameMsg_C2S_GetQuestReward,
        GameMsg_C2S_RandCoupleQuest, GameMsg_C2S_RefreshCoupleQuest, GameMsg_C2S_QuestAction>(this);
    // The callbacks and the minute timer are only ever added here, so a second call of Start would
    // make dances, requests and online time count twice.
    CountDances();
    State<Doings>().m_onDone.push_back([this](Player& player, const GameMsgBase& request) { OnDone(player, request); });
    Later(kMinute, [this] { CountMinute(); });
}

void QuestArea::CountMinute()
{
    // Whoever is online at the tick gets the full minute, even if they came a moment ago. The
    // amount is kMinute itself, so online quests state their f_Value in the same unit.
    EachPlayer([this](Player& player) {
        if (player.IsOnline())
            Advance(player, EQuest_Complete_Type::EQuest_Complete_Online, static_cast<u32>(kMinute));
    });
    Later(kMinute, [this] { CountMinute(); });
}

void QuestArea::Prepare(Player& player, Preset preset)
{
    if (preset == Preset::Resident)
        return;
    QuestLog& log = player.State<QuestLog>();
    log.m_day = {static_cast<u32>(Now()), kFreeDraws};
    // Must come before the veteran's part, which looks up main line quests that are already in the
    // log.
    Offer(player);
    if (preset != Preset::Rich)
        return;

    // A veteran has claimed the first half of the main line. Of each other kind, one quest waits to be claimed.
    const Rows<Item_t_quest>& line = Table<Config_t_quest>().MainList();
    // Half is rounded down: of 9 rows, those at 0 to 3 are claimed. Find skips rows that Offer
    // held back, for example because the level is too low.
    for (std::size_t i = 0; i < line.size() / 2; ++i)
        if (QuestDataInfo* quest = log.Find(line[i]->f_TaskId))
            *quest = {quest->m_nQuestID, kClaimed, line[i]->f_Value};
    Replace(player, kRandom, Draw(player, kRandomQuests, [](const Item_t_quest& row) { return row.f_Story == kRandom; }));
    // The record looks as if the free draw had brought the quests above, so the next draw has to
    // be paid.
    log.m_day.m_nFreeNum = 0;
    log.m_day.m_nRandNum = 1;
    log.m_day.m_nActivenessScore = 60;
    log.m_day.m_listRecord = {20};
    // The first running quest of each f_Story is completed, the main line's included, and the
    // other running ones are left half done: an f_Value of 5 gives a progress of 2. The insert is
    // reached only for running quests, so a claimed one does not use up its kind.
    std::set<u32> shown;
    for (QuestDataInfo& quest : log.m_quests)
        if (const Row<Item_t_quest> row = RowOf(quest); quest.m_eState == kRunning && shown.insert(row->f_Story).second)
            quest = {quest.m_nQuestID, kCompleted, row->f_Value};
        else if (quest.m_eState == kRunning)
            quest.m_nProgress = row->f_Value / 2;
}

void QuestArea::OnEnter(Player& player)
{
    // Catches up on quests that have opened since the last visit, by level or because m_hasCome
    // now agrees.
    Offer(player);
    PushAll(player);
}

void QuestArea::OnNewDay(Player& player)
{
    if (player.IsResident())
        return;
    QuestLog& log = player.State<QuestLog>();
    // Must be read before the next line overwrites m_nUpdateTime. It compares with the week's
    // begin, so a player who missed the first day of the week still gets the weekly restart.
    const bool isNewWeek = GetWorld().DateOf(log.m_day.m_nUpdateTime) < WeekBegin(GetWorld().DateNow());
    log.m_day = {static_cast<u32>(Now()), kFreeDraws};
    // Restart does not look at the state, so a completed quest whose reward was not claimed goes
    // back to zero as well. Quests in the weekly table restart here only when the week is new,
    // unless one of the daily conditions holds for them too.
    Restart(log, [this, isNewWeek](const Item_t_quest& row) {
        const Row<Item_t_activity_Activetask> task = Table<Config_t_activity_Activetask>().GetConfig(row.f_TaskId);
        return row.f_Story == kActive || row.f_Story == kFamily || row.f_Story == kFishing ||
               (row.f_Story == kActivity && task && task->f_ActivityId == kStarAvenue && task->f_Type == kDailyTask) ||
               (isNewWeek && Table<Config_t_activity_Activeweeklytask>().FirstRow(
                                 &Item_t_activity_Activeweeklytask::f_TaskId, row.f_TaskId));
    });
    Replace(player, kRandom, {});
    Replace(player, kCouple, {});
    // An update instead of PushAll, because the whole list would tell the client that today's
    // quests have been drawn. It is copied after both Replace calls, so the removed quests are not
    // in it.
    Push(player, log.m_quests);
    Offer(player);
    PushDay(player);
}

void QuestArea::Restart(QuestLog& log, const Filter& filter)
{
    // Only the log changes, so the caller has to push it.
    for (QuestDataInfo& quest : log.m_quests)
        if (const Row<Item_t_quest> row = RowOf(quest); row && filter(*row))
            quest = {quest.m_nQuestID, kRunning, 0};
}

void QuestArea::Offer(Player& player)
{
    QuestLog& log = player.State<QuestLog>();
    // A stored level of 0 means that nothing was given out yet, so the first call counts no
    // level-ups. Later, a rise from 10 to 12 counts 2.
    const u16 before = std::exchange(log.m_level, player.Level());
    // Comes before the new quests are added: a story quest below then finds these level-ups in
    // m_deeds, while other new quests start without them.
    if (before != 0 && before < player.Level())
        Advance(player, EQuest_Complete_Type::EQuest_Complete_LevelUp, player.Level() - before);
    std::vector<QuestDataInfo> added;
    for (const Item_t_quest& row : Table<Config_t_quest>().Array) {
        // Drawn kinds enter only through Draw. Find also hits claimed quests, and an empty
        // m_hasCome agrees to everything.
        const bool isDrawn = row.f_Story == kRandom || row.f_Story == kCouple;
        const auto agrees = [&](const auto& hasCome) { return hasCome(player, row.f_TaskId); };
        if (isDrawn || row.f_TaskLevel > player.Level() || log.Find(row.f_TaskId) || !std::ranges::all_of(m_hasCome, agrees))
            continue;
        const bool isOfStory = row.f_Story == kMain || row.f_Story == kBranch; // What was done before counts for it as well.
        // With 7 deeds and an f_Value of 5 the quest starts completed at 5, and with 3 deeds it
        // starts running at 3. With an f_Value of 0 it starts running, because done is then 0.
        const u32 done = isOfStory ? std::min(log.m_deeds[row.f_Event], row.f_Value) : 0;
        const eQuestState state = done > 0 && done == row.f_Value ? kCompleted : kRunning;
        added.push_back(log.m_quests.emplace_back(QuestDataInfo{row.f_TaskId, state, done}));
    }
    if (!added.empty())
        Push(player, added);
    CountFriends(player);
}

// Raises the running quests of this event. Without a filter the amount also goes into m_deeds,
// from which Offer starts later story quests. With a filter it does not, since it then counts for
// some quests only.
void QuestArea::Advance(Player& player, EQuest_Complete_Type event, u32 amount, const Filter& filter)
{
    if (player.IsResident())
        return;
    QuestLog& log = player.State<QuestLog>();
    if (!filter)
        log.m_deeds[static_cast<u32>(event)] += amount;
    std::vector<QuestDataInfo> changed;
    for (QuestDataInfo& quest : log.m_quests) {
        const Row<Item_t_quest> row = RowOf(quest);
        if (quest.m_eState != kRunning || !row || row->f_Event != static_cast<u32>(event) || (filter && !filter(*row)))
            continue;
        // Added in 64 bits so that a large amount cannot wrap around. From 8 of 10, an amount of 5
        // gives 10 and completes the quest.
        quest.m_nProgress = static_cast<u32>(std::min<u64>(u64{quest.m_nProgress} + amount, row->f_Value));
        if (quest.m_nProgress >= row->f_Value)
            quest.m_eState = kCompleted;
        changed.push_back(quest);
    }
    if (!changed.empty())
        Push(player, changed);
}

GameMsg_S2C_SubmitQuestRes QuestArea::On(Player& player, const GameMsg_C2S_SubmitQuest& request)
{
    QuestLog& log = player.State<QuestLog>();
    QuestDataInfo* quest = log.Find(request.m_nQuestID);
    Require(quest && quest->m_eState != kRunning);
    Require(quest->m_eState == kCompleted, kAlreadyDone);
    const Row<Item_t_quest> row = RowOf(*quest);
    // Set before the rewards are given, so the quest is already claimed whatever Give sets off.
    // The pointer is not used after this line.
    quest->m_eState = kClaimed;
    const u32 activeness = Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::Activeness);
    for (const RewardItemElem& reward :
        TableText::ParseRewardItems(BySex(player.Sex(), row->f_MaleReward, row->f_FemaleReward))) {
        // The reward text lists activeness as an item, but it is kept as a score in m_day and so
        // bypasses Give.
        if (reward.m_nItemID != activeness) {
            player.Give({reward});
            continue;
        }
        log.m_day.m_nActivenessScore += reward.m_nCount;
        PushDay(player);
    }
    if (row->f_Story == kBranch)
        Advance(player, EQuest_Complete_Type::EQuest_Complete_FinishBranchQuest);
    GameMsg_S2C_SubmitQuestRes reply;
    reply.m_nQuestID = request.m_nQuestID;
    return reply;
}

GameMsg_S2C_GetQuestRewardRes QuestArea::On(Player& player, const GameMsg_C2S_GetQuestReward& request)
{
    QuestDayInfo& day = player.State<QuestLog>().m_day;
    const Row<Item_t_active> box = Table<Config_t_active>().GetConfig(request.m_nActivenessScore);
    // The score is a threshold and is not spent: 60 points open a box at 20 and one at 60, each
    // once a day.
    Require(box && day.m_nActivenessScore >= box->f_VctiveValue);
    Require(std::ranges::count(day.m_listRecord, box->f_VctiveValue) == 0, kAlreadyDone);
    day.m_listRecord.push_back(box->f_VctiveValue);
    player.Give(BySex(player.Sex(), box->f_RewardMale, box->f_RewardFemale));
    GameMsg_S2C_GetQuestRewardRes reply;
    reply.m_nActivenessScore = request.m_nActivenessScore;
    return reply;
}

// ---- Quests that are drawn

std::vector<u32> QuestArea::Draw(Player& player, std::size_t count, const Filter& filter)
{
    // Each pick leaves the pool, so no quest comes twice. With 3 candidates and a count of 4 the
    // result holds 3. The log is not looked at: a caller that must avoid quests the player has
    // says so in its filter.
    std::vector<u32> left, drawn;
    for (const Item_t_quest& row : Table<Config_t_quest>().Array)
        if (filter(row) && row.f_TaskLevel <= player.Level())
            left.push_back(row.f_TaskId);
    while (drawn.size() < count && !left.empty()) {
        const u32 at = Roll(static_cast<u32>(left.size()));
        drawn.push_back(left[at]);
        left.erase(left.begin() + at);
    }
    return drawn;
}

// Removes first and adds afterwards, and the client gets both in that order in one message, so a
// quest that is drawn again is destroyed and then created. Quests without a row are removed too,
// whatever the story.
void QuestArea::Replace(Player& player, u32 story, const std::vector<u32>& quests)
{
    QuestLog& log = player.State<QuestLog>();
    std::vector<QuestDataInfo> changed;
    std::erase_if(log.m_quests, [&](const QuestDataInfo& quest) {
        const Row<Item_t_quest> row = RowOf(quest);
        if (row && row->f_Story != story)
            return false;
        changed.push_back({quest.m_nQuestID, eQuestState::eQuestState_Destroy, 0});
        return true;
    });
    for (const u32 quest : quests)
        changed.push_back(log.m_quests.emplace_back(QuestDataInfo{quest, kRunning, 0}));
    if (!changed.empty())
        Push(player, changed);
}

GameMsg_S2C_RandQuestRes QuestArea::On(Player& player, const GameMsg_C2S_RandQuest&)
{
    const auto isRandom = [](const Item_t_quest& row) { return row.f_Story == kRandom; };
    QuestLog& log = player.State<QuestLog>();
    for (const QuestDataInfo& quest : log.m_quests)
        Require(!isRandom(*RowOf(quest)) || quest.m_eState == kClaimed);
    // Drawn before the payment, so a player for whom there is no quest pays nothing.
    const std::vector<u32> quests = Draw(player, kRandomQuests, isRandom);
    Require(!quests.empty(), kLevelTooLow);
    if (log.m_day.m_nFreeNum == 0) {
        // m_nRandNum includes the free draw. With an f_RandomTaskNum of 3, two paid draws follow
        // it, priced at index 1 and 2. Past the end of the list the last price holds.
        const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(player.Info().m_nVipLev);
        Require(vip && log.m_day.m_nRandNum < vip->f_RandomTaskNum);
        const std::vector<u32>& prices = Table<Config_t_sundry>().GetConfig(SundryType::RandomTaskPrice)->PriceList();
        player.Pay(eConsumeItemType::Gem, prices.at(std::min<std::size_t>(log.m_day.m_nRandNum, prices.size() - 1)));
    }
    // Subtracts 1 or 0, so the count stops at zero.
    log.m_day.m_nFreeNum -= log.m_day.m_nFreeNum > 0;
    ++log.m_day.m_nRandNum;
    Replace(player, kRandom, quests);
    PushAll(player);
    return {};
}

GameMsg_S2C_DeleteRandQuestRes QuestArea::On(Player& player, const GameMsg_C2S_DeleteRandQuest& request)
{
    QuestLog& log = player.State<QuestLog>();
    const QuestDataInfo* quest = log.Find(request.m_nQuestID);
    // A completed quest has to be claimed and cannot be deleted. Deleting the running ones clears
    // the way for the next draw.
    Require(quest && RowOf(*quest)->f_Story == kRandom && quest->m_eState != kCompleted);
    std::erase_if(log.m_quests, [&](const QuestDataInfo& one) { return one.m_nQuestID == request.m_nQuestID; });
    GameMsg_S2C_DeleteRandQuestRes reply;
    reply.m_nQuestID = request.m_nQuestID;
    return reply;
}

GameMsg_S2C_RandCoupleQuestRes QuestArea::On(Player& player, const GameMsg_C2S_RandCoupleQuest&)
{
    Require(Get<Couples>().Of(player) != nullptr);
    const auto isCouples = [](const Item_t_quest& row) { return row.f_Story == kCouple; };
    const auto isDrawn = [&](const QuestDataInfo& quest) { return isCouples(*RowOf(quest)); };
    if (std::ranges::none_of(player.State<QuestLog>().m_quests, isDrawn)) // With a new partner, today's quests stay the same.
        Replace(player, kCouple, Draw(player, kCoupleQuests, isCouples));
    PushAll(player);
    return {};
}

GameMsg_S2C_RefreshCoupleQuestRes QuestArea::On(Player& player, const GameMsg_C2S_RefreshCoupleQuest& request)
{
    QuestLog& log = player.State<QuestLog>();
    const QuestDataInfo* quest = log.Find(request.m_nQuestID);
    const Row<Item_t_quest> old = quest ? RowOf(*quest) : Row<Item_t_quest>();
    Require(old && old->f_Story == kCouple && quest->m_eState == kRunning);
    u32 best = 0;
    for (const Item_t_quest& row : Table<Config_t_quest>().Array)
        if (row.f_Story == kCouple)
            best = std::max(best, row.f_Quality);
    // Quests in the log are left out, the one being replaced among them, so a refresh brings a
    // different quest.
    const std::vector<u32> quests = Draw(player, 1, [&](const Item_t_quest& row) {
        return row.f_Story == kCouple && !log.Find(row.f_TaskId) && (!request.m_bMaxQuality || row.f_Quality == best);
    });
    Require(!quests.empty(), kAlreadyDone); // The couple has them all.
    const Row<Item_t_quest_cp_random> price = Table<Config_t_quest_cp_random>().GetConfig(old->f_Quality);
    Require(bool(price));
    // The new quest and the price are settled before the payment, and the old quest goes only
    // after it. The price follows the old quest's quality, not the new one's.
    player.Pay(request.m_bMaxQuality ? eConsumeItemType::Gem : eConsumeItemType::Pt,
        request.m_bMaxQuality ? price->f_GemOfHighestQuality : price->f_PointOfRefresh);
    std::erase_if(log.m_quests, [&](const QuestDataInfo& one) { return one.m_nQuestID == request.m_nQuestID; });
    Push(player, {log.m_quests.emplace_back(QuestDataInfo{quests.front(), kRunning, 0})});
    return {};
}

// ---- Pushes

Row<Item_t_quest> QuestArea::RowOf(u32 quest) const { return Table<Config_t_quest>().GetConfig(quest); }

void QuestArea::Push(Player& player, std::vector<QuestDataInfo> quests)
{
    // Holds its own copy, so the client gets the quests as they stood at the call, even if they
    // change before the task runs.
    Later(0, [&player, quests = std::move(quests)] {
        GameMsg_S2C_UpdateQuestRes push;
        push.m_listQuest = quests;
        player.Send(push);
    });
}

/// The whole list also tells the client that today's quests have been drawn: its reminder to draw them goes out.
void QuestArea::PushAll(Player& player)
{
    // Reads the log when the task runs, so changes made after the call are in the list as well.
    Later(0, [&player] {
        GameMsg_S2C_GetQuestListRes all;
        all.m_listQuest = player.State<QuestLog>().m_quests;
        all.m_questDayInfo = player.State<QuestLog>().m_day;
        player.Send(all);
    });
}

void QuestArea::PushDay(Player& player)
{
    Later(0, [&player] {
        GameMsg_S2C_UpdateQuestDayRes push;
        push.m_nDayInfo = player.State<QuestLog>().m_day;
        player.Send(push);
    });
}

AREA(QuestArea)

} // namespace World
