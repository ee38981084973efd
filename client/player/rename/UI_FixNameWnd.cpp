/*
 * Runs the window in which the player types a new name and chooses to pay with a card or with
 * currency. The flag given on opening picks the first toggle, and the price shown comes from the
 * same table row that is checked on confirming. Confirming tests the name, then the payment, and
 * only then sends the request. The window stays open until the message about the result closes it.
 */
#include "client/player/rename/UI_FixNameWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_FixNameWnd, ui_fix_name, ui_personal_info_new)

namespace {

/// Returns null when the table names no price.
Row<Item_t_sundry> RenamePrice()
{
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::ChangeNickNamePrice);
    // A row with an empty price list counts as no row, so callers may take front() of the list
    // once they have a row.
    return row && !row->PriceList().empty() ? row : nullptr;
}

} // namespace

/* static */ void UI_FixNameWnd::CreateUI(bool isUseCard) { UIManager::Open(UIFlag::ui_fix_name, {.data = isUseCard}); }

void UI_FixNameWnd::InitWndOnAwake()
{
    m_CloseBtn->OnClick({this, &UI_FixNameWnd::Close});
    m_CancelBtn->OnClick({this, &UI_FixNameWnd::Close});
    m_ConfirmBtn->OnClick({this, &UI_FixNameWnd::ClickConfirm});
    m_NewNickName->m_onChange.Add({this, &UI_FixNameWnd::OnNameChange});
}

void UI_FixNameWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_OldNickName->SetText(PlainText(ClientPlayer::Singleton().m_RoleInfo->RoleName()));
    m_NewNickName->SetValue("");
    const auto isUseCard = wndData.Get<bool>();
    (isUseCard && *isUseCard ? toggleCard : toggleCurrency)->Set(true);
    ShowPrice();
}

void UI_FixNameWnd::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::str_ChangeNickNameResHandle, {m_shown, this, &UI_FixNameWnd::Close});
}

void UI_FixNameWnd::ShowPrice()
{
    const Row<Item_t_sundry> row = RenamePrice();
    // Without a row the price stays 0, which hides the currency sprite and shows "0".
    u32 price = row ? row->PriceList().front() : 0, gems = 0;
    // Only a price in points can be split. If the check fails, the full price stands and the gems
    // stay hidden.
    if (u32 points = 0, topUp = 0; row && row->f_CurrencyType == MallCurrencyType::MallCurrencyType_Pt &&
                                   Purse::CheckPtAndGemIsEnough(price, points, topUp)) {
        price = points;
        gems = topUp;
    }
    if (row)
        m_spCurrency->SetSprite(CommonClass::GetCurrencySpriteName(row->f_CurrencyType));
    m_spCurrency->Object().SetActive(price > 0);
    m_CostDiaLabel->SetText(std::to_string(price));
    m_gemSprite->Object().SetActive(gems > 0);
    m_gemLabel->SetText(std::to_string(gems));
}

void UI_FixNameWnd::OnNameChange()
{
    m_NewNickName->SetValue(CommonFunc::GetStringByLength(m_NewNickName->Value(), ClientPlayer::NickNameLengthLimit));
}

void UI_FixNameWnd::ClickConfirm()
{
    using enum NameFault;
    const std::string name = m_NewNickName->Value();
    if (NameRefused(name, {{Empty, "输入不能为空。"}, {Sensitive, "ContainSensitiveWords"},
                              {TooLong, "昵称过长", ClientPlayer::NickNameLengthLimit}}))
        return;
    if (CanPay())
        ClientPlayer::Singleton().SendMsgChangeNickName(name, toggleCard->Value());
}

// Goes by the toggle at the moment of the click, not by the flag the window was opened with. The
// card branch returns before the price is read, so a missing price row stops only payment with
// currency.
bool UI_FixNameWnd::CanPay() const
{
    if (toggleCard->Value()) {
        const u32 card = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::CardForRename);
        return !Refused(
            {{ClientItem::Singleton().GetItemAllCount(card) == 0, "您当前没有改名卡，可选择其他方式进行改名。改名不成功。"}});
    }
    const Row<Item_t_sundry> row = RenamePrice();
    if (!row) {
        Log::Error("Cant find the sundry config,please check the config table!!!");
        return false;
    }
    if (row->f_CurrencyType != MallCurrencyType::MallCurrencyType_Pt)
        return Purse::CheckCurrencyEnoughAndTurnBuy(row->f_CurrencyType, row->PriceList().front());
    // Both are results that the check fills in. Here only its verdict counts, while ShowPrice
    // displays the amounts.
    u32 points = 0, gems = 0;
    return !Refused({{!Purse::CheckPtAndGemIsEnough(row->PriceList().front(), points, gems), "MallReturn_5"}});
}

} // namespace Modules::UI
