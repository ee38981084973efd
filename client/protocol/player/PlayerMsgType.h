/*
 * Numbers the messages about the player and the role, in one u16 range that starts at 1280. The
 * message structs name these values as template arguments of their bases, which ties a struct to
 * its id. Most requests are followed directly by their reply.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Values count up from 1280, so MSG_C2S_CreateRole is 1281 and MSG_C2S_GetChargeInfo 1300. New
// entries belong at the end, because one put in the middle would shift all later ids away from
// what the server uses. Not every neighbour is a pair: CreateRoleFail stands after the two
// SwitchLine entries, apart from CreateRole. GameMsg_C2S_NewPlayerGuide has the name of its struct
// instead of the MSG_ prefix.
ENUM(PlayerMsgType, u16, MSG_PLAYER_MSGBEGIN = 1280, MSG_C2S_CreateRole, MSG_S2C_CreateRoleSuc, MSG_C2S_SwitchLine,
    MSG_S2C_SwitchLineRes, MSG_S2C_CreateRoleFail, MSG_S2C_RequireCreateRole, MSG_C2S_CheckName, MSG_S2C_CheckNameRes,
    MSG_C2S_GetRoleInfo, MSG_S2C_GetRoleInfo, MSG_S2C_RefreshAttrChange, MSG_C2S_ChangeRoleName, MSG_S2C_ChangeRoleNameRes,
    MSG_C2S_ChangeSignature, MSG_S2C_ChangeSignatureRes, MSG_C2S_ChangeBirthday, MSG_S2C_ChangeBirthdayRes,
    MSG_C2S_ChangeRoelCity, MSG_S2C_ChangeRoleCityRes, MSG_C2S_GetChargeInfo, MSG_S2C_GetChargeInfoRes,
    MSG_C2S_GetFirstChargeReward, MSG_S2C_GetFirstChargeRewardRes, MSG_S2C_UpdateCharge, MSG_C2S_EnterZone,
    MSG_S2C_SyncBeautifyInfo, MSG_C2S_BeautifySetting, MSG_S2C_BeautifySettingRes, MSG_C2S_BeautifyBuy, MSG_S2C_BeautifyBuyRes,
    MSG_S2C_NotifyUnlockBeautify, MSG_C2S_WishingWellInfo, MSG_S2C_WishingWellInfo, MSG_C2S_WishingWellRefreshExchangeItem,
    MSG_S2C_WishingWellRefreshExchangeItem, MSG_C2S_WishingWellExchangeItem, MSG_S2C_WishingWellExchangeItem,
    MSG_C2S_WishingWellCall, MSG_S2C_WishingWellCall, MSG_S2C_PurchaseShopInfo, MSG_C2S_PurchaseShopItem,
    MSG_S2C_PurchaseShopItem, MSG_C2S_RequirePresentInfo, MSG_S2C_PushPresentInfo, MSG_C2S_SendPresent, MSG_S2C_SendPresentResult,
    MSG_S2C_PlayPresentShow, GameMsg_C2S_NewPlayerGuide, MSG_C2S_ActivateSceneFly, MSG_S2C_ActivateSceneFlyRes, MSG_C2S_SkipGuide,
    MSG_S2C_SkipGuideRes, MSG_C2S_ActivateNote, MSG_S2C_ActivateNoteRes, MSG_C2S_ChangeHeadFrame, MSG_S2C_ChangeHeadFrameRes,
    MSG_C2S_ChangeMood, MSG_S2C_ChangeMoodRes, MSG_C2S_ChangeTheme, MSG_S2C_ChangeThemeRes, MSG_C2S_ChangeBackground,
    MSG_S2C_ChangeBackgroundRes, MSG_C2S_GetPopularityRank, MSG_S2C_GetPopularityRankRes, MSG_C2S_BeautifyExchange,
    MSG_S2C_BeautifyExchangeRes, MSG_C2S_SetHorseCardID, MSG_S2C_SetHorseCardIDRes, MSG_C2S_SkipSystemGuide,
    MSG_S2C_SkipSystemGuideRes, MSG_C2S_GetGrowthLineInfo, MSG_S2C_GetGrowthLineInfoRes, MSG_C2S_GetGrowthLineReward,
    MSG_S2C_GetGrowthLineRewardRes, MSG_C2S_ChangePinchFace, MSG_S2C_ChangePinchFaceRes)

} // namespace GMClient
