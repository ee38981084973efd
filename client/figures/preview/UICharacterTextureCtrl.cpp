/*
 * Places the camera by a weight of three parts from 0 to 1. Dragging, zooming and framing all end
 * in ForceReset, which clamps the weight and blends between a small near plane and a larger far
 * one.
 */
#include "client/figures/preview/UICharacterTextureCtrl.h"

COMPONENT(UICharacterTextureCtrl)

void UICharacterTextureCtrl::ForceReset(const Vec3& weight)
{
    // The weight is kept even while there is no camera.
    m_weight = glm::clamp(weight, 0.0f, 1.0f);
    if (!CameraObj())
        return;
    // Weights 0 to 1 become -1 to 1 around the centre. The body view (0.5, 0.5, 0.55) gives side 0
    // and the place (0, 1, 9.15).
    const Vec2 side = Vec2(m_weight) * 2.0f - 1.0f;
    const Vec3 nearPoint = CenterNear + Vec3(side * OffsetSizeNear, 0), farPoint = CenterFar + Vec3(side * OffsetSizeFar, 0);
    CameraObj()->Object().SetLocalPosition(glm::mix(nearPoint, farPoint, m_weight.z));
}

void UICharacterTextureCtrl::FrameFace(float height)
{
    const float halfHeight = glm::mix(OffsetSizeNear.y, OffsetSizeFar.y, m_faceDistance);
    // This reverses the blend in ForceReset. At distance 0 the half height is 0.8, so a face at
    // 1.6 gives (1.6 - 0.2) / 1.6 = 0.875, which leads back to 1.6.
    ForceReset({0.5f, (height - (CenterNear.y - halfHeight)) / (2 * halfHeight), m_faceDistance});
}
