/*
 * Works out where virtual cameras look from and takes a brain's object there. Shown shots are
 * stored with their frame number; the late update drops them if that frame is past, prefers the
 * solo camera to them, and writes the resulting view to the object and its Camera.
 */
#include "engine/motion/VirtualCamera.h"

#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

namespace engine {

COMPONENT(VirtualCamera)
COMPONENT(CameraBrain)

namespace {

struct Solo {
    Ref<VirtualCamera> m_camera;
};

using View = VirtualCamera::View;

View Blended(const View& from, const View& to, float part)
{
    return {glm::mix(from.m_position, to.m_position, part), glm::slerp(from.m_rotation, to.m_rotation, part),
        glm::mix(from.m_fieldOfView, to.m_fieldOfView, part)};
}

std::optional<View> Mixed(const std::vector<CameraBrain::Shot>& shots)
{
    std::optional<View> view;
    float weight = 0;
    for (const CameraBrain::Shot& shot : shots) {
        if (!shot.m_camera)
            continue;
        // A running mean: each shot enters by its share of the weight so far. Weights 1, 1, 2
        // blend by 1/2 and then 2/4, which leaves 1/4, 1/4 and 1/2.
        weight += shot.m_weight;
        view = view && weight > 0 ? Blended(*view, shot.m_camera->GetView(), shot.m_weight / weight) : shot.m_camera->GetView();
    }
    return view;
}

} // namespace

View VirtualCamera::GetView() const
{
    View view{Object().Position(), Object().Rotation(), m_fieldOfView};
    if (m_follow) {
        view.m_position = m_follow->Position() + m_follow->Rotation() * Object().LocalPosition();
        view.m_rotation = m_follow->Rotation() * Object().LocalRotation();
    }
    // From the very same place there is no direction to look in, so the rotation stays.
    if (m_lookAt && m_lookAt->Position() != view.m_position)
        view.m_rotation = LookRotation(m_lookAt->Position() - view.m_position);
    return view;
}

void CameraBrain::Show(std::vector<Shot> shots)
{
    m_shots = std::move(shots);
    m_shownFrame = Clock::Frame();
}

void CameraBrain::SetSolo(VirtualCamera* camera) { Single<Solo>().m_camera = camera; }

void CameraBrain::LateUpdate()
{
    if (m_shownFrame != Clock::Frame())
        m_shots.clear();
    const Ref<VirtualCamera>& solo = Single<Solo>().m_camera;
    const std::optional<View> view = solo ? solo->GetView() : Mixed(m_shots);
    if (!view)
        return;
    Object().SetPosition(view->m_position);
    Object().SetRotation(view->m_rotation);
    if (Camera* camera = Object().Get<Camera>())
        camera->m_fieldOfView = view->m_fieldOfView;
}

} // namespace engine
