/*
 * Binds the widgets of the results window, holds the record it shows and defines the event that
 * links its toggle to the rows. The overrides are its entry points: awake wires the buttons, show
 * fills everything in, ready adds the effects and hide clears up. Receive turns the operations of
 * the entry animation into sounds. The private Show methods expect OnShowWnd to have set
 * m_SettlementInfo and m_content.
 */
#pragma once
#include "client/core/events/Messenger.h"
#include "client/dance/settlement/UI_SettlementCellInfo.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Shows how a round has ended. It is opened with a Shared<SettlementInfo> or a Shared<StarlightSettlement>.
class UI_SettlementWnd : public QVNormalWnd {
    WIDGET(PreviewHolder, characterTexCtrl);
    WIDGET(SceneObject, m_GoBackBtn);
    WIDGET(UIToggle, m_Toggle);
    WIDGET(UIAnimation::Actions::ActionRunner, m_actionRunner);
    // ShowGrade also switches this sprite's parent and changes its picture, so the parent must
    // carry a UISprite of its own.
    WIDGET(UISprite, m_SelfLevelSp);
    WIDGET(UISprite, m_WinLoseSp);
    WIDGET(SceneObject, m_EffectLevelRoot);
    WIDGET(SceneObject, m_EffectLower);
    // ShowRows takes its limit from this array's size. In the starlight theatre, four rows mean
    // one result and up to three assisting players.
    WIDGETS(UI_SettlementCellInfo, m_DancersArray, 4);

    WIDGET(SceneObject, commonRewardNode);
    WIDGET(SceneObject, m_RewardRoot);
    WIDGET(UILabel, m_GoldLbl);
    WIDGET(UILabel, m_ExpLbl);
    WIDGET(UILabel, m_PtLbl);
    WIDGET(UISprite, m_Reward01Sp); // Each has the child "_@Label".
    WIDGET(UISprite, m_Reward02Sp);
    WIDGET(UILabel, m_LblUpperLimitTips);
    WIDGET(SceneObject, m_DailyLabel);
    WIDGET(UILabel, m_LblGoldUpperLimit);
    WIDGET(UILabel, m_LblExpUpperLimit);
    WIDGET(UILabel, m_LblCoupleUpperLimit);
    WIDGET(UILabel, m_LblPtUpperLimit);

    WIDGET(UILabel, idolCallLbl);
    WIDGET(SceneObject, fetaNode);
    WIDGET(UILabel, fetaDegreeLbl);
    WIDGET(UILabel, fetaPercentLbl);
    WIDGET(UISprite, fetaDegreeSpr);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    bool Receive(std::string_view operation, std::string_view argument) override;

    // The entry animation calls these.
    void PlaySliderSound();
    void PlayGameGradeSound();

private:
    void ShowModels();
    void ShowInfo();
    void ShowGrade();
    void ShowGains(u32 gold, u32 exp, u32 pt);
    void ShowStarlightGains();
    void ShowRewards();
    void ShowRite();
    void ShowRows();
    Task<> ShowBaby(RoomBaby carried);
    void PlayOutcomeSound();
    void PlayChaAnim();
    void OnToggleChange();
    void OnClickGoBackBtn();

    // It is not null once OnShowWnd has run, which puts an empty record in place of a missing one.
    Shared<SettlementInfo> m_SettlementInfo;
    Shared<StarlightSettlement> m_content; // It is null outside the starlight theatre.
    EffectSlot m_effectObjS, m_lowerEffect;
};

} // namespace Modules::UI

namespace MessengerEventDef {

// The value is the toggle's: true asks the rows for the score, false for the counts.
inline constexpr Event<bool> OnSettlementToggle{"OnSettlementToggle"};

} // namespace MessengerEventDef
