#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMSG_C2S_SendPresent;
struct GameMSG_S2C_BeautifyExchangeRes;
struct GameMSG_S2C_GetPopularityRankRes;
struct GameMSG_S2C_MSG_S2C_PlayPresentShow;
struct GameMSG_S2C_PushPresentInfo;
struct GameMSG_S2C_SendPresentResult;
struct GameMSG_S2C_SyncBeautifyInfo;
struct GameMsg_C2S_ActivateNote;
struct GameMsg_C2S_ActivateSceneFly;
struct GameMsg_C2S_BeautifyBuy;
struct GameMsg_C2S_BeautifySetting;
struct GameMsg_C2S_ChangeBirthday;
struct GameMsg_C2S_ChangeRoleCity;
struct GameMsg_C2S_ChangeRoleName;
struct GameMsg_C2S_ChangeSignature;
struct GameMsg_C2S_CreateRole;
struct GameMsg_C2S_EnterZone;
struct GameMsg_C2S_GetGrowthLineReward;
struct GameMsg_C2S_GetPlayerInfo;
struct GameMsg_C2S_PurchaseShopItem;
struct GameMsg_C2S_WishingWellCall;
struct GameMsg_C2S_WishingWellExchangeItem;
struct GameMsg_C2S_WishingWellInfo;
struct GameMsg_C2S_WishingWellRefreshExchangeItem;
struct GameMsg_S2C_ActivateNoteRes;
struct GameMsg_S2C_ActivateSceneFlyRes;
struct GameMsg_S2C_BeautifyBuyRes;
struct GameMsg_S2C_BeautifySettingRes;
struct GameMsg_S2C_ChangeBackgroundRes;
struct GameMsg_S2C_ChangeBirthdayRes;
struct GameMsg_S2C_ChangeHeadFrameRes;
struct GameMsg_S2C_ChangeMoodRes;
struct GameMsg_S2C_ChangePinchFaceRet;
struct GameMsg_S2C_ChangeRoleCityRes;
struct GameMsg_S2C_ChangeRoleNameRes;
struct GameMsg_S2C_ChangeSignature;
struct GameMsg_S2C_ChangeThemeRes;
struct GameMsg_S2C_CreateRoleFail;
struct GameMsg_S2C_CreateRoleSuc;
struct GameMsg_S2C_GetChargeInfoRes;
struct GameMsg_S2C_GetFirstChargeRewardRes;
struct GameMsg_S2C_GetGrowthLineInfoRes;
struct GameMsg_S2C_GetGrowthLineRewardRes;
struct GameMsg_S2C_GetPlayerInfoRes;
struct GameMsg_S2C_Item_SkipGuideRes;
struct GameMsg_S2C_PurchaseShopInfo;
struct GameMsg_S2C_PurchaseShopItem;
struct GameMsg_S2C_RefreshAttrChange;
struct GameMsg_S2C_RequireCreateRole;
struct GameMsg_S2C_SetHorseCardIDRes;
struct GameMsg_S2C_SkipSystemGuideRes;
struct GameMsg_S2C_SwitchLineRes;
struct GameMsg_S2C_UpdateCharge;
struct GameMsg_S2C_WishingWellCall;
struct GameMsg_S2C_WishingWellExchangeItem;
struct GameMsg_S2C_WishingWellInfo;
struct GameMsg_S2C_WishingWellRefreshExchangeItem;
struct MSG_S2C_NotifyUnlockBeautify;

struct PlayerMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_RequireCreateRole> pushCreateRoleRequest;
    MsgSlot<GameMsg_S2C_CreateRoleSuc> createRoleSucceedCallback;
    MsgSlot<GameMsg_S2C_CreateRoleFail> createRoleFailCallback;
    MsgSlot<GameMsg_S2C_ChangeRoleNameRes> onPushMsgRefreshNickNameHandle;
    MsgSlot<GameMSG_S2C_SyncBeautifyInfo> onSyncBeautifyInfoHandle;
    MsgSlot<MSG_S2C_NotifyUnlockBeautify> onUnlockBeautifyHandle;
    MsgSlot<GameMsg_S2C_GetPlayerInfoRes> onGetRoleInfoCallback;
    MsgSlot<GameMsg_S2C_PurchaseShopInfo> onPushMsgPurchaseShopInfo;
    MsgSlot<GameMsg_S2C_PurchaseShopItem> onPurchaseShopItem;
    MsgSlot<GameMsg_S2C_RefreshAttrChange> onPushMsgRefreshAttrChange;
    MsgSlot<GameMsg_S2C_ChangeSignature> changeSignatureResCallback;
    MsgSlot<GameMsg_S2C_ChangeRoleCityRes> changeCityCallback;
    MsgSlot<GameMsg_S2C_ChangeBirthdayRes> changeBirthdayCallback;
    MsgSlot<GameMsg_S2C_BeautifyBuyRes> beautifyBuyCallback;
    MsgSlot<GameMsg_S2C_BeautifySettingRes> beautifySettingCallback;
    MsgSlot<GameMsg_S2C_WishingWellInfo> onPushMsgWishingWellInfo;
    MsgSlot<GameMsg_S2C_WishingWellRefreshExchangeItem> onWishingWellRefreshExchangeResCallback;
    MsgSlot<GameMsg_S2C_WishingWellExchangeItem> onWishingWellExchangeItemResCallback;
    MsgSlot<GameMsg_S2C_WishingWellCall> onWishingWellCallResCallback;
    MsgSlot<GameMSG_S2C_PushPresentInfo> onPushPresentInfoCallback;
    MsgSlot<GameMSG_S2C_SendPresentResult> onSendPresentMsgRet;
    MsgSlot<GameMSG_S2C_MSG_S2C_PlayPresentShow> OnPlayPresentShow;
    MsgSlot<GameMsg_S2C_SwitchLineRes> OnSwitchLineRet;
    MsgSlot<GameMsg_S2C_GetChargeInfoRes> OnGetChargeInfoRes;
    MsgSlot<GameMsg_S2C_UpdateCharge> OnUpdateChargeRes;
    MsgSlot<GameMsg_S2C_GetFirstChargeRewardRes> GetFirstChargeRewardRes;
    MsgSlot<GameMsg_S2C_ActivateSceneFlyRes> OnActivateSceneFlyRes;
    MsgSlot<GameMsg_S2C_Item_SkipGuideRes> GetSkipGuideResHandler;
    MsgSlot<GameMsg_S2C_SkipSystemGuideRes> GetSkipSystemGuideResHandler;
    MsgSlot<GameMsg_S2C_ActivateNoteRes> onActiveNoteResCallBack;
    MsgSlot<GameMsg_S2C_ChangeHeadFrameRes> OnChangeHeadFrameRes;
    MsgSlot<GameMsg_S2C_ChangeMoodRes> OnChangeMoodRes;
    MsgSlot<GameMsg_S2C_ChangeThemeRes> OnChangeThemeRes;
    MsgSlot<GameMsg_S2C_ChangeBackgroundRes> OnChangeBackgroundRes;
    MsgSlot<GameMSG_S2C_GetPopularityRankRes> GetPopularityRankRes;
    MsgSlot<GameMSG_S2C_BeautifyExchangeRes> OnBeautifyExchangeRes;
    MsgSlot<GameMsg_S2C_SetHorseCardIDRes> OnSetHorseCardIDRes;
    MsgSlot<GameMsg_S2C_GetGrowthLineInfoRes> onGetGrowthLineInfoResHandle;
    MsgSlot<GameMsg_S2C_GetGrowthLineRewardRes> onGetGrowthLineRewardResHandle;
    MsgSlot<GameMsg_S2C_ChangePinchFaceRet> OnChangePinchFaceRet;

    PlayerMsgProcesser();
};

class PlayerRequests {
public:
    // The role and its profile
    void SendMsgPlayerReqCreateRole(const GameMsg_C2S_CreateRole& msg, Callback<const GameMsg_S2C_CreateRoleFail&> onFail);
    void RegPushMsgPlayerCreateRoleRequest(Callback<const GameMsg_S2C_RequireCreateRole&> handler);
    void RegPushMsgPlayerCreateRoleSucceed(Callback<const GameMsg_S2C_CreateRoleSuc&> handler);
    void SendMsgChangeRoleName(const GameMsg_C2S_ChangeRoleName& msg, Callback<const GameMsg_S2C_ChangeRoleNameRes&> handler);
    void GetOtherRoleInfo(const GameMsg_C2S_GetPlayerInfo& msg, Callback<const GameMsg_S2C_GetPlayerInfoRes&> handler);
    void RegPushMsgRefreshAttrChange(Callback<const GameMsg_S2C_RefreshAttrChange&> handler);
    void RemoveAllPlayerRegisterMsg();
    void SendMsgChangeSignature(const GameMsg_C2S_ChangeSignature& msg, Callback<const GameMsg_S2C_ChangeSignature&> handler);
    void SendMsgChangeCity(const GameMsg_C2S_ChangeRoleCity& msg, Callback<const GameMsg_S2C_ChangeRoleCityRes&> handler);
    void SendMsgChangeBirthday(const GameMsg_C2S_ChangeBirthday& msg, Callback<const GameMsg_S2C_ChangeBirthdayRes&> handler);
    void SendMsgEnterZone(const GameMsg_C2S_EnterZone& msg);
    void SendMsgSwitchLine(i32 line, Callback<const GameMsg_S2C_SwitchLineRes&> handler);
    void SendMsgChangeHeadFrame(u32 itemId, Callback<const GameMsg_S2C_ChangeHeadFrameRes&> handler);
    void SendMsgChangeMood(u8 moodID, Callback<const GameMsg_S2C_ChangeMoodRes&> handler);
    void SendMsgChangeTheme(u32 themeID, Callback<const GameMsg_S2C_ChangeThemeRes&> handler);
    void SendMsgChangeBackground(u32 backgroundID, Callback<const GameMsg_S2C_ChangeBackgroundRes&> handler);
    void SendMsgGetPopularityRank(Callback<const GameMSG_S2C_GetPopularityRankRes&> handler);
    void SendMsgSetHorseCardID(u32 horseCardID, Callback<const GameMsg_S2C_SetHorseCardIDRes&> handler);
    void SendMsgChangePinchFace(const OrderedMap<u32, u32>& details);
    void RegMsgChangePinchFaceRet(Callback<const GameMsg_S2C_ChangePinchFaceRet&> handler);

    // Beautify items, wishing well, shop, presents, guide, charges and the growth line
    void SendMsgGetGrowthLineInfo(Callback<const GameMsg_S2C_GetGrowthLineInfoRes&> handler);
    void SendMsgGetGrowthLineReward(
        const GameMsg_C2S_GetGrowthLineReward& msg, Callback<const GameMsg_S2C_GetGrowthLineRewardRes&> handler);
    void RemoveAllLockLevelRegisterMsg();
    void RegPushMsgPurchaseShopInfo(Callback<const GameMsg_S2C_PurchaseShopInfo&> handler);
    void SendMsgPurchaseShopItem(const GameMsg_C2S_PurchaseShopItem& msg, Callback<const GameMsg_S2C_PurchaseShopItem&> handler);
    void RegPushMsgSyncBeautifyInfo(Callback<const GameMSG_S2C_SyncBeautifyInfo&> handler);
    void RegPushMsgUnlockBeautify(Callback<const MSG_S2C_NotifyUnlockBeautify&> handler);
    void SendMsgBeautifyBuy(const GameMsg_C2S_BeautifyBuy& msg, Callback<const GameMsg_S2C_BeautifyBuyRes&> handler);
    void SendMsgBeautifySetting(const GameMsg_C2S_BeautifySetting& msg, Callback<const GameMsg_S2C_BeautifySettingRes&> handler);
    void RegPushMsgWishingWellInfo(Callback<const GameMsg_S2C_WishingWellInfo&> handler);
    void SendMsgWishingWellGetInfo(const GameMsg_C2S_WishingWellInfo& msg);
    void SendMsgWishingWellRefreshExchangeItem(const GameMsg_C2S_WishingWellRefreshExchangeItem& msg,
        Callback<const GameMsg_S2C_WishingWellRefreshExchangeItem&> handler);
    void SendMsgWishingWellExchangeItem(
        const GameMsg_C2S_WishingWellExchangeItem& msg, Callback<const GameMsg_S2C_WishingWellExchangeItem&> handler);
    void SendMsgWishingWellCall(const GameMsg_C2S_WishingWellCall& msg, Callback<const GameMsg_S2C_WishingWellCall&> handler);
    void RemoveAllWishingWellRegisterMsg();
    /// While its owner lives, this handler also receives the pushes; afterwards the registered handler does again.
    void SendMsgRequirePresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler);
    void RegPushMsgPresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler);
    void RemoveMsgPushPresentInfo();
    void SendMsgSendPresent(const GameMSG_C2S_SendPresent& msg, Callback<const GameMSG_S2C_SendPresentResult&> handler);
    void RegPushMsgPlayPresentShow(Callback<const GameMSG_S2C_MSG_S2C_PlayPresentShow&> handler);
    void SendMsg_SaveNoviceGuideProgress(u8 systemId, u8 moduleId, u8 stepId);
    void SendMsg_SkipGuide(u8 systemId, u8 moduleId, u8 stepId, Callback<const GameMsg_S2C_Item_SkipGuideRes&> handler);
    void SendMsg_SkipSystemGuide(Callback<const GameMsg_S2C_SkipSystemGuideRes&> handler);
    void SendMsgGetChargeInfo(Callback<const GameMsg_S2C_GetChargeInfoRes&> handler);
    void RegUpdateChargeRes(Callback<const GameMsg_S2C_UpdateCharge&> handler);
    void SendMsgGetFirstChargeReward(Callback<const GameMsg_S2C_GetFirstChargeRewardRes&> handler);
    void SendMsgActivateFly(const GameMsg_C2S_ActivateSceneFly& msg, Callback<const GameMsg_S2C_ActivateSceneFlyRes&> handler);
    void SendMsfActivateNote(const GameMsg_C2S_ActivateNote& msg, Callback<const GameMsg_S2C_ActivateNoteRes&> handler);
    void SendMsgBeautifyExchange(u16 exchangeID, Callback<const GameMSG_S2C_BeautifyExchangeRes&> handler);
};

} // namespace GMClient
