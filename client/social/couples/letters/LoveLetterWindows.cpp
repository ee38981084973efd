/*
 * Lets a player write a love letter, answer the letters received and see on a button how many
 * wait. The writing window keeps a draft for each addressee, loads it when shown and stores the
 * input field again when hidden, so whatever the field holds at closing becomes the draft. The
 * reading window holds no letters itself, only an index into the list of ClientCouple, and looks
 * the letter up again for each action. Both windows share the paper and the two buttons of their
 * base, which calls their own confirm and cancel.
 */
#include "client/social/couples/letters/LoveLetterWindows.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/record/Unfinished.h"
#include "client/settings/ClientSetting.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_LoveLetterListener)
WINDOW(UI_WriteLoveLetterWnd, ui_write_love_letter, ui_personal_info_new)
WINDOW(UI_ReceiveLoveLetterWnd, ui_receive_love_letter, ui_personal_info_new)

namespace {

// The role id is part of the key, so drafts to different people never mix: role 7 has "love letter
// to 7". The result is a reference, and assigning to it stores the draft.
std::string& UnsentLetterTo(u32 roleId) { return UnfinishedText(Format("love letter to {0}", roleId)); }

} // namespace

Row<Item_t_sundry> LetterPrice(LoveLetterStyle style)
{
    using enum SundryType;
    // Any style other than Special gets the normal price.
    return Config_t_sundry::Singleton().GetConfig(style == LoveLetterStyle::Special ? SpecialLoveLetterPrice : LoveLetterPrice);
}

void UI_LoveLetterWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    m_btnConfirm->OnClick(m_life([this] { OnClickConfirm(); }));
    m_btnCancel->OnClick(m_life([this] { OnClickCancel(); }));
}

void UI_LoveLetterWnd::Reset(LoveLetterStyle style, std::string_view from)
{
    // This label is optional, so a window's layout may lack it.
    if (m_labelFrom)
        m_labelFrom->SetText(Format("from: [u]{0}", PlainText(from)));
    m_normalBackground->SetActive(style == LoveLetterStyle::Normal);
    m_specialBackground->SetActive(style == LoveLetterStyle::Special);
}

// ---- Writing

void UI_WriteLoveLetterWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_LoveLetterWnd::OnShowWnd(wndData);
    // Without a Content the window keeps the addressee and style it had before, at first role 0
    // and the normal style. This must come before the draft is looked up by TargetId.
    if (const Content* letter = wndData.Get<Content>())
        m_letter = *letter;
    m_inputContent->SetValue(UnsentLetterTo(m_letter.TargetId));
    Reset(m_letter.Style, ClientPlayer::Singleton().RoleInfo()->RoleName());
}

/// What has been neither sent nor thrown away stays written: the price may be missing, or the link.
void UI_WriteLoveLetterWnd::OnHideWnd()
{
    UI_LoveLetterWnd::OnHideWnd();
    UnsentLetterTo(m_letter.TargetId) = m_inputContent->Value();
}

void UI_WriteLoveLetterWnd::OnClickConfirm()
{
    const std::string text = m_inputContent->Value();
    if (Refused({{text.empty(), "Custom.39"}}))
        return;
    const Row<Item_t_sundry> price = LetterPrice(m_letter.Style);
    // Closing here leaves the input field alone, so OnHideWnd keeps the text for another try.
    if (!Purse::CheckCurrencyEnoughAndTurnBuy(
            static_cast<MallCurrencyType>(price->f_CurrencyType), ParseOrZero<u32>(price->f_Value)))
        return CloseWindow();
    // Both answers end here. A refusal leaves the field filled, and the letter survives as a
    // draft.
    const auto answered = [this](std::string_view key) {
        TellResult(key, Tell::Tip);
        CloseWindow();
    };
    const EitherAnswer either(m_life);
    AppInterface::Requests<CoupleRequests>().SendMsg_Couple_SendCoupleRequest(m_letter.TargetId, static_cast<u32>(m_letter.Style),
        text, either([this, answered] {
            // Empty the field before closing, because OnHideWnd would otherwise store the sent
            // letter as a draft.
            m_inputContent->SetValue("");
            answered("已成功向对方表白，耐心等待对方的回复哦");
        }),
        either([answered](const GameMsg_S2C_SendCoupleRequestFail& fail) { answered(fail.m_strError); }));
}

void UI_WriteLoveLetterWnd::OnClickCancel()
{
    // Cancelling throws the draft away: the empty field replaces it when the window hides.
    m_inputContent->SetValue("");
    CloseWindow();
}

// ---- Reading

void UI_ReceiveLoveLetterWnd::InitWndOnAwake()
{
    UI_LoveLetterWnd::InitWndOnAwake();
    m_btnSender->OnClick({this, &UI_ReceiveLoveLetterWnd::OnClickSender});
    m_btnLeft->OnClick(m_life([this] { Select(m_index - 1); }));
    m_btnRight->OnClick(m_life([this] { Select(m_index + 1); }));
}

void UI_ReceiveLoveLetterWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_LoveLetterWnd::OnShowWnd(wndData);
    m_index = 0;
    Refresh();
}

void UI_ReceiveLoveLetterWnd::RegisterMessage()
{
    // The list can change while the window is open, so the page, arrows and text are drawn anew.
    Messenger::AddListener(ClientCouple::CheckLoveLetter, {m_shown, this, &UI_ReceiveLoveLetterWnd::Refresh});
}

Shared<ClientCouple::LoveLetter> UI_ReceiveLoveLetterWnd::Current() const
{
    const auto& letters = ClientCouple::Singleton().LoveLetters();
    // An index past the end gives null, as index 0 does with an empty list. Refresh then closes
    // the window, and the click handlers do nothing.
    return m_index < std::ssize(letters) ? letters[m_index] : nullptr;
}

void UI_ReceiveLoveLetterWnd::Select(int index)
{
    if (index < 0 || index >= std::ssize(ClientCouple::Singleton().LoveLetters()))
        return;
    m_index = index;
    Refresh();
}

void UI_ReceiveLoveLetterWnd::Refresh()
{
    const Shared<ClientCouple::LoveLetter> letter = Current();
    if (!letter)
        return Close();
    const int count = static_cast<int>(ClientCouple::Singleton().LoveLetters().size());
    Reset(letter->Style, letter->SenderName);
    m_labelContent->SetText(PlainText(letter->Content));
    // Pages count from 1: index 0 of 3 letters shows "1/3", with the left arrow off and the right
    // one on.
    m_labelPage->SetText(Format("{0}/{1}", m_index + 1, count));
    m_btnLeft->SetOn(m_index > 0);
    m_btnRight->SetOn(m_index + 1 < count);
}

void UI_ReceiveLoveLetterWnd::OnClickSender()
{
    const Shared<ClientCouple::LoveLetter> letter = Current();
    if (!letter)
        return;
    // The sender may have been blocked since the letter came. The click then drops the letter
    // instead of opening the profile.
    if (Friends::IsInBlackList(letter->SenderId))
        return ProcessLoveLetter(false);
    UI_Chat_PlayerBoardWnd::CreateUI(letter->SenderId, UIFlag::ui_receive_love_letter);
}

void UI_ReceiveLoveLetterWnd::OnClickConfirm() { ProcessLoveLetter(true); }
void UI_ReceiveLoveLetterWnd::OnClickCancel() { ProcessLoveLetter(false); }

/// A letter from a blocked player is dropped without an answer. After a yes, the others wait for what the server says to it.
void UI_ReceiveLoveLetterWnd::ProcessLoveLetter(bool accept)
{
    const Shared<ClientCouple::LoveLetter> letter = Current();
    if (!letter)
        return;
    // Refused is true for a blocked sender. Clearing accept makes even a click on yes take the
    // path of a no below, and no request is sent.
    if (Refused({{Friends::IsInBlackList(letter->SenderId), "该玩家在您的黑名单中"}}))
        accept = false;
    else
        AppInterface::Requests<CoupleRequests>().SendMsg_Couple_ProcessLoveLetter(letter->SenderId, accept, {});
    m_index = 0;
    if (accept)
        Close();
    else
        Invitations::Singleton().TurnDown({letter->SenderId});
    // The letter was fetched before m_index went back to 0, so the one just answered is removed,
    // whatever page it was on.
    ClientCouple::Singleton().ClearLoveLetter(letter);
}

// ---- The button on the chat strip

void UI_LoveLetterListener::Awake()
{
    m_btnLoveLetter->OnClick([] { UIManager::Open(UIFlag::ui_receive_love_letter, {.previous = UIFlag::ui_world}); });
}

void UI_LoveLetterListener::Refresh()
{
    const std::size_t count = ClientCouple::Singleton().LoveLetters().size();
    m_labelLetterCount->SetText(std::to_string(count));
    // The player's setting hides the button only; the letters stay in the list.
    Object().SetActive(count > 0 && ClientSetting::Singleton().GetLoveLetter());
}

} // namespace Modules::UI
