#pragma once
#include "client/room/world/WorldRoomWnd.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// What the windows of open-world rooms with a dance stage add: a button beside the stage that begins and ends dancing.
class StageRoomWnd : public WorldRoomWnd {
    WIDGET(UIButton, btnDancing);
    WIDGET(UILabel, lblDancing);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void SetActiveByRoot(bool state) override;

private:
    void OnClickBtnDancing();
    void RefreshDanceButton();
};

} // namespace Modules::UI
