#pragma once
#include "client/config/ConfigTable.h"

// What decorates a player: profile, chat bubbles, action cards, moods and names.

enum class Sex_Type : int;

struct Item_t_Dressup {
    u32 f_ItemID{}, f_FirstOrder{};
    u32 f_Type{}; // 1 theme, 2 background
    Cell f_Resources; // image of the background, unless it has an effect
    Cell f_Effect;
    u32 f_Unlock{}; // 1: the mall sells it
    FIELDS(f_ItemID, f_FirstOrder, f_Type, f_Resources, f_Effect, f_Unlock)
};
struct Config_t_Dressup : ConfigTable<Config_t_Dressup, &Item_t_Dressup::f_ItemID> {
    static constexpr std::string_view kName = "t_Dressup";

    const Rows<Item_t_Dressup>& GetThemeList() const { return OfType(1); }
    const Rows<Item_t_Dressup>& GetBgList() const { return OfType(2); }
    const Rows<Item_t_Dressup>& GetAllDressUp() const { return KeyedRows(); }

private:
    const Rows<Item_t_Dressup>& OfType(u32 type) const;

    CachedBy<u32, Rows<Item_t_Dressup>> m_byType;
};

struct Item_t_Headframe {
    u32 f_HeadframeID{}, f_FirstOrder{};
    FIELDS(f_HeadframeID, f_FirstOrder)
};
struct Config_t_Headframe : ConfigTable<Config_t_Headframe, &Item_t_Headframe::f_HeadframeID> {
    static constexpr std::string_view kName = "t_Headframe";

    const Rows<Item_t_Headframe>& HeadFrameList() const { return KeyedRows(); }
};

struct Item_t_beautify_bubble {
    u32 f_Index{};
    Cell f_Name_old, f_Icon, f_Resource;
    u32 f_Order{};
    Cell f_Desc; // how to get it; shown in place of the price
    Cell f_Price; // currency,price

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_Index, f_Name_old, f_Icon, f_Resource, f_Order, f_Desc, f_Price)
};
struct Config_t_beautify_bubble : RowTable<Config_t_beautify_bubble, Item_t_beautify_bubble> {
    static constexpr std::string_view kName = "t_beautify_bubble";
};

struct Item_t_beautify_card {
    u32 f_Index{};
    u32 f_Type{}; // 0 top, 1 bottom, 2 side, 3 frame, 4 background, 5 set
    Cell f_Name, f_Icon;
    Cell f_Resource; // image; without one f_Effect serves
    u32 f_Order{};
    Cell f_Desc; // how to get it; shown in place of the price
    Cell f_Price; // currency,price
    Cell f_Effect;
    u32 f_Exchange{}; // the offer that brings it
    Cell f_ExchangeName, f_ExchangeIcon;
    FIELDS(f_Index, f_Type, f_Name, f_Icon, f_Resource, f_Order, f_Desc, f_Price, f_Effect, f_Exchange, f_ExchangeName,
        f_ExchangeIcon)
};
struct Config_t_beautify_card : ConfigTable<Config_t_beautify_card, &Item_t_beautify_card::f_Index> {
    static constexpr std::string_view kName = "t_beautify_card";

    /// The profile setting that a part belongs to, an EBeautifySetting.
    static u8 GetType(Row<Item_t_beautify_card> card);

    const Rows<Item_t_beautify_card>& GetMergeCard() const;
    Rows<Item_t_beautify_card> GetMergeCardByExchangeId(u32 exchangeId) const;

private:
    Cached<Rows<Item_t_beautify_card>> m_merged;
};

struct Item_t_mood {
    u32 f_moodID{};
    Cell f_Name_old;
    u32 f_FirstOrder{};
    Cell f_Moodcolor, f_IconName;

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_moodID, f_Name_old, f_FirstOrder, f_Moodcolor, f_IconName)
};
struct Config_t_mood : ConfigTable<Config_t_mood, &Item_t_mood::f_moodID> {
    static constexpr std::string_view kName = "t_mood";

    const Rows<Item_t_mood>& MoodList() const { return KeyedRows(); }
};

struct Item_t_animation_card {
    u32 f_id{};
    Cell f_name_old;
    Cell f_animation; // the names begin with it: "…_qishi", "…_daiji"
    u8 f_type{}; // an eActionCardType
    u32 f_item{};
    Cell f_load_item; // model that the asking dancer holds, and the other one
    Cell f_load_item_passive;
    u8 f_anim_type{}; // an eCardAnimType
    u8 f_player_count{}; // 1 or 2
    Sex_Type f_ask_gender{}, f_receive_gender{};
    u16 f_cost{};
    u32 f_friendship{};
    float f_speed{};
    u8 f_Show{}; // 0: in no list
    u8 f_OtherAction{}; // 1: has a second action, "…_gai"
    u8 f_room_type{}; // not 0: for some rooms only, in no general list

    std::string f_name() const { return Localise(f_name_old); }
    FIELDS(f_id, f_name_old, f_animation, f_type, f_item, f_load_item, f_load_item_passive, f_anim_type, f_player_count,
        Width<u8>(f_ask_gender), Width<u8>(f_receive_gender), f_cost, f_friendship, f_speed, f_Show, f_OtherAction, f_room_type)
};
struct Config_t_animation_card : ConfigTable<Config_t_animation_card, &Item_t_animation_card::f_id> {
    static constexpr std::string_view kName = "t_animation_card";

    /// Returns the clip of the index-th card of a type that fits the sex, counted from 1; it is empty if there is no such card.
    std::string GetAnimOfCard(int cardType, int index, Sex_Type sex) const;

    /// Mounts for two.
    Rows<Item_t_animation_card> GetAllMountCard() const;
};

/// Parts of random names.
struct Item_t_name {
    i32 f_key{};
    Cell f_name1, f_name2, f_name3;
    FIELDS(f_key, f_name1, f_name2, f_name3)
};
struct Config_t_name : RowTable<Config_t_name, Item_t_name> {
    static constexpr std::string_view kName = "t_name";

    std::string GetRandomName() const;
};

struct Item_t_change_line {
    u32 f_LineID{};
    Cell f_LineName_old;

    std::string f_LineName() const { return Localise(f_LineName_old); }
    FIELDS(f_LineID, f_LineName_old)
};
struct Config_t_change_line : RowTable<Config_t_change_line, Item_t_change_line> {
    static constexpr std::string_view kName = "t_change_line";
};
