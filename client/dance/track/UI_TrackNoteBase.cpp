/*
 * Shows one note of the track: its body, the circle that counts down to the judgement and, for a
 * held note, a second widget as its tail. StartJudge makes a pooled widget ready, ShowCircleAnim
 * starts the circle, SyncCircle then sets it from the song's time, and HideUI clears it for the
 * next use. The kinds differ in their sprites, and the base class forwards the work for the tail
 * to secondNote.
 */
#include "client/dance/track/UI_TrackNoteBase.h"

namespace Modules::UI {

COMPONENT(UI_TrackNote_Single)
COMPONENT(UI_TrackNote_Long)
COMPONENT(UI_TrackNote_Slider)

std::optional<float> TrackArrowAngle(eTrackDirection direction)
{
    // Left is the picture as it stands, and the others are turned from there. Any other direction
    // has no angle, and the slider then keeps the one it has.
    switch (direction) {
    case eTrackDirection::Up: return 270.0f;
    case eTrackDirection::Down: return 90.0f;
    case eTrackDirection::Left: return 0.0f;
    case eTrackDirection::Right: return 180.0f;
    default: return std::nullopt;
    }
}

SceneObject& UI_TrackNoteBase::rootTransform() const { return tsRoot->Object(); }

void UI_TrackNoteBase::PlayShowAnim()
{
    tsRoot->PlayForward();
    tsRoot->ResetToBeginning();
    // The circle waits for ShowCircleAnim, which comes later than the note itself.
    tsCircle->Object().SetActive(false);
}

void UI_TrackNoteBase::StartJudge(TrackNote& note, float tweenDuration, bool inCoupleLove)
{
    Object().SetActive(true);
    // A tail left over from the last use must not show before DisplayScenondNote has placed it.
    if (secondNote)
        secondNote->Object().SetActive(false);
    tDuration = tweenDuration;
    PlayShowAnim();
    // This must precede ResetNoteUISp, because the kinds choose their sprites from noteData and do
    // nothing without it.
    noteData = &note;
    ResetNoteUISp(inCoupleLove);
}

void UI_TrackNoteBase::ResetNoteUISp([[maybe_unused]] bool isInCoupleLove) {}
void UI_TrackNoteBase::ChangeLongNoteGrey([[maybe_unused]] bool isGrey) {}

void UI_TrackNoteBase::ShowCircleAnim()
{
    isShowCircle = true;
    tsCircle->Object().SetActive(true);
    for (UITweener* tween : std::array<UITweener*, 2>{tsCircle.Get(), taCircle.Get()}) {
        tween->m_duration = tDuration;
        tween->PlayForward();
        tween->ResetToBeginning();
    }
}

void UI_TrackNoteBase::SyncCircle(float secondsLeft)
{
    // With a tDuration of 2 and 0.5 seconds left the part is 1 - 0.25 = 0.75. Past the judge time
    // it stays at 1, and a duration of zero gives 1 as well instead of a division by zero.
    const float part = tDuration > 0 ? std::clamp(1 - secondsLeft / tDuration, 0.0f, 1.0f) : 1;
    for (UITweener* tween : std::array<UITweener*, 2>{tsCircle.Get(), taCircle.Get()}) {
        tween->SetFactor(part);
        tween->Sample(part, false);
    }
}

void UI_TrackNoteBase::DisplayScenondNote(const Vec3& pos, float tweenDuration, bool inCoupleLove)
{
    // Without noteData the widget is not in play, and the tail would have no note to share.
    if (!secondNote || !noteData)
        return;
    secondNote->rootTransform().SetPosition(pos);
    // Head and tail point to the same note, so a judgement written through one is seen by both.
    secondNote->StartJudge(*noteData, tweenDuration, inCoupleLove);
}

void UI_TrackNoteBase::ShowScenondCircleAnim()
{
    if (secondNote)
        secondNote->ShowCircleAnim();
}

void UI_TrackNoteBase::HideUI()
{
    // From here on the note can no longer be reached through the widget, so whoever scores it must
    // do so before this call.
    noteData = nullptr;
    isShowCircle = false;
    if (secondNote) {
        secondNote->HideUI();
        secondNote->Object().SetActive(false);
    }
    ClearlongEffAudio();
}

void UI_TrackNoteBase::ClearlongEffAudio() { LongEffAudio.Stop(); }

// The callers make sure that noteData is set. A note to the right with the stem "note" gets
// "sp_note_red", or "sp_note_red_love" during couple love. Up and Down have no colour and leave
// the sprite alone.
void UI_TrackNoteBase::Skin(UISprite& sprite, std::string_view stem, bool isInCoupleLove) const
{
    const std::string_view color = noteData->IsBoth()                              ? "yellow"
                                   : noteData->Direction == eTrackDirection::Right ? "red"
                                   : noteData->Direction == eTrackDirection::Left  ? "blue"
                                                                                   : "";
    if (!color.empty())
        sprite.SetSprite(Format("sp_{0}_{1}{2}", stem, color, isInCoupleLove ? "_love" : ""));
}

// ---- The kinds

TrackUINoteType UI_TrackNote_Single::NoteType() const { return TrackUINoteType::Single; }
TrackUINoteType UI_TrackNote_Long::NoteType() const { return TrackUINoteType::Long; }
TrackUINoteType UI_TrackNote_Slider::NoteType() const { return TrackUINoteType::Slider; }

void UI_TrackNote_Single::ResetNoteUISp(bool isInCoupleLove)
{
    if (noteData)
        Skin(*spNote, "note", isInCoupleLove);
}

void UI_TrackNote_Long::ResetNoteUISp(bool isInCoupleLove)
{
    if (!noteData)
        return;
    Skin(*spNote, "long", isInCoupleLove);
    if (secondNote)
        secondNote->ResetNoteUISp(isInCoupleLove);
}

void UI_TrackNote_Long::ChangeLongNoteGrey(bool isGrey)
{
    const float shade = isGrey ? 0.5f : 1;
    spNote->SetColor(Color{shade, shade, shade, 1});
    // The tail is greyed with the head, so that a missed note looks the same along its whole
    // length.
    if (secondNote)
        secondNote->ChangeLongNoteGrey(isGrey);
}

void UI_TrackNote_Long::HideUI()
{
    UI_TrackNoteBase::HideUI();
    // The widget goes back to the pool, and its next note must not start out grey.
    ChangeLongNoteGrey(false);
}

void UI_TrackNote_Slider::StartJudge(TrackNote& note, float tweenDuration, bool inCoupleLove)
{
    UI_TrackNoteBase::StartJudge(note, tweenDuration, inCoupleLove);
    // The arrow is turned on each start, because a pooled widget still has the angle of its last
    // note.
    if (const std::optional<float> angle = TrackArrowAngle(note.Direction))
        transDir->SetLocalAngles({0, 0, *angle});
}

} // namespace Modules::UI
