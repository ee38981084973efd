#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

/// Lets a text that is wider than its clip region run through it, again and again.
class UI_ScrollLabelControl : public Component {
    WIDGET(UILabel, m_label);
    WIDGET(UIPanel, m_panel);

public:
    static constexpr float Speed = 86.8f; // pixels per second

    void Update() override;
};
