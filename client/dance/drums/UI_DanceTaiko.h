#pragma once
#include <deque>

#include "client/dance/drums/DanceTaikoController.h"
#include "client/dance/hud/UI_Dance_ComboLv.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// A reward's mark on the soul bar.
class UI_Cell_SoulReward : public Component {
public:
    WIDGET(UISprite, spReward);
    WIDGET(UILabel, lblRewardCount);
    i32 SoulValue = 0;

    void SetState(bool isLight) { spReward->SetSprite(isLight ? "sp_reward_light" : "sp_reward_unlight"); }
};

/// The drum game's window for one song. It deactivates itself once it has loaded, and the room activates it when the music
/// begins. Without a playable chart it leaves the dance position and closes.
class UI_DanceTaiko : public QVNormalWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(SceneObject, btnLeft);
    WIDGET(SceneObject, btnRight);
    WIDGETS(UI_Dance_ComboLv, combolvlObjs, 4);
    WIDGET(SceneObject, m_ComboNode);
    WIDGET(TweenAlpha, taLine);
    WIDGET(UISlider, hunBar);
    WIDGET(SceneObject, noteRoot);
    WIDGET(SceneObject, beginPos);
    WIDGET(SceneObject, judgePos);
    WIDGET(SceneObject, flyNoteRoot);
    WIDGET(SceneObject, flyNote);
    WIDGET(SceneObject, flyCenter);
    WIDGET(SceneObject, flyEnd);
    WIDGET(SceneObject, judgeEffRoot);
    WIDGET(SceneObject, singleNote);
    WIDGET(SceneObject, longNote);
    WIDGET(SceneObject, sliderNote);
    WIDGETS(UI_Cell_SoulReward, soulCellRewards, 3);
    WIDGET(SceneObject, songNameEffectRoot);
    WIDGET(UILabel, m_SongNameLbl);
    WIDGET(UILabel, m_SongCDLbl);
    WIDGET(UIButton, m_ChatBtn);
    WIDGET(UIToggle, m_ToggleAudioEffect);
    WIDGET(SceneObject, m_btnList);
    WIDGET(UIButton, m_btnHideBtnList);
    WIDGET(SceneObject, m_btnShowBtnList);
    WIDGET(UILabel, lblLimitUp);
    WIDGET(UILabel, lblAddValue);

public:
    struct TaikoDanceParam {
        u32 musicID = 10001;
        i32 diff = 1;
    };
    static constexpr Event<> SendMsgUpdateSoul{"SendMsgUpdateSoul"}; // The room asks for the song's soul to be reported.

    static void CreateUI(u32 musicID, i32 diff);
    Dance::DanceTaikoController& Controller() const { return *m_taikoCtrl; }

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void Update() override;

private:
    enum Effect { kLeftDrum, kRightDrum, kJudgeMark, kSoulBar, kSongName, kEffects };

    Task<> Load(TaikoDanceParam song);
    void BindDrum(SceneObject& drum, eTaikoDirection side);
    void BindButtons();
    void Hit(eTaikoDirection side, bool isSlider);
    void FlyFinished(UITweener* tween);
    void ShowRewardMarks();
    void RefreshSoulUI(i32 unreported);
    void ReportSoul();
    void OnChangeComboLvl(i32 level);
    void OnComboAdd(u32 combo, float rate);
    void RefreshCoinValue();
    void RefreshSongTime();
    void ApplyEffectVolume();
    void OnClickClose();

    Own<Dance::DanceTaikoController> m_taikoCtrl;
    Common::Loads m_loads;
    std::array<EffectSlot, kEffects> m_effects;
    PoolByKind m_flyNoteQueue;
    Ref<UI_Dance_ComboLv> m_comboFrame;
    u32 m_maxCoinValue = 0, m_currentCombo = 0;
    float m_currentComboRate = 1;
    std::deque<i32> m_stepSoulQueue;
    i32 m_roundTotalSoul = 0, m_reportedSoul = 0, m_maxSoulValue = 1000, m_todaySoulValue = 0;
    i32 m_soulInToday = 0; // This much of the song's soul is part of m_todaySoulValue already.
    std::array<std::optional<Vec2>, 2> m_pressPos; // Each drum keeps where it was pressed, while that press may still swipe.
    Vec2 m_btnPressPos{0};
};

} // namespace Modules::UI
