#pragma once
#include "client/items/mall/ShoppingCartData.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Shows what something costs. The kit part is <prices>.
class PriceRow : public Component {
    WIDGETS(SceneObject, m_PriceRoot, 4); // Gems, points, gold and star stones.
    WIDGETS(UILabel, m_LabelPrice, 4);

public:
    /// Shows the amount in the goods' currency, and beside it the gems that stand in for that currency.
    void Show(MallCurrencyType currency, const CurrencyAmounts& amounts);
};

/// Lets the player choose among the durations that some goods offer. The kit part is <durations>.
class DurationChoice : public Component {
    WIDGETS(UIToggle, m_CheckBoxTimeliness, 3);

public:
    Callback<ePriceType> m_onChosen;

    void Show(const ClientGoodsData& goods, ePriceType chosen);

private:
    void Mark();

    int m_chosen = 0;
};

} // namespace Modules::UI
