#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// A mark on the dance window's star strip. It reveals its stars when the score reaches it.
class UI_Cell_DropStar : public Component {
    WIDGET(UISprite, spStar);
    WIDGET(UILabel, lblCount);
    WIDGET(UILabel, lblUnknown);

public:
    float TargetValue = 0;

    void Init(float plan, u32 id, u32 count);
    /// Returns true on the one call that drops the stars.
    bool ShowDrop(float curValue);

private:
    void ShowCount();

    bool m_isShowDrop = false;
};

} // namespace Modules::UI
