/*
 * Checks a chain of bones that swings behind the object wearing it. The fixture hangs two links
 * below the wearer and lets them settle; the tests then move the wearer, add a collider or destroy
 * bones, and look at where the tip is.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/motion/SpringBone.h"

using namespace engine;

namespace {

/// Two links of 0.25 hang down from the wearer's origin.
struct SwingingTail : Game {
    SceneObject& m_wearer = SceneObject::Create("wearer");
    SceneObject& m_top = SceneObject::Create("top", &m_wearer);
    SceneObject& m_middle = SceneObject::Create("middle", &m_top);
    SceneObject& m_tip = SceneObject::Create("tip", &m_middle);
    SpringBone& m_spring = m_wearer.Add<SpringBone>();

    SwingingTail()
    {
        m_middle.SetLocalPosition({0, -0.25f, 0});
        m_tip.SetLocalPosition({0, -0.25f, 0});
        // The links get their offsets first, so the chain is handed over in its hanging shape.
        m_spring.SetRootBone(&m_top);
        Frames(2);
    }
    float Swing() const { return m_tip.Position().x - m_wearer.Position().x; }
};

} // namespace

TEST_CASE("a chain lags behind its wearer and comes to rest, but does not feel a jump")
{
    SwingingTail tail;
    tail.m_wearer.SetPosition({0.2f, 0, 0});
    tail.Frames(1);
    CHECK(tail.Swing() < -0.05f);
    const float swing = tail.Swing();
    // A frame that takes no time must leave the swing as it is.
    tail.Frame(0);
    CHECK(tail.Swing() == doctest::Approx(swing));
    // These are long steps of a third of a second, at which the chain has to calm down and not
    // build up.
    for (int frame = 0; frame < 60; ++frame)
        tail.Frame(1.0 / 3);
    CHECK(std::abs(tail.Swing()) < 0.001f);

    tail.m_wearer.SetPosition({200, 0, 0});
    tail.Frames(1);
    CHECK(std::abs(tail.Swing()) < 0.001f);
}

TEST_CASE("a chain stays out of its colliders and outlives its bones")
{
    SwingingTail tail;
    SpringCollider& ball = tail.m_wearer.Add<SpringCollider>();
    // The resting tip at (0, -0.5, 0) is only 0.05 from this centre, well inside the radius, so it
    // has to be pushed out. The check allows 0.01 of slack.
    ball.m_center = {-0.05f, -0.5f, 0};
    ball.m_radius = 0.2f;
    tail.m_spring.m_colliders = {&ball};
    tail.Frames(60);
    CHECK(glm::distance(tail.m_tip.Position(), ball.m_center) > 0.19f);

    // The spring sits on the wearer, so it keeps running while its bones vanish, first from the
    // middle and then at the root.
    Destroy(&tail.m_middle);
    tail.Frames(2);
    Destroy(&tail.m_top);
    tail.Frames(2);
    CHECK(tail.TakeLog().empty());
}
