#include "client/net/requests/progress/QuestRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/QuestMessages.h"

namespace GMClient {

QuestMsgProgresser::QuestMsgProgresser()
    : FamilyProcesser("QuestMsgProgresser", 6,
          {&pushMsgQuestList, &pushMsgUpdateQuestDay, &pushMsgUpdateQuestRes, &submitQuest, &SubmitActQuestRes, &randQuest,
              &deleteRandQuest, &getQuestRewardRes, &randCoupleQuestRes, &refreshCoupleQuest})
{}

void QuestRequests::PushMsgQuestListHandle(Callback<const GameMsg_S2C_GetQuestListRes&> handler)
{
    CGameClient::Listen(&QuestMsgProgresser::pushMsgQuestList, std::move(handler));
}

void QuestRequests::PushMsgUpdateQuestDayHandle(Callback<const GameMsg_S2C_UpdateQuestDayRes&> handler)
{
    CGameClient::Listen(&QuestMsgProgresser::pushMsgUpdateQuestDay, std::move(handler));
}

void QuestRequests::PushMsgUpdateQuestResHandle(Callback<const GameMsg_S2C_UpdateQuestRes&> handler)
{
    CGameClient::Listen(&QuestMsgProgresser::pushMsgUpdateQuestRes, std::move(handler));
}

void QuestRequests::SendMsgSubmitQuest(const GameMsg_C2S_SubmitQuest& msg, Callback<const GameMsg_S2C_SubmitQuestRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::submitQuest, std::move(handler));
}

void QuestRequests::SendMsgRandQuest(const GameMsg_C2S_RandQuest& msg, Callback<const GameMsg_S2C_RandQuestRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::randQuest, std::move(handler));
}

void QuestRequests::SendMsgDeleteRandQuest(
    const GameMsg_C2S_DeleteRandQuest& msg, Callback<const GameMsg_S2C_DeleteRandQuestRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::deleteRandQuest, std::move(handler));
}

void QuestRequests::SendMsgGetQuestReward(
    const GameMsg_C2S_GetQuestReward& msg, Callback<const GameMsg_S2C_GetQuestRewardRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::getQuestRewardRes, std::move(handler));
}

void QuestRequests::SendMsgGetQuestAction(const GameMsg_C2S_QuestAction& msg) { CGameClient::Request(msg); }

void QuestRequests::SendMsgRandomCoupleQuest(
    const GameMsg_C2S_RandCoupleQuest& msg, Callback<const GameMsg_S2C_RandCoupleQuestRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::randCoupleQuestRes, std::move(handler));
}

void QuestRequests::SendMsgRefreshCoupleQuest(
    const GameMsg_C2S_RefreshCoupleQuest& msg, Callback<const GameMsg_S2C_RefreshCoupleQuestRes&> handler)
{
    CGameClient::Request(msg, &QuestMsgProgresser::refreshCoupleQuest, std::move(handler));
}

void QuestRequests::RemoveAllTaskPushRegisterMsg()
{
    CGameClient::Forget(&QuestMsgProgresser::pushMsgQuestList, &QuestMsgProgresser::pushMsgUpdateQuestDay,
        &QuestMsgProgresser::pushMsgUpdateQuestRes);
}

void QuestRequests::SendMsgSubmitQuestByID(u32 questID, Callback<const GameMsg_S2C_SubmitQuestRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SubmitQuest(questID), &QuestMsgProgresser::SubmitActQuestRes, std::move(handler));
}

} // namespace GMClient
