#pragma once
#include <any>
#include <deque>

#include "client/core/IClentDataProcesser.h"

namespace GMClient {
struct RewardItemElem;
}

namespace Modules::UI {

/// Rewards that wait until the items-received window has shown those before them.
struct ItemRewardQueue : CSingleton<ItemRewardQueue>, ClientData::IClentDataProcesser {
    /// Queues the items-received window with these rewards.
    static void Show(std::vector<RewardItemElem> rewards);
    /// Features go on when the player has closed the window. While more rewards wait, theirs may be among them.
    static void TellClosed();

    void ForgetRole() override { waitToShowList.clear(); }

    std::deque<std::any> waitToShowList;
    bool m_wasTappedClosed = false; // The player has closed the latest window with a tap.
};

} // namespace Modules::UI
