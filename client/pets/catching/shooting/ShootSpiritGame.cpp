/*
 * Runs a game in which the player's avatar throws balls at a wandering spirit. A throw goes from
 * the game's Shoot through the avatar's state machine into the shooting state, which takes a ball
 * from the game, holds it in the hand and releases it partway through the clip. From then on the
 * ball moves itself and broadcasts either a hit or a fall. The game listens to both and turns a
 * hit, or the second fall, into a report to the server, or in guiding mode into a direct call of
 * the handler.
 */
#include "client/pets/catching/shooting/ShootSpiritGame.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/minigame/QVAnimClip.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "engine/base/Random.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Quovella {

namespace {

constexpr Vec3 kThrowCamera{5.15f, 2.05f, -6.86f}, kTargetHome{9.55f, 0, 0};
constexpr Vec2 ForceRange{2, 20};
constexpr int MaxShootTimes = 2;
constexpr float kTargetSize = 1.3f;
constexpr float ShootFrameMale = 28, ShootFrameFemale = 14;
constexpr Vec3 BallStartPosMale{0, 1.874f, 0.367f}, BallStartPosFemale{0, 1.944f, 0.389f}, BallOffsetToHand{0, 0.05f, 0};

} // namespace

// ---- The target

void ShootedSpirit::OnLoaded()
{
    Object().SetLocalAngles({0, -90, 0});
    // The collider sits on the model and not on this object, so the ball searches upwards from
    // what it touched to find the spirit.
    CapsuleCollider& body = SpiritObj()->Add<CapsuleCollider>();
    body.m_height = Config().f_ShootGameColliderHeight;
    body.m_radius = Config().f_ShootGameColliderRadius;
    body.m_center = TableText::ParseVector3(Config().f_ShootGameColliderCenter);
}

Vec3 ShootedSpirit::GetRandomPos() const
{
    // The table counts in hundredths: 200 and 100 let the spirit go 2 units to either side of its
    // home and up to 1 unit above it. z stays fixed, because the balls fly without changing z.
    const Vec2 range = WalkRange() / 100.0f;
    return m_srcPos + Vec3(Random::Range(-range.x, range.x), Random::Range(0.0f, range.y), 0);
}

// ---- The ball

void ShootSpiritBall::Init()
{
    SphereCollider& shape = Object().Add<SphereCollider>();
    shape.m_radius = 0.1f;
    shape.m_isTrigger = true;
    Object().SetLocalScale(Vec3(2));
}

void ShootSpiritBall::Hide()
{
    // A ball that does not fly ignores further touches, and an inactive one is free for TakeBall.
    m_isFlying = false;
    Object().SetActive(false);
}

void ShootSpiritBall::PrepareShoot(SceneObject& hand, const Vec3& place)
{
    m_isFlying = false;
    Object().SetParent(&hand, Keep::Local);
    Object().SetLocalPosition(place);
    Object().SetActive(true);
}

void ShootSpiritBall::StartShoot(SceneObject& root, const Vec3& startPos, const Vec2& startSpeed)
{
    // This moves the ball from the hand to the root, so the avatar's motion no longer carries it.
    // It also clears m_isFlying, so the flag must be set afterwards.
    PrepareShoot(root, startPos);
    m_startSpeed = startSpeed;
    m_timer = 0;
    m_isFlying = true;
}

void ShootSpiritBall::Update()
{
    if (!m_isFlying)
        return;
    const float seconds = Clock::Delta();
    m_timer += seconds;
    // x keeps its speed, while y loses 9.8 for each second in the air: a ball thrown upwards at 5
    // climbs at only 0.1 after half a second.
    const Vec3 place = Object().LocalPosition() + Vec3(m_startSpeed.x, m_startSpeed.y - Gravity * m_timer, 0) * seconds;
    Object().SetLocalPosition(place);
    if (place.y >= 0)
        return;
    Hide();
    Messenger::Broadcast(QVGameEvent::Event_OnShootingBallFallGround);
}

void ShootSpiritBall::OnTriggerEnter(Collider& other)
{
    const ShootedSpirit* spirit = other.Object().GetAbove<ShootedSpirit>();
    if (!m_isFlying || !spirit)
        return;
    Hide();
    Log::Info("Shoot spirit: {0}", spirit->Object().Name());
    Messenger::Broadcast(QVGameEvent::Event_OnShootSpirit);
}

// ---- The player

void ShootSpiritArcher::Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos)
{
    QVPlayer::Init(game, std::move(model), parent, pos);
    StateMachine->RegisterState(New<SpiritShootingState>(*StateMachine));
    Object().SetLocalAngles({0, 90, 0});
}

// Only an idle avatar can throw, so a new throw waits for the end of the last clip, but not for
// the last ball to land.
bool ShootSpiritArcher::CanShoot() const { return StateMachine && StateMachine->CurrentState() == QVPlayerStateType::Idle; }
void ShootSpiritArcher::Shoot(const Vec2& dir, float force) { StateMachine->ShootSpirit(dir, force); }
Vec3 ShootSpiritArcher::BallStartPos() const { return IsBoy() ? BallStartPosMale : BallStartPosFemale; }

void SpiritShootingState::OnEnter()
{
    ShootSpiritArcher& archer = Archer();
    m_shooted = false;
    m_timer = 0;
    m_shootTime = GetFrameTime(archer.IsBoy() ? ShootFrameMale : ShootFrameFemale);
    // Null while the ball's model loads. The clip then plays without a ball, and the throw counts
    // neither as a hit nor as a fall.
    m_ball = archer.m_owner->TakeBall();
    if (m_ball) {
        SceneObject* hand = archer.Object().FindBelow("Bip001 R Finger2");
        m_ball->PrepareShoot(hand ? *hand : archer.Object(), BallOffsetToHand);
    }
    m_clip = GetAnim(archer.IsBoy() ? "m_ball_01" : "f_ball_01");
    m_clip->PlayOnce(1);
}

/// A clip that still loads, or is missing, keeps nobody from throwing.
void SpiritShootingState::OnExecute()
{
    m_timer += Clock::Delta();
    if (!m_shooted && m_timer > m_shootTime) {
        m_shooted = true;
        // The direction is reduced to length 1, so the force alone sets the speed: (1, 1) with a
        // force of 20 gives about (14.1, 14.1).
        if (m_ball)
            m_ball->StartShoot(*Archer().Object().Parent(), Archer().BallStartPos(), glm::normalize(Dir) * Force);
    }
    // The release is required too, or a clip shorter than the release time would end the state
    // with the ball still in the hand.
    if (m_shooted && m_timer >= m_clip->Seconds())
        Exit();
}

void SpiritShootingState::OnExit() { m_ball = nullptr; }

// ---- The game

ShootSpiritGame::ShootSpiritGame(IHandler& handler, u32 spiritID, bool isGuidingMode)
    : m_handler(handler), m_stage("ShootSpiritGame", kThrowCamera),
      m_ballAsset(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "spirit_ball")), m_isGuidingMode(isGuidingMode)
{
    Messenger::AddListener(QVGameEvent::Event_OnShootSpirit, m_life([this] { SendMsgShootSpirit(true); }));
    Messenger::AddListener(QVGameEvent::Event_OnShootingBallFallGround, {this, &ShootSpiritGame::OnBallFallGround});
    m_ballAsset->Load();

    const RoleInfoData& role = *ClientPlayer::Singleton().m_RoleInfo;
    std::vector<u32> clothes = ClientClothGroups::Singleton().GetCurrentEquipedClothByID();
    std::erase_if(clothes, IsMount);
    m_model = QVPlayer::Create(role.m_nModelIndex, clothes, *role.DataPinchFace(), {this, &ShootSpiritGame::OnAvatar},
        ClientDiscolor::Singleton().WornItems());

    SceneObject& holder = SceneObject::Create(Format("spirit_{0}", spiritID), &m_stage.Root());
    holder.SetLayer(m_stage.Root().Layer());
    holder.SetLocalPosition(kTargetHome);
    m_spirit = &holder.Add<ShootedSpirit>();
    m_spirit->Load(spiritID, kTargetSize, m_life([this] { m_isSpiritMissing = !m_spirit->SpiritObj(); }));
}

ShootSpiritGame::~ShootSpiritGame()
{
    // Until the avatar has loaded the game owns the model, and afterwards the archer does, so each
    // case has its own cleanup.
    if (m_archer)
        m_archer->Destroy();
    if (m_model)
        m_model->Destroy();
}

bool ShootSpiritGame::IsFailed() const { return m_isSpiritMissing || m_ballAsset->IsFailed(); }

void ShootSpiritGame::OnAvatar(NewPlayer::Player* model)
{
    ShootSpiritArcher& archer = model->ModelObj()->Add<ShootSpiritArcher>();
    archer.m_owner = this;
    archer.Init(nullptr, std::move(m_model), &m_stage.Root(), Vec3(0));
    m_archer = &archer;
}

Vec3 ShootSpiritGame::BallStartWidgetPos() const { return m_stage.WidgetPos(m_stage.Root().ToWorld(m_archer->BallStartPos())); }

ShootSpiritBall* ShootSpiritGame::TakeBall()
{
    // The avatar may be idle again while its last ball still flies, so more than one ball can
    // exist.
    const auto free = std::ranges::find_if(m_balls, [](const Ref<ShootSpiritBall>& ball) { return ball && !ball->IsShown(); });
    if (free != m_balls.end())
        return free->Get();
    if (!m_ballAsset->Prefab())
        return nullptr;
    SceneObject& object = Instantiate(*m_ballAsset->Prefab(), &m_stage.Root());
    object.SetLayerOfTree(m_stage.Root().Layer());
    ShootSpiritBall& ball = object.Add<ShootSpiritBall>();
    ball.Init();
    return m_balls.emplace_back(&ball).Get();
}

void ShootSpiritGame::Shoot(float forceWeight, float angleWeight)
{
    if (!CanShoot())
        return;
    // A weight of 0.5 is level, 0.25 points 40 degrees down and 1 points 80 degrees up. The limit
    // keeps the tangent finite.
    const float angle = glm::radians(glm::mix(-MaxAngle, MaxAngle, std::clamp(angleWeight, 0.0f, 1.0f)));
    m_archer->Shoot({1, std::tan(angle)}, glm::mix(ForceRange.x, ForceRange.y, std::clamp(forceWeight, 0.0f, 1.0f)));
}

void ShootSpiritGame::SetPause(bool isPause)
{
    // The count restarts at both ends of a pause. Hiding the balls keeps one in flight from
    // counting in the next series.
    m_isPause = isPause;
    m_shootedTimes = 0;
    for (const Ref<ShootSpiritBall>& ball : m_balls)
        if (ball && isPause)
            ball->Hide();
}

void ShootSpiritGame::OnBallFallGround()
{
    // The first fall changes only the count, the second loses the series. Only SetPause clears the
    // count, so the handler must pause the game before another series.
    if (++m_shootedTimes >= MaxShootTimes)
        SendMsgShootSpirit(false);
}

void ShootSpiritGame::SendMsgShootSpirit(bool isShooted)
{
    if (m_isPause)
        return;
    if (m_isGuidingMode)
        return m_handler.OnShootFinished(isShooted, nullptr);
    constexpr u32 kScore = 1; // The server only counts the series.
    const auto onReply = [this, isShooted](
                             const GameMsg_S2C_Sprite_ShootSpiritRes& reply) { m_handler.OnShootFinished(isShooted, &reply); };
    // The reply is tied to m_life, because the window may close and retire the game before it
    // comes.
    AppInterface::Requests<SpriteRequests>().SendMsgShootSpirit(kScore, Modules::UI::Masked(m_life, onReply));
}

} // namespace Quovella
