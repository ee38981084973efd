#pragma once
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/views/goods/GoodsItemCtrl.h"

namespace Modules::UI {

/// The bag's panel for selling part of a stack. The server has no request for it, so it raises no wait mask.
class UI_Bag_SellItem : public Component {
    WIDGET(GoodsItemCtrl, m_goods);
    WIDGET(UILabel, m_LabelItemName);
    WIDGET(UILabel, m_LabelSellCount);
    WIDGET(UILabel, m_LabelSellPrice);
    WIDGET(SceneObject, m_BtnMin);
    WIDGET(SceneObject, m_BtnMax);
    WIDGET(SceneObject, m_BtnSubtract);
    WIDGET(SceneObject, m_BtnAdd);
    WIDGET(SceneObject, m_BtnSell);
    WIDGET(SceneObject, m_BtnClose);

public:
    u32 m_UnitPrice = 0;

    void Awake() override;
    void ShowUI(const Shared<ClientItemData>& item);
    void HideUI();

private:
    void ShowPrice();

    Shared<ClientItemData> m_item;
    CountPicker m_count;
};

} // namespace Modules::UI
