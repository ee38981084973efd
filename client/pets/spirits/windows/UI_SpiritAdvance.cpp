/*
 * Runs the panel that raises a spirit's level with experience items and its stars with other
 * spirits. OnShow sets m_curSpirit, on which everything else depends, and opens one of two tabs.
 * On the first, the cells change the shared SpiritExpItem objects and call UpdateLevelUpPrice,
 * which previews the level and the price. On the second, SelectSpirit edits m_chosen and
 * ShowMaterials redraws cells and slots from it. The buttons check what they can locally and send
 * a request; the answers arrive through Messenger.
 */
#include "client/pets/spirits/windows/UI_SpiritAdvance.h"

#include <deque>

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/events/Messenger.h"
#include "client/items/currencies/UI_BuyGoldWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/UI_SpiritCultivateWnd.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/Purse.h"
#include "client/ui/bricks/MaterialFlight.h"
#include "client/ui/widgets/UIContinuousClick.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SpiritExpItem)
COMPONENT(UI_Cell_SpiritEvolution)
COMPONENT(UI_Cell_SelectedSpirit)
COMPONENT(UI_SpiritAdvance)

namespace {

constexpr Color kLit{1, 1, 1, 1}, kDark{0.25f, 0.22f, 0.35f, 1};

// The experience still missing to the top level, where f_RoleExp is a running total. A spirit at
// or beyond that total gets 0, since the unsigned difference would wrap round.
u32 ExpToMaxLevel(const ClientSpiritData& spirit)
{
    const u32 most = ClientSpirit::MaxLevelConfig()->f_RoleExp;
    return most > spirit.CurrentExp() ? most - spirit.CurrentExp() : 0;
}

struct EvolutionPrice {
    MallCurrencyType m_currency = MallCurrencyType::MallCurrencyType_Gold;
    u32 m_amount = 0;
};
// The cell holds a currency and an amount: the numbers 1 and 500 mean 500 of currency 1. With
// fewer than two numbers the price is 0 gold.
EvolutionPrice PriceOfEvolution(const Item_t_spirit& row)
{
    const std::vector<u32> price = TableText::ParseUIntArray(row.f_EvolvedPrice);
    return price.size() < 2 ? EvolutionPrice() : EvolutionPrice{static_cast<MallCurrencyType>(price[0]), price[1]};
}

} // namespace

// ---- The cells

void UI_Cell_SpiritExpItem::Show(const Shared<SpiritExpItem>& item, UI_SpiritAdvance& panel)
{
    // Ends what an earlier Show bound, so that a reused cell does not go on following its former
    // item.
    m_showing.End();
    m_itemData = item;
    m_logicWnd = &panel;
    const Item_t_item& row = *item->itemData->m_ConfigData;
    m_icon.Show(*txIcon, ItemPicture(Row<Item_t_item>(item->itemData->m_ConfigData)));
    lblName->SetText(row.f_Name());
    expValue->SetText(Format("+{0}", row.f_Assignment));
    m_press->onClick.Set({this, &UI_Cell_SpiritExpItem::OnClickAdd});
    btnDelete->OnClick(m_showing([this] {
        m_itemData->UnSelected();
        m_logicWnd->UpdateLevelUpPrice();
    }));
    item->m_onChanged.Set(m_showing([this] { UpdateCell(); }));
    UpdateCell();
}

void UI_Cell_SpiritExpItem::UpdateCell()
{
    for (int i = 0; i < widgets.size(); ++i)
        widgets[i].SetColor(m_itemData->ownCount != 0 ? kLit : kDark);
    lblCount->Object().SetActive(m_itemData->ownCount != 0);
    // Counts what is left beside the chosen ones. The bag can shrink below the chosen number, and
    // the min then keeps the result at 0: 2 owned and 3 chosen show 0.
    lblCount->SetText(std::to_string(m_itemData->ownCount - std::min(m_itemData->ownCount, m_itemData->useCount)));
    lblUseCount->SetText(Format("x{0}", m_itemData->useCount));
    m_selected->SetActive(m_itemData->isSelected);
}

void UI_Cell_SpiritExpItem::OnClickAdd()
{
    // Nothing is added while the panel has no spirit or when all owned items of this kind are
    // chosen already.
    if (!m_logicWnd || !m_logicWnd->WasShow() || m_itemData->ownCount == m_itemData->useCount)
        return;
    if (m_itemData->addExp >= ExpToMaxLevel(*m_logicWnd->Spirit())) {
        // Ends the held press, so that the tip does not come again with each repeat.
        m_press->EndOnPressed();
        return TellKey("等级已经提升到最大, 无法放置更多材料。", Tell::Tip);
    }
    if (m_itemData->isSelected)
        m_itemData->AddUseCount();
    else
        m_itemData->Selected();
    // The items do not know the panel, so each change of the choice has to be followed by this
    // call.
    m_logicWnd->UpdateLevelUpPrice();
}

void UI_Cell_SpiritEvolution::Show(const Shared<ClientSpiritData>& spirit, bool isSelected, Callback<SceneObject*> onClick)
{
    ShowSpirit(spirit);
    lblLevel->SetText(Format("Lv.{0}", spirit->CurrentLevel()));
    checkBox->SetActive(isSelected);
    btnCell->OnClick(std::move(onClick));
}

void UI_Cell_SelectedSpirit::Show(const Shared<ClientSpiritData>& spirit, Callback<SceneObject*> onDelete)
{
    if (spirit)
        m_icon.Show(*txIcon, ItemPicture(spirit->Config()->f_SpiritResources));
    else
        m_icon.Clear();
    btnDel->Object().SetActive(bool(spirit));
    btnDel->OnClick(std::move(onDelete));
}

// ---- The panel

void UI_SpiritAdvance::Awake()
{
    tagManager->onChooseHandle.Add({this, &UI_SpiritAdvance::OnTagChooseHandle});
    btnLevelUp->OnClick({this, &UI_SpiritAdvance::OnClickLevelUp});
    btnEvolution->OnClick({this, &UI_SpiritAdvance::OnClickEvolution});
    m_expCells.Make(expItemRoot->Object(), *prefabExpItem);
    m_spiritCells.Make(spiritUIRoot->Object(), *prefabSpirit);
    using ClientData::ClientSpirit;
    // These listeners last as long as the component and also hear messages while the panel is
    // hidden, hence the WasShow check before the effect, which needs a spirit.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritLevelUpSucceed, m_life([this] {
        if (WasShow())
            ActiveLife().Run(PlayLevelUpEffect());
    }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritLevelUpFail, m_life([](ESpriteLevelUpRes res) { TellResult(res); }));
    // New counts go into the existing items, so a change of the bag does not lose the choice.
    // While the panel is hidden the list is empty and nothing happens.
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_life([this] {
        for (const Shared<SpiritExpItem>& item : m_listExpItemData)
            item->SetOwned(ClientItem::Singleton().GetItemAllCount(item->itemData->ItemID()));
    }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionFail, m_life([](ESpriteEvolveRes res) { TellResult(res); }));
}

SceneObject& UI_SpiritAdvance::EvolutionButton() const
{
    // Index 1 is the evolution tab, as in OnShow. Inactive cells are searched too, so the button
    // is found while the panel is hidden.
    return tagManager->Object().AllBelow<UI_Tag_Cell>(Inactive::Include).at(1)->Object();
}

void UI_SpiritAdvance::OnShow(const std::string& singleID)
{
    // WasShow just asks whether m_curSpirit is set, so an id that finds no spirit hides the panel.
    m_curSpirit = ClientSpirit::Singleton().GetOwnedSpiritData(singleID);
    Object().SetActive(WasShow());
    if (!WasShow())
        return;
    m_icon.Show(*txIcon, ItemPicture(m_curSpirit->Config()->f_SpiritResources));
    m_labName->SetText(ShownName(*m_curSpirit));
    SpiritCommonDef::SetSpiritNameColor(m_labName.Get(), m_curSpirit->Quality());
    // Opens on the evolution tab when the spirit can evolve and has a next star, otherwise on the
    // levels.
    const int tab = m_curSpirit->CanEvolution() && m_curSpirit->Config()->f_NextStarID != 0 ? 1 : 0;
    tagManager->SetSelectedIndex(tab);
    // Called directly so that the content is built for the new spirit even when the same tab was
    // selected before.
    OnTagChooseHandle(tab);
}

void UI_SpiritAdvance::OnHide()
{
    // Makes WasShow false, which turns later taps and tab changes into no-ops for the content.
    m_curSpirit = nullptr;
    m_listExpItemData.clear();
    m_icon.Clear();
    Object().SetActive(false);
}

void UI_SpiritAdvance::OnTagChooseHandle(int index)
{
    levelUpRoot->SetActive(index == 0);
    evolutionRoot->SetActive(index != 0);
    if (!WasShow())
        return;
    if (index == 0)
        InitLevelUpUI();
    else
        InitEvolutionUI();
}

// ---- Levels

/* static */ SpiritGrowth UI_SpiritAdvance::CheckSpiritLevelUpFull(const ClientSpiritData& spirit, u32 addExp)
{
    return SpiritGrowth::Of(
        spirit.CurrentLevel(), spirit.CurrentExp(), addExp, Config_t_spirit_level::Singleton(), ClientSpirit::GoldOfExpConsume());
}

u32 UI_SpiritAdvance::ChosenExp() const
{
    u32 exp = 0;
    for (const Shared<SpiritExpItem>& item : m_listExpItemData)
        exp += item->addExp;
    return exp;
}

void UI_SpiritAdvance::InitLevelUpUI()
{
    // The items are made anew, so whatever was chosen before is dropped.
    m_listExpItemData.clear();
    // Kinds of which the player owns none are listed as well; their cells are dark.
    for (const Shared<ClientItemData>& item : ClientSpirit::AllSpiritExpItems())
        m_listExpItemData.push_back(MakeShared<SpiritExpItem>(item, ClientItem::Singleton().GetItemAllCount(item->ItemID())));
    std::ranges::stable_sort(m_listExpItemData, SpiritExpItemComparer);
    // Cell i shows item i of the sorted list, and PlayLevelUpEffect relies on the same match.
    m_expCells.Show(
        m_listExpItemData.size(), [this](UI_Cell_SpiritExpItem& cell, int i) { cell.Show(m_listExpItemData.at(i), *this); });
    lblCurrentLevel->SetText(Format(Localization::Get("All_PlayerLevel"), m_curSpirit->CurrentLevel()));
    UpdateLevelUpPrice();
    // Nothing is chosen yet, so the slider stands at the spirit's real progress. This bar keeps
    // that value while sliderExp moves on with the preview.
    currentExpBar->Set(sliderExp->Value());
}

void UI_SpiritAdvance::UpdateLevelUpPrice()
{
    const SpiritGrowth growth = CheckSpiritLevelUpFull(*m_curSpirit, ChosenExp());
    lblLevelUpPrice->SetText(std::to_string(growth.m_price));
    const Config_t_spirit_level& levels = Config_t_spirit_level::Singleton();
    // Both rows are needed to measure progress within a level. At the last level there is no next
    // row, and the bar is shown full.
    const Row<Item_t_spirit_level> now = levels.GetConfig(growth.m_level), next = levels.GetConfig(growth.m_level + 1);
    lblNextLevel->SetText(Format(Localization::Get("All_PlayerLevel"), growth.m_level));
    if (now && next) {
        // The tables hold running totals. With 100 for this level, 300 for the next and 150
        // reached, the slider stands at 50 / 200 = 0.25 while the label reads 150/300.
        const auto span = static_cast<float>(next->f_RoleExp - now->f_RoleExp);
        sliderExp->Set(static_cast<float>(growth.m_exp - std::min(growth.m_exp, now->f_RoleExp)) / span);
        lblCurrentExp->SetText(Format("{0}/{1}", growth.m_exp, next->f_RoleExp));
    } else {
        sliderExp->Set(1);
        lblCurrentExp->SetText("Max");
    }
    // The bar of real progress is measured within the present level, so it is hidden once the
    // preview reaches a higher one.
    currentExpBar->Object().SetActive(growth.m_level == m_curSpirit->CurrentLevel());
    // The window's level label follows the preview; SetLevelUpMode puts the real level back.
    if (UI_SpiritCultivateWnd* window = UIManager::GetUIWnd<UI_SpiritCultivateWnd>(UIFlag::ui_spirit_cultivate))
        window->UpdateSpiritLevelAndExp(growth.m_level);
}

void UI_SpiritAdvance::OnClickLevelUp()
{
    if (Refused({{m_curSpirit->CurrentLevel() >= ClientSpirit::MaxLevelConfig()->f_RoleLevel, "精灵等级已满！", Tell::Box}}))
        return;
    // Worked out afresh from the chosen items rather than read from the label. A price of 0 sends
    // nothing.
    const u64 price = CheckSpiritLevelUpFull(*m_curSpirit, ChosenExp()).m_price;
    if (price == 0)
        return;
    if (!Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, price))
        return UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("All_GoldNotEnough"), [] { UI_BuyGoldWnd::Create(UI_BuyGoldWnd::CurrencyType::Gold); });
    // Kept so that PlayLevelUpEffect can tell, after the answer, whether the level has changed.
    m_tempLevel = m_curSpirit->CurrentLevel();
    ClientSpirit::Singleton().SendMsgLevelUp(m_curSpirit->SingleID(), m_listExpItemData);
}

/// The chosen items fly into the spirit.
Task<> UI_SpiritAdvance::PlayLevelUpEffect()
{
    // Held through the wait below, during which m_curSpirit may be replaced or cleared.
    const Shared<ClientSpiritData> spirit = m_curSpirit;
    // A deque leaves the flights already started in their place when another is added; a vector
    // could move them.
    std::deque<MaterialFlight> flights;
    std::vector<Ref<SceneObject>> carriers;
    for (int i = 0; i < m_expCells.Count(); ++i) {
        if (!m_listExpItemData.at(i)->isSelected)
            continue;
        carriers.push_back(&SceneObject::Create("Trail", effectRoot.Get()));
        carriers.back()->SetLayer(effectRoot->Layer());
        flights.emplace_back().Start(m_expCells[i].Object(), *carriers.back(), *effectRoot);
        m_listExpItemData.at(i)->UnSelected();
    }
    // The carriers must outlive the flights, so they are destroyed after the arrival.
    co_await MaterialsArrive(effectRoot.Get());
    for (const Ref<SceneObject>& carrier : carriers)
        Destroy(carrier.Get());
    // Builds the panel again with the new level and the remaining items, and may switch to the
    // evolution tab if the spirit can now evolve.
    OnShow(spirit->SingleID());
    // Experience that stays within the level opens no window.
    if (m_tempLevel != spirit->CurrentLevel())
        UIManager::Open(UIFlag::ui_spirit_levelup, {.data = spirit->SingleID(), .previous = UIFlag::ui_spirit_cultivate});
}

// ---- Stars

void UI_SpiritAdvance::InitEvolutionUI()
{
    const Item_t_spirit& row = *m_curSpirit->Config();
    // Three stars are the end: no candidates are gathered, the slots are hidden and the price is
    // left as it was.
    const bool isFinal = m_curSpirit->StarLevel() == eSpiritStarLevel::Level3;
    // The ids belong to the former spirit's candidates, so the choice starts empty each time.
    m_chosen.clear();
    m_candidates = isFinal ? std::vector<Shared<ClientSpiritData>>() : EvolutionMaterialsFor(*m_curSpirit);
    std::ranges::stable_sort(m_candidates, ClientSpiritComparerByLevel);
    m_materialSlots->SetActive(!isFinal);
    lbl_NoSpiritTips->Object().SetActive(m_candidates.empty());
    lbl_NoSpiritTips->SetText(isFinal ? Localization::Get("已进化到最终形态")
                                      : Format(Localization::Get("缺少[ff0000]{0}星精灵[-]作为进化材料"), row.f_SpiritStar));
    if (!isFinal) {
        const EvolutionPrice price = PriceOfEvolution(row);
        m_evolutionCurrency->SetSprite(CommonClass::GetCurrencySpriteName(price.m_currency));
        lblEvolutionPrice->SetText(std::to_string(price.m_amount));
    }
    ShowMaterials();
}

void UI_SpiritAdvance::ShowMaterials()
{
    m_spiritCells.Show(m_candidates.size(), [this](UI_Cell_SpiritEvolution& cell, int i) {
        // The handler takes its own copy of the id, as the candidates may be replaced before the
        // tap.
        const std::string& id = m_candidates.at(i)->SingleID();
        cell.Show(m_candidates.at(i), std::ranges::count(m_chosen, id) != 0, m_life([this, id] { SelectSpirit(id); }));
    });
    for (int slot = 0; slot < listSelectSpirit.size(); ++slot) {
        // Slots are filled in the order chosen, without gaps: when the first of two is given back,
        // the second moves to slot 0.
        const std::string id = static_cast<std::size_t>(slot) < m_chosen.size() ? m_chosen.at(slot) : std::string();
        listSelectSpirit[slot].Show(ClientSpirit::Singleton().GetOwnedSpiritData(id), m_life([this, id] { SelectSpirit(id); }));
    }
    // This just colours the button. It can still be tapped, and OnClickEvolution then says what is
    // missing.
    const bool isReady = m_chosen.size() == kEvolutionMaterials && m_curSpirit->Config()->f_NextStarID != 0;
    btnEvolution->Object().Get<UIWidget>()->SetColor(isReady ? kLit : Color(0.6f, 0.6f, 0.7f, 1));
}

/// Chooses a spirit, or gives it back.
void UI_SpiritAdvance::SelectSpirit(const std::string& singleID)
{
    // A chosen id is erased, which gives 1 and skips the push. A new id gives 0 and is added
    // unless the places are full, in which case the tap changes nothing.
    if (std::erase(m_chosen, singleID) == 0 && m_chosen.size() < kEvolutionMaterials)
        m_chosen.push_back(singleID);
    // Must stay last: it binds new handlers, and singleID may live in the one it replaces.
    ShowMaterials();
}

void UI_SpiritAdvance::OnClickEvolution()
{
    // The first obstacle is the one told: final form, then level, then materials, then money. The
    // request goes out after all four have passed.
    const Item_t_spirit& row = *m_curSpirit->Config();
    if (Refused({{row.f_NextStarID == 0, "精灵已进化为最终形态！", Tell::Box}}))
        return;
    if (!m_curSpirit->CanEvolution())
        return TellText(
            Format(Localization::Get("目标精灵需要达到{0}级才可进化至{1}星。"), row.f_SpiritLevel, row.f_SpiritStar + 1),
            Tell::Box);
    if (Refused({{m_chosen.size() != kEvolutionMaterials, "精灵进阶材料不足！", Tell::Box}}))
        return;
    const EvolutionPrice price = PriceOfEvolution(row);
    if (Purse::CheckCurrencyEnoughAndTurnBuy(price.m_currency, price.m_amount))
        ClientSpirit::Singleton().SendMsgEvolve(m_curSpirit->SingleID(), m_chosen);
}

} // namespace Modules::UI
