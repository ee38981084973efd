/*
 * Hands rewards to the pop-up queue and announces when the last of them has been closed.
 * TellClosed broadcasts ItemRewardWndClose only if no reward is showing, loading or waiting, and
 * the listener then runs the AfterSeen callbacks.
 */
#include "client/views/goods/ItemRewardQueue.h"

#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

CLIENT_DATA(ItemRewardQueue)

/* static */ void ItemRewardQueue::Show(std::vector<RewardItemElem> rewards)
{
    // No window will open and close for an empty reward, so the announcement is posted instead. It
    // must not run at once, because UI_ItemRewardWnd::Create adds its AfterSeen callback after
    // this call.
    if (rewards.empty())
        return Single<Loop>().Post([] { TellClosed(); });
    PopWndQueue::Singleton().Register(UIFlag::ui_item_reward, UIFlag::none, std::move(rewards), UIFlag::none);
}

/* static */ void ItemRewardQueue::AfterSeen(Callback<> goOn) { Singleton().m_afterSeen.push_back(std::move(goOn)); }

void ItemRewardQueue::RegisterMessage()
{
    // The list is emptied before the loop, so a callback that calls AfterSeen again waits for the
    // next closing and does not disturb the iteration.
    Messenger::AddListener(MessengerEventDef::ItemRewardWndClose, m_life([this] {
        for (const Callback<>& goOn : std::exchange(m_afterSeen, {}))
            goOn();
    }));
}

void ItemRewardQueue::ForgetRole()
{
    waitToShowList.clear();
    m_afterSeen.clear();
}

/* static */ void ItemRewardQueue::TellClosed()
{
    if (UIManager::IsUIShowing(UIFlag::ui_item_reward) || UIManager::IsUICaching(UIFlag::ui_item_reward))
        return; // An empty reward has come while another is on the screen or on its way there.
    if (Singleton().waitToShowList.empty() && !PopWndQueue::Singleton().IsWaiting(UIFlag::ui_item_reward))
        Messenger::Broadcast(MessengerEventDef::ItemRewardWndClose);
}

} // namespace Modules::UI
