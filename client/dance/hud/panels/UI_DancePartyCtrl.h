#pragma once
#include "client/dance/hud/panels/UI_ScorePanel.h"
#include "client/ui/animation/ToolkitTweens.h"

namespace Modules::UI {

/// The score panel of a dance party's duel: two heads, their rolling scores and a versus slider.
class UI_DancePartyCtrl : public UI_ScorePanel {
    WIDGETS(UI_DancerHeadInfo, roleHeads, 2); // They are indexed by seat.
    WIDGET(TweenLabelInteger, lRoleScoreScroll);
    WIDGET(TweenLabelInteger, rRoleScoreScroll);
    WIDGET(TweenSliderValue, m_TweenSliderScore);

public:
    void OnShow() override;
    void OnHide() override;
    void RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex) override;

private:
    void onScoreChange(i32 score, i32 totalNoteScore);
    void ChangeVsSlider();

    bool m_selfIsLeft = true;
    i32 m_selfScore = 0, m_otherScore = 0;
};

} // namespace Modules::UI
