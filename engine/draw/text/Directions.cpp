#include "engine/draw/text/Directions.h"

#include <algorithm>

#include <hb.h>

namespace engine {

namespace {

enum class Way : u8 { Neutral, Digit, Right, Left }; // the way that the character runs

Way WayOf(char32_t character, Way before)
{
    hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
    if (hb_unicode_general_category(unicode, character) == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER)
        return Way::Digit;
    const hb_script_t script = hb_unicode_script(unicode, character);
    if (script == HB_SCRIPT_INHERITED) // It is a sign on the letter before it.
        return before;
    if (script == HB_SCRIPT_COMMON || script == HB_SCRIPT_UNKNOWN)
        return Way::Neutral;
    return hb_script_get_horizontal_direction(script) == HB_DIRECTION_RTL ? Way::Left : Way::Right;
}

/// The levels of one line of the text.
void FindLineLevels(std::span<const char32_t> line, std::span<u8> levels)
{
    std::vector<Way> ways;
    for (const char32_t character : line)
        ways.push_back(WayOf(character, ways.empty() ? Way::Neutral : ways.back()));
    const auto isLetter = [](Way way) { return way == Way::Right || way == Way::Left; };
    const auto first = std::ranges::find_if(ways, isLetter);
    const Way own = first == ways.end() ? Way::Right : *first;

    // Neutral characters go with their neighbours on both sides, or else with the line. A number always runs to the right, and so
    // do the signs in it, but it stands in the run of the letters before it.
    const u8 right = own == Way::Left ? 2 : 0;
    Way around = own;
    std::size_t waiting = 0; // the first neutral character whose next neighbour is not known yet
    const auto settle = [&](std::size_t end, Way before, Way after) {
        const bool runsLeft = (before == after ? before : own) == Way::Left;
        std::ranges::fill(levels.subspan(waiting, end - waiting), runsLeft ? u8{1} : right);
    };
    for (std::size_t i = 0; i < ways.size(); ++i) {
        const bool isInNumber =
            i > 0 && i + 1 < ways.size() && ways[i - 1] == Way::Digit && ways[i + 1] == Way::Digit && line[i] != ' ';
        if (ways[i] == Way::Neutral && !isInNumber)
            continue;
        const Way before = isLetter(ways[i]) ? std::exchange(around, ways[i]) : around;
        settle(i, before, around);
        levels[i] = around == Way::Right ? right : isLetter(ways[i]) ? 1 : 2;
        waiting = i + 1;
    }
    settle(ways.size(), around, own);

    std::vector<u8> opened; // the levels of the brackets that wait for their other half
    for (std::size_t i = 0; i < line.size(); ++i)
        if (line[i] == '(' || line[i] == '[') {
            opened.push_back(levels[i]);
        } else if ((line[i] == ')' || line[i] == ']') && !opened.empty()) {
            levels[i] = opened.back();
            opened.pop_back();
        }
}

} // namespace

bool RunsLeft(char32_t character)
{
    const bool mayDo = character >= 0x590 && (character < 0x900 || character >= 0xfb1d); // Most texts have no others.
    return mayDo && WayOf(character, Way::Neutral) == Way::Left;
}

void FindLevels(std::span<const char32_t> text, std::vector<u8>& levels)
{
    levels.clear();
    if (std::ranges::none_of(text, RunsLeft))
        return;
    levels.resize(text.size());
    for (std::size_t first = 0; first < text.size();) {
        const auto rest = text.subspan(first);
        const auto length = static_cast<std::size_t>(std::ranges::find(rest, U'\n') - rest.begin());
        FindLineLevels(rest.first(length), std::span(levels).subspan(first, length));
        first += length + 1;
    }
}

} // namespace engine
