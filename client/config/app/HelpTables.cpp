/*
 * Defines three tables and works out a help entry's page texts and page count.
 */
#include "client/config/app/HelpTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_help)
TABLE(Config_t_functional_description)
TABLE(Config_t_tips)

std::vector<std::string> Item_t_help::TextArray() const
{
    // Keeps the localised text alive while the pages view it.
    const std::string text = f_text();
    const std::vector<std::string_view> pages = Split(text, "|");
    return {pages.begin(), pages.end()};
}

i32 Item_t_help::PageCount() const
{
    // Rounds up: 4 pictures give (4 + 2) / 3 = 2 pages.
    constexpr std::size_t kPicturesOfPage = 3;
    return static_cast<i32>((ImageArray().size() + kPicturesOfPage - 1) / kPicturesOfPage);
}
