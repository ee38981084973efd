/*
 * Runs the main blind-box window, with a mall of series and a cabinet of the player's boxes. The
 * tab handlers store the chosen tab and end in ShowCurrItem, which refills m_CurrShowData or
 * m_Currdata and shows the matching list. Cells find their row in these two by index, so the data
 * must be replaced before the list is shown. A series opens the purchase window, while a cabinet
 * box opens a panel of this window or sends a request itself. Replies from ClientBlindBox come
 * back through the listeners and redraw the current list.
 */
#include "client/progress/blindboxes/UI_BlindBoxWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/OtherSex.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/progress/blindboxes/BlindBoxGuide.h"
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"
#include "client/progress/handbook/UI_Illustration.h"
#include "client/role/clock/EndDate.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/RoleInfoData.h"
#include "client/social/friends/UI_SelectFriendWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_BlindBoxMallGoods)
COMPONENT(UI_Cell_CabinetGoods)
WINDOW(UI_BlindBoxWnd, ui_blind_box)

// ---- A series

void UI_Cell_BlindBoxMallGoods::ShowUI(const Row<Item_t_blindbox_series>& series, Sex_Type sex)
{
    constexpr u16 kHot = 1, kNew = 2;
    constexpr u32 kFullPrice = 100;
    // f_Discount is the percentage still to be paid: 250 at 80 costs 200. The product is formed in
    // 64 bits and rounded down.
    const u64 price = u64{series->f_Price} * series->f_Discount / kFullPrice;
    const bool isDiscount = series->f_Discount != kFullPrice;
    m_IconElem.Show(*m_TxIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, series->f_IconID));
    m_LabelName->SetText(series->f_BlindBoxSeriesName());
    // With other values the tag is hidden, so it does not matter that the next line then falls
    // back to the hot sprite.
    m_SpriteHotOrNewTag->Object().SetActive(series->f_NewHot == kHot || series->f_NewHot == kNew);
    m_SpriteHotOrNewTag->SetSprite(series->f_NewHot == kNew ? "s_new" : "s_hot");
    m_LabelHotOrNewTagDic->SetText(Localization::Get(series->f_NewHot == kNew ? "新品" : "热卖"));
    m_SpriteDiscountTag->SetActive(isDiscount);
    m_CurrencyType->SetSprite(CommonClass::GetCurrencySpriteName(series->f_Currency));
    m_LabelPrice->SetText(std::to_string(price));
    m_LabelOriginalPrice->SetText(std::to_string(series->f_Price));
    const std::optional<DateTime> end = DateTime::Parse(series->f_EndDate);
    // The time is hidden for a limited series whose end date counts as for good. A date that
    // cannot be parsed does not hide it.
    m_LabelTime->Object().SetActive(Config_t_blindbox_series::isLimitedTime(series) && !(end && IsForGood(*end)));
    m_LabelTime->SetText(EndDateText(series->f_EndDate));
    // Passes on the sex chosen in the mall, which may differ from the player's, so the styles are
    // shown on that figure.
    OnClick(Object(), m_life([series, sex] { UI_BlindBoxBuyWnd::Create({sex, series->f_BlindBoxSeriesID}); }));
}

// ---- A box of the player's

void UI_Cell_CabinetGoods::Awake()
{
    // These handlers are set once and read the cell's fields at the tap, so ShowUI can give the
    // cell another box without setting them again.
    OnClick(Object(), {this, &UI_Cell_CabinetGoods::OnClickSelf});
    OnClick(*m_SpriteBtnGive, {this, &UI_Cell_CabinetGoods::Give});
    OnClick(*m_SpriteBtnToBag, {this, &UI_Cell_CabinetGoods::PutIntoBag});
    OnClick(*m_SpriteRecovery, {this, &UI_Cell_CabinetGoods::Recover});
}

void UI_Cell_CabinetGoods::ShowUI(BlindBoxFilter_Cabine view, UI_BlindBoxWnd& wnd, u32 boxID, const BlindboxData& box)
{
    m_CurrCabineType = view;
    m_BlindBoxWnd = &wnd;
    m_nID = boxID;
    // Neither row is tested for null here or in the handlers below. ShowBoxes keeps out boxes that
    // lack one of them.
    m_BlindBoxConfig = Config_t_blindbox::Singleton().GetConfig(box.m_nType);
    m_SeriesConfig = Config_t_blindbox_series::Singleton().GetConfig(m_BlindBoxConfig->f_SeriesID);
    // A closed box shows only the name and icon of its series, so the style inside is not
    // revealed. It can be given away; an opened one can be recovered or put into the bag.
    const bool isClosed = view == BlindBoxFilter_Cabine::BlindBox;
    m_SpriteBtnGive->SetActive(isClosed);
    m_SpriteRecovery->SetActive(!isClosed);
    m_SpriteBtnToBag->SetActive(!isClosed);
    m_LabelName->SetText(isClosed ? m_SeriesConfig->f_BlindBoxSeriesName() : m_BlindBoxConfig->f_StyleName());
    m_SpriteSex->Object().SetActive(isClosed && m_SeriesConfig->f_Gender != Sex_Type::Both);
    // For Both this picks the girl's sprite, but the line above has hidden it.
    m_SpriteSex->SetSprite(m_SeriesConfig->f_Gender == Sex_Type::Boy ? "s_boy" : "s_girl");
    m_IconElem.Show(*m_TxIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName,
                                   isClosed ? m_SeriesConfig->f_IconID : m_BlindBoxConfig->f_StylePictureID));
}

void UI_Cell_CabinetGoods::OnClickSelf()
{
    if (m_CurrCabineType == BlindBoxFilter_Cabine::BlindBox)
        m_BlindBoxWnd->GetOpenBlindBoxCtrl().Show(m_nID, m_SeriesConfig, m_BlindBoxConfig);
    else
        m_BlindBoxWnd->GetShowCtrl().Show(m_BlindBoxConfig, m_SeriesConfig);
}

/// A box for one sex can only go to a friend of that sex.
void UI_Cell_CabinetGoods::Give()
{
    // For a series open to both sexes this stays without a value, which is not the same as a list
    // with no friends in it.
    std::optional<FriendList> friends;
    if (m_SeriesConfig->f_Gender != Sex_Type::Both)
        friends = Friends::GetFriendListBySex(m_SeriesConfig->f_Gender);
    // The box ID is copied, because the cell may show another box by the time a friend is chosen.
    // Only the first friend counts, and an empty choice sends nothing.
    const auto send = [box = m_nID](const FriendList& chosen) {
        if (!chosen.empty())
            ClientBlindBox::Singleton().SendMsg_SendBlindBox(box, chosen.front()->m_RoleID);
    };
    UI_SelectFriendWnd::Create(Localization::Get("确认赠送"), m_life(send), false, std::move(friends));
}

void UI_Cell_CabinetGoods::PutIntoBag()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("放入背包的商品将可以穿戴使用但不可回收，您确定要放入背包么？"),
        m_life([box = m_nID] { ClientBlindBox::Singleton().SendMsg_DestroyBlindBox(box, false); }));
}

void UI_Cell_CabinetGoods::Recover()
{
    // Nothing is sent yet; the panel gets the price to show, and OnTakenOut hides it after the
    // reply.
    m_BlindBoxWnd->GetRecoveryCtrl().Show(m_nID, m_SeriesConfig->f_Currency, m_SeriesConfig->f_RecoveryPrice);
}

// ---- The window

void UI_BlindBoxWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    // Starts as the player's own sex. ChangeSex switches it later, and it is not reset when the
    // window is shown again.
    m_SelfSex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    OnClick(*m_BtnClose, {this, &UI_BlindBoxWnd::ClickClose});
    OnClick(*m_BtnGuide, [] { BlindBoxGuide::Show(); });
    OnClick(*m_BtnHandBook, {this, &UI_BlindBoxWnd::OpenHandbook});
    OnClick(*m_BtnBag, [] { UIManager::Open(UIFlag::ui_bag, {.previous = UIFlag::ui_blind_box}); });
    OnClick(m_BtnSex->Object(), {this, &UI_BlindBoxWnd::ChangeSex});
    m_OneTagManager->onChooseHandle.Set({this, &UI_BlindBoxWnd::OnMainTab});
    m_MallTagManager->onChooseHandle.Set({this, &UI_BlindBoxWnd::OnMallTab});
    m_CabineTagManager->onChooseHandle.Set({this, &UI_BlindBoxWnd::OnCabinetTab});
    m_anim->m_onFinished.Add({this, &UI_BlindBoxWnd::OnSlideEnd});
    m_ListMallRow.Make(*m_WrapContentHelpMall, Template::Of(*m_mallRow), m_life([this](UI_Cell_BlindBoxMallGoods& cell, int i) {
        cell.ShowUI(m_CurrShowData[static_cast<std::size_t>(i)], m_SelfSex);
    }));
    m_ListCabinetRow.Make(
        *m_WrapContentHelpCabine, Template::Of(*m_cabinetRow), m_life([this](UI_Cell_CabinetGoods& cell, int i) {
            const auto& [id, box] = m_Currdata[static_cast<std::size_t>(i)];
            cell.ShowUI(m_CurCabineType, *this, id, box);
        }));
}

void UI_BlindBoxWnd::RegisterMessage()
{
    Messenger::AddListener(ClientBlindBox::BlindBox_SendBlindBox, {m_shown, this, &UI_BlindBoxWnd::OnSent});
    Messenger::AddListener(
        ClientBlindBox::BlindBox_DestroyBlindBox, m_shown([this](u32, bool isRecycled) { OnTakenOut(isRecycled); }));
    Messenger::AddListener(ClientBlindBox::BlindBox_OpenBlindBox, m_shown([this] { ShowCurrItem(); }));
    // A new box changes only the cabinet, so the mall is not redrawn.
    Messenger::AddListener(ClientBlindBox::BlindBox_AddBlindbox, m_shown([this] {
        if (!IsMall())
            ShowBoxes();
    }));
}

void UI_BlindBoxWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Scroll positions last for one showing of the window; afterwards each tab starts at 0 again.
    m_cachedTagScroll.clear();
    m_BtnSex->SetSprite(m_SelfSex == Sex_Type::Boy ? "btn_sex_boy" : "btn_sex_girl");
    m_BillboardCtrl->Show();
    ShowCurrItem();
}

void UI_BlindBoxWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_BillboardCtrl->Hide();
}

void UI_BlindBoxWnd::ClickClose()
{
    Close();
    // OnHideWnd leaves the guide module alone, so it is set to None only when the player closes
    // the window.
    ClientBlindBox::Singleton().SetGuideModule(ClientBlindBox::CurrGuideModule::None);
}

// ---- The lists

void UI_BlindBoxWnd::ShowCurrItem()
{
    if (IsMall())
        ShowSeries();
    else
        ShowBoxes();
}

void UI_BlindBoxWnd::ShowSeries()
{
    using enum BlindBoxFilter_Mall;
    using Tag = ClientBlindBox::CurrShowTag;
    ClientBlindBox& boxes = ClientBlindBox::Singleton();
    boxes.SetGuideModule(ClientBlindBox::CurrGuideModule::Mall);
    // The last branch takes the limited-time tab, and would also take a tab number that matches
    // none of the others.
    m_CurrShowData = m_CurMallType == Recommend  ? boxes.GetRecommendGoods(m_SelfSex)
                     : m_CurMallType == All      ? boxes.GetAllGoods(m_SelfSex)
                     : m_CurMallType == Cloth    ? boxes.GetCurrTagGoods(m_SelfSex, Tag::Cloth)
                     : m_CurMallType == Jewelry  ? boxes.GetCurrTagGoods(m_SelfSex, Tag::Jewelry)
                     : m_CurMallType == Discount ? boxes.GetCurrTagGoods(m_SelfSex, Tag::Discount)
                                                 : boxes.GetCurrTagGoods(m_SelfSex, Tag::LimitedTime);
    m_noSeries->SetActive(m_CurrShowData.empty());
    m_ListMallRow.Show(m_CurrShowData.size());
    ShowScroll(m_CurrShowData.size());
    BlindBoxGuide::ShowOnce("BlindBoxMall");
}

void UI_BlindBoxWnd::ShowBoxes()
{
    ClientBlindBox& boxes = ClientBlindBox::Singleton();
    const bool isClosed = m_CurCabineType == BlindBoxFilter_Cabine::BlindBox;
    boxes.SetGuideModule(isClosed ? ClientBlindBox::CurrGuideModule::BlindBox : ClientBlindBox::CurrGuideModule::Cabine);
    m_Currdata.clear();
    for (const auto& [id, box] : isClosed ? boxes.GetNotOpenBlindBox() : boxes.GetOpenBlindBox())
        if (const auto style = Config_t_blindbox::Singleton().GetConfig(box.m_nType);
            style && Config_t_blindbox_series::Singleton().GetConfig(style->f_SeriesID))
            m_Currdata.emplace_back(id, box);
    m_noBoxes->SetActive(m_Currdata.empty());
    m_ListCabinetRow.Show(m_Currdata.size());
    // Comes after the list has its new count, so the remembered position is applied to the new
    // content.
    ShowScroll(m_Currdata.size());
    BlindBoxGuide::ShowOnce(isClosed ? "BlindBoxCabine" : "BlindBoxShowCase");
}

/// Two rows fit without scrolling.
void UI_BlindBoxWnd::ShowScroll(std::size_t count)
{
    // With 4 columns, 8 entries show no bar and 9 do. std::cmp_greater compares correctly even if
    // the two sides differ in sign.
    CurrList().SetScrollBarIsShow(std::cmp_greater(count, 2 * CurrList().maxColumns));
    CurrList().SetScrollBarValue(RememberedScroll());
}

float& UI_BlindBoxWnd::RememberedScroll()
{
    // The key holds the main tab as well, because the numbers of the mall and cabinet tabs
    // overlap. A tab without an entry gets one with the value 0.
    return m_cachedTagScroll[{m_CurMainType, IsMall() ? static_cast<int>(m_CurMallType) : static_cast<int>(m_CurCabineType)}];
}

void UI_BlindBoxWnd::OnMainTab(int tab)
{
    // Must run before the tab changes: RememberedScroll builds its key from the current tabs, and
    // the old position would otherwise be stored under the new one. ShowScroll brings it back
    // later.
    RememberedScroll() = CurrList().ScrollBarValue();
    m_CurMainType = static_cast<BlindBoxFilter_Main>(tab);
    m_slideMask = Hold<EmptyMask>(ActiveLife()); // Below another page the slide stands still.
    // The cabinet stays on during the slide in both directions. OnSlideEnd turns it off once the
    // mall has taken its place.
    m_cabinetPage->SetActive(true);
    m_mallPage->SetActive(IsMall());
    m_anim->Play(!IsMall());
    if (IsMall())
        m_BillboardCtrl->Show();
    else
        m_BillboardCtrl->Hide();
    ShowCurrItem();
}

void UI_BlindBoxWnd::OnSlideEnd()
{
    // Releases the mask that OnMainTab took for the length of the slide.
    m_slideMask.reset();
    m_cabinetPage->SetActive(!IsMall());
}

void UI_BlindBoxWnd::OnMallTab(int tab)
{
    // Saved before m_CurMallType changes, for the same reason as in OnMainTab.
    RememberedScroll() = CurrList().ScrollBarValue();
    m_CurMallType = static_cast<BlindBoxFilter_Mall>(tab);
    ShowCurrItem();
}

void UI_BlindBoxWnd::OnCabinetTab(int tab)
{
    RememberedScroll() = CurrList().ScrollBarValue();
    m_CurCabineType = static_cast<BlindBoxFilter_Cabine>(tab);
    ShowCurrItem();
}

// ---- Buttons and replies

void UI_BlindBoxWnd::ChangeSex()
{
    // Changes only which series are listed and whom they are shown on, not the player's record.
    m_SelfSex = OtherSex(m_SelfSex);
    m_BtnSex->SetSprite(m_SelfSex == Sex_Type::Boy ? "btn_sex_boy" : "btn_sex_girl");
    ShowCurrItem();
}

void UI_BlindBoxWnd::OpenHandbook()
{
    if (!Refused({{!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_HandBook), "图鉴暂未开启"}}))
        UI_Illustration::Create();
}

void UI_BlindBoxWnd::OnSent()
{
    UIMessageMgr::ShowMessageTipsById("赠送成功");
    // The friend window is closed here, when the reply has come, and not when the friend is
    // chosen.
    UIManager::HideUIWnd(UIFlag::ui_select_friend);
    ShowCurrItem();
}

void UI_BlindBoxWnd::OnTakenOut(bool isRecycled)
{
    // The recovery panel is opened only for recycling, so there is nothing to hide when the box
    // went into the bag.
    if (isRecycled)
        m_RecoveryCtrl->Hide();
    UIMessageMgr::ShowMessageTipsById(isRecycled ? "回收成功" : "放入背包成功");
    ShowCurrItem();
}

} // namespace Modules::UI
