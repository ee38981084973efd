/*
 * Runs the deer of the spirit city, each in its own area of the stage. Init binds a deer to its
 * stage and room, Start places it and makes its shadow and name plate, and Update then moves it
 * through its states and reports when the player comes near or leaves. FuMo and WeiShi are asked
 * for from outside but pass through the same ChangeState as the deer's own decisions. That is
 * where the player's part is ended, while Enter begins it.
 */
#include "client/pets/city/Deer.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/pets/city/SpiritCityEvents.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"

namespace Room {

namespace {

/// The clip of each state, and what the player plays with it.
constexpr struct {
    // The entries stand in the order of DeerFSMStateType, whose value is the index. The first
    // three have no clip for the player, who takes no part in them.
    std::string_view m_deer, m_player;
} kClips[] = {
    {"daiji", {}}, {"zoulu", {}}, {"xiuxian", {}}, {"fumo", "nailiangxiaolu_fumo"}, {"weishi", "nailiangxiaolu_weishi"}};

/// The centre and the size of each deer's area.
constexpr struct {
    Vec3 m_centre, m_size;
} kAreas[Deer::kCount] = {
    {{-29, -2.2f, 32}, {10, 1, 6}}, {{-7.1f, -2.825f, -9.94f}, {8, 1, 1}}, {{17.5f, -1.3f, 14.5f}, {20, 1, 20}}};

} // namespace

/* static */ void Deer::Init(SceneObject& stage, int index, RoomBase& room)
{
    // The names on the stage count from 1, so index 0 finds "xiaolu1". The index also picks the
    // area, so it must be below kCount.
    SceneObject* object = stage.Child(Format("xiaolu{0}", index + 1));
    if (!object)
        return;
    Deer& deer = object->Need<Deer>();
    deer.m_deerIndex = index;
    deer.m_room = &room;
    deer.m_transStage = &stage;
}

void Deer::Start()
{
    constexpr float TopUIOffset = 1.7f, kWalkSpeed = 1;
    // Needs the index and the stage that Init has set.
    Object().SetPosition(GetRandomPos());
    m_agentDeer = &Object().Need<NavMeshAgent>();
    m_agentDeer->m_speed = kWalkSpeed;
    m_agentDeer->m_acceleration = 40;
    m_agentDeer->SetEnabled(false);
    ShowShadow(m_shadow, MakeFoot(Object(), &Object()), Vec3(1.6f));
    // ChangeState would not do here: the state is Idle from the beginning, so it would return
    // without drawing a hold time or starting the clip.
    Enter(DeerFSMStateType::Idle);
    m_modelTop = &AppInterface::GetGUIModule().BillboardUI().GetModelTopUI(&Object(), &m_room->CurrentCamera(), TopUIOffset);
    m_modelTop->ShowKey("粉红小熊");
}

void Deer::OnDestroy()
{
    if (m_modelTop)
        AppInterface::GetGUIModule().BillboardUI().RecycleModelUI(std::exchange(m_modelTop, nullptr));
}

Animation* Deer::Anim() const
{
    const SceneObject* model = Object().Child("xiaolu");
    return model ? model->Get<Animation>() : nullptr;
}

Vec3 Deer::GetRandomPos() const
{
    const auto& [centre, size] = kAreas[m_deerIndex];
    constexpr float kSlope = 2; // The ground may lie so far above or below the area's centre.
    // The first area has its centre at x = -29 and a size of 10, so x runs from -34 to -24
    // relative to the stage. The height of the size plays no part.
    const Vec3 corner = m_transStage->Position() + centre - size * Vec3(0.5f, 0, 0.5f);
    const Vec3 place = corner + Vec3(Random::Range(0.0f, size.x), 0, Random::Range(0.0f, size.z));
    NavMeshSurface* ground = NavMesh::SurfaceAt(place, kSlope);
    // Without walkable ground near the place, the drawn place itself is used.
    return ground ? ground->Nearest(place, kSlope).value_or(place) : place;
}

// ---- Its life

void Deer::Update()
{
    // Init sets the room and Start the agent; before both there is nothing to run.
    if (!m_room || !m_agentDeer)
        return;
    ChangeState(CheckTransition());
    m_timer += Clock::Delta();
    if (m_currentState == DeerFSMStateType::Walk)
        Turn();
    CheckFeedDistance();
}

DeerFSMStateType Deer::CheckTransition() const
{
    using enum DeerFSMStateType;
    constexpr float kShareOfRests = 0.3f;
    const Animation* animation = Anim();
    // A deer without an animation counts its clip as over, so it cannot wait for ever in a state
    // that ends with a clip.
    const bool isClipOver = !animation || !animation->IsPlaying();
    switch (m_currentState) {
    // After the hold time about 70 percent of the draws lead to a walk: 0.5 means walking, 0.2
    // resting.
    case Idle: return m_timer < m_holdTime ? Idle : Random::Range(0.0f, 1.0f) > kShareOfRests ? Walk : XiuXian;
    case Walk: return m_agentDeer->HasPath() ? Walk : XiuXian;
    case XiuXian: return isClipOver ? Idle : XiuXian;
    // Being stroked or fed lasts as long as the deer's clip, and then it walks away.
    default: return isClipOver ? Walk : m_currentState;
    }
}

bool Deer::IsWithPlayer() const { return m_currentState == DeerFSMStateType::FuMo || m_currentState == DeerFSMStateType::WeiShi; }

void Deer::ChangeState(DeerFSMStateType state)
{
    // Asking again for the present state changes nothing, so a repeated call does not restart the
    // clip or the player's part.
    if (state == m_currentState)
        return;
    // Must run while m_currentState is still the old state. A change from FuMo to WeiShi thus ends
    // the first before it begins the second.
    if (IsWithPlayer())
        EndInteraction();
    // Off for every state; Enter switches it on again for a walk.
    m_agentDeer->SetEnabled(false);
    Enter(state);
}

void Deer::Enter(DeerFSMStateType state)
{
    constexpr float kShortest = 5, kLongest = 10;
    m_currentState = state;
    m_timer = 0;
    m_holdTime = Random::Range(kShortest, kLongest);
    if (state == DeerFSMStateType::Walk) {
        m_agentDeer->SetEnabled(true);
        m_agentDeer->SetDestination(GetRandomPos());
    }
    // IsWithPlayer and BeginInteraction both read m_currentState, so it must hold the new state by
    // now.
    if (IsWithPlayer())
        BeginInteraction();
    if (Animation* animation = Anim())
        animation->CrossFade(kClips[static_cast<int>(state)].m_deer);
}

void Deer::Turn()
{
    constexpr float kShareOfTurnLeft = 0.7f;
    const Vec3 ahead = (m_agentDeer->SteeringTarget() - Object().Position()) * Vec3(1, 0, 1);
    // The blend starts at the goal, so 0.7 is the share of the angle that remains: 90 degrees
    // become 63 after one frame and about 44 after two.
    if (glm::length(ahead) > 1e-3f)
        Object().SetRotation(glm::slerp(LookRotation(ahead), Object().Rotation(), kShareOfTurnLeft));
}

// ---- Players

bool Deer::CanInteract() const
{
    const RoomPlayer* self = m_room ? m_room->LocalPlayer() : nullptr;
    return self && !self->roomPlayer->IsBabyView() &&
           self->player->IsIn({eCharState::Idle, eCharState::OptionalAnim, eCharState::Walk, eCharState::Run});
}

bool Deer::InFeedDistance() const
{
    const RoomPlayer* self = m_room ? m_room->LocalPlayer() : nullptr;
    // Compares each axis by itself, which makes a box and not a ball: 1.9 off in both x and z is
    // near, though the distance is about 2.7.
    return self && glm::all(glm::lessThan(glm::abs(Object().Position() - self->Body().Position()), Vec3(FeedDistance)));
}

void Deer::CheckFeedDistance()
{
    // Stores the new answer and compares it with the old one, so a message goes out only when the
    // player crosses the border.
    if (const bool isNear = InFeedDistance(); std::exchange(m_inFeedDistance, isNear) != isNear)
        Messenger::Broadcast(isNear ? MessengerEventDef::JapanDeerInFeedDistance : MessengerEventDef::JapanDeerOutFeedDistance);
}

/// The clip of the player brings the place before the deer. Both are seen from the side, so that neither hides the other.
void Deer::BeginInteraction()
{
    RoomPlayer* self = m_room->LocalPlayer();
    if (!self)
        return;
    // Noted before the player gets down or lands, because EndInteraction restores the ride and the
    // flight from these two.
    m_riding = self->player->IsRideVehicle();
    m_flying = self->player->IsFly();
    if (m_riding)
        self->player->RideDownVehicle();
    if (m_flying)
        self->player->Land();
    self->player->StopMove();
    if (const Vec3 across = m_room->CurrentCamera().Object().Right() * Vec3(1, 0, 1); glm::length(across) > 1e-3f)
        self->Body().SetRotation(LookRotation(across));
    Object().SetPosition(self->Body().Position());
    Object().SetRotation(self->Body().Rotation());
    self->player->PlayOnceAnim(kClips[static_cast<int>(m_currentState)].m_player);
}

void Deer::EndInteraction()
{
    RoomPlayer* self = m_room->LocalPlayer();
    if (self && m_riding)
        self->player->RideOnVehicle();
    if (self && m_flying)
        self->player->Fly();
    // Goes out even if the player has left the room, so listeners learn of the end either way.
    Messenger::Broadcast(MessengerEventDef::JapanDeer_FinishedInteraction);
    if (self)
        self->MoveTo(self->Body().Position() + self->Body().Right());
}

} // namespace Room
