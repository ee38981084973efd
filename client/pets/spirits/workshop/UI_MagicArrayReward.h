#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// Shows what the array has made. More than one gift is a lucky strike.
class UI_MagicArrayReward : public Component {
    WIDGET(SceneObject, root);
    WIDGET(SceneObject, m_rewardGrid);
    WIDGET(SceneObject, m_rewardPattern);
    WIDGET(TweenScale, tsCrit);
    WIDGET(SceneObject, btnRoot);
    WIDGET(UIButton, btnOK);

public:
    void Show(const std::vector<u16>& magicIDs, Callback<> onClosed);
    void Hide();

private:
    Task<> Reveal(bool isCrit);

    CellList<GoodsItemCtrl> m_rewards;
};

} // namespace Modules::UI
