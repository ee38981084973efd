#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/pets/babies/bricks/BabyGoodsCell.h"
#include "client/ui/bricks/CellList.h"

namespace Modules::UI {

/// An item that makes a boy or a girl likelier. The whole cell is its button.
class UI_BabyChangeSexItem : public BabyGoodsCell {
    WIDGET(UISprite, m_spriteSex);

public:
    void Awake() override;
    void ResetSelf() override;
};

/// Changes the chance that an unborn baby is a boy.
class UI_BabyChangeSexWnd : public BabyDialog {
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_objItem);

public:
    static constexpr u32 ChangeBoyBornRateItemID = 127, ChangeGirlBornRateItemID = 128;

    /// The action runs once, when the window has gone or could not be opened.
    static void Create(u32 babyID, Callback<> onHide);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void OnClickItem(UI_BabyChangeSexItem& item);

    u32 m_babyID = 0;
    Callback<> m_onHide;
    CellList<UI_BabyChangeSexItem> m_items;
};

} // namespace Modules::UI
