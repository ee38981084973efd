#pragma once
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace engine {

/// Something to press. Its look follows: a colour and a sprite for each state.
class UIButton : public Component {
public:
    bool m_isOn = true;
    Color m_normal{1, 1, 1, 1}, m_hover{1, 1, 1, 1}, m_pressed{0.75f, 0.75f, 0.75f, 1}, m_disabled{0.5f, 0.5f, 0.5f, 1};
    std::string m_pressedSprite, m_disabledSprite;
    float m_pressedScale = 0.95f;
    SETTINGS(m_isOn, m_normal, m_hover, m_pressed, m_disabled, m_pressedSprite, m_disabledSprite, m_pressedScale)

    void OnClick(Callback<SceneObject*> handler);              // the only handler from now on
    void AddClick(Callback<SceneObject*> handler);
    void SetOn(bool on);                                       // off: looks disabled and takes no clicks
    bool IsOn() const { return m_isOn; }

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Hover(SceneObject* object, bool isOver);
    void Press(SceneObject* object, bool isDown);
    void Look(const Color& color, const std::string& sprite, float scale);

    std::string m_normalSprite;
    Vec3 m_normalScale{1};
};

/// A check box. Of those with one group number, at most one is on.
class UIToggle : public Component {
public:
    int m_group = 0;                                           // 0: stands alone
    bool m_startsActive = false;
    bool m_mayBeNone = false;                                  // a group's active one may be switched off
    WIDGET(UIWidget, m_activeMark);
    SETTINGS(m_group, m_startsActive, m_mayBeNone)

    bool Value() const { return m_value; }
    void Set(bool value, bool notify = true);
    static UIToggle* ActiveOf(int group);

    Signal<UIToggle*> m_onChange;

    void Awake() override;
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Click();
    void ShowMark();

    bool m_value = false;
    bool m_isStarted = false;
};

/// A bar that shows a value from 0 to 1, and lets it be dragged when it has a collider.
class UISlider : public Component {
public:
    float m_value = 1;
    int m_steps = 0;                                           // 0: any value
    bool m_isVertical = false;
    bool m_isInverted = false;
    WIDGET(UIWidget, m_foreground);
    WIDGET(UIWidget, m_thumb);
    SETTINGS(m_value, m_steps, m_isVertical, m_isInverted)

    float Value() const;
    void Set(float value, bool notify = true);

    Signal<UISlider*> m_onChange;

    void Awake() override;
    void Start() override;
    void OnSettings() override { Show(); }

private:
    void Drag();
    void Show();
};

} // namespace engine
