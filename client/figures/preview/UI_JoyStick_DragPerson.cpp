/*
 * Shifts the camera of an avatar preview while a knob is dragged, and returns the knob to its
 * centre on release.
 */
#include "client/figures/preview/UI_JoyStick_DragPerson.h"

#include "client/figures/preview/UICharacterTextureCtrl.h"

COMPONENT(UI_JoyStick_DragPerson)

namespace {

constexpr float kPixelsPerView = 200;

} // namespace

void UI_JoyStick_DragPerson::OnDrag(const Vec2& pixels)
{
    const Vec3 knob = m_transSprite->LocalPosition();
    m_transSprite->SetLocalPosition(Vec3(glm::clamp(Vec2(knob) + pixels, -MaxOffset, MaxOffset), knob.z));
    // Uses the unclamped drag, so the view keeps moving when the knob is at its limit.
    m_cha->OffsetCamera(Vec2(pixels.x, -pixels.y) / kPixelsPerView);
}

void UI_JoyStick_DragPerson::OnPress(bool isDown)
{
    if (!isDown)
        m_transSprite->SetLocalPosition(Vec3(0));
}
