#pragma once
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Buys gold, action points or courtyard energy with gems. The price rises with each purchase of the day.
class UI_BuyGoldWnd : public UI_PopupWnd {
    WIDGET(UILabel, lblLeftTip);
    WIDGET(UILabel, lblExpend);
    WIDGET(UILabel, lblGet);
    WIDGET(UISprite, _icon);

public:
    /// The number is also the purchase's id, and its key in t_purchase_times.
    CLASS_ENUM(CurrencyType, i32, Apt = 1, Gold = 2, Courtyard = 4)

    static void Create(CurrencyType currencyType);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    void Refresh();
    void Send();
    void OnAnswer(u8 code);

    CurrencyType m_currencyType = CurrencyType::Gold;
    u32 m_amount = 0;
    u32 m_expendNum = 0;
    u32 m_canBuyNum = 0;
    std::shared_ptr<WaitMask> m_mask;
};

} // namespace Modules::UI
