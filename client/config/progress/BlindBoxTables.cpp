/*
 * Tells whether a series is on sale, which styles belong to it and whether a coupon can be used.
 * Series and coupons share IsBetween(), so both treat their limits alike. Style lists are filtered
 * anew at each call and returned by value.
 */
#include "client/config/progress/BlindBoxTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"

TABLE(Config_t_blindbox_series)
TABLE(Config_t_blindbox)
TABLE(Config_t_blindbox_coupon)
TABLE(Config_t_blindbox_billboard, CheckShownTime(row))

namespace {

/// Both ends excluded. A date that cannot be read is long past.
bool IsBetween(const DateTime& time, Cell begin, Cell end)
{
    // An unreadable begin thus sets no lower limit, while an unreadable end closes the range for
    // good.
    const auto read = [](Cell date) { return DateTime::Parse(date).value_or(DateTime()); };
    return read(begin) < time && time < read(end);
}

} // namespace

bool Config_t_blindbox_series::IsOpen(Row<Item_t_blindbox_series> series, const DateTime& currServerDate)
{
    // Without an end the dates are not read at all, not even the begin.
    return !isLimitedTime(series) || IsBetween(currServerDate, series->f_BeginDate, series->f_EndDate);
}

Rows<Item_t_blindbox> Config_t_blindbox::GetListCurrSeriesItem(u32 seriesID) const
{
    return KeyedRowsWhere([seriesID](const Item_t_blindbox& style) { return style.f_SeriesID == seriesID; });
}

Rows<Item_t_blindbox> Config_t_blindbox::GetCurrItem(u32 seriesID) const
{
    return KeyedRowsWhere(
        [seriesID](const Item_t_blindbox& style) { return style.f_SeriesID == seriesID && style.f_HideProbability == 0; });
}

bool Config_t_blindbox_coupon::CanUse(const DateTime& currDate, MallCurrencyType currencyType, u32 couponId) const
{
    const Row<Item_t_blindbox_coupon> coupon = GetConfig(couponId);
    // An unknown id gives an empty row, so that test must come first. f_SatisfyAmount is left for
    // the caller to compare with the price.
    return coupon && coupon->f_Currency == currencyType && IsBetween(currDate, coupon->f_BeginDate, coupon->f_EndDate);
}
