#pragma once
#include "client/dance/charts/ArrowGroups.h"
#include "client/ui/widgets/lists/UICenterGrid.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The arrows of one beat in the dynamic mode, with the bar that fills up to that beat and the credit that it has earned.
class UI_Cell_DynamicKeyGroup : public Component {
    WIDGET(UISprite, scoreRatio);
    WIDGET(UICenterGrid, centerGrid);
    WIDGET(TweenHeight, tHeightPlan);
    WIDGET(TweenAlpha, tAlphaPlan);

public:
    static constexpr std::string_view strFormatArrowName = "arrow_{0}{1}";
    WIDGETS(UISprite, arrows, 3);

    void InitKeys(const Dance::DynamicOneBeatKeys& beat, bool isCrazy, bool isDeath);
    /// Lets the bar grow until the beat, which is so many seconds away.
    void PlayPlanAnim(float oneBeatTime);
    void SetScoreRatio(u32 ratio);
    void MissKeys(i32 beginIndex);

private:
    void OnTHeightPlanFinish();
};

} // namespace Modules::UI
