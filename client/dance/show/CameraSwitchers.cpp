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
    if (point != camera.Position())
        camera.SetRotation(LookRotation(point - camera.Position()));
}

} // namespace

void FreeCameraSwitcher::Init(SceneObject& camera, SceneObject& target)
{
    stageCamera = &camera;
    lookTarget = &target;
    pointIndex = -1;
    const std::vector<SceneObject*> children = Object().Children();
    cameraPoints.assign(children.begin(), children.end());
}

void FreeCameraSwitcher::ResetCamera(SceneObject& camera)
{
    stageCamera = &camera;
    Object().Need<Animation>().Play();
}

void FreeCameraSwitcher::DisposeCamera()
{
    stageCamera = nullptr;
    m_pass.reset();
    Object().Need<Animation>().Stop();
}

void FreeCameraSwitcher::Update()
{
    const AnimationState* state = Object().Need<Animation>().State();
    const std::optional<int> pass =
        state && state->IsPlaying() ? std::optional(static_cast<int>(state->NormalizedTime())) : std::nullopt;
    if (const std::optional<int> last = std::exchange(m_pass, pass); last && last != pass)
        changePoint();
}

void FreeCameraSwitcher::changePoint()
{
    if (!stageCamera || cameraPoints.size() < 2)
        return;
    const i32 drawn = Random::Range(0, static_cast<i32>(cameraPoints.size()) - 1);
    pointIndex = drawn >= pointIndex ? drawn + 1 : drawn;
    stageCamera->SetParent(cameraPoints.at(pointIndex).Get());
    stageCamera->SetLocalPosition(Vec3(0));
}

void FreeCameraSwitcher::LateUpdate()
{
    if (stageCamera && lookTarget)
        AimCamera(*stageCamera, lookTarget->Position() + Vec3(0, 1, 0));
}

void CameraSwitcher::Init(SceneObject& camera, SceneObject& followed)
{
    trs_Camera = &camera;
    target = &followed;
    followPoint = followed.Position();
}

void CameraSwitcher::Update()
{
    if (!trs_Camera || !target)
        return;
    followPoint = glm::mix(target->Position(), followPoint, std::clamp(std::exp(-rotationSpeed * Clock::Delta()), 0.0f, 1.0f));
    AimCamera(*trs_Camera, followPoint);
}

} // namespace Dance
