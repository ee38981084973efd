#pragma once
#include "client/config/app/HelpTables.h"
#include "client/progress/honours/UI_AchCtrl.h"
#include "client/progress/honours/UI_PokedexCtrl.h"
#include "client/progress/honours/UI_TitleCtrl.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The honour window: the ways to the titles, the handbook, the suits and the achievements. All but the handbook open inside it.
class UI_HonorWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UILabel, titleFlagLbl);
    WIDGET(SceneObject, closeBtn);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(SceneObject, mainRunner);
    WIDGET(SceneObject, m_titleEntry);
    WIDGET(SceneObject, m_pokedexEntry);
    WIDGET(SceneObject, m_suitEntry);
    WIDGET(SceneObject, m_achievementEntry);
    WIDGET(UI_AchCtrl, achievementNode);
    WIDGET(UI_TitleCtrl, titleCtrl);
    WIDGET(UI_PokedexCtrl, pokedexCtrl);

public:
    /// The values are the ends of the headings' keys.
    CLASS_ENUM(Panel, i32, Main, Pokedex, Achievements, Titles)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void Show(Panel panel);
    void OnClickClose();
    void OpenAchievements();

    Panel m_panel = Panel::Main;
    HelpType m_curHelpType = HelpType::Honor;
};

} // namespace Modules::UI
