/*
 * Lists the traffic about the player's role, profile, shop, wishing well, presents, guide and
 * charges. An ASK brings its own answer handler, while a SEND leaves the result to a handler
 * registered with PUSH, as with the pinch face and wishing well info. The Remove methods drop
 * chosen message types rather than the whole family, so other registrations stay in force.
 * Register again after a removal before relying on those messages.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Declared here because SendMsgRequirePresentInfo names it in its signature. The spelling GameMSG
// is part of the type's name and must match the definition exactly.
struct GameMSG_S2C_PushPresentInfo;
// Answer type of the hand-written SendMsg_SkipGuide. No ASK or PUSH names it, so it has the HEAR
// line at the end of the struct.
struct GameMsg_S2C_Item_SkipGuideRes;

// Creating a role has two outcomes on two paths: the handler given to SendMsgPlayerReqCreateRole
// takes GameMsg_S2C_CreateRoleFail, while success arrives as GameMsg_S2C_CreateRoleSuc through its
// registration. A caller that sets only the first never learns that the role exists.
struct PlayerRequests {
    // The role and its profile
    ASK(SendMsgPlayerReqCreateRole, GameMsg_C2S_CreateRole, GameMsg_S2C_CreateRoleFail)
    PUSH(RegPushMsgPlayerCreateRoleRequest, GameMsg_S2C_RequireCreateRole)
    PUSH(RegPushMsgPlayerCreateRoleSucceed, GameMsg_S2C_CreateRoleSuc)
    ASK(SendMsgChangeRoleName, GameMsg_C2S_ChangeRoleName, GameMsg_S2C_ChangeRoleNameRes)
    ASK(GetOtherRoleInfo, GameMsg_C2S_GetPlayerInfo, GameMsg_S2C_GetPlayerInfoRes)
    PUSH(RegPushMsgRefreshAttrChange, GameMsg_S2C_RefreshAttrChange)
    void RemoveAllPlayerRegisterMsg();
    // Argument widths differ among these requests. A mood is u8, so 256 would wrap to 0, while
    // frames, themes and backgrounds are u32 and a line is signed.
    ASK(SendMsgChangeSignature, GameMsg_C2S_ChangeSignature, GameMsg_S2C_ChangeSignature)
    ASK(SendMsgChangeCity, GameMsg_C2S_ChangeRoleCity, GameMsg_S2C_ChangeRoleCityRes)
    ASK(SendMsgChangeBirthday, GameMsg_C2S_ChangeBirthday, GameMsg_S2C_ChangeBirthdayRes)
    SEND(SendMsgEnterZone, GameMsg_C2S_EnterZone)
    ASK(SendMsgSwitchLine, GameMsg_C2S_SwitchLine(i32 line), GameMsg_S2C_SwitchLineRes)
    ASK(SendMsgChangeHeadFrame, GameMsg_C2S_ChangeHeadFrame(u32 itemId), GameMsg_S2C_ChangeHeadFrameRes)
    ASK(SendMsgChangeMood, GameMsg_C2S_ChangeMood(u8 moodID), GameMsg_S2C_ChangeMoodRes)
    ASK(SendMsgChangeTheme, GameMsg_C2S_ChangeTheme(u32 themeID), GameMsg_S2C_ChangeThemeRes)
    ASK(SendMsgChangeBackground, GameMsg_C2S_ChangeBackground(u32 backgroundID), GameMsg_S2C_ChangeBackgroundRes)
    ASK(SendMsgGetPopularityRank, GameMSG_C2S_GetPopularityRank(), GameMSG_S2C_GetPopularityRankRes)
    ASK(SendMsgSetHorseCardID, GameMsg_C2S_SetHorseCardID(u32 horseCardID), GameMsg_S2C_SetHorseCardIDRes)
    SEND(SendMsgChangePinchFace, GameMsg_C2S_ChangePinchFace(const OrderedMap<u32, u32>& details))
    PUSH(RegMsgChangePinchFaceRet, GameMsg_S2C_ChangePinchFaceRet)

    // Beautify items, wishing well, shop, presents, guide, charges and the growth line
    ASK(SendMsgGetGrowthLineInfo, GameMsg_C2S_GetGrowthLineInfo(), GameMsg_S2C_GetGrowthLineInfoRes)
    ASK(SendMsgGetGrowthLineReward, GameMsg_C2S_GetGrowthLineReward, GameMsg_S2C_GetGrowthLineRewardRes)
    void RemoveAllLockLevelRegisterMsg();
    // Shop info is pushed, but the result of a purchase goes to the handler of
    // SendMsgPurchaseShopItem. Only the push is dropped by RemoveAllPlayerRegisterMsg.
    PUSH(RegPushMsgPurchaseShopInfo, GameMsg_S2C_PurchaseShopInfo)
    ASK(SendMsgPurchaseShopItem, GameMsg_C2S_PurchaseShopItem, GameMsg_S2C_PurchaseShopItem)
    PUSH(RegPushMsgSyncBeautifyInfo, GameMSG_S2C_SyncBeautifyInfo)
    PUSH(RegPushMsgUnlockBeautify, MSG_S2C_NotifyUnlockBeautify)
    ASK(SendMsgBeautifyBuy, GameMsg_C2S_BeautifyBuy, GameMsg_S2C_BeautifyBuyRes)
    ASK(SendMsgBeautifySetting, GameMsg_C2S_BeautifySetting, GameMsg_S2C_BeautifySettingRes)
    PUSH(RegPushMsgWishingWellInfo, GameMsg_S2C_WishingWellInfo)
    SEND(SendMsgWishingWellGetInfo, GameMsg_C2S_WishingWellInfo)
    ASK(SendMsgWishingWellRefreshExchangeItem, GameMsg_C2S_WishingWellRefreshExchangeItem,
        GameMsg_S2C_WishingWellRefreshExchangeItem)
    ASK(SendMsgWishingWellExchangeItem, GameMsg_C2S_WishingWellExchangeItem, GameMsg_S2C_WishingWellExchangeItem)
    ASK(SendMsgWishingWellCall, GameMsg_C2S_WishingWellCall, GameMsg_S2C_WishingWellCall)
    void RemoveAllWishingWellRegisterMsg();
    /// While its owner lives, this handler also receives the pushes; afterwards the registered handler does again.
    void SendMsgRequirePresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler);
    // Shares its message type with SendMsgRequirePresentInfo, so RemoveMsgPushPresentInfo concerns
    // this registration too.
    PUSH(RegPushMsgPresentInfo, GameMSG_S2C_PushPresentInfo)
    void RemoveMsgPushPresentInfo();
    ASK(SendMsgSendPresent, GameMSG_C2S_SendPresent, GameMSG_S2C_SendPresentResult)
    PUSH(RegPushMsgPlayPresentShow, GameMSG_S2C_MSG_S2C_PlayPresentShow)
    SEND(SendMsg_SaveNoviceGuideProgress, GameMsg_C2S_NewPlayerGuide(u8 systemId, u8 moduleId, u8 stepId))
    void SendMsg_SkipGuide(u8 systemId, u8 moduleId, u8 stepId, Callback<const GameMsg_S2C_Item_SkipGuideRes&> handler);
    // Takes no ids, unlike SendMsg_SkipGuide, which names a system, module and step.
    ASK(SendMsg_SkipSystemGuide, GameMsg_C2S_SkipSystemGuide(), GameMsg_S2C_SkipSystemGuideRes)
    ASK(SendMsgGetChargeInfo, GameMsg_C2S_GetChargeInfo(), GameMsg_S2C_GetChargeInfoRes)
    PUSH(RegUpdateChargeRes, GameMsg_S2C_UpdateCharge)
    ASK(SendMsgGetFirstChargeReward, GameMsg_C2S_GetFirstChargeReward(), GameMsg_S2C_GetFirstChargeRewardRes)
    ASK(SendMsgActivateFly, GameMsg_C2S_ActivateSceneFly, GameMsg_S2C_ActivateSceneFlyRes)
    ASK(SendMsfActivateNote, GameMsg_C2S_ActivateNote, GameMsg_S2C_ActivateNoteRes)
    ASK(SendMsgBeautifyExchange, GameMSG_C2S_BeautifyExchange(u16 exchangeID), GameMSG_S2C_BeautifyExchangeRes)
    HEAR(GameMsg_S2C_Item_SkipGuideRes)
};

} // namespace GMClient
