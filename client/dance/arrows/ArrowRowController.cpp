#include "client/dance/arrows/ArrowRowController.h"

#include "client/config/progress/StarSignTables.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/Random.h"

namespace Dance {

void ArrowRowController::Init()
{
    musicBeginTime = static_cast<float>(musicData.AuFirstBeatTime + ClientSetting::Singleton().BubbleOffsetTime()) / 1000;
    if (musicBeginTime < leadDisplayTime)
        musicBeginTime = oneBeatTime + leadDisplayTime;
    showUITime = musicBeginTime - leadDisplayTime;
    CreateGroupData(ReadTuning());

    std::vector<u8> levels;
    for (const std::shared_ptr<Group>& group : totalGroup) {
        levels.push_back(static_cast<u8>(group->levelState));
        totalNoteScore +=
            m_rules.Of(BestPoints(*group), eNoteJudgeLevel::Perfect, static_cast<u32>(levels.size()), group->isShowTime);
    }
    if (starBossCtrl) {
        InitBossScore();
        starBossCtrl->TimeSkills(
            TotalComboCount(), [this](i32 index) { return std::pair(GroupAt(index).displayTime, GroupAt(index).hideTime); });
    }
    InitRound(levels);
}

void ArrowRowController::CreateGroupData(std::span<const float> bounds)
{
    const float length = static_cast<float>(musicData.LastBeatTime - musicData.AuFirstBeatTime) / 1000;
    for (const MusicTool::PlacedRound& round : MusicTool::PlaceRounds(DifficultyRounds(), oneBeatTime, length)) {
        const std::shared_ptr<Group> group = MakeGroup(round);
        group->groupIndex = TotalComboCount();
        group->levelState = static_cast<AuditionLevelState>(round.level);
        group->beat = round.beat;
        group->isShowTime = round.isSpecial;
        group->rangeList = WindowsOf(group->groupIndex, bounds, &Item_t_star_sign_skill::KuShouJudgeRangeAu);
        group->displayTime = std::max(0.0f, round.offset + musicBeginTime - oneBeatTime);
        group->hideTime = TargetTime(*group) + group->rangeList.m_ranges.back().EndBeat * oneBeatTime;
        totalGroup.push_back(group);
    }
}

AuditionArrowsDirection ArrowRowController::RandomDirection()
{
    return static_cast<AuditionArrowsDirection>(Random::Range(1, 5));
}

std::vector<float> ArrowRowController::ShowTimeAnimBeginTimes() const
{
    std::vector<float> times;
    for (const std::shared_ptr<Group>& group : totalGroup)
        if (group->isShowTime)
            times.push_back(group->hideTime);
    return times;
}

const ArrowRowController::Group* ArrowRowController::CurrGroup() const
{
    return m_current < totalGroup.size() ? totalGroup[m_current].get() : nullptr;
}

void ArrowRowController::Update()
{
    if (IsEnd)
        return;
    ReadClock();
    if (showUITime && sourceTime >= *showUITime) {
        showUITime.reset();
        Messenger::Broadcast(MessengerEventDef::AuditionDisplayUI, leadDisplayTime, musicBeginTime - leadDisplayTime);
    }
    if (CurrGroup()) {
        const std::shared_ptr<Group> group = totalGroup[m_current];
        if (!group->isShow && sourceTime >= group->displayTime) {
            group->isShow = true;
            Display(*group);
        } else if (group->isShow && (group->isHitBeat || sourceTime >= group->hideTime)) {
            EndGroup(*group);
        }
    } else {
        IsEnd = HasMusicEnded();
    }
    if (showtimeEndTime && (IsEnd || sourceTime >= *showtimeEndTime))
        QuitShowtime();
    if (IsEnd)
        Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
}

void ArrowRowController::EndGroup(const Group& group)
{
    ++m_current;
    Messenger::Broadcast(MessengerEventDef::AuditionHideArrows);
    if (group.isShowTime) {
        const float endTime = group.displayTime + oneBeatTime + oneBeatTime * group.beat;
        showUITime = endTime - leadDisplayTime;
        Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
        BeginShowtime(endTime);
    }
    if (starBossCtrl)
        starBossCtrl->ShowBossScore(group.groupIndex);
    if (!m_round.IsAudience())
        CheckHitRoundLevel(group);
    if (const Group* next = CurrGroup())
        Announce(group, *next, next->displayTime - sourceTime);
}

void ArrowRowController::CheckHitRoundLevel(const Group& group)
{
    const eNoteJudgeLevel level = group.judgeLevel;
    if (level == eNoteJudgeLevel::Miss && !group.isShowTime)
        Messenger::Broadcast(MessengerEventDef::AuditionHitMiss);
    CountJudgement(level);
    Messenger::Broadcast(MessengerEventDef::AuditionShowJudgeLevel, level, perfectComboNum);

    RankMark mark{.isShowTime = group.isShowTime, .nodeLevel = static_cast<u8>(group.levelState)};
    i32 score = m_rules.Of(EarnedPoints(group, mark), level, perfectComboNum, group.isShowTime);
    if (starBossCtrl)
        score = starBossCtrl->AdjustScore(group.groupIndex, level, score);
    Report(group.groupIndex, group.groupIndex + 1, level, score, mark);
    UpdateComboLevel();
}

void ArrowRowController::Stop()
{
    Messenger::Broadcast(MessengerEventDef::AuditionHideUI); // The window lets go of its group.
    totalGroup.clear();
    ArrowsController::Stop();
}

} // namespace Dance
