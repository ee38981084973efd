/*
 * Declares the management window and the data that chooses its page. The window keeps copies of
 * what its pages show in one List each, apart from the ranking, which is a widget of its own. A
 * row reads its entry from that copy by index, so new data reaches the screen only when the List
 * is shown or its rows are refreshed. The values of Page serve as the numbers of the tabs
 * throughout.
 */
#pragma once
#include "client/reddots/LittleRedPoint.h"
#include "client/social/groups/badges/BadgeLoadHelp.h"
#include "client/social/groups/list/GroupRanking.h"
#include "client/social/groups/management/AdminPanels.h"
#include "client/social/groups/management/MemberCells.h"
#include "client/social/groups/posts/Ctrl_Right.h"
#include "client/ui/bricks/TabPages.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Opens the management window on one of its pages.
struct DanceGroupBaseWndExtend {
    // Goes straight to m_pages.Select, so it has to be a value of Page.
    i32 tagIndex = 1;
    i32 topIndex = 0;
};

/// The management window of the player's group: what everybody sees of it on the left, and six pages beside that.
class UI_DGBaseWnd : public QVNormalWnd, public ILittleRedPointable {
    // The group
    WIDGET(UITexture, badgeIcon);
    WIDGET(UILabel, dgNameLbl);
    WIDGET(UILabel, dgIDLbl);
    WIDGET(UILabel, leaderNameLbl);
    WIDGET(UILabel, memberCountLbl);
    WIDGET(UILabel, dgLevelLbl);
    WIDGET(UILabel, expLabel);
    WIDGET(UILabel, dgNoticeLbl);
    WIDGET(UISlider, expSlider);
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, badgeBtn);
    WIDGET(UIButton, changeNameBtn);
    WIDGET(UIButton, noticeTitleGo);
    WIDGET(UIButton, buildBtn);
    // Active when the leader has been away long enough, or when the server reports a vote with an
    // opening time.
    WIDGET(UIButton, electionBtn);
    // The pages
    WIDGET(UI_TagManager, m_tagManagerRightRoot);
    // Carries the red dot that tells of waiting applicants.
    WIDGET(SceneObject, m_applyTab);
    WIDGET(UIWrapContentHelper, onlineMemberWrapContentHelper);
    WIDGET(SceneObject, m_onlinePattern);
    WIDGET(UIButton, applySetBtn);
    WIDGET(UIWrapContentHelper, applyWrapContentHelper);
    WIDGET(SceneObject, m_applyPattern);
    // Active only while the shown list of applicants is empty.
    WIDGET(SceneObject, m_noApplicants);
    WIDGET(UIButton, refreshBtn);
    WIDGET(UIButton, agreeAllBtn);
    WIDGET(UIButton, refuseAllBtn);
    WIDGET(GroupRanking, m_ranking);
    WIDGET(UIWrapContentHelper, eventWrapContentHelper);
    WIDGET(SceneObject, m_eventPattern);
    WIDGET(UIWrapContentHelper, memberListWrapContentHelper);
    WIDGET(SceneObject, m_memberPattern);
    // Has the table that closes up the buttons below when some of them are hidden.
    WIDGET(SceneObject, memberBottomBtnGrid);
    WIDGET(UIButton, sendGroupMailBtn);
    WIDGET(UIButton, transforLeaderBtn);
    WIDGET(UIButton, dissolveDGBtn);
    WIDGET(UIButton, btnQuitDanceGroup);
    WIDGET(UIWrapContentHelper, rightWrapContentHelper);
    WIDGET(SceneObject, m_rightPattern);
    // The panels above them
    WIDGET(Ctrl_ChangeDGName, changeDGNameCtrl);
    WIDGET(Ctrl_EditNotice, editNoticeCtrl);
    WIDGET(Ctrl_ChangeLeader, changerLeaderCtrl);
    WIDGET(Ctrl_DissolveDG, dissovleCtrl);
    WIDGET(Ctrl_ApplySet, applySetCtrl);

public:
    // The order gives the page numbers, so a value added in the middle shifts those after it.
    CLASS_ENUM(Page, i32, Online, Applications, Ranking, Events, Members, Titles)
    using enum Page;

    /// Orders members by this week's contribution; who made theirs first comes first among equals.
    static bool MemberSortRule(const DanceGroupMember& a, const DanceGroupMember& b);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    // Ties the entries of a page to the rows that show them. The number of rows must match
    // m_entries, so entries are replaced through Show, while a change inside an entry needs only
    // m_rows.Refresh().
    template <class Cell, class Entry>
    struct List {
        std::vector<Entry> m_entries;
        RowList<Cell> m_rows;

        void Make(UIWrapContentHelper& list, SceneObject& pattern)
        {
            // The callback keeps the address of this List, which therefore must not be moved or
            // copied after Make. An index past the entries throws instead of reading beyond them.
            m_rows.Make(list, Template::Of(pattern),
                m_rows.GetLife()([this](Cell& cell, int index) { cell.InitInfo(m_entries.at(index)); }));
        }
        void Show(std::vector<Entry> entries) // It may change while the player reads, so she stays where she is.
        {
            // The entries are replaced before the count, so that a row filled during the update
            // already finds the new data.
            m_entries = std::move(entries);
            m_rows.Update(m_entries.size());
        }
        // Shows the same entries from the first row, where Update would keep the position.
        void ScrollToStart() { m_rows.Show(m_entries.size()); }
    };

    void RefreshDanceGroupBaseInfo();
    void ShowElectionButton();
    void ShowOnLineMember();
    void ShowApplications();
    void RefreshMemberPanel();
    void ResetMemberWeekContributionVal();
    void RefreshRightPanel();
    void OnGroupChanged();
    void CloseAll();
    void ClickBuildBtn();
    void ClickQuitDaneGroup();
    void ReplayApplyList(bool isAgree);
    void ClickBadgeBtn();
    static bool MayChangeBadge();
    void OnBadgeEditOver(const Shared<const Texture>& picture);
    void SetDefaultBadge();

    TabPages m_pages;
    List<Ctrl_OnLineMemeber, DanceGroupMember> m_online;
    List<Cell_DRApplyListCtrl, DanceGroupApplyInfo> m_applications;
    List<UI_EventItemCtrl, DanceGroupRecord> m_events;
    List<Cell_DGMember, DanceGroupMember> m_members;
    List<Ctrl_Right, RedefineDanceGroupTitle> m_titles;
    BadgeSlot m_badge;
    // Holds the listener for the chosen badge from the click until an answer arrives or another
    // click replaces it.
    Lifetime m_badgePick;
    Callback<> m_askAgain; // For a list that only the server has, while its page is open.
    // Holds a mask from the request for the applicants until the list is shown or the window is
    // hidden.
    std::optional<WaitMask> m_fetching;
};

} // namespace Modules::UI
