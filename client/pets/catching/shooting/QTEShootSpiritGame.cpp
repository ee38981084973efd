/*
 * Runs a game in which a ball is shot at a wandering spirit. Shoot sends the ball along a curve to
 * the place where the spirit is at that moment, and on landing the ball broadcasts an event that
 * brings control back to OnShootSpirit. There a spirit that has moved away means a miss, and
 * otherwise the judging circle gives the score. Report sends the score to the server, whose reply
 * sets the health left, while the guide's Report works out the damage itself. Ball and spirit load
 * independently, and Shoot needs both.
 */
#include "client/pets/catching/shooting/QTEShootSpiritGame.h"

#include "client/assets/AssetItems.h"
#include "client/config/CommonTable.h"
#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/QVGameMath.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Ask.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITweens.h"

namespace Quovella {

namespace {

constexpr Vec3 CameraPos{10, 2.05f, -6.86f}, SpiritPos{10, 1.2f, 0}, BallStartPos{10, 1.647f, -6.06f};
constexpr float kBallScale = 0.9f, kSpiritSize = 3;
constexpr float kBallSpin = 540; // Degrees a second.

} // namespace

// ---- The target

u32 QTEShootedSpirit::MaxHp() const { return Config().f_ShootHP; }

void QTEShootedSpirit::OnLoaded()
{
    CurHp = MaxHp();
    Object().SetLocalAngles({0, 180, 0});
}

/// Every flight is longer than the range's larger half.
Vec3 QTEShootedSpirit::GetRandomPos() const
{
    constexpr int kTries = 20;
    // A walk range of 400 by 200 gives offsets of up to 2 and 1 to either side of m_srcPos. The
    // search stops at the first place more than 2 away from the present position, and after 20
    // tries settles for the farthest one found.
    const Vec2 range = WalkRange() / 200.0f;
    Vec3 farthest = Object().LocalPosition();
    for (int i = 0; i < kTries; ++i) {
        const Vec3 place = m_srcPos + Vec3(Random::Range(-range.x, range.x), Random::Range(-range.y, range.y), 0);
        const auto distance = [&](const Vec3& to) { return glm::distance(Object().LocalPosition(), to); };
        if (distance(place) >= distance(farthest))
            farthest = place;
        if (distance(farthest) > std::max(range.x, range.y))
            break;
    }
    return farthest;
}

void QTEShootedSpirit::Update()
{
    WanderingSpirit::Update();
    // The circle shrinks from 1 and jumps back on the frame after it has fallen below the minimum.
    if (m_judgeCircleScale < JudgeCircleMinScale)
        m_judgeCircleScale = 1;
    else
        m_judgeCircleScale -= JudgeCircleScaleSpeed * Clock::Delta();
}

void QTEShootedSpirit::OnHit(u32 leftHp)
{
    CurHp = leftHp;
    // Shakes the model and not the object that holds it, so the spirit's place in its walk is left
    // alone.
    TweenPosition& shake = SpiritObj()->Need<TweenPosition>();
    shake.m_from = {-0.1f, 0, 0};
    shake.m_to = {0.1f, 0, 0};
    shake.m_duration = 0.08f;
    shake.m_style = TweenStyle::PingPong;
    shake.SetEnabled(true);
    After(0.3f, {this, &QTEShootedSpirit::StopHitRec});
}

void QTEShootedSpirit::StopHitRec()
{
    SpiritObj()->Need<TweenPosition>().SetEnabled(false);
    // The ping-pong can be stopped at any point of its swing, so the model is put back to its
    // centre.
    SpiritObj()->SetLocalPosition(Vec3(0));
}

// ---- The ball

void QTEShootSpiritBall::Init(const Vec3& startPos)
{
    m_flyP0 = startPos;
    Object().SetPosition(startPos);
    Object().SetLocalScale(Vec3(kBallScale));
}

void QTEShootSpiritBall::StartShoot(QTEShootedSpirit& target)
{
    m_targetSpirit = &target;
    // The aim is fixed here, and the ball does not follow the spirit.
    m_flyP2 = target.CenterPos();
    // The control point lies above the middle by half the distance. For a flight of 6 it is 3
    // higher, and the curve itself rises 1.5 above the straight line at its middle.
    m_flyP1 = (m_flyP0 + m_flyP2) / 2.0f + Vec3(0, glm::distance(m_flyP0, m_flyP2) / 2, 0);
    m_timer = 0;
    m_isFlying = true;
}

bool QTEShootSpiritBall::IsMiss() const
{
    // Compares the old aim with the spirit's present centre, so the answer depends on when it is
    // asked. OnShootSpirit asks on landing.
    return !m_targetSpirit ||
           glm::distance(m_flyP2, m_targetSpirit->CenterPos()) > m_targetSpirit->Config().f_ShootGameColliderRadius;
}

void QTEShootSpiritBall::Update()
{
    if (!m_isFlying)
        return;
    const float part = m_timer / FlyTime;
    Object().SetPosition(QVMathHelper::BezierCurveTwo(m_flyP0, m_flyP1, m_flyP2, part));
    Object().SetLocalAngles({m_timer * kBallSpin, 0, 0});
    m_timer += Clock::Delta();
    if (part < 1)
        return;
    // The ball is back at its start before the broadcast, so listeners find the flight completed.
    m_isFlying = false;
    Object().SetPosition(m_flyP0);
    Object().SetLocalAngles(Vec3(0));
    Messenger::Broadcast(QVGameEvent::Event_OnShootSpirit);
}

// ---- The game

QTEShootSpiritGame::QTEShootSpiritGame(IHandler& handler, u32 spiritID)
    : m_handler(handler), m_stage("QTEShootSpiritGame", CameraPos),
      m_asset(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "spirit_ball"))
{
    Messenger::AddListener(QVGameEvent::Event_OnShootSpirit, {this, &QTEShootSpiritGame::OnShootSpirit});
    m_asset->Load({this, &QTEShootSpiritGame::OnBallLoaded});

    SceneObject& holder = SceneObject::Create(Format("spirit_{0}", spiritID), &m_stage.Root());
    holder.SetLayer(m_stage.Root().Layer());
    holder.SetLocalPosition(SpiritPos);
    m_spirit = &holder.Add<QTEShootedSpirit>();
    // The callback also runs for a failed load, which shows in the missing model.
    m_spirit->Load(spiritID, kSpiritSize, m_life([this] {
        m_isLoaded = m_spirit->SpiritObj() != nullptr;
        m_isSpiritMissing = !m_isLoaded;
    }));
}

QTEShootSpiritGame::~QTEShootSpiritGame() = default;

// Asks for m_isSpiritMissing and not for !m_isLoaded, since a load still under way is no failure.
bool QTEShootSpiritGame::IsFailed() const { return m_isSpiritMissing || m_asset->IsFailed(); }

void QTEShootSpiritGame::OnBallLoaded()
{
    if (!m_asset->Prefab())
        return;
    SceneObject& ball = Instantiate(*m_asset->Prefab(), &m_stage.Root());
    ball.SetLayerOfTree(m_stage.Root().Layer());
    m_ball = &ball.Add<QTEShootSpiritBall>();
    // Init takes a world position, so the stage's own is added. The spirit's place is set locally
    // and needs no such step.
    m_ball->Init(m_stage.Root().Position() + BallStartPos);
}

void QTEShootSpiritGame::Shoot()
{
    if (!m_ball || !Spirit() || !m_ball->IsPreparing())
        return;
    m_ball->StartShoot(*m_spirit);
    AudioManager::PlayAudio(AudioDefine::Effect_Slider, eAudioChannel::Sound_Effect);
}

/* static */ QTEShootSpiritGame::Score QTEShootSpiritGame::CalcScore(float judgeResult)
{
    // The limits belong to the lower score: exactly 0.75 is Great, and exactly 0.25 is Bad.
    return judgeResult > 0.75f   ? Score::Perfect
           : judgeResult > 0.5f  ? Score::Great
           : judgeResult > 0.25f ? Score::Good
                                 : Score::Bad;
}

void QTEShootSpiritGame::OnShootSpirit()
{
    // A miss goes straight to the handler without a reply, and Report is not called.
    if (m_ball->IsMiss())
        return m_handler.OnShoot(nullptr, Score::Miss);
    const Score score = CalcScore(m_spirit->JudgeResult());
    Log::Info("#QV ShootSpirit, score: {0} {1}", NameOf(score), static_cast<u32>(score));
    Report(score);
}

void QTEShootSpiritGame::Report(Score score)
{
    // The handler hears of a refused shot too, but the health changes only with code 0. The reply
    // is passed by address, so the handler must not keep the pointer.
    const auto onReply = [this, score](const GameMsg_S2C_Sprite_ShootSpiritRes& reply) {
        if (reply.m_nMsgCode == 0)
            m_spirit->OnHit(reply.m_nLeftHp);
        m_handler.OnShoot(&reply, score);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgShootSpirit(static_cast<u32>(score), Modules::UI::Masked(m_life, onReply));
}

// ---- The guide's

/* static */ u32 QTEShootSpiritGuideGame::CalcLeftHP(Score score, u32 hp, const std::vector<u32>& damages)
{
    // The list holds pairs of score and damage, and an odd last entry is ignored. With the pairs
    // 1, 10 and 2, 20, score 2 takes 15 health to 0, because the damage is capped before the
    // unsigned subtraction. A score that is not listed does no damage.
    for (std::size_t i = 0; i + 1 < damages.size(); i += 2)
        if (damages[i] == static_cast<u32>(score))
            return hp - std::min(hp, damages[i + 1]);
    return hp;
}

void QTEShootSpiritGuideGame::Report(Score score)
{
    const auto& rules = Config_t_common::Singleton().Array;
    const std::vector<u32> damages =
        rules.empty() ? std::vector<u32>() : TableText::ParseUIntArray(rules.front().f_ShootSpiritHP);
    Spirit()->OnHit(CalcLeftHP(score, Spirit()->CurHp, damages));
    // There is no reply here even for a hit, so the handler must tell it from a miss by the score.
    m_handler.OnShoot(nullptr, score);
}

} // namespace Quovella
