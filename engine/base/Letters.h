#pragma once
#include <string>
#include <string_view>

namespace engine {

// Letters of all scripts, whatever language the system speaks.
char32_t CapitalLetter(char32_t letter);
std::u32string SmallLetters(std::string_view text);

/// Whether a name has in it what a player has typed to find it. The latter is given in small letters.
bool IsFoundBy(std::string_view name, std::u32string_view typed);

} // namespace engine
