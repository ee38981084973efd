#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/GoodsItemCtrl.h"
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

protected:
    virtual void ShowRewards(CellList<GoodsItemCtrl>& rewards);
    void Fill();

private:
    void OnClickBtnOpen();

    CellList<GoodsItemCtrl> m_rewards;
    bool m_isShow = false;
};

/// The same drawer for what an egg may hold, at first the one on the left.
class UI_SpiritHatchRewardPreview : public UI_MagicArrayRewardPreview {
public:
    void Awake() override;
    void SetChooseEggIndex(i32 chooseIndex);

protected:
    void ShowRewards(CellList<GoodsItemCtrl>& rewards) override;

private:
    i32 m_nowIndex = 0;
};

} // namespace Modules::UI
