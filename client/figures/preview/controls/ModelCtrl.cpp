/*
 * Keeps the wanted position and scale in fields, which gestures change first and RePosition then
 * writes to the avatar's root. While there is no root or camera the fields still change, and a
 * later call applies them.
 */
#include "client/figures/preview/controls/ModelCtrl.h"

COMPONENT(ModelCtrl)

void ModelCtrl::ResetCameraToBody(bool right)
{
    m_modelScale = TargetPlayer() && TargetPlayer()->NeedsRoom() ? 1 : 1.5f;
    ForceReset(is3DGround ? Vec3(right ? -1.5f : 1.5f, 1, 0) : Vec3(0));
}

void ModelCtrl::ForceReset(const Vec3& position)
{
    m_orignModelPosition = position;
    if (Root())
        Root()->SetLocalAngles({0, 10, 0});
    RePosition();
}

void ModelCtrl::RePosition()
{
    if (!is3DGround || !CameraObj() || !Root())
        return;
    Root()->SetLocalScale(Vec3(m_modelScale));
    Root()->SetLocalPosition(m_orignModelPosition);
}

void ModelCtrl::FrameFace(float /*height*/)
{
    m_modelScale = 5;
    ForceReset({-1.5f, -1.3f, 0});
}

void ModelCtrl::Turn(float pixels)
{
    if (is3DGround)
        TurnAround(Root(), pixels * DragSpeedRotate);
}

void ModelCtrl::Lift(float pixels)
{
    // Dragging by 100 pixels shifts the height by 0.5, within -1.5 to 5.
    m_orignModelPosition.y = std::clamp(m_orignModelPosition.y + pixels / DragSpeedZ, -1.5f, 5.0f);
    RePosition();
}

void ModelCtrl::Wheel(float delta)
{
    SetModelScale(m_modelScale + delta);
    RePosition();
}
