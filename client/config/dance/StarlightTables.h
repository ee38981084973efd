#pragma once
#include "client/config/ConfigTable.h"

// The single-player song campaign: themes hold albums, albums hold songs. Of rows with one id the first counts.

struct Item_t_perform_theme {
    u8 f_ThemeID{};
    Cell f_ThemeName_old;
    u8 f_ThemeStar{};
    Cell f_AlbumList; // album ids: 1|2
    u32 f_UnlockLevel{}; // player level from which it is open

    std::string f_ThemeName() const { return Localise(f_ThemeName_old); }

    const std::vector<u32>& AlbumIds() const;

    FIELDS(f_ThemeID, f_ThemeName_old, f_ThemeStar, f_AlbumList, f_UnlockLevel)

private:
    Cached<std::vector<u32>> m_albumIds;
};
struct Config_t_perform_theme : RowTable<Config_t_perform_theme, Item_t_perform_theme> {
    static constexpr std::string_view kName = "t_perform_theme";

    Row<Item_t_perform_theme> GetById(i32 themeId) const { return FirstRow(&Item_t_perform_theme::f_ThemeID, themeId); }
};

struct Item_t_perform_album {
    u32 f_AlbumID{};
    u32 f_FrontAlbum{}; // the album before it
    Cell f_AlbumName_old, f_AlbumCover;
    Cell f_RewardConditions; // songs with grade S that each reward needs: 3|6|9
    Cell f_RewardMale, f_RewardFemale;

    std::string f_AlbumName() const { return Localise(f_AlbumName_old); }

    const std::vector<i32>& RewardConditions() const;

    FIELDS(f_AlbumID, f_FrontAlbum, f_AlbumName_old, f_AlbumCover, f_RewardConditions, f_RewardMale, f_RewardFemale)

private:
    Cached<std::vector<i32>> m_rewardConditions;
};
struct Config_t_perform_album : RowTable<Config_t_perform_album, Item_t_perform_album> {
    static constexpr std::string_view kName = "t_perform_album";

    Row<Item_t_perform_album> GetById(i32 albumId) const { return FirstRow(&Item_t_perform_album::f_AlbumID, albumId); }
};

struct Item_t_perform_music {
    u32 f_AlbumID{};
    u16 f_MusicIndex{}; // place in the album; the server knows the song by it
    u32 f_MusicID{};
    u8 f_MusicMode{}; // 1 bubble, 2 audition, 3 dynamic, 4 track
    u8 f_MusicStar{}; // star level of the chart
    Cell f_FirstAward; // for the first clear; f_Award for later ones
    Cell f_Award, f_DifficultText_old;
    u8 f_DifficultStar{};

    std::string f_DifficultText() const { return Localise(f_DifficultText_old); }
    FIELDS(
        f_AlbumID, f_MusicIndex, f_MusicID, f_MusicMode, f_MusicStar, f_FirstAward, f_Award, f_DifficultText_old, f_DifficultStar)
};
struct Config_t_perform_music : RowTable<Config_t_perform_music, Item_t_perform_music> {
    static constexpr std::string_view kName = "t_perform_music";

    /// The songs of an album in their order.
    Rows<Item_t_perform_music> GetMusicsByAlbum(u32 albumId) const;
};

/// What an assisting player adds to the score.
struct Item_t_perform_assist {
    u8 f_RoleType{};
    u32 f_ScoreAddition{};
    FIELDS(f_RoleType, f_ScoreAddition)
};
struct Config_t_perform_assist : RowTable<Config_t_perform_assist, Item_t_perform_assist> {
    static constexpr std::string_view kName = "t_perform_assist";

    Row<Item_t_perform_assist> GetByRoleType(i32 roleType) const
    {
        return FirstRow(&Item_t_perform_assist::f_RoleType, roleType);
    }
};
