#pragma once
#include "client/core/Core.h"

enum class MallCurrencyType : int;

namespace engine {
class UILabel;
class UISprite;
} // namespace engine

namespace Modules::UI {

constexpr std::string_view kCurrencyMark = "####"; // It stands in a text where the currency's icon goes.

/// Shows a text with the currency's icon in the place of its last mark. The icon lies below the label, so far from the glyph
/// before the mark. With no glyph there it has no place, and stays away.
void ShowWithCurrency(UILabel& label, std::string_view text, UISprite& icon, MallCurrencyType currency, Vec2 offset);

} // namespace Modules::UI
