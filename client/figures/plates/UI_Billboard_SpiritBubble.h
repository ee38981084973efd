#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// What the player's spirit has found. A tap collects it.
class UI_Billboard_SpiritBubble : public UI_Billboard {
    WIDGET(UITexture, txIcon);
    WIDGET(UIButton, btnGet);

public:
    void Awake() override;
    virtual void Show(); // It is over its spirit now.

private:
    void OnClickBubbleUI();

    ImageSlot m_icon;
};

} // namespace Modules::UI
