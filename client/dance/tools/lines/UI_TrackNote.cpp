/*
 * Shows the notes of the playback: StartJudge restarts the appearing animation, stores the note
 * and lets the subclass colour its sprites or turn its arrow. ShowCircleAnim later brings in the
 * circle that PlayShowAnim has hidden.
 */
#include "client/dance/tools/lines/UI_TrackNote.h"

#include "client/core/scene/Named.h"
#include "client/dance/track/UI_TrackNoteBase.h"

COMPONENT(UI_PlainTrackNote_Single)
COMPONENT(UI_PlainTrackNote_Long)
COMPONENT(UI_PlainTrackNote_Slider)

void UI_TrackNote::PlayShowAnim()
{
    tsRoot->PlayForward();
    tsRoot->ResetToBeginning();
    tsCircle->Object().SetActive(false);
}

void UI_TrackNote::StartJudge(const TrackNote& note, float)
{
    // The call is virtual, so a long note hides its second circle here too.
    PlayShowAnim();
    noteData = note;
}

void UI_TrackNote::ShowCircleAnim(float hideTime)
{
    isShowCircle = true;
    tsCircle->Object().SetActive(true);
    // Both tweens get the same duration, so the circle's scale and alpha end together.
    tsCircle->m_duration = taCircle->m_duration = hideTime;
    tsCircle->PlayForward();
    taCircle->PlayForward();
}

void UI_TrackNote::Paint(std::string_view name) const
{
    UISprite& sprite = Named<UISprite>(Object(), name);
    // This test comes first, so a note for both hands is yellow whatever its direction. Up and
    // down leave the sprite as it is.
    if (noteData.IsBoth())
        sprite.SetSprite("btn_yellow");
    else if (noteData.Direction == eTrackDirection::Right)
        sprite.SetSprite("btn_red");
    else if (noteData.Direction == eTrackDirection::Left)
        sprite.SetSprite("btn_blue");
}

void UI_PlainTrackNote_Single::StartJudge(const TrackNote& note, float tweenDuration)
{
    // The base call stores the note, and Paint reads it, so it has to come first.
    UI_TrackNote::StartJudge(note, tweenDuration);
    Paint("sp_Note");
}

void UI_PlainTrackNote_Long::PlayShowAnim()
{
    UI_TrackNote::PlayShowAnim();
    tsCircle2->Object().SetActive(false);
}

void UI_PlainTrackNote_Long::StartJudge(const TrackNote& note, float tweenDuration)
{
    UI_TrackNote::StartJudge(note, tweenDuration);
    if (!note.IsLong())
        return;
    Paint("sp_Note");
    Paint("sp_Note_2");
}

void UI_PlainTrackNote_Slider::StartJudge(const TrackNote& note, float tweenDuration)
{
    UI_TrackNote::StartJudge(note, tweenDuration);
    // A direction without an angle leaves the arrow as it was.
    if (const std::optional<float> angle = Modules::UI::TrackArrowAngle(note.Direction))
        transDir->SetLocalAngles({0, 0, *angle});
}
