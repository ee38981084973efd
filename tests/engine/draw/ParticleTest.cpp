/*
 * Builds particle systems from template text, advances the time by known steps and compares
 * counts, places and drawn pixels with values worked out by hand. Game alone is enough for the
 * counts and the motion; what has to be seen runs on a DrawnStage. The default frame is a
 * thirtieth of a second, on which the frame counts below rest.
 */
#include "tests/engine/assets/Content.h"
#include "tests/engine/draw/DrawnStage.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"

namespace {

// The settings are pasted in behind the kind, so they must be at least one JSON member, without
// outer braces or a comma at the end.
ParticleSystem& Particles(const std::string& settings, SceneObject* parent = nullptr)
{
    const Shared<const Template> effect = Template::Parse(R"({"components": [{"kind": "ParticleSystem", )" + settings + "}]}");
    return *Instantiate(*effect, parent).Get<ParticleSystem>();
}

} // namespace

TEST_CASE("particles come by rate and in bursts, whatever the frames' length")
{
    // At 10 a second, 2.25 seconds give 22 whole particles; with a life of 0.5 only the last 5 are
    // left, and without a loop nothing comes after 1.05 seconds, which leaves 10. The bursts
    // repeat each second: 3 at 0, 1 and 2, and 100 at 0.5 and 1.5, together 209. The huge rate
    // ends at the limit of 40, even with a duration of 0.
    const struct {
        const char* m_settings;
        std::size_t m_count; // after 2.25 seconds
    } cases[] = {
        {R"("m_rate": 10, "m_startLifetime": [9, 9])", 22},
        {R"("m_rate": 10, "m_startLifetime": [0.5, 0.5])", 5},
        {R"("m_rate": 10, "m_startLifetime": [9, 9], "m_loops": false, "m_duration": 1.05)", 10},
        {R"("m_rate": 0, "m_startLifetime": [9, 9], "m_bursts": [{"m_count": 3}, {"m_time": 0.5, "m_count": 100}])", 209},
        {R"("m_rate": 1e30, "m_startLifetime": [9, 9], "m_maxParticles": 40, "m_duration": 0)", 40},
        {R"("m_startLifetime": [0, 0], "m_bursts": [{"m_count": 2000000000}])", 0},
        {R"("m_playsOnEnable": false)", 0},
    };
    // Nine frames of 0.25 seconds and 72 of 0.03125 add up to the same 2.25 seconds, so both must
    // give the same count.
    for (const auto& one : cases)
        for (const int frames : {9, 72}) {
            CAPTURE(std::string(one.m_settings));
            Game game;
            const ParticleSystem& system = Particles(one.m_settings);
            for (int i = 0; i < frames; ++i)
                game.Frame(2.25 / frames);
            CHECK(system.Particles().size() == one.m_count);
        }
}

TEST_CASE("stopped particles live to their end; an effect that is switched off and on begins anew")
{
    Game game;
    ParticleSystem& system = Particles(R"("m_rate": 0, "m_duration": 0.5, "m_bursts": [{"m_count": 2}])");
    game.Frames(20);
    system.Play(); // it does so already
    game.Frames(1);
    // After 21 frames, 0.7 seconds, the bursts at 0 and 0.5 have come. Had the second Play begun
    // anew, there would be another count.
    CHECK(system.Particles().size() == 4);
    system.Stop();
    game.Frames(15);
    // At 1.2 seconds the first pair is gone and the second still lives; a stopped system counts as
    // playing as long as it has particles.
    CHECK((system.Particles().size() == 2 && system.IsPlaying()));
    game.Frames(15);
    CHECK_FALSE(system.IsPlaying());
    system.Play();
    game.Frames(20);
    system.Object().SetActive(false);
    system.Object().SetActive(true);
    game.Frames(1);
    // Just the burst of the new start: the particles from before the switch are gone.
    CHECK(system.Particles().size() == 2);
    system.Clear();
    CHECK((system.Particles().empty() && system.IsPlaying()));
}

TEST_CASE("particles fly out of their shape, fall and slow down")
{
    Game game;
    const std::string many = R"("m_rate": 0, "m_bursts": [{"m_count": 50}], "m_duration": 9, "m_startLifetime": [9, 9], )";
    const ParticleSystem& circle = Particles(many + R"("m_shape": "Circle", "m_radius": 1, "m_startSpeed": [2, 2])");
    const ParticleSystem& cone = Particles(many + R"("m_shape": "Cone", "m_coneAngle": 30, "m_drag": 2)");
    const ParticleSystem& falling = Particles(many + R"("m_startSpeed": [0, 0], "m_gravity": [0, -10, 0])");
    game.Frames(30);
    for (std::size_t i = 0; i < 50; ++i) {
        const Vec3 flat = circle.Particles().at(i).m_position, slowed = cone.Particles().at(i).m_position;
        // They start on the edge, 1 from the centre, and fly 2 units in the second, so all are at
        // 3.
        CHECK((flat.z == 0 && glm::length(flat) == doctest::Approx(3)));
        // The cosine of 30 degrees is about 0.866, so no direction leans further from the axis
        // than the cone allows.
        CHECK(glm::normalize(slowed).y > 0.865f);
        // The distance covered in one second from speed 1 under a drag of 2, about 0.432.
        CHECK(glm::length(slowed) == doctest::Approx((1 - std::exp(-2.0)) / 2).epsilon(0.01));
        // Half of 10 times one second squared.
        CHECK(falling.Particles().at(i).m_position.y == doctest::Approx(-5));
    }
}

TEST_CASE("a particle is drawn with the size, the colour and the frame of its age, facing the camera")
{
    DrawnStage stage;
    const std::string one =
        R"("m_rate": 0, "m_loops": false, "m_bursts": [{"m_count": 1}], "m_startSpeed": [0, 0], "m_startSize": [100, 100], )";
    ParticleSystem& fading = Particles(one + R"("m_sizeOverLife": [{"m_value": 0.4}, {"m_time": 1, "m_value": 2.4}],
        "m_colorOverLife": [{"m_time": 0.2, "m_value": [1, 0, 0, 1]}, {"m_time": 0.5, "m_value": [0, 0, 1, 1]}])",
        &stage.m_root);
    // Turned edge-on; the particle is seen all the same because it faces the camera.
    fading.Object().SetLocalAngles({0, 90, 0});
    ParticleSystem& stepping =
        Particles(one + R"("m_sheet": {"m_isEnabled": true, "m_tilesX": 2, "m_tilesY": 2})", &stage.m_root);
    stepping.Object().SetLocalPosition({300, 0, 0});
    stepping.Object().Get<ParticleRenderer>()->SharedMaterial()->SetTexture("_MainTex", stage.Sheet());
    stage.Frame(0.1);
    // The ages are 0.1, 0.35, 0.6, 0.85 and 1.1 of a life of 1. The size goes from 60 through 110
    // and 160 to 210 pixels, so one more place is covered each time. The colour is a mix of red
    // and blue at 0.35, hence the question marks. The sheet shows a new frame each quarter of the
    // life, and at 1.1 both are gone.
    for (const char* seen : {"r...r", "??..g", "bbb.b", "bbbbw", "....."}) {
        CHECK(stage.Seen({{0, 0}, {50, 0}, {0, 75}, {-100, -100}, {300, 0}}) == seen);
        stage.Frame(0.25);
    }
    CHECK_FALSE(Renderer::Current()->DrawFrame()); // with the last particle the screen comes to rest
}

TEST_CASE("a renderer shows nothing until the picture that its template names has come")
{
    DrawnStage stage;
    Content content(stage.Folder());
    const Bytes png = EncodePng(*stage.Sheet());
    content.Add("sheet", AssetKind::Texture, "sheet.png", {png.begin(), png.end()});
    content.Load();
    const SceneObject& object = Instantiate(*Template::Parse(R"({"scale": [200, 200, 1], "components":
        [{"kind": "MeshRenderer", "m_shape": "Quad", "m_shader": "Unlit", "m_textureName": "sheet"}]})"),
        &stage.m_root);
    // The picture is not there yet right after the object is made, so the place stays black; the
    // frames that Until runs let it arrive.
    CHECK(stage.Seen({{-50, 50}}) == ".");
    REQUIRE(stage.Until([&] { return !object.Get<MeshRenderer>()->IsLoading(); }));
    // The quad is 200 wide, so this place lies in the top left frame of the sheet, which is red.
    CHECK(stage.Seen({{-50, 50}}) == "r");
}
