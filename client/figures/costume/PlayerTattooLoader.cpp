/*
 * Lays pictures such as make-up, tattoos and socks into numbered layers of a character's skin
 * materials. A loader finds the meshes for its slot, gives their materials a shader with decal
 * layers, loads the picture, and writes the texture and its rectangle once that is done. The
 * shader replacements come from a script table and are shared by all loaders. For the cosmetics
 * that belong to a face, a second class runs one such loader per slot and leaves out the slots
 * where the character wears something.
 */
#include "client/figures/costume/PlayerTattooLoader.h"

#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppHooks.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/avatar/PlayerCostumeBase.h"
#include "engine/base/Text.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/script/ScriptValue.h"

namespace Quovella {

namespace {

// Ties a slot to the meshes its decals lie on and to the layer number that ends the shader's
// property names.
struct DecalSlot {
    ItemCloth_3rdType m_slot;
    std::string_view m_meshes; // Pieces of their names.
    int m_layer;
};

const DecalSlot* DecalSlotOf(ItemCloth_3rdType slot)
{
    using enum ItemCloth_3rdType;
    // Slots that share a mesh need different layers, or one would overwrite the other: the four on
    // the face use 1 to 4, and on the leg a tattoo uses 1 and socks use 4. The table is static, so
    // the returned pointer stays valid.
    static constexpr DecalSlot kSlots[] = {
        {Socks, "leg,foot", 4},
        {MakeUp, "face", 1},
        {Eyebrow, "face", 2},
        {Lip, "face", 3},
        {CosmeticContactLenses, "face", 4},
        {TattooBody, "body", 1},
        {TattooHand, "gloves", 1},
        {TattooLeg, "leg", 1},
    };
    const DecalSlot* found = std::ranges::find(kSlots, slot, &DecalSlot::m_slot);
    return found == std::end(kSlots) ? nullptr : found;
}

struct DecalShaders {
    std::map<std::string, std::string, std::less<>> s_dicShaderMap;
};

/// The table comes from a download, so anything but a pair of texts is passed over.
void ReadDecalShaders(const ScriptValue& table, std::map<std::string, std::string, std::less<>>& map)
{
    // This bounds the work whatever count the table reports: of 300 entries, the last 44 are not
    // read.
    constexpr int kMostPairs = 256;
    // Script tables count from 1. The try block lies inside the loop, so a bad entry costs just
    // itself and the rest are still read.
    for (int i = 1; table.IsTable() && i <= std::min(table.Count(), kMostPairs); ++i)
        try {
            const ScriptValue pair = table.Get(i);
            if (pair.IsTable() && pair.Get(1) && pair.Get(2))
                map.insert_or_assign(pair.Get(1).As<std::string>(), pair.Get(2).As<std::string>());
        } catch (const ScriptError& error) {
            Log::Warning("entry {0} of the decal shaders is left out: {1}", i, error.what());
        }
}

/// Gives the material a shader with decal layers. Returns false if there is none for it.
bool MakeFitForDecals(Material& material)
{
    const std::string_view name = material.ShaderName();
    if (ToLower(name).find("tattoo") != std::string::npos)
        return true;
    const auto& map = PlayerTattooLoader::DicShaderMap();
    const auto target = map.find(name);
    if (target == map.end()) {
        // A shader that is no key may be the replacement itself, from an earlier call on the same
        // material. That counts as fit, so putting a decal on twice works.
        const bool isTarget = std::ranges::any_of(map, [name](const auto& entry) { return entry.second == name; });
        if (!isTarget)
            Log::Error("Not found tattoo shader in shader map, to: {0}", name);
        return isTarget;
    }
    const bool isSet = material.SetShader(target->second);
    if (!isSet)
        Log::Error("Not found tattoo shader: {0}", target->second);
    return isSet;
}

} // namespace

Row<Item_t_america_tattoo> DecalRowOf(u32 itemID)
{
    return Config_t_america_tattoo::Singleton().FirstRow(&Item_t_america_tattoo::f_ItemID, itemID);
}

// ---- One decal

PlayerTattooLoader::PlayerTattooLoader(u32 tattooItemID)
    : m_tattooItemID(tattooItemID), m_tattooItemConfig(Config_t_item::Singleton().GetConfig(tattooItemID)),
      m_configTattoo(DecalRowOf(tattooItemID))
{}

/* static */ const std::map<std::string, std::string, std::less<>>& PlayerTattooLoader::DicShaderMap()
{
    auto& map = Single<DecalShaders>().s_dicShaderMap;
    try {
        // The table is read while the map is empty, so after a failed or empty read the next call
        // tries again. Later calls use the stored pairs.
        if (map.empty())
            ReadDecalShaders(AppHooks::ScriptTable(LuaTableName_TattooShaderMap), map);
    } catch (const ScriptError& error) {
        Log::Error("the list of decal shaders cannot be read, so avatars go without decals: {0}", error.what());
    }
    return map;
}

ItemCloth_3rdType PlayerTattooLoader::Cloth3rdType() const
{
    // Without an item row the result is Max, which has no entry among the decal slots, so no mesh
    // is looked for.
    return m_tattooItemConfig ? static_cast<ItemCloth_3rdType>(m_tattooItemConfig->f_Type2) : ItemCloth_3rdType::Max;
}

/* static */ void PlayerTattooLoader::FindSkinMeshRecursive(
    const SceneObject& node, std::string_view name, std::string_view except, MeshRenderer*& renderer)
{
    // The node's name is put in lower case but the two search texts are not, so they must come in
    // lower case. A node that matches the exception is left out with everything below it.
    const std::string own = ToLower(node.Name());
    if (own.find(except) != std::string::npos)
        return;
    // An object without a mesh is no match, whatever its name: the foot root must not hide the feet, nor a body its parts.
    if (SkinnedMeshRenderer* mesh = node.Get<SkinnedMeshRenderer>(); mesh && own.find(name) != std::string::npos) {
        // A match ends the descent in this branch only. The siblings are still visited and may
        // overwrite the result, so the last match in tree order wins.
        renderer = mesh;
        return;
    }
    for (int i = 0; i < node.ChildCount(); ++i)
        FindSkinMeshRecursive(node.ChildAt(i), name, except, renderer);
}

/* static */ std::optional<std::vector<Ref<MeshRenderer>>> PlayerTattooLoader::GetClothRenderer(
    ItemCloth_3rdType posType, const SceneObject& playerObj)
{
    const DecalSlot* slot = DecalSlotOf(posType);
    if (!slot)
        return std::nullopt;
    std::vector<Ref<MeshRenderer>> meshes;
    // Each piece yields at most one mesh: "leg,foot" gives two, one or none. An empty list thus
    // means that the slot takes decals but no mesh was found, unlike the nullopt above.
    for (const std::string_view piece : Split(slot->m_meshes, ",")) {
        MeshRenderer* mesh = nullptr;
        // The exception "bip" keeps the search out of objects with that in their names, such as a
        // bone called Bip002.
        FindSkinMeshRecursive(playerObj, piece, "bip", mesh);
        if (mesh)
            meshes.emplace_back(mesh);
        else
            Log::Info("Not found SkinnedMeshRenderer, name: {0}", piece);
    }
    return meshes;
}

void PlayerTattooLoader::GetShaderField(std::string& texName, std::string& posName) const
{
    const DecalSlot* slot = DecalSlotOf(Cloth3rdType());
    // For Eyebrow, with layer 2, the names are _TattooTex2 and _TattooPos2. A slot without decals
    // gets two empty names.
    texName = slot ? Format("_TattooTex{0}", slot->m_layer) : "";
    posName = slot ? Format("_TattooPos{0}", slot->m_layer) : "";
}

void PlayerTattooLoader::PutOn(NewPlayer::ICharacterCostumeFun& owner)
{
    m_owner = &owner;
    TryApplyTattoo();
}

void PlayerTattooLoader::TryApplyTattoo()
{
    if (!m_configTattoo)
        return Log::Error("Tattoo config is null, item id: {0}", m_tattooItemID);
    if (!m_owner->gameObject)
        return;
    const std::optional<std::vector<Ref<MeshRenderer>>> meshes = GetClothRenderer(Cloth3rdType(), *m_owner->gameObject);
    if (!meshes)
        return Log::Warning("Not found renderer, pos: {0}", NameOf(Cloth3rdType()));
    // The list is stored before the picture is asked for, because SetMatTattoo writes to these
    // meshes and PutOff later clears them.
    m_listRenderer = *meshes;
    for (const Ref<MeshRenderer>& mesh : *meshes)
        TryApplyTattoo(*mesh);
}

void PlayerTattooLoader::TryApplyTattoo(MeshRenderer& mesh)
{
    if (!mesh.SharedMaterial() || !MakeFitForDecals(*mesh.SharedMaterial()))
        return;
    // The meshes of a slot share one picture, loaded for the first that can take it. PutOff drops
    // it, so a later PutOn loads it anew.
    if (!m_imageAsset) {
        m_imageAsset = New<ImageAssetItem>(ImageAssetHelp::Subfolder_Tattoo, m_configTattoo->f_Image);
        m_imageAsset->Load();
    }
    m_imageAsset->OnLoadedEvent({this, &PlayerTattooLoader::SetMatTattoo});
}

void PlayerTattooLoader::SetMatTattoo()
{
    const NewPlayer::PlayerCostumeBase* worn = m_owner->GetCurCloth(Cloth3rdType());
    // Pictures are compared, not item ids, so another item with the same picture does not stop the
    // decal. An empty slot does not either, which lets the default cosmetics of a face through.
    if (const auto wornRow = worn ? DecalRowOf(worn->ItemID) : Row<Item_t_america_tattoo>();
        wornRow && wornRow->f_Image != m_configTattoo->f_Image)
        return; // Another item has taken the slot while the picture loaded.
    const NewPlayer::PlayerCostumeBase* face = m_owner->GetCurCloth(ItemCloth_3rdType::Face);
    if (!face)
        return;
    // The rectangle depends on the face that is worn, even for a tattoo on the body or leg.
    // Without a face the decal is not placed.
    const Vec4 place = m_configTattoo->PlaceOn(face->ItemID);
    // A zero in z or w leaves the rectangle without extent: (10, 20, 0, 64) is turned down before
    // a material is touched.
    if (place.z == 0 || place.w == 0)
        return Log::Warning("the decal {0} has no rectangle and is left out", m_tattooItemID);
    std::string texName, posName;
    GetShaderField(texName, posName);
    for (const Ref<MeshRenderer>& mesh : m_listRenderer)
        if (mesh && mesh->SharedMaterial()) {
            mesh->SharedMaterial()->SetTexture(texName, m_imageAsset->TexObject());
            mesh->SharedMaterial()->SetVector(posName, place);
        }
}

void PlayerTattooLoader::PutOff()
{
    std::string texName, posName;
    GetShaderField(texName, posName);
    // A layer is cleared only if it still shows this loader's picture. If another lip item has
    // written _TattooTex3 meanwhile, the comparison fails and its picture stays. The image is
    // needed for that test and is therefore released last.
    for (const Ref<MeshRenderer>& mesh : std::exchange(m_listRenderer, {}))
        if (const Shared<Material> material = mesh ? mesh->SharedMaterial() : nullptr;
            material && m_imageAsset && material->GetTexture(texName) == m_imageAsset->TexObject())
            material->SetTexture(texName, nullptr);
    m_imageAsset.reset();
}

// ---- The cosmetics of a face

/* static */ Own<PlayerFaceCosmeticsLoader> PlayerFaceCosmeticsLoader::TryCreate(u32 faceItemID)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(faceItemID);
    if (!item || static_cast<ItemCloth_3rdType>(item->f_Type2) != ItemCloth_3rdType::Face)
        return nullptr;
    const auto row =
        Config_t_qv_equip_default_pinchface::Singleton().FirstRow(&Item_t_qv_equip_default_pinchface::f_ItemID, faceItemID);
    // A missing row and an empty list come to the same: no loader is made, and the caller gets
    // null.
    std::vector<u32> cosmetics = row ? TableText::ParseUIntArray(row->f_Cosmetics) : std::vector<u32>();
    return cosmetics.empty() ? nullptr : New<PlayerFaceCosmeticsLoader>(std::move(cosmetics));
}

void PlayerFaceCosmeticsLoader::PutOn(NewPlayer::ICharacterCostumeFun& owner)
{
    m_owner = &owner;
    for (const u32 cosmeticsID : m_arrayCosmetics)
        TryPutOn(cosmeticsID);
}

void PlayerFaceCosmeticsLoader::TryPutOn(u32 cosmeticsID)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(cosmeticsID);
    if (!item)
        return Log::Error("Item config is null, id: {0}", cosmeticsID);
    const auto slot = static_cast<ItemCloth_3rdType>(item->f_Type2);
    // The comparison relies on the order of the enum, where the four cosmetics slots must lie
    // between these two.
    if (slot < ItemCloth_3rdType::MakeUp || slot > ItemCloth_3rdType::CosmeticContactLenses)
        return Log::Error("Cosmetics type is not MakeUp,Eyebrow,Lip,CosmeticContactLenses. but {0}", NameOf(slot));
    // What the character wears goes before the face's default, so the slot is left alone.
    if (m_owner->GetCurCloth(slot))
        return;
    // A slot keeps its first loader. If the list names two lip items, the second finds the loader
    // of the first and puts that one on again, so the first in the list wins.
    Own<PlayerTattooLoader>& loader = m_dicTattoo[slot];
    if (!loader)
        loader = New<PlayerTattooLoader>(cosmeticsID);
    loader->PutOn(*m_owner);
}

void PlayerFaceCosmeticsLoader::PutOff()
{
    // The loaders stay in the map after this, ready for the next PutOn.
    for (const auto& [slot, loader] : m_dicTattoo)
        loader->PutOff();
}

} // namespace Quovella
