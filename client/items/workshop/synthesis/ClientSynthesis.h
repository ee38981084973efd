#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/items/workshop/synthesis/ClientFormulaData.h"
#include "client/role/bag/TabContent.h"

namespace ClientData {

/// The formulas, filed by the bag's categories, and the request to synthesise. They are read from the table on first use.
/// A sub-category is a value of the main category's own enumeration, such as ItemBagFilter_Clothing.
class ClientSynthesis : public CSingleton<ClientSynthesis>, public IClentDataProcesser {
public:
    static constexpr Event<bool> Str_OnSynthetiseRes{"OnSynthetiseRes"};
    static constexpr u32 kMostAtOnce = 65'535; // The request carries the amount in 16 bits.

    Sex_Type sex{}; // The tests count only products that fit it.

    void ClearData() override;

    Shared<ClientFormulaData> GetFormula(u32 id); // Null if there is none.
    FormulaList GetFilteredItems(ItemBagFilter_Main main, u8 sub, Sex_Type sexType, FormulaType type, TabSet tabs);
    /// Returns the formulas of both types whose products fit the sex.
    FormulaList GetAllItem(Sex_Type sexType);

    bool HasItemToSynthetise(FormulaType type);
    bool HasItemToSynthetiseByPlayer();
    bool HasItemToSynthetiseByBaby() { return HasItemToSynthetise(FormulaType::Baby); }
    /// Counts the materials for a main category's formulas and writes their CanSynthesis.
    bool HasItemToSynthetise(ItemBagFilter_Main main, FormulaType type, const Shared<BabyInfo>& baby = {});
    /// Only reads the CanSynthesis that the test of the main category has written.
    bool HasItemInSubCategory(ItemBagFilter_Main main, u8 sub, FormulaType type, TabSet tabs);

    void SendMsgSynthetiseItem(u32 formulaID, u32 count);

private:
    using Category = std::pair<ItemBagFilter_Main, FormulaType>;

    const OrderedMap<u32, Shared<ClientFormulaData>>& AllFormulas();
    const FormulaList& ListOf(ItemBagFilter_Main main, FormulaType type);

    bool m_isRead = false;
    OrderedMap<u32, Shared<ClientFormulaData>> m_DicAllFormula;
    std::map<Category, FormulaList> m_lists;
    std::optional<Category> m_lastTested;
};

} // namespace ClientData
