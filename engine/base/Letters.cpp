#include "engine/base/Letters.h"

#include <clocale>
#include <cwctype>

#include "engine/base/Text.h"

namespace engine {

namespace {

locale_t AllScripts()
{
    static const locale_t allScripts = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return allScripts;
}

char32_t SmallLetter(char32_t letter)
{
    if (letter < 0x80) // Most are, and the system takes longer.
        return letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter;
    return AllScripts() ? towlower_l(letter, AllScripts()) : letter;
}

} // namespace

char32_t CapitalLetter(char32_t letter) { return AllScripts() ? towupper_l(letter, AllScripts()) : letter; }

std::u32string SmallLetters(std::string_view text)
{
    std::u32string small = ToCodePoints(text);
    for (char32_t& letter : small)
        letter = SmallLetter(letter);
    return small;
}

bool IsFoundBy(std::string_view name, std::u32string_view typed)
{
    return SmallLetters(name).find(typed) != std::u32string::npos;
}

} // namespace engine
