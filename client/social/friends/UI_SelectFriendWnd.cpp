/*
 * Offers a list of friends and hands the picked ones to a callback. Create packs the text, the
 * callback, the mode and the list into a Content, which travels as window data to OnShowWnd. From
 * there FillCell draws the rows, and each tap changes m_selectedFriends and refreshes them.
 */
#include "client/social/friends/UI_SelectFriendWnd.h"

#include "client/social/friends/ClientFriend.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_SelectFriendWnd, ui_select_friend, ui_travel_world)

/* static */ void UI_SelectFriendWnd::Create(
    std::string buttonText, Callback<const FriendList&> onConfirm, bool canSelectMulti, std::optional<FriendList> friends)
{
    // A list that is given but empty stays empty; all friends stand in for a missing one.
    const Content content{
        std::move(buttonText), std::move(onConfirm), canSelectMulti, friends ? *friends : ClientFriend::Singleton().ListFriend()};
    UIManager::Open(UIFlag::ui_select_friend, {.data = content});
}

void UI_SelectFriendWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_SelectFriendWnd::AnimHide});
    m_btnConfirm->OnClick({this, &UI_SelectFriendWnd::OnClickButton});
    // The close button starts the animation, and Close follows from its hide callback.
    m_anim->SetOnHide({this, &UI_SelectFriendWnd::Close});
    m_cells.Make(*m_wrap, Template::Of(*m_pattern), {this, &UI_SelectFriendWnd::FillCell});
}

void UI_SelectFriendWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto content = wndData.Get<Content>())
        m_content = *content;
    m_anim->Show();
    m_labelButton->SetText(m_content.ButtonText);
    // With a single choice the first friend is picked from the start, so confirming works without
    // a tap.
    if (!m_content.CanSelectMulti && !m_content.Friends.empty())
        m_selectedFriends = {m_content.Friends.front()};
    m_cells.Show(m_content.Friends.size());
}

void UI_SelectFriendWnd::FillCell(FriendCell& cell, int item)
{
    const Shared<FriendInfo> info = m_content.Friends.at(static_cast<std::size_t>(item));
    cell.Show(*info, true);
    cell.SetSelected(std::ranges::count(m_selectedFriends, info) > 0);
    cell.OnTap(m_life([this, info] { OnClickFriend(info); }));
}

void UI_SelectFriendWnd::AnimHide() { m_anim->Hide(); }

void UI_SelectFriendWnd::OnClickFriend(const Shared<FriendInfo>& info)
{
    if (!m_content.CanSelectMulti)
        m_selectedFriends.clear();
    // With a single choice the list is empty by now, so the tapped friend is always added and a
    // second tap does not unpick him. With several, a tap toggles: A, B, A leaves B.
    if (std::erase(m_selectedFriends, info) == 0)
        m_selectedFriends.push_back(info);
    m_cells.Refresh();
}

void UI_SelectFriendWnd::OnClickButton()
{
    if (!Refused({{m_selectedFriends.empty(), "未选择任何好友"}}))
        m_content.OnConfirm(FriendList(m_selectedFriends));
}

} // namespace Modules::UI
