#pragma once
#include "client/config/ConfigTable.h"

// Help pages, descriptions of functions and the tips of loading screens.

/// What a help page is about.
ENUM(HelpType, u32, PersonalInfo = 1, WishWell = 2, StarlightTheatre = 3, Shop = 4, DanceHall = 5, Constellation = 6, Bag = 7,
    ElvesCity = 8, Idle = 9, Church = 10, TravelWorld = 11, Social = 12, Honor = 13, DanceGroup = 14, Task = 15, TitleNode = 16,
    Achievement = 17, HandBook = 18, Fishing = 19, Aquarium = 20)

struct Item_t_help {
    HelpType f_functionID{};
    Cell f_Name;
    Cell f_Thepicture; // pictures in their order: one|two
    Cell f_text_old;

    std::string f_text() const { return Localise(f_text_old); }

    std::vector<Cell> ImageArray() const { return Split(f_Thepicture, "|"); }
    std::vector<std::string> TextArray() const; // the texts of the pages in the current language
    i32 PageCount() const; // three pictures make a page

    FIELDS(f_functionID, f_Name, f_Thepicture, f_text_old)
};
struct Config_t_help : ConfigTable<Config_t_help, &Item_t_help::f_functionID> {
    static constexpr std::string_view kName = "t_help";

    const RowMap& ConfigDict() const { return configDic(); }
    Row<Item_t_help> GetItemByType(HelpType helpType) const { return GetConfig(helpType); }
};

struct Item_t_functional_description {
    u16 f_Index{};
    Cell f_Name_old, f_Content_old;

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_Content() const { return Localise(f_Content_old); }
    FIELDS(f_Index, f_Name_old, f_Content_old)
};
struct Config_t_functional_description : ConfigTable<Config_t_functional_description, &Item_t_functional_description::f_Index> {
    static constexpr std::string_view kName = "t_functional_description";
};

struct Item_t_tips {
    u32 f_TipsID{};
    Cell f_TipsContent_old;
    u32 f_TipsWeight{}; // its weight in the random choice

    std::string f_TipsContent() const { return Localise(f_TipsContent_old); }
    FIELDS(f_TipsID, f_TipsContent_old, f_TipsWeight)
};
struct Config_t_tips : RowTable<Config_t_tips, Item_t_tips> {
    static constexpr std::string_view kName = "t_tips";
};
