/*
 * Keeps the state of a check box and moves its mark, its animation or its tweens to match. Clicks
 * and SetValue() lead to Set(), which asks the validator, switches off the rest of the group,
 * stores the state, and then shows and reports it. Enabled boxes stand in one shared list, through
 * which a group finds its members. Before Start(), SetValue() only changes startsActive, which
 * Start() then shows without motion or callback.
 */
#include "client/ui/widgets/UICheckBox.h"

#include <algorithm>

#include "engine/motion/Animation.h"
#include "engine/scene/BoxCollider.h"

COMPONENT(UICheckBox)

namespace {

struct CheckBoxes {
    std::vector<UICheckBox*> m_enabled;
};

constexpr int kSecondaryButton = -2;
constexpr float kFadeSeconds = 0.15f;

} // namespace

void UICheckBox::Awake() { UIEventListener::Get(Object()); }
void UICheckBox::OnEnable() { Single<CheckBoxes>().m_enabled.push_back(this); }
void UICheckBox::OnDisable() { std::erase(Single<CheckBoxes>().m_enabled, this); }

void UICheckBox::Start()
{
    const bool wasInstant = std::exchange(instantTween, true);
    // This must be set before Set() is called, which otherwise takes its branch for boxes that
    // have not started and leaves animation and tweens alone.
    m_isStarted = true;
    m_isActive = !startsActive; // so that the first state is shown
    Set(startsActive, false);
    instantTween = wasInstant;
}

void UICheckBox::OnClick()
{
    const UITouch* touch = UITouches::Current();
    if (isColliderEnabled() && !(touch && touch->m_id == kSecondaryButton))
        SetValue(!value());
}

bool UICheckBox::isColliderEnabled() const
{
    const BoxCollider* collider = Object().Get<BoxCollider>();
    return collider && collider->IsEnabled();
}

void UICheckBox::SetValue(bool value)
{
    // In a group, a box that is on cannot be switched off here unless optionCanBeNone is set; the
    // player has to choose another one. SwitchOthersOff() calls Set() directly and so gets past
    // this rule.
    if (!m_isStarted)
        startsActive = value;
    else if (group == 0 || value || optionCanBeNone)
        Set(value, true);
}

void UICheckBox::Set(bool state, bool isCallback)
{
    bool isAllowed = true;
    validator(state, isAllowed);
    if (!isAllowed)
        return;
    if (!m_isStarted) {
        m_isActive = startsActive = state;
        ShowMark(true);
        return;
    }
    if (state == m_isActive)
        return;
    // The others go off first, so their onChange handlers run while m_isActive is still false
    // here.
    if (group != 0 && state)
        SwitchOthersOff(isCallback);
    m_isActive = state;
    // On an inactive object the new state appears at once, without a fade or a running clip.
    const bool isInstant = instantTween || !Object().IsActive();
    ShowMark(isInstant);
    if (isCallback)
        onChange(this);
    Move(isInstant);
}

void UICheckBox::SwitchOthersOff(bool isCallback) const
{
    const std::vector<UICheckBox*>& boxes = Single<CheckBoxes>().m_enabled;
    // This is the live list, which handlers can change through OnEnable() and OnDisable(), so it
    // is walked by index. Starting again at 0 repeats no onChange, because Set() returns early for
    // a box that is already off.
    for (std::size_t i = 0; i < boxes.size();) {
        const std::size_t count = boxes.size();
        if (boxes[i] != this && boxes[i]->group == group)
            boxes[i]->Set(false, isCallback);
        i = boxes.size() == count ? i + 1 : 0; // a handler may have opened or closed something
    }
}

UICheckBox* UICheckBox::GetActiveToggle(int group)
{
    // Disabled boxes have left the list, so one that is on but disabled is not found. The result
    // is null if no enabled box of the group is on.
    for (UICheckBox* box : Single<CheckBoxes>().m_enabled)
        if (box->group == group && box->m_isActive)
            return box;
    return nullptr;
}

// ---- What its state moves

SceneObject* UICheckBox::At(const std::string& path) const
{
    return path == "." ? &Object() : path.empty() ? nullptr : Object().Child(path);
}

void UICheckBox::ShowMark(bool isInstant)
{
    if (!activeSprite)
        return;
    const float alpha = m_isActive ? 1 : 0;
    if (isInstant && !activeSprite->Object().Get<TweenAlpha>())
        activeSprite->SetAlpha(alpha);
    else // a fade that still runs would end with the old state
        TweenAlpha::Begin(activeSprite->Object(), isInstant ? 0 : kFadeSeconds, alpha);
}

void UICheckBox::Move(bool isInstant)
{
    // An animation comes first: the tweens below move only if animationPath leads to no clip.
    const SceneObject* animated = At(animationPath);
    Animation* player = animated ? animated->Get<Animation>() : nullptr;
    if (AnimationState* clip = player ? player->State() : nullptr) {
        const float end = m_isActive ? 1 : 0;
        clip->m_speed = m_isActive ? 1 : -1;
        // A resting clip starts from the opposite end. Switched on, it goes from 0 to 1 at speed
        // 1; switched off, from 1 back to 0 at speed -1. An instant change puts it at its end
        // straight away.
        if (isInstant || !clip->IsPlaying()) // half way, it turns round where it is
            clip->SetNormalizedTime(isInstant ? end : 1 - end);
        player->Play();
        player->Sample();
        return;
    }
    const SceneObject* moved = At(tweenPath);
    UITweener* first = moved ? moved->Get<UITweener>() : nullptr;
    if (!first)
        return;
    // In group 0 only the first tween moves. With another number, those that AllBelow() finds with
    // the same number move together.
    for (UITweener* tween : first->m_group != 0 ? moved->AllBelow<UITweener>() : std::vector{first}) {
        if (tween->m_group != first->m_group)
            continue;
        tween->Play(m_isActive);
        if (isInstant)
            tween->SetFactor(m_isActive ? 1 : 0);
    }
}
