/*
 * Fills the list of dance groups and keeps its apply buttons in step with the server's replies.
 * Show() subscribes for one lifetime and requests the pager's current page; the answer arrives as
 * RefreshDanceGroupList, which carries either a page of the ranking or the player's own
 * applications. Rows send applications and cancellations through GroupApplications, and the
 * replies flip the buttons of the matching row without a new request for the list.
 */
#include "client/social/groups/list/GroupRanking.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/message/touch/SlideInPage.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

COMPONENT(Cell_DRListCtrl)
COMPONENT(GroupRanking)

void Cell_DRListCtrl::InitInfo(const DanceGroupListInfo& data, i32 ranking)
{
    // Copied first and kept, since the handlers of the buttons read m_currData when they are
    // clicked.
    m_currData = data;
    rankLbl->SetText(Format("[b]{0}", ranking));
    nameLbl->SetText(PlainText(data.m_strName));
    levelLbl->SetText(std::to_string(data.m_nLevel));
    countLbl->SetText(
        Format("{0}/{1}", data.m_nMemberCount, ClientDanceRegiment::GetMemberCountUpperLimitByLevel(data.m_nLevel)));
    needLvLbl->SetText(std::to_string(data.m_nApplyLevel));
    hostNameLbl->SetText(PlainText(data.m_strLeaderName()));
    m_badge.Show(*m_TxIcon, data.m_nDanceGroupID, data.m_nIsCustomPhoto);
    SetBtnState(data.m_bCanApply);
    infoBtn->OnClick(m_life([this] { UIManager::Open(UIFlag::ui_dg_info, {.data = m_currData}); }));
    if (applyBtn)
        applyBtn->OnClick({this, &Cell_DRListCtrl::ClickApplyBtn});
    if (cancelAppltBtn)
        cancelAppltBtn->OnClick(m_life([this] { GroupApplications::Singleton().CancelApplyDanceGroup(m_currData); }));
}

void Cell_DRListCtrl::SetBtnState(bool canApply)
{
    // A layout may lack either button. Where it has both, exactly one of them is active.
    if (applyBtn)
        applyBtn->Object().SetActive(canApply);
    if (cancelAppltBtn)
        cancelAppltBtn->Object().SetActive(!canApply);
}

void Cell_DRListCtrl::ClickApplyBtn()
{
    // Judged by the data that came with the list. A group with 50 of 50 members is refused, and so
    // is a player below the group's level; a level equal to it passes.
    if (!Refused({{m_currData.m_nMemberCount >= ClientDanceRegiment::GetMemberCountUpperLimitByLevel(m_currData.m_nLevel),
                      "DanceGroup_MemberFull"},
            {ClientPlayer::Singleton().RoleInfo()->Level() < m_currData.m_nApplyLevel, "DanceGroup_NotEnoughApplyLv"},
            {!GroupApplications::Singleton().CanApply(), "DanceGroup_ApplyLimit"}}))
        GroupApplications::Singleton().ApplyDanceGroup(m_currData);
}

void GroupRanking::Show(Lifetime& shown)
{
    namespace events = MessengerEventDef;
    // Show() runs at each opening of the window, but the rows and the pager are set up only once.
    // The listeners below end with the lifetime and so are added anew.
    if (!m_rows.IsMade()) {
        m_rows.Make(*m_groupGrid, *m_groupPattern);
        m_pager.Bind({.m_previous = m_previousPage.Get(), .m_next = m_nextPage.Get(), .m_label = m_pageLabel.Get()});
        m_pager.m_onPage.Set({this, &GroupRanking::RequestCurrentPage});
    }
    // The direction is shared state of SlideInPage, so it is put back to None when the lifetime
    // ends.
    SlideInPage::slideDir() = eSlideInPage::Vertical;
    shown.AtEnd([] { SlideInPage::slideDir() = eSlideInPage::None; });
    SlideInPage::EvSlideUp().Add(shown([this] { m_pager.Go(m_pager.Page() + 1); }));
    SlideInPage::EvSlideDown().Add(shown([this] { m_pager.Go(m_pager.Page() - 1); }));
    Messenger::AddListener(events::RefreshDanceGroupList, {shown, this, &GroupRanking::RefreshDanceGroupList});
    Messenger::AddListener(
        events::ApplyDanceGroupRes, shown([this](const GameMsg_S2C_DanceGroup_ApplyRes& reply, const DanceGroupListInfo& group) {
            // Only a group that answers applications leaves one pending, which the row then offers
            // to cancel. For other types the row stays as it is.
            if (reply.m_nMsgCode == 0 && group.m_nApplyType == EDanceGroupApplyType::EDanceGroupApplyType_Reply)
                SetCanApply(group.m_nDanceGroupID, false);
        }));
    Messenger::AddListener(events::CancelApplyDanceGroupRes,
        shown([this](const GameMsg_S2C_DanceGroup_CancelApplyRes& reply, const DanceGroupListInfo& group) {
            if (reply.m_nMsgCode == 0)
                SetCanApply(group.m_nDanceGroupID, true);
        }));
    m_noGroups->SetActive(false);
    RequestCurrentPage();
}

void GroupRanking::RequestCurrentPage() { GroupApplications::Singleton().GetDanceGroupList(m_pager.Page()); }

void GroupRanking::RefreshDanceGroupList(const std::vector<DanceGroupListInfo>& groups, bool isApplyList)
{
    // DanceGroupList_CurrPage counts from 0: with 10 groups to a page, page 2 would start at rank
    // 2 * 10 + 1 = 21. The player's applications are numbered from 1 instead.
    ShowGroups(groups,
        isApplyList
            ? 1
            : GroupApplications::Singleton().DanceGroupList_CurrPage * GroupApplications::DanceGroupList_PerPageCount + 1);
    // ShowGroups() has just hidden the bar, so this must come after it.
    m_pageBar->SetActive(!isApplyList);
    m_pager.SetPages(GroupApplications::Singleton().CurrTotalPages() + 1);
}

void GroupRanking::ShowGroups(const std::vector<DanceGroupListInfo>& groups, i32 firstRank)
{
    // The numbers count on from firstRank: 21 gives 21, 22, 23.
    m_rows.Show(groups.size(), [&](Cell_DRListCtrl& row, int i) { row.InitInfo(groups[i], firstRank + i); });
    m_noGroups->SetActive(groups.empty());
    m_pageBar->SetActive(false);
}

void GroupRanking::SetCanApply(u32 groupId, bool canApply)
{
    // The group may not be among the rows on show, for instance after a page turn; then nothing
    // changes.
    m_rows.Each([&](Cell_DRListCtrl& row, int) {
        if (row.CurrentData().m_nDanceGroupID == groupId)
            row.SetBtnState(canApply);
    });
}

} // namespace Modules::UI
