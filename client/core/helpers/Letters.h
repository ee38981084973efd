#pragma once
#include <string>
#include <string_view>

/// The text in the small letters of all scripts, whatever language the system speaks.
std::u32string SmallLetters(std::string_view text);

/// Whether a name has in it what a player has typed to find it. Capitals count as small letters.
bool IsFoundBy(std::string_view name, std::string_view typed);
