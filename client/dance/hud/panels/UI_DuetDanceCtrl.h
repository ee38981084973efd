#pragma once
#include "client/dance/hud/panels/UI_ScorePanel.h"
#include "client/ui/bricks/PoolByKind.h"
#include "engine/ui/UISprite.h"

enum class ERoomTeamColor : int;

namespace Modules::UI {

/// A heart that flies along a curve and fades on its way.
class UI_Cell_LoveAnim : public Component {
public:
    static constexpr float moveTimeSeed = 3; // It is the speed, in world units a second.

    void Play(const Vec3& begin, const Vec3& end, Callback<UI_Cell_LoveAnim*> onFinish);
    bool IsPlay() const { return m_isPlay; }
    void Update() override;

private:
    Vec3 m_bPos{0}, m_ePos{0}, m_a0Pos{0}; // The last is the curve's control point.
    float m_moveTime = 0, m_dtTime = 0;
    bool m_isPlay = false;
    Callback<UI_Cell_LoveAnim*> m_onFinishAnim;
};

/// One couple in the duet panel.
class UI_DuetDance_Team : public Component {
    WIDGET(UI_DancerHeadInfo, leftHeads);
    WIDGET(UI_DancerHeadInfo, rightHeads);
    WIDGET(SceneObject, leftExitTag);
    WIDGET(SceneObject, rightExitTag);
    WIDGET(SceneObject, leadingObj);
    WIDGET(UILabel, lblHeartValue);
    WIDGET(UISprite, spHeart);
    WIDGET(UISprite, spTeamBG);

public:
    ERoomTeamColor teamColor{};

    void Clear();
    void InitCell(const RoomPlayerData& playerData, i32 index);
    void RefreshScore(i32 pos, i32 score, i32 roundIndex);
    void CheckLeading(u32 otherLove);
    void ShowQuitHalfwayTag(u32 roleID);
    // These return whether the team holds that player.
    bool RefreshSelfLoveValue(u32 val);
    bool RefreshOtherLoveValue(u32 roleID, u32 val);
    void RefreshSpLoveRatio(u32 maxVal);

    bool IsSelfTeam() const { return leftHeads->IsSelf || rightHeads->IsSelf; }
    u32 TeamLoveValue() const { return m_leftLoveValue + m_rightLoveValue; }
    i64 TeamScore() const; // It only breaks ties of love.
    Vec3 HeartPosition() const { return spHeart->Object().Position(); }

private:
    u32 m_leftLoveValue = 0, m_rightLoveValue = 0;
};

/// The score panel of couple rounds.
class UI_DuetDanceCtrl : public UI_ScorePanel {
    WIDGET(UI_DuetDance_Team, team1);
    WIDGET(UI_DuetDance_Team, team2);
    WIDGET(SceneObject, loveTemplate);

public:
    void OnShow() override;
    void RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex) override;
    void PlayLoveFlyAnim(const std::vector<Vec3>& startList, const Vec3& endPos);

private:
    std::array<UI_DuetDance_Team*, 2> Teams() const { return {&*team1, &*team2}; }
    void OnQuitHalfwayPlayer(u32 roleID) override;
    void OnRefreshSelfLoveValue(u32 val, u32 max);
    void OnRefreshPlayerLoveValue(u32 roleID, u32 val, u32 max);
    void OnShowLoveFlyAnim(const std::vector<Vec3>& points);
    void OnLoveAnimFinish(UI_Cell_LoveAnim* heart);
    void ChangeTeamPosition();

    ERoomTeamColor m_myTeamColor{};
    Own<PoolByKind> m_lovePools = New<PoolByKind>();
};

} // namespace Modules::UI
