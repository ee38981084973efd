#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/track/TrackLineView.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/dance/track/TrackPoints.h"
#include "client/ui/windows/QVUIRoot.h"

// The scoring half of TrackNoteController.

namespace Dance::MusicTool {

namespace {

constexpr float kFirstTrackReportSeconds = 2;

/// Returns the combo that a note carries when it is played to its end.
i32 AllSubNotes(const TrackNote& note) { return note.IsLong() ? note.Duration / TrackNote::LongCalculateInterval + 2 : 1; }

i32 EarnedSubNotes(const TrackNote& note)
{
    if (note.judgeLevel == eNoteJudgeLevel::Miss)
        return 0;
    return note.IsLong() && !note.isHitSecond ? note.LongNoteCenterCombo + 1 : AllSubNotes(note);
}

} // namespace

bool TrackNoteController::IsCriticalAt(std::size_t index) const
{
    return index < m_noteAllList.size() && m_noteAllList[index]->NoteType == eNoteType::Critical;
}

// The first report gathers the song's first seconds. After that each note has its own, and the server counts on it.
bool TrackNoteController::ClosesReport(std::size_t index) const
{
    return index + 1 == m_noteAllList.size() ||
           m_noteAllList[index + 1]->HideTime - m_noteAllList.front()->HideTime >= kFirstTrackReportSeconds;
}

void TrackNoteController::CalculateNoteTotalScore()
{
    i64 sum = 0;
    u32 runHits = 0;
    for (std::size_t index = 0; index < m_noteAllList.size(); ++index) {
        const TrackNote& note = *m_noteAllList[index];
        for (i32 left = AllSubNotes(note); left > 0; --left) {
            sum += m_rules.Of(TrackPointsOf(note), eNoteJudgeLevel::Perfect, ++TotalComboNum, IsCriticalAt(index));
            runHits += IsCriticalAt(index);
        }
        const bool endsRun = IsCriticalAt(index) && !IsCriticalAt(index + 1);
        if (endsRun)
            sum += CritBonusOf(std::exchange(runHits, 0));
        m_totalRoundMarkCount += endsRun || ClosesReport(index);
    }
    totalNoteScore = static_cast<i32>(sum);
}

void TrackNoteController::InitBossScore()
{
    ScoreBoss(*m_starBossCtrl, static_cast<i32>(m_noteAllList.size()), [this](std::size_t index) -> BossNote {
        const TrackNote& note = *m_noteAllList[index];
        const bool isRest = note.NoteType == eNoteType::Rest || note.NoteType == eNoteType::Showtime;
        return {TrackPointsOf(note), isRest ? 0 : AllSubNotes(note), IsCriticalAt(index),
            IsCriticalAt(index) && !IsCriticalAt(index + 1)};
    });
    m_starBossCtrl->TimeSkills(static_cast<i32>(m_noteAllList.size()), [this](i32 index) {
        const TrackNote& note = *m_noteAllList.at(static_cast<std::size_t>(index));
        return std::pair(note.DisplayTime, note.HideTime);
    });
}

void TrackNoteController::CalculeNoteScore(i32 noteIndex)
{
    if (m_starBossCtrl)
        m_starBossCtrl->ShowBossScore(noteIndex);
    const auto index = static_cast<std::size_t>(noteIndex);
    if (index >= m_noteAllList.size())
        return Log::Error("NoteNumb: {0} note find!!", noteIndex);
    const TrackNote& note = *m_noteAllList[index];
    --m_unscoredNotes;
    m_roundMarkCount += m_report.IsEmpty();
    if (IsCriticalAt(index) && !std::exchange(m_isOpenCrit, true))
        m_currentCritCount = 0;

    const bool isMiss = note.judgeLevel == eNoteJudgeLevel::Miss;
    if (isMiss && IsInCritRun()) {
        m_isMissCrit = true;
        for (m_brokenEnd = index; IsCriticalAt(m_brokenEnd);)
            ++m_brokenEnd;
        Messenger::Broadcast(MessengerEventDef::OnCloseTrackDanceCritEff);
    }
    m_round->NoteJudged(note.judgeLevel);
    const i32 count = EarnedSubNotes(note), score = ScoreSubNotes(note, count);
    totalScore = static_cast<i32>(i64{totalScore} + score);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (IsInCritRun())
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);

    const auto skill = static_cast<u8>(m_starBossCtrl ? m_starBossCtrl->GetNodeSkillID(noteIndex) : 0);
    m_report.Add(note.judgeLevel, score,
        {.m_nNodeType = static_cast<u8>(note.Channel),
            .m_bBurst = note.NoteType == eNoteType::Critical && !m_isMissCrit,
            .isShowTime = note.IsLong() && note.isHitSecond,
            .nodeLevel = static_cast<u8>(count),
            .skillID = skill});
    if (const bool endsRun = m_isOpenCrit && !IsCriticalAt(index + 1); endsRun || ClosesReport(index))
        SendRoundMark(endsRun);

    if (isMiss || (note.IsLong() && !note.isHitSecond))
        m_comboNow = 0;
    ShowCombo(m_comboNow, note.judgeLevel);
}

i32 TrackNoteController::ScoreSubNotes(const TrackNote& note, i32 count)
{
    i64 sum = 0;
    for (i32 left = count; left > 0; --left) {
        const i32 score = m_rules.Of(TrackPointsOf(note), note.judgeLevel, ++m_comboNow, IsInCritRun());
        m_currentCritCount += IsInCritRun();
        sum += m_starBossCtrl ? m_starBossCtrl->AdjustScore(note.NoteNumb, note.judgeLevel, score) : score;
    }
    return static_cast<i32>(sum);
}

void TrackNoteController::SendRoundMark(bool isCritEnd)
{
    const i32 bonus = CritBonusOf(m_currentCritCount);
    m_report.Send(m_roundMarkCount, isCritEnd ? std::optional(bonus) : std::nullopt);
    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, m_roundMarkCount);
    if (!isCritEnd)
        return;
    totalScore = static_cast<i32>(i64{totalScore} + bonus);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, static_cast<i32>(m_currentCritCount), bonus);
    m_isOpenCrit = m_isMissCrit = false;
}

// It only shows what the held note has earned so far. The note is scored when it ends.
void TrackNoteController::CalculeLongNoteHoldScore(i32 noteIndex)
{
    if (static_cast<std::size_t>(noteIndex) >= m_noteAllList.size())
        return Log::Error("CalculeLongNoteHoldScore NoteNumb: {0} note find!!", noteIndex);
    const TrackNote& note = *m_noteAllList[static_cast<std::size_t>(noteIndex)];
    if (!note.IsLong())
        return Log::Error("CalculeLongNoteHoldScore Note isNot LongNote NoteNumb: {0}", noteIndex);

    u32 combo = m_comboNow;
    i64 shown = totalScore;
    for (i32 left = EarnedSubNotes(note); left > 0; --left)
        shown += m_rules.Of(TrackPointsOf(note), note.judgeLevel, ++combo, IsInCritRun());
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, static_cast<i32>(shown), totalNoteScore);
    if (note.isJudgeSecond && !note.isHitSecond)
        combo = 0;
    else if (IsInCritRun())
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    ShowCombo(combo, note.judgeLevel);
}

void TrackNoteController::ShowCombo(u32 combo, eNoteJudgeLevel level)
{
    if (combo == 0)
        Messenger::Broadcast(MessengerEventDef::BubbleModeComboStop);
    if (const i32 comboLevel = m_rules.ComboLevel(combo); std::exchange(m_currentComboLvl, comboLevel) != comboLevel) {
        Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, comboLevel);
        if (m_view)
            m_view->SetComboLevel(comboLevel);
    }
    Messenger::Broadcast(MessengerEventDef::BubbleModeComboAdd, combo, static_cast<float>(m_rules.GetComboRatio(combo)) / 100);
    if (!m_coupleMode)
        return;
    if (m_coupleMode->UpdateLoveCombo(combo))
        Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveState, m_isInCoupleLove = m_coupleMode->IsInComboLove());
    if (m_coupleMode->CalculateSelfLoveValue(level, 1) != 0)
        Messenger::Broadcast(MessengerEventDef::RefreshSelfLoveValue, m_coupleMode->SelfLoveValue(), m_coupleMode->MaxLoveValue);
}

void TrackNoteController::OnPlayCoupleLoveAnim(eNoteJudgeLevel lvl, Vec3 pos)
{
    const Camera* widgetCamera = Quovella::QVUIRoot::Singleton().UICamera();
    if (m_isInCoupleLove && widgetCamera && m_coupleMode->HasJudgeLoveValue(lvl))
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, std::vector{widgetCamera->ScreenToWorld(pos)});
}

} // namespace Dance::MusicTool
