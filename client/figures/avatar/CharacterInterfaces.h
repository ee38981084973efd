#pragma once
#include "client/assets/AssetItems.h"
#include "client/figures/pinch/QVPinchFace.h"
#include "client/role/bag/ClothSlot.h"

// The interfaces through which costume parts, the pinched face and the dance reach an avatar, a baby or a wedding character.

namespace engine {
class MeshRenderer;
class SpringCollider;
} // namespace engine
namespace Quovella {
class SkinManager;
}

namespace NewPlayer {

class PlayerCostumeBase;

/// What costume parts and the skin need of their wearer.
class ICharacterCostumeFun {
public:
    virtual ~ICharacterCostumeFun() = default;

    Ref<SceneObject> gameObject; // The body. It is null until the figure has been assembled.
    Own<MaterialAssetItem> leg_materialAsset, sock_leg_materialAsset;
    std::vector<Ref<MeshRenderer>> CostumeSmrList; // Worn cloths add and remove their skinned meshes.
    std::map<std::string, Ref<SceneObject>, std::less<>> BoneCollectDic; // Worn cloths add and remove their spring chains.
    std::vector<Ref<SpringCollider>> BoneColliderList; // Every spring chain avoids these.
    Ref<Quovella::QVPinchFace> PinchFace;
    bool IsOpenOptimize = false; // Optional effects and accessories are hidden.
    bool IsPlayingEnterEffect = false; // The effects of cloths are hidden meanwhile.
    bool IsPlayVehicleEffect = false; // A mount plays its sounds.

    SceneObject* GetBone(std::string_view boneName) const
    {
        const auto found = BoneCollectDic.find(boneName);
        return found == BoneCollectDic.end() ? nullptr : found->second.Get();
    }
    /// Returns the point on the ground below the skeleton, which carries the shadow and effects.
    virtual SceneObject& FootTrans() = 0;
    virtual void SetSmrFace(MeshRenderer* smr, bool isStatic) = 0;
    virtual Quovella::SkinManager& Skin() = 0;
    /// Shoes tell how far they lift the wearer.
    virtual void ApplyFootOffset(float /*offset*/) {}
    /// Returns the part that is shown in a slot, else the slot's default part, else null.
    virtual PlayerCostumeBase* GetCurCloth(ItemCloth_3rdType type) const = 0;
};

class ICharacterEmotion {
public:
    virtual ~ICharacterEmotion() = default;
    virtual void SetEmotionState(int index, float value) = 0;
    virtual void CleaAllEmotionState() = 0;
};

/// What the pinched face needs of its owner.
class IDanceClubBasePlayer {
public:
    virtual ~IDanceClubBasePlayer() = default;
    virtual SceneObject* ModelObj() const = 0;
    virtual u8 Sex() const = 0;
    virtual const Quovella::QVPinchFace::Data& DataPinchFace() const = 0;
    virtual std::optional<u32> CurFaceID() const = 0;
};

} // namespace NewPlayer
