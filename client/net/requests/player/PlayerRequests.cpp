#include "client/net/requests/player/PlayerRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"

namespace GMClient {

PlayerMsgProcesser::PlayerMsgProcesser()
    : FamilyProcesser("PlayerMsgProcesser", 5,
          {&pushCreateRoleRequest, &createRoleSucceedCallback, &createRoleFailCallback, &onPushMsgRefreshNickNameHandle,
              &onSyncBeautifyInfoHandle, &onUnlockBeautifyHandle, &onGetRoleInfoCallback, &onPushMsgPurchaseShopInfo,
              &onPurchaseShopItem, &onPushMsgRefreshAttrChange, &changeSignatureResCallback, &changeCityCallback,
              &changeBirthdayCallback, &beautifyBuyCallback, &beautifySettingCallback, &onPushMsgWishingWellInfo,
              &onWishingWellRefreshExchangeResCallback, &onWishingWellExchangeItemResCallback, &onWishingWellCallResCallback,
              &onPushPresentInfoCallback, &onSendPresentMsgRet, &OnPlayPresentShow, &OnSwitchLineRet, &OnGetChargeInfoRes,
              &OnUpdateChargeRes, &GetFirstChargeRewardRes, &OnActivateSceneFlyRes, &GetSkipGuideResHandler,
              &GetSkipSystemGuideResHandler, &onActiveNoteResCallBack, &OnChangeHeadFrameRes, &OnChangeMoodRes, &OnChangeThemeRes,
              &OnChangeBackgroundRes, &GetPopularityRankRes, &OnBeautifyExchangeRes, &OnSetHorseCardIDRes,
              &onGetGrowthLineInfoResHandle, &onGetGrowthLineRewardResHandle, &OnChangePinchFaceRet})
{}

void PlayerRequests::SendMsgPlayerReqCreateRole(
    const GameMsg_C2S_CreateRole& msg, Callback<const GameMsg_S2C_CreateRoleFail&> onFail)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::createRoleFailCallback, std::move(onFail));
}

void PlayerRequests::RegPushMsgPlayerCreateRoleRequest(Callback<const GameMsg_S2C_RequireCreateRole&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::pushCreateRoleRequest, std::move(handler));
}

void PlayerRequests::RegPushMsgPlayerCreateRoleSucceed(Callback<const GameMsg_S2C_CreateRoleSuc&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::createRoleSucceedCallback, std::move(handler));
}

void PlayerRequests::SendMsgChangeRoleName(
    const GameMsg_C2S_ChangeRoleName& msg, Callback<const GameMsg_S2C_ChangeRoleNameRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onPushMsgRefreshNickNameHandle, std::move(handler));
}

void PlayerRequests::GetOtherRoleInfo(const GameMsg_C2S_GetPlayerInfo& msg, Callback<const GameMsg_S2C_GetPlayerInfoRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onGetRoleInfoCallback, std::move(handler));
}

void PlayerRequests::RegPushMsgRefreshAttrChange(Callback<const GameMsg_S2C_RefreshAttrChange&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onPushMsgRefreshAttrChange, std::move(handler));
}

void PlayerRequests::RemoveAllPlayerRegisterMsg()
{
    CGameClient::Forget(&PlayerMsgProcesser::pushCreateRoleRequest, &PlayerMsgProcesser::createRoleSucceedCallback,
        &PlayerMsgProcesser::onPushMsgRefreshNickNameHandle, &PlayerMsgProcesser::onPushMsgPurchaseShopInfo,
        &PlayerMsgProcesser::onPushMsgRefreshAttrChange);
}

void PlayerRequests::SendMsgChangeSignature(
    const GameMsg_C2S_ChangeSignature& msg, Callback<const GameMsg_S2C_ChangeSignature&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::changeSignatureResCallback, std::move(handler));
}

void PlayerRequests::SendMsgChangeCity(
    const GameMsg_C2S_ChangeRoleCity& msg, Callback<const GameMsg_S2C_ChangeRoleCityRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::changeCityCallback, std::move(handler));
}

void PlayerRequests::SendMsgChangeBirthday(
    const GameMsg_C2S_ChangeBirthday& msg, Callback<const GameMsg_S2C_ChangeBirthdayRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::changeBirthdayCallback, std::move(handler));
}

void PlayerRequests::SendMsgEnterZone(const GameMsg_C2S_EnterZone& msg) { CGameClient::Request(msg); }

void PlayerRequests::SendMsgSwitchLine(i32 line, Callback<const GameMsg_S2C_SwitchLineRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SwitchLine(line), &PlayerMsgProcesser::OnSwitchLineRet, std::move(handler));
}

void PlayerRequests::SendMsgChangeHeadFrame(u32 itemId, Callback<const GameMsg_S2C_ChangeHeadFrameRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ChangeHeadFrame(itemId), &PlayerMsgProcesser::OnChangeHeadFrameRes, std::move(handler));
}

void PlayerRequests::SendMsgChangeMood(u8 moodID, Callback<const GameMsg_S2C_ChangeMoodRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ChangeMood(moodID), &PlayerMsgProcesser::OnChangeMoodRes, std::move(handler));
}

void PlayerRequests::SendMsgChangeTheme(u32 themeID, Callback<const GameMsg_S2C_ChangeThemeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ChangeTheme(themeID), &PlayerMsgProcesser::OnChangeThemeRes, std::move(handler));
}

void PlayerRequests::SendMsgChangeBackground(u32 backgroundID, Callback<const GameMsg_S2C_ChangeBackgroundRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ChangeBackground(backgroundID), &PlayerMsgProcesser::OnChangeBackgroundRes, std::move(handler));
}

void PlayerRequests::SendMsgGetPopularityRank(Callback<const GameMSG_S2C_GetPopularityRankRes&> handler)
{
    CGameClient::Request(GameMSG_C2S_GetPopularityRank(), &PlayerMsgProcesser::GetPopularityRankRes, std::move(handler));
}

void PlayerRequests::SendMsgSetHorseCardID(u32 horseCardID, Callback<const GameMsg_S2C_SetHorseCardIDRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SetHorseCardID(horseCardID), &PlayerMsgProcesser::OnSetHorseCardIDRes, std::move(handler));
}

void PlayerRequests::SendMsgChangePinchFace(const OrderedMap<u32, u32>& details)
{
    CGameClient::Request(GameMsg_C2S_ChangePinchFace(details));
}

void PlayerRequests::RegMsgChangePinchFaceRet(Callback<const GameMsg_S2C_ChangePinchFaceRet&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::OnChangePinchFaceRet, std::move(handler));
}

void PlayerRequests::SendMsgGetGrowthLineInfo(Callback<const GameMsg_S2C_GetGrowthLineInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetGrowthLineInfo(), &PlayerMsgProcesser::onGetGrowthLineInfoResHandle, std::move(handler));
}

void PlayerRequests::SendMsgGetGrowthLineReward(
    const GameMsg_C2S_GetGrowthLineReward& msg, Callback<const GameMsg_S2C_GetGrowthLineRewardRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onGetGrowthLineRewardResHandle, std::move(handler));
}

void PlayerRequests::RemoveAllLockLevelRegisterMsg()
{
    CGameClient::Forget(&PlayerMsgProcesser::onGetGrowthLineInfoResHandle, &PlayerMsgProcesser::onGetGrowthLineRewardResHandle);
}

void PlayerRequests::RegPushMsgPurchaseShopInfo(Callback<const GameMsg_S2C_PurchaseShopInfo&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onPushMsgPurchaseShopInfo, std::move(handler));
}

void PlayerRequests::SendMsgPurchaseShopItem(
    const GameMsg_C2S_PurchaseShopItem& msg, Callback<const GameMsg_S2C_PurchaseShopItem&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onPurchaseShopItem, std::move(handler));
}

void PlayerRequests::RegPushMsgSyncBeautifyInfo(Callback<const GameMSG_S2C_SyncBeautifyInfo&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onSyncBeautifyInfoHandle, std::move(handler));
}

void PlayerRequests::RegPushMsgUnlockBeautify(Callback<const MSG_S2C_NotifyUnlockBeautify&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onUnlockBeautifyHandle, std::move(handler));
}

void PlayerRequests::SendMsgBeautifyBuy(const GameMsg_C2S_BeautifyBuy& msg, Callback<const GameMsg_S2C_BeautifyBuyRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::beautifyBuyCallback, std::move(handler));
}

void PlayerRequests::SendMsgBeautifySetting(
    const GameMsg_C2S_BeautifySetting& msg, Callback<const GameMsg_S2C_BeautifySettingRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::beautifySettingCallback, std::move(handler));
}

void PlayerRequests::RegPushMsgWishingWellInfo(Callback<const GameMsg_S2C_WishingWellInfo&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onPushMsgWishingWellInfo, std::move(handler));
}

void PlayerRequests::SendMsgWishingWellGetInfo(const GameMsg_C2S_WishingWellInfo& msg) { CGameClient::Request(msg); }

void PlayerRequests::SendMsgWishingWellRefreshExchangeItem(
    const GameMsg_C2S_WishingWellRefreshExchangeItem& msg, Callback<const GameMsg_S2C_WishingWellRefreshExchangeItem&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onWishingWellRefreshExchangeResCallback, std::move(handler));
}

void PlayerRequests::SendMsgWishingWellExchangeItem(
    const GameMsg_C2S_WishingWellExchangeItem& msg, Callback<const GameMsg_S2C_WishingWellExchangeItem&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onWishingWellExchangeItemResCallback, std::move(handler));
}

void PlayerRequests::SendMsgWishingWellCall(
    const GameMsg_C2S_WishingWellCall& msg, Callback<const GameMsg_S2C_WishingWellCall&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onWishingWellCallResCallback, std::move(handler));
}

void PlayerRequests::RemoveAllWishingWellRegisterMsg() { CGameClient::Forget(&PlayerMsgProcesser::onPushMsgWishingWellInfo); }

void PlayerRequests::SendMsgRequirePresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler)
{
    CGameClient::Singleton().Processer<PlayerMsgProcesser>().onPushPresentInfoCallback.Lend(std::move(handler));
    CGameClient::Request(GameMSG_C2S_RequirePresentInfo());
}

void PlayerRequests::RegPushMsgPresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::onPushPresentInfoCallback, std::move(handler));
}

void PlayerRequests::RemoveMsgPushPresentInfo() { CGameClient::Forget(&PlayerMsgProcesser::onPushPresentInfoCallback); }

void PlayerRequests::SendMsgSendPresent(
    const GameMSG_C2S_SendPresent& msg, Callback<const GameMSG_S2C_SendPresentResult&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onSendPresentMsgRet, std::move(handler));
}

void PlayerRequests::RegPushMsgPlayPresentShow(Callback<const GameMSG_S2C_MSG_S2C_PlayPresentShow&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::OnPlayPresentShow, std::move(handler));
}

void PlayerRequests::SendMsg_SaveNoviceGuideProgress(u8 systemId, u8 moduleId, u8 stepId)
{
    CGameClient::Request(GameMsg_C2S_NewPlayerGuide(systemId, moduleId, stepId));
}

void PlayerRequests::SendMsg_SkipGuide(
    u8 systemId, u8 moduleId, u8 stepId, Callback<const GameMsg_S2C_Item_SkipGuideRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_SkipGuide(systemId, moduleId, stepId), &PlayerMsgProcesser::GetSkipGuideResHandler, std::move(handler));
    Log::Info("Send:\t{0}\t{1}\t{2}", systemId, moduleId, stepId);
}

void PlayerRequests::SendMsg_SkipSystemGuide(Callback<const GameMsg_S2C_SkipSystemGuideRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SkipSystemGuide(), &PlayerMsgProcesser::GetSkipSystemGuideResHandler, std::move(handler));
}

void PlayerRequests::SendMsgGetChargeInfo(Callback<const GameMsg_S2C_GetChargeInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetChargeInfo(), &PlayerMsgProcesser::OnGetChargeInfoRes, std::move(handler));
}

void PlayerRequests::RegUpdateChargeRes(Callback<const GameMsg_S2C_UpdateCharge&> handler)
{
    CGameClient::Listen(&PlayerMsgProcesser::OnUpdateChargeRes, std::move(handler));
}

void PlayerRequests::SendMsgGetFirstChargeReward(Callback<const GameMsg_S2C_GetFirstChargeRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetFirstChargeReward(), &PlayerMsgProcesser::GetFirstChargeRewardRes, std::move(handler));
}

void PlayerRequests::SendMsgActivateFly(
    const GameMsg_C2S_ActivateSceneFly& msg, Callback<const GameMsg_S2C_ActivateSceneFlyRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::OnActivateSceneFlyRes, std::move(handler));
}

void PlayerRequests::SendMsfActivateNote(
    const GameMsg_C2S_ActivateNote& msg, Callback<const GameMsg_S2C_ActivateNoteRes&> handler)
{
    CGameClient::Request(msg, &PlayerMsgProcesser::onActiveNoteResCallBack, std::move(handler));
}

void PlayerRequests::SendMsgBeautifyExchange(u16 exchangeID, Callback<const GameMSG_S2C_BeautifyExchangeRes&> handler)
{
    CGameClient::Request(
        GameMSG_C2S_BeautifyExchange(exchangeID), &PlayerMsgProcesser::OnBeautifyExchangeRes, std::move(handler));
}

} // namespace GMClient
