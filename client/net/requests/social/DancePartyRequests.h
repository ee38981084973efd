/*
 * Catalogues the dance party requests with their replies, and the pushes about party state and
 * grade. Several pairs share one name and differ only in C2S and S2C.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct DancePartyRequests {
    // RetainDanceGradeRes answers this request; the push RetainDanceGrade below is a separate
    // message with its own handler.
    ASK(SendMsgRetainDanGrade, GameMsg_C2S_RetainDanceGradeReq, GameMsg_S2C_RetainDanceGradeRes)
    ASK(SendMsgOpenTreasure, GameMsg_C2S_OpenDancePartyTreasure, GameMsg_S2C_OpenDancePartyTreasure)
    ASK(SendMsgRefreshExchangeGoods, GameMsg_C2S_RefreshDancePartyExchangeList, GameMsg_S2C_RefreshDancePartyExchangeList)
    ASK(SendMsgExchangeGood, GameMsg_C2S_ExchangeDancePartyExchangeID, GameMsg_S2C_ExchangeDancePartyExchangeID)
    ASK(SendMsgUnLockExchangeGood, GameMsg_C2S_UnlockDancePartyExchangeID, GameMsg_S2C_UnlockDancePartyExchangeID)
    PUSH(PushMsgDancePartyInfoHandle, GameMsg_S2C_GetDancePartyInfo)
    PUSH(PushMsgRetainDanceGradeHandle, GameMsg_S2C_RetainDanceGrade)
    PUSH(PushMsgUpgradeDanceGradeHandle, MSG_S2C_UpgradeDanceGrade)
    void RemoveAllDancePartyRegisterMsg();
};

} // namespace GMClient
