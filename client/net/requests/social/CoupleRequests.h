#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMSG_S2C_GetCoupleInfoResult;
struct GameMSG_S2C_LoveLetterReply;
struct GameMSG_S2C_NotifyChangeLoveDeclaration;
struct GameMSG_S2C_PushCoupleInfo;
struct GameMSG_S2C_RequestSingleListResult;
struct GameMSG_S2C_SendCoupleRequestSuc;
struct GameMSG_S2C_UpdateCoupleIntimacy;
struct GameMSG_S2C_UpdateCoupleName;
struct GameMsg_C2S_Meet_ChangeAuto;
struct GameMsg_C2S_Meet_ChangeSex;
struct GameMsg_C2S_Ring_Equip;
struct GameMsg_C2S_Ring_EquipEffect;
struct GameMsg_C2S_Ring_KeepLevel;
struct GameMsg_C2S_Ring_LevelUp;
struct GameMsg_C2S_WaterMarryTree;
struct GameMsg_S2C_ApplyForDivorceRes;
struct GameMsg_S2C_CoupleAction_ChangeStateRes;
struct GameMsg_S2C_CoupleAction_Remove;
struct GameMsg_S2C_CoupleAction_Sync;
struct GameMsg_S2C_CoupleDiary_CheckInRes;
struct GameMsg_S2C_CoupleDiary_PublishRes;
struct GameMsg_S2C_CoupleDiary_SynInfo;
struct GameMsg_S2C_CoupleSeparateRequestFail;
struct GameMsg_S2C_CoupleSeparateRequestSuc;
struct GameMsg_S2C_Meet_CancelRes;
struct GameMsg_S2C_Meet_ChangeAutoRes;
struct GameMsg_S2C_Meet_ChangeSexRes;
struct GameMsg_S2C_Meet_GiveUpRes;
struct GameMsg_S2C_Meet_LikeRes;
struct GameMsg_S2C_Meet_MatchRes;
struct GameMsg_S2C_Meet_NotifyBeLiked;
struct GameMsg_S2C_Meet_NotifyEndMatch;
struct GameMsg_S2C_Meet_NotifyMeetRes;
struct GameMsg_S2C_Meet_NotifyNewQuest;
struct GameMsg_S2C_Meet_NotifyQuestFinished;
struct GameMsg_S2C_Meet_Sync;
struct GameMsg_S2C_NotifyCreateWeddingRoom;
struct GameMsg_S2C_NotifyDivorced;
struct GameMsg_S2C_NotifydHasBeenSeparated;
struct GameMsg_S2C_ReceiveCoupleRequest;
struct GameMsg_S2C_Ring_EquipEffectRes;
struct GameMsg_S2C_Ring_EquipRes;
struct GameMsg_S2C_Ring_KeepLevelRes;
struct GameMsg_S2C_Ring_LevelUpRes;
struct GameMsg_S2C_Ring_NotifyEquipEffect;
struct GameMsg_S2C_Ring_NotifyStarChange;
struct GameMsg_S2C_Ring_SyncInfo;
struct GameMsg_S2C_SendCoupleRequestFail;
struct GameMsg_S2C_SyncUsedRing;
struct GameMsg_S2C_WaterMarryTreeRes;

struct CoupleMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMSG_S2C_RequestSingleListResult> OnRequestSingleListReturn;
    MsgSlot<GameMSG_S2C_SendCoupleRequestSuc> OnSendCoupleRequestSuccess;
    MsgSlot<GameMsg_S2C_SendCoupleRequestFail> OnSendCoupleRequestFail;
    MsgSlot<GameMsg_S2C_ReceiveCoupleRequest> OnReceiveCoupleRequest;
    MsgSlot<GameMSG_S2C_LoveLetterReply> OnLoveLetterReply;
    MsgSlot<GameMSG_S2C_LoveLetterReply> OnProcessLoveLetterResult;
    MsgSlot<GameMsg_S2C_CoupleSeparateRequestSuc> OnCoupleSeparateRequestSuccess;
    MsgSlot<GameMsg_S2C_CoupleSeparateRequestFail> OnCoupleSeparateRequestFail;
    MsgSlot<GameMsg_S2C_NotifydHasBeenSeparated> OnNotifySeparated;
    MsgSlot<GameMSG_S2C_GetCoupleInfoResult> OnCoupleInfoReturn;
    MsgSlot<GameMSG_S2C_UpdateCoupleIntimacy> OnUpdateIntimacy;
    MsgSlot<GameMSG_S2C_UpdateCoupleName> OnUpdateCoupleName;
    MsgSlot<GameMSG_S2C_NotifyChangeLoveDeclaration> OnNotifyChangeLoveDeclaration;
    MsgSlot<GameMSG_S2C_PushCoupleInfo> OnPushCoupleInfo;
    MsgSlot<GameMsg_S2C_SyncUsedRing> OnPushUsedRing;
    MsgSlot<GameMsg_S2C_NotifyCreateWeddingRoom> OnNotifyCreateWeddingRoom;
    MsgSlot<GameMsg_S2C_ApplyForDivorceRes> OnApplyForDivorcesRes;
    MsgSlot<GameMsg_S2C_NotifyDivorced> OnNotifyDivorced;
    MsgSlot<GameMsg_S2C_CoupleAction_Sync> OnSyncCoupleAction;
    MsgSlot<GameMsg_S2C_CoupleAction_Remove> OnRemoveCoupleAction;
    MsgSlot<GameMsg_S2C_CoupleAction_ChangeStateRes> OnChangeCoupleActionState;
    MsgSlot<GameMsg_S2C_CoupleDiary_CheckInRes> OnCoupleDiaryCheckInRes;
    MsgSlot<GameMsg_S2C_CoupleDiary_PublishRes> OnCoupleDiaryPublishRes;
    MsgSlot<GameMsg_S2C_CoupleDiary_SynInfo> OnCoupleDiarySynInfo;
    MsgSlot<GameMsg_S2C_Meet_Sync> OnMeetInfoSync;
    MsgSlot<GameMsg_S2C_Meet_ChangeSexRes> OnMeetChangeSexRes;
    MsgSlot<GameMsg_S2C_Meet_ChangeAutoRes> OnMeetChangeStateRes;
    MsgSlot<GameMsg_S2C_Meet_MatchRes> OnMeetMatchRes;
    MsgSlot<GameMsg_S2C_Meet_CancelRes> OnCancelMatchRes;
    MsgSlot<GameMsg_S2C_Meet_GiveUpRes> OnMeetGiveUpRes;
    MsgSlot<GameMsg_S2C_Meet_NotifyEndMatch> OnMeetNotifyEndMatch;
    MsgSlot<GameMsg_S2C_Meet_NotifyQuestFinished> OnMeetNotifyQuestFinished;
    MsgSlot<GameMsg_S2C_Meet_NotifyNewQuest> OnMeetNotifyNewQuest;
    MsgSlot<GameMsg_S2C_Meet_LikeRes> OnMeetLikeRes;
    MsgSlot<GameMsg_S2C_Meet_NotifyBeLiked> OnMeetNotifyBeLiked;
    MsgSlot<GameMsg_S2C_Meet_NotifyMeetRes> OnMeetMotifyMeetRes;
    MsgSlot<GameMsg_S2C_WaterMarryTreeRes> OnWaterMarryTreeRes;
    MsgSlot<GameMsg_S2C_Ring_EquipRes> OnRingEquipRes;
    MsgSlot<GameMsg_S2C_Ring_SyncInfo> OnRegistRingSyncInfo;
    MsgSlot<GameMsg_S2C_Ring_LevelUpRes> OnRingLevelUpRes;
    MsgSlot<GameMsg_S2C_Ring_NotifyStarChange> OnRingNotifyStarChange;
    MsgSlot<GameMsg_S2C_Ring_EquipEffectRes> OnRingEquipEffectRes;
    MsgSlot<GameMsg_S2C_Ring_NotifyEquipEffect> OnRingNotifyEquipEffect;
    MsgSlot<GameMsg_S2C_Ring_KeepLevelRes> OnRingKeepLevelRes;

    CoupleMsgProcesser();
    void ClearAllRegMsg(); // also the slots of answers
};

class CoupleRequests {
public:
    CoupleMsgProcesser& Processer();

    void SendMsg_Couple_RequestSingleList(Callback<const GameMSG_S2C_RequestSingleListResult&> handler);
    void SendMsg_Couple_SendCoupleRequest(u32 targetId, u32 type, const std::string& content,
        Callback<const GameMSG_S2C_SendCoupleRequestSuc&> onSuc, Callback<const GameMsg_S2C_SendCoupleRequestFail&> onFail);
    void SendMsg_Couple_ProcessLoveLetter(u32 targetId, bool accept, Callback<const GameMSG_S2C_LoveLetterReply&> handler);
    void SendMsg_Couple_CoupleSeparateRequest(u32 targetId, Callback<const GameMsg_S2C_CoupleSeparateRequestSuc&> onSuc,
        Callback<const GameMsg_S2C_CoupleSeparateRequestFail&> onFail);
    void SendMsg_Couple_GetCoupleInfo(u32 targetId, Callback<const GameMSG_S2C_GetCoupleInfoResult&> handler);
    void SendMsg_Couple_ChangeLoveDeclaration(u32 dbIndexID, const std::string& strLoveDeclaration);
    void RegMsg_Couple_ReceiveCoupleRequest(Callback<const GameMsg_S2C_ReceiveCoupleRequest&> handler);
    void RegMsg_Couple_LoveLetterReply(Callback<const GameMSG_S2C_LoveLetterReply&> handler);
    void RegMsg_Couple_NotifySeparated(Callback<const GameMsg_S2C_NotifydHasBeenSeparated&> handler);
    void RegMsg_Couple_UpdateCoupleIntimacy(Callback<const GameMSG_S2C_UpdateCoupleIntimacy&> handler);
    void RegMsg_Couple_UpdateCoupleName(Callback<const GameMSG_S2C_UpdateCoupleName&> handler);
    void RegMsg_Couple_NotifyChangeLoveDeclaration(Callback<const GameMSG_S2C_NotifyChangeLoveDeclaration&> handler);
    void RegMsg_Couple_PushCoupleInfo(Callback<const GameMSG_S2C_PushCoupleInfo&> handler);
    void RegMsg_Couple_PushUsedRing(Callback<const GameMsg_S2C_SyncUsedRing&> handler);
    void RegMsg_NotifyCreateWeddingRoom(Callback<const GameMsg_S2C_NotifyCreateWeddingRoom&> handler);
    void SendMsg_ApplyForDivorce(Callback<const GameMsg_S2C_ApplyForDivorceRes&> handler);
    void RegMsg_NotifyDivorced(Callback<const GameMsg_S2C_NotifyDivorced&> handler);
    void UnregMsg_Couple_All();
    void RegMsg_SyncCoupleAction(Callback<const GameMsg_S2C_CoupleAction_Sync&> handler);
    void RegMsg_RemoveCoupleAction(Callback<const GameMsg_S2C_CoupleAction_Remove&> handler);
    void SendMsg_ChangeCoupleActionState(
        u32 actionId, bool use, Callback<const GameMsg_S2C_CoupleAction_ChangeStateRes&> handler);
    void SendMsg_CoupleDiary_CheckIn();
    void RegMsg_NotifyCoupleDiary_CheckIn(Callback<const GameMsg_S2C_CoupleDiary_CheckInRes&> handler);
    void SendMsg_CoupleDiary_Publish(Callback<const GameMsg_S2C_CoupleDiary_PublishRes&> handler);
    void RegMsgCoupleDiarySynInfo(Callback<const GameMsg_S2C_CoupleDiary_SynInfo&> handler);
    void RegMsg_Meet_Sync(Callback<const GameMsg_S2C_Meet_Sync&> handler);
    void SendMsg_MeetChangeSex(const GameMsg_C2S_Meet_ChangeSex& msg, Callback<const GameMsg_S2C_Meet_ChangeSexRes&> handler);
    void SendMsg_MeetChangeAuto(const GameMsg_C2S_Meet_ChangeAuto& msg, Callback<const GameMsg_S2C_Meet_ChangeAutoRes&> handler);
    void SendMsg_Meet_Match(Callback<const GameMsg_S2C_Meet_MatchRes&> handler);
    void SendMsg_Meet_CancelMatch(Callback<const GameMsg_S2C_Meet_CancelRes&> handler);
    void SendMsg_MeetGiveUp(Callback<const GameMsg_S2C_Meet_GiveUpRes&> handler);
    void RegMsg_Meet_NotifyEndMatch(Callback<const GameMsg_S2C_Meet_NotifyEndMatch&> handler);
    void RegMsg_Meet_NotifyQuestFinished(Callback<const GameMsg_S2C_Meet_NotifyQuestFinished&> handler);
    void RegMsg_Meet_NotifyNewQuest(Callback<const GameMsg_S2C_Meet_NotifyNewQuest&> handler);
    void SendMsg_Meet_Like(Callback<const GameMsg_S2C_Meet_LikeRes&> handler);
    void RegMsg_Meet_NotifyBeLiked(Callback<const GameMsg_S2C_Meet_NotifyBeLiked&> handler);
    void RegMsg_Meet_NotifyMeetRes(Callback<const GameMsg_S2C_Meet_NotifyMeetRes&> handler);
    void SendMsgWatering(const GameMsg_C2S_WaterMarryTree& msg, Callback<const GameMsg_S2C_WaterMarryTreeRes&> handler);
    void SendMsgRingEquip(const GameMsg_C2S_Ring_Equip& msg, Callback<const GameMsg_S2C_Ring_EquipRes&> handler);
    void SendMsgRingEquipEffect(
        const GameMsg_C2S_Ring_EquipEffect& msg, Callback<const GameMsg_S2C_Ring_EquipEffectRes&> handler);
    void SendMsgRingLevelUp(const GameMsg_C2S_Ring_LevelUp& msg, Callback<const GameMsg_S2C_Ring_LevelUpRes&> handler);
    void SendMsgRingKeepLevel(const GameMsg_C2S_Ring_KeepLevel& msg, Callback<const GameMsg_S2C_Ring_KeepLevelRes&> handler);
    void RegistRingNotifyStarChange(Callback<const GameMsg_S2C_Ring_NotifyStarChange&> handler);
    void RegistRingSyncInfo(Callback<const GameMsg_S2C_Ring_SyncInfo&> handler);
    void RegistRingNotifyEquipEffect(Callback<const GameMsg_S2C_Ring_NotifyEquipEffect&> handler);
};

} // namespace GMClient
