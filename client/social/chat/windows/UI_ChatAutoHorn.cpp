/*
 * Collects and checks the settings of the automatic horn, then hands them to ClientChat, which
 * does the sending. Opening fills the fields from a given text or a paused run, and messages can
 * add emoji or replace the text while the window is shown. OK first refuses unusable input, then
 * offers the horns that are missing, and starts the run only after a confirmation. Listeners and
 * answers are bound to m_shown, the time during which the window is open.
 */
#include "client/role/bag/BagChanged.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// Sets up the automatic horn: a text, a kind of horn and a number of sends. It may open with a text.
class UI_ChatAutoHorn : public QVNormalWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIButton, m_BtnCancel);
    WIDGET(UIButton, m_BtnOK);
    WIDGET(UIButton, m_BtnSymbol);
    WIDGET(UIDropDown, m_BtnChooseHorn);
    WIDGET(UIInput, m_InputContent);
    WIDGET(UIInput, m_InputSendCount);
    WIDGET(UILabel, m_LabelLeftCount);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    HornType ChosenHorn() const;
    void UpdateHornType();
    void OnClickBtnOK();
};
WINDOW(UI_ChatAutoHorn, ui_chat_auto_horn, ui_world)

void UI_ChatAutoHorn::InitWndOnAwake()
{
    m_BtnClose->OnClick({this, &UI_ChatAutoHorn::Close});
    m_BtnCancel->OnClick({this, &UI_ChatAutoHorn::Close});
    m_BtnOK->OnClick({this, &UI_ChatAutoHorn::OnClickBtnOK});
    m_BtnSymbol->OnClick(m_life([this] { UI_ChatWnd::PickSymbol(*m_BtnSymbol); }));
    // The order must match the values of HornType, because ChosenHorn casts the chosen position
    // straight to it.
    m_BtnChooseHorn->SetChoices({"Chat_SmallHorn", "Chat_BigHorn", "Chat_GroupHorn"});
    m_BtnChooseHorn->m_onChange.Set({this, &UI_ChatAutoHorn::UpdateHornType});
}

void UI_ChatAutoHorn::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const ClientChat& chat = ClientChat::Singleton();
    // The count begins at 1 on every opening, even when a paused text is brought back.
    m_InputSendCount->SetValue("1");
    // A text that comes with the window wins over a paused one. With neither, the content field is
    // left as it is.
    if (const auto text = wndData.Get<std::string>(); text && !text->empty()) {
        m_InputContent->SetValue(*text);
    } else if (chat.CurrentState() == AutoSpeechState::Pause) {
        m_InputContent->SetValue(chat.AutoSpeechContent());
        m_BtnChooseHorn->Choose(static_cast<int>(chat.CurrentHornType()), false);
    }
    // This comes after the paused kind has been restored, since HornAtHand starts from the kind
    // that is chosen at that moment.
    m_BtnChooseHorn->Choose(static_cast<int>(ClientChat::HornAtHand(ChosenHorn())), false);
    FollowBag({m_shown, this, &UI_ChatAutoHorn::UpdateHornType});
}

void UI_ChatAutoHorn::RegisterMessage()
{
    Messenger::AddListener(ChatCommonDef::Str_AddSymbolName,
        m_shown([this](const std::string& token) { UI_ChatWnd::AddSymbol(*m_InputContent, token); }));
    Messenger::AddListener(
        ChatCommonDef::Str_RefreshAutoHornVoiceMsg, m_shown([this](const std::string& text) { m_InputContent->SetValue(text); }));
}

HornType UI_ChatAutoHorn::ChosenHorn() const { return static_cast<HornType>(m_BtnChooseHorn->Chosen()); }
void UI_ChatAutoHorn::UpdateHornType()
{
    // Runs when another kind is chosen and when the bag changes, so the count follows both.
    m_LabelLeftCount->SetText(Format(Localization::Get("[000000]剩余 [f3a433]{0}[-] 个"), ClientChat::OwnedHorns(ChosenHorn())));
}

void UI_ChatAutoHorn::OnClickBtnOK()
{
    constexpr std::size_t m_MaxTipsLength = 10;
    const std::string text = m_InputContent->Value();
    const HornType horn = ChosenHorn();
    // Anything that isn't a number becomes 0 and is refused below together with negative counts.
    const i32 sends = ParseOrZero<i32>(m_InputSendCount->Value());
    if (Refused({{text.empty(), "Custom.36", Tell::Box},
            {horn == HornType::GroupHorn && !ClientDanceRegiment::Singleton().IsJoinDanceGroup(), "Chat_JoinInDanceGroup"},
            {sends <= 0, "AutoChat_EffectDigit", Tell::Box}}))
        return;
    // Sends is above 0 here, and the comparison is right for signed and unsigned numbers alike.
    // With 5 sends and 3 horns, the player is offered the 2 that are missing and nothing starts;
    // the subtraction can't wrap, as sends is the larger.
    if (const u32 owned = ClientChat::OwnedHorns(horn); std::cmp_greater(sends, owned))
        return UI_ChatWnd::OfferHorns(horn, sends, sends - owned, UIID());
    const std::string_view excerpt = Beginning(text, m_MaxTipsLength);
    // Dots follow only if the text was really cut.
    const std::string_view rest = excerpt.size() < text.size() ? "..." : "";
    // The excerpt goes through PlainText, so codes that the player typed don't act on the message
    // box.
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("AutoChat_ConfirmTips"), PlainText(excerpt) + std::string(rest), sends),
        m_shown([this, text, sends, horn] {
            ClientChat::Singleton().StartAutoSpeech(text, sends, horn);
            Close();
        }));
}

} // namespace Modules::UI
