#pragma once
#include "client/progress/challenge/ClientChallenge.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A chest that opens after so many matches of the day.
class DailyTreasureItemCtrl : public Component {
    WIDGET(UISprite, boxSpr);
    WIDGET(UILabel, degreeLbl);
    WIDGET(RewardList, boxRewards);
    WIDGET(UIButton, getRewardBtn);
    WIDGET(SceneObject, receivedMark);

public:
    void Awake() override;
    void InitInfo(const DancePartyDailyTreasure& entry);

private:
    u32 m_treasureId = 0;
};

} // namespace Modules::UI
