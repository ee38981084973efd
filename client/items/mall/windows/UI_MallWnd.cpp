/*
 * Runs the player's mall: it picks the opening tab, supplies the goods for each tab and dresses
 * the model in what is tried on. Opening takes two steps: OnShowWnd settles sex, country and
 * requested item, and a frame later OnReadShow chooses the tab from them. Tried-on clothes come
 * from m_playerLogic, while packs on the gift tab dress the model directly, so several methods ask
 * whether the gift tab is showing. Saving a look is answered by a message, and OnLookSaved then
 * either leaves the mall or starts over from the saved look.
 */
#include "client/items/mall/windows/UI_MallWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UI_AssetLoadingTipsWnd.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_MallWnd, ui_mall, ui_bag)

namespace {

// Gives Min when there is no room or when the room's model belongs to neither country.
MallFilter_CountryType1 CountryOfRoom()
{
    const auto* room = AppInterface::GetRoomModule().GetRoom();
    if (room && room->EModel == Room::eRoomModel::Japan)
        return MallFilter_CountryType1::Japanese;
    return room && room->EModel == Room::eRoomModel::Hawaii ? MallFilter_CountryType1::Hawaii : MallFilter_CountryType1::Min;
}

} // namespace

/* static */ void UI_MallWnd::Create(std::optional<MallExtend> extend)
{
    // Without a request the data stays an empty any, so OnShowWnd finds no MallExtend in it.
    UIManager::Open(UIFlag::ui_mall, {.data = extend ? std::any(*extend) : std::any(), .hides = UIFlag::ui_npc_dialog});
}

void UI_MallWnd::InitWndOnAwake()
{
    MallWnd::InitWndOnAwake();
    engine::OnClick(
        *m_BtnOpenBag, [] { UIManager::Open(UIFlag::ui_bag, {.hides = UIFlag::ui_mall, .previous = UIFlag::ui_mall}); });
    engine::OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Shop}); });
    engine::OnClick(*btnLoversShow, m_life([this] { GiftPacks::ShowLoversCloths(m_loversShowIndex); }));
    giftCtr->m_onPack = {this, &UI_MallWnd::ShowPack};
}

void UI_MallWnd::RegisterMessage()
{
    MallWnd::RegisterMessage();
    Messenger::AddListener(ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_shown, this, &UI_MallWnd::OnLookSaved});
}

void UI_MallWnd::OnShowWnd(const UIWndData& wndData)
{
    MallWnd::OnShowWnd(wndData);
    ShowSex(ClientPlayer::Singleton().RoleInfo()->RoleSex());
    // Read at each opening, as the player may have changed rooms since the last one.
    m_country = CountryOfRoom();
    if (const MallExtend* extend = wndData.Get<MallExtend>())
        m_extend = *extend;
    if (ReadyShow())
        m_shown.Run(AppearNextFrame());
}

/// Making the window and filling its list would be too much for one frame.
Task<> UI_MallWnd::AppearNextFrame()
{
    // Readiness is withdrawn before the wait and given back after it, which splits the work over
    // two frames.
    SetReadyShow(false);
    co_await NextFrame();
    SetReadyShow(true);
}

// The tab bars and the carousels can only be arranged once the window is active.
void UI_MallWnd::OnReadShow()
{
    MallWnd::OnReadShow();
    const bool hasCountryTab = m_country == MallFilter_CountryType1::Hawaii;
    // Only a Hawaii room has the country tab. A Japan room still sets m_country, which goes on to
    // the search window.
    m_MallTagManager->SetTagStatus(static_cast<int>(MallFilter_Main::Country), hasCountryTab);
    // The order is the priority: a requested item beats the country tab, which beats the rings for
    // players from the marriage lobby. Everybody else starts with the hot goods.
    if (m_extend)
        ChooseSubTagGiftItem(m_extend->itemId);
    else if (hasCountryTab)
        GoTo(MallFilter_Main::Country, static_cast<int>(MallFilter_CountryType2::Normal));
    else if (PreUIID() == UIFlag::ui_marry_lobby)
        GoTo(MallFilter_Main::Jewelry, static_cast<int>(MallFilter_Jewelry::Ring));
    else
        GoTo(MallFilter_Main::Recommend, static_cast<int>(MallFilter_Recommend::Hot));
}

void UI_MallWnd::OnHideWnd()
{
    MallWnd::OnHideWnd();
    // The stage was placed at the parent of the model's preview, so it goes first, before the
    // preview is cleared.
    m_stage.Clear();
    m_CharacterCtr->Clear();
}

// ---- Tabs

void UI_MallWnd::OnChooseTab(int tab)
{
    MallWnd::OnChooseTab(tab);
    // Cosmetics are judged on the face, so that tab moves the view close; every other tab shows
    // the whole body.
    if (m_CurMainType == MallFilter_Main::Cosmetics)
        m_CharacterCtr->FrameFace();
    else
        m_CharacterCtr->FrameBody();
}

void UI_MallWnd::OnChooseSubTab(int subTab)
{
    if (m_CurMainType != MallFilter_Main::Country || subTab != static_cast<int>(MallFilter_CountryType2::Gift))
        return ShowCurrentTypeItem();
    // A country's packs have a window of their own, so the mall stays on its ordinary goods.
    SubTabsOf(m_CurMainType).SetSelectedIndex(static_cast<int>(MallFilter_CountryType2::Normal));
    // The country travels as the data, and the pack window chooses its list by it.
    UIManager::Open(UIFlag::ui_mall_gift_bag, {.data = m_country});
}

void UI_MallWnd::ShowCurrentTypeItem()
{
    // Anything but Hawaii names the Japanese scenery, Min included, but the name is used on the
    // country tab alone.
    const std::string_view scenery = m_country == MallFilter_CountryType1::Hawaii ? "BG_Mall_Hawaii" : "BG_Mall_Japanese";
    if (m_CurMainType == MallFilter_Main::Country)
        m_BGElem.Show(*m_TxBG, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, scenery));
    MallWnd::ShowCurrentTypeItem();
}

GoodsList UI_MallWnd::GoodsOfTab() const
{
    const ClientMall& mall = ClientMall::Singleton();
    // The index of the sub-tab is converted straight into the enum of the current main tab. The
    // sub-tabs must therefore stand in the same order as the values of that enum, or a tab would
    // list the wrong goods.
    const auto sub = static_cast<u8>(SubTab());
    switch (m_CurMainType) {
    case MallFilter_Main::Country: return mall.GetCountryGoods(MallFilter_CountryType2{sub}, m_country, m_SelectedSex);
    case MallFilter_Main::Recommend: return mall.GetRecommendGoods(MallFilter_Recommend{sub}, m_SelectedSex);
    case MallFilter_Main::Clothing: return mall.GetClothingGoodsByType(MallFilter_Clothing{sub}, m_SelectedSex);
    case MallFilter_Main::Cosmetics:
        // Cosmetics are also looked up by the face being worn, so the result can change after
        // another face is tried on.
        return mall.GetCosmeticsGoodsByType(MallFilter_Cosmetics{sub}, m_SelectedSex, m_playerLogic.EquipedFaceID());
    case MallFilter_Main::Jewelry: return mall.GetJewelryGoodsByType(MallFilter_Jewelry{sub}, m_SelectedSex);
    case MallFilter_Main::Tattoo: return mall.GetTattooGoodsByType(MallFilter_Tattoo{sub}, m_SelectedSex);
    case MallFilter_Main::Equip: return mall.GetEquipGoodsByType(MallFilter_Equip{sub}, m_SelectedSex);
    case MallFilter_Main::Item: return mall.GetPropsGoodsByType(MallFilter_Props{sub}, m_SelectedSex);
    default: return {};
    }
}

GoodsList UI_MallWnd::GoodsNamed(std::string_view text, u8 country) const
{
    return ClientMall::Singleton().CountryFindGoodsByName(text, m_SelectedSex, country);
}

void UI_MallWnd::ShowPacks()
{
    // The last argument decides whether the packs can be bought: packs for the other sex can be
    // viewed only.
    giftCtr->Show(m_SelectedSex, ClientMall::Singleton().GetRecommendGoods(MallFilter_Recommend::Gift, m_SelectedSex),
        GiftPacks::IsOwnSex(m_SelectedSex));
}

void UI_MallWnd::ShowPack(u32 packID)
{
    const ItemList clothes = GiftPacks::PreviewClothes(packID, m_SelectedSex);
    // Stored before CheckLoversShowBtnState runs, which reads it while the gift tab is showing.
    m_packLoversIndex = GiftPacks::LoversClothsIndex(clothes);
    m_CharacterCtr->Wear(clothes);
    m_CharacterCtr->FrameBody();
    CheckLoversShowBtnState();
}

void UI_MallWnd::CheckLoversShowBtnState()
{
    // On the gift tab the pack decides, elsewhere the tried-on clothes do. An index of 0 means
    // there is no lovers' set to show, and the button disappears.
    m_loversShowIndex = giftCtr->IsShow() ? m_packLoversIndex : m_playerLogic.LoversClothsIndex();
    btnLoversShow->SetActive(m_loversShowIndex != 0);
}

// ---- The model

void UI_MallWnd::ShowModel()
{
    // The stage is passed as a callback because it is placed at the preview's parent, which has to
    // exist by then.
    m_CharacterCtr->Show(GiftPacks::ModelOf(m_SelectedSex), {m_shown, this, &UI_MallWnd::ShowStage});
    if (m_CurMainType == MallFilter_Main::Cosmetics)
        m_CharacterCtr->FrameFace();
}

void UI_MallWnd::ShowStage()
{
    m_stage.Clear(); // Each avatar has a place of its own.
    m_stage.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, "shopbg"), *m_CharacterCtr->Preview()->parent);
}

void UI_MallWnd::DressModel()
{
    m_CharacterCtr->Wear(m_playerLogic.WornItems());
    RefreshMarks();
}

void UI_MallWnd::OnTriedOn(const Shared<ClientItemData>& item, bool isOn)
{
    // The complete outfit is put on again whether the item was added or removed, so both cases
    // take the same path.
    m_CharacterCtr->Wear(m_playerLogic.WornItems());
    // There may be no avatar yet, and then there is nothing to show loading tips for.
    if (NewPlayer::Player* avatar = m_CharacterCtr->Avatar())
        UI_AssetLoadingTipsWnd::Show(avatar, m_CharacterCtr->Object().Need<UITexture>());
}

// ---- Buying and leaving

bool UI_MallWnd::IsForOwnUse(const ClientGoodsData& goods) const
{
    // Compared with the sex of the player's role, not with the sex being browsed. A male player
    // looking at women's clothes therefore gets the send button instead of buy.
    return goods.m_ItemData->ComparedToSex(ClientPlayer::Singleton().RoleInfo()->RoleSex());
}

void UI_MallWnd::OnClickCellGoodsTip(const Shared<ClientItemData>& item) { UI_SpiritPreviewWnd::ExplainItem(item); }

void UI_MallWnd::OnClickCellBuy(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    UI_QuickBuyWnd::CreateWnd(goods->ItemID(), 1);
}

u32 UI_MallWnd::OwnedCount(u32 itemID) const { return ClientItem::Singleton().GetItemAllCount(itemID); }
void UI_MallWnd::OpenCart(OpenShoppingCartType cart) { UI_ShoppingCartWnd::Create(cart, {m_shown, this, &UI_MallWnd::OnBought}); }

void UI_MallWnd::OnClickFind()
{
    UIManager::Open(UIFlag::ui_mall_filtrate, {.data = static_cast<u8>(m_country), .previous = UIFlag::ui_mall});
}

// This only starts the update; the outcome arrives in OnLookSaved.
void UI_MallWnd::SaveLook() { ClientClothGroups::Singleton().UpdateClothGroup(m_playerLogic.GetConvertClothGroupInfo()); }

void UI_MallWnd::OnLookSaved(bool isSuccess)
{
    // The flag is taken and cleared even if saving failed. Otherwise a later, unrelated save would
    // close the mall.
    const bool isLeaving = std::exchange(ShoppingCartData::Singleton().isExitByBuyAll, false);
    if (isSuccess && isLeaving) {
        GoBack();
    } else if (isSuccess) {
        // The saved look becomes the new starting point. On the gift tab the model keeps wearing
        // the pack. After a failure nothing changes, so the tried-on clothes stay.
        m_playerLogic.InitData(m_SelectedSex);
        if (!giftCtr->IsShow())
            DressModel();
    }
}

void UI_MallWnd::GoBack()
{
    const UIFlag previous = PreUIID();
    // The windows named here are opened again in place of the mall, and only the task window is
    // told that this is a return. From anywhere else the mall just closes.
    if (previous == UIFlag::ui_marry_lobby)
        UIManager::Open(previous, {.hides = UIFlag::ui_mall});
    else if (previous == UIFlag::ui_task || previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_seven_days_of_battle)
        UIManager::Open(previous, {.hides = UIFlag::ui_mall, .isReturn = previous == UIFlag::ui_task});
    else
        Close();
}

} // namespace Modules::UI
