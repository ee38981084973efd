#pragma once
#include "client/player/profile/album/PhotoPanels.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Lets a group's leader take or choose a badge, or go back to the default one. It opens on Str_OnBadgeClick.
class UI_ChangeBadge : public PhotoSourcePanel {
    WIDGET(UIButton, m_buttonPhotoDefault);

public:
    void Awake() override;

private:
    static constexpr i32 m_badgeSize = 128;

    void Pick(bool isCamera) override;
    void OnDefaultClick();
};

} // namespace Modules::UI
