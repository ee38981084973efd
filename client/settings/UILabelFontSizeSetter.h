#pragma once
#include "client/settings/LanguageSetting.h"
#include "engine/scene/Component.h"
#include "engine/ui/LanguageFollower.h"

/// Gives its label another font size in some languages.
class UILabelFontSizeSetter : public Component, public LanguageFollower {
public:
    struct FontSize {
        ::Language Language{};
        i32 Size = 0;
        FIELDS(Language, Size)
    };
    std::vector<FontSize> m_fontSizes;
    SETTINGS(m_fontSizes)

    void Awake() override;
    void OnLanguageSwitched() override;

private:
    std::optional<i32> m_usualSize; // the label's own, for the other languages
};
