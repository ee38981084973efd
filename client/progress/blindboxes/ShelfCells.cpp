/*
 * Fills three kinds of cells: closed boxes to buy, previews of a series' styles, and coupons. A
 * closed box reacts to clicks according to the window's current aid. Without an aid a click
 * selects the box; with one it asks the server for a hint or shows the hint already received. The
 * cell keeps its own selection, purchase and hint state, and reports changes of selection to the
 * window.
 */
#include "client/assets/AssetItems.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/EndDate.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_BlindBoxBuyGoods)
COMPONENT(UI_Cell_BlindBoxPreviewGoods)
COMPONENT(UI_CellCouponItem)

// ---- A closed box

void UI_Cell_BlindBoxBuyGoods::ShowUI(UI_BlindBoxBuyWnd& wnd, u16 styleID)
{
    m_BuyWnd = &wnd;
    m_CurrStyleID = styleID;
    // A cell may have shown another box before. The flags are reset before HideHint, which derives
    // the mask from them.
    m_isPurchased = m_isSelected = false;
    m_goodLuckyState = GoodLuckyState::None;
    m_listTips.clear();
    HideHint();
    m_SpriteSelect->SetActive(false);
    m_BuyTips->Object().SetActive(false);
    m_LabelName->SetText(wnd.CurrSeriesConfig().f_BlindBoxSeriesName());
    m_IconElem.Show(*m_TxIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, wnd.CurrSeriesConfig().f_IconID));
    OnClick(Object(), {this, &UI_Cell_BlindBoxBuyGoods::OnClickSelf});
}

void UI_Cell_BlindBoxBuyGoods::SetSelected(bool isSelected)
{
    // A purchased box, an active aid or an unchanged state ends the call here, so the window hears
    // only of real changes.
    if (m_isPurchased || m_BuyWnd->Aid() != GoodLuckyState::None || m_isSelected == isSelected)
        return;
    m_isSelected = isSelected;
    m_SpriteMask->SetActive(isSelected);
    m_SpriteSelect->SetActive(isSelected);
    m_BuyTips->Object().SetActive(isSelected);
    m_BuyTips->SetText(Localization::Get("已 选"));
    m_BuyWnd->OnBoxSelected(m_CurrStyleID, isSelected);
}

void UI_Cell_BlindBoxBuyGoods::SelectIsBuy()
{
    // Deselecting comes first, because SetSelected ignores a purchased box and the window would
    // not be told.
    SetSelected(false);
    m_isPurchased = true;
    m_SpriteMask->SetActive(true);
    m_BuyTips->Object().SetActive(true);
    m_BuyTips->SetText(Localization::Get("已购买"));
}

void UI_Cell_BlindBoxBuyGoods::OnClickSelf()
{
    if (m_isPurchased)
        return;
    const GoodLuckyState aid = m_BuyWnd->Aid();
    // While the coupon panel is open, a click on a box only closes it and leaves the selection
    // alone.
    if (aid == GoodLuckyState::None && m_BuyWnd->IsPanelCouponShown())
        return m_BuyWnd->HidePanelCoupon();
    // Only an aid stronger than the hint at hand costs luck. A box with a little hint asks again
    // under SuperLucky, while one with a super hint just shows it again.
    if (aid == GoodLuckyState::None)
        SetSelected(!m_isSelected);
    else if (m_goodLuckyState < aid)
        AskForHint(aid);
    else
        ShowHint();
    m_BuyWnd->RefreshUI();
}

void UI_Cell_BlindBoxBuyGoods::AskForHint(GoodLuckyState aid)
{
    const ClientBlindBox& boxes = ClientBlindBox::Singleton();
    const bool isLittle = aid == GoodLuckyState::LittleLuck;
    const u32 cost = isLittle ? boxes.ConsumeLittleLuckyValue() : boxes.ConsumeSuperLuckLuckyValue();
    // The style and the cost are copied, since the answer to the dialog comes later. The luck is
    // counted only then: with a cost of 10, a count of 10 is enough and 9 is refused.
    const auto send = [style = m_CurrStyleID, cost, isLittle] {
        const bool isShort = ClientItem::Singleton().GetItemAllCount(ClientBlindBox::kLuckItem) < cost;
        if (!Refused({{isShort, isLittle ? "您的幸运值不足,无法使用小幸运" : "您的幸运值不足,无法使用超Lucky"}}))
            ClientBlindBox::Singleton().SendMsg_UseLucky(cost, style);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get(isLittle ? "小幸运提示将扣除[00BE86FF]{0}[-]点幸运值"
                                                                           : "超级幸运提示将扣除[00BE86FF]{0}[-]点幸运值"),
                                             cost),
        m_life(send));
}

/// What was spent tells which hint it is.
void UI_Cell_BlindBoxBuyGoods::OnHint(u8 luckSpent)
{
    const Row<Item_t_blindbox> style = Config_t_blindbox::Singleton().GetConfig(m_CurrStyleID);
    // If both costs were equal, the reply would count as the super hint. An amount that matches
    // neither leaves the state and the names as they were.
    if (luckSpent == ClientBlindBox::Singleton().ConsumeSuperLuckLuckyValue()) {
        m_goodLuckyState = GoodLuckyState::SuperLucky;
        m_listTips = {style->f_StyleName()};
    } else if (luckSpent == ClientBlindBox::Singleton().ConsumeLittleLuckyValue()) {
        m_goodLuckyState = GoodLuckyState::LittleLuck;
        m_listTips = ClientBlindBox::GetTipsListString(m_BuyWnd->GetShowLittleLuckCount(), style->f_SeriesID, m_CurrStyleID);
    }
    ShowHint();
}

void UI_Cell_BlindBoxBuyGoods::ShowHint()
{
    std::string names;
    for (const std::string& name : m_listTips)
        names += (names.empty() ? "" : "\n") + name;
    // The super hint is one certain name in the big label; the little hint lists several
    // candidates in the small one, one per line.
    const bool isCertain = m_goodLuckyState == GoodLuckyState::SuperLucky;
    m_SpriteMask->SetActive(true);
    m_BigTips->Object().SetActive(isCertain);
    m_SmallTips->Object().SetActive(!isCertain);
    (isCertain ? m_BigTips : m_SmallTips)->SetText(names);
}

void UI_Cell_BlindBoxBuyGoods::HideHint()
{
    m_BigTips->Object().SetActive(false);
    m_SmallTips->Object().SetActive(false);
    // Hints share the mask with selection and purchase, so it stays on if either still needs it.
    m_SpriteMask->SetActive(m_isPurchased || m_isSelected);
}

// ---- A style

void UI_Cell_BlindBoxPreviewGoods::ShowUI(const Item_t_blindbox& style, bool isOwned)
{
    // A hidden style keeps both its name and its picture secret until the player owns it.
    const bool isSecret = style.f_HideProbability != 0 && !isOwned;
    m_SpriteHave->SetActive(isOwned);
    m_LabelName->SetText(isSecret ? Localization::Get("隐藏款") : style.f_StyleName());
    m_IconElem.Show(*m_TxIcon,
        New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, isSecret ? "blindbox_hide_icon" : style.f_StylePictureID));
}

// ---- A coupon

void UI_CellCouponItem::Show(const Row<Item_t_blindbox_coupon>& coupon)
{
    // A null coupon stands for an empty place: only the other root is shown, and the row is not
    // read.
    m_CouponRoot->SetActive(bool(coupon));
    m_NoneRoot->SetActive(!coupon);
    if (!coupon)
        return;
    // A date that cannot be parsed becomes a default DateTime instead of failing.
    const auto dateOf = [](Cell cell) { return DateTime::Parse(cell).value_or(DateTime()); };
    // The first ten characters are kept as the day, which drops the rest of the text.
    const auto day = [&](Cell cell) { return ToText(dateOf(cell)).substr(0, 10); };
    m_SpriteCurrencyType->SetSprite(CommonClass::GetCurrencySpriteName(coupon->f_Currency));
    m_LabelCouponCount->SetText(std::to_string(coupon->f_ReductionAmount));
    m_LabelContent->SetText(Format(Localization::Get("满{0}可用"), coupon->f_SatisfyAmount));
    // A coupon that is good for ever gets a single text, and the others show their first and last
    // day.
    m_LabelTime->SetText(IsForGood(dateOf(coupon->f_EndDate))
                             ? EndDateText(coupon->f_EndDate)
                             : Format("{0}--{1}", day(coupon->f_BeginDate), day(coupon->f_EndDate)));
}

} // namespace Modules::UI
