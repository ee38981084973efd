#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackLineView.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/ui/windows/QVUIRoot.h"

// The scoring half of TrackNoteController: what the window has judged, as the shared scoring wants it.

namespace Dance::MusicTool {

namespace {

constexpr float kFirstTrackReportSeconds = 2;

/// Returns what a note has added to the combo so far.
i32 EarnedSteps(const TrackNote& note)
{
    if (note.judgeLevel == eNoteJudgeLevel::Miss)
        return 0;
    return note.IsLong() && !note.isHitSecond ? note.LongNoteCenterCombo + 1 : note.AllSteps();
}

} // namespace

// The first report gathers the song's first seconds. After that each note has its own, and the server counts on it.
bool TrackNoteController::ClosesReport(i32 node) const
{
    const auto next = static_cast<std::size_t>(node) + 1;
    return next >= m_noteAllList.size() ||
           m_noteAllList[next]->HideTime - m_noteAllList.front()->HideTime >= kFirstTrackReportSeconds;
}

void TrackNoteController::CalculeNoteScore(i32 noteIndex)
{
    if (static_cast<std::size_t>(noteIndex) >= m_noteAllList.size())
        return Log::Error("NoteNumb: {0} note find!!", noteIndex);
    const TrackNote& note = *m_noteAllList[static_cast<std::size_t>(noteIndex)];
    const i32 steps = EarnedSteps(note);
    --m_unscoredNotes;
    Judge({.m_level = note.judgeLevel,
        .m_node = noteIndex,
        .m_hits = steps,
        .m_isLetGo = note.IsLong() && !note.isHitSecond,
        .m_mark = {.m_nNodeType = static_cast<u8>(note.Channel),
            .isShowTime = note.IsLong() && note.isHitSecond,
            .nodeLevel = static_cast<u8>(steps)}});
    if (m_comboNow == 0)
        ShowCombo(0); // The line loses its colour at once.
}

// It only shows what the held note has earned so far. The note is scored when it ends.
void TrackNoteController::CalculeLongNoteHoldScore(i32 noteIndex)
{
    if (static_cast<std::size_t>(noteIndex) >= m_noteAllList.size())
        return Log::Error("CalculeLongNoteHoldScore NoteNumb: {0} note find!!", noteIndex);
    const TrackNote& note = *m_noteAllList[static_cast<std::size_t>(noteIndex)];
    if (!note.IsLong())
        return Log::Error("CalculeLongNoteHoldScore Note isNot LongNote NoteNumb: {0}", noteIndex);

    const bool isCritical = IsUnbroken(noteIndex);
    const i32 steps = EarnedSteps(note);
    u32 combo = m_comboNow;
    i64 shown = totalScore;
    for (i32 left = steps; left > 0; --left)
        shown += m_sheet.m_rules.Of(m_sheet.StepOf(noteIndex).m_points, note.judgeLevel, ++combo, isCritical);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, static_cast<i32>(shown), totalNoteScore);
    if (note.isJudgeSecond && !note.isHitSecond) { // It was released early.
        Messenger::Broadcast(MessengerEventDef::BubbleModeComboStop);
        ShowCombo(0);
        return FollowLoveCombo(0);
    }
    if (isCritical && steps > 0)
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    ShowCombo(combo);
    AddHeldLove(note.judgeLevel, steps);
}

void TrackNoteController::OnComboLevel()
{
    if (m_view)
        m_view->SetComboLevel(m_currentComboLvl);
    if (m_isCoupleDance && !m_isInCoupleLove) // The love combo has a frame of its own.
        Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, m_currentComboLvl);
}

void TrackNoteController::OnRunBroken() { Messenger::Broadcast(MessengerEventDef::OnCloseTrackDanceCritEff); }
void TrackNoteController::OnLoveCombo() { Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveState, m_isInCoupleLove); }

void TrackNoteController::OnPlayCoupleLoveAnim(eNoteJudgeLevel lvl, Vec3 pos)
{
    const Camera* widgetCamera = Quovella::QVUIRoot::Singleton().UICamera();
    if (m_isInCoupleLove && widgetCamera && m_coupleMode->HasJudgeLoveValue(lvl))
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, std::vector{widgetCamera->ScreenToWorld(pos)});
}

} // namespace Dance::MusicTool
