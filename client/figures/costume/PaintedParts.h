#pragma once
#include "client/figures/avatar/PlayerCostumeBase.h"
#include "client/figures/costume/PlayerTattooLoader.h"

// The costume parts that bring no model, and change the materials of other parts instead.

namespace NewPlayer {

/// Such a part is loaded at once. Its pictures load when it is put on.
class PaintedPart : public PlayerCostumeBase {
public:
    explicit PaintedPart(const DiscolorCustomData& request) : PlayerCostumeBase(request, eCostumeType::Cloth) {}
    void Destroy() override { PutOff(); }
    float Progress() const override { return IsPutOn() ? PercentComplete() : 1; }

private:
    void LoadAssets() override { OnLoaded(); }
};

class PlayerSkin : public PaintedPart {
public:
    using PaintedPart::PaintedPart;
    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void Destroy() override { m_owner = nullptr; } // A wearer that ends needs no default skin.

private:
    float PercentComplete() const override;
};

/// A decal: make-up, brows, lips, lenses, a tattoo or socks.
class PlayerTattoo : public PaintedPart {
public:
    using PaintedPart::PaintedPart;
    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void RefreshDecals() override;

private:
    float PercentComplete() const override { return m_tattooLoader->PercentComplete(); }

    const Own<Quovella::PlayerTattooLoader> m_tattooLoader = New<Quovella::PlayerTattooLoader>(ItemID);
};

/// Swaps the texture of the face's eyelashes.
class PlayerEyelash : public PaintedPart {
public:
    using PaintedPart::PaintedPart;
    Row<Item_t_america_tattoo> TattooConfig() const { return Quovella::DecalRowOf(ItemID); }

    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void RefreshDecals() override;

private:
    float PercentComplete() const override { return m_imageAsset ? m_imageAsset->Progress() : 0; }
    void ApplyEyelash();
    void SetMatEyelash();

    Own<ImageAssetItem> m_imageAsset;
    Ref<MeshRenderer> m_renderer;
    std::optional<Shared<const Texture>> m_oldTexture; // It is set once the swap has happened.
};

} // namespace NewPlayer
