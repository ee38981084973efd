/*
 * Runs the bubble chart: it times the notes, shows each as a pooled widget, and turns what the
 * widgets report into marks, sounds and scores. TimeNotes fixes the display times once; Update
 * then takes notes in order with m_next and keeps the shown ones in m_live. A judged or expired
 * widget waits in m_toRemove until RetireNotes scores it and returns it to the pool. IsInPool
 * marks a widget as already queued, and isJudge says that its mark has been dealt with. A long
 * note is scored twice, for its press and for its end.
 */
#include "client/dance/bubble/BubbleNoteController.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/bubble/BubbleNoteUIPool.h"
#include "client/dance/bubble/BubbleNotes.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/RoundEvents.h"
#include "client/sound/AudioDefine.h"
#include "engine/scene/Clock.h"

namespace Dance::MusicTool {

namespace {

constexpr i32 kTopBubbleDepth = 100;
constexpr i32 kDepthsOfBubble = 40; // A later bubble lies wholly beneath an earlier one.
constexpr i32 kBubbleRoundOffset = 2; // The server counts so.

bool IsCritical(const BubbleNote& note) { return note.Type == eNoteType::Critical; }

/// Bubbles that end in one frame are judged in this order of kinds.
int TurnOf(const Ref<UI_BubbleNoteBase>& widget)
{
    using enum eNoteChannel;
    constexpr eNoteChannel kOrder[] = {Single, Slide, Double, Long};
    // A kind that is not in the list gets 4, one past the last index, and so comes last.
    return static_cast<int>(std::ranges::find(kOrder, widget->bubbleNote.Channel) - kOrder);
}

std::string_view TapSound(eNoteJudgeLevel rank, bool isCritical)
{
    if (rank == eNoteJudgeLevel::Perfect)
        return isCritical ? AudioDefine::Effect_SingleNote_Critical_Perfect : AudioDefine::Effect_SingleNote_Perfect;
    return isCritical ? AudioDefine::Effect_SingleNote_Critical : AudioDefine::Effect_SingleNote_Normal;
}

} // namespace

// The lead time is the lead in beats turned into seconds: 4 beats at 120 BPM give 2 seconds.
// TimeNotes must run before TimeBossSkills, which is handed the display times that it sets.
BubbleNoteController::BubbleNoteController(BaseDance& round, SceneObject& noteRoot, BubbleNoteUIPool& pool)
    : NoteController(&round, *round.musicData(),
          {MessengerEventDef::BubbleModeComboAdd, MessengerEventDef::BubbleModeComboStop,
              MessengerEventDef::BubbleModelChangeComboLvl, MessengerEventDef::BubbleRefreshPrefectCount},
          kBubbleRoundOffset),
      m_noteRoot(&noteRoot), m_notePool(pool), m_totalNote(m_musicData.BubbleNotes(round.Difficulty())),
      m_noteLeadTime(m_musicData.NoteLeadBeat * 60 / m_musicData.BPM)
{
    SetSheet(BubbleSheet(m_musicData, round.Difficulty(), m_isCoupleDance));
    round.TotalDanceRound = static_cast<i32>(TotalComboNum);
    TimeNotes();
    m_notePool.SetNoteRoot(noteRoot);
    TimeBossSkills(m_totalNote, m_noteLeadTime);
}

BubbleNoteController::~BubbleNoteController() = default;

// Bubbles still on screen are destroyed, not scored or returned to the pool. The sound of a hold
// is stopped while its widget still exists, and m_next moves to the end so that no further note is
// taken.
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
        // The position counts in quarters of a beat. Quarter 18 is beat 4.5; with a lead of 4
        // beats the bubble appears at beat 0.5, which at 120 BPM is 0.25 seconds after the first
        // beat.
        const float beats = static_cast<float>(QuarterOf(note.Beat, note.NoteIndex)) * 0.25f - m_musicData.NoteLeadBeat;
        // A note too near the start for its full lead would get a negative time, so it appears at
        // 0.
        note.DisplayTime = std::max(0.0f, m_playerOffset + (firstBeat + beats * 60 / m_musicData.BPM));
        note.RangeList = WindowsOf(note.NodeNumb, bounds);
        // Couple dances have no critical notes. The change must come before the run check below,
        // or their runs would still be announced.
        if (m_isCoupleDance && IsCritical(note))
            note.Type = eNoteType::Normal;
        // Only the first note of a run announces it, four beats before it appears. A note of
        // another type ends the run, so the next critical one announces again.
        if (IsCritical(note) && !isInRun)
            AnnounceCriticalRun(note.DisplayTime - 4 * m_musicData.BeatSeconds());
        isInRun = IsCritical(note);
    }
}

// ---- The bubbles

void BubbleNoteController::Update()
{
    if (!StepClock())
        return;
    // One note is taken in a frame. Notes with the same display time come out in successive
    // frames, and ShowNote shortens the lead of the later ones.
    if (m_next < m_totalNote.size() && m_sourceTime >= m_totalNote[m_next].DisplayTime)
        TakeNextNote();
    QuitShowtime();
    // This runs before the check for the end, so the round can finish in the same frame in which
    // the last bubble leaves.
    RetireNotes();
    // The end waits for the last bubble, whose marks would otherwise come after it.
    if (m_next == m_totalNote.size() && m_live.empty() && (m_sourceTime == 0 || m_sourceTime >= m_musicEndTime))
        Finish();
}

void BubbleNoteController::TakeNextNote()
{
    const BubbleNote& note = m_totalNote[m_next++];
    // Duration counts in quarters of a beat, each lasting 15 / BPM seconds: 16 of them at 120 BPM
    // make 2 seconds.
    if (note.Type == eNoteType::Showtime)
        BeginShowtime(note.DisplayTime + static_cast<float>(note.Duration) * 15 / m_musicData.BPM);
    else if ((note.Type == eNoteType::Normal || IsCritical(note)) && !m_isAudience)
        ShowNote(note);
}

void BubbleNoteController::ShowNote(const BubbleNote& note)
{
    const bool isCritical = IsUnbroken(note.NodeNumb);
    // A long note keeps the hold burst even when critical. Other channels take the burst of the
    // current combo level while the critical run is unbroken.
    const eBoomEffectType boom = note.Channel == eNoteChannel::Long ? eBoomEffectType::Hold
                                 : isCritical                       ? BubbleNoteUIPool::GetCritBoomType(m_currentComboLvl)
                                                                    : eBoomEffectType::Common;
    UI_BubbleNoteBase* widget = m_notePool.GetNote(note.Channel, boom, isCritical);
    if (!widget)
        return;
    // Depths start afresh once the screen is empty: the first bubble gets 60, the next 20, then
    // -20. While bubbles remain, the count goes on down so that new ones stay beneath them.
    if (m_live.empty())
        m_maxDepth = kTopBubbleDepth;
    widget->ResetUIDepth(m_maxDepth -= kDepthsOfBubble);
    if (auto* hold = dynamic_cast<UI_LongNote*>(widget))
        hold->pressDownHandle = {this, &BubbleNoteController::OnPressDownLongNote};
    // A frame comes a little after the display time. The ring makes up for that, so that the note is due on its beat.
    const float lead = std::max(0.0f, note.DisplayTime + m_noteLeadTime - m_sourceTime);
    // With a display time of 10 seconds, a lead of 2 and the clock at 10.03, the ring gets 1.97
    // seconds.
    widget->StartJudge(note, lead, m_musicData.BPM, {this, &BubbleNoteController::OnNoteJudged});
    widget->RefreshComboModfiy(m_currentComboLvl);
    widget->RefreshLoveModfiy(m_isInCoupleLove);
    m_live.emplace_back(widget);
}

void BubbleNoteController::OnNoteJudged(UI_BubbleNoteBase& widget)
{
    // The first report wins. A widget already queued would otherwise be marked and scored twice.
    if (std::exchange(widget.IsInPool, true))
        return;
    widget.isJudge = true;
    m_toRemove.emplace_back(&widget);
    // The mark and the sound for the end of a long note come from RetireLongNote.
    if (widget.bubbleNote.Channel == eNoteChannel::Long)
        return;
    CreateJudgeRank(widget.FinishRank(), widget.MarkPlace());
    AudioManager::PlayAndroidAudio(
        TapSound(widget.FinishRank(), IsUnbroken(widget.bubbleNote.NodeNumb)), eAudioChannel::Sound_Effect);
}

void BubbleNoteController::OnPressDownLongNote(UI_LongNote& widget)
{
    // A missed press is not scored here, because RetireLongNote does it. Either way a long note
    // gets exactly one judgement for its press.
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
        // The due moment is moved from the music clock to the engine clock in each frame, so the
        // bubble follows the music if the two drift. With the engine at 50, a display time of 10,
        // a lead of 2 and the music at 11, the note is due at 51.
        widget->SetPerfectTime(Clock::Time() + widget->bubbleNote.DisplayTime + m_noteLeadTime - m_sourceTime);
        if (widget->IsInPool || !widget->IsEnd())
            continue;
        // A slide that was not missed is reported here, once it has run out, with the same mark
        // and sound as a tap. Everything else that ends is queued without a mark, which the loop
        // below adds.
        if (widget->bubbleNote.Channel == eNoteChannel::Slide && widget->FinishRank() != eNoteJudgeLevel::Miss) {
            widget->PlayerBoomEffect();
            OnNoteJudged(*widget);
        } else {
            widget->IsInPool = true;
            // The widget stays in m_live for now, since erasing it here would upset the loop over
            // that list.
            m_toRemove.push_back(widget);
        }
    }
    // The sort is stable, so bubbles of one kind keep the order in which they were queued.
    std::ranges::stable_sort(m_toRemove, {}, TurnOf);
    for (const Ref<UI_BubbleNoteBase>& widget : std::exchange(m_toRemove, {})) {
        if (auto* hold = dynamic_cast<UI_LongNote*>(widget.Get()))
            RetireLongNote(*hold);
        else if (!widget->isJudge)
            CreateJudgeRank(widget->FinishRank(), widget->MarkPlace());
        widget->isJudge = true;
        // This is the final judgement of the note. For a long note it follows the one for the
        // press, which has been made by now in every case.
        calcNoteScore(widget->bubbleNote, widget->FinishRank(), true);
        m_notePool.DisposeNote(*widget);
        std::erase(m_live, widget);
    }
}

// Closes a hold: the effect and the looping state go first, then the burst and sound if the end
// was not missed. HoldObject is emptied as it is given back, so that a reused widget does not keep
// an effect that belongs to the pool.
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
    // A press that never came or was missed is scored now, before RetireNotes scores the end.
    if (widget.PressRank() == eNoteJudgeLevel::Miss)
        calcNoteScore(widget.bubbleNote, eNoteJudgeLevel::Miss, false);
}

// During couple love each mark also sends a heart flight from the same spot, converted from the
// note root's space to world space.
void BubbleNoteController::CreateJudgeRank(eNoteJudgeLevel rank, const Vec2& place)
{
    m_notePool.ShowRank(rank, place);
    if (m_isInCoupleLove && m_noteRoot)
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, std::vector{m_noteRoot->ToWorld(Vec3(place, 0))});
}

// ---- The score

void BubbleNoteController::calcNoteScore(const BubbleNote& note, eNoteJudgeLevel rank, bool isFinal)
{
    Judge({.m_level = rank,
        .m_node = note.NodeNumb,
        .m_isFinal = isFinal,
        .m_mark = {.m_nNodeType = static_cast<u8>(note.Channel)}});
}

// The last note's final judgement also closes a report, so that a partly filled one is not left
// over. With 120 notes that is node 119; the press of a long note there does not count.
bool BubbleNoteController::EndsReport(const Judgement& judgement) const
{
    const bool isLast = judgement.m_isFinal && judgement.m_node + 1 >= std::ssize(m_totalNote);
    return isLast || NoteController::EndsReport(judgement);
}

void BubbleNoteController::OnComboLevel()
{
    for (const Ref<UI_BubbleNoteBase>& widget : m_live)
        widget->RefreshComboModfiy(m_currentComboLvl);
}

// Bubbles already on screen were dressed when they appeared, so those whose run has now broken
// lose the critical look and the stronger burst. Long notes keep their hold burst.
void BubbleNoteController::OnRunBroken()
{
    for (const Ref<UI_BubbleNoteBase>& widget : m_live) {
        if (IsUnbroken(widget->bubbleNote.NodeNumb))
            continue;
        widget->ShowCritical(false);
        widget->BoomType = widget->bubbleNote.Channel == eNoteChannel::Long ? eBoomEffectType::Hold : eBoomEffectType::Common;
    }
}

void BubbleNoteController::OnLoveCombo()
{
    for (const Ref<UI_BubbleNoteBase>& widget : m_live)
        widget->RefreshLoveModfiy(m_isInCoupleLove);
}

} // namespace Dance::MusicTool
