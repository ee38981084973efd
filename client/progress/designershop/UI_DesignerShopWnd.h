#pragma once
#include "client/progress/designershop/DesignerShopCtrls.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Sells the styles of the blind-box series openly, each at its price. It begins with the series that is recommended first.
class UI_DesignerShopWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_btnBack);
    WIDGET(SceneObject, m_btnSeries);
    WIDGET(SceneObject, m_btnBlindBoxes);
    WIDGET(SceneObject, m_icon);
    WIDGET(UI_DesignerShopMallCtrl, m_ctrlMall);
    WIDGET(UI_DesignerShopBuyCtrl, m_ctrlBuy);

public:
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowAllSeries();
    void SwitchCtrlBuy(const Row<Item_t_blindbox_series>& series);

    EffectSlot m_effect;
};

} // namespace Modules::UI
