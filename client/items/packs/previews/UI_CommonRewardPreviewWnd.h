#pragma once
#include "client/config/SexType.h"
#include "client/items/bag/window/ItemTile.h"
#include "client/items/shops/FittingRoom.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

ENUM(eCommonRewardPreview, i32, None, DanceGroup)

struct ParamCommonCommonRewardPreview {
    ItemList m_itemDataList;
    eCommonRewardPreview rewardType = eCommonRewardPreview::None;
    std::optional<Sex_Type> Sex; // The avatar's sex. It is the player's when this is empty.
};

class UI_CommonRewardPreviewCellCtrl : public ItemTile {
    WIDGET(SceneObject, equipedRoot);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, m_lockPlate);
    WIDGET(UILabel, unLockFlagLbl);

public:
    void ShowUnlockLevel(u32 level); // 0 when the reward is unlocked.
    void Show(const Shared<ClientItemData>& item, bool isSelected, bool isTriedOn);
};

/// Shows rewards beside an avatar that tries the clothes on and plays the animation cards.
class UI_CommonRewardPreviewWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(FittingRoom, m_fitting);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    bool IsTryOnByItem(const Shared<ClientItemData>& item) const { return m_fitting->IsTryOn(item); }
    void OnClickItem(const Shared<ClientItemData>& item);

private:
    PreviewHolder::Look StartingLook() const;
    void FillCell(UI_CommonRewardPreviewCellCtrl& cell, int index);

    ParamCommonCommonRewardPreview m_currData;
    RowList<UI_CommonRewardPreviewCellCtrl> m_cells;
    u32 m_NowSelectedID = 0;
};

} // namespace Modules::UI
