#pragma once
#include "client/dance/hud/panels/UI_ScorePanel.h"
#include "client/ui/animation/ToolkitTweens.h"
#include "client/ui/bricks/ImageSlot.h"

namespace Modules::UI {

/// A dancer's row in the boss panel. It also counts down a skill that has fallen on the dancers.
class UI_DancerHeadInfo_StarBoss : public UI_DancerHeadInfo {
    WIDGET(TweenSpritFill, m_skillCD);

public:
    void InitInfo(const RoomPlayerData& data) override;
    void PlayCDAnim(u32 skillID, float duration);
    void HideCDAnim();
};

/// The score panel of a round against a star boss.
class UI_StarBossDanceCtrl : public UI_RankingPanel {
    WIDGET(UILabel, m_bossName);
    WIDGET(UILabel, m_bossScore);
    WIDGET(UITexture, m_bossIcon);
    WIDGET(TweenSpritFill, m_bossSkillCD);
    WIDGET(TweenLabelInteger, m_dancerScoreScroll);
    WIDGET(TweenLabelInteger, m_bossScoreScroll);
    WIDGET(TweenSliderValue, m_vsSlider);

public:
    bool isBeatBoss = false; // It holds what the last ranking found.

    void OnHide() override;
    void RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex) override;
    void CheckScoreRank() override;

private:
    void InitHeads() override;
    Vec3 FirstPlace() const override { return Vec3(0); }
    void OnQuitHalfwayPlayer(u32 roleID) override;
    void OnRefreshBossScore(i32 total);
    void OnReleasedBossSkill(u32 skillID, float duration);
    void OnCloseBossSkill();
    void ChangeVsSlider();

    i32 m_bossTotalScore = 0;
    ImageSlot m_portrait;
};

} // namespace Modules::UI
