#pragma once
#include "client/assets/AssetItems.h"
#include "client/config/ConfigTable.h"
#include "client/role/bag/ClothSlot.h"

struct Item_t_america_tattoo;
struct Item_t_item;

namespace engine {
class MeshRenderer;
}
namespace NewPlayer {
class ICharacterCostumeFun;
}

namespace Quovella {

/// Returns the decal row of an item, or null.
Row<Item_t_america_tattoo> DecalRowOf(u32 itemID);

/// Lays the picture of one item into a decal layer of a character's skin: make-up, brows, lips, lenses, a tattoo or socks.
class PlayerTattooLoader : public Owner, public IProgressBar {
public:
    static constexpr std::string_view LuaTableName_TattooShaderMap = "TattooShaderMap";

    explicit PlayerTattooLoader(u32 tattooItemID);

    /// Returns, for each shader without decal layers, the one that replaces it. The scripts supply the list.
    static const std::map<std::string, std::string, std::less<>>& DicShaderMap();
    const Row<Item_t_america_tattoo>& TattooConfig() const { return m_configTattoo; }
    const Row<Item_t_item>& TattooItemConfig() const { return m_tattooItemConfig; }
    ItemCloth_3rdType Cloth3rdType() const;

    /// It may be called again, to reach the skin meshes of other garments.
    void PutOn(NewPlayer::ICharacterCostumeFun& owner);
    void PutOff();

    /// Returns the meshes that a slot's decals lie on, or nothing for a slot without decals.
    static std::optional<std::vector<Ref<MeshRenderer>>> GetClothRenderer(
        ItemCloth_3rdType posType, const SceneObject& playerObj);
    static void FindSkinMeshRecursive(
        const SceneObject& node, std::string_view name, std::string_view except, MeshRenderer*& renderer);
    void GetShaderField(std::string& texName, std::string& posName) const;

    float PercentComplete() const { return m_imageAsset ? m_imageAsset->Progress() : 1; }
    bool IsLoadComplete() const { return !m_imageAsset || m_imageAsset->IsDone(); }
    float Progress() const override { return PercentComplete(); }
    bool IsDone() const override { return IsLoadComplete(); }

private:
    void TryApplyTattoo();
    void TryApplyTattoo(MeshRenderer& mesh);
    void SetMatTattoo();

    Own<ImageAssetItem> m_imageAsset;
    std::vector<Ref<MeshRenderer>> m_listRenderer;
    const u32 m_tattooItemID;
    const Row<Item_t_item> m_tattooItemConfig;
    const Row<Item_t_america_tattoo> m_configTattoo;
    NewPlayer::ICharacterCostumeFun* m_owner = nullptr;
};

/// Applies the cosmetics that come with a face, in the slots where the character wears none of its own.
class PlayerFaceCosmeticsLoader : public Owner {
public:
    explicit PlayerFaceCosmeticsLoader(std::vector<u32> cosmetics) : m_arrayCosmetics(std::move(cosmetics)) {}
    /// Returns null if the item is no face, or comes without cosmetics.
    static Own<PlayerFaceCosmeticsLoader> TryCreate(u32 faceItemID);

    void PutOn(NewPlayer::ICharacterCostumeFun& owner);
    void PutOff();

private:
    void TryPutOn(u32 cosmeticsID);

    const std::vector<u32> m_arrayCosmetics;
    NewPlayer::ICharacterCostumeFun* m_owner = nullptr;
    std::map<ItemCloth_3rdType, Own<PlayerTattooLoader>> m_dicTattoo;
};

} // namespace Quovella
