#pragma once
#include "client/core/Core.h"

/// Words that players must not write. Without its list, which the login loads, everything passes.
class FilterSensitiveWords {
public:
    static void Initialize(); // loads the list anew; the old one holds until it is there

    /// True when the text holds such a word: then the text is in small letters with all of them masked by asterisks,
    /// and word is the last one found.
    static bool IsContainSensitiveWords(std::string& text, std::string& word);

    static void TakeWords(std::string_view list); // one word or phrase a line, the first to fit wins
};
