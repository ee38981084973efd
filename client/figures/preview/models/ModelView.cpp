/*
 * Manages one camera that counted users share, and turns points of its picture into rays. Open has
 * to come before SetSize and Pick, which need the camera, and each Open needs its own Close.
 */
#include "client/figures/preview/models/ModelView.h"

#include "engine/draw/ImageEffect.h"

Camera& ModelView::Open(SceneObject& parent, const Lens& lens)
{
    ++m_users;
    // A later user gets the camera as it stands, and its lens is not applied.
    if (m_camera)
        return *m_camera;
    SceneObject& object = SceneObject::Create("PlayerCamera", &parent);
    object.SetLocalPosition(lens.m_position);
    object.SetLocalAngles(lens.m_angles);
    m_camera = &object.Add<Camera>();
    m_camera->m_fieldOfView = lens.m_fieldOfView;
    m_camera->m_near = lens.m_near;
    m_camera->m_far = lens.m_far;
    m_camera->m_order = lens.m_order;
    m_camera->m_layers = lens.m_layers;
    m_camera->m_clear = lens.m_clear;
    m_camera->m_background = lens.m_background;
    return *m_camera;
}

void ModelView::SetSize(int width, int height)
{
    constexpr int kLargestSide = 4096;
    m_camera->SetTarget(nullptr);
    // The sides stay between 1 and 4096: a width of 0 becomes 1, and 5000 becomes 4096.
    const Shared<Texture> target = TemporaryTarget(std::clamp(width, 1, kLargestSide), std::clamp(height, 1, kLargestSide));
    target->SetSamples(2);
    m_camera->SetTarget(target);
}

void ModelView::Close()
{
    // A surplus Close stops at zero and does not lower the count further. With two users the first
    // Close only brings 2 down to 1.
    if (m_users == 0 || --m_users > 0 || !m_camera)
        return;
    m_camera->SetTarget(nullptr);
    Destroy(&m_camera->Object());
}

Ray ModelView::Pick(const Vec2& point) const
{
    const Vec3 from = m_camera->ViewportToWorld(Vec3(point, m_camera->m_near));
    return {from, glm::normalize(m_camera->ViewportToWorld(Vec3(point, m_camera->m_far)) - from)};
}
