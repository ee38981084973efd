#include "client/ui/animation/Veil.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

COMPONENT(Veil)

namespace {

constexpr float kSeconds = 0.15f; // Dialogs take as long to grow and to shrink.
constexpr float kFirstPart = 0.2f; // Its first frame shows something already.

/// The veil that has been taken away last.
struct LastVeil {
    float m_part = 0;
    i64 m_frame = -2;
};

} // namespace

void Veil::OnEnable()
{
    const SceneObject* dialog = Object().Parent();
    while (dialog && !dialog->Get<UIPanel>() && !dialog->Get<UIWidget>())
        dialog = dialog->Parent();
    m_panel = dialog ? dialog->Get<UIPanel>() : nullptr;
    m_widget = dialog ? dialog->Get<UIWidget>() : nullptr;
    m_full = !m_panel && m_widget ? m_widget->m_color.a : 1;
    const LastVeil& last = Single<LastVeil>();
    Show(last.m_frame >= Clock::Frame() - 1 ? std::max(last.m_part, kFirstPart) : kFirstPart);
}

void Veil::Update()
{
    const float step = Clock::UnscaledDelta() / kSeconds;
    const float part = std::clamp(m_part + (IsLifting() ? -step : step), 0.0f, 1.0f);
    if (part != m_part)
        Show(part);
}

void Veil::OnDisable()
{
    Single<LastVeil>() = {m_part, Clock::Frame()};
    Show(1);
}

/// What slides or shrinks away is the window, or the sheet that stands next to the veil.
bool Veil::IsLifting() const
{
    for (const SceneObject* above = &Object(); above; above = above->Parent())
        if (IsOnItsWayOut(*above))
            return true;
    const SceneObject* dialog = Object().Parent();
    for (int i = 0; dialog && i + 1 < dialog->ChildCount(); ++i)
        if (&dialog->ChildAt(i) == &Object())
            return IsOnItsWayOut(dialog->ChildAt(i + 1));
    return false;
}

void Veil::Show(float part)
{
    m_part = part;
    if (m_panel)
        m_panel->SetAlpha(m_full * part);
    else if (m_widget)
        m_widget->SetAlpha(m_full * part);
}
