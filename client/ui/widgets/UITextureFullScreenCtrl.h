#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIWidget.h"

/// Scales a picture to cover the whole screen while it keeps its aspect ratio. The screen is the target of its left anchor, or
/// else the root.
class UITextureFullScreenCtrl : public Component {
public:
    OPTIONAL_WIDGET(UIWidget, m_Widget); // the object's own unless bound; its m_aspect is the picture's

    void Awake() override;
    void OnEnable() override;
    void Update() override;

private:
    Vec2 m_screen{0}; // that it covers now
};
