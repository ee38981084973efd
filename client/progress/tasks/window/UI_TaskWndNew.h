#pragma once
#include "client/progress/growth/GuideCtrl.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/progress/tasks/window/ActiveTaskCtrl.h"
#include "client/progress/tasks/window/MainTaskCtrl.h"
#include "client/progress/tasks/window/RandomTaskCtrl.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/TabPages.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMsg_S2C_GetQuestRewardRes;
struct GameMsg_S2C_SubmitQuestRes;
} // namespace GMClient

/// What the task window may be opened with. A plain number for the tab will do as well.
struct TaskExtendData {
    i32 tagIndex = 1;
};

namespace Modules::UI {

/// The quests of all kinds, in tabs. It opens on the tab that the player saw last, unless the caller names one.
class UI_TaskWndNew : public QVFullScreenWnd, public ILittleRedPointable, public LanguageFollower, public ShowsQuests {
    WIDGET(UIButton, gobackBtn);
    WIDGET(UIButton, BtnHelp);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(MainTaskCtrl, mainTaskCtrl);
    WIDGET(ActiveTaskCtrl, activeTaskCtrl);
    WIDGET(RandomTaskCtrl, randomTaskCtrl);
    WIDGET(TaskTab, coupleTaskCtrl);
    WIDGET(TaskTab, familyTaskCtrl);
    WIDGET(GuideCtrl, guideCtrl);

public:
    enum Tab { Main = 1, Active, Random, Couple, Family, Guide };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void OnLanguageSwitched() override { RefreshTaskInfo(); }
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void SelectTag(int index);
    void RefreshLoveTagStatus(bool active);
    void RefreshWndStatusAfterBreakMarriage();

private:
    TaskTab* TabOf(int index);
    static bool HasCoupleQuests();
    void RefreshTaskInfo();
    void SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply);
    void GetRewardBoxRes(const GameMsg_S2C_GetQuestRewardRes& reply);
    void ClockCoBackBtn();

    TabPages m_pages;
};

} // namespace Modules::UI
