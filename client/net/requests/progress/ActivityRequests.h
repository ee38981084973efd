/*
 * Lists the traffic of the timed activities: logins, charges, puzzles, treasure, wishes, music,
 * medals and more. Many features share one shape: a request without arguments reads the current
 * state, and a second one claims a reward by an id, a day or a score. Each ASK hands its answer to
 * the handler given with the call, so the two steps don't share a handler. State that can change
 * without a request comes through PUSH, and such a handler must be registered beforehand. Where a
 * request is a SEND, the result depends on that registration as well.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Answer type of SendMsg_ActivityDivineSend, which is written by hand because its four arguments
// don't map one to one onto the message: three of them form a nested value. Its signature needs
// only the declaration. As no ASK names the type, it has a HEAR line at the end of the struct;
// keep the two together when the method changes.
struct GameMsg_S2C_ActivityDivineSendRes;
// Answer type of the method GameMsg_C2S_DailyChargeReward, which bears the same name as the
// message it sends. Within this struct the plain name therefore means the method, and code here
// that wants the message has to qualify it with the namespace. Like the other hand-written answer,
// it is listed with HEAR.
struct GameMsg_S2C_DailyChargeRewardRes;

// Check the width of a key before passing it, since these requests differ. Days and accumulated
// logins are u8, levels u16 and consumption u32. An exchange's activityID is u32 when its info is
// read but u16 when a reward is claimed, so it must not exceed 65535 to name the same activity in
// both: 70000 would become 4464. The answers about levels have C2S in their names, yet they stand
// in the answer's place. GameMsg_S2C_GetFacebookShareRewardRes is delivered through the
// registration GetFacebookShareRewardRes, so set that handler before asking for the share reward.
struct ActivityRequests {
    // Logins, levels, exchanges and consumption
    ASK(SendMsg_Activity_GetOpeningIds, GameMsg_C2S_Activity_GetOpenInfo(), GameMsg_S2C_Activity_GetOpenInfo)
    ASK(SendMsg_Activity_GetAcumLoginInfo, GameMsg_C2S_Activity_GetAcumLoginInfo(), GameMsg_S2C_Activity_GetAcumLoginInfo)
    ASK(SendMsg_Activity_GetAcumLoginReward, GameMsg_C2S_Activity_GetAcumLoginReward(u8 acumNum),
        GameMsg_S2C_Activity_GetAcumLoginReward)
    ASK(SendMsg_Activity_GetSevenDayInfo, GameMsg_C2S_Activity_GetSevenDayInfo(), GameMsg_S2C_Activity_GetSevenDayInfoRes)
    ASK(SendMsg_Activity_GetSevenDayReward, GameMsg_C2S_Activity_GetSevenDayReward(u8 dayIndex),
        GameMsg_S2C_Activity_GetSevenDayRewardRes)
    ASK(SendMsg_Activity_GetActivityLevelInfo, GameMsg_C2S_Activity_GetActivityLevelInfo(),
        GameMsg_C2S_Activity_GetActivityLevelInfoRes)
    ASK(SendMsg_Activity_GetActivityLevelReward, GameMsg_C2S_Activity_GetActivityLevelReward(u16 level),
        GameMsg_C2S_Activity_GetActivityLevelRewardRes)
    ASK(SendMsg_Activity_GetActivityPowerInfo, GameMsg_C2S_Activity_GetActivityPowerInfo(),
        GameMsg_S2C_Activity_GetActivityPowerInfoRes)
    ASK(SendMsg_Activity_GetActivityPowerReward, GameMsg_C2S_Activity_GetActivityPowerReward(u8 id),
        GameMsg_S2C_Activity_GetActivityPowerRewardRes)
    ASK(SendMsg_Activity_GetActivityExchangeInfo, GameMsg_C2S_Activity_GetActivityExchangeInfo(u32 activityID),
        GameMsg_S2C_Activity_GetActivityExchangeInfoRes)
    ASK(SendMsg_Activity_GetActivityExchangeReward,
        GameMsg_MSG_C2S_Activity_GetActivityExchangeReward(u16 activityID, u16 exchangeID, u8 count),
        GameMsg_S2C_Activity_GetActivityExchangeRewardRes)
    ASK(SendMsg_Activity_GetActivityConsumeInfo, GameMsg_C2S_Activity_GetActivityConsumeInfo(),
        GameMsg_S2C_Activity_GetActivityConsumeInfoRes)
    ASK(SendMsg_Activity_GetActivityConsumeReward, GameMsg_C2S_Activity_GetActivityConsumeReward(u32 number),
        GameMsg_S2C_Activity_GetActivityConsumeRewardRes)

    // Shares, charges, notices, compensation and offers for a time
    PUSH(FacebookSyncInfoHandler, GameMsg_S2C_Facebook_SynInfo)
    ASK(SendMsg_Activity_GetFacebookShareReward, GameMsg_C2S_GetFacebookShareReward(), GameMsg_C2S_GetFacebookShareReward)
    PUSH(GetFacebookShareRewardRes, GameMsg_S2C_GetFacebookShareRewardRes)
    ASK(SendMsg_GetGiftCodeReward, GameMsg_C2S_GetGiftCodeReward(std::string code), GameMsg_S2C_GetGiftCodeRewardRes)
    ASK(SendMsg_GetActivityChargeInfo, GameMsg_C2S_GetActivityChargeInfo(), GameMsg_S2C_GetActivityChargeInfoRes)
    ASK(SendMsg_GetActivityChargeReward, GameMsg_C2S_GetActivityChargeReward(u32 chargeNum),
        GameMsg_S2C_GetActivityChargeRewardRes)
    ASK(SendMsg_CumulativeDailyChargeRewardRes, GameMsg_C2S_CumulativeDailyChargeReward(u8 chargeID),
        GameMsg_S2C_CumulativeDailyChargeRewardRes)
    ASK(SendMsg_GetActivityTextInfo, GameMsg_C2S_GetActivityTextInfo(), GameMsg_S2C_GetActivityTextInfoRes)
    ASK(SendMsg_GetActOnlineInfo, GameMsg_C2S_GetActivityOnlineInfo(), GameMsg_S2C_GetActivityOnlineInfoRes)
    ASK(SendMsg_GetActOnlineReward, GameMsg_C2S_GetActivityOnlineReward(u16 onlineTime), GameMsg_S2C_GetActivityOnlineRewardRes)
    ASK(SendMsg_GetActDailyChargeInfo, GameMsg_C2S_GetDailyChargeInfo(), GameMsg_S2C_GetDailyChargeInfoRes)
    void GameMsg_C2S_DailyChargeReward(u32 chargeNum, Callback<const GameMsg_S2C_DailyChargeRewardRes&> handler);
    // GameMsg_C2S_GetActivityTimeLimitBuy reads the offers, while
    // GameMsg_C2S_DoActivityTimeLimitBuy makes the purchase, although both methods begin with Get.
    // Card rewards go out as a list, so one request can claim several; the card info itself has no
    // request here and depends on its registration. Recharge purchases have both ways, with
    // different message types for the answer and the sync, so a screen that wants both needs two
    // handlers. The treasure rank takes the count first and the page second, the reverse of the
    // baby rank: 20 rows of page 2 is (20, 2).
    ASK(SendMsg_GetActCompensationInfo, GameMsg_C2S_GetActivityCompensationInfo(), GameMsg_S2C_GetActivityCompensationInfoRes)
    ASK(SendMsg_GetActCompensationReward, GameMsg_C2S_GetActivityCompensation(u8 compensationID),
        GameMsg_S2C_GetActivityCompensationRes)
    ASK(SendMsg_GetActTimeLimitBuyInfo, GameMsg_C2S_GetActivityTimeLimitBuy(), GameMsg_S2C_GetActivityTimeLimitBuyRes)
    ASK(SendMsg_GetActTimeLimitBuyReward, GameMsg_C2S_DoActivityTimeLimitBuy(u8 id), GameMsg_S2C_DoActivityTimeLimitBuyRes)

    // Horns, day logins, puzzles, cards and treasure
    ASK(SendMsg_GetActLuckInfo, GameMsg_C2S_GetActivityLuckyInfo(), GameMsg_S2C_GetActivityLuckyInfoRes)
    ASK(SendMsg_GetActHornInfo, GameMsg_C2S_GetActivityHornInfo(), GameMsg_S2C_GetActivityHornInfoRes)
    ASK(SendMsg_GetActHornReward, GameMsg_C2S_GetActivityHornReward(u8 id), GameMsg_S2C_GetActivityHornRewardRes)
    ASK(SendMsg_GetDayLoginInfo, GameMsg_C2S_GetDayLoginInfo(), GameMsg_S2C_GetDayLoginInfoRes)
    ASK(SendMsg_GetDayLoginReward, GameMsg_C2S_GetDayLoginReward(), GameMsg_S2C_GetDayLoginRewardRes)
    ASK(SendMsg_GetDayLoginSelect, GameMsg_C2S_GetDayLoginSelect(u8 selectIndex), GameMsg_S2C_GetDayLoginSelectRes)
    ASK(SendMsg_GetActPuzzleInfo, GameMsg_C2S_GetActivityPuzzle(), GameMsg_S2C_GetActivityPuzzleRes)
    ASK(SendMsg_OpenActPuzzle, GameMsg_C2S_GetActivityPuzzleOpen(u8 pos), GameMsg_S2C_GetActivityPuzzleOpenRes)
    ASK(SendMsg_GetActPuzzleReward, GameMsg_C2S_GetActivityPuzzleReward(u8 rewardID), GameMsg_S2C_GetActivityPuzzleRewardRes)
    PUSH(RegisterMsg_UpdateActivityCardInfo, GameMsg_S2C_UpdateActivityCardInfo)
    ASK(SendMsg_GetActCardReward, GameMSG_C2S_GetActivityCardReward(std::vector<u8> rewardsID),
        GameMsg_S2C_GetActivityCardRewardRes)
    PUSH(RegisterMsg_UpdateActRechargeBuyInfo, GameMsg_S2C_RechargeBuy_SyncInfo)
    ASK(SendMsg_GetActRechargeBuyInfo, GameMsg_C2S_GetActivityRechargeBuy(), GameMsg_S2C_GetActivityRechargeBuyRes)
    ASK(SendMsg_GetActivityTreasure, GameMsg_C2S_GetActivityTreasure(), GameMsg_S2C_GetActivityTreasureRes)
    ASK(SendMsg_GetActivityTreasureCall, GameMsg_C2S_GetActivityTreasureCall(u8 type), GameMsg_S2C_GetActivityTreasureCallRes)
    ASK(SendMsg_GetActivityTreasureReward, GameMsg_C2S_GetActivityTreasureReward(u32 score),
        GameMsg_S2C_GetActivityTreasureRewardRes)
    ASK(SendMsg_GetActivityTreasureExchange, GameMsg_C2S_GetActivityTreasureExchange(u8 exchangeID),
        GameMsg_S2C_GetActivityTreasureExchangeRes)
    ASK(SendMsg_GetActivityTreasureRank, GameMsg_C2S_GetActivityTreasureRank(u8 count, u16 page),
        GameMsg_S2C_GetActivityTreasureRankRes)

    // Divination, seals, wishes, music and returning players
    ASK(SendMsg_GetActivityDivine, GameMsg_C2S_GetActivityDivine(), GameMsg_S2C_GetActivityDivineRes)
    ASK(SendMsg_GetActivityDivineCall, GameMsg_C2S_GetActivityDivineCall(), GameMsg_S2C_GetActivityDivineCalleRes)
    ASK(SendMsg_GetActivityDivineReward, GameMsg_C2S_GetActivityDivineReward(), GameMsg_S2C_GetActivityDivineRewardRes)
    void SendMsg_ActivityDivineSend(
        u32 friendId, u32 itemId, u32 count, i32 matune, Callback<const GameMsg_S2C_ActivityDivineSendRes&> handler);
    // Finishing a song works differently from the other music requests:
    // SendMsg_GetActivityMusicFinish takes no handler, and its result comes through
    // RegMsg_GetActivityMusicFinishRes, which must be registered first. Buying takes a u32 song id
    // but a u8 count, so 255 is the largest purchase in one request and 256 would wrap to 0. Day
    // rewards and bottle rewards both take a u8 id, yet they are separate requests with separate
    // answers, and the wish pool has a further pair of its own. Don't reuse a handler among them,
    // because the message types differ.
    ASK(SendMsg_GetActivitySealInfo, GameMsg_C2S_GetActivitySealInfo(), GameMsg_S2C_GetActivitySealInfoRes)
    ASK(SendMsg_GetActivitySeal, GameMsg_C2S_GetActivitySeal(u8 type), GameMsg_S2C_GetActivitySealRes)
    ASK(SendMsg_GetActivitySealReward, GameMsg_C2S_GetActivitySealReward(u32 sealCount), GameMsg_S2C_GetActivitySealRewardRes)
    ASK(SendMsg_GetActivityWishInfo, GameMsg_C2S_GetActivityWishInfo(), GameMsg_S2C_GetActivityWishInfoRes)
    ASK(SendMsg_GetActivityWishCall, GameMsg_C2S_GetActivityWishCall(u32 count), GameMsg_S2C_GetActivityWishCallRes)
    ASK(SendMsg_GetActivityWishDayReward, GameMsg_C2S_GetActivityWishDayReward(u8 id), GameMsg_S2C_GetActivityWishDayRewardRes)
    ASK(SendMsg_GetActivityWishBottleReward, GameMsg_C2S_GetActivityWishBottleReward(u8 id),
        GameMsg_S2C_GetActivityWishBottleRewardRes)
    ASK(SendMsg_GetActivityMusicInfo, GameMsg_C2S_GetActivityMusicInfo(), GameMsg_S2C_GetActivityMusicInfoRes)
    SEND(SendMsg_GetActivityMusicFinish, GameMsg_C2S_GetActivityMusicFinish(u32 musicID))
    PUSH(RegMsg_GetActivityMusicFinishRes, GameMsg_S2C_GetActivityMusicFinishRes)
    ASK(SendMsg_GetActivityMusicBuy, GameMsg_C2S_GetActivityMusicBuy(u32 musicId, u8 count), GameMsg_S2C_GetActivityMusicBuyRes)
    ASK(SendMsg_GetActivityMusicExchange, GameMsg_C2S_GetActivityMusicExchange(u16 exchangeId),
        GameMsg_S2C_GetActivityMusicExchangeRes)
    ASK(SendMsg_GetActivityOldPlayer, GameMsg_C2S_GetActivityOldPlayer(), GameMsg_S2C_GetActivityOldPlayerRes)
    ASK(SendMsg_GetActivityOldPlayerReward, GameMsg_C2S_GetActivityOldPlayerReward(u8 days),
        GameMsg_S2C_GetActivityOldPlayerRewardRes)
    ASK(SendMsg_GetActWishPool, GameMsg_C2S_GetActivityWishPool(), GameMsg_S2C_GetActivityWishPoolRes)
    ASK(SendMsg_GetActWishPoolReward, GameMsg_C2S_GetActivityWishPoolReward(u8 id), GameMsg_S2C_GetActivityWishPoolRewardRes)

    // Eggs, invitations, medals, mystic shop, seven-day fight, gifts, star avenue and recycling
    ASK(SendMsg_GetActivityEgg, GameMsg_C2S_GetActivityEgg(), GameMsg_S2C_GetActivityEggRes)
    ASK(SendMsg_GetActivityEggReward, GameMsg_C2S_GetActivityEggReward(u8 id), GameMsg_S2C_GetActivityEggRewardRes)
    ASK(SendMsg_GetActivityAmbassador, GameMsg_C2S_GetActivityAmbassador(), GameMsg_S2C_GetActivityAmbassadorRes)
    ASK(SendMsg_GetActivityAmbassadorInvite, GameMsg_C2S_GetActivityAmbassadorInvite(u32 inviterKey),
        GameMsg_S2C_GetActivityAmbassadorInviteRes)
    ASK(SendMsg_GetActivityAmbassadorReward, GameMsg_C2S_GetActivityAmbassadorReward(u8 id),
        GameMsg_S2C_GetActivityAmbassadorRewardRes)
    ASK(SendMsg_GetActivityMedal, GameMsg_C2S_GetActivityMedal(), GameMsg_S2C_GetActivityMedalRes)
    ASK(SendMsg_GetActivityMedalExchange, GameMsg_C2S_GetActivityMedalExchange(u8 id), GameMsg_S2C_GetActivityMedalExchangeRes)
    PUSH(RegMsg_GetActivityMedalRewardRes, GameMsg_S2C_GetActivityMedalRewardRes)
    ASK(SendMsg_GetActivityMystic, GameMsg_C2S_GetActivityMystic(), GameMsg_S2C_GetActivityMysticRes)
    ASK(SendMsg_ActivityMysticBuy, GameMsg_C2S_ActivityMysticBuy(u8 id), GameMsg_S2C_ActivityMysticBuyRes)
    PUSH(RegMsg_SynActivityMystic, GameMsg_S2C_SynActivityMystic)
    void RemoveMysticRegisterMsg();
    // The seven-day fight reads its state with a SEND, so this registration has to exist before
    // SendMsg_GetActivitySevenFight is called; its light and reward requests bring their own
    // handlers. Discount gifts and the star avenue have a push beside the requested answer, each
    // with a different message type. SendMsg_GetActivityStarAvenueRewardRes and
    // SendMsg_GetActivityStarAvenueRankRes send requests despite the ending of their names, and
    // they take a whole message, whereas buying a level takes just a u8 index.
    // RemoveMysticRegisterMsg leaves all of these registrations alone.
    PUSH(RegGetActivitySevenFightRes, GameMsg_S2C_GetActivitySevenFightRes)
    SEND(SendMsg_GetActivitySevenFight, GameMsg_C2S_GetActivitySevenFight())
    ASK(SendMsg_ActivitySevenFightLight, GameMsg_C2S_ActivitySevenFightLight(), GameMsg_S2C_ActivitySevenFightLightRes)
    ASK(SendMsg_ActivitySevenFightReward, GameMsg_C2S_ActivitySevenFightReward(), GameMsg_S2C_ActivitySevenFightRewardRes)
    PUSH(RegMsg_DiscountGift_NotifyInfo, GameMsg_S2C_DiscountGift_NotifyInfo)
    ASK(SendMsg_GetActivityDiscountGift, GameMsg_C2S_GetActivityDiscountGift(), GameMsg_S2C_GetActivityDiscountGiftRes)
    ASK(SendMsg_GetActivityStarAvenue, GameMsg_C2S_ActivityGetStarAvenue(), GameMsg_S2C_ActivityGetStarAvenueRes)
    PUSH(RegMsg_ActivitySynStarAvenue, GameMsg_S2C_ActivitySynStarAvenue)
    ASK(SendMsg_GetActivityStarAvenueRewardRes, GameMsg_C2S_ActivityStarAvenueReward, GameMsg_S2C_ActivityStarAvenueRewardRes)
    ASK(SendMsg_GetActivityStarAvenueRankRes, GameMsg_C2S_ActivityStarAvenueRank, GameMsg_S2C_ActivityStarAvenueRankRes)
    ASK(SendMsg_ActivityStarAvenueBuyLevel, GameMsg_C2S_ActivityStarAvenueBuyLevel(u8 index),
        GameMsg_S2C_ActivityStarAvenueBuyLevelRes)
    ASK(SendMsg_Idol_Activity_GetItemRecyle, GameMsg_C2S_GetItemRecyle, GameMsg_S2C_GetItemRecyleRes)
    ASK(SendMsg_Idol_Activity_ItemRecyle, GameMsg_C2S_ItemRecyle, GameMsg_S2C_ItemRecyleRes)
    HEAR(GameMsg_S2C_DailyChargeRewardRes)
    HEAR(GameMsg_S2C_ActivityDivineSendRes)
};

} // namespace GMClient
