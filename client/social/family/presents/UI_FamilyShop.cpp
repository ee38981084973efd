/*
 * Runs the gift shop from choosing goods to sending them. ShowSex resets the selection and the
 * tried items and then lets ShowGoods redraw the cells, which call back into the window when
 * clicked. Trying an item on changes m_tried and the figure, while the exchange button checks the
 * price and hands the exchange ID to UI_FamilySendList. That list sends the request through
 * ClientFamily, and the success event closes the list but leaves the shop open. The cells read
 * m_selectExchangeID and m_tried while they are drawn, so both must be up to date before ShowGoods
 * runs.
 */
#include "client/social/family/presents/UI_FamilyShop.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/scene/Named.h"
#include "client/figures/preview/Framing.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/family/ClientFamily.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

COMPONENT(UI_Cell_FamilyShop)
COMPONENT(UI_FamilySendList)
WINDOW(UI_FamilyShop, ui_family_shop, ui_personal_info_new)

namespace {

Shared<ClientItemData> ArticleOf(const Item_t_family_exchange& row)
{
    const RewardItemElem reward = row.ExchangeItem();
    return ClientItemData::CreateItem(reward.m_nItemID, reward.m_nCount, reward.m_nMatune);
}

} // namespace

void UI_Cell_FamilyShop::Show(Row<Item_t_family_exchange> row, UI_FamilyShop& wnd, bool isChosen)
{
    const Shared<ClientItemData> item = ArticleOf(*row);
    // A row whose article can't be created hides its cell. A reused cell must also be switched on
    // again here, since an earlier row may have hidden it.
    Object().SetActive(static_cast<bool>(item));
    if (!item)
        return;
    m_goods->Show(item);
    lblName->SetText(Config_t_item::Singleton().GetConfig(item->ItemID())->f_Name());
    lblVaildity->SetText(CommonFunc::GetMatureDaysStr(static_cast<i32>(row->ExchangeItem().m_nMatune)));
    lblPrice->SetText(std::to_string(row->MaterialItem().m_nCount));
    m_chosen->SetActive(isChosen);
    isEquippedObj->SetActive(wnd.IsPutOnEquip(*item));
    OnClick(Object(), m_life([row, &wnd] { wnd.ClickOneItem(row); }));
    OnClick(
        *btnTips, m_life([item] { UIManager::Open(UIFlag::ui_item_info, {.data = item, .previous = UIFlag::ui_family_shop}); }));
    OnClick(*btnExchange, m_life([row, &wnd] { wnd.SendFamilyMember(row); }));
}

// ---- Who gets it

void UI_FamilySendList::Awake()
{
    m_cellList.Make(*grid, *m_pattern);
    OnClick(*btnClose, {this, &UI_FamilySendList::Hide});
}

void UI_FamilySendList::Show(u32 exchangeID, u8 sex)
{
    Object().SetActive(true);
    std::vector<Shared<ClientFamilyMember>> members;
    // The member list can be null, in which case nobody is offered and the notice for an empty
    // list appears.
    if (const FamilyMembers& all = ClientFamily::Singleton().SelfFamilyMemberList())
        for (const Shared<ClientFamilyMember>& member : *all)
            if ((member->playerInfo.m_nSex != 0) == (sex != 0))
                members.push_back(member);
    m_nobody->SetActive(members.empty());
    m_cellList.Show(members.size(), [&](SceneObject& cell, int i) {
        const ClientFamilyMember& member = *members[static_cast<std::size_t>(i)];
        cell.GetBelow<PersonCell>(Inactive::Include)->Show(member.playerInfo);
        Named<UILabel>(cell, "lblRemarks").SetText(member.Label(Relation::IsMarried()));
        OnClick(Named(cell, "btnSend"), m_life([exchangeID, id = member.roleID] {
            ClientFamily::Singleton().SendMsgFamilySendExchangeGift(id, exchangeID);
        }));
    });
}

// ---- The shop

/* static */ void UI_FamilyShop::CreateUI(Callback<> onClose)
{
    // The callback goes in twice: as the window's data, to run when the shop is hidden, and as the
    // handler for a failed opening, when OnHideWnd would have nothing to run.
    UI_FamilyWnd::OpenInPlace(UIFlag::ui_family_shop, onClose, onClose);
}

void UI_FamilyShop::InitWndOnAwake()
{
    m_listCell.Make(*cellGrid, *m_pattern);
    OnClick(*btnClose, {this, &UI_FamilyShop::Close});
    OnClick(*btnRefreshModel, m_life([this] { ShowSex(m_nowSex); }));
    OnClick(btnChangeSex->Object(), m_life([this] { ShowSex(m_nowSex == 0 ? 1 : 0); }));
}

void UI_FamilyShop::RegisterMessage()
{
    Messenger::AddListener(ClientFamily::strFamilySendExchangeGiftRes, m_shown([this] {
        TellKey("赠送成功", Tell::Tip);
        sendListWnd->Hide();
    }));
}

void UI_FamilyShop::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto* onClose = wndData.Get<Callback<>>())
        m_onCloseCallback = *onClose;
    sendListWnd->Hide();
    ShowSex(ClientPlayer::Singleton().RoleInfo()->RoleSex() == Sex_Type::Girl ? 1 : 0);
}

void UI_FamilyShop::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    characterCtrl->Clear();
    // The member is emptied before the callback runs, so a callback stored during that call is not
    // overwritten afterwards.
    std::exchange(m_onCloseCallback, {})();
}

/// The goods of that sex, beside a figure in its plain clothes.
void UI_FamilyShop::ShowSex(u8 sex)
{
    m_nowSex = sex;
    m_selectExchangeID = 0;
    m_tried.clear();
    btnChangeSex->SetSprite(sex != 0 ? "sex_1" : "sex_0");
    characterCtrl->Show(PreviewHolder::Look::Dummy(sex != 0 ? Sex_Type::Girl : Sex_Type::Boy));
    ViewWorn(*characterCtrl, {});
    ShowGoods();
}

void UI_FamilyShop::ShowGoods()
{
    const Rows<Item_t_family_exchange>& rows = Config_t_family_exchange::Singleton().GetExchangeList(m_nowSex);
    m_listCell.Show(rows.size(), [&](UI_Cell_FamilyShop& cell, int i) {
        const Row<Item_t_family_exchange> row = rows[static_cast<std::size_t>(i)];
        cell.Show(row, *this, row->f_ExchangeID == m_selectExchangeID);
    });
}

bool UI_FamilyShop::IsPutOnEquip(const ClientItemData& item) const
{
    return std::ranges::any_of(m_tried, [&](const Shared<ClientItemData>& worn) { return worn->ItemID() == item.ItemID(); });
}

void UI_FamilyShop::ClickOneItem(Row<Item_t_family_exchange> row)
{
    m_selectExchangeID = row->f_ExchangeID;
    // Goods that are not equipment are merely selected, and the figure keeps what it wears.
    if (const Shared<ClientItemData> item = ArticleOf(*row); item && item->IsEquip()) {
        ClientItem::ReplaceClothData(m_tried, {item});
        characterCtrl->TryOn(item);
        ViewWorn(*characterCtrl, {item});
    }
    // The whole list is drawn again because the old selection has to lose its mark, and putting on
    // one item can push another out of m_tried.
    ShowGoods();
}

void UI_FamilyShop::SendFamilyMember(Row<Item_t_family_exchange> row)
{
    const RewardItemElem price = row->MaterialItem();
    // Owning exactly the price is enough: with a price of 30, 29 is refused and 30 opens the list.
    // The recipients are filtered by m_nowSex, the same value that picked the goods on display.
    if (!Refused({{ClientItem::Singleton().GetItemAllCount(price.m_nItemID) < price.m_nCount, "货币不足"}}))
        sendListWnd->Show(row->f_ExchangeID, m_nowSex);
}

} // namespace Modules::UI
