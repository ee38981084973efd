#pragma once
#include "client/core/Core.h"

namespace engine {
class UILabel;
class UISprite;
} // namespace engine

struct LocalizationHelper {
    /// How long a text is in the current language, in units: v and some for each letter.
    static i32 GetLblLength(std::string_view str, i32 v);
};

/// Translates the labels of a window whose texts are Chinese keys.
struct UILocalizeHelper {
    static bool ContainChinese(std::string_view input);
    static void TryLoc(UILabel& label); // not one whose object's name begins with "_@"
    static void TryLoc(UISprite& sprite);
};
