#pragma once
#include "client/items/workshop/synthesis/FormulaWnd.h"

namespace Modules::UI {

/// Synthesis for the player, or for the baby whose id is the window data.
class UI_SynthesisWnd : public FormulaWnd {
    WIDGET(UI_TagManager, m_ClothingTagManager);
    WIDGET(UI_TagManager, m_JewelryTagManager);
    WIDGET(UI_TagManager, m_ItemTagManager);
    WIDGET(UI_TagManager, m_SpecialTagManager);
    WIDGET(SceneObject, m_BtnSynthesisGrey);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    Sex_Type selectedSex() const override;
    /// Lists the formulas for the baby's own sex, or for the other one.
    void ChangeSex(bool selfSex);

private:
    void ShowPrice(u64 total, bool isPossible) override;
    void OnClickCloseWnd();

    u32 m_showingBabyID = 0;
    bool m_showSelfSexModel = true;
};

} // namespace Modules::UI
