/*
 * Lists the members who can be voted for and sends the player's vote. The window asks
 * GroupElection for the list when it is shown, and again after each vote answer or push of the
 * group's base info. The list arrives as an event in refreshHandler, which sorts it and refills
 * the rows and the tip. A row's button sends the vote only after the player has confirmed it.
 */
#include "client/config/SystemConfigTable.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/Spans.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

/// A member whom the player can vote for.
class UI_DGVoteMemberItem : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, Contribute);
    WIDGET(UILabel, Count);
    WIDGET(UIButton, Vote);
    WIDGET(UISprite, btnBg);
    WIDGET(UILabel, voteText);

public:
    /// The player's own choice is 0 until the player has voted.
    void InitItem(const DanceGroupMember& member, u32 voteId);

private:
    void OnVoteClick(u32 roleId);
};
COMPONENT(UI_DGVoteMemberItem)

/// The members choose a new leader while theirs stays away. The server decides when the vote opens and who has won it.
class UI_election_master : public Modules::UI::QVNormalWnd {
    WIDGET(UIButton, BtnClose);
    WIDGET(UIWrapContentHelper, wrapContentHelper);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(UILabel, Tip);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const Modules::UI::UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void AskAgain();
    void refreshHandler(const std::vector<DanceGroupMember>& members, u32 votedRole, u32 openTime);

    std::vector<DanceGroupMember> m_voteMemberInfos;
    RowList<UI_DGVoteMemberItem> m_memberItems;
    // The role the player has voted for, 0 for none. The rows read it whenever they are filled.
    u32 m_voteid = 0;
};
WINDOW(UI_election_master, ui_election_master, ui_dance_regiment)

void UI_DGVoteMemberItem::InitItem(const DanceGroupMember& member, u32 voteId)
{
    constexpr Color kOnGrey{1, 1, 1, 1}, kOnYellow{0.35f, 0.16f, 0, 1};
    m_person->Show(member);
    Contribute->SetText(std::to_string(member.m_nTotalBuild));
    Count->SetText(std::to_string(member.nVotes));
    const bool hasVoted = voteId != 0;
    // With voteId 0 each row has a working button. With voteId 42 only the row of member 42 keeps
    // one, grey and switched off as a mark of the choice, and the other rows have none.
    Vote->Object().SetActive(!hasVoted || voteId == member.m_nRoleID);
    Vote->SetOn(!hasVoted);
    btnBg->SetSprite(hasVoted ? "election/btn_grey" : "election/btn_yellow");
    voteText->SetColor(hasVoted ? kOnGrey : kOnYellow);
    voteText->SetKey(hasVoted ? "已投票" : "投票");
    // Bound again at each filling, since the same row can be given another member.
    Vote->OnClick(m_life([this, roleId = member.m_nRoleID] { OnVoteClick(roleId); }));
}

/// The row may show somebody else by the time the player agrees.
void UI_DGVoteMemberItem::OnVoteClick(u32 roleId)
{
    Modules::UI::UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("每个家族，每人只能投票一次，是否继续？"),
        m_life([roleId] { GroupElection::Singleton().SendMsgVote(roleId); }));
}

void UI_election_master::InitWndOnAwake()
{
    BtnClose->OnClick({this, &UI_election_master::Close});
    // A row is filled by its index into m_voteMemberInfos, so that list and the row count must
    // always be changed together.
    m_memberItems.Make(*wrapContentHelper, Template::Of(*m_rowPattern),
        m_life([this](UI_DGVoteMemberItem& row, int index) { row.InitItem(m_voteMemberInfos.at(index), m_voteid); }));
}

void UI_election_master::OnShowWnd(const Modules::UI::UIWndData& wndData)
{
    Modules::UI::QVNormalWnd::OnShowWnd(wndData);
    // Hidden until the answer brings the opening time.
    Tip->Object().SetActive(false);
    GroupElection::Singleton().DanceGroupRequestVote(false);
}

void UI_election_master::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Str_DanceGroupRequestVote, {m_shown, this, &UI_election_master::refreshHandler});
    // AskAgain takes nothing from either message: the new counts come with the list it asks for.
    Messenger::AddListener(MessengerEventDef::SendMsgDanceGroupVoteRes, {m_shown, this, &UI_election_master::AskAgain});
    Messenger::AddListener(MessengerEventDef::PushMsgDanceGroupBaseInfo, {m_shown, this, &UI_election_master::AskAgain});
}

void UI_election_master::AskAgain() { GroupElection::Singleton().DanceGroupRequestVote(true); }

void UI_election_master::refreshHandler(const std::vector<DanceGroupMember>& members, u32 votedRole, u32 openTime)
{
    // The choice and the sorted list must be in place before Update, because filling the rows
    // reads both.
    m_voteid = votedRole;
    m_voteMemberInfos = members;
    std::ranges::stable_sort(m_voteMemberInfos, [](const DanceGroupMember& a, const DanceGroupMember& b) {
        // More votes come first, and among equals the earlier nVotedTime. Members with 5 votes at
        // time 200, 5 at 100 and 7 at 300 end up as 7, 5 at 100, 5 at 200. A full tie keeps the
        // order of the incoming list.
        return a.nVotes != b.nVotes ? a.nVotes > b.nVotes : a.nVotedTime < b.nVotedTime;
    });
    m_memberItems.Update(m_voteMemberInfos.size());
    // An opening time of 0 hides the tip, though its text is still set below.
    Tip->Object().SetActive(openTime != 0);
    const auto days = Config_t_system_config::Singleton().GetConfig(SystemSetting::kGroupVoteDays);
    // The end is the opening time plus the set number of days, so a setting of 3 names the day
    // three days after the opening. A missing setting counts as 0 days. Only the first ten
    // characters are shown, the length of a yyyy-mm-dd date, as the text itself names the hour.
    const DateTime end = CommonFunc::ConvertIntDateTime(openTime + kDay * (days ? ParseOrZero<u32>(days->f_value) : 0));
    Tip->SetText(Format(Localization::Get("{0} 5点，得票数最多的玩家，自动成为团长"), ToText(end).substr(0, 10)));
}
