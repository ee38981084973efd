/*
 * Turns an object along its navigation path on every update, and plays swing clips that fall back
 * to a log line when the root has no animation.
 */
#include "client/room/scene/RoomProps.h"

#include "client/figures/avatar/Player.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Room {

COMPONENT(LookAt)

void LookAt::Update()
{
    const NavMeshAgent* agent = Object().Get<NavMeshAgent>();
    if (!agent || !agent->IsEnabled())
        return;
    // At the target itself the difference is zero and gives no direction, so the last rotation
    // stays.
    if (const Vec3 ahead = agent->SteeringTarget() - Object().Position(); ahead != Vec3(0))
        Object().SetLocalRotation(LookRotation(ahead));
}

SwingController::SwingController(SceneObject* root) : m_swingAnim(root ? root->Get<Animation>() : nullptr) {}

void SwingController::Idle(NewPlayer::Player* character, std::string_view animName) const
{
    // Only a clip already playing is rewound, so this never starts it on an avatar doing something
    // else.
    if (character && !animName.empty() && character->IsAnimPlay(animName))
        character->CharacterCrossAnim(animName)->m_time = 0;
    Play("qiuqian_daiji");
}

void SwingController::Play(std::string_view clip) const
{
    if (m_swingAnim)
        m_swingAnim->CrossFade(clip);
    else
        Log::Info("SwingController.PlayAnimByStatus : swingAnim is null");
}

} // namespace Room
