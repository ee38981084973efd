/*
 * Shows the presents for one receiver in two grids and leads from a tap to a confirmation window.
 * Opening fills both grids from the present table, while a bag change only refreshes the counts
 * and marks of the cells already there. A tap checks the love relation and the supply, then opens
 * either the give window or the buy window with the receiver kept in m_content. OnAskedAgain swaps
 * the receiver and leaves the cells alone.
 */
#include "client/items/presents/UI_PresentGiftWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/presents/UIGiftCtrl.h"
#include "client/items/presents/UI_GiftConfirmWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Relation.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_PresentGiftWnd, ui_present_gift, ui_personal_info_new)
COMPONENT(UI_GiftWidget)

namespace {

constexpr u16 kOrdinaryPresent = 1, kLovePresent = 2; // Values of f_Type.

bool CanBuy(const Item_t_present& present) { return static_cast<bool>(ClientMall::Singleton().GetOffer(present.f_ItemID)); }

} // namespace

void UI_GiftWidget::ShowAndReset(Row<Item_t_present> present)
{
    m_data = present;
    u32 price = 0;
    std::string_view currency;
    if (GameHelper::TryGetPrice(present->f_ItemID, price, currency))
        m_currency->SetSprite(currency);
    m_popValue->SetText(std::to_string(price));
    m_name->SetText(UI_CellGiftItem::GetGiftName(present));
    m_imgAsset.Show(*m_icon, ItemPicture(present->f_Icon));
    RefreshCount();
}

void UI_GiftWidget::RefreshCount()
{
    const u32 held = ClientItem::Singleton().GetItemAllCount(m_data->f_ItemID);
    m_count->Object().SetActive(held > 0);
    m_count->SetText(Format("x{0}", held));
    // At most one mark shows. A held present can be given, one that is not held can be bought if
    // the mall has an offer, and with neither both marks are hidden.
    m_btnPresent->SetActive(held > 0);
    m_btnBuy->SetActive(held == 0 && CanBuy(*m_data));
}

/* static */ void UI_PresentGiftWnd::Create(u32 receiverId, std::string receiverName, UIFlag preID)
{
    UIManager::Open(UIFlag::ui_present_gift, {.data = Content{receiverId, std::move(receiverName)}, .previous = preID});
}

void UI_PresentGiftWnd::InitWndOnAwake()
{
    // The button only starts the hiding of m_anim. The window itself closes from the handler set
    // on the next line.
    OnClick(*closeUIBtn, {m_anim.Get(), &BackAndForthWindow::Hide});
    m_anim->SetOnHide({this, &UI_PresentGiftWnd::Close});
    m_ordinary.Make(*m_grid1, *m_giftTemplate);
    m_love.Make(*m_grid2, *m_giftTemplate);
}

void UI_PresentGiftWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] {
        for (const CellList<UI_GiftWidget>* cells : {&m_ordinary, &m_love})
            cells->Each([](UI_GiftWidget& cell, int) { cell.RefreshCount(); });
    }));
}

void UI_PresentGiftWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetReceiver(wndData);
    for (CellList<UI_GiftWidget>* cells : {&m_ordinary, &m_love}) {
        const Rows<Item_t_present> presents = Config_t_present::Singleton().RowsWhere([&](const Item_t_present& row) {
            // Skips id 0, then keeps a row when both sides of the comparison agree. Type 1 matches
            // the first list (true == true), type 2 the second (false == false), so whatever is
            // not type 1 goes to the second grid.
            return row.f_PresentId != 0 && (row.f_Type == kOrdinaryPresent) == (cells == &m_ordinary);
        });
        cells->Show(presents.size(), [&](UI_GiftWidget& cell, int i) {
            cell.ShowAndReset(presents[i]);
            OnClick(cell.Object(), m_life([this, &cell] { OnClickGift(cell); }));
        });
    }
}

void UI_PresentGiftWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    SetReceiver(wndData);
}

void UI_PresentGiftWnd::SetReceiver(const UIWndData& wndData)
{
    // Data without a Content keeps the former receiver, and the label is then written from that
    // one.
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    m_labelReceiver->SetText(Format(Localization::Get("For {0}|送给 {0}"), PlainText(m_content.ReceiverName)));
}

void UI_PresentGiftWnd::OnClickGift(UI_GiftWidget& cell)
{
    const Row<Item_t_present> present = cell.Present();
    const bool isLove = present->f_Type == kLovePresent;
    // One piece in the bag is enough to choose the give window below, whatever number the player
    // wants to give.
    const bool isHeld = ClientItem::Singleton().GetItemAllCount(present->f_ItemID) > 0;
    if (Refused({{isLove && (Relation::Single() || Relation::CoupleId() != m_content.ReceiverId),
                     "您与对方非情侣关系，不可赠送情缘礼物。"},
            {!isHeld && !CanBuy(*present), "此道具不是商品"}}))
        return;
    // Captures copies, because the answer comes after this method has returned. A love value of 10
    // and a count of 3 report 30 points.
    const auto onPresent = [present, isLove](i32 code, u32 count) {
        if (code == 0 && isLove)
            TellText(Format(Localization::Get("成功增加情缘值{0}点。"), present->f_LoveValue * count), Tell::Tip);
    };
    UIManager::Open(isHeld ? UIFlag::ui_confirm_present_gift : UIFlag::ui_confirm_buy_gift,
        {.data = UI_GiftConfirmWnd::Content{present, m_content.ReceiverId, m_content.ReceiverName, m_shown(onPresent)},
            .previous = UIFlag::ui_present_gift,
            .isReturn = true});
}

} // namespace Modules::UI
