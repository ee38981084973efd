#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/ClothRecords.h"

namespace Common {

/// The wearer's bones that drive one skinned mesh, in the order of its joints.
struct SkinnedInfo {
    std::vector<std::string> BoneNames;
    std::string RootBone;
    FIELDS(BoneNames, RootBone)

    static Shared<const SkinnedInfo> Decode(const AssetSource& source);
};

/// A chain of swinging bones that a garment adds to its wearer.
struct DynamicBoneElement {
    std::string RootBone;
    std::vector<BoneInfo> Bones;
    float m_Radius = 0, m_Damping = 0, m_Elasticity = 0, m_Stiffness = 0, m_Inert = 0;
    FIELDS(RootBone, Bones, m_Radius, m_Damping, m_Elasticity, m_Stiffness, m_Inert)
};

struct ClothConfigData {
    std::vector<EffectElement> Effects;
    std::vector<DynamicBoneElement> DynamicBones;
    FIELDS(Effects, DynamicBones)

    static Shared<const ClothConfigData> Decode(const AssetSource& source);
};

/// A garment's model with its side assets. It counts as loaded when the model has come, and is done when they have too.
class ClothAssetItem : public ModelAssetItem {
public:
    using ModelAssetItem::ModelAssetItem;

    /// The key is the name of a mesh's object with "_bone" behind it. A missing asset has no entry.
    std::map<std::string, Shared<const SkinnedInfo>, std::less<>> SkinnedInfoDics;
    Shared<const ClothConfigData> ClothConfig;

    /// The path is the names of the objects from the model's root down to the mesh.
    static std::string GetBoneAssetName(const std::vector<std::string>& path);

    bool IsDone() const override { return ModelAssetItem::IsDone() && m_pendingSides == 0; }

protected:
    virtual void LoadSides();
    void AddressRelease() override;

    /// The handler gets null if the load fails.
    template <class T>
    void LoadSide(const std::string& address, std::function<void(Shared<const T>)> take)
    {
        const auto load = Assets::Begin<T>(address);
        ++m_pendingSides;
        m_sides.AtEnd([load] { load->Release(); });
        load->OnDone(m_sides([this, take](const Shared<const T>& asset) {
            take(asset);
            OnSideLoaded();
        }));
    }

private:
    void OnLoadSucceed() override;
    void OnSideLoaded();

    int m_pendingSides = 0;
    Lifetime m_sides;
};

/// The model of a pair of socks. One side asset holds the bone lists of all its meshes, by their keys.
class SocksAssetItem : public ClothAssetItem {
public:
    using ClothAssetItem::ClothAssetItem;

    Shared<const Texture> texture, texture_a; // The second is the mask.

private:
    void LoadSides() override;
    void AddressRelease() override;
};

} // namespace Common
