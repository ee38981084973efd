#pragma once
#include "client/core/Core.h"

class PreviewHolder;
struct Item_t_blindbox;
struct Item_t_blindbox_series;
enum class MallCurrencyType : int;
enum class Sex_Type : int;

namespace Modules::UI {

/// A style of a blind-box series on a figure: an avatar, or a child if the series is for babies.
struct StylePreview {
    /// Returns what can be worn of the style.
    static std::vector<u32> ClothesOf(const Item_t_blindbox& style);
    /// Both means the player's own sex, or that of the player's baby.
    static void Show(PreviewHolder& preview, const Item_t_blindbox& style, const Item_t_blindbox_series& series, Sex_Type sex);
    static void Clear(PreviewHolder& preview);

    /// Whether a player of the local one's sex may open a box of the series.
    static bool IsForPlayer(const Item_t_blindbox_series& series);
};

} // namespace Modules::UI
