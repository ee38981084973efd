/*
 * Shows an invitation with three possible answers, each with its own action. A broadcast stores
 * the actions, fills in the texts and shows the root; a button then leads to Answer, which hides
 * it again. The actions stay stored until the next request overwrites them.
 */
#include "client/ui/message/UI_MessageBoxAcceptWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/ui/message/UI_MessageBoxWnd.h"

namespace Modules::UI {

COMPONENT(UI_MessageBoxAcceptWnd)

void UI_MessageBoxAcceptWnd::Awake()
{
    m_Root->SetActive(false);
    m_BtnOK->OnClick({this, &UI_MessageBoxAcceptWnd::OnClickOK});
    m_BtnCancel->OnClick({this, &UI_MessageBoxAcceptWnd::OnClickCancel});
    m_Close->OnClick({this, &UI_MessageBoxAcceptWnd::OnClickClose});
    Messenger::AddListener(MessengerEventDef::ShowMsgBoxAccept, {this, &UI_MessageBoxAcceptWnd::OnShowMsgBoxAccept});
}

void UI_MessageBoxAcceptWnd::OnShowMsgBoxAccept(
    const std::string& tip, const std::string& content, const Callback<>& ok, const Callback<>& cancel, const Callback<>& close)
{
    m_OKCallBack = ok;
    m_CancelCallBack = cancel;
    m_CloseCallBack = close;
    if (tip.empty())
        m_Tip->SetKey("Hint");
    else
        m_Tip->SetText(tip);
    m_Content->SetText(Format(UI_MessageBoxWnd::m_FontColor, content));
    m_Root->SetActive(true);
}

void UI_MessageBoxAcceptWnd::OnClickOK() { Answer(m_OKCallBack); }
void UI_MessageBoxAcceptWnd::OnClickCancel() { Answer(m_CancelCallBack); }
void UI_MessageBoxAcceptWnd::OnClickClose() { Answer(m_CloseCallBack); }

// Taken by value and run after hiding: the action may ask for the next invitation, which
// overwrites the stored actions and must stay visible.
void UI_MessageBoxAcceptWnd::Answer(Callback<> action)
{
    m_Root->SetActive(false);
    action();
}

} // namespace Modules::UI
