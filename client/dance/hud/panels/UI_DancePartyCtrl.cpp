/*
 * Shows a duel between two seats. The player's own score arrives by message and the other's by
 * seat, and each updates a head, a rolling number and the shared slider.
 */
#include "client/dance/hud/panels/UI_DancePartyCtrl.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/role/room/ClientRoom.h"

namespace Modules::UI {

COMPONENT(UI_DancePartyCtrl)

void UI_DancePartyCtrl::OnShow()
{
    UI_ScorePanel::OnShow();
    // Both heads go off first, so one whose seat is empty stays hidden.
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        head->Object().SetActive(false);
    for (const Shared<RoomPlayerData>& dancer : ClientRoom::Singleton().CurrRoomInfo().GetListDancer())
        if (UI_DancerHeadInfo* head = HeadOfSeat(roleHeads, dancer->rolePos))
            head->InitInfo(*dancer);
    // The player counts as left unless the right head is theirs, so someone in neither seat is
    // treated as left too.
    m_selfIsLeft = !roleHeads[1].IsSelf;
    m_selfScore = m_otherScore = 0;
    ResetVersus(*lRoleScoreScroll, *rRoleScoreScroll, *m_TweenSliderScore);
    Messenger::AddListener(MessengerEventDef::BubbleModeScoreChange, {m_shown, this, &UI_DancePartyCtrl::onScoreChange});
}

void UI_DancePartyCtrl::OnHide()
{
    UI_ScorePanel::OnHide();
    for (const Ref<UI_DancerHeadInfo>& head : roleHeads)
        head->ClearTex();
}

void UI_DancePartyCtrl::onScoreChange(i32 score, i32 totalNoteScore)
{
    m_selfScore = score;
    roleHeads[m_selfIsLeft ? 0 : 1].RefreshScoreValue(score);
    SetScoreScrollVal(m_selfIsLeft ? *lRoleScoreScroll : *rRoleScoreScroll, score);
    ChangeVsSlider();
}

void UI_DancePartyCtrl::RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex)
{
    UI_DancerHeadInfo* head = HeadOfSeat(roleHeads, pos);
    if (!head)
        return;
    head->RefreshScoreValue(score);
    // The player's own score reaches the scroll and slider through onScoreChange, so only the head
    // is refreshed here.
    if (head->IsSelf)
        return;
    m_otherScore = score;
    SetScoreScrollVal(m_selfIsLeft ? *rRoleScoreScroll : *lRoleScoreScroll, score);
    ChangeVsSlider();
}

void UI_DancePartyCtrl::ChangeVsSlider()
{
    // ShowShare gets the left score first. A player on the right with 300 against 100 passes 100,
    // then 300.
    ShowShare(*m_TweenSliderScore, m_selfIsLeft ? m_selfScore : m_otherScore, m_selfIsLeft ? m_otherScore : m_selfScore);
}

} // namespace Modules::UI
