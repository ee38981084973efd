#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/RewardList.h"

struct Item_t_baby_star;

namespace Modules::UI {

/// A star sign with its two times.
class BabyStarRow : public Component {
    WIDGET(UISprite, m_starPicture);
    WIDGET(UILabel, m_starName);
    WIDGET(UILabel, m_firstTime);
    WIDGET(UILabel, m_secondTime);
    WIDGET(SceneObject, m_nowMark);

public:
    void Show(const Item_t_baby_star& star, bool isNow);
};

/// Tells which moment of birth gives which star sign.
class UI_BabyStarDetailWnd : public BabyDialog {
    WIDGET(SceneObject, m_objTemplate);
    WIDGET(SceneObject, m_grid);
    WIDGET(UILabel, m_labelTime);

public:
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void RefreshTime();

    CellList<BabyStarRow> m_stars;
    Row<Item_t_baby_star> m_current;
};

/// Shows what the babies' game can give.
class UI_BabyRewardsPreviewWnd : public BabyDialog {
    WIDGET(RewardList, m_rewards);

public:
    static void Create();

    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
