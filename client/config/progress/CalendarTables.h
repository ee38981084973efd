#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Check-in, news, guided tours, holidays and the days of the rankings.

/// The reward of each day, by month.
struct Item_t_check {
    u32 f_Check{}, f_Month{}, f_Days{};
    Cell f_RewardMale; // reward texts whose first entry counts
    Cell f_RewardFemale;
    u32 f_VIPLimit{}; // VIP level that gets it twice; 0 for none
    u32 f_Magnification{};

    /// One of a day without a reward is empty, so that all days stay in their places.
    const TableText::RewardItem& Reward(bool isMale) const
    {
        return m_rewards[isMale ? 0 : 1].FirstOf(isMale ? f_RewardMale : f_RewardFemale, "t_check", f_Check);
    }

    FIELDS(f_Check, f_Month, f_Days, f_RewardMale, f_RewardFemale, f_VIPLimit, f_Magnification)

private:
    std::array<RewardCell, 2> m_rewards; // for boys, for girls
};
struct Config_t_check : ConfigTable<Config_t_check, &Item_t_check::f_Check> {
    static constexpr std::string_view kName = "t_check";
};

/// Rewards for so many days of a month.
struct Item_t_cumulative_check_days {
    u32 f_Cumulative_signed{}, f_Month{}, f_Days{};
    Cell f_RewardMale; // reward texts
    Cell f_RewardFemale;
    FIELDS(f_Cumulative_signed, f_Month, f_Days, f_RewardMale, f_RewardFemale)
};
struct Config_t_cumulative_check_days
    : ConfigTable<Config_t_cumulative_check_days, &Item_t_cumulative_check_days::f_Cumulative_signed> {
    static constexpr std::string_view kName = "t_cumulative_check_days";
};

struct Item_t_newsflash {
    u32 f_NewsflashID{};
    Cell f_Label_old, f_AdvertisingPicture;
    // Its button opens: 1 the goods f_ChooseID, 2 and 3 the wishing well, 4 spirit hatching, 5 the activity,
    // 6 the goods in the baby shop, 7 recharge, 8 check-in, 9 blind boxes
    u16 f_Link{};
    u32 f_ChooseID{};
    u16 f_SpiritType{};
    u32 f_ActivityID{};
    u16 f_skip{};
    Cell f_Webpage; // opened outside the game; empty for none
    Cell f_UpTime; // shown between the two; without a begin always
    Cell f_DownTime;

    std::string f_Label() const { return Localise(f_Label_old); }

    /// The news windows include the last moment, the carousel does not.
    bool IsShown(const DateTime& serverTime, LastMoment last) const { return IsShownAt(serverTime, f_UpTime, f_DownTime, last); }

    FIELDS(f_NewsflashID, f_Label_old, f_AdvertisingPicture, f_Link, f_ChooseID, f_SpiritType, f_ActivityID, f_skip, f_Webpage,
        f_UpTime, f_DownTime)
};
struct Config_t_newsflash : ConfigTable<Config_t_newsflash, &Item_t_newsflash::f_NewsflashID> {
    static constexpr std::string_view kName = "t_newsflash";
};

/// Tours that players can take: a system has modules, and they have steps.
struct Item_t_novice_guide_premium {
    u32 f_SystemID{}, f_ModuleID{}, f_StepID{};
    Cell f_Content_old;
    Cell f_TextPos; // x,y,z
    Cell f_TextSize; // width,height
    u32 f_HightLight{}; // 1: the target is lit
    Cell f_TargetUI; // path of a widget

    std::string f_Content() const { return Localise(f_Content_old); }
    FIELDS(f_SystemID, f_ModuleID, f_StepID, f_Content_old, f_TextPos, f_TextSize, f_HightLight, f_TargetUI)
};
struct Config_t_novice_guide_premium : RowTable<Config_t_novice_guide_premium, Item_t_novice_guide_premium> {
    static constexpr std::string_view kName = "t_novice_guide_premium";

    /// All steps of each system.
    const OrderedMap<u32, Rows<Item_t_novice_guide_premium>>& configDic() const;

    Rows<Item_t_novice_guide_premium> GetConfig(u32 key) const;
    Rows<Item_t_novice_guide_premium> GetConfig(u32 key, u32 moduleID) const;

    /// Of several such steps the last one. Without one a blank row, if the system has any steps at all.
    Row<Item_t_novice_guide_premium> GetConfig(u32 key, u32 moduleID, u32 stepID) const;

private:
    Cached<OrderedMap<u32, Rows<Item_t_novice_guide_premium>>> m_configDic;
    const Item_t_novice_guide_premium m_blank{};
};

struct Item_t_holiday {
    u16 f_year{}, f_month{}, f_day{};
    FIELDS(f_year, f_month, f_day)
};
struct Config_t_holiday : RowTable<Config_t_holiday, Item_t_holiday> {
    static constexpr std::string_view kName = "t_holiday";

    bool IsHoliday(i32 year, i32 month, i32 day) const;
};

struct Item_t_ranktime {
    u32 f_RankTimeID{};
    Cell f_RankName_old;
    u32 f_RanType{}, f_Week{};
    Cell f_Time, f_RankMax;
    u32 f_DataClear{};

    std::string f_RankName() const { return Localise(f_RankName_old); }
    FIELDS(f_RankTimeID, f_RankName_old, f_RanType, f_Week, f_Time, f_RankMax, f_DataClear)
};
struct Config_t_ranktime : ConfigTable<Config_t_ranktime, &Item_t_ranktime::f_RankTimeID> {
    static constexpr std::string_view kName = "t_ranktime";

    Row<Item_t_ranktime> GetConfigByRankType(u32 rankType) const;
};
