/*
 * Shows what goods cost and lets the player choose a duration. PriceRow decides which currencies
 * are visible, and DurationChoice remembers the choice and sets its boxes to match.
 */
#include "client/items/shops/PriceWidgets.h"

#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

COMPONENT(PriceRow)
COMPONENT(DurationChoice)

void PriceRow::Show(MallCurrencyType currency, const CurrencyAmounts& amounts)
{
    // With 0 in the own currency and 50 gems, only the gems show. If all amounts are 0, the own
    // currency still shows its 0, so the row is never blank.
    const bool isAllInGems = amounts.Of(currency) == 0 && amounts.Of(MallCurrencyType::MallCurrencyType_Gem) != 0;
    for (int i = 0; i < m_PriceRoot.size(); ++i) {
        // Part 0 stands for enum value 1, so the kit's parts must keep the order of the enum.
        const MallCurrencyType shown{i + 1};
        m_PriceRoot[i].SetActive(amounts.Of(shown) != 0 || (shown == currency && !isAllInGems));
        m_LabelPrice[i].SetText(std::to_string(amounts.Of(shown)));
    }
}

void DurationChoice::Show(const ClientGoodsData& goods, ePriceType chosen)
{
    for (int i = 0; i < m_CheckBoxTimeliness.size(); ++i) {
        m_CheckBoxTimeliness[i].Object().SetActive(goods.GetGoodsPrices(ePriceType{i}).has_value());
        m_CheckBoxTimeliness[i].m_onChange.Set(m_life([this, i](UIToggle* box) {
            const bool isChosen = box->Value();
            if (isChosen)
                m_chosen = i;
            // Runs for a box that was switched off too: tapping the chosen box sets it again, so
            // the choice cannot be emptied.
            Mark();
            if (isChosen)
                m_onChosen(ePriceType{i});
        }));
    }
    m_chosen = static_cast<int>(chosen);
    Mark();
}

// A list has many of these, so the boxes belong to no group and are kept in step here.
void DurationChoice::Mark()
{
    for (int i = 0; i < m_CheckBoxTimeliness.size(); ++i)
        m_CheckBoxTimeliness[i].Set(i == m_chosen, false);
}

} // namespace Modules::UI
