/*
 * Frames a model by moving, scaling and turning the model itself. Framing, lifting and wheeling
 * change modelScale or orignModelPosition, and RePosition then applies both, provided there is 3D
 * ground, a camera and a root.
 */
#include "client/player/preview/controls/ModelCtrl.h"

COMPONENT(ModelCtrl)

void ModelCtrl::ResetCameraToBody(bool right)
{
    modelScale = TargetPlayer() && TargetPlayer()->NeedsRoom() ? 1 : 1.5f;
    ForceReset(is3DGround ? Vec3(right ? -1.5f : 1.5f, 1, 0) : Vec3(0));
}

void ModelCtrl::ForceReset(const Vec3& position)
{
    // Stored even while there is no root, so that a later RePosition can apply it.
    orignModelPosition = position;
    if (Root())
        Root()->SetLocalAngles({0, 10, 0});
    RePosition();
}

void ModelCtrl::RePosition()
{
    if (!is3DGround || !CameraObj() || !Root())
        return;
    Root()->SetLocalScale(Vec3(modelScale));
    Root()->SetLocalPosition(orignModelPosition);
}

void ModelCtrl::FrameFace(float /*height*/)
{
    modelScale = 5;
    ForceReset({-1.5f, -1.3f, 0});
}

void ModelCtrl::Turn(float pixels)
{
    if (is3DGround)
        TurnAround(Root(), pixels * DragSpeedRotate);
}

void ModelCtrl::Lift(float pixels)
{
    orignModelPosition.y = std::clamp(orignModelPosition.y + pixels / DragSpeedZ, -1.5f, 5.0f);
    RePosition();
}

void ModelCtrl::Wheel(float delta)
{
    SetModelScale(modelScale + delta);
    RePosition();
}
