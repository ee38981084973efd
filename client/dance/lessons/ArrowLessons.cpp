/*
 * Plays two scripted lessons, one with two arrows and a beat key, one with a count-in and four
 * arrows. Steps returns the script as data, and the base LessonWnd is handed each step through
 * Perform. Where a script has an Await step, the pupil's touch comes in through a click handler,
 * which calls CountAction before it plays effects and sound. InitWndOnStart binds the handlers and
 * loads the effects, so it must have run before a click arrives. OnShowWnd puts the pictures back
 * to their first state, so that a lesson can be shown again.
 */
#include "client/dance/lessons/ArrowLessons.h"

#include "client/assets/EffectNameDefine.h"
#include "client/dance/lessons/LessonEffects.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

/// The effects that belong to the arrows of the dynamic lesson, in the order of its group: the hit and the key's press.
constexpr std::pair<std::string_view, std::string_view> kDirectionEffects[] = {{"UIFX_DG_RightDown", "UIFX_DG_BtnArrow2"},
    {"UIFX_DG_LeftUp", "UIFX_DG_BtnArrow1"}, {"UIFX_DG_LeftDown", "UIFX_DG_BtnArrow3"}, {"UIFX_DG_RightUp", "UIFX_DG_BtnArrow4"}};

// The effect holds one child for each direction. The wanted child is switched on and its siblings
// off before the play, so one slot can serve four arrows without showing two directions together.
void PlayEffectChild(EffectSlot& slot, std::string_view name, const SceneObject& place)
{
    // With nothing shown in the slot there are no children to choose from, and only the play
    // request is made.
    if (const SceneObject* effect = slot.Shown())
        for (SceneObject* child : effect->Children())
            child->SetActive(child->Name() == name);
    PlayLessonEffect(slot, place);
}

} // namespace

// ---- The audition lesson

WINDOW(UI_AuditionDanceGuideWnd, ui_dance_audition_guide, ui_novice_guide)

std::string_view UI_AuditionDanceGuideWnd::Welcome() const
{
    return "欢迎来到劲舞教学，接下来我们便来学习这种经典好玩的游戏模式吧！";
}

// Targets are strings, so the compiler does not notice when a widget is renamed and its step is
// not. The delays are tuned to the cursor's animation: it runs for 0.5 + 2.2 = 2.7 before it
// pauses for the arrows, then for 0.77 more until it pauses for the beat key. The three Await
// steps match the three clicks: left, up, enter.
std::vector<LessonStep> UI_AuditionDanceGuideWnd::Steps() const
{
    using enum LessonStep::Verb;
    // clang-format off
    return {
        {Run, "m_animCursor"}, LessonStep::Delay(0.5f),
        {Show, "m_objArrows"}, LessonStep::Delay(2.2f),
        {Pause, "m_animCursor"}, {Point, "m_buttonLeftArrow", "点击方向键←"}, {Await},
        {Point, "m_buttonUpArrow", "点击方向键↑"}, {Await},
        {Unpoint}, {Run, "m_animCursor"}, LessonStep::Delay(0.77f),
        {Pause, "m_animCursor"}, {Point, "m_buttonEnter", "当圆点与判定线重合时，点击BEAT键"}, {Frame, "m_colliderCetnerPoint"}, {Await},
        {Run, "m_animCursor"}, {Unpoint}, {Brighten}, LessonStep::Delay(1),
        {Hide, "m_objRoot"},
    };
    // clang-format on
}

void UI_AuditionDanceGuideWnd::InitWndOnStart()
{
    LessonWnd::InitWndOnStart();
    // Both arrows share one handler, which tells them apart by the button it receives.
    OnClick(*m_buttonLeftArrow, {this, &UI_AuditionDanceGuideWnd::OnClickArrow});
    OnClick(*m_buttonUpArrow, {this, &UI_AuditionDanceGuideWnd::OnClickArrow});
    OnClick(*m_buttonEnter, {this, &UI_AuditionDanceGuideWnd::OnClickEnter});
    // Loading here rather than in the handlers leaves a click with nothing to do but play.
    LoadLessonEffect(m_boomEffectObj, EffectNameDefine::UI_AuditionNote_Boom_Blue, Object());
    LoadLessonEffect(m_arrowBtnEffectObj, EffectNameDefine::UI_AuditionArrowBtn_Left, Object());
    LoadLessonEffect(m_enterBtnEffectObj, EffectNameDefine::UI_AuditionArrowBtn_Beat, Object());
    LoadLessonEffect(m_perfectEffectObj, EffectNameDefine::UI_Audition_Perfect, Object());
}

void UI_AuditionDanceGuideWnd::OnShowWnd(const UIWndData& wndData)
{
    // The last run left the arrows visible and their sprites changed by OnClickArrow. The reset
    // comes before the base call, so whatever the base starts finds the untouched row.
    m_objArrows->SetActive(false);
    m_spriteLeftArrow->SetSprite("arrow_13");
    m_spriteUpArrow->SetSprite("arrow_11");
    LessonWnd::OnShowWnd(wndData);
}

void UI_AuditionDanceGuideWnd::OnClickArrow(SceneObject* button)
{
    CountAction();
    // Any button other than the left one counts as the up arrow, so a third button bound to this
    // handler would need its own case.
    const bool isLeft = button == m_buttonLeftArrow.Get();
    UISprite& arrow = isLeft ? *m_spriteLeftArrow : *m_spriteUpArrow;
    PlayLessonEffect(m_arrowBtnEffectObj, *button);
    PlayLessonEffect(m_boomEffectObj, arrow.Object());
    // The sprite marks the arrow as hit: arrow_13 becomes arrow_23 on the left, arrow_11 becomes
    // arrow_21 for up. OnShowWnd undoes it.
    arrow.SetSprite(isLeft ? "arrow_23" : "arrow_21");
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Hit, eAudioChannel::Sound_Effect);
}

void UI_AuditionDanceGuideWnd::OnClickEnter()
{
    CountAction();
    m_transformPerfectPos->SetActive(true);
    PlayLessonEffect(m_perfectEffectObj, *m_transformPerfectPos);
    PlayLessonEffect(m_enterBtnEffectObj, *m_buttonEnter);
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Perfect4, eAudioChannel::Sound_UI);
}

// ---- The dynamic lesson

WINDOW(UI_DynamicDanceGuideWnd, ui_dance_dynamic_guide, ui_novice_guide)

std::string_view UI_DynamicDanceGuideWnd::Welcome() const { return "欢迎来到动感模式，此模式有点复杂，请认真听讲！"; }

// The metronome and the arrow group are paused and run separately. The metronome has run for 2.1 +
// 1.5 + 0.2 + 0.8 = 4.6 when the first arrow is due, the group for 0.2 + 0.8 = 1.0. The group then
// stops at 2.25, 3.53 and 4.81 for the other arrows, so changing one delay shifts all later stops.
std::vector<LessonStep> UI_DynamicDanceGuideWnd::Steps() const
{
    using enum LessonStep::Verb;
    using enum UI_DanceGuideWidget::FingerType;
    using enum NoviceGuideConfig::ContentPos;
    constexpr std::string_view metronome = "m_animMetronome", group = "m_animArrow";
    constexpr std::string_view now = "光带顶端与判定线重合时，是最佳点击时机";
    // clang-format off
    return {
        {Show, metronome}, {Run, metronome}, LessonStep::Delay(2.1f),
        {Pause, metronome}, {Show, group}, {Point, "m_colliderArrows", "当节拍器走到倒数2时，音符组出现"}, {Await},
        {Run, metronome}, LessonStep::Delay(1.5f), {Run, group}, LessonStep::Delay(0.2f),
        {Pause, metronome}, {Pause, group}, {Point, "m_colliderLight1", "当节拍器走到倒数1时，光带出现"}, {Await},
        {Run, metronome}, {Run, group}, LessonStep::Delay(0.8f),
        {Pause, group}, {Point, "m_butonRightDown", now, RightClick, Left}, {Await}, {Run, group}, LessonStep::Delay(1.25f),
        {Pause, group}, {Point, "m_butonLeftUp", now, LeftClick, Right}, {Await}, {Run, group}, LessonStep::Delay(1.28f),
        {Pause, group}, {Point, "m_butonLeftDown", now, LeftClick, Right}, {Await}, {Run, group}, LessonStep::Delay(1.28f),
        {Pause, group}, {Point, "m_butonRightUp", now, RightClick, Left}, {Await}, {Run, group}, {Celebrate}, LessonStep::Delay(1),
        {Brighten}, {Hide, "m_objRoot"},
    };
    // clang-format on
}

void UI_DynamicDanceGuideWnd::InitWndOnStart()
{
    LessonWnd::InitWndOnStart();
    OnClick(*m_colliderArrows, {this, &UI_DynamicDanceGuideWnd::OnTouch});
    OnClick(*m_colliderLight1, {this, &UI_DynamicDanceGuideWnd::OnTouch});
    // The order of this list gives each button its index: 0 for right down, 1 for left up, 2 for
    // left down, 3 for right up. It must stay the order of kDirectionEffects and m_objArrows. The
    // capture takes the number when the lambda is made, so later increments do not change it.
    i32 next = 0;
    for (SceneObject* button : {&*m_butonRightDown, &*m_butonLeftUp, &*m_butonLeftDown, &*m_butonRightUp})
        OnClick(*button, m_life([this, button, arrow = next++] { OnClickDirection(arrow, *button); }));

    LoadLessonEffect(m_effectPerfect, EffectNameDefine::UI_Audition_Perfect, *m_effectPos, {.m_position = {0, 100, 0}});
    LoadLessonEffect(m_arrowEffects, EffectNameDefine::UI_DG_Arrows, *m_effectPos);
    LoadLessonEffect(m_buttonEffects, EffectNameDefine::UI_DG_BtnArrows, *m_effectPos);
    // No handler plays these two. They are shown here, one at each light position.
    m_lights[0].Show(EffectAssetHelp::Subfolder_UI_Dance, EffectNameDefine::UI_DG_Light, *m_lightPos1);
    m_lights[1].Show(EffectAssetHelp::Subfolder_UI_Dance, EffectNameDefine::UI_DG_Light, *m_lightPos2);
}

void UI_DynamicDanceGuideWnd::OnShowWnd(const UIWndData& wndData)
{
    // Both stay hidden until the script's own Show steps bring them in.
    m_animMetronome->SetActive(false);
    m_animArrow->SetActive(false);
    LessonWnd::OnShowWnd(wndData);
}

void UI_DynamicDanceGuideWnd::Perform(const LessonStep& step, SceneObject& target)
{
    // Celebrate is the one verb handled here, and it ignores the target because the effect keeps
    // the place it was loaded at. Every other verb must reach the base, or the script would lose
    // that step.
    if (step.m_verb != LessonStep::Celebrate)
        return LessonWnd::Perform(step, target);
    m_effectPerfect.Restart();
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Perfect4, eAudioChannel::Sound_UI);
}

void UI_DynamicDanceGuideWnd::OnTouch()
{
    CountAction();
    // The dynamic script has no Unpoint step, so the hint is taken away here, at the touch itself.
    m_guideWidget->HideTextAndFinger();
}

// The index must be from 0 to 3, since it selects both the effect names and the arrow object. The
// hit plays at the arrow in the group and the press at the button the player touched.
void UI_DynamicDanceGuideWnd::OnClickDirection(i32 arrow, SceneObject& button)
{
    OnTouch();
    PlayEffectChild(m_arrowEffects, kDirectionEffects[arrow].first, m_objArrows[arrow]);
    PlayEffectChild(m_buttonEffects, kDirectionEffects[arrow].second, button);
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Hit, eAudioChannel::Sound_Effect);
}

} // namespace Modules::UI
