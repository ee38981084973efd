#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_ActivityStarAvenueRank;
struct GameMsg_C2S_ActivityStarAvenueReward;
struct GameMsg_C2S_Activity_GetActivityLevelInfoRes;
struct GameMsg_C2S_Activity_GetActivityLevelRewardRes;
struct GameMsg_C2S_GetFacebookShareReward;
struct GameMsg_C2S_GetItemRecyle;
struct GameMsg_C2S_ItemRecyle;
struct GameMsg_S2C_ActivityDivineSendRes;
struct GameMsg_S2C_ActivityGetStarAvenueRes;
struct GameMsg_S2C_ActivityMysticBuyRes;
struct GameMsg_S2C_ActivitySevenFightLightRes;
struct GameMsg_S2C_ActivitySevenFightRewardRes;
struct GameMsg_S2C_ActivityStarAvenueBuyLevelRes;
struct GameMsg_S2C_ActivityStarAvenueRankRes;
struct GameMsg_S2C_ActivityStarAvenueRewardRes;
struct GameMsg_S2C_ActivitySynStarAvenue;
struct GameMsg_S2C_Activity_GetActivityConsumeInfoRes;
struct GameMsg_S2C_Activity_GetActivityConsumeRewardRes;
struct GameMsg_S2C_Activity_GetActivityExchangeInfoRes;
struct GameMsg_S2C_Activity_GetActivityExchangeRewardRes;
struct GameMsg_S2C_Activity_GetActivityPowerInfoRes;
struct GameMsg_S2C_Activity_GetActivityPowerRewardRes;
struct GameMsg_S2C_Activity_GetAcumLoginInfo;
struct GameMsg_S2C_Activity_GetAcumLoginReward;
struct GameMsg_S2C_Activity_GetOpenInfo;
struct GameMsg_S2C_Activity_GetSevenDayInfoRes;
struct GameMsg_S2C_Activity_GetSevenDayRewardRes;
struct GameMsg_S2C_CumulativeDailyChargeRewardRes;
struct GameMsg_S2C_DailyChargeRewardRes;
struct GameMsg_S2C_DiscountGift_NotifyInfo;
struct GameMsg_S2C_DoActivityTimeLimitBuyRes;
struct GameMsg_S2C_Facebook_SynInfo;
struct GameMsg_S2C_GetActivityAmbassadorInviteRes;
struct GameMsg_S2C_GetActivityAmbassadorRes;
struct GameMsg_S2C_GetActivityAmbassadorRewardRes;
struct GameMsg_S2C_GetActivityCardRewardRes;
struct GameMsg_S2C_GetActivityChargeInfoRes;
struct GameMsg_S2C_GetActivityChargeRewardRes;
struct GameMsg_S2C_GetActivityCompensationInfoRes;
struct GameMsg_S2C_GetActivityCompensationRes;
struct GameMsg_S2C_GetActivityDiscountGiftRes;
struct GameMsg_S2C_GetActivityDivineCalleRes;
struct GameMsg_S2C_GetActivityDivineRes;
struct GameMsg_S2C_GetActivityDivineRewardRes;
struct GameMsg_S2C_GetActivityEggRes;
struct GameMsg_S2C_GetActivityEggRewardRes;
struct GameMsg_S2C_GetActivityHornInfoRes;
struct GameMsg_S2C_GetActivityHornRewardRes;
struct GameMsg_S2C_GetActivityLuckyInfoRes;
struct GameMsg_S2C_GetActivityMedalExchangeRes;
struct GameMsg_S2C_GetActivityMedalRes;
struct GameMsg_S2C_GetActivityMedalRewardRes;
struct GameMsg_S2C_GetActivityMusicBuyRes;
struct GameMsg_S2C_GetActivityMusicExchangeRes;
struct GameMsg_S2C_GetActivityMusicFinishRes;
struct GameMsg_S2C_GetActivityMusicInfoRes;
struct GameMsg_S2C_GetActivityMysticRes;
struct GameMsg_S2C_GetActivityOldPlayerRes;
struct GameMsg_S2C_GetActivityOldPlayerRewardRes;
struct GameMsg_S2C_GetActivityOnlineInfoRes;
struct GameMsg_S2C_GetActivityOnlineRewardRes;
struct GameMsg_S2C_GetActivityPuzzleOpenRes;
struct GameMsg_S2C_GetActivityPuzzleRes;
struct GameMsg_S2C_GetActivityPuzzleRewardRes;
struct GameMsg_S2C_GetActivityRechargeBuyRes;
struct GameMsg_S2C_GetActivitySealInfoRes;
struct GameMsg_S2C_GetActivitySealRes;
struct GameMsg_S2C_GetActivitySealRewardRes;
struct GameMsg_S2C_GetActivitySevenFightRes;
struct GameMsg_S2C_GetActivityTextInfoRes;
struct GameMsg_S2C_GetActivityTimeLimitBuyRes;
struct GameMsg_S2C_GetActivityTreasureCallRes;
struct GameMsg_S2C_GetActivityTreasureExchangeRes;
struct GameMsg_S2C_GetActivityTreasureRankRes;
struct GameMsg_S2C_GetActivityTreasureRes;
struct GameMsg_S2C_GetActivityTreasureRewardRes;
struct GameMsg_S2C_GetActivityWishBottleRewardRes;
struct GameMsg_S2C_GetActivityWishCallRes;
struct GameMsg_S2C_GetActivityWishDayRewardRes;
struct GameMsg_S2C_GetActivityWishInfoRes;
struct GameMsg_S2C_GetActivityWishPoolRes;
struct GameMsg_S2C_GetActivityWishPoolRewardRes;
struct GameMsg_S2C_GetDailyChargeInfoRes;
struct GameMsg_S2C_GetDayLoginInfoRes;
struct GameMsg_S2C_GetDayLoginRewardRes;
struct GameMsg_S2C_GetDayLoginSelectRes;
struct GameMsg_S2C_GetFacebookShareRewardRes;
struct GameMsg_S2C_GetGiftCodeRewardRes;
struct GameMsg_S2C_GetItemRecyleRes;
struct GameMsg_S2C_ItemRecyleRes;
struct GameMsg_S2C_RechargeBuy_SyncInfo;
struct GameMsg_S2C_SynActivityMystic;
struct GameMsg_S2C_UpdateActivityCardInfo;

struct ActivityMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Activity_GetOpenInfo> GetOpeningIdsHandler;
    MsgSlot<GameMsg_S2C_Activity_GetAcumLoginInfo> GetAcumLoginInfoHandler;
    MsgSlot<GameMsg_S2C_Activity_GetAcumLoginReward> GetAcumLoginRewardHandler;
    MsgSlot<GameMsg_S2C_Activity_GetSevenDayInfoRes> GetSevenDayInfoHandler;
    MsgSlot<GameMsg_S2C_Activity_GetSevenDayRewardRes> GetSevenDayRewardHandler;
    MsgSlot<GameMsg_C2S_Activity_GetActivityLevelInfoRes> GetActivityLevelInfoHandler;
    MsgSlot<GameMsg_C2S_Activity_GetActivityLevelRewardRes> GetActivityLevelRewardHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityPowerInfoRes> GetActivityPowerInfoHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityPowerRewardRes> GetActivityPowerRewardHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityExchangeInfoRes> GetActivityExchangeInfoHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityExchangeRewardRes> GetActivityExchangeRewardHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityConsumeInfoRes> GetActivityConsumeInfoHandler;
    MsgSlot<GameMsg_S2C_Activity_GetActivityConsumeRewardRes> GetActivityConsumeRewardHandler;
    MsgSlot<GameMsg_S2C_Facebook_SynInfo> FacebookSyncInfoHandler;
    MsgSlot<GameMsg_C2S_GetFacebookShareReward> GetFacebookShareReward;
    MsgSlot<GameMsg_S2C_GetFacebookShareRewardRes> GetFacebookShareRewardRes;
    MsgSlot<GameMsg_S2C_GetGiftCodeRewardRes> GetGiftCodeRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityChargeInfoRes> GetActivityChargeInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityChargeRewardRes> GetActivityChargeRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityOnlineInfoRes> GetActivityOnlineInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityOnlineRewardRes> GetActivityOnlineRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityTextInfoRes> GetActivityTextInfoRes;
    MsgSlot<GameMsg_S2C_GetDailyChargeInfoRes> GetActivityDailyChargeInfoRes;
    MsgSlot<GameMsg_S2C_DailyChargeRewardRes> GetActivityDailyChargeRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityCompensationInfoRes> GetActivityCompensationInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityCompensationRes> GetActivityCompensationRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityTimeLimitBuyRes> GetActTimeLimitBuyInfoRes;
    MsgSlot<GameMsg_S2C_DoActivityTimeLimitBuyRes> GetActTimeLimitBuyRewardRes;
    MsgSlot<GameMsg_S2C_CumulativeDailyChargeRewardRes> GetCumulativeDailyChargeRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityLuckyInfoRes> GetActLuckInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityHornInfoRes> GetActHornInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityHornRewardRes> GetActHornRewardRes;
    MsgSlot<GameMsg_S2C_GetDayLoginInfoRes> GetDayLoginInfoRes;
    MsgSlot<GameMsg_S2C_GetDayLoginRewardRes> GetDayLoginRewardRes;
    MsgSlot<GameMsg_S2C_GetDayLoginSelectRes> GetDayLoginSelectRes;
    MsgSlot<GameMsg_S2C_GetActivityPuzzleRes> GetActPuzzleRes;
    MsgSlot<GameMsg_S2C_GetActivityPuzzleOpenRes> GetActPuzzleOpenRes;
    MsgSlot<GameMsg_S2C_GetActivityPuzzleRewardRes> GetActPuzzleRewardRes;
    MsgSlot<GameMsg_S2C_UpdateActivityCardInfo> UpdateActivityCardInfo;
    MsgSlot<GameMsg_S2C_GetActivityCardRewardRes> GetActivityCardRewardRes;
    MsgSlot<GameMsg_S2C_RechargeBuy_SyncInfo> SyncRechargeBuyInfo;
    MsgSlot<GameMsg_S2C_GetActivityRechargeBuyRes> GetActRechargeBuyRes;
    MsgSlot<GameMsg_S2C_GetActivityTreasureRes> GetActivityTreasureRes;
    MsgSlot<GameMsg_S2C_GetActivityTreasureCallRes> GetActivityTreasureCallRes;
    MsgSlot<GameMsg_S2C_GetActivityTreasureRewardRes> GetActivityTreasureRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityTreasureExchangeRes> GetActivityTreasureExchangeRes;
    MsgSlot<GameMsg_S2C_GetActivityTreasureRankRes> GetActivityTreasureRankRes;
    MsgSlot<GameMsg_S2C_GetActivityDivineRes> GetActivityDivineRes;
    MsgSlot<GameMsg_S2C_GetActivityDivineCalleRes> GetActivityDivineCalleRes;
    MsgSlot<GameMsg_S2C_GetActivityDivineRewardRes> GetActivityDivineRewardRes;
    MsgSlot<GameMsg_S2C_ActivityDivineSendRes> ActivityDivineSendRes;
    MsgSlot<GameMsg_S2C_GetActivitySealInfoRes> GetActivitySealInfoRes;
    MsgSlot<GameMsg_S2C_GetActivitySealRes> GetActivitySealRes;
    MsgSlot<GameMsg_S2C_GetActivitySealRewardRes> GetActivitySealRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityWishInfoRes> GetActivityWishInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityWishCallRes> GetActivityWishCallRes;
    MsgSlot<GameMsg_S2C_GetActivityWishDayRewardRes> GetActivityWishDayRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityWishBottleRewardRes> GetActivityWishBottleRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityMusicInfoRes> GetActivityMusicInfoRes;
    MsgSlot<GameMsg_S2C_GetActivityMusicFinishRes> GetActivityMusicFinishRes;
    MsgSlot<GameMsg_S2C_GetActivityMusicBuyRes> GetActivityMusicBuyRes;
    MsgSlot<GameMsg_S2C_GetActivityMusicExchangeRes> GetActivityMusicExchangeRes;
    MsgSlot<GameMsg_S2C_GetActivityOldPlayerRes> GetActivityOldPlayerRes;
    MsgSlot<GameMsg_S2C_GetActivityOldPlayerRewardRes> GetActivityOldPlayerRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityWishPoolRes> GetActivityWishPoolRes;
    MsgSlot<GameMsg_S2C_GetActivityWishPoolRewardRes> GetActivityWishPoolRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityEggRes> GetActivityEggRes;
    MsgSlot<GameMsg_S2C_GetActivityEggRewardRes> GetActivityEggRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityAmbassadorRes> GetActivityAmbassadorRes;
    MsgSlot<GameMsg_S2C_GetActivityAmbassadorInviteRes> GetActivityAmbassadorInviteRes;
    MsgSlot<GameMsg_S2C_GetActivityAmbassadorRewardRes> GetActivityAmbassadorRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityMedalRes> GetActivityMedalRes;
    MsgSlot<GameMsg_S2C_GetActivityMedalExchangeRes> GetActivityMedalExchangeRes;
    MsgSlot<GameMsg_S2C_GetActivityMedalRewardRes> GetActivityMedalRewardRes;
    MsgSlot<GameMsg_S2C_GetActivityMysticRes> GetActivityMysticRes;
    MsgSlot<GameMsg_S2C_ActivityMysticBuyRes> ActivityMysticBuyRes;
    MsgSlot<GameMsg_S2C_SynActivityMystic> SynActivityMystic;
    MsgSlot<GameMsg_S2C_GetActivitySevenFightRes> GetActivitySevenFightRes;
    MsgSlot<GameMsg_S2C_ActivitySevenFightLightRes> ActivitySevenFightLightRes;
    MsgSlot<GameMsg_S2C_ActivitySevenFightRewardRes> ActivitySevenFightRewardRes;
    MsgSlot<GameMsg_S2C_DiscountGift_NotifyInfo> DiscountGift_NotifyInfo;
    MsgSlot<GameMsg_S2C_GetActivityDiscountGiftRes> GetActivityDiscountGiftRes;
    MsgSlot<GameMsg_S2C_ActivityGetStarAvenueRes> GetActivityStarAvenueRes;
    MsgSlot<GameMsg_S2C_ActivitySynStarAvenue> OnActivitySynStarAvenue;
    MsgSlot<GameMsg_S2C_ActivityStarAvenueRewardRes> GetActivityStarAvenueRewardRes;
    MsgSlot<GameMsg_S2C_ActivityStarAvenueRankRes> GetActivityStarAvenueRankRes;
    MsgSlot<GameMsg_S2C_ActivityStarAvenueBuyLevelRes> ActivityStarAvenueBuyLevelRes;
    MsgSlot<GameMsg_S2C_GetItemRecyleRes> onIdolRoadActivityGetItemRecyleHandle;
    MsgSlot<GameMsg_S2C_ItemRecyleRes> onIdolRoadActivityItemRecycleHandle;

    ActivityMsgProgresser();
};

class ActivityRequests {
public:
    // Logins, levels, exchanges and consumption
    void SendMsg_Activity_GetOpeningIds(Callback<const GameMsg_S2C_Activity_GetOpenInfo&> handler);
    void SendMsg_Activity_GetAcumLoginInfo(Callback<const GameMsg_S2C_Activity_GetAcumLoginInfo&> handler);
    void SendMsg_Activity_GetAcumLoginReward(u8 acumNum, Callback<const GameMsg_S2C_Activity_GetAcumLoginReward&> handler);
    void SendMsg_Activity_GetSevenDayInfo(Callback<const GameMsg_S2C_Activity_GetSevenDayInfoRes&> handler);
    void SendMsg_Activity_GetSevenDayReward(u8 dayIndex, Callback<const GameMsg_S2C_Activity_GetSevenDayRewardRes&> handler);
    void SendMsg_Activity_GetActivityLevelInfo(Callback<const GameMsg_C2S_Activity_GetActivityLevelInfoRes&> handler);
    void SendMsg_Activity_GetActivityLevelReward(
        u16 level, Callback<const GameMsg_C2S_Activity_GetActivityLevelRewardRes&> handler);
    void SendMsg_Activity_GetActivityPowerInfo(Callback<const GameMsg_S2C_Activity_GetActivityPowerInfoRes&> handler);
    void SendMsg_Activity_GetActivityPowerReward(u8 id, Callback<const GameMsg_S2C_Activity_GetActivityPowerRewardRes&> handler);
    void SendMsg_Activity_GetActivityExchangeInfo(
        u32 activityID, Callback<const GameMsg_S2C_Activity_GetActivityExchangeInfoRes&> handler);
    void SendMsg_Activity_GetActivityExchangeReward(
        u16 activityID, u16 exchangeID, u8 count, Callback<const GameMsg_S2C_Activity_GetActivityExchangeRewardRes&> handler);
    void SendMsg_Activity_GetActivityConsumeInfo(Callback<const GameMsg_S2C_Activity_GetActivityConsumeInfoRes&> handler);
    void SendMsg_Activity_GetActivityConsumeReward(
        u32 number, Callback<const GameMsg_S2C_Activity_GetActivityConsumeRewardRes&> handler);

    // Shares, charges, notices, compensation and offers for a time
    void FacebookSyncInfoHandler(Callback<const GameMsg_S2C_Facebook_SynInfo&> handler);
    void SendMsg_Activity_GetFacebookShareReward(Callback<const GameMsg_C2S_GetFacebookShareReward&> handler);
    void GetFacebookShareRewardRes(Callback<const GameMsg_S2C_GetFacebookShareRewardRes&> handler);
    void SendMsg_GetGiftCodeReward(std::string code, Callback<const GameMsg_S2C_GetGiftCodeRewardRes&> handler);
    void SendMsg_GetActivityChargeInfo(Callback<const GameMsg_S2C_GetActivityChargeInfoRes&> handler);
    void SendMsg_GetActivityChargeReward(u32 chargeNum, Callback<const GameMsg_S2C_GetActivityChargeRewardRes&> handler);
    void SendMsg_CumulativeDailyChargeRewardRes(u8 chargeID, Callback<const GameMsg_S2C_CumulativeDailyChargeRewardRes&> handler);
    void SendMsg_GetActivityTextInfo(Callback<const GameMsg_S2C_GetActivityTextInfoRes&> handler);
    void SendMsg_GetActOnlineInfo(Callback<const GameMsg_S2C_GetActivityOnlineInfoRes&> handler);
    void SendMsg_GetActOnlineReward(u16 onlineTime, Callback<const GameMsg_S2C_GetActivityOnlineRewardRes&> handler);
    void SendMsg_GetActDailyChargeInfo(Callback<const GameMsg_S2C_GetDailyChargeInfoRes&> handler);
    void GameMsg_C2S_DailyChargeReward(u32 chargeNum, Callback<const GameMsg_S2C_DailyChargeRewardRes&> handler);
    void SendMsg_GetActCompensationInfo(Callback<const GameMsg_S2C_GetActivityCompensationInfoRes&> handler);
    void SendMsg_GetActCompensationReward(u8 compensationID, Callback<const GameMsg_S2C_GetActivityCompensationRes&> handler);
    void SendMsg_GetActTimeLimitBuyInfo(Callback<const GameMsg_S2C_GetActivityTimeLimitBuyRes&> handler);
    void SendMsg_GetActTimeLimitBuyReward(u8 id, Callback<const GameMsg_S2C_DoActivityTimeLimitBuyRes&> handler);

    // Horns, day logins, puzzles, cards and treasure
    void SendMsg_GetActLuckInfo(Callback<const GameMsg_S2C_GetActivityLuckyInfoRes&> handler);
    void SendMsg_GetActHornInfo(Callback<const GameMsg_S2C_GetActivityHornInfoRes&> handler);
    void SendMsg_GetActHornReward(u8 id, Callback<const GameMsg_S2C_GetActivityHornRewardRes&> handler);
    void SendMsg_GetDayLoginInfo(Callback<const GameMsg_S2C_GetDayLoginInfoRes&> handler);
    void SendMsg_GetDayLoginReward(Callback<const GameMsg_S2C_GetDayLoginRewardRes&> handler);
    void SendMsg_GetDayLoginSelect(u8 selectIndex, Callback<const GameMsg_S2C_GetDayLoginSelectRes&> handler);
    void SendMsg_GetActPuzzleInfo(Callback<const GameMsg_S2C_GetActivityPuzzleRes&> handler);
    void SendMsg_OpenActPuzzle(u8 pos, Callback<const GameMsg_S2C_GetActivityPuzzleOpenRes&> handler);
    void SendMsg_GetActPuzzleReward(u8 rewardID, Callback<const GameMsg_S2C_GetActivityPuzzleRewardRes&> handler);
    void RegisterMsg_UpdateActivityCardInfo(Callback<const GameMsg_S2C_UpdateActivityCardInfo&> handler);
    void SendMsg_GetActCardReward(std::vector<u8> rewardsID, Callback<const GameMsg_S2C_GetActivityCardRewardRes&> handler);
    void RegisterMsg_UpdateActRechargeBuyInfo(Callback<const GameMsg_S2C_RechargeBuy_SyncInfo&> handler);
    void SendMsg_GetActRechargeBuyInfo(Callback<const GameMsg_S2C_GetActivityRechargeBuyRes&> handler);
    void SendMsg_GetActivityTreasure(Callback<const GameMsg_S2C_GetActivityTreasureRes&> handler);
    void SendMsg_GetActivityTreasureCall(u8 type, Callback<const GameMsg_S2C_GetActivityTreasureCallRes&> handler);
    void SendMsg_GetActivityTreasureReward(u32 score, Callback<const GameMsg_S2C_GetActivityTreasureRewardRes&> handler);
    void SendMsg_GetActivityTreasureExchange(u8 exchangeID, Callback<const GameMsg_S2C_GetActivityTreasureExchangeRes&> handler);
    void SendMsg_GetActivityTreasureRank(u8 count, u16 page, Callback<const GameMsg_S2C_GetActivityTreasureRankRes&> handler);

    // Divination, seals, wishes, music and returning players
    void SendMsg_GetActivityDivine(Callback<const GameMsg_S2C_GetActivityDivineRes&> handler);
    void SendMsg_GetActivityDivineCall(Callback<const GameMsg_S2C_GetActivityDivineCalleRes&> handler);
    void SendMsg_GetActivityDivineReward(Callback<const GameMsg_S2C_GetActivityDivineRewardRes&> handler);
    void SendMsg_ActivityDivineSend(
        u32 friendId, u32 itemId, u32 count, i32 matune, Callback<const GameMsg_S2C_ActivityDivineSendRes&> handler);
    void SendMsg_GetActivitySealInfo(Callback<const GameMsg_S2C_GetActivitySealInfoRes&> handler);
    void SendMsg_GetActivitySeal(u8 type, Callback<const GameMsg_S2C_GetActivitySealRes&> handler);
    void SendMsg_GetActivitySealReward(u32 sealCount, Callback<const GameMsg_S2C_GetActivitySealRewardRes&> handler);
    void SendMsg_GetActivityWishInfo(Callback<const GameMsg_S2C_GetActivityWishInfoRes&> handler);
    void SendMsg_GetActivityWishCall(u32 count, Callback<const GameMsg_S2C_GetActivityWishCallRes&> handler);
    void SendMsg_GetActivityWishDayReward(u8 id, Callback<const GameMsg_S2C_GetActivityWishDayRewardRes&> handler);
    void SendMsg_GetActivityWishBottleReward(u8 id, Callback<const GameMsg_S2C_GetActivityWishBottleRewardRes&> handler);
    void SendMsg_GetActivityMusicInfo(Callback<const GameMsg_S2C_GetActivityMusicInfoRes&> handler);
    void SendMsg_GetActivityMusicFinish(u32 musicID);
    void RegMsg_GetActivityMusicFinishRes(Callback<const GameMsg_S2C_GetActivityMusicFinishRes&> handler);
    void SendMsg_GetActivityMusicBuy(u32 musicId, u8 count, Callback<const GameMsg_S2C_GetActivityMusicBuyRes&> handler);
    void SendMsg_GetActivityMusicExchange(u16 exchangeId, Callback<const GameMsg_S2C_GetActivityMusicExchangeRes&> handler);
    void SendMsg_GetActivityOldPlayer(Callback<const GameMsg_S2C_GetActivityOldPlayerRes&> handler);
    void SendMsg_GetActivityOldPlayerReward(u8 days, Callback<const GameMsg_S2C_GetActivityOldPlayerRewardRes&> handler);
    void SendMsg_GetActWishPool(Callback<const GameMsg_S2C_GetActivityWishPoolRes&> handler);
    void SendMsg_GetActWishPoolReward(u8 id, Callback<const GameMsg_S2C_GetActivityWishPoolRewardRes&> handler);

    // Eggs, invitations, medals, mystic shop, seven-day fight, gifts, star avenue and recycling
    void SendMsg_GetActivityEgg(Callback<const GameMsg_S2C_GetActivityEggRes&> handler);
    void SendMsg_GetActivityEggReward(u8 id, Callback<const GameMsg_S2C_GetActivityEggRewardRes&> handler);
    void SendMsg_GetActivityAmbassador(Callback<const GameMsg_S2C_GetActivityAmbassadorRes&> handler);
    void SendMsg_GetActivityAmbassadorInvite(u32 inviterKey, Callback<const GameMsg_S2C_GetActivityAmbassadorInviteRes&> handler);
    void SendMsg_GetActivityAmbassadorReward(u8 id, Callback<const GameMsg_S2C_GetActivityAmbassadorRewardRes&> handler);
    void SendMsg_GetActivityMedal(Callback<const GameMsg_S2C_GetActivityMedalRes&> handler);
    void SendMsg_GetActivityMedalExchange(u8 id, Callback<const GameMsg_S2C_GetActivityMedalExchangeRes&> handler);
    void RegMsg_GetActivityMedalRewardRes(Callback<const GameMsg_S2C_GetActivityMedalRewardRes&> handler);
    void SendMsg_GetActivityMystic(Callback<const GameMsg_S2C_GetActivityMysticRes&> handler);
    void SendMsg_ActivityMysticBuy(u8 id, Callback<const GameMsg_S2C_ActivityMysticBuyRes&> handler);
    void RegMsg_SynActivityMystic(Callback<const GameMsg_S2C_SynActivityMystic&> handler);
    void RemoveMysticRegisterMsg();
    void RegGetActivitySevenFightRes(Callback<const GameMsg_S2C_GetActivitySevenFightRes&> handler);
    void SendMsg_GetActivitySevenFight();
    void SendMsg_ActivitySevenFightLight(Callback<const GameMsg_S2C_ActivitySevenFightLightRes&> handler);
    void SendMsg_ActivitySevenFightReward(Callback<const GameMsg_S2C_ActivitySevenFightRewardRes&> handler);
    void RegMsg_DiscountGift_NotifyInfo(Callback<const GameMsg_S2C_DiscountGift_NotifyInfo&> handler);
    void SendMsg_GetActivityDiscountGift(Callback<const GameMsg_S2C_GetActivityDiscountGiftRes&> handler);
    void SendMsg_GetActivityStarAvenue(Callback<const GameMsg_S2C_ActivityGetStarAvenueRes&> handler);
    void RegMsg_ActivitySynStarAvenue(Callback<const GameMsg_S2C_ActivitySynStarAvenue&> handler);
    void SendMsg_GetActivityStarAvenueRewardRes(
        const GameMsg_C2S_ActivityStarAvenueReward& msg, Callback<const GameMsg_S2C_ActivityStarAvenueRewardRes&> handler);
    void SendMsg_GetActivityStarAvenueRankRes(
        const GameMsg_C2S_ActivityStarAvenueRank& msg, Callback<const GameMsg_S2C_ActivityStarAvenueRankRes&> handler);
    void SendMsg_ActivityStarAvenueBuyLevel(u8 index, Callback<const GameMsg_S2C_ActivityStarAvenueBuyLevelRes&> handler);
    void SendMsg_Idol_Activity_GetItemRecyle(
        const GameMsg_C2S_GetItemRecyle& msg, Callback<const GameMsg_S2C_GetItemRecyleRes&> handler);
    void SendMsg_Idol_Activity_ItemRecyle(const GameMsg_C2S_ItemRecyle& msg, Callback<const GameMsg_S2C_ItemRecyleRes&> handler);
};

} // namespace GMClient
