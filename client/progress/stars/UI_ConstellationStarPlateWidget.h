#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

struct Item_t_star_sign;
namespace GMClient {
struct GameMsg_S2C_StarSign_OpenChartRes;
}

namespace Modules::UI {

/// The page of the star plate. Star charts pay for one draw or for ten, and the plate turns unless the player skips that.
class UI_ConstellationStarPlateWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_effectParent);
    WIDGET(TweenRotation, m_plate);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UILabel, m_labelPlateName);
    WIDGET(SceneObject, m_raisedOdds);
    WIDGET(UIButton, m_btnOnce);
    WIDGET(UIButton, m_btnTen);
    WIDGET(UIButton, m_btnPreview);
    WIDGET(UIButton, m_btnSkip);
    WIDGET(UISprite, m_spriteSkip);

public:
    void Awake() override;
    void OnDisable() override;
    void Reset();

private:
    void ShowEffect(bool isTurning);
    void ShowSkip();
    void CallChart(u32 count);
    void OnChartCallRes(const GameMsg_S2C_StarSign_OpenChartRes& reply);
    Task<> Turn(UnseenRewards rewards);
    void ShowRewards(const std::vector<RewardItemElem>& rewards);
    void WatchRewards();

    EffectSlot m_effect;
    bool m_isTurning = false;
    Lifetime m_turn;
};

} // namespace Modules::UI
