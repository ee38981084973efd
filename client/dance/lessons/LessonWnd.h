#pragma once
#include "client/dance/lessons/UI_DanceGuideWidget.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Closes the window when the running round ends, so that no script outlives its round.
void CloseWithRound(UIWndBase& window);

/// The button lets the player leave the round of a lesson that is shown, once she has confirmed it.
void OfferToLeave(SceneObject& button, Lifetime& shown);

/// One row of a lesson's script. Its target is the name of an object in the window.
struct LessonStep {
    enum Verb {
        Wait, // for some seconds
        Await, // one action of the player
        Say, // a dialog, and wait for its tap
        Point, // with a hand, a frame and a hint
        PointToo, // with a second hand and frame
        Frame, // with the second frame alone
        Unpoint,
        Show,
        Hide,
        Run, // the target's animation
        Pause,
        Brighten, // The grey backdrop goes.
        // Each window gives these their meaning.
        Celebrate,
        ShowNote,
        Demonstrate,
        ArmNote,
        StartTrack,
        CloseTrack,
        AwaitPause, // of the track
        AwaitBeat, // of the running track
    };

    Verb m_verb;
    std::string_view m_target = {};
    std::string_view m_text = {};
    UI_DanceGuideWidget::FingerType m_finger = UI_DanceGuideWidget::FingerType::RightClick;
    UI_DanceGuideWidget::ContentPos m_side = UI_DanceGuideWidget::ContentPos::Top;
    float m_seconds = 0, m_beat = 0;

    static constexpr LessonStep Delay(float seconds) { return {.m_verb = Wait, .m_seconds = seconds}; }
};

/// What the lesson windows share: the welcome, the interpreter of their steps, the ending and the closing dialog.
/// A tutorial round hosts them, and so does the opening show of a guided first song.
class LessonWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_btnLeave);

public:
    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;

protected:
    WIDGET(UI_DanceGuideWidget, m_guideWidget);

    virtual std::string_view Welcome() const = 0;
    virtual std::vector<LessonStep> Steps() const = 0;
    /// Carries out a step that does not wait.
    virtual void Perform(const LessonStep& step, SceneObject& target);
    /// Returns whether the pause or the beat that a step waits for has come.
    virtual bool HasHappened(const LessonStep&) const { return true; }
    /// Runs between the last dialog and the end of the lesson.
    virtual Task<> ShowRewards();
    virtual void OnDanceEnd();

    void CountAction() { ++m_index; }
    /// Each wait uses up one action, so an action that came early lets it pass at once.
    Task<> AwaitPlayer();
    void ShowClosingDialog();

private:
    void StartGuide();
    Task<> GuideEtor();
    Task<> Say(std::string_view text, GuiderActionType action);
    void OnClickDialog();

    i32 m_index = 0, m_usedActions = 0;
    bool m_danceEnd = false;
};

} // namespace Modules::UI
