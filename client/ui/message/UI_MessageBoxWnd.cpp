#include "client/ui/message/UI_MessageBoxWnd.h"

#include <algorithm>

#include "client/ui/message/LiveWindow.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

COMPONENT(UI_MessageBoxWnd)

namespace {

constexpr std::string_view kRoomForIcon = "\u3000\u3000";

/// The text with room for an icon in place of each mark, and the byte at which the last one begins; -1 without any.
std::pair<std::string, int> WithRoomForIcon(std::string_view text)
{
    std::string result;
    int last = -1;
    for (std::size_t mark; (mark = text.find(UI_MessageBoxWnd::kCurrencyMark)) != text.npos;
         text.remove_prefix(mark + UI_MessageBoxWnd::kCurrencyMark.size())) {
        result += text.substr(0, mark);
        last = static_cast<int>(result.size());
        result += kRoomForIcon;
    }
    return {result + std::string(text), last};
}

/// The glyphs on both sides of a place in the label's text; either may be missing.
std::pair<const Glyph*, const Glyph*> GlyphsAround(UILabel& label, int index)
{
    const std::vector<Glyph>& glyphs = label.Layout().m_glyphs;
    const auto after = std::ranges::find_if(glyphs, [&](const Glyph& glyph) { return glyph.m_index >= index; });
    return {after == glyphs.begin() ? nullptr : &after[-1], after == glyphs.end() ? nullptr : &*after};
}

float MiddleOf(const Glyph& glyph) { return (glyph.m_min.y + glyph.m_max.y) / 2; }

} // namespace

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
    const auto [text, mark] = WithRoomForIcon(Format(m_FontColor, content));
    OnShowMsgBox(type == MsgBoxType::ScrollTip ? MsgBoxType::OKAndCancel : type, {}, {}, ok, cancel, nullptr);
    m_Content->SetText(text);
    ShowCurrency(currencyType, mark);
}

void UI_MessageBoxWnd::OnHideMsgBoxImmediate() { Answer({}); }

void UI_MessageBoxWnd::Begin(MsgBoxType type, const Callback<>& ok, const Callback<>& cancel)
{
    const bool hasOnlyOK = type == MsgBoxType::OK;
    const bool hasNone = type == MsgBoxType::None || type == MsgBoxType::ScrollTip;
    ++m_number;
    m_currentBoxType = type;
    m_OKCallBack = ok;
    m_CancelCallBack = cancel;
    m_isAwaited = type == MsgBoxType::OKAndCancel && (ok || cancel);
    m_OnlyOKRoot->SetActive(hasOnlyOK);
    m_OKAndCancelRoot->SetActive(!hasOnlyOK && !hasNone);
    ScrollTip->SetActive(type == MsgBoxType::ScrollTip);
    m_Currency->Object().SetActive(false);
    if (m_Frame)
        m_Frame->SetHeight(m_frameHeight - (type == MsgBoxType::None ? barHeight : 0));
}

void UI_MessageBoxWnd::SetCustomContent(SceneObject& customContent)
{
    for (SceneObject* old : m_CustomContent->Children())
        if (old != &customContent)
            Destroy(old);
    customContent.SetActive(true);
    customContent.SetParent(m_CustomContent.Get(), Keep::Local);
    customContent.SetLocalPosition(Vec3(0));
}

/// Puts the icon behind the last glyph before the mark. With none there it has no place, and stays away. Where that
/// line has no room left, the icon begins the next one.
void UI_MessageBoxWnd::ShowCurrency(MallCurrencyType currencyType, int mark)
{
    const auto [before, after] = GlyphsAround(*m_Content, mark);
    if (!before)
        return;
    Vec2 place = m_Content->TextOrigin() + Vec2(before->m_max.x, MiddleOf(*before)) + offsetPos;
    if (after && place.x + m_Currency->LocalMax().x > m_Content->LocalMax().x) {
        m_Content->SetText(std::string(m_Content->Text()).insert(static_cast<std::size_t>(mark), "\n"));
        if (const Glyph* first = GlyphsAround(*m_Content, mark).second)
            place = m_Content->TextOrigin() + Vec2(first->m_min.x - offsetPos.x, MiddleOf(*first) + offsetPos.y);
    }
    m_Currency->SetSprite(CommonClass::GetCurrencySpriteName(currencyType));
    m_Currency->Object().SetLocalPosition(Vec3(place, 0));
    m_Currency->Object().SetActive(true);
}

// ---- Buttons

void UI_MessageBoxWnd::OnClickOK() { Answer(m_OKCallBack); }
void UI_MessageBoxWnd::OnClickCancel() { Answer(m_CancelCallBack); }

void UI_MessageBoxWnd::OnClickClose()
{
    const bool isQuestion = m_currentBoxType == MsgBoxType::OKAndCancel;
    Answer(m_currentBoxType == MsgBoxType::ScrollTip ? Callback<>() : isQuestion ? m_CancelCallBack : m_OKCallBack);
}

/// The action runs last: it may ask for the next box.
void UI_MessageBoxWnd::Answer(Callback<> action)
{
    m_OKCallBack = m_CancelCallBack = {};
    m_isAwaited = false;
    m_Root->SetActive(false);
    action();
}

} // namespace Modules::UI
