/*
 * Plays a character's animations from a list of names and steps the character each frame, after
 * turning the object to face a camera if one is set. Entry 0 is the unselected pose; the random
 * ones come from later entries and repeat on a timer. A second control just spins its object.
 */
#include "client/figures/preview/controls/PlayerCtrl.h"

#include "client/figures/avatar/Player.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

COMPONENT(PlayerCtrl)
COMPONENT(SkyModelCtrl)

void PlayerCtrl::PlayUnSelectAnimation()
{
    if (m_AnimationNames.empty() || m_AnimationNames[0].empty() || !m_Character)
        return;
    m_Character->PlayCommonAnim(m_AnimationNames[0]);
    // A repeat left running would soon replace the animation just started.
    Cancel({this, &PlayerCtrl::RandomPlayAnimation});
}

void PlayerCtrl::PlayTranAnimation()
{
    if (m_AnimationNames.size() < 4 || m_AnimationNames[3].empty() || !m_Character)
        return;
    RandomPlayAnimation();
    // Clears an earlier repeat, so calling this twice does not leave two running.
    Cancel({this, &PlayerCtrl::RandomPlayAnimation});
    Every(7, 10, {this, &PlayerCtrl::RandomPlayAnimation});
}

void PlayerCtrl::RandomPlayAnimation()
{
    // An index beyond the list makes at() throw, hence the check for four names before the repeat
    // starts.
    if (m_Character)
        m_Character->PlayOnceAnim(m_AnimationNames.at(Random::Range(1, 3)));
}

void PlayerCtrl::LookAtTargetCam()
{
    if (m_TragetCam)
        Object().SetRotation(LookRotation(m_TragetCam->Position() - Object().Position()));
}

void PlayerCtrl::Update()
{
    LookAtTargetCam();
    if (m_Character)
        m_Character->Update();
}

void SkyModelCtrl::Update()
{
    // Scaling by the frame time keeps the spin equally fast at any frame rate.
    Object().SetLocalRotation(Object().LocalRotation() * RotationOf({0, -Clock::Delta() * m_Speed, 0}));
}

} // namespace Modules::UI
