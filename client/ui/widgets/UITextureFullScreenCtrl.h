#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIWidget.h"

/// Lets a picture cover the whole screen, whatever that one's shape: it grows beyond two sides and keeps its own.
/// The screen is what its left side is tied to, or else the root.
class UITextureFullScreenCtrl : public Component {
public:
    WIDGET(UIWidget, m_Widget); // the object's own unless bound; its m_aspect is the picture's

    void Start() override;
    void Update() override;

private:
    Vec2 m_screen{0}; // that it covers now
};
