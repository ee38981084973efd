/*
 * Runs the whole way from scene to pixels in a real window: widgets, meshes, cameras, image
 * effects and labels are set up, frames are run, and single pixels are compared with colours
 * worked out beforehand. Two sources are read. Screen::Capture gives a picture of the scene as it
 * is at that moment, while ReadPixels on framebuffer 0 gives what the window itself shows after a
 * frame. The later cases push SDL events into the queue to test input, resizing and minimising.
 */
#include <doctest/doctest.h>

#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawnPicture.h"
#include "engine/draw/ImageEffect.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/gles/Gpu.h"
#include "engine/io/Files.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundRecording.h"
#include "engine/sound/SoundStream.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"
#include "engine/window/Application.h"
#include "tests/engine/draw/DrawnStage.h"

namespace {

/// With a mouse and a keyboard.
struct DeviceStage : DrawnStage {
    void Send(SDL_Event event)
    {
        // SDL copies the event into its queue, so the local one may go.
        SDL_PushEvent(&event);
        Frames(2); // the window came after the interface, so it speaks after it
    }
    /// The mouse, at a place in the window.
    void Mouse(u32 type, const Vec2& place, u32 buttons = 0)
    {
        SDL_Event event{};
        event.type = type;
        // Window coordinates start at the top left with y down: the place (-200, 100) becomes
        // (440, 260).
        const int x = kWidth / 2 + static_cast<int>(place.x), y = kHeight / 2 - static_cast<int>(place.y);
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
            // A motion event carries the buttons held during it, and a drag needs them; for the
            // other types the argument is not used.
            event.motion.state = buttons;
        } else {
            event.button.x = x;
            event.button.y = y;
            event.button.button = SDL_BUTTON_LEFT;
        }
        Send(event);
    }
    void Key(SDL_Keycode code, SDL_Scancode place = SDL_SCANCODE_UNKNOWN, u16 modifiers = KMOD_NONE)
    {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym = {place, code, modifiers, 0};
        Send(event);
    }
    void Type(const char* text)
    {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        // The event holds a fixed array, so longer text would be cut to fit, with its closing
        // zero.
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        Send(event);
    }
};

// Multiplies the picture by a tint without red, so white turns into cyan and red into black.
struct WithoutRed : ImageEffect {
    void Apply(const Shared<Texture>& source, const Shared<Texture>& target) override
    {
        Material material("Unlit");
        material.SetColor("_TintColor", {0, 1, 1, 1});
        Blit(source, target, &material);
    }
};

// Asks for a picture reduced to a quarter, notes the width it really gets, and can be made to
// throw in the middle of its work.
struct Coarse : ImageEffect {
    int m_width = 0;
    bool m_fails = false;

    int Reduction() override { return 4; }
    void Apply(const Shared<Texture>& source, const Shared<Texture>& target) override
    {
        m_width = source->Width();
        // Thrown before anything is written to the target, so the renderer has to find a picture
        // elsewhere.
        if (m_fails)
            throw std::runtime_error("no shader");
        Blit(source, target);
    }
};

} // namespace

TEST_CASE("widgets cover each other by depth, fade, are tinted and end at their panel's clip region")
{
    DrawnStage stage;
    SceneObject& panel = stage.Panel(1).Object();
    stage.Plain(panel, {0, 0}, 200, 200, 2, kRed);
    stage.Plain(panel, {50, 0}, 200, 100, 3, kGreen);
    stage.Plain(panel, {0, 80}, 200, 20, 4, {0, 0, 1, 0.5f});
    UIPanel& clipped = stage.Panel(2);
    clipped.Object().SetLocalPosition({400, 0, 0});
    clipped.m_clipping = Clipping::Soft;
    clipped.m_clipSize = {100, 100};
    clipped.m_clipSoftness = {20, 0};
    stage.Plain(clipped.Object(), {0, 0}, 300, 300, 0, kBlue);
    stage.Frames(1);

    const Shared<Texture> screen = Screen::Capture();
    REQUIRE(screen->Width() == kWidth);
    // Red reaches 100 from the centre and green runs from -50 to 150. The stripe at y = 80 is half
    // blue over red. The clip region ends 50 from x = 400: sharply above and below, but over 20
    // pixels at the sides, so 360 is halfway in and has half the blue.
    struct {
        Vec2 m_place;
        Color m_color;
    } const cases[] = {
        {{-90, 0}, kRed},
        {{0, 0}, kGreen},
        {{140, 0}, kGreen},
        {{160, 0}, kBlack},
        {{0, 80}, {0.5f, 0, 0.5f, 1}},
        {{400, 0}, kBlue},
        {{400, 48}, kBlue},
        {{400, 52}, kBlack},
        {{360, 0}, {0, 0, 0.5f, 1}},
        {{348, 0}, kBlack},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_place.x);
        CAPTURE(one.m_place.y);
        CHECK(IsNear(DrawnStage::At(*screen, one.m_place), one.m_color));
    }
    // The corner is counted from the bottom left, so the part covers x from -100 to -50 and y from
    // -100 to -70, which is plain red. Counted from the top it would meet the half blue stripe.
    const Shared<Texture> part = Screen::Capture(kWidth / 2 - 100, kHeight / 2 - 100, 50, 30);
    CHECK(part->Width() == 50);
    CHECK(IsNear(DrawnStage::At(*part, {0, 0}), kRed));
    // The part begins ten pixels outside the window's corner; this place in it is inside again and
    // shows the background.
    CHECK(IsNear(DrawnStage::At(*Screen::Capture(-10, -10, 20, 20), {5, 5}), kBlack));
}

TEST_CASE("a small picture is smooth beside a large one of the same file")
{
    constexpr int kSize = 256, kStep = 8; // Each step has six black columns and two white ones.
    Bytes pixels;
    // The width is a multiple of the step, so the stripes stand at the same columns in each row
    // and become upright.
    for (int i = 0; i < kSize * kSize; ++i) {
        const u8 grey = i % kStep < 6 ? 0 : 255;
        pixels.insert(pixels.end(), {grey, grey, grey, 255});
    }
    const auto stripes = MakeShared<const Texture>(kSize, kSize, std::move(pixels));
    DrawnStage stage;
    SceneObject& panel = stage.Panel(1).Object();
    stage.Widget<UITexture>(panel, {-200, 0}, kSize, kSize, 1).SetTexture(stripes);
    // 256 columns are shown on 32 pixels, so each pixel stands for a whole step, of which two
    // columns in eight are white: a grey of 0.25.
    stage.Widget<UITexture>(panel, {200, 0}, kSize / kStep, kSize / kStep, 2).SetTexture(stripes);
    stage.Frames(1);

    const Shared<Texture> screen = Screen::Capture();
    // The large one is shown pixel for pixel from x = -328: the place -200 is column 128, the
    // first of a step and black, while -194 is the seventh and white.
    CHECK(IsNear(DrawnStage::At(*screen, {-200, 0}), kBlack));
    CHECK(IsNear(DrawnStage::At(*screen, {-194, 0}), kWhite));
    CHECK(DrawnStage::At(*screen, {200, 0}).r == doctest::Approx(0.25f).epsilon(0.1));
}

TEST_CASE("a label's ink lies inside the label")
{
    DrawnStage stage;
    SceneObject& panel = stage.Panel(1).Object();
    UILabel& label = stage.Widget<UILabel>(panel, {100, 50}, 160, 40, 1);
    // Marks above and below the letters and a second script, so that the ink uses the height of
    // the line and more than one set of glyphs.
    label.SetText("Đăng nhập 跳舞");
    stage.Frames(1);
    const Shared<Texture> screen = Screen::Capture();
    int inside = 0, outside = 0;
    // Each bright pixel of the window is counted on one side or the other of the label's box, 80
    // to each side of x = 100 and 20 above and below y = 50.
    for (int y = -kHeight / 2; y < kHeight / 2; ++y)
        for (int x = -kWidth / 2; x < kWidth / 2; ++x)
            if (DrawnStage::At(*screen, {x, y}).r > 0.5f)
                ++(std::abs(x - 100) <= 80 && std::abs(y - 50) <= 20 ? inside : outside);
    // Without this a label that draws nothing would pass.
    CHECK(inside > 300);
    CHECK(outside == 0);
}

TEST_CASE("a camera draws the meshes of its layers into its target, which a widget can show")
{
    DrawnStage stage;
    const auto show = [](const Vec3& place, int layer, const Color& color) {
        SceneObject& object = SceneObject::Create("box");
        object.SetPosition(place);
        object.SetLayer(layer);
        MeshRenderer& renderer = object.Add<MeshRenderer>();
        renderer.m_shape = MeshShape::Box;
        renderer.m_shader = "Unlit";
        renderer.m_color = color;
        renderer.OnSettings();
    };
    show({0, 0, 10}, 10, kRed);
    show({0.8f, 0, 12}, 10, kGreen); // behind, and to the right
    show({0, 0, 5}, 11, kBlue); // on another layer
    show({0, 0, -5}, 10, kBlue); // behind the camera
    Camera& camera = SceneObject::Create("eye").Add<Camera>();
    // The layers are a bit mask, so only objects on layer 10 are drawn.
    camera.m_layers = 1 << 10;
    camera.m_background = {0, 0, 0, 0};
    camera.m_fieldOfView = 20;
    const Shared<Texture> target = Texture::Target(200, 200);
    camera.SetTarget(target);
    // The widget has the size of the target, so a place in one is the same place in the other.
    UITexture& shown = stage.Widget<UITexture>(stage.Panel(1).Object(), {0, 0}, 200, 200, 1);
    shown.SetTexture(target);
    stage.Frames(1);

    CHECK(IsNear(DrawnStage::At(*target, {0, 0}), kRed));
    // Here the near red box has ended and the far green one can be seen; in the middle the near
    // one covers it, although it was made first.
    CHECK(IsNear(DrawnStage::At(*target, {40, 0}), kGreen));
    CHECK(IsNear(DrawnStage::At(*target, {0, 80}), {0, 0, 0, 0}));
    CHECK(IsNear(DrawnStage::At(*Screen::Capture(), {0, 0}), kRed));
    // The camera's background has no alpha, so the widget lets the black window through where
    // nothing was drawn.
    CHECK(IsNear(DrawnStage::At(*Screen::Capture(), {0, 80}), kBlack));
}

TEST_CASE("light shades what faces away; image effects change what their camera has drawn")
{
    DrawnStage stage;
    SceneObject& ball = SceneObject::Create("ball");
    ball.SetPosition({0, 0, 10});
    ball.SetLayer(10); // not the interface's
    MeshRenderer& renderer = ball.Add<MeshRenderer>();
    renderer.m_shape = MeshShape::Sphere;
    renderer.OnSettings();
    Light& light = SceneObject::Create("light").Add<Light>();
    light.Object().SetLocalAngles({90, 0, 0}); // from above
    Camera& camera = SceneObject::Create("eye").Add<Camera>();
    camera.m_fieldOfView = 10;
    stage.Frames(1);
    Shared<Texture> screen = Screen::Capture();
    const Color top = DrawnStage::At(*screen, {0, 150}), bottom = DrawnStage::At(*screen, {0, -150});
    CHECK(top.g > bottom.g + 0.2f);
    // The side turned away from the light is darker but not black.
    CHECK(bottom.g > 0.2f);

    WithoutRed& effect = camera.Object().Add<WithoutRed>();
    stage.Frames(1);
    screen = Screen::Capture();
    // Only the red is gone; green and blue are those measured before the effect was added.
    CHECK(IsNear(DrawnStage::At(*screen, {0, 150}), {0, top.g, top.b, 1}));
    effect.SetEnabled(false);
    // No frame runs after the switch, so the capture has to draw the scene as it now stands.
    CHECK(IsNear(DrawnStage::At(*Screen::Capture(), {0, 150}), top));
}

TEST_CASE("a figure before a scene with effects keeps its colours, and has smooth edges where the quality allows it")
{
    DrawnStage stage;
    SceneObject &scene = SceneObject::Create("scene"), &figure = SceneObject::Create("figure");
    // The layers come before the shapes, because Shape copies its parent's layer when it is made.
    scene.SetLayer(10);
    figure.SetLayer(11);
    DrawnStage::Shape(&scene, MeshShape::Quad, {0, 0, 20}, Vec3(100), kWhite);
    DrawnStage::Shape(&figure, MeshShape::Quad, {0, 0, 10}, Vec3(2), kRed).Object().SetLocalAngles({0, 0, 30});
    Camera& behind = SceneObject::Create("behind").Add<Camera>();
    behind.m_layers = 1u << 10;
    // The lower order draws first: the scene with its effect, then the figure over it.
    behind.m_order = -2;
    behind.Object().Add<WithoutRed>();
    Camera& before = SceneObject::Create("before").Add<Camera>();
    before.m_layers = 1u << 11;
    before.m_order = -1;
    // Clears only the depth, so the scene behind the figure stays. Its white has become cyan
    // through the effect, and the figure's red must not be touched by it.
    before.m_clear = ClearMode::Depth;
    for (int level = 0; level <= 3; ++level) {
        CAPTURE(level);
        Screen::SetQuality(level);
        stage.Frames(2);
        const Shared<Texture> screen = Screen::Capture();
        CHECK(IsNear(DrawnStage::At(*screen, {0, 0}), kRed));
        CHECK(IsNear(DrawnStage::At(*screen, {300, 0}), {0, 1, 1, 1}));
        // Counts the pixels on one row from the middle outwards that are neither figure nor scene.
        // The figure is turned by 30 degrees, so smoothing mixes the two colours along its
        // slanting edge.
        int mixed = 0;
        for (int x = 0; x < 300; ++x) {
            const Color color = DrawnStage::At(*screen, {x, 5});
            mixed += !IsNear(color, kRed) && !IsNear(color, {0, 1, 1, 1});
        }
        // Level 0 has hard edges and thus no mixed pixel; each level above it must have some.
        CHECK((mixed > 0) == (level > 0));
    }
    // The quality is set on Screen and not on the stage, so it is put back for the cases that
    // follow.
    Screen::SetQuality(2);
}

TEST_CASE("an effect gets no finer picture than it shows; one that fails leaves the scene as it was")
{
    DrawnStage stage;
    SceneObject& scene = SceneObject::Create("scene");
    scene.SetLayer(10);
    DrawnStage::Shape(&scene, MeshShape::Quad, {0, 0, 20}, Vec3(100), kRed);
    Camera& camera = SceneObject::Create("eye").Add<Camera>();
    camera.m_layers = 1u << 10;
    camera.m_order = -1;
    Coarse& effect = camera.Object().Add<Coarse>();
    for (const int level : {0, 3})
        for (const ClearMode clear : {ClearMode::Color, ClearMode::Depth}) // With the second, others may have drawn before.
            for (const bool fails : {false, true}) {
                CAPTURE(level);
                CAPTURE(clear);
                CAPTURE(fails);
                Screen::SetQuality(level);
                camera.m_clear = clear;
                effect.m_fails = fails;
                stage.Frames(1);
                // The window and the capture are read separately, since the two are not drawn in
                // the same way. Red must be in both, whether the effect works or throws.
                glBindFramebuffer(GL_FRAMEBUFFER, 0);
                Bytes shown;
                ReadPixels(kWidth / 2, kHeight / 2, 1, 1, shown);
                CHECK((shown[0] == 255 && shown[1] == 0));
                CHECK(stage.Seen({{0, 0}}) == "r");
                // 1280 / 4 = 320 at either level: a finer quality must not give the effect a
                // larger picture than it asked for.
                CHECK(effect.m_width == kWidth / 4);
            }
    Screen::SetQuality(2);
}

TEST_CASE("the window, of which only changed parts are drawn anew, shows the same as a picture drawn from scratch")
{
    DrawnStage stage;
    UIPanel& panel = stage.Panel(1);
    panel.m_clipping = Clipping::Soft;
    panel.m_clipSize = {900, 500};
    panel.m_clipSoftness = {30, 0};
    stage.Plain(panel.Object(), {0, 0}, 1280, 720, 0, {0.2f, 0.1f, 0.4f, 1});
    UITexture& mover = stage.Plain(panel.Object(), {0, 0}, 90, 60, 3, kRed);
    UILabel& label = stage.Widget<UILabel>(panel.Object(), {100, 50}, 300, 40, 4);
    label.SetText("Perfect");
    // Each step builds on the state that the ones before have left. They move, turn, recolour,
    // rename, hide and clip, and the first changes nothing at all.
    const std::function<void()> changes[] = {
        [] {},
        [&] {
            mover.Object().SetLocalPosition({-333.4f, 101.7f, 0});
        },
        [&] {
            mover.Object().SetLocalAngles({0, 0, 30});
        },
        [&] {
            mover.SetColor({0, 1, 0, 0.4f});
        },
        [&] { label.SetText("Perfekt"); },
        [&] { label.SetText("Perfect 128 漂亮"); },
        [&] {
            mover.Object().SetLocalPosition({440, 0, 0});
        },
        [&] { mover.Object().SetActive(false); },
        [&] {
            panel.SetClipOffset({20, -10});
        },
        [&] {
            // A capture in the same frame draws as well, before the change here and after it in
            // the next step. In neither may it make the window skip the changed part.
            Screen::Capture(0, 0, 10, 10);
            label.SetText("Cool");
        },
        [&] {
            label.Object().SetLocalPosition({-100, -50, 0});
            Screen::Capture(0, 0, 10, 10);
        },
    };
    int step = 0;
    for (const std::function<void()>& change : changes) {
        CAPTURE(step++);
        change();
        stage.Frames(1);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        Bytes shown;
        ReadPixels(0, 0, kWidth, kHeight, shown);
        const Shared<Texture> screen = Screen::Capture();
        int worst = 0;
        // The fourth byte of each pixel, the alpha, is left out of the comparison.
        for (std::size_t i = 0; i < shown.size(); ++i)
            if (i % 4 != 3)
                worst = std::max(worst, std::abs(shown[i] - screen->Pixels()[i]));
        // Leaves room for rounding by one step.
        CHECK(worst <= 1);
    }
}

TEST_CASE("a file of several pictures is one tall picture, drawn in parts or as a whole, whose pixels can still be read")
{
    DrawnStage stage;
    std::string file;
    Bytes expected;
    // The parts have 4, 8 and 4 rows, which put together make a picture of 8 by 16. The file is
    // simply the PNG files one after the other.
    for (const auto& [rows, color] : {std::pair(4, kRed), std::pair(8, kGreen), std::pair(4, kBlue)}) {
        Bytes pixels;
        for (int i = 0; i < 8 * rows; ++i)
            for (const float part : {color.r, color.g, color.b, color.a})
                pixels.push_back(static_cast<u8>(part * 255));
        expected.insert(expected.end(), pixels.begin(), pixels.end());
        const Bytes png = EncodePng(Texture(8, rows, std::move(pixels)));
        file.append(png.begin(), png.end());
    }
    const Shared<const Texture> tall = DrawnPicture::Decode(file);
    REQUIRE(tall);
    UIPanel& panel = stage.Panel(1);
    const auto show = [&](float x, const Vec4& uv) -> UITexture& {
        UITexture& widget = stage.Widget<UITexture>(panel.Object(), {x, 0}, 80, 160);
        widget.SetTexture(tall);
        widget.SetUv(uv);
        return widget;
    };
    // The v of these regions counts from the bottom, so 0.75 to 1 is the top quarter, the red
    // first part. Each of the three regions covers just one part.
    show(-200, {0, 0.75f, 1, 0.25f});
    show(-100, {0, 0.25f, 1, 0.5f});
    show(0, {0, 0, 1, 0.25f});
    stage.Frames(1);
    CHECK(DrawnStage::Seen({{-200, 70}, {-200, -70}, {-100, 70}, {-100, -70}, {0, 70}, {0, -70}}) == "rrggbb");
    // Reading gives the rows of all the parts in order, also after they have been drawn.
    CHECK(tall->Pixels() == expected);
    // One widget over all three parts: of its 160 pixels the top 40 are red, the middle 80 green
    // and the bottom 40 blue.
    UITexture& whole = show(100, {0, 0, 1, 1});
    stage.Frames(1);
    CHECK(DrawnStage::Seen({{100, 70}, {100, 0}, {100, -70}, {-200, 0}}) == "rgbr");
    CHECK(tall->Pixels() == expected);

    // A PNG file ends with a chunk of 12 bytes, and the 4 before it are the checksum of the
    // picture data. The nine bytes spoilt here are the end of that data.
    std::ranges::fill(std::ranges::subrange(file.end() - 26, file.end() - 17), 'x'); // The last one's content is spoilt.
    whole.SetTexture(DrawnPicture::Decode(file));
    stage.Frames(1);
    // The first two parts are still drawn, and the widget with the earlier picture is unaffected.
    CHECK(DrawnStage::Seen({{100, 70}, {100, 0}, {-200, 0}}) == "rgr");
    CHECK_FALSE(DrawnPicture::Decode("no picture"));
}

TEST_CASE("the window shows the plain picture again once an image effect is switched off")
{
    DrawnStage stage;
    stage.Plain(stage.Panel(1).Object(), {0, 0}, 100, 100, 0, kWhite);
    WithoutRed& effect = Single<UISystem>().InterfaceCamera()->Object().Add<WithoutRed>();
    for (const bool isOn : {true, false}) {
        effect.SetEnabled(isOn);
        stage.Frames(2);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        Bytes shown;
        // The white widget covers the middle, so its red byte is 0 with the effect and 255
        // without. The order matters: the second round shows that nothing of the effect stays in
        // the window.
        ReadPixels(kWidth / 2, kHeight / 2, 1, 1, shown);
        CHECK(shown[0] == (isOn ? 0 : 255));
    }
}

TEST_CASE("a temporary target serves one holder at a time, and goes when nobody asks for it")
{
    DrawnStage stage;
    Shared<Texture> first = TemporaryTarget(8, 8);
    // Watches the target without holding it; a second owner here would keep it from being given
    // out again.
    const std::weak_ptr<Texture> kept = first;
    // The first is still held, so another one must come.
    CHECK(TemporaryTarget(8, 8) != first);
    first = nullptr;
    // The free targets have the wrong height and may not be used for this.
    CHECK(TemporaryTarget(8, 4)->Height() == 4);
    // With the holder gone, the same target is given out again instead of a new one.
    const Texture* again = TemporaryTarget(8, 8).get();
    CHECK(again == kept.lock().get());
    // Long enough without a request that the target is freed, which the expired pointer shows.
    stage.Frames(40);
    CHECK(kept.expired());
}

TEST_CASE("what was destroyed does not cover what takes its place in the same frame")
{
    DrawnStage stage;
    // At z = -1 it is nearer to the camera than the green one at 0 and covers it fully.
    MeshRenderer& old = stage.Shape(&stage.m_root, MeshShape::Quad, {0, 0, -1}, {100, 100, 1}, kRed);
    stage.Shape(&stage.m_root, MeshShape::Quad, {0, 0, 0}, {100, 100, 1}, kGreen);
    CHECK(stage.Seen({{0, 0}}) == "r");
    Destroy(&old.Object());
    // No frame runs after Destroy, so the old shape must already be left out when this picture is
    // drawn.
    CHECK(stage.Seen({{0, 0}}) == "g");
}

TEST_CASE("a picture can be drawn in the frame in which a panel has gone")
{
    DrawnStage stage;
    SceneObject& panel = SceneObject::Create("panel", &stage.m_root);
    panel.Add<UIPanel>();
    auto picture = MakeShared<const Texture>(1, 1, Bytes(4, 255));
    stage.Widget<UITexture>(panel, {0, 0}, 100, 100, 0).SetTexture(picture);
    stage.Frames(2);
    // More than this test's own pointer holds the picture, so the last check can tell that the
    // others have let go.
    REQUIRE(picture.use_count() > 1);
    panel.SetActive(false);
    // Comes right after the panel is switched off and before the next frame, when what was
    // prepared for drawing may still speak of the panel.
    Renderer::Current()->PrepareShaders();
    stage.Frames(2);
    Destroy(&panel);
    stage.Frames(2);
    CHECK(picture.use_count() == 1);
}

TEST_CASE("an object that is scaled inside out still shows its outside")
{
    DrawnStage stage;
    // A negative scale on one axis turns the winding of the triangles round, so the choice of
    // which side to leave out has to turn with it.
    stage.Shape(&stage.m_root, MeshShape::Quad, {0, 0, 0}, {-100, 100, 1}, kRed);
    CHECK(stage.Seen({{0, 0}}) == "r");
}

TEST_CASE("blend shapes change a mesh for one renderer, by their weights")
{
    DrawnStage stage;
    const Shared<const Mesh> quad = Mesh::Shape(MeshShape::Quad);
    // An own mesh with the quad's four vertices, since the shared one is const and cannot be given
    // shapes.
    const Shared<Mesh> mesh = MakeShared<Mesh>(quad->Vertices(), quad->Indices());
    // Two stages: at weight 50 the vertices are moved by 1, at 100 by 5, so the way between them
    // is not even.
    mesh->AddBlendShape({"right", {{50, std::vector(4, Vec3(1, 0, 0))}, {100, std::vector(4, Vec3(5, 0, 0))}}});
    mesh->AddBlendShape({"up", {{100, std::vector(4, Vec3(0, 2, 0))}}});
    // A stage needs a shift for each of the four vertices, and the weights of the stages have to
    // rise.
    CHECK_THROWS(mesh->AddBlendShape({"too few", {{100, std::vector(3, Vec3(0))}}}));
    CHECK_THROWS(mesh->AddBlendShape({"falling", {{100}, {50}}}));

    MeshRenderer& face = stage.Shape(&stage.m_root, MeshShape::None, {0, 0, 0}, Vec3(100), kRed);
    face.SetMesh(mesh);
    stage.Shape(&stage.m_root, MeshShape::None, {0, -200, 0}, Vec3(100), kGreen).SetMesh(mesh);
    // There are two shapes, so index 2 is out of range.
    CHECK_THROWS(face.SetBlendShapeWeight(2, 1));
    // A unit is 100 pixels. Weight 25 is halfway to the first stage, 0.5 units or 50 pixels.
    // Weight 75 is halfway from 1 to 5, so 3 units, and 50 of "up" is half of 2. Weights beyond
    // the ends are held there: 400 gives 5 units, -20 none.
    const struct {
        Vec2 m_weights, m_middle;
    } cases[] = {{{25, 0}, {50, 0}}, {{75, 50}, {300, 100}}, {{400, -20}, {500, 0}}, {{0, 0}, {0, 0}}};
    for (const auto& one : cases) {
        CAPTURE(one.m_weights.x);
        face.SetBlendShapeWeight(0, one.m_weights.x);
        face.SetBlendShapeWeight(1, one.m_weights.y);
        // The quad reaches 50 from its middle, so 47 is inside and 53 outside. The green one uses
        // the same mesh without weights and must stay where it is.
        CHECK(stage.Seen({one.m_middle - 47.0f, one.m_middle + 47.0f, one.m_middle + 53.0f, {0, -200}}) == "rr.g");
    }
}

TEST_CASE("without a window, pictures stay blank and in the right size")
{
    // A plain Stage opens no window, so the size has to be set by hand.
    Stage stage;
    Screen::SetSize(300, 200);
    const Shared<Texture> screen = Screen::Capture();
    CHECK(screen->Width() == 300);
    CHECK(screen->Pixels().size() == 300 * 200 * 4);
    // 20 by 10 pixels of four bytes, all zero.
    CHECK(Texture::Target(20, 10)->Pixels() == Bytes(800));
    CHECK_FALSE(ImageEffect::AreSupported());
}

TEST_CASE("mouse and keyboard reach the interface: a click, a drag, typing and its end")
{
    DeviceStage stage;
    SceneObject& panel = stage.Panel(1).Object();
    SceneObject& button = stage.Button("go", panel, {-200, 100}, 100, 50);
    Vec2 dragged{0};
    // Bound to the life of the stage's owner, like the other listeners here.
    UIEventListener::Get(button).m_onDrag.Add(stage.m_owner.GetLife()([&](SceneObject*, const Vec2& way) { dragged += way; }));
    stage.Mouse(SDL_MOUSEBUTTONDOWN, {-200, 100});
    stage.Mouse(SDL_MOUSEBUTTONUP, {-200, 100});
    CHECK(stage.Record() == "go ");
    // Pressed on the button, moved while held and released elsewhere: 50 to the right and 30 up,
    // with y already turned to point upwards.
    stage.Mouse(SDL_MOUSEBUTTONDOWN, {-200, 100});
    stage.Mouse(SDL_MOUSEMOTION, {-150, 130}, SDL_BUTTON_LMASK);
    stage.Mouse(SDL_MOUSEBUTTONUP, {-150, 130});
    CHECK(dragged == Vec2(50, 30));

    SceneObject& field = stage.Widget(panel, {200, 0}, 200, 50).Object();
    UILabel& label = stage.Widget<UILabel>(field, {0, 0}, 180, 40, 1);
    UIInput& input = field.Add<UIInput>();
    input.m_label = &label;
    label.SetFontSize(10);
    UIEventListener::Get(field);
    std::string submitted;
    input.m_onSubmit.Add(stage.m_owner.GetLife()([&](UIInput* from) { submitted = from->Value(); }));
    // Nothing is selected yet, so this text must not turn up in the field later.
    stage.Type("lost");
    stage.Mouse(SDL_MOUSEBUTTONDOWN, {200, 0});
    stage.Mouse(SDL_MOUSEBUTTONUP, {200, 0});
    REQUIRE(input.IsSelected());
    stage.Type("你好b");
    // Takes the b away again, one whole character, and leaves the two before it.
    stage.Key(SDLK_BACKSPACE);
    stage.Type("a");
    CHECK(input.Value() == "你好a");

    // A phrase that is too long for one event comes on the heap.
    SDL_Event phrase{};
    phrase.type = SDL_TEXTEDITING_EXT;
    // Whoever handles such an event frees its text with SDL_free, so each one sent needs a new
    // copy of its own.
    phrase.editExt.text = SDL_strdup("一二三四五六七八九十一二");
    stage.Send(phrase);
    // The phrase is shown behind the value while it is being composed, but is not part of the
    // value yet.
    CHECK(label.Text() == "你好a一二三四五六七八九十一二");
    phrase.editExt.text = SDL_strdup("");
    stage.Send(phrase);

    // Ctrl+C and Ctrl+V on a Russian keyboard, which types its letter all the same.
    stage.Key(0x441, SDL_SCANCODE_C, KMOD_LCTRL);
    stage.Type("с");
    // The shortcut goes by the place of the key and not by its letter; the letter that follows
    // must be swallowed, or it would stand in the value below.
    CHECK(Application::Clipboard() == "你好a");
    stage.Key(0x43C, SDL_SCANCODE_V, KMOD_LCTRL);
    stage.Type("м");
    CHECK(input.Value() == "你好a你好a");
    input.SetValue("你好");
    stage.Key(SDLK_LCTRL, SDL_SCANCODE_LCTRL, KMOD_LCTRL); // The input method takes the next key and ends its phrase with it.
    stage.Type("a");
    CHECK(input.Value() == "你好a");
    // Hands the value to the submit callback.
    stage.Key(SDLK_RETURN);
    stage.Frames(1);
    CHECK(submitted == "你好a");
}

TEST_CASE("a window that is resized gives the screen its size; the touch scale follows")
{
    DeviceStage stage;
    SceneObject& button = stage.Button("go", stage.Panel(1).Object(), {-200, 100}, 100, 50);
    (void)button;
    SDL_Window* window = SDL_GetWindowFromID(1);
    REQUIRE(window);
    SDL_SetWindowSize(window, 960, 540);
    stage.Frames(2);
    CHECK(Screen::Width() == 960);
    CHECK(Screen::Capture()->Height() == 540);
    SDL_Event event{};
    // The interface shrinks with the height, 540 / 720 = 0.75, so the button at (-200, 100) is now
    // at (-150, 75) from the middle of the window, (480, 270).
    event.button.x = 480 - 150;
    event.button.y = 270 - 75;
    event.button.button = SDL_BUTTON_LEFT;
    for (const u32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        event.type = type;
        stage.Send(event);
    }
    CHECK(stage.Record() == "go ");
}

TEST_CASE("only web pages and stores are opened outside")
{
    Game game;
    // Some have another scheme or none, one has a space in its address, and one has a single
    // slash. Each refusal writes one line to the log, seven in all.
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "xdg-open", "", "https://a b", "--help", "http:/x"})
        CHECK_FALSE(Application::OpenUrl(url));
    CHECK(game.LogCount("no web page") == 7);
}

TEST_CASE("a minimised window is silent, and heard again when it is back")
{
    DeviceStage stage;
    // The fields of a WAV format chunk: its length 16, plain samples in one channel, 8000 samples
    // and 8000 bytes a second, one byte for each sample of 8 bits. The sound thus lasts one
    // second.
    const u32 header[] = {16, 1 | 1 << 16, 8000, 8000, 1 | 8 << 16}, size = 8000;
    // Samples of 8 bits are silent at 128, so 0xc0, or 192, is a constant level of half the full
    // one, easy to tell from silence at any moment.
    const std::string tone = "RIFF....WAVEfmt " + std::string(reinterpret_cast<const char*>(header), sizeof header) + "data" +
                             std::string(reinterpret_cast<const char*>(&size), sizeof size) + std::string(size, '\xc0');
    AudioSource& source = SceneObject::Create("music").Add<AudioSource>();
    source.SetClip(SoundClip::Decode("tone", tone));
    // The clip is one second long but is listened to for three.
    source.SetLoops(true);
    source.Play();
    const std::string name = stage.Folder() + "/heard";
    {
        // Ends with this block, so that the recording is finished before the file is read.
        const SoundRecording recording(name);
        for (const int happens : {SDL_WINDOWEVENT_SHOWN, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
            SDL_Event event{};
            event.type = SDL_WINDOWEVENT;
            event.window.event = static_cast<u8>(happens);
            stage.Send(event);
            // With the two frames of Send this makes 30, one second for each event.
            stage.Frames(28);
        }
    }
    const Shared<const SoundClip> heard = SoundClip::Decode("heard", Files::Read(name + ".wav").value_or(""));
    const auto isHeardAt = [&](double seconds) {
        std::array<float, 2> sample{};
        const std::unique_ptr<SoundStream> samples = heard->Open();
        samples->Seek(static_cast<i64>(seconds * heard->SampleRate()));
        // Reads one moment of the sound; the array has room for two channels, and the first is
        // enough here.
        samples->Read(sample.data(), 1);
        return sample[0] > 0.1f;
    };
    // The middle of each second is tested: shown, minimised and restored.
    CHECK(isHeardAt(0.5));
    CHECK_FALSE(isHeardAt(1.5));
    CHECK(isHeardAt(2.5));
}
