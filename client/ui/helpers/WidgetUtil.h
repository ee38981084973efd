#pragma once
#include <optional>

#include "client/core/Core.h"

namespace engine {
class UILabel;
}

struct WidgetUtil {
    /// Nothing happens without a label or without a text; the empty text is one.
    static void SetLblText(UILabel* lbl, std::optional<std::string_view> text, bool isBold = false);
};
