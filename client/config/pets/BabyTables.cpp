/*
 * Defines the tables about babies, finds the star sign for a birth and reads the lists of clothes
 * that babies wear. Star signs are compared within one fixed year, so that only the day and time
 * of birth count.
 */
#include "client/config/pets/BabyTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_baby_constant)
TABLE(Config_t_baby_initial)
TABLE(Config_t_baby_friend)
TABLE(Config_t_baby_intimacy)
TABLE(Config_t_baby_language)
TABLE(Config_t_baby_study1)
TABLE(Config_t_baby_study2)
TABLE(Config_t_baby_study3)

static constexpr int kAnyYear = 2000; // it has a 29 February

static bool IsStarOf(const DateTime& moment, const Item_t_baby_star& star)
{
    const auto read = [&](Cell cell) {
        // A cell with a day gets the fixed year: 3-21 0:00:00 is read as 2000-3-21 0:00:00. One
        // with only a time is placed on the day of the moment.
        const bool hasDay = cell.find_first_of("-/") != Cell::npos;
        return hasDay ? DateTime::ParseStrict(Format("{0}-{1}", kAnyYear, Trim(cell))) : moment.Date() + ParseTimeOfDay(cell);
    };
    const DateTime times[] = {read(star.f_Time1_Start), read(star.f_Time1_End), read(star.f_Time2_Start), read(star.f_Time2_End)};
    // Neither window can run past midnight or New Year, as its end would lie before its start. A
    // sign from 22:00:00 to 1:59:59 needs one window up to 23:59:59 and another from 0:00:00.
    return (times[0] <= moment && moment <= times[1]) || (times[2] <= moment && moment <= times[3]);
}

// IsStarOf parses all four cells before it compares, so this call reads each of them whatever the
// moment.
TABLE(Config_t_baby_star, IsStarOf(DateTime(kAnyYear, 1, 1), row))
TABLE(Config_t_baby_seven_piece_puzzle)
TABLE(Config_t_baby_travel_photo)
TABLE(Config_t_baby_travel_handbook)
TABLE(Config_t_baby_travel_item)

const std::vector<u32>& Item_t_baby_initial::BabyFashion() const
{
    return m_fashion.Get([this] { return PlacedNumbers(f_BabyFashion, "|", &ParseOrZero<u32>); });
}

std::vector<u32> Item_t_baby_friend::BabyFashion() const
{
    // Places are not kept: 101|x|103 gives 101, 103 here, but 101, 0, 103 in
    // Item_t_baby_initial::BabyFashion.
    std::vector<u32> items;
    for (std::string_view text : Split(f_BabyFashion, "|"))
        if (const std::optional<u32> item = Parse<u32>(text))
            items.push_back(*item);
    return items;
}

Row<Item_t_baby_star> Config_t_baby_star::GetStar(const DateTime& birth) const
{
    // The year must be the one that IsStarOf puts into dated cells, or no such window would match.
    const DateTime moment(kAnyYear, birth.Month(), birth.Day(), birth.Hour(), birth.Minute(), birth.Second());
    for (const Item_t_baby_star& star : Array)
        if (IsStarOf(moment, star))
            return &star;
    return {};
}
