#include "client/dance/notes/NoteController.h"

#include "client/core/MessengerEventDef.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/BaseDance.h"
#include "client/guide/audio/AudioManager.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/player/record/ClientPlayer.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

namespace {

constexpr float kSecondsBetweenReports = 1;

} // namespace

NoteController::NoteController(BaseDance* round, MusicData& chart, const Events& events, i32 roundOffset)
    : m_round(round), musicData(chart), isAudience(round && round->IsAudience()), isCoupleDance(round && round->IsCoupleDance()),
      musicEndTime(static_cast<float>(musicData.LastBeatTime) / 1000),
      m_playerOffset(static_cast<float>(ClientSetting::Singleton().BubbleOffsetTime()) * 0.001f), m_events(events),
      m_roundOffset(roundOffset)
{}

bool NoteController::StepClock()
{
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (!source || !source->IsPlaying()) {
        if (sourceTime > 0 && time == 0) // A paused song keeps its position.
            Finish();
        return false;
    }
    sourceTime = time;
    if (!challengeTimePoint.empty() && sourceTime >= challengeTimePoint.front()) {
        challengeTimePoint.pop_front();
        Messenger::Broadcast(MessengerEventDef::ShowUltimateChallengeEffect);
    }
    return true;
}

void NoteController::Finish()
{
    if (!CurrRound.IsEmpty())
        SendReport(false);
    IsEnd = true;
}

void NoteController::AnnounceCriticalRun(float time)
{
    challengeTimePoint.push_back(std::max(0.0f, std::min(time, musicEndTime)));
}

void NoteController::AddCriticalNote(i32 key, bool beginsRun, float challengeTime)
{
    if (beginsRun) {
        criticalRounds.emplace_back();
        AnnounceCriticalRun(challengeTime);
    }
    criticalRounds.back().SetNote(key);
}

void NoteController::EnterNote(bool isCritical)
{
    if (!isCritical || !isOpenCrit)
        isMissCrit = false;
    isOpenCrit = isCritical;
}

void NoteController::Judge(const Judgement& judgement)
{
    ++calculateCount;
    if (m_round)
        m_round->NoteJudged(judgement.m_rank);
    i32 score = 0;
    if (judgement.m_rank == eNoteJudgeLevel::Miss)
        ScoreMiss(judgement.m_isCritical);
    else
        score = ScoreHit(judgement);

    if (!criticalRounds.empty() && judgement.m_isFinal)
        criticalRounds.front().CheckNote(judgement.m_key);
    CurrRound.Add(judgement.m_rank, score,
        {.m_nNodeType = judgement.m_nodeType, .m_bBurst = IsUnbroken(judgement.m_isCritical), .skillID = judgement.m_skillId});
    const bool closesRun = !criticalRounds.empty() && criticalRounds.front().IsEnd();
    if (closesRun || judgement.m_isLast || sourceTime - sendNoteTime > kSecondsBetweenReports)
        SendReport(closesRun);
}

i32 NoteController::ScoreHit(const Judgement& judgement)
{
    ++combo_now;
    if (judgement.m_rank == eNoteJudgeLevel::Perfect)
        Messenger::Broadcast(m_events.m_perfectCount, ++clickPerfectCount);
    const bool isCounted = IsUnbroken(judgement.m_isCritical);
    if (isCounted) {
        ++clickCritCount;
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    }
    const i32 score = AdjustScore(judgement, m_rules.Of(judgement.m_points, judgement.m_rank, combo_now, isCounted));
    totalScore = static_cast<i32>(i64{totalScore} + score);

    if (const i32 level = m_rules.ComboLevel(combo_now); std::exchange(currentComboLvl, level) != level) {
        if (const DancerController* dancer = m_round ? m_round->Player() : nullptr; dancer && level > 0)
            Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, ClientPlayer::Singleton().RoleID(),
                static_cast<u8>(level), dancer->BoneFoot());
        OnComboLevel();
        if (!isCoupleDance)
            Messenger::Broadcast(m_events.m_comboLevel, level);
    }
    Messenger::Broadcast(m_events.m_comboAdd, combo_now, static_cast<float>(m_rules.GetComboRatio(combo_now)) / 100);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    return score;
}

void NoteController::ScoreMiss(bool isCritical)
{
    if (std::exchange(combo_now, 0) != 0) {
        Messenger::Broadcast(m_events.m_comboStop);
        Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
    }
    if (isCritical && !std::exchange(isMissCrit, true))
        OnRunBroken();
}

void NoteController::SendReport(bool closesRun)
{
    sendNoteTime = sourceTime;
    const i32 round = calculateCount + m_roundOffset;
    const u16 hits = closesRun ? std::exchange(clickCritCount, 0) : u16{0};
    const i32 bonus = CritBonusOf(hits);
    if (m_round)
        CurrRound.Send(round, hits > 0 ? std::optional(bonus) : std::nullopt);
    CurrRound = {};
    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, round);
    if (!closesRun)
        return;
    criticalRounds.pop_front();
    totalScore = static_cast<i32>(i64{totalScore} + bonus);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (m_events.m_bonusAdded)
        Messenger::Broadcast(*m_events.m_bonusAdded, totalScore, totalNoteScore);
    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, i32{hits}, bonus);
}

void NoteController::BeginShowtime(float endTime)
{
    showtimeEndTime = endTime;
    if (m_round)
        m_round->BeginShowTime();
}

bool NoteController::QuitShowtime()
{
    if (!showtimeEndTime || sourceTime < *showtimeEndTime)
        return false;
    showtimeEndTime.reset();
    if (m_round)
        m_round->QuitShowTime();
    return true;
}

} // namespace Dance::MusicTool
