#pragma once
#include "client/progress/honours/HonorRecords.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One chain of achievements. It names the step that the player works on; a tap opens the chain.
class UI_Cell_AchievementItem : public UI_BaseWidget, public ILittleRedPointable {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, stepLbl);
    WIDGET(UISlider, progressBar);
    WIDGET(SceneObject, itemBtn);

public:
    void Awake() override;
    void ShowUI(const AchievementItemInfo& data);
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void OpenChain();

    Row<Item_t_achievement> m_currConfig;
    ImageSlot m_icon;
    bool m_hasRedDot = false;
};

/// One achievement with its points, its title, and either its progress or its date.
class UI_AchievementEventItem : public UI_BaseWidget {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, descLbl);
    WIDGET(UILabel, pointLbl);
    WIDGET(SceneObject, titleNode);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, timeLbl);
    WIDGET(UISlider, slider);
    WIDGET(UILabel, barLbl);

public:
    void ShowUI(const AchievementItemInfo& data);

private:
    ImageSlot m_icon;
};

/// A card that celebrates an achievement.
class UI_AchievementAchieveItem : public UI_BaseWidget {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, descLbl);
    WIDGET(UILabel, pointLbl);
    WIDGET(SceneObject, titleNode);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, timeLbl);

public:
    void ShowUI(const AchievementItemInfo& data);

private:
    ImageSlot m_icon;
};

/// One group of achievements on a profile, with the points that were earned in it.
class UI_Cell_Achievement : public UI_BaseWidget {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, achNameLbl);
    WIDGET(UILabel, valLbl);

public:
    void ShowUI(const PernalShowAchievementItem& data, u32 points);

private:
    ImageSlot m_icon;
};

/// The strip of all groups on a profile.
class UIInfoCtrl_Achievement : public UI_BaseWidget {
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_template);
    WIDGET(UILabel, m_LabelAchievement);

public:
    void ResetMine();
    void ResetOther(const std::vector<u32>& completedIds);

private:
    void ResetAchievement(const std::vector<PernalShowAchievementItem>& groups, const std::vector<u32>& points);

    CellList<UI_Cell_Achievement> m_CellAchievementList;
};

} // namespace Modules::UI
