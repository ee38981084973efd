#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Tells on which server the player will dance, and leads to the others.
class UI_ChosenServer : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UISprite, m_spriteStatus);
    WIDGET(UIButton, m_btnChange);

public:
    static void Show(UILabel* name, UISprite* status); // nothing changes while there is no server

    void Awake() override;
    void OnEnable() override;
};

} // namespace Modules::UI
