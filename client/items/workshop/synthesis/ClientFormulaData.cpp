/*
 * Turns a table row into a formula with its product, price and materials, and answers whether it
 * is locked and whether the bag can supply it. Two kinds of rows feed the same class: a synthesis
 * row gives all of these, while a ring's row gives just a price in gold and materials.
 */
#include "client/items/workshop/synthesis/ClientFormulaData.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace ClientData {

// The row is read at once, so unlike the ring's it must not be null. Any f_FormulaType other than
// 0 makes it a baby's formula.
ClientFormulaData::ClientFormulaData(Row<Item_t_synthetise> row)
    : m_config(row), m_currencyType(row->f_CurrencyType), m_prices(row->f_CurrencyNum),
      m_formulaType(row->f_FormulaType != 0 ? FormulaType::Baby : FormulaType::Player), m_isLocked(row->f_IsLocked == 1)
{
    const RewardItemElem product = TableText::ParseRewardItem(row->f_SynthetiseItem);
    m_sourceItem = ClientItemData::CreateItem(product.m_nItemID, product.m_nCount, product.m_nMatune);
    ReadNeeds(row->f_MaterialItem);
}

ClientFormulaData::ClientFormulaData(Row<Item_t_marry_ring> ring) : m_currencyType(MallCurrencyType::MallCurrencyType_Gold)
{
    if (!ring)
        return;
    m_prices = ring->f_GoldOfEnhance;
    ReadNeeds(ring->f_MaterialOfEnhance);
}

void ClientFormulaData::ReadNeeds(std::string_view materials)
{
    // The number is narrowed to a u16, so the tables must keep it at 65,535 or below.
    for (const RewardItemElem& need : TableText::ParseRewardItems(materials))
        m_ListNeed.push_back({need.m_nItemID, static_cast<u16>(need.m_nCount)});
}

std::string ClientFormulaData::unlockTip() const
{
    // m_isLocked can be true only for a formula made from a synthesis row, so m_config is there
    // whenever it is read.
    return m_isLocked ? Localization::Get(m_config->f_UnlockDesc) : std::string();
}
u32 ClientFormulaData::FormulaID() const { return m_config ? m_config->f_Formula : 0; }

bool ClientFormulaData::isLocked(const Shared<BabyInfo>& baby) const
{
    // A baby that has the formula in its unlocked list lifts the lock for itself; without a baby
    // the table decides alone.
    return m_isLocked && !(baby && std::ranges::count(baby->unlockClothList(), FormulaID()) != 0);
}

bool ClientFormulaData::HasMaterials() const
{
    // A formula without materials passes, as all_of is true for an empty list.
    return std::ranges::all_of(m_ListNeed, [](const FormulaNeedData& need) {
        return ClientItem::Singleton().GetUnEquipedItemAllCount(need.m_NeedID) >= need.m_NeedCount;
    });
}

} // namespace ClientData
