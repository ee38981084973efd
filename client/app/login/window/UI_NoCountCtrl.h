#pragma once
#include "client/app/login/LoginAttempt.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// The login window's panel for players without a saved account.
class UI_NoCountCtrl : public Component {
    WIDGET(UIButton, m_ButtonRegist);
    WIDGET(UIButton, m_ButtonLogin);
    WIDGET(UIButton, m_ButtonBack);
    WIDGET(UIInput, m_InputCount);
    WIDGET(UIInput, m_InputPassword);

public:
    void ClickBtnRegist();
    void ClickBtnBack();
    void ClickBtnLogin();

    void Start() override;

private:
    void SendLogin();

    LoginAttempt m_attempt{LoginAttempt::kOnce};
};

} // namespace Modules::UI
