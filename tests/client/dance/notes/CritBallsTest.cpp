/*
 * Drives the ball controller by messages alone, with two bare objects as foot and hips. Balls
 * appear, lie around the foot, and fly to the hips when they are collected.
 */
#include "client/dance/notes/BubbleCritBallController.h"
#include "client/dance/notes/Cell_CritBall.h"
#include "client/dance/notes/NoteController.h"
#include "client/dance/round/RoundEvents.h"
#include "engine/scene/Scene.h"
#include "tests/InGame.h"

TEST_CASE("critical balls: fifty at most land around the feet, and the bonus shows when the last has flown home")
{
    InGame game;
    SceneObject &foot = SceneObject::Create("Foot"), &hips = SceneObject::Create("Hips");
    foot.SetPosition({3, 0, 0});
    hips.SetPosition({3, 1, 0});
    const auto balls = New<Dance::MusicTool::BubbleCritBallController>();
    const Curve bounce{{{0, 0}, {0.5f, 1}, {1, 0}}};
    Lifetime test;
    test.Run(balls->Init(&foot, &hips, bounce));
    std::vector<i32> shown;
    Messenger::AddListener(MessengerEventDef::ShowCritAddScores, test([&](i32 bonus) { shown.push_back(bonus); }));
    game.Wait(1);

    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, 0, 0);
    // One ball more than the limit is asked for, and the last one must be left out.
    for (int hit = 0; hit < 51; ++hit)
        Messenger::Broadcast(MessengerEventDef::AppearOneCritBall);
    game.Wait(2.5);
    const auto lying = Ref(Single<Scene>().Find("CritBalls"))->AllBelow<Dance::Cell_CritBall>();
    CHECK(lying.size() == 50);
    CHECK(std::ranges::all_of(
        lying, [&](const auto* ball) { return glm::distance(ball->Object().Position(), foot.Position()) < 0.56f; }));
    CHECK(shown.empty());

    Messenger::Broadcast(MessengerEventDef::CollectAllCritBall, 51, 700);
    // The hips move after the collection has begun, and the balls must still end at them, so the
    // target has to be followed during the flight. The bonus may show only between 1.1 and 2.1
    // seconds after the message.
    hips.SetPosition({-2, 1, 0});
    game.Wait(1.1);
    CHECK(shown.empty());
    game.Wait(1);
    CHECK(shown == std::vector{700});
    CHECK(glm::distance(lying.front()->Object().Position(), hips.Position()) < 0.01f);
    CHECK(balls->BallCount() == 0);
}
