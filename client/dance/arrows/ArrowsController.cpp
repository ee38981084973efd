/*
 * Keeps the score, the run of Perfects and the music clock of a round in an arrow mode, and ties
 * that controller to the life of the play. ArrowsPlay makes the controller in Begin, drives it in
 * Update and gives it up in Stop. A derived controller calls InitSheet before it scores, then
 * reads the clock, and passes each judgement through CountJudgement and Report. The score sheet is
 * shared by the boss, the couple's love and the combo level.
 */
#include "client/dance/arrows/ArrowsController.h"

#include "client/assets/AssetHelp.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/round/RoundReport.h"
#include "client/role/record/ClientPlayer.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance {

namespace {

constexpr std::string_view kArrowModeSounds[] = {AudioDefine::Effect_Au_Miss, AudioDefine::Effect_Au_Bad,
    AudioDefine::Effect_Au_Cool, AudioDefine::Effect_Au_Great, AudioDefine::Effect_Au_Perfect1, AudioDefine::Effect_Au_Perfect2,
    AudioDefine::Effect_Au_Perfect3, AudioDefine::Effect_Au_Perfect4, AudioDefine::Effect_Au_Perfect5, AudioDefine::Effect_SoCazy,
    AudioDefine::Effect_Amazing, "finishmove", AudioDefine::Effect_Unbelievable, "crazytime"};

bool IsDeathSong(u32 musicId)
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(musicId);
    return song && song->f_Death == 1;
}

} // namespace

// Members are initialised in the order of their declaration, so the beat time is ready for the
// lead time: a beat of 0.5 s gives a lead of 2 s. LastBeatTime is in milliseconds, so 93500
// becomes 93.5.
ArrowsController::ArrowsController(BaseDance& round, eDanceGameMode mode)
    : m_round(round), m_musicData(*round.musicData()), m_starBossCtrl(round.StarBoss()),
      m_isDeath(IsDeathSong(round.DanceMusicID())), m_oneBeatTime(m_musicData.BeatSeconds()),
      m_leadDisplayTime(4 * m_oneBeatTime), m_musicEndTime(static_cast<float>(m_musicData.LastBeatTime) / 1000), m_mode(mode)
{}

// It is defined here because the header only declares CoupleDanceModeCtrl, which must be complete
// to be deleted.
ArrowsController::~ArrowsController() = default;

void ArrowsController::Stop()
{
    m_life.End();
    m_coupleMode.reset();
}

// The mode passes the getter that picks its own bounds from the skill's row. The row is
// dereferenced only after IsSufferSkillEffect has confirmed the skill for this group; otherwise
// the plain bounds are used.
MusicTool::JudgeWindows ArrowsController::WindowsOf(i32 groupIndex, std::span<const float> bounds, SkillBounds skillBounds) const
{
    if (m_starBossCtrl && m_starBossCtrl->IsSufferSkillEffect(groupIndex, eBossSkillType::KuShou))
        return MusicTool::JudgeWindows::Make((*m_starBossCtrl->GetNodeSkill(groupIndex).*skillBounds)(), bounds);
    return MusicTool::JudgeWindows::Make(bounds);
}

void ArrowsController::InitSheet()
{
    // The sheet comes first, as the best score, the round count, the boss and the love total are
    // all taken from it.
    m_sheet = MusicTool::ArrowSheet(m_mode, m_musicData, m_round.Difficulty(), m_isDeath, m_round.ReverseKey());
    totalNoteScore = m_sheet.BestScore();
    m_round.TotalDanceRound = static_cast<i32>(m_sheet.m_steps.size());
    if (m_starBossCtrl)
        m_starBossCtrl->ScoreNodes(m_sheet, m_round.DanceCount());
    // Without a couple m_coupleMode stays null, and Report then leaves love out.
    if (!m_round.IsCoupleDance())
        return;
    std::vector<u8> keys;
    for (const MusicTool::ScoreStep& group : m_sheet.m_steps)
        keys.push_back(group.m_keys);
    m_coupleMode = New<CoupleDanceModeCtrl>(m_mode);
    m_coupleMode->InitData(m_round.DancersCtrl());
    m_coupleMode->CalculateTotalLoveValue(keys);
}

void ArrowsController::ReadClock()
{
    // A song that stops early must not take the clock back: the groups that are left would never end.
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    // A reading of 0 before the song has begun is no stop, because m_sourceTime is still 0 then.
    // If the source falls silent after 61.2 and reads 0, the clock stays at 61.2 and IsEnd is set.
    const bool hasStopped = time == 0 && m_sourceTime > 0 && !(source && source->IsPlaying());
    if (hasStopped)
        IsEnd = true;
    else
        m_sourceTime = time;
    if (m_starBossCtrl)
        m_starBossCtrl->Update(m_sourceTime);
}

bool ArrowsController::HasMusicEnded() const { return IsEnd || m_sourceTime >= m_musicEndTime; }

void ArrowsController::CountJudgement(eNoteJudgeLevel level)
{
    m_round.NoteJudged(level);
    if (level == eNoteJudgeLevel::Perfect)
        ++m_perfectComboNum;
    else if (std::exchange(m_perfectComboNum, 0) != 0)
        Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
}

void ArrowsController::Report(i32 groupIndex, i32 progress, eNoteJudgeLevel level, i32 score, RankMark mark)
{
    if (m_starBossCtrl) {
        // The boss changes the score before it is added, so the total and the report agree.
        score = m_starBossCtrl->AdjustScore(groupIndex, level, score);
        mark.skillID = static_cast<u8>(m_starBossCtrl->GetNodeSkillID(groupIndex));
    }
    totalScore += score;
    RoundReport report;
    report.Add(level, score, mark);
    report.Send(groupIndex + 1);

    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, progress);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (m_coupleMode && m_coupleMode->CalculateSelfLoveValue(level, mark.nodeLevel) != 0)
        Messenger::Broadcast(MessengerEventDef::RefreshSelfLoveValue, m_coupleMode->SelfLoveValue(), m_coupleMode->MaxLoveValue);
}

void ArrowsController::UpdateComboLevel()
{
    const i32 level = m_sheet.m_rules.ComboLevel(m_perfectComboNum);
    const DancerController* dancer = m_round.Player();
    // The exchange stands first so that the new level is stored even when a couple dances or no
    // dancer is found. The message is sent on a change only, not for each group.
    if (std::exchange(m_curComboLevel, level) != level && !m_round.IsCoupleDance() && dancer)
        Messenger::Broadcast(
            MessengerEventDef::ShowCharacterFootEff, dancer->RoleId(), static_cast<u8>(level), dancer->BoneFoot());
}

void ArrowsController::BeginShowtime(float endTime)
{
    // Storing the time ends nothing by itself: the derived controller has to watch the clock and
    // call QuitShowtime.
    m_showtimeEndTime = endTime;
    m_round.BeginShowTime();
}

void ArrowsController::QuitShowtime()
{
    m_showtimeEndTime.reset();
    m_round.QuitShowTime();
}

// ---- The play

ArrowsPlay::ArrowsPlay(eDanceGameMode mode, UIFlag window)
    : DancePlay({.m_window = window,
          .m_isWindowForAudience = false,
          .m_hasFootEffects = mode != eDanceGameMode::Dynamic,
          .m_coversDancers = false}),
      m_mode(mode)
{}

Task<bool> ArrowsPlay::Load(Ref<BaseDance>)
{
    AudioManager::InitAndroidAudio(m_mode == eDanceGameMode::Dynamic ? m_mode : eDanceGameMode::Audition);
    for (const std::string_view sound : kArrowModeSounds)
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    co_return true;
}

void ArrowsPlay::Begin(BaseDance& round)
{
    m_controller = MakeController(round);
    // Init must come before the show-time moments are asked for, since the controller prepares its
    // groups there.
    m_controller->Init();
    if (round.IsCoupleDance())
        round.SetShowTimeAnimBeginTimes(m_controller->ShowTimeAnimBeginTimes());
    Messenger::AddListener(MessengerEventDef::AuditionHitMiss, m_controller->GetLife()([&round] {
        if (DancerController* dancer = round.Player())
            dancer->SuspendToDanceMiss();
    }));
}

void ArrowsPlay::Update()
{
    if (m_controller)
        m_controller->Update();
}

bool ArrowsPlay::IsEnd() const { return m_controller && m_controller->IsEnd; }

void ArrowsPlay::Stop()
{
    if (!m_controller)
        return;
    m_controller->Stop();
    // The controller goes to Retire instead of being destroyed here, and the null pointer left
    // behind makes a second Stop do nothing.
    Retire(std::move(m_controller));
}

} // namespace Dance
