/*
 * Shows the rewards of the sign card and lets the player sign while GroupFacilities has CanSign
 * set. Showing the window loads the items into the grid and sets the button; a click sends the
 * request, and the answer arrives as an event. After a success the reward window is filled from
 * the items kept since the showing, not from the answer.
 */
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The card that a member signs once a day for its rewards.
class UI_DGSignCardWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(RewardList, grid);
    WIDGET(UIButton, signCardBtn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void RefreshBtnStatus() { signCardBtn->SetOn(GroupFacilities::Singleton().CanSign); }
    void ClickSignBtn();
    void SignCardRes(const GameMsg_S2C_DanceGroup_SignRes& reply);

    // Kept beyond OnShowWnd because SignCardRes builds the list of received rewards from it.
    GroupFacilities::Items m_currItemDataList;
};
WINDOW(UI_DGSignCardWnd, ui_dg_card, ui_dance_regiment)

void UI_DGSignCardWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DGSignCardWnd::Close});
    signCardBtn->OnClick({this, &UI_DGSignCardWnd::ClickSignBtn});
}

void UI_DGSignCardWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::DanceGroupSignRes, {m_shown, this, &UI_DGSignCardWnd::SignCardRes});
}

void UI_DGSignCardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_currItemDataList = GroupFacilities::GetDanceGroupCardData();
    grid->Show(m_currItemDataList);
    RefreshBtnStatus();
}

void UI_DGSignCardWnd::ClickSignBtn()
{
    // Asked again at the click; while the flag is off, nothing is sent.
    if (GroupFacilities::Singleton().CanSign)
        GroupFacilities::Singleton().SengMsgDanceGroupSign();
}

void UI_DGSignCardWnd::SignCardRes(const GameMsg_S2C_DanceGroup_SignRes& reply)
{
    // Done before the code is looked at, so the button follows CanSign after a failure too.
    RefreshBtnStatus();
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    std::vector<RewardItemElem> rewards;
    // Only the id, count and expiry time are copied, so the kept items stay as they are for the
    // grid.
    for (const Shared<ClientItemData>& item : m_currItemDataList)
        rewards.push_back({item->ItemID(), item->Count(), item->m_nExpiredTime});
    UI_ItemRewardWnd::Create(std::move(rewards));
}

} // namespace Modules::UI
