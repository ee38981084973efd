#pragma once
#include "client/ui/bricks/TurningBanner.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The panel that explains the yacht, with its rules and with eight pictures that page by themselves.
class UI_YachtGride : public TurningBanner {
    WIDGET(UILabel, m_YachtShowLabel);
    WIDGET(SceneObject, m_YachtShowBg);
    WIDGET(SceneObject, m_btnCloseGuide);
    WIDGET(UITexture, showBgTexture);

public:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { Hide(); }

protected:
    std::vector<Page> MakePages() override;

private:
    std::vector<Own<ImageSlot>> m_assets;
    ImageSlot m_bgAsset;
};

} // namespace Modules::UI
