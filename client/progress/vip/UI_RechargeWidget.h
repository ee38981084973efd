#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_Recharge;

namespace Modules::UI {

/// One pack of gems with its price. A tap buys it.
class UI_RechargeItemWidget : public UI_BaseWidget {
    WIDGET(UISprite, m_spriteIcon);
    WIDGET(UILabel, m_labelGem);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(SceneObject, m_objFirstGift);
    WIDGET(UILabel, m_labelFirstGift);
    WIDGET(SceneObject, m_objExtraGem);
    WIDGET(UILabel, m_labelExtraGem);

public:
    void Awake() override;
    void Reset(const Row<Item_t_Recharge>& row);
    void Reset();
    void Charge();
    const Row<Item_t_Recharge>& Config() const { return m_config; }

private:
    Row<Item_t_Recharge> m_config;
};

/// The page that sells gems. While the gift for the first purchase is still to be had, it leads to that gift.
class UI_RechargeWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_template);
    WIDGET(SceneObject, m_btnFirstGift);
    WIDGET(SceneObject, m_topUpNote); // It stands in the place of the gift.

public:
    void Awake() override;
    void Reset();

private:
    CellList<UI_RechargeItemWidget> m_widgets;
};

} // namespace Modules::UI
