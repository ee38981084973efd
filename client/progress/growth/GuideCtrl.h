#pragma once
#include "client/config/player/LevelTables.h"
#include "client/core/events/Messenger.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A group of suggestions.
class GuideGrowthTagItem : public Component {
    WIDGET(SceneObject, tagT);
    WIDGET(SceneObject, tagF);
    WIDGET(UILabel, tagNameLbl1);
    WIDGET(UILabel, tagNameLbl2);

public:
    void Awake() override;
    void InitInfo(const Config_t_guidance_of_growth::UpGuideGrowthTagItemData& data);
    void SetTagStateByType(u32 type);

private:
    u32 m_currType = 0;
};

/// A suggestion: what the player could do, and a button that leads there.
class GuideItem : public Component {
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, descLbl);
    WIDGET(UILabel, openLvLbl);
    WIDGET(UIButton, goBtn);

public:
    void Awake() override;
    void InitInfo(const Row<Item_t_guidance_of_growth>& row);

private:
    Row<Item_t_guidance_of_growth> m_currConfig;
};

/// The growth guide: groups, and the suggestions of the chosen one. It fills a window of its own and a tab of the task window.
class GuideCtrl : public TaskTab {
    WIDGET(SceneObject, tagGrid);
    WIDGET(SceneObject, tagItem);
    WIDGET(SceneObject, guideGrid);
    WIDGET(SceneObject, guidePattern);
    WIDGET(UIButton, m_BtnGrowthLine);

public:
    void Awake() override;
    void ChooseHandle() override;
    void Refresh() override;

private:
    void SelectTag(u32 type);

    CellList<GuideGrowthTagItem> m_allTag;
    CellList<GuideItem> m_entries;
    u32 m_shownType = 0; // The group whose suggestions are listed.
};

} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<u32> GuideGrowth_SelectTag{"GuideGrowth_SelectTag"};

} // namespace MessengerEventDef
