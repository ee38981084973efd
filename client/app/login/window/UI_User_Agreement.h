#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// What the player agrees to when he registers.
class UI_User_Agreement : public UIWndBase {
    WIDGET(UISprite, m_Close);

public:
    static void Create();
    void OnCloseClick();

    void SetWndFlag() override;
    void InitWndOnAwake() override;
};

} // namespace Modules::UI
