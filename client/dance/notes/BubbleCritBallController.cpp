#include "client/dance/notes/BubbleCritBallController.h"

#include "client/assets/AssetItems.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/notes/Cell_CritBall.h"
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
    Destroy(critBoomEffObj.Get());
}

Task<> BubbleCritBallController::Init(Ref<SceneObject> foot, Ref<SceneObject> bipRoot, Curve curve)
{
    footTrans = foot;
    bipRootTrans = bipRoot;
    ballAnimCurve = std::move(curve);
    const auto add = [this](const char* name) {
        return &m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, name + m_suffix));
    };
    const EffectAssetItem *ball = add("FX_CritBall"), *trail = add("FX_CritBallTrailing"), *boom = add("FX_CritBallBoom");
    m_loads.Start();
    co_await m_loads.Ended();

    m_root = &SceneObject::Create("CritBalls");
    m_pool.AddKind(kCritBall, ball->Prefab(), *m_root, kBallsAhead);
    m_pool.AddKind(kCritTrail, trail->Prefab(), *m_root, kBallsAhead);
    if (boom->Prefab() && bipRootTrans)
        critBoomEffObj = &PlaceEffect(*boom->Prefab(), *bipRootTrans);
    Messenger::AddListener(MessengerEventDef::AppearOneCritBall, {this, &BubbleCritBallController::AppearOneCritBall});
    Messenger::AddListener(MessengerEventDef::CollectAllCritBall, {this, &BubbleCritBallController::CollectAllCritBall});
}

Cell_CritBall& BubbleCritBallController::CellOf(SceneObject& ball) const { return ball.Need<Cell_CritBall>(); }

void BubbleCritBallController::Launch(Cell_CritBall& ball) const
{
    const Vec3 foot = (footTrans ? footTrans : bipRootTrans)->Position();
    const float radius = Random::Range(kNearestLanding, kFarthestLanding), angle = glm::radians(Random::Range(0.0f, 360.0f));
    ball.Appear(ballAnimCurve, bipRootTrans->Position() + Vec3(0, 0.2f, 0),
        {foot.x + radius * std::cos(angle), 0, foot.z + radius * std::sin(angle)});
}

void BubbleCritBallController::AppearOneCritBall()
{
    SceneObject* object = bipRootTrans && appearBallList.size() < kMostBalls ? m_pool.Take(kCritBall) : nullptr;
    if (!object)
        return;
    Cell_CritBall& ball = CellOf(*object);
    if (!ball.TrailingEffect && (ball.TrailingEffect = m_pool.Take(kCritTrail)))
        ball.TrailingEffect->SetParent(object, Keep::Local);
    ball.ResetData();
    Launch(ball);
    appearBallList.emplace_back(&ball);
}

void BubbleCritBallController::CollectAllCritBall(i32, i32 scores)
{
    totalScores = scores;
    beginCollectCount = nowCollectCount = 0;
    for (const Ref<Cell_CritBall>& ball : appearBallList)
        if (ball && ball->IsActive() && bipRootTrans) {
            ++beginCollectCount;
            ball->Flyback(*bipRootTrans, {this, &BubbleCritBallController::OnBallArrived});
        }
}

void BubbleCritBallController::OnBallArrived()
{
    if (++nowCollectCount >= beginCollectCount) {
        for (const Ref<Cell_CritBall>& ball : std::exchange(appearBallList, {}))
            if (ball)
                m_pool.Give(&ball->Object());
        if (critBoomEffObj)
            critBoomEffObj->SetActive(false);
        Messenger::Broadcast(MessengerEventDef::ShowCritAddScores, totalScores);
    }
    if (nowCollectCount == 1)
        RestartEffect(critBoomEffObj);
}

} // namespace Dance::MusicTool
