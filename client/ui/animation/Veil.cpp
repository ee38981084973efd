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

struct Veils {
    std::vector<Veil*> m_all; // also of windows that have closed in this frame and end with it
};

} // namespace

void Veil::Awake() { Single<Veils>().m_all.push_back(this); }
void Veil::OnDestroy() { std::erase(Single<Veils>().m_all, this); }

void Veil::OnEnable()
{
    const SceneObject* dialog = Object().Parent();
    while (dialog && !dialog->Get<UIPanel>() && !dialog->Get<UIWidget>())
        dialog = dialog->Parent();
    m_panel = dialog ? dialog->Get<UIPanel>() : nullptr;
    m_widget = dialog ? dialog->Get<UIWidget>() : nullptr;
    m_full = !m_panel && m_widget ? m_widget->m_color.a : 1;
    float part = kFirstPart;
    for (Veil* veil : Single<Veils>().m_all)
        if (veil->HasJustGone())
            part = std::max(part, veil->m_part);
    m_isShown = true;
    Show(m_part = part);
}

void Veil::Update()
{
    m_lastFrame = Clock::Frame();
    const float step = Clock::UnscaledDelta() / kSeconds;
    const float part = std::clamp(m_part + (IsLifting() ? -step : step), 0.0f, 1.0f);
    if (part != m_part)
        Show(m_part = part);
}

void Veil::OnDisable()
{
    m_isShown = false;
    Show(1);
}

/// A closed window keeps its shade until the end of the frame. One that is only switched on and off has had no update.
bool Veil::HasJustGone()
{
    const bool isGone = !m_isShown || Being().Now() != Life::State::Alive;
    return isGone && m_lastFrame >= Clock::Frame() - 1;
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
    if (m_panel)
        m_panel->SetAlpha(m_full * part);
    else if (m_widget)
        m_widget->SetAlpha(m_full * part);
}
