/*
 * Turns the bytes of a file into an asset, with one DecodeAsset specialisation for each kind that
 * the engine declares itself. They run on a worker thread, where a raised error or a null result
 * means that the file is invalid. An asset that depends on other files asks for them with Need;
 * the handler keeps a non-const pointer to it and completes it on the main thread before anybody
 * gets it.
 */
#include <nlohmann/json.hpp>

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/base/Json.h"
#include "engine/draw/DrawnPicture.h"
#include "engine/draw/Material.h"
#include "engine/io/Files.h"
#include "engine/layout/Layout.h"
#include "engine/model/Model.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"

namespace engine {

namespace {

/// A model that a template names. It cannot be a template in turn, so templates never wait for each other in a ring.
struct NamedModel {
    // Need picks the decoder by type, so this wrapper sends a named file straight to DecodeModel.
    // Need<Template> would accept layouts and further templates as well.
    Shared<const Template> m_template;
    static Shared<const NamedModel> Decode(const AssetSource& source)
    {
        return MakeShared<const NamedModel>(NamedModel{DecodeModel(source)});
    }
};

} // namespace

template <>
Shared<const TextAsset> DecodeAsset<TextAsset>(const AssetSource& source)
{
    constexpr std::string_view kMark = "\xEF\xBB\xBF"; // some editors begin a text with it
    // The mark is three bytes long: a file of ten bytes that begins with it gives a text of seven.
    const std::size_t start = source.m_bytes.starts_with(kMark) ? kMark.size() : 0;
    return std::make_shared<const TextAsset>(TextAsset{source.m_name, source.m_bytes.substr(start)});
}

template <>
Shared<const DataAsset> DecodeAsset<DataAsset>(const AssetSource& source)
{
    return std::make_shared<const DataAsset>(DataAsset{source.m_name, Bytes(source.m_bytes.begin(), source.m_bytes.end())});
}

template <>
Shared<const AssetCatalog> DecodeAsset<AssetCatalog>(const AssetSource& source)
{
    return std::make_shared<const AssetCatalog>(source.m_name, source.m_bytes);
}

template <>
Shared<const Template> DecodeAsset<Template>(const AssetSource& source)
{
    if (IsLayout(source.m_bytes)) {
        Json tree = ExpandLayout(source.m_name, source.m_bytes);
        tree["layout"] = true; // All members of its classes have to be there.
        return std::make_shared<const Template>(std::move(tree));
    }
    // Binary data has to be ruled out before ParseJson, which takes text.
    if (IsBinaryModel(source.m_bytes))
        return DecodeModel(source);
    Json tree = ParseJson(source.m_bytes);
    // A glTF file has this key at its root, so a template must not use it there, or it would be
    // decoded as a model.
    if (tree.contains("asset")) // glTF in its text form
        return DecodeModel(source);
    const auto made = std::make_shared<Template>(std::move(tree));
    // The handlers share ownership of the template and copy the file name, because they run after
    // this function has returned.
    for (const std::string& file : made->ModelFiles())
        source.Need<NamedModel>(file, [made, file](Shared<const NamedModel> model) { made->SetModel(file, model->m_template); });
    return made;
}

template <>
Shared<const Texture> DecodeAsset<Texture>(const AssetSource& source)
{
    const Shared<Texture> picture = DrawnPicture::Decode(source.m_bytes);
    if (picture)
        picture->SetName(source.m_name);
    return picture;
}

template <>
Shared<const SoundClip> DecodeAsset<SoundClip>(const AssetSource& source)
{
    return SoundClip::Decode(source.m_name, source.m_bytes);
}

template <>
Shared<const SpriteAtlas> DecodeAsset<SpriteAtlas>(const AssetSource& source)
{
    const Json json = ParseJson(source.m_bytes);
    const auto atlas = std::make_shared<SpriteAtlas>();
    atlas->m_name = source.m_name;
    if (const auto sprites = json.find("sprites"); sprites != json.end())
        for (const auto& [name, entry] : sprites->items()) {
            AtlasSprite sprite;
            FromJson(entry, sprite);
            atlas->m_sprites.Set(name, sprite);
        }
    const std::string texture = JsonText(json, "texture");
    // The sprites may be absent, but the texture is required: a name that does not pass this check
    // ends the load.
    if (!Files::IsPlainName(texture))
        throw std::runtime_error("it does not name its texture");
    source.Need<Texture>(texture, [atlas](Shared<const Texture> loaded) { atlas->m_texture = std::move(loaded); });
    return atlas;
}

/// { "shader": "Lit", "queue": 3000, "textures": { "_MainTex": "silk.png" }, "values": { "_TintColor": [1, 0.5, 1, 1] } }
template <>
Shared<const Material> DecodeAsset<Material>(const AssetSource& source)
{
    const Json json = ParseJson(source.m_bytes);
    const auto material = std::make_shared<Material>(JsonText(json, "shader", "Lit"));
    material->SetName(source.m_name);
    material->ReadValues(json);
    // Each texture is a further file to load, and one that fails takes the material with it. The
    // property name is copied because the handler outlives the loop.
    if (const auto textures = json.find("textures"); textures != json.end())
        for (const auto& [property, file] : textures->items())
            source.Need<Texture>(file.get<std::string>(),
                [material, name = property](Shared<const Texture> texture) { material->SetTexture(name, std::move(texture)); });
    return material;
}

template <>
Shared<const AnimationClip> DecodeAsset<AnimationClip>(const AssetSource& source)
{
    // Only the binary form of a model is recognised here; all other content goes to Parse.
    return IsBinaryModel(source.m_bytes) ? DecodeModelClip(source) : AnimationClip::Parse(source.m_name, source.m_bytes);
}

template <>
Shared<const Timeline> DecodeAsset<Timeline>(const AssetSource& source)
{
    return Timeline::Decode(source);
}

} // namespace engine
