#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_DeleteRandQuest;
struct GameMsg_C2S_GetQuestReward;
struct GameMsg_C2S_QuestAction;
struct GameMsg_C2S_RandCoupleQuest;
struct GameMsg_C2S_RandQuest;
struct GameMsg_C2S_RefreshCoupleQuest;
struct GameMsg_C2S_SubmitQuest;
struct GameMsg_S2C_DeleteRandQuestRes;
struct GameMsg_S2C_GetQuestListRes;
struct GameMsg_S2C_GetQuestRewardRes;
struct GameMsg_S2C_RandCoupleQuestRes;
struct GameMsg_S2C_RandQuestRes;
struct GameMsg_S2C_RefreshCoupleQuestRes;
struct GameMsg_S2C_SubmitQuestRes;
struct GameMsg_S2C_UpdateQuestDayRes;
struct GameMsg_S2C_UpdateQuestRes;

struct QuestMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetQuestListRes> pushMsgQuestList;
    MsgSlot<GameMsg_S2C_UpdateQuestDayRes> pushMsgUpdateQuestDay;
    MsgSlot<GameMsg_S2C_UpdateQuestRes> pushMsgUpdateQuestRes;
    MsgSlot<GameMsg_S2C_SubmitQuestRes> submitQuest;
    MsgSlot<GameMsg_S2C_SubmitQuestRes> SubmitActQuestRes;
    MsgSlot<GameMsg_S2C_RandQuestRes> randQuest;
    MsgSlot<GameMsg_S2C_DeleteRandQuestRes> deleteRandQuest;
    MsgSlot<GameMsg_S2C_GetQuestRewardRes> getQuestRewardRes;
    MsgSlot<GameMsg_S2C_RandCoupleQuestRes> randCoupleQuestRes;
    MsgSlot<GameMsg_S2C_RefreshCoupleQuestRes> refreshCoupleQuest;

    QuestMsgProgresser();
};

class QuestRequests {
public:
    void PushMsgQuestListHandle(Callback<const GameMsg_S2C_GetQuestListRes&> handler);
    void PushMsgUpdateQuestDayHandle(Callback<const GameMsg_S2C_UpdateQuestDayRes&> handler);
    void PushMsgUpdateQuestResHandle(Callback<const GameMsg_S2C_UpdateQuestRes&> handler);
    void SendMsgSubmitQuest(const GameMsg_C2S_SubmitQuest& msg, Callback<const GameMsg_S2C_SubmitQuestRes&> handler);
    void SendMsgRandQuest(const GameMsg_C2S_RandQuest& msg, Callback<const GameMsg_S2C_RandQuestRes&> handler);
    void SendMsgDeleteRandQuest(const GameMsg_C2S_DeleteRandQuest& msg, Callback<const GameMsg_S2C_DeleteRandQuestRes&> handler);
    void SendMsgGetQuestReward(const GameMsg_C2S_GetQuestReward& msg, Callback<const GameMsg_S2C_GetQuestRewardRes&> handler);
    void SendMsgGetQuestAction(const GameMsg_C2S_QuestAction& msg);
    void SendMsgRandomCoupleQuest(
        const GameMsg_C2S_RandCoupleQuest& msg, Callback<const GameMsg_S2C_RandCoupleQuestRes&> handler);
    void SendMsgRefreshCoupleQuest(
        const GameMsg_C2S_RefreshCoupleQuest& msg, Callback<const GameMsg_S2C_RefreshCoupleQuestRes&> handler);
    void RemoveAllTaskPushRegisterMsg();
    void SendMsgSubmitQuestByID(u32 questID, Callback<const GameMsg_S2C_SubmitQuestRes&> handler);
};

} // namespace GMClient
