#include "client/items/mall/windows/UI_MallWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/AppInterface.h"
#include "client/items/bag/ClientItem.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"
#include "client/items/outfits/ClientClothGroups.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/player/avatar/Player.h"
#include "client/player/preview/UIPlayer.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/QVUIRoot.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"
#include "client/ui/message/UI_AssetLoadingTipsWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_MallWnd, ui_mall)

namespace {

MallFilter_CountryType1 CountryOfRoom()
{
    const auto* room = AppInterface::GetRoomModule().GetRoom();
    if (room && room->EModel == Room::eRoomModel::Japan)
        return MallFilter_CountryType1::Japanese;
    return room && room->EModel == Room::eRoomModel::Hawaii ? MallFilter_CountryType1::Hawaii : MallFilter_CountryType1::Min;
}

void AskByKey(std::string_view key, Callback<> onOk, Callback<> onCancel = {})
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(key), std::move(onOk), std::move(onCancel));
}

} // namespace

/* static */ void UI_MallWnd::Create(std::optional<MallExtend> extend, UIFlag preID)
{
    UIManager::ShowUISync(UIFlag::ui_bag, UIFlag::ui_mall, preID, false, extend ? std::any(*extend) : std::any(),
                          UIFlag::ui_npc_dialog);
}

void UI_MallWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    engine::OnClick(*m_BtnGoBack, {this, &UI_MallWnd::OnClickGoBack});
    engine::OnClick(*m_BtnRefresh, {this, &UI_MallWnd::OnClickUndress});
    engine::OnClick(*m_BtnBuyAll, {this, &UI_MallWnd::OnClickBuyAll});
    engine::OnClick(*m_BtnFind, {this, &UI_MallWnd::OnClickFind});
    engine::OnClick(*m_BtnOpenCar, {m_life, [this] { UI_ShoppingCartWnd::Create(CartOfSex()); }});
    engine::OnClick(*m_BtnOpenBag, [] { UIManager::ShowUISync(UIFlag::ui_bag, UIFlag::ui_mall, std::any(), UIFlag::ui_mall); });
    engine::OnClick(*BtnHelp, [] { UIManager::ShowUISync(UIFlag::ui_help, HelpType::Shop); });
    engine::OnClick(*btnLoversShow, {m_life, [this] { GiftPacks::ShowLoversCloths(loversShowIndex); }});
    engine::OnClick(*m_BtnSex, {m_life, [this] {
                                    ShowSex(m_SelectedSex == Sex_Type::Boy ? Sex_Type::Girl : Sex_Type::Boy);
                                    ShowCurrentTypeItem();
                                }});
    giftCtr->OnChangeModel = {this, &UI_MallWnd::CheckLoversShowBtnState};
    hotCtrl->m_onGiftPack = {this, &UI_MallWnd::ChooseSubTagGiftItem};
    mallFiltrateCtrl->m_onSorted = {this, &UI_MallWnd::ShowGoodsBySort};
    BindTabs();
}

void UI_MallWnd::RegisterMessage()
{
    Messenger::AddListener(ClientMall::Str_OnMallBuyResHandle, {m_shown, this, &UI_MallWnd::OnBought});
    Messenger::AddListener(ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_shown, this, &UI_MallWnd::OnLookSaved});
    ShoppingCartData::Singleton().onChangeCount.Add({m_shown, this, &UI_MallWnd::OnCartCount});
}

void UI_MallWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    Quovella::QVUIRoot::Singleton().SetIsBillboardShow(false);
    m_TxCopy->Object().SetActive(false);
    ShowSex(ClientPlayer::Singleton().RoleInfo()->RoleSex());
    m_country = CountryOfRoom();
    if (const MallExtend* extend = wndData.Get<MallExtend>())
        m_extend = *extend;
    if (ReadyShow())
        m_shown.Run(AppearNextFrame());
}

/// Making the window and filling its list would be too much for one frame.
Task<> UI_MallWnd::AppearNextFrame()
{
    SetReadyShow(false);
    co_await NextFrame();
    SetReadyShow(true);
}

// The tab bars and the carousels can only be arranged once the window is active.
void UI_MallWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    const bool hasCountryTab = m_country == MallFilter_CountryType1::Hawaii;
    m_MallTagManager->SetTagStatus(static_cast<int>(MallFilter_Main::Country), hasCountryTab);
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
    QVFullScreenWnd::OnHideWnd();
    Quovella::QVUIRoot::Singleton().SetIsBillboardShow(true);
    hotCtrl->Hide();
    m_stage.Clear();
    m_CharacterCtr->Clear();
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    carts.CleanData(OpenShoppingCartType::OpenShoppingCart);
    carts.CleanData(OpenShoppingCartType::SendShoppingCart);
    carts.isExitByBuyAll = false;
}

void UI_MallWnd::ShowSex(Sex_Type sex)
{
    m_SelectedSex = sex;
    m_FittingLogic.InitData(sex);
    m_listed.reset();
    cachedTagScroll.clear();
    m_SpriteSex->SetSprite(Format("sex_{0}", static_cast<int>(sex)));
    lblAllBuy->SetKey(m_FittingLogic.WasSelfData() ? "整套购买" : "整套赠送");
    m_ShoppingCarTips->SetActive(!ShoppingCartData::Singleton().GetGoodsByType(CartOfSex()).empty());
    m_CharacterCtr->Show(GiftPacks::ModelOf(sex), {m_shown, this, &UI_MallWnd::ShowStage});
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
    m_CharacterCtr->Wear(m_FittingLogic.WornItems());
    RefreshMarks();
}

void UI_MallWnd::OnClickUndress()
{
    m_FittingLogic.RecoverDefaultCloth();
    DressModel();
}

void UI_MallWnd::OnClickCellGoods(const ClientGoodsData& goods)
{
    m_SelectedItemID = goods.ItemID();
    if (!goods.m_ItemData->IsEquip()) {
        RefreshMarks();
        return;
    }
    if (m_FittingLogic.TryOnCloth(goods) == MallFittingClothesLogic::Result::TryOff)
        m_SelectedItemID = 0;
    DressModel();
    if (NewPlayer::Player* avatar = m_CharacterCtr->Avatar())
        UI_AssetLoadingTipsWnd::Show(avatar, m_CharacterCtr->Object().Need<UITexture>());
}

void UI_MallWnd::OnClickCellGoodsTip(const Shared<ClientItemData>& item)
{
    const std::optional<GeneData> gene = item->GetGeneData();
    if (!gene)
        UIManager::ShowUISync(UIFlag::ui_item_info, UIFlag::ui_mall, item);
    else if (EGeneID{gene->geneId} == EGeneID::SpiritId)
        UI_SpiritPreviewWnd::CreateSpiritPreviewWnd(gene->gene2rdType, gene->perAddExp);
}

void UI_MallWnd::CheckLoversShowBtnState()
{
    loversShowIndex = giftCtr->IsShow() ? giftCtr->LoversClothsIndex() : m_FittingLogic.LoversClothsIndex();
    btnLoversShow->SetActive(loversShowIndex != 0);
}

OpenShoppingCartType UI_MallWnd::CartOfSex() const
{
    return m_FittingLogic.WasSelfData() ? OpenShoppingCartType::OpenShoppingCart : OpenShoppingCartType::SendShoppingCart;
}

void UI_MallWnd::OnCartCount(OpenShoppingCartType cart, int count)
{
    if (cart == OpenShoppingCartType::OpenShoppingCart || cart == OpenShoppingCartType::SendShoppingCart)
        m_ShoppingCarTips->SetActive(count != 0);
}

void UI_MallWnd::AskIfOwned(const ClientGoodsData& goods, const Callback<>& then)
{
    if (goods.m_ItemData->IsEquip() && ClientItem::Singleton().GetItemAllCount(goods.ItemID()) != 0)
        AskByKey("Mall_Buy_SameGoods", then);
    else
        then();
}

void UI_MallWnd::OnClickAddShoppingCar(const Shared<ClientGoodsData>& goods, ePriceType priceType, const UI_Cell_MallGoods& cell)
{
    if (m_FittingLogic.WasSelfData())
        AskIfOwned(*goods, {m_shown, [this, goods, priceType, &cell] {
                                if (ShoppingCartData::Singleton().AddInShoppingCart(goods, priceType))
                                    FlyToCart(cell.Icon());
                            }});
    else if (ShoppingCartData::Singleton().AddInSendShoppingCart(goods, priceType))
        FlyToCart(cell.Icon());
}

void UI_MallWnd::FlyToCart(const UITexture& icon)
{
    constexpr float kSeconds = 0.5f;
    SceneObject& copy = m_TxCopy->Object();
    m_TxCopy->SetTexture(icon.MainTexture());
    m_TxCopy->SetSize(icon.m_width, icon.m_height);
    copy.SetActive(true);
    copy.SetPosition(icon.Object().Position());
    copy.SetLocalScale(Vec3(1));
    TweenScale::Begin(copy, kSeconds, Vec3(0.01f)).m_easing = Easing::EaseIn;
    TweenPosition::Begin(copy, kSeconds, m_BtnOpenCar->Position(), true)
        .m_onFinished.Set({this, &UI_MallWnd::OnAddShoppingCartAnimFinished});
}

void UI_MallWnd::OnAddShoppingCartAnimFinished()
{
    m_TxCopy->SetTexture(nullptr);
    m_TxCopy->Object().SetActive(false);
}

void UI_MallWnd::OnClickBuyGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    AskIfOwned(*goods, {m_shown, [goods, priceType] {
                            if (ShoppingCartData::Singleton().SetBuyData(goods, priceType))
                                UI_ShoppingCartWnd::Create(OpenShoppingCartType::Buy);
                        }});
}

void UI_MallWnd::OnClickSendGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    if (ShoppingCartData::Singleton().SetSendData(goods, priceType))
        UI_ShoppingCartWnd::Create(OpenShoppingCartType::Send);
}

void UI_MallWnd::OnClickBuyAll()
{
    if (m_FittingLogic.SetBuyAllFittingClothesData())
        UI_ShoppingCartWnd::Create(OpenShoppingCartType::BuyAll);
    else if (m_FittingLogic.SetSendAllFittingClothesData())
        UI_ShoppingCartWnd::Create(OpenShoppingCartType::SendAll);
    else if (m_FittingLogic.WasSelfData())
        TellKey(m_FittingLogic.HasNotSaleItem(true) ? "您试穿了非卖服饰！" : "您已拥有全部所穿服饰！", Tell::Tip);
    else
        TellKey(m_FittingLogic.HasNotSaleItem(false) ? "非卖物品不可赠送！" : "没有可赠送的服饰！", Tell::Tip);
}

void UI_MallWnd::OnClickFind()
{
    UIManager::ShowUISync(UIFlag::ui_bag, UIFlag::ui_mall_filtrate, UIFlag::ui_mall, false, static_cast<u8>(m_country));
}

void UI_MallWnd::OnBought(u8 buyType)
{
    if (EBuyType{buyType} == EBuyType::EBuyType_SaveMould)
        SaveLook();
}

void UI_MallWnd::SaveLook() { ClientClothGroups::Singleton().UpdateClothGroup(m_FittingLogic.GetConvertClothGroupInfo()); }

void UI_MallWnd::OnLookSaved(bool isSuccess)
{
    const bool isLeaving = std::exchange(ShoppingCartData::Singleton().isExitByBuyAll, false);
    if (isSuccess && isLeaving) {
        GoBack();
    } else if (isSuccess) {
        m_FittingLogic.InitData(m_SelectedSex);
        if (!giftCtr->IsShow())
            DressModel();
    }
}

void UI_MallWnd::OnClickGoBack()
{
    if (m_FittingLogic.WasSelfData() && m_FittingLogic.WhetherToChange())
        AskByKey("Mall_Exit_AskSaveImage", {m_shown, this, &UI_MallWnd::KeepLookAndLeave},
                 {m_shown, this, &UI_MallWnd::AskAboutCartSoon});
    else
        AskAboutCart();
}

void UI_MallWnd::KeepLookAndLeave()
{
    if (!m_FittingLogic.SetBuyAllFittingClothesData()) {
        ShoppingCartData::Singleton().isExitByBuyAll = true;
        SaveLook();
        return;
    }
    const auto buyLook = [] {
        ShoppingCartData::Singleton().isExitByBuyAll = true;
        UI_ShoppingCartWnd::Create(OpenShoppingCartType::BuyAll);
    };
    AskByKey("Mall_Exit_AskBuyAllCloth", {m_shown, buyLook}, {m_shown, this, &UI_MallWnd::AskAboutCartSoon});
}

// The box that asked before is still closing in this frame.
void UI_MallWnd::AskAboutCartSoon() { After(0, {m_shown, this, &UI_MallWnd::AskAboutCart}); }

void UI_MallWnd::AskAboutCart()
{
    if (ShoppingCartData::Singleton().GetGoodsByType(OpenShoppingCartType::OpenShoppingCart).empty())
        GoBack();
    else
        AskByKey("Mall_Exit_AskClearCar", {m_shown, this, &UI_MallWnd::GoBack});
}

void UI_MallWnd::GoBack()
{
    const UIFlag previous = PreUIID();
    if (previous == UIFlag::ui_marry_lobby)
        UIManager::ShowUISync(UIFlag::ui_select_room, previous, UIFlag::none, false, {}, UIFlag::ui_mall);
    else if (previous == UIFlag::ui_task || previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_seven_days_of_battle)
        UIManager::ShowUISync(previous, UIFlag::none, previous == UIFlag::ui_task, {}, UIFlag::ui_mall);
    else
        Close();
}

} // namespace Modules::UI
