#pragma once
#include "client/assets/LoadState.h"
#include "client/core/Core.h"

ENUM(Language, i32, Chinese, English, Spain, Portugal, VN)

/// The game's texts and the language in which they are shown: English until the player chooses another.
class LanguageSetting {
public:
    static constexpr std::string_view LanguageKey = "Tarvio_Language"; // The preference that holds the choice.

    static void InitializeResources(); // loads the texts that are not there yet
    static LoadState State();

    static Language CurrentLanguage();
    static void SetCurrentLanguage(Language language);
    static int GetIndexForSDK(); // what the platform calls the current one
    static std::string_view GetName(Language language); // The name that players see.
    static std::vector<Language> GetLanguages(); // Those for which there are texts, in the order of their columns.

    /// Whether the settings offer the choice. It is off until the scripts turn it on.
    static bool ShowLanguageSelection();
    static void SetShowLanguageSelection(bool isShown);
};
