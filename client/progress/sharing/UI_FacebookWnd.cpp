/*
 * Runs the window that offers a reward for sharing a picture. Its appearance follows the flag in
 * ClientFacebook: it is read once on opening, and each later broadcast draws the window again. A
 * click on the share button requests the reward, sets the flag and then starts the platform's
 * share, in that order.
 */
#include "client/progress/sharing/UI_FacebookWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/GameConfig.h"
#include "client/config/app/PackageConfig.h"
#include "client/config/app/StartupTables.h"
#include "client/config/social/ChatTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/platform/VoskSDKManager.h"
#include "client/progress/sharing/ClientFacebook.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/window/Application.h"

namespace Modules::UI {

WINDOW(UI_FacebookWnd, ui_facebook)

void UI_FacebookWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    m_BtnCloseShare->OnClick({this, &UI_FacebookWnd::Close});
    m_BtnShare->OnClick({this, &UI_FacebookWnd::ShareClick});
    m_BtnLike->OnClick([] { Application::OpenUrl(std::string(PackageConfig::Config().f_facebookPage)); });
    m_CurrencyItems.Make(*m_currencyGrid, *m_currencyPattern);
}

void UI_FacebookWnd::RegisterMessage()
{
    Messenger::AddListener(ClientFacebook::OnFacebookSharedTodayHandle, {m_shown, this, &UI_FacebookWnd::ShowRewards});
}

void UI_FacebookWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_imageAssetNormalItem.Show(*m_Texture, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "facebookshare"));
    // The event comes only when the flag is set, so the current value has to be drawn here once.
    ShowRewards(ClientFacebook::Singleton().GetIsSharedToday());
}

void UI_FacebookWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_imageAssetNormalItem.Clear();
}

// Switches between the shared and the unshared view and turns the share button off once the player
// has shared. The reward cells are filled only in the unshared state, and only if the table has a
// row with index 1.
void UI_FacebookWnd::ShowRewards(bool isShared)
{
    m_GoShared->SetActive(isShared);
    m_GoNotShared->SetActive(!isShared);
    m_BtnShare->SetOn(!isShared);
    if (const auto row = Config_t_facebook::Singleton().FirstRow(&Item_t_facebook::f_Index, 1); row && !isShared) {
        const std::vector<TableText::RewardItem> rewards = TableText::ParseRewards(row->f_RewardID);
        m_CurrencyItems.Show(rewards.size(), [&](UI_CurrencyItem& cell, int i) { cell.Show(rewards[i]); });
    }
}

void UI_FacebookWnd::ShareClick()
{
    ActivityRequests server = AppInterface::Requests<ActivityRequests>();
    // The player may close the window before the reply comes, so the handler belongs to the session.
    server.GetFacebookShareRewardRes(
        Checked(ClientPlayer::Singleton().GetLife(), [] { TellKey("分享成功，分享奖励已发放！", Tell::Tip); }));
    // The reply handler is registered above before the request goes out, so it is in place when
    // the answer comes.
    server.SendMsg_Activity_GetFacebookShareReward({});
    // The broadcast from this call reaches ShowRewards in the open window, which turns the share
    // button off without waiting for a message from the server.
    ClientFacebook::Singleton().SetIsSharedToday(true);
    VoskSDKManager::Singleton().share(GameConfig::ShareType::SHARE_IMAGE, PackageConfig::Config().f_facebookShareImage, {});
}

} // namespace Modules::UI
