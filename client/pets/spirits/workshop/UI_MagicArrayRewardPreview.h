#pragma once
#include "client/items/goods/GoodsItemCtrl.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// A drawer that lists all that the array can make.
class UI_MagicArrayRewardPreview : public Component {
    WIDGET(SceneObject, btnOpen);
    WIDGET(SceneObject, closeCollider);
    WIDGET(TweenPosition, tpRoot);
    WIDGET(SceneObject, m_rewardGrid);
    WIDGET(SceneObject, m_rewardPattern);

public:
    void Awake() override;
    void Show();

private:
    void OnClickBtnOpen();

    CellList<GoodsItemCtrl> m_rewards;
    bool m_isShow = false;
};

} // namespace Modules::UI
