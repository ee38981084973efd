#pragma once
#include "client/items/bag/window/ItemTile.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"

namespace Modules::UI {

/// One stack in the bag. It does not act itself: every click becomes an event that the bag window handles.
class UI_Cell_BagItem : public ItemTile {
    WIDGET(SceneObject, m_IsEquipped);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, matureRoot);
    WIDGET(UISprite, spLimit); // Its parent is the plate of the limit.
    WIDGET(UILabel, lblLimitValue);
    WIDGET(UI_LabelCountDown, limitCD);
    WIDGET(SceneObject, tagFlight);
    WIDGET(SceneObject, tagDiscolorTag);
    WIDGET(SceneObject, m_BtnUse);
    WIDGET(UILabel, m_LabelUse);
    WIDGET(SceneObject, m_BtnRenew);
    WIDGET(UISprite, m_BtnResolve);
    WIDGET(SceneObject, m_BtnPresent);
    WIDGET(SceneObject, btnActivateFlight);

public:
    void Awake() override;

    void ShowUI(const Shared<ClientItemData>& item, bool isWorn, bool isSelected);
    void RefreshCellItemStyle(bool isSelected);
    void CheckClothEquiped(bool isWorn);

    bool IsSelected() const { return m_IsSelected; }
    bool IsOverdue() const { return m_IsOverdue; }
    bool equipped() const { return m_IsEquipped->ActiveSelf(); }

private:
    /// Why a gift pack cannot be opened yet. The values are those of f_LimitType.
    enum class Limit { None = 0, Level = 2, VipLevel, OnlineTime, Age, Date };

    void ShowRingOrCount();
    void CheckLimitGift();
    void OnLimitOver();
    void OnClickUse();

    bool m_IsSelected = false;
    Limit m_limitTips = Limit::None;
};

} // namespace Modules::UI
