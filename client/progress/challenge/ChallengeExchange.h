#pragma once
#include "client/items/shops/FittingRoom.h"
#include "client/progress/challenge/ExchangeGoodItemCtrl.h"
#include "client/ui/bricks/CellList.h"

namespace Modules::UI {

/// Prizes for party points, beside an avatar that tries them on.
class ChallengeExchange : public Component {
    WIDGET(FittingRoom, m_fitting);
    WIDGET(SceneObject, exchangeGrid);
    WIDGET(SceneObject, exchangePattern);
    WIDGET(UILabel, pointsLbl);
    WIDGET(UILabel, needDiaCountLbl);
    WIDGET(UIButton, refreshGoodListBtn);

public:
    void Awake() override;
    void OnEnable() override;
    void Open();
    void Refresh(); // The server has told something new.
    void Close() { m_fitting->Close(); }

private:
    void Choose(const ExchangeGoodItemCtrl& prize);
    void ShowMarks();

    CellList<ExchangeGoodItemCtrl> m_goods;
    u32 m_chosen = 0; // A row of t_challenge_exchange, or 0.
};

} // namespace Modules::UI
