/*
 * Catalogues the traffic between client and server about couples: courtship, separation, divorce,
 * shared actions, diary, meetings and rings. ASK pairs a request with the one reply type its
 * handler takes, ASK_EITHER pairs it with two, SEND has no reply type, and PUSH registers for a
 * message the server sends unasked. Two methods are written out instead of coming from these
 * macros: the answer to a love letter and the remover for the family.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Needed because SendMsg_Couple_ProcessLoveLetter names the type in its Callback parameter. The
// reference there works with an incomplete type, so the protocol header can stay out.
struct GameMSG_S2C_LoveLetterReply;

// The message GameMSG_S2C_LoveLetterReply has two ways in: the handler passed to
// SendMsg_Couple_ProcessLoveLetter and the push RegMsg_Couple_LoveLetterReply. A change to one
// must keep the other in mind.
struct CoupleRequests {
    // Where a request is written with a parameter list, those parameters are the values the caller
    // supplies; empty parentheses mean that the request carries none. Other entries, such as the
    // ring ones, give only the request type.
    ASK(SendMsg_Couple_RequestSingleList, GameMSG_C2S_RequestSingleList(), GameMSG_S2C_RequestSingleListResult)
    ASK_EITHER(SendMsg_Couple_SendCoupleRequest,
        GameMSG_C2S_SendCoupleRequest(u32 targetId, u32 type, const std::string& content), GameMSG_S2C_SendCoupleRequestSuc,
        GameMsg_S2C_SendCoupleRequestFail)
    void SendMsg_Couple_ProcessLoveLetter(u32 targetId, bool accept, Callback<const GameMSG_S2C_LoveLetterReply&> handler);
    // The success type stands before the failure type, as in the other ASK_EITHER entries;
    // swapping them would swap the outcomes.
    ASK_EITHER(SendMsg_Couple_CoupleSeparateRequest, GameMsg_C2S_CoupleSeparateRequest(u32 targetId),
        GameMsg_S2C_CoupleSeparateRequestSuc, GameMsg_S2C_CoupleSeparateRequestFail)
    ASK(SendMsg_Couple_GetCoupleInfo, GameMsg_C2S_GetCoupleInfo(u32 targetId), GameMSG_S2C_GetCoupleInfoResult)
    SEND(SendMsg_Couple_ChangeLoveDeclaration,
        GameMSG_C2S_ChangeLoveDeclaration(u32 dbIndexID, const std::string& strLoveDeclaration))
    PUSH(RegMsg_Couple_ReceiveCoupleRequest, GameMsg_S2C_ReceiveCoupleRequest)
    PUSH(RegMsg_Couple_LoveLetterReply, GameMSG_S2C_LoveLetterReply)
    PUSH(RegMsg_Couple_NotifySeparated, GameMsg_S2C_NotifydHasBeenSeparated)
    PUSH(RegMsg_Couple_UpdateCoupleIntimacy, GameMSG_S2C_UpdateCoupleIntimacy)
    PUSH(RegMsg_Couple_UpdateCoupleName, GameMSG_S2C_UpdateCoupleName)
    PUSH(RegMsg_Couple_NotifyChangeLoveDeclaration, GameMSG_S2C_NotifyChangeLoveDeclaration)
    PUSH(RegMsg_Couple_PushCoupleInfo, GameMSG_S2C_PushCoupleInfo)
    PUSH(RegMsg_Couple_PushUsedRing, GameMsg_S2C_SyncUsedRing)
    PUSH(RegMsg_NotifyCreateWeddingRoom, GameMsg_S2C_NotifyCreateWeddingRoom)
    ASK(SendMsg_ApplyForDivorce, GameMsg_C2S_ApplyForDivorce(), GameMsg_S2C_ApplyForDivorceRes)
    PUSH(RegMsg_NotifyDivorced, GameMsg_S2C_NotifyDivorced)
    void UnregMsg_Couple_All();
    // Standing below the remover has no meaning for these entries, since UnregMsg_Couple_All works
    // on the family and not on a list. The diary check-in is a SEND, yet it has a result:
    // GameMsg_S2C_CoupleDiary_CheckInRes arrives through RegMsg_NotifyCoupleDiary_CheckIn, so
    // register that push before checking in.
    PUSH(RegMsg_SyncCoupleAction, GameMsg_S2C_CoupleAction_Sync)
    PUSH(RegMsg_RemoveCoupleAction, GameMsg_S2C_CoupleAction_Remove)
    ASK(SendMsg_ChangeCoupleActionState, GameMsg_C2S_CoupleAction_ChangeState(u32 actionId, bool use),
        GameMsg_S2C_CoupleAction_ChangeStateRes)
    SEND(SendMsg_CoupleDiary_CheckIn, GameMsg_C2S_CoupleDiary_CheckIn())
    PUSH(RegMsg_NotifyCoupleDiary_CheckIn, GameMsg_S2C_CoupleDiary_CheckInRes)
    ASK(SendMsg_CoupleDiary_Publish, GameMsg_C2S_CoupleDiary_Publish(), GameMsg_S2C_CoupleDiary_PublishRes)
    PUSH(RegMsgCoupleDiarySynInfo, GameMsg_S2C_CoupleDiary_SynInfo)
    PUSH(RegMsg_Meet_Sync, GameMsg_S2C_Meet_Sync)
    ASK(SendMsg_MeetChangeSex, GameMsg_C2S_Meet_ChangeSex, GameMsg_S2C_Meet_ChangeSexRes)
    ASK(SendMsg_MeetChangeAuto, GameMsg_C2S_Meet_ChangeAuto, GameMsg_S2C_Meet_ChangeAutoRes)
    ASK(SendMsg_Meet_Match, GameMsg_C2S_Meet_Match(), GameMsg_S2C_Meet_MatchRes)
    ASK(SendMsg_Meet_CancelMatch, GameMsg_C2S_Meet_Cancel(), GameMsg_S2C_Meet_CancelRes)
    ASK(SendMsg_MeetGiveUp, GameMsg_C2S_Meet_GiveUp(), GameMsg_S2C_Meet_GiveUpRes)
    PUSH(RegMsg_Meet_NotifyEndMatch, GameMsg_S2C_Meet_NotifyEndMatch)
    PUSH(RegMsg_Meet_NotifyQuestFinished, GameMsg_S2C_Meet_NotifyQuestFinished)
    PUSH(RegMsg_Meet_NotifyNewQuest, GameMsg_S2C_Meet_NotifyNewQuest)
    ASK(SendMsg_Meet_Like, GameMsg_C2S_Meet_Like(), GameMsg_S2C_Meet_LikeRes)
    PUSH(RegMsg_Meet_NotifyBeLiked, GameMsg_S2C_Meet_NotifyBeLiked)
    PUSH(RegMsg_Meet_NotifyMeetRes, GameMsg_S2C_Meet_NotifyMeetRes)
    ASK(SendMsgWatering, GameMsg_C2S_WaterMarryTree, GameMsg_S2C_WaterMarryTreeRes)
    ASK(SendMsgRingEquip, GameMsg_C2S_Ring_Equip, GameMsg_S2C_Ring_EquipRes)
    ASK(SendMsgRingEquipEffect, GameMsg_C2S_Ring_EquipEffect, GameMsg_S2C_Ring_EquipEffectRes)
    ASK(SendMsgRingLevelUp, GameMsg_C2S_Ring_LevelUp, GameMsg_S2C_Ring_LevelUpRes)
    ASK(SendMsgRingKeepLevel, GameMsg_C2S_Ring_KeepLevel, GameMsg_S2C_Ring_KeepLevelRes)
    PUSH(RegistRingNotifyStarChange, GameMsg_S2C_Ring_NotifyStarChange)
    PUSH(RegistRingSyncInfo, GameMsg_S2C_Ring_SyncInfo)
    PUSH(RegistRingNotifyEquipEffect, GameMsg_S2C_Ring_NotifyEquipEffect)
};

} // namespace GMClient
