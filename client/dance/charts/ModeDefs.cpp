/*
 * Computes the total that a flawless play of a chart earns in each mode, and builds the group
 * lists that the arrow modes are scored from. Bubble, track and lane charts go note by note
 * through a NoteTally, which carries the combo and the current critical run. Arrow modes first lay
 * out their groups with the Get functions, then ArrowTotal scores each group as one step of the
 * combo. The lane mode's screen measures are also kept here, in one shared object.
 */
#include "client/dance/charts/ModeDefs.h"

#include "client/config/TableText.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/ComboRatio.h"
#include "client/dance/charts/DanceConfigData.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/VOSMusicData.h"
#include "client/dance/round/Score.h"
#include "client/settings/ClientSetting.h"

namespace Dance::MusicTool {

namespace {

// The text "10,110|30,120" becomes the entries {10, 110} and {30, 120}. Nothing is sorted here, so
// the text itself has to list the combos in ascending order.
std::vector<ComboRatio> ParseCombos(std::string_view text)
{
    return ReadGroups(text, [](FieldReader& fields) {
        std::string_view combo, ratio;
        fields.NextText(combo);
        fields.NextText(ratio);
        return ComboRatio{ParseStrict<u32>(combo), ParseStrict<u32>(ratio)};
    });
}

/// The best score needs the ratio of Perfect alone.
ScoreRules RulesOf(ComboRule rule, std::string_view combos, u32 perfectRatio, u32 specialRatio)
{
    return {.m_rule = rule, .m_perfect = perfectRatio, .m_special = specialRatio, .m_combos = ParseCombos(combos)};
}

/// Adds up the hits of a bubble, track or lane chart.
struct NoteTally {
    // Notes must be fed in chart order, because both the combo and the critical runs depend on it.
    ScoreRules m_rules;
    u32 m_critNotePoint, m_critRoundRatio;
    u32 m_total = 0, m_combo = 0, m_runHits = 0;

    void Hit(u32 points, bool isCritical)
    {
        // The combo is raised before it is used, so the first hit is scored with combo 1.
        m_total += static_cast<u32>(m_rules.Of(points, eNoteJudgeLevel::Perfect, ++m_combo, isCritical));
        m_runHits += isCritical;
    }
    // Taking the hit count also resets it, so that a run's hits cannot count towards the next
    // run's bonus.
    void EndRun() { m_total += static_cast<u32>(CritBonus(std::exchange(m_runHits, 0), m_critNotePoint, m_critRoundRatio)); }
    // In couple scoring a critical note counts as an ordinary one, so no run ever builds up. Rest
    // and show-time notes add neither points nor combo, yet they still end a run.
    void Note(eNoteType type, u32 points, i32 hits, bool isCouple)
    {
        const bool isCritical = type == eNoteType::Critical && !isCouple;
        if (!isCritical)
            EndRun();
        if (type != eNoteType::Rest && type != eNoteType::Showtime)
            for (i32 hit = 0; hit < hits; ++hit)
                Hit(points, isCritical);
    }
    i32 Finish()
    {
        // A chart may end in the middle of a critical run, whose bonus is still due.
        EndRun();
        return static_cast<i32>(m_total);
    }
};

/// The points are listed in the order of the channels, from Single on. Any other channel scores as Single.
u32 PointsOf(auto channel, std::initializer_list<u32> points)
{
    // Single has the value 1 and takes place 0. A channel of 0 wraps to a huge number, fails the
    // range check and so also takes the first entry. The list must not be empty.
    const std::size_t place = static_cast<std::size_t>(channel) - 1;
    return points.begin()[place < points.size() ? place : 0];
}

i32 BubbleTotal(std::span<const BubbleNote> notes, const DanceConfigData& config, bool isCouple)
{
    NoteTally tally{RulesOf(ComboRule::Notes, config.泡泡Combo系数, config.泡泡Perfect系数, config.泡泡爆气得分系数),
        config.泡泡爆气得分奖励, config.泡泡爆气成功得分系数};
    for (const BubbleNote& note : notes) {
        const u32 points =
            PointsOf(note.Channel, {config.泡泡单键基础分, config.泡泡双键基础分, config.泡泡长键基础分, config.泡泡滑键基础分});
        // A long bubble counts as two hits, each with the full points and its own step of the
        // combo.
        tally.Note(note.Type, points, note.Channel == eNoteChannel::Long ? 2 : 1, isCouple);
    }
    return tally.Finish();
}

i32 TrackTotal(std::span<const TrackNote> notes, const DanceConfigData& config, bool isCouple)
{
    NoteTally tally{RulesOf(ComboRule::Notes, config.TrackCombo系数, config.TrackPerfect系数, config.Track爆气得分系数),
        config.Track爆气得分奖励, config.Track爆气成功得分系数};
    for (const TrackNote& note : notes) {
        const u32 points = PointsOf(note.Channel, {config.Track单键基础分, config.Track双键基础分, config.Track长键基础分,
                                                      config.Track双长键基础分, config.Track滑键基础分});
        // A long note gives two hits and one more for each full interval in its duration, so one
        // shorter than the interval still gives two.
        tally.Note(note.NoteType, points, note.IsLong() ? note.Duration / TrackNote::LongCalculateInterval + 2 : 1, isCouple);
    }
    return tally.Finish();
}

struct GroupPoints {
    u64 m_points;
    bool m_isSpecial;
};

template <class Group>
i32 ArrowTotal(std::span<const Group> groups, const ScoreRules& rules, const auto& pointsOf)
{
    // Without this check an empty list would go on to be scored as if it were a valid setting. A
    // chart without groups passes and totals 0.
    if (rules.m_combos.empty() && !groups.empty())
        throw std::runtime_error("the combo list of an arrow mode is empty");
    u32 total = 0, combo = 0;
    for (const Group& group : groups) {
        const GroupPoints worth = pointsOf(group);
        // The combo grows by one for each group, however many arrows it has.
        total += static_cast<u32>(rules.Of(worth.m_points, eNoteJudgeLevel::Perfect, ++combo, worth.m_isSpecial));
    }
    return static_cast<i32>(total);
}

float SecondsOf(i32 milliseconds) { return static_cast<float>(milliseconds) / 1000; }

// Only the fields known from the table are set; the rest keep their defaults. The group appears
// one beat before it starts: with a start of 2.5 s, an offset of 4 s and beats of 0.5 s, that is 6
// s. The maximum keeps the time from going below 0.
ArrowGroup ExportGroup(const MusicData& chart, const PlacedRound& round)
{
    return {.levelState = static_cast<AuditionLevelState>(round.level),
        .beat = round.beat,
        .isShowTime = round.isSpecial,
        .displayTime = std::max(0.0f, ArrowStart(chart) + round.offset - chart.BeatSeconds())};
}

// A setting of 0.5 gives a distance of 200.
float LaneButtonDistance(float setting) { return setting * 100 + 150; }

struct LaneGeometry {
    float m_btnPosY = -200;
    float m_noteHight = 1000;
    float m_noteMoveZDistance = 2000;
    // The setting is read once, when the shared object is made. Later changes take effect only
    // through SetBtnDistance.
    float m_btnDistance = LaneButtonDistance(ClientSetting::Singleton().VOSBtnDistence());
};

} // namespace

i32 BubbleDef::CalculateTotalScore(std::span<const BubbleNote> notes, const DanceConfigData& danceConfig)
{
    return BubbleTotal(notes, danceConfig, false);
}
i32 BubbleDef::CalculateCoupleScore(std::span<const BubbleNote> notes, const DanceConfigData& danceConfig)
{
    return BubbleTotal(notes, danceConfig, true);
}
i32 TrackDef::CalculateTotalScore(std::span<const TrackNote> notes, const DanceConfigData& danceConfig)
{
    return TrackTotal(notes, danceConfig, false);
}
i32 TrackDef::CalculateCoupleScore(std::span<const TrackNote> notes, const DanceConfigData& danceConfig)
{
    return TrackTotal(notes, danceConfig, true);
}

i32 VOSDef::CalculateTotalScore(std::span<const VOSNote> notes, const DanceConfigData& config)
{
    NoteTally tally{RulesOf(ComboRule::Notes, config.劲乐模式Combo系数, config.劲乐模式Prefect系数, config.劲乐模式爆气得分系数),
        config.劲乐模式爆气得分奖励, config.劲乐模式爆气成功得分系数};
    bool wasCritical = false;
    for (const VOSNote& note : notes) {
        // Only the head of a double pair earns the double points; its partner scores as a single
        // key.
        const bool isDouble = note.Type == eVOSNoteType::单键 && note.doubleNoteType == eVOSDoubleType::Head;
        const u32 points = note.Type == eVOSNoteType::滑键   ? config.劲乐模式滑键基础分
                           : note.Type == eVOSNoteType::长键 ? config.劲乐模式长键基础分
                           : isDouble                        ? config.劲乐模式双键基础分
                                                             : config.劲乐模式单键基础分;
        const bool isNormal = note.NoteType == eNoteType::Normal, isCritical = note.NoteType == eNoteType::Critical;
        // The exchange reads the flag of the previous note and stores this one's in a single step.
        // A run is thus closed by a normal note that directly follows a critical one, before that
        // note is scored.
        if (std::exchange(wasCritical, isCritical) && isNormal)
            tally.EndRun();
        // Notes that are neither normal nor critical bring 0 points, but they still raise the
        // combo for the notes after them.
        tally.Hit(isNormal || isCritical ? points : 0, isCritical);
    }
    return wasCritical ? tally.Finish() : static_cast<i32>(tally.m_total);
}

float VOSDef::BtnPosY() { return Single<LaneGeometry>().m_btnPosY; }
void VOSDef::SetBtnPosY(float value) { Single<LaneGeometry>().m_btnPosY = value; }
float VOSDef::NoteHight() { return Single<LaneGeometry>().m_noteHight; }
void VOSDef::SetNoteHight(float value) { Single<LaneGeometry>().m_noteHight = value; }
float VOSDef::NoteMoveZDistance() { return Single<LaneGeometry>().m_noteMoveZDistance; }
void VOSDef::SetNoteMoveZDistance(float value) { Single<LaneGeometry>().m_noteMoveZDistance = value; }
float VOSDef::BtnDistance() { return Single<LaneGeometry>().m_btnDistance; }
// This takes the raw setting, not a distance, so passing the result of BtnDistance back in would
// convert it twice.
void VOSDef::SetBtnDistance(float setting) { Single<LaneGeometry>().m_btnDistance = LaneButtonDistance(setting); }

// The groups come without arrows: arrowsList stays empty, and the score below needs only the level
// and the show-time flag.
std::vector<AuditionGroup> AuditionDef::GetAuditionRoundData(const MusicData& chart, i32 difficulty, bool isDeath)
{
    const float span = SecondsOf(chart.LastBeatTime - chart.AuFirstBeatTime);
    std::vector<AuditionGroup> groups;
    for (const PlacedRound& round : PlaceRounds(AuditionRounds(difficulty, isDeath), chart.BeatSeconds(), span))
        groups.push_back({ExportGroup(chart, round)});
    return groups;
}

i32 AuditionDef::CalculateTotalScore(std::span<const AuditionGroup> groups, const DanceConfigData& config)
{
    const std::vector<u32> baseScore = ReadNumbers<u32>(config.Au_Level基础分, "|", &ParseStrict<u32>);
    const ScoreRules rules = RulesOf(ComboRule::Arrows, config.Au_连P系数, config.Au_Perfect系数, config.Au_ShowTime系数);
    return ArrowTotal(groups, rules, [&](const AuditionGroup& group) {
        // Level 1 reads the first number, so "100|200" gives 200 for level 2. A level beyond the
        // list makes at() throw, and so does Wait, whose index wraps.
        return GroupPoints{baseScore.at(static_cast<std::size_t>(group.levelState) - 1), group.isShowTime};
    });
}

std::vector<BurstAuGroup> BurstAuDef::GetRoundData(const MusicData& chart, i32 difficulty, i32 reverseCount)
{
    // The span is counted from the start that ArrowStart returns, so a start that was moved back
    // leaves less room for groups.
    const float span = SecondsOf(chart.LastBeatTime) - ArrowStart(chart);
    std::vector<BurstAuGroup> groups;
    // The room's count is stored as it is, even if a group has fewer arrows; the scoring below
    // caps it.
    for (const PlacedRound& round : PlaceRounds(BurstAuRounds(difficulty), chart.BeatSeconds(), span))
        groups.push_back({ExportGroup(chart, round), static_cast<ReverseKeyType>(round.reverseKey ? reverseCount : 0)});
    return groups;
}

i32 BurstAuDef::CalculateTotalScore(std::span<const BurstAuGroup> groups, const DanceConfigData& config)
{
    const ScoreRules rules =
        RulesOf(ComboRule::Arrows, config.劲爆模式连P系数, config.劲爆模式Prefect系数, config.劲爆模式ShowTime系数);
    return ArrowTotal(groups, rules, [&](const BurstAuGroup& group) {
        // A show-time group has one double key, taken out first; the reversed keys are then
        // limited to what is left, so neither unsigned subtraction can wrap. At level 9 with six
        // reversed keys, that makes 1 double, 6 reversed and 2 normal keys.
        const u64 arrows = static_cast<u64>(group.levelState), doubles = std::min<u64>(group.isShowTime, arrows);
        const u64 reversed = std::min(static_cast<u64>(group.reverseKey), arrows - doubles);
        return GroupPoints{reversed * config.劲爆模式反键基础分 + doubles * config.劲爆模式双键基础分 +
                               (arrows - reversed - doubles) * config.劲爆模式普键基础分,
            group.isShowTime};
    });
}

std::vector<DynamicGroup> DynamicDef::GetDynamicRoundData(const MusicData& chart, i32 difficulty, bool isDeath)
{
    const float start = SecondsOf(chart.AuFirstBeatTime), span = SecondsOf(chart.LastBeatTime - chart.AuFirstBeatTime);
    std::vector<DynamicGroup> groups;
    // A special group counts its keys twice, so level 10 gives a total of 20. The size is read
    // before the group is added, which makes groupIndex start at 0. A group hides at the moment
    // the next placed one appears.
    for (const PlacedRound& round : PlaceRounds(DynamicRounds(difficulty, isDeath), chart.BeatSeconds(), span))
        groups.push_back({.totalKeyCount = round.level * (round.isSpecial ? 2 : 1),
            .groupType = static_cast<eDynamicKeyGroupType>(round.level),
            .isCrazy = round.isSpecial,
            .beat = round.beat,
            .groupIndex = static_cast<i32>(groups.size()),
            .displayTime = start + round.offset,
            .hideTime = start + round.offset + chart.BeatSeconds() * round.beat});
    return groups;
}

i32 DynamicDef::CalculateTotalScore(std::span<const DynamicGroup> groups, const DanceConfigData& config)
{
    const ScoreRules rules = RulesOf(ComboRule::Arrows, config.动感连P系数, config.动感Perfect系数, config.动感CrazyTime系数);
    return ArrowTotal(groups, rules, [&](const DynamicGroup& group) {
        // The count is widened first so that the product is formed in 64 bits. A crazy group gains
        // in two ways: its key count is already doubled, and the flag applies the crazy ratio as
        // well.
        return GroupPoints{static_cast<u64>(group.totalKeyCount) * config.动感note基础分, group.isCrazy};
    });
}

} // namespace Dance::MusicTool
