#include "client/net/requests/social/CoupleRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"

namespace GMClient {

CoupleMsgProcesser::CoupleMsgProcesser()
    : FamilyProcesser("CoupleMsgProcesser", 21,
          {&OnRequestSingleListReturn, &OnSendCoupleRequestSuccess, &OnSendCoupleRequestFail, &OnReceiveCoupleRequest,
              &OnLoveLetterReply, &OnProcessLoveLetterResult, &OnCoupleSeparateRequestSuccess, &OnCoupleSeparateRequestFail,
              &OnNotifySeparated, &OnCoupleInfoReturn, &OnUpdateIntimacy, &OnUpdateCoupleName, &OnNotifyChangeLoveDeclaration,
              &OnPushCoupleInfo, &OnPushUsedRing, &OnNotifyCreateWeddingRoom, &OnApplyForDivorcesRes, &OnNotifyDivorced,
              &OnSyncCoupleAction, &OnRemoveCoupleAction, &OnChangeCoupleActionState, &OnCoupleDiaryCheckInRes,
              &OnCoupleDiaryPublishRes, &OnCoupleDiarySynInfo, &OnMeetInfoSync, &OnMeetChangeSexRes, &OnMeetChangeStateRes,
              &OnMeetMatchRes, &OnCancelMatchRes, &OnMeetGiveUpRes, &OnMeetNotifyEndMatch, &OnMeetNotifyQuestFinished,
              &OnMeetNotifyNewQuest, &OnMeetLikeRes, &OnMeetNotifyBeLiked, &OnMeetMotifyMeetRes, &OnWaterMarryTreeRes,
              &OnRingEquipRes, &OnRegistRingSyncInfo, &OnRingLevelUpRes, &OnRingNotifyStarChange, &OnRingEquipEffectRes,
              &OnRingNotifyEquipEffect, &OnRingKeepLevelRes})
{}

void CoupleMsgProcesser::ClearAllRegMsg()
{
    const auto clear = [](auto&... slots) { (slots.Clear(), ...); };
    clear(OnRequestSingleListReturn, OnSendCoupleRequestSuccess, OnSendCoupleRequestFail, OnReceiveCoupleRequest,
        OnLoveLetterReply, OnProcessLoveLetterResult, OnCoupleSeparateRequestSuccess, OnCoupleSeparateRequestFail,
        OnNotifySeparated, OnCoupleInfoReturn, OnUpdateIntimacy, OnUpdateCoupleName, OnNotifyChangeLoveDeclaration,
        OnPushCoupleInfo, OnPushUsedRing, OnNotifyCreateWeddingRoom, OnApplyForDivorcesRes, OnNotifyDivorced, OnSyncCoupleAction,
        OnRemoveCoupleAction, OnChangeCoupleActionState, OnCoupleDiaryCheckInRes, OnCoupleDiaryPublishRes, OnCoupleDiarySynInfo,
        OnMeetInfoSync, OnMeetChangeSexRes, OnMeetChangeStateRes, OnMeetMatchRes, OnCancelMatchRes, OnMeetGiveUpRes,
        OnMeetNotifyEndMatch, OnMeetNotifyQuestFinished, OnMeetNotifyNewQuest, OnMeetLikeRes, OnMeetNotifyBeLiked,
        OnMeetMotifyMeetRes, OnWaterMarryTreeRes, OnRingEquipRes, OnRegistRingSyncInfo, OnRingLevelUpRes, OnRingNotifyStarChange,
        OnRingEquipEffectRes, OnRingNotifyEquipEffect, OnRingKeepLevelRes);
}

CoupleMsgProcesser& CoupleRequests::Processer() { return CGameClient::Singleton().Processer<CoupleMsgProcesser>(); }

void CoupleRequests::SendMsg_Couple_RequestSingleList(Callback<const GameMSG_S2C_RequestSingleListResult&> handler)
{
    CGameClient::Request(GameMSG_C2S_RequestSingleList(), &CoupleMsgProcesser::OnRequestSingleListReturn, std::move(handler));
}

void CoupleRequests::SendMsg_Couple_SendCoupleRequest(u32 targetId, u32 type, const std::string& content,
    Callback<const GameMSG_S2C_SendCoupleRequestSuc&> onSuc, Callback<const GameMsg_S2C_SendCoupleRequestFail&> onFail)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnSendCoupleRequestSuccess, std::move(onSuc));
    CGameClient::Request(
        GameMSG_C2S_SendCoupleRequest(targetId, type, content), &CoupleMsgProcesser::OnSendCoupleRequestFail, std::move(onFail));
}

void CoupleRequests::SendMsg_Couple_ProcessLoveLetter(
    u32 targetId, bool accept, Callback<const GameMSG_S2C_LoveLetterReply&> handler)
{
    CGameClient::Request(
        GameMSG_C2S_ProcessLoveLetter(targetId, accept), &CoupleMsgProcesser::OnProcessLoveLetterResult, std::move(handler));
}

void CoupleRequests::SendMsg_Couple_CoupleSeparateRequest(u32 targetId,
    Callback<const GameMsg_S2C_CoupleSeparateRequestSuc&> onSuc, Callback<const GameMsg_S2C_CoupleSeparateRequestFail&> onFail)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnCoupleSeparateRequestSuccess, std::move(onSuc));
    CGameClient::Request(
        GameMsg_C2S_CoupleSeparateRequest(targetId), &CoupleMsgProcesser::OnCoupleSeparateRequestFail, std::move(onFail));
}

void CoupleRequests::SendMsg_Couple_GetCoupleInfo(u32 targetId, Callback<const GameMSG_S2C_GetCoupleInfoResult&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetCoupleInfo(targetId), &CoupleMsgProcesser::OnCoupleInfoReturn, std::move(handler));
}

void CoupleRequests::SendMsg_Couple_ChangeLoveDeclaration(u32 dbIndexID, const std::string& strLoveDeclaration)
{
    CGameClient::Request(GameMSG_C2S_ChangeLoveDeclaration(dbIndexID, strLoveDeclaration));
}

void CoupleRequests::RegMsg_Couple_ReceiveCoupleRequest(Callback<const GameMsg_S2C_ReceiveCoupleRequest&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnReceiveCoupleRequest, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_LoveLetterReply(Callback<const GameMSG_S2C_LoveLetterReply&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnLoveLetterReply, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_NotifySeparated(Callback<const GameMsg_S2C_NotifydHasBeenSeparated&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnNotifySeparated, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_UpdateCoupleIntimacy(Callback<const GameMSG_S2C_UpdateCoupleIntimacy&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnUpdateIntimacy, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_UpdateCoupleName(Callback<const GameMSG_S2C_UpdateCoupleName&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnUpdateCoupleName, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_NotifyChangeLoveDeclaration(Callback<const GameMSG_S2C_NotifyChangeLoveDeclaration&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnNotifyChangeLoveDeclaration, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_PushCoupleInfo(Callback<const GameMSG_S2C_PushCoupleInfo&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnPushCoupleInfo, std::move(handler));
}

void CoupleRequests::RegMsg_Couple_PushUsedRing(Callback<const GameMsg_S2C_SyncUsedRing&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnPushUsedRing, std::move(handler));
}

void CoupleRequests::RegMsg_NotifyCreateWeddingRoom(Callback<const GameMsg_S2C_NotifyCreateWeddingRoom&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnNotifyCreateWeddingRoom, std::move(handler));
}

void CoupleRequests::SendMsg_ApplyForDivorce(Callback<const GameMsg_S2C_ApplyForDivorceRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ApplyForDivorce(), &CoupleMsgProcesser::OnApplyForDivorcesRes, std::move(handler));
}

void CoupleRequests::RegMsg_NotifyDivorced(Callback<const GameMsg_S2C_NotifyDivorced&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnNotifyDivorced, std::move(handler));
}

void CoupleRequests::UnregMsg_Couple_All() { Processer().ClearAllRegMsg(); }

void CoupleRequests::RegMsg_SyncCoupleAction(Callback<const GameMsg_S2C_CoupleAction_Sync&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnSyncCoupleAction, std::move(handler));
}

void CoupleRequests::RegMsg_RemoveCoupleAction(Callback<const GameMsg_S2C_CoupleAction_Remove&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnRemoveCoupleAction, std::move(handler));
}

void CoupleRequests::SendMsg_ChangeCoupleActionState(
    u32 actionId, bool use, Callback<const GameMsg_S2C_CoupleAction_ChangeStateRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_CoupleAction_ChangeState(actionId, use), &CoupleMsgProcesser::OnChangeCoupleActionState, std::move(handler));
}

void CoupleRequests::SendMsg_CoupleDiary_CheckIn() { CGameClient::Request(GameMsg_C2S_CoupleDiary_CheckIn()); }

void CoupleRequests::RegMsg_NotifyCoupleDiary_CheckIn(Callback<const GameMsg_S2C_CoupleDiary_CheckInRes&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnCoupleDiaryCheckInRes, std::move(handler));
}

void CoupleRequests::SendMsg_CoupleDiary_Publish(Callback<const GameMsg_S2C_CoupleDiary_PublishRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_CoupleDiary_Publish(), &CoupleMsgProcesser::OnCoupleDiaryPublishRes, std::move(handler));
}

void CoupleRequests::RegMsgCoupleDiarySynInfo(Callback<const GameMsg_S2C_CoupleDiary_SynInfo&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnCoupleDiarySynInfo, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_Sync(Callback<const GameMsg_S2C_Meet_Sync&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetInfoSync, std::move(handler));
}

void CoupleRequests::SendMsg_MeetChangeSex(
    const GameMsg_C2S_Meet_ChangeSex& msg, Callback<const GameMsg_S2C_Meet_ChangeSexRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnMeetChangeSexRes, std::move(handler));
}

void CoupleRequests::SendMsg_MeetChangeAuto(
    const GameMsg_C2S_Meet_ChangeAuto& msg, Callback<const GameMsg_S2C_Meet_ChangeAutoRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnMeetChangeStateRes, std::move(handler));
}

void CoupleRequests::SendMsg_Meet_Match(Callback<const GameMsg_S2C_Meet_MatchRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Meet_Match(), &CoupleMsgProcesser::OnMeetMatchRes, std::move(handler));
}

void CoupleRequests::SendMsg_Meet_CancelMatch(Callback<const GameMsg_S2C_Meet_CancelRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Meet_Cancel(), &CoupleMsgProcesser::OnCancelMatchRes, std::move(handler));
}

void CoupleRequests::SendMsg_MeetGiveUp(Callback<const GameMsg_S2C_Meet_GiveUpRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Meet_GiveUp(), &CoupleMsgProcesser::OnMeetGiveUpRes, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_NotifyEndMatch(Callback<const GameMsg_S2C_Meet_NotifyEndMatch&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetNotifyEndMatch, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_NotifyQuestFinished(Callback<const GameMsg_S2C_Meet_NotifyQuestFinished&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetNotifyQuestFinished, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_NotifyNewQuest(Callback<const GameMsg_S2C_Meet_NotifyNewQuest&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetNotifyNewQuest, std::move(handler));
}

void CoupleRequests::SendMsg_Meet_Like(Callback<const GameMsg_S2C_Meet_LikeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Meet_Like(), &CoupleMsgProcesser::OnMeetLikeRes, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_NotifyBeLiked(Callback<const GameMsg_S2C_Meet_NotifyBeLiked&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetNotifyBeLiked, std::move(handler));
}

void CoupleRequests::RegMsg_Meet_NotifyMeetRes(Callback<const GameMsg_S2C_Meet_NotifyMeetRes&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnMeetMotifyMeetRes, std::move(handler));
}

void CoupleRequests::SendMsgWatering(
    const GameMsg_C2S_WaterMarryTree& msg, Callback<const GameMsg_S2C_WaterMarryTreeRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnWaterMarryTreeRes, std::move(handler));
}

void CoupleRequests::SendMsgRingEquip(const GameMsg_C2S_Ring_Equip& msg, Callback<const GameMsg_S2C_Ring_EquipRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnRingEquipRes, std::move(handler));
}

void CoupleRequests::SendMsgRingEquipEffect(
    const GameMsg_C2S_Ring_EquipEffect& msg, Callback<const GameMsg_S2C_Ring_EquipEffectRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnRingEquipEffectRes, std::move(handler));
}

void CoupleRequests::SendMsgRingLevelUp(const GameMsg_C2S_Ring_LevelUp& msg, Callback<const GameMsg_S2C_Ring_LevelUpRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnRingLevelUpRes, std::move(handler));
}

void CoupleRequests::SendMsgRingKeepLevel(
    const GameMsg_C2S_Ring_KeepLevel& msg, Callback<const GameMsg_S2C_Ring_KeepLevelRes&> handler)
{
    CGameClient::Request(msg, &CoupleMsgProcesser::OnRingKeepLevelRes, std::move(handler));
}

void CoupleRequests::RegistRingNotifyStarChange(Callback<const GameMsg_S2C_Ring_NotifyStarChange&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnRingNotifyStarChange, std::move(handler));
}

void CoupleRequests::RegistRingSyncInfo(Callback<const GameMsg_S2C_Ring_SyncInfo&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnRegistRingSyncInfo, std::move(handler));
}

void CoupleRequests::RegistRingNotifyEquipEffect(Callback<const GameMsg_S2C_Ring_NotifyEquipEffect&> handler)
{
    CGameClient::Listen(&CoupleMsgProcesser::OnRingNotifyEquipEffect, std::move(handler));
}

} // namespace GMClient
