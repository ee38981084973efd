#pragma once
#include "client/items/outfits/dye/UI_DiyCtrl.h"
#include "client/items/workshop/synthesis/FormulaWnd.h"

namespace Modules::UI {

/// The workshop, with a tab for synthesis and one for dyeing. The window data true opens the dye tab, and a
/// Shared<ClientItemData> opens it with that stack.
class UI_MagicShopWnd : public FormulaWnd {
    WIDGET(UI_TagManager, m_topTabs);
    WIDGET(UI_TagManager, m_ClothingTagManager);
    WIDGET(UI_TagManager, m_cosmeticsTagManager);
    WIDGET(UI_TagManager, m_JewelryTagManager);
    WIDGET(UI_TagManager, m_tattooTagManager);
    WIDGET(UI_TagManager, m_equipTagManager);
    WIDGET(UI_TagManager, m_ItemTagManager);
    WIDGET(SceneObject, m_goCombine);
    WIDGET(UI_DiyCtrl, m_DiyCtrl);

public:
    CLASS_ENUM(TagType, i32, None, Synthesis, DIY)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    void OnChooseSubTagOneHandle(TagType tagType);
    /// Opens a top tab and a main tab, counted from 1, and chooses the formula.
    void ChooseItem_OutInterface(TagType tagType, const Shared<ClientFormulaData>& formula, int index);

private:
    static constexpr int kAllFormulasTab = 7;

    void ShowPrice(u64 total, bool isPossible) override;
};

} // namespace Modules::UI
