/*
 * Turns the judgements of a round into scores, places and pay, with the room's DanceRound as the
 * shared state. A person's report is checked, added to the dancer and relayed, and then drives the
 * residents, who roll their own judgements up to the same step. ScriptBoss rolls the boss's
 * judgements in one go, and ScoreBoss turns that script into the target, so the script has to come
 * first. Finish lets the residents catch up, ranks the dancers, rewards them and sends the
 * results. Persons and residents share Count and Relay, while the score itself is added by the
 * callers of Count.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/riding/riders/RidingPlayerStates.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "world/areas/dance/round/DanceRounds.h"

// The scores of a round: the persons' reports, the residents' dancing, the boss's script and the results.

namespace World {

namespace {

constexpr u32 kBossSkill = 45; // So many of a hundred of the boss's judgements are Perfect.
constexpr u32 kNoNewcomer = 5; // From this level on, a player meets the residents at their best.

/// A grade needs this share of the best score, and pays so much on easy songs.
struct GradeRule {
    eSettlementLevel m_grade;
    i64 m_percent;
    u32 m_gold, m_exp, m_pt, m_stars;
};
// The rows go from the strictest share to the loosest, because RuleOfScore takes the first that
// fits. The last row is also the fallback, so the lowest grade has to stay there.
constexpr GradeRule kGradeRules[] = {{eSettlementLevel::S, 90, 200, 120, 20, 3}, {eSettlementLevel::A, 70, 160, 100, 15, 2},
    {eSettlementLevel::B, 50, 120, 80, 10, 1}, {eSettlementLevel::C, 25, 80, 50, 5, 0}, {eSettlementLevel::D, 0, 20, 10, 0, 0}};

// Compares by multiplication, so no share is lost to rounding. With a best of 1000, a score of 700
// misses S (70,000 < 90,000) and gets A (70,000 >= 70,000).
const GradeRule& RuleOfScore(i64 score, i64 best)
{
    for (const GradeRule& rule : kGradeRules)
        if (score > 0 && score * 100 >= best * rule.m_percent)
            return rule;
    // A score of zero or less fits no row in the loop and ends up here, whatever the best score
    // is.
    return std::end(kGradeRules)[-1];
}

/// The level with which a resident keeps the order on the road like that of the scores, so that whoever leads is seen ahead.
eNoteJudgeLevel LevelInRace(const DanceRound& round, const RoundDancer& resident, eNoteJudgeLevel level, double time)
{
    const double way = resident.m_road.At(time);
    for (const RoundDancer& other : round.m_dancers) {
        // The addresses follow the order in the vector, which is also the order in which
        // DanceAlong moves the residents. Earlier residents have already danced their steps by
        // now. Persons are compared wherever they stand.
        if (&other >= &resident && other.m_player->IsResident()) // Those who come later heed this one.
            continue;
        // The levels rise from Miss at 0 to Perfect at 4, so the minimum turns a Great or a
        // Perfect into Cool and leaves a Bad or a Miss alone. A later dancer in the loop can still
        // override what an earlier one decided.
        if (resident.m_score > other.m_score && way < other.m_road.At(time))
            level = std::min(level, eNoteJudgeLevel::Cool);
        else if (resident.m_score < other.m_score && way > other.m_road.At(time))
            level = eNoteJudgeLevel::Perfect;
    }
    return level;
}

/// Adds to a daily sum as far as its cap allows, and returns what was added.
u32 AddCapped(u32& today, u32 amount, u32 cap)
{
    // The inner minimum keeps the unsigned subtraction from wrapping if the sum is already above
    // the cap. With 950 today, a cap of 1000 and an amount of 120, 50 is added; with 1200 today,
    // nothing is.
    const u32 added = std::min(amount, cap - std::min(today, cap));
    today += added;
    return added;
}

} // namespace

// ---- A race

RaceRoad::RaceRoad() : m_speed(Quovella::RidingPlayerState_Move::StartSpeed) {}

void RaceRoad::Mark(eNoteJudgeLevel level, double time)
{
    // The way so far has to be settled at the old speed before the start time and the speed
    // change. At speed 10 since second 2 with a distance of 30, a mark at second 5 gives 30 + 10 *
    // 3 = 60.
    m_distance = At(time);
    m_since = time;
    m_speed = Quovella::RidingPlayerState_Move::SpeedAfter(m_speed, level);
}

// Rides the whole script anew on each call, with a step's node as the index of its script entry. A
// step whose node lies beyond the script leaves the speed as it was.
RaceRoad DanceRound::BossRoad() const
{
    RaceRoad road;
    for (const Dance::MusicTool::ScoreStep& step : m_plan.m_steps)
        if (static_cast<std::size_t>(step.m_node) < m_bossScript.size())
            road.Mark(Dance::BossNode::Of(m_bossScript[static_cast<std::size_t>(step.m_node)]).judgeLevel, step.m_time);
    return road;
}

bool DanceRound::HasWon(const RoundDancer& dancer) const
{
    // In a race against a boss only this dancer's own road counts, and a tie is lost.
    if (IsRace() && !m_bossScript.empty())
        return dancer.m_road.At(m_plan.m_seconds) > BossRoad().At(m_plan.m_seconds);
    // Otherwise the result is the same for every dancer: the scores of those still in the round
    // are summed, without what quitters left behind. Without a target nobody wins.
    i64 total = 0;
    for (const RoundDancer& one : m_dancers)
        total += one.m_score;
    return m_target && total >= *m_target;
}

// ---- The reports

void DanceRounds::On(Player& player, const GameMsg_C2S_SyncRoundMark& request)
{
    // Reports from outside the dancing phase, or from somebody who only watches, are dropped
    // without a warning.
    GameRoom* room = RoomIn(player, DanceRound::Phase::Dancing);
    RoundDancer* dancer = room ? room->State<DanceRound>().Find(player) : nullptr;
    if (!dancer)
        return;
    DanceRound& round = room->State<DanceRound>();
    // The tag is computed from a copy that carries the round's key, so the request itself stays as
    // it came.
    GameMsg_C2S_SyncRoundMark expected = request;
    expected.m_strMD5Code = round.m_key;
    // The ranks become levels 0 to 4 and then index m_counts, so anything outside 1 to 5 must be
    // refused first.
    const auto isRank = [](const RankMark& mark) { return mark.m_nRank >= 1 && mark.m_nRank <= 5; };
    // Round numbers have to rise from report to report. The first report may have any number, and
    // one with m_bAllBurst is exempt.
    const bool isStale = dancer->m_lastRound && request.m_nRound <= *dancer->m_lastRound && !request.m_bAllBurst;
    if (expected.Tag() != request.m_strTag || isStale || !std::ranges::all_of(request.m_lstRoundRank, isRank))
        return Log::Warning("The report {0} of {1} is forged or repeated, and is ignored", request.m_nRound, player.Name());

    dancer->m_lastRound = request.m_nRound;
    // The product is taken in 64 bits before the division. A mark of 2000 with a bonus of 500,
    // which is 5 percent, gives 2000 + 100 = 2100.
    const i64 gained = request.m_nMark + i64{request.m_nMark} * round.m_bonus / 10'000;
    // The limits keep the sum within 32 bits, so the cast loses nothing.
    dancer->m_score = static_cast<i32>(std::clamp<i64>(dancer->m_score + gained, -1'000'000'000, 1'000'000'000));
    // After the loop this holds the level of the last mark, which is the one relayed. A report
    // without marks is relayed as a Miss.
    eNoteJudgeLevel level = eNoteJudgeLevel::Miss;
    for (const RankMark& mark : request.m_lstRoundRank) {
        Count(round, *dancer, level = static_cast<eNoteJudgeLevel>(mark.m_nRank - 1), mark.nodeLevel);
        // This comes after Count, so the mark has already counted towards the longest combo and
        // only the running one is lost.
        if (round.m_plan.IsLetGo(mark))
            dancer->m_combo = 0;
    }
    Relay(*room, *dancer, request.m_nRound, level);
    // Residents move only when a person reports or the round ends. They follow the number of steps
    // judged, not the round number, which is merely passed on to the clients.
    DanceAlong(*room, dancer->m_judged, request.m_nRound);
}

// Books one judgement for a person or a resident. m_judged is the index of the step being judged,
// so the road must read it before it is raised. Judgements beyond the plan's steps are still
// counted but no longer move the rider.
void DanceRounds::Count(DanceRound& round, RoundDancer& dancer, eNoteJudgeLevel level, u8 keys)
{
    if (round.IsRace() && dancer.m_judged < round.m_plan.m_steps.size())
        dancer.m_road.Mark(level, round.m_plan.m_steps[dancer.m_judged].m_time);
    ++dancer.m_judged;
    ++dancer.m_counts.at(static_cast<std::size_t>(level));
    const Dance::ScoreRules& rules = round.m_plan.m_rules;
    // One judgement can add several hits, depending on its keys. The love below is worked out with
    // the combo after this change.
    dancer.m_combo = rules.KeepsCombo(level) ? static_cast<u16>(dancer.m_combo + rules.HitsOf(keys)) : 0;
    dancer.m_maxCombo = std::max(dancer.m_maxCombo, dancer.m_combo);
    if (round.m_isForCouples)
        dancer.m_love += static_cast<u16>(round.m_plan.LoveOf(level, keys, dancer.m_combo));
}

void DanceRounds::Relay(GameRoom& room, const RoundDancer& dancer, u16 roundNumber, eNoteJudgeLevel level)
{
    GameMsg_S2C_SyncRoundMark mark;
    mark.m_nRoleID = dancer.m_player->Id();
    mark.m_nRound = roundNumber;
    // The protocol counts ranks from 1, the reverse of the subtraction made when a report is read.
    // Combo, love and mark are sent as running totals, not as gains.
    mark.m_nKeyRank = static_cast<u8>(static_cast<i32>(level) + 1);
    mark.m_nCurCombo = dancer.m_combo;
    mark.m_nLoveHeart = dancer.m_love;
    mark.m_nMark = dancer.m_score;
    room.Send(mark);
}

// The skill is the percentage of Perfects, and a second roll divides the rest. With a skill of 70,
// about 16.5 percent are Great, 6.9 Cool, 3 Bad and 3.6 Miss.
eNoteJudgeLevel DanceRounds::RollJudgement(u32 skill)
{
    if (Roll(100) < skill)
        return eNoteJudgeLevel::Perfect;
    const u32 slip = Roll(100);
    return slip < 55   ? eNoteJudgeLevel::Great
           : slip < 78 ? eNoteJudgeLevel::Cool
           : slip < 88 ? eNoteJudgeLevel::Bad
                       : eNoteJudgeLevel::Miss;
}

void DanceRounds::DanceAlong(GameRoom& room, std::size_t steps, u16 roundNumber)
{
    DanceRound& round = room.State<DanceRound>();
    const SongPlan& plan = round.m_plan;
    // Among newcomers the residents dance less well, so that the first songs can be won.
    u32 highestLevel = 0;
    for (const RoundDancer& dancer : round.m_dancers)
        if (!dancer.m_player->IsResident())
            highestLevel = std::max<u32>(highestLevel, dancer.m_player->Level());
    // The highest level among the persons decides, so one experienced player ends the leniency for
    // the whole room. At level 1 it is 4 * (5 - 1) = 16, and from level 5 on it is 0.
    const u32 kindness = highestLevel < kNoNewcomer ? 4 * (kNoNewcomer - highestLevel) : 0;
    for (RoundDancer& dancer : round.m_dancers) {
        if (!dancer.m_player->IsResident())
            continue;
        // A resident of level 20 on a song of level 2, with a person of level 1, gets 72 - 10 - 16
        // = 46. The arithmetic is unsigned, so the deductions must not exceed the first term.
        const u32 skill = std::min(62u + dancer.m_player->Level() / 2, 90u) - 5 * round.m_dance.m_nMusicLevel - kindness;
        std::optional<eNoteJudgeLevel> level;
        // Only the steps still lacking are danced, so a report from somebody further back changes
        // nothing, and several reporting persons never make a resident dance a step twice.
        while (dancer.m_judged < std::min(steps, plan.m_steps.size())) {
            const Dance::MusicTool::ScoreStep& step = plan.m_steps[dancer.m_judged];
            level = RollJudgement(skill);
            if (round.IsRace())
                level = LevelInRace(round, dancer, *level, step.m_time);
            Count(round, dancer, *level, step.m_keys);
            // A person's client reports the marks gained, but a resident's have to be worked out
            // here, step by step.
            dancer.m_score += dancer.m_tally.Take(plan.m_rules, step, *level);
            dancer.m_score += dancer.m_tally.TakeBonus(plan.m_rules, step);
            if (round.IsRace()) // A rider's speed changes with every single mark.
                Relay(room, dancer, static_cast<u16>(dancer.m_judged), *level);
        }
        // Outside a race one message per call is enough, with the last level. The level stays
        // empty if the resident had nothing to catch up on, and then nothing is sent.
        if (level && !round.IsRace())
            Relay(room, dancer, roundNumber, *level);
    }
}

void DanceRounds::ScriptBoss(GameRoom& room)
{
    // The room's m_extend selects the star sign, and that selects the boss. If there is no such
    // boss, the script stays empty, which the other methods take to mean a round without one.
    const Row<Item_t_star_sign> sign = Table<Config_t_star_sign>().GetConfig(room.m_extend);
    const Row<Item_t_star_sign_boss> boss = Table<Config_t_star_sign_boss>().GetConfig(sign ? sign->f_BossID : 0);
    if (!boss)
        return;
    DanceRound& round = room.State<DanceRound>();
    const std::vector<std::string_view> skills = Split(boss->f_SkillID, "|", Empty::Drop);
    const bool hasArrows = round.m_plan.m_rules.m_rule == Dance::ComboRule::Arrows;
    // Picks the column once, as a pointer to a member, since a skill lasts for a different number
    // of notes in each mode.
    const auto duration = round.m_plan.m_mode == eDanceGameMode::Dynamic ? &Item_t_star_sign_skill::f_SkillDurationDY
                          : hasArrows                                    ? &Item_t_star_sign_skill::f_SkillDurationAU
                                                                         : &Item_t_star_sign_skill::f_SkillDurationBB;

    // The script has one entry for each note of the chart, whether that is held or only a rest.
    std::vector<S2CRankMark>& script = round.m_bossScript;
    Row<Item_t_star_sign_skill> skill;
    u32 skillLeft = 0, judged = 0;
    for (const Dance::MusicTool::ScoreStep& step : round.m_plan.m_steps) {
        if (step.m_isPress)
            continue;
        // Fills the gap up to this node with entries of rank 1, without a skill, so that the entry
        // pushed below lands exactly at the index of its node. With 3 entries and node 5, indexes
        // 3 and 4 are filled. The nodes have to rise, or this would cut entries off.
        script.resize(static_cast<std::size_t>(step.m_node), {1, 0, 1});
        // A skill begins every fourth group or fortieth note.
        if (judged++ % (hasArrows ? 4 : 40) == (hasArrows ? 2u : 20u) && !skills.empty()) {
            // With arrows the first skill begins at the third group, then at the seventh;
            // otherwise at the 21st note, then the 61st. A new skill replaces what was left of the
            // previous one, and an unknown number leaves the boss without a skill.
            skill = Table<Config_t_star_sign_skill>().GetConfig(ParseOrZero<u32>(skills[Roll(static_cast<u32>(skills.size()))]));
            skillLeft = skill ? *skill.*duration : 0;
        }
        // The first test keeps the unsigned counter from wrapping below zero. A positive counter
        // also means that the skill's row was found, so its number can be read below.
        const bool isUnderSkill = skillLeft > 0 && skillLeft--;
        script.push_back({static_cast<u8>(static_cast<i32>(RollJudgement(kBossSkill)) + 1),
            static_cast<u8>(isUnderSkill ? skill->f_SkillID : 0), step.m_keys});
    }
    GameMsg_S2C_SyncStarSignBossInfo message;
    message.m_nRewardRate = 1;
    message.listRankMark = script;
    room.Send(message);
}

/// The boss grows with the dancers. Its clients count them when the scene opens, as this does.
void DanceRounds::ScoreBoss(const GameRoom& room, DanceRound& round) const
{
    const Row<Item_t_star_sign> sign = Table<Config_t_star_sign>().GetConfig(room.m_extend);
    if (round.m_bossScript.empty() || !sign)
        return;
    std::vector<Dance::BossNode> nodes;
    for (const S2CRankMark& mark : round.m_bossScript)
        nodes.push_back(Dance::BossNode::Of(mark));
    // Fills in the nodes' totals, which are read next. The ratio depends on the number of dancers,
    // so they have to be settled by now.
    round.m_plan.ScoreBoss(nodes, Dance::BossScoreRatio(sign->f_BossID, static_cast<i32>(round.m_dancers.size())));
    for (const Dance::BossNode& node : nodes)
        round.m_bossScores.push_back(node.totalScore);
    // The totals run along the script, so the last is the boss's final score. At least 1 is asked
    // for, or dancers without any score would reach the target.
    round.m_target = std::max(round.m_bossScores.back(), 1);
}

void DanceRounds::Finish(GameRoom& room)
{
    DanceRound& round = room.State<DanceRound>();
    u16 lastRound = 0;
    for (const RoundDancer& dancer : round.m_dancers)
        lastRound = std::max(lastRound, dancer.m_lastRound.value_or(0));
    // Residents may lag behind the last report, so they dance the remaining steps before anybody
    // is placed.
    DanceAlong(room, round.m_plan.m_steps.size(), lastRound);

    // Couples are placed together, by love and then by score.
    const auto standing = [&](const RoundDancer& dancer) {
        // A couple that nobody has left gets a fresh entry of zeros here. In other rounds the sum
        // starts at zero and takes in only the dancer.
        std::pair<i64, i64> sum = round.m_isForCouples ? round.m_leftBehind[dancer.m_color] : std::pair<i64, i64>();
        for (const RoundDancer& other : round.m_dancers)
            if (&other == &dancer || (round.m_isForCouples && other.m_color == dancer.m_color))
                sum = {sum.first + other.m_love, sum.second + other.m_score};
        return sum;
    };
    // Sorted from the highest down, with equal standings merged, so those who tie share a place
    // and the next place follows without a gap. Scores of 900, 900 and 700 give places 1, 1 and 2.
    std::set<std::pair<i64, i64>, std::greater<>> standings;
    for (const RoundDancer& dancer : round.m_dancers)
        standings.insert(standing(dancer));

    GameMsg_S2C_EndDancing end;
    EachOf(round.m_dancers, [&](const RoundDancer& dancer) {
        DancingResult& result = end.m_listResult.emplace_back();
        result.m_nRoleID = dancer.m_player->Id();
        result.m_nPlace = static_cast<u8>(1 + std::distance(standings.begin(), standings.find(standing(dancer))));
        result.m_nMark = dancer.m_score;
        result.m_nLoveHeart = dancer.m_love;
        // The fields have to be in the order of the levels, from Miss at index 0 to Perfect at 4.
        std::tie(result.m_nMiss, result.m_nBad, result.m_nCool, result.m_nGreat, result.m_nPerfect) =
            std::tuple_cat(dancer.m_counts);
        result.m_nMaxCombo = dancer.m_maxCombo;
        Reward(round, dancer, result);
    });
    if (round.m_target) {
        GameMsg_S2C_DancingTargetResult outcome;
        // One rider ahead of the boss is enough for the room's outcome, even though each rider
        // wins or loses alone.
        outcome.m_bOverTarget =
            std::ranges::any_of(round.m_dancers, [&](const RoundDancer& dancer) { return round.HasWon(dancer); });
        room.Send(outcome);
    }
    for (const auto& hook : m_onResults) // The round is over, whatever fails now.
        Loop::Guarded("what follows a round", [&] { hook(room, end.m_listResult); });
    room.Send(end);
    BackToWaiting(room);
}

/* static */ bool DanceRounds::PayForDrop(Player& player, bool DropSettings::*kind)
{
    // Both the wish and the energy are checked before anything is taken, so a refused drop costs
    // nothing.
    const bool isPaid = player.State<DropSettings>().*kind && player.Count(eConsumeItemType::Apt) > 0;
    if (isPaid)
        player.Pay(eConsumeItemType::Apt, 1);
    return isPaid;
}

// Residents get a grade for the results, but return before anything is paid or counted.
void DanceRounds::Reward(const DanceRound& round, const RoundDancer& dancer, DancingResult& result)
{
    const GradeRule& rule = RuleOfScore(dancer.m_score, round.m_plan.m_bestScore);
    result.m_nGrade = static_cast<u8>(rule.m_grade);
    Player& player = *dancer.m_player;
    if (player.IsResident())
        return;

    // An empty rule pays zero of everything and so costs no energy for stars either, while the
    // grade set above stays.
    const GradeRule pay = round.m_paysGains ? rule : GradeRule();
    u32 moreExp = 0, morePt = 0; // Per cent, by the highest VIP level among those who dance with her.
    // The highest gain counts, not the sum, and the dancer's own VIP level adds nothing for
    // herself.
    for (const RoundDancer& other : round.m_dancers)
        if (const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(other.m_player->Info().m_nVipLev);
            vip && &other != &dancer) {
            moreExp = std::max(moreExp, vip->f_EXPGain);
            morePt = std::max(morePt, vip->f_PtGain);
        }
    // Rounds the extra up: 50 with 15 percent more gives 50 + 8 = 58. Zero stays zero.
    const auto raised = [](u32 amount, u32 more) { return amount + (amount * more + 99) / 100; };

    const Config_t_system_config& tuning = Table<Config_t_system_config>();
    // A song of level 1 pays 100 percent and one of level 3 pays 150, so an S brings 200 or 300
    // gold before the cap.
    const u32 percent = 75 + 25u * round.m_dance.m_nMusicLevel;
    DailyDanceGains& today = player.State<DailyDanceGains>();
    const u32 gold = AddCapped(today.m_gold, pay.m_gold * percent / 100, TuningNumber(tuning, SystemSetting::kDailyGold));
    // The payment is tried last, so a grade without stars never costs energy.
    const u32 stars = pay.m_stars > 0 && PayForDrop(player, &DropSettings::m_stars) ? pay.m_stars : 0;
    // The VIP gain is added before the cap and cannot lift a player above it. The points below are
    // neither capped nor scaled by the song's level.
    const u32 exp =
        AddCapped(today.m_exp, raised(pay.m_exp * percent / 100, moreExp), TuningNumber(tuning, SystemSetting::kDailyExp));
    const u32 pt = raised(pay.m_pt, morePt);
    today.m_pt += pt;
    for (const auto& [type, count] : {std::pair(eConsumeItemType::Gold, gold), std::pair(eConsumeItemType::Exp, exp),
             std::pair(eConsumeItemType::Pt, pt), std::pair(eConsumeItemType::GoldStar, stars)})
        if (count > 0)
            player.Give(type, count);

    result.m_nGold = static_cast<i32>(gold);
    result.m_nExp = exp;
    result.m_nPt = static_cast<i32>(pt);
    // The daily sums already include this round, since they were raised above.
    result.m_nDailyGold = today.m_gold;
    result.m_nDailyExp = today.m_exp;
    result.m_nDailyPt = today.m_pt;
    result.m_nDailyIntimacy = static_cast<u16>(today.m_intimacy);
    if (stars > 0) {
        GameMsg_S2C_DancingReward drop;
        drop.m_listItems.push_back({Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::GoldStar), stars});
        player.Send(drop);
    }
}

} // namespace World
