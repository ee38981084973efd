/*
 * Turns what players do and own into achievement counts, and those counts into completed
 * achievements, points and titles. Events come in three ways: finished requests through OnDone,
 * dance results through the hook of CountDances, and a regular look at money, wardrobe and
 * standing through Step and LookAt. They all meet in Raise, which stores a higher count, and
 * Complete, which records the steps reached and hands out titles. The player's Honours hold all of
 * this, and entering the world brings them up to date before they are sent whole.
 */
#include "world/areas/progress/honours/HonourArea.h"

#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/time/Spans.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/role/bag/ClothSlot.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Doings.h"
#include "world/core/Inventory.h"

namespace World {

namespace {

using enum EAchievementType;

constexpr u32 kRandomQuest = 2; // A value of t_quest's f_Story.

// Honours::m_money keeps the last seen balances in this order, so the rows belong to it by
// position.
constexpr struct {
    eConsumeItemType m_money;
    EAchievementType m_earned, m_spent;
} kMoney[] = {{eConsumeItemType::Gold, EAchievementType_GetGold, EAchievementType_ConsumeGold},
    {eConsumeItemType::Pt, EAchievementType_GetPt, EAchievementType_ConsumePt},
    {eConsumeItemType::Gem, EAchievementType_GetGem, EAchievementType_ConsumeGem}};

const std::map<GameMsgType, EAchievementType>& AchievementsByRequest()
{
    static const std::map<GameMsgType, EAchievementType> events{
        {GameMsg_C2S_CheckIn::kType, EAchievementType_CheckIn},
        {GameMsg_C2S_Sprite_Catch::kType, EAchievementType_CatchSprite},
        {GameMsg_C2S_DanceGroup_UpdateFacility::kType, EAchievementType_Contribute},
        {GameMsg_C2S_StarSign_InjectSand::kType, EAchievementType_StarSign},
    };
    return events;
}

EAchievementType EventOf(const GameRoom& room, eDanceGameMode mode)
{
    if (room.m_type == ERoomType::Perform)
        return EAchievementType_PerformGradeS;
    switch (mode) {
    case eDanceGameMode::Bubble: return EAchievementType_BubbleGradeS;
    case eDanceGameMode::Audition:
    case eDanceGameMode::BurstAu: return EAchievementType_AuditionGradeS;
    case eDanceGameMode::Dynamic: return EAchievementType_DynamicGradeS;
    case eDanceGameMode::Track: return EAchievementType_TrackGradeS;
    // Raise refuses this event, so other modes need no check by the caller.
    default: return EAchievementType_None;
    }
}

EAchievementType EventOf(ItemCloth_3rdType slot)
{
    using enum ItemCloth_3rdType;
    switch (slot) {
    case Hair:
    case Coat:
    case Pants:
    case Shoes:
    case All:
    case UpBody:
    case AllBody: return EAchievementType_EquipClothes;
    case Wing:
    case Vehicle: return EAchievementType_EquipSpecial;
    case Skin:
    case Finish: return EAchievementType_None;
    default: return EAchievementType_EquipDecoration;
    }
}

} // namespace

u32 Honours::WornTitle() const
{
    const auto worn = std::ranges::find(m_titles, true, &TitleData::m_bEquiped);
    return worn == m_titles.end() ? 0 : worn->m_nTitleID;
}

void HonourArea::Start()
{
    Handle<GameMsg_C2S_GetAchievementReward, GameMsg_C2S_EquipTitle>(this);
    Get<Rooms>().m_describers.push_back(
        [](Player& player, RoomPlayerInfo& info) { info.titleId = static_cast<u16>(player.State<Honours>().WornTitle()); });
    State<Doings>().m_onDone.push_back([this](Player& player, const GameMsgBase& request) { OnDone(player, request); });
    CountDances();
}

/// Those who have played for long have come about half the way with everything, and wear one of their titles.
void HonourArea::Prepare(Player& player, Preset preset)
{
    if (preset == Preset::New)
        return;
    const bool isRich = preset == Preset::Rich;
    for (u8 event = 1; event < static_cast<u8>(EAchievementType_Max); ++event) {
        const Rows<Item_t_achievement> chain = Table<Config_t_achievement>().GetAchievementListByEventType(event);
        // The modulus below is the chain's size less one, so a chain of one step would divide by
        // zero, and an empty one has no step to pick.
        if (chain.size() < 2 || event == static_cast<u8>(EAchievementType_Level) ||
            event == static_cast<u8>(EAchievementType_VIPLevel))
            continue;
        // With 6 steps a Rich player gets index 3, while another with id 7 gets (7 + 4) % 5 = 1
        // for event 4. The remainder keeps those others short of the last step.
        const std::size_t step = isRich ? chain.size() / 2 : (player.Id() + event) % (chain.size() - 1);
        // A fifth is taken off the goal, so a goal of 100 gives a count of 80: the picked step
        // stays open and those with goals up to 80 are completed. Goals under 5 lose nothing in
        // the integer division and are met in full.
        Raise(player, static_cast<EAchievementType>(event), chain[step]->f_Value - chain[step]->f_Value / 5);
    }
    // Raise has stamped them all with the present, so they are spread over the last 90 days by id:
    // 185 % 90 = 5 puts that one 5 days back.
    for (AchievementInfo& done : player.State<Honours>().m_done)
        done.m_nCompleteTime = static_cast<u32>(Now() - done.m_nAchieveId % 90 * kDay);
    Honours& honours = player.State<Honours>();
    if (isRich)
        honours.m_lastScore = Table<Config_t_achievement_reward>().Array.at(5).f_Points;
    if (!honours.m_titles.empty())
        honours.m_titles[player.Id() % honours.m_titles.size()].m_bEquiped = true;
}

void HonourArea::OnEnter(Player& player)
{
    DropExpired(player);
    const Honours& honours = player.State<Honours>();
    for (const auto& [event, count] : honours.m_counts) // A goal may be lower than it was, or bring a title that it did not.
        Complete(player, static_cast<EAchievementType>(event));
    // Comes before the list is built so that it holds the current counts. The result is dropped,
    // as the whole list follows anyway.
    LookAt(player);
    GameMsg_S2C_GetAchievementListRes list;
    list.m_listAchievement = honours.m_done;
    for (const auto& [event, count] : honours.m_counts)
        list.m_listStatistics.push_back({static_cast<EAchievementType>(event), count});
    list.m_nTotalScore = ScoreOf(player);
    list.m_nLastScore = honours.m_lastScore;
    player.Send(list);
    GameMsg_S2C_UpdateTitleRes titles;
    titles.m_listUpdate = honours.m_titles;
    player.Send(titles);
}

void HonourArea::DescribeProfile(Player& player, COtherRoleInfo& info)
{
    for (const AchievementInfo& done : player.State<Honours>().m_done)
        info.m_listAchievement.push_back(done.m_nAchieveId);
}

// ---- Counting

void HonourArea::OnDone(Player& player, const GameMsgBase& request)
{
    if (player.IsResident())
        return;
    if (const auto event = AchievementsByRequest().find(request.Type()); event != AchievementsByRequest().end())
        return Count(player, event->second);
    if (request.Type() == GameMsg_C2S_SubmitQuest::kType)
        if (const auto quest = Table<Config_t_quest>().GetConfig(static_cast<const GameMsg_C2S_SubmitQuest&>(request).m_nQuestID);
            quest && quest->f_Story == kRandomQuest)
            Count(player, EAchievementType_FinishRandQuest);
}

void HonourArea::CountDances()
{
    Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
        const auto mode = static_cast<eDanceGameMode>(room.State<DanceRound>().m_dance.m_nMusicMode);
        EachOf(results, [&](const DancingResult& result) {
            Player& player = RequirePlayer(result.m_nRoleID);
            if (player.IsResident())
                return;
            // One dance can raise three events: the dance itself, an S grade in its mode, and a
            // dance in a star sign room whatever the grade.
            Count(player, EAchievementType_DanceParty);
            if (static_cast<eSettlementLevel>(result.m_nGrade) == eSettlementLevel::S)
                Count(player, EventOf(room, mode));
            if (room.m_type == ERoomType::StarSignRoom)
                Count(player, EAchievementType_SignStarBoss);
        });
    });
}

/// Money and wardrobes change in many ways, so they are looked at once a second.
void HonourArea::Step()
{
    if (Time() < m_nextLook)
        return;
    m_nextLook = Time() + 1;
    EachPerson([this](Player& player) {
        DropExpired(player);
        GameMsg_S2C_UpdateAchieveStatisticsRes push;
        // LookAt has finished before the loop starts, so the counts read here are the raised ones.
        // They go out in one message, where Reach sends one for each event.
        for (const EAchievementType event : LookAt(player))
            push.m_listUpdateStatistics.push_back({event, player.State<Honours>().m_counts[static_cast<u8>(event)]});
        if (!push.m_listUpdateStatistics.empty())
            player.Send(push);
    });
}

// Compares what the player has now with the stored counts and returns the events whose progress
// the client should hear of. The map holds full counts, not increases, so money changes are added
// to the old count first, while standing and wardrobe are counted afresh.
std::vector<EAchievementType> HonourArea::LookAt(Player& player)
{
    Honours& honours = player.State<Honours>();
    const Couple* couple = Get<Couples>().Of(player);
    std::map<EAchievementType, u64> counts{{EAchievementType_Level, player.Level()},
        {EAchievementType_VIPLevel, player.Info().m_nVipLev}, {EAchievementType_Popularity, player.Role().m_nPopularity},
        {EAchievementType_Wealth, player.Role().m_nWealth}, {EAchievementType_Lovers, couple != nullptr},
        {EAchievementType_Couple, couple && couple->IsMarried()}};
    // On the first look the balances are just stored; otherwise the money a player starts with
    // would count as earned.
    const bool isFirstLook = honours.m_money.empty();
    honours.m_money.resize(std::size(kMoney));
    for (std::size_t i = 0; i < std::size(kMoney); ++i) {
        // Only the net change between two looks is seen: going from 500 to 420 adds 80 to the
        // spent count, and 100 earned and 30 spent between two looks add 70 to the earned one.
        const u64 now = player.Count(kMoney[i].m_money), before = std::exchange(honours.m_money[i], now);
        if (now == before || isFirstLook)
            continue;
        const EAchievementType event = now > before ? kMoney[i].m_earned : kMoney[i].m_spent;
        counts[event] = honours.m_counts[static_cast<u8>(event)] + (now > before ? now - before : before - now);
    }
    std::set<u32> owned;
    // Two stacks of one type count once, since the set takes the type just the first time. Rows
    // with an f_Type1 of 0 have their f_Type2 read as a clothing slot.
    for (const Item& stack : player.State<Inventory>().m_stacks)
        if (owned.insert(stack.m_nType).second)
            if (const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(stack.m_nType); item && item->f_Type1 == 0)
                ++counts[EventOf(static_cast<ItemCloth_3rdType>(item->f_Type2))];
    std::vector<EAchievementType> changed;
    // The count is capped before it is narrowed to 32 bits; without the cap 4294967301 would turn
    // into 5.
    for (const auto& [event, count] : counts)
        if (Raise(player, event, static_cast<u32>(std::min<u64>(count, std::numeric_limits<u32>::max()))))
            changed.push_back(event);
    return changed;
}

void HonourArea::Count(Player& player, EAchievementType event, u32 amount)
{
    Reach(player, event, player.State<Honours>().m_counts[static_cast<u8>(event)] + amount);
}

void HonourArea::Reach(Player& player, EAchievementType event, u32 count)
{
    if (!Raise(player, event, count))
        return;
    GameMsg_S2C_UpdateAchieveStatisticsRes push;
    push.m_listUpdateStatistics = {{event, count}};
    player.Send(push);
}

// Keeps the highest count seen, so selling clothes or parting from a partner takes nothing away.
// Returns true only if the event had a step still open, so counts are stored but not reported once
// its chain is done.
bool HonourArea::Raise(Player& player, EAchievementType event, u32 count)
{
    u32& known = player.State<Honours>().m_counts[static_cast<u8>(event)];
    if (event == EAchievementType_None || count <= known)
        return false;
    known = count;
    return Complete(player, event);
}

// Records every step whose goal the count has reached and returns whether any step was open before
// the call. With goals 10, 50 and 100 and the first one done, a count of 60 adds the second and
// returns true; once all three are recorded it returns false.
bool HonourArea::Complete(Player& player, EAchievementType event)
{
    Honours& honours = player.State<Honours>();
    const u32 count = honours.m_counts[static_cast<u8>(event)];
    bool isOfUse = false;
    for (const Row<Item_t_achievement>& step :
        Table<Config_t_achievement>().GetAchievementListByEventType(static_cast<u32>(event))) {
        const bool isNew = std::ranges::count(honours.m_done, step->f_AchieveID, &AchievementInfo::m_nAchieveId) == 0;
        isOfUse |= isNew;
        // Goes on instead of stopping, so the steps need not be sorted by goal.
        if (count < step->f_Value)
            continue;
        if (isNew)
            honours.m_done.push_back(
                {step->f_AchieveID, step->f_Value, EAchievementState::EAchievementState_Completed, static_cast<u32>(Now())});
        // Asked even for steps completed earlier, so a title that the table gained later still
        // reaches those who met the goal.
        if (step->f_TitleID != 0 && std::ranges::count(honours.m_titles, step->f_TitleID, &TitleData::m_nTitleID) == 0)
            GiveTitle(player, step->f_TitleID);
    }
    return isOfUse;
}

u32 HonourArea::ScoreOf(Player& player) const
{
    u32 score = 0;
    for (const AchievementInfo& done : player.State<Honours>().m_done)
        if (const Row<Item_t_achievement> row = Table<Config_t_achievement>().GetConfig(done.m_nAchieveId))
            score += row->f_PointReward;
    return score;
}

GameMsg_S2C_GetAchievementRewardRes HonourArea::On(Player& player, const GameMsg_C2S_GetAchievementReward& request)
{
    Honours& honours = player.State<Honours>();
    const Row<Item_t_achievement_reward> reward = Table<Config_t_achievement_reward>().GetConfig(request.m_nGetScoreReward);
    Require(reward && ScoreOf(player) >= reward->f_Points);
    // Rewards are fetched in order: the one asked for must be the next after m_lastScore. With
    // points 10, 20 and 30 and 10 fetched, just 20 passes.
    Require(Table<Config_t_achievement_reward>().GetNextRewardPoints(honours.m_lastScore) == reward->f_Points, kAlreadyDone);
    honours.m_lastScore = reward->f_Points;
    player.Give(player.Sex() == Sex_Type::Boy ? reward->f_MaleReward : reward->f_FemaleReward);
    GameMsg_S2C_GetAchievementRewardRes reply;
    reply.m_nLastScore = honours.m_lastScore;
    return reply;
}

// ---- Titles

void HonourArea::GiveTitle(Player& player, u32 title)
{
    const Row<Item_t_title> row = Table<Config_t_title>().GetConfig(title);
    Require(bool(row));
    std::vector<TitleData>& titles = player.State<Honours>().m_titles;
    auto held = std::ranges::find(titles, title, &TitleData::m_nTitleID);
    if (held == titles.end())
        held = titles.insert(held, TitleData{.m_nTitleID = static_cast<u16>(title)});
    held->m_nGetTime = static_cast<u32>(Now());
    // A time of 0 means no end. Otherwise the time is added to the later of the old end and now:
    // at 900, a title running until 1000 with 500 more ends at 1500, and one without an end stored
    // ends at 1400.
    held->m_nExpireTime =
        row->f_TitleTime == 0 ? 0 : static_cast<u32>(std::max<i64>(held->m_nExpireTime, Now()) + row->f_TitleTime);
    GameMsg_S2C_UpdateTitleRes push;
    push.m_listUpdate = {*held};
    player.Send(push);
}

// The ids are gathered before the erase, since the client is told what to delete. A worn title
// takes its mark with it, after which WornTitle gives 0.
void HonourArea::DropExpired(Player& player)
{
    std::vector<TitleData>& titles = player.State<Honours>().m_titles;
    const auto isExpired = [this](const TitleData& title) { return title.m_nExpireTime != 0 && title.m_nExpireTime <= Now(); };
    GameMsg_S2C_UpdateTitleRes push;
    for (const TitleData& title : titles)
        if (isExpired(title))
            push.m_listDelete.push_back(title.m_nTitleID);
    if (push.m_listDelete.empty())
        return;
    std::erase_if(titles, isExpired);
    player.Send(push);
}

GameMsg_S2C_EquipTitleRes HonourArea::On(Player& player, const GameMsg_C2S_EquipTitle& request)
{
    std::vector<TitleData>& titles = player.State<Honours>().m_titles;
    // Title 0 is let through without being held, as it means wearing none.
    Require(request.m_nTitleID == 0 || std::ranges::count(titles, request.m_nTitleID, &TitleData::m_nTitleID) != 0);
    Wear(player, request.m_nTitleID);
    GameMsg_S2C_EquipTitleRes reply;
    reply.m_nTitleID = request.m_nTitleID;
    return reply;
}

void HonourArea::Wear(Player& player, u32 title)
{
    // One pass marks the chosen title and clears the others, so two are not worn at once.
    for (TitleData& held : player.State<Honours>().m_titles)
        held.m_bEquiped = held.m_nTitleID == title;
    GameMsg_S2C_NotifyEquipedTitle notice;
    notice.m_nRoleID = player.Id();
    notice.m_nCurTitleID = static_cast<u16>(title);
    if (GameRoom* room = Get<Rooms>().Of(player))
        room->Send(notice, &player);
}

AREA(HonourArea)

} // namespace World
