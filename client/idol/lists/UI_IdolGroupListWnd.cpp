/*
 * Pages through the idol groups, searches for one by number, and sends or withdraws applications.
 * The window sends its requests through ClientIdol and changes its rows when the answers come back
 * as Messenger messages. Rows broadcast their taps in the same way, and the window's listeners act
 * on them. A found group is drawn in the same rows as a page, while m_currentGroupList and
 * m_currentPage keep the last page, so leaving the search needs no new request. ShowSearchResult
 * must run before ShowGroups, since the arrows depend on the mode it sets.
 */
#include "client/idol/lists/UI_IdolGroupListWnd.h"

#include "client/idol/groups/ClientIdol.h"
#include "client/idol/members/UI_IdolMemberWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/touch/SlideInPage.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_IdolGroupItem)
WINDOW(UI_IdolGroupListWnd, ui_idol_grouplist, ui_idol)

// ---- A row

void UI_IdolGroupItem::Awake()
{
    OnClick(Object(), {this, &UI_IdolGroupItem::OnClickItem});
    OnClick(*m_btnDetail, {this, &UI_IdolGroupItem::OnClickShowGroupMember});
}

void UI_IdolGroupItem::Init(const Shared<ClientIdolGroupListInfo>& info)
{
    m_item = info;
    m_labelId->SetText(std::to_string(info->groupId));
    m_labelName->SetText(PlainText(info->groupName));
    m_labelCount->SetText(Format("{0}/{1}", info->m_currentMemberCount, ClientIdolGroupListInfo::maxMemberCount));
    // Seats past the end of memberList are drawn blank: with two members, seats 0 and 1 get a
    // figure and seats 2 and 3 get seat_blank.
    for (int seat = 0; seat < m_spiritMemberArray.size(); ++seat) {
        const auto place = static_cast<std::size_t>(seat);
        const bool isTaken = place < info->memberList.size();
        m_spiritMemberArray[seat].SetSprite(!isTaken                              ? "seat_blank"
                                            : info->memberList[place]->sex() != 0 ? "idol_feman"
                                                                                  : "idol_man");
    }
    RefreshApplySign(info->isApply);
    Object().SetActive(true);
}

// Writes the state into m_item as well as the sign, because the next tap reads it to choose
// between applying and withdrawing.
void UI_IdolGroupItem::RefreshApplySign(bool isApply)
{
    m_item->isApply = isApply;
    m_applySignal->SetActive(isApply);
}

void UI_IdolGroupItem::OnClickItem()
{
    // For a player who has a group, a tap shows the members and sends no application.
    if (ClientIdol::Singleton().IsHadGroup())
        return OnClickShowGroupMember();
    // A full group still lets the tap through if the player has applied, so that the application
    // can be withdrawn.
    if (!Refused({{m_item->isFull() && !m_item->isApply, "IdolFullCantApply"}}))
        Messenger::Broadcast(ClientIdol::msg_idolGroupItemClickedToApply, this);
}

void UI_IdolGroupItem::OnClickShowGroupMember() { Messenger::Broadcast(ClientIdol::msg_idolShowGroupMember, m_item); }

// ---- The window

void UI_IdolGroupListWnd::InitWndOnAwake()
{
    m_btnBack->OnClick({this, &UI_IdolGroupListWnd::Close});
    OnClick(*m_btnSearch, {this, &UI_IdolGroupListWnd::OnClickSearch});
    OnClick(*m_btnAutoApply, {this, &UI_IdolGroupListWnd::OnClickAutoApply});
    OnClick(*m_btnLeft, m_life([this] { TurnPage(-1); }));
    OnClick(*m_btnRight, m_life([this] { TurnPage(1); }));
    // A change of filter starts again at page 0, as a page number of one filter means nothing in
    // the other.
    m_toggleCanApplyGroup->m_onChange.Add(m_life([this] {
        m_searchType = m_toggleCanApplyGroup->Value() ? EIdolGroupSearchType::EIdolGroupSearchType_Idle
                                                      : EIdolGroupSearchType::EIdolGroupSearchType_All;
        GetGroupList(0);
    }));
}

void UI_IdolGroupListWnd::RegisterMessage()
{
    using Idol = ClientIdol;
    Messenger::AddListener(Idol::msg_idolShowGroupMember, m_shown([](const Shared<ClientIdolGroupListInfo>& group) {
        UI_IdolMemberWnd::Create(group, UIFlag::ui_idol_grouplist);
    }));
    Messenger::AddListener(Idol::msg_idolGetGroupListFinish, {m_shown, this, &UI_IdolGroupListWnd::RefreshGroupList});
    Messenger::AddListener(Idol::msg_idolGroupItemClickedToApply, {m_shown, this, &UI_IdolGroupListWnd::OnSelectedGroupItem});
    Messenger::AddListener(Idol::msg_idolApplyGroupFinish,
        m_shown([this](u32 code, u32 groupId) { OnAnswered(code, groupId, "IdolApplyGroupSuccess", true); }));
    Messenger::AddListener(Idol::msg_idolCancelApplyGroupFinish,
        m_shown([this](u32 code, u32 groupId) { OnAnswered(code, groupId, "IdolCancelApplyGroupSuccess", false); }));
    Messenger::AddListener(Idol::msg_idolSearchGroupFinish, {m_shown, this, &UI_IdolGroupListWnd::OnSearchGroupFinish});
    Messenger::AddListener(
        Idol::msg_idolAutoApplyGroupFinish, m_shown([this](u32 code, const std::vector<u32>&) { OnAutoApplyGroupFinish(code); }));
    Messenger::AddListener(Idol::msg_idolBeRemovedGroup, {m_shown, this, &UI_IdolGroupListWnd::Close});
    Messenger::AddListener(Idol::msg_idolJoinApplyGroupFinish, {m_shown, this, &UI_IdolGroupListWnd::Close});
}

void UI_IdolGroupListWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ShowSearchResult(false);
    const Groups* const list = wndData.Get<Groups>();
    // A window opened without a list is treated as if an empty page 0 had arrived. With the filter
    // on All, it then closes at once.
    RefreshGroupList(0, list ? *list : Groups());
    SlideInPage::slideDir() = eSlideInPage::Horizontal;
    SlideInPage::EvSlideLeft().Add(m_shown([this] { TurnPage(1); }));
    SlideInPage::EvSlideRight().Add(m_shown([this] { TurnPage(-1); }));
}

void UI_IdolGroupListWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // slideDir is state outside this window, so it is set back when the window hides.
    SlideInPage::slideDir() = eSlideInPage::None;
}

// ---- Pages

/// Only an answer changes the page that is shown, so an empty page leaves the arrows as they were.
void UI_IdolGroupListWnd::TurnPage(int step)
{
    // The sum is an int: on page 0 a step of -1 gives -1, which the test below drops before the
    // cast to u16 could turn it into 65535.
    const int page = m_currentPage + step;
    if (page >= 0 && !m_isSearchGroup)
        GetGroupList(static_cast<u16>(page));
}

void UI_IdolGroupListWnd::GetGroupList(u16 page) { ClientIdol::Singleton().SendMsgGetGroupList(page, m_searchType); }

void UI_IdolGroupListWnd::RefreshGroupList(u16 page, const Groups& list)
{
    // An empty page 0 without the filter means that there are no groups, so the window closes.
    // With the filter it is shown as an empty list. An empty later page is refused below, so the
    // former page stays.
    if (list.empty() && page == 0 && m_searchType == EIdolGroupSearchType::EIdolGroupSearchType_All) {
        TellKey("IdolGroupListNull", Tell::Tip);
        return Close();
    }
    if (Refused({{list.empty() && page != 0, "IdolNoExtraGroup"}}))
        return;
    m_currentGroupList = list;
    m_currentPage = page;
    ShowGroups(list);
}

void UI_IdolGroupListWnd::ShowGroups(const Groups& list)
{
    m_btnLeft->SetActive(m_currentPage != 0 && !m_isSearchGroup);
    // A page may hold more groups than the five rows. The extra one is not drawn and only tells
    // that there is a next page: six groups show the right arrow, five do not.
    m_btnRight->SetActive(list.size() > static_cast<std::size_t>(m_idolGroupItemArray.size()) && !m_isSearchGroup);
    for (int row = 0; row < m_idolGroupItemArray.size(); ++row) {
        const auto place = static_cast<std::size_t>(row);
        if (place < list.size())
            m_idolGroupItemArray[row].Init(MakeShared<ClientIdolGroupListInfo>(list[place]));
        else
            m_idolGroupItemArray[row].Hide();
    }
    m_noGroups->SetActive(list.empty());
}

// ---- The search

void UI_IdolGroupListWnd::OnClickSearch()
{
    const std::optional<u32> number = Parse<u32>(m_inputGroupId->Value());
    if (!Refused({{!number, "IdolSearchGroupIdError"}}))
        ClientIdol::Singleton().SendMsgSearchGroup(*number);
}

void UI_IdolGroupListWnd::OnSearchGroupFinish(bool isFound, const IdolGroupListInfo& info)
{
    if (Refused({{!isFound, "IdolSearchGroupFail"}}))
        return;
    ShowSearchResult(true);
    ShowGroups({info});
}

void UI_IdolGroupListWnd::ShowSearchResult(bool isSearch)
{
    m_isSearchGroup = isSearch;
    m_labelBtnAutoApply->SetKey(isSearch ? "IdolGroupList" : "IdolAutoApply");
    // In a search this button is the way back to the list, so it shows even to a player who has a
    // group.
    m_btnAutoApply->SetActive(isSearch || !ClientIdol::Singleton().IsHadGroup());
    m_toggleCanApplyGroup->Object().SetActive(!isSearch);
}

// ---- Applications

void UI_IdolGroupListWnd::OnSelectedGroupItem(UI_IdolGroupItem* row)
{
    // The choice and the group's number are fixed at the tap, since the row may be filled with
    // another group while the box is open.
    const bool withdraws = row->item()->isApply;
    const auto send = [withdraws, groupId = row->item()->groupId] {
        if (withdraws)
            ClientIdol::Singleton().SendMsgCancelApplyGroup(groupId);
        else
            ClientIdol::Singleton().SendMsgApplyGroup(groupId);
    };
    const std::string question = Localization::Get(withdraws ? "IdolGroupCancelApplyTip" : "IdolGroupApplyTip");
    UIMessageMgr::ShowMessageBoxOKCancel(Format(question, PlainText(row->item()->groupName)), m_shown(send));
}

void UI_IdolGroupListWnd::OnAnswered(u32 code, u32 groupId, std::string_view success, bool isApply)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey(success, Tell::Tip);
    for (IdolGroupListInfo& group : m_currentGroupList) // The page comes back after a search.
        if (group.groupId == groupId)
            group.isApply = isApply;
    // Rows hold copies of the groups, so they are marked apart from the list. A row that was never
    // filled has no item.
    for (const Ref<UI_IdolGroupItem>& row : m_idolGroupItemArray)
        if (row->item() && row->item()->groupId == groupId)
            row->RefreshApplySign(isApply);
}

void UI_IdolGroupListWnd::OnClickAutoApply()
{
    if (!m_isSearchGroup)
        return ClientIdol::Singleton().SendMsgAutoApplyGroup();
    ShowSearchResult(false);
    ShowGroups(m_currentGroupList);
}

void UI_IdolGroupListWnd::OnAutoApplyGroupFinish(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("IdolAutoApplyGroupSuccess", Tell::Tip);
    // The page is fetched again, which brings the new application signs from the server.
    GetGroupList(0);
}

} // namespace Modules::UI
