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
    /// The window has been closed. While more rewards wait, nobody hears of it.
    static void TellClosed();
    /// For whoever has just shown a reward: goes on when the player has seen it, and whatever waits with it.
    static void AfterSeen(Callback<> goOn);

    void RegisterMessage() override;
    void ForgetRole() override;

    std::deque<std::any> waitToShowList;
    std::vector<Callback<>> m_afterSeen;
    bool m_wasTappedClosed = false; // The player has closed the latest window with a tap.
};

} // namespace Modules::UI
