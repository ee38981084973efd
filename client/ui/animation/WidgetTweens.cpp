/*
 * Writes the tweened values into the widgets. The base class hands Lerp the part of the way that
 * the curve gives, and Lerp blends between a start and an end and writes the result, unless the
 * widget is missing. OnActionIsDone writes the end value once more, without the curve, after the
 * base class has notified the listeners.
 */
#include "client/ui/animation/WidgetTweens.h"

#include <algorithm>

#include "client/core/helpers/Mathematics.h"

using DravikUISystem::Mathematics;

namespace UIAnimation::Tween {

COMPONENT(TweenAlphaTo)
COMPONENT(TweenAlphaBy)
COMPONENT(TweenWidgetAlphaTo)
COMPONENT(TweenSpriteSizeTo)

// ---- Several widgets

void WidgetsFade::Awake()
{
    for (UIWidget* widget : Object().AllBelow<UIWidget>())
        m_widgets.push_back({widget, widget->m_color, widget->m_color.a});
}

void WidgetsFade::Prepare()
{
    TweenActionBase::Prepare();
    // Only the alpha is read again for a new run. Red, green and blue stay those from Awake, so
    // Lerp overwrites a tint that was set since.
    for (Faded& faded : m_widgets)
        if (faded.m_widget)
            faded.m_from = faded.m_widget->m_color.a;
}

void WidgetsFade::ResetStatus()
{
    for (const Faded& faded : m_widgets)
        if (faded.m_widget)
            faded.m_widget->SetColor(faded.m_color);
}

void WidgetsFade::Lerp(float normalizedTime)
{
    for (const auto& [widget, color, from] : m_widgets)
        if (widget)
            widget->SetColor({color.r, color.g, color.b, Mathematics::LerpFloat(from, End(from), normalizedTime)});
}

void WidgetsFade::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    Lerp(1);
}

// An alpha of 0.8 with a delta of 0.5 ends at 1, not 1.3, and is at 0.9 halfway.
float TweenAlphaBy::End(float from) const { return std::clamp(from + deltaAlpha, 0.0f, 1.0f); }

// ---- One

void TweenWidgetAlphaTo::Awake()
{
    m_UIWidget = Object().Get<UIWidget>();
    if (m_UIWidget)
        m_fromAlpha = m_UIWidget->m_color.a;
}

void TweenWidgetAlphaTo::Prepare()
{
    TweenActionBase::Prepare();
    // OnStep does not call Lerp during the delay, so the start value has to be shown here.
    SetAlpha(m_fromAlpha);
}

void TweenWidgetAlphaTo::Lerp(float normalizedTime) { SetAlpha(Mathematics::LerpFloat(m_fromAlpha, toAlpha, normalizedTime)); }

void TweenWidgetAlphaTo::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    SetAlpha(toAlpha);
}

void TweenWidgetAlphaTo::SetAlpha(float alpha)
{
    if (m_UIWidget)
        m_UIWidget->SetAlpha(alpha);
}

// ---- Size and fill

void TweenSpriteSizeTo::Awake()
{
    m_sprite = Object().Get<UISprite>();
    if (m_sprite)
        m_original = {m_sprite->m_width, m_sprite->m_height};
}

void TweenSpriteSizeTo::Lerp(float normalizedTime)
{
    // There is no Prepare here: a run begins with the size from the settings, whatever size the
    // sprite has.
    SetSize(fromWidthAndHeight + (toWidthAndHeight - fromWidthAndHeight) * normalizedTime);
}

void TweenSpriteSizeTo::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    SetSize(toWidthAndHeight);
}

void TweenSpriteSizeTo::SetSize(const Vec2& size)
{
    // The cast cuts off the fraction: halfway from 10 to 15 gives 12.
    if (m_sprite)
        m_sprite->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

} // namespace UIAnimation::Tween

COMPONENT(TweenUISpriteFillAmount)

void TweenUISpriteFillAmount::Awake()
{
    m_uiSprite = Object().Get<UISprite>();
    // Both are set, so a reset or a Lerp before the first Prepare already has the sprite's own
    // fill.
    if (m_uiSprite)
        m_originalFillAmount = m_fromFillAmount = m_uiSprite->m_fillAmount;
}

void TweenUISpriteFillAmount::Prepare()
{
    TweenActionBase::Prepare();
    if (m_uiSprite)
        m_fromFillAmount = m_uiSprite->m_fillAmount;
}

void TweenUISpriteFillAmount::Lerp(float normalizedTime)
{
    SetFill(Mathematics::LerpFloat(m_fromFillAmount, m_toFillAmount, normalizedTime));
}

void TweenUISpriteFillAmount::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    SetFill(m_toFillAmount);
}

void TweenUISpriteFillAmount::SetFill(float amount)
{
    if (m_uiSprite)
        m_uiSprite->SetFillAmount(amount);
}
