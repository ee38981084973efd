/*
 * Lets the player tick friends on a paged list, either one or several. Open takes the friends and
 * the earlier picks and shows the first page. Each tap goes through Pick, which updates m_picked,
 * redraws the page and then calls m_onPicked. Picks are kept by role id and not by row, so they
 * survive turning the page.
 */
#include "client/social/party/create/PartyFriendPicker.h"

#include "engine/draw/TextLayout.h"

namespace Modules::UI {

COMPONENT(UI_Yacht_Create_FriendItem)
COMPONENT(PartyFriendPicker)

void PartyFriendPicker::Awake()
{
    OnClick(*m_shade, m_life([this] { Object().SetActive(false); }));
    m_btnDone->OnClick(m_life([this] { Object().SetActive(false); }));
    for (int row = 0; row < friendItem.size(); ++row) {
        OnClick(friendItem[row].Object(), m_life([this, row] { Pick(row); }));
        friendItem[row].Object().Need<UIDragScrollView>();
    }
    m_list->m_onlyWhenLarger = false; // A short page must move too.
    m_pages.Bind(
        {.m_previous = m_previous.Get(), .m_next = m_next.Get(), .m_label = m_pageLabel.Get(), .m_pulledList = m_list.Get()});
    m_pages.m_onPage.Add({this, &PartyFriendPicker::ShowPage});
}

void PartyFriendPicker::Open(FriendList friends, std::set<u32> picked)
{
    m_friends = std::move(friends);
    m_picked = std::move(picked);
    Object().SetActive(true);
    m_noFriends->SetActive(m_friends.empty());
    const int rows = friendItem.size();
    // The division rounds up: 13 friends on 6 rows make (13 + 5) / 6 = 3 pages, and no friends
    // make 0.
    m_pages.SetPages((static_cast<int>(m_friends.size()) + rows - 1) / rows, 0);
    ShowPage();
}

void PartyFriendPicker::ShowPage()
{
    for (int row = 0; row < friendItem.size(); ++row) {
        const std::size_t index = static_cast<std::size_t>(m_pages.Page() * friendItem.size() + row);
        friendItem[row].SetShow(index < m_friends.size());
        if (index >= m_friends.size())
            continue;
        friendItem[row].SetLabel(PlainText(m_friends[index]->m_Name));
        friendItem[row].SetTicked(m_picked.contains(m_friends[index]->m_RoleID));
    }
}

void PartyFriendPicker::Pick(int row)
{
    const u32 roleId = m_friends.at(static_cast<std::size_t>(m_pages.Page() * friendItem.size() + row))->m_RoleID;
    // When one is picked, a tap replaces the choice, and tapping the same friend again keeps it.
    // Otherwise a tap toggles: if erase finds nothing to remove, the friend is added.
    if (m_picksOne)
        m_picked = {roleId};
    else if (m_picked.erase(roleId) == 0)
        m_picked.insert(roleId);
    ShowPage();
    m_onPicked();
}

} // namespace Modules::UI
