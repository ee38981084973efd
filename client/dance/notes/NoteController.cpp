#include "client/dance/notes/NoteController.h"

#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/BaseDance.h"
#include "client/player/record/ClientPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

namespace {

constexpr float kSecondsBetweenReports = 1;

} // namespace

NoteController::NoteController(BaseDance* round, MusicData& chart, const Events& events, i32 roundOffset)
    : m_round(round), m_musicData(chart), m_isAudience(round && round->IsAudience()),
      m_isCoupleDance(round && round->IsCoupleDance()), m_musicEndTime(static_cast<float>(m_musicData.LastBeatTime) / 1000),
      m_playerOffset(static_cast<float>(ClientSetting::Singleton().BubbleOffsetTime()) * 0.001f), m_events(events),
      m_roundOffset(roundOffset)
{}

bool NoteController::StepClock()
{
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (!source || !source->IsPlaying()) {
        if (m_sourceTime > 0 && time == 0) // A paused song keeps its position.
            Finish();
        return false;
    }
    m_sourceTime = time;
    if (!m_challengeTimePoint.empty() && m_sourceTime >= m_challengeTimePoint.front()) {
        m_challengeTimePoint.pop_front();
        Messenger::Broadcast(MessengerEventDef::ShowUltimateChallengeEffect);
    }
    return true;
}

void NoteController::Finish()
{
    if (!m_currRound.IsEmpty())
        SendReport(false);
    IsEnd = true;
}

void NoteController::AnnounceCriticalRun(float time)
{
    m_challengeTimePoint.push_back(std::max(0.0f, std::min(time, m_musicEndTime)));
}

void NoteController::AddCriticalNote(i32 key, bool beginsRun, float challengeTime)
{
    if (beginsRun) {
        m_criticalRounds.emplace_back();
        AnnounceCriticalRun(challengeTime);
    }
    m_criticalRounds.back().m_open.insert(key);
}

bool NoteController::IsUnbroken(i32 key) const
{
    return std::ranges::any_of(
        m_criticalRounds, [key](const CriticalRound& run) { return !run.m_isBroken && run.m_open.contains(key); });
}

void NoteController::Judge(const Judgement& judgement)
{
    ++m_calculateCount;
    if (m_round)
        m_round->NoteJudged(judgement.m_rank);
    const bool isHit = judgement.m_rank != eNoteJudgeLevel::Miss, isCounted = isHit && IsUnbroken(judgement.m_key);
    const i32 score = isHit ? ScoreHit(judgement, isCounted) : 0;
    if (!isHit)
        ScoreMiss(judgement.m_key);

    for (CriticalRound& run : m_criticalRounds)
        if (judgement.m_isFinal)
            run.m_open.erase(judgement.m_key);
    m_currRound.Add(
        judgement.m_rank, score, {.m_nNodeType = judgement.m_nodeType, .m_bBurst = isCounted, .skillID = judgement.m_skillId});
    const bool closesRun = !m_criticalRounds.empty() && m_criticalRounds.front().m_open.empty();
    if (closesRun || judgement.m_isLast || m_sourceTime - m_sendNoteTime > kSecondsBetweenReports)
        SendReport(closesRun);
}

i32 NoteController::ScoreHit(const Judgement& judgement, bool isCounted)
{
    ++m_comboNow;
    if (judgement.m_rank == eNoteJudgeLevel::Perfect)
        Messenger::Broadcast(m_events.m_perfectCount, ++m_clickPerfectCount);
    if (isCounted) {
        ++m_clickCritCount;
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    }
    const i32 score = AdjustScore(judgement, m_rules.Of(judgement.m_points, judgement.m_rank, m_comboNow, isCounted));
    totalScore = static_cast<i32>(i64{totalScore} + score);

    if (const i32 level = m_rules.ComboLevel(m_comboNow); std::exchange(m_currentComboLvl, level) != level) {
        if (const DancerController* dancer = m_round ? m_round->Player() : nullptr; dancer && level > 0)
            Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, ClientPlayer::Singleton().RoleID(),
                static_cast<u8>(level), dancer->BoneFoot());
        OnComboLevel();
        if (!m_isCoupleDance)
            Messenger::Broadcast(m_events.m_comboLevel, level);
    }
    Messenger::Broadcast(m_events.m_comboAdd, m_comboNow, static_cast<float>(m_rules.GetComboRatio(m_comboNow)) / 100);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    return score;
}

void NoteController::ScoreMiss(i32 key)
{
    if (std::exchange(m_comboNow, 0) != 0) {
        Messenger::Broadcast(m_events.m_comboStop);
        Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
    }
    for (CriticalRound& run : m_criticalRounds)
        if (run.m_open.contains(key) && !std::exchange(run.m_isBroken, true))
            OnRunBroken();
}

void NoteController::SendReport(bool closesRun)
{
    m_sendNoteTime = m_sourceTime;
    const i32 round = m_calculateCount + m_roundOffset;
    const u16 hits = closesRun ? std::exchange(m_clickCritCount, 0) : u16{0};
    const i32 bonus = CritBonusOf(hits);
    if (m_round)
        m_currRound.Send(round, hits > 0 ? std::optional(bonus) : std::nullopt);
    m_currRound = {};
    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, round);
    if (!closesRun)
        return;
    m_criticalRounds.pop_front();
    totalScore = static_cast<i32>(i64{totalScore} + bonus);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (m_events.m_bonusAdded)
        Messenger::Broadcast(*m_events.m_bonusAdded, totalScore, totalNoteScore);
    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, i32{hits}, bonus);
}

void NoteController::ScoreBoss(StarBossController& boss, i32 count, const std::function<BossNote(std::size_t)>& noteAt) const
{
    std::vector<BossNode>& nodes = boss.ListBossNode;
    nodes.resize(std::max(nodes.size(), static_cast<std::size_t>(count)));
    const i32 ratio = boss.GetBossScoreRatio(m_round->DanceCount() - 1);
    u32 combo = 0, runHits = 0;
    bool isBroken = false;
    i64 total = 0;
    for (std::size_t index = 0; index < static_cast<std::size_t>(count); ++index) {
        BossNode& node = nodes[index];
        node.totalScore = static_cast<i32>(total);
        const BossNote note = noteAt(index);
        if (note.m_judgements == 0)
            continue;
        const bool isMiss = node.judgeLevel == eNoteJudgeLevel::Miss;
        if (isMiss)
            combo = 0;
        isBroken |= isMiss && note.m_isCritical;
        const bool isCounted = note.m_isCritical && !isBroken;
        i32 earned = 0;
        for (i32 left = isMiss ? 0 : note.m_judgements; left > 0; --left) {
            runHits += isCounted;
            earned += m_rules.Of(note.m_points, node.judgeLevel, ++combo, isCounted);
        }
        if (node.skillType == eBossSkillType::KuangBao && node.config)
            earned = ScaleScore(earned, node.config->f_FrenzyCoefficient);
        if (note.m_endsRun) {
            node.specialScore = CritBonusOf(std::exchange(runHits, 0));
            isBroken = false;
        }
        node.nodeScore = ScaleScore(static_cast<i32>(i64{earned} + node.specialScore), ratio);
        node.totalScore = static_cast<i32>(total += node.nodeScore);
    }
}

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
