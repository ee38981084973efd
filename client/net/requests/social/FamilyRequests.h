#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_DeleteFamilyMemberRes;
struct GameMsg_S2C_FamilyApplicationRes;
struct GameMsg_S2C_GetFamilyHeadFrameRes;
struct GameMsg_S2C_GetFamilyInfoRes;
struct GameMsg_S2C_GetFamilyMemberSuggestionListRes;
struct GameMsg_S2C_ProcessFamilyApplicationRes;
struct GameMsg_S2C_RecvFamilyApplication;
struct GameMsg_S2C_SendFamilyMemberExchangeGiftRes;
struct GameMsg_S2C_SendFamilyMemberKinshipGiftRes;
struct GameMsg_S2C_UpdateFamilyMemberPositionRes;
struct GameMsg_S2C_UpdateFamilyMemberRemarkRes;

struct FamilyMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetFamilyInfoRes> onGetFamilyInfoRes;
    MsgSlot<GameMsg_S2C_UpdateFamilyMemberRemarkRes> onUpdateFamilyMemberRemarkRes;
    MsgSlot<GameMsg_S2C_UpdateFamilyMemberPositionRes> onUpdateFamilyMemberPositionRes;
    MsgSlot<GameMsg_S2C_SendFamilyMemberKinshipGiftRes> onSendFamilyMemberrKinshipGiftRes;
    MsgSlot<GameMsg_S2C_SendFamilyMemberExchangeGiftRes> onSendFamilyMemberrExchangeGiftRes;
    MsgSlot<GameMsg_S2C_FamilyApplicationRes> onFamilyApplicationRes;
    MsgSlot<GameMsg_S2C_RecvFamilyApplication> notifyRecvFamilyApplication;
    MsgSlot<GameMsg_S2C_ProcessFamilyApplicationRes> onProcessFamilyApplicationRes;
    MsgSlot<GameMsg_S2C_DeleteFamilyMemberRes> onDeleteFamilyMemberRes;
    MsgSlot<GameMsg_S2C_GetFamilyMemberSuggestionListRes> onGetFamilyMemberSuggestionListRes;
    MsgSlot<GameMsg_S2C_GetFamilyHeadFrameRes> onGetFamilyHeadFrameRes;

    FamilyMsgProcesser();
};

class FamilyRequests {
public:
    void SendMsgGetFamilyInfo(u32 roleId, Callback<const GameMsg_S2C_GetFamilyInfoRes&> handler);
    void SendMsgUpdateFamilyMemberRemark(
        u32 roleId, const std::string& remark, Callback<const GameMsg_S2C_UpdateFamilyMemberRemarkRes&> handler);
    void SendMsgUpdateFamilyMemberPosition(
        u32 roleId, u32 position, Callback<const GameMsg_S2C_UpdateFamilyMemberPositionRes&> handler);
    void SendMsgSendFamilyMemberKinshipGift(
        u32 roleId, u32 itemId, u32 count, Callback<const GameMsg_S2C_SendFamilyMemberKinshipGiftRes&> handler);
    void SendMsgSendFamilyMemberExchangeGift(
        u32 roleId, u32 exchangeId, Callback<const GameMsg_S2C_SendFamilyMemberExchangeGiftRes&> handler);
    void SendMsgFamilyApplication(u32 roleId, Callback<const GameMsg_S2C_FamilyApplicationRes&> handler);
    void RegNotifyRecvFamilyApplication(Callback<const GameMsg_S2C_RecvFamilyApplication&> handler);
    void SendMsgProcessFamilyApplication(u32 roleId, Callback<const GameMsg_S2C_ProcessFamilyApplicationRes&> handler);
    void SendMsgDeleteFamilyMember(u32 roleId, Callback<const GameMsg_S2C_DeleteFamilyMemberRes&> handler);
    void SendMsgGetFamilyMemberSuggestionList(Callback<const GameMsg_S2C_GetFamilyMemberSuggestionListRes&> handler);
    void SendMsgGetFamilyHeadFrame(u32 itemId, Callback<const GameMsg_S2C_GetFamilyHeadFrameRes&> handler);
};

} // namespace GMClient
