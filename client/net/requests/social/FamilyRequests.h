/*
 * Catalogues the requests about a player's family: reading it, editing members, giving gifts,
 * applying and removing. Each request is an ASK with one reply type, and a single PUSH announces
 * an application that has come in.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Callers pass plain values, not a built message. Adjacent u32 parameters convert silently into
// one another, so check their order: SendMsgSendFamilyMemberKinshipGift takes role, item, count,
// while the exchange gift takes role and exchange id.
struct FamilyRequests {
    ASK(SendMsgGetFamilyInfo, GameMsg_C2S_GetFamilyInfo(u32 roleId), GameMsg_S2C_GetFamilyInfoRes)
    ASK(SendMsgUpdateFamilyMemberRemark, GameMsg_C2S_UpdateFamilyMemberRemark(u32 roleId, const std::string& remark),
        GameMsg_S2C_UpdateFamilyMemberRemarkRes)
    ASK(SendMsgUpdateFamilyMemberPosition, GameMsg_C2S_UpdateFamilyMemberPosition(u32 roleId, u32 position),
        GameMsg_S2C_UpdateFamilyMemberPositionRes)
    ASK(SendMsgSendFamilyMemberKinshipGift, GameMsg_C2S_SendFamilyMemberKinshipGift(u32 roleId, u32 itemId, u32 count),
        GameMsg_S2C_SendFamilyMemberKinshipGiftRes)
    ASK(SendMsgSendFamilyMemberExchangeGift, GameMsg_C2S_SendFamilyMemberExchangeGift(u32 roleId, u32 exchangeId),
        GameMsg_S2C_SendFamilyMemberExchangeGiftRes)
    ASK(SendMsgFamilyApplication, GameMsg_C2S_FamilyApplication(u32 roleId), GameMsg_S2C_FamilyApplicationRes)
    PUSH(RegNotifyRecvFamilyApplication, GameMsg_S2C_RecvFamilyApplication)
    ASK(SendMsgProcessFamilyApplication, GameMsg_C2S_ProcessFamilyApplication(u32 roleId),
        GameMsg_S2C_ProcessFamilyApplicationRes)
    ASK(SendMsgDeleteFamilyMember, GameMsg_C2S_DeleteFamilyMember(u32 roleId), GameMsg_S2C_DeleteFamilyMemberRes)
    ASK(SendMsgGetFamilyMemberSuggestionList, GameMsg_C2S_GetFamilyMemberSuggestionList(),
        GameMsg_S2C_GetFamilyMemberSuggestionListRes)
    ASK(SendMsgGetFamilyHeadFrame, GameMsg_C2S_GetFamilyHeadFrame(u32 itemId), GameMsg_S2C_GetFamilyHeadFrameRes)
};

} // namespace GMClient
