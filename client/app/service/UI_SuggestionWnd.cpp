/*
 * Runs a form that sends one message to the web server. Showing the window empties the field and
 * sets the counter, and each change of the text updates it. CommitClick puts up a mask and posts
 * the message; OnAnswer takes the mask down and closes the window only on success.
 */
#include "client/app/service/UI_SuggestionWnd.h"

#include "client/platform/web/WebServer.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Unfinished.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SuggestionWnd, ui_service)

UI_SuggestionWnd::UI_SuggestionWnd() = default;
UI_SuggestionWnd::~UI_SuggestionWnd() = default;

void UI_SuggestionWnd::InitWndOnAwake()
{
    m_ButtonClose->OnClick({this, &UI_SuggestionWnd::CloseClick});
    m_ButtonCommit->OnClick({this, &UI_SuggestionWnd::CommitClick});
    m_InputSuggestion->m_onChange.Set({this, &UI_SuggestionWnd::OnSuggestionChange});
}

void UI_SuggestionWnd::OnShowWnd(const UIWndData& wndData)
{
    m_InputSuggestion->SetValue("");
    KeepUnfinished(m_shown, *m_InputSuggestion, "suggestion");
    // Called by hand, so that the counter fits the field before the player types anything.
    OnSuggestionChange();
    QVNormalWnd::OnShowWnd(wndData);
}

void UI_SuggestionWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // A request may still be pending when the window hides, and its mask must not stay behind.
    m_mask.reset();
}

// The counter's text is put together in code, so it has to be built again in the new language.
void UI_SuggestionWnd::OnLanguageSwitched() { OnSuggestionChange(); }
void UI_SuggestionWnd::CloseClick() { UIManager::HideUIWnd(GetUIFlag()); }

void UI_SuggestionWnd::OnSuggestionChange()
{
    // Counts UTF-16 units: a common Chinese character counts one, an emoji outside the basic plane
    // two.
    m_LabelCount->SetText(
        Format(Localization::Get("当前：{0}/300字"), Utf16Length(m_InputSuggestion->Value()), m_InputSuggestion->m_limit));
}

void UI_SuggestionWnd::CommitClick()
{
    const std::string& message = m_InputSuggestion->Value();
    if (message.empty())
        return UIMessageMgr::ShowMessageTips("您没有没有输入任何内容！");
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    // The mask is up before the request goes out, so even an immediate answer finds it to remove.
    // Without role information the message carries role id 0.
    m_mask = std::make_unique<WaitMask>();
    WebServer::instance().Post("feedback", "post", {{"roleid", role ? role->m_RoleID : 0}, {"message", message}},
        {m_shown, this, &UI_SuggestionWnd::OnAnswer});
}

void UI_SuggestionWnd::OnAnswer(const HttpResult& result)
{
    m_mask.reset();
    if (!result.Ok())
        return UIMessageMgr::ShowMessageTips("提交失败，请稍后再试！"); // what he wrote stays
    UIMessageMgr::ShowMessageTips("提交成功！");
    CloseClick();
}

} // namespace Modules::UI
