/*
 * Declares tweens for the alpha, the size and the fill of widgets, with the timing left to
 * TweenActionBase. They fetch their widgets in Awake and differ in where a run starts. The fades
 * of several widgets and the fill tween read the current value in Prepare, the alpha tween for one
 * widget goes back to the value from Awake, and the size tween starts from a setting.
 */
#pragma once
#include "client/ui/animation/TweenActionBase.h"
#include "engine/ui/UISprite.h"

namespace UIAnimation::Tween {

/// Fades all widgets that were active below its object when it was created. They keep the colours of that time.
class WidgetsFade : public Actions::TweenActionBase {
public:
    void Awake() override;
    void Prepare() override;
    void ResetStatus() override;

protected:
    // Gets the alpha from Prepare and not the current one, so a relative end stays the same
    // throughout a run.
    virtual float End(float from) const = 0;
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    struct Faded {
        Ref<UIWidget> m_widget;
        // Lerp uses only red, green and blue of this; ResetStatus restores all of it, with the
        // alpha from Awake.
        Color m_color;
        float m_from = 1;
    };
    std::vector<Faded> m_widgets;
};

class TweenAlphaTo : public WidgetsFade {
public:
    float toAlpha = 0;
    // WidgetsFade has no settings of its own, so the list continues that of TweenActionBase.
    MORE_SETTINGS(TweenActionBase, toAlpha)
    float End(float) const override { return toAlpha; }
};

class TweenAlphaBy : public WidgetsFade {
public:
    // A negative one fades out. The sum is kept between 0 and 1.
    float deltaAlpha = 0;
    MORE_SETTINGS(TweenActionBase, deltaAlpha)
    float End(float from) const override;
};

/// Of the one widget on its object. Each run begins with the alpha that it had when it was created.
class TweenWidgetAlphaTo : public Actions::TweenActionBase {
public:
    float toAlpha = 0;
    MORE_SETTINGS(TweenActionBase, toAlpha)
    void Awake() override;
    void Prepare() override;
    void ResetStatus() override { SetAlpha(m_fromAlpha); }

protected:
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    void SetAlpha(float alpha);

    Ref<UIWidget> m_UIWidget;
    float m_fromAlpha = 1;
};

class TweenSpriteSizeTo : public Actions::TweenActionBase {
public:
    Vec2 fromWidthAndHeight{0}, toWidthAndHeight{0};
    MORE_SETTINGS(TweenActionBase, fromWidthAndHeight, toWidthAndHeight)
    void Awake() override;
    void ResetStatus() override { SetSize(m_original); }

protected:
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    void SetSize(const Vec2& size);

    Ref<UISprite> m_sprite;
    // The size at Awake. ResetStatus returns to this one and not to fromWidthAndHeight.
    Vec2 m_original{0};
};

} // namespace UIAnimation::Tween

class TweenUISpriteFillAmount : public UIAnimation::Actions::TweenActionBase {
public:
    float m_toFillAmount = 1;
    MORE_SETTINGS(TweenActionBase, m_toFillAmount)
    void Awake() override;
    void Prepare() override;
    void ResetStatus() override { SetFill(m_originalFillAmount); }

protected:
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    void SetFill(float amount);

    Ref<UISprite> m_uiSprite;
    float m_fromFillAmount = 1;
    // Stays as Awake read it, while m_fromFillAmount changes with each Prepare.
    float m_originalFillAmount = 1;
};
