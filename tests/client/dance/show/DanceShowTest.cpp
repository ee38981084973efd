#include "client/core/CameraLayer.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/show/CameraSwitchers.h"
#include "engine/base/BackgroundWork.h"
#include "tests/client/dance/round/OnStage.h"

namespace {

Vec3 CameraPlace() { return OnStage::Round().DanceCamera().Object().LocalPosition(); }
bool IsCameraHome() { return glm::distance(CameraPlace(), Vec3(0, 1.38f, 5.8f)) < 0.001f; }

int ShownEffects(std::string_view name)
{
    int count = 0;
    OnStage::Round().DanceRoot().Walk(Inactive::Skip, [&](const SceneObject& object) {
        count += ToLower(object.Name()).starts_with(name);
        return true;
    });
    return count;
}

} // namespace

TEST_CASE("the camera cuts on the first beat of a bar and always sees the dancer")
{
    OnStage game(0);
    game.m_param.MusicID = 10003;
    game.Play();
    game.UntilSongTime(0);
    const Dance::MusicTool::MusicData& chart = *game.Round().musicData();
    int cuts = 0;
    for (Vec3 last = CameraPlace(); game.Module().DanceMusicTime() < 70; last = CameraPlace()) {
        game.Frames(1);
        const Vec3 head = game.Round().DanceCamera().WorldToViewport(game.Dancer(0).BoneHead()->Position());
        REQUIRE((head.x > 0.2f && head.x < 0.8f && head.y > 0.3f && head.y < 1));
        if (glm::distance(last, CameraPlace()) < 0.2f)
            continue;
        ++cuts;
        CHECK(std::abs(std::remainder(game.Module().DanceMusicTime() - chart.TimeOf(1, 0), 4 * chart.BeatSeconds())) < 0.05f);
    }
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
        taken += camera.Parent()->Name();
    }
    CHECK(taken == "baba");
}
