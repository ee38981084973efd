/*
 * Supplies the prefixes and folder names from which the asset items build their addresses: the
 * kind's AssetAbsPath first, then a subfolder, then the asset's name. Image, animation, effect and
 * model paths pass through AssetAddress, which lowers the case and turns slashes into "@", so
 * capitals here make no difference to the address. Audio and scene addresses are only put in lower
 * case, so their constants carry the "@" themselves.
 */
#pragma once
#include <string_view>

// The folders that assets are filed under. With a name behind them they make an address.

namespace Common {

/// Art of the other languages has the language's name before its address.
inline constexpr std::string_view kLanguageOfPlainArt = "Chinese";

// ImageAssetItem strips the slashes at the end of the subfolder and adds one "@" itself. "Image/",
// "Socks/" and a name "A1" become "image@socks@a1", with or without the last slash of "Socks/".
struct ImageAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Image/";
    static constexpr std::string_view Subfolder_Socks = "Socks/";
    static constexpr std::string_view Subfolder_AnimationCard = "AnimCard/"; // not used yet
    static constexpr std::string_view Subfolder_BabyFace = "BabyFace/";
    static constexpr std::string_view Subfolder_Tattoo = "Tattoo/";
    static constexpr std::string_view Subfolder_Cloth = "Cloth/";
    static constexpr std::string_view Subfolder_Ramp = "Ramp/";
    static constexpr std::string_view Subfolder_UIBg = "ui_bg/";
};

// AnimAssetItem joins subfolder and name as they are, so each subfolder needs its closing slash.
// "Dance/male/" and "Wave" give "animation@dance@male@wave"; without the slash the end would be
// "malewave".
struct AnimAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Animation/";
    static constexpr std::string_view SubFolder_DanceMale = "Dance/male/";
    static constexpr std::string_view SubFolder_DanceFemale = "Dance/female/";
    static constexpr std::string_view SubFolder_BabyDance = "BabyDance/";
    static constexpr std::string_view SubFolder_Male = "Male/";
    static constexpr std::string_view SubFolder_Female = "Female/";
    static constexpr std::string_view SubFolder_Baby = "Baby/";
    static constexpr std::string_view SubFolder_ClildBoy = "child_boy/";
    static constexpr std::string_view SubFolder_ClildGirl = "child_girl/";
    static constexpr std::string_view SubFolder_ClildPhoto = "Child/Photo/";
};

// EffectAssetItem puts the "@" before the name itself, as for images, while inner slashes stay as
// levels: "UI/Dance/" with "Star" gives "effect@ui@dance@star".
struct EffectAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Effect/";
    static constexpr std::string_view Subfolder_Cloth = "Cloth/";
    static constexpr std::string_view Subfolder_UI = "UI/";
    static constexpr std::string_view Subfolder_Taiko = "UI/taigu/";
    static constexpr std::string_view Subfolder_UI_Dance = "UI/Dance/";
    static constexpr std::string_view Subfolder_UI_StarSign = "UI/StarSign/";
    static constexpr std::string_view Subfolder_UI_Spirit = "UI/Spirit/"; // not used yet
    static constexpr std::string_view Subfolder_Scene = "Scene/";
    static constexpr std::string_view Subfolder_Scene_Spirit = "Scene/Spirit/";
    static constexpr std::string_view Subfolder_Scene_God = "Scene/shouhusheng/";
    static constexpr std::string_view Subfolder_Scene_Dance = "Scene/Dance/";
    static constexpr std::string_view Subfolder_Scene_StarSign = "scene/starsignmodel/"; // not used yet
    static constexpr std::string_view Subfolder_UI_Liwu = "UI/Liwu/";
    static constexpr std::string_view Subfolder_UI_WaitRoom = "UI/WaitRoom/";
    // "ui/" and "UI/" lead to the same "effect@ui@" addresses, since the case is lowered.
    static constexpr std::string_view Subfolder_UI_StarlightTheatre = "ui/starlighttheatre/";
    static constexpr std::string_view Subfolder_UI_Society = "UI/Society/";
    static constexpr std::string_view Subfolder_UI_Ring = "ui/jiezhi/";
    static constexpr std::string_view Subfolder_UI_SevenDays = "ui/7day/";
    // The folder's word differs from the constant's, so look for "beautifulcard" when searching
    // the addresses.
    static constexpr std::string_view Subfolder_UI_BlindBox = "ui/beautifulcard/";
    static constexpr std::string_view Subfolder_UI_Info = "ui/mingpianbaijin/";
    static constexpr std::string_view Subfolder_UI_GuideHelp = "ui/help/";
    static constexpr std::string_view Subfolder_UI_Kaiqi = "ui/kaiqi/";
    static constexpr std::string_view Subfolder_UI_Pingjia = "UI/pingjia/";
    static constexpr std::string_view Subfolder_UI_QV = "UI/Quovella/";
};

// Models and materials both start from this prefix. Their subfolders are joined without a
// separator, so each must end in a slash or an "@".
struct ModelAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Model/";
    static constexpr std::string_view SubFolder_Char = "Character/";
    static constexpr std::string_view SubFolder_Baby = "Baby/";
    static constexpr std::string_view SubFolder_Stage = "Stage/";
    static constexpr std::string_view SubFolder_Cloth = "Cloth/";
    static constexpr std::string_view SubFolder_Item = "Item/"; // not used yet
    static constexpr std::string_view SubFolder_Equip = "Equip/";
    static constexpr std::string_view SubFolder_Material = "Material/";
    static constexpr std::string_view SubFolder_Wishing = "Stage/XuYuanChi/";
    static constexpr std::string_view SubFolder_Rank = "Stage/Rank/";
    static constexpr std::string_view SubFolder_StageSpirit = "Stage/Spirit/";
    // Separate from SubFolder_StageSpirit: this one gives "model@spirit@", the other
    // "model@stage@spirit@".
    static constexpr std::string_view SubFolder_ModelSpirit = "Spirit/";
    static constexpr std::string_view SubFolder_Courtyard = "Stage/Courtyard/";
    static constexpr std::string_view SubFolder_ModelOther = "other/";
    static constexpr std::string_view SubFolder_BabyCloth = "BabyCloth/";
    // AssetAddress leaves an "@" as it is, so this gives "model@stage@wedding@" just as slashes
    // would.
    static constexpr std::string_view SubFolder_StageWedding = "stage@wedding@";
};

// The underscore ties the prefix to the subfolder as one level: "Audio_", "Music@" and "Song1"
// give "audio_music@song1". AudioAssetItem doesn't replace slashes, so a slash in place of an "@"
// here would stay in the address.
struct AudioAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Audio_";
    static constexpr std::string_view SubFolder_Music = "Music@";
    static constexpr std::string_view SubFolder_Effect = "Effect@";
};

// Holds whole scene names besides the prefix. SceneAssetItem would turn "marry_scene" into
// "scene@marry_scene".
struct SceneAssetHelp {
    static constexpr std::string_view AssetAbsPath = "Scene@";
    static constexpr std::string_view MarrySceneName = "marry_scene";
    static constexpr std::string_view PartySceneName = "party_scene";
    static constexpr std::string_view BirthdayPartySceneName = "party_scene_birthday";
};

/// Data assets: lane charts and the like.
struct SOAssetHelp {
    static constexpr std::string_view AssetAbsPath = "AssetData/"; // not used yet
};

struct PlayableAssetHelp {
    // PlayableAssetItem::SetName falls back on this name. It must stay in lower case, because
    // HasAsset compares exactly and is given a lowered name there.
    static constexpr std::string_view DefaultName = "default1";

    /// Whether there is a timeline of this very name. Songs with one of their own join the list with their content.
    static constexpr bool HasAsset(std::string_view assetName) { return assetName == DefaultName; }
};

} // namespace Common
