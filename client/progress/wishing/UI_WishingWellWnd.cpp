/*
 * Runs the wishing window: the choice of a pool, the checks before a wish, the request, and the
 * show that ends in the rewards. Opening loads the scene and then selects the sprite pool; from
 * there m_SelectType decides which pool page, coin and light the methods work with. A wish goes
 * from a button or a thrown coin through WishingWellCall and SendWish to the server, and its
 * answer arrives in OnWishingWellCallRes. There it either plays the light first or shows the
 * rewards directly. The light and the reward window's callback are bound to m_answer, so ending it
 * stops them together.
 */
#include "client/progress/wishing/UI_WishingWellWnd.h"

#include "client/config/SexType.h"
#include "client/config/app/HelpTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/currencies/UI_BuyCoinWnd.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/packs/UI_FirstShowWnd.h"
#include "client/items/shops/Purchase.h"
#include "client/jumps/CommonFunJump.h"
#include "client/jumps/ScriptFunction.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "client/progress/wishing/WishingWellController.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_WishingWellWnd, ui_wishingwell)

namespace {

namespace wishing {
constexpr float SpriteAniTime = 6.23f, AngelAniTime = 7.48f; // How long the well's light plays before the rewards show.
constexpr Vec3 kDropped{0, 0.1f, 0}; // The coin of a button falls into the middle.

WishingWellController& Scene() { return AppInterface::GetGUIModule().WishingWellCtrl(); }

eConsumeItemType CoinOf(eWishingWellType type)
{
    return type == eWishingWellType::Sprite ? eConsumeItemType::SpriteCoin : eConsumeItemType::AngelCoin;
}

const std::vector<u32>& FirstDisplayOf(const Item_t_wish_pool& theme)
{
    return OwnSex() == Sex_Type::Boy ? theme.FirstDisplayMaleList() : theme.FirstDisplayFemaleList();
}
} // namespace wishing

} // namespace

// ---- Opening and closing

std::array<UI_WishingWellWnd::Card, 3> UI_WishingWellWnd::Cards() const
{
    // The order is a contract: FollowCard takes a number from 1 as a position in this array, so
    // number 2 is the angel card. The pictures are also stored by this position.
    return {{{*m_TpSprite, "WishingCard_1", &UI_WishingWellWnd::OnClickSelectSprite},
        {*m_TpAngel, "WishingCard_2", &UI_WishingWellWnd::OnClickSelectAngel},
        {*m_TpExchange, "WishingCard_3", &UI_WishingWellWnd::OnClickSelectExchange}}};
}

void UI_WishingWellWnd::InitWndOnAwake()
{
    m_BtnBack->OnClick({this, &UI_WishingWellWnd::OnClickGoBack});
    m_BtnMain->OnClick({this, &UI_WishingWellWnd::ShowMainView});
    BtnHelp->OnClick([] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::WishWell}); });
    for (const Card& card : Cards())
        engine::OnClick(card.m_tween.Object(), {this, card.m_onClick});
    // Wrapped in a lambda because the handler returns nothing, while WishingWellCall returns
    // whether a wish was sent. OnDragFinished needs that result, the buttons do not.
    const UI_WishPool::Handlers handlers{.m_wish = m_life([this](eWishingWellCallType callType) { WishingWellCall(callType); }),
        .m_showRewards = {this, &UI_WishingWellWnd::ShowThirdView},
        .m_toggleAnimation = {this, &UI_WishingWellWnd::OnClickShowAnim}};
    m_SpritePool->Bind(eWishingWellType::Sprite, handlers);
    m_AngelPool->Bind(eWishingWellType::Angel, handlers);
    // When the countdown runs out, the page is asked again whether a wish is free, and the label
    // is shown or hidden accordingly.
    m_FreeTips->onFinished = {this, &UI_WishingWellWnd::RefreshCurrentTypeData};
    m_CoinView->OnCoinViewMove = m_life([](const Vec2& place) { wishing::Scene().SetCoinPos(place); });
    m_CoinView->OnDragFinished = {this, &UI_WishingWellWnd::OnDragFinished};
}

void UI_WishingWellWnd::RegisterMessage()
{
    Messenger::AddListener(ClientWishingWell::Str_OnRefreshInfo, {m_shown, this, &UI_WishingWellWnd::OnGetInfoHandle});
    Messenger::AddListener(ClientWishingWell::Str_OnWishingWellCall, {m_shown, this, &UI_WishingWellWnd::OnWishingWellCallRes});
    // These events come from a change of the coins and also from OnWishingWellCallRes, so the page
    // redraws its currency after a successful wish too.
    for (const Event<>& bought : {ClientItem::Str_OnRefreshWishSpriteCoin, ClientItem::Str_OnRefreshWishAngelCoin})
        Messenger::AddListener(bought, m_shown([this] { Page().RefreshCurrencyData(); }));
}

void UI_WishingWellWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_openShowExtent = wndData.Number<i32>().value_or(0);
    // Held back until InitData has a scene and a page to show.
    SetReadyShow(false);
    if (!ClientWishingWell::Singleton().IsGetInfo()) {
        ClientWishingWell::Singleton().SendMsgGetInfo();
        // The mask goes away at whichever comes first: the answer in OnGetInfoHandle, the end of
        // kPatience, or the hiding of the window.
        m_infoMask = Hold<WaitMask>(m_shown);
        After(TimedRequest::kPatience, m_shown([this] { m_infoMask = nullptr; }));
    }
    for (std::size_t i = 0; const Card& card : Cards())
        m_cardPictures[i++].Show(
            card.m_tween.Object().Need<UITexture>(), New<ImageAssetItem>(UIManager::Str_BGTxFolderName, card.m_picture));
    m_shown.Run(InitData());
}

Task<> UI_WishingWellWnd::InitData()
{
    wishing::Scene().LoadModel();
    // A model that fails to load also counts as finished, so the window still opens, without a
    // scene and with the flat background instead.
    co_await Until([] { return wishing::Scene().IsLoadFinished(); });
    SetScene(wishing::Scene().Eye());
    // Chooses a page before the window is declared ready, so OnReadShow can move on from a
    // complete state.
    OnClickSelectSprite();
    SetReadyShow(true);
}

void UI_WishingWellWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    if (m_openShowExtent != 1) // The first card's page is open already.
        FollowCard(m_openShowExtent);
}

void UI_WishingWellWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    if (m_TopUIRoot->ActiveSelf()) // Otherwise she is waiting for what she has wished, or trying on what she could win.
        FollowCard(wndData.Number<i32>().value_or(0));
}

void UI_WishingWellWnd::FollowCard(i32 number)
{
    const auto cards = Cards();
    // Anything outside 1 to 3 is ignored. The 0 that stands for a missing number therefore leaves
    // the current page as it is.
    if (number > 0 && number <= std::ssize(cards))
        (this->*cards[static_cast<std::size_t>(number) - 1].m_onClick)();
}

void UI_WishingWellWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Comes before the scene is destroyed below, so that a running light cannot reach into it
    // afterwards.
    m_answer.End();
    m_infoMask = nullptr;
    m_SpritePool->Close();
    m_AngelPool->Close();
    m_TxBG->SetTexture(nullptr);
    AppInterface::GetGUIModule().DestroyWishingWell();
}

void UI_WishingWellWnd::OnClickGoBack() { CommonFunJump::CloseScene(*this); }

void UI_WishingWellWnd::OnGetInfoHandle()
{
    m_infoMask = nullptr;
    RefreshCurrentTypeData();
}

// ---- Pages

void UI_WishingWellWnd::ShowPool(eWishingWellType type)
{
    // The other page is closed by name, since Page() follows m_SelectType. The calls to Page()
    // further down need the new value, so the assignment has to stay above them.
    const bool isSprite = type == eWishingWellType::Sprite;
    (isSprite ? m_AngelPool : m_SpritePool)->Close();
    m_SelectType = type;
    m_MainRoot->SetActive(false);
    m_BtnMain->Object().SetActive(true);
    m_CoinView->Object().SetActive(true);
    m_currenvySprite->SetActive(isSprite);
    m_currenvyAngel->SetActive(!isSprite);
    // The flat background stands in when there is no scene; with one, it would cover the well.
    m_TxBG->Object().SetActive(!wishing::Scene().HasScene());
    wishing::Scene().ShowCoin(type);
    if (isSprite)
        wishing::Scene().ShowJlObject();
    else
        wishing::Scene().ShowTsObject();
    Page().InitPool();
    // The setting lives in the window and not in the pages, so a page that opens is told the
    // current state.
    Page().ShowAnimSwitch(m_isShowAnim);
    RefreshCurrentTypeData();
}

/// The cards slide in before a blurred picture of the well.
void UI_WishingWellWnd::ShowMainView()
{
    // The picture has to be taken before the background is switched on, or the background itself
    // would be in it. Without a scene the texture is left as it was.
    if (wishing::Scene().HasScene())
        m_TxBG->SetTexture(CaptureTexture());
    m_TxBG->Object().SetActive(true);
    m_SpritePool->Close();
    m_AngelPool->Close();
    m_FreeTips->Hide();
    m_CoinView->Object().SetActive(false);
    m_BtnMain->Object().SetActive(false);
    m_currenvySprite->SetActive(true);
    m_currenvyAngel->SetActive(true);
    m_MainRoot->SetActive(true);
    for (const Card& card : Cards()) {
        // Puts the card back at the start of its slide and applies that position at once. Without
        // the rewind, a card that has already slid in would have nowhere left to go on a second
        // visit.
        card.m_tween.SetFactor(0);
        card.m_tween.Sample(0, false);
        card.m_tween.PlayForward();
    }
}

Shared<Texture> UI_WishingWellWnd::CaptureTexture()
{
    // Both roots are off just for the screenshot, so the blurred picture holds the well without
    // the controls. They are switched on again unconditionally, so call this when both are meant
    // to be visible.
    m_WishRoot->SetActive(false);
    m_TopUIRoot->SetActive(false);
    const Shared<Texture> picture = UI_VagueBackgroundWnd::GetVagueScreenShot();
    m_WishRoot->SetActive(true);
    m_TopUIRoot->SetActive(true);
    return picture;
}

void UI_WishingWellWnd::ShowThirdView()
{
    const Row<Item_t_wish_pool> theme = Page().Theme();
    if (!theme)
        return;
    Page().Close();
    m_CoinView->Object().SetActive(false);
    m_FreeTips->Hide();
    // OnAskedAgain reads this root's state to tell that the player is busy, so it stays off until
    // the preview has closed.
    m_TopUIRoot->SetActive(false);
    previewPanel->Show(theme->f_WishPoolID, m_shown([this] {
        m_TopUIRoot->SetActive(true);
        // Reopens the pool through InitPool, so the page comes back on its default theme and not
        // on the one that was previewed.
        ShowPool(m_SelectType);
    }));
}

void UI_WishingWellWnd::OnClickSelectExchange()
{
    UIManager::Open(UIFlag::ui_star_exchange, {.previous = UIFlag::ui_wishingwell});
}

void UI_WishingWellWnd::OnStarExchangeWndCallback() { Page().RefreshCurrencyData(); }

void UI_WishingWellWnd::OnClickShowAnim()
{
    m_isShowAnim = !m_isShowAnim;
    // Tells the visible page at once; the other one learns of it when ShowPool opens it.
    Page().ShowAnimSwitch(m_isShowAnim);
}

void UI_WishingWellWnd::RefreshCurrentTypeData()
{
    const CWishingWellRecord* record = ClientWishingWell::Singleton().GetWishingWellRecord(m_SelectType);
    // m_LastFreeTime is compared as a moment still to come: with 1000 there and a server time of
    // 940, 60 remain. No record, or no free wishes left, gives 0 and hides the label.
    const i64 left = record && record->m_LeftFreeCount != 0 ? record->m_LastFreeTime - ServerClock::SavedServerTime() : 0;
    Page().ShowIsFree(ClientWishingWell::IsFree(m_SelectType));
    // The page test keeps the countdown away while the cards or the preview have replaced the
    // page.
    if (left > 0 && Page().IsShow())
        m_FreeTips->Show(Localization::Get("Wishing_FreeTips"), static_cast<float>(left), false);
    else
        m_FreeTips->Hide();
}

// ---- Wishing

/// Returns whether a wish is on its way.
bool UI_WishingWellWnd::WishingWellCall(eWishingWellCallType callType)
{
    // Cleared first, so a wish from a button does not inherit an earlier throw. OnDragFinished
    // stores its throw after this method has returned true.
    m_throw = Vec3(0);
    if (!Page().Theme())
        return false;
    // A free wish is a single one. Ten or a hundred need their full number of coins even while a
    // free wish is available.
    const bool isFree = callType == eWishingWellCallType::One && ClientWishingWell::IsFree(m_SelectType);
    const u32 count = UI_WishPool::kWishes[static_cast<std::size_t>(callType)];
    if (!isFree && ClientWishingWell::CoinCount(m_SelectType) < count) {
        const u32 coin = Config_t_consume::Singleton().GetConsumeItemID(wishing::CoinOf(m_SelectType));
        const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(coin);
        // Both ways return false, because at this point nothing has been sent. The first may still
        // send the wish later, once the coins are bought.
        if (ClientWishingWell::Singleton().IsUseCurrencyCall && goods)
            UseCurrencyBuyCoinLogic(callType, goods);
        else
            OfferCoins(count);
        return false;
    }
    // Comes before the request, so it looks at the state before the rewards arrive. ShowRewardWnd
    // later passes the same list to PresentNew.
    UI_FirstShowWnd::NoteMissing(wishing::FirstDisplayOf(*Page().Theme()));
    SendWish(callType);
    return true;
}

void UI_WishingWellWnd::OfferCoins(u32 count)
{
    const eConsumeItemType coin = wishing::CoinOf(m_SelectType);
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(Config_t_consume::Singleton().GetConsumeItemID(coin));
    if (!item)
        return TellKey("ItemError_34", Tell::Tip);
    // The offer is for the whole batch, not for the shortfall: a player with 3 coins who asks for
    // ten wishes is offered 10.
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("CoinDontEnough"), item->f_Name()),
        m_shown([coin, count] { UI_BuyCoinWnd::Offer(coin, count); }));
}

/// A wish that buys its coins first is followed by no presentation of new pieces.
void UI_WishingWellWnd::UseCurrencyBuyCoinLogic(eWishingWellCallType callType, const Shared<ClientGoodsData>& goods)
{
    const u32 count = UI_WishPool::kWishes[static_cast<std::size_t>(callType)];
    // The steps are nested: the confirmation runs buy, and the purchase runs wish. The coin's
    // number is copied out, so the goods need not be kept while the dialog is open.
    const auto buy = [this, callType, count, coin = goods->ItemID()] {
        const auto wish = [this, callType] { SendWish(callType); };
        GameHelper::QuickBuyItem(coin, static_cast<u16>(count), ePriceType::ePriceType_Permanent, false, m_shown(wish));
    };
    // Widened to 64 bits before multiplying, so the product cannot overflow 32 bits. A price of 60
    // for ten wishes gives 600; goods sold for another currency ask for 0 points.
    const u64 points =
        goods->m_CurrencyType == MallCurrencyType::MallCurrencyType_Pt ? u64{goods->FirstPrice().m_CurrentPrice} * count : 0;
    Purchase::ConfirmPoints(points, m_shown(buy));
}

void UI_WishingWellWnd::SendWish(eWishingWellCallType callType)
{
    wishing::Scene().ShowCoin(m_SelectType);
    // Has to be set before the answer comes, because the scene picks the small or the great light
    // by it, and the script hook receives it.
    wishing::Scene().countType = callType;
    ClientWishingWell::Singleton().WishingWellCall(Page().Theme()->f_WishPoolID, callType);
}

void UI_WishingWellWnd::OnWishingWellCallRes(u32 code, const std::vector<RewardItemElem>& items)
{
    if (code != 0) { // A show that is running brings the controls back when it ends.
        wishing::Scene().ResetAll();
        return TellCode(code, Tell::Box);
    }
    // Ends the show of an earlier wish, so its light and reward callback cannot cut into the new
    // one.
    m_answer.End();
    Messenger::Broadcast(m_SelectType == eWishingWellType::Sprite ? ClientItem::Str_OnRefreshWishSpriteCoin
                                                                  : ClientItem::Str_OnRefreshWishAngelCoin);
    // The rewards travel inside the task while the light plays, and are taken out when it ends.
    if (m_isShowAnim)
        m_answer.Run(PlayLight(UnseenRewards(items)));
    else
        ShowRewardWnd(items);
    if (const ScriptValue hook = ScriptFunction("ClientActivity", "OnWishPoolCall"); hook && Page().Theme())
        hook.Call(static_cast<i32>(wishing::Scene().countType), Page().Theme()->f_WishPoolID);
}

/// The coin falls into the well, and light rises out of it.
Task<> UI_WishingWellWnd::PlayLight(UnseenRewards rewards)
{
    ShowInsertCoinsWnd();
    const float seconds = m_SelectType == eWishingWellType::Sprite ? wishing::SpriteAniTime : wishing::AngelAniTime;
    // The wait is fixed by the pool and does not depend on the coin. The coin's own callback
    // starts the light much earlier, after a flight of half a second.
    co_await Seconds(seconds);
    ShowRewardWnd(rewards.Take());
}

void UI_WishingWellWnd::ShowInsertCoinsWnd()
{
    m_WishRoot->SetActive(false);
    m_TopUIRoot->SetActive(false);
    // A throw of exactly 0 means that a button wished, and the coin gets the default drop. The
    // flight and the camera move start together, and neither is awaited here.
    wishing::Scene().InsertCoin(
        m_throw == Vec3(0) ? wishing::kDropped : m_throw, {m_answer, this, &UI_WishingWellWnd::OnCoinMoveFinished});
    wishing::Scene().DoMoveCamera({});
}

void UI_WishingWellWnd::OnCoinMoveFinished() { wishing::Scene().ShowEff(); }

void UI_WishingWellWnd::ShowRewardWnd(const std::vector<RewardItemElem>& rewards)
{
    UI_ItemRewardWnd::Create(rewards, {m_answer, this, &UI_WishingWellWnd::OnItemRewardWndClose});
    if (Page().Theme())
        UI_FirstShowWnd::PresentNew(rewards, wishing::FirstDisplayOf(*Page().Theme()));
}

void UI_WishingWellWnd::OnItemRewardWndClose()
{
    // Done with this wish: the scene goes back to its resting state before the controls return.
    m_answer.End();
    wishing::Scene().ResetAll();
    m_WishRoot->SetActive(true);
    m_TopUIRoot->SetActive(true);
    // It was sorted above the panels that were visible then, and these were not.
    if (UIWndBase* firstShow = UIManager::GetUIWnd(UIFlag::ui_first_show))
        FixDepth(firstShow->Object(), UIFlag::ui_first_show);
    // The wish may have used up the free one, so the button and the countdown are worked out
    // again.
    RefreshCurrentTypeData();
}

/// A flick upwards wishes once.
void UI_WishingWellWnd::OnDragFinished(const Vec3& momentum)
{
    constexpr float kMomentum = 0.02f, kHeight = 0.01f;
    // Speed alone is not enough. A sideways flick of (0.03, 0.005, 0) is longer than 0.02 but does
    // not rise above 0.01, so the coin is put away and no wish is made.
    const bool isThrown = glm::length(momentum) > kMomentum && momentum.y > kHeight;
    if (isThrown && WishingWellCall(eWishingWellCallType::One))
        m_throw = momentum;
    else
        wishing::Scene().ResetAll();
}

// ---- Red dots

std::vector<ILittleRedPoint*> UI_WishingWellWnd::GetLittleRedPoint()
{
    const auto dot = [](TweenPosition& card, bool (*isFree)()) {
        return LittleRedPoint::Create(eFuncOpenKey::WishingWell, card.Object().Need<UITexture>(), isFree);
    };
    // The exchange card gets no dot, as it has no free wish to announce.
    return {dot(*m_TpSprite, &ClientWishingWell::IsSpriteFree), dot(*m_TpAngel, &ClientWishingWell::IsAngelFree)};
}

} // namespace Modules::UI
