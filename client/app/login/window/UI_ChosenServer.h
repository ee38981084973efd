#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Shows the selected server and opens the server list.
class UI_ChosenServer : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UISprite, m_spriteStatus);
    OPTIONAL_WIDGET(UIButton, m_btnChange);

public:
    static void Show(UILabel* name, UISprite* status); // does nothing while no server is selected

    void Awake() override;
    void OnEnable() override;
};

} // namespace Modules::UI
