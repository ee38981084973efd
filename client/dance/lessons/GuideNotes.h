#pragma once
#include "client/dance/notes/HoldSound.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"

ENUM(eGuideNoteJudgeLevel, i32, perfect, cool, bad, miss)
ENUM(eGuideNoteType, i32, simple, longer, slider)

namespace Modules::UI {

/// A practice bubble of a lesson. It judges its own touch and tells only its callbacks, each of which runs once.
class GuideNote : public UI_BaseWidget {
    WIDGET(UIAnimation::Actions::ActionRunner, m_anim);

public:
    void Awake() override;
    void Update() override;

    virtual void SetButtonEnable(bool isEnabled);
    void SetOnHide(Callback<> onHide) { m_onHide = std::move(onHide); }
    void SetOnClickDone(Callback<> onDone) { m_onClickSuccess = std::move(onDone); }
    virtual void Show();
    virtual void Hide();
    /// Lets the ring close, and leaves the timer as it is.
    virtual void PlayAnim(Callback<> onAnimFinished);
    /// Begins a judged attempt.
    virtual void AutoPlayAnim(Callback<> onAnimFinished, Callback<> onPlayerActionSuccess);
    /// Stops the timer at the best moment until the next attempt, so that every touch is perfect.
    void WaitOnBeat();
    /// Shows a miss unless the note was touched in this attempt.
    bool CheckHaveDone();
    void HideEffect();
    eGuideNoteJudgeLevel CheckIsSuccess(eGuideNoteType noteType);

protected:
    WIDGET(SceneObject, m_button);

    virtual void OnPlayAnimFinished();
    virtual eGuideNoteJudgeLevel OnPlayerFinish(eGuideNoteType noteType);
    /// Loads an effect beside the note, where it stays visible when the note has gone.
    void LoadEffect(EffectSlot& slot, std::string_view name);
    void LoadJudgementEffects();
    void ShowJudgement(eGuideNoteJudgeLevel level);

    EffectSlot m_effectBoom, m_effectPerfect, m_effectCool, m_effectMiss;

private:
    Callback<> m_onHide, m_onAnimFinished, m_onPlayerActionSuccess, m_onClickSuccess;
    bool m_haveDone = false;
    bool m_isWaitingOnBeat = false;
    float m_timer = 0;
};

class GuideSingleNote : public GuideNote {
    WIDGET(SceneObject, m_star);

public:
    void Awake() override;
    void SetShowStar(bool isShown);

protected:
    virtual void RegisterButtonEvent();
    void OnClickButton();
};

/// It takes a quick swipe to the right.
class GuideSlideNote : public GuideSingleNote {
    void RegisterButtonEvent() override;
    void OnPress(SceneObject* target, bool isPressed);

    Vec2 m_startPos{0};
    double m_startTime = 0;
};

/// Two bubbles that must be pressed together. The time does not matter, and only the hide callback runs.
class GuideDoubleNote : public GuideNote {
    WIDGET(SceneObject, m_note1);
    WIDGET(SceneObject, m_note2);
    WIDGET(SceneObject, m_button2);

public:
    void Awake() override;
    void SetButtonEnable(bool isEnabled) override;
    void Show() override;

private:
    void OnPressButton(SceneObject* target, bool isPressed);
    void PlayBooms();
    void OnClickDouble();

    EffectSlot m_effectShark, m_effectBoom2;
    std::optional<double> m_pressNote1Time, m_pressNote2Time;
};

/// It must be held until its second animation ends.
class GuideLongNote : public GuideNote {
    WIDGET(UIAnimation::Actions::ActionRunner, m_animPressing);

public:
    Callback<> OnFaild; // It runs whenever the hold is broken off.
    bool isKeepHold = false;

    void Awake() override;
    void Show() override;
    void Hide() override;
    void CleanLongEffAudio();

private:
    void OnPressButton(SceneObject* target, bool isPressed);
    void StopHolding();
    void OnReStart();

    EffectSlot m_effectPressed;
    Dance::HoldSound m_longEffAudio;
    eGuideNoteJudgeLevel m_curLevel = eGuideNoteJudgeLevel::miss;
};

} // namespace Modules::UI
