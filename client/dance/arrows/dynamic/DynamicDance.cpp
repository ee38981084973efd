/*
 * Places the groups of the dynamic mode on the time line of the music and takes them through
 * display, judging and scoring. Init builds all groups, Update announces the current one when its
 * time comes, and a message from the window or, for an audience, the clock finishes it. m_current
 * then moves on to the next group. The window works on these same groups by reference, so
 * m_totalGroup must not grow or shrink while one is displayed.
 */
#include "client/dance/arrows/dynamic/DynamicDance.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/UIFlag.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/settings/ClientSetting.h"
#include "engine/base/Random.h"

namespace Dance {

namespace {

/// Adds four beats, whose numbers of arrows come in a random order.
void AddRandomBeats(DynamicGroup& group, const MusicTool::JudgeWindows& windows)
{
    // The shuffle changes which beat has how many arrows, but not their sum, so groups of one type
    // stay equally long to enter.
    std::array<i32, 4> counts = MusicTool::DynamicKeysPerBeat(group.groupType);
    std::ranges::shuffle(counts, Random::Source());
    for (const i32 count : counts) {
        DynamicOneBeatKeys& beat = group.beatKeys.emplace_back();
        // These windows are still relative to a beat. The window code moves them to the beat's own
        // time when it places the arrows.
        beat.rangeList = windows;
        while (std::ssize(beat.arrows) < count)
            beat.arrows.push_back({static_cast<eDynamicArrowDir>(Random::Range(1, 5))});
    }
}

/// The thresholds run from Perfect downwards. An average below the first four is a Miss.
eNoteJudgeLevel LevelOfAverage(u32 average)
{
    // The first threshold that is reached decides, so they must be in falling order. If they were
    // 90, 70, 50 and 30, an average of 75 would fail the first, pass at index 1 and give level 3.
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
    InitSheet();
    // The setting is in milliseconds, while the times here are in seconds.
    const float offset = static_cast<float>(ClientSetting::Singleton().BubbleOffsetTime()) / 1000;
    // The start is never earlier than the lead time, which keeps m_displayTime from going below
    // zero. With a lead of 4 seconds, a start at 3 becomes 4 and the count-in begins at 0.
    const float start = std::max(MusicTool::DynamicStart(m_musicData) + offset, m_leadDisplayTime);
    m_displayTime = start - m_leadDisplayTime;
    // The groups must exist before the boss skills are timed, as that call uses their number and
    // looks up their times by index.
    CreateGroupData(start);
    if (m_starBossCtrl)
        m_starBossCtrl->TimeSkills(TotalComboCount(), [this](i32 index) {
            const DynamicGroup& group = m_totalGroup.at(static_cast<std::size_t>(index));
            return std::pair(group.displayTime, group.hideTime);
        });
    Messenger::Broadcast(MessengerEventDef::DynShowUI);
    Messenger::AddListener(MessengerEventDef::DynOneGroupFinished, {this, &DynamicArrowsController::OnOneGroupFinish});
}

void DynamicArrowsController::CreateGroupData(float start)
{
    for (const MusicTool::PlacedRound& round :
        MusicTool::GroupsOf(m_sheet.m_mode, m_musicData, m_round.Difficulty(), m_isDeath)) {
        DynamicGroup group{
            .groupType = static_cast<eDynamicKeyGroupType>(round.level), .isCrazy = round.isSpecial, .beat = round.beat};
        // The number of groups so far is also the position that this one will take in
        // m_totalGroup, so the index can be used for look-ups.
        group.groupIndex = TotalComboCount();
        group.displayTime = start + round.offset;
        group.hideTime = group.displayTime + m_oneBeatTime * round.beat;
        const MusicTool::JudgeWindows windows = WindowsOf(group.groupIndex, Config_t_system_config::Singleton().DynJudgeRange(),
            &Item_t_star_sign_skill::KuShouJudgeRangeDynamic);
        AddRandomBeats(group, windows);
        // A crazy group gets a second set of four beats, shuffled on its own, and so has eight.
        if (group.isCrazy)
            AddRandomBeats(group, windows);
        m_totalGroup.push_back(std::move(group));
    }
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
        // Until the first count-in m_isBegin is false, and m_displayTime is what the clock must
        // reach. That pass leaves isShow false, so the same group comes through again at its own
        // displayTime and is then marked as shown. Later groups wait for displayTime alone and
        // pass once.
        if (!group.isShow && m_sourceTime >= (m_isBegin ? group.displayTime : m_displayTime)) {
            group.isShow = std::exchange(m_isBegin, true); // The first group is announced twice, for its two count-ins.
            Messenger::Broadcast(MessengerEventDef::DynDisplayUI, group, m_oneBeatTime, m_isDeath);
        } else if (m_round.IsAudience() && group.isShow && m_sourceTime >= group.hideTime) {
            OnOneGroupFinish();
        }
    }
    IsEnd = HasMusicEnded();
    // The end of the music also closes a showtime that still has time left.
    if (m_showtimeEndTime && (IsEnd || m_sourceTime > *m_showtimeEndTime))
        QuitShowtime();
}

void DynamicArrowsController::OnOneGroupFinish()
{
    if (!CurrGroup())
        return;
    // The index moves on before the scoring, so the check at the end of this method asks about the
    // next group. The reference stays valid, because the vector itself does not change.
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
    // The average is a whole number: credits of 100, 100, 66 and 0 add up to 266 and give 66. The
    // division needs at least one beat, and CreateGroupData gives each group four or eight.
    const eNoteJudgeLevel level = group.judgeLevel = LevelOfAverage(credit / static_cast<u32>(group.beatKeys.size()));
    CountJudgement(level);
    Messenger::Broadcast(
        MessengerEventDef::DynShowJudgeLevel, level, m_perfectComboNum, m_sheet.m_rules.ComboLevel(m_perfectComboNum));
    UpdateComboLevel();

    const auto keysHit = static_cast<u8>(group.GetAllHitKey());
    // The points for the keys are multiplied in 64 bits, and the rules then weigh them by level,
    // combo and showtime.
    const i32 score = m_sheet.m_rules.Of(u64{m_sheet.m_rules.m_keyPoints} * keysHit, level, m_perfectComboNum, group.isCrazy);
    Report(group.groupIndex, group.groupIndex, level, score, {.isShowTime = group.isCrazy, .nodeLevel = keysHit});
}

void DynamicArrowsController::Stop()
{
    Messenger::Broadcast(MessengerEventDef::DynHideUI); // The window lets go of its groups.
    m_totalGroup.clear();
    ArrowsController::Stop();
}

} // namespace Dance
