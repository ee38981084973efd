#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/protocol/room/PartyMessages.h"

namespace ClientData {

/// The yacht parties that the lobby lists, the player's own party and their invitations.
/// TODO(social): Buying the yacht, giving a party, pushed invitations, and all that happens on board.
class ClientParty : public CSingleton<ClientParty>, public IClentDataProcesser {
public:
    static constexpr Event<const GameMsg_S2C_Party_ListRes&> str_CallBackUpdatePartyRoomList{"CallBackUpdatePartyRoomList"};
    static constexpr Event<const GameMsg_S2C_Party_JoinRes&> str_CallBackJoinParty{"CallBackJoinParty"};
    static constexpr Event<const GameMsg_S2C_Party_SearchRes&> str_CallBackSearchParty{"CallBackSearchParty"};
    static constexpr Event<const GameMsg_S2C_Party_QuickEnterRes&> str_CallBackQuickJoinParty{"CallBackQuickJoinParty"};
    static constexpr Event<const GameMsg_S2C_Party_InviteListRes&> str_CallBackMyInviteList{"CallBackMyInviteList"};

    std::vector<PartyBriefInfo> m_PartyBriefInfoList; // The page that came last.
    PartyInfo myPartyInfo; // Its id is 0 while the player has no party.
    std::vector<PartyInviteInfo> myPartyInviteList;
    bool isGetNewInvite = false; // The last list held a party that the one before it did not.

    void RegisterMessage() override;
    void ClearData() override;

    void SendMsgGetPartyInfo();
    void SendGetPartyRoomList(u16 page);
    void SendSearchParty(u32 partyId);
    void SendJoinParty(u32 partyId);
    void SendQuickJoinParty();
    /// Sends at most one request in each second of the server's clock, and returns whether it has sent one.
    bool SendSearchMyInvite();

private:
    void GetMyInviteInfoRes(const GameMsg_S2C_Party_InviteListRes& reply);

    i64 clickSendInviteTime = 0;
};

} // namespace ClientData
