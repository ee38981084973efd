#pragma once
#include "client/progress/travel/ClientWorld.h"
#include "client/room/world/RoomListsWnd.h"

namespace Modules::UI {

/// What the windows of the town and the beach share: the way out, invitations and the countdown of the daily event.
class WorldRoomWnd : public RoomListsWnd {
protected:
    WIDGET(SceneObject, btnClose);
    WIDGET(UILabel, lblNextRfTime);
    WIDGET(SceneObject, btnQuickEnterCtrl);
    WIDGET(SceneObject, btnInvite);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

protected:
    virtual std::optional<WorldEvent> DailyEvent() const { return {}; }
    virtual void RefreshRefreshTipsLabel(); // Each second.
    virtual void Leave() = 0; // For the city.

private:
    void OnClickBtnClose();
};

} // namespace Modules::UI
