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
    m_moveType = BallMoveType::Stop;
    m_dTime = 0;
}

void Cell_CritBall::ShowTrail(bool isShown)
{
    if (TrailingEffect)
        TrailingEffect->SetActive(isShown);
}

void Cell_CritBall::Appear(const Curve& curve, const Vec3& begin, const Vec3& end)
{
    ShowTrail(false);
    m_animCurve = curve;
    m_beginPos = begin;
    m_endPos = end + Vec3(0, kBallRadius, 0);
    m_moveType = BallMoveType::Drop;
    m_dTime = 0;
    Object().SetPosition(m_beginPos);
    m_speed = (m_endPos - m_beginPos) / kBallDropSeconds - Vec3(0, kBallDropSeconds * kBallGravity / 2, 0);
}

void Cell_CritBall::Flyback(SceneObject& endTrans, Callback<> onFinished)
{
    m_onFlybackFinish = std::move(onFinished);
    ShowTrail(true);
    m_moveType = BallMoveType::Flyback;
    m_dTime = 0;
    m_endTrans = &endTrans;
    m_moveTime = Random::Range(1.2f, 2.0f);

    const Vec3 end = endTrans.Position();
    const auto reach = [] { return 4 + Random::Range(-1.0f, 1.0f); };
    const auto rise = [] { return Random::Range(-0.7f, 3.0f); };
    const float side = m_beginPos.x > end.x ? -1.0f : 1.0f, depth = m_beginPos.z > end.z ? -1.0f : 1.0f;
    m_ctrlPos = {Object().Position(), end + Vec3{side * reach(), rise(), 0}, end + Vec3{0, 0, depth * reach()},
        end + Vec3{-side * reach(), rise(), 0}, end};
}

void Cell_CritBall::FixedUpdate()
{
    m_dTime += Clock::kFixedStep;
    switch (m_moveType) {
    case BallMoveType::Drop: return StepDrop(Clock::kFixedStep);
    case BallMoveType::Rebound: return StepRebound();
    case BallMoveType::Flyback: return StepFlyback();
    case BallMoveType::Stop: return;
    }
}

void Cell_CritBall::StepDrop(float step)
{
    const Vec3 place = Object().Position();
    if (place.y > m_endPos.y)
        return Object().SetPosition(place + (m_speed + Vec3(0, kBallGravity * m_dTime, 0)) * step);
    m_moveType = BallMoveType::Rebound;
    m_dTime = 0;
    m_endPos = place;
    m_endBouncePos = m_endPos + Vec3(0, kBallBounceHeight + Random::Range(-0.1f, 0.4f), 0);
}

void Cell_CritBall::StepRebound()
{
    const float factor = std::min(m_dTime * kBallBounceSpeed, 1.0f);
    Object().SetPosition(glm::mix(m_endPos, m_endBouncePos, std::clamp(m_animCurve.Evaluate(factor), 0.0f, 1.0f)));
    if (factor == 1)
        m_moveType = BallMoveType::Stop;
}

void Cell_CritBall::StepFlyback()
{
    if (m_endTrans)
        m_ctrlPos.back() = m_endTrans->Position();
    std::array<Vec3, 5> points = m_ctrlPos;
    for (std::size_t count = points.size() - 1; count > 0; --count)
        for (std::size_t i = 0; i < count; ++i)
            points[i] = glm::mix(points[i], points[i + 1], std::min(m_dTime / m_moveTime, 1.0f));
    Object().SetPosition(points.front());
    if (m_dTime <= m_moveTime)
        return;
    m_moveType = BallMoveType::Stop;
    Object().SetActive(false);
    std::exchange(m_onFlybackFinish, {})();
}

} // namespace Dance
