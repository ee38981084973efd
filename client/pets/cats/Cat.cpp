/*
 * Gives a cat its body, its movement and the machine that switches its states. Create loads the
 * model and hands it to Initialize, which enters the idle state; from then on Update asks the
 * current state what comes next, swaps states if the answer differs, and turns the cat along its
 * path. The states act on the cat through Play, MoveTo and StopMove, and learn of an arrival by
 * the callback they gave to MoveTo.
 */
#include "client/pets/cats/Cat.h"

#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/states/machine/Mover.h"
#include "client/pets/cats/CatStates.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/Clock.h"

Cat::Cat() = default;
Cat::~Cat() = default;

/* static */ void Cat::Create(
    int hideIndex, SceneObject& parent, SceneObject& rangeGround, SceneObject* bowl, Callback<Cat*> onCreated)
{
    // The parent can be captured by plain reference, because Load ties the callback to the life of
    // a component on that same parent.
    const auto set = [hideIndex, &parent, ground = Ref<SceneObject>(&rangeGround), bowl = Ref<SceneObject>(bowl), onCreated](
                         Cat& cat) {
        if (SceneObject* coat = cat.Object().FindBelow(Format("KFB_{0}", hideIndex)))
            coat->SetActive(false);
        cat.Initialize(parent, *ground, bowl.Get());
        onCreated(&cat);
    };
    Load<Cat>("cat", set, parent);
}

std::vector<CatFSMStateType> Cat::GetActions() const
{
    using enum CatFSMStateType;
    std::vector<CatFSMStateType> actions{Sleep, SitDown, RollGround};
    // Without a bowl RunToBowl does nothing, so a cat sent to eat would wait for an arrival that
    // does not come.
    if (m_bowl)
        actions.push_back(Eat);
    return actions;
}

void Cat::Initialize(SceneObject& parent, SceneObject& ground, SceneObject* bowl)
{
    constexpr int kTappable = static_cast<int>(CameraLayer::Feedback);
    m_rangeGround = &ground;
    m_bowl = bowl;
    m_anim = Object().GetBelow<Animation>(Inactive::Include);
    Object().SetParent(&parent, Keep::Local);
    Object().SetLocalScale(Vec3(1));
    Object().SetPosition(GetRandomPos());
    Object().SetName("Cat");
    Object().SetLayer(kTappable);
    CapsuleCollider& capsule = Object().Need<CapsuleCollider>();
    capsule.m_radius = 0.2f;
    capsule.m_height = 0.5f;
    capsule.m_center = {0, 0.25f, 0};
    m_catAgent = &Object().Need<NavMeshAgent>();
    m_catAgent->m_acceleration = 40;
    // An enabled agent is what Update takes as the sign of a walk, so it stays off until MoveTo.
    m_catAgent->SetEnabled(false);
    ShowShadow(m_shadow, Object(), Vec3(0.4f));
    // Comes last, since the idle state plays a clip at once and needs m_anim.
    Enter(CatFSMStateType::Idle);
}

void Cat::Enter(CatFSMStateType state)
{
    m_current = state;
    // A state is made at its first entry and then kept, so its members still hold the values of
    // the last stay and OnEnter has to reset them.
    Own<CatFSMState>& entered = m_states[state];
    if (!entered)
        entered = CatFSMState::Make(state, *this);
    entered->Enter();
}

void Cat::Update()
{
    // Until Initialize has run, no state has been entered and the map holds nothing to call.
    if (!m_rangeGround)
        return;
    if (const CatFSMStateType next = m_states[m_current]->CheckTransition(); next != m_current) {
        // The old state must leave first: its exit may switch off the agent, which would cancel a
        // walk that the new state has just begun.
        m_states[m_current]->Exit();
        Enter(next);
    }
    m_states[m_current]->Step(Clock::Delta());
    if (!m_catAgent || !m_catAgent->IsEnabled())
        return;
    constexpr float kTurnPerFrame = 0.3f, kArrival = 0.1f;
    const Vec3 way = (m_catAgent->SteeringTarget() - Object().Position()) * Vec3(1, 0, 1);
    // A steering target right above or below gives no direction, so the cat keeps its rotation.
    // Otherwise it covers 0.3 of the remaining angle per frame: 90 degrees become 63, then about
    // 44.
    if (glm::length(way) > 1e-3f)
        Object().SetRotation(glm::slerp(Object().Rotation(), LookRotation(way), kTurnPerFrame));
    if (!m_catAgent->HasPath() || m_catAgent->RemainingDistance() < kArrival)
        std::exchange(m_onReach, {})();
}

void Cat::Play(std::string_view clip)
{
    if (m_anim)
        m_anim->CrossFade(clip);
}

bool Cat::IsPlaying() const { return m_anim && m_anim->IsPlaying(); }

void Cat::MoveTo(bool run, const Vec3& position, Callback<> onReach)
{
    m_onReach = std::move(onReach);
    m_catAgent->SetEnabled(true);
    m_catAgent->SetStopped(false);
    m_catAgent->m_speed = run ? RunSpeed : WalkSpeed;
    m_catAgent->SetDestination(position);
}

void Cat::RunToBowl(Callback<> onReach)
{
    if (m_bowl)
        MoveTo(true, m_bowl->Position(), std::move(onReach));
}

bool Cat::RotateToBowl()
{
    constexpr float kDegreesPerSecond = 720;
    // The cat takes on the direction in which the bowl points, not the direction towards the bowl.
    // With no such direction the answer is true, so the caller can go on.
    const Vec3 ahead = m_bowl ? m_bowl->Forward() * Vec3(1, 0, 1) : Vec3(0);
    return glm::length(ahead) < 1e-3f || Dance::Behavior::Mover::Turn(Object(), LookRotation(ahead), kDegreesPerSecond) >= 1;
}

void Cat::StopMove()
{
    // A walk that is broken off must not report an arrival later.
    m_onReach = {};
    if (m_catAgent)
        m_catAgent->SetEnabled(false);
}

Vec3 Cat::GetRandomPos() const
{
    const Vec3 middle = m_rangeGround->Position(), size = m_rangeGround->LocalScale();
    // With a scale of 4 along x, the offset lies between -2 and 2; the height is that of the
    // ground's middle.
    return {middle.x + Random::Range(-0.5f, 0.5f) * size.x, middle.y, middle.z + Random::Range(-0.5f, 0.5f) * size.z};
}
