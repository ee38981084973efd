/*
 * Lets dressed avatars ride and fly over a plain floor and checks that they arrive and come down
 * in the right state. RidingGround builds the floor and joins the avatars to the frame loop, so
 * that a move order is carried out while Until or Frames runs. A rider steers the mount, and the
 * passenger follows without orders of its own.
 */
#include "tests/client/figures/costume/FittingRoom.h"

#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/CharacterStateController.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"

namespace {

/// Dressed avatars on a plain floor.
struct RidingGround : FittingRoom {
    RidingGround()
    {
        SceneObject& floor = SceneObject::Create("floor");
        floor.SetLayer(21);
        BoxCollider& box = floor.Add<BoxCollider>();
        // The centre lies half the height below zero, so the top of the box is exactly y = 0, the
        // height of the goals on the ground.
        box.m_center = {0, -0.5f, 0};
        box.m_size = {30, 1, 30};
        floor.Add<NavMeshSurface>();
    }
    NewPlayer::Player& Stepped(u32 model, const std::vector<u32>& items)
    {
        NewPlayer::Player& avatar = Avatar(model, items, {"daiji", "zoulu", "paobu"});
        // Without these two entries no frame would update the avatar, and each wait for an arrival
        // would fail.
        Single<Loop>().Join(Phase::Update, {&avatar, &NewPlayer::Player::Update});
        Single<Loop>().Join(Phase::Late, {&avatar, &NewPlayer::Player::LateUpdate});
        return avatar;
    }
};

bool IsNearPoint(const SceneObject& object, const Vec3& point) { return glm::distance(object.Position(), point) < 0.11f; }

} // namespace

TEST_CASE("a mount takes its rider and a passenger to the goal, through a flight and down again")
{
    RidingGround ground;
    NewPlayer::Player &rider = ground.Stepped(FittingRoom::kBoy, {22001}), &passenger = ground.Stepped(FittingRoom::kGirl, {});
    // The mount exists only once the rider is on it, so this comes before CurrentVehicle is
    // dereferenced and before the passenger gets on.
    rider.RideOnVehicle();
    NewPlayer::PlayerVehicle& mount = *rider.CurrentVehicle();
    passenger.PassengerOnVehicle(mount);
    // A passenger cannot steer: the order is refused with false.
    CHECK(!passenger.MoveTo({1, 0, 0}, true));
    REQUIRE(ground.Until([&] { return rider.IsAnimPlay("ride_22001_daiji_01") && passenger.IsAnimPlay("ride_22001_daiji_02"); }));

    const auto arrives = [&](const Vec3& goal) {
        REQUIRE(ground.Until([&] { return rider.IsIn({eCharState::RideIdle}); }));
        // The rider goes idle first, and one more frame lets the passenger follow. Rider,
        // passenger and mount must then all be within 0.11 of the goal.
        ground.Frames(1);
        CHECK(passenger.IsIn({eCharState::PassengerIdle}));
        for (const Ref<SceneObject>& object : {rider.gameObject, passenger.gameObject, mount.CostumeObj})
            CHECK(IsNearPoint(*object, goal));
    };
    REQUIRE(rider.MoveTo({8, 0, 3}, true));
    arrives({8, 0, 3});
    rider.IsInFlight = true; // As a room has it.
    rider.Flighting(true, false);
    // The goal is 6 above the floor and is reached only because flight was switched on before.
    rider.MoveTo({8, 6, 9}, true);
    arrives({8, 6, 9});
    rider.LandingOnGround({0, 0, 9}, 0);
    arrives({0, 0, 9});
    rider.IsInFlight = false;

    rider.MoveTo({0, 0, 0}, true);
    // The rider disappears on the way, together with the control of the mount. The passenger must
    // be set free and return to idle instead of staying in a riding state.
    rider.Destroy();
    ground.Frames(2);
    CHECK(passenger.IsIn({eCharState::Idle}));
    CHECK(!ground.Logged("unhandled"));
}

TEST_CASE("wings let an avatar hover and fly along the ground, but not in the hot spring")
{
    RidingGround ground;
    NewPlayer::Player& flier = ground.Stepped(FittingRoom::kGirl, {21001});
    u32 item = 0;
    // The number of the wings comes back through the first argument.
    CHECK(flier.IsCanFlighting(item, false));
    CHECK(item == 21001);
    flier.IsInHotSpring = true;
    flier.Fly();
    CHECK(!flier.IsFly());
    flier.IsInHotSpring = false;
    flier.Fly();
    bool hasArrived = false;
    REQUIRE(flier.MoveTo({5, 0, 0}, false, flier.GetLife()([&] { hasArrived = true; })));
    // The order asks for a walk, but an avatar in flight moves at its flying speed, even along the
    // ground.
    CHECK(flier.Nav()->m_speed == flier.FlySpeed());
    REQUIRE(ground.Until([&] { return hasArrived; }));
    // Arrival leads to hovering and not to idle: only Land ends the flight.
    CHECK(flier.IsIn({eCharState::Hover}));
    flier.Land();
    CHECK(flier.IsIn({eCharState::Idle}));
}
