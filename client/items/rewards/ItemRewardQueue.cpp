#include "client/items/rewards/ItemRewardQueue.h"

#include "client/core/UIFlag.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/windows/PopWndQueue.h"

namespace Modules::UI {

/* static */ void ItemRewardQueue::Show(std::vector<RewardItemElem> rewards)
{
    PopWndQueue::Singleton().Register(UIFlag::ui_item_reward, UIFlag::none, std::move(rewards), UIFlag::none);
}

} // namespace Modules::UI
