#pragma once
#include "client/progress/challenge/BulimRewardRowCellCtrl.h"
#include "client/progress/challenge/ChallengeExchange.h"
#include "client/progress/challenge/ChallengeMatch.h"
#include "client/progress/challenge/DailyTreasureItemCtrl.h"
#include "client/progress/challenge/MainItemCtrl.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The challenge hall: an entrance for each kind of challenge, and the page of the ranked one. That page leads to the rules,
/// the rewards, the chests and the exchange, and looks for an opponent.
class UI_BulimGatherWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UIButton, goBackBtn);
    WIDGET(UILabel, uiTitleLbl);
    WIDGET(SceneObject, upNode);
    WIDGET(SceneObject, mainNode);
    WIDGETS(MainItemCtrl, mainItemArray, 3);

    WIDGET(SceneObject, bulimNode);
    WIDGET(UILabel, seasonTimeLbl);
    WIDGET(UILabel, countDowmTimeLbl);
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, gradeNameLbl);
    WIDGETS(UISprite, starSprArray, 3);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UIButton, bulimRuleBtn);
    WIDGET(UIButton, openDailyBoxBtn);
    WIDGET(UIButton, previewRewardBtn);
    WIDGET(UIButton, integrationBtn);
    WIDGET(UIButton, rankIntegrationBtn);
    WIDGET(UIButton, matchBtn);

    WIDGET(SceneObject, rewardNode);
    WIDGET(SceneObject, rewardGrid);
    WIDGET(SceneObject, rewardPattern);
    WIDGET(SceneObject, dailyBoxInfoNode);
    WIDGET(SceneObject, treasureGrid);
    WIDGET(SceneObject, treasurePattern);
    WIDGET(ChallengeExchange, integrationInfoNode);
    WIDGET(ChallengeMatch, matchNode);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void SetWorldAvtive(bool state); // Hides the city's window and brings it back, for scripts.

private:
    void ShowOnly(SceneObject& page);
    void ShowMainItem();
    void ShowChallengeDetailInfo(eChangeType type);
    void RefreshDanPartyMainInfo();
    /// The server has told the election's state, or has not.
    void OnElection(bool isKnown);
    void TellNews(); // The rewards of a new grade, and the offer to keep the last one.
    void ShowRewards();
    void ShowTreasures();
    void ShowExchange();
    void ClickBack();
    void StartMatch();

    Ref<SceneObject> m_page;
    ImageSlot m_emblem;
    CellList<BulimRewardRowCellCtrl> m_grades;
    CellList<DailyTreasureItemCtrl> m_treasures;
};

} // namespace Modules::UI
