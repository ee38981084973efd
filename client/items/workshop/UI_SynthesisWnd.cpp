/*
 * Fits the shared formula window to either the player or one baby. The window data decides which:
 * a number switches the formula type to Baby and looks up the baby, whose sex then drives
 * selectedSex. That has to be settled before the title, the tabs and the list are made, as they
 * depend on it. On closing, the window leads back to where it was opened from.
 */
#include "client/items/workshop/UI_SynthesisWnd.h"

#include "client/config/SexType.h"
#include "client/items/workshop/synthesis/ClientSynthesis.h"
#include "client/pets/babies/wardrobe/UI_BabyBagWnd.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/babies/OwnBabies.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_SynthesisWnd, ui_synthesis, ui_bag)

void UI_SynthesisWnd::InitWndOnAwake()
{
    FormulaWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_SynthesisWnd::OnClickCloseWnd});
}

void UI_SynthesisWnd::OnShowWnd(const UIWndData& wndData)
{
    FormulaWnd::OnShowWnd(wndData);
    m_tabSet = TabSet::Babies;
    if (const std::optional<u32> babyID = wndData.Number<u32>()) {
        m_formulaType = FormulaType::Baby;
        m_showingBabyID = *babyID;
        for (const Shared<BabyInfo>& baby : OwnBabies::All())
            if (baby->m_nID == *babyID)
                m_babyInfo = baby;
        // ClientSynthesis sets its sex by itself only for the player, so for a baby it has to be
        // given here.
        ClientSynthesis::Singleton().sex = selectedSex();
    }
    m_titleLabel->SetKey(m_formulaType == FormulaType::Baby ? "宝宝工坊" : "魔法工坊");
    SetCategories({{ItemBagFilter_Main::Clothing, m_ClothingTagManager, {1, 2, 3, 4, 5, 6}},
                      {ItemBagFilter_Main::Jewelry, m_JewelryTagManager, {1, 3, 6, 7, 8}},
                      {ItemBagFilter_Main::Item, m_ItemTagManager, {1, 2, 3, 4, 5, 6}},
                      {ItemBagFilter_Main::Special, m_SpecialTagManager, {1, 2, 3}}},
        1);
    ShowCurrentTypeItem();
}

Sex_Type UI_SynthesisWnd::selectedSex() const
{
    if (!m_babyInfo)
        return FormulaWnd::selectedSex();
    // The flag keeps or flips the baby's sex. A boy with the flag false gives true == false, so
    // Girl; a girl with it false gives false == false, so Boy.
    return (m_babyInfo->EnumSex() == Sex_Type::Boy) == m_showSelfSexModel ? Sex_Type::Boy : Sex_Type::Girl;
}

void UI_SynthesisWnd::ChangeSex(bool selfSex)
{
    m_showSelfSexModel = selfSex;
    ShowCurrentTypeItem();
}

void UI_SynthesisWnd::ShowPrice(u64 total, bool isPossible)
{
    m_LblAllPrices->SetText(std::to_string(total));
    m_BtnSynthesis->Object().SetActive(isPossible);
    m_BtnSynthesisGrey->SetActive(!isPossible);
}

void UI_SynthesisWnd::OnClickCloseWnd()
{
    Close();
    // The baby bag needs to know which baby to show, so it goes through its own Create and not
    // through UIManager::Open.
    if (PreUIID() == UIFlag::ui_baby_bag)
        UI_BabyBagWnd::Create(m_showingBabyID);
    else if (PreUIID() == UIFlag::ui_task || PreUIID() == UIFlag::ui_bag)
        UIManager::Open(PreUIID());
}

} // namespace Modules::UI
