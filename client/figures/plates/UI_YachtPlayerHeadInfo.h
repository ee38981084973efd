#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// What a blessing game shows over a head in place of the name plate: a guest's score, or the mark of a host to aim at.
class UI_YachtPlayerHeadInfo : public Component {
    WIDGET(UILabel, m_PlayerName);
    WIDGET(SceneObject, scoreRoot);
    WIDGET(UILabel, m_Score);
    WIDGET(TweenScale, tsScore);
    WIDGET(SceneObject, Aim);

public:
    void SetName(const std::string& text);
    void SetScore(u32 score);
    void SetAimShow(bool isShow);

private:
    u32 m_currentScore = 0;
    EffectSlot m_targetEffectAsset;
};

} // namespace Modules::UI
