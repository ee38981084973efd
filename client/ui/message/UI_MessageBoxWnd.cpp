/*
 * Shows one message box at a time in several layouts: one button, two buttons, none, or a
 * scrolling text. Each request passes through Begin, which stores the actions and sets up the
 * layout, before the content is filled in and the root shown. Buttons, the immediate hide and a
 * lapsed question all end in Answer, which forgets the actions before it runs the chosen one.
 */
#include "client/ui/message/UI_MessageBoxWnd.h"

#include "client/ui/message/CurrencyInText.h"
#include "client/ui/message/LiveWindow.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

COMPONENT(UI_MessageBoxWnd)

/* static */ bool UI_MessageBoxWnd::IsShowing()
{
    const UI_MessageBoxWnd* window = LiveWindow<UI_MessageBoxWnd>().Get();
    return window && window->m_Root->ActiveSelf();
}

/* static */ u32 UI_MessageBoxWnd::Number()
{
    const UI_MessageBoxWnd* window = LiveWindow<UI_MessageBoxWnd>().Get();
    return window ? window->m_number : 0;
}

void UI_MessageBoxWnd::Awake()
{
    LiveWindow<UI_MessageBoxWnd>() = this;
    m_Root->SetActive(false);
    // Taken once, before a request can change it. Begin subtracts from this value and not from the
    // current height, so boxes without buttons do not shrink the frame further each time.
    m_frameHeight = m_Frame ? m_Frame->m_height : 0;
    m_BtnOnlyOK->OnClick({this, &UI_MessageBoxWnd::OnClickOK});
    m_BtnOK->OnClick({this, &UI_MessageBoxWnd::OnClickOK});
    m_BtnCancel->OnClick({this, &UI_MessageBoxWnd::OnClickCancel});
    m_Close->OnClick({this, &UI_MessageBoxWnd::OnClickClose});
    Messenger::AddListener(MessengerEventDef::ShowMsgBox, {this, &UI_MessageBoxWnd::OnShowMsgBox});
    Messenger::AddListener(MessengerEventDef::ShowMsgBoxAndCurrency, {this, &UI_MessageBoxWnd::OnShowMsgBoxAndCurrency});
    Messenger::AddListener(MessengerEventDef::HideMsgBoxImmediate, {this, &UI_MessageBoxWnd::OnHideMsgBoxImmediate});
}

void UI_MessageBoxWnd::Update()
{
    // A question began with at least one action, so when both test false they have lapsed since.
    // The empty answer only closes the box.
    if (m_isAwaited && !m_OKCallBack && !m_CancelCallBack)
        Answer({});
}

// ---- Requests

void UI_MessageBoxWnd::OnShowMsgBox(MsgBoxType type, const std::string& tip, const std::string& content, const Callback<>& ok,
    const Callback<>& cancel, SceneObject* customContent)
{
    const bool isScroll = type == MsgBoxType::ScrollTip;
    Begin(type, ok, cancel);
    if (tip.empty() && !isScroll)
        m_Tip->SetKey("Hint");
    else
        m_Tip->SetText(tip);
    if (isScroll)
        ScrollTipContent->SetText(content);
    else if (customContent)
        SetCustomContent(*customContent);
    else
        m_Content->SetText(Format(m_FontColor, content));
    m_Content->Object().SetActive(!isScroll && !customContent);
    m_CustomContent->SetActive(!isScroll && customContent);
    m_Root->SetActive(true);
    if (isScroll)
        m_ScrollView->ResetPosition();
}

void UI_MessageBoxWnd::OnShowMsgBoxAndCurrency(
    MsgBoxType type, const std::string& content, MallCurrencyType currencyType, const Callback<>& ok, const Callback<>& cancel)
{
    // A scroll box hides m_Content, where the text with the icon belongs, so that type becomes a
    // question. This call also has to come first, as Begin hides the icon and the content is set
    // to an empty text.
    OnShowMsgBox(type == MsgBoxType::ScrollTip ? MsgBoxType::OKAndCancel : type, {}, {}, ok, cancel, nullptr);
    ShowWithCurrency(*m_Content, Format(m_FontColor, content), *m_Currency, currencyType, offsetPos);
}

void UI_MessageBoxWnd::OnHideMsgBoxImmediate() { Answer({}); }

void UI_MessageBoxWnd::Begin(MsgBoxType type, const Callback<>& ok, const Callback<>& cancel)
{
    const bool hasOnlyOK = type == MsgBoxType::OK;
    const bool hasNone = type == MsgBoxType::None || type == MsgBoxType::ScrollTip;
    // Rises with each request, even one that replaces a visible box. Who remembers the number can
    // tell whether the box is still the one asked for.
    ++m_number;
    m_currentBoxType = type;
    m_OKCallBack = ok;
    m_CancelCallBack = cancel;
    // A question without actions is not awaited; otherwise Update would close it on the next
    // frame.
    m_isAwaited = type == MsgBoxType::OKAndCancel && (ok || cancel);
    m_OnlyOKRoot->SetActive(hasOnlyOK);
    m_OKAndCancelRoot->SetActive(!hasOnlyOK && !hasNone);
    ScrollTip->SetActive(type == MsgBoxType::ScrollTip);
    m_Currency->Object().SetActive(false);
    // With a frame of 400 and a barHeight of 60, a box of type None is 340 high, and the next one
    // with buttons 400 again. ScrollTip has no buttons either but keeps the full height.
    if (m_Frame)
        m_Frame->SetHeight(m_frameHeight - (type == MsgBoxType::None ? barHeight : 0));
}

void UI_MessageBoxWnd::SetCustomContent(SceneObject& customContent)
{
    // The same object may be handed in again while it still hangs here, so it is spared when the
    // old content is destroyed.
    for (SceneObject* old : m_CustomContent->Children())
        if (old != &customContent)
            Destroy(old);
    customContent.SetActive(true);
    customContent.SetParent(m_CustomContent.Get(), Keep::Local);
    customContent.SetLocalPosition(Vec3(0));
}

// ---- Buttons

void UI_MessageBoxWnd::OnClickOK() { Answer(m_OKCallBack); }
void UI_MessageBoxWnd::OnClickCancel() { Answer(m_CancelCallBack); }

// Closing a question counts as cancelling, and closing a scroll text runs nothing. For OK and None
// it runs the OK action, so a notice goes on however it is dismissed.
void UI_MessageBoxWnd::OnClickClose()
{
    const bool isQuestion = m_currentBoxType == MsgBoxType::OKAndCancel;
    Answer(m_currentBoxType == MsgBoxType::ScrollTip ? Callback<>() : isQuestion ? m_CancelCallBack : m_OKCallBack);
}

/// The action runs last: it may ask for the next box.
void UI_MessageBoxWnd::Answer(Callback<> action)
{
    // The action is a copy, so clearing the members does not touch it. Clearing after the call
    // would wipe out the actions of a box that it asked for.
    m_OKCallBack = m_CancelCallBack = {};
    m_isAwaited = false;
    m_Root->SetActive(false);
    action();
}

} // namespace Modules::UI
