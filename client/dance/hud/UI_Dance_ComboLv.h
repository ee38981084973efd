#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The frame that shows the combo at one combo level.
class UI_Dance_ComboLv : public Component {
public:
    WIDGET(UILabel, lblCombo);
    WIDGET(UILabel, lblRate);
    WIDGET(TweenScale, tsCombo);

    void Show(u32 combo, float rate);
    void Pulse();
};

} // namespace Modules::UI
