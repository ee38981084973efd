/*
 * Turns the song's clock into what the track mode shows. The constructor times the notes, sorts
 * them into rounds and numbers them. Update then steps the clock, passes the due time points,
 * moves the line of the front round and spawns the front note. A round leaves its queue when its
 * line is wiped, a note when it has been shown. The audience gets the clock and the time points
 * but no view, so its notes are not spawned here.
 */
#include "client/dance/track/TrackNoteController.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackLineView.h"

namespace Dance::MusicTool {

namespace {

constexpr i32 kTrackWarningQuarters = 16; // The buttons and a critical run are announced a bar ahead.
constexpr float kLongestWaitForLastNote = 1;

// Looks at the front alone, so the points must be in rising order. It takes one point a call, and
// a second due point waits for the next step.
bool TakeDuePoint(std::deque<float>& points, float time)
{
    const bool isDue = !points.empty() && points.front() <= time;
    if (isDue)
        points.pop_front();
    return isDue;
}

} // namespace

TrackNoteController::TrackNoteController(BaseDance& round, const TrackLineAssets& assets, const TrackDanceEditorData& lines)
    : NoteController(&round, *round.musicData(),
          {MessengerEventDef::BubbleModeComboAdd, MessengerEventDef::BubbleModeComboStop,
              MessengerEventDef::BubbleModelChangeComboLvl, MessengerEventDef::BubbleRefreshPrefectCount},
          std::nullopt),
      m_oneBeatTime(m_musicData.BeatSeconds()), m_noteLeadTime(m_musicData.NoteLeadBeat * m_oneBeatTime)
{
    SetSheet(TrackSheet(m_musicData, lines, round.Difficulty(), m_isCoupleDance));
    // The rounds and both note lists keep pointers into this vector, so it must not grow or shrink
    // while the controller lives.
    std::vector<TrackNote>& notes = m_musicData.TrackNotes(round.Difficulty());
    for (TrackNote& note : notes)
        note.NoteType = lines.TypeOf(note, round.Difficulty(), m_isCoupleDance);
    InitLinks(lines.Links(round.Difficulty()));
    for (const TrackRound& stored : lines.Rounds(round.Difficulty()))
        InitRound(m_roundQueue.emplace_back(stored.Clone()), notes);
    if (!m_isAudience) {
        m_view = New<TrackLineView>(assets);
        CreateRound();
    }

    round.TotalDanceRound = static_cast<i32>(std::ranges::count_if(
        m_sheet.m_steps, [this](const ScoreStep& step) { return step.m_endsRun || ClosesReport(step.m_node); }));
    // The skills are timed by note number and HideTime, so this must follow InitRound for the
    // whole chart.
    if (m_starBossCtrl)
        m_starBossCtrl->TimeSkills(static_cast<i32>(m_noteAllList.size()), [this](i32 node) {
            const TrackNote& note = *m_noteAllList.at(static_cast<std::size_t>(node));
            return std::pair(note.DisplayTime, note.HideTime);
        });

    namespace Bus = MessengerEventDef;
    Messenger::AddListener(Bus::OnCurrentLongNoteMiss, {this, &TrackNoteController::OnSetCurrentLongLineGrey});
    Messenger::AddListener(Bus::OnCalculeTrackNote, {this, &TrackNoteController::CalculeNoteScore});
    Messenger::AddListener(Bus::OnCalculeTrackLongNoteHoldScore, {this, &TrackNoteController::CalculeLongNoteHoldScore});
    Messenger::AddListener(Bus::OnCloseRefreshJudgeCirclePos, {this, &TrackNoteController::CloseRefreshJudgeCirclePos});
    Messenger::AddListener(Bus::OnCreateTrackJudgeEff, {this, &TrackNoteController::OnPlayCoupleLoveAnim});
}

TrackNoteController::~TrackNoteController() = default;

// ---- Set-up

float TrackNoteController::TimeOf(i32 beat, i32 noteIndex) const { return m_musicData.TimeOf(beat, noteIndex) + m_playerOffset; }

void TrackNoteController::InitLinks(const std::vector<TrackRoundLink>& links)
{
    // Keeps a showtime within the song: one that would begin at -1 begins at 0.
    const auto inSong = [this](float time) { return std::max(0.0f, std::min(time, m_musicEndTime)); };
    for (const TrackRoundLink& link : links) {
        const float begin = TimeOf(link.Beat, link.NoteIndex), end = begin + Quarters(link.Duration);
        if (link.RoundType == eNoteType::Critical) {
            AnnounceCriticalRun(begin - Quarters(kTrackWarningQuarters));
            m_displayCirtJudgeCirclePoint.push_back(begin);
            m_hideCirtJudgeCirclePoint.push_back(end);
        } else if (link.RoundType == eNoteType::Showtime) {
            m_showTimes.emplace_back(inSong(begin), inSong(end));
        }
    }
}

void TrackNoteController::InitRound(TrackRound& round, std::vector<TrackNote>& notes)
{
    round.BeginTime = TimeOf(round.Beat, round.NoteIndex);
    // With a beat of 0.5 s, a quarter lasts 0.125 s. A round that begins at 10 s with
    // AheadMoveTime 8 shows its line from 9 s and its buttons from 8 s.
    round.DisplayTime = round.BeginTime - Quarters(round.AheadMoveTime);
    round.DisplayBtnTime = round.BeginTime - Quarters(kTrackWarningQuarters);
    for (TrackNote& note : notes) {
        if (!round.Holds(note))
            continue;
        note.JudgeTime = TimeOf(note.Beat, note.NoteIndex);
        note.DisplayTime = note.JudgeTime - Quarters(round.AheadMoveTime);
        // The number is the note's place in m_noteAllList. It and JudgeTime must be set before
        // InitJudgeRanges reads them. A note held by two rounds keeps the later number.
        note.NoteNumb = static_cast<i32>(m_noteAllList.size());
        InitJudgeRanges(note);
        round.NoteList.push_back(&note);
        m_noteQueue.push_back(&note);
        m_noteAllList.push_back(&note);
    }
    if (!round.NoteList.empty())
        round.NoteList.back()->isLastNoteInRound = true;
}

void TrackNoteController::InitJudgeRanges(TrackNote& note) const
{
    const JudgeWindows windows = WindowsOf(note.NoteNumb, Config_t_system_config::Singleton().TrackJudgeRange());
    note.RangeList = windows.At(note.JudgeTime, m_oneBeatTime);
    note.HideTime = note.RangeList.EndTime();
    if (!note.IsLong())
        return;
    note.secondJudgeTime = note.JudgeTime + Quarters(note.Duration);
    note.SecondRangeList = windows.At(note.secondJudgeTime, m_oneBeatTime);
    // A held note stays until the windows of its tail have closed, so this replaces the HideTime
    // of its head.
    note.HideTime = note.SecondRangeList.EndTime();
}

// ---- The step

void TrackNoteController::Update()
{
    // When the clock does not step, nothing moves, but a song that has ended still needs End to
    // clear the line.
    if (!StepClock()) {
        if (IsEnd)
            End();
        return;
    }
    PassTimePoints();
    if (m_isAudience || IsEnd)
        return;
    if (!m_roundQueue.empty())
        MoveLine(m_roundQueue.front());

    // The end waits for the last note, whose marks would otherwise be lost.
    const bool isJudging = m_unscoredNotes > 0 && m_sourceTime < m_noteAllList.back()->HideTime + kLongestWaitForLastNote;
    // The song must be over, with no note left to spawn or to judge. If the last HideTime is 100
    // s, the wait for a judgement stops at 101 s.
    if (m_noteQueue.empty() && !isJudging && m_sourceTime >= m_musicEndTime)
        End();
}

void TrackNoteController::End()
{
    Finish();
    if (m_view)
        m_view->ClearLine();
}

void TrackNoteController::PassTimePoints()
{
    if (TakeDuePoint(m_displayCirtJudgeCirclePoint, m_sourceTime))
        Messenger::Broadcast(MessengerEventDef::OnDisplayCritJudgeCircle, true);
    if (TakeDuePoint(m_hideCirtJudgeCirclePoint, m_sourceTime))
        Messenger::Broadcast(MessengerEventDef::OnDisplayCritJudgeCircle, false);
    if (!m_showTimes.empty() && m_showTimes.front().first <= m_sourceTime) {
        BeginShowtime(m_showTimes.front().second);
        m_showTimes.pop_front();
    }
    QuitShowtime();
}

float TrackNoteController::RatioAfter(float seconds) const
{
    // Measures against the front round, so the queue must not be empty. If that round lasts 8 s, 2
    // s give 0.25, while times before its start give 0 and those past its end give 1.
    return std::clamp(seconds / Quarters(m_roundQueue.front().Duration), 0.0f, 1.0f);
}

void TrackNoteController::MoveLine(TrackRound& round)
{
    // The exchange runs only once the time is due, so the buttons are announced a single time for
    // a round.
    if (m_sourceTime >= round.DisplayBtnTime && !std::exchange(round.IsDisplay, true))
        Messenger::Broadcast(MessengerEventDef::OnShowTrackButton, true, m_oneBeatTime);
    if (m_sourceTime < round.DisplayTime)
        return;

    const float endRatio = RatioAfter(m_sourceTime - round.DisplayTime), beginRatio = RatioAfter(m_sourceTime - round.BeginTime);
    if (m_sourceTime >= round.BeginTime) {
        // This must precede Draw and ScreenPointAt, which both use the offset it sets.
        m_view->FollowCircle(beginRatio);
        if (m_isOpenJudgePos)
            Messenger::Broadcast(MessengerEventDef::OnRefreshJudgeCirclePos, m_view->ScreenPointAt(beginRatio));
    }
    // For a round from 10 s that lasts 8 s and shows 1 s ahead, at 12 s the end stands at 0.375,
    // the circle at 0.25 and the tail at 0.125. The tail reaches 1 at 19 s, which uses up the
    // line.
    m_view->Draw(RatioAfter(m_sourceTime - round.BeginTime - Quarters(round.AheadMoveTime)), beginRatio, endRatio);
    Messenger::Broadcast(MessengerEventDef::OnRefreshBeginPointPos, m_view->ScreenPointAt(endRatio), true);
    if (m_view->IsUsedUp()) {
        // The point is read before GetNextRound, which clears the round that ScreenPointAt needs.
        Messenger::Broadcast(MessengerEventDef::OnRefreshBeginPointPos, m_view->ScreenPointAt(endRatio), false);
        GetNextRound();
    }
    SpawnNote();
}

// A note is placed by its own time and not by that of the frame, so the judge circle meets it exactly on its beat.
void TrackNoteController::SpawnNote()
{
    if (m_noteQueue.empty() || m_sourceTime < m_noteQueue.front()->DisplayTime)
        return;
    TrackNote& note = *m_noteQueue.front();
    const auto placeAt = [this](
                             float time) { return m_view->ScreenPointAt(RatioAfter(time - m_roundQueue.front().DisplayTime)); };
    // A short note that stands in the queue twice is already shown the second time, so it is just
    // taken out.
    if (!std::exchange(note.isShow, true)) {
        ++m_unscoredNotes;
        Messenger::Broadcast(MessengerEventDef::OnCreateTrackNote, note, placeAt(note.DisplayTime), m_noteLeadTime,
            IsUnbroken(note.NoteNumb), m_isInCoupleLove);
        // A held note stays at the front until its tail is due, and the notes behind it wait. With
        // DisplayTime 9 s and a Duration of 1 s, the tail is placed at 10 s.
        if (note.IsLong())
            return;
    } else if (note.IsLong()) {
        const float tailTime = note.DisplayTime + Quarters(note.Duration);
        if (m_sourceTime < tailTime)
            return;
        Messenger::Broadcast(MessengerEventDef::OnDisplaySecondLongNote, placeAt(tailTime), m_noteLeadTime, m_isInCoupleLove);
    }
    m_noteQueue.pop_front();
}

void TrackNoteController::CreateRound()
{
    m_isOpenJudgePos = true;
    if (!m_roundQueue.empty())
        m_view->CreateRound(m_roundQueue.front(), m_currentComboLvl);
}

void TrackNoteController::GetNextRound()
{
    // The view points at the front round, so it must let go before the round is popped.
    m_view->ClearLine();
    m_roundQueue.pop_front();
    CreateRound();
    // The exchange inside this call is what empties the note queue. Without it, SpawnNote would go
    // on to read the front of an empty round queue.
    if (m_roundQueue.empty() && !m_noteQueue.empty())
        Log::Warning("The last track line has ended, so {0} waiting notes are dropped", std::exchange(m_noteQueue, {}).size());
}

void TrackNoteController::OnSetCurrentLongLineGrey()
{
    // The audience listens too but has no view.
    if (m_view)
        m_view->SetCurrentLongLineGrey();
    if (IsInCriticalRun())
        Messenger::Broadcast(MessengerEventDef::OnCloseTrackDanceCritEff);
}

} // namespace Dance::MusicTool
