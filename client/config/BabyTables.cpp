/*
 * Holds the TABLE entries of the baby tables and the readers for cells that need more than a plain
 * value: lists split at "|", and a star row sought by time of day.
 */
#include "client/config/BabyTables.h"

#include <cmath>

#include "client/config/TableRows.h"

TABLE(Config_t_baby_constant)
TABLE(Config_t_baby_initial)
TABLE(Config_t_baby_friend)
TABLE(Config_t_baby_intimacy)
TABLE(Config_t_baby_language)
TABLE(Config_t_baby_study1)
TABLE(Config_t_baby_study2)
TABLE(Config_t_baby_study3)
TABLE(Config_t_baby_star)
TABLE(Config_t_baby_seven_piece_puzzle)
TABLE(Config_t_baby_travel_photo)
TABLE(Config_t_baby_travel_handbook)
TABLE(Config_t_baby_travel_item)

const std::vector<u32>& Item_t_baby_initial::BabyFashion() const
{
    // A piece that is no number keeps its place as 0: 11|x|13 gives 11, 0, 13.
    return m_fashion.Get([this] {
        std::vector<u32> items;
        for (std::string_view item : Split(f_BabyFashion, "|"))
            items.push_back(ParseOrZero<u32>(item));
        return items;
    });
}

std::vector<u32> Item_t_baby_friend::BabyFashion() const
{
    std::vector<u32> items;
    // Here such a piece is dropped: 11|x|13 gives 11, 13.
    for (std::string_view text : Split(f_BabyFashion, "|"))
        if (const std::optional<u32> item = Parse<u32>(text))
            items.push_back(*item);
    return items;
}

Row<Item_t_baby_star> Config_t_baby_star::GetStar(const DateTime& birth) const
{
    // Without the floor, 0:59:59.4 would fall between two windows.
    const double second = std::floor(birth.TimeOfDay());       // windows end with a whole second: 0:59:59
    const auto isWithin = [&](Cell start, Cell end) {
        // Both ends count. A window cannot cross midnight: from 23:00:00 to 0:59:59 holds no time
        // at all.
        return DateTime::ParseStrict(start).TimeOfDay() <= second && second <= DateTime::ParseStrict(end).TimeOfDay();
    };
    for (const Item_t_baby_star& star : Array)
        if (isWithin(star.f_Time1_Start, star.f_Time1_End) || isWithin(star.f_Time2_Start, star.f_Time2_End))
            return &star;
    return {};
}
