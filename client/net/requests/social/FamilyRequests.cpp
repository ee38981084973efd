#include "client/net/requests/social/FamilyRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/FamilyMessages.h"

namespace GMClient {

FamilyMsgProcesser::FamilyMsgProcesser()
    : FamilyProcesser("FamilyMsgProcesser", 52,
          {&onGetFamilyInfoRes, &onUpdateFamilyMemberRemarkRes, &onUpdateFamilyMemberPositionRes,
              &onSendFamilyMemberrKinshipGiftRes, &onSendFamilyMemberrExchangeGiftRes, &onFamilyApplicationRes,
              &notifyRecvFamilyApplication, &onProcessFamilyApplicationRes, &onDeleteFamilyMemberRes,
              &onGetFamilyMemberSuggestionListRes, &onGetFamilyHeadFrameRes})
{}

void FamilyRequests::SendMsgGetFamilyInfo(u32 roleId, Callback<const GameMsg_S2C_GetFamilyInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetFamilyInfo(roleId), &FamilyMsgProcesser::onGetFamilyInfoRes, std::move(handler));
}

void FamilyRequests::SendMsgUpdateFamilyMemberRemark(
    u32 roleId, const std::string& remark, Callback<const GameMsg_S2C_UpdateFamilyMemberRemarkRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_UpdateFamilyMemberRemark(roleId, remark), &FamilyMsgProcesser::onUpdateFamilyMemberRemarkRes,
        std::move(handler));
}

void FamilyRequests::SendMsgUpdateFamilyMemberPosition(
    u32 roleId, u32 position, Callback<const GameMsg_S2C_UpdateFamilyMemberPositionRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_UpdateFamilyMemberPosition(roleId, position),
        &FamilyMsgProcesser::onUpdateFamilyMemberPositionRes, std::move(handler));
}

void FamilyRequests::SendMsgSendFamilyMemberKinshipGift(
    u32 roleId, u32 itemId, u32 count, Callback<const GameMsg_S2C_SendFamilyMemberKinshipGiftRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SendFamilyMemberKinshipGift(roleId, itemId, count),
        &FamilyMsgProcesser::onSendFamilyMemberrKinshipGiftRes, std::move(handler));
}

void FamilyRequests::SendMsgSendFamilyMemberExchangeGift(
    u32 roleId, u32 exchangeId, Callback<const GameMsg_S2C_SendFamilyMemberExchangeGiftRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SendFamilyMemberExchangeGift(roleId, exchangeId),
        &FamilyMsgProcesser::onSendFamilyMemberrExchangeGiftRes, std::move(handler));
}

void FamilyRequests::SendMsgFamilyApplication(u32 roleId, Callback<const GameMsg_S2C_FamilyApplicationRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_FamilyApplication(roleId), &FamilyMsgProcesser::onFamilyApplicationRes, std::move(handler));
}

void FamilyRequests::RegNotifyRecvFamilyApplication(Callback<const GameMsg_S2C_RecvFamilyApplication&> handler)
{
    CGameClient::Listen(&FamilyMsgProcesser::notifyRecvFamilyApplication, std::move(handler));
}

void FamilyRequests::SendMsgProcessFamilyApplication(u32 roleId, Callback<const GameMsg_S2C_ProcessFamilyApplicationRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ProcessFamilyApplication(roleId), &FamilyMsgProcesser::onProcessFamilyApplicationRes, std::move(handler));
}

void FamilyRequests::SendMsgDeleteFamilyMember(u32 roleId, Callback<const GameMsg_S2C_DeleteFamilyMemberRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_DeleteFamilyMember(roleId), &FamilyMsgProcesser::onDeleteFamilyMemberRes, std::move(handler));
}

void FamilyRequests::SendMsgGetFamilyMemberSuggestionList(Callback<const GameMsg_S2C_GetFamilyMemberSuggestionListRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetFamilyMemberSuggestionList(), &FamilyMsgProcesser::onGetFamilyMemberSuggestionListRes, std::move(handler));
}

void FamilyRequests::SendMsgGetFamilyHeadFrame(u32 itemId, Callback<const GameMsg_S2C_GetFamilyHeadFrameRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetFamilyHeadFrame(itemId), &FamilyMsgProcesser::onGetFamilyHeadFrameRes, std::move(handler));
}

} // namespace GMClient
