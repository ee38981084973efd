#pragma once
#include "client/dance/arrows/ArrowsWnd.h"
#include "client/dance/arrows/dynamic/UI_Cell_DynamicKeyGroup.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A direction key of the dynamic mode. It tells the window above it of each press.
class UI_DynamicDrumBeat : public Component, public UITouchHandler {
public:
    eDynamicArrowDir beatType = eDynamicArrowDir::LeftUp;
    SETTINGS(beatType)

    void OnPress(bool isDown) override;
};

/// The window of the dynamic mode. Its ticks and judge windows follow the music clock, counted in beats from a group's
/// display time: four beats of count-in, then one for each cell, then the result.
class UI_DanceDynamic : public ArrowsWnd {
    WIDGET(SceneObject, uiRoot);
    WIDGET(SceneObject, metronomeRoot);
    WIDGET(SceneObject, arrowsRoot);
    WIDGET(SceneObject, crazyDoubleNumb);
    WIDGET(SceneObject, loveRoot);
    WIDGET(UISprite, spBeatNumb);
    WIDGET(UISprite, spBeat1);
    WIDGET(UISprite, spBeat2);
    WIDGET(TweenAlpha, tAlphaBeat);
    WIDGET(TweenAlpha, tAlphaAllKey);
    WIDGET(TweenAlpha, taBGFrame);
    WIDGET(TweenAlpha, taLeftBG);
    WIDGET(TweenAlpha, taRightBG);
    WIDGETS(UI_Cell_DynamicKeyGroup, keyGroups, 4);
    WIDGETS(SceneObject, transBtnArrows, 4); // They are in the order of eDynamicArrowDir.

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;
    void OnDrumDown(eDynamicArrowDir dir);
    void HideAllLove();

private:
    void LoadUIEff() override;
    void OnDynamicDisplay(DynamicGroup& group, float beat, bool death);
    void OnShowJudgeLevelEffect(eNoteJudgeLevel level, u16 perfectCount, i32 comboLevel);
    void OnShowDynUI();
    void OnHideDynUI();

    float TimeOfTick(i32 tick) const { return m_curGroup->displayTime + static_cast<float>(tick) * m_oneBeatTime; }
    void Repeating4Beat(i32 tick);
    void CountIn(i32 tick);
    void ShowCenterArrows();
    void ShowBeat(i32 index);
    void CloseBeat();
    void InvokeHideArrowRoot();
    void ShowComboEffect(bool isShown);
    void OpenLove(i32 index, const Vec3& position);
    void FlyLove();
    Dance::DynamicOneBeatKeys* OpenBeat() const; // It is null while no beat takes keys.
    UI_Cell_DynamicKeyGroup& CellOf(i32 beatIndex) const { return keyGroups[beatIndex % keyGroups.size()]; }

    DynamicGroup* m_curGroup = nullptr; // The controller owns it, and hides the window before it lets go of it.
    i32 m_nextTick = 0; // The first group begins at -4, with a count-in without numbers.
    float m_oneBeatTime = 0;
    bool m_isDeath = false;
    std::array<EffectSlot, 3> m_hitBoomList; // There is one for each arrow of a beat.
    std::array<EffectSlot, 4> m_keyEffects;
    EffectSlot m_crazyTime;
};

} // namespace Modules::UI
