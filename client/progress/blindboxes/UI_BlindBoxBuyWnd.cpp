/*
 * Runs the purchase window of one blind-box series. OnShowWnd loads the series' rows and requests
 * a shelf; the reply reaches OnShelf, which fills the boxes and empties the choice. Boxes, coupons
 * and hints then change m_ListBuyId, m_coupon and m_aid, and RefreshUI draws the labels and the
 * price from this state. ClickPay leads through Purchase::Pay to the question in
 * UI_BlindBoxBuyCtrl, whose OK sends the order, and OnBought marks the boxes. The figure and its
 * arrows follow m_CurrShowModelConfigIndex.
 */
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/core/events/Messenger.h"
#include "client/items/shops/Purchase.h"
#include "client/progress/blindboxes/BlindBoxGuide.h"
#include "client/progress/blindboxes/StylePreview.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BlindBoxBuyCtrl)
WINDOW(UI_BlindBoxBuyWnd, ui_blind_box_buy, ui_blind_box)

// ---- The last question

void UI_BlindBoxBuyCtrl::Awake()
{
    OnClick(*m_btnCloseOrder, {this, &UI_BlindBoxBuyCtrl::Hide});
    // m_onOK is read at the tap and not here, so the window may set it after this has run.
    OnClick(*m_btnOrder, m_life([this] { m_onOK(); }));
}

void UI_BlindBoxBuyCtrl::Show(const Item_t_blindbox_series& series, u64 price)
{
    Object().SetActive(true);
    m_labelLuck->SetText(Format(Localization::Get("[00BE86FF]此系列每购买一个盲盒增加{0}点幸运值哟[-]"), series.f_Lucky));
    // This only warns; the order button works as before.
    m_sexWarning->SetActive(!StylePreview::IsForPlayer(series));
    m_orderCurrency->SetSprite(CommonClass::GetCurrencySpriteName(series.f_Currency));
    m_orderPrice->SetText(std::to_string(price));
}

// ---- The window

/* static */ void UI_BlindBoxBuyWnd::Create(const BliendBuyExtend& data)
{
    UIManager::Open(UIFlag::ui_blind_box_buy, {.data = data});
    ClientBlindBox::Singleton().SetGuideModule(ClientBlindBox::CurrGuideModule::Buy);
}

void UI_BlindBoxBuyWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_btnClose, {this, &UI_BlindBoxBuyWnd::Close});
    OnClick(*m_btnGuide, [] { BlindBoxGuide::Show(); });
    OnClick(*m_btnRefresh, m_life([this] { ClientBlindBox::Singleton().SendMsg_RefreshBlindBox(m_CurrSeriesID); }));
    OnClick(*m_btnSelectAll, {this, &UI_BlindBoxBuyWnd::ClickSelectAll});
    OnClick(*m_btnLittleLuck, m_life([this] { BeginHint(GoodLuckyState::LittleLuck); }));
    OnClick(*m_btnSuperLuck, m_life([this] { BeginHint(GoodLuckyState::SuperLucky); }));
    OnClick(*m_luckMaskClose, {this, &UI_BlindBoxBuyWnd::EndHint});
    OnClick(*m_btnCoupon, {this, &UI_BlindBoxBuyWnd::ClickCoupon});
    OnClick(*m_couponPanelBottom, {this, &UI_BlindBoxBuyWnd::HidePanelCoupon});
    OnClick(*m_btnPay, {this, &UI_BlindBoxBuyWnd::ClickPay});
    // The arrows need no range check, because ShowStyle ignores an index outside the list.
    OnClick(*m_btnLeft, m_life([this] { ShowStyle(m_CurrShowModelConfigIndex - 1); }));
    OnClick(*m_btnRight, m_life([this] { ShowStyle(m_CurrShowModelConfigIndex + 1); }));
    OnClick(*m_btnPreview, {this, &UI_BlindBoxBuyWnd::ShowPreviewPanel});
    OnClick(*m_btnClosePreview, m_life([this] { m_previewPanel->SetActive(false); }));
    // Coupon and boxes are read when OK is tapped. Coupon ID 0 means that none is used.
    m_buyCtrl->m_onOK =
        m_life([this] { ClientBlindBox::Singleton().SendMsg_BuyBlindbox(m_coupon ? m_coupon->f_CouponID : 0, m_ListBuyId); });
    m_boxes.Make(*m_boxGrid, *m_boxPattern);
    m_styles.Make(*m_previewGrid, *m_previewPattern);
    m_coupons.Make(*m_couponGrid, *m_couponPattern);
}

void UI_BlindBoxBuyWnd::RegisterMessage()
{
    Messenger::AddListener(ClientBlindBox::BlindBox_RefreshBlindBox, {m_shown, this, &UI_BlindBoxBuyWnd::OnShelf});
    Messenger::AddListener(ClientBlindBox::BlindBox_UseLucky, {m_shown, this, &UI_BlindBoxBuyWnd::OnHint});
    Messenger::AddListener(ClientBlindBox::BlindBox_BuyBlindbox, {m_shown, this, &UI_BlindBoxBuyWnd::OnBought});
}

void UI_BlindBoxBuyWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // If the window is shown without this data, it keeps the series and sex it had before.
    if (const auto* data = wndData.Get<BliendBuyExtend>()) {
        m_CurrSeriesID = data->m_SeriesID;
        m_CurrSex = data->m_Sex;
    }
    m_CurrSeriesConfig = Config_t_blindbox_series::Singleton().GetConfig(m_CurrSeriesID);
    if (!m_CurrSeriesConfig)
        return Close();
    m_ListCurrSeriesAllConfig = Config_t_blindbox::Singleton().GetListCurrSeriesItem(m_CurrSeriesID);
    m_ListCurrStyleConfig = Config_t_blindbox::Singleton().GetCurrItem(m_CurrSeriesID);
    m_labelSeries->SetText(m_CurrSeriesConfig->f_BlindBoxSeriesName());
    m_spriteCurrency->SetSprite(CommonClass::GetCurrencySpriteName(m_CurrSeriesConfig->f_Currency));
    m_badge.Show(*m_texBadge, New<ImageAssetItem>(TextureFolders::Str_BadgeIcon, std::to_string(m_CurrSeriesConfig->f_BadgeID)));
    // The luck value is counted from the bag, so a change there has to redraw the labels.
    FollowBag({m_shown, this, &UI_BlindBoxBuyWnd::RefreshUI});
    // Set before the request, so that OnShelf takes the reply as the first one and shows style 0.
    m_isFirstRefresh = true;
    ClientBlindBox::Singleton().SendMsg_RefreshBlindBox(m_CurrSeriesID);
}

void UI_BlindBoxBuyWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    StylePreview::Clear(*m_character);
    ClientBlindBox::Singleton().SetGuideModule(ClientBlindBox::CurrGuideModule::Mall);
}

void UI_BlindBoxBuyWnd::ResetUIData()
{
    if (m_CurrSeriesConfig)
        ClientBlindBox::Singleton().SendMsg_RefreshBlindBox(m_CurrSeriesID);
}

void UI_BlindBoxBuyWnd::RefreshUI()
{
    // PriceWithoutCoupon reads the series row unchecked, so this test must come first.
    if (!m_CurrSeriesConfig)
        return;
    const u64 price = PriceWithoutCoupon();
    // A coupon counts from f_SatisfyAmount on. With a threshold of 200 and a reduction of 50, a
    // price of 300 becomes 250 and a price of 100 stays 100. The reduction is capped at the price,
    // since the unsigned difference would otherwise wrap to a huge number.
    const bool isCouponUsed = m_coupon && price >= m_coupon->f_SatisfyAmount;
    m_labelPrice->SetText(std::to_string(isCouponUsed ? price - std::min<u64>(price, m_coupon->f_ReductionAmount) : price));
    m_labelSelectAll->SetText(Localization::Get(m_ListBuyId.empty() ? "全选" : "取消全部"));
    m_labelLuckValue->SetText(Format(Localization::Get("[FFF8AFFF]当前幸运值[-]:[73FFD6FF] {0}[-]"),
        ClientItem::Singleton().GetItemAllCount(ClientBlindBox::kLuckItem)));
    m_labelCoupon->SetText(m_coupon ? std::to_string(m_coupon->f_ReductionAmount) : Localization::Get("请选择优惠券"));
    m_btnLeft->SetActive(m_CurrShowModelConfigIndex > 0);
    m_btnRight->SetActive(m_CurrShowModelConfigIndex + 1 < static_cast<int>(m_ListCurrSeriesAllConfig.size()));
}

// ---- The shelf

/// A shelf has one box for each style that is not hidden.
void UI_BlindBoxBuyWnd::OnShelf()
{
    std::vector<u16> shelf = ClientBlindBox::Singleton().ListCurrVecID();
    // Styles without a row in the table are dropped before the boxes are counted, so they take up
    // no place.
    std::erase_if(shelf, [](u16 style) { return !Config_t_blindbox::Singleton().GetConfig(style); });
    m_ListBuyId.clear();
    EndHint();
    // The smaller count wins: 9 IDs for 8 styles fill 8 boxes, and the index stays inside shelf.
    m_boxes.Show(std::min(shelf.size(), m_ListCurrStyleConfig.size()),
        [&](UI_Cell_BlindBoxBuyGoods& box, int i) { box.ShowUI(*this, shelf[static_cast<std::size_t>(i)]); });
    RefreshUI();
    // Reads the flag and clears it in one step. Later replies end here with a tip and leave the
    // figure on the style the player was looking at.
    if (!std::exchange(m_isFirstRefresh, false))
        return UIMessageMgr::ShowMessageTipsById("刷新成功");
    ShowStyle(0);
    BlindBoxGuide::ShowOnce("BuyBlindBox");
}

bool UI_BlindBoxBuyWnd::IsSoldOut() const
{
    // One box that is not purchased makes this false. A shelf without boxes counts as sold out,
    // which also stops selection and hints before the first reply.
    bool isSoldOut = true;
    m_boxes.Each([&](const UI_Cell_BlindBoxBuyGoods& box, int) { isSoldOut &= box.IsPurchased(); });
    return isSoldOut;
}

void UI_BlindBoxBuyWnd::OnBoxSelected(u16 styleID, bool isSelected)
{
    // Removing the ID first prevents duplicates. Choosing 3 again in the list 3, 5 gives 5, 3.
    std::erase(m_ListBuyId, styleID);
    if (isSelected)
        m_ListBuyId.push_back(styleID);
}

void UI_BlindBoxBuyWnd::ClickSelectAll()
{
    if (Refused({{IsSoldOut(), "没有可选盲盒，请点击刷新"}}))
        return;
    // The capture is evaluated once, before the loop, so each box gets the same value even if the
    // choice changes on the way. If anything is chosen, the button clears the choice; otherwise it
    // selects.
    m_boxes.Each([isSelected = m_ListBuyId.empty()](UI_Cell_BlindBoxBuyGoods& box, int) { box.SetSelected(isSelected); });
    RefreshUI();
}

// ---- Hints

void UI_BlindBoxBuyWnd::BeginHint(GoodLuckyState aid)
{
    if (Refused({{IsSoldOut(), "没有可提示的盲盒，请点击刷新"}}))
        return;
    m_boxes.Each([](UI_Cell_BlindBoxBuyGoods& box, int) { box.SetSelected(false); });
    // From here until EndHint, Aid() tells the boxes which kind of hint a tap asks for.
    m_aid = aid;
    HidePanelCoupon();
    m_luckMask->SetActive(true);
    RefreshUI();
}

// Runs when the mask is tapped and also for each new shelf, as hints belong to the boxes they were
// given for.
void UI_BlindBoxBuyWnd::EndHint()
{
    m_aid = GoodLuckyState::None;
    m_boxes.Each([](UI_Cell_BlindBoxBuyGoods& box, int) { box.HideHint(); });
    m_luckMask->SetActive(false);
}

void UI_BlindBoxBuyWnd::OnHint(u32 result, u8 luckSpent, u16 styleID)
{
    if (result != 0)
        return TellCode(result, Tell::Tip);
    // The reply is matched by style. If that style is not on the shelf, no box changes.
    m_boxes.Each([&](UI_Cell_BlindBoxBuyGoods& box, int) {
        if (box.StyleID() == styleID)
            box.OnHint(luckSpent);
    });
    RefreshUI();
}

// ---- The purchase

u64 UI_BlindBoxBuyWnd::PriceWithoutCoupon() const
{
    // The sum is widened to 64 bits and divided last, so rounding down happens once for the whole
    // order: 7 boxes at 99 with a discount of 85 give 58905 / 100 = 589, while rounding each box
    // would give 588.
    return u64{m_ListBuyId.size()} * m_CurrSeriesConfig->f_Price * m_CurrSeriesConfig->f_Discount / 100;
}

/// The coupons that can be used now, by the day on which they end.
void UI_BlindBoxBuyWnd::ClickCoupon()
{
    if (IsPanelCouponShown())
        return HidePanelCoupon();
    const Config_t_blindbox_coupon& table = Config_t_blindbox_coupon::Singleton();
    // Lists coupons that the player owns and that CanUse accepts for the time and currency. The
    // order's price is not tested here; that is left to ClickPay.
    Rows<Item_t_blindbox_coupon> coupons = table.RowsWhere([&](const Item_t_blindbox_coupon& coupon) {
        return ClientItem::Singleton().GetItemAllCount(coupon.f_CouponID) > 0 &&
               table.CanUse(ServerClock::CurDtServerTime(), m_CurrSeriesConfig->f_Currency, coupon.f_CouponID);
    });
    std::ranges::stable_sort(coupons, {},
        [](const Row<Item_t_blindbox_coupon>& coupon) { return DateTime::Parse(coupon->f_EndDate).value_or(DateTime()); });
    // The null row is the choice to use no coupon. It goes in after sorting, because the sort
    // reads f_EndDate through each row.
    coupons.insert(coupons.begin(), nullptr);
    m_coupons.Show(coupons.size(), [&](UI_CellCouponItem& cell, int i) {
        const Row<Item_t_blindbox_coupon> coupon = coupons[static_cast<std::size_t>(i)];
        cell.Show(coupon);
        // The handler outlives the local list, so it takes its own copy of the row.
        engine::OnClick(cell.Object(), m_life([this, coupon] {
            m_coupon = coupon;
            HidePanelCoupon();
            RefreshUI();
        }));
    });
    m_couponPanel->SetActive(true);
}

void UI_BlindBoxBuyWnd::ClickPay()
{
    if (!m_CurrSeriesConfig)
        return;
    u64 price = PriceWithoutCoupon();
    // RefreshUI shows the full price when the coupon's threshold is not met; here the same case
    // stops the payment until the choice or the coupon changes.
    if (Refused({{m_ListBuyId.empty(), "请至少选择一种款式!"},
            {m_coupon && price < m_coupon->f_SatisfyAmount, "所选优惠券不满足使用规则，请重新选择优惠券！"}}))
        return;
    if (m_coupon)
        price -= std::min<u64>(price, m_coupon->f_ReductionAmount);
    // The question appears only when Pay calls back, with the reduced price captured now.
    Purchase::Pay(m_CurrSeriesConfig->f_Currency, price, m_shown([this, price] { m_buyCtrl->Show(*m_CurrSeriesConfig, price); }));
}

void UI_BlindBoxBuyWnd::OnBought()
{
    UIMessageMgr::ShowMessageTipsById("快去“盒柜”页面开启盲盒吧！祝您欧气爆棚哟！");
    // The reply names no boxes, so the bought ones are recognised by still being selected.
    m_boxes.Each([](UI_Cell_BlindBoxBuyGoods& box, int) {
        if (box.IsSelected())
            box.SelectIsBuy();
    });
    // The coupon went with this order and must not be sent with the next one.
    m_coupon = {};
    m_buyCtrl->Hide();
    RefreshUI();
}

// ---- The styles

/// A hidden style stays a secret until the player has collected it.
void UI_BlindBoxBuyWnd::ShowStyle(int index)
{
    if (index < 0 || index >= static_cast<int>(m_ListCurrSeriesAllConfig.size()))
        return;
    m_CurrShowModelConfigIndex = index;
    const Item_t_blindbox& style = *m_ListCurrSeriesAllConfig[static_cast<std::size_t>(index)];
    const std::vector<u16> owned = ClientBlindBox::Singleton().GetHaveStyeBySeriesID(m_CurrSeriesID);
    // A hidden style has a nonzero f_HideProbability. Until it is owned, its name is replaced and
    // StylePreview is not called, so the figure does not give it away.
    const bool isShown = style.f_HideProbability == 0 || std::ranges::count(owned, style.f_BlindBoxStyleID) > 0;
    m_character->Object().SetActive(isShown);
    m_hiddenStyle->SetActive(!isShown);
    m_labelStyle->SetText(isShown ? style.f_StyleName() : Localization::Get("隐藏款"));
    if (isShown)
        StylePreview::Show(*m_character, style, *m_CurrSeriesConfig, m_CurrSex);
    // Keeps the mark right while the preview panel is open; ShowPreviewPanel sets it itself when
    // it fills the cells.
    m_styles.Each([&](UI_Cell_BlindBoxPreviewGoods& cell, int i) { cell.SetSelected(i == index); });
    RefreshUI();
}

void UI_BlindBoxBuyWnd::ShowPreviewPanel()
{
    const std::vector<u16> owned = ClientBlindBox::Singleton().GetHaveStyeBySeriesID(m_CurrSeriesID);
    m_previewPanel->SetActive(true);
    m_styles.Show(m_ListCurrSeriesAllConfig.size(), [&](UI_Cell_BlindBoxPreviewGoods& cell, int i) {
        const Item_t_blindbox& style = *m_ListCurrSeriesAllConfig[static_cast<std::size_t>(i)];
        cell.ShowUI(style, std::ranges::count(owned, style.f_BlindBoxStyleID) > 0);
        cell.SetSelected(i == m_CurrShowModelConfigIndex);
        engine::OnClick(cell.Object(), m_life([this, i] {
            if (i != m_CurrShowModelConfigIndex)
                ShowStyle(i);
        }));
    });
}

} // namespace Modules::UI
