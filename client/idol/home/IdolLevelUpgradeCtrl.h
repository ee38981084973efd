#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// Tells the player of a new idol level, before a blurred picture of the screen: <idol-level-up/> in a layout.
class IdolLevelUpgradeCtrl : public Component {
    WIDGET(SceneObject, closeUpgradeBtn);
    WIDGET(UILabel, upgradeLevelLbl);
    WIDGET(UILabel, otherInfoLbl);
    WIDGET(UITexture, uplevelBgTex);

public:
    void Awake() override;
    void Show();
    void Hide();
};

} // namespace Modules::UI
