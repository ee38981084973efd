#pragma once
#include "client/core/Core.h"
#include "client/social/groups/GroupFacilities.h"

enum class MallCurrencyType : int;
namespace ClientData {
enum class eBaseBuildType : i32;
}

namespace Modules::UI {

/// Whether the player can pay for one of the group's daily activities and has an attempt left. If not, it tells the player
/// which currency is missing, or offers a higher VIP level.
[[nodiscard]] bool MayDoGroupActivity(eBaseBuildType activity, MallCurrencyType currency, u32 price);

} // namespace Modules::UI
