#pragma once
#include <any>
#include <deque>

#include "client/core/Singleton.h"

namespace Modules::UI {

/// Rewards that wait until the items-received window has shown those before them.
struct ItemRewardQueue : CSingleton<ItemRewardQueue> {
    std::deque<std::any> waitToShowList;
};

} // namespace Modules::UI
