/*
 * Runs a song's arrow groups one after the other. Init settles the begin time and lays out all
 * groups with their times to appear and vanish. Update compares the music's clock with the current
 * group, displays it when due and ends it once it is hit or its time is over. EndGroup moves on to
 * the next group, starts a showtime where one is due and has the result judged and reported,
 * unless the player only watches.
 */
#include "client/dance/arrows/ArrowRowController.h"

#include "client/config/progress/StarSignTables.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/settings/ClientSetting.h"
#include "engine/base/Random.h"

namespace Dance {

void ArrowRowController::Init()
{
    InitSheet();
    // Must be known before CreateGroupData, which adds it to the offset of every round.
    m_musicBeginTime = MusicTool::ArrowStart(m_musicData, ClientSetting::Singleton().BubbleOffsetTime());
    m_showUITime = m_musicBeginTime - m_leadDisplayTime;
    CreateGroupData();
    // Comes after CreateGroupData because the callback looks up the groups' times by index.
    if (m_starBossCtrl)
        m_starBossCtrl->TimeSkills(
            TotalComboCount(), [this](i32 index) { return std::pair(GroupAt(index).displayTime, GroupAt(index).hideTime); });
}

void ArrowRowController::CreateGroupData()
{
    for (const MusicTool::PlacedRound& round :
        MusicTool::GroupsOf(m_sheet.m_mode, m_musicData, m_round.Difficulty(), m_isDeath)) {
        const std::shared_ptr<Group> group = MakeGroup(round);
        group->groupIndex = TotalComboCount();
        group->levelState = static_cast<AuditionLevelState>(round.level);
        group->beat = round.beat;
        group->isShowTime = round.isSpecial;
        // The order matters: WindowsOf needs the index set above, and hideTime below reads the
        // last of these windows.
        group->rangeList = WindowsOf(group->groupIndex, JudgeBounds(), &Item_t_star_sign_skill::KuShouJudgeRangeAu);
        // One beat ahead of the round. With the music beginning at 2, an offset of 4 and beats of
        // 0.5 seconds, the group appears at 5.5; a result below 0 becomes 0.
        group->displayTime = std::max(0.0f, round.offset + m_musicBeginTime - m_oneBeatTime);
        group->hideTime = TargetTime(*group) + group->rangeList.m_ranges.back().EndBeat * m_oneBeatTime;
        m_totalGroup.push_back(group);
    }
}

AuditionArrowsDirection ArrowRowController::RandomDirection()
{
    return static_cast<AuditionArrowsDirection>(Random::Range(1, 5));
}

std::vector<float> ArrowRowController::ShowTimeAnimBeginTimes() const
{
    std::vector<float> times;
    for (const std::shared_ptr<Group>& group : m_totalGroup)
        if (group->isShowTime)
            times.push_back(group->hideTime);
    return times;
}

const ArrowRowController::Group* ArrowRowController::CurrGroup() const
{
    // Null once all groups are done, and from the start if there are none.
    return m_current < m_totalGroup.size() ? m_totalGroup[m_current].get() : nullptr;
}

void ArrowRowController::Update()
{
    if (IsEnd)
        return;
    ReadClock();
    if (m_showUITime && m_sourceTime >= *m_showUITime) {
        // Emptied so that the event goes out once; EndGroup sets a new time after a showtime
        // group.
        m_showUITime.reset();
        Messenger::Broadcast(MessengerEventDef::AuditionDisplayUI, m_leadDisplayTime, m_musicBeginTime - m_leadDisplayTime);
    }
    if (CurrGroup()) {
        // This copy keeps the group alive through the calls below, even if one of them leads to
        // Stop, which clears the list.
        const std::shared_ptr<Group> group = m_totalGroup[m_current];
        // If the clock jumps past both times, the group is still displayed now and ended in a
        // later update, so none is skipped.
        if (!group->isShow && m_sourceTime >= group->displayTime) {
            group->isShow = true;
            Display(*group);
        } else if (group->isShow && (group->isHitBeat || m_sourceTime >= group->hideTime)) {
            EndGroup(*group);
        }
    } else {
        IsEnd = HasMusicEnded();
    }
    // The end of the round also cuts a showtime short. It must happen in this same pass, because
    // later updates return at the top.
    if (m_showtimeEndTime && (IsEnd || m_sourceTime >= *m_showtimeEndTime))
        QuitShowtime();
    if (IsEnd)
        Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
}

void ArrowRowController::EndGroup(const Group& group)
{
    // Moved on first, so that CurrGroup below already gives the next group.
    ++m_current;
    Messenger::Broadcast(MessengerEventDef::AuditionHideArrows);
    if (group.isShowTime) {
        // A group displayed at 10 with 8 beats of 0.5 seconds ends its showtime at 10 + 0.5 + 4 =
        // 14.5. With a lead of 2, the display returns at 12.5.
        const float endTime = group.displayTime + m_oneBeatTime + m_oneBeatTime * group.beat;
        m_showUITime = endTime - m_leadDisplayTime;
        Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
        BeginShowtime(endTime);
    }
    if (m_starBossCtrl)
        m_starBossCtrl->ShowBossScore(group.groupIndex);
    if (!m_round.IsAudience())
        CheckHitRoundLevel(group);
    // After the last group there is nothing to announce. The time left is negative if the next
    // group is already due.
    if (const Group* next = CurrGroup())
        Announce(group, *next, next->displayTime - m_sourceTime);
}

void ArrowRowController::CheckHitRoundLevel(const Group& group)
{
    const eNoteJudgeLevel level = group.judgeLevel;
    if (level == eNoteJudgeLevel::Miss && !group.isShowTime)
        Messenger::Broadcast(MessengerEventDef::AuditionHitMiss);
    CountJudgement(level);
    Messenger::Broadcast(MessengerEventDef::AuditionShowJudgeLevel, level, m_perfectComboNum);

    RankMark mark{.isShowTime = group.isShowTime, .nodeLevel = static_cast<u8>(group.levelState)};
    const i32 score = m_sheet.m_rules.Of(EarnedPoints(group, mark), level, m_perfectComboNum, group.isShowTime);
    Report(group.groupIndex, group.groupIndex + 1, level, score, mark);
    UpdateComboLevel();
}

void ArrowRowController::Stop()
{
    // Has to precede the clear, which can destroy the groups: the window was lent only a
    // reference.
    Messenger::Broadcast(MessengerEventDef::AuditionHideUI); // The window lets go of its group.
    m_totalGroup.clear();
    ArrowsController::Stop();
}

} // namespace Dance
