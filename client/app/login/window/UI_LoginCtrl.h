#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The login window's panel for saved accounts.
class UI_LoginCtrl : public Component {
    WIDGET(SceneObject, m_CountList); // only of use when there are several
    WIDGET(UIButton, m_ButtonAccount);
    WIDGET(SceneObject, m_NodeAccount);

public:
    void Awake() override;
    void OnEnable() override;

private:
    void ShowAccounts();
};

} // namespace Modules::UI
