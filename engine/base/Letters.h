#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Letters of all scripts, whatever language the system speaks.
char32_t CapitalLetter(char32_t letter);
std::u32string SmallLetters(std::string_view text);

/// Whether a name has in it what a player has typed to find it. The latter is given in small letters.
bool IsFoundBy(std::string_view name, std::u32string_view typed);

/// The pieces that a reader takes for one character: a letter with its accents, a flag, a family of emoji. Whoever cuts a text
/// or moves through it leaves them whole.
std::vector<std::string_view> SeenCharacters(std::string_view text);

/// Whether a reader sees any of it: spaces, direction marks, joiners and fillers are no name.
bool IsSeen(std::string_view text);

/// As many of them, from the text's beginning, as fit into so many UTF-16 units.
std::string_view Beginning(std::string_view text, std::size_t units);

} // namespace engine
