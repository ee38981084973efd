/*
 * Holds small camera helpers that work independently of each other. Two fit a camera's size to
 * narrow screens, one follows a walking rig, and one turns effects towards the main camera.
 */
#include "client/room/camera/CameraAids.h"

#include "engine/base/Rotation.h"
#include "engine/draw/Screen.h"

COMPONENT(SceneAdjustCamera)
COMPONENT(UIAdjustCamera)
COMPONENT(VirtualCameraData)
COMPONENT(RideroPlayerCamera)

namespace {

/// Returns how much higher the view must be to show the design's whole width. It is never below 1.
float Widening(float designWidth, float designHeight)
{
    const Vec2 scale = Screen::Size() / Vec2(designWidth, designHeight);
    // A 960x720 screen against a 1280x720 design gives scales of 0.75 and 1, so the view grows by
    // 4/3. The first test avoids a division by zero while the screen has no width.
    return scale.x > 0 && scale.x < scale.y ? scale.y / scale.x : 1;
}

} // namespace

void SceneAdjustCamera::Start()
{
    m_Camera = Object().Get<Camera>();
    // Update multiplies this stored size. Multiplying the camera's current one would widen the
    // view further each frame.
    m_fOrthSize = m_Camera->m_size;
    Update();
}

void SceneAdjustCamera::Update()
{
    if (m_CameraMode == ViewType::_2D)
        m_Camera->m_size = Widening(m_AspectWidth, m_AspectHeight) * m_fOrthSize;
}

void UIAdjustCamera::Update()
{
    Object().Need<Camera>().m_size = Widening(m_AspectWidth, m_AspectHeight);
    if (runOnlyOnce)
        SetEnabled(false);
}

void RideroPlayerCamera::LateUpdate()
{
    const IWalkingRig* rig = PlayerTarget ? PlayerTarget->Get<IWalkingRig>() : nullptr;
    if (!rig)
        return;
    m_yRotation += rig->LookInput().y;
    const Vec3 up = rig->UpAxis();
    const Vec3 side = glm::cross(rig->LookDirection(), up);
    Quat rotation = LookRotation(rig->LookDirection(), up);
    // Looking straight along the up axis leaves no side axis, and normalizing a zero vector would
    // spoil the rotation.
    if (side != Vec3(0))
        rotation = glm::angleAxis(glm::radians(m_yRotation), glm::normalize(side)) * rotation;
    Object().SetRotation(rotation);
    // Forward is read after the new rotation is set, so the place fits this frame's view.
    Object().SetPosition(PlayerTarget->Position() - Object().Forward() * Distance + up * Height);
}

namespace Battle::FX {

COMPONENT(FxLookAtCamera)

void FxLookAtCamera::Update()
{
    // The frame that finds the main camera only stores it. Turning starts with the next one, even
    // for the modes that ignore the camera.
    if (!transCam) {
        if (Camera* main = Camera::Main())
            transCam = &main->Object();
        return;
    }
    const Vec3 view = transCam->Forward();
    switch (mode) {
    case LookMode::Billboard: return Object().SetRotation(transCam->Rotation());
    // Dropping the height of the view keeps the sprite upright: it turns only about the vertical
    // axis.
    case LookMode::Stretched: return Object().SetRotation(LookRotation({view.x, 0, view.z}));
    case LookMode::Horizontal: return Object().SetRotation(RotationOf({-90, 0, 0}));
    case LookMode::Vertical: return Object().SetRotation(Quat(1, 0, 0, 0));
    }
}

} // namespace Battle::FX
