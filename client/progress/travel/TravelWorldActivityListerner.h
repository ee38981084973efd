#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The plane on the chat strip. It counts the world tour's running events and opens the travel window at the first of them.
class TravelWorldActivityListerner : public Component {
    WIDGET(UIButton, BtnPlane);
    WIDGET(UILabel, ActivitiesCount);

public:
    void Awake() override;
    void Init(i32 activityCount, i32 firstOpenIndex);
    /// Counts the events that run now. The plane hides when there is none, and in the town and on the beach.
    void Refresh();

private:
    i32 m_firstOpenIndex = 0;
};

} // namespace Modules::UI
