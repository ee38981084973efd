#pragma once
#include "client/assets/AssetItems.h"
#include "client/config/ConfigTable.h"

struct Item_t_equip;

namespace engine {
class MeshRenderer;
}
namespace NewPlayer {
class IDanceClubBasePlayer;
}

namespace Quovella {

/// The skin of one character: it finds the skin meshes by their names, and gives them the textures and the colour of a skin item.
class SkinManager : public Owner, public IProgressBar {
public:
    CLASS_ENUM(SkinType, i32, None, Leg, Face, Body)

    static constexpr Color DefaultSkinColor{128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1};
    static constexpr std::string_view BlockColorName = "_OverlyingColor";
    static constexpr std::string_view SkinSubFolder = "Skin/";

    explicit SkinManager(NewPlayer::IDanceClubBasePlayer& owner) : m_owner(owner) {}

    static bool IsBoneChild(const SceneObject& node);
    static SkinType GetSkinType(const MeshRenderer* mesh);
    static bool IsSkin(const MeshRenderer* mesh);

    /// Without an item it is the default skin of the owner's sex.
    void SetSkinItemID(std::optional<u32> itemID);
    Color SkinColor() const;
    std::string ImageName_Leg() const;
    std::string ImageName_Body() const;
    std::string ImageName_Face() const;
    std::optional<u32> FaceID() const;

    void Reset(u32 skinItemID);
    void Default();
    /// Garments bring their own skin meshes, so this is called after each change of clothes.
    void ReApply();
    void Release();

    float PercentComplete() const;
    bool IsLoadComplete() const;
    float Progress() const override { return PercentComplete(); }
    bool IsDone() const override { return IsLoadComplete(); }

private:
    std::string ImageName(SkinType type) const;
    void LoadImage(SkinType type, MeshRenderer& mesh);

    NewPlayer::IDanceClubBasePlayer& m_owner;
    std::map<std::string, Own<ImageAssetItem>> m_dicImgAsset;
    Row<Item_t_equip> m_equipConfig;
};

} // namespace Quovella
