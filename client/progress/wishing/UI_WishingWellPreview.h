#pragma once
#include "client/items/bag/window/ItemTile.h"
#include "client/items/shops/FittingRoom.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// One reward. A tap selects it and tries it on.
class UI_Cell_WishPreviewItem : public ItemTile {
    WIDGET(SceneObject, equipedRoot);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, tagFlight);

public:
    void Show(const Shared<ClientItemData>& item, bool isSelected, bool isTriedOn);
};

/// All that a theme of the well can give, beside an avatar that tries it on.
class UI_WishingWellPreview : public UI_BaseWidget {
    WIDGET(FittingRoom, m_fitting);
    WIDGET(UIButton, m_BtnHide);
    WIDGET(TweenPosition, m_leftRoot);
    WIDGET(TweenPosition, m_rightRoot);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);

public:
    void Awake() override;
    void Show(u32 themeID, Callback<> onHidden); // The callback runs once the player has left the panel.
    void Hide(Callback<> callback);
    /// The rewards of a theme for the player's sex. The same item counts once for each time that it lasts.
    static ItemList RewardsOf(u32 themeID);

private:
    void FillCell(UI_Cell_WishPreviewItem& cell, int index);
    void OnClickItem(const Shared<ClientItemData>& item);

    RowList<UI_Cell_WishPreviewItem> m_ListItemRow;
    ItemList m_RewardList;
    Shared<ClientItemData> m_NowSelectedItem;
    Callback<> m_onHidden;
    Lifetime m_hiding;
};

} // namespace Modules::UI
