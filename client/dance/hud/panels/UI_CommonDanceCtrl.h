#pragma once
#include "client/dance/hud/panels/UI_ScorePanel.h"

namespace Modules::UI {

/// The score panel of ordinary and idol rounds.
class UI_CommonDanceCtrl : public UI_RankingPanel {
    WIDGET(UILabel, totalScoreLbl); // Its parent is shown in idol rounds only.

public:
    void RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex) override;
    void onScoreChange(i32 score, i32 totalNoteScore) override;

private:
    void InitHeads() override;
    Vec3 FirstPlace() const override { return {30, 30, 0}; }
    void RefreshCommonTotalScore();
    void PlaceTotalBelow(int heads);

    std::optional<Vec3> m_totalHome; // The total's place below four heads.
};

} // namespace Modules::UI
