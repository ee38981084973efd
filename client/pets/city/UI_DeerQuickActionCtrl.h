#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"

namespace Room {
class Deer;
}

namespace Modules::UI {

/// The two buttons that come up when the player taps a deer at his side.
class UI_DeerQuickActionCtrl : public UI_BaseWidget {
    WIDGET(UIButton, m_btnDaut);
    WIDGET(UIButton, m_btnFeed);

public:
    void Awake() override;
    void SetIsShow(bool value) override;

private:
    void TryShow(SceneObject* clicked);
    void InteractDeer(bool isFeeding);
    void OnInteractionFinished();
    Task<> AwaitDeer(UnseenRewards rewards);

    bool m_inFeedDistance = false, m_isDeerDone = false;
    Ref<Room::Deer> m_deer;
};

} // namespace Modules::UI
