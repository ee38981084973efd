/*
 * Checks what surrounds the dancing: the parade before a vote, the camera's cuts, the switches for
 * camera and stage, and a couple's show time. These tests run a round through OnStage and judge it
 * by the camera's place, the dancers' clips and the active effects below the round's root. The
 * last test needs no round and tries a camera switcher on a few objects of its own.
 */
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/show/CameraSwitchers.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/BackgroundWork.h"
#include "tests/client/dance/round/OnStage.h"

namespace {

Vec3 CameraPlace() { return OnStage::Round().DanceCamera().Object().LocalPosition(); }
// This is where the camera rests while it is not being moved.
bool IsCameraHome() { return glm::distance(CameraPlace(), Vec3(0, 1.38f, 5.8f)) < 0.001f; }

int ShownEffects(std::string_view name)
{
    int count = 0;
    // Inactive objects are skipped, so an effect that exists but is switched off does not count.
    // The object's name is lowered before the comparison, so the prefix has to be given in lower
    // case.
    OnStage::Round().DanceRoot().Walk(Inactive::Skip, [&](const SceneObject& object) {
        count += ToLower(object.Name()).starts_with(name);
        return true;
    });
    return count;
}

} // namespace

TEST_CASE("before a vote each dancer has a turn in the spotlight, and those with the most votes win")
{
    OnStage game(3);
    std::vector<std::string> parade{"xm_01", "xm_01", "xm_01", "xm_01"}, result{"xm_shengli", "zhuhe", "xm_shengli", "zhuhe"};
    // The dancers' indices in the order of their turns. A couple takes its turn together and is
    // listed by its first dancer, which makes two turns instead of four. The parade's clips go by
    // turn, the result's clips by dancer.
    std::vector<std::size_t> order{3, 1, 0, 2};
    std::string picture = "out/tests/dance_parade.png";
    SUBCASE("single dancers") {}
    SUBCASE("couples with as many votes")
    {
        game.FormCouples();
        order = {0, 2};
        parade = {"qinglv_xm_l_01", "qinglv_xm_l_01"};
        result = {"qinglv_shengli_l", "qinglv_shengli_r", "qinglv_shengli_l", "qinglv_shengli_r"};
        picture = "out/tests/dance_parade_couples.png";
    }
    game.Start();
    game.UntilLoaded();
    game.OpenScene(true);
    game.Push(GameMsg_S2C_StartDancing()); // It does not cut the show short.
    for (std::size_t turn = 0; turn < order.size(); ++turn) {
        const Dance::DancerController& dancer = game.Dancer(order[turn]);
        game.Until(
            "the dancer's turn", [&] { return game.ClipOf(dancer) == parade[turn]; }, 5);
        CHECK(std::abs(CameraPlace().x - dancer.Place().x) < 0.6f);
        game.Wait(1.3);
        if (turn == 1)
            game.SavePicture(picture);
    }
    game.Until("the camera's return", IsCameraHome, 3);
    // Dancers 0 and 2 get one vote each. Single dancers 0 and 2 then win over 1 and 3; as couples
    // both pairs have one vote, so all four play a winner's clip.
    for (const std::size_t favourite : {0, 2}) {
        GameMsg_S2C_NotifyDancingVote vote;
        vote.m_nUpdateRoleID = game.Dancer(favourite).RoleId();
        game.Push(vote);
    }
    game.Wait(1);
    game.SavePicture(Replace(picture, "parade", "vote"));
    game.Until(
        "the result", [&] { return game.ClipOf(game.Dancer(0)) == result[0]; }, 20);
    game.Frames(2);
    for (std::size_t i = 0; i < result.size(); ++i)
        CHECK(game.ClipOf(game.Dancer(i)) == result[i]);

    game.Until(
        "the song", [&] { return game.Round().IsBeginDancing(); }, 15);
    // Counts cannot be negative, so a sum of 0 means that none of the three effects has outlasted
    // the show.
    CHECK(ShownEffects("open_light") + ShownEffects("qlfx_light") + ShownEffects("effect_confetti") == 0);
}

TEST_CASE("the camera cuts on the first beat of a bar and always sees the dancer")
{
    OnStage game(0);
    game.m_param.MusicID = 10003;
    game.Play();
    game.UntilSongTime(0);
    const Dance::MusicTool::MusicData& chart = *game.Round().musicData();
    int cuts = 0;
    // The loop's header renews the last place even after a continue, so each comparison spans a
    // single frame.
    for (Vec3 last = CameraPlace(); game.Module().DanceMusicTime() < 70; last = CameraPlace()) {
        game.Frames(1);
        // The viewport runs from 0 to 1, so the head has to stay well inside the picture in every
        // frame, also right after a cut.
        const Vec3 head = game.Round().DanceCamera().WorldToViewport(game.Dancer(0).BoneHead()->Position());
        REQUIRE((head.x > 0.2f && head.x < 0.8f && head.y > 0.3f && head.y < 1));
        // A smaller step within one frame is a smooth movement; anything larger is taken as a cut.
        if (glm::distance(last, CameraPlace()) < 0.2f)
            continue;
        ++cuts;
        // The remainder is the signed distance to the nearest bar. With beats of 0.5 seconds a bar
        // lasts 2, so a cut 3.97 seconds after the start gives -0.03 and passes, where a plain
        // modulo would give 1.97.
        CHECK(std::abs(std::remainder(game.Module().DanceMusicTime() - chart.TimeOf(1, 0), 4 * chart.BeatSeconds())) < 0.05f);
    }
    // Without this, a camera that stands still would pass the loop.
    CHECK(cuts >= 10);
}

TEST_CASE("the player can stop the camera and hide the stage, and the round's end undoes both")
{
    OnStage game(0);
    game.Play();
    game.UntilSongTime(8);
    Camera& camera = game.Round().DanceCamera();
    CHECK(!IsCameraHome());
    game.Module().EnableCameraMove(false);
    game.Module().ShowStage(false);
    game.Wait(1);
    CHECK(IsCameraHome());
    CHECK((camera.m_layers & LayerMask({CameraLayer::Stage})) == 0);
    game.SavePicture("out/tests/dance_without_stage.png");
    game.Module().EnableCameraMove(true);
    game.Frames(2);
    CHECK(!IsCameraHome());

    game.Module().FinishDance();
    // Looked at before any further frame, so FinishDance itself has to bring the layer back.
    CHECK((camera.m_layers & LayerMask({CameraLayer::Stage})) != 0);
    World::UntilInRoom(game);
    CHECK(camera.m_fieldOfView == 30);
}

TEST_CASE("a couple's show time moves the camera and lights the hearts, and reads no file")
{
    OnStage game(3);
    game.FormCouples();
    game.m_param.MusicID = OnStage::kLongSong;
    game.Play(eDanceGameMode::Audition);
    game.Round().SetShowTimeAnimBeginTimes({10, 30});
    game.UntilSongTime(1);

    for (const float begin : {10.0f, 30.0f}) {
        game.Module().EnableCameraMove(true);
        game.UntilSongTime(begin);
        CHECK(IsCameraHome());
        game.Module().BeginShowTime();
        game.Dancer(0).SuspendToDanceMiss();
        // Nothing may be loading at this moment: what the show time needs has to be there before
        // it begins.
        CHECK(!BackgroundWork::IsPending());
        game.Wait(1.2);
        CHECK(!IsCameraHome());
        CHECK(ShownEffects("qlfx_light_showtime") == 2);
        CHECK(ShownEffects("showtime_light") == 1);
        game.SavePicture("out/tests/dance_show_time.png");
        game.Module().QuitShowTime();
        CHECK(ShownEffects("qlfx_light_showtime") + ShownEffects("showtime_light") == 0);
    }
    for (const i32 level : {1, 2, 4}) {
        Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveLevel, ERoomTeamColor::ERoomTeamColor_Red, level);
        // The comparison turns into 1 or 0, so levels 1 and 2 need exactly one hearts effect and
        // level 4 needs none.
        CHECK(ShownEffects("qlfx_xin") == (level <= 3));
    }
}

TEST_CASE("a free camera switcher never takes the same point twice in a row")
{
    const Game game;
    SceneObject &points = SceneObject::Create("Points"), &camera = SceneObject::Create("Camera");
    for (const char* name : {"a", "b"})
        SceneObject::Create(name, &points);
    auto& switcher = points.Add<Dance::FreeCameraSwitcher>();
    switcher.Init(camera, SceneObject::Create("Dancer"));
    std::string taken;
    for (int hop = 0; hop < 4; ++hop) {
        switcher.changePoint();
        // The switcher hangs the camera below the point it takes, so the parent's name tells which
        // one it was.
        taken += camera.Parent()->Name();
    }
    // With two points, each hop has to take the other one. The first goes to b, which fixes the
    // whole sequence.
    CHECK(taken == "baba");
}
