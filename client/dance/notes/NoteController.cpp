/*
 * Carries each judgement through scoring, combo, love, critical runs and reports, in that order.
 * SetSheet has to come first, because it fills the rules and the queue of critical runs that Judge
 * works on. StepClock stores the music time in m_sourceTime, and the pace of the reports, the boss
 * and the end of show time all follow that value. SendReport empties the collected marks and, when
 * a run closes, takes that run off the queue and pays its bonus.
 */
#include "client/dance/notes/NoteController.h"

#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/RoundEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

namespace {

constexpr float kSecondsBetweenReports = 1;

} // namespace

NoteController::NoteController(BaseDance* round, MusicData& chart, const Events& events, std::optional<i32> roundOffset)
    : m_round(round), m_musicData(chart), m_starBossCtrl(round ? round->StarBoss() : nullptr),
      m_isAudience(round && round->IsAudience()), m_isCoupleDance(round && round->IsCoupleDance()),
      m_musicEndTime(static_cast<float>(m_musicData.LastBeatTime) / 1000),
      m_playerOffset(static_cast<float>(ClientSetting::Singleton().BubbleOffsetTime()) * 0.001f), m_events(events),
      m_roundOffset(roundOffset)
{}

NoteController::~NoteController() = default;

void NoteController::SetSheet(ScoreSheet sheet)
{
    m_sheet = std::move(sheet);
    totalNoteScore = m_sheet.BestScore();
    TotalComboNum = m_sheet.BestCombo();
    // Neighbouring special steps share one run until a plain step comes or a step has m_endsRun
    // set. Special notes 4, 5 and 6, with the end set on 5, give the runs {4, 5} and {6}.
    for (bool isInRun = false; const ScoreStep& step : m_sheet.m_steps) {
        if (step.m_isSpecial && !isInRun)
            m_criticalRounds.emplace_back();
        if (step.m_isSpecial)
            m_criticalRounds.back().m_open.insert(step.m_node);
        isInRun = step.m_isSpecial && !step.m_endsRun;
    }
    // A boss controller is taken from the round, so m_round cannot be null here. The same holds
    // for the couple flag below.
    if (m_starBossCtrl)
        m_starBossCtrl->ScoreNodes(m_sheet, m_round->DanceCount());
    if (m_isCoupleDance && !m_sheet.m_love.m_thresholds.empty()) {
        m_coupleMode = New<CoupleDanceModeCtrl>(m_sheet.m_mode);
        m_coupleMode->InitData(m_round->DancersCtrl());
        // This needs TotalComboNum, which was set from the sheet above.
        m_coupleMode->CalculateTotalLoveValue(TotalComboNum);
    }
}

JudgeWindows NoteController::WindowsOf(i32 node, std::span<const float> bounds) const
{
    if (m_starBossCtrl && m_starBossCtrl->IsSufferSkillEffect(node, eBossSkillType::KuShou))
        return JudgeWindows::Make(m_starBossCtrl->GetNodeSkill(node)->KuShouJudgeRangeBB(), bounds);
    return JudgeWindows::Make(bounds);
}

void NoteController::TimeBossSkills(const std::vector<float>& shown, float leadTime)
{
    if (m_starBossCtrl)
        m_starBossCtrl->TimeSkills(static_cast<i32>(shown.size()), [&](i32 node) {
            // The list is indexed by the note's number, so the caller must pass the notes in chart
            // order. A number beyond the list throws.
            const float begin = shown.at(static_cast<std::size_t>(node));
            return std::pair(begin, begin + leadTime);
        });
}

bool NoteController::StepClock()
{
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (!source || !source->IsPlaying()) {
        // m_sourceTime is stored only while the song plays. A clock at zero after a positive value
        // therefore means that the song has ended, while zero after zero means that it has not
        // begun.
        if (m_sourceTime > 0 && time == 0) // A paused song keeps its position.
            Finish();
        return false;
    }
    m_sourceTime = time;
    if (m_starBossCtrl)
        m_starBossCtrl->Update(m_sourceTime);
    ShowBossScore(m_sourceTime);
    // Only the front of the queue is tested, so the times must be added in ascending order. One
    // step announces one run at most.
    if (!m_challengeTimePoint.empty() && m_sourceTime >= m_challengeTimePoint.front()) {
        m_challengeTimePoint.pop_front();
        Messenger::Broadcast(MessengerEventDef::ShowUltimateChallengeEffect);
    }
    return true;
}

/// The boss keeps to the song, whoever dances or watches.
void NoteController::ShowBossScore(float time)
{
    // The cursor only moves forward, so no step is shown twice. With steps at 1.0, 1.5 and 2.0
    // seconds, a time of 1.6 shows the first two and leaves the third for later.
    for (; m_starBossCtrl && m_bossStep < m_sheet.m_steps.size() && m_sheet.m_steps[m_bossStep].m_time <= time; ++m_bossStep)
        m_starBossCtrl->ShowBossScore(m_sheet.m_steps[m_bossStep].m_node);
}

void NoteController::Finish()
{
    // The largest float lies beyond every step, so whatever the boss has left is shown now.
    ShowBossScore(std::numeric_limits<float>::max());
    if (!m_currRound.IsEmpty())
        SendReport(false);
    IsEnd = true;
}

void NoteController::AnnounceCriticalRun(float time)
{
    // The time is held within the song, or StepClock might never reach it. In a song of 90
    // seconds, 95 becomes 90 and -0.5 becomes 0.
    m_challengeTimePoint.push_back(std::max(0.0f, std::min(time, m_musicEndTime)));
}

bool NoteController::IsUnbroken(i32 node) const
{
    return std::ranges::any_of(
        m_criticalRounds, [node](const CriticalRound& run) { return !run.m_isBroken && run.m_open.contains(node); });
}

bool NoteController::IsInCriticalRun() const
{
    return !m_criticalRounds.empty() && m_criticalRounds.front().m_hasBegun && !m_criticalRounds.front().m_isBroken;
}

// ---- A judgement

void NoteController::Judge(const Judgement& judgement)
{
    const eNoteJudgeLevel level = judgement.m_level;
    // It is raised before any report goes out, because the report's number includes this
    // judgement.
    ++m_calculateCount;
    if (m_round)
        m_round->NoteJudged(level);

    // This must be settled before BreakRun and before the note leaves m_open, since both change
    // what IsUnbroken returns.
    const bool isHit = level != eNoteJudgeLevel::Miss, isCounted = isHit && IsUnbroken(judgement.m_node);
    const i32 score = isHit ? ScoreHits(judgement, isCounted) : 0;
    // StopCombo sets the combo to zero, so the value is kept for the love of a note that was let
    // go.
    const u32 reached = m_comboNow;
    if (!isHit)
        BreakRun(judgement.m_node);
    if (isHit && !judgement.m_isLetGo)
        ShowCombo(m_comboNow);
    else
        StopCombo();
    FollowLoveCombo(m_comboNow);
    // Love that was added during the hold is taken off. If 2 hits were added early and the
    // judgement brings 5, 3 remain. A miss gives -2, which adds nothing, and the counter starts
    // again at zero.
    AddLove(level, (isHit ? judgement.m_hits : 0) - std::exchange(m_heldHits, 0), reached);

    for (CriticalRound& run : m_criticalRounds) {
        run.m_hasBegun |= run.m_open.contains(judgement.m_node);
        // A note whose judgement is not final stays open, so its next judgement still belongs to
        // the run.
        if (judgement.m_isFinal)
            run.m_open.erase(judgement.m_node);
    }
    RankMark mark = judgement.m_mark;
    mark.m_bBurst = isCounted;
    mark.skillID = static_cast<u8>(m_starBossCtrl ? m_starBossCtrl->GetNodeSkillID(judgement.m_node) : 0);
    m_currRound.Add(level, score, mark);
    // A broken run closes here too, once its last note has been judged. EndsReport is not asked in
    // that case.
    const bool closesRun = !m_criticalRounds.empty() && m_criticalRounds.front().m_open.empty();
    if (closesRun || EndsReport(judgement))
        SendReport(closesRun);
}

i32 NoteController::ScoreHits(const Judgement& judgement, bool isCounted)
{
    i64 score = 0;
    // Hits are scored one by one, because each raises the combo that the next is scored with. From
    // a combo of 9, three hits are scored at 10, 11 and 12.
    for (i32 left = judgement.m_hits; left > 0; --left) {
        const i32 earned =
            m_sheet.m_rules.Of(m_sheet.StepOf(judgement.m_node).m_points, judgement.m_level, ++m_comboNow, isCounted);
        score += m_starBossCtrl ? m_starBossCtrl->AdjustScore(judgement.m_node, judgement.m_level, earned) : earned;
    }
    totalScore = static_cast<i32>(totalScore + score);
    if (isCounted) {
        // The bonus counts all hits of the note, but the note shows a single ball.
        m_clickCritCount = static_cast<u16>(m_clickCritCount + judgement.m_hits);
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    }
    if (judgement.m_level == eNoteJudgeLevel::Perfect)
        Messenger::Broadcast(m_events.m_perfectCount, ++m_clickPerfectCount);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    return static_cast<i32>(score);
}

void NoteController::BreakRun(i32 node)
{
    // The exchange lets OnRunBroken fire once for a run, however many of its notes are missed.
    // Hits counted before the miss stay in m_clickCritCount and still enter the bonus.
    for (CriticalRound& run : m_criticalRounds)
        if (run.m_open.contains(node) && !std::exchange(run.m_isBroken, true))
            OnRunBroken();
}

void NoteController::ShowCombo(u32 combo)
{
    // StopCombo leaves the stored level alone, so a fall in level is noticed by the first combo
    // shown after the break.
    if (const i32 level = m_sheet.m_rules.ComboLevel(combo); std::exchange(m_currentComboLvl, level) != level) {
        if (const DancerController* dancer = m_round ? m_round->Player() : nullptr; dancer && level > 0)
            Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, ClientPlayer::Singleton().RoleID(),
                static_cast<u8>(level), dancer->BoneFoot());
        OnComboLevel();
        if (!m_isCoupleDance)
            Messenger::Broadcast(m_events.m_comboLevel, level);
    }
    // The ratio is kept in hundredths: 150 is sent as 1.5.
    if (combo > 0)
        Messenger::Broadcast(m_events.m_comboAdd, combo, static_cast<float>(m_sheet.m_rules.GetComboRatio(combo)) / 100);
}

void NoteController::StopCombo()
{
    // Without a combo there is nothing to stop, so several misses in a row send these events once.
    if (std::exchange(m_comboNow, 0) == 0)
        return;
    Messenger::Broadcast(m_events.m_comboStop);
    Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
}

void NoteController::AddHeldLove(eNoteJudgeLevel level, i32 hits)
{
    // The hits are the note's total so far, and m_comboNow does not move during the hold. From a
    // combo of 10, calls with 2 and then 5 reach 12 and 15, and add the love of 2 and then 3 hits.
    const u32 reached = m_comboNow + static_cast<u32>(hits);
    FollowLoveCombo(reached);
    AddLove(level, hits - std::exchange(m_heldHits, hits), reached);
}

void NoteController::AddLove(eNoteJudgeLevel level, i32 hits, u32 combo)
{
    // The sign is tested before the cast, which would turn a negative count into a huge one.
    const u32 love = hits > 0 ? m_sheet.m_love.OfNote(level, static_cast<u32>(hits), combo) : 0;
    if (!m_coupleMode || love == 0)
        return;
    m_coupleMode->AddSelfLoveValue(love);
    Messenger::Broadcast(MessengerEventDef::RefreshSelfLoveValue, m_coupleMode->SelfLoveValue(), m_coupleMode->MaxLoveValue);
}

void NoteController::FollowLoveCombo(u32 combo)
{
    if (!m_coupleMode || !m_coupleMode->UpdateLoveCombo(combo))
        return;
    m_isInCoupleLove = m_coupleMode->IsInComboLove();
    OnLoveCombo();
}

// ---- The reports

bool NoteController::EndsReport(const Judgement&) const { return m_sourceTime - m_sendNoteTime > kSecondsBetweenReports; }

void NoteController::SendReport(bool closesRun)
{
    m_sendNoteTime = m_sourceTime;
    ++m_reportCount;
    const i32 round = m_roundOffset ? m_calculateCount + *m_roundOffset : m_reportCount;
    // Reports sent in the middle of a run leave the count standing, so the closing one pays for
    // the whole run.
    const u16 hits = closesRun ? std::exchange(m_clickCritCount, 0) : u16{0};
    const i32 bonus = m_sheet.m_rules.RunBonus(hits);
    const bool isMarked = hits > 0 || (closesRun && !m_roundOffset);
    if (m_round)
        m_currRound.Send(round, isMarked ? std::optional(bonus) : std::nullopt);
    m_currRound = {};
    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, round);
    if (!closesRun)
        return;
    // The next run becomes the front one, which Judge and IsInCriticalRun look at.
    m_criticalRounds.pop_front();
    totalScore = static_cast<i32>(i64{totalScore} + bonus);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (m_events.m_bonusAdded)
        Messenger::Broadcast(*m_events.m_bonusAdded, totalScore, totalNoteScore);
    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, i32{hits}, bonus);
}

// ---- Show time

void NoteController::BeginShowtime(float endTime)
{
    m_showtimeEndTime = endTime;
    if (m_round)
        m_round->BeginShowTime();
}

bool NoteController::QuitShowtime()
{
    if (!m_showtimeEndTime || m_sourceTime < *m_showtimeEndTime)
        return false;
    m_showtimeEndTime.reset();
    if (m_round)
        m_round->QuitShowTime();
    return true;
}

} // namespace Dance::MusicTool
