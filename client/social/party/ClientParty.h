#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/room/PartyRecords.h"
#include "client/social/party/ClientPartyGame.h"

namespace GMClient {
struct GameMsg_C2S_Party_Create;
struct GameMsg_C2S_Party_Set;
struct GameMsg_S2C_NotifyPartyBulletScreen;
struct GameMsg_S2C_NotifyPartyGameEnd;
struct GameMsg_S2C_NotifyPartyPlayer;
struct GameMsg_S2C_Party_BuyRes;
struct GameMsg_S2C_Party_CreateRes;
struct GameMsg_S2C_Party_InviteListRes;
struct GameMsg_S2C_Party_JoinRes;
struct GameMsg_S2C_Party_ListRes;
struct GameMsg_S2C_Party_NotifyInviteRole;
struct GameMsg_S2C_Party_QuickEnterRes;
struct GameMsg_S2C_Party_SearchRes;
struct GameMsg_S2C_Party_SetRes;
} // namespace GMClient

namespace ClientData {

/// The yacht parties: those that the lobby lists, the player's own one, the invitations, and the one that he is at.
class ClientParty : public CSingleton<ClientParty>, public IClentDataProcesser {
public:
    static constexpr i32 BeginPartyPlayerCount = 3; // So many must be on board before the ceremony or a game can start.

    // The replies, whatever their codes.
    static constexpr Event<const GameMsg_S2C_Party_ListRes&> str_CallBackUpdatePartyRoomList{"CallBackUpdatePartyRoomList"};
    static constexpr Event<const GameMsg_S2C_Party_CreateRes&> str_CallBackCreateParty{"CallBackCreateParty"};
    static constexpr Event<const GameMsg_S2C_Party_JoinRes&> str_CallBackJoinParty{"CallBackJoinParty"};
    static constexpr Event<const GameMsg_S2C_Party_SearchRes&> str_CallBackSearchParty{"CallBackSearchParty"};
    static constexpr Event<const GameMsg_S2C_Party_QuickEnterRes&> str_CallBackQuickJoinParty{"CallBackQuickJoinParty"};
    static constexpr Event<const GameMsg_S2C_Party_SetRes&> str_CallBackReSetParty{"CallBackReSetParty"};
    static constexpr Event<const GameMsg_S2C_Party_BuyRes&> str_CallBackBuyYacht{"CallBackBuyYacht"};
    static constexpr Event<const GameMsg_S2C_Party_InviteListRes&> str_CallBackMyInviteList{"CallBackMyInviteList"};
    // What happens on board.
    static constexpr Event<> str_NotifyPartyStart{"str_NotifyPartyStart"}; // The ceremony.
    static constexpr Event<> str_NotifyPartyGameStart{"str_NotifyPartyGameStart"};
    static constexpr Event<const ClientPartyGame&> str_NotifyPartyGameEnd{"str_NotifyPartyGameEnd"}; // The game as it ended.
    static constexpr Event<> str_NotifyPartyGameScore{"str_NotifyPartyGameScore"}; // Somebody leads.
    static constexpr Event<> str_SendBulletScreenSuc{"str_SendBulletScreenSuc"};
    static constexpr Event<const GameMsg_S2C_NotifyPartyBulletScreen&> str_NotifyPartyBulletSceen{"str_NotifyPartyBulletSceen"};
    static constexpr Event<u32> str_SynPartyGameSelfScore{"str_SynPartyGameSelfScore"};
    static constexpr Event<> str_OnPartyAddRewardSuc{"str_OnPartyAddRewardSuc"};
    static constexpr Event<> str_OnRefreshPartyGameReward{"str_OnRefreshPartyGameReward"};
    static constexpr Event<u32> str_PartyRoomCopterFlying{"str_PartyRoomCoupterFlying"}; // It carries the rider.
    static constexpr Event<> str_PartyRoomCoupterFlyRes{"str_PartyRoomCoupterFlyRes"};

    std::vector<PartyBriefInfo> m_PartyBriefInfoList; // The page that came last.
    PartyInfo myPartyInfo; // Its id is 0 while the player has no party.
    bool isBuy = false; // The player owns a yacht.
    u8 CashGiftTimes = 0; // Paid lines sent today.
    u8 GameTimes = 0; // Blessing games started today.
    std::vector<PartyInviteInfo> myPartyInviteList;
    bool isGetNewInvite = false; // The last list held a party that the one before it did not.

    Shared<PartyInfo> CurrentParty; // The party that the player has boarded last.
    ClientPartyGame CurrentPartyGame;
    bool IsStartParty = false; // Its ceremony has started.
    i64 LastSkyWheelTime = 0, SelfLastCopterTime = 0; // The player's last rides, on the server's clock.
    i64 LastRoomCopterBeginTime = 0;
    u32 RoomCopterFlyerRoleID = 0; // It is 0 while nobody flies.
    bool IsOpenBulletScreen = true; // Lines that come while it is false are dropped.

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;

    u32 PartyStartTime() const { return CurrentParty ? CurrentParty->m_nStartTime : 0; }
    u32 PartyEndTime() const { return CurrentParty ? CurrentParty->m_nEndTime : 0; }
    bool IsPartyOwner() const; // One of the two hosts.
    bool IsFirstGame() const; // The pot that the owner has stored is not paid out yet.
    bool IsBeBlessed() const;

    // The windows tell the refusals, except for those of invitations. These and the purchase raise the wait mask.
    void SendMsgGetPartyInfo();
    void SendGetPartyRoomList(u16 page);
    void SendSearchParty(u32 partyId);
    void SendJoinParty(u32 partyId);
    void SendQuickJoinParty();
    void SendCreateParty(const GameMsg_C2S_Party_Create& msg);
    void SendReSetParty(const GameMsg_C2S_Party_Set& msg);
    void SendBuyYacht();
    /// Sends at most one request in each second of the server's clock, and returns whether it has sent one.
    bool SendSearchMyInvite();
    void SendMsgPartyInviteRole(const std::vector<u32>& roleIds); // It answers with RefreshInvitePlayersTimeCountDown.

    // On board. A refusal is told here.
    void SendMsgFlyCopter();
    void SendMsgAddPartyReward(u32 gem, u32 gold);
    void SendMsgPartyStart();
    void SendMsgPartyGameStart(u32 gem, u32 gold);
    void SendMsgPartyGameWish(u32 roleID);
    void SendMsgPartyBulletScreen(u8 type, u32 count, const std::string& content); // A free line has neither type nor count.

private:
    bool IsAt(u32 partyId) const { return CurrentParty && CurrentParty->m_nPartyID == partyId; }
    void GetMyInviteInfoRes(const GameMsg_S2C_Party_InviteListRes& reply);
    void NotifyGetMyInInvite(const GameMsg_S2C_Party_NotifyInviteRole& msg);
    void OnNotifyPartyPlayer(const GameMsg_S2C_NotifyPartyPlayer& msg);
    void OnNotifyPartyGameEnd(const GameMsg_S2C_NotifyPartyGameEnd& msg);

    i64 m_clickSendInviteTime = 0;
};

} // namespace ClientData
