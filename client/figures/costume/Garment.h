#pragma once
#include "client/assets/Loads.h"
#include "client/figures/costume/ClothAssetItem.h"

namespace engine {
class SkinnedMeshRenderer;
class SpringBone;
} // namespace engine

namespace NewPlayer {

class ICharacterCostumeFun;

/// A skinned model that can be worn: its assets and, while it is worn, its instance on the wearer's bones, its spring chains
/// and its effects. Cloths and socks are made of one.
class Garment : public Owner {
public:
    Garment(Own<ClothAssetItem> asset, u32 itemId) : m_clothAsset(std::move(asset)), m_itemId(itemId) {}

    /// Loads the model and then its effects. The callback runs also if some of them fail.
    void Load(Callback<> callback);
    float PercentComplete() const;
    const ClothAssetItem& Asset() const { return *m_clothAsset; }

    /// Returns the instance, or null if the model is missing.
    SceneObject* PutOn(ICharacterCostumeFun& wearer, bool hasEffects);
    void PutOff(ICharacterCostumeFun& wearer);
    void ShowEffects(bool areShown) const;

private:
    void LoadEffects(Callback<> callback);
    void BuildChain(ICharacterCostumeFun& wearer, const DynamicBoneElement& chain);
    SceneObject* BuildBone(ICharacterCostumeFun& wearer, const DynamicBoneElement& chain, const std::string& name);
    void Rebind(ICharacterCostumeFun& wearer, SkinnedMeshRenderer& mesh) const;
    void AddEffect(ICharacterCostumeFun& wearer, const EffectElement& effect);

    const Own<ClothAssetItem> m_clothAsset;
    const u32 m_itemId;
    Loads m_effectLoads;
    std::map<std::string, EffectAssetItem*, std::less<>> m_effectAssets; // The loads keep them.

    Ref<SceneObject> m_instance;
    std::map<std::string, Ref<SpringBone>> m_dynamicBoneDic;
    std::map<std::string, Ref<SceneObject>> m_createBoneDic;
    std::vector<Ref<SceneObject>> m_effectList;
};

/// Hangs an object below another one, at scale 1 and on the given layer.
void HangBelow(SceneObject& object, SceneObject& parent, const Vec3& position, const Vec3& angles, int layer);

/// Gives the current ramp to every skinned mesh of a model that has none.
void FillRamps(SceneObject& model);

} // namespace NewPlayer
