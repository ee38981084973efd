#pragma once
#include <string>
#include <string_view>

#include "engine/base/Types.h"

namespace engine {

/// Texts by key and language. It answers from the first frame: until texts are loaded every key stands for itself.
class Localization {
public:
    /// The text in the current language; the key when it has none. A key "English|中文" needs no table.
    static std::string Get(std::string_view key, bool warnIfMissing = false);
    static bool Has(std::string_view key);

    static const std::string& Language(); // a name: "Chinese", "English" …
    static void SetLanguage(std::string_view language);
    static u32 Version(); // grows when texts may read differently: labels compare it

    /// Tab-separated lines: the key, then a text for each language that the header line names. \n stands for a new line.
    static void Add(std::string_view table);
    static void Clear();
};

} // namespace engine
