/*
 * Passes received rewards to the window queue, or keeps them aside while the connection is lost.
 * Kept batches stay separate and in order, belong to the role in m_role, and go through Show again
 * when LoadWorldUIComplete arrives.
 */
#include "client/items/rewards/ItemRewardQueue.h"

#include "client/app/restart/ReStartGame.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/windows/PopWndQueue.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

/* static */ void ItemRewardQueue::Show(std::vector<RewardItemElem> rewards)
{
    if (rewards.empty()) // Features go on when the player has closed the window.
        return Single<Loop>().Post([] { Messenger::Broadcast(MessengerEventDef::ItemRewardWndClose); });
    if (ReStartGame::Singleton().IsDisconnection) // All windows are about to go.
        return Singleton().KeepForReturn(std::move(rewards));
    PopWndQueue::Singleton().Register(UIFlag::ui_item_reward, UIFlag::none, std::move(rewards), UIFlag::none);
}

void ItemRewardQueue::KeepForReturn(std::vector<RewardItemElem> rewards)
{
    // The exchange stores the current role and returns the former one, so batches of another role
    // are dropped before this one is added.
    if (const u32 role = ClientData::ClientPlayer::Singleton().RoleID(); std::exchange(m_role, role) != role)
        m_kept.clear();
    m_kept.push_back(std::move(rewards));
    m_life.End();
    Messenger::AddListener(MessengerEventDef::LoadWorldUIComplete, {this, &ItemRewardQueue::OnReturn});
}

void ItemRewardQueue::OnReturn()
{
    m_life.End();
    // m_kept is emptied before the loop, so a batch that Show hands back to KeepForReturn lands in
    // the fresh list and is not visited twice.
    for (std::vector<RewardItemElem>& rewards : std::exchange(m_kept, {}))
        if (ClientData::ClientPlayer::Singleton().RoleID() == m_role)
            Show(std::move(rewards));
}

} // namespace Modules::UI
