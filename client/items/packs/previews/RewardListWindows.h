#pragma once
#include "client/role/bag/ClientItemData.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// Shows the contents of a gift bag. Scripts open it with a reward text as the window data.
class UI_GiftBagPreviewWnd : public QVNormalWnd {
    WIDGET(SceneObject, closeBtn);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(RewardList, m_rewards);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

/// Shows the rewards of one activeness box, with an arrow at its place on the task window's bar.
/// The window data is the box's activeness, as a number or a text.
class UI_RewardPreviewWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BgBtn);
    WIDGET(SceneObject, m_ArrowGo);
    WIDGET(RewardList, m_rewards);

public:
    float bgLeftX = -267, bgRightX = 436; // The ends of the bar.
    SETTINGS(bgLeftX, bgRightX)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

/// A plain list of items, or of what a spirit's egg may give.
class UI_ConstellationWatchRewardsWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animWindow);
    WIDGET(SceneObject, m_btnClose);
    WIDGET(SceneObject, m_table);
    WIDGET(SceneObject, m_cellPattern);

public:
    static void Create(ItemList items);
    static void Create(std::vector<Row<Item_t_spirit_hatch>> hatchRows);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<GoodsItemCtrl> m_cells;
};

} // namespace Modules::UI
