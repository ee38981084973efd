#pragma once
#include "client/dance/hud/panels/UI_DancerHeadInfo.h"

class TweenLabelInteger;

namespace engine {
class TweenSliderValue;
}

namespace Modules::UI {

/// The base of the dance window's score panels. Their subscriptions and repeating calls hang on m_shown.
class UI_ScorePanel : public Component {
public:
    bool IsShow = false;

    virtual void OnShow();
    virtual void OnHide();
    /// Takes a dancer's running total, as the server relays it.
    virtual void RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex) = 0;

protected:
    static constexpr float kRankingPeriod = 5;

    virtual void OnQuitHalfwayPlayer(u32 /*roleID*/) {}
    /// Returns null for a seat that has no head, and says so in the log.
    static UI_DancerHeadInfo* HeadOfSeat(const auto& heads, i32 seat)
    {
        UI_DancerHeadInfo* head = heads.Get(seat);
        if (!head)
            Log::Warning("The score panel has no head for the seat {0}, which is left out", seat);
        return head;
    }
    static void SetScoreScrollVal(TweenLabelInteger& number, i32 value);
    /// Moves a versus slider to the left side's share of both scores, or to the middle while there are none.
    static void ShowShare(TweenSliderValue& slider, i32 left, i32 right);
    static void ResetVersus(TweenLabelInteger& left, TweenLabelInteger& right, TweenSliderValue& slider);

    Lifetime m_shown;
};

/// A score panel whose four heads are ordered by score.
class UI_RankingPanel : public UI_ScorePanel {
public:
    static constexpr float cellHeight = 48;

    void OnShow() override;
    void OnHide() override;
    virtual void CheckScoreRank();
    /// These two show what the own dancer has reached before the server tells it.
    virtual void onScoreChange(i32 score, i32 totalNoteScore);
    void RefreshSelfProgressRatio(i32 round);

protected:
    WIDGETS(UI_DancerHeadInfo, roleHeads, 4); // They are indexed by seat.
    WIDGET(SceneObject, m_transformList);

    /// Fills the heads, which are all hidden at that time.
    virtual void InitHeads() = 0;
    virtual Vec3 FirstPlace() const = 0;
    void OnQuitHalfwayPlayer(u32 roleID) override;
    void ShowDancers();
    /// Returns false if the seat has no head.
    bool ShowScore(i32 pos, i32 score, i32 roundIndex);
    i32 TotalScore() const;

private:
    UI_DancerHeadInfo* OwnHead() const; // It is null for a spectator.

    std::vector<u32> m_rankByRoleid = std::vector<u32>(4);
};

} // namespace Modules::UI
