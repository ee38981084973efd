#pragma once
#include "client/progress/wishing/UI_WishCoin.h"
#include "client/progress/wishing/UI_WishPool.h"
#include "client/progress/wishing/UI_WishingWellPreview.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"

namespace ClientData {
class ClientGoodsData;
}

namespace Modules::UI {

/// The wishing well. Each of its two pools has a page before the well itself; three cards lead to the pages and to the exchange
/// shop. The window may be opened with the number of a card, from 1: the spirits' pool, the angels' pool, the shop.
class UI_WishingWellWnd : public QVFullScreenWnd, public ILittleRedPointable {
    // These two are hidden while the well's light plays.
    WIDGET(SceneObject, m_WishRoot);
    WIDGET(SceneObject, m_TopUIRoot);
    WIDGET(SceneObject, m_MainRoot);
    WIDGET(UITexture, m_TxBG);
    WIDGET(TweenPosition, m_TpSprite);
    WIDGET(TweenPosition, m_TpAngel);
    WIDGET(TweenPosition, m_TpExchange);
    WIDGET(UI_WishPool, m_SpritePool);
    WIDGET(UI_WishPool, m_AngelPool);
    WIDGET(SceneObject, m_currenvySprite);
    WIDGET(SceneObject, m_currenvyAngel);
    WIDGET(UIButton, m_BtnBack);
    WIDGET(UIButton, m_BtnMain);
    WIDGET(UIButton, BtnHelp);
    WIDGET(UI_LabelCountDown, m_FreeTips);
    WIDGET(UI_WishingWellPreview, previewPanel);
    WIDGET(UI_WishCoin, m_CoinView);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void OnClickSelectSprite() { ShowPool(eWishingWellType::Sprite); }
    void OnClickSelectAngel() { ShowPool(eWishingWellType::Angel); }
    void OnClickSelectExchange();
    void OnStarExchangeWndCallback(); // The exchange shop has been closed.
    void ShowMainView();

private:
    struct Card {
        TweenPosition& m_tween;
        std::string_view m_picture;
        void (UI_WishingWellWnd::*m_onClick)();
    };
    std::array<Card, 3> Cards() const;
    UI_WishPool& Page() const { return m_SelectType == eWishingWellType::Sprite ? *m_SpritePool : *m_AngelPool; }

    Task<> InitData();
    void FollowCard(i32 number);
    void ShowPool(eWishingWellType type);
    void ShowThirdView();
    void OnClickGoBack();
    void OnClickShowAnim();
    void OnGetInfoHandle();
    void RefreshCurrentTypeData();
    Shared<Texture> CaptureTexture();

    bool WishingWellCall(eWishingWellCallType callType);
    void OfferCoins(u32 count);
    void UseCurrencyBuyCoinLogic(eWishingWellCallType callType, const Shared<ClientGoodsData>& goods);
    void SendWish(eWishingWellCallType callType);
    void OnWishingWellCallRes(u32 code, const std::vector<RewardItemElem>& items);
    Task<> PlayLight(UnseenRewards rewards);
    void ShowInsertCoinsWnd();
    void OnCoinMoveFinished();
    void ShowRewardWnd(const std::vector<RewardItemElem>& rewards);
    void OnItemRewardWndClose();
    void OnDragFinished(const Vec3& momentum);

    eWishingWellType m_SelectType = eWishingWellType::Sprite;
    i32 m_openShowExtent = 0;
    bool m_isShowAnim = true;
    Vec3 m_throw{0}; // How the player has thrown the coin; 0 if a button wished.
    std::array<ImageSlot, 3> m_cardPictures;
    std::shared_ptr<WaitMask> m_infoMask;
    Lifetime m_answer; // The light and the rewards of the latest wish.
};

} // namespace Modules::UI
