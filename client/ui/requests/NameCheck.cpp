/*
 * Tests a typed text against the caller's rules and tells the player about the first one it
 * breaks.
 */
#include "client/ui/requests/NameCheck.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

// The comparison with the space also covers control characters such as tab and line feed. The
// other two are the no-break space and the ideographic space.
bool IsBlank(char32_t character) { return character <= U' ' || character == U'\u00a0' || character == U'\u3000'; }

bool Breaks(std::string_view text, const NameRule& rule)
{
    std::string changed(text), word;
    switch (rule.m_fault) {
    case NameFault::Empty: return !IsSeen(text);
    // A text of exactly the limit passes both length rules: with a limit of 12, 12 units are fine
    // and 13 are too long. A character outside the Basic Multilingual Plane counts as two.
    case NameFault::TooShort: return Utf16Length(text) < rule.m_limit;
    case NameFault::TooLong: return Utf16Length(text) > rule.m_limit;
    case NameFault::WhiteSpace: return std::ranges::any_of(ToCodePoints(text), IsBlank);
    // The filter writes its result into the copy, so any difference from the text means that it
    // found an emoji.
    case NameFault::Emoji: CommonFunc::FilterEmoji(text, changed); return changed != text;
    case NameFault::Sensitive: return FilterSensitiveWords::IsContainSensitiveWords(changed, word);
    }
    return false;
}

} // namespace

std::optional<NameRule> CheckName(std::string_view text, std::initializer_list<NameRule> rules)
{
    const auto broken = std::ranges::find_if(rules, [&](const NameRule& rule) { return Breaks(text, rule); });
    // The rule is returned by value, because the caller's list may be gone by the time it is read.
    return broken == rules.end() ? std::nullopt : std::optional(*broken);
}

bool NameRefused(std::string_view text, std::initializer_list<NameRule> rules, Tell tell)
{
    const std::optional<NameRule> broken = CheckName(text, rules);
    if (!broken)
        return false;
    std::string checked(text), detail = std::to_string(broken->m_limit);
    // CheckName() returns the rule but not the word it found, so the check runs again and puts the
    // word in place of the limit.
    if (broken->m_fault == NameFault::Sensitive)
        FilterSensitiveWords::IsContainSensitiveWords(checked, detail);
    TellText(Format(Localization::Get(broken->m_key), detail), tell);
    return true;
}

} // namespace Modules::UI
