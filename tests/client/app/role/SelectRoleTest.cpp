/*
 * Plays through the role selection scene as the game would: the host starts it, passes it each
 * update, and sends taps as rays through the message system. Tests wait for loading to reach 100,
 * tap roles or go back, let frames run, and read the clips, the camera, the audio volumes and the
 * recorded cancel button states. The selected role is static and outlasts a scene, so a test that
 * replaces the scene still sees the old choice.
 */
#include <doctest/doctest.h>

#include "client/app/role/RoleEvents.h"
#include "client/app/unused/SelectRole.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Sound.h"
#include "tests/client/app/role/RoleScene.h"

using Modules::UI::UIManager;
using Selection = SelectRole::SelectRole;

namespace {

const std::string kSet = "DanceRoot/XuanRenJieMian/Default/XuanRenJieMian/";
// The empty first entry lets role numbers from 1 to 4 serve as indices. A clip's number is
// appended, so role 1 with clip 2 is "10025_02".
const std::string kClips[] = {"", "10025_0", "10026_0", "50025_0", "50026_0"};

/// Shows the selection scene.
struct Host : RoleScene {
    Own<Selection> m_scene = New<Selection>();
    Camera& m_mainCamera = SceneObject::Create("Main").Add<Camera>();
    std::vector<bool> m_cancelStates;

    Host()
    {
        m_mainCamera.Object().SetTag("MainCamera");
        // The scene is looked up through the member at each update, so one that is put in its
        // place later is driven as well.
        Single<Loop>().Join(Phase::Update, m_life([this] { m_scene->Update(); }));
        Messenger::AddListener(MessengerEventDef::SelectRole_RefershCancelBtnState,
            m_life([this](bool isShown) { m_cancelStates.push_back(isShown); }));
        // Start comes last, when the tagged main camera and the listeners are already there for
        // it.
        m_scene->Start();
    }
    void Load()
    {
        REQUIRE(Until([&] { return m_rates.back() == 100; }));
        Frames(15);
    }

    static Camera& Lens() { return *At(kSet + "Camera001/Camera").Get<Camera>(); }
    static Vec3 Hips(u32 role) { return At(Format("{0}{1}/Bip001", kSet, role)).Position(); }
    static bool Plays(u32 role, int clip)
    {
        return ClipsAt(kSet + std::to_string(role)).IsPlaying(kClips[role] + std::to_string(clip));
    }
    // The two sources are told apart by their order alone: the music is the first below the
    // object, the voice the second.
    static AudioSource& Music() { return *At("AudioSource").AllBelow<AudioSource>().at(0); }
    static AudioSource& Voice() { return *At("AudioSource").AllBelow<AudioSource>().at(1); }

    static void TapAt(const Vec2& point) { Messenger::Broadcast(MessengerEventDef::RaySelectRoleUI, Lens().ScreenToRay(point)); }
    static void Tap(u32 role) { TapAt(Vec2(Lens().WorldToScreen(Hips(role)))); }
    static void TapSky() { TapAt({640, 715}); }
    void GoBack()
    {
        Messenger::Broadcast(MessengerEventDef::SelectRole_CameraGoback);
        Frames(30);
    }
};

} // namespace

TEST_CASE("the selection scene takes the place of windows and the main camera, and gives the camera back")
{
    Host host;
    host.Load();
    CHECK(host.m_rates == std::vector<float>{50, 75, 100});
    CHECK(!UIManager::IsUIShowing(UIFlag::ui_login));
    CHECK(!host.m_mainCamera.IsEnabled());
    CHECK(Light::For(22)->m_intensity == 0.7f);
    CHECK(host.Music().IsPlaying());
    CHECK(host.Music().m_loops);
    for (u32 role = 1; role <= 4; ++role) {
        CHECK(host.Plays(role, 1));
        CHECK(host.At(kSet + std::to_string(role)).Layer() == 22);
    }

    // The ray is made while the stage's camera still exists, because it is sent after Dispose has
    // removed the stage.
    const Ray toFirst = host.Lens().ScreenToRay(Vec2(host.Lens().WorldToScreen(host.Hips(1))));
    host.Tap(2);
    host.m_scene->Dispose();
    CHECK(host.m_mainCamera.IsEnabled());
    CHECK(host.At("DanceRoot").ChildCount() == 1); // Only its camera is left.
    CHECK(!host.Seek("AudioSource"));
    // Neither message may reach the disposed scene: a tap taken would add a true, and a return
    // taken would add a false.
    Messenger::Broadcast(MessengerEventDef::RaySelectRoleUI, toFirst);
    Messenger::Broadcast(MessengerEventDef::SelectRole_CameraGoback);
    CHECK(host.m_cancelStates == std::vector{true});

    host.m_scene = New<Selection>(); // the next one still knows the role, and takes no tap on it
    host.m_scene->Start();
    host.Load();
    host.Tap(2);
    CHECK(host.m_cancelStates == std::vector{true});
    host.Tap(1);
    CHECK(Selection::currSelectRoleIndex() == 1);
}

TEST_CASE("a tap on a role flies to it and lets it present itself; any tap or the back event returns to all four")
{
    Host host;
    host.Load();
    const Vec3 overview = host.Lens().Object().Position();
    for (u32 role = 1; role <= 4; ++role) {
        CAPTURE(role);
        host.m_cancelStates.clear();
        host.Tap(role);
        CHECK(Selection::currSelectRoleIndex() == role);
        host.Frames(40);
        CHECK(host.Plays(role, 2));
        // The next role, with 1 following 4, must go on with its first clip while this one
        // presents itself.
        CHECK(host.Plays(role % 4 + 1, 1));
        CHECK(host.Lens().WorldToViewport(host.Hips(role)).x == doctest::Approx(0.5).epsilon(0.05));
        CHECK(host.Lens().WorldToViewport(host.Hips(role)).z < 3.5f);
        host.Frames(60);
        CHECK(host.Plays(role, 3));

        // Even roles are left by a tap on the sky, odd ones by the back event alone. The back
        // event that follows the tap must change nothing more, so the states are one true and one
        // false in both cases.
        if (role % 2 == 0)
            host.TapSky();
        host.GoBack();
        CHECK(Selection::currSelectRoleIndex() == 0);
        CHECK(host.Plays(role, 1));
        CHECK(IsNear(host.Lens().Object().Position(), overview));
        CHECK(host.m_cancelStates == std::vector{true, false});
    }
}

TEST_CASE("taps on nothing and on what is no role are ignored; other layers hide no role")
{
    Host host;
    host.Load();
    host.TapSky();
    SceneObject& pane = SceneObject::Create("pane");
    // The pane stands two units before the lens and is wide enough to cover the role. On layer 22,
    // where the roles are, it catches the tap and is no role; on layer 0 the tap passes through
    // it.
    pane.SetPosition(host.Lens().Object().ToWorld({0, 0, 2}));
    pane.Add<BoxCollider>().m_size = {9, 9, 0.1f};
    pane.SetLayer(22);
    host.Tap(3);
    CHECK(host.m_cancelStates.empty());
    pane.SetLayer(0);
    host.Tap(3);
    CHECK(Selection::currSelectRoleIndex() == 3);
}

TEST_CASE("a presentation is timed in real seconds, and anew after one that was broken off")
{
    Host host;
    host.Load();
    // At 30 frames a second, a clip of three seconds would take 90 frames: the check after 88
    // still fails to find the third clip, and the one after 92 finds it. The first visit began 70
    // frames before the second, so a timer left over from it would end far too early.
    const float length = host.ClipsAt(kSet + "1").State("10025_02")->Length();
    host.Tap(1);
    host.Frames(40);
    host.GoBack();
    host.Tap(1);
    // With game time standing still, only a count of real seconds can bring the third clip.
    Clock::SetScale(0);
    host.Frames(static_cast<int>(length * 30) - 2);
    CHECK(!host.Plays(1, 3));
    host.Frames(4);
    CHECK(host.Plays(1, 3));
}

TEST_CASE("the music gives way to a role's voice, and comes back only when the first role's close-up is left")
{
    Host host;
    host.Load();
    const auto visit = [&](u32 role) {
        host.Tap(role);
        host.Frames(30);
        host.GoBack();
    };
    visit(1);
    CHECK(host.Music().m_volume == 1);

    // The coroutine is started by hand, so that its frames can be counted from here. After 58
    // frames, just short of two seconds, the volume is still full; 12 more find it about halfway
    // down.
    host.m_scene->GetLife().Run(host.m_scene->YiledStopAudio());
    host.Frames(58);
    CHECK(host.Music().m_volume == 1);
    host.Frames(12);
    CHECK(host.Music().m_volume == doctest::Approx(0.475).epsilon(0.06));
    host.Frames(15);
    // Leaving the second role keeps the music silent. Leaving the first brings it back, though to
    // 0.8 and not to the full volume it had before.
    visit(2);
    CHECK(host.Music().m_volume == 0);
    visit(1);
    CHECK(host.Music().m_volume == doctest::Approx(0.8));

    // There is no fifth role: the music still falls silent, but the voice gets no clip.
    host.m_scene->GetLife().Run(host.m_scene->YiledPlayCharacterAudio(0.1f, 5));
    host.Frames(30);
    CHECK(host.Music().m_volume == 0);
    CHECK(!host.Voice().Clip());
    for (int role = 1; role <= 4; ++role) {
        host.m_scene->GetLife().Run(host.m_scene->YiledPlayCharacterAudio(0.1f, role));
        host.Frames(6);
        CHECK(host.Voice().Clip()->Name() == Format("character_cv_{0}", role));
    }
    CHECK(!host.Voice().m_loops);
}

TEST_CASE("the selection scene without its stage or a figure ends at the login")
{
    for (const std::string address : {"model@stage@xuanrenjiemian", "model@character@girl"}) {
        CAPTURE(address);
        Host host;
        // No frame has run since the scene was started, so the loss is in place before loading
        // goes on.
        host.Lose(address);
        CHECK(host.IsSentBackToLogin());
        CHECK(host.At("DanceRoot").ChildCount() == 1); // Only its camera is left.
        // A figure that did load must not stay behind when another one fails.
        CHECK(!host.Seek("boy"));
        CHECK(host.m_mainCamera.IsEnabled());
    }
}

TEST_CASE("a selection scene that is disposed while it loads loads no further")
{
    Host host;
    REQUIRE(host.Until([&] { return host.Seek("AudioSource"); }));
    // The point is fixed because Tap needs the figure's hips, and the figure is not there yet.
    host.TapAt({500, 360}); // where the second role will stand
    host.m_scene->Dispose();
    // These frames would give the load time to go on; a rate of 75 or a figure would show that it
    // did.
    host.Frames(60);
    CHECK(host.m_cancelStates.empty());
    CHECK(host.m_rates == std::vector<float>{50});
    CHECK(!host.IsSeen("UI_Loading/m_Root"));
    CHECK(!host.Seek("boy"));
}
