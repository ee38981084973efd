#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

/// The level, the name and the experience of a guardian god. A layout may leave out any of them.
class BossExpCtrl : public Component {
    OPTIONAL_WIDGET(UILabel, levelLbl);
    OPTIONAL_WIDGET(UILabel, nameLbl);
    OPTIONAL_WIDGET(UILabel, expLbl);
    OPTIONAL_WIDGET(UISlider, expBar);

public:
    void OnRefreshInfo(); // The group's god as it is now.
    void OnRefreshInfo(u32 godId, u32 exp, u16 level);
};
