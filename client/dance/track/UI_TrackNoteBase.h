#pragma once
#include "client/dance/charts/Notes.h"
#include "client/dance/notes/HoldSound.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

ENUM(TrackUINoteType, int, Single, Slider, Long)

namespace Modules::UI {

/// Returns the turn about the view axis for an arrow that points left, or nothing for a note without a direction.
std::optional<float> TrackArrowAngle(eTrackDirection direction);

/// The picture of a track note, with the circle that closes on it. TrackUIPools judges it.
class UI_TrackNoteBase : public Component {
public:
    WIDGET(TweenScale, tsRoot);
    WIDGET(TweenScale, tsCircle);
    WIDGET(TweenAlpha, taCircle);
    OPTIONAL_WIDGET(UI_TrackNoteBase, secondNote); // The tail of a long note.

    TrackNote* noteData = nullptr; // It lies in the round's chart, and is null while the widget is pooled.
    bool isShowCircle = false;
    float tDuration = 0; // The circle closes in so many seconds.
    Dance::HoldSound LongEffAudio;
    Ref<SceneObject> critCircleObj;

    SceneObject& rootTransform() const;

    virtual TrackUINoteType NoteType() const = 0;
    virtual void PlayShowAnim();
    virtual void StartJudge(TrackNote& note, float tweenDuration, bool inCoupleLove);
    virtual void ResetNoteUISp(bool isInCoupleLove);
    virtual void ShowCircleAnim();
    virtual void DisplayScenondNote(const Vec3& pos, float tweenDuration, bool inCoupleLove);
    virtual void ShowScenondCircleAnim();
    virtual void ChangeLongNoteGrey(bool isGrey);
    virtual void HideUI();
    void ClearlongEffAudio();
    /// Sets the circle by the music clock, so that it meets the note on its beat whatever the frames do.
    void SyncCircle(float secondsLeft);

protected:
    /// Gives the sprite the note's colour. A note for one button that has no side keeps the sprite.
    void Skin(UISprite& sprite, std::string_view stem, bool isInCoupleLove) const;
};

class UI_TrackNote_Single : public UI_TrackNoteBase {
    WIDGET(UISprite, spNote);

public:
    TrackUINoteType NoteType() const override;
    void ResetNoteUISp(bool isInCoupleLove) override;
};

class UI_TrackNote_Long : public UI_TrackNoteBase {
    WIDGET(UISprite, spNote);

public:
    TrackUINoteType NoteType() const override;
    void ResetNoteUISp(bool isInCoupleLove) override;
    void ChangeLongNoteGrey(bool isGrey) override;
    void HideUI() override;
};

class UI_TrackNote_Slider : public UI_TrackNoteBase {
    WIDGET(SceneObject, transDir);

public:
    TrackUINoteType NoteType() const override;
    void StartJudge(TrackNote& note, float tweenDuration, bool inCoupleLove) override;
};

} // namespace Modules::UI
