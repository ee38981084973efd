#include "world/areas/dance/round/SongPlan.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/lanes/LanePoints.h"
#include "client/dance/track/TrackPoints.h"
#include "client/protocol/room/RoomRoundMessages.h"

namespace World {

namespace {

namespace Charts = Dance::MusicTool;

/// The settings of a mode's ratios, from Perfect to Bad, and of its love in the same order.
struct ModeSettings {
    eDanceGameMode m_mode;
    u32 m_ratios, m_special, m_combos, m_love, m_loveCombo;
};
constexpr ModeSettings kModeSettings[] = {
    {eDanceGameMode::Bubble, 5, 0, 9, 140, 138},
    {eDanceGameMode::Audition, 28, 33, 32, 151, 0},
    {eDanceGameMode::Dynamic, 48, 52, 102, 156, 0},
    {eDanceGameMode::Track, 109, 0, 113, 146, 144},
    {eDanceGameMode::BurstAu, 178, 183, 182, 187, 0},
    {eDanceGameMode::VOS, 199, 0, 203, 211, 209},
    {eDanceGameMode::Ride, 109, 0, 113, 146, 144},
};

std::string_view TuningText(const Config_t_system_config& tuning, u32 id)
{
    const Row<Item_t_system_config> row = tuning.GetConfig(id);
    return row ? row->f_value : "";
}

} // namespace

u32 TuningNumber(const Config_t_system_config& tuning, u32 id) { return ParseOrZero<u32>(TuningText(tuning, id)); }

SongPlan::SongPlan(
    const Sheets& sheets, const DanceInfo& dance, bool isDeath, bool isForCouples, const Config_t_system_config& tuning)
    : m_seconds(sheets.m_song->Duration), m_chart(sheets.m_song)
{
    const auto* found = std::ranges::find(kModeSettings, static_cast<eDanceGameMode>(dance.m_nMusicMode), &ModeSettings::m_mode);
    const ModeSettings& settings = found != std::end(kModeSettings) ? *found : kModeSettings[0];
    const auto number = [&](u32 id) { return TuningNumber(tuning, id); };
    const bool hasArrows = settings.m_special != 0;
    m_rules = {hasArrows ? Dance::ComboRule::Arrows : Dance::ComboRule::Notes, number(settings.m_ratios),
        number(settings.m_ratios + 1), number(settings.m_ratios + 2), number(settings.m_ratios + 3), number(settings.m_special)};
    for (const std::string_view entry : Split(TuningText(tuning, settings.m_combos), "|", Empty::Drop))
        if (const std::vector<std::string_view> pair = Split(entry, ","); pair.size() == 2)
            m_rules.m_combos.push_back({ParseOrZero<u32>(pair[0]), ParseOrZero<u32>(pair[1])});
    m_love = {0, number(settings.m_love + 3), number(settings.m_love + 2), number(settings.m_love + 1), number(settings.m_love)};
    m_loveCombo = number(settings.m_loveCombo);

    if (hasArrows)
        PlanArrows(*m_chart, dance, isDeath, tuning);
    else if (settings.m_mode == eDanceGameMode::Ride)
        PlanRace(*m_chart, dance, tuning);
    else if (settings.m_mode == eDanceGameMode::Track)
        PlanTrack(sheets, dance, isForCouples, tuning);
    else if (settings.m_mode == eDanceGameMode::VOS)
        PlanLanes(sheets, dance, tuning);
    else
        PlanBubbles(*m_chart, dance, isForCouples, tuning);
    m_bestScore = PerfectScore();
}

void SongPlan::PlanArrows(
    const Charts::MusicData& chart, const DanceInfo& dance, bool isDeath, const Config_t_system_config& tuning)
{
    const auto mode = static_cast<eDanceGameMode>(dance.m_nMusicMode);
    const bool isDynamic = mode == eDanceGameMode::Dynamic, isBurst = mode == eDanceGameMode::BurstAu;
    const float beat = chart.BeatSeconds(), first = static_cast<float>(chart.AuFirstBeatTime) / 1000;
    const float begin = first >= 4 * beat ? first : 5 * beat + (isDynamic ? std::fmod(first, beat) : 0);
    const float span = static_cast<float>(chart.LastBeatTime) / 1000 - (isDynamic ? begin : first);
    const std::vector<Charts::ArrowRound> table = isDynamic ? Charts::DynamicRounds(dance.m_nMusicLevel, isDeath)
                                                  : isBurst ? Charts::BurstAuRounds(dance.m_nMusicLevel)
                                                            : Charts::AuditionRounds(dance.m_nMusicLevel, isDeath);
    for (const Charts::PlacedRound& group : Charts::PlaceRounds(table, beat, span)) {
        Step& step =
            m_steps.emplace_back(Step{begin + group.offset + (isDynamic ? 7 : 3) * beat, 0, group.level, group.isSpecial});
        if (isDynamic) {
            step.m_keys *= group.isSpecial ? 2 : 1;
            step.m_points = step.m_keys * TuningNumber(tuning, 45);
        } else if (isBurst) {
            const u32 doubles = group.isSpecial,
                      reverses = group.reverseKey ? std::min<u32>(dance.m_nReverseKey, group.level - doubles) : 0;
            step.m_points = (group.level - doubles - reverses) * tuning.BurstAuNormalScore() +
                            reverses * tuning.BurstAuReverseScore() + doubles * tuning.BurstAuDoubleScore();
        } else {
            step.m_points = tuning.AuLevelScoreBasic().at(group.level - 1u);
        }
    }
}

void SongPlan::PlanTrack(const Sheets& sheets, const DanceInfo& dance, bool isForCouples, const Config_t_system_config& tuning)
{
    m_isTrack = true;
    m_rules.m_special = tuning.TrackCritNoteRatio();
    m_bonusPerHit = tuning.TrackCritNoteScore();
    m_bonusRatio = tuning.TrackCritRoundRatio();
    const auto isCritical = [&](const TrackNote& note) {
        return !isForCouples && sheets.m_track &&
               std::ranges::any_of(sheets.m_track->Links(dance.m_nMusicLevel), [&](const Charts::TrackRoundLink& link) {
                   return link.RoundType == eNoteType::Critical && link.IsInLink(note.Beat, note.NoteIndex);
               });
    };
    for (const TrackNote& note : m_chart->TrackNotes(dance.m_nMusicLevel)) {
        const i32 keys = note.IsLong() ? note.Duration / TrackNote::LongCalculateInterval + 2 : 1;
        m_steps.push_back({m_chart->TimeOf(note.Beat, note.NoteIndex), Charts::TrackPointsOf(note, tuning), static_cast<u8>(keys),
            isCritical(note)});
    }
    MarkRunEnds();
}

void SongPlan::PlanLanes(const Sheets& sheets, const DanceInfo& dance, const Config_t_system_config& tuning)
{
    m_rules.m_special = tuning.VOSCritNoteRatio();
    m_bonusPerHit = tuning.VOSCritNoteScore();
    m_bonusRatio = tuning.VOSCritRoundRatio();
    if (!sheets.m_lanes)
        return;
    for (const Charts::VOSNote& note : sheets.m_lanes->GetScoreNotes(dance.m_nMusicLevel))
        if (Charts::IsScored(note))
            m_steps.push_back({m_chart->TimeOf(note.Beat, note.Note), Charts::LanePointsOf(note, tuning), 1,
                note.NoteType == eNoteType::Critical});
    MarkRunEnds();
}

void SongPlan::MarkRunEnds()
{
    for (std::size_t index = 0; index < m_steps.size(); ++index)
        m_steps[index].m_endsRun = m_steps[index].m_isSpecial && (index + 1 == m_steps.size() || !m_steps[index + 1].m_isSpecial);
}

void SongPlan::PlanRace(const Charts::MusicData& chart, const DanceInfo& dance, const Config_t_system_config& tuning)
{
    m_isRace = true;
    for (const TrackNote& note : chart.TrackNotes(dance.m_nMusicLevel))
        m_steps.push_back({chart.TimeOf(note.Beat, note.NoteIndex + note.Duration), Charts::TrackPointsOf(note, tuning)});
}

void SongPlan::PlanBubbles(
    const Charts::MusicData& chart, const DanceInfo& dance, bool isForCouples, const Config_t_system_config& tuning)
{
    m_rules.m_special = tuning.BubbleCritNoteRatio();
    m_bonusPerHit = tuning.BubbleCritNoteScore();
    m_bonusRatio = tuning.BubbleCritRoundRatio();
    const std::vector<Charts::BubbleNote>& notes = chart.BubbleNotes(dance.m_nMusicLevel);
    const auto isCritical = [&](std::size_t node) {
        return !isForCouples && node < notes.size() && notes[node].Type == eNoteType::Critical;
    };
    for (std::size_t node = 0; node < notes.size(); ++node) {
        const Charts::BubbleNote& note = notes[node];
        if (note.Type == eNoteType::Rest || note.Type == eNoteType::Showtime)
            continue;
        const bool isHeld = note.Channel == eNoteChannel::Long;
        const u32 points = isHeld                                 ? tuning.LongNotePoint()
                           : note.Channel == eNoteChannel::Slide  ? tuning.SlideNotePoint()
                           : note.Channel == eNoteChannel::Double ? tuning.DoubleNotePoint()
                                                                  : tuning.SingleNotePoint();
        const Step step{chart.TimeOf(note.Beat, note.NoteIndex), points, 1, isCritical(node), false, false, node};
        if (isHeld)
            m_steps.emplace_back(step).m_isPress = true;
        m_steps.emplace_back(step).m_endsRun = isCritical(node) && !isCritical(node + 1);
    }
}

i32 SongPlan::ScoreOf(const Step& step, eNoteJudgeLevel level, u32 combo, Run& run) const
{
    if (m_isRace && combo > 0) // A race scores with the combo before the hit.
        --combo;
    if (step.m_isSpecial && m_rules.m_rule == Dance::ComboRule::Notes) {
        run.m_isBroken |= level == eNoteJudgeLevel::Miss;
        run.m_hits += run.m_isBroken ? 0 : ComboOf(step.m_keys);
    }
    return m_rules.Of(u64{step.m_points} * ComboOf(step.m_keys), level, combo, step.m_isSpecial && !run.m_isBroken);
}

i32 SongPlan::TakeBonus(const Step& step, Run& run) const
{
    return step.m_endsRun ? Dance::CritBonus(std::exchange(run, {}).m_hits, m_bonusPerHit, m_bonusRatio) : 0;
}

i32 SongPlan::PerfectScore() const
{
    i32 score = 0;
    Run run;
    for (u32 combo = 0; const Step& step : m_steps) {
        score += ScoreOf(step, eNoteJudgeLevel::Perfect, combo += ComboOf(step.m_keys), run);
        score += TakeBonus(step, run);
    }
    return score;
}

bool SongPlan::KeepsCombo(eNoteJudgeLevel level) const
{
    return m_rules.m_rule == Dance::ComboRule::Arrows ? level == eNoteJudgeLevel::Perfect : level != eNoteJudgeLevel::Miss;
}

bool SongPlan::IsLetGo(const RankMark& mark) const
{
    return m_isTrack && TrackNote{.Channel = static_cast<eTrackChannelType>(mark.m_nNodeType)}.IsLong() && !mark.isShowTime;
}

u32 SongPlan::LoveOf(eNoteJudgeLevel level, u8 keys, u32 combo) const
{
    const u32 love = m_love.at(static_cast<std::size_t>(level));
    return m_rules.m_rule == Dance::ComboRule::Arrows ? love * keys / 100 : combo > m_loveCombo ? love : 0;
}

} // namespace World
