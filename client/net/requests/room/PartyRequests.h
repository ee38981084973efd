/*
 * Declares the party calls, mostly as request and reply pairs. SendGetPartyInfo has no reply of
 * its own: GameMsg_S2C_Party_InfoRes is heard through RegNotifyUpdateMyParty. SendJoinParty names
 * two possible replies, its own result or the GameMsg_S2C_CreateRoomSuc that room entry also uses,
 * so its callers must be ready for both.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct PartyRequests {
    SEND(SendGetPartyInfo, GameMsg_C2S_Party_Info())
    PUSH(RegNotifyUpdateMyParty, GameMsg_S2C_Party_InfoRes)
    ASK(SendGetPartyRoomList, GameMsg_C2S_Party_List, GameMsg_S2C_Party_ListRes)
    ASK(SendCreateParty, GameMsg_C2S_Party_Create, GameMsg_S2C_Party_CreateRes)
    ASK_EITHER(SendJoinParty, GameMsg_C2S_Party_Join, GameMsg_S2C_Party_JoinRes, GameMsg_S2C_CreateRoomSuc)
    ASK(SendSearchParty, GameMsg_C2S_Party_Search, GameMsg_S2C_Party_SearchRes)
    ASK(SendQuickEnterParty, GameMsg_C2S_Party_QuickEnter, GameMsg_S2C_Party_QuickEnterRes)
    PUSH(RegNotifyInviteRole, GameMsg_S2C_Party_NotifyInviteRole)
    ASK(SendReSetParty, GameMsg_C2S_Party_Set, GameMsg_S2C_Party_SetRes)
    ASK(SendBuyYacht, GameMsg_C2S_Party_Buy, GameMsg_S2C_Party_BuyRes)
    ASK(SendSearchMyInvite, GameMsg_C2S_Party_InviteList, GameMsg_S2C_Party_InviteListRes)
    ASK(SendPartyInviteRole, GameMsg_C2S_Party_InviteRole, GameMsg_S2C_Party_InviteRoleRes)
    ASK(SendPartyAddReward, GameMsg_C2S_Party_Storage, GameMsg_S2C_Party_StorageRes)
};

} // namespace GMClient
