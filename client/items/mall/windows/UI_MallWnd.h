/*
 * Declares the player's mall on top of the general mall window. The overrides supply what depends
 * on the player, namely goods, model, cart and saved look, while the base calls them. The private
 * state covers the room's country, the lovers' sets and the scenery.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/mall/windows/MallWnd.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// The player's mall.
class UI_MallWnd : public MallWnd {
    WIDGET(UITexture, m_TxBG);
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(SceneObject, btnLoversShow);

public:
    // The base is constructed before m_playerLogic exists, so its constructor may keep a reference
    // to it but must not use it yet.
    UI_MallWnd() : MallWnd(m_playerLogic) {}
    static void Create(std::optional<MallExtend> extend = {});

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;

    bool IsForOwnUse(const ClientGoodsData& goods) const override;
    void OnClickCellGoodsTip(const Shared<ClientItemData>& item) override;
    void OnClickCellBuy(const Shared<ClientGoodsData>& goods, ePriceType priceType) override;

private:
    Task<> AppearNextFrame();
    void OnChooseTab(int tab) override;
    void OnChooseSubTab(int subTab) override;
    void ShowCurrentTypeItem() override;
    GoodsList GoodsOfTab() const override;
    GoodsList GoodsNamed(std::string_view text, u8 country) const override;
    void ShowPacks() override;
    void ShowPack(u32 packID);
    // Tried-on clothes may have completed or broken up a lovers' set, so the button is checked
    // again.
    void OnMarksChanged() override { CheckLoversShowBtnState(); }
    void CheckLoversShowBtnState();

    void ShowModel() override;
    void ShowStage();
    void DressModel() override;
    void OnTriedOn(const Shared<ClientItemData>& item, bool isOn) override;
    u32 OwnedCount(u32 itemID) const override;
    void OpenCart(OpenShoppingCartType cart) override;
    void OnClickFind() override;
    void SaveLook() override;
    void OnLookSaved(bool isSuccess);
    void GoBack() override;

    // Set from the room at each opening; Min stands for no country.
    MallFilter_CountryType1 m_country{};
    std::optional<MallExtend> m_extend;
    // What the lovers' button opens; 0 hides the button.
    u32 m_loversShowIndex = 0;
    u32 m_packLoversIndex = 0; // Of the pack that the model shows.
    MallFittingClothesLogic m_playerLogic;
    EffectSlot m_stage;
    ImageSlot m_BGElem;
};

} // namespace Modules::UI
