#pragma once
#include "client/core/Core.h"
#include "engine/scene/Component.h"

namespace engine {
class UIPanel;
class UIWidget;
} // namespace engine

/// The shade behind a dialog. It fades in together with what stands beside it, which is the whole dialog, and out again while
/// that is on its way out. A dialog that takes another one's place takes its shade over, so the screen does not flicker.
class Veil : public Component {
public:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    bool HasJustGone();
    bool IsLifting() const;
    void Show(float part);

    Ref<UIPanel> m_panel; // the dialog's, or else its widget
    Ref<UIWidget> m_widget;
    float m_part = 1; // of the dialog's own alpha
    float m_full = 1;
    bool m_isShown = false;
    i64 m_lastFrame = -2; // in which it was updated
};
