/*
 * Shows the daily reward for the present VIP level and claims it from the server. ClaimReward
 * first asks ClientVIP whether the reward can be had, and sends the request only then. A good
 * answer updates the VIP record, opens the reward window and closes this one.
 */
#include "client/progress/vip/UI_VIPDailyRewardWnd.h"

#include "client/config/items/ShopTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_VIPDailyRewardWnd, ui_vip_daily_reward, ui_vip)

namespace {

// Without a row for the level the text is empty.
std::string_view DailyReward()
{
    const Row<Item_t_vip> row = VipStanding::Config();
    return !row ? "" : ForOwnSex(row->f_DailyRewardM, row->f_DailyRewardF);
}

} // namespace

void UI_VIPDailyRewardWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    OnClick(*m_buttonReceive, {this, &UI_VIPDailyRewardWnd::ClaimReward});
}

void UI_VIPDailyRewardWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    m_labelVIPLevel->SetText(Format(Localization::Get("VIP{0} 每日奖励"), ClientVIP::Singleton().VIPLevel()));
    m_rewards->Show(DailyReward());
}

void UI_VIPDailyRewardWnd::ClaimReward()
{
    i32 days = 0;
    CanGetVipDailyReward reason{};
    std::string text;
    // A refusal here sends nothing and shows the reason that the check supplies. The count of days
    // is demanded by the call but not used.
    if (!ClientVIP::Singleton().CanGetDailyReward(ClientVIP::Singleton().VIPLevel(), days, reason, text))
        return TellText(text, Tell::Tip);
    const auto take = [this](const GameMsg_S2C_GetVIPDailyRewardResult& reply) {
        // The time comes from the reply and not from the local clock, so the record holds the
        // server's own time of the claim.
        ClientVIP::Singleton().VIPInfo()->m_nRewardTime = reply.m_nLastRewardTime;
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(DailyReward()));
        Close();
    };
    // The request itself is silent, and this fixed text is told whatever the code.
    const Callback<u32> onRefused = [](u32) { TellKey("未知原因，领取失败。", Tell::Tip); };
    AppInterface::Requests<VIPRequests>().SendMsgGetVIPDailyReward(Ask(m_life, take, Tell::Silent, onRefused));
}

} // namespace Modules::UI
