/*
 * Members raise their group's god with pearls, collect scores to get through its stages, and pray
 * once a day for a reward. New scores end up in AddScore, which books them, completes a stage and
 * pays its rewards. A danced attempt takes a longer way: Sacrifice opens a room of its own through
 * OpenFloor, the results of the round reach Settle, and CloseFloors removes the room. The group's
 * progress is kept in its Rite, while attempts and prayers are in the player's Day and start anew
 * with OnNewDay.
 */
#include "world/areas/social/groups/GroupGod.h"

#include "client/config/ConstantsOf.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/social/groups/Groups.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/LastChange.h"
#include "world/core/PayInPoints.h"
#include "world/core/Sentence.h"

namespace World {

AREA(GroupGod)

namespace {

constexpr u32 kPearls[] = {106, 107, 108}; // White, black and yellow ones.
constexpr u32 kMustEvolve = 24016;

/// Marks the room of a rite dance: room.State<RiteFloor>().
struct RiteFloor {
    // The first flag tells these rooms from others. The second is set once the round has begun,
    // because a room still waiting for its start is not dancing either and must not be taken for a
    // finished one.
    bool m_isOn = false, m_hasBegun = false;
};

// Remembers who last evolved each group's god, so that Upgrade can tell when two members ask for
// the same step.
struct Evolutions {
    std::map<u32, LastChange> m_byGroup;
};

std::string_view RewardFor(const Item_t_god_sacrifice& stage, eSettlementLevel grade)
{
    switch (grade) {
    case eSettlementLevel::S: return stage.f_EveryReward_S;
    case eSettlementLevel::A: return stage.f_EveryReward_A;
    case eSettlementLevel::B: return stage.f_EveryReward_B;
    case eSettlementLevel::C: return stage.f_EveryReward_C;
    // Any other grade gets the reward for D, so a dance is never without a row to read.
    default: return stage.f_EveryReward_D;
    }
}

// Puts the highest score first and numbers the places from 1. Equal scores do not share a place:
// the stable sort leaves them in the map's order, the lower role first. Scores of 100 for role 5,
// 300 for role 7 and 100 for role 9 give the order 7, 5, 9 with ranks 1, 2, 3.
std::vector<SacrificeRankInfo> RankingOf(const std::map<u32, u32>& scores)
{
    std::vector<SacrificeRankInfo> ranking;
    for (const auto& [role, score] : scores)
        ranking.push_back({0, role, score});
    std::ranges::stable_sort(ranking, std::greater(), &SacrificeRankInfo::m_nValue);
    for (SacrificeRankInfo& row : ranking)
        row.m_nRank = static_cast<u16>(&row - ranking.data() + 1);
    return ranking;
}

} // namespace

void GroupGod::Start()
{
    Handle<GameMsg_C2S_God_AddExp, GameMsg_C2S_God_Upgrade, GameMsg_C2S_God_GetSacrificeInfo, GameMsg_C2S_God_GetSacrificeRank,
        GameMsg_C2S_God_BuySacrificeCount, GameMsg_C2S_God_GetStageInfo, GameMsg_C2S_God_Sacrifice, GameMsg_C2S_God_GetPrayInfo,
        GameMsg_C2S_God_Pray>(this);
    // This is called for other rooms too, so the flag is checked first. A rite room has a single
    // dancer, hence the first member and the first result.
    Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
        if (room.State<RiteFloor>().m_isOn && !results.empty())
            Settle(*room.m_members.front().m_player, results.front());
    });
    Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType) { CloseFloors(nullptr); });
}

/// A veteran's group has completed its first stage, and some members have prayed today.
void GroupGod::Prepare(Player& player, Preset preset)
{
    // The first row fills the completed stage, the second the one in progress. The 0 stands for a
    // member who has not danced in it yet and gets no entry.
    constexpr u32 kFirstScores[] = {52300, 36100, 24300, 18800}, kScores[] = {38200, 23900, 0, 16400};
    const DanceGroup* group = preset == Preset::Rich ? Get<DanceGroups>().Of(player) : nullptr;
    const Row<Item_t_god> god = group ? Table<Config_t_god>().GetConfig(group->m_base.m_nGodId) : nullptr;
    // Two stages are needed, one completed and one in progress. A group that already has scores is
    // left as it is.
    if (!god || god->SacrificeStages().size() < 2 || !RiteOf(*group).m_scores.empty())
        return;
    Rite& rite = RiteOf(*group);
    rite.m_stage = 1;
    for (std::size_t i = 0; i < std::min(group->m_members.size(), std::size(kScores)); ++i) {
        const u32 role = group->m_members[i].m_role;
        rite.m_scores[god->SacrificeStages()[0]][role] = kFirstScores[i];
        if (kScores[i] != 0)
            rite.m_scores[god->SacrificeStages()[1]][role] = kScores[i];
        // The stage's progress is the sum of what was entered: 78500 with four members, 62100 with
        // two.
        rite.m_score += kScores[i];
        // The first and third of these members have prayed, except the player herself, who can
        // still do so.
        if (Player* member = FindPlayer(role); member && member != &player)
            member->State<Day>().m_hasPrayed = i % 2 == 0;
    }
}

void GroupGod::OnNewDay(Player& player) { player.State<Day>() = {}; }
void GroupGod::OnLeave(Player& player) { CloseFloors(&player); }
void GroupGod::Step() { CloseFloors(nullptr); }

/// Residents pray and dance too. They leave it to a person to complete a stage.
void GroupGod::Drive(Player& resident)
{
    // One call in 300 goes on, on average. The prayer comes first, and a dance has to wait for a
    // later call.
    DanceGroup* group = Roll(300) == 0 ? Get<DanceGroups>().Of(resident) : nullptr;
    if (!group)
        return;
    if (!resident.State<Day>().m_hasPrayed) {
        GameMsg_C2S_God_Pray prayer;
        prayer.m_nPrayID = 1;
        return void(resident.Ask(prayer));
    }
    const u32 score = 8000 + Roll(20'000);
    // Scores run from 8000 to 27999. With a target of 50000 and 30000 reached, 20000 or more is
    // dropped, and the attempt is not used up.
    if (AttemptsLeft(resident) == 0 || RiteOf(*group).m_score + score >= InfoOf(*group).m_nTarget)
        return;
    // Residents dance without a room, so the attempt is counted here, and they get no reward for a
    // grade.
    ++resident.State<Day>().m_attempts;
    AddScore(*group, resident, score);
}

// A group seen for the first time gets an empty Rite. References into the map stay valid when
// other groups are added, so callers may hold one across further calls.
GroupGod::Rite& GroupGod::RiteOf(const DanceGroup& group) { return State<Rites>().m_byGroup[group.m_base.m_nID]; }

/// Whoever has left the group is not among them, but what she has danced still counts for the stage.
std::map<u32, u32> GroupGod::ScoresOf(const DanceGroup& group, u32 stage)
{
    // Works on a copy, so the stored scores still hold those who have left.
    std::map<u32, u32> scores = RiteOf(group).m_scores[stage];
    std::erase_if(
        scores, [&](const auto& entry) { return !std::ranges::count(group.m_members, entry.first, &GroupMember::m_role); });
    return scores;
}

// Adds up each present member's scores over the stages recorded since the god's round began. This
// is the basis of the ranking, whereas the leading dancer in the info is taken from one stage.
std::map<u32, u32> GroupGod::SumsOf(const DanceGroup& group)
{
    std::map<u32, u32> sums;
    for (const auto& [stage, all] : RiteOf(group).m_scores)
        for (const auto& [role, score] : ScoresOf(group, stage))
            sums[role] += score;
    return sums;
}

GodSacrificeInfo GroupGod::InfoOf(const DanceGroup& group)
{
    const Rite& rite = RiteOf(group);
    GodSacrificeInfo info;
    info.m_nGodID = group.m_base.m_nGodId;
    const Row<Item_t_god> god = Table<Config_t_god>().GetConfig(info.m_nGodID);
    if (!god || god->SacrificeStages().empty())
        return info;
    // The stage number goes on counting after the god's last stage and is wrapped here. With 5
    // stages, number 7 gives index 2, the third stage.
    info.m_nStageID = static_cast<u16>(god->SacrificeStages()[rite.m_stage % god->SacrificeStages().size()]);
    const Row<Item_t_god_sacrifice> stage = Table<Config_t_god_sacrifice>().GetConfig(info.m_nStageID);
    const std::string mode = stage ? std::to_string(stage->f_Pattern) : std::string();
    // Takes songs that are neither hidden nor dead and whose list of modes holds this one. Whole
    // entries are compared, so mode 1 does not match an entry 11.
    const auto songs = Table<Config_t_music>().RowsWhere([&](const Item_t_music& song) {
        return song.f_Hide == 0 && song.f_Death == 0 && std::ranges::count(Split(song.f_ModeLimit, "|"), mode) != 0;
    });
    // The song depends on the stage number alone, so members of a group get the same one until the
    // stage is completed.
    info.m_nMusicID = songs.empty() ? 0 : songs[rite.m_stage % songs.size()]->f_MusicId;
    info.m_nTarget = stage ? stage->f_StageScores : 0;
    info.m_nScore = rite.m_score;
    return info;
}

void GroupGod::AddScore(DanceGroup& group, Player& player, u32 score)
{
    Rite& rite = RiteOf(group);
    // Kept from before the change, because the rewards below belong to the stage just danced,
    // while InfoOf moves on as soon as the stage number grows.
    const GodSacrificeInfo before = InfoOf(group);
    rite.m_scores[before.m_nStageID][player.Id()] += score;
    rite.m_score += score;
    // The best single score of this stage is what a quick attempt will count later.
    rite.m_best[player.Id()] = std::max(rite.m_best[player.Id()], score);
    if (rite.m_score >= before.m_nTarget) {
        ++rite.m_stage;
        // What goes beyond the target is not carried over. With a target of 100000 and 95000
        // reached, a score of 20000 completes the stage and the next one begins at 0, though the
        // dancer's own record keeps the full 20000.
        rite.m_score = 0;
        rite.m_best.clear();
        GameMsg_S2C_God_SendStageReward push;
        push.rewardList =
            TableText::ParseRewardItems(Table<Config_t_god_sacrifice>().GetConfig(before.m_nStageID)->f_StageFinishRewards);
        // Those who danced in this stage and are still in the group are rewarded, however small
        // their share.
        EachOf(ScoresOf(group, before.m_nStageID), [&](const auto& score) {
            if (Player* dancer = FindPlayer(score.first)) {
                dancer->Give(push.rewardList);
                SendOrMail(*dancer, push, MailAbout::RiteReward, {group.m_base.m_strName});
            }
        });
        if (rite.m_stage % Table<Config_t_god>().GetStageCountByGodId(before.m_nGodID) == 0) { // The stages begin anew.
            // The ranking is built from the stored scores, so it has to come before they are
            // cleared.
            RewardRanking(group);
            rite.m_scores.clear();
        }
    }
    GameMsg_S2C_God_SyncSacrificeInfo news;
    // Asked for again, so that the members hear of the new stage if this score has completed the
    // old one.
    news.info = InfoOf(group);
    Get<DanceGroups>().Tell(group, news);
}

/// After the god's last stage all who have danced get a mail.
void GroupGod::RewardRanking(const DanceGroup& group)
{
    constexpr u32 kTitle = 24113, kText = 24114;
    const Row<Item_t_god> god = Table<Config_t_god>().GetConfig(group.m_base.m_nGodId);
    for (const SacrificeRankInfo& place : RankingOf(SumsOf(group)))
        for (const u32 index : TableText::ParseUIntArray(god->f_SacrificeRankIndex)) {
            // The rows are tried in the order of the god's list, and the first that covers the
            // place is used. With limits of 1, 3 and 10, place 2 fails the first and gets the
            // second. The list must therefore run from the best places down.
            const Row<Item_t_god_rank_reward> reward = Table<Config_t_god_rank_reward>().GetConfig(index);
            Player* dancer = FindPlayer(place.m_nRoleId);
            if (!reward || !dancer || place.m_nRank > reward->f_SacrificeRank)
                continue;
            SendMail(*dancer, Sentence(kTitle, {Format("@@GodID{0}", group.m_base.m_nGodId)}),
                Sentence(kText, {std::to_string(place.m_nRank)}), TableText::ParseRewardItems(reward->f_RankRewards));
            // One mail for each dancer, though later rows would cover her place too.
            break;
        }
}

// ---- Offerings

GameMsg_S2C_God_AddExpRes GroupGod::On(Player& player, const GameMsg_C2S_God_AddExp& request)
{
    DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(request.itemId);
    const Row<Item_t_god> god = Table<Config_t_god>().GetConfig(group.m_base.m_nGodId);
    Require(item && god && request.itemCount > 0);
    // At the level cap no more pearls are taken until the god has evolved.
    Require(group.m_base.m_nGodLv < god->f_LevelCap, kMustEvolve);
    const u32 gain = item->f_Assignment;
    Require(std::ranges::count(kPearls, request.itemId) != 0 && gain > 0);
    player.Take(request.itemId, request.itemCount);
    // The experience is added in full and only the level is capped. If it is enough for level 12
    // and the cap is 10, the level stays 10. Upgrade leaves the experience alone, so the surplus
    // counts at the next offering under the new god's cap.
    group.m_base.m_nGodExp += gain * request.itemCount;
    group.m_base.m_nGodLv =
        static_cast<u16>(std::min<u32>(Table<Config_t_god_level>().GetLevelByExp(group.m_base.m_nGodExp), god->f_LevelCap));
    GameMsg_S2C_God_SyncLevel news;
    news.m_nLevel = group.m_base.m_nGodLv;
    news.m_nExp = group.m_base.m_nGodExp;
    Get<DanceGroups>().Tell(group, news);
    return {};
}

GameMsg_S2C_God_UpgradeRes GroupGod::On(Player& player, const GameMsg_C2S_God_Upgrade&)
{
    DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    LastChange& evolution = State<Evolutions>().m_byGroup[group.m_base.m_nID];
    // This comes before the other checks and before the materials are taken, so the slower member
    // pays nothing and gets no error.
    if (evolution.Crosses(player)) // Another member was faster.
        return {};
    const Config_t_god& gods = Table<Config_t_god>();
    const Row<Item_t_god> god = gods.GetConfig(group.m_base.m_nGodId);
    Require(god && !gods.CheckIsLastGod(god->f_GodID) && group.m_base.m_nGodLv >= god->f_LevelCap);
    // The materials are taken before anything changes, so a player who lacks them leaves the god
    // as it was.
    player.Take(TableText::ParseRewardItems(god->f_Materials));
    GameMsg_S2C_God_SyncID news;
    // The next god is the one with the next number, so the numbers in the table have to follow one
    // another without gaps.
    news.m_nNewGodId = ++group.m_base.m_nGodId;
    evolution = LastChange::By(player);
    // The stages come from the god, so the rite starts over with the new one. Progress and scores
    // are dropped without a ranking mail.
    RiteOf(group) = {};
    Get<DanceGroups>().Tell(group, news);
    return {};
}

// ---- The rite

u8 GroupGod::AttemptsLeft(Player& player)
{
    const Day& day = player.State<Day>();
    // The basic attempts and those bought today, less those used. The numbers are unsigned, so the
    // comparison below keeps the result at 0 instead of wrapping: 3 in all and 4 used give 0.
    const u32 all = ConstantsOf(Table<Config_t_god_constant>())->f_SacrificeBasicNum + day.m_bought;
    return static_cast<u8>(all > day.m_attempts ? all - day.m_attempts : 0);
}

GameMsg_S2C_God_GetSacrificeInfoRes GroupGod::On(Player& player, const GameMsg_C2S_God_GetSacrificeInfo&)
{
    GameMsg_S2C_God_GetSacrificeInfoRes reply;
    const DanceGroup* group = Get<DanceGroups>().Of(player);
    if (!group)
        return reply;
    reply.info = InfoOf(*group);
    reply.m_nCount = AttemptsLeft(player);
    reply.m_nBuyCount = player.State<Day>().m_bought;
    // The leader shown is that of the current stage, not of the whole ranking. If nobody has
    // danced in it yet, the fields stay as they are.
    if (const auto ranking = RankingOf(ScoresOf(*group, reply.info.m_nStageID)); !ranking.empty()) {
        reply.m_nFirstRoleId = ranking[0].m_nRoleId;
        reply.m_nFirstValue = ranking[0].m_nValue;
    }
    return reply;
}

GameMsg_S2C_God_GetSacrificeRankRes GroupGod::On(Player& player, const GameMsg_C2S_God_GetSacrificeRank& request)
{
    const DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    const std::vector<SacrificeRankInfo> ranking = RankingOf(SumsOf(group));
    const auto own = std::ranges::find(ranking, player.Id(), &SacrificeRankInfo::m_nRoleId);
    GameMsg_S2C_God_GetSacrificeRankRes reply;
    reply.m_nGodId = group.m_base.m_nGodId;
    // Ranks begin at 1, so 0 says that the player has no place.
    reply.m_nMyRank = own == ranking.end() ? u16{0} : own->m_nRank;
    reply.m_nPage = request.m_nPage;
    reply.m_nTotalCount = static_cast<u16>(ranking.size());
    // Pages count from 0. Page 2 with 10 rows begins at index 20, which is place 21. A page past
    // the end gives an empty list, while the total is still filled in.
    for (std::size_t place = std::size_t{request.m_nPage} * request.m_nCount;
         place < ranking.size() && reply.list.size() < request.m_nCount; ++place)
        reply.list.push_back(ranking[place]);
    return reply;
}

GameMsg_S2C_God_BuySacrificeCountRes GroupGod::On(Player& player, const GameMsg_C2S_God_BuySacrificeCount&)
{
    Get<DanceGroups>().RequireLongMembership(Get<DanceGroups>().RequireGroup(player), player);
    Day& day = player.State<Day>();
    const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(player.Info().m_nVipLev);
    // The VIP level limits how many attempts can be bought in a day. The purchase is counted after
    // the payment.
    Require(vip && day.m_bought < vip->f_SacrificeBuyNum, kNoAttemptLeft);
    player.Pay(eConsumeItemType::Gem, ConstantsOf(Table<Config_t_god_constant>())->f_SacrificeExtraNumPrice);
    ++day.m_bought;
    GameMsg_S2C_God_BuySacrificeCountRes reply;
    reply.m_nCount = AttemptsLeft(player);
    reply.m_nBuyCount = day.m_bought;
    return reply;
}

GameMsg_S2C_God_GetStageInfoRes GroupGod::On(Player& player, const GameMsg_C2S_God_GetStageInfo& request)
{
    const DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    const std::map<u32, u32> scores = ScoresOf(group, request.m_nStageID);
    GameMsg_S2C_God_GetStageInfoRes reply;
    reply.list = RankingOf(scores);
    // Tells whether the player herself has a score in this stage.
    reply.m_bIsFete = scores.contains(player.Id());
    return reply;
}

/// Without a dance, the attempt counts as much as the player's best one of the stage.
GameMsg_S2C_God_SacrificeRes GroupGod::On(Player& player, const GameMsg_C2S_God_Sacrifice& request)
{
    DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    Get<DanceGroups>().RequireLongMembership(group, player);
    // If another member has completed the stage in the meantime, the request is refused, so the
    // attempt is not spent on a stage the player did not choose.
    Require(request.m_nStageID == InfoOf(group).m_nStageID, kDoneByMember);
    Require(AttemptsLeft(player) > 0, kNoAttemptLeft);
    Rite& rite = RiteOf(group);
    const std::map<u32, u32>& scores = rite.m_scores[request.m_nStageID];
    const auto own = scores.find(player.Id());
    const auto best = rite.m_best.find(player.Id());
    const GameRoom* hall = Get<Rooms>().Of(player);
    // A quick attempt needs an earlier score of the player in this stage. A danced one needs her
    // to be in the group's room.
    Require(request.isQuick ? own != scores.end() : hall && hall->m_type == ERoomType::DanceGroupRoom);
    // The attempt is used up before the dance begins, so breaking it off does not give it back.
    ++player.State<Day>().m_attempts;
    GameMsg_S2C_God_SacrificeRes reply;
    reply.m_nCount = AttemptsLeft(player);
    reply.m_nBuyCount = player.State<Day>().m_bought;
    // After dances of 12000 and 15000, a quick attempt adds 15000, not the sum of 27000. The score
    // is passed by value, which matters because AddScore may clear the best scores on the way.
    if (request.isQuick)
        AddScore(group, player, best == rite.m_best.end() ? own->second : best->second); // Older records have no best one.
    else
        OpenFloor(player, InfoOf(group));
    return reply;
}

void GroupGod::OpenFloor(Player& player, const GodSacrificeInfo& info)
{
    const Row<Item_t_god_sacrifice> stage = Table<Config_t_god_sacrifice>().GetConfig(info.m_nStageID);
    // A player has one such room at most, so an earlier one is closed first.
    CloseFloors(&player);
    GameRoom& floor = Get<Rooms>().Open(ERoomType::ERoomType_None, 0);
    floor.m_members.push_back({.m_player = &player});
    floor.m_dance = {
        GameRoom::kRandomStage, static_cast<u8>(stage->f_Difficulty), static_cast<u8>(stage->f_Pattern), info.m_nMusicID};
    floor.State<RiteFloor>().m_isOn = true;
    // The start is put off, and the room may be closed before it comes. That is why its number is
    // kept instead of a reference, and the room is looked up again.
    Later(0, [this, id = floor.m_id] {
        if (GameRoom* room = Get<Rooms>().Find(id)) {
            Get<DanceRounds>().Begin(*room);
            // The usual gains are switched off, because Settle gives the rewards of the rite.
            room->State<DanceRound>().m_paysGains = false;
            room->State<RiteFloor>().m_hasBegun = true;
        }
    });
}

void GroupGod::CloseFloors(const Player* player)
{
    // With a player, her room is closed in whatever state it is. Without one, rooms whose dance
    // has begun and ended are closed. Rooms of other kinds have the flag off and stay.
    std::erase_if(Get<Rooms>().All(), [player](GameRoom& room) {
        const RiteFloor& floor = room.State<RiteFloor>();
        return floor.m_isOn && (player ? room.m_members.front().m_player == player : floor.m_hasBegun && !room.m_isDancing);
    });
}

/// The grade decides what the dancer gets. The group gets the score.
void GroupGod::Settle(Player& player, const DancingResult& result)
{
    // She may have left the group during the dance. Then there is neither reward nor score.
    DanceGroup* group = Get<DanceGroups>().Of(player);
    if (!group)
        return;
    // This is the stage at the end of the dance. If another member has completed the earlier one
    // meanwhile, reward and score belong to the new stage.
    const Row<Item_t_god_sacrifice> stage = Table<Config_t_god_sacrifice>().GetConfig(InfoOf(*group).m_nStageID);
    GameMsg_S2C_DancingReward prize;
    prize.m_listItems = TableText::ParseRewardItems(RewardFor(*stage, static_cast<eSettlementLevel>(result.m_nGrade)));
    player.Give(prize.m_listItems);
    player.Send(prize);
    // A negative mark counts as 0. Turned into an unsigned number as it is, -1 would become
    // 4294967295 and complete the stage.
    AddScore(*group, player, static_cast<u32>(std::max(result.m_nMark, 0)));
}

// ---- Prayers

GameMsg_S2C_God_GetPrayInfoRes GroupGod::On(Player& player, const GameMsg_C2S_God_GetPrayInfo&)
{
    GameMsg_S2C_God_GetPrayInfoRes reply;
    DanceGroup* group = Get<DanceGroups>().Of(player);
    reply.m_bCanPray = group && !player.State<Day>().m_hasPrayed;
    // Without a group an empty list is walked, so the reply names nobody.
    for (const GroupMember& member : group ? group->m_members : std::vector<GroupMember>())
        if (Player* other = FindPlayer(member.m_role); other && other->State<Day>().m_hasPrayed)
            reply.m_listRoleId.push_back(member.m_role);
    return reply;
}

GameMsg_S2C_God_PrayRes GroupGod::On(Player& player, const GameMsg_C2S_God_Pray& request)
{
    DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
    const Row<Item_t_god_pray> prayer = Table<Config_t_god_pray>().GetConfig(request.m_nPrayID);
    Require(bool(prayer));
    Get<DanceGroups>().RequireLongMembership(group, player);
    // The checks come before the payment, so a second prayer on the same day costs nothing.
    Require(!player.State<Day>().m_hasPrayed, kAlreadyDone);
    if (prayer->f_PrayType == MallCurrencyType::MallCurrencyType_Pt)
        PayInPoints(player, prayer->f_PrayCost, Purse::GemToPtScale);
    else
        player.Pay(prayer->f_PrayType, prayer->f_PrayCost);
    const auto hasPrayed = [this](const GroupMember& member) {
        Player* other = FindPlayer(member.m_role);
        return other && other->State<Day>().m_hasPrayed;
    };
    // Each member who has prayed today adds one percent: with 7 of them the reward is 107 percent.
    const u32 percent = 100 + static_cast<u32>(std::ranges::count_if(group.m_members, hasPrayed));
    // The whole drop is given here, not one entry picked by a roll.
    auto rewards = TableText::ParseRewardItems(Table<Config_t_drop>().GetConfig(prayer->f_DropID)->f_ItemId);
    for (RewardItemElem& reward : rewards)
        reward.m_nCount = reward.m_nCount * percent / 100;
    player.Give(rewards);
    player.State<Day>().m_hasPrayed = true; // The prayers before this one raise its reward.
    GameMsg_S2C_God_PrayRes reply;
    reply.m_nPrayID = request.m_nPrayID;
    return reply;
}

} // namespace World
