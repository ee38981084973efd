#pragma once
#include "client/core/Core.h"

// The two rules by which a combo raises the score. A list holds entries with `combo` and `ratio` (per cent), ascending.
// The combo of a hit counts that hit too.

namespace Dance::MusicTool {

struct ComboRatio {
    u32 combo{};
    u32 ratio{};
};

/// For bubbles, tracks and lanes: the ratio of the last entry strictly below the combo, else 100.
u32 NoteComboRatio(const auto& list, u32 combo)
{
    u32 ratio = 100;
    for (auto entry = list.begin(); entry != list.end() && entry->combo < combo; ++entry)
        ratio = entry->ratio;
    return ratio;
}

/// For the arrow modes: the ratio of the last entry up to the combo, else that of the first entry. An empty list gives 100.
u32 ArrowComboRatio(const auto& list, u32 combo)
{
    u32 ratio = list.empty() ? 100 : list.front().ratio;
    for (auto entry = list.begin(); entry != list.end() && entry->combo <= combo; ++entry)
        ratio = entry->ratio;
    return ratio;
}

} // namespace Dance::MusicTool
