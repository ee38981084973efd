#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/pets/babies/bricks/BabyGoodsCell.h"
#include "client/ui/bricks/CellList.h"

struct Item_t_animation_card;

namespace Modules::UI {

/// An action card of a baby. The baby may have to learn it first.
class UI_BabyActionCardItem : public BabyGoodsCell {
    WIDGET(SceneObject, m_objFlagCanMove);
    WIDGET(SceneObject, m_lockdLabel);

public:
    void Reset(Row<Item_t_animation_card> config, Callback<> onClick);
    void ResetSelf() override;
    Row<Item_t_animation_card> Config() const { return m_config; }

private:
    Row<Item_t_animation_card> m_config;
};

/// Lets the player act with the baby that he carries.
class UI_BabyActionCardWnd : public BabyDialog {
    WIDGET(SceneObject, m_btnModel);
    WIDGET(SceneObject, m_objCard);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_noCards);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickUse(UI_BabyActionCardItem& card);

    u32 m_babyID = 0;
    CellList<UI_BabyActionCardItem> m_cards;
};

} // namespace Modules::UI
