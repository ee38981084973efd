/*
 * Declares the notes that the line editor plays back: a base with the shared animations and the
 * note's data, and one subclass per look.
 */
#pragma once
#include "client/dance/charts/Notes.h"
#include "engine/ui/UITweens.h"

/// A note of the line editor's playback. Nothing judges it.
class UI_TrackNote : public Component {
public:
    WIDGET(TweenScale, tsRoot);
    WIDGET(TweenScale, tsCircle);
    WIDGET(TweenAlpha, taCircle);
    TrackNote noteData;
    bool isShowCircle = false;

    virtual void PlayShowAnim();
    // Overrides call the base version first, because it stores the note that Paint uses. The base
    // ignores the duration.
    virtual void StartJudge(const TrackNote& note, float tweenDuration);
    virtual void ShowCircleAnim(float hideTime);

protected:
    /// Gives the sprite of this name the note's colour.
    void Paint(std::string_view name) const;
};

class UI_PlainTrackNote_Single : public UI_TrackNote {
public:
    void StartJudge(const TrackNote& note, float tweenDuration) override;
};

class UI_PlainTrackNote_Long : public UI_TrackNote {
    WIDGET(TweenScale, tsCircle2);

public:
    // Runs from the base's StartJudge as well, which is how the second circle gets hidden for each
    // new note.
    void PlayShowAnim() override;
    void StartJudge(const TrackNote& note, float tweenDuration) override;
};

class UI_PlainTrackNote_Slider : public UI_TrackNote {
    WIDGET(SceneObject, transDir);

public:
    void StartJudge(const TrackNote& note, float tweenDuration) override;
};
