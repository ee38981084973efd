/*
 * Declares the window of the track mode, whose widgets are bound by name and whose handlers each
 * answer one event. The pools do the judging and the drawing, so the window itself keeps no state
 * about a note. Its virtual methods follow the window's life: listeners are registered, showing
 * creates the pools, LateUpdate steps them and hiding ends them.
 */
#pragma once
#include "client/dance/charts/Notes.h"
#include "client/dance/notes/ChallengeEffect.h"
#include "client/dance/track/TrackButtons.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

// A declaration is enough for the Own member, as long as the constructor and destructor are
// defined in the source file.
class TrackUIPools;

/// The notes and the two buttons of the track mode. It hands the controller's events and the player's touches to its pools.
class UI_DanceTrack : public QVNormalWnd {
    WIDGET(SceneObject, uiRoot);
    WIDGET(SceneObject, m_noteLayers);
    WIDGET(SceneObject, NoteRoot);
    WIDGET(SceneObject, JudgeEffRoot);
    WIDGET(SceneObject, effectsRoot);
    WIDGET(SceneObject, btnLeft);
    WIDGET(SceneObject, btnRight);
    WIDGET(SceneObject, litLeft); // It shows while the button is down.
    WIDGET(SceneObject, litRight);
    WIDGET(TweenAlpha, ta_Left);
    WIDGET(TweenAlpha, ta_Right);
    WIDGET(SceneObject, prefabSingleNote);
    WIDGET(SceneObject, prefabLongNote);
    WIDGET(SceneObject, prefabSliderNote);

public:
    UI_DanceTrack();
    ~UI_DanceTrack() override;

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void LateUpdate() override;
    int LateOrder() const override { return 600; } // The line has moved by then.

private:
    // Positions arrive in screen pixels and pass through ToNoteSpace. The note is handed on by
    // reference and must outlive its widget.
    void OnCreateTrackNote(TrackNote& note, Vec3 screenPos, float leadTime, bool isCritical, bool inCoupleLove);
    void OnDisplaySecondLongNote(Vec3 screenPos, float leadTime, bool inCoupleLove);
    void OnRefreshJudgeCirclePos(Vec3 screenPos);
    void OnRefreshBeginPointPos(Vec3 screenPos, bool isShow);
    // Unlike the others this is an offset in local space, so it is not converted.
    void OnRefreshNoteRootPos(Vec3 offset);
    void OnCloseAllTrackNoteCritEff();
    void OnShowUltimateChallengeEffect();
    void OnChangeCritJudgeCircleActive(bool isActive);
    void ChangeRootActive(bool isActive);
    void onComboChange(u32 combo, float ratio);
    void OnShowLRBtn(bool isShow, float oneBeatTime);
    void OnChangeCoupleLoveState(bool isInCoupleLove);
    Vec3 ToNoteSpace(const Vec3& screenPos) const;

    // It is empty while the window is hidden.
    Own<TrackUIPools> m_uiPools;
    Dance::ChallengeEffect m_challenge;
    TrackButtons m_buttons;
};

} // namespace Modules::UI
