#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/pets/babies/study/BabyAbilities.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A level and what it unlocks.
class BabyPowerRow : public Component {
    WIDGET(UILabel, m_levelText);
    WIDGET(UILabel, m_unlockText);
    WIDGET(SceneObject, m_reachedMark);

public:
    void Show(const BabyAbilityLevel& level, bool isReached);
};

/// What the levels of an ability unlock. Those above the baby's own are grey.
class UI_BabyPowerDetailWnd : public BabyDialog {
    WIDGET(SceneObject, m_objTemplate);
    WIDGET(SceneObject, m_grid);
    WIDGET(UILabel, m_labelLevel);
    WIDGET(UILabel, m_labelAction);

public:
    struct Content {
        EBabyAbilityType m_type{};
        Sex_Type m_sex{};
        u32 m_level = 0;
    };

    static void Create(const Content& content);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<BabyPowerRow> m_levels;
};

} // namespace Modules::UI
