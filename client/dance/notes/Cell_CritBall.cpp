#include "client/dance/notes/Cell_CritBall.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

namespace Dance {

namespace {

constexpr float kBallDropSeconds = 0.5f, kBallGravity = -10, kBallRadius = 0.09f;
constexpr float kBallBounceHeight = 0.2f, kBallBounceSpeed = 2;

} // namespace

COMPONENT(Cell_CritBall)

void Cell_CritBall::ResetData()
{
    moveType = BallMoveType::Stop;
    dTime = 0;
}

void Cell_CritBall::ShowTrail(bool isShown)
{
    if (TrailingEffect)
        TrailingEffect->SetActive(isShown);
}

void Cell_CritBall::Appear(const Curve& curve, const Vec3& begin, const Vec3& end)
{
    ShowTrail(false);
    animCurve = curve;
    beginPos = begin;
    endPos = end + Vec3(0, kBallRadius, 0);
    moveType = BallMoveType::Drop;
    dTime = 0;
    Object().SetPosition(beginPos);
    speed = (endPos - beginPos) / kBallDropSeconds - Vec3(0, kBallDropSeconds * kBallGravity / 2, 0);
}

void Cell_CritBall::Flyback(SceneObject& endTrans, Callback<> onFinished)
{
    onFlybackFinish = std::move(onFinished);
    ShowTrail(true);
    moveType = BallMoveType::Flyback;
    dTime = 0;
    EndTrans = &endTrans;
    MoveTime = Random::Range(1.2f, 2.0f);

    const Vec3 end = endTrans.Position();
    const auto reach = [] { return 4 + Random::Range(-1.0f, 1.0f); };
    const auto rise = [] { return Random::Range(-0.7f, 3.0f); };
    const float side = beginPos.x > end.x ? -1.0f : 1.0f, depth = beginPos.z > end.z ? -1.0f : 1.0f;
    CtrlPos = {Object().Position(), end + Vec3{side * reach(), rise(), 0}, end + Vec3{0, 0, depth * reach()},
        end + Vec3{-side * reach(), rise(), 0}, end};
}

void Cell_CritBall::FixedUpdate()
{
    dTime += Clock::kFixedStep;
    switch (moveType) {
    case BallMoveType::Drop: return StepDrop(Clock::kFixedStep);
    case BallMoveType::Rebound: return StepRebound();
    case BallMoveType::Flyback: return StepFlyback();
    case BallMoveType::Stop: return;
    }
}

void Cell_CritBall::StepDrop(float step)
{
    const Vec3 place = Object().Position();
    if (place.y > endPos.y)
        return Object().SetPosition(place + (speed + Vec3(0, kBallGravity * dTime, 0)) * step);
    moveType = BallMoveType::Rebound;
    dTime = 0;
    endPos = place;
    endBouncePos = endPos + Vec3(0, kBallBounceHeight + Random::Range(-0.1f, 0.4f), 0);
}

void Cell_CritBall::StepRebound()
{
    const float factor = std::min(dTime * kBallBounceSpeed, 1.0f);
    Object().SetPosition(glm::mix(endPos, endBouncePos, std::clamp(animCurve.Evaluate(factor), 0.0f, 1.0f)));
    if (factor == 1)
        moveType = BallMoveType::Stop;
}

void Cell_CritBall::StepFlyback()
{
    if (EndTrans)
        CtrlPos.back() = EndTrans->Position();
    std::array<Vec3, 5> points = CtrlPos;
    for (std::size_t count = points.size() - 1; count > 0; --count)
        for (std::size_t i = 0; i < count; ++i)
            points[i] = glm::mix(points[i], points[i + 1], std::min(dTime / MoveTime, 1.0f));
    Object().SetPosition(points.front());
    if (dTime <= MoveTime)
        return;
    moveType = BallMoveType::Stop;
    Object().SetActive(false);
    std::exchange(onFlybackFinish, {})();
}

} // namespace Dance
