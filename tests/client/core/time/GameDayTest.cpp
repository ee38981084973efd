/*
 * Checks where the game's calendar periods begin for moments just before and after their borders.
 * The day, week and month change at 05:00, the week on Monday, while the season changes at 00:00
 * on Sunday. The borders therefore do not coincide, and the table holds moments that fall between
 * them.
 */
#include <doctest/doctest.h>

#include "client/core/time/GameDay.h"
#include "tests/Game.h"

TEST_CASE("the game's days, weeks and months begin at five, its seasons at midnight before Sunday")
{
    Game game;
    struct Case {
        const char *m_now, *m_day, *m_week, *m_month, *m_season;
    };
    // At 04:59:59 on 1 January it is still 31 December for the game, and so still December's
    // month. At midnight on Sunday the 27th a new season begins while the game's day is still
    // Saturday the 26th. On Monday the 28th the week changes only at five.
    const Case cases[] = {
        {"2027-01-01 04:59:59", "2026-12-31 05:00:00", "2026-12-28 05:00:00", "2026-12-01 05:00:00", "2026-12-27 00:00:00"},
        {"2027-01-01 05:00:00", "2027-01-01 05:00:00", "2026-12-28 05:00:00", "2027-01-01 05:00:00", "2026-12-27 00:00:00"},
        {"2026-12-26 23:59:59", "2026-12-26 05:00:00", "2026-12-21 05:00:00", "2026-12-01 05:00:00", "2026-12-20 00:00:00"},
        {"2026-12-27 00:00:00", "2026-12-26 05:00:00", "2026-12-21 05:00:00", "2026-12-01 05:00:00", "2026-12-27 00:00:00"},
        {"2026-12-28 04:00:00", "2026-12-27 05:00:00", "2026-12-21 05:00:00", "2026-12-01 05:00:00", "2026-12-27 00:00:00"},
        {"2026-12-28 05:00:00", "2026-12-28 05:00:00", "2026-12-28 05:00:00", "2026-12-01 05:00:00", "2026-12-27 00:00:00"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.m_now);
        const DateTime now = DateTime::ParseStrict(c.m_now);
        CHECK(ToText(DayBegin(now)) == c.m_day);
        CHECK(ToText(WeekBegin(now)) == c.m_week);
        CHECK(ToText(MonthBegin(now)) == c.m_month);
        CHECK(ToText(SeasonBegin(now)) == c.m_season);
    }
}
