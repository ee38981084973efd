/*
 * Drives a mini-game's player through its state machine: walking round an obstacle, idling, and
 * actions that lock it. MakeRacer loads an avatar, puts a Racer on its object and hands the avatar
 * over to it. Callbacks leave notes in the yard, and the tests compare these with what they
 * expect.
 */
#include "tests/client/figures/states/AvatarYard.h"

#include "client/figures/minigame/QVPlayer.h"
#include "client/figures/minigame/QVPlayerStates.h"
#include "engine/navigation/NavMeshAgent.h"

using Quovella::QVPlayerStateType;

namespace {

// Supplies what the base class leaves open: a fixed id, navigation switched on, no AI, and a
// Release that a test can watch.
struct Racer : Quovella::QVPlayer {
    u32 RoleID() const override { return 42; }
    bool IsOpenNav() const override { return true; }
    void Release() override { m_onRelease(); }
    Own<Quovella::IQVPlayerAI> CreateAI() override { return nullptr; }
    Callback<> m_onRelease;
};

Racer& MakeRacer(AvatarYard& yard)
{
    Own<NewPlayer::Player> model =
        New<NewPlayer::Player>("body", u8{0}, std::vector<std::string>{"daiji", "paobu", "zoulu"}, false);
    model->BeginLoad({}, {}, {}, false, nullptr);
    REQUIRE(yard.Until([&] { return model->IsLoadComplete(); }));
    // The component is added while the model is still held here, because Init takes the model
    // away.
    Racer& racer = model->gameObject->Add<Racer>();
    racer.m_onRelease = yard.Note("released");
    racer.Init(nullptr, std::move(model), &yard.m_stage, {-4, 0, 0});
    return racer;
}

} // namespace

TEST_CASE("a mini-game's player runs round an obstacle, stops short as asked, and idles")
{
    AvatarYard yard;
    Racer& racer = MakeRacer(yard);
    CHECK(racer.Object().Name() == "42");
    CHECK(racer.Object().Get<NavMeshObstacle>());
    REQUIRE(racer.StateMachine->MoveTo({-4, 0, 8}, 0, false));
    yard.Frames(10);
    // This comes while the first walk is under way, so a new target may replace an old one. The 1
    // is the distance at which to stop short.
    REQUIRE(racer.StateMachine->MoveTo({6, 0, 0}, 1, true));
    yard.Frames(10);
    CHECK(racer.ComAnimation()->IsPlaying("paobu"));
    REQUIRE(yard.Until([&] { return racer.StateMachine->CurrentState() == QVPlayerStateType::Idle; }));
    CHECK(glm::distance(racer.Object().Position(), Vec3(6, 0, 0)) == doctest::Approx(1).epsilon(0.01));
    CHECK(racer.Object().Forward().x > 0.9f);
    CHECK(!racer.NavMeshAgent->IsEnabled());
    // The idle clip needs a few frames to reach its full weight.
    yard.Frames(5);
    CHECK(racer.ComAnimation()->State("daiji")->m_weight == 1);

    racer.Destroy();
    yard.Frames(1);
    CHECK(yard.Record() == "released ");
}

TEST_CASE("a mini-game's action cannot be interrupted, and one without a clip ends at once")
{
    AvatarYard yard;
    Quovella::QVPlayerStateMachine& machine = *MakeRacer(yard).StateMachine;
    // The clip must have come first, because an action without one ends at once and would lock
    // nothing.
    REQUIRE(yard.Until([&] { return machine.GetAnim("zhuhe")->State(); }));
    CHECK(machine.PlayAction("zhuhe", yard.Note("first")));
    yard.Frames(20);
    CHECK(!machine.MoveTo({0, 0, 5}, 0, true));
    CHECK(!machine.PlayAction("zhuhe", yard.Note("second")));
    yard.Frames(12);
    // Only the refused request has reported back, and the first has not. Reading the record also
    // empties it, so the next check sees "lost " alone.
    CHECK(yard.Record() == "second ");

    // A missing clip is no refusal: the action is accepted, reports its end within two frames and
    // leaves the player free to move.
    CHECK(machine.PlayAction("lost", yard.Note("lost")));
    yard.Frames(2);
    CHECK(yard.Record() == "lost ");
    CHECK(machine.CanMove());
    CHECK(yard.Until([&] { return yard.Logged("Clip is null, anim: lost"); }));
    CHECK_THROWS_WITH(machine.RegisterState(New<Quovella::QVState_Idle>(machine)), "Already register state: Idle");
}
