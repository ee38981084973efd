/*
 * Lists friends with a check box each and keeps the role ID of the one who is to receive a
 * present. A change of a box travels from the row to SetSelectedRoleID, which stores the ID and
 * brings the boxes into line, so at most one friend is chosen. The send button reports the stored
 * ID through m_onSend and leaves the panel open.
 */
#include "client/items/mall/windows/UI_MallSendWnd.h"

#include "client/role/others/Friends.h"
#include "client/social/friends/FriendCell.h"

namespace Modules::UI {

COMPONENT(UI_Cell_MallSendFriend)
COMPONENT(UI_MallSendWnd)

void UI_Cell_MallSendFriend::Show(const Person& person, Callback<u32> onChosen)
{
    m_friend->Show(person);
    // The role ID is read when the box changes, so it belongs to the person the row shows at that
    // time.
    m_CheckBox->m_onChange.Set(m_life([this, onChosen] { onChosen(m_CheckBox->Value() ? m_friend->RoleID() : 0); }));
}

/* static */ std::vector<Person> UI_MallSendWnd::FriendsOfSex(Sex_Type sex)
{
    std::vector<Person> friends;
    for (const Shared<FriendInfo>& info : Friends::GetFriendListBySex(sex))
        friends.push_back(Modules::UI::PersonOf(*info));
    return friends;
}

void UI_MallSendWnd::Show(std::vector<Person> friends)
{
    Object().SetActive(true);
    // The list and the clicks are set up on the first Show only; later calls just exchange the
    // friends.
    if (!m_ListCell.IsMade()) {
        m_ListCell.Make(*m_ContentHelper, Template::Of(*m_TemplateCell), {this, &UI_MallSendWnd::FillRow});
        engine::OnClick(*m_BtnSendFriend, m_life([this] { m_onSend(m_SendRoleID); }));
        engine::OnClick(*m_BtnCloseFriends, {this, &UI_MallSendWnd::Hide});
    }
    m_ListFriend = std::move(friends);
    // A choice that is missing from the new list must not be sent to unseen: with 7 chosen and
    // only 3 and 9 listed, it becomes 0.
    if (std::ranges::count(m_ListFriend, m_SendRoleID, &Person::m_roleID) == 0)
        m_SendRoleID = 0;
    m_noFriends->SetActive(m_ListFriend.empty());
    m_ListCell.Show(m_ListFriend.size());
}

void UI_MallSendWnd::Hide()
{
    Object().SetActive(false);
    m_onClosed();
}

void UI_MallSendWnd::FillRow(UI_Cell_MallSendFriend& row, int index)
{
    // The row needs its person first, since the check box is set by comparing that person's role
    // ID with the choice.
    row.Show(m_ListFriend.at(index), {this, &UI_MallSendWnd::SetSelectedRoleID});
    row.UpdateSelectedState(m_SendRoleID);
}

void UI_MallSendWnd::SetSelectedRoleID(u32 roleID)
{
    // Stored before the rows are updated, so that rows filled later by FillRow show the same
    // choice.
    m_SendRoleID = roleID;
    for (UI_Cell_MallSendFriend* row : m_ContentHelper->Object().AllBelow<UI_Cell_MallSendFriend>())
        row->UpdateSelectedState(roleID);
}

} // namespace Modules::UI
