#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_ExchangeDancePartyExchangeID;
struct GameMsg_C2S_OpenDancePartyTreasure;
struct GameMsg_C2S_RefreshDancePartyExchangeList;
struct GameMsg_C2S_RetainDanceGradeReq;
struct GameMsg_C2S_UnlockDancePartyExchangeID;
struct GameMsg_S2C_ExchangeDancePartyExchangeID;
struct GameMsg_S2C_GetDancePartyInfo;
struct GameMsg_S2C_OpenDancePartyTreasure;
struct GameMsg_S2C_RefreshDancePartyExchangeList;
struct GameMsg_S2C_RetainDanceGrade;
struct GameMsg_S2C_RetainDanceGradeRes;
struct GameMsg_S2C_UnlockDancePartyExchangeID;
struct MSG_S2C_UpgradeDanceGrade;

struct DancePartyMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetDancePartyInfo> onPushMsgDancePartyInfo;
    MsgSlot<GameMsg_S2C_RetainDanceGrade> onPushMsgRetainDanceGrade;
    MsgSlot<MSG_S2C_UpgradeDanceGrade> onPushMsgUpgradeDanceGrade;
    MsgSlot<GameMsg_S2C_RetainDanceGradeRes> callbackRetainDanceGradeRes;
    MsgSlot<GameMsg_S2C_OpenDancePartyTreasure> callbackOpenDancePartyTreasure;
    MsgSlot<GameMsg_S2C_RefreshDancePartyExchangeList> callbackRefreshExchangeRes;
    MsgSlot<GameMsg_S2C_ExchangeDancePartyExchangeID> callbackExchangeGoodRes;
    MsgSlot<GameMsg_S2C_UnlockDancePartyExchangeID> callbackUnlockExchangeGoodRes;

    DancePartyMsgProcesser();
};

class DancePartyRequests {
public:
    void SendMsgRetainDanGrade(
        const GameMsg_C2S_RetainDanceGradeReq& msg, Callback<const GameMsg_S2C_RetainDanceGradeRes&> handler);
    void SendMsgOpenTreasure(
        const GameMsg_C2S_OpenDancePartyTreasure& msg, Callback<const GameMsg_S2C_OpenDancePartyTreasure&> handler);
    void SendMsgRefreshExchangeGoods(
        const GameMsg_C2S_RefreshDancePartyExchangeList& msg, Callback<const GameMsg_S2C_RefreshDancePartyExchangeList&> handler);
    void SendMsgExchangeGood(
        const GameMsg_C2S_ExchangeDancePartyExchangeID& msg, Callback<const GameMsg_S2C_ExchangeDancePartyExchangeID&> handler);
    void SendMsgUnLockExchangeGood(
        const GameMsg_C2S_UnlockDancePartyExchangeID& msg, Callback<const GameMsg_S2C_UnlockDancePartyExchangeID&> handler);
    void PushMsgDancePartyInfoHandle(Callback<const GameMsg_S2C_GetDancePartyInfo&> handler);
    void PushMsgRetainDanceGradeHandle(Callback<const GameMsg_S2C_RetainDanceGrade&> handler);
    void PushMsgUpgradeDanceGradeHandle(Callback<const MSG_S2C_UpgradeDanceGrade&> handler);
    void RemoveAllDancePartyRegisterMsg();
};

} // namespace GMClient
