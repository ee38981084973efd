/*
 * Renders small scenes under one shader or camera setting at a time and compares chosen screen
 * points with a string of colour letters, where r is red and a dot is dark. Most cases share a
 * stage whose camera starts orthographic, and those that need depth switch it to perspective
 * first. Points count in pixels from the middle of the screen, y upwards. The last two cases test
 * a widget and a bare Blit without that camera.
 */
#include "tests/engine/draw/DrawnStage.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ImageEffect.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/draw/Skybox.h"

namespace {

/// A camera in the origin that looks along z. While it is orthographic, a unit is 100 pixels.
struct ShaderStage : DrawnStage {
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();

    ShaderStage()
    {
        m_camera.m_isOrthographic = true;
        // This is half the view's height in units: kHeight pixels are kHeight / 100 units, and
        // half of that is kHeight / 200.
        m_camera.m_size = kHeight / 200.0f;
        m_camera.m_order = 100;
    }

    /// A square of cloth, 400 pixels wide, that faces the light.
    MeshRenderer& Cloth(const char* shader, const Color& color)
    {
        MeshRenderer& cloth = Shape(nullptr, MeshShape::Quad, {0, 0, 5}, Vec3(4), color, shader);
        std::vector<MeshVertex> vertices = cloth.GetMesh()->Vertices();
        for (MeshVertex& vertex : vertices)
            vertex.m_color = Packed({1, 1, 0, 1});
        cloth.SetMesh(MakeShared<const Mesh>(vertices, cloth.GetMesh()->Indices()));
        return cloth;
    }

    // One point in each quarter, well inside the cloth, in the order top left, top right, bottom
    // left, bottom right.
    static std::string Quarters() { return Seen({{-100, 100}, {100, 100}, {-100, -100}, {100, -100}}); }
};

} // namespace

TEST_CASE("a character's colour is dyed by its mask, and overlaid by its renderer's value")
{
    ShaderStage stage;
    MeshRenderer& cloth = stage.Cloth("Character", kRed);
    Material& material = *cloth.SharedMaterial();
    CHECK(stage.Quarters() == "rrrr");
    // The first component turns the hue in degrees, so red becomes green. Without a mask this
    // value dyes the whole cloth.
    material.SetVector("_DyeValue1", {120, 1, 1, 0});
    CHECK(stage.Quarters() == "gggg");
    material.SetTexture("_DyeMask", stage.Sheet());
    material.SetVector("_DyeValue2", {-120, 1, 1, 0});
    material.SetVector("_DyeValue3", {0, 0, 1, 0});
    // Through the mask the first value dyes the top left, the second turns red to blue in the top
    // right, and the third, without saturation, leaves the bottom white.
    CHECK(stage.Quarters() == "gbww");
    // The results fit twice the product of both colours: white gives green, blue has no green part
    // and goes dark. The material's own grey of 0.5 is therefore neutral.
    cloth.SetOverride("_OverlyingColor", {0, 0.5f, 0, 1});
    CHECK(stage.Quarters() == "g.gg");
    CHECK(material.GetVector("_OverlyingColor") == Vec4(0.5f, 0.5f, 0.5f, 1));
}

TEST_CASE("decals lie in their rectangles, the higher layer on top")
{
    ShaderStage stage;
    Material& material = *stage.Cloth("Character/Tattoo", kRed).SharedMaterial();
    CHECK(stage.Quarters() == "rrrr");
    material.SetTexture("_TattooTex1", MakeShared<const Texture>(1, 1, Bytes{0, 255, 0, 255}));
    // Left, bottom, width and height as parts of the cloth: the upper half here, the right half
    // for layer 4. They overlap in the top right, where blue must win.
    material.SetVector("_TattooPos1", {0, 0.5f, 1, 0.5f});
    material.SetTexture("_TattooTex4", MakeShared<const Texture>(1, 1, Bytes{0, 0, 255, 255}));
    material.SetVector("_TattooPos4", {0.5f, 0, 0.5f, 1});
    CHECK(stage.Quarters() == "gbrb");
}

TEST_CASE("a chosen thing has an outline, and what a layer's cull distance leaves out is not drawn")
{
    ShaderStage stage;
    MeshRenderer& ball =
        stage.Shape(nullptr, MeshShape::Sphere, {0, 0, 20}, Vec3(2), kRed, "NewEffect/Lightmap/Unlit-SimpleOutLine");
    ball.SharedMaterial()->SetColor("_OutlineColor", kGreen);
    // At scale 2 the ball's radius is one unit, 100 pixels, so 101 is already outline and 110 lies
    // beyond it.
    CHECK(stage.Seen({{90, 0}, {101, 0}, {110, 0}}) == "rg.");
    stage.m_camera.m_cullDistances[1] = 10;
    CHECK(stage.Seen({{0, 0}}) == "r");
    ball.Object().SetLayer(1);
    CHECK(stage.Seen({{0, 0}}) == ".");
}

TEST_CASE("a solid thing dissolves on its way to the lens")
{
    ShaderStage stage;
    stage.m_camera.m_isOrthographic = false;
    SceneObject& thing = stage.Shape(nullptr, MeshShape::Quad, {0, 0, 1}, Vec3(1), kRed).Object();
    // The four points are neighbouring pixels, so their count tells how many the shader has
    // dropped at that distance.
    for (const auto& [distance, shown] : {std::pair{1.0f, 4}, {0.525f, 2}, {0.34f, 0}}) {
        thing.SetLocalPosition({0, 0, distance});
        CHECK(std::ranges::count(stage.Seen({{0, 0}, {1, 0}, {0, 1}, {1, 1}}), 'r') == shown);
    }
    stage.m_camera.m_isOrthographic = true;
    // The thing still stands at 0.34, where the perspective view showed nothing of it.
    CHECK(stage.Seen({{0, 0}}) == "r");
}

TEST_CASE("a camera shows a stage's sky by the direction of each pixel")
{
    ShaderStage stage;
    stage.m_camera.m_isOrthographic = false;
    stage.m_camera.m_clear = ClearMode::Skybox;
    stage.m_camera.m_background = kWhite;
    CHECK(stage.Seen({{0, 0}}) == "w");
    Skybox::Show(stage.m_camera, Instantiate(*Template::Parse(R"({"name": "SkyBox", "components": [
        {"kind": "Skybox", "m_skyColor": [0, 0, 1, 1], "m_horizonColor": [1, 0, 0, 1], "m_groundColor": [0, 1, 0, 1]}]})")));
    CHECK(stage.Seen({{0, 0}, {0, -300}}) == "rg");
    stage.m_camera.Object().SetLocalAngles({-89, 0, 0});
    CHECK(stage.Seen({{0, 0}}) == "b");
}

TEST_CASE("the sky lies behind solid shapes and shows through blended ones")
{
    ShaderStage stage;
    stage.m_camera.m_isOrthographic = false;
    Skybox::Show(stage.m_camera, Instantiate(*Template::Parse(R"({"name": "SkyBox", "components": [
        {"kind": "Skybox", "m_skyColor": [0, 0, 1, 1], "m_horizonColor": [0, 0, 1, 1], "m_groundColor": [0, 0, 1, 1]}]})")));
    stage.Shape(nullptr, MeshShape::Quad, {-400, 0, 900}, Vec3(200), kRed);
    CHECK(stage.Seen({{-280, 0}, {0, 0}}) == "rb");
    // Yellow added to the blue sky gives white, which needs the sky to be there first.
    stage.Shape(nullptr, MeshShape::Quad, {0, 0, 5}, Vec3(1), {1, 1, 0, 1}, "Unlit/Additive");
    CHECK(stage.Seen({{-280, 0}, {0, 0}, {280, 0}}) == "rwb");
}

TEST_CASE("the lowest quality level enlarges a crowded scene and keeps the interface sharp")
{
    ShaderStage stage;
    stage.m_camera.m_isOrthographic = false;
    stage.m_camera.m_order = -1;
    // It fills the bottom left quarter, on a layer that the interface's camera does not draw.
    stage.Shape(nullptr, MeshShape::Quad, {-5, -5, 5}, Vec3(10), kRed).Object().SetLayer(1);
    stage.Plain(stage.Panel(0).Object(), {101, 100}, 2, 2, 0, kGreen);
    stage.Frames(1);
    SceneObject& figures = SceneObject::Create("crowd");
    figures.SetLayer(1);
    // These are 30,000 triangles, but all their indices name the single vertex, so they add load
    // without covering a pixel.
    figures.Add<SkinnedMeshRenderer>().SetMesh(MakeShared<const Mesh>(std::vector<MeshVertex>(1), std::vector<u32>(90'000)));
    for (const auto& [level, isCrowded, edge] : {std::tuple(1, true, "rr.."), {0, true, "r??."}, {0, false, "rr.."}}) {
        CAPTURE(level);
        CAPTURE(isCrowded);
        figures.SetActive(isCrowded);
        Screen::SetQuality(level);
        CHECK(stage.Seen({{-635, -355}, {-5, -5}, {-5, 5}}) == "rr.");
        // The quad spans -10 to 0 units, so its right edge falls between pixels -1 and 0.
        // Enlarging blends those two into neither colour.
        CHECK(stage.Seen({{-3, -50}, {-1, -50}, {0, -50}, {2, -50}}) == edge);
        CHECK(stage.Seen({{99, 100}, {100, 100}, {101, 100}, {102, 100}}) == ".gg.");
    }
}

TEST_CASE("the quality level decides where edges are multisampled")
{
    ShaderStage stage;
    stage.m_camera.m_isOrthographic = false;
    stage.m_camera.m_order = -1;
    stage.Shape(nullptr, MeshShape::Sphere, {0, 0, 5}, Vec3(4), kWhite).Object().SetLayer(1);
    const auto isSmooth = [](const Texture& picture) {
        return std::ranges::any_of(picture.Pixels(), [](u8 part) { return part > 30 && part < 220; });
    };
    const Shared<Texture> target = Texture::Target(64, 64);
    target->SetSamples(2);
    for (int level = 0; level <= 3; ++level) {
        CAPTURE(level);
        Screen::SetQuality(level);
        stage.m_camera.SetTarget(target);
        stage.m_camera.Render();
        // Level 0 smooths neither picture, level 1 only the target, levels 2 and 3 the screen too.
        CHECK(isSmooth(*target) == (level > 0));
        stage.m_camera.SetTarget(nullptr);
        CHECK(isSmooth(*Screen::Capture()) == (level >= 2));
    }
}

TEST_CASE("a texture widget draws through its shader until that is cleared")
{
    DrawnStage stage;
    UITexture& dim = stage.Plain(stage.Panel(0).Object(), {0, 0}, 600, 600, 0, kRed);
    CHECK_FALSE(dim.SetShader("Gold"));
    REQUIRE(dim.SetShader("Unlit/Highlight Area"));
    // The area runs from 0.5 to 1 both ways: the upper right quarter stays open.
    dim.GetMaterial()->SetVector("_HightLightArea", {0.5f, 1, 0.5f, 1});
    stage.Frames(1);
    CHECK(stage.Seen({{-100, 100}, {100, 100}, {100, -100}}) == "r.r");
    dim.SetShader("Unlit/Walk light 1");
    stage.Frames(1);
    CHECK(stage.At(*Screen::Capture(), {100, 100}).r == 1);
    dim.SetShader("");
    stage.Frames(1);
    CHECK((!dim.GetMaterial() && stage.Seen({{100, 100}}) == "r"));
}

TEST_CASE("the background effect fills what a camera left clear")
{
    DrawnStage stage;
    Material effect("Quovella/UI/Post Effect/Camera Background");
    effect.SetTexture("_BackgroundTex", MakeShared<const Texture>(1, 1, Bytes{0, 0, 255, 255}));
    const Shared<Texture> target = Texture::Target(2, 1);
    // Opaque red is kept, while the pixel with alpha 0 takes the background's blue.
    Blit(MakeShared<const Texture>(2, 1, Bytes{255, 0, 0, 255, 0, 0, 0, 0}), target, &effect);
    CHECK(target->Pixels() == Bytes{255, 0, 0, 255, 0, 0, 255, 255});
}
