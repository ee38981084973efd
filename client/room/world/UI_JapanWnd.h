#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/room/world/WorldRoomWnd.h"

namespace Modules::UI {

/// The town's own window, above the main city's HUD.
class UI_JapanWnd : public WorldRoomWnd, public ILittleRedPointable {
public:
    /// Shows or hides all its content. The main city hides it in the menu state.
    void ResetMainCityShowingState(bool isShow);
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;
    void InitWndOnAwake() override;

private:
    std::optional<WorldEvent> DailyEvent() const override { return WorldEvent::Fireworks; }
    void Leave() override;
};

} // namespace Modules::UI
