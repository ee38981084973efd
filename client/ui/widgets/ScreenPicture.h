#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UITexture.h"

/// The camera on its object draws into a texture of the screen's size, which a widget shows all over the screen. Both follow
/// when the window is resized.
class ScreenPicture : public Component {
public:
    void ShowOn(UITexture& widget);

    void Awake() override { Update(); }
    void Update() override;

private:
    Vec2 m_size{0};
    Ref<UITexture> m_widget;
};
