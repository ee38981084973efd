/*
 * Gathers path prefixes for pictures as compile-time constants, without any code that joins or
 * checks them. Being static constexpr members, they need no definition in a source file, and as
 * views of string literals they stay valid for the whole run. Whoever builds a path has to know
 * whether the chosen prefix brings its own slash.
 */
#pragma once
#include <string_view>

namespace Modules::UI {

/// Where the features find their pictures. Some end with a slash and some do not; names are appended as they are.
struct TextureFolders {
    // No slash at the end: appending "a" gives "Beautify/Icona", so the caller has to put the
    // slash in between. With "ItemIcon/" below, the same step gives "ItemIcon/a".
    static constexpr std::string_view Str_BeautifyIconFolderName = "Beautify/Icon";
    static constexpr std::string_view Str_ItemIconFolderName = "ItemIcon/";
    static constexpr std::string_view Str_ModeIconFolderName = "ModeIcon/";
    static constexpr std::string_view Str_CreateRoomFolderName = "CreateRoomIcon/";
    static constexpr std::string_view Str_RoomIconFolderName = "DanceRoomIcon/";
    static constexpr std::string_view Str_SongIconFolderName = "SongIcon/";
    static constexpr std::string_view Str_RoleIconFolderName = "RoleIcon/";
    static constexpr std::string_view Str_DanceGroupIconFolderName = "DanceGroupIcon/";
    static constexpr std::string_view Str_BGTxFolderName = "UI_BG/";
    static constexpr std::string_view Str_SpiritImageTxFolderName = "SpiritImage/";
    static constexpr std::string_view Str_StarSignFolderName = "StarSignImage/";
    static constexpr std::string_view Str_RoomItemModelFlag = "RoomModelFlag/";
    static constexpr std::string_view Str_ChallengeIcon = "ChallengeIcon/";
    static constexpr std::string_view Str_PokedexIcon = "Pokedex/";
    static constexpr std::string_view Str_AchievementIcon = "Achievement/";
    static constexpr std::string_view Str_StarlightTheatreAlbumIcon = "StarlightTheatre/AlbumIcon/";
    // This one and the next two have no slash at the end, unlike the "IdolRoad/" that follows
    // them.
    static constexpr std::string_view Str_TrackLineFolderName = "TrackLine";
    static constexpr std::string_view Str_MallHotTxFolderName = "MallRecommedTx";
    static constexpr std::string_view Str_IdolIconFolderName = "Idol";
    static constexpr std::string_view Str_IdolRoadCountryAndCity = "IdolRoad/";
    static constexpr std::string_view Str_NewFlashTxFolderName = "NewFlashTx";
    static constexpr std::string_view StrTopVipFolderName = "VIPIcon/TopVip/";
    static constexpr std::string_view ActivityBg = "Activity/Bg/";
    static constexpr std::string_view Str_RingIcon = "RingIcon/";
    static constexpr std::string_view Str_ScenePay = "ScenePay/";
    static constexpr std::string_view Str_BadgeIcon = "BadgeIcon/";
    static constexpr std::string_view Str_HelpImage = "Help/";
    static constexpr std::string_view Str_PartyRoom = "PartyRoom";
    // The value is spelled differently from the member's name. Paths are built from the value, so
    // changing it makes them point to another folder.
    static constexpr std::string_view Str_DanceVOS = "Dacne_VOS";
    static constexpr std::string_view Str_PersonalBg = "Personal/Bg";
    static constexpr std::string_view Str_NoviceGuide = "NoviceGuide/";

    // Nothing in the client uses these yet; scripts and content may.
    static constexpr std::string_view AssetBundleSuffix = ".u";
    static constexpr std::string_view Str_HornBGFolderName = "HornBG/";
    static constexpr std::string_view Str_HeadFrame = "PlayerFrame/";
    static constexpr std::string_view Str_PersonalTheme = "Personal/Theme/";
    // No slash here, although its neighbours above and below have one.
    static constexpr std::string_view Str_PersonalMood = "Personal/Mood";
    // The common parent of the theme, mood and background folders; each of those spells it out
    // again, so a change here does not reach them.
    static constexpr std::string_view Str_Personal = "Personal/";
};

} // namespace Modules::UI
