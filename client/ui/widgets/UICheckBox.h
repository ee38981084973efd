#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

/// A box to check. Of those with one group number at most one is on. Its state can be refused, and moves something.
class UICheckBox : public Component, public UITouchHandler {
public:
    int group = 0; // 0: it belongs to no group
    int mIndex = 0; // what its owner knows it by
    bool startsActive = false;
    bool instantTween = false;
    bool optionCanBeNone = false; // a group's active one may be switched off
    std::string tweenPath; // what moves with the state, from its object: "." is itself
    std::string animationPath;
    OPTIONAL_WIDGET(UILabel, labelChild); // for the owner
    OPTIONAL_WIDGET(UIWidget, activeSprite); // the check mark
    SETTINGS(group, mIndex, startsActive, instantTween, optionCanBeNone, tweenPath, animationPath)

    Callback<UICheckBox*> onChange;
    Callback<bool, bool&> validator; // the new state; set the other one to false to refuse it

    bool value() const { return m_isStarted ? m_isActive : startsActive; }
    void SetValue(bool value); // as the player does
    void Set(bool state, bool isCallback);
    bool isColliderEnabled() const;
    static UICheckBox* GetActiveToggle(int group);

    void Awake() override;
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnClick() override;

private:
    SceneObject* At(const std::string& path) const;
    void SwitchOthersOff(bool isCallback) const;
    void ShowMark(bool isInstant);
    void Move(bool isInstant);

    bool m_isActive = true;
    bool m_isStarted = false;
};
