/*
 * Draws a small world with a reflecting floor, reads back the colours at chosen places and
 * compares them with what a mirror ought to show. The tests name points in the world, and the
 * viewing camera turns them into places on the screen, so the expected letters follow from plain
 * geometry. Reflections come about while a picture is drawn, so after a change to the scene
 * another picture is taken before the result is checked.
 */
#include "tests/engine/draw/DrawnStage.h"

#include "client/ui/widgets/effects/MirrorReflection.h"
#include "engine/scene/Scene.h"

namespace {

/// A black floor at the height 1 that reflects everything. A red box floats above it, a green one lies below.
struct MirrorStage : DrawnStage {
    MeshRenderer& m_floor = Shape(nullptr, MeshShape::Plane, {0, 1, 0}, {30, 1, 20}, kBlack, "Mirror");
    // Has to stay below m_floor, because members are initialised in the order of their
    // declaration.
    MirrorReflection& m_mirror = m_floor.Object().Add<MirrorReflection>();
    SceneObject& m_box = Shape(nullptr, MeshShape::Box, {-2, 3, 2}, Vec3(1), kRed).Object();
    Camera& m_eye = Eye({0, 4, -10});

    MirrorStage()
    {
        Single<UISystem>().InterfaceCamera()->m_layers = 0;
        m_floor.SharedMaterial()->SetFloat("_Reflectivity", 1);
        Shape(nullptr, MeshShape::Box, {2, -1, 2}, Vec3(1), kGreen);
    }
    static Camera& Eye(const Vec3& place)
    {
        Camera& camera = SceneObject::Create("eye").Add<Camera>();
        camera.Object().SetPosition(place);
        camera.Object().SetLocalAngles({10, 0, 0});
        camera.m_background = kBlue;
        return camera;
    }
    // Moves the origin to the middle of the screen, from where Seen and At count.
    Vec2 On(const Vec3& point) const { return Vec2(m_eye.WorldToScreen(point)) - Screen::Size() / 2.0f; }
    // The floor is at 1 and the box at 3, so its image is at 2 * 1 - 3 = -1.
    std::string BoxInMirror() const { return Seen({On({-2, -1, 2})}); }
    Shared<const Texture> Reflection() const { return m_floor.SharedMaterial()->GetTexture("_ReflectionTex"); }
    static auto ReflectionCameras()
    {
        return std::ranges::count_if(
            Single<Scene>().Roots(), [](SceneObject* root) { return root->Name().starts_with("Mirror Refl Camera id"); });
    }
};

} // namespace

TEST_CASE("a mirror shows what lies before it, turned round, and nothing that lies behind it")
{
    MirrorStage stage;
    // The floor hides the green box and shows the blue background in its place.
    CHECK(stage.Seen({stage.On({-2, 3, 2}), stage.On({-2, -1, 2}), stage.On({2, -1, 2})}) == "rrb");
    stage.m_eye.Object().SetPosition({0, 8, -10}); // from here the green one would be seen on the floor
    // The green box at -1 would be mirrored to 2 * 1 + 1 = 3, close to the point asked for. Blue
    // there means that what is under the floor was cut off.
    CHECK(stage.Seen({stage.On({-2, -1, 2}), stage.On({2, 3.14f, 2})}) == "rb");

    // Mirroring reverses the winding of triangles. If the culled side were not swapped as well,
    // the two answers below would change places.
    stage.m_box.Get<MeshRenderer>()->SetMesh(Mesh::Shape(MeshShape::Quad)); // it has a front only
    CHECK(stage.BoxInMirror() == "r");
    stage.m_box.SetLocalAngles({0, 180, 0});
    CHECK(stage.BoxInMirror() == "b");
}

TEST_CASE("a mirror leaves out water and the layers that it is told to, and may fade with the distance")
{
    MirrorStage stage;
    stage.m_mirror.m_ReflectLayers = ~(1u << 9);
    // Layer 4 is the water, left out although the mask contains it; 9 is left out by the mask, and
    // 10 passes.
    for (const auto& [layer, seen] : {std::pair(4, "b"), std::pair(9, "b"), std::pair(10, "r")}) {
        stage.m_box.SetLayer(layer);
        CHECK(stage.BoxInMirror() == seen);
    }
    stage.m_floor.SharedMaterial()->SetFloat("_DepthFade", 1);
    CHECK(stage.Seen({stage.On({2, -1, 2})}) == ".");
    const Shared<Texture> screen = Screen::Capture();
    // These points mirror to the heights 2.5 and 3.2, so the second lies farther from the floor
    // and must be fainter, yet still visible.
    const float near = stage.At(*screen, stage.On({-2, -0.5f, 1.5f})).r, far = stage.At(*screen, stage.On({-2, -1.2f, 1.5f})).r;
    CHECK(near > far);
    CHECK(far > 0.1f);
}

TEST_CASE("each camera sees its own reflection; a mirror keeps only what it needs")
{
    MirrorStage stage;
    stage.m_floor.SetEnabled(false);
    Screen::Capture();
    CHECK((stage.ReflectionCameras() == 0 && !stage.Reflection()));
    stage.m_floor.SetEnabled(true);

    Camera& second = stage.Eye({1, 4, -9});
    second.SetTarget(Texture::Target(200, 200));
    CHECK(stage.BoxInMirror() == "r");
    CHECK(IsNear(stage.At(*second.Target(), Vec2(second.WorldToScreen({-2, -1, 2})) - 100.0f), kRed));
    CHECK(stage.ReflectionCameras() == 2);
    CHECK(stage.Reflection()->Width() == 256);

    Destroy(&second.Object());
    stage.m_mirror.m_TextureSize = 512;
    CHECK(stage.BoxInMirror() == "r");
    CHECK(stage.ReflectionCameras() == 1);
    CHECK(stage.Reflection()->Width() == 512);

    // A weak pointer, so that the test itself does not keep the texture alive.
    const std::weak_ptr<const Texture> texture = stage.Reflection();
    stage.m_mirror.SetEnabled(false);
    stage.Frames(1);
    CHECK(stage.BoxInMirror() == ".");
    CHECK((stage.ReflectionCameras() == 0 && texture.expired()));
    stage.m_mirror.SetEnabled(true);
    CHECK(stage.BoxInMirror() == "r");
}

TEST_CASE("a mirror that is seen in a mirror reflects nothing there")
{
    MirrorStage stage;
    MeshRenderer& wall = stage.Shape(nullptr, MeshShape::Plane, {3, 3, 5}, Vec3(3), kWhite, "Mirror");
    wall.Object().SetLocalAngles({-90, 0, 0});
    wall.SharedMaterial()->SetFloat("_Reflectivity", 1);
    wall.Object().Add<MirrorReflection>();
    // The floor's image of the wall shows the wall's own white. A picture left from the first
    // frame must not turn up there in the second.
    for (int frame = 0; frame < 2; ++frame) // in the second one both have a picture
        CHECK(stage.Seen({stage.On({3, 4, 5}), stage.On({3, -1, 5})}) == "bw");
    CHECK(stage.ReflectionCameras() == 2);
}
