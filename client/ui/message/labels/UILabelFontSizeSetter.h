#pragma once
#include "client/core/Core.h"
#include "engine/scene/Component.h"

ENUM(Language, int, Chinese, English, Spain, Portugal, VN)

/// Gives its label another font size in some languages.
class UILabelFontSizeSetter : public Component {
public:
    struct FontSize {
        ::Language Language{};
        i32 Size = 0;
        FIELDS(Language, Size)
    };
    std::vector<FontSize> m_fontSizes;
    SETTINGS(m_fontSizes)

    void Awake() override;
};
