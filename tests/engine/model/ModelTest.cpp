#include <filesystem>

#include "tests/engine/assets/Content.h"
#include "tests/engine/draw/DrawnStage.h"
#include "tests/engine/model/TestGlb.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/io/Files.h"
#include "engine/model/Model.h"
#include "engine/motion/Animation.h"
#include "engine/scene/BoxCollider.h"

namespace {

Shared<const Template> ModelOf(const TestGlb& file) { return DecodeModel({"squares", file.Bytes()}); }

/// It looks at the front of a model, as a glTF viewer does. A unit is 100 pixels.
struct ModelStage : DrawnStage {
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();

    ModelStage()
    {
        m_camera.m_isOrthographic = true;
        m_camera.m_size = kHeight / 200.0f;
        m_camera.m_order = 100;
        m_camera.Object().SetPosition({0, 0, 10});
        m_camera.Object().SetLocalAngles({0, 180, 0});
    }

    Shared<const Template> LoadModel(std::string_view address)
    {
        const auto load = Assets::Begin<Template>(address);
        REQUIRE(Until([&] { return load->IsDone(); }));
        return load->Asset();
    }
};

const std::string kThirdPartyModels = "/usr/share/assimp/models/glTF2/";

/// Loads a third-party model through a catalog of its folder.
Shared<const Template> LoadThirdParty(ModelStage& stage, const std::string& file)
{
    const std::filesystem::path path = kThirdPartyModels + file;
    Content content(stage.Folder() + "/" + file);
    for (const auto& beside : std::filesystem::directory_iterator(path.parent_path()))
        if (beside.is_regular_file())
            content.Add(beside.path() == path ? "model" : "other", AssetKind::Data, beside.path().filename(),
                Files::Read(beside.path()).value());
    content.Load();
    return stage.LoadModel("model");
}

bool HasThirdPartyModels()
{
    const bool isInstalled = std::filesystem::exists(kThirdPartyModels);
    if (!isInstalled)
        MESSAGE("The package assimp-testmodels is not installed, so its models were not tried.");
    return isInstalled;
}

} // namespace

TEST_CASE("a model keeps its names, components, materials and clips, also in a copy")
{
    Game game;
    const Shared<const Template> model = ModelOf(TestGlb::TwoSquares());
    CHECK(model->PathsOf("SkinnedMeshRenderer") == std::vector<std::vector<std::string>>{{"squares", "skin"}});

    SceneObject& first = Instantiate(*model);
    SceneObject& copy = Instantiate(first);
    for (SceneObject* root : {&first, &copy}) {
        SceneObject& object = root->ChildAt(0);
        CHECK((object.Name() == "skin" && object.Tag() == "cloth" && object.Layer() == 3 && object.Get<BoxCollider>()));
        CHECK(root->Child("bones/left")->LocalPosition() == Vec3(1, 0, 0));
        REQUIRE(root->AllBelow<SkinnedMeshRenderer>().size() == 1);
        SkinnedMeshRenderer& skin = *object.Get<SkinnedMeshRenderer>();
        CHECK(skin.m_sortingOrder == 4);
        CHECK(skin.Bones().at(1) == root->Child("bones/right"));
        CHECK(skin.GetMesh()->BlendShapes().at(0).m_name == "Lift");
        CHECK(skin.SharedMaterial(1)->Name() == "green");

        Animation& clips = *root->Get<Animation>();
        REQUIRE(clips.Play("turn"));
        CHECK((clips.State()->GetWrapMode() == WrapMode::Loop && clips.State()->Clip()->Events().size() == 1));
        clips.State()->m_time = 1.0f / 3;
        clips.Sample();
        CHECK(root->Child("bones/right")->LocalAngles().z == doctest::Approx(330));
    }
    MeshRenderer &one = *first.GetBelow<MeshRenderer>(), &other = *copy.GetBelow<MeshRenderer>();
    CHECK(one.SharedMaterial() != other.SharedMaterial());
    CHECK(one.OwnMaterial()->Name() == "red (Instance)");
    CHECK(one.SharedMaterial() == one.OwnMaterial());
}

TEST_CASE("a template takes in the models that it names, and a node can be a model's root")
{
    ModelStage stage;
    TestGlb file = TestGlb::TwoSquares();
    file.m_tree["nodes"][0]["extras"]["root"] = true;
    Content content(stage.Folder());
    content.Add("squares", AssetKind::Template, "props/squares.glb", file.Bytes());
    content.Add("hall", AssetKind::Template, "stage/hall.json",
        R"({"name": "hall", "children": [{"name": "prop", "model": "/props/squares.glb", "position": [0, 2, 0], "children": [{"name": "own"}]}]})");
    content.Add("ring", AssetKind::Template, "ring.json", R"({"name": "ring", "model": "ring.json"})");
    content.Load();

    SceneObject& prop = *Instantiate(*stage.LoadModel("hall")).Child("prop");
    CHECK((prop.Get<SkinnedMeshRenderer>() && prop.ChildAt(0).Name() == "bones" && prop.ChildAt(1).Name() == "own"));
    CHECK(stage.Seen({{-100, 200}, {100, 200}}) == "rg");
    CHECK_FALSE(stage.LoadModel("ring"));
}

TEST_CASE("a skin follows its bones alone, and survives losing them")
{
    ModelStage stage;
    SceneObject& model = Instantiate(*ModelOf(TestGlb::TwoSquares()));
    SkinnedMeshRenderer& skin = *model.GetBelow<SkinnedMeshRenderer>();
    skin.Object().SetLocalAngles({270, 0, 0});
    skin.Object().SetPosition({500, 0, 0});
    CHECK(stage.Seen({{-100, 0}, {0, 0}, {100, 0}}) == "r.g");

    SceneObject& wearer = SceneObject::Create("wearer");
    wearer.SetPosition({3, 0, 0});
    wearer.SetLocalScale({1, 2, 1});
    skin.SetBones({&wearer, model.Child("bones/right")});
    skin.SetBlendShapeWeight(0, 100); // The bone's scale doubles the lift.
    CHECK(stage.Seen({{-100, 0}, {-300, 50}, {-300, 110}, {-300, 290}, {100, 0}}) == "..rrg");

    skin.SetBlendShapeWeight(0, 0);
    skin.SetBones({&wearer});
    CHECK(stage.Seen({{-300, 0}, {-100, 0}, {100, 0}}) == "rg.");
    skin.SetRootBone(&model);
    Destroy(&wearer);
    CHECK(stage.Seen({{-300, 0}, {-100, 0}, {100, 0}}) == ".rg");
}

TEST_CASE("a faulty model is refused with its reason")
{
    Game game;
    constexpr const char* kFaults[][3] = {
        {"/nodes/2/children", "[1]", "own ancestor"},
        {"/nodes/0/mesh", "7", "names mesh 7"},
        {"/scenes/0/nodes", "[0]", "not in its scene"},
        {"/skins/0/joints", "[2]", "hangs on joint 1"},
        {"/accessors/1/count", "5", "beyond the end"},
        {"/accessors/1/count", "2000000000", "more data"},
        {"/accessors/2/count", "3", "TEXCOORD_0"},
        {"/bufferViews/0/byteOffset", "100000", "outside its buffer"},
        {"/accessors/6/sparse",
            R"({"count": 1, "indices": {"bufferView": 0, "componentType": 5125}, "values": {"bufferView": 1}})", "does not have"},
        {"/animations/0/samplers/0/output", "4", "do not fit"},
        {"/images", R"([{"uri": "../secret.png"}])", "outside its folder"},
        {"/materials/1/extras/shader", R"("Gold")", "does not exist"},
    };
    for (const auto& [place, value, reason] : kFaults) {
        TestGlb file = TestGlb::TwoSquares();
        file.m_tree[Json::json_pointer(place)] = Json::parse(value);
        CHECK_THROWS_WITH(ModelOf(file), doctest::Contains(reason));
    }
    const std::string whole = TestGlb::TwoSquares().Bytes();
    for (const std::size_t size : {std::size_t{4}, std::size_t{30}, whole.size() - 1})
        CHECK_THROWS_WITH(DecodeModel({"cut", whole.substr(0, size)}), doctest::Contains("cut off"));
}

TEST_CASE("third-party models load and draw")
{
    if (!HasThirdPartyModels())
        return;
    ModelStage stage;
    Bytes first;
    for (const char* file : {"BoxTextured-glTF/BoxTextured.gltf", "BoxTextured-glTF-Binary/BoxTextured.glb",
             "BoxTextured-glTF-Embedded/BoxTextured.gltf"}) {
        CAPTURE(file);
        SceneObject& box = Instantiate(*LoadThirdParty(stage, file));
        CHECK(box.GetBelow<MeshRenderer>()->SharedMaterial()->GetTexture("_MainTex"));
        CHECK(stage.Seen({{0, 0}, {45, 45}, {55, 0}}) == "??.");
        const Bytes picture = Screen::Capture()->Pixels();
        CHECK((first.empty() || picture == first));
        first = picture;
        Destroy(&box);
    }

    // A strip stands upright. After a second its upper half has turned a quarter to the left.
    SceneObject& strip = Instantiate(*LoadThirdParty(stage, "simple_skin/simple_skin.gltf"));
    CHECK(stage.Seen({{20, 190}, {-70, 120}}) == "?.");
    strip.Get<Animation>()->Play();
    stage.Frames(30);
    CHECK(stage.Seen({{20, 190}, {-70, 120}}) == ".?");

    SceneObject& cube = Instantiate(*LoadThirdParty(stage, "glTF-Sample-Models/AnimatedMorphCube-glTF/AnimatedMorphCube.gltf"));
    const MeshRenderer& shapes = *cube.GetBelow<MeshRenderer>();
    REQUIRE(shapes.GetMesh()->BlendShapes().size() == 2);
    cube.Get<Animation>()->Play();
    Vec2 most(0);
    for (int frame = 0; frame < 120; ++frame) {
        cube.Get<Animation>()->State()->m_time = static_cast<float>(frame) / 30;
        cube.Get<Animation>()->Sample();
        most = glm::max(most, Vec2(shapes.BlendShapeWeight(0), shapes.BlendShapeWeight(1)));
    }
    CHECK(glm::distance(most, Vec2(100)) < 1);
}

TEST_CASE("faulty third-party models end as a failed load with one log line")
{
    if (!HasThirdPartyModels())
        return;
    ModelStage stage;
    for (const char* file : {"IndexOutOfRange/IndexOutOfRange.gltf", "IndexOutOfRange/AllIndicesOutOfRange.gltf",
             "RecursiveNodes/RecursiveNodes.gltf", "MissingBin/BoxTextured.gltf", "IncorrectVertexArrays/Cube.gltf",
             "wrongTypes/badArray.gltf", "wrongTypes/badExtension.gltf", "wrongTypes/badNumber.gltf", "wrongTypes/badObject.gltf",
             "wrongTypes/badString.gltf", "wrongTypes/badUint.gltf", "SchemaFailures/sceneWrongType.gltf",
             "BoxWithInfinites-glTF-Binary/BoxWithInfinites.glb", "draco/2CylinderEngine.gltf"}) {
        CAPTURE(file);
        stage.TakeLog();
        CHECK_FALSE(LoadThirdParty(stage, file));
        CHECK(stage.LogCount("asset 'model' cannot be loaded: ") == 1);
    }
}
