/*
 * Lets the player give a held present, either to a receiver fixed in the Content or to a friend
 * picked from a list. The base window runs the count and the confirm button, and asks this class
 * for MaxCount and ReceiverId before it calls OnConfirm. Choose is the one place that changes the
 * picked friend, both for the first choice on opening and for clicks in the list.
 */
#include "client/items/presents/UI_ConfirmPresentGiftWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/presents/ClientPresent.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Friends.h"
#include "client/social/friends/FriendCell.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_ConfirmPresentGiftWnd, ui_confirm_present_gift, ui_personal_info_new)
COMPONENT(UI_PresentTargetWidget)

namespace {

std::vector<Person> FriendsToGiveTo()
{
    std::vector<Person> friends;
    for (const Shared<FriendInfo>& info : Friends::ListFriend())
        friends.push_back(PersonOf(*info));
    return friends;
}

} // namespace

/* static */ void UI_PresentTargetWidget::ResetNameLabel(UILabel& label, const Person& person)
{
    label.SetText(PlainText(person.m_name));
    // Any sex other than Boy gets GirlColor.
    label.SetColor(person.m_sex == Sex_Type::Boy ? BoyColor : GirlColor);
}

void UI_PresentTargetWidget::Show(const Person& person, bool isSelected)
{
    ResetNameLabel(*m_labelName, person);
    m_bg->SetActive(isSelected);
}

/* static */ void UI_ConfirmPresentGiftWnd::CreateForItem(u32 itemID)
{
    // The Content holds only the present. Its ReceiverId stays empty, which makes OnShowWnd offer
    // the choice of a friend.
    if (const Row<Item_t_present> present = ClientPresent::PresentOfItem(itemID))
        UIManager::Open(
            UIFlag::ui_confirm_present_gift, {.data = Content{present}, .previous = UIFlag::ui_bag, .isReturn = true});
}

void UI_ConfirmPresentGiftWnd::InitWndOnAwake()
{
    UI_GiftConfirmWnd::InitWndOnAwake();
    OnClick(*m_btnPop, {this, &UI_ConfirmPresentGiftWnd::OnClickPop});
    OnClick(*m_outside, m_life([this] { m_popObj->SetActive(false); }));
    m_targets.Make(*m_grid, *m_targetTemplate);
}

void UI_ConfirmPresentGiftWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_GiftConfirmWnd::OnShowWnd(wndData);
    m_targetObj->SetActive(!m_content.ReceiverId);
    m_labelReceiver->SetText(PlainText(m_content.ReceiverName));
    const std::vector<Person> friends = FriendsToGiveTo();
    // The first friend is chosen in advance. With no friends the choice is empty, and the confirm
    // button is then refused for want of a receiver.
    Choose(friends.empty() ? std::nullopt : std::optional(friends.front()));
}

int UI_ConfirmPresentGiftWnd::MaxCount() const
{
    const u32 held = ClientItem::Singleton().GetItemAllCount(m_content.Data->f_ItemID);
    // The count is capped before the cast, since 3000000000 would turn negative as an int. It
    // becomes 2147483647 instead.
    return static_cast<int>(std::min<u32>(held, std::numeric_limits<int>::max()));
}

void UI_ConfirmPresentGiftWnd::OnConfirm(Row<Item_t_present> present, u32 receiverId, u32 count)
{
    PresentGift(present->f_PresentId, receiverId, count);
}

std::optional<u32> UI_ConfirmPresentGiftWnd::ReceiverId() const
{
    // A fixed receiver wins over a picked one: 40 in the Content and 55 picked give 40. With an
    // empty Content the result is 55, and with neither it is empty.
    return m_content.ReceiverId || !m_selectedTarget ? m_content.ReceiverId : m_selectedTarget->m_roleID;
}

void UI_ConfirmPresentGiftWnd::Choose(const std::optional<Person>& person)
{
    m_selectedTarget = person;
    m_popObj->SetActive(false);
    // The label is cleared first, so an empty choice leaves no earlier name behind.
    m_labelSelectedTarget->SetText("");
    if (person)
        UI_PresentTargetWidget::ResetNameLabel(*m_labelSelectedTarget, *person);
}

void UI_ConfirmPresentGiftWnd::OnClickPop()
{
    m_popObj->SetActive(!m_popObj->ActiveSelf());
    // The friends are read again at each click, so the list follows changes made while the window
    // is open.
    const std::vector<Person> friends = FriendsToGiveTo();
    m_targets.Show(friends.size(), [&](UI_PresentTargetWidget& cell, int i) {
        cell.Show(friends[i], friends[i].m_roleID == ReceiverId());
        // The person is copied into the handler, because the local list is gone by the time of the
        // click.
        OnClick(cell.Object(), m_life([this, person = friends[i]] { Choose(person); }));
    });
}

} // namespace Modules::UI
