#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/ui/widgets/UI_BaseWidget.h"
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

    std::vector<RewardItemElem> m_rewards; // They wait until the deer goes.
    bool m_inFeedDistance = false;
    Ref<Room::Deer> m_deer;
};

} // namespace Modules::UI
