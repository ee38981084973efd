/*
 * Lists formulas by category, shows the chosen one and sends its synthesis. A change of tab
 * rebuilds the list and takes its first formula as the chosen one, which fills the material cells.
 * Those cells bound the amount, and each new amount recomputes m_IsEnough and the price. A click
 * checks lock, materials and currency before the request goes out, and a successful answer ends in
 * the flight effect and the reward window. SetCategories has to run before tabs, dots or list are
 * used, because they read m_categories.
 */
#include "client/items/workshop/synthesis/FormulaWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/scene/Named.h"
#include "client/items/workshop/synthesis/ClientSynthesis.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr u32 kMostWithoutMaterials = 99; // So many can be looked at, whatever the player has.
constexpr int kDotAboveTab = 100, kDotInset = 11;

/// Returns null for a currency without an item.
Row<Item_t_item> ItemOfCurrency(MallCurrencyType currency)
{
    constexpr std::pair<MallCurrencyType, eConsumeItemType> kKinds[] = {
        {MallCurrencyType::MallCurrencyType_Gold, eConsumeItemType::Gold},
        {MallCurrencyType::MallCurrencyType_Pt, eConsumeItemType::Pt},
        {MallCurrencyType::MallCurrencyType_Gem, eConsumeItemType::Gem}};
    // A currency that is not among the pairs ends in null, and ShowFormulaInfo then clears the
    // picture.
    for (const auto& [type, kind] : kKinds)
        if (type == currency)
            return Config_t_item::Singleton().GetConfig(Config_t_consume::Singleton().GetConsumeItemID(kind));
    return nullptr;
}

} // namespace

void FormulaWnd::InitWndOnAwake()
{
    m_amount.Bind(
        {.m_minus = m_BtnSubOne.Get(), .m_plus = m_BtnAddOne.Get(), .m_fewest = m_BtnMin.Get(), .m_label = m_LblNumb.Get()});
    m_amount.m_onChange.Set({this, &FormulaWnd::ShowAmount});
    // MostPossible is 0 when, say, one piece is owned and three are needed; the button then still
    // chooses 1, the lowest amount of the range.
    OnClick(*m_BtnMax, m_life([this] { m_amount.Choose(std::max<u32>(MostPossible(), 1)); }));
    OnClick(m_BtnSynthesis->Object(), {this, &FormulaWnd::OnClickSynthesis});
    m_NeedItems.Make(*itemsGroup, *m_needPattern);
}

void FormulaWnd::RegisterMessage()
{
    Messenger::AddListener(ClientSynthesis::Str_OnSynthetiseRes, {m_shown, this, &FormulaWnd::OnSynthetiseCallback});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &FormulaWnd::OnBagChanged});
}

// The categories are stored and the handlers added before the first Select, because
// ShowCurrentTypeItem looks the chosen tab up in m_categories. Only categories with a bar give one
// to Bind; since those without come last, the bars keep the same places as their main tabs.
void FormulaWnd::SetCategories(std::vector<Category> categories, int firstTab)
{
    m_categories = std::move(categories);
    std::vector<Ref<UI_TagManager>> bars;
    for (const Category& category : m_categories)
        if (category.m_bar)
            bars.push_back(category.m_bar);
    m_tabs.Bind(*m_BagTagManager, std::move(bars));
    m_tabs.m_onMainChosen.Add({this, &FormulaWnd::ShowCurrentTypeItem});
    m_tabs.m_onSubChosen.Add({this, &FormulaWnd::ShowCurrentTypeItem});
    m_tabs.Select(firstTab);
}

std::vector<ILittleRedPoint*> FormulaWnd::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    const auto add = [&](const UI_TagManager& bar, std::size_t place, LittleRedPoint::Condition condition) {
        // The dot is offset towards a corner of the tab: a face 100 wide and 40 high gives 50 - 11
        // = 39 and 20 - 11 = 9.
        SceneObject& tab = Named(bar.Object(), bar.TagArray().at(place).cellPath);
        const UIWidget& face = tab.Need<UIWidget>();
        dots.push_back(LittleRedPoint::Create(eFuncOpenKey::Bag, tab, std::move(condition), face.m_depth + kDotAboveTab,
            Vec3(face.m_width / 2 - kDotInset, face.m_height / 2 - kDotInset, 0)));
    };
    // A sub-tab's dot reads what the test of its main tab has written, so it comes after it.
    for (std::size_t tab = 0; tab < m_categories.size() && m_categories[tab].m_bar; ++tab) {
        const Category& category = m_categories[tab];
        const ItemBagFilter_Main main = category.m_main;
        // The main dot of the player's Special tab tests the Equip formulas, while the dots of its
        // sub-tabs still ask with Special. The tested category is fixed when the dot is made; the
        // formula type and the baby are read from the window at each test.
        const bool isPlayersSpecial = main == ItemBagFilter_Main::Special && m_formulaType == FormulaType::Player;
        add(*m_BagTagManager, tab, [this, tested = isPlayersSpecial ? ItemBagFilter_Main::Equip : main] {
            return ClientSynthesis::Singleton().HasItemToSynthetise(tested, m_formulaType, m_babyInfo);
        });
        for (std::size_t place = 0; place < category.m_subs.size(); ++place)
            add(*category.m_bar, place, [this, main, sub = category.m_subs[place]] {
                return ClientSynthesis::Singleton().HasItemInSubCategory(main, sub, m_formulaType, m_tabSet);
            });
    }
    return dots;
}

Sex_Type FormulaWnd::selectedSex() const { return ClientPlayer::Singleton().RoleInfo()->RoleSex(); }

void FormulaWnd::ShowCurrentTypeItem()
{
    // The tabs count from 1, the vectors from 0.
    const Category& category = m_categories.at(m_tabs.Main() - 1);
    ClientSynthesis& synthesis = ClientSynthesis::Singleton();
    // Max takes the formulas of both types and does not look at m_subs. Another category needs an
    // entry in m_subs for the chosen sub-tab, or at() throws.
    m_ListCurItem = category.m_main == ItemBagFilter_Main::Max
                        ? synthesis.GetAllItem(selectedSex())
                        : synthesis.GetFilteredItems(
                              category.m_main, category.m_subs.at(m_tabs.Sub() - 1), selectedSex(), m_formulaType, m_tabSet);
    // The list and the choice must both be set before the cells are shown, since FillCell reads
    // them. An empty list leaves no choice, and ShowFormulaInfo hides the pane.
    m_chooseFormulaData = m_ListCurItem.empty() ? nullptr : m_ListCurItem.front();
    m_nothing->SetActive(m_ListCurItem.empty());
    ShowFormulaInfo();
    if (!m_cells.IsMade())
        m_cells.Make(*m_WrapContentHelp, Template::Of(*m_rowPattern), {this, &FormulaWnd::FillCell});
    m_cells.Show(m_ListCurItem.size());
}

void FormulaWnd::FillCell(UI_Cell_SynthesisItem& cell, int index)
{
    const Shared<ClientFormulaData> formula = m_ListCurItem.at(index);
    cell.ShowUI(*formula, formula == m_chooseFormulaData, formula->isLocked(m_babyInfo));
    // The handler holds its own pointer to the formula, so it does not depend on the index or on
    // m_ListCurItem, which the next change of tab replaces.
    OnClick(cell.Object(), m_life([this, formula] { OnChooseFormulaItem(formula); }));
}

void FormulaWnd::OnChooseFormulaItem(const Shared<ClientFormulaData>& formula)
{
    // A second click on the chosen formula must not put the amount back to 1.
    if (formula == m_chooseFormulaData)
        return;
    m_chooseFormulaData = formula;
    ShowFormulaInfo();
    m_cells.Refresh();
}

void FormulaWnd::ShowFormulaInfo()
{
    infoRoot->SetActive(bool(m_chooseFormulaData));
    if (!m_chooseFormulaData)
        return;
    const std::vector<FormulaNeedData>& needs = m_chooseFormulaData->ListNeed();
    m_NeedItems.Show(needs.size(), [&](UI_Cell_SynthesisNeedItem& cell, int i) { cell.Show(needs[i]); });
    if (const Row<Item_t_item> currency = ItemOfCurrency(m_chooseFormulaData->CurrencyType()))
        m_CurrencyAsset.Show(*m_TxCurrency, ItemPicture(currency));
    else
        m_CurrencyAsset.Clear();
    m_TxChooseItem->Show(m_chooseFormulaData->SynthesisItem());
    m_LabCurrSynthesisName->SetText(m_chooseFormulaData->SynthesisItem()->ConfigData()->f_Name());
    // This comes after the material cells are filled, because the range of the amount and
    // m_IsEnough are computed from them.
    SetAmount(1);
}

// The scarcest material decides: with 10 owned at 3 each and 8 owned at 2 each, the cells give 3
// and 4, and the result is 3. A formula without materials gives kMostAtOnce.
u32 FormulaWnd::MostPossible() const
{
    u32 most = ClientSynthesis::kMostAtOnce;
    m_NeedItems.Each([&](const UI_Cell_SynthesisNeedItem& cell, int) { most = std::min(most, cell.MaxCount()); });
    return most;
}

/// The amount stays as the player has chosen it.
void FormulaWnd::OnBagChanged()
{
    if (!m_chooseFormulaData)
        return;
    m_cells.Refresh();
    // Setting the same amount again recomputes the range, the labels and the price from the new
    // counts.
    SetAmount(Amount());
}

void FormulaWnd::SetAmount(u32 amount)
{
    // The amount is part of the upper bound, so that a choice survives a loss of materials: with
    // 120 chosen and materials for 40, the bound is 120 rather than 99.
    m_amount.Set(1, static_cast<int>(std::max({MostPossible(), kMostWithoutMaterials, amount})), static_cast<int>(amount));
    ShowAmount();
}

void FormulaWnd::ShowAmount()
{
    const u32 amount = Amount();
    m_IsEnough = true;
    // The &= calls the check for every cell even after one has failed, which matters because the
    // check also writes the cell's label.
    m_NeedItems.Each([&](UI_Cell_SynthesisNeedItem& cell, int) { m_IsEnough &= cell.CheckMaterialIsEnought(amount); });
    // The price is widened before the multiplication: 100,000 times 50,000 is 5,000,000,000, more
    // than 32 bits hold.
    ShowPrice(u64{m_chooseFormulaData->SynthesisPrices()} * amount, m_IsEnough && !m_chooseFormulaData->isLocked(m_babyInfo));
}

void FormulaWnd::OnClickSynthesis()
{
    // A formula must be chosen here, as in ShowAmount; neither tests for null.
    const ClientFormulaData& formula = *m_chooseFormulaData;
    if (formula.isLocked(m_babyInfo))
        return TellText(formula.unlockTip(), Tell::Tip);
    const u64 price = u64{formula.SynthesisPrices()} * Amount();
    if (Refused({{!m_IsEnough, "Synthetise_UnenoughMaterial", Tell::Box},
            {!Purse::CheckCurrencyEnough(formula.CurrencyType(), price), "货币不足!", Tell::Box}}))
        return;
    // Baby formulas bring their own callback, so they do without m_hasAsked and
    // OnSynthetiseCallback.
    if (m_formulaType == FormulaType::Baby)
        return ClientBaby::Singleton().BabySynthesize(formula.FormulaID(), Amount(), {m_shown, this, &FormulaWnd::TellProduct});
    // The flag is set before sending, so that it is in place whenever the answer comes.
    m_hasAsked = true;
    ClientSynthesis::Singleton().SendMsgSynthetiseItem(formula.FormulaID(), Amount());
}

void FormulaWnd::OnSynthetiseCallback(bool success)
{
    // A failure clears the flag too; otherwise the next success that another window asked for
    // would be told here.
    const bool isOwn = std::exchange(m_hasAsked, false);
    if (success && isOwn)
        TellProduct();
}

void FormulaWnd::TellProduct()
{
    m_cells.Refresh();
    const ClientItemData& product = *m_chooseFormulaData->SynthesisItem();
    // The product is computed in 64 bits and capped at the largest u32: 65,535 times 100,000 would
    // be 6,553,500,000 and becomes 4,294,967,295.
    const u64 count = std::min<u64>(u64{Amount()} * product.Count(), std::numeric_limits<u32>::max());
    m_shown.Run(PlaySynthetiseEffect(UnseenRewards({{product.ItemID(), static_cast<u32>(count), product.MatureTimestamp()}})));
}

// The rewards are taken by value, so the coroutine owns them while it waits. The materials fly
// from the cells as they stand; only after the arrival does ShowFormulaInfo fill them anew and put
// the amount back to 1.
Task<> FormulaWnd::PlaySynthetiseEffect(UnseenRewards rewards)
{
    m_NeedItems.Each([this](UI_Cell_SynthesisNeedItem& cell, int) { cell.FlyTo(m_TxChooseItem->Object()); });
    co_await MaterialsArrive(&m_TxChooseItem->Object());
    ShowFormulaInfo();
    m_cells.Refresh();
    UI_ItemRewardWnd::Create(rewards.Take());
}

} // namespace Modules::UI
