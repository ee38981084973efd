#include "client/net/requests/progress/ActivityRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/ActivityWishMessages.h"

namespace GMClient {

ActivityMsgProgresser::ActivityMsgProgresser()
    : FamilyProcesser("ActivityMsgProgresser", 26,
          {&GetOpeningIdsHandler, &GetAcumLoginInfoHandler, &GetAcumLoginRewardHandler, &GetSevenDayInfoHandler,
              &GetSevenDayRewardHandler, &GetActivityLevelInfoHandler, &GetActivityLevelRewardHandler,
              &GetActivityPowerInfoHandler, &GetActivityPowerRewardHandler, &GetActivityExchangeInfoHandler,
              &GetActivityExchangeRewardHandler, &GetActivityConsumeInfoHandler, &GetActivityConsumeRewardHandler,
              &FacebookSyncInfoHandler, &GetFacebookShareReward, &GetFacebookShareRewardRes, &GetGiftCodeRewardRes,
              &GetActivityChargeInfoRes, &GetActivityChargeRewardRes, &GetActivityOnlineInfoRes, &GetActivityOnlineRewardRes,
              &GetActivityTextInfoRes, &GetActivityDailyChargeInfoRes, &GetActivityDailyChargeRewardRes,
              &GetActivityCompensationInfoRes, &GetActivityCompensationRewardRes, &GetActTimeLimitBuyInfoRes,
              &GetActTimeLimitBuyRewardRes, &GetCumulativeDailyChargeRewardRes, &GetActLuckInfoRes, &GetActHornInfoRes,
              &GetActHornRewardRes, &GetDayLoginInfoRes, &GetDayLoginRewardRes, &GetDayLoginSelectRes, &GetActPuzzleRes,
              &GetActPuzzleOpenRes, &GetActPuzzleRewardRes, &UpdateActivityCardInfo, &GetActivityCardRewardRes,
              &SyncRechargeBuyInfo, &GetActRechargeBuyRes, &GetActivityTreasureRes, &GetActivityTreasureCallRes,
              &GetActivityTreasureRewardRes, &GetActivityTreasureExchangeRes, &GetActivityTreasureRankRes, &GetActivityDivineRes,
              &GetActivityDivineCalleRes, &GetActivityDivineRewardRes, &ActivityDivineSendRes, &GetActivitySealInfoRes,
              &GetActivitySealRes, &GetActivitySealRewardRes, &GetActivityWishInfoRes, &GetActivityWishCallRes,
              &GetActivityWishDayRewardRes, &GetActivityWishBottleRewardRes, &GetActivityMusicInfoRes, &GetActivityMusicFinishRes,
              &GetActivityMusicBuyRes, &GetActivityMusicExchangeRes, &GetActivityOldPlayerRes, &GetActivityOldPlayerRewardRes,
              &GetActivityWishPoolRes, &GetActivityWishPoolRewardRes, &GetActivityEggRes, &GetActivityEggRewardRes,
              &GetActivityAmbassadorRes, &GetActivityAmbassadorInviteRes, &GetActivityAmbassadorRewardRes, &GetActivityMedalRes,
              &GetActivityMedalExchangeRes, &GetActivityMedalRewardRes, &GetActivityMysticRes, &ActivityMysticBuyRes,
              &SynActivityMystic, &GetActivitySevenFightRes, &ActivitySevenFightLightRes, &ActivitySevenFightRewardRes,
              &DiscountGift_NotifyInfo, &GetActivityDiscountGiftRes, &GetActivityStarAvenueRes, &OnActivitySynStarAvenue,
              &GetActivityStarAvenueRewardRes, &GetActivityStarAvenueRankRes, &ActivityStarAvenueBuyLevelRes,
              &onIdolRoadActivityGetItemRecyleHandle, &onIdolRoadActivityItemRecycleHandle})
{}

void ActivityRequests::SendMsg_Activity_GetOpeningIds(Callback<const GameMsg_S2C_Activity_GetOpenInfo&> handler)
{
    CGameClient::Request(GameMsg_C2S_Activity_GetOpenInfo(), &ActivityMsgProgresser::GetOpeningIdsHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetAcumLoginInfo(Callback<const GameMsg_S2C_Activity_GetAcumLoginInfo&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetAcumLoginInfo(), &ActivityMsgProgresser::GetAcumLoginInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetAcumLoginReward(
    u8 acumNum, Callback<const GameMsg_S2C_Activity_GetAcumLoginReward&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetAcumLoginReward(acumNum), &ActivityMsgProgresser::GetAcumLoginRewardHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetSevenDayInfo(Callback<const GameMsg_S2C_Activity_GetSevenDayInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetSevenDayInfo(), &ActivityMsgProgresser::GetSevenDayInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetSevenDayReward(
    u8 dayIndex, Callback<const GameMsg_S2C_Activity_GetSevenDayRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetSevenDayReward(dayIndex), &ActivityMsgProgresser::GetSevenDayRewardHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityLevelInfo(
    Callback<const GameMsg_C2S_Activity_GetActivityLevelInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetActivityLevelInfo(), &ActivityMsgProgresser::GetActivityLevelInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityLevelReward(
    u16 level, Callback<const GameMsg_C2S_Activity_GetActivityLevelRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Activity_GetActivityLevelReward(level),
        &ActivityMsgProgresser::GetActivityLevelRewardHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityPowerInfo(
    Callback<const GameMsg_S2C_Activity_GetActivityPowerInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetActivityPowerInfo(), &ActivityMsgProgresser::GetActivityPowerInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityPowerReward(
    u8 id, Callback<const GameMsg_S2C_Activity_GetActivityPowerRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Activity_GetActivityPowerReward(id), &ActivityMsgProgresser::GetActivityPowerRewardHandler,
        std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityExchangeInfo(
    u32 activityID, Callback<const GameMsg_S2C_Activity_GetActivityExchangeInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Activity_GetActivityExchangeInfo(activityID),
        &ActivityMsgProgresser::GetActivityExchangeInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityExchangeReward(
    u16 activityID, u16 exchangeID, u8 count, Callback<const GameMsg_S2C_Activity_GetActivityExchangeRewardRes&> handler)
{
    CGameClient::Request(GameMsg_MSG_C2S_Activity_GetActivityExchangeReward(activityID, exchangeID, count),
        &ActivityMsgProgresser::GetActivityExchangeRewardHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityConsumeInfo(
    Callback<const GameMsg_S2C_Activity_GetActivityConsumeInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Activity_GetActivityConsumeInfo(), &ActivityMsgProgresser::GetActivityConsumeInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetActivityConsumeReward(
    u32 number, Callback<const GameMsg_S2C_Activity_GetActivityConsumeRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Activity_GetActivityConsumeReward(number),
        &ActivityMsgProgresser::GetActivityConsumeRewardHandler, std::move(handler));
}

void ActivityRequests::FacebookSyncInfoHandler(Callback<const GameMsg_S2C_Facebook_SynInfo&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::FacebookSyncInfoHandler, std::move(handler));
}

void ActivityRequests::SendMsg_Activity_GetFacebookShareReward(Callback<const GameMsg_C2S_GetFacebookShareReward&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetFacebookShareReward(), &ActivityMsgProgresser::GetFacebookShareReward, std::move(handler));
}

void ActivityRequests::GetFacebookShareRewardRes(Callback<const GameMsg_S2C_GetFacebookShareRewardRes&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::GetFacebookShareRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetGiftCodeReward(std::string code, Callback<const GameMsg_S2C_GetGiftCodeRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetGiftCodeReward(std::move(code)), &ActivityMsgProgresser::GetGiftCodeRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityChargeInfo(Callback<const GameMsg_S2C_GetActivityChargeInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityChargeInfo(), &ActivityMsgProgresser::GetActivityChargeInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityChargeReward(
    u32 chargeNum, Callback<const GameMsg_S2C_GetActivityChargeRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityChargeReward(chargeNum), &ActivityMsgProgresser::GetActivityChargeRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_CumulativeDailyChargeRewardRes(
    u8 chargeID, Callback<const GameMsg_S2C_CumulativeDailyChargeRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_CumulativeDailyChargeReward(chargeID),
        &ActivityMsgProgresser::GetCumulativeDailyChargeRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTextInfo(Callback<const GameMsg_S2C_GetActivityTextInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityTextInfo(), &ActivityMsgProgresser::GetActivityTextInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActOnlineInfo(Callback<const GameMsg_S2C_GetActivityOnlineInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityOnlineInfo(), &ActivityMsgProgresser::GetActivityOnlineInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActOnlineReward(u16 onlineTime, Callback<const GameMsg_S2C_GetActivityOnlineRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityOnlineReward(onlineTime), &ActivityMsgProgresser::GetActivityOnlineRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActDailyChargeInfo(Callback<const GameMsg_S2C_GetDailyChargeInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetDailyChargeInfo(), &ActivityMsgProgresser::GetActivityDailyChargeInfoRes, std::move(handler));
}

void ActivityRequests::GameMsg_C2S_DailyChargeReward(u32 chargeNum, Callback<const GameMsg_S2C_DailyChargeRewardRes&> handler)
{
    CGameClient::Request(GMClient::GameMsg_C2S_DailyChargeReward(chargeNum),
        &ActivityMsgProgresser::GetActivityDailyChargeRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActCompensationInfo(Callback<const GameMsg_S2C_GetActivityCompensationInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityCompensationInfo(), &ActivityMsgProgresser::GetActivityCompensationInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActCompensationReward(
    u8 compensationID, Callback<const GameMsg_S2C_GetActivityCompensationRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityCompensation(compensationID),
        &ActivityMsgProgresser::GetActivityCompensationRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActTimeLimitBuyInfo(Callback<const GameMsg_S2C_GetActivityTimeLimitBuyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityTimeLimitBuy(), &ActivityMsgProgresser::GetActTimeLimitBuyInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActTimeLimitBuyReward(u8 id, Callback<const GameMsg_S2C_DoActivityTimeLimitBuyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_DoActivityTimeLimitBuy(id), &ActivityMsgProgresser::GetActTimeLimitBuyRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActLuckInfo(Callback<const GameMsg_S2C_GetActivityLuckyInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityLuckyInfo(), &ActivityMsgProgresser::GetActLuckInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActHornInfo(Callback<const GameMsg_S2C_GetActivityHornInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityHornInfo(), &ActivityMsgProgresser::GetActHornInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActHornReward(u8 id, Callback<const GameMsg_S2C_GetActivityHornRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityHornReward(id), &ActivityMsgProgresser::GetActHornRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetDayLoginInfo(Callback<const GameMsg_S2C_GetDayLoginInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetDayLoginInfo(), &ActivityMsgProgresser::GetDayLoginInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetDayLoginReward(Callback<const GameMsg_S2C_GetDayLoginRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetDayLoginReward(), &ActivityMsgProgresser::GetDayLoginRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetDayLoginSelect(u8 selectIndex, Callback<const GameMsg_S2C_GetDayLoginSelectRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetDayLoginSelect(selectIndex), &ActivityMsgProgresser::GetDayLoginSelectRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActPuzzleInfo(Callback<const GameMsg_S2C_GetActivityPuzzleRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityPuzzle(), &ActivityMsgProgresser::GetActPuzzleRes, std::move(handler));
}

void ActivityRequests::SendMsg_OpenActPuzzle(u8 pos, Callback<const GameMsg_S2C_GetActivityPuzzleOpenRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityPuzzleOpen(pos), &ActivityMsgProgresser::GetActPuzzleOpenRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActPuzzleReward(u8 rewardID, Callback<const GameMsg_S2C_GetActivityPuzzleRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityPuzzleReward(rewardID), &ActivityMsgProgresser::GetActPuzzleRewardRes, std::move(handler));
}

void ActivityRequests::RegisterMsg_UpdateActivityCardInfo(Callback<const GameMsg_S2C_UpdateActivityCardInfo&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::UpdateActivityCardInfo, std::move(handler));
}

void ActivityRequests::SendMsg_GetActCardReward(
    std::vector<u8> rewardsID, Callback<const GameMsg_S2C_GetActivityCardRewardRes&> handler)
{
    CGameClient::Request(GameMSG_C2S_GetActivityCardReward(std::move(rewardsID)),
        &ActivityMsgProgresser::GetActivityCardRewardRes, std::move(handler));
}

void ActivityRequests::RegisterMsg_UpdateActRechargeBuyInfo(Callback<const GameMsg_S2C_RechargeBuy_SyncInfo&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::SyncRechargeBuyInfo, std::move(handler));
}

void ActivityRequests::SendMsg_GetActRechargeBuyInfo(Callback<const GameMsg_S2C_GetActivityRechargeBuyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityRechargeBuy(), &ActivityMsgProgresser::GetActRechargeBuyRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTreasure(Callback<const GameMsg_S2C_GetActivityTreasureRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityTreasure(), &ActivityMsgProgresser::GetActivityTreasureRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTreasureCall(u8 type, Callback<const GameMsg_S2C_GetActivityTreasureCallRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityTreasureCall(type), &ActivityMsgProgresser::GetActivityTreasureCallRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTreasureReward(
    u32 score, Callback<const GameMsg_S2C_GetActivityTreasureRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityTreasureReward(score), &ActivityMsgProgresser::GetActivityTreasureRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTreasureExchange(
    u8 exchangeID, Callback<const GameMsg_S2C_GetActivityTreasureExchangeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityTreasureExchange(exchangeID),
        &ActivityMsgProgresser::GetActivityTreasureExchangeRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityTreasureRank(
    u8 count, u16 page, Callback<const GameMsg_S2C_GetActivityTreasureRankRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityTreasureRank(count, page), &ActivityMsgProgresser::GetActivityTreasureRankRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityDivine(Callback<const GameMsg_S2C_GetActivityDivineRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityDivine(), &ActivityMsgProgresser::GetActivityDivineRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityDivineCall(Callback<const GameMsg_S2C_GetActivityDivineCalleRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityDivineCall(), &ActivityMsgProgresser::GetActivityDivineCalleRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityDivineReward(Callback<const GameMsg_S2C_GetActivityDivineRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityDivineReward(), &ActivityMsgProgresser::GetActivityDivineRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_ActivityDivineSend(
    u32 friendId, u32 itemId, u32 count, i32 matune, Callback<const GameMsg_S2C_ActivityDivineSendRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ActivityDivineSend(friendId, {itemId, count, matune}),
        &ActivityMsgProgresser::ActivityDivineSendRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivitySealInfo(Callback<const GameMsg_S2C_GetActivitySealInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivitySealInfo(), &ActivityMsgProgresser::GetActivitySealInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivitySeal(u8 type, Callback<const GameMsg_S2C_GetActivitySealRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivitySeal(type), &ActivityMsgProgresser::GetActivitySealRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivitySealReward(u32 sealCount, Callback<const GameMsg_S2C_GetActivitySealRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivitySealReward(sealCount), &ActivityMsgProgresser::GetActivitySealRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityWishInfo(Callback<const GameMsg_S2C_GetActivityWishInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityWishInfo(), &ActivityMsgProgresser::GetActivityWishInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityWishCall(u32 count, Callback<const GameMsg_S2C_GetActivityWishCallRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityWishCall(count), &ActivityMsgProgresser::GetActivityWishCallRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityWishDayReward(u8 id, Callback<const GameMsg_S2C_GetActivityWishDayRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityWishDayReward(id), &ActivityMsgProgresser::GetActivityWishDayRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityWishBottleReward(
    u8 id, Callback<const GameMsg_S2C_GetActivityWishBottleRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityWishBottleReward(id), &ActivityMsgProgresser::GetActivityWishBottleRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMusicInfo(Callback<const GameMsg_S2C_GetActivityMusicInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityMusicInfo(), &ActivityMsgProgresser::GetActivityMusicInfoRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMusicFinish(u32 musicID)
{
    CGameClient::Request(GameMsg_C2S_GetActivityMusicFinish(musicID));
}

void ActivityRequests::RegMsg_GetActivityMusicFinishRes(Callback<const GameMsg_S2C_GetActivityMusicFinishRes&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::GetActivityMusicFinishRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMusicBuy(
    u32 musicId, u8 count, Callback<const GameMsg_S2C_GetActivityMusicBuyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityMusicBuy(musicId, count), &ActivityMsgProgresser::GetActivityMusicBuyRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMusicExchange(
    u16 exchangeId, Callback<const GameMsg_S2C_GetActivityMusicExchangeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityMusicExchange(exchangeId), &ActivityMsgProgresser::GetActivityMusicExchangeRes,
        std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityOldPlayer(Callback<const GameMsg_S2C_GetActivityOldPlayerRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityOldPlayer(), &ActivityMsgProgresser::GetActivityOldPlayerRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityOldPlayerReward(
    u8 days, Callback<const GameMsg_S2C_GetActivityOldPlayerRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityOldPlayerReward(days), &ActivityMsgProgresser::GetActivityOldPlayerRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActWishPool(Callback<const GameMsg_S2C_GetActivityWishPoolRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityWishPool(), &ActivityMsgProgresser::GetActivityWishPoolRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActWishPoolReward(u8 id, Callback<const GameMsg_S2C_GetActivityWishPoolRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityWishPoolReward(id), &ActivityMsgProgresser::GetActivityWishPoolRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityEgg(Callback<const GameMsg_S2C_GetActivityEggRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityEgg(), &ActivityMsgProgresser::GetActivityEggRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityEggReward(u8 id, Callback<const GameMsg_S2C_GetActivityEggRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityEggReward(id), &ActivityMsgProgresser::GetActivityEggRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityAmbassador(Callback<const GameMsg_S2C_GetActivityAmbassadorRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityAmbassador(), &ActivityMsgProgresser::GetActivityAmbassadorRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityAmbassadorInvite(
    u32 inviterKey, Callback<const GameMsg_S2C_GetActivityAmbassadorInviteRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityAmbassadorInvite(inviterKey),
        &ActivityMsgProgresser::GetActivityAmbassadorInviteRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityAmbassadorReward(
    u8 id, Callback<const GameMsg_S2C_GetActivityAmbassadorRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityAmbassadorReward(id), &ActivityMsgProgresser::GetActivityAmbassadorRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMedal(Callback<const GameMsg_S2C_GetActivityMedalRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityMedal(), &ActivityMsgProgresser::GetActivityMedalRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMedalExchange(u8 id, Callback<const GameMsg_S2C_GetActivityMedalExchangeRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityMedalExchange(id), &ActivityMsgProgresser::GetActivityMedalExchangeRes, std::move(handler));
}

void ActivityRequests::RegMsg_GetActivityMedalRewardRes(Callback<const GameMsg_S2C_GetActivityMedalRewardRes&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::GetActivityMedalRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityMystic(Callback<const GameMsg_S2C_GetActivityMysticRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetActivityMystic(), &ActivityMsgProgresser::GetActivityMysticRes, std::move(handler));
}

void ActivityRequests::SendMsg_ActivityMysticBuy(u8 id, Callback<const GameMsg_S2C_ActivityMysticBuyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ActivityMysticBuy(id), &ActivityMsgProgresser::ActivityMysticBuyRes, std::move(handler));
}

void ActivityRequests::RegMsg_SynActivityMystic(Callback<const GameMsg_S2C_SynActivityMystic&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::SynActivityMystic, std::move(handler));
}

void ActivityRequests::RemoveMysticRegisterMsg() { CGameClient::Forget(&ActivityMsgProgresser::SynActivityMystic); }

void ActivityRequests::RegGetActivitySevenFightRes(Callback<const GameMsg_S2C_GetActivitySevenFightRes&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::GetActivitySevenFightRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivitySevenFight() { CGameClient::Request(GameMsg_C2S_GetActivitySevenFight()); }

void ActivityRequests::SendMsg_ActivitySevenFightLight(Callback<const GameMsg_S2C_ActivitySevenFightLightRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ActivitySevenFightLight(), &ActivityMsgProgresser::ActivitySevenFightLightRes, std::move(handler));
}

void ActivityRequests::SendMsg_ActivitySevenFightReward(Callback<const GameMsg_S2C_ActivitySevenFightRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ActivitySevenFightReward(), &ActivityMsgProgresser::ActivitySevenFightRewardRes, std::move(handler));
}

void ActivityRequests::RegMsg_DiscountGift_NotifyInfo(Callback<const GameMsg_S2C_DiscountGift_NotifyInfo&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::DiscountGift_NotifyInfo, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityDiscountGift(Callback<const GameMsg_S2C_GetActivityDiscountGiftRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetActivityDiscountGift(), &ActivityMsgProgresser::GetActivityDiscountGiftRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityStarAvenue(Callback<const GameMsg_S2C_ActivityGetStarAvenueRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ActivityGetStarAvenue(), &ActivityMsgProgresser::GetActivityStarAvenueRes, std::move(handler));
}

void ActivityRequests::RegMsg_ActivitySynStarAvenue(Callback<const GameMsg_S2C_ActivitySynStarAvenue&> handler)
{
    CGameClient::Listen(&ActivityMsgProgresser::OnActivitySynStarAvenue, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityStarAvenueRewardRes(
    const GameMsg_C2S_ActivityStarAvenueReward& msg, Callback<const GameMsg_S2C_ActivityStarAvenueRewardRes&> handler)
{
    CGameClient::Request(msg, &ActivityMsgProgresser::GetActivityStarAvenueRewardRes, std::move(handler));
}

void ActivityRequests::SendMsg_GetActivityStarAvenueRankRes(
    const GameMsg_C2S_ActivityStarAvenueRank& msg, Callback<const GameMsg_S2C_ActivityStarAvenueRankRes&> handler)
{
    CGameClient::Request(msg, &ActivityMsgProgresser::GetActivityStarAvenueRankRes, std::move(handler));
}

void ActivityRequests::SendMsg_ActivityStarAvenueBuyLevel(
    u8 index, Callback<const GameMsg_S2C_ActivityStarAvenueBuyLevelRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ActivityStarAvenueBuyLevel(index), &ActivityMsgProgresser::ActivityStarAvenueBuyLevelRes, std::move(handler));
}

void ActivityRequests::SendMsg_Idol_Activity_GetItemRecyle(
    const GameMsg_C2S_GetItemRecyle& msg, Callback<const GameMsg_S2C_GetItemRecyleRes&> handler)
{
    CGameClient::Request(msg, &ActivityMsgProgresser::onIdolRoadActivityGetItemRecyleHandle, std::move(handler));
}

void ActivityRequests::SendMsg_Idol_Activity_ItemRecyle(
    const GameMsg_C2S_ItemRecyle& msg, Callback<const GameMsg_S2C_ItemRecyleRes&> handler)
{
    CGameClient::Request(msg, &ActivityMsgProgresser::onIdolRoadActivityItemRecycleHandle, std::move(handler));
}

} // namespace GMClient
