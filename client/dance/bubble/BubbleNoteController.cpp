#include "client/dance/bubble/BubbleNoteController.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/bubble/BubbleNoteUIPool.h"
#include "client/dance/bubble/BubbleNotes.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/round/BaseDance.h"
#include "client/sound/AudioDefine.h"

namespace Dance::MusicTool {

namespace {

constexpr i32 kTopBubbleDepth = 100;
constexpr i32 kDepthsOfBubble = 40; // A later bubble lies wholly beneath an earlier one.
constexpr i32 kBubbleRoundOffset = 2; // The server counts so.

bool IsCritical(const BubbleNote& note) { return note.Type == eNoteType::Critical; }
bool IsScored(const BubbleNote& note) { return note.Type != eNoteType::Rest && note.Type != eNoteType::Showtime; }

/// Bubbles that end in one frame are judged in this order of kinds.
int TurnOf(const Ref<UI_BubbleNoteBase>& widget)
{
    using enum eNoteChannel;
    constexpr eNoteChannel kOrder[] = {Single, Slide, Double, Long};
    return static_cast<int>(std::ranges::find(kOrder, widget->bubbleNote.Channel) - kOrder);
}

std::string_view TapSound(eNoteJudgeLevel rank, bool isCritical)
{
    if (rank == eNoteJudgeLevel::Perfect)
        return isCritical ? AudioDefine::Effect_SingleNote_Critical_Perfect : AudioDefine::Effect_SingleNote_Perfect;
    return isCritical ? AudioDefine::Effect_SingleNote_Critical : AudioDefine::Effect_SingleNote_Normal;
}

} // namespace

BubbleNoteController::BubbleNoteController(BaseDance& round, SceneObject& noteRoot, BubbleNoteUIPool& pool)
    : NoteController(&round, *round.musicData(),
          {MessengerEventDef::BubbleModeComboAdd, MessengerEventDef::BubbleModeComboStop,
              MessengerEventDef::BubbleModelChangeComboLvl, MessengerEventDef::BubbleRefreshPrefectCount},
          kBubbleRoundOffset),
      m_noteRoot(&noteRoot), m_notePool(pool), m_starBossCtrl(round.StarBoss()),
      m_totalNote(m_musicData.BubbleNotes(round.Difficulty())), m_noteLeadTime(m_musicData.NoteLeadBeat * 60 / m_musicData.BPM)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    m_rules = {ComboRule::Notes, tuning.BubblePerfectRatio(), tuning.BUbbleGreateRatio(), tuning.BubbleCoolRatio(),
        tuning.BubbleBadRatio(), tuning.BubbleCritNoteRatio()};
    m_rules.SetCombos(tuning.BubbleComboRank());
    m_critNoteScore = tuning.BubbleCritNoteScore();
    m_critRoundRatio = tuning.BubbleCritRoundRatio();

    TimeNotes();
    m_notePool.SetNoteRoot(noteRoot);
    if (m_starBossCtrl)
        InitBossScore();
    CalculateNoteTotalScore();
    round.TotalDanceRound = static_cast<i32>(TotalComboNum);
    if (m_isCoupleDance) {
        m_coupleMode = New<CoupleDanceModeCtrl>(eDanceGameMode::Bubble);
        m_coupleMode->InitData();
        m_coupleMode->CalculateTotalLoveValue(TotalComboNum);
    }
}

BubbleNoteController::~BubbleNoteController() = default;

void BubbleNoteController::Stop()
{
    m_life.End();
    m_coupleMode.reset();
    for (const Ref<UI_BubbleNoteBase>& widget : std::exchange(m_live, {}))
        if (widget) {
            if (auto* hold = dynamic_cast<UI_LongNote*>(widget.Get()))
                hold->LongEffAudio.Stop();
            Destroy(&widget->Object());
        }
    m_toRemove.clear();
    m_next = m_totalNote.size();
}

// ---- The chart

void BubbleNoteController::TimeNotes()
{
    const std::vector<float>& bounds = Config_t_system_config::Singleton().BubbleJudgeRange();
    const float firstBeat = static_cast<float>(m_musicData.FirstBeatTime) / 1000;
    bool isInRun = false;
    i32 index = 0;
    for (BubbleNote& note : m_totalNote) {
        note.NodeNumb = index++;
        const float beats = static_cast<float>(QuarterOf(note.Beat, note.NoteIndex)) * 0.25f - m_musicData.NoteLeadBeat;
        note.DisplayTime = std::max(0.0f, m_playerOffset + (firstBeat + beats * 60 / m_musicData.BPM));
        if (m_starBossCtrl && m_starBossCtrl->IsSufferSkillEffect(note.NodeNumb, eBossSkillType::KuShou))
            note.RangeList = JudgeWindows::Make(m_starBossCtrl->GetNodeSkill(note.NodeNumb)->KuShouJudgeRangeBB(), bounds);
        else
            note.RangeList = JudgeWindows::Make(bounds);
        if (m_isCoupleDance && IsCritical(note))
            note.Type = eNoteType::Normal;
        if (IsCritical(note))
            AddCriticalNote(note.NodeNumb, !isInRun, note.DisplayTime - 4 * m_musicData.BeatSeconds());
        isInRun = IsCritical(note);
    }
}

u32 BubbleNoteController::PointsOf(const BubbleNote& note) const
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    switch (note.Channel) {
    case eNoteChannel::Slide: return tuning.SlideNotePoint();
    case eNoteChannel::Long: return tuning.LongNotePoint();
    case eNoteChannel::Double: return tuning.DoubleNotePoint();
    default: return tuning.SingleNotePoint();
    }
}

bool BubbleNoteController::EndsRun(std::size_t index) const
{
    return IsCritical(m_totalNote[index]) && (index + 1 == m_totalNote.size() || !IsCritical(m_totalNote[index + 1]));
}

void BubbleNoteController::CalculateNoteTotalScore()
{
    i64 sum = 0;
    u32 runHits = 0;
    for (std::size_t index = 0; index < m_totalNote.size(); ++index) {
        const BubbleNote& note = m_totalNote[index];
        if (!IsScored(note))
            continue;
        for (int left = note.Channel == eNoteChannel::Long ? 2 : 1; left > 0; --left) {
            sum += m_rules.Of(PointsOf(note), eNoteJudgeLevel::Perfect, ++TotalComboNum, IsCritical(note));
            runHits += IsCritical(note);
        }
        if (EndsRun(index))
            sum += CritBonusOf(std::exchange(runHits, 0));
    }
    totalNoteScore = static_cast<i32>(sum);
}

// The boss makes one judgement for each note, also for a long one.
void BubbleNoteController::InitBossScore()
{
    ScoreBoss(*m_starBossCtrl, static_cast<i32>(m_totalNote.size()), [this](std::size_t index) -> BossNote {
        const BubbleNote& note = m_totalNote[index];
        return {PointsOf(note), IsScored(note) ? 1 : 0, IsCritical(note), EndsRun(index)};
    });
    m_starBossCtrl->TimeSkills(static_cast<i32>(m_totalNote.size()), [this](i32 index) {
        const float shown = m_totalNote.at(static_cast<std::size_t>(index)).DisplayTime;
        return std::pair(shown, shown + m_noteLeadTime);
    });
}

// ---- The bubbles

void BubbleNoteController::Update()
{
    if (!StepClock())
        return;
    if (m_starBossCtrl)
        m_starBossCtrl->Update(m_sourceTime);
    if (m_next < m_totalNote.size() && m_sourceTime >= m_totalNote[m_next].DisplayTime)
        TakeNextNote();
    QuitShowtime();
    RetireNotes();
    // The end waits for the last bubble, whose marks would otherwise come after it.
    if (m_next == m_totalNote.size() && m_live.empty() && (m_sourceTime == 0 || m_sourceTime >= m_musicEndTime))
        Finish();
}

void BubbleNoteController::TakeNextNote()
{
    const BubbleNote& note = m_totalNote[m_next++];
    if (note.Type == eNoteType::Showtime)
        BeginShowtime(note.DisplayTime + static_cast<float>(note.Duration) * 15 / m_musicData.BPM);
    else if ((note.Type == eNoteType::Normal || IsCritical(note)) && !m_isAudience)
        ShowNote(note);
}

void BubbleNoteController::ShowNote(const BubbleNote& note)
{
    const bool isCritical = IsUnbroken(note.NodeNumb);
    const eBoomEffectType boom = note.Channel == eNoteChannel::Long ? eBoomEffectType::Hold
                                 : isCritical                       ? BubbleNoteUIPool::GetCritBoomType(m_currentComboLvl)
                                                                    : eBoomEffectType::Common;
    UI_BubbleNoteBase* widget = m_notePool.GetNote(note.Channel, boom, isCritical);
    if (!widget)
        return;
    if (m_live.empty())
        m_maxDepth = kTopBubbleDepth;
    widget->ResetUIDepth(m_maxDepth -= kDepthsOfBubble);
    if (auto* hold = dynamic_cast<UI_LongNote*>(widget))
        hold->pressDownHandle = {this, &BubbleNoteController::OnPressDownLongNote};
    // A frame comes a little after the display time. The ring makes up for that, so that the note is due on its beat.
    const float lead = std::max(0.0f, note.DisplayTime + m_noteLeadTime - m_sourceTime);
    widget->StartJudge(note, lead, m_musicData.BPM, {this, &BubbleNoteController::OnNoteJudged});
    widget->RefreshComboModfiy(m_currentComboLvl);
    widget->RefreshLoveModfiy(m_isInCoupleLove);
    m_live.emplace_back(widget);
}

void BubbleNoteController::OnNoteJudged(UI_BubbleNoteBase& widget)
{
    if (std::exchange(widget.IsInPool, true))
        return;
    widget.isJudge = true;
    m_toRemove.emplace_back(&widget);
    if (widget.bubbleNote.Channel == eNoteChannel::Long)
        return;
    CreateJudgeRank(widget.FinishRank(), widget.MarkPlace());
    AudioManager::PlayAndroidAudio(
        TapSound(widget.FinishRank(), IsUnbroken(widget.bubbleNote.NodeNumb)), eAudioChannel::Sound_Effect);
}

void BubbleNoteController::OnPressDownLongNote(UI_LongNote& widget)
{
    if (widget.PressRank() != eNoteJudgeLevel::Miss)
        calcNoteScore(widget.bubbleNote, widget.PressRank(), false);
    widget.HoldObject = m_notePool.GetLongHoldObj(widget.MarkPlace());
    Modules::UI::ShowComboChild(widget.HoldObject.Get(), m_currentComboLvl);
    widget.LongEffAudio.Play(
        IsUnbroken(widget.bubbleNote.NodeNumb) ? AudioDefine::Effect_LongNote_Critical : AudioDefine::Effect_LongNote_Normal);
    CreateJudgeRank(widget.PressRank(), widget.MarkPlace());
}

void BubbleNoteController::RetireNotes()
{
    const auto isGone = [](const Ref<UI_BubbleNoteBase>& widget) { return !widget; }; // The dance window may have closed.
    std::erase_if(m_live, isGone);
    std::erase_if(m_toRemove, isGone);
    for (const Ref<UI_BubbleNoteBase>& widget : m_live) {
        if (widget->IsInPool || !widget->IsEnd())
            continue;
        if (widget->bubbleNote.Channel == eNoteChannel::Slide && widget->FinishRank() != eNoteJudgeLevel::Miss) {
            widget->PlayerBoomEffect();
            OnNoteJudged(*widget);
        } else {
            widget->IsInPool = true;
            m_toRemove.push_back(widget);
        }
    }
    std::ranges::stable_sort(m_toRemove, {}, TurnOf);
    for (const Ref<UI_BubbleNoteBase>& widget : std::exchange(m_toRemove, {})) {
        if (auto* hold = dynamic_cast<UI_LongNote*>(widget.Get()))
            RetireLongNote(*hold);
        else if (!widget->isJudge)
            CreateJudgeRank(widget->FinishRank(), widget->MarkPlace());
        widget->isJudge = true;
        calcNoteScore(widget->bubbleNote, widget->FinishRank(), true);
        m_notePool.DisposeNote(*widget);
        std::erase(m_live, widget);
    }
}

void BubbleNoteController::RetireLongNote(UI_LongNote& widget)
{
    m_notePool.DisposeEffect(std::exchange(widget.HoldObject, nullptr).Get());
    widget.LongEffAudio.Stop();
    if (widget.FinishRank() != eNoteJudgeLevel::Miss) {
        widget.PlayerBoomEffect();
        AudioManager::PlayAndroidAudio(IsUnbroken(widget.bubbleNote.NodeNumb) ? AudioDefine::Effect_LongNote_CriticalEnd
                                                                              : AudioDefine::Effect_LongNote_NormalEnd,
            eAudioChannel::Sound_Effect);
    }
    CreateJudgeRank(widget.FinishRank(), widget.MarkPlace());
    if (widget.PressRank() == eNoteJudgeLevel::Miss)
        calcNoteScore(widget.bubbleNote, eNoteJudgeLevel::Miss, false);
}

void BubbleNoteController::CreateJudgeRank(eNoteJudgeLevel rank, const Vec2& place)
{
    m_notePool.ShowRank(rank, place);
    if (m_isInCoupleLove && m_noteRoot)
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, std::vector{m_noteRoot->ToWorld(Vec3(place, 0))});
}

// ---- The score

void BubbleNoteController::calcNoteScore(const BubbleNote& note, eNoteJudgeLevel rank, bool isFinal)
{
    if (m_starBossCtrl)
        m_starBossCtrl->ShowBossScore(note.NodeNumb);
    Judge({.m_rank = rank,
        .m_points = PointsOf(note),
        .m_nodeType = static_cast<u8>(note.Channel),
        .m_key = note.NodeNumb,
        .m_isFinal = isFinal,
        .m_isLast = isFinal && note.NodeNumb + 1 >= std::ssize(m_totalNote),
        .m_skillId = static_cast<u8>(m_starBossCtrl ? m_starBossCtrl->GetNodeSkillID(note.NodeNumb) : 0)});
    if (m_coupleMode)
        AddLove(rank);
}

void BubbleNoteController::AddLove(eNoteJudgeLevel rank)
{
    if (m_coupleMode->UpdateLoveCombo(m_comboNow)) {
        m_isInCoupleLove = m_coupleMode->IsInComboLove();
        for (const Ref<UI_BubbleNoteBase>& widget : m_live)
            widget->RefreshLoveModfiy(m_isInCoupleLove);
    }
    if (m_coupleMode->CalculateSelfLoveValue(rank, 1) != 0)
        Messenger::Broadcast(MessengerEventDef::RefreshSelfLoveValue, m_coupleMode->SelfLoveValue(), m_coupleMode->MaxLoveValue);
}

i32 BubbleNoteController::AdjustScore(const Judgement& judgement, i32 score) const
{
    return m_starBossCtrl ? m_starBossCtrl->AdjustScore(judgement.m_key, judgement.m_rank, score) : score;
}

void BubbleNoteController::OnComboLevel()
{
    for (const Ref<UI_BubbleNoteBase>& widget : m_live)
        widget->RefreshComboModfiy(m_currentComboLvl);
}

void BubbleNoteController::OnRunBroken()
{
    for (const Ref<UI_BubbleNoteBase>& widget : m_live) {
        if (IsUnbroken(widget->bubbleNote.NodeNumb))
            continue;
        widget->ShowCritical(false);
        widget->BoomType = widget->bubbleNote.Channel == eNoteChannel::Long ? eBoomEffectType::Hold : eBoomEffectType::Common;
    }
}

} // namespace Dance::MusicTool
