/*
 * Fills a popup from the invitation it is opened with and keeps a copy of that invitation for the
 * answer. OK closes the window and hands the copy to GameLogic, while the cancel and close buttons
 * share Decline, which tells Invitations before it closes. A timer that starts on showing closes
 * the window after 15 seconds.
 */
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/room/directors/GameLogic.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Asks whether the player follows an invitation into a room, and declines by itself after a while.
/// It is opened with the RoomInviterInfo.
class UI_ResponseInviteWnd : public UI_PopupWnd {
    WIDGET(UILabel, lblContent);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;
    void OnClickCannel() override { Decline(); }
    void OnClickBtnTopClose() override { Decline(); }

private:
    void Decline();

    RoomInviterInfo m_inviterInfo;
};

WINDOW(UI_ResponseInviteWnd, ui_response_invite, ui_select_room)

void UI_ResponseInviteWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kSecondsToAnswer = 15;
    UI_PopupWnd::OnShowWnd(wndData);
    if (const RoomInviterInfo* invitation = wndData.Get<RoomInviterInfo>())
        m_inviterInfo = *invitation;
    // The list of inviters may be empty, and front() on an empty list is undefined, so the text
    // then goes without a name.
    const std::string name =
        m_inviterInfo.m_listInfo.empty() ? std::string() : PlainText(m_inviterInfo.m_listInfo.front().m_strName);
    lblContent->SetText(Format(Localization::Get("IsAcceptInvite"), name, m_inviterInfo.m_nRoomId));
    After(kSecondsToAnswer, {this, &UI_PopupWnd::CloseWnd});
}

void UI_ResponseInviteWnd::OnClickBtnOk()
{
    Close();
    GameLogic::GotoInvitersRoom(m_inviterInfo);
}

void UI_ResponseInviteWnd::Decline()
{
    Invitations::Singleton().TurnDownShown();
    CloseWnd();
}

} // namespace Modules::UI
