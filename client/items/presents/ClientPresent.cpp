/*
 * Keeps the tally of received presents, the ranking of givers and a queue of gift shows. The tally
 * arrives as a push or as the reply to RefreshPresentInfo, and both end in the same handler, which
 * broadcasts it. Shows are queued by ShowPresentEffect, and Update takes them out one giver at a
 * time when no other show is open and the way is free. The latest batch is remembered, so that an
 * interrupted show can return to the queue.
 */
#include "client/items/presents/ClientPresent.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/presents/UI_PrecentGiftDoneWnd.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace ClientData {

CLIENT_DATA(ClientPresent)

ClientPresent::ClientPresent() = default;
ClientPresent::~ClientPresent() = default;

void ClientPresent::RegisterMessage()
{
    auto client = AppInterface::Requests<PlayerRequests>();
    client.RegPushMsgPresentInfo({this, &ClientPresent::PushMsgPresentInfoHandle});
    client.RegPushMsgPlayPresentShow({this, &ClientPresent::ShowPresentEffect});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientPresent::RefreshPresentInfo});
}

void ClientPresent::ForgetRole()
{
    m_rank.clear();
    m_receivedPresents.clear();
    m_shownPresents.clear();
}

void ClientPresent::RefreshPresentInfo()
{
    AppInterface::Requests<PlayerRequests>().SendMsgRequirePresentInfo({this, &ClientPresent::PushMsgPresentInfoHandle});
}

void ClientPresent::PushMsgPresentInfoHandle(const GameMSG_S2C_PushPresentInfo& msg)
{
    // The tally is stored before the broadcast, because listeners such as UIGiftCtrl read it back
    // from this object.
    m_info = msg.InfoRolePresent;
    Messenger::Broadcast(MessengerEventDef::OnRefreshPresentInfo, msg);
}

void ClientPresent::ShowPresentEffect(const GameMSG_S2C_MSG_S2C_PlayPresentShow& msg)
{
    // A present without a table row is dropped here, before it can take a place in the queue.
    if (PresentOfID(msg.PresentID))
        m_receivedPresents.push_back(msg);
}

/// All that waits from one giver is one show, so that nobody can fill the screen for long.
void ClientPresent::Update()
{
    using namespace Modules::UI;
    constexpr UIFlag kShow = UIFlag::ui_present_gift_done;
    if (Invitations::IsOpen(kShow))
        return;
    // The exchange empties m_shownPresents, so an interrupted batch is put back only once.
    const auto shown = std::exchange(m_shownPresents, {});
    // The batch returns to the front, so its giver is the next one to be chosen.
    if (Invitations::IsInterrupted()) // The show had to make way, and comes again.
        m_receivedPresents.insert(m_receivedPresents.begin(), shown.begin(), shown.end());
    if (m_receivedPresents.empty() || !Invitations::Singleton().IsWayFree())
        return;
    using Given = GameMSG_S2C_MSG_S2C_PlayPresentShow;
    const u32 giver = m_receivedPresents.front().SenderID, self = ClientPlayer::Singleton().RoleID();
    // The order within both groups is kept. Givers 7, 8, 7 become 7, 7, 8, and rest begins at the
    // 8, so both presents of 7 leave the queue together.
    const auto rest = std::ranges::stable_partition(m_receivedPresents, [&](const Given& one) { return one.SenderID == giver; });
    const std::vector<Given> given(m_receivedPresents.begin(), rest.begin());
    m_receivedPresents.erase(m_receivedPresents.begin(), rest.begin());
    // The batch has already been erased, so a blocked giver's presents are discarded and the next
    // giver gets a turn in a later Update.
    if (Friends::IsInBlackList(giver))
        return;
    const bool isToSelf = std::ranges::count(given, self, &Given::ReceiverID) > 0; // What others get matters less.
    // A show has a single receiver. If the giver sent something to player 9 and something to the
    // local player, only the local player's part is added. Without a part for the local player,
    // the first receiver in the batch is taken.
    UI_PrecentGiftDoneWnd::Content show{giver, isToSelf ? self : given.front().ReceiverID};
    for (const Given& one : given)
        if (one.ReceiverID == show.ReceiverId)
            show.Add(PresentOfID(one.PresentID), one.PresentCount);
    // The whole batch is remembered, not just the part on show, so a repeated show is built from
    // the same entries.
    m_shownPresents = given;
    UIManager::Open(kShow, {.data = show});
}

void ClientPresent::SendMsgGetPopularityRank(Callback<> onArrived)
{
    const auto arrived = [this, onArrived](const GameMSG_S2C_GetPopularityRankRes& reply) {
        m_rank.clear();
        // The reply's order decides the ranking. The size is read before the entry is added, so
        // the first gets 0 + 1 = 1.
        for (const PlayerPopularity& entry : reply.m_setPopularityRank)
            m_rank.push_back({ClientProfiles::Singleton().GetOtherPlayerInfo(entry.m_nRoleID),
                static_cast<u32>(m_rank.size() + 1), entry.m_nPopularityValue, entry.m_nRoleID});
        onArrived();
    };
    AppInterface::Requests<PlayerRequests>().SendMsgGetPopularityRank(Modules::UI::Masked(m_life, arrived));
}

// The list is empty until a tally has arrived. Equal counts keep the order of MapPresent, as the
// sort is stable: counts 3, 9, 3 become 9, 3, 3.
std::vector<PresentDB> ClientPresent::MostNumerousFirst() const
{
    std::vector<PresentDB> presents;
    if (m_info)
        for (const auto& [id, present] : m_info->MapPresent)
            presents.push_back({present.PresentID, present.Count});
    std::ranges::stable_sort(presents, std::greater(), &PresentDB::m_nCount);
    return presents;
}

Row<Item_t_present> ClientPresent::PresentOfID(u32 presentID)
{
    const Row<Item_t_present> row = Config_t_present::Singleton().FirstRow(&Item_t_present::f_PresentId, presentID);
    if (!row)
        Log::Error("This is not a present, id: {0}", presentID);
    return row;
}

Row<Item_t_present> ClientPresent::PresentOfItem(u32 itemID)
{
    const Row<Item_t_present> row = Config_t_present::Singleton().FirstRow(&Item_t_present::f_ItemID, itemID);
    if (!row)
        Log::Error("the present table lacks the item {0}, so it cannot be given", itemID);
    return row;
}

} // namespace ClientData
