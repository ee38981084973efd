/*
 * Turns touches on a texture widget into four movements that derived controls carry out, and lets
 * the camera run only while the widget is active. SetCamera has to come first, since drags and
 * scrolls are dropped without a camera. A press records the distance between two fingers; each
 * two-finger drag is compared with the last distance and then replaces it, so Spread gets steps
 * and not totals.
 */
#include "client/figures/preview/controls/PreviewGestures.h"

#include "client/core/app/AppInterface.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Rotation.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/ui/UITexture.h"

namespace {

std::optional<float> SpanOfTwoFingers()
{
    const std::vector<UITouch>& touches = UITouches::Active();
    return touches.size() < 2 ? std::nullopt : std::optional(glm::distance(touches[0].m_position, touches[1].m_position));
}

} // namespace

UITexture& PreviewGestures::TextureObj() const { return Object().Need<UITexture>(); }

void PreviewGestures::SetCamera(Camera* camera)
{
    m_camera = camera;
    // A distance measured under the previous camera must not become a zoom step for the new one.
    m_distanceOfTouches.reset();
    if (UITexture* widget = Object().Get<UITexture>())
        widget->SetTexture(camera ? camera->Target() : nullptr);
    if (!camera)
        return;
    camera->SetEnabled(Object().IsActive());
    Quovella::LightFollowCamera::InitUIModelLight(&AppInterface::GetGUIModule().GetUIModelLight(1).Object(), camera);
}

void PreviewGestures::OnEnable()
{
    if (m_camera)
        m_camera->SetEnabled(true);
}

void PreviewGestures::OnDisable()
{
    if (m_camera)
        m_camera->SetEnabled(false);
}

void PreviewGestures::TurnAround(SceneObject* root, float degrees)
{
    // Multiplying on the right turns the root about its own upright axis, so a tilt it already has
    // is kept.
    if (root)
        root->SetLocalRotation(root->LocalRotation() * RotationOf({0, -degrees, 0}));
}

void PreviewGestures::OnPress(bool isDown) { m_distanceOfTouches = isDown ? SpanOfTwoFingers() : std::nullopt; }

void PreviewGestures::OnDrag(const Vec2& pixels)
{
    if (!m_camera)
        return;
    if (const std::optional<float> span = SpanOfTwoFingers()) {
        // Without an earlier distance the drag only records one. Fingers 200 and then 230 pixels
        // apart give Spread 30.
        if (m_CanScale && m_distanceOfTouches)
            Spread(*span - *m_distanceOfTouches);
        m_distanceOfTouches = span;
    } else if (std::abs(pixels.x) > std::abs(pixels.y)) {
        // Equal parts count as upright, so (5, 5) lifts and (6, 5) turns.
        Turn(pixels.x);
    } else if (m_CanMove) {
        Lift(pixels.y);
    }
}

void PreviewGestures::OnScroll(float delta)
{
    if (m_camera && m_CanScale)
        Wheel(delta);
}
