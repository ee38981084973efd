// Pictures models with the game's renderer, for those who make them.
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <sstream>

#include "engine/assets/Assets.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/draw/Skybox.h"
#include "engine/io/Files.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/window/Application.h"

using namespace engine;

namespace {

constexpr const char* kUsage = R"(modelshot CONTENT_FOLDER WORD...
Files are named from the content folder. The words take effect in their order:
  model FILE                  a model or template; the words below change the last one
  at X,Y,Z | turn DEGREES     its place, in the game's axes; figures face +z
  wear FILE                   a garment, bound to its bones by name
  hang FILE BONE              an accessory on a bone
  clip FILE_OR_NAME SECONDS   its pose at that time
  shape INDEX WEIGHT          a blend shape, 0 to 100
  value MESH PROPERTY A,B,C,D | texture MESH PROPERTY FILE | shader MESH NAME    of the meshes whose name holds MESH
  camera X,Y,Z X,Y,Z FOV      from, towards (default 0,1,4 0,0.9,0 30)
  through NAME                the camera stands as the object of that name does
  size W,H | background R,G,B,A | frames COUNT
  shot FILE.png               draws; the path is an ordinary one
  clear                       removes all models
)";

// Works through a queue of words. Each command takes its own values from the front, so the order
// in which the code reads them is the order the user must write them in.
class Studio {
public:
    Studio(int count, char** words) : m_words(words, words + count)
    {
        m_camera.m_background = {0.93f, 0.91f, 0.98f, 1};
        m_camera.m_near = 0.1f;
        Look({0, 1, 4}, {0, 0.9f, 0}, 30);
    }

    void Run()
    {
        while (!m_words.empty())
            Obey(Word());
    }

private:
    // Every value is taken through here, so a command at the end that lacks one stops the run with
    // an error.
    std::string Word()
    {
        if (m_words.empty())
            throw std::runtime_error("the last word lacks a value");
        const std::string word = m_words.front();
        m_words.pop_front();
        return word;
    }

    // Reads up to four numbers from a single word, and places without one stay 0: "1,2" gives 1,
    // 2, 0, 0.
    Vec4 Numbers()
    {
        Vec4 numbers(0);
        std::istringstream(Replace(Word(), ",", " ")) >> numbers.x >> numbers.y >> numbers.z >> numbers.w;
        return numbers;
    }

    // A failed load ends the run, so callers can use the result without a test.
    template <class T>
    static Shared<const T> Load(const std::string& file)
    {
        Shared<const T> asset = Assets::Builtin<T>(file);
        if (!asset)
            throw std::runtime_error("cannot load " + file);
        return asset;
    }

    // The direction is the difference of the points, so they must not be the same. From 0,1,4
    // towards 0,0.9,0 it is 0,-0.1,-4.
    void Look(const Vec3& from, const Vec3& towards, float fieldOfView)
    {
        m_camera.Object().SetPosition(from);
        m_camera.Object().SetRotation(LookRotation(towards - from));
        m_camera.m_fieldOfView = fieldOfView;
    }

    // Searches below the last model only, so a model has to be there first.
    SceneObject& Find(const std::string& name) { return *Ref<SceneObject>(m_model->FindBelow(name)); }

    void AddModel()
    {
        // Earlier models stay on the stage, but from here on the words change this one.
        m_model = &Instantiate(*Load<Template>(Word()), &*m_stage);
        // Cameras that come with the model are switched off, so that the studio's own draws. The
        // word "through" can still read their field of view.
        for (Camera* camera : m_model->AllBelow<Camera>())
            camera->SetEnabled(false);
        if (SceneObject* sky = m_model->FindBelow("SkyBox"))
            Skybox::Show(m_camera, *sky);
    }

    void Wear()
    {
        SceneObject& garment = Instantiate(*Load<Template>(Word()), &*m_model);
        for (SkinnedMeshRenderer* skin : garment.AllBelow<SkinnedMeshRenderer>()) {
            std::vector<Ref<SceneObject>> bones;
            // A skin's vertices name their bones by index, so the new list must keep the order of
            // the old one.
            for (const Ref<SceneObject>& own : skin->Bones())
                bones.emplace_back(WearersBone(*own, garment));
            skin->SetBones(std::move(bones));
        }
    }

    /// A bone that only the garment has is copied onto the wearer.
    SceneObject* WearersBone(const SceneObject& own, const SceneObject& garment)
    {
        // The garment's root stands for the model itself and ends the climb. So Hips/Spine below
        // the garment is looked up as Hips/Spine below the model.
        if (&own == &garment)
            return &*m_model;
        // The parent is settled first, so a chain of missing bones is copied from the top down,
        // and the next skin finds the copies by name.
        SceneObject* parent = WearersBone(*own.Parent(), garment);
        if (SceneObject* found = parent->Child(own.Name()))
            return found;
        SceneObject& made = SceneObject::Create(own.Name(), parent);
        made.SetLocalPosition(own.LocalPosition());
        made.SetLocalRotation(own.LocalRotation());
        return &made;
    }

    void Pose()
    {
        Animation& animation = m_model->Need<Animation>();
        const std::string name = Word();
        // A clip the model already has is taken by its name. Otherwise the word is a file, which
        // is added under that same name, so it is found there the next time.
        AnimationState& state =
            animation.State(name) ? *animation.State(name) : animation.AddClip(Load<AnimationClip>(name), name);
        animation.Play(name);
        // The time must be set before Sample, which poses the model at that moment. Stop then
        // keeps later frames from playing the clip on.
        state.m_time = Numbers().x;
        animation.Sample();
        animation.Stop();
    }

    std::vector<Shared<Material>> Materials()
    {
        const std::string part = Word();
        std::vector<Shared<Material>> all;
        for (MeshRenderer* renderer : m_model->AllBelow<MeshRenderer>())
            if (renderer->Object().Name().find(part) != std::string::npos)
                for (const Shared<Material>& material : renderer->OwnMaterials())
                    all.push_back(material);
        return all;
    }

    void ChangeMaterials(const std::string& word)
    {
        // The mesh is read before the property, and the value before the loop, so the words are
        // used up even when no mesh matches. For a shader the second word is its own name.
        const std::vector<Shared<Material>> materials = Materials();
        const std::string name = Word();
        const Vec4 value = word == "value" ? Numbers() : Vec4(0);
        const Shared<const Texture> texture = word == "texture" ? Load<Texture>(Word()) : nullptr;
        for (const Shared<Material>& material : materials)
            if (word == "value")
                material->SetVector(name, value);
            else if (word == "texture")
                material->SetTexture(name, texture);
            else
                material->SetShader(name);
    }

    void Shoot()
    {
        const Shared<Texture> picture = Texture::Target(static_cast<int>(m_size.x), static_cast<int>(m_size.y));
        picture->SetSamples(4);
        m_camera.SetTarget(picture);
        m_camera.Render();
        const Bytes png = EncodePng(*picture);
        if (!Files::Write(Word(), {reinterpret_cast<const char*>(png.data()), png.size()}))
            throw std::runtime_error("cannot write the picture");
        // The camera lets go of the picture, and the next shot makes a new one, perhaps of another
        // size.
        m_camera.SetTarget(nullptr);
    }

    void Obey(const std::string& word)
    {
        if (word == "model") {
            AddModel();
        } else if (word == "at") {
            m_model->SetPosition(Numbers());
        } else if (word == "turn") {
            m_model->SetLocalAngles({0, Numbers().x, 0});
        } else if (word == "wear") {
            Wear();
        } else if (word == "hang") {
            // The file is taken in a statement of its own, as C++ doesn't fix the order in which
            // the arguments of one call are worked out.
            const Shared<const Template> accessory = Load<Template>(Word());
            Instantiate(*accessory, &Find(Word()));
        } else if (word == "clip") {
            Pose();
        } else if (word == "shape") {
            const int index = static_cast<int>(Numbers().x);
            const float weight = Numbers().x;
            for (MeshRenderer* renderer : m_model->AllBelow<MeshRenderer>())
                if (renderer->GetMesh() && index < std::ssize(renderer->GetMesh()->BlendShapes()))
                    renderer->SetBlendShapeWeight(index, weight);
        } else if (word == "value" || word == "texture" || word == "shader") {
            ChangeMaterials(word);
        } else if (word == "camera") {
            const Vec3 from = Numbers(), towards = Numbers();
            Look(from, towards, Numbers().x);
        } else if (word == "through") {
            const SceneObject& place = Find(Word());
            const Camera* camera = place.Get<Camera>();
            // An object without a camera lends only its place and direction, and the field of view
            // stays as it was.
            Look(place.Position(), place.Position() + place.Forward(), (camera ? *camera : m_camera).m_fieldOfView);
        } else if (word == "size") {
            m_size = Numbers();
        } else if (word == "background") {
            // A colour of only three numbers gets an alpha of 0.
            const Vec4 color = Numbers();
            m_camera.m_background = {color.r, color.g, color.b, color.a};
        } else if (word == "frames") {
            // Thirty frames make one second of the game's time.
            for (int left = static_cast<int>(Numbers().x); left > 0; --left)
                Single<Loop>().Step(1.0 / 30);
        } else if (word == "shot") {
            Shoot();
        } else if (word == "clear") {
            // The new stage takes the old one's place, and the old one goes with all its models. A
            // new model is then needed before the words that change one. The step of no length
            // lets the loop finish the removal without moving time on.
            Destroy(std::exchange(m_stage, &SceneObject::Create("stage")).Get());
            Single<Loop>().Step(0);
        } else {
            throw std::runtime_error("there is no word '" + word + "'");
        }
    }

    std::deque<std::string> m_words;
    // It stands outside the stage, so "clear" leaves it and its settings alone.
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();
    Ref<SceneObject> m_stage = &SceneObject::Create("stage"), m_model;
    Vec2 m_size{1280, 720};
};

} // namespace

int main(int count, char** words)
{
    // The program's own name counts too, so the folder and one word make 3.
    if (count < 3)
        return std::fputs(kUsage, stderr), 2;
    // The 0 leaves a driver alone that is already set in the environment. Both must be set before
    // the application opens.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    try {
        Assets::SetBuiltinFolder(words[1]);
        // The small window doesn't limit the pictures, which are drawn into textures of their own
        // size.
        Application::Open({"modelshot", 64, 64});
        Studio(count - 2, words + 2).Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "modelshot: %s\n", error.what());
        return 1;
    }
}
