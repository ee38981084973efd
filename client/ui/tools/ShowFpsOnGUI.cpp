/*
 * Counts frames and their time, and shows the average rate in a label that it builds itself.
 * Start() sets the target frame rate and makes a panel with the label below the component's
 * object. Update() measures, places and fills the label, and OnDestroy() removes the panel.
 */
#include "client/ui/tools/ShowFpsOnGUI.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

COMPONENT(ShowFpsOnGUI)

namespace {

constexpr int kAboveAllWindows = 1'000'000;
constexpr Color kOrange{1, 0.5f, 0, 1};

} // namespace

void ShowFpsOnGUI::Start()
{
    Screen::SetTargetFrameRate(TargetFrame);
    SceneObject& panel = SceneObject::Create("FPS", &Object());
    panel.SetLayer(Object().Layer());
    panel.Add<UIPanel>().m_depth = kAboveAllWindows;
    SceneObject& text = SceneObject::Create("Label", &panel);
    text.SetLayer(Object().Layer());
    UILabel& label = text.Add<UILabel>();
    label.SetPivot(Pivot::TopLeft);
    label.SetFontSize(32);
    label.SetColor(kOrange);
    label.SetSize(200, 200);
    label.m_overflow = Overflow::Clamp;
    m_label = &label;
}

void ShowFpsOnGUI::Update()
{
    ++m_FrameCount;
    m_timePassed += Clock::Delta();
    // The rate is an average over the whole interval. With frames of 0.5 s and the default of 2,
    // the fifth frame brings the time to 2.5 s, and 5 / 2.5 gives 2. Until the first interval is
    // over, the label shows 0.
    if (m_timePassed > fpsMeasuringDelta) {
        m_FPS = static_cast<float>(m_FrameCount) / m_timePassed;
        m_timePassed = 0;
        m_FrameCount = 0;
    }
    if (const UIRoot* root = UIRoot::Current()) {
        // For a root of 1280 by 720 this gives (-640, 360). It is worked out in every frame, so
        // the label follows a change of size.
        const Vec2 half = root->Size() / 2.0f;
        m_label->Object().SetLocalPosition({-half.x, half.y, 0});
    }
    m_label->SetText("FPS: " + ToText(m_FPS));
}

void ShowFpsOnGUI::OnDestroy()
{
    // The parent is the panel from Start(), so the label goes with it. The reference is empty if
    // Start() has never run.
    if (m_label)
        Destroy(m_label->Object().Parent());
}
