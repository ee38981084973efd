#pragma once
#include "client/config/ConfigTable.h"

// Symbols in chat lines, and what players share outside the game.

enum class MallCurrencyType : int;

/// Sets of symbols. "#13#" in a line is the third one of set 1, the sprite "1/3"; a moving one has "1/3/1" and so on.
struct Item_t_symbol {
    u32 f_ID{}; // one digit
    Cell f_Name_old;
    u16 f_MaxNum{}; // symbols from 1
    u8 f_bGIF{}; // 1: they move
    u8 f_bBuy{}; // 1: for sale
    MallCurrencyType f_Curreney{};
    u32 f_Price{}, f_DueTime{};

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_ID, f_Name_old, f_MaxNum, f_bGIF, f_bBuy, Width<u8>(f_Curreney), f_Price, f_DueTime)
};
struct Config_t_symbol : ConfigTable<Config_t_symbol, &Item_t_symbol::f_ID> {
    static constexpr std::string_view kName = "t_symbol";
};

/// The first share of the day is rewarded by the row with the index 1.
struct Item_t_facebook {
    u32 f_Index{};
    Cell f_RewardID; // a reward text
    FIELDS(f_Index, f_RewardID)
};
struct Config_t_facebook : RowTable<Config_t_facebook, Item_t_facebook> {
    static constexpr std::string_view kName = "t_facebook";

    Row<Item_t_facebook> GetConfig(u32 key) const { return FirstRow(&Item_t_facebook::f_Index, key); }
};

/// What a share says, and where it leads.
struct Item_t_share {
    u32 f_ID{};
    u8 f_mobile_platform{}; // an eMobilePlatform
    u8 f_share_platform{}; // an eSharePlatform
    Cell f_title_old, f_title_url, f_text_old, f_image_url;

    std::string f_title() const { return Localise(f_title_old); }
    std::string f_text() const { return Localise(f_text_old); }
    FIELDS(f_ID, f_mobile_platform, f_share_platform, f_title_old, f_title_url, f_text_old, f_image_url)
};
struct Config_t_share : RowTable<Config_t_share, Item_t_share> {
    static constexpr std::string_view kName = "t_share";

    CLASS_ENUM(eMobilePlatform, u8, Android, iOS)
    CLASS_ENUM(eSharePlatform, u8, WeChat, WeChatMoments, QQ, QZone, SinaWeibo)

    /// Of several rows the last one.
    Row<Item_t_share> GetConfig(eMobilePlatform mobilePlat, eSharePlatform sharePlat) const;
};
