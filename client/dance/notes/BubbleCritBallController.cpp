#include "client/dance/notes/BubbleCritBallController.h"

#include "client/assets/AssetItems.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/notes/Cell_CritBall.h"
#include "client/dance/notes/NoteController.h"
#include "client/dance/round/RoundEvents.h"
#include "engine/base/Random.h"

namespace Dance::MusicTool {

namespace {

enum CritEffectKind { kCritBall, kCritTrail };
constexpr int kBallsAhead = 16;
constexpr float kNearestLanding = 0.2f, kFarthestLanding = 0.5f;

} // namespace

BubbleCritBallController::~BubbleCritBallController()
{
    Destroy(m_root.Get());
    Destroy(m_critBoomEffObj.Get());
}

Task<> BubbleCritBallController::Init(Ref<SceneObject> foot, Ref<SceneObject> bipRoot, Curve curve)
{
    m_footTrans = foot;
    m_bipRootTrans = bipRoot;
    m_ballAnimCurve = std::move(curve);
    const auto add = [this](const char* name) {
        return &m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, name + m_suffix));
    };
    const EffectAssetItem *ball = add("FX_CritBall"), *trail = add("FX_CritBallTrailing"), *boom = add("FX_CritBallBoom");
    m_loads.Start();
    co_await m_loads.Ended();

    m_root = &SceneObject::Create("CritBalls");
    m_pool.AddKind(kCritBall, ball->Prefab(), *m_root, kBallsAhead);
    m_pool.AddKind(kCritTrail, trail->Prefab(), *m_root, kBallsAhead);
    if (boom->Prefab() && m_bipRootTrans)
        m_critBoomEffObj = &PlaceEffect(*boom->Prefab(), *m_bipRootTrans);
    Messenger::AddListener(MessengerEventDef::AppearOneCritBall, {this, &BubbleCritBallController::AppearOneCritBall});
    Messenger::AddListener(MessengerEventDef::CollectAllCritBall, {this, &BubbleCritBallController::CollectAllCritBall});
}

Cell_CritBall& BubbleCritBallController::CellOf(SceneObject& ball) const { return ball.Need<Cell_CritBall>(); }

void BubbleCritBallController::Launch(Cell_CritBall& ball) const
{
    const Vec3 foot = (m_footTrans ? m_footTrans : m_bipRootTrans)->Position();
    const float radius = Random::Range(kNearestLanding, kFarthestLanding), angle = glm::radians(Random::Range(0.0f, 360.0f));
    ball.Appear(m_ballAnimCurve, m_bipRootTrans->Position() + Vec3(0, 0.2f, 0),
        {foot.x + radius * std::cos(angle), 0, foot.z + radius * std::sin(angle)});
}

void BubbleCritBallController::AppearOneCritBall()
{
    SceneObject* object = m_bipRootTrans && m_appearBallList.size() < kMostBalls ? m_pool.Take(kCritBall) : nullptr;
    if (!object)
        return;
    Cell_CritBall& ball = CellOf(*object);
    if (!ball.TrailingEffect && (ball.TrailingEffect = m_pool.Take(kCritTrail)))
        ball.TrailingEffect->SetParent(object, Keep::Local);
    ball.ResetData();
    Launch(ball);
    m_appearBallList.emplace_back(&ball);
}

void BubbleCritBallController::CollectAllCritBall(i32, i32 scores)
{
    m_totalScores = scores;
    m_beginCollectCount = m_nowCollectCount = 0;
    for (const Ref<Cell_CritBall>& ball : m_appearBallList)
        if (ball && ball->IsActive() && m_bipRootTrans) {
            ++m_beginCollectCount;
            ball->Flyback(*m_bipRootTrans, {this, &BubbleCritBallController::OnBallArrived});
        }
}

void BubbleCritBallController::OnBallArrived()
{
    if (++m_nowCollectCount >= m_beginCollectCount) {
        for (const Ref<Cell_CritBall>& ball : std::exchange(m_appearBallList, {}))
            if (ball)
                m_pool.Give(&ball->Object());
        if (m_critBoomEffObj)
            m_critBoomEffObj->SetActive(false);
        Messenger::Broadcast(MessengerEventDef::ShowCritAddScores, m_totalScores);
    }
    if (m_nowCollectCount == 1)
        RestartEffect(m_critBoomEffObj);
}

} // namespace Dance::MusicTool
