/*
 * Runs the wardrobe window, in which one child tries on shared clothes and the result is saved.
 * OnShowWnd takes the child's id, builds a new fitting logic for it and asks for the bag; the
 * answer fills the list and dresses the model through ResetWnd. A click on a cell goes back to the
 * window, which changes the fitting logic, then the model, then the marks on the cells. Saving
 * sends the outfit and remembers why, and the later answer reads that reason to choose the message
 * and whether to close. Clothes and supplies travel through the same list as DBBabyItem entries.
 */
#include "client/pets/babies/wardrobe/UI_BabyBagWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/items/mall/ClientMall.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BabyCellBagItem)
WINDOW(UI_BabyBagWnd, ui_baby_bag, ui_bag)

namespace {

// The main tabs count from 1. ItemsOfTab treats a value other than these two as the supplies.
enum MainTab { kClothes = 1, kTrinkets };

/// The filters behind the sub-tabs, from the first one on.
constexpr ItemBagFilter_Jewelry kTrinketTabs[] = {ItemBagFilter_Jewelry::All, ItemBagFilter_Jewelry::Body,
    ItemBagFilter_Jewelry::Top, ItemBagFilter_Jewelry::Back, ItemBagFilter_Jewelry::Vehicle};
constexpr ItemBagFilter_Props kSupplyTabs[] = {ItemBagFilter_Props::All, ItemBagFilter_Props::Food, ItemBagFilter_Props::Lucky,
    ItemBagFilter_Props::Tool, ItemBagFilter_Props::God, ItemBagFilter_Props::Native};

// Turns a sub-tab, counted from 1, into a filter. Of the six supply tabs, 3 gives index 2, Lucky,
// and 9 is held to index 5, Native. A sub-tab of 0 wraps round to a huge unsigned number and so
// also ends at the last filter.
template <class Filter, std::size_t Count>
Filter Chosen(const Filter (&tabs)[Count], int subTab)
{
    return tabs[std::min<std::size_t>(static_cast<std::size_t>(subTab - 1), Count - 1)];
}

// Gives a stack of supplies the form of a clothes entry, so that one list and one kind of cell can
// show both. Just the item data is filled in.
Shared<DBBabyItem> Wrapped(const Shared<ClientItemData>& stack)
{
    DBBabyItem entry;
    entry.m_itemData = stack;
    return MakeShared<DBBabyItem>(entry);
}

} // namespace

// ---- A cell

void UI_BabyCellBagItem::Awake()
{
    // The handlers capture the cell and not an entry, so a cell that is reused for another row
    // acts on what ShowUI gave it last. ShowUI must have run before a click, since it sets
    // m_handler.
    OnClick(Object(), m_life([this] { m_handler->OnClickItem(m_babyItem); }));
    OnClick(*m_BtnTip, m_life([this] { UI_ItemInfoWnd::Create(m_ItemData); }));
    OnClick(*m_BtnUse, m_life([this] { m_handler->OnClickBtnUse(m_ItemData); }));
    OnClick(m_BtnResolve->Object(), m_life([this] { m_handler->OnClickBtnResolve(m_babyItem); }));
}

void UI_BabyCellBagItem::ShowUI(const Shared<DBBabyItem>& babyItem, UI_BabyBagWnd& window)
{
    m_babyItem = babyItem;
    m_handler = &window;
    const Shared<ClientItemData>& item = babyItem->ItemData();
    item->SetIsShowCount(false);
    ShowItem(item);
    const bool isSelected = window.IsSelected(*item);
    m_selectedFrame->SetActive(isSelected);
    m_IsEquipped->SetActive(window.ItemTryOn(item));
    m_labelTip->SetActive(window.OtherBabyUsed(*babyItem));
    m_BtnUse->SetActive(isSelected && item->CanUse());
    m_BtnResolve->Object().SetActive(isSelected && item->IsEquip());
    // A piece that cannot be resolved keeps its button, tinted black, and OnClickBtnResolve turns
    // the click down.
    m_BtnResolve->SetColor(item->CanResolve() ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
}

// ---- The window

/* static */ void UI_BabyBagWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_bag, {.data = babyID}); }

void UI_BabyBagWnd::InitWndOnAwake()
{
    using enum UIFlag;
    OnClick(*m_BtnGoBack, {this, &UI_BabyBagWnd::OnClickGoBack});
    OnClick(*m_BtnSaveImage, m_life([this] { UpdateCloth(UpdateClothReason::ClickSaveImage); }));
    OnClick(*m_BtnSynthetise,
        m_life([this] { UIManager::Open(ui_synthesis, {.data = m_babyID, .hides = ui_baby_bag, .previous = ui_baby_bag}); }));
    OnClick(*m_BtnGoMall, [] {
        UIManager::Open(
            ui_baby_mall, {.data = MallFilter_Main::Recommend, .hides = ui_baby_bag, .previous = ui_baby_bag, .isReturn = true});
    });
    OnClick(
        *m_BtnQuickResolve, [] { UIManager::Open(ui_quickresolve, {.data = true, .previous = ui_baby_bag, .isReturn = true}); });
    m_tabs.Bind(*m_BagTagManager, {m_ClothingTagManager, m_JewelryTagManager, m_ItemTagManager});
    for (Signal<>* chosen : {&m_tabs.m_onMainChosen, &m_tabs.m_onSubChosen})
        chosen->Add(m_life([this] { ShowCurrentTypeItem(true); }));
}

void UI_BabyBagWnd::InitWndOnStart()
{
    // The cells look their entry up by index at the time they are drawn, so m_currentItems must be
    // replaced before the rows are shown or updated. An index past its end would throw.
    m_cells.Make(*m_WrapContentHelp, Template::Of(*m_objCellRow),
        m_life([this](UI_BabyCellBagItem& cell, int index) { cell.ShowUI(m_currentItems.at(index), *this); }));
    m_tabs.Select(kClothes);
    // The rows have to be made first, because ShowCurrentTypeItem returns at once without them.
    ShowCurrentTypeItem(true);
}

void UI_BabyBagWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    Messenger::AddListener(Baby_OnClothesChangedRes, {m_shown, this, &UI_BabyBagWnd::OnClothChangedRes});
    Messenger::AddListener(Baby_OnBagChangedRes, {m_shown, this, &UI_BabyBagWnd::OnBagChangedRes});
    Messenger::AddListener(Baby_OnBabyInfoChangedRes, m_shown([this] {
        ShowName();
        ResetWnd(false);
        TellKey("宝宝信息变更了", Tell::Tip);
    }));
    Messenger::AddListener(Str_OnResolveClose, {m_shown, this, &UI_BabyBagWnd::OnResolveClose});
    Messenger::AddListener(OnBagChanged, m_shown([this] { ShowCurrentTypeItem(false); })); // The supplies.
}

void UI_BabyBagWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    // A new logic for this child keeps the outfit of a child shown earlier from carrying over.
    m_fittingClothes = BabyBagFittingClothesLogic(m_babyID);
    // With the switch off, the mall button moves into the place of the hidden synthesis button, so
    // no gap is left.
    if (!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel)) {
        m_BtnSynthetise->SetActive(false);
        m_BtnGoMall->SetLocalPosition(m_BtnSynthetise->LocalPosition());
    }
    // The list and the outfit wait for the bag's answer. On an error code the player is told and
    // ResetWnd is not called.
    ClientBaby::Singleton().GetBabyBagInfo(m_shown([this](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        ResetWnd(true);
    }));
    ShowName();
    m_textureBaby->CreateBabyRenderer();
    m_textureBaby->BabyRenderer()->CreateModel(ClientBaby::Singleton().GetBabyByID(m_babyID));
}

void UI_BabyBagWnd::ShowName()
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    m_labelName->SetText(baby ? baby->ColoredName() : std::string());
}

void UI_BabyBagWnd::ResetWnd(bool isResetPanel)
{
    // WornItemIDs reads the state that InitData sets up, so the model can be dressed only after
    // it.
    m_fittingClothes.InitData();
    m_textureBaby->BabyRenderer()->Wear(m_fittingClothes.WornItemIDs());
    ShowCurrentTypeItem(isResetPanel);
}

std::vector<Shared<DBBabyItem>> UI_BabyBagWnd::ItemsOfTab() const
{
    const ClientBaby& babies = ClientBaby::Singleton();
    const Sex_Type sex = BabyBagFittingClothesLogic::SexOf(m_babyID);
    // The clothing filter is the sub-tab's own number, while trinkets and supplies go through the
    // tables above. Clothes and trinkets are also narrowed to the child's sex.
    if (m_tabs.Main() == kClothes)
        return babies.OnlyGetCloth(static_cast<ItemBagFilter_Clothing>(m_tabs.Sub()), sex);
    if (m_tabs.Main() == kTrinkets)
        return babies.OnlyGetJewelry(Chosen(kTrinketTabs, m_tabs.Sub()), sex);
    std::vector<Shared<DBBabyItem>> stacks;
    std::ranges::transform(
        ClientItem::Singleton().GetFilteredBabyBagOfItem(Chosen(kSupplyTabs, m_tabs.Sub())), std::back_inserter(stacks), Wrapped);
    return stacks;
}

void UI_BabyBagWnd::ShowCurrentTypeItem(bool isResetPanel)
{
    if (!m_cells.IsMade())
        return;
    m_currentItems = ItemsOfTab();
    // The highest f_FirstOrder comes first. The sort is stable, so orders 1, 5, 5 become 5, 5, 1
    // with the two fives in their former order, and equal pieces do not jump about on a refresh.
    std::ranges::stable_sort(m_currentItems, std::greater(),
        [](const Shared<DBBabyItem>& entry) { return entry->ItemData()->ConfigData()->f_FirstOrder; });
    m_nothing->SetActive(m_currentItems.empty());
    if (isResetPanel)
        m_cells.Show(m_currentItems.size());
    else
        m_cells.Update(m_currentItems.size());
    // The bar appears once the entries need more than two rows. With 4 columns, 8 entries leave it
    // hidden and 9 show it.
    m_WrapContentHelp->SetScrollBarIsShow(std::ssize(m_currentItems) > 2 * m_WrapContentHelp->maxColumns);
}

// ---- Trying on and saving

void UI_BabyBagWnd::OnClickItem(const Shared<DBBabyItem>& piece)
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    const Shared<ClientItemData> item = piece->ItemData();
    // Without a child nothing can be tried on. A single player is told so, and anyone else gets no
    // message.
    if (!baby) {
        if (Relation::Single())
            TellKey("您目前是单身，无法使用宝宝时装", Tell::Tip);
        return;
    }
    if (Refused({{!item->ComparedToSex(baby->EnumSex()), "宝宝不能装异性的时装", Tell::Box},
            {OtherBabyUsed(*piece), "其它宝宝正在使用此时装", Tell::Box}}))
        return;
    // The selection is set before TryOn, which refreshes the cells: they read it to draw the frame
    // and the buttons.
    m_selectedItem = item->SingleID();
    TryOn(item);
}

void UI_BabyBagWnd::TryOn(const Shared<ClientItemData>& item)
{
    const TryClothType result = m_fittingClothes.TryOnCloth(item);
    // After Fail the model keeps its clothes. The item itself is passed along only when it was put
    // on, not when it came off. The cells are refreshed in either case, since the selection may
    // have moved.
    if (result != TryClothType::Fail)
        m_textureBaby->BabyRenderer()->Wear(m_fittingClothes.WornItemIDs(), result == TryClothType::TryOn ? item : nullptr);
    m_cells.Refresh();
}

void UI_BabyBagWnd::UpdateCloth(UpdateClothReason reason)
{
    if (Refused({{m_fittingClothes.IsHaveOverdue(), "您试穿了过期物品，保存失败！"}}))
        return;
    // An unchanged outfit is reported as saved without a request, so no answer will follow and no
    // reason is stored.
    if (!m_fittingClothes.IsChangeByEquiped())
        return TellKey("形象保存成功！", Tell::Tip);
    std::vector<i64> outfit;
    for (const auto& [slot, singleID] : m_fittingClothes.GetConvertClothGroupInfo())
        outfit.push_back(singleID);
    // The reason is stored before the request goes out, because both the bag's and the clothes'
    // messages look at it.
    m_updateClothReason = reason;
    ClientBaby::Singleton().UpdateBabyCloth(m_babyID, outfit);
}

void UI_BabyBagWnd::OnClickGoBack()
{
    // With nothing to save the window closes at once. Otherwise OK saves and leaves the closing to
    // OnClothChangedRes, so a refused save keeps the window open, while Cancel closes it and drops
    // the changes.
    if (!m_fittingClothes.IsChangeByEquiped())
        return Close();
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("ItemBag_AskSaveImage"),
        m_shown([this] { UpdateCloth(UpdateClothReason::ClickGoBack); }), {m_shown, this, &UI_BabyBagWnd::Close});
}

void UI_BabyBagWnd::OnClothChangedRes(u32 code)
{
    // A refused save must not close the window when somebody else changes the clothes later.
    const UpdateClothReason reason = std::exchange(m_updateClothReason, UpdateClothReason::OtherReason);
    if (code != 0)
        return TellCode(code, Tell::Box);
    // The new outfit becomes the starting point before a close, and the list is updated without
    // being reset.
    ResetWnd(false);
    TellKey(reason == UpdateClothReason::OtherReason ? "宝宝服装信息变更了" : "形象保存成功！", Tell::Tip);
    if (reason == UpdateClothReason::ClickGoBack)
        Close();
}

void UI_BabyBagWnd::OnBagChangedRes()
{
    if (m_updateClothReason != UpdateClothReason::OtherReason)
        return; // The pieces change with the outfit, whose answer follows.
    ResetWnd(false);
    TellKey("儿童包信息变更了", Tell::Tip);
}

// ---- Other things to do with an item

void UI_BabyBagWnd::OnClickBtnUse(const Shared<ClientItemData>& item) { UI_BagWnd::GoWhereItIsUsed(*item, UIFlag::ui_baby_bag); }

void UI_BabyBagWnd::OnClickBtnResolve(const Shared<DBBabyItem>& piece)
{
    // Three things stop it: a piece kept in a clothes group, a piece of another owner, and an item
    // that cannot be resolved. The last one gives no message.
    const Shared<ClientItemData> item = piece->ItemData();
    if (Refused({{ClientClothGroups::Singleton().IsInClothGroups(item->SingleID()), "Resolve_Error_InMagicClothGroup", Tell::Box},
            {piece->m_nOwnerID != ClientPlayer::Singleton().RoleID(), "该时装不属于您，无法分解", Tell::Box}}) ||
        !item->CanResolve())
        return;
    UIManager::Open(UIFlag::ui_item_resolve, {.data = item, .previous = UIFlag::ui_baby_bag});
    // The check matters, because TryOn on a piece that is not tried on would put it on the child.
    if (ItemTryOn(item))
        TryOn(item);
}

void UI_BabyBagWnd::OnResolveClose()
{
    // The fitting state is refreshed first, since both the model and the marks in the list are
    // drawn from it.
    m_fittingClothes.RefreshOriginCloth();
    m_textureBaby->BabyRenderer()->Wear(m_fittingClothes.WornItemIDs());
    ShowCurrentTypeItem(false);
}

} // namespace Modules::UI
