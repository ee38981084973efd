/*
 * Fills the renewal window with the picture, name and price of one item, and passes the price to
 * Purse when the pay button is clicked. The opener hands over the item as a Shared<ClientItemData>
 * in the window data, as UI_BagWnd::OnClickRenew does. The buttons are bound on awake, and the
 * texts are filled on show.
 */
#include "client/config/items/ItemTables.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Offers to extend an expired item. No item can be renewed and the server has no request for it, so paying sends nothing.
class UI_ItemRenewWnd : public QVNormalWnd {
    WIDGET(GoodsItemCtrl, m_goods);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelPrice);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnPay);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickPay();

    u32 m_CurPrice = 0;
};

WINDOW(UI_ItemRenewWnd, ui_item_renew, ui_bag)

void UI_ItemRenewWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_ItemRenewWnd::Close});
    OnClick(*m_BtnPay, {this, &UI_ItemRenewWnd::OnClickPay});
}

void UI_ItemRenewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_LabelPrice->SetText(std::to_string(m_CurPrice));
    // The data may hold another type, a null pointer or an invalid item. In these cases the
    // picture and name are left as they are.
    if (const auto* item = wndData.Get<Shared<ClientItemData>>(); item && *item && (*item)->IsValid()) {
        m_goods->Show(*item);
        m_LabelName->SetText((*item)->ConfigData()->f_Name());
    }
}

void UI_ItemRenewWnd::OnClickPay() { Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, m_CurPrice); }

} // namespace Modules::UI
