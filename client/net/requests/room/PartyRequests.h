#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Party_Buy;
struct GameMsg_C2S_Party_Create;
struct GameMsg_C2S_Party_InviteList;
struct GameMsg_C2S_Party_InviteRole;
struct GameMsg_C2S_Party_Join;
struct GameMsg_C2S_Party_List;
struct GameMsg_C2S_Party_QuickEnter;
struct GameMsg_C2S_Party_Search;
struct GameMsg_C2S_Party_Set;
struct GameMsg_C2S_Party_Storage;
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_Party_BuyRes;
struct GameMsg_S2C_Party_CreateRes;
struct GameMsg_S2C_Party_InfoRes;
struct GameMsg_S2C_Party_InviteListRes;
struct GameMsg_S2C_Party_InviteRoleRes;
struct GameMsg_S2C_Party_JoinRes;
struct GameMsg_S2C_Party_ListRes;
struct GameMsg_S2C_Party_NotifyInviteRole;
struct GameMsg_S2C_Party_QuickEnterRes;
struct GameMsg_S2C_Party_SearchRes;
struct GameMsg_S2C_Party_SetRes;
struct GameMsg_S2C_Party_StorageRes;

struct PartyProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Party_InfoRes> getMyPartyInfoCallBack;
    MsgSlot<GameMsg_S2C_Party_ListRes> getPartyRoomListResCallback;
    MsgSlot<GameMsg_S2C_Party_CreateRes> getCreatePartyResCallBack;
    MsgSlot<GameMsg_S2C_Party_JoinRes> getJoinPartyResCallBack;
    MsgSlot<GameMsg_S2C_Party_SearchRes> getSearchPartyResCallBack;
    MsgSlot<GameMsg_S2C_Party_QuickEnterRes> getQuickEnterPartyResCallBack;
    MsgSlot<GameMsg_S2C_Party_NotifyInviteRole> regNotifyInviteRole;
    MsgSlot<GameMsg_S2C_Party_SetRes> getReSetPartyCallBack;
    MsgSlot<GameMsg_S2C_Party_BuyRes> getBuyYachtCallBack;
    MsgSlot<GameMsg_S2C_Party_InviteListRes> getSearchMyInviteCallBack;
    MsgSlot<GameMsg_S2C_Party_InviteRoleRes> partyInviteRoleRes;
    MsgSlot<GameMsg_S2C_Party_StorageRes> partyAddRewardRes;

    PartyProcesser();
};

class PartyRequests {
public:
    void SendGetPartyInfo();
    void RegNotifyUpdateMyParty(Callback<const GameMsg_S2C_Party_InfoRes&> handler);
    void SendGetPartyRoomList(const GameMsg_C2S_Party_List& msg, Callback<const GameMsg_S2C_Party_ListRes&> handler);
    void SendCreateParty(const GameMsg_C2S_Party_Create& msg, Callback<const GameMsg_S2C_Party_CreateRes&> handler);
    void SendJoinParty(const GameMsg_C2S_Party_Join& msg, Callback<const GameMsg_S2C_Party_JoinRes&> handler,
        Callback<const GameMsg_S2C_CreateRoomSuc&> onEntered);
    void SendSearchParty(const GameMsg_C2S_Party_Search& msg, Callback<const GameMsg_S2C_Party_SearchRes&> handler);
    void SendQuickEnterParty(const GameMsg_C2S_Party_QuickEnter& msg, Callback<const GameMsg_S2C_Party_QuickEnterRes&> handler);
    void RegNotifyInviteRole(Callback<const GameMsg_S2C_Party_NotifyInviteRole&> handler);
    void SendReSetParty(const GameMsg_C2S_Party_Set& msg, Callback<const GameMsg_S2C_Party_SetRes&> handler);
    void SendBuyYacht(const GameMsg_C2S_Party_Buy& msg, Callback<const GameMsg_S2C_Party_BuyRes&> handler);
    void SendSearchMyInvite(const GameMsg_C2S_Party_InviteList& msg, Callback<const GameMsg_S2C_Party_InviteListRes&> handler);
    void SendPartyInviteRole(const GameMsg_C2S_Party_InviteRole& msg, Callback<const GameMsg_S2C_Party_InviteRoleRes&> handler);
    void SendPartyAddReward(const GameMsg_C2S_Party_Storage& msg, Callback<const GameMsg_S2C_Party_StorageRes&> handler);
};

} // namespace GMClient
