#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A coin that the player flicks into the well.
class UI_WishCoin : public Component, public UITouchHandler {
    WIDGET(SceneObject, m_TfHand); // It shows what to do until the player has begun.

public:
    Callback<const Vec2&> OnCoinViewMove; // The finger's place on the screen.
    Callback<const Vec3&> OnDragFinished; // The way of the finger in its last frame, in parts of the screen's height.

    void OnDragStart() override;
    void OnDrag(const Vec2& pixels) override;
    void OnDragEnd() override;

private:
    Vec2 m_momentum{0};
    i64 m_lastMove = 0;
};

} // namespace Modules::UI
