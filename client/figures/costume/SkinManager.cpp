/*
 * Gives a character's skin meshes the textures and the colour of one skin item. Reset and Default
 * choose the item and then call ReApply, which sorts the model's meshes by name, sets the colour
 * at once and the texture when its image has loaded. The images stay in m_dicImgAsset by name
 * until Release, so a change of clothes can use them again, and the progress figures come from the
 * same map.
 */
#include "client/figures/costume/SkinManager.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "engine/base/Text.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace Quovella {

namespace {

/// The first piece that a mesh's name holds decides.
constexpr std::pair<std::string_view, SkinManager::SkinType> kSkinTypeByName[] = {
    {"upbody", SkinManager::SkinType::None},
    {"foot", SkinManager::SkinType::Leg},
    {"leg", SkinManager::SkinType::Leg},
    {"face", SkinManager::SkinType::Face},
    {"gloves", SkinManager::SkinType::Body},
    {"body", SkinManager::SkinType::Body},
};

} // namespace

/* static */ bool SkinManager::IsBoneChild(const SceneObject& node)
{
    // The walk begins at the parent, so the node's own name does not count. A mesh anywhere below
    // a "Bip01" is therefore no skin, even if it is called "face".
    for (const SceneObject* above = node.Parent(); above; above = above->Parent())
        if (ToLower(above->Name()).starts_with("bip"))
            return true;
    return false;
}

/* static */ SkinManager::SkinType SkinManager::GetSkinType(const MeshRenderer* mesh)
{
    if (!mesh || IsBoneChild(mesh->Object()))
        return SkinType::None;
    const std::string name = ToLower(mesh->Object().Name());
    // The order of the table matters: "upbody" also contains "body", so it has to be tested first.
    // "Upbody_01" thus gives None and "Body_01" gives Body.
    for (const auto& [piece, type] : kSkinTypeByName)
        if (name.find(piece) != std::string::npos)
            return type;
    return SkinType::None;
}

/* static */ bool SkinManager::IsSkin(const MeshRenderer* mesh) { return GetSkinType(mesh) != SkinType::None; }

void SkinManager::SetSkinItemID(std::optional<u32> itemID)
{
    constexpr u32 kGirlsModel = 3, kBoysModel = 1;
    if (!itemID)
        if (const auto fashion = Config_t_default_fashion::Singleton().GetConfig(m_owner.Sex() == 1 ? kGirlsModel : kBoysModel))
            itemID = fashion->f_skin;
    // Only a missing ID leads to the default item. An ID without a row leaves the config empty,
    // which means DefaultSkinColor and no image names.
    m_equipConfig = itemID ? Config_t_equip::Singleton().GetConfig(*itemID) : Row<Item_t_equip>();
}

Color SkinManager::SkinColor() const { return m_equipConfig ? m_equipConfig->SkinColor() : DefaultSkinColor; }
std::string SkinManager::ImageName_Leg() const { return std::string(m_equipConfig ? m_equipConfig->SkinLeg() : ""); }
std::string SkinManager::ImageName_Body() const { return std::string(m_equipConfig ? m_equipConfig->SkinBody() : ""); }
std::optional<u32> SkinManager::FaceID() const { return m_owner.CurFaceID(); }

std::string SkinManager::ImageName_Face() const
{
    if (!m_equipConfig || m_equipConfig->SkinFace().empty() || !FaceID())
        return {};
    const Row<Item_t_equip> worn = Config_t_equip::Singleton().GetConfig(*FaceID());
    if (!worn)
        return {};
    // The worn face needs no image of its own. If faces 501 and 502 share a model and the skin
    // lists "501_a", a character who wears 502 gets "501_a". The first match in table order wins.
    for (const Item_t_equip& face : Config_t_equip::Singleton().Array) // Faces of one model share their images.
        if (face.f_Model == worn->f_Model)
            for (const Cell image : m_equipConfig->SkinFace())
                if (image.starts_with(std::to_string(face.f_ItemID)))
                    return std::string(image);
    return {};
}

std::string SkinManager::ImageName(SkinType type) const
{
    // ReApply sorts out None before it loads an image, so the throw is only met by a type that has
    // no case here.
    switch (type) {
    case SkinType::Leg: return ImageName_Leg();
    case SkinType::Face: return ImageName_Face();
    case SkinType::Body: return ImageName_Body();
    default: throw std::logic_error(Format("Unknown skin type: {0}", NameOf(type)));
    }
}

void SkinManager::Reset(u32 skinItemID)
{
    SetSkinItemID(skinItemID);
    ReApply();
}

void SkinManager::Default()
{
    SetSkinItemID(std::nullopt);
    ReApply();
}

void SkinManager::ReApply()
{
    // Without a model the chosen item is still kept, and a later ReApply puts it on.
    if (!m_owner.ModelObj())
        return;
    const Color color = SkinColor();
    for (SkinnedMeshRenderer* mesh : m_owner.ModelObj()->AllBelow<SkinnedMeshRenderer>(Inactive::Include))
        if (const SkinType type = GetSkinType(mesh); type != SkinType::None) {
            LoadImage(type, *mesh);
            mesh->SetOverride(BlockColorName, {color.r, color.g, color.b, color.a});
        }
}

void SkinManager::LoadImage(SkinType type, MeshRenderer& mesh)
{
    const std::string name = ImageName(type);
    if (name.empty())
        return;
    // The lookup adds an empty entry for a new name. It must be filled at once, because the
    // progress methods read every entry without a null test.
    Own<ImageAssetItem>& image = m_dicImgAsset[name];
    if (!image) {
        image = New<ImageAssetItem>(SkinSubFolder, name);
        image->Load();
    }
    // The image is looked up again by type when the load ends, so a slow image of an earlier skin
    // cannot replace the current one. It uses find, which adds no empty entry to the map.
    image->OnLoadedEvent(m_life([this, type, shown = Ref<MeshRenderer>(&mesh)] {
        const auto wanted = m_dicImgAsset.find(ImageName(type)); // The skin may be another one by now.
        if (shown && shown->SharedMaterial() && wanted != m_dicImgAsset.end() && wanted->second->TexObject())
            shown->SharedMaterial()->SetTexture("_MainTex", wanted->second->TexObject());
    }));
}

void SkinManager::Release() { m_dicImgAsset.clear(); }

// Two images at 1 and 0.5 give 0.75. With no images it is 0, although IsLoadComplete is then true.
float SkinManager::PercentComplete() const
{
    float sum = 0;
    for (const auto& [name, image] : m_dicImgAsset)
        sum += image->Progress();
    return m_dicImgAsset.empty() ? 0 : sum / static_cast<float>(m_dicImgAsset.size());
}

bool SkinManager::IsLoadComplete() const
{
    return std::ranges::all_of(m_dicImgAsset, [](const auto& entry) { return entry.second->IsDone(); });
}

} // namespace Quovella
