/*
 * Decodes a glTF file into a template: a JSON tree of objects, and a list of attachments that
 * their components name by index. TemplateReader builds the tree from the file's places, children
 * before parents, and makes the meshes, materials, bones and clips. Pictures in other files are
 * asked for first; OtherPictures, shared by their callbacks and the reader, joins them to the
 * materials whichever comes first. When buffers lie in other files too, DecodeModel returns a
 * template without its model, and the last buffer to arrive sets it.
 */
#include "engine/model/Model.h"

#include <glm/ext/vector_float1.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <nlohmann/json.hpp>
#include <tiny_gltf.h>

#include "engine/draw/MeshRenderer.h"
#include "engine/io/Files.h"
#include "engine/model/GltfParts.h"
#include "engine/motion/Animation.h"

namespace engine {

namespace {

/// Pictures that lie in other files, by their names. They may come before or after the materials that wait for them.
class OtherPictures {
public:
    // The wish is kept even when the picture is already here, so a later Take for that file
    // reaches this material too.
    void Want(const std::string& file, Shared<Material> material, std::string property)
    {
        m_wishes.push_back({file, std::move(material), std::move(property)});
        if (const auto found = m_pictures.find(file); found != m_pictures.end())
            Take(file, found->second);
    }
    void Take(const std::string& file, Shared<const Texture> picture)
    {
        m_pictures[file] = picture;
        for (const Wish& wish : m_wishes)
            if (wish.m_file == file)
                wish.m_material->SetTexture(wish.m_property, picture);
    }

private:
    struct Wish {
        std::string m_file;
        Shared<Material> m_material;
        std::string m_property;
    };
    std::vector<Wish> m_wishes;
    std::map<std::string, Shared<const Texture>> m_pictures;
};

// An empty list means that the file left the value out, and the default stays. The clamp keeps
// large numbers finite as floats, and their squares too: 1e12 squared is 1e24, while a float
// reaches about 3.4e38.
template <int N>
glm::vec<N, float> VectorOf(const std::vector<double>& numbers, glm::vec<N, float> value)
{
    if (!numbers.empty() && numbers.size() != N)
        throw std::runtime_error(Format("it has {0} numbers where {1} belong", numbers.size(), N));
    for (int i = 0; i < std::ssize(numbers); ++i)
        value[i] = static_cast<float>(std::clamp(numbers[static_cast<std::size_t>(i)], -1e12, 1e12));
    return value;
}

void WritePlace(const tinygltf::Node& node, Json& tree)
{
    Vec3 position = VectorOf<3>(node.translation, Vec3(0)), scale = VectorOf<3>(node.scale, Vec3(1));
    Vec4 rotation = VectorOf<4>(node.rotation, Vec4(0, 0, 0, 1));
    if (node.matrix.size() == 16) {
        const glm::mat4 matrix(glm::make_mat4(node.matrix.data()));
        position = matrix[3];
        // The columns are the node's axes, so their lengths are the scale. A length has no sign,
        // so a mirroring matrix shows in its determinant, and x takes the minus. Columns (-2,0,0),
        // (0,1,0), (0,0,1) have lengths 2, 1, 1 and determinant -2: the scale is (-2, 1, 1), and
        // the division below leaves a pure rotation.
        scale = {glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2]))};
        scale.x *= glm::determinant(glm::mat3(matrix)) < 0 ? -1.0f : 1.0f;
        const Quat turn =
            glm::quat_cast(glm::mat3(Vec3(matrix[0]) / scale.x, Vec3(matrix[1]) / scale.y, Vec3(matrix[2]) / scale.z));
        rotation = {turn.x, turn.y, turn.z, turn.w};
    }
    // One bad number spoils the sum, so a single test covers all ten. A matrix column of length
    // zero ends here as well, since 0 / 0 above makes the rotation not a number.
    if (!std::isfinite(glm::length(position) + glm::length(scale) + glm::length(rotation)))
        throw std::runtime_error(Format("the node '{0}' has no proper place", node.name));
    position = Mirrored(position);
    rotation = MirroredRotation(rotation);
    tree["position"] = {position.x, position.y, position.z};
    tree["rotation"] = {rotation.x, rotation.y, rotation.z, rotation.w};
    tree["scale"] = {scale.x, scale.y, scale.z};
}

// Character goes before unlit and has no cutout form: MASK gives "Lit/Cutout" or "Unlit/Cutout",
// but plain "Character".
std::string ShaderOf(const tinygltf::Material& material, bool isCharacter)
{
    const std::string base = isCharacter ? "Character" : material.extensions.contains("KHR_materials_unlit") ? "Unlit" : "Lit";
    return base + (material.alphaMode == "BLEND"                     ? "/Transparent"
                      : material.alphaMode == "MASK" && !isCharacter ? "/Cutout"
                                                                     : "");
}

/// Turns a file's scene into a template.
class TemplateReader {
public:
    TemplateReader(GltfFile& file, OtherPictures& pictures) : m_file(file), m_model(file.Model()), m_pictures(pictures) {}

    Shared<const Template> Read(const std::string& name)
    {
        const Json& extras = m_file.Extras("scenes", m_file.SceneIndex());
        const std::vector<GltfFile::Place>& places = m_file.Places();
        // From the last place to the first, so that each object is whole before its parent takes it.
        std::vector<Json> children(places.size() + 1, Json::array());
        Json root = Json::object();
        for (std::size_t i = places.size(); i-- > 0;) {
            // Slot 0 holds the objects without a parent, slot i + 1 the children of place i. They
            // were added from last to first: with places 1 and 2 under place 0, slot 1 holds 2, 1
            // and is turned round to 1, 2.
            std::reverse(children[i + 1].begin(), children[i + 1].end());
            Json object = ObjectOf(places[i], std::move(children[i + 1]));
            if (places[i].m_node == m_file.RootNode())
                root = std::move(object);
            else
                children[static_cast<std::size_t>(places[i].m_parent + 1)].push_back(std::move(object));
        }
        if (m_file.RootNode() < 0) {
            std::reverse(children[0].begin(), children[0].end());
            root["children"] = std::move(children[0]);
        }
        // Replaces the root node's own name. The clips come before the extras, so that listed
        // settings for "Animation" find the component to join, and before the attachments are
        // moved out, which makes a reader good for one call.
        root["name"] = JsonText(extras, "name", name);
        AddClips(root);
        AddExtras(extras, root);
        return MakeShared<const Template>(std::move(root), std::move(m_attachments));
    }

private:
    Json ObjectOf(const GltfFile::Place& place, Json children)
    {
        const tinygltf::Node& node = m_model.nodes[static_cast<std::size_t>(place.m_node)];
        Json object{{"name", node.name.empty() ? Format("node{0}", place.m_node) : node.name}};
        WritePlace(node, object);
        object["children"] = std::move(children);
        if (node.mesh >= 0)
            Attach(object, node.skin >= 0 ? "SkinnedMeshRenderer" : "MeshRenderer", MeshOf(node, place));
        AddExtras(m_file.Extras("nodes", place.m_node), object);
        return object;
    }

    void Attach(Json& object, const char* kind, Shared<const Attachment> attachment)
    {
        object["components"].push_back({{"kind", kind}, {"attachment", m_attachments.size()}});
        m_attachments.push_back(std::move(attachment));
    }

    /// A listed component of a kind that the loader has made adds its settings to that one.
    static void AddExtras(const Json& extras, Json& object)
    {
        for (const char* key : {"tag", "layer", "active"})
            if (extras.contains(key))
                object[key] = extras[key];
        for (const Json& child : extras.value("children", Json::array()))
            object["children"].push_back(child);
        for (const Json& settings : extras.value("components", Json::array())) {
            Json& all = object["components"];
            // A component counts as the loader's when it has an attachment. Two listed ones
            // without it are not merged with each other. Where both have a key, update lets the
            // listed value win.
            const auto made = std::find_if(all.begin(), all.end(), [&](const Json& one) {
                return one.contains("attachment") && JsonText(one, "kind") == JsonText(settings, "kind");
            });
            if (made == all.end())
                all.push_back(settings);
            else
                made->update(settings);
        }
    }

    void AddClips(Json& root)
    {
        const auto clips = std::make_shared<ClipAttachment>();
        for (int i = 0; i < std::ssize(m_model.animations); ++i) {
            const std::string& given = m_model.animations[static_cast<std::size_t>(i)].name;
            const std::string name = given.empty() ? Format("clip{0}", i) : given;
            clips->m_clips.emplace_back(name, ReadGltfClip(m_file, i, name));
        }
        if (!clips->m_clips.empty())
            Attach(root, "Animation", clips);
    }

    Shared<const Attachment> MeshOf(const tinygltf::Node& node, const GltfFile::Place& place)
    {
        const tinygltf::Mesh& source = GltfFile::At(m_model.meshes, node.mesh, "mesh");
        const auto made = std::make_shared<MeshAttachment>();
        // Nodes with the same mesh and skin share one Mesh. The skin belongs to the key because
        // the mesh is read with it.
        Shared<const Mesh>& mesh = m_meshes[{node.mesh, node.skin}];
        if (!mesh)
            mesh = ReadGltfMesh(m_file, node.mesh, node.skin);
        made->m_mesh = mesh;
        m_file.Spend((source.primitives.size() + mesh->BlendShapes().size()) * sizeof(Material));
        // Kept in the order of the primitives, to match the mesh's sub-meshes.
        for (const tinygltf::Primitive& primitive : source.primitives)
            made->m_materials.push_back(MaterialOf(primitive.material, primitive.attributes.contains("_TOON")));
        const std::vector<double>& weights = node.weights.empty() ? source.weights : node.weights;
        // If all weights are zero the list stays empty. Otherwise 0 to 1 becomes 0 to 100, so 0.25
        // is stored as 25, and weights beyond the mesh's last blend shape are dropped.
        if (std::ranges::any_of(weights, [](double weight) { return weight != 0; }))
            for (std::size_t i = 0; i < std::min(weights.size(), mesh->BlendShapes().size()); ++i)
                made->m_weights.push_back(static_cast<float>(std::clamp(weights[i], 0.0, 1.0) * 100));
        if (node.skin < 0)
            return made;
        const tinygltf::Skin& skin = GltfFile::At(m_model.skins, node.skin, "skin");
        // The order must stay, since in glTF a vertex names its bones by their index in this list.
        for (const int joint : skin.joints)
            made->m_bones.push_back(BoneOf(place, joint));
        made->m_rootBone = BoneOf(place, skin.skeleton >= 0 ? skin.skeleton : skin.joints.front());
        return made;
    }

    // The bone is described by the length of the mesh node's own route and by the joint's route,
    // as no scene objects exist yet to point to.
    MeshAttachment::Bone BoneOf(const GltfFile::Place& from, int node)
    {
        const GltfFile::Place* place = m_file.PlaceOf(node);
        if (!place)
            throw std::runtime_error(Format("the joint {0} is not in its scene", node));
        m_file.Spend(sizeof(MeshAttachment::Bone) + place->m_route.size() * sizeof(int));
        return {static_cast<int>(from.m_route.size()), place->m_route, nullptr};
    }

    Shared<Material> MaterialOf(int index, bool isCharacter)
    {
        // A reference into the map, so assigning to it also stores the material for the next
        // primitive that asks. Character and other primitives get separate ones, since ShaderOf
        // chooses differently for them.
        Shared<Material>& material = m_materials[{index, isCharacter}];
        if (material)
            return material;
        if (index < 0)
            return material = MakeShared<Material>(isCharacter ? "Character" : "Lit");
        const tinygltf::Material& source = GltfFile::At(m_model.materials, index, "material");
        const Json& extras = m_file.Extras("materials", index);
        const std::string shader = JsonText(extras, "shader", ShaderOf(source, isCharacter));
        if (!Shader::Find(shader))
            throw std::runtime_error(
                Format("the material '{0}' wants the shader '{1}', which does not exist", source.name, shader));
        material = MakeShared<Material>(shader);
        material->SetName(source.name);
        material->m_isTwoSided = source.doubleSided;
        material->SetVector("_TintColor", VectorOf<4>(source.pbrMetallicRoughness.baseColorFactor, Vec4(1)));
        material->SetVector("_Cutoff", Vec4(VectorOf<1>({source.alphaCutoff}, glm::vec1(0)).x, 0, 0, 0));
        if (const int texture = source.pbrMetallicRoughness.baseColorTexture.index; texture >= 0) {
            // Goes first because it takes the index through GltfFile::At before the plain
            // subscript below uses it.
            SetTexture(material, "_MainTex", texture);
            const int sampler = m_model.textures[static_cast<std::size_t>(texture)].sampler;
            material->m_clampsTextures =
                sampler >= 0 && GltfFile::At(m_model.samplers, sampler, "sampler").wrapS == TINYGLTF_TEXTURE_WRAP_CLAMP_TO_EDGE;
        }
        // Read after the glTF values, so that what the extras set wins.
        material->ReadValues(extras);
        // Maps a property's name to a texture index. Anything but an unsigned number becomes -1,
        // which no texture has.
        if (const auto textures = extras.find("textures"); textures != extras.end())
            for (auto entry = textures->begin(); entry != textures->end(); ++entry)
                SetTexture(material, entry.key(), entry->is_number_unsigned() ? entry->get<int>() : -1);
        return material;
    }

    // A picture that the file can give is set at once. Another is wished for by the image's uri,
    // the same text under which NeedPictures hands it in.
    void SetTexture(const Shared<Material>& material, const std::string& property, int texture)
    {
        const int image = GltfFile::At(m_model.textures, texture, "texture").source;
        if (Shared<const Texture> picture = m_file.Picture(image))
            material->SetTexture(property, std::move(picture));
        else
            m_pictures.Want(m_model.images[static_cast<std::size_t>(image)].uri, material, property);
    }

    GltfFile& m_file;
    const tinygltf::Model& m_model;
    OtherPictures& m_pictures;
    std::map<std::pair<int, int>, Shared<const Mesh>> m_meshes; // by mesh and skin
    std::map<std::pair<int, bool>, Shared<Material>> m_materials;
    Template::Attachments m_attachments;
};

void NeedPictures(const AssetSource& source, const Json& tree, const std::shared_ptr<OtherPictures>& pictures)
{
    for (const Json& image : tree.value("images", Json::array())) {
        const std::string uri = JsonText(image, "uri");
        if (uri.empty() || uri.starts_with("data:"))
            continue;
        if (!Files::IsPlainName(uri))
            throw std::runtime_error("it names a picture outside its folder");
        // The callback shares ownership of the pictures, so the wishes and their materials last
        // until it has run, even when the reader is long gone.
        source.Need<Texture>(uri, [pictures, uri](Shared<const Texture> picture) { pictures->Take(uri, std::move(picture)); });
    }
}

} // namespace

Shared<const Template> DecodeModel(const AssetSource& source)
{
    Json tree = GltfFile::ReadTree(source.m_bytes);
    const auto pictures = std::make_shared<OtherPictures>();
    // Must come before the tree is moved into the file below.
    NeedPictures(source, tree, pictures);
    const std::vector<std::string> files = GltfFile::BufferFiles(tree);
    if (files.empty()) {
        GltfFile file(source.m_bytes, std::move(tree));
        return TemplateReader(file, *pictures).Read(source.m_name);
    }
    // The numbers lie in other files. The template names the model, which is made when the last of them has come.
    const auto made = std::make_shared<Template>(Json{{"name", source.m_name}, {"model", source.m_name}});
    // The callbacks may run after this call has ended, so they share the buffers and a copy of the
    // bytes, and parse the tree again from that copy.
    const auto buffers = std::make_shared<GltfFile::Buffers>();
    const auto bytes = std::make_shared<const std::string>(source.m_bytes);
    for (const std::string& name : files)
        source.Need<DataAsset>(name, [=, count = files.size()](Shared<const DataAsset> data) {
            (*buffers)[name] = data->m_bytes;
            // The map counts by name: with two files the first call stops at 1 < 2 and the second
            // builds the model, in whichever order they come.
            if (buffers->size() < count)
                return;
            GltfFile file(*bytes, GltfFile::ReadTree(*bytes), *buffers);
            made->SetModel(made->Name(), TemplateReader(file, *pictures).Read(made->Name()));
        });
    return made;
}

Shared<const AnimationClip> DecodeModelClip(const AssetSource& source)
{
    GltfFile file(source.m_bytes, GltfFile::ReadTree(source.m_bytes));
    return ReadGltfClip(file, 0, source.m_name);
}

} // namespace engine
