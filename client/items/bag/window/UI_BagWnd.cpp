/*
 * Lists the player's items by tab, keeps the list in step with the bag, and guards the ways out of
 * the window. A tab choice or a message ends in ListItems, which filters and sorts into
 * m_ListCurItem; m_cells then asks OnInitializeItem to draw each entry by its index. The look in
 * m_FittingClothes and the selected ID decide which cells appear worn and which show their
 * buttons. Steps that would lose an unsaved look pass through LeaveTo. Until InitWndOnStart has
 * made the cells, refreshes return without effect.
 */
#include "client/items/bag/window/UI_BagWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/BagEvents.h"
#include "client/items/bag/window/UI_Bag_SellItem.h"
#include "client/items/outfits/OutfitEvents.h"
#include "client/items/workshop/decompose/UI_Bag_ResolvePwd.h"
#include "client/items/workshop/synthesis/ClientSynthesis.h"
#include "client/player/pinch/UI_PinchFaceWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_BagWnd, ui_bag)

void UI_BagWnd::InitWndOnAwake()
{
    using enum UIFlag;
    const auto bind = [this](SceneObject& button, auto action) { OnClick(button, m_life(action)); };
    // Buttons bound this way may have to wait for the player's answer or for a save, so the step
    // itself is tied to m_shown.
    const auto bindWayOut = [&](SceneObject& button, auto way) { bind(button, [this, way] { LeaveTo(m_shown(way)); }); };
    bindWayOut(*m_BtnGoBack, [this] { GoBack(); });
    bindWayOut(*m_BtnGoMall, [this] { UIManager::Open(ui_mall, {.hides = ui_bag, .previous = PreUIID()}); });
    bindWayOut(m_BtnSynthetise->Object(), [] { UIManager::Open(ui_magic_shop, {.hides = ui_bag, .previous = ui_bag}); });
    // The outfits window gets a fitting object of its own, so it does not share the look tried on
    // here. The bag is not hidden by this call but by OnEnterClothGroups.
    bind(*m_BtnClothGroups, [] {
        const Shared<BagFittingClothesLogic> fittingLogic = std::make_shared<BagFittingClothesLogic>();
        fittingLogic->InitData();
        UIManager::Open(ui_cloth_groups, {.data = fittingLogic, .previous = ui_bag});
    });
    bindWayOut(*m_btnPinchFace, [this] {
        Close();
        UI_PinchFaceWnd::Create();
    });
    bind(*m_btnMagicChange, [] { UIManager::Open(ui_magic_translation_theatre); });
    bind(*m_BtnSetPWD, [this] { UI_Bag_ResolvePwd::Create(ShowResolvePwdType::Set, PreUIID()); });
    bind(*m_BtnChangePWD, [this] { UI_Bag_ResolvePwd::Create(ShowResolvePwdType::Change, PreUIID()); });
    bind(*m_BtnRemovePWD, [this] { UI_Bag_ResolvePwd::Create(ShowResolvePwdType::Remove, PreUIID()); });
    bind(*m_BtnQuickResolve,
        [this] { UIManager::Open(ui_quickresolve, {.data = false, .previous = PreUIID(), .isReturn = true}); });
    bind(*BtnHelp, [] { UIManager::Open(ui_help, {.data = HelpType::Bag}); });
    OnClick(*m_BtnSaveImage, {this, &UI_BagWnd::ClickOnSaveImage});

    // The order must follow the values of ItemBagFilter_Main, since CategoryTabs gives main tab n
    // the bar at n - 1 and ItemsOfTab casts the index back to that type. The Recent tab has no
    // bar.
    m_tabs.Bind(*m_UpTagRootTabel, {m_ClothingTagManager, m_CosmeticsTagManager, m_JewelryTagManager, m_TattooTagManager,
                                       m_EquipTagManager, m_ItemTagManager, m_DiscolorTagManager});
    m_tabs.m_onMainChosen.Add({this, &UI_BagWnd::OnChooseMainTab});
    m_tabs.m_onSubChosen.Add({this, &UI_BagWnd::OnChooseSubTab});
    ChangeSetOrChangePWD();
}

void UI_BagWnd::RegisterMessage()
{
    const auto listen = [this](auto event, auto handler) { Messenger::AddListener(event, {m_shown, this, handler}); };
    listen(MessengerEventDef::BagWndOnClickUse, &UI_BagWnd::OnClickUse);
    listen(MessengerEventDef::BagWndOnClickTip, &UI_BagWnd::OnClickTip);
    listen(MessengerEventDef::BagWndOnClickRenew, &UI_BagWnd::OnClickRenew);
    listen(MessengerEventDef::BagWndOnClickResolve, &UI_BagWnd::OnClickResolve);
    listen(MessengerEventDef::BagWndOnClickPresent, &UI_BagWnd::OnClickPresent);
    listen(MessengerEventDef::BagWndOnClickItem, &UI_BagWnd::OnClickItem);
    listen(MessengerEventDef::OnEnterClothGroups, &UI_BagWnd::OnEnterClothGroups);
    listen(MessengerEventDef::OnExitClothGroups, &UI_BagWnd::OnExitClothGroups);
    // Changes of the bag keep the place in the list, while the handlers below that call
    // ShowCurrentTypeItem go back to its start.
    listen(MessengerEventDef::OnBagChanged, &UI_BagWnd::OnBagChanged);
    listen(MessengerEventDef::OnGiftLimits, &UI_BagWnd::RefreshCells);
    listen(MessengerEventDef::Str_OnResolveClose, &UI_BagWnd::ShowCurrentTypeItem);
    listen(MessengerEventDef::Str_OnPresentGiftClose, &UI_BagWnd::ShowCurrentTypeItem);
    listen(ClientPlayer::str_ChangeNickNameResHandle, &UI_BagWnd::ShowCurrentTypeItem);
    listen(ClientFlight::Str_OnActivatedFlightItemSuc, &UI_BagWnd::ShowCurrentTypeItem);
    listen(ClientItem::Str_OnSellItemResHandle, &UI_BagWnd::ShowCurrentTypeItem);
    listen(ClientItem::Str_OnUseItemResHandle, &UI_BagWnd::OnUseItemRes);
    listen(ClientClothGroups::Str_UpdateCurrentClothGroupRes, &UI_BagWnd::OnUpdateClothGroupResHandle);
    listen(BagEvents::Str_OnUpdateSetOrChangePwdUI, &UI_BagWnd::ChangeSetOrChangePWD);
    listen(BagEvents::Str_BagDiscolorChange, &UI_BagWnd::DiscolorChange);
}

void UI_BagWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Without a payload the flag keeps its last value, so a window that reopens the bag need not
    // know whether the player is in a room.
    if (const PayLoad* payLoad = wndData.Get<PayLoad>())
        m_isRoomEnter = payLoad->isRoomEnter;
    m_selectedSingleID = kNoSelection;
    Quovella::QVUIRoot::Singleton().HideBillboards(m_shown);
    m_FittingClothes.InitData();
    ShowAvatar();
}

void UI_BagWnd::InitWndOnStart()
{
    // The cells come first, because ShowCurrentTypeItem at the end does nothing until they are
    // made.
    m_cells.Make(*m_WrapContentHelp, Template::Of(*m_rowPattern), {this, &UI_BagWnd::OnInitializeItem});
    // Coming from the wedding lobby, the player lands on the rings. Setting the tabs from code
    // raises no signal, so the list has to be shown explicitly afterwards.
    const bool wantsRings = PreUIID() == UIFlag::ui_marry_lobby;
    m_tabs.Select(static_cast<int>(wantsRings ? ItemBagFilter_Main::Jewelry : ItemBagFilter_Main::Clothing));
    if (wantsRings)
        m_JewelryTagManager->SetSelectedIndex(static_cast<int>(ItemBagFilter_Jewelry::Ring));
    ShowCurrentTypeItem();
}

void UI_BagWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    ClearAvatar();
    m_FittingClothes.CleanData();
}

void UI_BagWnd::ResetUIData()
{
    ResetTryOn();
    ChangeSetOrChangePWD();
    ShowCurrentTypeItem();
}

std::vector<ILittleRedPoint*> UI_BagWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(
        eFuncOpenKey::Bag, *m_BtnSynthetise, [] { return ClientSynthesis::Singleton().HasItemToSynthetiseByPlayer(); })};
}

ItemList UI_BagWnd::ItemsOfTab() const
{
    const ClientItem& bag = ClientItem::Singleton();
    // The same number means something else in each category: 2 is the second clothing filter under
    // Clothing and the second tattoo filter under Tattoo. Each case casts it to its own type.
    const u8 sub = static_cast<u8>(m_tabs.Sub());
    switch (static_cast<ItemBagFilter_Main>(m_tabs.Main())) {
    case ItemBagFilter_Main::Clothing: return bag.GetFilteredBagOfClothing(ItemBagFilter_Clothing{sub});
    case ItemBagFilter_Main::Cosmetics:
        // This filter also depends on the face in the fitting look, not just on the sub-tab.
        return bag.GetFilteredBagOfCosmetics(ItemBagFilter_Cosmetics{sub}, m_FittingClothes.EquipedFaceID());
    case ItemBagFilter_Main::Jewelry: return bag.GetFilteredBagOfJewelry(ItemBagFilter_Jewelry{sub});
    case ItemBagFilter_Main::Tattoo: return bag.GetFilteredBagOfTattoo(ItemBagFilter_Tattoo{sub});
    case ItemBagFilter_Main::Equip: return bag.GetFilteredBagOfEquip(ItemBagFilter_Equip{sub});
    case ItemBagFilter_Main::Item: return bag.GetFilteredBagOfItem(ItemBagFilter_Props{sub});
    // The dye tab shares the clothing filter, so its sub-tabs must keep the same order as those of
    // Clothing.
    case ItemBagFilter_Main::Discolor: return bag.GetFilteredDiyOfClothing(ItemBagFilter_Clothing{sub});
    case ItemBagFilter_Main::Recent: return bag.GetFilteredBagOfRecentGetItem();
    default: return {};
    }
}

void UI_BagWnd::ShowCurrentTypeItem()
{
    if (!m_cells.IsMade())
        return;
    ListItems();
    m_cells.Show(m_ListCurItem.size());
}

void UI_BagWnd::OnBagChanged()
{
    if (!m_cells.IsMade())
        return;
    // Lost pieces come off before the cells are drawn again, since OnInitializeItem asks the
    // fitting look what is worn.
    m_FittingClothes.TakeOffLost(*m_CharacterCtrl);
    // The selected stack may be the one that has gone. Left in place, its ID would match no cell,
    // and worn pieces would no longer offer their buttons.
    if (!ClientItem::Singleton().GetItemBySingleID(m_selectedSingleID))
        m_selectedSingleID = kNoSelection;
    ListItems();
    m_cells.Update(m_ListCurItem.size());
}

void UI_BagWnd::ListItems()
{
    m_ListCurItem = ItemsOfTab();
    // Invalid items go before anything is counted, so the empty sign and the scroll bar follow
    // what the list really shows.
    std::erase_if(m_ListCurItem, [](const Shared<ClientItemData>& item) { return !item->IsValid(); });
    ClientItem::SortItemByGrid(m_ListCurItem);
    m_NothingSprite->SetActive(m_ListCurItem.empty());
    // The bar appears once the items need more than two rows: with 3 columns, 6 items show none
    // and 7 do.
    m_WrapContentHelp->SetScrollBarIsShow(std::ssize(m_ListCurItem) > 2 * m_WrapContentHelp->maxColumns);
}

void UI_BagWnd::OnInitializeItem(UI_Cell_BagItem& cell, int index)
{
    // The index runs up to the size last given to m_cells. Whoever changes m_ListCurItem must pass
    // on the new size, or at() throws for an index past the end.
    const Shared<ClientItemData>& item = m_ListCurItem.at(index);
    const bool isWorn = IsTryOnByItem(item);
    // A tap would take off what she wears. So it offers its buttons by itself, until she chooses something.
    const bool isOffered = m_selectedSingleID == kNoSelection ? isWorn : item->SingleID() == m_selectedSingleID;
    cell.ShowUI(item, isWorn, isOffered);
}

void UI_BagWnd::RefreshCells()
{
    if (m_cells.IsMade())
        m_cells.Refresh();
}

void UI_BagWnd::OnChooseSubTab()
{
    // With no selection, the worn pieces in the new list offer their buttons again.
    m_selectedSingleID = kNoSelection;
    ShowCurrentTypeItem();
}

void UI_BagWnd::OnChooseMainTab()
{
    OnChooseSubTab();
    if (m_tabs.Main() == static_cast<int>(ItemBagFilter_Main::Cosmetics))
        m_CharacterCtrl->FrameFace();
    else
        m_CharacterCtrl->FrameBody();
}

void UI_BagWnd::ChangeSetOrChangePWD()
{
    const bool hasPassword = ClientItem::Singleton().HasResolvePwd();
    m_BtnSetPWD->SetActive(!hasPassword);
    m_BtnChangePWD->SetActive(hasPassword);
    m_BtnRemovePWD->SetActive(hasPassword);
}

void UI_BagWnd::LeaveTo(Callback<> next)
{
    // A look without changes has nothing to lose, so the step runs at once.
    if (!m_FittingClothes.IsChangeByEquiped())
        return next();
    const auto saveAndGo = [this, next] {
        // The order matters: ClickOnSaveImage empties m_afterSave, so the step is stored after it.
        // It runs when the server confirms the save, not here.
        ClickOnSaveImage();
        m_afterSave = next;
    };
    // Cancel runs the step right away and gives up the look.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("ItemBag_AskSaveImage"), m_shown(saveAndGo), next);
}

void UI_BagWnd::GoBack()
{
    // The lobby is opened anew with the bag hidden, whereas the other ways back close the bag.
    if (PreUIID() == UIFlag::ui_marry_lobby)
        return UIManager::Open(UIFlag::ui_marry_lobby, {.hides = UIFlag::ui_bag, .previous = UIFlag::ui_bag});
    Close();
    if (PreUIID() == UIFlag::ui_pinch_face)
        UI_PinchFaceWnd::Create();
}

void UI_BagWnd::ShowSellPanel(const Shared<ClientItemData>& item)
{
    // The panel is loaded on the first call and reused afterwards.
    if (m_SellItemWnd)
        return m_SellItemWnd->ShowUI(item);
    m_sellAsset = New<WidgetAssetItem>(UIFlag::ui_bag, "ui_bag_sellitem");
    m_sellAsset->Load(m_shown([this, item] {
        // If the load fails, m_SellItemWnd stays null and the next call tries again.
        if (!m_sellAsset->Prefab())
            return;
        SceneObject& panel = m_sellAsset->Instantiate(Object());
        // One above the deepest widget of the bag, so the panel is drawn in front of the whole
        // window.
        SetUIDepth(panel, GetUIMaxDepth(Object()) + 1);
        m_SellItemWnd = panel.Get<UI_Bag_SellItem>();
        m_SellItemWnd->ShowUI(item);
    }));
}

} // namespace Modules::UI
