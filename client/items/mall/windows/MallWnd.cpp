/*
 * Runs the mall's fitting room, its carts and the questions before leaving. Clicks in the cells
 * change the look held by m_FittingLogic or fill a cart in ShoppingCartData, and OpenCart follows
 * once the cart is filled. WasSelfData decides between buying for the player and sending a
 * present. Showing the window brings in its own carts and hiding it gives the earlier ones back,
 * so cart lines last no longer than one visit.
 */
#include "client/items/mall/windows/MallWnd.h"

#include "client/config/OtherSex.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

namespace {

void AskByKey(std::string_view key, Callback<> onOk, Callback<> onCancel = {})
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(key), std::move(onOk), std::move(onCancel));
}

} // namespace

void MallWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    engine::OnClick(*m_BtnGoBack, {this, &MallWnd::OnClickGoBack});
    engine::OnClick(*m_BtnRefresh, {this, &MallWnd::OnClickUndress});
    engine::OnClick(*m_BtnBuyAll, {this, &MallWnd::OnClickBuyAll});
    engine::OnClick(*m_BtnFind, m_life([this] { OnClickFind(); }));
    engine::OnClick(*m_BtnOpenCar, m_life([this] { OpenCart(CartOfSex()); }));
    engine::OnClick(*m_BtnSex, m_life([this] {
        // The sex changes first, so that the list is built for the new one.
        ShowSex(OtherSex(m_SelectedSex));
        ShowCurrentTypeItem();
    }));
    hotCtrl->m_onGiftPack = {this, &MallWnd::ChooseSubTagGiftItem};
    mallFiltrateCtrl->m_onSorted = {this, &MallWnd::ShowGoodsBySort};
    BindTabs();
}

void MallWnd::RegisterMessage() { ShoppingCartData::Singleton().onChangeCount.Add({m_shown, this, &MallWnd::OnCartCount}); }

void MallWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_carts.emplace();
    Quovella::QVUIRoot::Singleton().HideBillboards(m_shown);
    m_TxCopy->Object().SetActive(false);
}

void MallWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    hotCtrl->Hide();
    // Destroying the holder swaps the carts back, and the lines gathered during this visit go with
    // it.
    m_carts.reset();
    // The flag lives in a singleton that outlasts the window; left set, it would carry the wish to
    // leave into the next visit.
    ShoppingCartData::Singleton().isExitByBuyAll = false;
}

void MallWnd::ShowSex(Sex_Type sex)
{
    m_SelectedSex = sex;
    // The logic is set up first, because the label and CartOfSex below both ask it whether this is
    // the player's own look.
    m_FittingLogic.InitData(sex);
    // Scroll positions belong to the lists of the sex shown before. Without a listed place, the
    // next ShowCurrentTypeItem does not save the outgoing list's position under the new sex.
    m_listed.reset();
    m_cachedTagScroll.clear();
    m_SpriteSex->SetSprite(Format("sex_{0}", static_cast<int>(sex)));
    lblAllBuy->SetKey(m_FittingLogic.WasSelfData() ? "整套购买" : "整套赠送");
    m_ShoppingCarTips->SetActive(!ShoppingCartData::Singleton().GetGoodsByType(CartOfSex()).empty());
    ShowModel();
}

void MallWnd::OnClickCellGoods(const ClientGoodsData& goods)
{
    using Result = MallFittingClothesLogic::Result;
    m_SelectedItemID = goods.ItemID();
    if (goods.m_ItemData->IsEquip()) {
        const Result result = m_FittingLogic.TryOnCloth(goods);
        // Taking a piece off also clears the selection. Goods that are not equipment skip this
        // block and are merely selected.
        if (result == Result::TryOff)
            m_SelectedItemID = 0;
        OnTriedOn(goods.m_ItemData, result == Result::TryOn);
    }
    RefreshMarks();
}

void MallWnd::OnClickCellGoodsTip(const Shared<ClientItemData>& item)
{
    UIManager::Open(UIFlag::ui_item_info, {.data = item, .previous = UIID()});
}

void MallWnd::OnClickUndress()
{
    m_FittingLogic.RecoverDefaultCloth();
    DressModel();
}

OpenShoppingCartType MallWnd::CartOfSex() const
{
    return m_FittingLogic.WasSelfData() ? OpenShoppingCartType::OpenShoppingCart : OpenShoppingCartType::SendShoppingCart;
}

void MallWnd::OnCartCount(OpenShoppingCartType cart, int count)
{
    // The single-purchase and whole-look carts signal here too, but must not touch the mark: 3
    // lines in BuyAll say nothing about the collecting carts.
    if (cart == OpenShoppingCartType::OpenShoppingCart || cart == OpenShoppingCartType::SendShoppingCart)
        m_ShoppingCarTips->SetActive(count != 0);
}

void MallWnd::AskIfOwned(const ClientGoodsData& goods, const Callback<>& then)
{
    // Only equipment is worth a question, as owning other goods is no reason against buying more.
    // The action runs at once without a question, otherwise on OK; cancelling drops it.
    if (goods.m_ItemData->IsEquip() && OwnedCount(goods.ItemID()) != 0)
        AskByKey("Mall_Buy_SameGoods", then);
    else
        then();
}

void MallWnd::OnClickAddShoppingCar(const Shared<ClientGoodsData>& goods, ePriceType priceType, const UI_Cell_MallGoods& cell)
{
    if (m_FittingLogic.WasSelfData())
        AskIfOwned(*goods, m_shown([this, goods, priceType, &cell] {
            // The icon flies only for a new line. Goods already in the cart just take the chosen
            // duration, and nothing moves.
            if (ShoppingCartData::Singleton().AddInShoppingCart(goods, priceType))
                FlyToCart(cell.Icon());
        }));
    else if (ShoppingCartData::Singleton().AddInSendShoppingCart(goods, priceType))
        FlyToCart(cell.Icon());
}

void MallWnd::FlyToCart(const UITexture& icon)
{
    constexpr float kSeconds = 0.5f;
    SceneObject& copy = m_TxCopy->Object();
    m_TxCopy->SetTexture(icon.MainTexture());
    m_TxCopy->SetSize(icon.m_width, icon.m_height);
    copy.SetActive(true);
    copy.SetPosition(icon.Object().Position());
    // The last flight left the copy at a scale of 0.01, so it has to be restored before this one.
    copy.SetLocalScale(Vec3(1));
    TweenScale::Begin(copy, kSeconds, Vec3(0.01f)).m_easing = Easing::EaseIn;
    // Both tweens take the same time, so the icon has all but vanished when it reaches the cart
    // button. This one alone reports the end.
    TweenPosition::Begin(copy, kSeconds, m_BtnOpenCar->Position(), true)
        .m_onFinished.Set({this, &MallWnd::OnAddShoppingCartAnimFinished});
}

void MallWnd::OnAddShoppingCartAnimFinished()
{
    m_TxCopy->SetTexture(nullptr);
    m_TxCopy->Object().SetActive(false);
}

void MallWnd::OnClickBuyGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    // The callback holds its own share of the goods, which keeps them alive while the box waits
    // for an answer.
    AskIfOwned(*goods, m_shown([this, goods, priceType] {
        if (ShoppingCartData::Singleton().SetBuyData(goods, priceType))
            OpenCart(OpenShoppingCartType::Buy);
    }));
}

void MallWnd::OnClickSendGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType)
{
    // There is no question about owned goods here, since the player's own stock does not matter
    // for a present.
    if (ShoppingCartData::Singleton().SetSendData(goods, priceType))
        OpenCart(OpenShoppingCartType::Send);
}

void MallWnd::OnClickBuyAll()
{
    // Buying is tried before sending, and each attempt has filled its cart when it succeeds. Only
    // when both fail does a tip give the reason: goods that are not for sale come first, otherwise
    // nothing is left to buy or send.
    if (m_FittingLogic.SetBuyAllFittingClothesData())
        OpenCart(OpenShoppingCartType::BuyAll);
    else if (m_FittingLogic.SetSendAllFittingClothesData())
        OpenCart(OpenShoppingCartType::SendAll);
    else if (m_FittingLogic.WasSelfData())
        TellKey(m_FittingLogic.HasNotSaleItem(true) ? "您试穿了非卖服饰！" : "您已拥有全部所穿服饰！", Tell::Tip);
    else
        TellKey(m_FittingLogic.HasNotSaleItem(false) ? "非卖物品不可赠送！" : "没有可赠送的服饰！", Tell::Tip);
}

void MallWnd::OnBought(u8 buyType)
{
    // A purchase of this type is followed by saving the look; other types need nothing more here.
    if (EBuyType{buyType} == EBuyType::EBuyType_SaveMould)
        SaveLook();
}

void MallWnd::OnClickGoBack()
{
    // Only a changed look of the player's own raises the question about saving. Refusing it still
    // leads on to the question about the cart.
    if (m_FittingLogic.WasSelfData() && m_FittingLogic.WhetherToChange())
        AskByKey(
            "Mall_Exit_AskSaveImage", {m_shown, this, &MallWnd::KeepLookAndLeave}, {m_shown, this, &MallWnd::AskAboutCartSoon});
    else
        AskAboutCart();
}

void MallWnd::KeepLookAndLeave()
{
    // This call also fills the BuyAll cart. If it fails, there is nothing to buy and the look can
    // be saved directly; the flag goes up before SaveLook so that it is in place when the answer
    // arrives.
    if (!m_FittingLogic.SetBuyAllFittingClothesData()) {
        ShoppingCartData::Singleton().isExitByBuyAll = true;
        SaveLook();
        return;
    }
    const auto buyLook = [this] {
        // The flag is set only on consent, so a player who declines goes on to the cart question
        // without it. The cart was filled above and only needs opening.
        ShoppingCartData::Singleton().isExitByBuyAll = true;
        OpenCart(OpenShoppingCartType::BuyAll);
    };
    AskByKey("Mall_Exit_AskBuyAllCloth", m_shown(buyLook), {m_shown, this, &MallWnd::AskAboutCartSoon});
}

// The box that asked before is still closing in this frame.
void MallWnd::AskAboutCartSoon() { After(0, {m_shown, this, &MallWnd::AskAboutCart}); }

void MallWnd::AskAboutCart()
{
    // Only the cart for the player's own goods holds up leaving; lines in the present cart do not.
    // Cancelling has no callback, so the player stays in the mall.
    if (ShoppingCartData::Singleton().GetGoodsByType(OpenShoppingCartType::OpenShoppingCart).empty())
        GoBack();
    else
        AskByKey("Mall_Exit_AskClearCar", m_shown([this] { GoBack(); }));
}

} // namespace Modules::UI
