#pragma once
#include "client/items/mall/windows/MallWnd.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/pets/babies/wardrobe/BabyFittingClothes.h"

namespace Modules::UI {

/// The babies' mall. The children of the couple try its goods on. Its data is the tab to open, or a MallExtend with a pack.
class UI_BabyMallWnd : public MallWnd {
    WIDGET(UI_BabyTexture, m_textureBaby);
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_btnLeftArrow);
    WIDGET(SceneObject, m_btnRightArrow);

public:
    /// One kind of what babies use up can be chosen on the tab Item.
    static void Create(std::optional<MallFilter_Main> tab = {}, std::optional<ItemExpendable_2ndType> kind = {});

    UI_BabyMallWnd() : MallWnd(m_babyLogic) {}
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;

    bool IsForOwnUse(const ClientGoodsData& goods) const override;

private:
    struct Place {
        MallFilter_Main m_tab = MallFilter_Main::Clothing;
        int m_subTab = 1;
    };
    /// A child, and a child of the other sex that tries on the presents for others' children.
    struct Models {
        Ref<Baby> m_own, m_otherSex;
    };

    void InitBabyModel();
    void SetShowingBaby(u32 babyID);
    void SwitchShowingBaby();
    static bool ShowSwitchSexButton();

    GoodsList GoodsOfTab() const override;
    GoodsList GoodsNamed(std::string_view text, u8 country) const override;
    void ShowPacks() override;
    void ShowPack(u32 packID);
    void OnBannerPack(u32 packID);

    void ShowModel() override;
    void ShowName();
    void DressModel() override;
    void OnTriedOn(const Shared<ClientItemData>& item, bool isOn) override;
    u32 OwnedCount(u32 itemID) const override;
    void OpenCart(OpenShoppingCartType cart) override;
    void OnClickFind() override;
    void SaveLook() override;
    void OnClothChangedRes(u32 code);
    void GoBack() override;

    Place m_first; // These two are where the window opens.
    u32 m_firstPack = 0;
    std::map<u32, Models> m_babyModels;
    u32 m_showingBabyID = 0;
    BabyMallFittingClothesLogic m_babyLogic;
};

} // namespace Modules::UI
