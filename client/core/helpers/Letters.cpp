/*
 * Lowers texts code point by code point and searches in the result.
 */
#include "client/core/helpers/Letters.h"

#include <clocale>
#include <cwctype>

#include "engine/base/Text.h"

std::u32string SmallLetters(std::string_view text)
{
    static const locale_t allScripts = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::u32string small = ToCodePoints(text);
    // One letter gives one letter, so the length holds; without the locale nothing changes.
    for (char32_t& letter : small)
        if (allScripts)
            letter = static_cast<char32_t>(towlower_l(static_cast<wint_t>(letter), allScripts));
    return small;
}

bool IsFoundBy(std::string_view name, std::string_view typed)
{
    // Nothing typed finds every name.
    return SmallLetters(name).find(SmallLetters(typed)) != std::u32string::npos;
}
