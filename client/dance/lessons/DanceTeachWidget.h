#pragma once
#include "client/dance/round/DanceParameter.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"

/// Four picture buttons, each of which starts the tutorial round of a mode. The kit part is <dance-teaching>.
class DanceTeachWidget : public UI_BaseWidget {
    WIDGET(UITexture, m_btnBubble);
    WIDGET(UITexture, m_btnAudition);
    WIDGET(UITexture, m_btnDynamic);
    WIDGET(UITexture, m_btnTrack);

public:
    void Start() override;
    /// It returns nothing if the configured stage has no row.
    static std::optional<Dance::DanceParameter> GetDanceParam();
    static void StartLesson(eDanceGameMode mode);

private:
    std::array<ImageSlot, 4> m_imageAssets;
};

namespace Modules::UI {

/// The same panel as a page of the settings.
class UISettingCtrl_DanceTeaching : public DanceTeachWidget {};

} // namespace Modules::UI
