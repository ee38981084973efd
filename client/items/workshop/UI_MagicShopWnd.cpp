/*
 * Runs a window with a synthesis half and a dye half, of which one is shown at a time. FormulaWnd
 * does the formula work; this class gives it the main tabs and the way to show the price. A click
 * on a top tab, the window data and a call from another window all end in OnChooseSubTagOneHandle.
 * The main tabs have to be set before it, since its synthesis branch lists the current tab's
 * formulas.
 */
#include "client/items/workshop/UI_MagicShopWnd.h"

#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_MagicShopWnd, ui_magic_shop, ui_bag)

void UI_MagicShopWnd::InitWndOnAwake()
{
    FormulaWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_MagicShopWnd::Close});
    m_topTabs->onChooseHandle.Add(m_life([this](int tab) { OnChooseSubTagOneHandle(TagType{tab}); }));
}

void UI_MagicShopWnd::OnShowWnd(const UIWndData& wndData)
{
    FormulaWnd::OnShowWnd(wndData);
    // The seventh entry, Max, has no sub-tabs of its own and is the one kAllFormulasTab points to.
    SetCategories({{ItemBagFilter_Main::Clothing, m_ClothingTagManager, {1, 2, 3, 4, 5, 6}},
                      {ItemBagFilter_Main::Cosmetics, m_cosmeticsTagManager, {1, 2, 3, 4, 5, 6}},
                      {ItemBagFilter_Main::Jewelry, m_JewelryTagManager, {1, 2, 3, 4, 5}},
                      {ItemBagFilter_Main::Tattoo, m_tattooTagManager, {1, 2, 3, 4, 5}},
                      {ItemBagFilter_Main::Equip, m_equipTagManager, {1, 2, 3, 4}},
                      {ItemBagFilter_Main::Item, m_ItemTagManager, {1, 2, 5, 6}}, {ItemBagFilter_Main::Max}},
        kAllFormulasTab);
    const auto* item = wndData.Get<Shared<ClientItemData>>();
    const bool* wantsDye = wndData.Get<bool>();
    // The presence of a stack in the window data is enough for the dye tab, even if that stack is
    // null.
    OnChooseSubTagOneHandle(item || (wantsDye && *wantsDye) ? TagType::DIY : TagType::Synthesis);
    m_DiyCtrl->SetSelectedItem(item ? *item : nullptr);
}

void UI_MagicShopWnd::OnChooseSubTagOneHandle(TagType tagType)
{
    m_topTabs->SetSelectedIndex(static_cast<int>(tagType));
    m_titleLabel->SetKey(tagType == TagType::DIY ? "染色" : "合成");
    m_DiyCtrl->Object().SetActive(tagType == TagType::DIY);
    m_goCombine->SetActive(tagType == TagType::Synthesis);
    if (tagType == TagType::Synthesis)
        ShowCurrentTypeItem();
}

void UI_MagicShopWnd::ChooseItem_OutInterface(TagType tagType, const Shared<ClientFormulaData>& formula, int index)
{
    // An index outside 1 to 7 falls back to 1, so 0 and 8 both open the first tab. The formula is
    // chosen while the synthesis half is shown, and the dye tab follows only after that.
    m_tabs.Select(index >= 1 && index <= kAllFormulasTab ? index : 1);
    OnChooseSubTagOneHandle(TagType::Synthesis);
    OnChooseFormulaItem(formula);
    if (tagType != TagType::Synthesis)
        OnChooseSubTagOneHandle(tagType);
}

void UI_MagicShopWnd::ShowPrice(u64 total, bool isPossible)
{
    m_LblAllPrices->SetText("[b]" + Format(Localization::Get("{0}合成"), total) + "[-]");
    m_BtnSynthesis->SetColor(isPossible ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1});
}

} // namespace Modules::UI
