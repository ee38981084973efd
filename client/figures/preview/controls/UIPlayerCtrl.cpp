/*
 * Binds an avatar preview to the gesture widget and switches between framing its body and its
 * face, while derived controls decide what each framing means. SetTargetPlayer takes over the
 * preview's camera, straightens the root and frames the body. The background picture is kept here
 * and not with the camera, so it is applied again when another avatar comes.
 */
#include "client/figures/preview/controls/UIPlayerCtrl.h"

#include "client/figures/avatar/Player.h"
#include "client/ui/widgets/effects/CameraBackground.h"
#include "engine/scene/Loop.h"

namespace NewPlayer {

void UIPlayerCtrl::SetTargetPlayer(UIPlayer* value)
{
    m_targetPlayer = value;
    SetCamera(value ? value->uiPlayerCa() : nullptr);
    if (!Root())
        return;
    Root()->SetLocalAngles(Vec3(0));
    ResetCameraToBody();
    SetPosEffect_CameraBg();
}

void UIPlayerCtrl::ResetCameraToBody()
{
    // A face framing that still waits would otherwise run up to 0.1 seconds later and replace the
    // body framing.
    Cancel({this, &UIPlayerCtrl::RealResetCameraToFace});
    FrameBody();
}

void UIPlayerCtrl::ResetCameraToFace() { After(0.1f, {this, &UIPlayerCtrl::RealResetCameraToFace}); }

void UIPlayerCtrl::RealResetCameraToFace()
{
    // The avatar or its model may have gone during the delay.
    if (!Root() || !m_targetPlayer->model)
        return;
    const SceneObject *head = m_targetPlayer->model->GetBone(BoneName_Head),
                      *top = m_targetPlayer->model->GetBone(BoneName_HeadNub);
    // The height lies 30 percent of the way from the head bone to its nub: 1.5 and 1.7 give 1.56,
    // which is then expressed in the space of the preview's parent.
    if (head && top)
        FrameFace(m_targetPlayer->parent->ToLocal(glm::mix(head->Position(), top->Position(), 0.3f)).y);
}

void UIPlayerCtrl::AddPostEffect_CameraBg(Shared<const Texture> image)
{
    m_bgTexture = std::move(image);
    SetPosEffect_CameraBg();
}

void UIPlayerCtrl::SetPosEffect_CameraBg()
{
    if (!CameraObj())
        return;
    if (m_bgTexture)
        CameraObj()->Object().Need<Modules::UI::CameraBackground>().SetTexture(m_bgTexture);
    else
        Destroy(CameraObj()->Object().Get<Modules::UI::CameraBackground>());
}

} // namespace NewPlayer
