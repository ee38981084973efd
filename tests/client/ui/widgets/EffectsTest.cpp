/*
 * Checks effects that are mixed into the interface: their place in the drawing order, their
 * clipping by panels, their timing, their moving textures and the blurs behind windows. Some tests
 * run frames and read queues, offsets or activity; those on a DrawnStage sample the drawn picture,
 * where a letter stands for the colour at a point and a dot for nothing drawn. Components mostly
 * act on a later frame, so the checks follow after some frames have run.
 */
#include "tests/engine/draw/DrawnStage.h"

#include "client/app/unused/UISortContainer.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "client/ui/widgets/effects/EffectClip.h"
#include "client/ui/widgets/effects/TimedObjects.h"
#include "client/ui/widgets/effects/UIRenderQueueSorter.h"
#include "client/ui/widgets/effects/UvAnimations.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITexture.h"
#include "engine/window/Application.h"

namespace {

/// A mesh with materials of these queues.
MeshRenderer& MeshOf(SceneObject& parent, const std::vector<int>& queues)
{
    // Makes a new material for each queue, so no two meshes share one unless a test arranges it.
    // An empty list gives a renderer without materials.
    MeshRenderer& renderer = SceneObject::Create("mesh", &parent).Add<MeshRenderer>();
    std::vector<Shared<Material>> materials;
    for (const int queue : queues)
        materials.emplace_back(MakeShared<Material>("Unlit"))->SetQueue(queue);
    renderer.SetMaterials(materials);
    return renderer;
}

// The numbers in the order of the materials, with a blank after each one, the last included; the
// expected texts need that blank too.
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
    // Kept from before the sorter is added, to show below that the sorter gives the renderer a
    // material of its own and leaves this one at 2000.
    const Shared<Material> shared = own.SharedMaterial();
    other.Add<UISelfParticalEffectAutoSort>();
    stage.Frames(3);
    const int first = panel.DrawCalls().front().m_queue;
    // The order inside the effect survives but the gaps close: 3100 lies one above the two at
    // 3000, and equal queues stay equal. The next panel follows at first + 4, right after the
    // highest of them.
    CHECK(Queues(mesh) == Format("{0} {1} {1} ", first + 3, first + 2));
    CHECK(Queues(own) == Format("{0} ", first + 2));
    CHECK(shared->Queue() == 2000);
    CHECK(above.DrawQueue() == first + 4);

    SceneObject& follower = SceneObject::Create("follower", &panel.Object());
    const MeshRenderer& glow = MeshOf(follower, {1});
    UIRenderQueueSorter& sorter = follower.Add<UIRenderQueueSorter>();
    sorter.SetSource(&above);
    // The follower takes the queue of its source plus this offset. It reserves no room of its own,
    // so the panels do not move for it.
    sorter.SetOffset(1);
    stage.Frames(1);
    CHECK(Queues(glow) == Format("{0} ", above.DrawQueue() + 1));
    Destroy(&effect);
    Destroy(&other);
    stage.Frames(2);
    // With both effects gone their room is given back, and the second panel follows the first
    // directly, although the follower is still there.
    CHECK(above.DrawQueue() == first + 1);
}

TEST_CASE("a material that two renderers of an effect share ends one queue higher; without a panel nothing moves")
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    SceneObject &effect = SceneObject::Create("effect", &panel.Object()), &lost = SceneObject::Create("lost");
    const MeshRenderer &mesh = MeshOf(effect, {3500}), &alone = MeshOf(lost, {3500});
    // A renderer made without materials is handed those of the first, so both point at the very
    // same Material and the sorter meets it twice.
    MeshOf(effect, {}).SetMaterials(mesh.Materials());
    effect.Add<UIParticlesEffectAutoSort>();
    const UIParticlesEffectAutoSort& sorter = lost.Add<UIParticlesEffectAutoSort>();
    stage.Frames(3);
    CHECK(Queues(mesh) == "3002 ");
    CHECK(Queues(alone) == "3500 ");
    // No panel lies above this object, so there is nothing to sort against: the queue stays at
    // 3500 and the sorter turns itself off.
    CHECK_FALSE(sorter.IsEnabled());
}

TEST_CASE("an effect is drawn between two widgets, also between two that look alike")
{
    DrawnStage stage;
    UITexture& below = stage.Plain(stage.Panel(1).Object(), {0, 0}, 300, 100, 0, kRed);
    // Shares the texture of the red widget, so that the two differ in colour and panel but not in
    // picture.
    stage.Plain(stage.Panel(2).Object(), {0, 0}, 100, 100, 0, kBlue).SetTexture(below.MainTexture());
    SceneObject& effect =
        stage.Shape(&below.Object(), MeshShape::Quad, {0, 0, 0}, {200, 50, 1}, kGreen, "Unlit/Transparent").Object();
    // At x = 0 red, green and blue lie over each other, at 75 red and green, and at 125 just red.
    // So "bgr" means that the effect lies between the widgets, "ggr" above both and "brr" below
    // both.
    const auto seen = [&] {
        stage.Frames(2);
        return stage.Seen({{0, 0}, {75, 0}, {125, 0}});
    };
    CHECK(seen() == "brr");
    // The test case starts over for each subcase, so neither sorter sees the other.
    SUBCASE("right above one widget")
    {
        UIRenderQueueSorter& sorter = effect.Add<UIRenderQueueSorter>();
        sorter.SetSource(&below);
        sorter.SetOffset(1);
        CHECK(seen() == "bgr");
    }
    SUBCASE("above its panel, unless its sorting order says otherwise")
    {
        effect.Add<UIParticlesEffectAutoSort>();
        CHECK(seen() == "bgr");
        for (const auto& [order, colors] : {std::pair(1, "ggr"), std::pair(-1, "brr")}) {
            SceneObject& holder = SceneObject::Create("holder");
            // Inactive until target and order are set, because the setter does its work when it
            // becomes active.
            holder.SetActive(false);
            auto& setter = holder.Add<DravikUISystem::SortingOrderSetter>();
            setter.target = &effect;
            setter.sortOrder = order;
            holder.SetActive(true);
            CHECK(seen() == colors);
        }
    }
}

TEST_CASE("an effect is shown for its time, from the beginning each time")
{
    Game game;
    SceneObject& object = SceneObject::Create("effect");
    UIParticleCtrl& effect = object.Add<UIParticleCtrl>();
    int ends = 0;
    effect.finishCallback = object.GetLife()([&](UIParticleCtrl*) { ++ends; });
    effect.Play(1);
    game.Frames(20);
    // Starts the time again: after 40 frames in all it is still shown, and it ends within 32
    // frames of this second call.
    effect.Play(1);
    game.Frames(20);
    CHECK((object.ActiveSelf() && ends == 0));
    game.Frames(12);
    CHECK((!object.ActiveSelf() && ends == 1));
    effect.Play(1);
    // Hiding by hand does not count as an end: the callback is not called now, nor later when the
    // second would have run out.
    effect.HideImmediate();
    game.Frames(40);
    CHECK(ends == 1);

    Modules::UI::AutoHideEffect& pooled = SceneObject::Create("pooled").Add<Modules::UI::AutoHideEffect>();
    // Twenty frames last longer than 0.5 seconds and less than 1. Zero hides, a negative time
    // shows without end, and the last two rows show that a new time replaces that endless one.
    for (const auto& [seconds, isShown] :
        {std::pair(0.0f, false), std::pair(-1.0f, true), std::pair(1.0f, true), std::pair(0.5f, false)}) {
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
    // No panel clips yet, so the area has no limit; the lowest float stands for an open left side.
    CHECK(clip.CalcClipArea().x == std::numeric_limits<float>::lowest());
    SceneObject& later = SceneObject::Create("effect", &inner.Object());
    outer.m_clipping = inner.m_clipping = Clipping::Soft;
    outer.m_clipSize = {200, 100};
    inner.m_clipSize = {100, 200};
    inner.m_clipOffset = {40, 0};
    // The area is left, bottom, right, top. The outer panel spans -100 to 100 by -50 to 50, the
    // inner one, moved by 40, spans -10 to 90 by -100 to 100; what they have in common is -10 to
    // 90 by -50 to 50.
    const Vec4 area = later.Add<Modules::UI::EffectClip>().CalcClipArea() * 360.0f; // a unit is 2 / 720
    CHECK(glm::distance(area, Vec4(-10, -50, 90, 50)) < 0.01f);
}

TEST_CASE("meshes of every shader, and particles, are not drawn beyond a scrolling panel")
{
    DrawnStage stage;
    UIPanel& panel = stage.Panel(1);
    panel.m_clipping = Clipping::Soft;
    panel.m_clipCenter = {100, 0};
    panel.m_clipSize = {200, 100};
    // Scrolling moves the panel and its clipping against each other. The visible area has to stay
    // at 0 to 200 by -50 to 50, so an effect that forgot either of them would be cut 30 units off.
    panel.Object().Add<UIScrollView>().MoveBy({0, 30, 0});
    const auto seen = [&] {
        stage.Frames(2);
        // Pairs of points two units inside and outside the edges: just {2, 48} and {198, -48} lie
        // within, hence ".x.x..".
        std::string letters = stage.Seen({{-2, 0}, {2, 48}, {2, 52}, {198, -48}, {198, -52}, {202, 0}});
        // The shaders yield different colours, and just drawn or not drawn matters here.
        std::ranges::replace_if(
            letters, [](char letter) { return letter != '.'; }, 'x');
        return letters;
    };
    for (const char* shader :
        {"Lit", "Lit/Transparent", "Unlit", "Unlit/Transparent", "Unlit/Additive", "Unlit/Sheet", "Mirror"}) {
        CAPTURE(std::string(shader));
        SceneObject& effect = stage.Shape(&panel.Object(), MeshShape::Quad, {0, 0, 0}, Vec3(600), kRed, shader).Object();
        effect.Add<Modules::UI::EffectClip>();
        CHECK(seen() == ".x.x..");
        Destroy(&effect);
    }
    SceneObject& sparks = SceneObject::Create("sparks", &panel.Object());
    ParticleSystem& system = sparks.Add<ParticleSystem>();
    // One single particle at the very start, large enough to cover all six points. Without the
    // clip it is seen at each of them, so the check after it proves the clip.
    system.m_bursts = {{0, 1}};
    system.m_startSize = Vec2(600);
    CHECK(seen() == "xxxxxx");
    sparks.Add<Modules::UI::EffectClip>();
    CHECK(seen() == ".x.x..");

    const char* const unclipped = "Blur/RapidBlurEffect";
    stage.Shape(&panel.Object(), MeshShape::None, {}, Vec3(1), kRed, unclipped).Object().Add<Modules::UI::EffectClip>();
    // A shader without a clipped variant is reported by name. A count of one also shows that the
    // shaders in the loop above were all found.
    CHECK(stage.LogCount("Shader not found, name: ") == 1);
    CHECK(stage.Logged("Shader not found, name: Blur/RapidBlurEffect 1"));
}

TEST_CASE("key pictures are shown one after the other, from the first frame on")
{
    DrawnStage stage;
    MeshRenderer& face = stage.Shape(&stage.m_root, MeshShape::Quad, {0, 0, 0}, Vec3(200), kWhite, "Unlit/Sheet");
    face.SharedMaterial()->SetTexture("_MainTex", stage.Sheet());
    face.Object().Add<UV_KeyAnimation>();
    stage.Frames(1);
    // Opposite quarters of the face show the same letter, so one picture fills it instead of the
    // whole sheet. Eleven frames carry it on to the next, and after the third it begins again.
    for (const char* seen : {"rr", "gg", "bb", "rr"}) {
        CHECK(stage.Seen({{-50, 50}, {50, -50}}) == seen);
        stage.Frames(11);
    }
}

TEST_CASE("pictures step and scroll over their surfaces")
{
    Game game;
    const auto make = [](const char* kind) -> SceneObject& {
        // The kind is pasted into the JSON as it stands, so a case brings its own quotes and may
        // add further fields after the name.
        return Instantiate(
            *Template::Parse(R"({"name": "mesh", "components": [{"kind": "MeshRenderer", "m_shader": "Unlit"}, {"kind": )" +
                             std::string(kind) + "}]}"));
    };
    // Offsets after so many tenths of a second. For UV_mesh, 0.5 seconds at a speed of {1, -3}
    // make 0.5 and -1.5; whole pictures are dropped, which leaves -0.5.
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
    // Each picture lasts three frames of 0.1 seconds, and after the third the first comes again.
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
    // One digit for each of the first four objects, then the number of copies. The pattern "obj"
    // is a child as well, so one is taken off.
    const auto seen = [&] {
        std::string text;
        for (const char* name : {"delay", "enable/target", "disable/target02", "repeat"})
            text += object.Child(name)->ActiveSelf() ? "1" : "0";
        return text + std::to_string(object.Child("copies")->ChildCount() - 1);
    };
    std::string record;
    for (int i = 0; i < 19; ++i) { // at 0.05, 0.15 …
        // The first frame is half as long, which puts the looks between the tenths at which things
        // switch.
        game.Frame(i == 0 ? 0.05 : 0.1);
        // Writes a state down just when it differs from the last one, so the record holds the
        // changes and not their times.
        if (const std::string now = seen(); !record.ends_with(now + " "))
            record += now + " ";
    }
    // At 0.5 everything switches and the first copy comes. "repeat" goes at 0.7, the second copy
    // comes at 1.0, and the first one, living 0.7, goes at 1.2. At 1.5 "repeat" and a third copy
    // appear, and at 1.7 "repeat" and the second copy are gone.
    CHECK(record == "00100 11011 11001 11002 11001 11012 11001 ");
}

TEST_CASE("behind some windows lies a blurred picture of the screen")
{
    Stage stage;
    SceneObject& camera = UIRoot::Current()->Object().GetBelow<Camera>()->Object();
    RapidBlurEffect& rapid = camera.Add<RapidBlurEffect>();
    CHECK_FALSE(rapid.IsEnabled()); // nothing is drawn yet
    // Without an opened application there is still a picture of the screen's width, so a window
    // can ask for one at any time.
    CHECK(Modules::UI::UI_VagueBackgroundWnd::GetVagueScreenShot()->Width() == 1280);

    Application::Open({"test", 1280, 720});
    // White from -640 to 0, so the edge to be blurred runs through the middle of the screen.
    UITexture& half = stage.Widget<UITexture>(stage.Panel(1).Object(), {-320, 0}, 640, 720);
    half.SetTexture(MakeShared<const Texture>(1, 1, Bytes(4, 255)));
    stage.Frames(1);
    const auto brightness = [](const Texture& picture, int x) {
        // The first of four bytes per pixel, in row 360. A negative x wraps round as unsigned, and
        // the sum wraps back: -8 gives column 632.
        return picture.Pixels()[(360u * 1280 + 640 + static_cast<u32>(x)) * 4];
    };
    const Shared<Texture> blurred = Modules::UI::UI_VagueBackgroundWnd::GetVagueScreenShot();
    CHECK(brightness(*blurred, -200) > 250);
    CHECK(brightness(*blurred, -8) < 230);
    CHECK(brightness(*blurred, 8) > 25);
    CHECK(brightness(*blurred, 200) < 5);
    // An ordinary capture keeps its hard edge: the blur goes into the window's picture and does
    // not stay on the screen.
    const Shared<Texture> sharp = Screen::Capture();
    CHECK((brightness(*sharp, -8) == 255 && brightness(*sharp, 8) == 0));

    // This blur sits on the camera and changes the captured screen itself, but just near the edge:
    // 100 pixels away it is black again.
    camera.Add<GaussianBlurRenderer>().m_downSample = 0;
    const Shared<Texture> soft = Screen::Capture();
    CHECK((brightness(*soft, -2) < 250 && brightness(*soft, 2) > 5 && brightness(*soft, 100) == 0));
}

TEST_CASE("blurs survive any settings, and pass the picture on without their shader")
{
    DrawnStage stage;
    stage.Plain(stage.Panel(1).Object(), {-320, 0}, 640, 720, 0, kWhite);
    stage.Frames(1);
    SceneObject& camera = Single<UISystem>().InterfaceCamera()->Object();
    // A question mark stands for a mixed colour. Zero iterations or no reduction still soften the
    // edge, a reduction of 40 blends all four points, and a missing shader leaves the edge at x =
    // 0 sharp.
    const struct {
        const char* m_shader;
        int m_downSample, m_iterations;
        const char* m_seen;
    } cases[] = {{"Blur/RapidBlurEffect", 2, 0, "w??."}, {"Blur/RapidBlurEffect", 0, 3, "w??."},
        {"Blur/RapidBlurEffect", 40, 1, "????"}, {"missing", 2, 3, "ww.."}};
    for (const auto& one : cases) {
        CAPTURE(one.m_downSample);
        RapidBlurEffect& rapid = camera.Add<RapidBlurEffect>();
        rapid.ShaderName = one.m_shader;
        rapid.DownSampleNum = one.m_downSample;
        rapid.BlurIterations = one.m_iterations;
        rapid.OnSettings();
        CHECK(stage.Seen({{-200, 0}, {-1, 0}, {0, 0}, {200, 0}}) == one.m_seen);
        // Removed before the next case, or two blurs would work on one camera.
        Destroy(&rapid);
    }

    struct WithoutShader : GaussianBlurRenderer {
        std::string_view ShaderName() const override { return "missing"; }
    };
    const WithoutShader& soft = camera.Add<WithoutShader>();
    CHECK(stage.Seen({{-1, 0}, {0, 0}}) == "w.");
    // It has passed the picture on unchanged and turned itself off.
    CHECK_FALSE(soft.IsEnabled());
}

TEST_CASE("a texture widget's picture scrolls while the game stands still; a face shows the part that it is told")
{
    Stage stage;
    UITexture& picture = stage.Widget<UITexture>(stage.Panel(1).Object(), {0, 0}, 10, 10);
    picture.Object().Add<UV_Animation_UITexture>().offsetSpeed = {2, -1};
    const MeshRenderer& face = MeshOf(stage.m_root, {1, 2});
    const Shared<Material> shared = face.SharedMaterial(1);
    face.Object().Add<UVAnimation>().offset = {0.5f, 0};
    Clock::SetScale(0);
    // With the scale at 0 just real time passes: 0.25 seconds at {2, -1} make 0.5 and -0.25.
    stage.Frame(0.25);
    CHECK(picture.m_uv == Vec4(0.5f, -0.25f, 1, 1));
    CHECK(face.SharedMaterial(1)->m_textureOffset.x == 0.5f);
    // Neither the other material nor the shared original has moved, so the component changes a
    // copy of the second one.
    CHECK(face.SharedMaterial(0)->m_textureOffset.x + shared->m_textureOffset.x == 0);
}
