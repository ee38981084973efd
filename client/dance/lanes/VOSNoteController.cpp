/*
 * Plays a lane chart against the song clock: it times the notes, puts a widget on the screen when
 * one is due, hands touches to the widgets and scores the outcome. The queues hold pointers into
 * m_totalNote, so that list must not be changed once ReadNotes has run. Update fixes the order of
 * a frame: clock, new note, touches, scoring, then the widgets' own timing. Taps report to
 * onClickSingleNote and leave through m_uiRemoveList, while RetireLongNotes sweeps up holds and
 * slides; both paths end in calcNoteScore.
 */
#include "client/dance/lanes/VOSNoteController.h"

#include "client/config/SystemConfigTable.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/lanes/LaneEvents.h"
#include "client/dance/lanes/LanePoints.h"
#include "client/dance/lanes/UI_VOSTatget.h"
#include "client/dance/lanes/VOSNoteManager.h"
#include "client/dance/lanes/VOSNotes.h"
#include "client/dance/round/BaseDance.h"
#include "client/sound/AudioDefine.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Dance::MusicTool {

namespace {

constexpr float kExtraLeadBeats = 3; // A lane note is seen so much longer than a bubble.

bool IsCritical(const VOSNote& note) { return note.NoteType == eNoteType::Critical; }
i32 QuarterOfNote(const VOSNote& note) { return QuarterOf(note.Beat, note.Note); }

bool CheckIsLongHead(const VOSNote& note)
{
    // The pieces of a hold share startNote, which spells the place of its first piece. A piece at
    // beat 12, note 8 is therefore the head if the text is "12_8_" and the name of its own
    // channel.
    return note.startNote == Format("{0}_{1}_{2}", note.Beat, note.Note, NameOf(note.Channel));
}

} // namespace

VOSNoteController::VOSNoteController(
    BaseDance* round, MusicData& chart, const VOSMusicData* laneChart, i32 difficulty, UI_VOSTatget& target, VOSNoteManager& pool)
    : NoteController(round, chart,
          {MessengerEventDef::VOSOnComboAdd, MessengerEventDef::VOSOnComboStop, MessengerEventDef::VOSOnRefreshLevel,
              MessengerEventDef::VOSOnRefreshPrefectCount, MessengerEventDef::VOSOnRefreshScore},
          0),
      m_vosWnd(&target), m_notePool(pool), m_noteLeadTime((chart.NoteLeadBeat + kExtraLeadBeats) * 60 / chart.BPM)
{
    // An audience gets no lanes and no effects. Its notes are still read and timed, but
    // CreateNextNote is not called for them.
    if (!m_isAudience) {
        target.OnShow(*this);
        target.OnCreateRankFx(pool);
    }
    pool.SetNoteRoot(target.NoteRoot());
    // Any difficulty other than 1 or 2 reads the notes of 3. Without a chart the list stays empty.
    if (laneChart)
        m_totalNote = laneChart->GetScoreNotes(difficulty == 1 || difficulty == 2 ? difficulty : 3);
    // The order matters: ReadNotes numbers the notes before the sheet is built from them, and the
    // total is worked out from the sheet.
    ReadNotes();
    SetSheet(LaneSheet(chart, m_totalNote));
    totalNoteScore = CalculateNoteTotalScore();
    if (round)
        round->TotalDanceRound = static_cast<i32>(TotalComboNum);
    TimeBossSkills(m_totalNote, m_noteLeadTime);
}

void VOSNoteController::EndGame()
{
    // Each list is swapped out before its widgets go back to the pool, so a second EndGame finds
    // nothing to give back. A widget may already be null here if its object is gone.
    for (const Ref<UI_Note_VOS>& widget : std::exchange(m_uiList, {}))
        if (widget)
            m_notePool.Give(widget->Object());
    for (const Ref<UI_LongNote_VOS>& widget : std::exchange(m_uiLongList, {}))
        if (widget) {
            widget->audio.Stop();
            m_notePool.Give(widget->Object());
        }
    m_uiRemoveList.clear();
    m_noteQueue.clear();
    m_typeQueue.clear();
    if (m_vosWnd)
        m_vosWnd->OnHide();
}

// ---- The chart

void VOSNoteController::ReadNotes()
{
    const std::vector<float>& bounds = Config_t_system_config::Singleton().VOSJudgeRange();
    const float firstBeat = static_cast<float>(m_musicData.FirstBeatTime) / 1000;
    bool isInRun = false;
    for (i32 index = 0; VOSNote & note : m_totalNote) {
        note.NodeNumb = index++;
        const bool isMark = note.Channel == eVOSChannel::Type;
        // Note counts quarters of a beat. With a lead of 4, note 2 of beat 10 lies at 10.5 - 4 =
        // 6.5 beats; a playable note then appears at 2.5, a Start mark takes effect at 8.5 and
        // other marks at 6.5.
        const float shift = !isMark ? -4.0f : note.typeNoteType == eVOSTypeNote::Start ? 2.0f : 0.0f;
        const float beats =
            static_cast<float>(note.Note) * 0.25f + static_cast<float>(note.Beat) - m_musicData.NoteLeadBeat + shift;
        // A note whose time would fall before the song is due at once, at zero.
        note.DisplayTime = std::max(0.0f, firstBeat + beats * m_musicData.BeatSeconds() + m_playerOffset);
        note.RangeList = WindowsOf(note.NodeNumb, bounds);
        // Both queues keep the order of the chart, and only their front is tested later, so the
        // chart must be sorted by time: a note out of order would wait behind a later one.
        if (!isMark)
            m_noteQueue.push_back(&note);
        else if (note.DisplayTime <= m_musicEndTime)
            m_typeQueue.push_back(&note);
        if (!IsScored(note))
            continue;
        // A run is announced once, at its first critical note. Notes that are not scored are
        // passed over above and so do not break a run.
        if (IsCritical(note) && !isInRun)
            AnnounceCriticalRun(note.DisplayTime);
        isInRun = IsCritical(note);
    }
}

// The bonus of each run counts the critical notes of the earlier runs again, so a perfect song stays a little below this.
i32 VOSNoteController::CalculateNoteTotalScore() const
{
    i32 sum = m_sheet.BestScore();
    for (u32 runHits = 0, earlier = 0; const ScoreStep& step : m_sheet.m_steps) {
        runHits += step.m_isSpecial;
        if (!step.m_endsRun)
            continue;
        // For runs of 5 and 4 critical notes, the first adds RunBonus(5) - RunBonus(5), which is
        // nothing, and the second adds RunBonus(9) - RunBonus(4).
        sum += m_sheet.m_rules.RunBonus(earlier + runHits) - m_sheet.m_rules.RunBonus(runHits);
        earlier += std::exchange(runHits, 0);
    }
    return sum;
}

// ---- The song

void VOSNoteController::Update()
{
    if (!m_vosWnd) // The notes have gone with their window.
        return Finish();
    if (!StepClock())
        return;
    // This is the clock time at which the song stood at zero: 88 if the clock shows 100 and the
    // song is at 12. It is taken anew each frame, so a correction of m_sourceTime reaches the
    // notes already on the screen.
    const double songBegan = Clock::Time() - m_sourceTime;
    for (const Ref<UI_Note_VOS>& widget : m_uiList)
        widget->FollowSong(songBegan);
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList)
        widget->FollowSong(songBegan);
    // At most one note is taken from the queue in a frame, so the second of two notes due together
    // is made a frame later.
    if (!m_noteQueue.empty() && m_sourceTime >= m_noteQueue.front()->DisplayTime) {
        const VOSNote& note = *m_noteQueue.front();
        m_noteQueue.pop_front();
        if ((note.NoteType == eNoteType::Normal || IsCritical(note)) && !m_isAudience)
            CreateNextNote(note);
    }
    StepTypeNotes();
    m_vosWnd->OpenNewTouch(); // It runs before the passes, so that a touch is scored in its own frame.
    RetireTaps();
    RetireLongNotes();
    // The passes above have removed the retired widgets from the lists, so an object already given
    // back gets no further step.
    for (const Ref<UI_Note_VOS>& widget : m_uiList)
        widget->UpdateTime();
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList)
        widget->UpdateTime();
    // The end waits for the notes on the screen, whose marks would otherwise be lost.
    if (m_sourceTime >= m_musicEndTime && m_uiList.empty() && m_uiLongList.empty())
        Finish();
}

void VOSNoteController::StepTypeNotes()
{
    if (!m_typeQueue.empty() && m_sourceTime >= m_typeQueue.front()->DisplayTime) {
        const VOSNote& mark = *m_typeQueue.front();
        m_typeQueue.pop_front();
        if (mark.Type == eVOSNoteType::ShowTime && mark.typeNoteType == eVOSTypeNote::Start) {
            // Duration counts quarters of a beat. The 2 beats taken off cancel the shift that
            // ReadNotes gives a Start mark: with a duration of 32 and beats of 0.5 seconds, the
            // show time ends (8 - 2) * 0.5 = 3 seconds after DisplayTime.
            BeginShowtime(mark.DisplayTime + (static_cast<float>(mark.Duration) / 4 - 2) * m_musicData.BeatSeconds());
            Messenger::Broadcast(MessengerEventDef::VOSOnShowTimeState, true);
        }
    }
    // The lanes come back only if notes are still to come.
    if (QuitShowtime() && !m_noteQueue.empty())
        Messenger::Broadcast(MessengerEventDef::VOSOnShowTimeState, false);
}

void VOSNoteController::CreateNextNote(const VOSNote& note)
{
    // A note that falls due during a show time brings the lanes back before it ends.
    if (IsShowtime())
        Messenger::Broadcast(MessengerEventDef::VOSOnShowTimeState, false);
    const UI_Note_VOS::Flight flight{Clock::Time() - m_sourceTime, m_noteLeadTime, m_musicData.BPM};
    // Takes an object from the pool and lists its widget. If there is no object or it lacks the
    // widget, the list stays as it was and the caller gets null.
    const auto take = [this]<class Widget>(VOSNoteManager::Kind kind, std::vector<Ref<Widget>>& list) {
        SceneObject* object = m_notePool.Take(kind);
        Widget* widget = object ? object->Get<Widget>() : nullptr;
        if (widget) {
            // The depth falls by two with each widget, as in 100, 98, 96, so an earlier note keeps
            // the higher depth.
            widget->SetDepth(std::exchange(m_curDepth, m_curDepth - 2));
            list.emplace_back(widget);
        }
        return widget;
    };
    if (note.Type == eVOSNoteType::单键) {
        UI_Note_VOS* tap = take(VOSNoteManager::SimpleNote, m_uiList);
        if (!tap)
            return;
        // Only the Head of a double carries the line to its other half. The line is a pool object
        // of its own, which RetireTaps gives back separately.
        if (note.doubleNoteType == eVOSDoubleType::Head && (tap->Path = m_notePool.Take(VOSNoteManager::DoubleLine)))
            tap->Path->SetParent(&tap->Object(), Keep::Local);
        tap->Init(note, flight, {this, &VOSNoteController::onClickSingleNote});
        tap->SetNoteSkin(m_notePool.NoteSkin());
    } else if (note.Type == eVOSNoteType::长键 || note.Type == eVOSNoteType::滑键) {
        const VOSNoteManager::Kind kind = note.Type == eVOSNoteType::滑键            ? VOSNoteManager::SliderNote
                                          : note.longNoteType == eVOSLongType::Start ? VOSNoteManager::LongStartNote
                                                                                     : VOSNoteManager::LongNodeNote;
        if (UI_LongNote_VOS* widget = take(kind, m_uiLongList)) {
            widget->Init(note, flight, FindRelatedPiece(note), {this, &VOSNoteController::OnHitLongNote});
            widget->ChooseSkin(m_notePool.NoteSkin());
        }
    }
}

// A Node joins the piece beside it. A Start or a Drag leads to the next Node or End.
const VOSNote* VOSNoteController::FindRelatedPiece(const VOSNote& piece) const
{
    using enum eVOSLongType;
    // An End has nothing after it, and other kinds of note have no pieces, so these return null
    // without the warning below.
    if (piece.Type != eVOSNoteType::长键 || piece.longNoteType == End)
        return nullptr;
    const auto found = std::ranges::find_if(m_totalNote, [&](const VOSNote& other) {
        if (other.Type != eVOSNoteType::长键 || other.startNote != piece.startNote)
            return false;
        if (piece.longNoteType == Node)
            return QuarterOfNote(other) == QuarterOfNote(piece) && other.Channel != piece.Channel;
        // The first Node or End in the chart will do for a Start. A Drag needs a later one: at
        // quarter 42 it passes over a Node at 40.
        return (other.longNoteType == Node || other.longNoteType == End) &&
               (piece.longNoteType == Start || QuarterOfNote(other) > QuarterOfNote(piece));
    });
    if (found != m_totalNote.end())
        return &*found;
    Log::Warning("The {0} piece of the hold {1} leads nowhere; it is shown alone", NameOf(piece.longNoteType), piece.startNote);
    return nullptr;
}

// ---- Touches

i32 VOSNoteController::FindChannel(const Vec2& pos)
{
    const SceneObject* hit = UITouches::Raycast(pos);
    const bool isButton = hit && (hit->Tag() == "VOSBtn" || (hit->Parent() && hit->Parent()->Name() == "Btn_BG"));
    // The lane comes from the name of the object hit. 0 stands for no lane, both when no button is
    // hit and when its name is not a number.
    return isButton ? Parse<i32>(hit->Name()).value_or(0) : 0;
}

UI_LongNote_VOS* VOSNoteController::FirstOpenLongNote(i32 lane) const
{
    // Widgets are listed in the order they were made, so the first match is the earliest piece
    // still open.
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList)
        if (widget->Lane() == lane && !widget->IsShowOver() && !widget->isDone)
            return widget.Get();
    return nullptr;
}

bool VOSNoteController::StartClick(i32 lane)
{
    const auto tap = std::ranges::find_if(m_uiList, [lane](const auto& widget) { return widget->Lane() == lane; });
    const UI_LongNote_VOS* waiting = FirstOpenLongNote(lane);
    // A touch goes to whichever comes first, and to the hold on a tie. With a tap at quarter 40
    // and an open hold piece at 36, the answer is false and OpenNewTouch tries the hold.
    if (tap == m_uiList.end() || (waiting && QuarterOfNote(waiting->vosNote) <= QuarterOfNote((*tap)->vosNote)))
        return false;
    (*tap)->CheakClick();
    // False is also the answer if the tap was tried but not judged, and the hold then gets its
    // chance.
    return (*tap)->isDone;
}

std::optional<std::string> VOSNoteController::StartLongNote(i32 lane)
{
    // Unlike FirstOpenLongNote, this search stops at a finished piece as well. Such a piece blocks
    // the lane for a new grip until it is over.
    const auto found =
        std::ranges::find_if(m_uiLongList, [lane](const auto& one) { return one->Lane() == lane && !one->IsShowOver(); });
    if (found == m_uiLongList.end() || (*found)->isDone)
        return {};
    UI_LongNote_VOS& widget = **found;
    if (widget.IsSlide())
        widget.CheckPressStart();
    else if (widget.IsPiece(eVOSLongType::Start))
        widget.CheakLongPress();
    // A slide that is pressed but not yet dragged returns the common slide key; DragNote matches
    // that key by SendType and not by startNote.
    if (widget.isPress)
        return std::string(kSliderHead);
    return widget.isDone ? std::optional(widget.vosNote.startNote) : std::nullopt;
}

// Returns whether the finger keeps its grip. Only the first piece that is neither a head nor over
// decides, except that a finished Drag may pass the finger on to the next one.
bool VOSNoteController::DragNote(i32 lane, const Vec2& dir, const std::string& head)
{
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList) {
        const VOSNote& note = widget->vosNote;
        if (widget->Lane() != lane || CheckIsLongHead(note) || widget->IsShowOver())
            continue;
        // The piece in reach must belong to what the finger holds. A missed piece, or one of
        // another hold, ends the grip.
        if (widget->IsMiss || (head == kSliderHead ? note.SendType != eNoteChannel::Slide : note.startNote != head))
            return false;
        if (widget->IsSlide()) {
            widget->CheakSliderDrag(dir);
            // A slide lets go of its finger as soon as it is done.
            return !widget->isDone;
        }
        if (widget->IsPiece(eVOSLongType::Drag) && widget->isDone && widget->IsOverHarf()) {
            widget->audio.Stop();
            continue;
        }
        if (widget->IsPiece(eVOSLongType::Drag) || widget->IsPiece(eVOSLongType::Node))
            widget->CheakLongDrag();
        else if (widget->IsPiece(eVOSLongType::End)) // A finger is never quite at rest, and has not let go.
            widget->CheckPressKeep();
        break;
    }
    // With no piece in this lane yet, the finger keeps its grip and may wait for the next one.
    return true;
}

bool VOSNoteController::KeepPressNote(i32 lane)
{
    UI_LongNote_VOS* widget = FirstOpenLongNote(lane);
    if (!widget || !(widget->IsPiece(eVOSLongType::Node) || widget->IsPiece(eVOSLongType::End)))
        return true;
    widget->CheckPressKeep();
    // A resting finger loses its grip only once the End has been judged; until then, or with no
    // Node or End in reach, it holds on.
    return !(widget->isDone && widget->IsPiece(eVOSLongType::End));
}

void VOSNoteController::UnPress(i32 lane, const std::string& head)
{
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList)
        if (!widget->IsSlide() && widget->vosNote.startNote == head && widget->Lane() == lane && !widget->IsShowOver() &&
            !widget->isDone) {
            // Lifting the finger is judged like a press on the End. If another piece is open,
            // nothing is judged here, and that piece counts as missed once it is over without
            // being done.
            if (!widget->IsMiss && widget->IsPiece(eVOSLongType::End))
                widget->CheakLongPress();
            return;
        }
}

void VOSNoteController::LongEnd(const std::string& head)
{
    // The pieces of one hold can lie in several lanes, so each one on the screen has its sound and
    // press effect stopped.
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList)
        if (widget->vosNote.SendType == eNoteChannel::Long && widget->vosNote.startNote == head) {
            widget->audio.Stop();
            m_vosWnd->SetPressFxShow(widget->Lane() - 1, IsCritical(widget->vosNote), true);
        }
}

void VOSNoteController::onClickSingleNote(UI_Note_VOS& widget)
{
    UI_Note_VOS* scored = &widget;
    if (widget.vosNote.doubleNoteType != eVOSDoubleType::None) {
        // The two halves of a double find each other by their quarter. The first one hit is stored
        // and waits; nothing is scored until the second arrives.
        const auto [entry, isFirstHalf] = m_doubleJudgeList.try_emplace(QuarterOfNote(widget.vosNote), &widget);
        if (isFirstHalf)
            return;
        UI_Note_VOS& first = *entry->second;
        // The reference above is to the widget and not to the map entry, so it stays valid after
        // this erase.
        m_doubleJudgeList.erase(entry);
        // The Head speaks for the pair whichever half was hit first. It takes the smaller of the
        // two ranks, and both halves are queued for removal.
        scored = widget.vosNote.doubleNoteType == eVOSDoubleType::Head ? &widget : &first;
        scored->SetDoubleLowRank(std::min(first.ClickRank(), widget.ClickRank()));
        scored->IsDoubleDone = true;
        m_uiRemoveList.emplace_back(&first);
    }
    m_uiRemoveList.emplace_back(&widget);
    PlayHitAudio(scored->vosNote);
}

void VOSNoteController::OnHitLongNote(UI_LongNote_VOS& widget)
{
    // A slide plays one short sound. The other pieces start a sound on their widget, which LongEnd
    // or RetireLongNotes stops, and an End starts none.
    if (widget.IsSlide())
        PlayHitAudio(widget.vosNote);
    else if (!widget.IsPiece(eVOSLongType::End))
        widget.audio.Play(
            IsUnbroken(widget.vosNote.NodeNumb) ? AudioDefine::Effect_VOS_Long_Critical : AudioDefine::Effect_VOS_Long_Normal);
}

void VOSNoteController::PlayHitAudio(const VOSNote& note) const
{
    // The sound follows IsUnbroken and not the type of the note, which is what chooses the
    // effects.
    const bool isCrit = IsUnbroken(note.NodeNumb);
    const std::string_view slide = isCrit ? AudioDefine::Effect_VOS_Slider_Critical : AudioDefine::Effect_VOS_Slider_Normal;
    const std::string_view tap = isCrit ? AudioDefine::Effect_VOS_Single_Critical : AudioDefine::Effect_VOS_Single_Normal;
    AudioManager::PlayAndroidAudio(note.SendType == eNoteChannel::Slide ? slide : tap, eAudioChannel::Sound_Effect);
}

// ---- The score

void VOSNoteController::RetireTaps()
{
    for (const Ref<UI_Note_VOS>& widget : m_uiList) {
        if (isAutoPlay)
            widget->AutoPlay();
        // A tap that was clicked is already in the remove list; the count keeps it from being
        // entered and scored twice.
        if (widget->IsEnd() && std::ranges::count(m_uiRemoveList, widget) == 0)
            m_uiRemoveList.push_back(widget);
    }
    for (const Ref<UI_Note_VOS>& widget : std::exchange(m_uiRemoveList, {})) {
        const VOSNote& note = widget->vosNote;
        // Half of a double whose partner was not hit scores a Miss, whatever its own rank.
        if (IsScored(note))
            calcNoteScore(note, note.doubleNoteType == eVOSDoubleType::None || widget->IsDoubleDone ? widget->ClickRank()
                                                                                                    : eNoteJudgeLevel::Miss);
        // A half still waiting for its partner is forgotten here, or a later hit would be paired
        // with a widget that is back in the pool.
        std::erase_if(m_doubleJudgeList, [&](const auto& entry) { return entry.second == widget; });
        if (const Ref<SceneObject> link = std::exchange(widget->Path, nullptr))
            m_notePool.Give(*link);
        m_notePool.Give(widget->Object());
        std::erase(m_uiList, widget);
    }
}

void VOSNoteController::RetireLongNotes()
{
    // The pieces to remove are gathered first, because erasing from m_uiLongList inside the loop
    // over it would invalidate the iteration.
    std::vector<Ref<UI_LongNote_VOS>> over;
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList) {
        if (isAutoPlay)
            widget->AutoPlay();
        if (widget->isDone)
            ScoreOnce(*widget);
        else if (widget->IsShowOver() && !widget->IsSlide() && !widget->IsMiss)
            m_uiMissLongList.insert(widget->vosNote.startNote);
        // A slide leaves once it is done, while a finished piece of a hold stays on the screen
        // until IsEnd.
        if (widget->IsEnd() || (widget->IsSlide() && widget->isDone))
            over.push_back(widget);
    }
    for (const Ref<UI_LongNote_VOS>& widget : m_uiLongList) // A missed piece fails the rest of its hold.
        if (!widget->IsSlide() && !widget->isDone && m_uiMissLongList.contains(widget->vosNote.startNote))
            widget->IsMiss = true;
    for (const Ref<UI_LongNote_VOS>& widget : over) {
        std::erase(m_uiLongList, widget);
        widget->audio.Stop();
        m_vosWnd->SetPressFxShow(widget->Lane() - 1, IsCritical(widget->vosNote), true);
        // Pieces that were done have been scored above, so this scores those that ended without a
        // hit.
        ScoreOnce(*widget);
        // The mark of a failed hold lives until its End is removed, so pieces that appear later
        // still find it and become missed.
        if (widget->IsPiece(eVOSLongType::End))
            m_uiMissLongList.erase(widget->vosNote.startNote);
        m_notePool.Give(widget->Object());
    }
}

void VOSNoteController::ScoreOnce(UI_LongNote_VOS& widget)
{
    // The flag is needed because a finished piece is met in each frame until it leaves.
    if (!std::exchange(widget.IsScored, true))
        calcNoteScore(widget.vosNote, widget.ClickRank());
}

void VOSNoteController::calcNoteScore(const VOSNote& note, eNoteJudgeLevel rank)
{
    const bool isHit = rank != eNoteJudgeLevel::Miss;
    const i32 index = static_cast<i32>(note.Channel) - 1;
    const auto showHit = [&](i32 num) {
        m_vosWnd->SetRankEffectShow(num, rank);
        if (isHit)
            m_vosWnd->SetHitFxShow(num, IsCritical(note));
    };
    // A double shows its result in both lanes but reaches Judge once, as one note.
    if (note.SendType == eNoteChannel::Double)
        showHit(static_cast<i32>(note.doubleOtherChannel) - 1);
    if (note.SendType != eNoteChannel::Long) {
        showHit(index);
    } else {
        // A failed hold shows its word at the Start alone, so the pieces that fail with it do not
        // repeat it.
        if (isHit || note.longNoteType == eVOSLongType::Start)
            m_vosWnd->SetRankEffectShow(index, rank);
        // A hit restarts the press effect of the lane, and a miss closes it.
        m_vosWnd->SetPressFxShow(index, IsCritical(note), !isHit);
    }
    Judge({.m_level = rank, .m_node = note.NodeNumb, .m_mark = {.m_nNodeType = static_cast<u8>(note.SendType)}});
}

} // namespace Dance::MusicTool
