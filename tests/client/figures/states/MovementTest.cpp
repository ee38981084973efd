/*
 * Puts avatars through their states on the small stage of an AvatarYard and checks where they
 * stand, which clip plays and which state they are in. Orders such as MoveTo or ChangeState set a
 * state going, Frames lets time pass, and Reaches, Plays or Until wait for something whose moment
 * is not fixed. Thirty frames make one second, so a position after a counted number of frames also
 * proves a speed or a duration. Callbacks and messages append words to the yard's record, and one
 * comparison then checks their order and number. Clips and other content arrive some frames after
 * they are asked for, which several cases use to let them come too late.
 */
#include "tests/client/figures/states/AvatarYard.h"

#include "client/config/room/SceneTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/states/CustomController.h"
#include "client/figures/states/StateEvents.h"
#include "engine/base/Rotation.h"
#include "engine/base/Task.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/BoxCollider.h"
#include "tests/client/config/TableFixture.h"
#include "tests/engine/assets/Content.h"

using Dance::Behavior::CharacterStateFactory;
using NewPlayer::Player;

TEST_CASE("a state goes back to its pool one change after it was left, and a late clip does not follow it to its next avatar")
{
    AvatarYard yard;
    Player &first = yard.Spawn({-5, 0, 0}), &second = yard.Spawn({5, 0, 0});
    first.IsInHotSpring = true;
    first.PlayIdleAnim(); // its clip must load first
    // This is the very state object and not only its kind, so the comparisons below can tell a
    // reused object from a new one.
    const auto waiting = first.stateController->CurrState();
    first.ChangeState(CharacterStateFactory::GetLoopAnimState());
    second.PlayIdleAnim();
    // The state was left by the change just before and is not yet free, so the second avatar has
    // to get another object.
    CHECK(second.stateController->CurrState() != waiting);
    // This second change of the first avatar releases the state it left before. The next idle
    // state that is asked for is then that same object, now in the hands of the second avatar.
    first.ChangeState(CharacterStateFactory::GetLoopAnimState());
    second.PlayIdleAnim();
    REQUIRE(second.stateController->CurrState() == waiting);

    // The clip that the first avatar asked for arrives only now, when the state that was waiting
    // for it belongs to the second avatar. Two more frames give a wrong reaction time to show.
    REQUIRE(yard.Until([&] { return first.ClipState("wq_daiji"); }));
    yard.Frames(2);
    // The first avatar has moved on to a loop state, so the late hot spring clip must not start on
    // it either.
    CHECK(first.CurrentAnimState()->Name() == "daiji");
    CHECK(second.CurrentAnimState()->Name() == "daiji");
    CHECK(!second.stateController->NextState());

    // Changing to no state is logged and leaves the current one in place, so the avatar is never
    // without a state.
    second.ChangeState(nullptr);
    CHECK(yard.Logged("State Not Exist"));
    CHECK(second.IsIn({eCharState::Idle}));
}

TEST_CASE("an avatar that loses its shadow while that loads has none afterwards, until it gets it back")
{
    AvatarYard yard;
    Player& bather = yard.Spawn({-5, 0, 0});
    bather.LoadShadow();
    // This secures the premise: the shadow is still loading when it is switched off, so the wish
    // has to be remembered until the object exists.
    REQUIRE_FALSE(bather.ShadowObj());
    bather.SetShadowActive(false);
    REQUIRE(yard.Until([&] { return bather.ShadowObj(); }));
    CHECK_FALSE(bather.ShadowObj()->ActiveSelf());
    bather.SetShadowActive(true);
    CHECK(bather.ShadowObj()->ActiveSelf());
}

TEST_CASE("a shadow lies on the ground as that slopes")
{
    AvatarYard yard;
    Player& player = yard.Spawn({-5, 0, 0});
    player.LoadShadow();
    REQUIRE(yard.Until([&] { return player.ShadowObj(); }));
    SceneObject& slope = SceneObject::Create("Slope");
    // The slope is put on the Ground layer, and the shadow is then expected to take its tilt from
    // it.
    slope.SetLayer(static_cast<int>(CameraLayer::Ground));
    slope.SetPosition(player.gameObject->Position());
    slope.SetRotation(RotationOf({5, 0, 0}));
    slope.Add<BoxCollider>().m_size = {2, 0.1f, 2};
    yard.Frames(1);
    // The shadow's up vector is compared with that of the slope, which is tilted by 5 degrees
    // about x. The difference must stay below 0.001, whereas an untilted shadow would be off by
    // about 0.087.
    CHECK(glm::distance(player.ShadowObj()->Up(), slope.Up()) < 1e-3f);
    Destroy(&slope);
    // With the slope gone, one frame must be enough for the shadow to lie level again, so the tilt
    // is taken anew and not kept.
    yard.Frames(1);
    CHECK(glm::distance(player.ShadowObj()->Up(), {0, 1, 0}) < 1e-3f);
}

// Each row is an order on land or in water with the state, clip, speed and record it should give.
// In the two water rows the record stays empty, because there the arrival is not reported to the
// caller.
TEST_CASE("an order to move picks the state, clip and speed of where the avatar is")
{
    struct Case {
        bool m_isRun, m_isInSpring, m_isInSea;
        eCharState m_state;
        const char* m_clip;
        float m_speed;
        const char* m_record;
    };
    for (const Case& c : {Case{false, false, false, eCharState::Walk, "zoulu", 1.5f, "second "},
             Case{true, false, false, eCharState::Run, "paobu", 3, "second "},
             Case{true, true, false, eCharState::HotSpringMove, "wq_youyong", 3, ""},
             Case{true, false, true, eCharState::Swimming, "xiaweiyi_youyong_zoulu", 3, ""}}) {
        CAPTURE(std::string(c.m_clip));
        AvatarYard yard;
        Player& player = yard.Spawn({-8, 0, 5});
        // The clip is loaded beforehand, so that the check after 30 frames sees the clip of the
        // movement and not one that fills in while it loads.
        player.PrepareAnim(c.m_clip);
        REQUIRE(yard.Until([&] { return player.ClipState(c.m_clip); }));
        player.IsInHotSpring = c.m_isInSpring;
        player.IsInSea = c.m_isInSea;
        REQUIRE(player.MoveTo({-8, 0, -5}, c.m_isRun, yard.Note("first")));
        const auto state = player.stateController->CurrState();
        // The second order arrives while the first is under way. It must redirect the running
        // state instead of entering a new one, and it drops the first callback: "first" never
        // appears in the record.
        REQUIRE(player.MoveTo({2, 0, 5}, c.m_isRun, yard.Note("second")));
        CHECK(player.stateController->CurrState() == state);
        CHECK(state->State == c.m_state);
        yard.Frames(30);
        CHECK(player.CurrentAnimState()->Name() == c.m_clip);
        // Thirty frames are one second, so the avatar has covered just its speed: walking at 1.5
        // takes it from x = -8 to -6.5, and running at 3 takes it to -5. The first goal lay along
        // z, so an unchanged z also shows that nothing was walked towards it.
        CHECK(StandsAt(player, {-8 + c.m_speed, 0, 5}));
        CHECK(player.gameObject->Forward().x > 0.99f);
        CHECK(yard.Reaches(player, eCharState::Idle));
        CHECK(StandsAt(player, {2, 0, 5}));
        CHECK(yard.Record() == c.m_record);
        // The navigation agent has to be off again once the avatar has arrived.
        CHECK(!player.Nav()->IsEnabled());
    }
}

TEST_CASE("the action on arrival may give a new target, change the state or destroy the avatar")
{
    AvatarYard yard;
    Player& player = yard.Spawn({-3, 0, 0});
    Lifetime& life = yard.m_owner.GetLife();
    // The callbacks are nested: arrival at the first goal orders a move to the second, and arrival
    // there changes the state. Each runs while the movement state is just ending, so that state
    // must not overwrite what the callback has set up.
    player.MoveTo({3, 0, 0}, true, life([&] { player.MoveTo({3, 0, 3}, true, life([&] { player.PlayIdolThroneAnim(1); })); }));
    CHECK(yard.Reaches(player, eCharState::IdolThroneCharacterState));
    CHECK(StandsAt(player, {3, 0, 3}));

    // A goal that is not a number is refused with false.
    CHECK(!player.MoveTo({NAN, 0, 0}, true));
    // The goal is one unit away, which a run at 3 units a second covers in a third of a second.
    // The 30 frames therefore include the arrival and many updates after the avatar has been
    // destroyed by its own callback.
    player.MoveTo({4, 0, 3}, true, life([&] { player.Destroy(); }));
    yard.Frames(30);
    CHECK(!player.gameObject);
    CHECK(!yard.Logged("unhandled"));
}

TEST_CASE("a jump into the hot spring goes on to a far goal, drops a near one, and cannot be repeated at once")
{
    // The jump ends at x = 6. A goal of 9 is 3 units further and is walked to after landing, while
    // 5.5 is only half a unit away and is forgotten, so the avatar stays at 6.
    for (const float goal : {9.0f, 5.5f}) {
        AvatarYard yard;
        Player& player = yard.Spawn({4, 0, 0});
        const auto jump = player.CachedState_JumpHotSpring();
        CHECK(jump->CanEnter());
        // The landing point has to be set before the state is entered.
        jump->JumpEndPos = {6, 0, 0};
        player.IsInHotSpring = true;
        player.ChangeState(jump);
        // MoveTo answers false during the jump, yet the goal is kept, as the final position for 9
        // shows.
        CHECK(!player.MoveTo({goal, 0, 0}, true));
        yard.Frames(60);
        CHECK(player.IsIn({eCharState::Idle}));
        CHECK(StandsAt(player, {goal > 6 ? goal : 6, 0, 0}));
        // Two seconds after the start the avatar is idle again but may not jump yet. After 92
        // frames, a little over three seconds, it may.
        CHECK(!jump->CanEnter());
        yard.Frames(32);
        CHECK(jump->CanEnter());
    }
}

TEST_CASE("a flight is kept out of the scenery, and its landing ends also with long frames and is reported once")
{
    AvatarYard yard;
    Player& player = yard.Spawn({-4, 0.5f, 0});
    Messenger::AddListener(MessengerEventDef::OnPlayerLandingOver, yard.m_owner.GetLife()([&] { yard.m_record += "landed "; }));
    player.IsInFlight = true;
    player.ChangeState(CharacterStateFactory::GetFlyState({4, 0.5f, 0}, 2, yard.Note("arrived")));
    // In three seconds at speed 2 a free flight would have come from x = -4 to x = 2. The scenery
    // stops it at -1.3, and as the goal is not reached, the callback stays silent.
    yard.Frames(90);
    CHECK(player.gameObject->Position().x == doctest::Approx(-1.3).epsilon(0.01));

    player.ChangeState(CharacterStateFactory::GetFlyState({-4, 5, 0}, 6, yard.Note("arrived")));
    CHECK(yard.Reaches(player, eCharState::Hover));
    player.LandingOnGround({-4, 0, 0.7f}, 7);
    CHECK(!player.CanMove());
    // Five frames of 0.3 seconds take far larger steps than usual. The avatar must still stop
    // exactly on the landing point instead of passing it, and must go on to the landing clip.
    for (int i = 0; i < 5; ++i)
        yard.Frame(0.3);
    CHECK(StandsAt(player, {-4, 0, 0.7f}));
    CHECK(yard.Plays(player, "down_fly"));
    CHECK(yard.Reaches(player, eCharState::Idle));
    // The landing message came once, and neither flight has put its "arrived" into the record.
    CHECK(yard.Record() == "landed ");
}

TEST_CASE("the ground probe measures the gap, carries a sunken sphere out, and refuses a steep slope")
{
    AvatarYard yard;
    SceneObject& body = *yard.Spawn({5, 0, 0}).gameObject;
    CustomController& probe = body.Add<CustomController>();
    // The two gaps lie on either side of the tolerance of 0.01: at 0.02 the probe measures the
    // distance but does not count as grounded, at 0.005 it does.
    for (const float gap : {0.02f, 0.005f}) {
        body.SetPosition({5, gap, 0});
        probe.ProbeGround();
        CHECK(probe.currentGround.distance == doctest::Approx(gap).epsilon(1e-4));
        CHECK(probe.IsGrounded(0.01f) == (gap < 0.01f));
        CHECK(!probe.farGround.isValid);
    }
    // The body starts inside the scenery and slightly above the floor. CollideWithWorld pushes it
    // out sideways to x = 1.3, and ClampToGround then takes away the remaining height, so the
    // calls are needed in this order.
    body.SetPosition({0.9f, 0.1f, 0});
    probe.CollideWithWorld();
    probe.ClampToGround();
    CHECK(glm::distance(body.Position(), Vec3(1.3f, 0, 0)) < 1e-3f);

    SceneObject& cliff = AvatarYard::Point(yard.m_stage, "cliff", {50, 0, 0});
    cliff.SetLayer(20);
    cliff.SetLocalAngles({0, 0, 70}); // it rises towards +x
    cliff.Add<BoxCollider>().m_size = {20, 0, 20};
    // The slope limit judges the step from initialPosition to the present position, so both are
    // set by hand. The step is (0.2, 0.55, 1), and 0.55 / 0.2 = 2.75 is the tangent of 70 degrees:
    // its x and y parts lead straight up the cliff, its z part runs across it.
    probe.initialPosition = {50, 1, 0};
    body.SetPosition({50.2f, 1.55f, 1});
    probe.EnableSlopeLimit();
    probe.CollideWithWorld();
    // The climb is taken back to x = 50 and y = 1, while the metre across the slope remains. The
    // limit thus lets an avatar slide along a cliff without gaining height.
    CHECK(glm::distance(body.Position(), Vec3(50, 1, 1)) < 0.01f);
    CHECK(!probe.IsGrounded(0.01f));
}

TEST_CASE("an avatar turns to a swing, sits, and stands up at its move point")
{
    AvatarYard yard;
    Player& player = yard.Spawn({5, 0, 0});
    SceneObject& swing = AvatarYard::Point(yard.m_stage, "swing", {6, 0, 0});
    // The three children give the seat its poses: BreakPoint the direction to face, SitDownPoint
    // the place while seated, and MovePoint the place to stand on afterwards. Their positions are
    // relative to the swing at x = 6.
    AvatarYard::Point(swing, "BreakPoint", {0, 0, 0}, 180);
    AvatarYard::Point(swing, "SitDownPoint", {0, 0.4f, 0});
    AvatarYard::Point(swing, "MovePoint", {0, 0, -1});
    Messenger::AddListener(MessengerEventDef::SwingStartSitted, yard.m_owner.GetLife()([&] { yard.m_record += "start "; }));
    Messenger::AddListener(MessengerEventDef::SwingIdleSitted, yard.m_owner.GetLife()([&] { yard.m_record += "idle "; }));
    Messenger::AddListener(MessengerEventDef::SwingEndSitted, yard.m_owner.GetLife()([&] { yard.m_record += "end "; }));
    const Row<Item_t_scene_interaction> row = Config_t_scene_interaction::Singleton().FirstRow();

    player.BeginSitDown(&swing, row);
    yard.Frames(13);
    CHECK(!player.CanMove());
    CHECK(yard.Plays(player, "sit"));
    CHECK(player.isSitDownIng);
    CHECK(StandsAt(player, {6, 0.4f, 0}));
    // The half turn of BreakPoint makes the avatar look along -z.
    CHECK(player.gameObject->Forward().z < -0.99f);

    player.EndSitDown(&swing, row);
    // The flag drops as soon as standing up begins, while the body is still on its way down.
    CHECK(!player.isSitDownIng);
    yard.Frames(6); // half of the way
    // The way leads from (6, 0.4, 0) to (6, 0, -1), and its middle is (6, 0.2, -0.5). Reaching
    // that after 6 frames means 12 frames, or 0.4 seconds, for the whole, so the 7 that follow are
    // enough to end in idle.
    CHECK(StandsAt(player, {6, 0.2f, -0.5f}));
    yard.Frames(7);
    CHECK(player.IsIn({eCharState::Idle}));
    CHECK(StandsAt(player, {6, 0, -1}));
    CHECK(yard.Record() == "start idle end ");

    // KeepSitDown seats the avatar at once, without a frame passing, and at the swing's own
    // position rather than at SitDownPoint.
    player.KeepSitDown(&swing, row);
    CHECK(StandsAt(player, {6, 0, 0}));
    player.EndSitDown(&swing, row);
    player.MoveTo({6, 0, -2}, true);
    // The order to move comes before standing up has had a single frame. It must first put the
    // avatar on the move point, so that the walk starts outside the seat.
    CHECK(StandsAt(player, {6, 0, -1})); // nobody sets off from within a seat
}

TEST_CASE("a one-off interaction ends at its end point and gives the camera back, also when its clip is missing")
{
    for (const u32 index : {2, 3}) {
        AvatarYard yard;
        Player& player = yard.Spawn({5, 0, 0});
        SceneObject& slide = AvatarYard::Point(yard.m_stage, "slide", {6, 0, 0});
        AvatarYard::Point(slide, "beginPos", {0, 2, 0});
        AvatarYard::Point(slide, "endPos", {0, 0, 3});
        SceneObject& splash = AvatarYard::Point(slide, "splash", Vec3(0));
        // The splash starts hidden, so that its being active at the end is the work of the
        // interaction.
        splash.SetActive(false);
        Messenger::AddListener(MessengerEventDef::ChangeFollowTargetBone,
            yard.m_owner.GetLife()([&](bool follows) { yard.m_record += follows ? "bone " : "root "; }));
        player.PlayRoomInterection(
            true, &slide, &splash, Config_t_scene_interaction::Singleton().FirstRow(&Item_t_scene_interaction::f_Index, index));
        // No frame has passed yet: entering the state places the avatar at beginPos, 2 above the
        // slide.
        CHECK(StandsAt(player, {6, 2, 0}));
        CHECK(yard.Reaches(player, eCharState::Idle));
        CHECK(StandsAt(player, {6, 0, 3}));
        CHECK(splash.IsActive());
        CHECK(yard.Record() == "bone root ");
    }
}

TEST_CASE("a late passenger rides the helicopter for the rest of its flight and is put back")
{
    AvatarYard yard;
    Player& player = yard.Spawn({5, 0, 0});
    SceneObject& seat = AvatarYard::Point(yard.m_stage, "copter", {0, 9, 0});
    Animation& flight = seat.Add<Animation>();
    flight.AddClip(AnimationClip::Parse(
        "Take 001", R"({"tracks": [{"property": "position", "between": "Linear", "keys": [[0, 0, 9, 0], [4, 4, 9, 0]]}]})"));
    // The flight lasts 4 seconds and moves the seat from x = 0 to 4. The passenger joins at second
    // 3, so one second of it is left.
    player.ChangeState(CharacterStateFactory::GetSitDownCopterState(&seat, &flight, false, 3));
    yard.Frames(15);
    // Half a second after second 3 the seat is at x = 3.5. A passenger who started the flight from
    // its beginning would be at 0.5.
    CHECK(StandsAt(player, {3.5f, 9, 0}));
    yard.Frames(17);
    CHECK(!player.isSitDownIng);
    // After 32 frames the remaining second is over, and the avatar is back where it stood before
    // boarding.
    CHECK(StandsAt(player, {5, 0, 0}));
}

TEST_CASE("timed clips return to idle, and an idle avatar takes a rest clip now and then")
{
    AvatarYard yard;
    Player& player = yard.Spawn({5, 0, 0});
    player.PlayOnceAnim("zhuhe");
    REQUIRE(yard.Reaches(player, eCharState::OnceAnim));
    yard.Frames(20);
    // The repeated order comes after 20 frames and must restart the clip. It still plays 28 frames
    // later, and 3 frames after that it has ended. Without the restart it would have run out about
    // 10 frames after this order.
    player.PlayOnceAnim("zhuhe"); // from its beginning again
    yard.Frames(28);
    CHECK(player.IsAnimPlay("zhuhe"));
    yard.Frames(3);
    CHECK(player.IsIn({eCharState::Idle}));

    player.PlayLoopAnim("zoulu", 2);
    // Two seconds are 60 frames. The state still holds after 58 and is left after 62, so the
    // length given decides the end and not the length of the clip.
    yard.Frames(58);
    CHECK(player.IsIn({eCharState::LoopAnim}));
    yard.Frames(4);
    CHECK(player.IsIn({eCharState::Idle}));

    // Nothing is ordered here: the idle state itself starts a rest clip after a while, and returns
    // to the ordinary idle clip when that is over.
    CHECK(yard.Reaches(player, eCharState::OptionalAnim));
    CHECK(player.CurrentAnimState()->Name().starts_with("xiuxian_0"));
    CHECK(yard.Plays(player, "daiji"));
}

TEST_CASE("a clip that comes late takes the place of another one, but neither of a newer wish nor of a walk")
{
    // Each pair holds what happens while "zhuhe" is loading and the clip that should play once it
    // has arrived. Only in the first pair does the late clip win, because an optional clip is no
    // newer wish. A new loop, a stop, a walk and a walk that has been broken off all cancel it.
    const std::pair<void (*)(Player&), std::string> kMeanwhile[] = {
        {[](Player& player) { player.ChangeState(CharacterStateFactory::GetOptionalAnimState("daiji")); }, "zhuhe"},
        {[](Player& player) { player.PlayLoopAnim("daiji"); }, "daiji"}, {[](Player& player) { player.StopAnim(); }, "daiji"},
        {[](Player& player) {
             player.MoveTo({8, 0, 0}, false);
         },
            "zoulu"},
        {[](Player& player) {
             player.MoveTo({8, 0, 0}, false);
             player.StopMove();
         },
            "daiji"}};
    // Once and loop clips go through the same five situations, which makes ten runs, each in a
    // fresh yard because a clip that has been loaded would no longer be late.
    for (const bool isLooped : {false, true})
        for (const auto& [begin, clip] : kMeanwhile) {
            AvatarYard yard;
            Player& player = yard.Spawn({5, 0, 0});
            isLooped ? player.PlayLoopAnim("zhuhe") : player.PlayOnceAnim("zhuhe");
            // If the clip were already there, it would start at once and the case would prove
            // nothing about lateness.
            REQUIRE_FALSE(player.ClipState("zhuhe"));
            begin(player);
            REQUIRE(yard.Until([&] { return player.ClipState("zhuhe"); }));
            yard.Frames(2);
            CHECK(player.CurrentAnimState()->Name() == clip);
        }
}

TEST_CASE("a costume's entrance that comes late disturbs neither a walk nor a pose")
{
    // doctest runs the body once for each SUBCASE, so the string chooses both what interrupts the
    // entrance and the clip expected at the end.
    std::string clip;
    SUBCASE("a walk") { clip = "zoulu"; }
    SUBCASE("a pose") { clip = "zhuhe"; }
    AvatarYard yard;
    Content content(yard.Folder() + "/shared");
    content.Add("animation@female@fs_7_sc", AssetKind::Data, "entrance.clip", R"({"length": 1})");
    content.Load();
    // The tables link item 7 to an entrance action and must be filled before the costume is put
    // on.
    GiveTable("t_discolor", "f_ID", {});
    GiveTable("t_item", "f_ItemID f_Type2", {"7 1"});
    GiveTable("t_equip", "f_ItemID f_EnterAction", {"7 1"});
    Player& player = yard.Spawn({5, 0, 0});
    player.LoadAndPutOnCostume(std::vector<u32>{7});
    // The pose's clip is loaded first, so that it starts at once and only the entrance is late.
    player.PrepareAnim("zhuhe");
    REQUIRE(yard.Until([&] { return player.ClipState("zhuhe"); }));
    player.PlayEnterCostumesAnim();
    if (clip == "zoulu")
        player.MoveTo({8, 0, 8}, false);
    else
        player.PlayOnceAnim(clip);
    REQUIRE(yard.Until([&] { return player.ClipState("fs_7_sc"); }));
    yard.Frames(2);
    CHECK(player.CurrentAnimState()->Name() == clip);
    // The entrance must also give up its flag, or the avatar would still count as making its
    // entrance during the walk or the pose.
    CHECK_FALSE(player.IsPlayingEnterEffect);
}

TEST_CASE("fishing casts, waits until the catch ends, and plays the rod along")
{
    AvatarYard yard;
    Player& player = yard.Spawn({5, 0, 0});
    const Ref<SceneObject> place = &AvatarYard::Point(yard.m_stage, "pier", {7, 0, 7}, 90);
    yard.m_owner.GetLife().Run(player.LoadFishingRod("rod", place));
    REQUIRE(yard.Plays(player, "diaoyu_daiji"));
    // More than three seconds pass and the waiting clip must go on: only FishingComplete ends it.
    yard.Frames(100);
    CHECK(player.IsIn({eCharState::FishingIdle}));
    CHECK(player.FishingRodAnim()->IsPlaying("idle"));
    CHECK(StandsAt(player, {7, 0, 7}));
    player.FishingComplete("diaoyu_shengli", true);
    REQUIRE(yard.Plays(player, "diaoyu_shengli"));
    // The rod has its own clips, started together with those of the avatar: "diaoyu_shengli" on
    // the avatar goes with "shengli" on the rod.
    CHECK(player.FishingRodAnim()->IsPlaying("shengli"));
    CHECK(yard.Reaches(player, eCharState::Idle));

    player.DestroyFishRod();
    // The loading task belongs to the yard's owner and not to the avatar, so it goes on when the
    // avatar is destroyed. It has to notice that by itself and finish without an exception.
    const TaskHandle loading = yard.m_owner.GetLife().Run(player.LoadFishingRod("rod", place));
    player.Destroy();
    yard.Frames(2);
    CHECK(!loading.IsRunning());
    CHECK(!yard.Logged("unhandled"));
}

TEST_CASE("the sky wheel carries its passenger, and the seesaw reports only the clip that was asked for last")
{
    AvatarYard yard;
    Player& player = yard.Spawn({5, 0, 0});
    SceneObject &seat = AvatarYard::Point(yard.m_stage, "seat", {6, 1, 0}),
                &exit = AvatarYard::Point(yard.m_stage, "exit", {7, 0, 0});
    player.ChangeState(CharacterStateFactory::GetSkyWheelState(&seat, {3, 0, 3}));
    // Only the seat is moved, and the passenger must follow it within a frame.
    seat.SetPosition({6, 8, 0});
    yard.Frames(1);
    CHECK(StandsAt(player, {6, 8, 0}));
    CHECK(!player.CanMove());
    // Any next state ends the ride, and leaving it puts the avatar on the exit point given when
    // the state was made.
    player.PlayIdleAnim();
    CHECK(StandsAt(player, {3, 0, 3}));

    const auto seesaw = CharacterStateFactory::GetSeesawState(&seat, &exit);
    seesaw->loadAnimCallback = yard.Note("loaded");
    player.ChangeState(seesaw);
    // Two clips are requested in a row and both do arrive, but only the arrival of the last one,
    // "sit", calls back. That keeps PlayerAnim from starting a clip that is no longer wanted.
    seesaw->LoadAnim("slide");
    seesaw->LoadAnim("sit");
    REQUIRE(yard.Until([&] { return player.ClipState("slide") && player.ClipState("sit"); }));
    CHECK(yard.Record() == "loaded ");
    seesaw->PlayerAnim();
    CHECK(player.IsAnimPlay("sit"));
    player.PlayIdleAnim();
    CHECK(StandsAt(player, {7, 0, 0}));
    CHECK(!player.isSitDownIng);
}
