/*
 * Turns presses, hovers and drags into the look and the value of three controls. The button lays
 * the look of its state over a remembered look that others gave the widget. The toggle keeps its
 * group to one active member by switching its rivals off before it tells its own listeners. The
 * slider measures its track in Awake, before Start draws the value, because drawing may resize the
 * very widget that was measured. Toggle and slider redraw first and notify last.
 */
#include "engine/ui/UIControls.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/BoxCollider.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIButton)
COMPONENT(UIToggle)
COMPONENT(UISlider)

// ---- UIButton

void UIButton::OnClick(Callback<SceneObject*> handler) { UIEventListener::Get(Object()).m_onClick.Set(std::move(handler)); }

void UIButton::SetOn(bool on)
{
    m_isOn = on;
    Show();
}

void UIButton::Awake()
{
    UIEventListener::Get(Object());
    // Both start as the look found on the widget, so that the first Show sees no foreign change.
    m_own = m_shown = Seen();
}

void UIButton::OnEnable() { Show(); }
void UIButton::OnSettings() { Show(); }

void UIButton::OnDisable()
{
    // No release or hover end need arrive for a disabled button, so both states are dropped here.
    m_isOver = m_isDown = false;
    Show();
}

void UIButton::OnHover(bool isOver)
{
    m_isOver = isOver;
    Show();
}

void UIButton::OnPress(bool isDown)
{
    m_isDown = isDown;
    Show();
}

UIButton::Look UIButton::Seen() const
{
    Look look;
    if (const UIWidget* widget = Object().Get<UIWidget>())
        look.m_color = widget->m_color;
    if (const UISprite* sprite = Object().Get<UISprite>())
        look.m_sprite = sprite->m_spriteName;
    look.m_scale = Object().LocalScale();
    return look;
}

void UIButton::Show()
{
    // An inactive button that has nothing laid over its own look has nothing to take back. A
    // change made by others meanwhile is found by the next Show that gets past this line.
    if (!IsActive() && m_own == m_shown)
        return;
    // Whatever differs from what the last state showed is new, and somebody else's.
    const Look seen = Seen();
    // With a red of 1 and a pressed tint of 0.75 the widget shows 0.75, which is no news at
    // release, so 1 comes back. If somebody sets 0.5 during the press, that becomes the new own
    // red and 0.375 is shown.
    if (seen.m_color != m_shown.m_color)
        m_own.m_color = seen.m_color;
    if (seen.m_sprite != m_shown.m_sprite)
        m_own.m_sprite = seen.m_sprite;
    if (seen.m_scale != m_shown.m_scale)
        m_own.m_scale = seen.m_scale;

    m_shown = m_own;
    const Color& tint = !m_isOn ? m_disabled : m_isDown ? m_pressed : m_isOver ? m_hover : m_normal;
    m_shown.m_color = {m_own.m_color.r * tint.r, m_own.m_color.g * tint.g, m_own.m_color.b * tint.b, m_own.m_color.a * tint.a};
    // An empty name for the state leaves the widget's own sprite, which m_shown already has.
    const std::string& sprite = !m_isOn ? m_disabledSprite : m_isDown ? m_pressedSprite : m_own.m_sprite;
    if (!sprite.empty())
        m_shown.m_sprite = sprite;
    if (m_isOn && m_isDown)
        m_shown.m_scale = m_own.m_scale * m_pressedScale;

    if (m_shown == seen)
        return;
    if (UIWidget* widget = Object().Get<UIWidget>())
        widget->SetColor(m_shown.m_color);
    if (UISprite* picture = Object().Get<UISprite>())
        picture->SetSprite(m_shown.m_sprite);
    if (m_shown.m_scale != seen.m_scale)
        Object().SetLocalScale(m_shown.m_scale);
}

// ---- UIToggle

namespace {

struct Toggles {
    std::vector<UIToggle*> m_active;
};

/// The toggles that may share its group: the active ones, or in a hidden window those that are hidden with it.
std::vector<UIToggle*> RivalsOf(const UIToggle& toggle)
{
    // The climb goes on to the root, so this ends as the topmost ancestor that is switched off
    // itself. If that is only the toggle's own object, the active toggles count as its rivals.
    const SceneObject* hidden = nullptr;
    for (const SceneObject* at = &toggle.Object(); at; at = at->Parent())
        if (!at->ActiveSelf())
            hidden = at;
    const bool isWindowHidden = hidden && hidden != &toggle.Object();
    return isWindowHidden ? hidden->AllBelow<UIToggle>(Inactive::Include) : Single<Toggles>().m_active;
}

} // namespace

void UIToggle::Awake() { UIEventListener::Get(Object()); }

void UIToggle::Start()
{
    m_isStarted = true;
    // A Set before Start has written to m_startsActive, so its value arrives here.
    m_value = m_startsActive;
    ShowMark();
}

void UIToggle::OnEnable() { Single<Toggles>().m_active.push_back(this); }
void UIToggle::OnDisable() { std::erase(Single<Toggles>().m_active, this); }

void UIToggle::OnClick()
{
    // A click cannot switch off the active toggle of a group unless m_mayBeNone allows it.
    if (m_group == 0 || !Value() || m_mayBeNone)
        Set(!Value());
}

void UIToggle::Set(bool value, bool notify)
{
    // The value is stored before any listener runs. A listener that sets the same value again
    // therefore ends at the return below.
    const bool isChange = std::exchange(m_isStarted ? m_value : m_startsActive, value) != value;
    ShowMark();
    if (!isChange)
        return;
    if (value && m_group != 0) {
        // The rivals are collected first and held by Ref, since a listener may destroy one or
        // alter the list of active toggles during the loop.
        std::vector<Ref<UIToggle>> others; // their listeners may open and close something
        for (UIToggle* toggle : RivalsOf(*this))
            if (toggle != this && toggle->m_group == m_group)
                others.emplace_back(toggle);
        for (const Ref<UIToggle>& other : others)
            if (other)
                other->Set(false, notify);
    }
    if (notify)
        m_onChange(this);
}

UIToggle* UIToggle::ActiveOf(int group)
{
    // Toggles in a hidden window are not in this list, so their group gives null.
    for (UIToggle* toggle : Single<Toggles>().m_active)
        if (toggle->m_group == group && toggle->Value())
            return toggle;
    return nullptr;
}

void UIToggle::ShowMark()
{
    if (m_activeMark)
        m_activeMark->SetAlpha(Value() ? 1 : 0);
}

// ---- UISlider

void UISlider::Awake()
{
    const auto cover = [&](const SceneObject& object, const Vec2& min, const Vec2& max) {
        // The corners are kept in the slider's own space, so they stay right when the slider
        // itself is moved or scaled.
        m_trackMin = Vec2(Object().ToLocal(object.ToWorld({min, 0})));
        m_trackMax = Vec2(Object().ToLocal(object.ToWorld({max, 0})));
    };
    if (m_foreground)
        cover(m_foreground->Object(), m_foreground->LocalMin(), m_foreground->LocalMax());
    else if (const UIWidget* widget = Object().Get<UIWidget>())
        cover(Object(), widget->LocalMin(), widget->LocalMax());
}

void UISlider::Start() { Show(); }

float UISlider::Value() const
{
    // With 5 steps the places are 0, 0.25, 0.5, 0.75 and 1: 0.6 * 4 = 2.4 rounds to 2, which gives
    // 0.5. m_value itself stays 0.6.
    return m_steps > 1 ? std::round(m_value * static_cast<float>(m_steps - 1)) / static_cast<float>(m_steps - 1) : m_value;
}

void UISlider::Set(float value, bool notify)
{
    // The rounded values are compared, so a drag within one step stays silent.
    const float before = Value();
    // Clamping would let NaN through, so whatever is not finite becomes 0.
    m_value = std::isfinite(value) ? std::clamp(value, 0.0f, 1.0f) : 0;
    Show();
    if (notify && Value() != before)
        m_onChange(this);
}

void UISlider::OnPress(bool isDown)
{
    if (isDown)
        FollowTouch();
    else
        m_onDragFinished(this);
}

void UISlider::OnDrag(const Vec2&) { FollowTouch(); }

void UISlider::FollowTouch()
{
    const int axis = m_isVertical ? 1 : 0;
    const float length = m_trackMax[axis] - m_trackMin[axis];
    const UITouch* touch = UITouches::Current();
    if (!touch || length == 0)
        return;
    const Vec3 place = Object().ToLocal(Single<UISystem>().ToWorld(touch->m_position));
    // A finger beyond the track gives less than 0 or more than 1, which Set clamps.
    const float part = (place[axis] - m_trackMin[axis]) / length;
    Set(m_isInverted ? 1 - part : part);
}

void UISlider::Show()
{
    const int axis = m_isVertical ? 1 : 0;
    const float value = Value();
    if (m_foreground) {
        UISprite* sprite = dynamic_cast<UISprite*>(m_foreground.Get());
        if (sprite && sprite->m_type == SpriteType::Filled) {
            sprite->SetFillAmount(value);
        } else if (m_trackMin != m_trackMax) {
            // Only one end moves. On a track from 0 to 200 the value 0.25 covers 0 to 50, or 150
            // to 200 when inverted.
            Vec2 min = m_trackMin, max = m_trackMax;
            (m_isInverted ? min : max)[axis] =
                m_isInverted ? max[axis] - (max[axis] - min[axis]) * value : min[axis] + (max[axis] - min[axis]) * value;
            SceneObject& bar = m_foreground->Object();
            const Vec3 place = Object().ToLocal(bar.Position());
            const Vec2 size = max - min;
            m_foreground->SetSize(static_cast<int>(std::lround(size.x)), static_cast<int>(std::lround(size.y)));
            // The position is that of the pivot, so the pivot's share of the new size is added to
            // the lower corner. The depth stays as it was.
            bar.SetPosition(Object().ToWorld(Vec3(min + size * m_foreground->PivotOffset(), place.z)));
        }
    }
    if (m_thumb && m_trackMin != m_trackMax) {
        Vec3 place = Object().ToLocal(m_thumb->Object().Position());
        const float part = m_isInverted ? 1 - value : value;
        // Only the coordinate along the track changes; the thumb keeps its others.
        place[axis] = m_trackMin[axis] + (m_trackMax[axis] - m_trackMin[axis]) * part;
        m_thumb->Object().SetPosition(Object().ToWorld(place));
    }
}

} // namespace engine
