#pragma once
#include "client/role/bag/ClientItemData.h"

struct Item_t_marry_ring;
struct Item_t_synthetise;
namespace GMClient {
struct BabyInfo;
}

namespace ClientData {

ENUM(FormulaType, u8, Player, Baby)

struct FormulaNeedData {
    u32 m_NeedID = 0;
    u16 m_NeedCount = 0;
};

/// One formula: materials and a price that make a product.
class ClientFormulaData {
public:
    bool CanSynthesis = false; // The result of the last test of its main category that did not skip it.

    /// The product is null if the item table lacks it.
    explicit ClientFormulaData(Row<Item_t_synthetise> row);
    /// A ring's next star, as a formula without a product. The row may be null.
    explicit ClientFormulaData(Row<Item_t_marry_ring> ring);

    Row<Item_t_synthetise> Config() const { return m_config; }
    u32 FormulaID() const;
    const Shared<ClientItemData>& SynthesisItem() const { return m_sourceItem; }
    const std::vector<FormulaNeedData>& ListNeed() const { return m_ListNeed; }
    MallCurrencyType CurrencyType() const { return m_currencyType; }
    u32 SynthesisPrices() const { return m_prices; }
    FormulaType formulaType() const { return m_formulaType; }
    std::string unlockTip() const; // Tables hold the text itself or its key.
    bool isLocked(const Shared<BabyInfo>& baby = {}) const;
    /// Whether the stacks that are not worn hold the materials for one synthesis. Locks and the price do not count.
    bool HasMaterials() const;

private:
    void ReadNeeds(std::string_view materials);

    Row<Item_t_synthetise> m_config;
    Shared<ClientItemData> m_sourceItem;
    MallCurrencyType m_currencyType;
    u32 m_prices = 0;
    std::vector<FormulaNeedData> m_ListNeed;
    FormulaType m_formulaType = FormulaType::Player;
    bool m_isLocked = false;
};

using FormulaList = std::vector<Shared<ClientFormulaData>>;

} // namespace ClientData
