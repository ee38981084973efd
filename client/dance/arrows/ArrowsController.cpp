#include "client/dance/arrows/ArrowsController.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/RoundReport.h"
#include "client/guide/audio/AudioManager.h"
#include "client/player/record/ClientPlayer.h"
#include "engine/sound/Sound.h"

namespace Dance {

namespace {

constexpr std::string_view kArrowModeSounds[] = {"au_miss", "au_bad", "au_cool", "au_great", "au_perfect1", "au_perfect2",
    "au_perfect3", "au_perfect4", "au_perfect5", "socazy", "amazing", "finishmove", "unbelievable", "crazytime"};

bool IsDeathSong(u32 musicId)
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(musicId);
    return song && song->f_Death == 1;
}

} // namespace

ArrowsController::ArrowsController(BaseDance& round, eDanceGameMode mode)
    : m_round(round), musicData(*round.musicData()), starBossCtrl(round.StarBoss()), isDeath(IsDeathSong(round.DanceMusicID())),
      oneBeatTime(musicData.BeatSeconds()), leadDisplayTime(4 * oneBeatTime),
      musicEndTime(static_cast<float>(musicData.LastBeatTime) / 1000), m_mode(mode)
{}

ArrowsController::~ArrowsController() = default;

void ArrowsController::Stop()
{
    m_life.End();
    coupleMode.reset();
}

MusicTool::JudgeWindows ArrowsController::WindowsOf(i32 groupIndex, std::span<const float> bounds, SkillBounds skillBounds) const
{
    if (starBossCtrl && starBossCtrl->IsSufferSkillEffect(groupIndex, eBossSkillType::KuShou))
        return MusicTool::JudgeWindows::Make((*starBossCtrl->GetNodeSkill(groupIndex).*skillBounds)(), bounds);
    return MusicTool::JudgeWindows::Make(bounds);
}

void ArrowsController::InitRound(std::span<const u8> loveOfGroups)
{
    m_round.TotalDanceRound = TotalComboCount();
    if (!m_round.IsCoupleDance())
        return;
    coupleMode = New<CoupleDanceModeCtrl>(m_mode);
    coupleMode->InitData();
    coupleMode->CalculateTotalLoveValue(loveOfGroups);
}

void ArrowsController::ReadClock()
{
    // A song that stops early must not take the clock back: the groups that are left would never end.
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    const bool hasStopped = time == 0 && sourceTime > 0 && !(source && source->IsPlaying());
    if (hasStopped)
        IsEnd = true;
    else
        sourceTime = time;
    if (starBossCtrl)
        starBossCtrl->Update(sourceTime);
}

bool ArrowsController::HasMusicEnded() const { return IsEnd || sourceTime >= musicEndTime; }

void ArrowsController::CountJudgement(eNoteJudgeLevel level)
{
    m_round.NoteJudged(level);
    if (level == eNoteJudgeLevel::Perfect)
        ++perfectComboNum;
    else if (std::exchange(perfectComboNum, 0) != 0)
        Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
}

void ArrowsController::Report(i32 groupIndex, i32 progress, eNoteJudgeLevel level, i32 score, RankMark mark)
{
    totalScore += score;
    mark.skillID = starBossCtrl ? static_cast<u8>(starBossCtrl->GetNodeSkillID(groupIndex)) : 0;
    RoundReport report;
    report.Add(level, score, mark);
    report.Send(groupIndex + 1);

    Messenger::Broadcast(MessengerEventDef::RefreshDanceProgressRatio, progress);
    Messenger::Broadcast(MessengerEventDef::BubbleModeScoreChange, totalScore, totalNoteScore);
    if (coupleMode && coupleMode->CalculateSelfLoveValue(level, mark.nodeLevel) != 0)
        Messenger::Broadcast(MessengerEventDef::RefreshSelfLoveValue, coupleMode->SelfLoveValue(), coupleMode->MaxLoveValue);
}

void ArrowsController::UpdateComboLevel()
{
    const i32 level = m_rules.ComboLevel(perfectComboNum);
    const DancerController* dancer = m_round.Player();
    if (std::exchange(curComboLevel, level) != level && !m_round.IsCoupleDance() && dancer)
        Messenger::Broadcast(
            MessengerEventDef::ShowCharacterFootEff, dancer->RoleId(), static_cast<u8>(level), dancer->BoneFoot());
}

void ArrowsController::BeginShowtime(float endTime)
{
    showtimeEndTime = endTime;
    m_round.BeginShowTime();
}

void ArrowsController::QuitShowtime()
{
    showtimeEndTime.reset();
    m_round.QuitShowTime();
}

// ---- The play

ArrowsPlay::ArrowsPlay(eDanceGameMode mode, UIFlag window)
    : DancePlay({.m_window = window,
          .m_isWindowForAudience = false,
          .m_hasFootEffects = mode != eDanceGameMode::Dynamic,
          .m_showsGrades = true}),
      m_mode(mode)
{}

Task<bool> ArrowsPlay::Load(Ref<BaseDance>)
{
    AudioManager::InitAndroidAudio(m_mode == eDanceGameMode::Dynamic ? m_mode : eDanceGameMode::Audition);
    for (const std::string_view sound : kArrowModeSounds)
        AudioManager::PreLoadAudio("Effect@", sound);
    co_return true;
}

void ArrowsPlay::Begin(BaseDance& round)
{
    m_controller = MakeController(round);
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
    Retire(std::move(m_controller));
}

} // namespace Dance
