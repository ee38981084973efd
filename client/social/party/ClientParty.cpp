/*
 * Keeps the client's record of the yacht parties and exchanges requests and pushes with the server
 * about them. Requests leave through Parties() or OnBoard(). Where a reply or push changes the
 * record, it does so before the Messenger event goes out, so listeners already read the new state.
 * A successful join sets CurrentParty, whose id then goes into several of the requests on board
 * and decides which start pushes count. CurrentPartyGame follows the blessing game through pushes
 * from its start to its end.
 */
#include "client/social/party/ClientParty.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/room/PartyRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Tell;

CLIENT_DATA(ClientParty)

namespace {

// For replies of which the model keeps nothing: the reply goes to the event's listeners as it
// came, whatever its code. The event is captured by value because the callback outlives this call.
template <class Reply>
Callback<const Reply&> PassOn(Lifetime& life, Event<const Reply&> event)
{
    return life([event](const Reply& reply) { Messenger::Broadcast(event, reply); });
}

PartyRequests Parties() { return AppInterface::Requests<PartyRequests>(); }
RoomRequests OnBoard() { return AppInterface::Requests<RoomRequests>(); }

} // namespace

// ---- The blessing game

void ClientPartyGame::RefreshData(const CPartyGameInfo& info)
{
    // The comparison must come before the fields are overwritten. The same party and start time
    // mean the same game, so its best score survives a refresh, which brings none. A game that
    // began at 1000 keeps its score when 1000 comes again and loses it when 1600 comes.
    if (partyID != info.m_nPartyID || gameStartTime != info.m_nGameStartTime)
        maxScore = maxScoreID = 0;
    partyID = info.m_nPartyID;
    rewardGold = info.m_nRewardGold;
    rewardGem = info.m_nRewardGem;
    gameStartTime = info.m_nGameStartTime;
    gameEndTime = info.m_nGameEndTime;
    targetID = info.m_nTargetID;
    otherID = info.m_nOtherID;
}

// Ends the game but leaves the pot in rewardGold and rewardGem. The scores stay too, until
// RefreshData sees another party or start time.
void ClientPartyGame::EndErrorGame() { gameStartTime = gameEndTime = targetID = otherID = 0; }

void ClientPartyGame::EndGame()
{
    EndErrorGame();
    rewardGold = rewardGem = 0;
}

// ---- The model

void ClientParty::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientParty::SendMsgGetPartyInfo});
    Messenger::AddListener(OnNewDay, {this, &ClientParty::SendMsgGetPartyInfo});
    // SendMsgGetPartyInfo passes no callback, so the player's own party, purchase and daily counts
    // are filled in by this handler.
    Parties().RegNotifyUpdateMyParty(m_life([this](const GameMsg_S2C_Party_InfoRes& msg) {
        myPartyInfo = msg.m_party;
        isBuy = msg.m_bBuy;
        CashGiftTimes = msg.m_nCashGiftTimes;
        GameTimes = msg.m_nGameTimes;
    }));
    Parties().RegNotifyInviteRole({this, &ClientParty::NotifyGetMyInInvite});

    OnBoard().RegNotifyPartyPlayer({this, &ClientParty::OnNotifyPartyPlayer});
    OnBoard().RegNotifyPartyGameEnd({this, &ClientParty::OnNotifyPartyGameEnd});
    OnBoard().RegNotifyPartyStart(m_life([this](const GameMsg_S2C_NotifyPartyStart& msg) {
        // A push for another party, or one that comes while there is no CurrentParty, must not
        // start the ceremony here.
        if (!IsAt(msg.m_nPartyID))
            return;
        IsStartParty = true;
        Messenger::Broadcast(str_NotifyPartyStart);
    }));
    OnBoard().RegNotifyPartyGameStart(m_life([this](const GameMsg_S2C_NotifyPartyGameStart& msg) {
        if (!IsAt(msg.m_PartyGameInfo.m_nPartyID))
            return;
        CurrentPartyGame.RefreshData(msg.m_PartyGameInfo);
        Messenger::Broadcast(str_NotifyPartyGameStart);
    }));
    OnBoard().RegNotifyPartyGameWish(m_life([this](const GameMsg_S2C_NotifyPartyGameWish& msg) {
        CurrentPartyGame.maxScore = msg.m_nMaxValue;
        CurrentPartyGame.maxScoreID = msg.m_nMaxRoleID;
        Messenger::Broadcast(str_NotifyPartyGameScore);
    }));
    OnBoard().RegNotifyPartyFly(m_life([this](const GameMsg_S2C_NotifyPartyFly& msg) {
        LastRoomCopterBeginTime = msg.m_nFlyerStartTime;
        RoomCopterFlyerRoleID = msg.m_nFlyerID;
        Messenger::Broadcast(str_PartyRoomCopterFlying, msg.m_nFlyerID);
    }));
    OnBoard().RegNotifyPartyBulletScreen(m_life([this](const GameMsg_S2C_NotifyPartyBulletScreen& msg) {
        if (IsOpenBulletScreen)
            Messenger::Broadcast(str_NotifyPartyBulletSceen, msg);
    }));
}

// Drops the party data but not the invitations, the player's last rides or the bullet screen
// switch, which ForgetRole resets.
void ClientParty::ClearData()
{
    m_PartyBriefInfoList.clear();
    myPartyInfo = {};
    isBuy = IsStartParty = false;
    CashGiftTimes = GameTimes = 0;
    CurrentParty = nullptr;
    CurrentPartyGame = {};
    LastRoomCopterBeginTime = m_clickSendInviteTime = 0;
    RoomCopterFlyerRoleID = 0;
}

void ClientParty::ForgetRole()
{
    isGetNewInvite = false;
    myPartyInviteList.clear();
    LastSkyWheelTime = SelfLastCopterTime = 0;
    IsOpenBulletScreen = true;
}

bool ClientParty::IsPartyOwner() const
{
    const u32 self = ClientPlayer::Singleton().RoleID();
    // Without the test for 0, a role id that is not set yet would match a host id that is 0.
    return CurrentParty && self != 0 && (self == CurrentParty->m_nOwnerID || self == CurrentParty->m_nOhterID);
}

// The stored pot is set to 0 when a game ends well, so this turns false from then on, until
// CurrentParty has gold or gems again.
bool ClientParty::IsFirstGame() const { return CurrentParty && (CurrentParty->m_nGold != 0 || CurrentParty->m_nGem != 0); }
bool ClientParty::IsBeBlessed() const { return CurrentPartyGame.IsBeBlessed(ClientPlayer::Singleton().RoleID()); }

// ---- Pushes

void ClientParty::OnNotifyPartyPlayer(const GameMsg_S2C_NotifyPartyPlayer& msg)
{
    // The old pot is copied before RefreshData overwrites it, so that the event goes out only on a
    // change: from 500 gold to 800 it is sent, from 500 to 500 it is not.
    const std::pair pot(CurrentPartyGame.rewardGold, CurrentPartyGame.rewardGem);
    CurrentPartyGame.RefreshData(msg.m_PartyGameInfo);
    LastRoomCopterBeginTime = msg.m_nFlyerStartTime;
    RoomCopterFlyerRoleID = msg.m_nFlyerID;
    IsStartParty = msg.m_nPartyStartTime != 0;
    if (pot != std::pair(CurrentPartyGame.rewardGold, CurrentPartyGame.rewardGem))
        Messenger::Broadcast(str_OnRefreshPartyGameReward);
}

void ClientParty::OnNotifyPartyGameEnd(const GameMsg_S2C_NotifyPartyGameEnd& msg)
{
    // Listeners get this copy, because the calls below wipe the times, the roles and often the pot
    // from CurrentPartyGame.
    ClientPartyGame lastGame = CurrentPartyGame;
    if (msg.m_nMsgCode != 0) {
        // A failed game keeps its pot while the owner's stored one is not paid out, so it can
        // still be played for. After a good end the stored pot is 0, and a later failure clears
        // the game's pot as well.
        if (IsFirstGame())
            CurrentPartyGame.EndErrorGame();
        else
            CurrentPartyGame.EndGame();
        // No leader is reported for a failed game, though the copy still carries the score.
        lastGame.maxScoreID = 0;
        Modules::UI::TellCode(msg.m_nMsgCode, Tell::Box);
    } else {
        CurrentPartyGame.EndGame();
        if (CurrentParty)
            CurrentParty->m_nGem = CurrentParty->m_nGold = 0;
    }
    Messenger::Broadcast(str_NotifyPartyGameEnd, lastGame);
}

void ClientParty::NotifyGetMyInInvite(const GameMsg_S2C_Party_NotifyInviteRole& msg)
{
    if (!ClientPlayer::Singleton().RoleInfo() || !Invitations::CanBeInvited() ||
        !ClientSetting::Singleton().GetAcceptInvitation())
        return;
    const PartyInviteInfo& invitation = msg.m_inviteInfo;
    const Invitations::Askers hosts{invitation.m_nOwnerID, invitation.m_nOtherID};
    // One blacklisted host out of the two is enough to drop the invitation.
    if (std::ranges::any_of(hosts, &Friends::IsInBlackList))
        return;
    const auto isSame = [party = invitation.m_nPartyID](const PartyInviteInfo& other) { return other.m_nPartyID == party; };
    // While the invitation window is open, a further invitation goes silently to the end of the
    // list, unless its party is there already.
    if (Modules::UI::UIManager::GetUIWnd(UIFlag::ui_yacht_invitation)) {
        if (std::ranges::none_of(myPartyInviteList, isSame))
            myPartyInviteList.push_back(invitation);
        return;
    }
    // One that is never shown is not in the list either: the lobby's red dot tells of it.
    const auto show = [this, invitation, isSame] {
        // Erasing first moves a repeated invitation to the front instead of listing its party
        // twice. The lambda holds copies, since it may run when the message is gone.
        std::erase_if(myPartyInviteList, isSame);
        myPartyInviteList.insert(myPartyInviteList.begin(), invitation);
        Modules::UI::UIManager::Open(UIFlag::ui_yacht_invitation, {.data = invitation});
    };
    Invitations::Singleton().Ask({Invitations::Kind::Party, hosts, m_life(show), invitation.m_nPartyID});
}

// ---- Requests before a party

void ClientParty::SendMsgGetPartyInfo() { Parties().SendGetPartyInfo(); }

void ClientParty::SendGetPartyRoomList(u16 page)
{
    const auto listed = [this](const GameMsg_S2C_Party_ListRes& reply) {
        m_PartyBriefInfoList = reply.m_listInfo;
        Messenger::Broadcast(str_CallBackUpdatePartyRoomList, reply);
    };
    GameMsg_C2S_Party_List msg;
    msg.m_nPage = page;
    Parties().SendGetPartyRoomList(msg, m_life(listed));
}

void ClientParty::SendSearchParty(u32 partyId)
{
    GameMsg_C2S_Party_Search msg;
    msg.m_nPartyID = partyId;
    Parties().SendSearchParty(msg, PassOn(m_life, str_CallBackSearchParty));
}

void ClientParty::SendJoinParty(u32 partyId)
{
    const auto joined = [this](const GameMsg_S2C_Party_JoinRes& reply) {
        if (reply.m_nMsgCode == 0) // Whoever is refused stays at the party that he is at.
            CurrentParty = MakeShared<PartyInfo>(reply.m_PartyInfo);
        Messenger::Broadcast(str_CallBackJoinParty, reply);
    };
    GameMsg_C2S_Party_Join msg;
    msg.m_nPartyID = partyId;
    Parties().SendJoinParty(msg, m_life(joined), {&ClientRoom::Singleton(), &ClientRoom::CreateRoomSucHandle});
}

void ClientParty::SendQuickJoinParty() { Parties().SendQuickEnterParty({}, PassOn(m_life, str_CallBackQuickJoinParty)); }

void ClientParty::SendCreateParty(const GameMsg_C2S_Party_Create& msg)
{
    Parties().SendCreateParty(msg, PassOn(m_life, str_CallBackCreateParty));
}

void ClientParty::SendReSetParty(const GameMsg_C2S_Party_Set& msg)
{
    const auto changed = [this](const GameMsg_S2C_Party_SetRes& reply) {
        // A refused change leaves the party as it was. A cancelled party becomes an empty
        // PartyInfo, whose id of 0 means no party.
        if (reply.m_nMsgCode == 0)
            myPartyInfo = reply.m_bCancel ? PartyInfo() : reply.m_party;
        Messenger::Broadcast(str_CallBackReSetParty, reply);
    };
    Parties().SendReSetParty(msg, m_life(changed));
}

void ClientParty::SendBuyYacht()
{
    const auto bought = [this](const GameMsg_S2C_Party_BuyRes& reply) {
        // A refusal must not take away a yacht that the player already owns, so the flag can only
        // turn true here.
        isBuy = isBuy || reply.m_nMsgCode == 0;
        Messenger::Broadcast(str_CallBackBuyYacht, reply);
    };
    Parties().SendBuyYacht({}, Modules::UI::Masked(m_life, bought));
}

bool ClientParty::SendSearchMyInvite()
{
    const i64 now = ServerClock::SavedServerTime();
    // The new time is stored even when the call is refused. After a request at 100, a call at 100
    // returns false and one at 101 sends. If the clock steps back to 90, that call is refused, but
    // one at 91 sends again.
    if (now <= std::exchange(m_clickSendInviteTime, now))
        return false;
    Parties().SendSearchMyInvite({}, {this, &ClientParty::GetMyInviteInfoRes});
    return true;
}

void ClientParty::GetMyInviteInfoRes(const GameMsg_S2C_Party_InviteListRes& reply)
{
    GameMsg_S2C_Party_InviteListRes others = reply;
    // The player's own party is taken out of a copy, so neither the list nor the event shows it.
    std::erase_if(others.m_listInvites, [this](const PartyInviteInfo& one) { return one.m_nPartyID == myPartyInfo.m_nPartyID; });
    // This has to be worked out before the old list is replaced. With 5 in the old list and 5 and
    // 8 in the new one, party 8 makes it true; an empty reply makes it false.
    isGetNewInvite = std::ranges::any_of(others.m_listInvites, [this](const PartyInviteInfo& one) {
        return std::ranges::count(myPartyInviteList, one.m_nPartyID, &PartyInviteInfo::m_nPartyID) == 0;
    });
    myPartyInviteList = others.m_listInvites;
    Messenger::Broadcast(str_CallBackMyInviteList, others);
}

void ClientParty::SendMsgPartyInviteRole(const std::vector<u32>& roleIds)
{
    GameMsg_C2S_Party_InviteRole msg;
    msg.mInviteList = roleIds;
    Parties().SendPartyInviteRole(
        msg, Ask(m_life, [] { Messenger::Broadcast(MessengerEventDef::RefreshInvitePlayersTimeCountDown); }));
}

// ---- Requests on board

void ClientParty::SendMsgFlyCopter()
{
    const auto flying = [this] {
        // The ride is dated by the server's clock when the answer comes, not when the request is
        // sent.
        SelfLastCopterTime = ServerClock::SavedServerTime();
        Messenger::Broadcast(str_PartyRoomCoupterFlyRes);
    };
    GameMsg_C2S_PartyFly msg;
    // CurrentParty must be set before this call, as it must for starting a game, wishing and
    // sending a line.
    msg.m_nPartyID = CurrentParty->m_nPartyID;
    OnBoard().SendMsgPartyFly(msg, Ask(m_life, flying));
}

void ClientParty::SendMsgAddPartyReward(u32 gem, u32 gold)
{
    GameMsg_C2S_Party_Storage msg;
    // The storage takes gold first, while the parameters start with gem. Both are plain numbers,
    // so the compiler would not notice a swap.
    msg.m_storage = {gold, gem};
    Parties().SendPartyAddReward(msg, Ask(
                                          m_life, [] { Messenger::Broadcast(str_OnPartyAddRewardSuc); }, Tell::Box));
}

void ClientParty::SendMsgPartyStart()
{
    OnBoard().SendMsgPartyStart(Ask(
        m_life, [] {}, Tell::Box));
}

void ClientParty::SendMsgPartyGameStart(u32 gem, u32 gold)
{
    GameMsg_C2S_PartyGameStart msg;
    msg.m_nPartyID = CurrentParty->m_nPartyID;
    msg.m_nGold = gold;
    msg.m_nGem = gem;
    // Only the day's count changes here. The game itself arrives with the start push, which fills
    // CurrentPartyGame.
    OnBoard().SendMsgPartyGameStart(msg, Ask(
                                             m_life, [this] { ++GameTimes; }, Tell::Box));
}

void ClientParty::SendMsgPartyGameWish(u32 roleID)
{
    // The player's own total is passed on and not stored; the leading score comes with the wish
    // push.
    const auto counted = [](const GameMsg_S2C_PartyGameWishRes& reply) {
        Messenger::Broadcast(str_SynPartyGameSelfScore, reply.m_nTotalValue);
    };
    GameMsg_C2S_PartyGameWish msg;
    msg.m_nPartyID = CurrentParty->m_nPartyID;
    msg.m_nTargetID = roleID;
    OnBoard().SendMsgPartyGameWish(msg, Modules::UI::Checked(m_life, counted));
}

void ClientParty::SendMsgPartyBulletScreen(u8 type, u32 count, const std::string& content)
{
    const auto shown = [this](const GameMsg_S2C_PartyBulletScreenRes& reply) {
        // Adds the truth of the whole condition, so 1 or 0 and not the cost. A line of type 0 and
        // cost 0 adds nothing, while one of type 2 and cost 50 adds 1.
        CashGiftTimes += reply.m_nCost != 0 || reply.m_nType != 0;
        Messenger::Broadcast(str_SendBulletScreenSuc);
    };
    GameMsg_C2S_PartyBulletScreen msg;
    msg.m_nPartyID = CurrentParty->m_nPartyID;
    msg.m_nType = type;
    msg.m_nCost = count;
    msg.m_strContent = content;
    OnBoard().SendMsgPartyBulletScreen(msg, Ask(m_life, shown, Tell::Box));
}

} // namespace ClientData
