#pragma once
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace engine {

/// Something to press. Its widget's look follows: a tint, a sprite and a size for each state.
class UIButton : public Component, public UITouchHandler {
public:
    bool m_isOn = true;
    Color m_normal{1, 1, 1, 1}, m_hover{1, 1, 1, 1}, m_pressed{0.75f, 0.75f, 0.75f, 1}, m_disabled{0.5f, 0.5f, 0.5f, 1};
    std::string m_pressedSprite, m_disabledSprite;
    float m_pressedScale = 0.95f;
    SETTINGS(m_isOn, m_normal, m_hover, m_pressed, m_disabled, m_pressedSprite, m_disabledSprite, m_pressedScale)

    void OnClick(Callback<SceneObject*> handler); // the only handler from now on
    void SetOn(bool on); // off: looks disabled and takes no clicks
    bool IsOn() const { return m_isOn; }

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnSettings() override;

    void OnClick() override {}
    void OnHover(bool isOver) override;
    void OnPress(bool isDown) override;
    bool TakesClicks() const override { return m_isOn; }

private:
    struct Look {
        Color m_color;
        std::string m_sprite;
        Vec3 m_scale{1};
        bool operator==(const Look&) const = default;
    };
    Look Seen() const;
    void Show();

    bool m_isOver = false;
    bool m_isDown = false;
    Look m_own; // what others gave the widget
    Look m_shown; // what the present state made of it
};

/// A check box. Of those with one group number, at most one is on.
class UIToggle : public Component, public UITouchHandler {
public:
    int m_group = 0; // 0: stands alone
    bool m_startsActive = false;
    bool m_mayBeNone = false; // a group's active one may be switched off
    OPTIONAL_WIDGET(UIWidget, m_activeMark);
    SETTINGS(m_group, m_startsActive, m_mayBeNone)

    bool Value() const { return m_isStarted ? m_value : m_startsActive; }
    void Set(bool value, bool notify = true);
    static UIToggle* ActiveOf(int group);

    Signal<UIToggle*> m_onChange;

    void Awake() override;
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnClick() override;

private:
    void ShowMark();

    bool m_value = false;
    bool m_isStarted = false;
};

/// A bar that shows a value from 0 to 1, and lets it be dragged when it has a collider.
class UISlider : public Component, public UITouchHandler {
public:
    float m_value = 1;
    int m_steps = 0; // 0 or 1: any value; else so many places, both ends counted
    bool m_isVertical = false;
    bool m_isInverted = false;
    WIDGET(UIWidget, m_foreground);
    OPTIONAL_WIDGET(UIWidget, m_thumb);
    SETTINGS(m_value, m_steps, m_isVertical, m_isInverted)

    float Value() const;
    void Set(float value, bool notify = true);

    Signal<UISlider*> m_onChange;
    Signal<UISlider*> m_onDragFinished;

    void Awake() override;
    void Start() override;
    void OnSettings() override { Show(); }
    void OnPress(bool isDown) override;
    void OnDrag(const Vec2& pixels) override;

private:
    void FollowTouch();
    void Show();

    Vec2 m_trackMin{0}, m_trackMax{0}; // what the foreground covers at 1, in the slider's own place
};

} // namespace engine
