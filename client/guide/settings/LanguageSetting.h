#pragma once
#include "client/assets/LoadState.h"
#include "client/core/Core.h"

ENUM(Language, i32, Chinese, English, Spain, Portugal, VN)

/// The game's texts and the language in which they are shown: English at first. The player's choice comes here.
class LanguageSetting {
public:
    static void InitializeResources(); // loads the texts that are not there yet
    static LoadState State();

    static Language CurrentLanguage();
    static void SetCurrentLanguage(Language language);
    static int GetIndexForSDK(); // what the platform calls the current one
};
