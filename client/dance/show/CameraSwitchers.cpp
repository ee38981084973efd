/*
 * Drives a camera in two ways. FreeCameraSwitcher hangs it on a random point at each finished pass
 * of an animation and aims it in LateUpdate; Init collects the points, ResetCamera starts the
 * animation and DisposeCamera lets the camera go. CameraSwitcher leaves the position alone and
 * turns the camera towards a point that trails its target.
 */
#include "client/dance/show/CameraSwitchers.h"

#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance {

COMPONENT(FreeCameraSwitcher)

namespace {

void AimCamera(SceneObject& camera, const Vec3& point)
{
    // From the camera's own position there is no direction to look in, so the rotation stays as it
    // is.
    if (point != camera.Position())
        camera.SetRotation(LookRotation(point - camera.Position()));
}

} // namespace

void FreeCameraSwitcher::Init(SceneObject& camera, SceneObject& target)
{
    m_stageCamera = &camera;
    m_lookTarget = &target;
    m_pointIndex = -1;
    const std::vector<SceneObject*> children = Object().Children();
    m_cameraPoints.assign(children.begin(), children.end());
}

void FreeCameraSwitcher::ResetCamera(SceneObject& camera)
{
    m_stageCamera = &camera;
    Object().Need<Animation>().Play();
}

void FreeCameraSwitcher::DisposeCamera()
{
    m_stageCamera = nullptr;
    // Forgetting the pass keeps the stop below from counting as a finished pass in the next
    // Update.
    m_pass.reset();
    Object().Need<Animation>().Stop();
}

void FreeCameraSwitcher::Update()
{
    const AnimationState* state = Object().Need<Animation>().State();
    const std::optional<int> pass =
        state && state->IsPlaying() ? std::optional(static_cast<int>(state->NormalizedTime())) : std::nullopt;
    // Going from 0.98 to 1.02 changes the pass from 0 to 1 and switches the point. An animation
    // that ends counts too, but one that starts does not, as there is no last pass.
    if (const std::optional<int> last = std::exchange(m_pass, pass); last && last != pass)
        changePoint();
}

void FreeCameraSwitcher::changePoint()
{
    if (!m_stageCamera || m_cameraPoints.size() < 2)
        return;
    // The draw leaves out the current point. With 4 points and index 2 it yields 0, 1 or 2, and 2
    // becomes 3. At index -1 each draw moves up by one, so the first switch does not pick point 0.
    const i32 drawn = Random::Range(0, static_cast<i32>(m_cameraPoints.size()) - 1);
    m_pointIndex = drawn >= m_pointIndex ? drawn + 1 : drawn;
    m_stageCamera->SetParent(m_cameraPoints.at(m_pointIndex).Get());
    m_stageCamera->SetLocalPosition(Vec3(0));
}

void FreeCameraSwitcher::LateUpdate()
{
    if (m_stageCamera && m_lookTarget)
        AimCamera(*m_stageCamera, m_lookTarget->Position() + Vec3(0, 1, 0));
}

void CameraSwitcher::Init(SceneObject& camera, SceneObject& followed)
{
    m_trsCamera = &camera;
    m_target = &followed;
    m_followPoint = followed.Position();
}

void CameraSwitcher::Update()
{
    if (!m_trsCamera || !m_target)
        return;
    // The lag does not depend on the frame rate. At speed 2 and a frame of 0.1 s, exp(-0.2) is
    // about 0.82, so the point covers some 18% of the way.
    m_followPoint =
        glm::mix(m_target->Position(), m_followPoint, std::clamp(std::exp(-rotationSpeed * Clock::Delta()), 0.0f, 1.0f));
    AimCamera(*m_trsCamera, m_followPoint);
}

} // namespace Dance
