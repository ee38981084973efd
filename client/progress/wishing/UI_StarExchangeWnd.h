#pragma once
#include "client/progress/wishing/UI_ExchangeVipWnd.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The exchange shop as the well opens it.
class UI_StarExchangeWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UI_ExchangeVipWnd, m_shop);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
};

} // namespace Modules::UI
