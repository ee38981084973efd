/*
 * Numbers the messages about couples, so that a single u16 tells which message is meant. C2S in a
 * name marks what the client sends to the server, S2C what the server sends to the client.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Only the first name is given a number; each later one is one more than the name before it, so
// MSG_S2C_PushCoupleInfo is 5377 and MSG_C2S_RequestSingleList 5379. A name added or removed in
// the middle shifts all that follow, and the other side must then shift too. SendCoupleRequest and
// CoupleSeparateRequest each have two answers, Suc and Fail, where other requests have a single
// Res or Result.
ENUM(CoupleMsgType, u16, MSG_MARRIAGE_Begin = 5376, MSG_S2C_PushCoupleInfo, MSG_S2C_SyncUsedRing, MSG_C2S_RequestSingleList,
    MSG_S2C_RequestSingleListResult, MSG_C2S_SendCoupleRequest, MSG_S2C_SendCoupleRequestSuc, MSG_S2C_SendCoupleRequestFail,
    MSG_S2C_ReceiveCoupleRequest, MSG_C2S_ProcessLoveLetter, MSG_S2C_LoveLetterReply, MSG_C2S_GetCoupleInfo,
    MSG_S2C_GetCoupleInfoResult, MSG_S2C_UpdateCoupleIntimacy, MSG_S2C_UpdateCoupleName, MSG_C2S_ChangeLoveDeclaration,
    MSG_S2C_NotifyChangeLoveDeclaration, MSG_C2S_CoupleSeparateRequest, MSG_S2C_CoupleSeparateRequestSuc,
    MSG_S2C_CoupleSeparateRequestFail, MSG_S2C_NotifyHasBeenSeparated, MSG_S2C_NotifyCreateWeddingRoom, MSG_C2S_ApplyForDivorce,
    MSG_S2C_ApplyForDivorceRes, MSG_S2C_NotifyDivorced, GameMsg_S2C_CoupleAction_Sync, GameMsg_S2C_CoupleAction_Remove,
    GameMsg_C2S_CoupleAction_ChangeState, GameMsg_S2C_CoupleAction_ChangeStateRes, MSG_C2S_CoupleDiary_CheckIn,
    MSG_S2C_CoupleDiary_CheckInRes, MSG_C2S_CoupleDiary_Publish, MSG_S2C_CoupleDiary_PublishRes, MSG_S2C_CoupleDiary_SynInfo,
    MSG_C2S_WaterMarryTree, MSG_S2C_WaterMarryTreeRes, MSG_S2C_Ring_SyncInfo, MSG_C2S_Ring_Equip, MSG_S2C_Ring_EquipRes,
    MSG_C2S_Ring_LevelUp, MSG_S2C_Ring_LevelUpRes, MSG_S2C_Ring_NotifyStarChange, MSG_C2S_Ring_EquipEffect,
    MSG_S2C_Ring_EquipEffectRes, MSG_S2C_Ring_NotifyEquipEffect, MSG_C2S_Ring_KeepLevel, MSG_S2C_Ring_KeepLevelRes,
    MSG_S2C_Meet_Sync, MSG_C2S_Meet_ChangeSex, MSG_S2C_Meet_ChangeSexRes, MSG_C2S_Meet_ChangeAuto, MSG_S2C_Meet_ChangeAutoRes,
    MSG_C2S_Meet_Match, MSG_S2C_Meet_MatchRes, MSG_C2S_Meet_Cancel, MSG_S2C_Meet_CancelRes, MSG_C2S_Meet_GiveUp,
    MSG_S2C_Meet_GiveUpRes, MSG_S2C_Meet_NotifyEndMatch, Msg_S2C_Meet_NotifyQuestFinished, Msg_S2C_Meet_NotifyNewQuest,
    Msg_C2S_Meet_Like, MSG_S2C_Meet_LikeRes, Msg_S2C_Meet_NotifyBeLiked, Msg_S2C_Meet_NotifyMeetRes)

} // namespace GMClient
