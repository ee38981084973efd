#pragma once
#include "client/settings/Setting.h"

/// The photo that the player last saw at each place of the album's first page.
inline constexpr Setting<u32> kSeenPhoto("babyAblum_{2}", 0, SettingScope::Server);
