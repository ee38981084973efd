#include "client/dance/track/TrackNoteController.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/track/TrackLineView.h"

namespace Dance::MusicTool {

namespace {

constexpr i32 kTrackWarningQuarters = 16; // The buttons and a critical run are announced a bar ahead.
constexpr float kLongestWaitForLastNote = 1;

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
          0),
      starBossCtrl(round.StarBoss()), oneBeatTime(musicData.BeatSeconds()), noteLeadTime(musicData.NoteLeadBeat * oneBeatTime)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    m_rules = {ComboRule::Notes, tuning.TrackPerfectRatio(), tuning.TrackGreatRatio(), tuning.TrackCoolRatio(),
        tuning.TrackBadRatio(), tuning.TrackCritNoteRatio()};
    m_rules.SetCombos(tuning.TrackComboRank());
    critNoteScore = tuning.TrackCritNoteScore();
    critRoundRatio = tuning.TrackCritRoundRatio();

    std::vector<TrackNote>& notes = musicData.TrackNotes(round.Difficulty());
    InitLinks(lines.Links(round.Difficulty()), notes);
    for (const TrackRound& stored : lines.Rounds(round.Difficulty()))
        InitRound(roundQueue.emplace_back(stored.Clone()), notes);
    if (!isAudience) {
        m_view = New<TrackLineView>(assets);
        CreateRound();
    }

    CalculateNoteTotalScore();
    round.TotalDanceRound = totalRoundMarkCount;
    if (starBossCtrl)
        InitBossScore();
    if (isCoupleDance) {
        coupleMode = New<CoupleDanceModeCtrl>(eDanceGameMode::Track);
        coupleMode->InitData();
        coupleMode->CalculateTotalLoveValue(TotalComboNum);
    }

    namespace Bus = MessengerEventDef;
    Messenger::AddListener(Bus::OnCurrentLongNoteMiss, {this, &TrackNoteController::OnSetCurrentLongLineGrey});
    Messenger::AddListener(Bus::OnCalculeTrackNote, {this, &TrackNoteController::CalculeNoteScore});
    Messenger::AddListener(Bus::OnCalculeTrackLongNoteHoldScore, {this, &TrackNoteController::CalculeLongNoteHoldScore});
    Messenger::AddListener(Bus::OnCloseRefreshJudgeCirclePos, {this, &TrackNoteController::CloseRefreshJudgeCirclePos});
    Messenger::AddListener(Bus::OnCreateTrackJudgeEff, {this, &TrackNoteController::OnPlayCoupleLoveAnim});
}

TrackNoteController::~TrackNoteController() = default;

// ---- Set-up

float TrackNoteController::TimeOf(i32 beat, i32 noteIndex) const { return musicData.TimeOf(beat, noteIndex) + m_playerOffset; }

void TrackNoteController::InitLinks(const std::vector<TrackRoundLink>& links, std::vector<TrackNote>& notes)
{
    const auto inSong = [this](float time) { return std::max(0.0f, std::min(time, musicEndTime)); };
    for (const TrackRoundLink& link : links) {
        const float begin = TimeOf(link.Beat, link.NoteIndex), end = begin + Quarters(link.Duration);
        if (link.RoundType == eNoteType::Critical) {
            AnnounceCriticalRun(begin - Quarters(kTrackWarningQuarters));
            displayCirtJudgeCirclePoint.push_back(begin);
            hideCirtJudgeCirclePoint.push_back(end);
        } else if (link.RoundType == eNoteType::Showtime) {
            m_showTimes.emplace_back(inSong(begin), inSong(end));
        }
    }
    for (TrackNote& note : notes) {
        const auto link = std::ranges::find_if(links, [&](const auto& one) { return one.IsInLink(note.Beat, note.NoteIndex); });
        const bool isPlain = link == links.end() || (isCoupleDance && link->RoundType == eNoteType::Critical);
        note.NoteType = isPlain ? eNoteType::Normal : link->RoundType;
    }
}

void TrackNoteController::InitRound(TrackRound& round, std::vector<TrackNote>& notes)
{
    round.BeginTime = TimeOf(round.Beat, round.NoteIndex);
    round.DisplayTime = round.BeginTime - Quarters(round.AheadMoveTime);
    round.DisplayBtnTime = round.BeginTime - Quarters(kTrackWarningQuarters);
    for (TrackNote& note : notes) {
        const i32 quarter = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(round.Beat, round.NoteIndex);
        if (quarter < 0 || quarter > round.Duration)
            continue;
        note.JudgeTime = TimeOf(note.Beat, note.NoteIndex);
        note.DisplayTime = note.JudgeTime - Quarters(round.AheadMoveTime);
        note.NoteNumb = static_cast<i32>(noteAllList.size());
        InitJudgeRanges(note);
        round.NoteList.push_back(&note);
        noteQueue.push_back(&note);
        noteAllList.push_back(&note);
    }
    if (!round.NoteList.empty())
        round.NoteList.back()->isLastNoteInRound = true;
}

void TrackNoteController::InitJudgeRanges(TrackNote& note) const
{
    const std::vector<float>& bounds = Config_t_system_config::Singleton().TrackJudgeRange();
    const JudgeWindows windows = starBossCtrl && starBossCtrl->IsSufferSkillEffect(note.NoteNumb, eBossSkillType::KuShou)
                                     ? JudgeWindows::Make(starBossCtrl->GetNodeSkill(note.NoteNumb)->KuShouJudgeRangeBB(), bounds)
                                     : JudgeWindows::Make(bounds);
    note.RangeList = windows.At(note.JudgeTime, oneBeatTime);
    note.HideTime = note.RangeList.EndTime();
    if (!note.IsLong())
        return;
    note.secondJudgeTime = note.JudgeTime + Quarters(note.Duration);
    note.SecondRangeList = windows.At(note.secondJudgeTime, oneBeatTime);
    note.HideTime = note.SecondRangeList.EndTime();
}

// ---- The step

void TrackNoteController::Update()
{
    if (!StepClock()) {
        if (IsEnd)
            End();
        return;
    }
    if (starBossCtrl)
        starBossCtrl->Update(sourceTime);
    PassTimePoints();
    if (isAudience || IsEnd)
        return;
    if (!roundQueue.empty())
        MoveLine(roundQueue.front());

    // The end waits for the last note, whose marks would otherwise be lost.
    const bool isJudging = m_unscoredNotes > 0 && sourceTime < noteAllList.back()->HideTime + kLongestWaitForLastNote;
    if (noteQueue.empty() && !isJudging && sourceTime >= musicEndTime)
        End();
}

void TrackNoteController::End()
{
    if (currentRoundMark)
        SendRoundMark(false);
    IsEnd = true;
    if (m_view)
        m_view->ClearLine();
}

void TrackNoteController::PassTimePoints()
{
    if (TakeDuePoint(displayCirtJudgeCirclePoint, sourceTime))
        Messenger::Broadcast(MessengerEventDef::OnDisplayCritJudgeCircle, true);
    if (TakeDuePoint(hideCirtJudgeCirclePoint, sourceTime))
        Messenger::Broadcast(MessengerEventDef::OnDisplayCritJudgeCircle, false);
    if (!m_showTimes.empty() && m_showTimes.front().first <= sourceTime) {
        BeginShowtime(m_showTimes.front().second);
        m_showTimes.pop_front();
    }
    QuitShowtime();
}

float TrackNoteController::RatioAfter(float seconds) const
{
    return std::clamp(seconds / Quarters(roundQueue.front().Duration), 0.0f, 1.0f);
}

void TrackNoteController::MoveLine(TrackRound& round)
{
    if (sourceTime >= round.DisplayBtnTime && !std::exchange(round.IsDisplay, true))
        Messenger::Broadcast(MessengerEventDef::OnShowTrackButton, true, oneBeatTime);
    if (sourceTime < round.DisplayTime)
        return;

    const float endRatio = RatioAfter(sourceTime - round.DisplayTime), beginRatio = RatioAfter(sourceTime - round.BeginTime);
    if (sourceTime >= round.BeginTime) {
        m_view->FollowCircle(beginRatio);
        if (isOpenJudgePos)
            Messenger::Broadcast(MessengerEventDef::OnRefreshJudgeCirclePos, m_view->ScreenPointAt(beginRatio));
    }
    m_view->Draw(RatioAfter(sourceTime - round.BeginTime - Quarters(round.AheadMoveTime)), beginRatio, endRatio);
    Messenger::Broadcast(MessengerEventDef::OnRefreshBeginPointPos, m_view->ScreenPointAt(endRatio), true);
    if (m_view->IsUsedUp()) {
        Messenger::Broadcast(MessengerEventDef::OnRefreshBeginPointPos, m_view->ScreenPointAt(endRatio), false);
        GetNextRound();
    }
    SpawnNote();
}

// A note is placed by its own time and not by that of the frame, so the judge circle meets it exactly on its beat.
void TrackNoteController::SpawnNote()
{
    if (noteQueue.empty() || sourceTime < noteQueue.front()->DisplayTime)
        return;
    TrackNote& note = *noteQueue.front();
    const auto placeAt = [this](float time) { return m_view->ScreenPointAt(RatioAfter(time - roundQueue.front().DisplayTime)); };
    if (!std::exchange(note.isShow, true)) {
        ++m_unscoredNotes;
        Messenger::Broadcast(MessengerEventDef::OnCreateTrackNote, note, placeAt(note.DisplayTime), noteLeadTime,
            IsUnbroken(note.NoteType == eNoteType::Critical), isInCoupleLove);
        if (note.IsLong())
            return;
    } else if (note.IsLong()) {
        const float tailTime = note.DisplayTime + Quarters(note.Duration);
        if (sourceTime < tailTime)
            return;
        Messenger::Broadcast(MessengerEventDef::OnDisplaySecondLongNote, placeAt(tailTime), noteLeadTime, isInCoupleLove);
    }
    noteQueue.pop_front();
}

void TrackNoteController::CreateRound()
{
    isOpenJudgePos = true;
    if (!roundQueue.empty())
        m_view->CreateRound(roundQueue.front(), currentComboLvl);
}

void TrackNoteController::GetNextRound()
{
    m_view->ClearLine();
    roundQueue.pop_front();
    CreateRound();
    if (roundQueue.empty() && !noteQueue.empty())
        Log::Warning("The last track line has ended, so {0} waiting notes are dropped", std::exchange(noteQueue, {}).size());
}

void TrackNoteController::OnSetCurrentLongLineGrey()
{
    if (m_view)
        m_view->SetCurrentLongLineGrey();
    if (IsInCritRun())
        Messenger::Broadcast(MessengerEventDef::OnCloseTrackDanceCritEff);
}

} // namespace Dance::MusicTool
