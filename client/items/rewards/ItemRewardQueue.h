#pragma once
#include <any>
#include <deque>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace GMClient {
struct RewardItemElem;
}

namespace Modules::UI {

/// Rewards that wait until the items-received window has shown those before them.
struct ItemRewardQueue : CSingleton<ItemRewardQueue>, Owner {
    /// Queues the items-received window with these rewards. While the link is lost they wait until the player is back in the
    /// city.
    static void Show(std::vector<RewardItemElem> rewards);

    std::deque<std::any> waitToShowList;
    bool m_wasTappedClosed = false; // The player has closed the latest window with a tap.

private:
    void KeepForReturn(std::vector<RewardItemElem> rewards);
    void OnReturn();

    u32 m_role = 0; // Whose the following are.
    std::vector<std::vector<RewardItemElem>> m_kept;
};

} // namespace Modules::UI
