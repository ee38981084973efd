/*
 * Shows a model through a camera built from the layout's settings and moves that camera by two
 * weights, zoom and height. Init derives the first weights from the settings; after that each
 * gesture goes through RePosition, which works out the place from both.
 */
#include "client/figures/preview/models/UIModelTextureCtrl.h"

#include "engine/ui/UITexture.h"

COMPONENT(UIModelTextureCtrl)

void UIModelTextureCtrl::SetTargetModel(NewPlayer::UIModel* value)
{
    m_targetModel = value;
    Init();
}

void UIModelTextureCtrl::Init()
{
    m_xDistance = m_yDistance = 0;
    if (!m_targetModel)
        return SetCamera(nullptr);
    const ModelView::Lens lens{m_CameraPos, m_CameraRot, m_CameraFieldOfView, m_CameraNear, m_CameraFar, m_CameraDepth,
        m_CameraLayer, m_CamerFlags, m_CameraBgColor};
    Camera& camera = m_targetModel->SetCameraSetting(lens, m_CameraWidth, m_CameraHeight);
    const auto share = [](const Vec3& from, const Vec3& at, const Vec3& to) {
        // A range without length gives 0 and avoids a division by zero.
        return from == to ? 0 : glm::distance(from, at) / glm::distance(from, to);
    };
    m_xDistance = share(m_Near, camera.Object().LocalPosition(), m_Far);
    // With the default settings this is 0.05 / 1.1, about 0.045, so the height starts near the
    // bottom.
    m_yDistance = share(m_Bottom, m_Near, m_Top);
    TextureObj().SetSize(m_CameraWidth, m_CameraHeight);
    SetCamera(&camera);
}

void UIModelTextureCtrl::RePosition(float zoom, float height)
{
    m_xDistance = std::clamp(zoom, 0.0f, 1.0f);
    m_yDistance = std::clamp(height, 0.0f, 1.0f);
    // Height counts less as zoom grows, and at zoom 1 the camera is at m_Far whatever the height.
    // With the defaults, zoom 0.5 and height 0 give (0, 0.8, 7).
    if (m_CanMove)
        CameraObj()->Object().SetLocalPosition(glm::mix(glm::mix(m_Bottom, m_Top, m_yDistance), m_Far, m_xDistance));
}

void UIModelTextureCtrl::Turn(float pixels)
{
    RePosition(m_xDistance, m_yDistance);
    TurnAround(m_targetModel->ModelTrans(), pixels * m_DragLimit);
}

void UIModelTextureCtrl::OnDestroy()
{
    if (m_targetModel)
        m_targetModel->Destroy();
}
