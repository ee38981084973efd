/*
 * Declares the quest calls as a table of macros: PUSH entries name a message the server sends
 * unasked, ASK entries pair a request with its reply, and SEND entries name a request alone.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// A declaration is enough, as SendMsgSubmitQuestByID only names the type by reference.
struct GameMsg_S2C_SubmitQuestRes;

struct QuestRequests {
    PUSH(PushMsgQuestListHandle, GameMsg_S2C_GetQuestListRes)
    PUSH(PushMsgUpdateQuestDayHandle, GameMsg_S2C_UpdateQuestDayRes)
    PUSH(PushMsgUpdateQuestResHandle, GameMsg_S2C_UpdateQuestRes)
    ASK(SendMsgSubmitQuest, GameMsg_C2S_SubmitQuest, GameMsg_S2C_SubmitQuestRes)
    ASK(SendMsgRandQuest, GameMsg_C2S_RandQuest, GameMsg_S2C_RandQuestRes)
    ASK(SendMsgDeleteRandQuest, GameMsg_C2S_DeleteRandQuest, GameMsg_S2C_DeleteRandQuestRes)
    ASK(SendMsgGetQuestReward, GameMsg_C2S_GetQuestReward, GameMsg_S2C_GetQuestRewardRes)
    SEND(SendMsgGetQuestAction, GameMsg_C2S_QuestAction)
    ASK(SendMsgRandomCoupleQuest, GameMsg_C2S_RandCoupleQuest, GameMsg_S2C_RandCoupleQuestRes)
    ASK(SendMsgRefreshCoupleQuest, GameMsg_C2S_RefreshCoupleQuest, GameMsg_S2C_RefreshCoupleQuestRes)
    void RemoveAllTaskPushRegisterMsg();
    // Builds the same GameMsg_C2S_SubmitQuest that SendMsgSubmitQuest names, so an id of 7 becomes
    // GameMsg_C2S_SubmitQuest(7), and takes the same reply type.
    void SendMsgSubmitQuestByID(u32 questID, Callback<const GameMsg_S2C_SubmitQuestRes&> handler);
};

} // namespace GMClient
