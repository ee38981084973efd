#pragma once
#include "client/assets/AssetItems.h"
#include "client/figures/avatar/PlayerCostumeBase.h"

namespace NewPlayer {

/// A part that is one model from the equipment folder, and is not bound to the wearer's skeleton: an accessory or a mount.
class ModelPart : public PlayerCostumeBase {
public:
    using PlayerCostumeBase::PlayerCostumeBase;
    void Destroy() override;

protected:
    /// Makes the part's object. Returns false if the model is missing.
    bool Instantiate();

private:
    float PercentComplete() const override { return m_itemAsset ? m_itemAsset->Progress() : 0; }
    void LoadAssets() override;

    Own<ModelAssetItem> m_itemAsset;
};

} // namespace NewPlayer
