#pragma once
#include "client/progress/vip/UI_RechargeWidget.h"
#include "client/progress/vip/UI_VIPMonthCardWnd.h"
#include "client/progress/vip/UI_VIPSpecialPackWnd.h"
#include "client/progress/vip/UI_VipPrivilegeWidget.h"
#include "client/progress/wishing/UI_ExchangeVipWnd.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The VIP window. A head shows the level and the way to the next one; its tabs sell gems, month cards and packs.
class UI_VIPWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UI_TagManager, m_tagManager);
    WIDGET(SceneObject, m_currencyPt);
    WIDGET(SceneObject, m_currencyStar); // It takes the place of the other purse at the exchange.
    WIDGET(SceneObject, m_vipTitle);
    WIDGET(SceneObject, m_packsTitle); // It takes the place of the level above the packs.
    WIDGET(UISprite, m_vipBigTen);
    WIDGET(UISprite, m_vipBigOne);
    WIDGET(SceneObject, m_nextLevel);
    WIDGET(UISprite, m_vipLittleTen);
    WIDGET(UISprite, m_vipLittleOne);
    WIDGET(UISlider, m_vipBar);
    WIDGET(UILabel, m_labelNextGem);
    WIDGET(UILabel, m_VipExp);
    WIDGET(UI_RechargeWidget, m_rechargeWidget);
    WIDGET(UI_VipPrivilegeWidget, m_vipPrivilegeWidget);
    WIDGET(UI_VIPMonthCardWnd, m_monthCardWnd);
    WIDGET(UI_VIPSpecialPackWnd, m_specialPackWnd);
    WIDGET(UI_ExchangeVipWnd, m_exchangeVipWnd);

public:
    /// The values are the indexes of the tabs.
    CLASS_ENUM(Widget, i32, Recharge, VipPrivilege, MonthCard, SpecialPack, ExchangeShop)

    static void Create(Widget defaultWidget);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    UI_RechargeWidget& RechargeWidget() const { return *m_rechargeWidget; }
    UI_VIPMonthCardWnd& MonthCardWnd() const { return *m_monthCardWnd; }

    void SwitchWidget(Widget target);
    void UpdateVIPInfo();

private:
    void Hide();

    Widget m_currentWidget = Widget::VipPrivilege;
};

} // namespace Modules::UI
