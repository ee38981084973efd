#pragma once
#include "client/figures/avatar/PlayerCostumeBase.h"
#include "client/figures/costume/Garment.h"

namespace NewPlayer {

/// Socks that replace the material of the legs, and may bring a model too. Avatars wear their socks as decals instead.
class PlayerSocks : public PlayerCostumeBase {
public:
    CLASS_ENUM(SockType, i32, Model, Texture)

    explicit PlayerSocks(const DiscolorCustomData& request);

    const SockType sockType;

    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void Destroy() override;
    void SwitchOptimize() override;
    void RefreshDecals() override { ChangeMaterial(true); }
    void ChangeMaterial(bool toPutOnSock);

private:
    float PercentComplete() const override;
    void LoadAssets() override;
    Shared<const Texture> SockTexture(bool isMask) const;

    Own<Garment> m_garment; // Of model socks.
    Loads m_images; // Of texture socks. It keeps the two below.
    ImageAssetItem *m_imageAsset = nullptr, *m_imageAssetA = nullptr;
};

} // namespace NewPlayer
