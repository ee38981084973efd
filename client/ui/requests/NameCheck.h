#pragma once
#include "client/ui/requests/Refusals.h"

namespace Modules::UI {

/// What can be wrong with a name or another text that the player has typed.
enum class NameFault : u8 {
    Empty, // A reader would see nothing of it.
    TooShort, // It has fewer UTF-16 units than the rule's limit.
    TooLong,
    WhiteSpace,
    Emoji,
    Sensitive,
};

struct NameRule {
    NameFault m_fault;
    std::string_view m_key; // The text that tells the player. Its {0} becomes the sensitive word, or else the limit.
    std::size_t m_limit = 0;
};

/// Returns the first rule that the text breaks, in the caller's order.
std::optional<NameRule> CheckName(std::string_view text, std::initializer_list<NameRule> rules);

/// Tells the player the first rule that the text breaks, and returns whether there was one.
[[nodiscard]] bool NameRefused(std::string_view text, std::initializer_list<NameRule> rules, Tell tell = Tell::Tip);

} // namespace Modules::UI
