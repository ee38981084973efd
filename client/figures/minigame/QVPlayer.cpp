/*
 * Puts a loaded avatar into a mini-game: it takes over the model, places its body in the scene,
 * and runs a small state machine and an optional AI on it each frame. Init sets Game and Model
 * before its other steps, which work on them. Destroy moves the model out and destroys it;
 * OnDestroy then releases the AI, the state machine and the derived class, in that order.
 */
#include "client/figures/minigame/QVPlayer.h"

#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"
#include "client/figures/states/machine/Mover.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/ui/UITouch.h"

namespace Quovella {

QVPlayer::QVPlayer() = default;
QVPlayer::~QVPlayer() = default;

/* static */ Own<NewPlayer::Player> QVPlayer::Create(u8 modelIndex, const std::vector<u32>& equipIdList,
    QVPinchFace::Data dataPinchFace, Callback<NewPlayer::Player*> onCreated, const OrderedMap<u32, ItemDiscolor>& dyes)
{
    // A default property set supplies the clip names, the same ones the states ask for unless a
    // player's PlayerProp is changed.
    const QVPlayerProperty clips;
    Own<NewPlayer::Player> model = New<NewPlayer::Player>(modelIndex, std::vector{clips.AnimIdle, clips.AnimRun, clips.AnimWalk});
    model->DropState();
    model->BeginLoad(model->GetLife()([loaded = model.get(), onCreated] { onCreated(loaded); }), std::move(dataPinchFace),
        NewPlayer::DiscolorCustomData::Of(equipIdList, dyes), false, nullptr);
    return model;
}

void QVPlayer::Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos)
{
    Game = game;
    Model = std::move(model);
    Object().SetName(std::to_string(RoleID()));
    Object().SetParent(parent, Keep::Local);
    Object().SetLocalPosition(pos);
    // The agent is set up before CreateAI and the AI's own Init run, so both can find it.
    if (IsOpenNav())
        OpenNav();
    Object().SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    SetAI(CreateAI());
    Model->LoadShadow();
    // An avatar that brings its own stateController gets no second machine to compete with it.
    if (!Model->stateController)
        StateMachine = std::make_unique<QVPlayerStateMachine>(*this);
    // Registered last, so the game receives a player that has its body, AI and machine. A derived
    // class's own steps are still to come.
    if (game)
        game->RegisterPlayer(*this);
}

void QVPlayer::Destroy()
{
    // A second call finds no model and does nothing.
    if (!Model)
        return;
    Own<NewPlayer::Player> model = std::move(Model);
    model->Destroy();
    Retire(std::move(model));
}

void QVPlayer::OnDestroy()
{
    if (m_ai)
        m_ai->Release();
    m_ai.reset();
    if (StateMachine)
        StateMachine->Release();
    StateMachine.reset();
    Release();
}

bool QVPlayer::IsSelf() const
{
    const Shared<RoleInfoData>& own = ClientPlayer::Singleton().m_RoleInfo;
    return own && own->m_RoleID == RoleID();
}

bool QVPlayer::IsBoy() const { return Model && !Model->IsGirl(); }
bool QVPlayer::Died() const { return false; }
// Searches the body at each call, inactive objects included, so a hidden avatar still yields its
// animation.
Animation* QVPlayer::ComAnimation() const { return Object().GetBelow<Animation>(Inactive::Include); }

void QVPlayer::SetAI(Own<IQVPlayerAI> ai)
{
    if (m_ai)
        Retire(std::move(m_ai));
    // Stored before its Init runs, so AI() already returns the new one there.
    m_ai = std::move(ai);
    if (m_ai)
        m_ai->Init(*this);
}

void QVPlayer::OpenNav()
{
    InitNavMeshAgent();
    InitObstacle();
}

void QVPlayer::InitNavMeshAgent()
{
    NavMeshAgent = &Object().Need<engine::NavMeshAgent>();
    // Stays off until QVState_Move enters; that state switches it off again on exit.
    NavMeshAgent->SetEnabled(false);
    NavMeshAgent->m_acceleration = 40;
    NavMeshAgent->m_avoidance = IsSelf() ? AvoidanceQuality::Low : AvoidanceQuality::None;
    NavMeshAgent->m_avoidancePriority = 0;
    NavMeshAgent->m_radius = PlayerProp.Radius;
    NavMeshAgent->m_height = PlayerProp.Height;
}

void QVPlayer::InitObstacle()
{
    if (IsSelf())
        return engine::Destroy(Object().Get<NavMeshObstacle>());
    NavMeshObstacle& obstacle = Object().Need<NavMeshObstacle>();
    // Half the height puts the base at the feet: with 1.64 the centre is at 0.82.
    obstacle.m_center = {0, PlayerProp.Height / 2, 0};
    obstacle.m_radius = PlayerProp.Radius;
    obstacle.m_height = PlayerProp.Height;
    obstacle.m_isCarving = false;
}

bool QVPlayer::RotateDelta(const Vec3& direction)
{
    const Vec3 flat(direction.x, 0, direction.z);
    // A direction that is nearly vertical leaves nothing to turn to, and counts as complete. At
    // 720 degrees per second a half turn takes a quarter of a second.
    return glm::length(flat) < 1e-5f || Dance::Behavior::Mover::Turn(Object(), LookRotation(flat), RotateSpeed) >= 1;
}

void QVPlayer::Update()
{
    // The AI comes last, so a move it orders here is first executed by the machine in the next
    // frame.
    if (Model)
        Model->Update();
    if (StateMachine)
        StateMachine->Update();
    if (m_ai)
        m_ai->Update();
}

// ---- The local AI

void QVPlayerAI_Local::Init(QVPlayer& owner)
{
    m_owner = &owner;
    Messenger::AddListener(QVGameEvent::Event_OnClickScreen, {this, &QVPlayerAI_Local::OnClickScreen});
}

void QVPlayerAI_Local::Update() {}
void QVPlayerAI_Local::Release() { m_life.End(); }

std::optional<RaycastHit> QVPlayerAI_Local::Raycast(u32 mask) const
{
    constexpr float kLongestTap = 500;
    // A missing owner, game or camera gives the same empty result as a ray that hits nothing
    // within 500 units.
    const Camera* camera = m_owner && m_owner->Game ? m_owner->Game->MainCamera() : nullptr;
    return camera ? Physics::Raycast(camera->ScreenToRay(UITouches::LastPosition()), kLongestTap, mask) : std::nullopt;
}

} // namespace Quovella
