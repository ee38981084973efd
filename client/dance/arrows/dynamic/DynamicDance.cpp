#include "client/dance/arrows/dynamic/DynamicDance.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/settings/ClientSetting.h"
#include "engine/base/Random.h"

namespace Dance {

namespace {

constexpr u32 kKeyPointsSetting = 45, kDynamicCombosSetting = 102;

std::string_view DynamicSetting(u32 id)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(id);
    if (!row)
        Log::Warning("Setting {0} of the dynamic mode is missing", id);
    return row ? row->f_value : "";
}

/// Adds four beats, whose numbers of arrows come in a random order.
void AddRandomBeats(DynamicGroup& group, const MusicTool::JudgeWindows& windows)
{
    std::array<i32, 4> counts = MusicTool::DynamicKeysPerBeat(group.groupType);
    std::ranges::shuffle(counts, Random::Source());
    for (const i32 count : counts) {
        DynamicOneBeatKeys& beat = group.beatKeys.emplace_back();
        beat.rangeList = windows;
        while (std::ssize(beat.arrows) < count)
            beat.arrows.push_back({static_cast<eDynamicArrowDir>(Random::Range(1, 5))});
    }
}

/// The thresholds run from Perfect downwards. An average below the first four is a Miss.
eNoteJudgeLevel LevelOfAverage(u32 average)
{
    const std::vector<u32>& thresholds = Config_t_system_config::Singleton().DynJudgeLevelRange();
    for (i32 index = 0; index < std::min<i64>(std::ssize(thresholds), 4); ++index)
        if (average >= thresholds[static_cast<std::size_t>(index)])
            return static_cast<eNoteJudgeLevel>(4 - index);
    return eNoteJudgeLevel::Miss;
}

} // namespace

struct DynamicDance : ModeDance {
    DynamicDance() : ModeDance(eDanceGameMode::Dynamic, New<DynamicPlay>()) {}
};
DANCE_ROUND(DynamicDance, Dynamic)

DynamicPlay::DynamicPlay() : ArrowsPlay(eDanceGameMode::Dynamic, UIFlag::ui_dance_dynamic) {}

void DynamicArrowsController::Init()
{
    float musicBeginTime = static_cast<float>(m_musicData.AuFirstBeatTime) / 1000;
    if (musicBeginTime < m_leadDisplayTime)
        musicBeginTime = std::fmod(musicBeginTime, m_oneBeatTime) + m_oneBeatTime + m_leadDisplayTime;
    const float offsetTime =
        std::max(static_cast<float>(ClientSetting::Singleton().BubbleOffsetTime()) * 0.001f, m_leadDisplayTime - musicBeginTime);
    m_displayTime = offsetTime + musicBeginTime - m_leadDisplayTime;
    ReadTuning();
    CreateGroupData(musicBeginTime, offsetTime);

    std::vector<u8> keyCounts;
    for (const DynamicGroup& group : m_totalGroup) {
        keyCounts.push_back(static_cast<u8>(group.GetKeyCount()));
        totalNoteScore += m_rules.Of(
            u64{m_noteBaseScore} * keyCounts.back(), eNoteJudgeLevel::Perfect, static_cast<u32>(keyCounts.size()), group.isCrazy);
    }
    if (m_starBossCtrl)
        InitBossScore();
    InitRound(keyCounts);
    Messenger::Broadcast(MessengerEventDef::DynShowUI);
    Messenger::AddListener(MessengerEventDef::DynOneGroupFinished, {this, &DynamicArrowsController::OnOneGroupFinish});
}

void DynamicArrowsController::ReadTuning()
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    m_rules = {ComboRule::Arrows, tuning.DynPerfectRatio(), tuning.DynCreateRatio(), tuning.DynCoolRatio(), tuning.DynBadRatio(),
        tuning.DynCrazyScoreRatio()};
    m_noteBaseScore = ParseOrZero<u32>(DynamicSetting(kKeyPointsSetting));
    for (const std::string_view entry : Split(DynamicSetting(kDynamicCombosSetting), "|", Empty::Drop))
        if (const std::vector<std::string_view> pair = Split(entry, ","); pair.size() == 2)
            m_rules.m_combos.push_back({ParseOrZero<u32>(pair[0]), ParseOrZero<u32>(pair[1])});
}

void DynamicArrowsController::CreateGroupData(float musicBeginTime, float offsetTime)
{
    const std::vector<MusicTool::ArrowRound> table = MusicTool::DynamicRounds(m_round.Difficulty(), m_isDeath);
    for (const MusicTool::PlacedRound& round : MusicTool::PlaceRounds(table, m_oneBeatTime, m_musicEndTime - musicBeginTime)) {
        DynamicGroup group{
            .groupType = static_cast<eDynamicKeyGroupType>(round.level), .isCrazy = round.isSpecial, .beat = round.beat};
        group.groupIndex = TotalComboCount();
        group.displayTime = round.offset + musicBeginTime + offsetTime;
        group.hideTime = group.displayTime + m_oneBeatTime * round.beat;
        const MusicTool::JudgeWindows windows = WindowsOf(group.groupIndex, Config_t_system_config::Singleton().DynJudgeRange(),
            &Item_t_star_sign_skill::KuShouJudgeRangeDynamic);
        AddRandomBeats(group, windows);
        if (group.isCrazy)
            AddRandomBeats(group, windows);
        m_totalGroup.push_back(std::move(group));
    }
}

void DynamicArrowsController::InitBossScore()
{
    const auto groupAt = [this](i32 index) -> const DynamicGroup& { return m_totalGroup.at(static_cast<std::size_t>(index)); };
    m_starBossCtrl->ScoreNodes(TotalComboCount(), m_round.DanceCount(), [&](i32 index, const BossNode& node, u32 streak) {
        return m_rules.Of(u64{m_noteBaseScore} * node.nodeLevel, node.judgeLevel, streak, groupAt(index).isCrazy);
    });
    m_starBossCtrl->TimeSkills(
        TotalComboCount(), [&](i32 index) { return std::pair(groupAt(index).displayTime, groupAt(index).hideTime); });
}

std::vector<float> DynamicArrowsController::ShowTimeAnimBeginTimes() const
{
    std::vector<float> times;
    for (const DynamicGroup& group : m_totalGroup)
        if (group.isCrazy)
            times.push_back(group.displayTime);
    return times;
}

const DynamicGroup* DynamicArrowsController::CurrGroup() const
{
    return m_current < m_totalGroup.size() ? &m_totalGroup[m_current] : nullptr;
}

void DynamicArrowsController::Update()
{
    ReadClock();
    if (CurrGroup()) {
        DynamicGroup& group = m_totalGroup[m_current];
        if (!group.isShow && m_sourceTime >= (m_isBegin ? group.displayTime : m_displayTime)) {
            group.isShow = std::exchange(m_isBegin, true); // The first group is announced twice, for its two count-ins.
            Messenger::Broadcast(MessengerEventDef::DynDisplayUI, group, m_oneBeatTime, m_isDeath);
        } else if (m_round.IsAudience() && group.isShow && m_sourceTime >= group.hideTime) {
            OnOneGroupFinish();
        }
    }
    IsEnd = HasMusicEnded();
    if (m_showtimeEndTime && (IsEnd || m_sourceTime > *m_showtimeEndTime))
        QuitShowtime();
}

void DynamicArrowsController::OnOneGroupFinish()
{
    if (!CurrGroup())
        return;
    DynamicGroup& group = m_totalGroup[m_current++];
    if (!m_round.IsAudience())
        CalculateScore(group);
    if (m_starBossCtrl)
        m_starBossCtrl->ShowBossScore(group.groupIndex);
    if (group.isCrazy)
        BeginShowtime(group.hideTime);
    if (!CurrGroup())
        Messenger::Broadcast(MessengerEventDef::DynHideUI);
}

void DynamicArrowsController::CalculateScore(DynamicGroup& group)
{
    u32 credit = 0;
    for (const DynamicOneBeatKeys& beat : group.beatKeys)
        credit += beat.JudgeRatio;
    const eNoteJudgeLevel level = group.judgeLevel = LevelOfAverage(credit / static_cast<u32>(group.beatKeys.size()));
    CountJudgement(level);
    Messenger::Broadcast(MessengerEventDef::DynShowJudgeLevel, level, m_perfectComboNum, m_rules.ComboLevel(m_perfectComboNum));
    UpdateComboLevel();

    const auto keysHit = static_cast<u8>(group.GetAllHitKey());
    const i32 score = m_rules.Of(u64{m_noteBaseScore} * keysHit, level, m_perfectComboNum, group.isCrazy);
    Report(group.groupIndex, group.groupIndex, level, score, {.isShowTime = group.isCrazy, .nodeLevel = keysHit});
}

void DynamicArrowsController::Stop()
{
    Messenger::Broadcast(MessengerEventDef::DynHideUI); // The window lets go of its groups.
    m_totalGroup.clear();
    ArrowsController::Stop();
}

} // namespace Dance
