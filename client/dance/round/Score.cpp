/*
 * Builds the score and love rules of a dance mode from the system settings and applies them to
 * hits. Two constant tables tie each supported mode to members of the settings table, and the Of
 * functions read the values through them when the rules are made. A hit's score then joins its
 * judge ratio, its combo ratio and, for special hits, one more ratio.
 */
#include "client/dance/round/Score.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"

namespace Dance {

namespace {

using Tuning = Config_t_system_config;
using TuningNumber = const Tuning::Number<u32> Tuning::*;

// Names the settings of one mode by pointers to members, so the table holds no values. A null
// number is read as 0, and a null m_combos means that the combos come from the rows of the dynamic
// mode.
struct ScoreSettings {
    eDanceGameMode m_mode;
    ComboRule m_rule;
    TuningNumber m_perfect, m_great, m_cool, m_bad, m_special;
    const Tuning::ComboList Tuning::*m_combos;
    TuningNumber m_runPoints, m_runRatio; // Arrows have no critical runs.
};
// A mode must be listed here or ScoreRules::Of throws. Ride shares the settings of Track but has
// no special ratio, and pointers left out at the end of an entry are null.
constexpr ScoreSettings kScoreSettings[] = {
    {eDanceGameMode::Bubble, ComboRule::Notes, &Tuning::BubblePerfectRatio, &Tuning::BUbbleGreateRatio, &Tuning::BubbleCoolRatio,
        &Tuning::BubbleBadRatio, &Tuning::BubbleCritNoteRatio, &Tuning::BubbleComboRank, &Tuning::BubbleCritNoteScore,
        &Tuning::BubbleCritRoundRatio},
    {eDanceGameMode::Track, ComboRule::Notes, &Tuning::TrackPerfectRatio, &Tuning::TrackGreatRatio, &Tuning::TrackCoolRatio,
        &Tuning::TrackBadRatio, &Tuning::TrackCritNoteRatio, &Tuning::TrackComboRank, &Tuning::TrackCritNoteScore,
        &Tuning::TrackCritRoundRatio},
    {eDanceGameMode::Ride, ComboRule::Race, &Tuning::TrackPerfectRatio, &Tuning::TrackGreatRatio, &Tuning::TrackCoolRatio,
        &Tuning::TrackBadRatio, nullptr, &Tuning::TrackComboRank},
    {eDanceGameMode::VOS, ComboRule::Notes, &Tuning::VOSPerfectRatio, &Tuning::VOSGreateRatio, &Tuning::VOSCoolRatio,
        &Tuning::VOSBadRatio, &Tuning::VOSCritNoteRatio, &Tuning::VOSComboRank, &Tuning::VOSCritNoteScore,
        &Tuning::VOSCritRoundRatio},
    {eDanceGameMode::Audition, ComboRule::Arrows, &Tuning::AuPerfectRatio, &Tuning::AuCreateRatio, &Tuning::AuCoolRatio,
        &Tuning::AuBadRatio, &Tuning::AuShowTimeRatio, &Tuning::AuPerfectComboRank},
    {eDanceGameMode::BurstAu, ComboRule::Arrows, &Tuning::BurstAuPerfectRatio, &Tuning::BurstAuCreateRatio,
        &Tuning::BurstAuCoolRatio, &Tuning::BurstAuBadRatio, &Tuning::BurstAuShowTimeRatio, &Tuning::BurstAuPerfectComboRank},
    {eDanceGameMode::Dynamic, ComboRule::Arrows, &Tuning::DynPerfectRatio, &Tuning::DynCreateRatio, &Tuning::DynCoolRatio,
        &Tuning::DynBadRatio, &Tuning::DynCrazyScoreRatio, nullptr},
};

struct LoveSettings {
    eDanceGameMode m_mode;
    const Tuning::Level Tuning::*m_comboLevel; // The arrow modes have no love combo.
    const Tuning::PercentList Tuning::*m_thresholds;
    u32 m_perfectRow; // The rows of Great, Cool and Bad follow it.
};
// A mode that is not listed brings no love, which is not an error, unlike in the table above.
constexpr LoveSettings kLoveSettings[] = {
    {eDanceGameMode::Bubble, &Tuning::CoupleBubbleComboLvl, &Tuning::BubbleLoveTrough, SystemSetting::kBubbleLove},
    {eDanceGameMode::Track, &Tuning::CoupleTrackComboLvl, &Tuning::TrackLoveTrough, SystemSetting::kTrackLove},
    {eDanceGameMode::Audition, nullptr, &Tuning::AuditionLoveTrough, SystemSetting::kAuditionLove},
    {eDanceGameMode::Dynamic, nullptr, &Tuning::DynamicLoveTrough, SystemSetting::kDynamicLove},
    {eDanceGameMode::BurstAu, nullptr, &Tuning::BurstAuLoveTrough, SystemSetting::kBurstLove},
};

// A missing row gives an empty text after a warning, so its number is read as 0 and its combo list
// has no entries.
std::string_view DynamicSetting(u32 id)
{
    const Row<Item_t_system_config> row = Tuning::Singleton().GetConfig(id);
    if (!row)
        Log::Warning("Setting {0} of the dynamic mode is missing", id);
    return row ? row->f_value : "";
}

void ReadDynamicSettings(ScoreRules& rules)
{
    rules.m_keyPoints = ParseOrZero<u32>(DynamicSetting(SystemSetting::kDynamicKeyPoints));
    // A text such as "10,105|20,110" gives the entries {10, 105} and {20, 110}. An entry without
    // exactly two parts is dropped, and a part that is no number counts as 0.
    for (const std::string_view entry : Split(DynamicSetting(SystemSetting::kDynamicCombos), "|", Empty::Drop))
        if (const std::vector<std::string_view> pair = Split(entry, ","); pair.size() == 2)
            rules.m_combos.push_back({ParseOrZero<u32>(pair[0]), ParseOrZero<u32>(pair[1])});
}

} // namespace

/* static */ ScoreRules ScoreRules::Of(eDanceGameMode mode)
{
    const Tuning& tuning = Tuning::Singleton();
    const auto* settings = std::ranges::find(kScoreSettings, mode, &ScoreSettings::m_mode);
    if (settings == std::end(kScoreSettings))
        throw std::out_of_range(Format("the mode {0} has no score of its own", NameOf(mode)));
    const auto number = [&](TuningNumber setting) { return setting ? (tuning.*setting)() : 0; };
    // The values follow the order of the fields in ScoreRules, so moving a field there would
    // silently mix up the ratios.
    ScoreRules rules{settings->m_rule, number(settings->m_perfect), number(settings->m_great), number(settings->m_cool),
        number(settings->m_bad), number(settings->m_special)};
    rules.m_runPoints = number(settings->m_runPoints);
    rules.m_runRatio = number(settings->m_runRatio);
    if (settings->m_combos)
        rules.SetCombos((tuning.*settings->m_combos)());
    else
        ReadDynamicSettings(rules);
    return rules;
}

u32 ScoreRules::JudgeRatio(eNoteJudgeLevel level) const
{
    // A Miss falls to the default, so its ratio of 0 makes the whole score 0.
    switch (level) {
    case eNoteJudgeLevel::Perfect: return m_perfect;
    case eNoteJudgeLevel::Great: return m_great;
    case eNoteJudgeLevel::Cool: return m_cool;
    case eNoteJudgeLevel::Bad: return m_bad;
    default: return 0;
    }
}

u32 ScoreRules::GetComboRatio(u32 combo) const
{
    return m_rule == ComboRule::Arrows ? MusicTool::ArrowComboRatio(m_combos, combo) : MusicTool::NoteComboRatio(m_combos, combo);
}

i32 ScoreRules::ComboLevel(u32 combo) const
{
    // The entries must ascend by combo. With entries at 10, 20 and 50, a combo of 20 gives level
    // 1, 21 gives 2, and 51 finds no entry and gives 3.
    const auto reached = std::ranges::find_if(m_combos, [&](const MusicTool::ComboRatio& entry) { return entry.combo >= combo; });
    return static_cast<i32>(reached - m_combos.begin());
}

i32 ScoreRules::Of(u64 points, eNoteJudgeLevel level, u32 combo, bool isSpecial) const
{
    // With 200 points, a judge ratio of 100 and a combo ratio of 110 this gives 220, and a special
    // ratio of 150 raises it to 330.
    return Score(points, JudgeRatio(level), GetComboRatio(combo), isSpecial ? std::optional(m_special) : std::nullopt);
}

bool ScoreRules::KeepsCombo(eNoteJudgeLevel level) const
{
    // A race follows the rule of notes here.
    return m_rule == ComboRule::Arrows ? level == eNoteJudgeLevel::Perfect : level != eNoteJudgeLevel::Miss;
}

/* static */ LoveRules LoveRules::Of(eDanceGameMode mode)
{
    LoveRules rules;
    const auto* settings = std::ranges::find(kLoveSettings, mode, &LoveSettings::m_mode);
    if (settings == std::end(kLoveSettings))
        return rules;
    const Tuning& tuning = Tuning::Singleton();
    // At 0, LoveRules::OfNote counts all hits from the first combo on.
    rules.m_comboLevel = settings->m_comboLevel ? (tuning.*settings->m_comboLevel)() : 0;
    rules.m_thresholds = (tuning.*settings->m_thresholds)();
    // The id moves on even when a row is missing, so the later levels still read their own rows. A
    // missing row leaves that level's love at 0, as it is for a Miss.
    u32 id = settings->m_perfectRow;
    for (const eNoteJudgeLevel level :
        {eNoteJudgeLevel::Perfect, eNoteJudgeLevel::Great, eNoteJudgeLevel::Cool, eNoteJudgeLevel::Bad})
        if (const Row<Item_t_system_config> row = tuning.GetConfig(id++))
            rules.m_love.at(static_cast<std::size_t>(level)) = ParseOrZero<u32>(row->f_value);
    return rules;
}

} // namespace Dance
