#pragma once
#include "client/figures/avatar/PlayerCostumeBase.h"

namespace Common {
class ImageAssetItem;
}
namespace engine {
class SkinnedMeshRenderer;
}
namespace Quovella {
class PlayerFaceCosmeticsLoader;
}

namespace NewPlayer {

class Garment;

/// A skinned garment: hair, coat, pants, shoes, one-piece outfits, the face, a necklace or gloves.
class PlayerCloth : public PlayerCostumeBase {
public:
    explicit PlayerCloth(const DiscolorCustomData& request);
    ~PlayerCloth() override;

    bool IsFace() const { return ItemType == ItemCloth_3rdType::Face; }
    /// Returns the garment's main mesh while it is worn, or null.
    SkinnedMeshRenderer* Renderer() const { return GetClothRenderer(ItemType, *this); }
    /// Returns the mesh on the instance's root, else that of the first child that is named after the slot.
    static SkinnedMeshRenderer* GetClothRenderer(ItemCloth_3rdType type, const PlayerCostumeBase& cloth);

    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void Destroy() override;
    void SwitchOptimize() override;
    void RefreshDecals() override { ResetFaceDefaultCosmetics(); }
    std::optional<float> GetFootOffset() const override;

    void ApplyEquipConfig();
    void ApplyFootOffset();
    void ResetFaceDefaultCosmetics();

    void ResetDiscolor(const DiscolorCustomData& request) override;
    void ResetDiscolor(const OrderedMap<u32, ItemDiscolor>& byItem);
    void ResetDiscolor(std::optional<ItemDiscolor> record);

private:
    float PercentComplete() const override;
    void LoadAssets() override;
    void ApplyMainTexture(SkinnedMeshRenderer& mesh);
    void ApplyOverlyColor(SkinnedMeshRenderer& mesh) const;
    ItemDiscolor DyeFor(u32 wearer) const;
    void ApplyDiscolor();

    Own<Garment> m_garment;
    std::optional<ItemDiscolor> m_itemDiscolor;
    Callback<Modules::UI::Discolor*> m_discolorScript;
    std::map<std::string, Own<ImageAssetItem>, std::less<>> m_imageAssets;
    Own<Quovella::PlayerFaceCosmeticsLoader> m_faceCosmeticsLoader;
};

} // namespace NewPlayer
