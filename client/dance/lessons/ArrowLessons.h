/*
 * Declares the windows of two arrow lessons, which differ from their base in their script, their
 * welcome text and their reactions to clicks. Each window owns its effect slots, which are filled
 * at the start and replayed by the handlers.
 */
#pragma once
#include "client/dance/lessons/LessonWnd.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// Teaches the audition mode with a row of two arrows and the beat key.
class UI_AuditionDanceGuideWnd : public LessonWnd {
    WIDGET(SceneObject, m_objArrows);
    WIDGET(SceneObject, m_buttonLeftArrow);
    WIDGET(SceneObject, m_buttonUpArrow);
    WIDGET(SceneObject, m_buttonEnter);
    // A click swaps the picture of these sprites, and OnShowWnd restores it for the next showing.
    WIDGET(UISprite, m_spriteLeftArrow);
    WIDGET(UISprite, m_spriteUpArrow);
    WIDGET(SceneObject, m_transformPerfectPos);

public:
    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    std::string_view Welcome() const override;
    std::vector<LessonStep> Steps() const override;
    void OnClickArrow(SceneObject* button);
    void OnClickEnter();

    EffectSlot m_boomEffectObj, m_arrowBtnEffectObj, m_perfectEffectObj, m_enterBtnEffectObj;
};

/// Teaches the dynamic mode with a count-in and one group of four arrows.
class UI_DynamicDanceGuideWnd : public LessonWnd {
    WIDGET(SceneObject, m_animMetronome);
    WIDGET(SceneObject, m_animArrow);
    WIDGET(SceneObject, m_butonLeftUp);
    WIDGET(SceneObject, m_butonLeftDown);
    WIDGET(SceneObject, m_butonRightUp);
    WIDGET(SceneObject, m_butonRightDown);
    WIDGET(SceneObject, m_effectPos);
    WIDGET(SceneObject, m_lightPos1);
    WIDGET(SceneObject, m_lightPos2);
    // Indexed like the buttons in InitWndOnStart: right down, left up, left down, right up.
    WIDGETS(SceneObject, m_objArrows, 4);
    // A touch on this area or on m_colliderLight1 answers a step that only explains something,
    // before any arrow has to be hit.
    WIDGET(SceneObject, m_colliderArrows);
    WIDGET(SceneObject, m_colliderLight1);

public:
    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    std::string_view Welcome() const override;
    std::vector<LessonStep> Steps() const override;
    void Perform(const LessonStep& step, SceneObject& target) override;
    void OnTouch();
    void OnClickDirection(i32 arrow, SceneObject& button);

    // The arrow and button slots each hold the children of all four directions, with one child
    // switched on for each click.
    EffectSlot m_effectPerfect, m_arrowEffects, m_buttonEffects;
    std::array<EffectSlot, 2> m_lights;
};

} // namespace Modules::UI
