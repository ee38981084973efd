/*
 * Turns the notes or arrow groups of a chart into a ScoreSheet, a list of steps in rising node
 * order, and works out what they earn. The sheet functions set each step's time, points, hits and
 * flags for their mode. A StepTally then goes through the steps in order, carrying the combo and
 * the state of the current critical run from one to the next. BestScore feeds it Perfect hits,
 * while ScoreBoss feeds it the levels in the boss's script.
 */
#include "client/dance/charts/ScoreSheet.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/lanes/LanePoints.h"
#include "client/dance/track/TrackPoints.h"

namespace Dance::MusicTool {

// ---- What a dancer earns

i32 StepTally::Take(const ScoreRules& rules, const ScoreStep& step, eNoteJudgeLevel level)
{
    // Special arrow groups form no runs, so in the arrow modes they neither break one nor add to
    // its hits.
    const bool isNote = rules.m_rule != ComboRule::Arrows;
    if (!rules.KeepsCombo(level)) {
        // The combo is cleared before scoring, so the step that breaks it is scored with a combo
        // of 0.
        m_combo = 0;
        m_isBroken |= isNote && step.m_isSpecial;
        return rules.Of(step.m_points, level, m_combo, step.m_isSpecial);
    }
    i64 score = 0;
    // Each hit of a step raises the combo before it is scored. Three hits after a combo of 10 are
    // scored with 11, 12 and 13, or with 10, 11 and 12 under the Race rule.
    for (u32 left = rules.HitsOf(step.m_keys); left > 0; --left) {
        const u32 combo = ++m_combo - (rules.m_rule == ComboRule::Race);
        score += rules.Of(step.m_points, level, combo, step.m_isSpecial && !m_isBroken);
        m_runHits += isNote && step.m_isSpecial && !m_isBroken;
    }
    return static_cast<i32>(score);
}

// Call this after Take for the same step, or the run's last hits are left out of the bonus. Hits
// made before a break still count, but later ones do not: if the third of five single-hit steps
// breaks the run, the bonus is for two hits. The end of the run clears the break.
i32 StepTally::TakeBonus(const ScoreRules& rules, const ScoreStep& step)
{
    if (!step.m_endsRun)
        return 0;
    m_isBroken = false;
    return rules.RunBonus(std::exchange(m_runHits, 0));
}

const ScoreStep& ScoreSheet::StepOf(i32 node) const
{
    // The search needs the steps sorted by node. A long bubble has two steps with one node, and
    // this finds the first, its press.
    const auto found = std::ranges::lower_bound(m_steps, node, {}, &ScoreStep::m_node);
    if (found == m_steps.end() || found->m_node != node)
        throw std::out_of_range(Format("the song asks for nothing at its node {0}", node));
    return *found;
}

i32 ScoreSheet::BestScore() const
{
    i64 score = 0;
    StepTally tally;
    // A long bubble is taken twice here, once for its press and once for its release.
    for (const ScoreStep& step : m_steps) {
        score += tally.Take(m_rules, step, eNoteJudgeLevel::Perfect);
        score += tally.TakeBonus(m_rules, step);
    }
    return static_cast<i32>(score);
}

u32 ScoreSheet::BestCombo() const
{
    u32 combo = 0;
    for (const ScoreStep& step : m_steps)
        combo += m_rules.HitsOf(step.m_keys);
    return combo;
}

void ScoreSheet::ScoreBoss(std::vector<BossNode>& script, i32 ratio) const
{
    // The steps rise by node, so the last one gives the size needed. A longer script is never cut.
    if (!m_steps.empty())
        script.resize(std::max(script.size(), static_cast<std::size_t>(m_steps.back().m_node) + 1));
    StepTally tally;
    i64 total = 0;
    for (auto step = m_steps.begin(); BossNode & node : script) {
        const i32 index = static_cast<i32>(&node - script.data());
        // Script and steps both rise by node, so one pass matches them. Presses are skipped, so a
        // long bubble scores for the boss once, at its release.
        while (step != m_steps.end() && (step->m_isPress || step->m_isRest || step->m_node < index))
            ++step;
        if (step != m_steps.end() && step->m_node == index) {
            // The sheet is const and shared by its users' calls, so the points are changed in a
            // copy.
            ScoreStep asked = *step;
            if (m_rules.m_keyPoints > 0) // The script tells how many arrows the boss hits.
                asked.m_points = u64{m_rules.m_keyPoints} * node.nodeLevel;
            i32 earned = tally.Take(m_rules, asked, node.judgeLevel);
            // The frenzy factor applies to the hits but not to the run bonus, which is added
            // afterwards; the ratio scales both.
            if (node.skillType == eBossSkillType::KuangBao && node.config)
                earned = ScaleScore(earned, node.config->f_FrenzyCoefficient);
            node.specialScore = tally.TakeBonus(m_rules, asked);
            node.nodeScore = ScaleScore(static_cast<i32>(i64{earned} + node.specialScore), ratio);
        }
        // This is the running total up to and including this node. A node without a step adds the
        // nodeScore it already had.
        node.totalScore = static_cast<i32>(total += node.nodeScore);
    }
}

// ---- The sheets

u64 BurstPointsOf(u64 common, u64 reversed, u64 doubled)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    return common * tuning.BurstAuNormalScore() + reversed * tuning.BurstAuReverseScore() + doubled * tuning.BurstAuDoubleScore();
}

namespace {

u32 BubblePointsOf(const BubbleNote& note)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    switch (note.Channel) {
    case eNoteChannel::Slide: return tuning.SlideNotePoint();
    case eNoteChannel::Long: return tuning.LongNotePoint();
    case eNoteChannel::Double: return tuning.DoubleNotePoint();
    default: return tuning.SingleNotePoint();
    }
}

/// In these modes a run ends before the next note that is not critical.
void MarkRunEnds(std::vector<ScoreStep>& steps)
{
    // With critical steps at places 1, 2 and 4 of five, runs end at 2 and 4. A run still open at
    // the last step ends there.
    for (std::size_t index = 0; index < steps.size(); ++index)
        steps[index].m_endsRun = steps[index].m_isSpecial && (index + 1 == steps.size() || !steps[index + 1].m_isSpecial);
}

u64 ArrowPointsOf(eDanceGameMode mode, const PlacedRound& group, i32 reverseKeys)
{
    if (mode == eDanceGameMode::BurstAu) {
        // A special group has one doubled key. A level of 8 with two reversed keys leaves 8 - 1 -
        // 2 = 5 common ones. The subtraction is unsigned, so the level must cover both.
        const u64 doubled = group.isSpecial, reversed = static_cast<u64>(ReverseKeysOf(group, reverseKeys));
        return BurstPointsOf(group.level - doubled - reversed, reversed, doubled);
    }
    const std::vector<u32>& ofLevels = Config_t_system_config::Singleton().AuLevelScoreBasic();
    if (group.level >= 1 && group.level <= ofLevels.size())
        return ofLevels[group.level - 1u];
    Log::Warning("Setting 27 has no base score for level {0}; such groups score 0", i32{group.level});
    return 0;
}

} // namespace

ScoreSheet BubbleSheet(const MusicData& chart, i32 difficulty, bool isForCouples)
{
    ScoreSheet sheet(eDanceGameMode::Bubble);
    const std::vector<BubbleNote>& notes = chart.BubbleNotes(difficulty);
    // The bounds check lets the code below ask about the note after the last one.
    const auto isCritical = [&](i32 node) {
        return !isForCouples && node < std::ssize(notes) && notes[static_cast<std::size_t>(node)].Type == eNoteType::Critical;
    };
    for (i32 node = -1; const BubbleNote& note : notes) {
        // Rests are counted before they are skipped, so a node remains the note's place in the
        // chart's list.
        ++node;
        if (note.Type == eNoteType::Rest || note.Type == eNoteType::Showtime)
            continue;
        const ScoreStep step{.m_node = node,
            .m_time = chart.TimeOf(note.Beat, note.NoteIndex),
            .m_points = BubblePointsOf(note),
            .m_isSpecial = isCritical(node)};
        if (note.Channel == eNoteChannel::Long)
            sheet.m_steps.emplace_back(step).m_isPress = true;
        // The next note is looked up in the chart, not among the steps, so a rest between two
        // critical notes ends the run. Only the release of a long note can carry the end.
        sheet.m_steps.emplace_back(step).m_endsRun = isCritical(node) && !isCritical(node + 1);
    }
    return sheet;
}

// The rounds number the notes. One on the border of two rounds has two numbers, and is played under the later one.
ScoreSheet TrackSheet(const MusicData& chart, const TrackDanceEditorData& lines, i32 difficulty, bool isForCouples)
{
    ScoreSheet sheet(eDanceGameMode::Track);
    std::vector<const TrackNote*> notes;
    for (const TrackRound& round : lines.Rounds(difficulty))
        for (const TrackNote& note : chart.TrackNotes(difficulty))
            if (round.Holds(note))
                notes.push_back(&note);
    for (auto next = notes.begin(); next != notes.end();) {
        const i32 node = static_cast<i32>(next - notes.begin());
        const TrackNote& note = **next++;
        // Pointers tell whether it is the same note. If two rounds hold A, B and B, C, the list is
        // A, B, B, C and the steps get nodes 0, 2 and 3; node 1 stays empty.
        if (std::find(next, notes.end(), &note) != notes.end())
            continue;
        const eNoteType type = lines.TypeOf(note, difficulty, isForCouples);
        sheet.m_steps.push_back({.m_node = node,
            .m_time = chart.TimeOf(note.Beat, note.NoteIndex),
            .m_points = TrackPointsOf(note),
            .m_keys = static_cast<u8>(note.AllSteps()),
            .m_isSpecial = type == eNoteType::Critical,
            .m_isRest = type == eNoteType::Rest || type == eNoteType::Showtime});
    }
    // This looks at each step's successor, so it has to wait until all are in. Track rests have
    // steps too, and so end a run.
    MarkRunEnds(sheet.m_steps);
    return sheet;
}

ScoreSheet LaneSheet(const MusicData& chart, std::span<const VOSNote> notes)
{
    ScoreSheet sheet(eDanceGameMode::VOS);
    for (i32 node = -1; const VOSNote& note : notes) {
        ++node;
        const bool isCritical = note.NoteType == eNoteType::Critical;
        // A scored note of another type keeps its step with 0 points, and so still separates
        // critical runs.
        if (IsScored(note))
            sheet.m_steps.push_back({.m_node = node,
                .m_time = chart.TimeOf(note.Beat, note.Note),
                .m_points = isCritical || note.NoteType == eNoteType::Normal ? LanePointsOf(note) : 0,
                .m_isSpecial = isCritical});
    }
    MarkRunEnds(sheet.m_steps);
    return sheet;
}

ScoreSheet ArrowSheet(eDanceGameMode mode, const MusicData& chart, i32 difficulty, bool isDeath, i32 reverseKeys)
{
    ScoreSheet sheet(mode);
    // At 120 BPM a beat is 0.5 seconds, so a dynamic group is judged 3.5 seconds after its start
    // and any other 1.5 seconds after.
    const bool isDynamic = mode == eDanceGameMode::Dynamic;
    // A row is judged on the fourth beat after it appears. The four beats of a dynamic group follow its count-in.
    const float judged = isDynamic ? DynamicStart(chart) + 7 * chart.BeatSeconds() : ArrowStart(chart) + 3 * chart.BeatSeconds();
    for (const PlacedRound& group : GroupsOf(mode, chart, difficulty, isDeath)) {
        ScoreStep& step = sheet.m_steps.emplace_back(ScoreStep{.m_node = static_cast<i32>(sheet.m_steps.size()),
            .m_time = judged + group.offset,
            .m_keys = group.level,
            .m_isSpecial = group.isSpecial});
        // The keys are doubled before the points are worked out, so a special dynamic group of
        // level 5 is paid for 10 keys.
        if (isDynamic && group.isSpecial)
            step.m_keys *= 2;
        step.m_points = isDynamic ? u64{sheet.m_rules.m_keyPoints} * step.m_keys : ArrowPointsOf(mode, group, reverseKeys);
    }
    return sheet;
}

} // namespace Dance::MusicTool
