/*
 * Checks effect components by what can be read back after frames have passed: draw queues, active
 * flags, clip areas, texture offsets, pixels and matrices. Each case builds its own Stage or Game,
 * adds the component to a scene object, plays frames where time or drawing matters, and then
 * compares. Expected values are mostly relative to a measured start or follow from the sizes,
 * times and positions that the case sets.
 */
#include "tests/ui/Stage.h"

#include "client/ui/UI_VagueBackgroundWnd.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "client/ui/widgets/effects/EffectClip.h"
#include "client/ui/widgets/effects/MirrorReflection.h"
#include "client/ui/widgets/effects/TimedObjects.h"
#include "client/ui/widgets/effects/UIRenderQueueSorter.h"
#include "client/ui/widgets/effects/UvAnimations.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITexture.h"
#include "engine/window/Application.h"

namespace {

/// A mesh with materials of these queues.
MeshRenderer& MeshOf(SceneObject& parent, const std::vector<int>& queues)
{
    // The renderer gets one new material for each queue, in the given order, and Queues reads them
    // back in that order.
    MeshRenderer& renderer = SceneObject::Create("mesh", &parent).Add<MeshRenderer>();
    std::vector<Shared<Material>> materials;
    for (const int queue : queues)
        materials.emplace_back(MakeShared<Material>("Unlit"))->SetQueue(queue);
    renderer.SetMaterials(materials);
    return renderer;
}

std::string Queues(const MeshRenderer& renderer)
{
    std::string queues;
    for (const Shared<Material>& material : renderer.Materials())
        queues += std::to_string(material->Queue()) + " ";
    return queues;
}

} // namespace

TEST_CASE("effects lie between their panel and the next one, in their own order")
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    stage.Widget(panel.Object(), {0, 0}, 50, 50);
    UISprite& above = stage.Widget(stage.Panel(2).Object(), {0, 0}, 50, 50);
    SceneObject& effect = SceneObject::Create("effect", &panel.Object());
    const MeshRenderer& mesh = MeshOf(effect, {3100, 3000, 3000});
    effect.Add<UIParticlesEffectAutoSort>();
    SceneObject& other = SceneObject::Create("own", &panel.Object());
    MeshRenderer& own = MeshOf(other, {2000});
    // Keeps hold of the material from before the sorter is added. It still has queue 2000
    // afterwards, so the sorter must give the renderer another material and not change one that
    // others may share.
    const Shared<Material> shared = own.SharedMaterial();
    other.Add<UISelfParticalEffectAutoSort>();
    stage.Frames(3);
    const int first = panel.DrawCalls().front().m_queue;
    // Queues are packed closely but keep their order: 3100 becomes first + 3, and the two equal
    // ones at 3000 share first + 2. The next panel then starts above the highest of them, at first
    // + 4.
    CHECK(Queues(mesh) == Format("{0} {1} {1} ", first + 3, first + 2));
    CHECK(Queues(own) == Format("{0} ", first + 2));
    CHECK(shared->Queue() == 2000);
    CHECK(above.DrawQueue() == first + 4);

    SceneObject& follower = SceneObject::Create("follower", &panel.Object());
    const MeshRenderer& glow = MeshOf(follower, {1});
    UIRenderQueueSorter& sorter = follower.Add<UIRenderQueueSorter>();
    sorter.SetSource(&above);
    sorter.SetOffset(1);
    stage.Frames(1);
    CHECK(Queues(glow) == Format("{0} ", above.DrawQueue() + 1));
    Destroy(&effect);
    Destroy(&other);
    stage.Frames(2);
    // With both effects gone, the room kept for them is given back, and the next panel moves from
    // first + 4 to first + 1.
    CHECK(above.DrawQueue() == first + 1);
}

TEST_CASE("an effect is shown for its time, from the beginning each time")
{
    Game game;
    SceneObject& object = SceneObject::Create("effect");
    UIParticleCtrl& effect = object.Add<UIParticleCtrl>();
    int ends = 0;
    effect.finishCallback = {object.GetLife(), [&](UIParticleCtrl*) { ++ends; }};
    // The second start must count from zero. 20 frames are less than a second but 32 are more, so
    // after 40 frames in all the first start alone would have ended the effect.
    effect.Play(1);
    game.Frames(20);
    effect.Play(1);
    game.Frames(20);
    CHECK((object.ActiveSelf() && ends == 0));
    game.Frames(12);
    CHECK((!object.ActiveSelf() && ends == 1));
    effect.Play(1);
    // Hiding by hand also drops the pending end: the 40 frames that follow are longer than the
    // time asked for, yet the callback does not come.
    effect.HideImmediate();
    game.Frames(40);
    CHECK(ends == 1);

    Modules::UI::AutoHideEffect& pooled = SceneObject::Create("pooled").Add<Modules::UI::AutoHideEffect>();
    // One object is used again for all four times. Zero does not show it, a negative time shows it
    // without an end in these frames, and after 20 frames 1 s is still running while 0.5 s is
    // over.
    for (const auto& [seconds, isShown] : {std::pair(0.0f, false), std::pair(-1.0f, true), std::pair(1.0f, true), std::pair(0.5f, false)}) {
        pooled.ShowEffectInWorld(seconds, {1, 2, 3});
        game.Frames(20);
        CHECK(pooled.IsShow() == isShown);
    }
    CHECK(pooled.Object().Position() == Vec3(1, 2, 3));
}

TEST_CASE("effects are cut off where all their scrolling panels end")
{
    Stage stage;
    UIPanel &outer = stage.Panel(1), &inner = stage.Panel(2, &outer.Object());
    SceneObject& object = SceneObject::Create("effect", &inner.Object());
    Modules::UI::EffectClip& clip = object.Add<Modules::UI::EffectClip>();
    // Without a clipping panel above, the area has no bounds, which its left side tells by the
    // lowest float.
    CHECK(clip.CalcClipArea().x == std::numeric_limits<float>::lowest());
    SceneObject& later = SceneObject::Create("effect", &inner.Object());
    outer.m_clipping = inner.m_clipping = Clipping::Soft;
    outer.m_clipSize = {200, 100};
    inner.m_clipSize = {100, 200};
    inner.m_clipOffset = {40, 0};
    // The area holds left, bottom, right, top. The outer panel spans x -100 to 100 and y -50 to
    // 50; the inner one, moved by 40, spans x -10 to 90 and y -100 to 100. Their overlap is -10,
    // -50, 90, 50.
    const Vec4 area = later.Add<Modules::UI::EffectClip>().CalcClipArea() * 360.0f;    // a unit is 2 / 720
    CHECK(glm::distance(area, Vec4(-10, -50, 90, 50)) < 0.01f);
}

TEST_CASE("pictures step and scroll over their surfaces")
{
    Game game;
    // The kind is passed with its own quotes, so that a case can put further fields after it
    // inside the same JSON object.
    const auto make = [](const char* kind) -> SceneObject& {
        return Instantiate(*Template::Parse(R"({"name": "mesh", "components": [{"kind": "MeshRenderer", "m_shader": "Unlit"}, {"kind": )" +
                                            std::string(kind) + "}]}"));
    };
    // The offsets are those after the given number of frames. Whole turns are dropped and the sign
    // is kept in the last case: a speed of -3 gives -1.5 after 0.5 s, which shows as -0.5. A
    // countX of zero must still give a finite offset.
    const struct {
        const char* m_kind;
        int m_tenths;
        Vec2 m_offset;
    } cases[] = {
        {R"("UVAnimCtrl")", 5, {0.5f, 0}},
        {R"("UVAnimCtrl")", 8, {1, 0.25f}},
        {R"("UVAnimCtrl")", 9, {0, 0.25f}},
        {R"("UVAnimCtrl", "isOffset": true, "ox": 0.4)", 4, {0.6f, 0}},
        {R"("UVAnimCtrl", "isOffset": true, "ox": 0.4, "loop": false)", 9, {1.2f, 0}},
        {R"("FxUVdh")", 11, {1.25f, -0.25f}},
        {R"("FxUVdh", "countX": 0)", 3, {1, -0.25f}},
        {R"("UV_mesh", "uvOffsetSpeed": [1, -3])", 5, {0.5f, -0.5f}},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_kind);
        CAPTURE(one.m_tenths);
        const SceneObject& object = make(one.m_kind);
        // Each frame is slightly longer than a tenth, so rounding cannot leave the sum just short
        // of a step: five frames make 0.5005 s.
        for (int i = 0; i < one.m_tenths; ++i)
            game.Frame(0.1001);
        CHECK(glm::distance(object.Get<MeshRenderer>()->SharedMaterial()->m_textureOffset, one.m_offset) < 0.01f);
    }
    const SceneObject& keys = make(R"("UV_KeyAnimation")");
    std::string seen;
    for (int i = 0; i < 12; ++i) {
        game.Frame(0.1);
        seen += std::to_string(static_cast<int>(keys.Get<MeshRenderer>()->SharedMaterial()->GetFloat("_Index")));
    }
    // Each index stays for three frames, and after 2 the row begins again at 0.
    CHECK(seen == "000111222000");
}

TEST_CASE("objects come and go by time, also while they are inactive")
{
    Game game;
    const SceneObject& object = Instantiate(*Template::Parse(R"({"name": "all", "children": [
        {"name": "delay", "components": [{"kind": "Delay", "delayTime": 0.5}]},
        {"name": "enable", "components": [{"kind": "DelayEnable", "delayTime": 0.5}], "children": [{"name": "target"}]},
        {"name": "disable", "components": [{"kind": "DelayDisabled", "delayTime02": 0.5}], "children": [{"name": "target02"}]},
        {"name": "repeat", "components": [{"kind": "Repeat", "delayTime": 0.5, "deadTime": 0.2, "repeat": 1}]},
        {"name": "copies", "components": [{"kind": "RepeatNew", "delayTime": 0.5, "deadTime": 0.7, "repeat": 0.5}], "children": [{"name": "obj"}]}]})"));
    // Writes the state as four active flags and the number of copies. The child "obj" that the
    // copies are made from is not counted, hence the minus one.
    const auto seen = [&] {
        std::string text;
        for (const char* name : {"delay", "enable/target", "disable/target02", "repeat"})
            text += object.Child(name)->ActiveSelf() ? "1" : "0";
        return text + std::to_string(object.Child("copies")->ChildCount() - 1);
    };
    std::string record;
    // The short first frame puts each look halfway between the tenths at which things are due.
    // Only changes are recorded.
    for (int i = 0; i < 19; ++i) {                             // at 0.05, 0.15 …
        game.Frame(i == 0 ? 0.05 : 0.1);
        if (const std::string now = seen(); !record.ends_with(now + " "))
            record += now + " ";
    }
    // Copies come at 0.5, 1.0 and 1.5 s and live 0.7 s, so two of them overlap from 1.0 to 1.2 and
    // again from 1.5 to 1.7. The repeated object shows from 0.5 to 0.7 and from 1.5 to 1.7, which
    // is why the sixth entry has both its flag and two copies.
    CHECK(record == "00100 11011 11001 11002 11001 11012 11001 ");
}

TEST_CASE("behind some windows lies a blurred picture of the screen")
{
    Stage stage;
    SceneObject& camera = UIRoot::Current()->Object().GetBelow<Camera>()->Object();
    RapidBlurEffect& rapid = camera.Add<RapidBlurEffect>();
    CHECK_FALSE(rapid.IsEnabled());                            // nothing is drawn yet
    CHECK(Modules::UI::UI_VagueBackgroundWnd::GetVagueScreenShot()->Width() == 1280);

    Application::Open({"test", 1280, 720});
    // The white picture covers x from -640 to 0, so the screen has one sharp edge in its middle,
    // and the blur can be measured by how far light crosses it.
    UITexture& half = stage.Widget<UITexture>(stage.Panel(1).Object(), {-320, 0}, 640, 720);
    half.SetTexture(MakeShared<const Texture>(1, 1, Bytes(4, 255)));
    stage.Frames(1);
    // Reads the first byte of a pixel in the middle row, with x counted from the middle column. A
    // negative x wraps in u32 and the unsigned sum wraps back, so -8 reads column 632.
    const auto brightness = [](const Texture& picture, int x) { return picture.Pixels()[(360u * 1280 + 640 + static_cast<u32>(x)) * 4]; };
    const Shared<Texture> blurred = Modules::UI::UI_VagueBackgroundWnd::GetVagueScreenShot();
    CHECK(brightness(*blurred, -200) > 250);
    CHECK(brightness(*blurred, -8) < 230);
    CHECK(brightness(*blurred, 8) > 25);
    CHECK(brightness(*blurred, 200) < 5);
    // The blurred picture is made apart from the normal one: an ordinary capture still goes from
    // 255 to 0 at the edge.
    const Shared<Texture> sharp = Screen::Capture();
    CHECK((brightness(*sharp, -8) == 255 && brightness(*sharp, 8) == 0));

    // This blur works on what the camera draws, so the ordinary capture is soft now. It is narrow:
    // 100 pixels from the edge nothing has changed.
    camera.Add<GaussianBlurRenderer>().m_downSample = 0;
    const Shared<Texture> soft = Screen::Capture();
    CHECK((brightness(*soft, -2) < 250 && brightness(*soft, 2) > 5 && brightness(*soft, 100) == 0));
}

TEST_CASE("a mirror shows a camera what lies before it, turned round, and nothing behind it")
{
    Game game;
    SceneObject &floor = SceneObject::Create("floor"), &eye = SceneObject::Create("eye");
    floor.SetPosition({0, 1, 0});
    MirrorReflection& mirror = floor.Add<MirrorReflection>();
    // With no offset the cutting plane lies exactly on the surface, which the depth checks below
    // rely on.
    mirror.m_ClipPlaneOffset = 0;
    const Camera& camera = eye.Add<Camera>();
    eye.SetPosition({0, 4, -10});
    eye.SetLocalAngles({10, 0, 0});
    const auto on = [](const glm::mat4& matrix, const Vec3& point) {
        const Vec4 clip = matrix * Vec4(point, 1);
        return Vec3(clip) / clip.w;
    };
    const MirrorReflection::View view = mirror.ViewOf(camera);
    // The mirror lies at y = 1 and the eye at y = 4, three above it, so the mirrored eye is three
    // below, at -2.
    CHECK(glm::distance(view.m_position, Vec3(0, -2, -10)) < 1e-4f);
    const glm::mat4 reflected = view.m_projection * view.m_worldToCamera, direct = camera.ProjectionMatrix() * camera.ViewMatrix();
    // A point seen in the mirror must fall where its mirror image falls for the real camera: y = 3
    // turns into -1. Only x and y are compared, because the mirror's projection has a depth of its
    // own.
    CHECK(glm::distance(Vec2(on(reflected, {1, 3, 2})), Vec2(on(direct, {1, -1, 2}))) < 1e-4f);
    // The near plane is the mirror itself: height 1 lies on it, 1.5 in front and is kept, 0.5
    // behind and is cut off.
    for (const auto& [height, depth] : {std::pair(1.0f, 0), std::pair(1.5f, 1), std::pair(0.5f, -1)}) {
        const float beyond = on(reflected, {1, height, 2}).z + 1;              // the near plane is at -1
        CHECK((depth == 0 ? std::abs(beyond) < 1e-4f : beyond * static_cast<float>(depth) > 0));
    }

    int painted = 0;
    const MirrorReflection::Painter paint = [&](const MirrorReflection::View&, const Shared<Texture>& color, const Shared<Texture>&) {
        ++painted;
        CHECK(color->Width() == 256);
        // The nested call must return without painting, or the two would call each other without
        // end. The count of 1 below proves it.
        mirror.Reflect(camera, paint);                         // it is seen in itself
    };
    mirror.Reflect(camera, paint);
    CHECK(painted == 0);                                       // there is no surface yet
    const MeshRenderer& surface = floor.Add<MeshRenderer>();
    mirror.Reflect(camera, paint);
    CHECK(painted == 1);
    CHECK(surface.SharedMaterial()->GetTexture("_ReflectionTex"));
    // The matrix takes points in the surface's own space, so its origin must land where the camera
    // sees the floor's position.
    CHECK(glm::distance(Vec2(on(mirror.SurfaceToScreen(camera), {0, 0, 0})), Vec2(camera.WorldToViewport(floor.Position()))) < 1e-4f);
}
