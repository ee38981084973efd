/*
 * Steers a companion spirit while it idles, trails its owner, walks to a point or plays one clip.
 * Following is the involved part: Update lets Follow decide from the distance on the ground
 * whether to start, steer or end a walk, and runs the timer for the next trick only while the
 * spirit rests. OnBeginMove and OnMoveComplete switch the navigation agent together with the
 * animation and that timer, so the three have to change as one.
 */
#include "client/figures/spirits/SpiritStates.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/states/machine/Mover.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

namespace {

constexpr float kWalkSpeed = 1.5f;

Vec3 OnGround(const Vec3& way) { return {way.x, 0, way.z}; }
float DistanceOnGround(const Vec3& one, const Vec3& other) { return glm::length(OnGround(one - other)); }

} // namespace

void SpiritIdleState::Enter()
{
    SpiritState::Enter();
    PlayerCtrl->PlayIdleAnim();
}

// ---- Following

void SpiritFollowState::Enter()
{
    SpiritState::Enter();
    NavMeshAgent& agent = PlayerCtrl->gameObject->Need<NavMeshAgent>();
    agent.m_speed = kWalkSpeed;
    agent.m_acceleration = 40;
    // The agent stays off until OnBeginMove, where the avatar's own speed replaces the walk speed
    // set above.
    agent.SetEnabled(false);
    m_spiritAgent = &agent;
    // Without an owner this is null; Update then skips Follow, but the trick timer still runs.
    m_characterAgent = PlayerCtrl->owner ? PlayerCtrl->owner->Nav() : nullptr;
    Rest();
}

void SpiritFollowState::Exit()
{
    SpiritState::Exit();
    if (m_spiritAgent)
        m_spiritAgent->SetEnabled(false);
}

// Restarts the wait for a trick. The 5 to 10 seconds are counted in unscaled time, so slow motion
// doesn't stretch them.
void SpiritFollowState::Rest()
{
    PlayerCtrl->PlayIdleAnim();
    m_isRangeAnim = true;
    m_elapseTime = 0;
    m_timePoint = static_cast<float>(Random::Range(5, 10));
}

void SpiritFollowState::Update()
{
    if (m_spiritAgent && m_characterAgent && PlayerCtrl->gameObject && PlayerCtrl->owner && PlayerCtrl->owner->gameObject)
        Follow(*PlayerCtrl->gameObject, *PlayerCtrl->owner->gameObject);
    if (!m_isRangeAnim)
        return;
    m_elapseTime += Clock::UnscaledDelta();
    if (m_elapseTime >= m_timePoint)
        PlayerCtrl->PlayeRandomActionAnim();
}

/// An avatar in the air counts as standing on the ground below it. Whoever joined him up there comes down with him.
void SpiritFollowState::Follow(SceneObject& spirit, const SceneObject& avatar)
{
    // Frames away from the avatar add up, in a row or not, and the target is set afresh at the
    // tenth, not on every frame.
    constexpr int refreshPointCount = 10, kFramesUntilStuck = 5;
    constexpr float kShareOfTurnLeft = 0.7f;
    m_followPos = PlayerCtrl->Place();
    const bool isAway = DistanceOnGround(spirit.Position(), avatar.Position()) > followBeginDistance;
    if ((isAway || Mover::HasLost(spirit, avatar)) && ++m_resetPointCount >= refreshPointCount) {
        m_resetPointCount = 0;
        if (!Mover::MustWait(spirit, avatar))
            OnBeginMove(spirit);
    }
    if (!m_spiritAgent->IsActive())
        return;
    // The slerp starts at the wanted heading, so 0.7 of the angle is left after a frame: 90
    // degrees become 63, then about 44. A steering target straight above or below gives no heading
    // and is skipped.
    if (const Vec3 ahead = OnGround(m_spiritAgent->SteeringTarget() - spirit.Position()); glm::length(ahead) > 1e-3f)
        spirit.SetRotation(glm::slerp(LookRotation(ahead), spirit.Rotation(), kShareOfTurnLeft));
    const float distance = DistanceOnGround(spirit.Position(), m_followPos);
    // Progress doesn't clear this count; it goes back to 0 when a walk begins, gets a new target
    // or ends.
    if (distance == m_lastDistance)
        ++m_stopCount;
    if (distance <= followEndDistance || m_stopCount >= kFramesUntilStuck) {
        const bool hasLostHim = Mover::HasLost(spirit, avatar);
        OnMoveComplete();
        if (hasLostHim)
            PlayerCtrl->ResetPosition();
    }
    m_lastDistance = distance;
}

void SpiritFollowState::OnBeginMove(SceneObject& spirit)
{
    m_stopCount = 0;
    // A walk already under way only gets a new destination.
    if (!m_spiritAgent->IsEnabled()) {
        PlayerCtrl->PlayMoveAnim();
        m_spiritAgent->SetEnabled(true);
        m_spiritAgent->m_speed = m_characterAgent->m_speed;
    }
    m_isRangeAnim = false;
    if (spirit.IsActive() && !m_spiritAgent->SetDestination(m_followPos)) { // The avatar has been carried off to another place.
        OnMoveComplete();
        PlayerCtrl->ResetPosition();
    }
}

void SpiritFollowState::OnMoveComplete()
{
    m_stopCount = 0;
    m_spiritAgent->SetEnabled(false);
    Rest();
}

// ---- Walking and tricks

void SpiritMoveState::Enter()
{
    SpiritState::Enter();
    PlayerCtrl->PlayMoveAnim();
}

void SpiritMoveState::Update()
{
    SceneObject& spirit = *PlayerCtrl->gameObject;
    // A zero vector has no heading, so the rotation is then kept. Otherwise the spirit faces the
    // point in height too, and Forward leads straight to it.
    if (const Vec3 ahead = DestPosition - spirit.Position(); ahead != Vec3(0))
        spirit.SetRotation(LookRotation(ahead));
    spirit.SetPosition(spirit.Position() + spirit.Forward() * (kWalkSpeed * Clock::Delta()));
    if (glm::distance(spirit.Position(), DestPosition) < 0.1f)
        PlayerCtrl->Stop();
}

void SpiritOnceAnimState::Enter()
{
    SpiritState::Enter();
    if (Animation* anim = PlayerCtrl->SpiritAnim())
        anim->CrossFade(AnimName);
}

void SpiritOnceAnimState::Update()
{
    constexpr float fadeLength = 0.02f;
    const Animation* anim = PlayerCtrl->SpiritAnim();
    const AnimationState* clip = anim ? anim->State(AnimName) : nullptr;
    // A missing or stopped clip ends the trick at once. One that plays ends it within its last
    // 0.02 seconds, so after 0.98 of a one-second clip.
    if (clip && clip->IsPlaying() && clip->m_time <= clip->Length() - fadeLength)
        return;
    PlayerCtrl->EndTrick();
}

} // namespace Dance::Behavior
