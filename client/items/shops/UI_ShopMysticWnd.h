/*
 * Declares the window that sells packages for a limited time and the tab that stands for one of
 * them. The window keeps its offers in the order of the tabs, so one index serves both, while the
 * selection is remembered by id.
 */
#pragma once
#include "client/items/shops/ClientMysticShop.h"
#include "client/role/clock/Deadline.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// The tab of one package.
class UI_Cell_ShopMysticTag : public Component {
    WIDGET(SceneObject, objSelected);
    WIDGET(SceneObject, objUnselected);
    // Handed to the list together with tagRoot; the tabs are made from it.
    WIDGET(UILabel, lblName1);
    WIDGET(UILabel, lblName2);

public:
    void Init(std::string_view name);
    void UpdateState(bool isSelected);
};

class UI_ShopMysticWnd : public UI_PopupWnd {
    WIDGET(SceneObject, tagRoot);
    WIDGET(SceneObject, m_tagPattern);
    WIDGET(SceneObject, contentObj);
    WIDGET(UILabel, lbl_ShopName);
    WIDGET(UILabel, lbl_OriginalPrice);
    WIDGET(UILabel, lbl_CurrentPrice);
    WIDGET(UILabel, lbl_LeftTime);
    WIDGET(SceneObject, btn_Buy);
    WIDGET(SceneObject, btn_CantBuy);
    WIDGET(RewardList, itemCenterGrid);

public:
    static void CreateUI();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnList();
    void Choose(int index);
    void SetOnSale(bool isOnSale);
    void OnClickBuy();
    void OnBought(u32 code, u8 id);

    std::vector<ClientMysticShop::Offer> m_offers; // Only those that the table knows.
    // 0 until Choose has run. It outlives a new list, so the same package can be found again.
    u8 m_selectedShopID = 0;
    CellList<UI_Cell_ShopMysticTag> m_tagList;
    Deadline m_deadline;
};

} // namespace Modules::UI
