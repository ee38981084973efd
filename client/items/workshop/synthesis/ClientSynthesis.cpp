/*
 * Reads the synthesis table once, on first use, and sorts its formulas into lists by main category
 * and formula type. The windows take filtered copies of these lists, and the red dots ask whether
 * anything can be made. The dots rest on state that outlives a call: the sex to test for, the
 * category tested last, and the CanSynthesis flag in each formula. HasItemToSynthetise for a main
 * category writes the flags that HasItemInSubCategory reads, so it has to run first.
 */
#include "client/items/workshop/synthesis/ClientSynthesis.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientSynthesis)
RED_DOT_CONDITION(Bag, ClientSynthesis, HasItemToSynthetiseByPlayer)

namespace {

using MainCategory = ItemBagFilter_Main;

/// The sub-tab All shows the whole list of its main tab.
bool PassesSubFilter(const ClientItemData& product, MainCategory main, u8 sub, TabSet tabs)
{
    constexpr u8 kAll = 1;
    return sub == kAll || IsInTab(product, ContentOfTab(main, sub, tabs));
}

/// Returns Min for a product that belongs to no category.
MainCategory CategoryOfProduct(const ClientItemData& product, FormulaType type)
{
    // The order of the tests decides where a product that fits several goes: the first match wins.
    if (!product.IsEquip())
        return MainCategory::Item;
    if (product.IsClothByBag())
        return MainCategory::Clothing;
    // For babies, anything worn that is neither clothing nor special counts as jewelry, so Min is
    // never returned for them.
    if (type == FormulaType::Baby)
        return product.IsSpecialByBag() ? MainCategory::Special : MainCategory::Jewelry;
    if (product.IsEquipByBag())
        return MainCategory::Equip;
    if (product.IsJewelryByBag())
        return MainCategory::Jewelry;
    if (product.IsTattooByBag())
        return MainCategory::Tattoo;
    return product.IsCosmeticsByBag() ? MainCategory::Cosmetics : MainCategory::Min;
}

bool IsTestedCategory(MainCategory main, FormulaType type)
{
    using enum ItemBagFilter_Main;
    // The player's test is a range, so it depends on the order of the enumerators from Clothing to
    // Item.
    return type == FormulaType::Player ? main >= Clothing && main <= Item
                                       : main == Clothing || main == Jewelry || main == Item || main == Special;
}

} // namespace

void ClientSynthesis::ClearData()
{
    // Clearing the flag makes the next call of AllFormulas read the table again.
    m_isRead = false;
    m_DicAllFormula.Clear();
    m_lists.clear();
}

const OrderedMap<u32, Shared<ClientFormulaData>>& ClientSynthesis::AllFormulas()
{
    // The flag is raised on the first call, so later calls return the map as it stands.
    if (std::exchange(m_isRead, true))
        return m_DicAllFormula;
    for (const Item_t_synthetise& row : Config_t_synthetise::Singleton().Array) {
        const Shared<ClientFormulaData> formula = std::make_shared<ClientFormulaData>(Row<Item_t_synthetise>(&row));
        // Left out here so that the rest of this class can use SynthesisItem() without a null
        // test.
        if (!formula->SynthesisItem()) {
            Log::Error("the item table lacks the product of formula {0}, so it is left out", row.f_Formula);
            continue;
        }
        m_DicAllFormula.Set(row.f_Formula, formula);
        m_lists[{CategoryOfProduct(*formula->SynthesisItem(), formula->formulaType()), formula->formulaType()}].push_back(
            formula);
    }
    return m_DicAllFormula;
}

const FormulaList& ClientSynthesis::ListOf(ItemBagFilter_Main main, FormulaType type)
{
    // Called for its effect: it fills m_lists if that has not happened yet.
    AllFormulas();
    // The player's Special tab shares the Equip list. A pair without formulas gets an empty list,
    // and the reference must not be kept beyond ClearData.
    return m_lists[{main == MainCategory::Special && type == FormulaType::Player ? MainCategory::Equip : main, type}];
}

Shared<ClientFormulaData> ClientSynthesis::GetFormula(u32 id)
{
    const Shared<ClientFormulaData>* formula = AllFormulas().Find(id);
    return formula ? *formula : nullptr;
}

FormulaList ClientSynthesis::GetFilteredItems(ItemBagFilter_Main main, u8 sub, Sex_Type sexType, FormulaType type, TabSet tabs)
{
    const bool goesBySex = main == MainCategory::Clothing || main == MainCategory::Equip;
    // A copy, since the filter below erases from it and the stored list has to stay whole.
    FormulaList formulas = ListOf(main, type);
    std::erase_if(formulas, [&](const Shared<ClientFormulaData>& formula) {
        const ClientItemData& product = *formula->SynthesisItem();
        // Sex matters for Clothing and Equip only; in other categories the products for both sexes
        // are listed.
        return !PassesSubFilter(product, main, sub, tabs) || (goesBySex && !product.ComparedToSex(sexType));
    });
    return formulas;
}

FormulaList ClientSynthesis::GetAllItem(Sex_Type sexType)
{
    FormulaList formulas;
    for (const auto& [id, formula] : AllFormulas())
        if (formula->SynthesisItem()->ComparedToSex(sexType))
            formulas.push_back(formula);
    return formulas;
}

bool ClientSynthesis::HasItemToSynthetise(FormulaType type)
{
    return std::ranges::any_of(GetAllItem(sex),
        [type](const Shared<ClientFormulaData>& formula) { return formula->formulaType() == type && formula->HasMaterials(); });
}

bool ClientSynthesis::HasItemToSynthetiseByPlayer()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    if (!role)
        return false;
    // GetAllItem is asked with this member, which may still hold the sex set for a baby.
    sex = role->RoleSex();
    return HasItemToSynthetise(FormulaType::Player);
}

bool ClientSynthesis::HasItemToSynthetise(ItemBagFilter_Main main, FormulaType type, const Shared<BabyInfo>& baby)
{
    // For a baby the caller sets the sex beforehand. For the player the role record has to exist,
    // as it is read without a test.
    if (type == FormulaType::Player)
        sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    // After Jewelry, for example, a question about Tattoo for a baby tests Jewelry again.
    if (IsTestedCategory(main, type)) // Any other category tests the same list again.
        m_lastTested = {main, type};
    if (!m_lastTested)
        return false;
    // The loop does not stop at the first hit: each formula that is not skipped needs a fresh
    // CanSynthesis, or the sub-tabs would go by old flags. Locks are looked at only for babies.
    bool hasAny = false;
    for (const Shared<ClientFormulaData>& formula : ListOf(m_lastTested->first, m_lastTested->second))
        if (formula->SynthesisItem()->ComparedToSex(sex) && !(type == FormulaType::Baby && formula->isLocked(baby)))
            hasAny |= formula->CanSynthesis = formula->HasMaterials();
    return hasAny;
}

bool ClientSynthesis::HasItemInSubCategory(ItemBagFilter_Main main, u8 sub, FormulaType type, TabSet tabs)
{
    // No materials are counted here; the answer is as recent as the last test of the main
    // category.
    return std::ranges::any_of(ListOf(main, type), [&](const Shared<ClientFormulaData>& formula) {
        return formula->CanSynthesis && PassesSubFilter(*formula->SynthesisItem(), main, sub, tabs);
    });
}

void ClientSynthesis::SendMsgSynthetiseItem(u32 formulaID, u32 count)
{
    GameMsg_C2S_Item_Synthesize msg;
    msg.m_nFormulaID = formulaID;
    // The cap comes before the cast, so a huge count becomes kMostAtOnce and is not cut down to
    // its low 16 bits.
    msg.m_nCount = static_cast<u16>(std::min(count, kMostAtOnce));
    // Success and failure go out as the same message, told apart by its bool, so a listener hears
    // of the end of the request in both cases.
    AppInterface::Requests<ItemRequests>().SendMsg_Item_Synthesize(
        msg, Modules::UI::Ask(
                 m_life, [] { Messenger::Broadcast(Str_OnSynthetiseRes, true); }, Modules::UI::Tell::Box,
                 m_life([] { Messenger::Broadcast(Str_OnSynthetiseRes, false); })));
}

} // namespace ClientData
