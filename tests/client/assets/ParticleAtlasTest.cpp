/*
 * Checks that particle effects are moved onto shared sheets where their picture and shader have an
 * entry there. The fixture files the sheets and the list of entries, Initialize loads that list,
 * and Effect then builds one still particle from a template. The order matters: an effect made
 * before Initialize keeps its own picture. Tests compare materials, colours and frames, or look at
 * the drawn pixels.
 */
#include "tests/engine/assets/Content.h"
#include "tests/engine/draw/DrawnStage.h"

#include "client/assets/ParticleAtlasLoader.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Template.h"

namespace {

/// The picture "spark" is black by itself, and white on the first sheet, where it is tinted green.
struct AtlasStage : DrawnStage {
    AtlasStage()
    {
        Content content(Folder());
        const Bytes sheet = EncodePng(*Sheet()), spark = EncodePng(Texture(1, 1, Bytes{0, 0, 0, 255}));
        content.Add("sheet", AssetKind::Texture, "sheet.png", {sheet.begin(), sheet.end()});
        content.Add("spark", AssetKind::Texture, "spark.png", {spark.begin(), spark.end()});
        content.Add("sheets", AssetKind::Data, "sheets.material",
            R"({"shader": "Unlit/Transparent", "queue": 2600, "textures": {"_MainTex": "sheet.png"}, "values": {"_TintColor": [1, 0, 0, 1]}})");
        // The first atlas names a material that does not exist, and must not keep the second from
        // being used. The last entry repeats the picture and shader of the one before it without
        // tiles or colour; the tests expect the earlier entry to win.
        content.Add("particle_atlas", AssetKind::Template, "particle_atlas.json",
            R"({"components": [{"kind": "ParticleAtlases", "Atlases": [
            {"MaterialName": "missing", "Textures": [{"Name": "spark", "ShaderName": "Unlit/Transparent"}]},
            {"MaterialName": "sheets", "Textures": [
                {"Name": "spark", "ShaderName": "Unlit/Additive", "NumTilesX": 3, "NumTilesY": 3, "Index": 7, "Color": [0.5, 1, 1, 1], "Depth": 2800},
                {"Name": "spark", "ShaderName": "Unlit/Transparent", "NumTilesX": 2, "NumTilesY": 2, "Index": 3, "Color": [0, 1, 0, 1], "Depth": 3100},
                {"Name": "spark", "ShaderName": "Unlit/Transparent"}]}]}]})");
        content.Load();
    }
    void Initialize()
    {
        bool isDone = false;
        // The lambda is a temporary and is gone while the coroutine still runs, so it captures
        // nothing. The pointer is passed as a parameter, which is kept in the coroutine's own
        // frame.
        m_owner.GetLife().Run([](bool* done) -> Task<> {
            co_await ParticleAtlasLoader::Initialize();
            *done = true;
        }(&isDone));
        REQUIRE(Until([&] { return isDone; }));
    }
    ParticleSystem& Effect(const std::string& shader, const std::string& settings = R"("m_loops": true)")
    {
        // One burst of a single particle, with no speed and a very long life, gives a still square
        // of 100 by 100, so the points that are looked at 25 from the middle lie well inside it.
        const SceneObject& object = Instantiate(*Template::Parse(Format(R"({"components": [
            {"kind": "ParticleSystem", "m_rate": 0, "m_bursts": [{"m_count": 1}], "m_startLifetime": [1000, 1000], "m_startSpeed": [0, 0],
             "m_startSize": [100, 100], {0}},
            {"kind": "ParticleRenderer", "m_shader": "{1}", "m_textureName": "spark"}, {"kind": "ParticleAtlasLoader"}]})",
                                                    settings, shader)),
            &m_root);
        REQUIRE(Until([&] { return !object.Get<ParticleRenderer>()->IsLoading(); }));
        Frames(2);
        return *object.Get<ParticleSystem>();
    }
    static Shared<Material> MaterialOf(const ParticleSystem& system)
    {
        return system.Object().Get<ParticleRenderer>()->SharedMaterial();
    }
};

} // namespace

TEST_CASE("effects whose picture lies on a sheet share its material and show their frame of it")
{
    AtlasStage stage;
    stage.Initialize();
    // The gradient is red and the entry's colour green. Multiplied they would be black, so the
    // green that is seen means that the gradient gives way to the entry's colour.
    const ParticleSystem& green =
        stage.Effect("Unlit/Transparent", R"("m_startColor": {"m_mode": "Gradient", "m_gradient": [{"m_value": [1, 0, 0, 1]}]})");
    CHECK(stage.Seen({{-25, 25}, {25, -25}}) == "gg");
    const ParticleSystem& other =
        stage.Effect("Unlit/Additive", R"("m_startColor": {"m_mode": "TwoColors", "m_otherColor": [0.5, 0, 0, 1]})");
    CHECK(stage.MaterialOf(other) == stage.MaterialOf(green));
    // The material starts at 2600, the first effect's depth raises it to 3100, and the second's
    // 2800 is lower and changes nothing.
    CHECK(stage.MaterialOf(other)->Queue() == 3100); // raised by the first, not lowered by the second
    // Both colours are multiplied by the entry's red of 0.5: the unset one goes from 1 to 0.5, the
    // other from 0.5 to 0.25.
    CHECK((other.m_startColor.m_color.r == 0.5f && other.m_startColor.m_otherColor.r == 0.25f));
    // Tile 7 of 3 by 3 is column 1 in row 2, counted from the top. Its corner is at a third across
    // and at 0 from the bottom, and it ends at two thirds and one third.
    CHECK(other.FrameOf(other.Particles().at(0)) == Vec4(1, 0, 2, 1) / 3.0f);

    // A mode that is not known is logged, and the colour stays white instead of taking the entry's
    // 0.5.
    CHECK(stage.Effect("Unlit/Additive", R"("m_startColor": {"m_mode": 7})").m_startColor.m_color == kWhite);
    CHECK(stage.Logged("Unknown mode: 7"));
}

TEST_CASE("an effect stays as it is before the sheets are there, with another shader, and with a sheet of its own")
{
    AtlasStage stage;
    const ParticleSystem& early = stage.Effect("Unlit/Transparent");
    stage.Initialize();
    const ParticleSystem& own = stage.Effect("Unlit/Transparent", R"("m_sheet": {"m_isEnabled": true})");
    const ParticleSystem& solid = stage.Effect("Unlit");
    // All three still draw the single picture: the first came before the list was loaded, the
    // second has frames of its own, and the third has a shader without an entry.
    for (const ParticleSystem* effect : {&early, &own, &solid})
        CHECK(stage.MaterialOf(*effect)->GetTexture("_MainTex")->Name() == "spark");
}
