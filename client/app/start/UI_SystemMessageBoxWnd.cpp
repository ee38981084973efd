#include "client/app/start/UI_SystemMessageBoxWnd.h"

#include "client/app/start/BuiltinWindow.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/Localization.h"

COMPONENT(UI_SystemMessageBoxWnd)

/* static */ void UI_SystemMessageBoxWnd::Show(
    std::string_view title, std::string_view content, Callback<> onConfirm, Callback<> onClose)
{
    using Modules::UI::QVWnd;
    const int highest = QVWnd::GetUIMaxDepth(Quovella::QVUIRoot::Singleton().Object());
    SceneObject* object = ShowBuiltinWindow("Prefabs/Windows/UI_SystemMessageBox");
    if (!object)
        return;
    QVWnd::SetUIDepth(*object, highest + 1); // nothing goes on until it is answered
    object->GetBelow<UI_SystemMessageBoxWnd>()->Reset(title, content, std::move(onConfirm), std::move(onClose));
}

/* static */ void UI_SystemMessageBoxWnd::OfferRetry(std::string_view detail, Callback<> again)
{
    Show({}, Format("{0}\n({1})", Localization::Get("Start_LoadFailed"), PlainText(detail)), again, again);
}

void UI_SystemMessageBoxWnd::Reset(std::string_view title, std::string_view content, Callback<> onConfirm, Callback<> onClose)
{
    m_labelTitle->SetText(title.empty() ? Localization::Get("Hint") : std::string(title));
    m_labelContent->SetText(content);
    m_onConfirm = std::move(onConfirm);
    m_onClose = std::move(onClose);
}

void UI_SystemMessageBoxWnd::Start()
{
    m_btnClose->OnClick({this, &UI_SystemMessageBoxWnd::OnClickClose});
    m_btnConfirm->OnClick({this, &UI_SystemMessageBoxWnd::OnClickConfirm});
}

void UI_SystemMessageBoxWnd::OnClickConfirm() { Leave(m_onConfirm); }
void UI_SystemMessageBoxWnd::OnClickClose() { Leave(m_onClose); }

void UI_SystemMessageBoxWnd::Leave(Callback<> action)
{
    Destroy(&Object());
    action();
}
