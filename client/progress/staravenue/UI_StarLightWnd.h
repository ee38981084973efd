/*
 * Declares the star avenue window, which holds one control for each of its three panels and a
 * single m_CurrType that says which of them is current. Server events reach the private handlers,
 * which pass them on to the panel concerned.
 */
#pragma once
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/staravenue/UI_StarLightRaningCtrl.h"
#include "client/progress/staravenue/UI_StarLightRoadCtrl.h"
#include "client/progress/staravenue/UI_StarLightTaskCtrl.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace GMClient {
struct GameMsg_C2S_ActivityStarAvenueReward;
struct GameMsg_S2C_SubmitQuestRes;
} // namespace GMClient

namespace Modules::UI {

// The values double as tab numbers: Road is 1, Task 2 and Raning 3. Mix and Max have no panel, so
// a new tab needs a value between them and a branch in ShowCurrentTypeItem.
enum class StarLightFilter_Main : int { Mix, Road, Task, Raning, Max };

/// The star avenue: its road of rewards, its quests and its ranking.
class UI_StarLightWnd : public QVFullScreenWnd, public ILittleRedPointable, public ShowsQuests {
    WIDGET(UI_TagManager, m_StarLightTagManager);
    WIDGET(SceneObject, m_TxBG);
    WIDGET(SceneObject, m_TxBGRank);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnRecharge);
    WIDGET(SceneObject, m_BtnBuyLevel);
    WIDGET(UILabel, m_LabelDec);
    WIDGET(UI_StarLightRoadCtrl, m_RoadCtrl);
    WIDGET(UI_StarLightTaskCtrl, m_TaskCtrl);
    WIDGET(UI_StarLightRaningCtrl, m_RaningCtrl);

public:
    static void Create();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    // Shows the current panel from the start, unlike Refresh.
    void ShowCurrentTypeItem();
    void Refresh(); // What the player looks at stays where it is.
    void SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply);
    void OnClaimed(const GameMsg_C2S_ActivityStarAvenueReward& claim);

    StarLightFilter_Main m_CurrType = StarLightFilter_Main::Road;
};

} // namespace Modules::UI
