/*
 * Declares the window that stays up during a round, with its widgets and the state it keeps
 * between events. The window overrides are the entry points, and the handlers for combo, score,
 * show time and buttons are private, so they can only be hooked up from inside the class. The
 * score panels share the type UI_ScorePanel, which lets Panels() hand them out as one list. The
 * switch for the star strip is static, so it can be set without a window at hand.
 */
#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/hud/UI_Cell_DropStar.h"
#include "client/dance/hud/UI_Dance_ComboLv.h"
#include "client/dance/hud/panels/UI_ScorePanel.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The head-up display of every round: the song and its clock, the combo, a score panel and the buttons.
/// It is opened with the round's eDanceGameType.
class UI_Dance : public QVNormalWnd {
    WIDGET(SceneObject, m_btnList);
    WIDGET(SceneObject, m_btnHideBtnList);
    WIDGET(SceneObject, m_btnShowBtnList);
    WIDGET(SceneObject, m_btnBack);
    WIDGET(SceneObject, m_ChatBtn);
    WIDGET(UIToggle, m_ToggleScene);
    WIDGET(UIToggle, m_ToggleCam);
    WIDGET(UIToggle, m_ToggleMusic);
    WIDGET(UIToggle, m_ToggleNpc);
    WIDGET(UILabel, m_SongNameLbl);
    WIDGET(UILabel, m_SongCDLbl);
    WIDGET(SceneObject, bgObj);
    WIDGET(SceneObject, m_ComboNode);
    // These four and comboLvCouple have one type, so UseComboFrame can take whichever frame is
    // wanted.
    WIDGETS(UI_Dance_ComboLv, combolvlObjs, 4);
    WIDGET(UI_Dance_ComboLv, comboLvCouple);
    WIDGET(UI_ScorePanel, m_CommonCtrl);
    WIDGET(UI_ScorePanel, m_StarBossCtrl);
    WIDGET(UI_ScorePanel, m_DancePartyCtrl);
    WIDGET(UI_ScorePanel, m_DuetDanceCtrl);
    WIDGET(SceneObject, starDropRoot);
    WIDGET(TweenSliderValue, ts_StarSlider);
    WIDGETS(UI_Cell_DropStar, dropStarArray, 4);
    WIDGET(UIAnimation::Actions::ActionRunner, m_ActionRunner);
    WIDGET(UIAnimation::Actions::ActionRunner, critAction);
    WIDGET(UILabel, lblCritScores);
    WIDGET(SceneObject, whiteLight);

public:
    // Colour channels run from 0 to 1, hence the division: 180 / 255.0f is about 0.71. The divisor
    // must stay a float, because 180 / 255 in integers would be 0.
    static constexpr std::array<Color, 4> ComboLblColors{{{180 / 255.0f, 245 / 255.0f, 1, 1}, {1, 133 / 255.0f, 236 / 255.0f, 1},
        {252 / 255.0f, 235 / 255.0f, 71 / 255.0f, 1}, {252 / 255.0f, 109 / 255.0f, 109 / 255.0f, 1}}};

    /// The star strip is off unless a script turns it on.
    static bool IsShowStarCount();
    static void SetIsShowStarCount(bool isShown);

    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;

private:
    void InitInfo();
    // The array's size must match the number of UI_ScorePanel widgets above, so a further panel
    // means changing the 4 too.
    std::array<UI_ScorePanel*, 4> Panels() const;
    void ShowTimeLeft(i32 seconds);

    void onComboChange(u32 combo, float comboRate);
    void onComboStop();
    void OnChangeComboLvl(i32 level);
    void OnChangeCoupleComboLvl();
    void UseComboFrame(UI_Dance_ComboLv& frame);

    void ShowStarCount();
    void OnChangeSelfScore(i32 score, i32 totalNoteScore);
    void OnShowCritScores(i32 bonus);
    void OnFinishCritAction();
    void OnBeginShowTime();
    void OnEndShowTime();
    void ShowTimeHideStage();
    void ShowLight();
    void HideLight();
    void ShowResultEffect();

    // The buttons (DanceButtons.cpp)
    void InitButtons();
    void OnClickHideBtnList();
    void OnShowBtnListPress();
    void OnShowBtnListDrag();
    void ShowNpcToggle();
    void HideAllToggleBtn();
    void OnClickSceneToggle();
    void OnClickCamToggle();
    void OnClickMusicToggle();
    void OnClickNpcToggle();
    void onClickBackBtn();
    void OkHandle();
    void onClickChatBtn();

    eDanceGameType m_danceType = eDanceGameType::Common;
    // It is empty until a frame has been chosen, unlike the widgets it can refer to.
    Ref<UI_Dance_ComboLv> m_comboFrame;
    u32 m_currentCombo = 0;
    float m_currentComboRate = 1;
    bool m_isInShowTime = false;
    float m_maxDropStarValue = 0; // It is 0 while the star strip is hidden.
    // No real time left is negative, so -1 cannot be mistaken for a clock that stands at 0.
    i32 m_secondsLeft = -1;
    Vec2 m_pressPos{0};
    EffectSlot m_decoration;
    EffectSlot m_allPerfectEffect, m_allCombeEffect, m_completeEffect, m_wonderEffect;
};

} // namespace Modules::UI
