/*
 * Turns a drag on the coin into calls to its owner's two callbacks.
 */
#include "client/progress/wishing/UI_WishCoin.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(UI_WishCoin)

void UI_WishCoin::OnDragStart()
{
    m_TfHand->SetActive(false);
    m_momentum = Vec2(0);
}

void UI_WishCoin::OnDrag(const Vec2& pixels)
{
    // Both axes are divided by the height: 54 pixels on a screen 1080 high give 0.05.
    m_momentum = pixels / static_cast<float>(Screen::Height());
    m_lastMove = Clock::Frame();
    OnCoinViewMove(UITouches::LastPosition());
}

/// A finger that has come to rest throws nothing.
void UI_WishCoin::OnDragEnd()
{
    constexpr i64 kFramesOfRest = 2;
    // After a last move in frame 100, letting go in frame 102 still throws, in 103 not.
    const bool isResting = Clock::Frame() - m_lastMove > kFramesOfRest;
    OnDragFinished(isResting ? Vec3(0) : Vec3(m_momentum, 0));
}

} // namespace Modules::UI
