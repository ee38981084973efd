#pragma once
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GodSacrificeInfo;
struct SacrificeRankInfo;
} // namespace GMClient

namespace Modules::UI {

/// How far the group is in its present stage, from 0 to 1.
double ShareOfStage(const GodSacrificeInfo& info);
/// Returns the share in whole per cent. A stage is complete only at 100%.
std::string StagePercent(double share);

/// What the group has completed since the player began a dance or was told the last time.
enum class RiteNews { Nothing, Stage, God };

/// Tells it in a box, once.
RiteNews TellRiteNews();

/// Shows a member's place and score in the rite. Of a member who has left the group only these two remain.
class FetaRankItemCtrl : public Component {
    WIDGET(UILabel, rankLbl);
    WIDGET(UILabel, scoreLbl);
    WIDGET(PersonCell, m_person);

public:
    void ShowInfo(const SacrificeRankInfo& info);
};

/// Today's attempts at the rite. The button buys one more with gems; the VIP level limits how many.
class BuyFetaTimesCtrl : public Component {
    WIDGET(UIButton, addBtn);
    WIDGET(UILabel, timesLbl);

public:
    void Awake() override;
    void RefreshLeftTimes();

private:
    void OnClickAddBtn();
};

} // namespace Modules::UI
