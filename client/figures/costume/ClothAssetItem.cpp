/*
 * Decodes the JSON records that tell how a garment hangs on its wearer, and loads them as side
 * assets once the model is there. Each LoadSide raises a count, and each answer, even a failed
 * one, lowers it in OnSideLoaded; the last one reports the whole item as loaded. Socks replace the
 * set of side assets but share the counting.
 */
#include "client/figures/costume/ClothAssetItem.h"

#include <nlohmann/json.hpp>

#include "engine/base/Text.h"

namespace Common {

namespace {

template <class T>
Shared<const T> RecordOf(const Json& json)
{
    T record;
    FromJson(json, record);
    return MakeShared<const T>(std::move(record));
}

struct SkinnedInfoSet {
    std::map<std::string, Shared<const SkinnedInfo>, std::less<>> m_byKey;

    // The keys are taken over as they stand, so the file must already use mesh names with "_bone"
    // behind them, by which Garment looks them up.
    static Shared<const SkinnedInfoSet> Decode(const AssetSource& source)
    {
        const Json json = ParseJson(source.m_bytes);
        SkinnedInfoSet set;
        for (auto entry = json.begin(); entry != json.end(); ++entry)
            set.m_byKey[entry.key()] = RecordOf<SkinnedInfo>(*entry);
        return MakeShared<const SkinnedInfoSet>(std::move(set));
    }
};

} // namespace

Shared<const SkinnedInfo> SkinnedInfo::Decode(const AssetSource& source)
{
    return RecordOf<SkinnedInfo>(ParseJson(source.m_bytes));
}

Shared<const ClothConfigData> ClothConfigData::Decode(const AssetSource& source)
{
    return RecordOf<ClothConfigData>(ParseJson(source.m_bytes));
}

// The path {"Body", "Left Sleeve"} gives "config@bone@body@left_sleeve".
std::string ClothAssetItem::GetBoneAssetName(const std::vector<std::string>& path)
{
    return "config@bone@" + ToLower(Replace(Join(path, "@"), " ", "_"));
}

// Without a model there are no meshes to ask side assets for, so the item reports at once.
void ClothAssetItem::OnLoadSucceed()
{
    if (Prefab())
        return LoadSides();
    Log::Error("Load asset failed, full path: {0}", AddressName());
    ModelAssetItem::OnLoadSucceed();
}

void ClothAssetItem::LoadSides()
{
    for (const std::vector<std::string>& path : Prefab()->PathsOf("SkinnedMeshRenderer"))
        LoadSide<SkinnedInfo>(GetBoneAssetName(path), [this, key = path.back() + "_bone"](Shared<const SkinnedInfo> info) {
            if (info)
                SkinnedInfoDics[key] = std::move(info);
        });
    LoadSide<ClothConfigData>(ToLower(Name()) + "_config", [this](auto config) { ClothConfig = config; });
}

void ClothAssetItem::OnSideLoaded()
{
    if (--m_pendingSides == 0)
        ModelAssetItem::OnLoadSucceed();
}

// Ending m_sides runs the releases that LoadSide has registered, and the count goes back to 0 for
// another load.
void ClothAssetItem::AddressRelease()
{
    m_sides.End();
    m_pendingSides = 0;
    SkinnedInfoDics.clear();
    ClothConfig = nullptr;
    ModelAssetItem::AddressRelease();
}

void SocksAssetItem::LoadSides()
{
    // One asset fills the whole map here, where other garments load one for each mesh.
    LoadSide<SkinnedInfoSet>(AddressName() + "_skinnedinfo", [this](Shared<const SkinnedInfoSet> set) {
        if (set)
            SkinnedInfoDics = set->m_byKey;
    });
    LoadSide<ClothConfigData>(AddressName() + "_config", [this](auto config) { ClothConfig = config; });
    LoadSide<Texture>(AddressName() + "_texture", [this](auto picture) { texture = picture; });
    LoadSide<Texture>(AddressName() + "_texture_a", [this](auto picture) { texture_a = picture; });
}

void SocksAssetItem::AddressRelease()
{
    texture = texture_a = nullptr;
    ClothAssetItem::AddressRelease();
}

} // namespace Common
