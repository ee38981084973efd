#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardCells.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Offers a reward for sharing a picture of the game, once a day, and leads to the game's page.
class UI_FacebookWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnCloseShare);
    WIDGET(UIButton, m_BtnShare);
    WIDGET(UIButton, m_BtnLike);
    WIDGET(SceneObject, m_GoShared);
    WIDGET(SceneObject, m_GoNotShared);
    WIDGET(SceneObject, m_currencyGrid);
    WIDGET(SceneObject, m_currencyPattern);
    WIDGET(UITexture, m_Texture);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowRewards(bool isShared);
    void ShareClick();

    CellList<UI_CurrencyItem> m_CurrencyItems;
    ImageSlot m_imageAssetNormalItem;
};

} // namespace Modules::UI
