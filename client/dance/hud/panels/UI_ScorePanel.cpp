/*
 * Keeps the dance window's score panels in step with the round's messages and orders the heads of
 * the ranking kind. A panel subscribes in OnShow and drops its subscriptions in OnHide by ending
 * m_shown. In a ranking panel a new score only changes a head's number; CheckScoreRank later reads
 * those numbers, sorts the active heads, moves them and broadcasts the order. It runs on showing,
 * on a message, every five seconds and when a dancer leaves.
 */
#include "client/dance/hud/panels/UI_ScorePanel.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/animation/ToolkitTweens.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

void UI_ScorePanel::OnShow()
{
    // Showing a panel twice must not subscribe it twice, so the former subscriptions end first.
    m_shown.End();
    IsShow = true;
    Object().SetActive(true);
    Messenger::AddListener(MessengerEventDef::SyncRoomPlayerRoundScore, {m_shown, this, &UI_ScorePanel::RefreshScoreByPos});
    Messenger::AddListener(ClientRoom::str_NotifyQuitHalfwayPlayer, {m_shown, this, &UI_ScorePanel::OnQuitHalfwayPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyDancingKickPlayer, m_shown([this](const std::vector<u32>& kicked) {
        for (const u32 roleID : kicked)
            OnQuitHalfwayPlayer(roleID);
    }));
}

void UI_ScorePanel::OnHide()
{
    IsShow = false;
    m_shown.End();
}

/* static */ void UI_ScorePanel::SetScoreScrollVal(TweenLabelInteger& number, i32 value)
{
    // The roll starts from the number's present value, so a score that arrives during a roll
    // continues it without a jump.
    number.from = number.Value();
    number.to = value;
    number.ResetToBeginning();
    number.PlayForward();
}

/* static */ void UI_ScorePanel::ShowShare(TweenSliderValue& slider, i32 left, i32 right)
{
    // The sum is a double because two i32 scores can overflow. 300 against 100 gives 0.75; a
    // negative score could push the share outside 0 to 1, hence the clamp.
    const double sum = static_cast<double>(left) + right;
    const float share = sum == 0 ? 0.5f : static_cast<float>(std::clamp(left / sum, 0.0, 1.0));
    TweenSliderValue::Begin(slider.Object(), slider.m_duration, share);
}

/* static */ void UI_ScorePanel::ResetVersus(TweenLabelInteger& left, TweenLabelInteger& right, TweenSliderValue& slider)
{
    for (TweenLabelInteger* number : {&left, &right}) {
        // A tween still running would write over the reset value, so it is disabled first.
        number->SetEnabled(false);
        number->SetValue(0);
    }
    slider.SetEnabled(false);
    slider.Object().Need<UISlider>().Set(0.5f);
}

// ---- Ranking

void UI_RankingPanel::OnShow()
{
    UI_ScorePanel::OnShow();
    // InitInfo takes the tie-break from RolePos, so the seats are numbered before InitHeads.
    for (i32 pos = 0; pos < roleHeads.size(); ++pos) {
        roleHeads[pos].Object().SetActive(false);
        roleHeads[pos].RolePos = pos;
    }
    InitHeads();
    Messenger::AddListener(ClientRoom::str_NotifyCheckScoreRank, {m_shown, this, &UI_RankingPanel::CheckScoreRank});
    CheckScoreRank();
    Every(kRankingPeriod, kRankingPeriod, {m_shown, this, &UI_RankingPanel::CheckScoreRank});
}

void UI_RankingPanel::OnHide()
{
    UI_ScorePanel::OnHide();
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        head->ClearTex();
}

void UI_RankingPanel::ShowDancers()
{
    const Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic();
    for (const Shared<RoomPlayerData>& dancer : ClientRoom::Singleton().CurrRoomInfo().GetListDancer())
        if (UI_DancerHeadInfo* head = HeadOfSeat(roleHeads, dancer->rolePos); head && !(round && round->HasLeft(dancer->roleId)))
            head->InitInfo(*dancer);
}

bool UI_RankingPanel::ShowScore(i32 pos, i32 score, i32 roundIndex)
{
    // This comes before the head is looked up, so a positive score for a seat without a head also
    // clears the flag.
    if (Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic(); dance && score > 0)
        dance->isAllScoreZero = false;
    UI_DancerHeadInfo* head = HeadOfSeat(roleHeads, pos);
    if (!head)
        return false;
    head->RefreshScoreValue(score);
    head->RefreshRound(roundIndex);
    return true;
}

UI_DancerHeadInfo* UI_RankingPanel::OwnHead() const
{
    // A hidden head may still carry IsSelf from an earlier fill, so it does not count.
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        if (head->IsSelf && head->Object().ActiveSelf())
            return head.Get();
    return nullptr;
}

void UI_RankingPanel::onScoreChange(i32 score, i32 totalNoteScore)
{
    if (UI_DancerHeadInfo* head = OwnHead())
        head->RefreshScoreValue(score);
}

void UI_RankingPanel::RefreshSelfProgressRatio(i32 round)
{
    if (UI_DancerHeadInfo* head = OwnHead())
        head->RefreshRound(round);
}

i32 UI_RankingPanel::TotalScore() const
{
    i64 sum = 0;
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        sum += head->CurrentScore;
    // Four scores of 1,000,000,000 exceed an i32, so the sum is held at the type's limits.
    return static_cast<i32>(std::clamp<i64>(sum, std::numeric_limits<i32>::min(), std::numeric_limits<i32>::max()));
}

void UI_RankingPanel::CheckScoreRank()
{
    std::vector<UI_DancerHeadInfo*> ranked;
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        if (head->Object().ActiveSelf())
            ranked.push_back(head.Get());
    // The higher score comes first, negated as i64 because the lowest i32 has no positive
    // counterpart. At equal scores rankPos decides, so the local player's -1 wins.
    std::ranges::sort(
        ranked, {}, [](const UI_DancerHeadInfo* head) { return std::pair(-i64{head->CurrentScore}, head->rankPos); });
    for (std::size_t place = 0; place < ranked.size(); ++place) {
        UI_DancerHeadInfo& head = *ranked[place];
        // Third place has index 2 and lies 96 below the first.
        const Vec3 position = FirstPlace() - Vec3(0, cellHeight * static_cast<float>(place), 0);
        if (head.Object().LocalPosition() != position)
            head.PlayMoveAnim(position);
        head.RefreshRank(static_cast<i32>(place) + 1);
        m_rankByRoleid.at(place) = head.RoleID;
    }
    Messenger::Broadcast(ClientRoom::str_UpdatePlayerPos, m_rankByRoleid);
}

void UI_RankingPanel::OnQuitHalfwayPlayer(u32 roleID)
{
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        if (head->RoleID == roleID)
            head->Object().SetActive(false);
    // This closes the gap at once instead of at the next timed check.
    CheckScoreRank();
}

} // namespace Modules::UI
