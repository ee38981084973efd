#pragma once
#include "client/config/progress/ChallengeTables.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// A grade with its rewards, in the preview.
class BulimRewardRowCellCtrl : public Component {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, diffRangeLbl);
    WIDGET(RewardList, seasonRewards);
    WIDGET(RewardList, danGradeRewards);

public:
    void Init(const Item_t_challenge_grade& row);

private:
    ImageSlot m_iconAsset;
};

} // namespace Modules::UI
