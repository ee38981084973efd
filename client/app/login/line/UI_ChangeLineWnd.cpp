/*
 * Lets the player pick another line and carries the switch through to its end. Showing the window
 * asks ClientLogin for the lines, and Refresh fills one widget for each. Confirming sends the
 * chosen line; after a success the window waits until the role has been created, then closes and
 * enters the zone. The wait mask covers both waits, and whichever step ends a wait must release
 * it.
 */
#include "client/app/login/line/UI_ChangeLineWnd.h"

#include "client/app/login/ClientLogin.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_ChangeLineWnd, ui_change_line)

/* static */ void UI_ChangeLineWnd::Create() { UIManager::Open(UIFlag::ui_change_line); }

// Defined here and not in the header, because destroying the unique_ptr needs the full WaitMask
// type.
UI_ChangeLineWnd::UI_ChangeLineWnd() = default;
UI_ChangeLineWnd::~UI_ChangeLineWnd() = default;

void UI_ChangeLineWnd::InitWndOnStart()
{
    m_btnClose->OnClick({this, &UI_ChangeLineWnd::CloseWithAnimation});
    m_btnConfirm->OnClick({this, &UI_ChangeLineWnd::OnConfirm});
}

void UI_ChangeLineWnd::OnShowWnd(const UIWndData& wndData)
{
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1}); // it pops in from there
    QVNormalWnd::OnShowWnd(wndData);
    m_mask = std::make_unique<WaitMask>();
    // The mask is put up before the request, so that an answer finds it there and Refresh can take
    // it down.
    ClientLogin::Singleton().GetServerLinesInfo({m_shown, this, &UI_ChangeLineWnd::Refresh});
}

void UI_ChangeLineWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Hiding the window in the middle of a wait must not leave the mask behind.
    m_mask.reset();
}

void UI_ChangeLineWnd::Refresh()
{
    m_mask.reset();
    const ClientLogin& login = ClientLogin::Singleton();
    for (std::size_t i = 0; i < login.ServerLines().size(); ++i) {
        // Widgets from an earlier refresh are used again, and a copy of the template is made only
        // when the lines outnumber them.
        if (i == m_widgets.size()) {
            m_widgets.emplace_back(m_template->Copy<UI_ChangeLineWidget>(m_grid->Object()));
            m_widgets[i]->OnClick = {this, &UI_ChangeLineWnd::OnClickWidget};
        }
        const CGameServerInfo& line = login.ServerLines()[i];
        m_widgets[i]->SetIsShow(true);
        // This also resets the selection to the current line.
        m_widgets[i]->Init(line, line.m_nLine == login.CurrentLine());
    }
    m_grid->Reposition();
    m_labelTitle->SetKey("频道选择");
}

void UI_ChangeLineWnd::OnClickWidget(UI_ChangeLineWidget* clicked)
{
    // Setting every widget, not just the clicked one, keeps exactly one selected.
    for (const Ref<UI_ChangeLineWidget>& widget : m_widgets)
        widget->SetSelected(widget == clicked);
}

void UI_ChangeLineWnd::OnConfirm()
{
    const auto selected =
        std::ranges::find_if(m_widgets, [](const Ref<UI_ChangeLineWidget>& widget) { return widget->Selected(); });
    // Nothing is selected if the current line is not among those listed and the player has not
    // clicked one.
    if (selected == m_widgets.end())
        return;
    const i32 line = (*selected)->Info().m_nLine;
    if (line == ClientLogin::Singleton().CurrentLine())
        return UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("已在此线路中"));
    m_mask = std::make_unique<WaitMask>(); // after a success until the role's data is there
    ClientLogin::Singleton().SwitchLine(line, {m_shown, this, &UI_ChangeLineWnd::OnSwitched});
}

void UI_ChangeLineWnd::OnSwitched(SwitchLineResult result)
{
    if (result == SwitchLineResult::Success) {
        // Listens before the broadcast, so that a role created in response to it is not missed.
        // The mask stays up on this path.
        Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {m_shown, this, &UI_ChangeLineWnd::OnCreateRoleSuc});
        Messenger::Broadcast(MessengerEventDef::SwitchLineSuccess);
        return;
    }
    // After a failure the window stays open, so the player can choose another line.
    m_mask.reset();
    if (result == SwitchLineResult::ServerNotExists)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("切线失败，服务器不存在"));
    else if (result == SwitchLineResult::ServerFull)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("切线失败，服务器已满"));
    else
        UIMessageMgr::ShowMessageTips(Localization::Get("未知错误，切线失败"));
}

void UI_ChangeLineWnd::OnCreateRoleSuc()
{
    m_mask.reset();
    CloseWithAnimation();
    ClientPlayer::Singleton().SendMsgEnterZone();
    UIMessageMgr::ShowMessageTips(Localization::Get("切线成功！"));
}

void UI_ChangeLineWnd::CloseWithAnimation()
{
    // The close callback is set before the animation starts, so the window closes only when it has
    // played out.
    m_anim->SetOnHide({this, &UI_ChangeLineWnd::Close});
    m_anim->Hide();
}

} // namespace Modules::UI
