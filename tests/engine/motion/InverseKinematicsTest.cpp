/*
 * Checks the solvers that bend a skeleton after it has been posed: one pulls a hand and the body
 * towards effectors, the other turns a chain of bones so that the last one aims at a target. Each
 * test builds a few bones by name, runs several frames, and compares places or directions. Running
 * more than one frame matters, because a solver that started from its own last result would drift.
 */
#include <doctest/doctest.h>

#include "engine/motion/ik/AimIK.h"
#include "engine/motion/ik/FullBodyIK.h"
#include "tests/Game.h"

using namespace engine;

namespace {

SceneObject& AddBone(SceneObject& parent, const std::string& name, const Vec3& offset)
{
    SceneObject& bone = SceneObject::Create("Bip001" + name, &parent);
    bone.SetLocalPosition(offset);
    return bone;
}

} // namespace

TEST_CASE("a hand reaches its effector by weight, without stretching and without adding up over the frames")
{
    Game game;
    SceneObject& figure = SceneObject::Create("figure");
    // The pelvis stands at height 1, which puts the shoulder at (0.2, 1.5, 0) and the hand 0.6
    // further along x, with the elbow halfway.
    SceneObject& pelvis = AddBone(AddBone(figure, "", {0, 1, 0}), " Pelvis", Vec3(0));
    SceneObject& elbow = AddBone(AddBone(pelvis, " R UpperArm", {0.2f, 0.5f, 0}), " R Forearm", {0.3f, 0, 0});
    SceneObject& hand = AddBone(elbow, " R Hand", {0.3f, 0, 0});
    FullBodyIK& solver = figure.Add<FullBodyIK>();
    const Vec3 rest = hand.Position(), near(0.2f, 1.5f, 0.4f);
    struct Case {
        IKEffector m_pull;
        Vec3 m_reached;
    };
    // The near point is 0.4 from the shoulder and within reach. The one at z = 5 is not, so the
    // arm ends up straight at its full 0.6. Half the weight leads halfway from rest, and weight 0
    // back to rest.
    for (const Case& c : {Case{{near, 1}, near}, Case{{near, 0.5f}, (rest + near) / 2.0f},
             Case{{{0.2f, 1.5f, 5}, 1}, {0.2f, 1.5f, 0.6f}}, Case{{near, 0}, rest}}) {
        solver.Effector(FullBodyEffector::RightHand) = c.m_pull;
        game.Frames(3);
        CHECK(glm::distance(hand.Position(), c.m_reached) < 1e-3f);
        CHECK(glm::distance(hand.Position(), elbow.Position()) == doctest::Approx(0.3));
    }

    solver.Effector(FullBodyEffector::Body) = {{0, 1.4f, 0}, 0.5f};
    solver.Effector(FullBodyEffector::LeftFoot) = {{0, 0, 0}, 1}; // this skeleton has none
    game.Frames(3);
    // Half the weight lifts the pelvis half of the way from 1 to 1.4, and the missing foot
    // disturbs nothing.
    CHECK(pelvis.Position().y == doctest::Approx(1.2));
    solver.SetEnabled(false);
    // Switching the solver off gives back the rest pose exactly, without another frame.
    CHECK(hand.Position() == rest);
}

TEST_CASE("a chain shares the turn that aims its last bone")
{
    Game game;
    SceneObject& figure = SceneObject::Create("figure");
    SceneObject &neck = AddBone(figure, " Neck", {0, 1.4f, 0}), &head = AddBone(neck, " Head", {0, 0.2f, 0});
    SceneObject& target = SceneObject::Create("target");
    // The target is level with the head, which sits right above the neck. Turning the neck
    // therefore does not shift the head, and the full turn is exactly 90 degrees, of which the
    // neck takes 45.
    target.SetPosition({2, 1.6f, 0});
    AimIK& aim = figure.Add<AimIK>();
    aim.m_aimed = &head;
    aim.m_chain = {&neck, &head};
    aim.m_target = &target;
    for (const float weight : {1.0f, 0.5f}) {
        aim.m_weight = weight;
        game.Frames(3);
        CHECK(head.Forward().x == doctest::Approx(std::sin(glm::radians(90 * weight))).epsilon(0.001));
        CHECK(neck.Forward().x == doctest::Approx(std::sin(glm::radians(45 * weight))).epsilon(0.001));
    }
    Destroy(&target);
    game.Frames(1);
    CHECK(head.Forward() == Vec3(0, 0, 1));
}
