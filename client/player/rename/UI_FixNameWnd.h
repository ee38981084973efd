#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Lets the player buy a new name, with money or with a rename card.
class UI_FixNameWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_CancelBtn);
    WIDGET(UIButton, m_ConfirmBtn);
    WIDGET(UILabel, m_OldNickName);
    WIDGET(UIInput, m_NewNickName);
    WIDGET(UIToggle, toggleCurrency);
    WIDGET(UIToggle, toggleCard);
    WIDGET(UISprite, m_spCurrency);
    WIDGET(UILabel, m_CostDiaLabel);
    WIDGET(UISprite, m_gemSprite); // It shows the gems that make up for missing points.
    WIDGET(UILabel, m_gemLabel);

public:
    static void CreateUI(bool isUseCard);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowPrice();
    void OnNameChange();
    void ClickConfirm();
    bool CanPay() const;
};

} // namespace Modules::UI
