/*
 * Shows the ways to take part in the star avenue and starts the purchase of a paid one. The window
 * fills its passes when it is shown and again when the avenue's info arrives, so prices and
 * buttons follow ClientActivity's Light. That value is the recharge id of the pass already bought,
 * or 0 for none. A press checks it afresh, then asks for confirmation before it charges.
 */
#include "client/progress/staravenue/UI_StarLightVipWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(StarPass)
WINDOW(UI_StarLightVipWnd, ui_star_light_vip, ui_star_light)

void StarPass::Show(const Row<Item_t_activity_starlight_recharge>& pass)
{
    m_pass = pass;
    m_passTitle->SetText(pass->f_Title());
    m_passText->SetText(pass->f_Content());
    // Without a button there is nothing to buy, so the price label says that no activation is
    // needed and the rest is skipped.
    if (!m_passButton)
        return m_passPrice->SetKey("无需激活");
    const u32 bought = ClientActivity::Singleton().Light();
    const auto product = Config_t_Recharge::Singleton().FirstRow(&Item_t_Recharge::f_ID, pass->f_RechargeID);
    // The bought pass says so, another shows its price, and a pass whose recharge has no product
    // row shows an empty text.
    m_passPrice->SetText(bought == pass->f_RechargeID ? Localization::Get("已经激活")
                         : product                    ? Format(Localization::Get("{0}激活"), product->f_ShowPrice)
                                                      : std::string());
    m_passButton->SetSprite(bought == 0 ? "activation_button" : "gray_button");
    OnClick(m_passButton->Object(), {this, &StarPass::OnClickBuy});
}

void StarPass::OnClickBuy()
{
    const u32 bought = ClientActivity::Singleton().Light();
    // The narrower case is listed first, because both hold for the bought pass. With 5 bought,
    // pass 5 meets both conditions and pass 6 only the second.
    if (Refused({{bought == m_pass->f_RechargeID, "您已经充值过了"}, {bought != 0, "活动内所有档位只能充值一个"}}))
        return;
    // The handler keeps its own copy of the id, so the charge is for the pass that was asked about
    // even if m_pass changes meanwhile.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("活动内两种方案只能选择一种购买哦"),
        m_life([id = m_pass->f_RechargeID] { ClientActivity::Charge(id); }));
}

/* static */ void UI_StarLightVipWnd::Create() { UIManager::Open(UIFlag::ui_star_light_vip); }

void UI_StarLightVipWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_StarLightVipWnd::Close});
}

void UI_StarLightVipWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Activity_GetStarAvenueInfo, {m_shown, this, &UI_StarLightVipWnd::Fill});
}

void UI_StarLightVipWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_BGElem.Show(*m_TxBG, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_StarLightVIP", false));
    Fill();
}

void UI_StarLightVipWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_BGElem.Clear();
}

void UI_StarLightVipWnd::Fill()
{
    if (const Row<Item_t_activity> activity = Config_t_activity::Singleton().GetConfig(ClientActivity::kStarAvenue))
        m_LabelTime->SetText(Format(Localization::Get("StarAvenue_About"), activity->f_Detail(), activity->f_StartTime()));
    for (int i = 0; i < std::size(m_passes); ++i) {
        const auto& passes = Config_t_activity_starlight_recharge::Singleton();
        // Row ids start at 1, so m_passes[0] shows row 1 and m_passes[2] row 3. A missing row
        // leaves its pass as it was.
        if (const auto pass = passes.FirstRow(&Item_t_activity_starlight_recharge::f_ID, i + 1))
            m_passes[i].Show(pass);
    }
}

} // namespace Modules::UI
