#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/tips/LittleTipsComponet.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"

struct Item_t_star_sign_skill;

namespace Modules::UI {

/// A skill of a boss. A press tells what it does.
class UI_ConstellationBossSkillCell : public UI_BaseWidget {
    WIDGET(UISprite, m_skillIcon);
    WIDGET(UILabel, m_skillName);
    OPTIONAL_WIDGET(LittleTipsComponet, m_skillTip);

public:
    void Show(const Item_t_star_sign_skill& row);
    void Hide() { SetIsShow(false); }
};

/// The profile of a sign's boss.
class UI_ConstellationBossInfoWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UITexture, m_background);
    WIDGET(PreviewHolder, m_character);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelGuard);
    WIDGET(UILabel, m_labelBlood);
    WIDGET(UILabel, m_labelHobby);
    WIDGET(UILabel, m_labelCharacter);
    WIDGETS(UI_ConstellationBossSkillCell, m_skills, 3);

public:
    static void Create(u32 signID); // 0 stands for the current sign.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    ImageSlot m_backgroundImage;
};

/// What the victory over a sign's boss can give. The window data is the sign; none or 0 stands for the current one.
class UI_ConstellationBossDropWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animWindow);
    WIDGET(SceneObject, m_btnClose);
    WIDGET(RewardList, m_rewards);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

/// Explains the challenge of the bosses.
class ui_tips_Constellation : public QVNormalWnd {
    WIDGET(SceneObject, m_btnClose);

public:
    void InitWndOnAwake() override;
};

/// Tells that the next sign and its star plate have opened.
class UI_ConstellationUnlockStarPlateWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_modelBackground);

public:
    static void Create();

    void InitWndOnAwake() override;
};

} // namespace Modules::UI
