#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/views/goods/ItemRewardQueue.h"

namespace Modules::UI {

/// What the player has won, while a show builds up to it. If the show ends early, he is told all the same. Its task holds this,
/// and no window does: when the program ends, the tasks go first, while everything else still stands.
class UnseenRewards {
public:
    explicit UnseenRewards(std::vector<RewardItemElem> items) : m_items(std::move(items)) {}
    UnseenRewards(UnseenRewards&& other) noexcept : m_items(other.Take()) {}
    ~UnseenRewards()
    {
        if (!m_items.empty())
            ItemRewardQueue::Show(Take());
    }

    std::vector<RewardItemElem> Take() { return std::exchange(m_items, {}); } // Whoever takes them shows them.

private:
    std::vector<RewardItemElem> m_items;
};

} // namespace Modules::UI
