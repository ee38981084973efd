#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Blind boxes: series, what is in them, coupons and the shop's pictures. Dates are on the server's clock.

enum class MallCurrencyType : int;
enum class Sex_Type : int;

struct Item_t_blindbox_series {
    u32 f_BlindBoxSeriesID{};
    Cell f_BlindBoxSeriesName_old;
    MallCurrencyType f_Currency{};
    u32 f_Price{};
    Cell f_IconID;
    u32 f_Discount{}; // per cent of the price
    Cell f_BeginDate; // sold between the two; without an end always
    Cell f_EndDate;
    u16 f_NewHot{}; // 1 hot, 2 new
    Sex_Type f_Gender{};
    u16 f_Classification{}, f_Recommend{};
    u32 f_BadgeID{};
    u16 f_Baby{};
    u32 f_Lucky{}, f_RecoveryPrice{};

    std::string f_BlindBoxSeriesName() const { return Localise(f_BlindBoxSeriesName_old); }
    FIELDS(f_BlindBoxSeriesID, f_BlindBoxSeriesName_old, Width<u16>(f_Currency), f_Price, f_IconID, f_Discount, f_BeginDate,
        f_EndDate, f_NewHot, Width<u16>(f_Gender), f_Classification, f_Recommend, f_BadgeID, f_Baby, f_Lucky, f_RecoveryPrice)
};
struct Config_t_blindbox_series : ConfigTable<Config_t_blindbox_series, &Item_t_blindbox_series::f_BlindBoxSeriesID> {
    static constexpr std::string_view kName = "t_blindbox_series";

    static bool isLimitedTime(Row<Item_t_blindbox_series> series) { return !series->f_EndDate.empty(); }
    static bool IsOpen(Row<Item_t_blindbox_series> series, const DateTime& currServerDate);
};

/// What a box of a series can hold.
struct Item_t_blindbox {
    u32 f_BlindBoxStyleID{};
    Cell f_StyleName_old;
    Cell f_ContainItemID; // a reward text
    Cell f_StylePictureID;
    u32 f_SeriesID{};
    u32 f_HideProbability{}; // 0: listed with its odds
    MallCurrencyType f_Currency{};
    u32 f_Price{}, f_Discount{};
    Cell f_BeginDate, f_EndDate;
    u16 f_NewHot{};
    Sex_Type f_Gender{};

    std::string f_StyleName() const { return Localise(f_StyleName_old); }
    FIELDS(f_BlindBoxStyleID, f_StyleName_old, f_ContainItemID, f_StylePictureID, f_SeriesID, f_HideProbability,
        Width<u16>(f_Currency), f_Price, f_Discount, f_BeginDate, f_EndDate, f_NewHot, Width<u16>(f_Gender))
};
struct Config_t_blindbox : ConfigTable<Config_t_blindbox, &Item_t_blindbox::f_BlindBoxStyleID> {
    static constexpr std::string_view kName = "t_blindbox";

    Rows<Item_t_blindbox> GetListCurrSeriesItem(u32 seriesID) const;
    Rows<Item_t_blindbox> GetCurrItem(u32 seriesID) const; // only those that are listed
};

struct Item_t_blindbox_coupon {
    u32 f_CouponID{}; // the coupon as an item
    MallCurrencyType f_Currency{};
    u32 f_SatisfyAmount{}; // from this price on, and what it takes off
    u32 f_ReductionAmount{};
    Cell f_BeginDate; // valid between the two
    Cell f_EndDate;
    FIELDS(f_CouponID, Width<u16>(f_Currency), f_SatisfyAmount, f_ReductionAmount, f_BeginDate, f_EndDate)
};
struct Config_t_blindbox_coupon : ConfigTable<Config_t_blindbox_coupon, &Item_t_blindbox_coupon::f_CouponID> {
    static constexpr std::string_view kName = "t_blindbox_coupon";

    /// Whether a coupon takes something off a price in this currency now.
    bool CanUse(const DateTime& currDate, MallCurrencyType currencyType, u32 couponId) const;
};

struct Item_t_blindbox_billboard {
    u32 f_BillboardID{};
    Cell f_AdvertisingPicture;
    u16 f_Link{}; // series that a tap opens; 0 for none
    Cell f_UpTime; // shown between the two; without a begin always
    Cell f_DownTime;

    bool IsShown(const DateTime& serverTime) const { return IsShownAt(serverTime, f_UpTime, f_DownTime); }

    FIELDS(f_BillboardID, f_AdvertisingPicture, f_Link, f_UpTime, f_DownTime)
};
struct Config_t_blindbox_billboard : RowTable<Config_t_blindbox_billboard, Item_t_blindbox_billboard> {
    static constexpr std::string_view kName = "t_blindbox_billboard";
};
