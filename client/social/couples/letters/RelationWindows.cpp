/*
 * Opens the way to a love letter, celebrates a new couple and ends a relation by break-up or
 * divorce. The two ending windows share a base that shows a random code and calls OnConfirmed only
 * when the player has typed it. A break-up then waits for the server's answer before it clears the
 * couple, while a divorce closes its window first and hands the request to ClientCouple if the
 * purse suffices.
 */
#include "client/social/couples/letters/RelationWindows.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/letters/LoveLetterWindows.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_ExpressLoveWnd, ui_express_love, ui_personal_info_new)
WINDOW(UI_BecomeLoversWnd, ui_become_lovers, ui_personal_info_new)
WINDOW(UI_ConfirmBreakUpWnd, ui_confirm_break_up, ui_personal_info_new)
WINDOW(UI_ConfirmBreakMarriage, ui_confirm_break_marriage, ui_personal_info_new)

// ---- The confession

/* static */ bool UI_ExpressLoveWnd::IsOnline(u32 roleid) { return !Friends::IsKnownOffline(roleid); }

/* static */ std::string_view UI_ExpressLoveWnd::GetPriceIcon(const Item_t_sundry& config)
{
    // Gem and Pt have icons of their own; every other currency is shown as gold.
    switch (static_cast<MallCurrencyType>(config.f_CurrencyType)) {
    case MallCurrencyType::MallCurrencyType_Gem: return "new/gem";
    case MallCurrencyType::MallCurrencyType_Pt: return "new/pt";
    default: return "new/gold";
    }
}

void UI_ExpressLoveWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    m_normalExpress->OnClick(m_life([this] { Write(static_cast<int>(LoveLetterStyle::Normal)); }));
    m_specialExpress->OnClick(m_life([this] { Write(static_cast<int>(LoveLetterStyle::Special)); }));
}

void UI_ExpressLoveWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    // Opened without a number, the window addresses role 0.
    m_targetId = wndData.Number<u32>().value_or(0);
    const auto show = [](LoveLetterStyle style, UILabel& label, UISprite& icon) {
        // A style without a price row leaves its label and icon as they were.
        if (const Row<Item_t_sundry> price = LetterPrice(style)) {
            label.SetText(price->f_Value);
            icon.SetSprite(GetPriceIcon(*price));
        }
    };
    show(LoveLetterStyle::Normal, *m_labelPriceNormal, *m_spritePriceNormal);
    show(LoveLetterStyle::Special, *m_labelPriceSpecial, *m_spritePriceSpecial);
}

void UI_ExpressLoveWnd::Write(int style)
{
    // The data must be exactly a Content, the type that the writing window asks for when it is
    // shown.
    UIManager::Open(
        UIFlag::ui_write_love_letter, {.data = UI_WriteLoveLetterWnd::Content{m_targetId, static_cast<LoveLetterStyle>(style)},
                                          .hides = UIFlag::ui_express_love,
                                          .previous = UIFlag::ui_express_love});
}

// ---- The beginning

/* static */ void UI_BecomeLoversWnd::Create() { UIManager::Open(UIFlag::ui_become_lovers); }

void UI_BecomeLoversWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The callback that closes the window is set before the animation starts.
    m_anim->SetOnShow({this, &UI_BecomeLoversWnd::Close});
    m_anim->Show();
}

// ---- The end

void UI_BreakCodeWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    m_button->OnClick({this, &UI_BreakCodeWnd::OnClickConfirm});
}

void UI_BreakCodeWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    ResetValidateCode();
}

void UI_BreakCodeWnd::RegisterMessage()
{
    // A successful break-up does not close the window itself but leaves that to this event.
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_BreakCodeWnd::CloseWindow});
}

void UI_BreakCodeWnd::ResetValidateCode()
{
    constexpr int kLength = 4;
    m_code = UI_ConfirmBreakUpWnd::GenerateValidateCode(kLength);
    // The bold tag goes to the label only. m_code stays bare, because the typed text is compared
    // with it.
    m_labelCode->SetText("[b]" + m_code);
    m_input->SetValue("");
}

void UI_BreakCodeWnd::OnClickConfirm()
{
    // Case does not matter: "a7k2" passes for "A7K2". A wrong entry brings a new code and an empty
    // field, so each code allows one try.
    if (Refused({{ToLower(m_input->Value()) != ToLower(m_code), "验证码不正确"}}))
        return ResetValidateCode();
    OnConfirmed();
}

/* static */ std::string UI_ConfirmBreakUpWnd::GenerateValidateCode(int len)
{
    // Each character is a digit or a capital letter with about even chances. An offset of 2 gives
    // '2' or 'C'. A length of 0 gives an empty code.
    std::string code;
    for (int i = 0; i < len; ++i)
        code += Random::Range(0.0f, 1.0f) > 0.5f ? static_cast<char>('0' + Random::Range(0, 10))
                                                 : static_cast<char>('A' + Random::Range(0, 26));
    return code;
}

void UI_ConfirmBreakUpWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_BreakCodeWnd::OnShowWnd(wndData);
    const auto* handler = wndData.Get<Callback<>>();
    // Set at each opening, so that a callback from an earlier opening cannot run for this one.
    m_handler = handler ? *handler : Callback<>();
}

void UI_ConfirmBreakUpWnd::OnConfirmed()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // The relation may have ended while the window was open.
    if (Refused({{couple.Single(), "你正处于单身状态"}}))
        return;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The host matters only in a wedding room where the player is now; elsewhere host stays null
    // and the break-up goes ahead without a question.
    const Shared<RoomPlayerData> host =
        room.isInRoom && room.roomType == CreateRoomType::MarryRoom ? room.GetHostPlayer() : nullptr;
    // The warning is for the couple's own wedding, hosted by either partner. A guest at another
    // wedding is not asked.
    if (host && (host->roleId == ClientPlayer::Singleton().RoleID() || host->roleId == couple.CoupleId()))
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("您当前还没有完成婚礼，现在分手婚房将会强制关闭，是否继续？"),
            {this, &UI_ConfirmBreakUpWnd::BreakUp});
    else
        BreakUp();
}

void UI_ConfirmBreakUpWnd::BreakUp()
{
    const auto parted = [this] {
        UIMessageMgr::ShowMessageTipsById("分手成功！");
        // The couple is cleared before m_handler runs, so the opener's callback already finds the
        // player single.
        ClientCouple::Singleton().ClearCouple();
        Messenger::Broadcast(MessengerEventDef::Baby_IsCanCarryInRoom, false);
        m_handler();
    };
    const auto failed = [this](const GameMsg_S2C_CoupleSeparateRequestFail& fail) {
        // On a refusal nothing is cleared and m_handler does not run; the window closes and the
        // player is told the reason.
        CloseWindow();
        TellResult(fail.m_strError, Tell::Tip);
    };
    const EitherAnswer either(m_life);
    AppInterface::Requests<CoupleRequests>().SendMsg_Couple_CoupleSeparateRequest(
        ClientCouple::Singleton().CoupleId(), either(parted), either(failed));
}

void UI_ConfirmBreakMarriage::OnShowWnd(const UIWndData& wndData)
{
    UI_BreakCodeWnd::OnShowWnd(wndData);
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(SystemSetting::kDivorcePrice);
    // The setting holds a currency and an amount with a bar between them: "2|500" means currency 2
    // and a price of 500. With fewer than two numbers the price becomes 0 gems.
    const std::vector<u32> price = row ? ReadNumbers<u32>(row->f_value, "|") : std::vector<u32>();
    m_breakType = price.size() > 1 ? static_cast<MallCurrencyType>(price[0]) : MallCurrencyType::MallCurrencyType_Gem;
    m_breakPrices = price.size() > 1 ? price[1] : 0;
    spCurrency->SetSprite(CommonClass::GetCurrencySpriteName(m_breakType));
    lblPrices->SetText(std::to_string(m_breakPrices));
}

void UI_ConfirmBreakMarriage::OnConfirmed()
{
    // The window closes whether or not the player can pay, so another try starts with a new code.
    CloseWindow();
    if (Purse::CheckCurrencyEnoughAndTurnBuy(m_breakType, m_breakPrices))
        ClientCouple::Singleton().SendMsgApplyForDivorce();
}

} // namespace Modules::UI
