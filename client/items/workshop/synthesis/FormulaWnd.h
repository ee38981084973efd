#pragma once
#include "client/items/bag/window/CategoryTabs.h"
#include "client/items/workshop/synthesis/SynthesisCells.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/bag/TabContent.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// The base of the synthesis and workshop windows: formulas by category, the chosen one's materials, price and amount, and
/// the synthesis with its effect. The kit part is <formula-panes>.
class FormulaWnd : public QVFullScreenWnd, public ILittleRedPointable {
protected:
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(UILabel, m_titleLabel);
    WIDGET(UI_TagManager, m_BagTagManager);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, m_nothing);
    WIDGET(SceneObject, infoRoot);
    WIDGET(GoodsItemCtrl, m_TxChooseItem);
    WIDGET(UILabel, m_LabCurrSynthesisName);
    WIDGET(SceneObject, itemsGroup);
    WIDGET(SceneObject, m_needPattern);
    WIDGET(UITexture, m_TxCurrency);
    WIDGET(UILabel, m_LblAllPrices);
    WIDGET(UILabel, m_LblNumb);
    WIDGET(SceneObject, m_BtnAddOne);
    WIDGET(SceneObject, m_BtnSubOne);
    WIDGET(SceneObject, m_BtnMax);
    WIDGET(SceneObject, m_BtnMin);
    WIDGET(UISprite, m_BtnSynthesis);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void OnChooseFormulaItem(const Shared<ClientFormulaData>& formula);
    const Shared<ClientFormulaData>& CurrentChooseFormula() const { return m_chooseFormulaData; }
    virtual Sex_Type selectedSex() const;

protected:
    /// One main tab. The category Max stands for all formulas.
    struct Category {
        ItemBagFilter_Main m_main;
        Ref<UI_TagManager> m_bar; // Null for a tab without sub-tabs. Such tabs come last.
        std::vector<u8> m_subs; // The sub-category of each sub-tab.
    };

    void SetCategories(std::vector<Category> categories, int firstTab);
    void ShowCurrentTypeItem();
    virtual void ShowPrice(u64 total, bool isPossible) = 0;

    CategoryTabs m_tabs;
    FormulaType m_formulaType = FormulaType::Player;
    TabSet m_tabSet = TabSet::Bag;
    Shared<BabyInfo> m_babyInfo;

private:
    void FillCell(UI_Cell_SynthesisItem& cell, int index);
    void ShowFormulaInfo();
    u32 Amount() const { return static_cast<u32>(m_amount.Value()); }
    u32 MostPossible() const; // with the materials that the player has
    void OnBagChanged();
    void SetAmount(u32 amount); // The materials that the player has now limit what she can choose afterwards.
    void ShowAmount();
    void OnClickSynthesis();
    void OnSynthetiseCallback(bool success);
    void TellProduct();
    Task<> PlaySynthetiseEffect(UnseenRewards rewards);

    std::vector<Category> m_categories;
    FormulaList m_ListCurItem;
    RowList<UI_Cell_SynthesisItem> m_cells;
    CellList<UI_Cell_SynthesisNeedItem> m_NeedItems;
    Shared<ClientFormulaData> m_chooseFormulaData;
    CountPicker m_amount;
    bool m_IsEnough = false;
    bool m_hasAsked = false; // The bag's result reaches every open window, and only the one that has asked tells it.
    ImageSlot m_CurrencyAsset;
};

} // namespace Modules::UI
