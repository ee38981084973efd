#pragma once
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"

struct Item_t_active;

namespace Modules::UI {

/// A chest that opens at some activeness of the day. It glows while it can be opened.
class UI_ActiveTaskBoxCtrl : public Component {
    WIDGET(UIButton, m_BoxBtn);
    WIDGET(UILabel, m_ActiveValueLbl);
    WIDGET(UISprite, m_ActiveNode);
    WIDGET(SceneObject, m_hadReceive);
    WIDGET(UITexture, m_rewardPicture);
    WIDGET(UILabel, m_rewardCount);

public:
    void Awake() override;
    void InItInfo(const Item_t_active& row);

private:
    void OnClickBtn();

    u32 m_ActiveValue = 0;
    bool m_IsCanGetReward = false;
    ImageSlot m_picture;
    EffectSlot m_effect;
};

/// The quests of the day, and the chests that their activeness opens.
class ActiveTaskCtrl : public TaskTab {
    WIDGET(SceneObject, nodeInfo);
    WIDGET(UILabel, lblOverAllActive);
    WIDGET(UILabel, lblCurrActiveVal);
    WIDGET(UISlider, m_SliderActiveValue);
    WIDGETS(UI_ActiveTaskBoxCtrl, m_ArrayBox, 5);
    WIDGET(SceneObject, activeGrid);
    WIDGET(SceneObject, activePattern);

public:
    void Awake() override;
    void ChooseHandle() override;

private:
    void ShowBoxes();

    CellList<QuestRow> m_rows;
};

} // namespace Modules::UI
