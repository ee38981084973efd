#pragma once
#include "client/unlock/eFuncOpenKey.h"

/// Rows of t_levellock for entrances that have no function key of their own. Without its row an entrance is always open.
namespace MenuLocks {

inline constexpr eFuncOpenKey kComeAcross{501}, kDesignerShop{502}, kSlotMachine{503}, kNewsFlash{504}, kVip{505};
/// The zodiac's own window. The key Constellation also covers the star-sign rooms of the lobby.
inline constexpr eFuncOpenKey kStarChart{506};

inline constexpr bool Has(eFuncOpenKey key) { return key >= kComeAcross && key <= kStarChart; }

} // namespace MenuLocks
