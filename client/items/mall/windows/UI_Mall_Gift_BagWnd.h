#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/mall/windows/UI_Mall_Gift.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// A pack in the gift-bag window's column.
class UI_Cell_Mall_Gift_Bag : public Component {
    WIDGET(UITexture, m_Icon);
    WIDGET(UILabel, m_PackName);
    WIDGET(SceneObject, m_Sel);
    WIDGET(SceneObject, m_Hot);
    WIDGET(SceneObject, m_New);
    WIDGET(SceneObject, m_Time);
    WIDGET(UILabel, m_LblTime);

public:
    void Show(const ClientGoodsData& goods);
    void SetSelected(bool isSelected) { m_Sel->SetActive(isSelected); }

private:
    ImageSlot m_IconAsset;
};

/// A country's packs on a model. Its data is the MallFilter_CountryType1; without a country it shows the ordinary packs.
class UI_Mall_Gift_BagWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_TxBg);
    WIDGET(SceneObject, m_Back);
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_TemplateCell);
    WIDGET(UILabel, m_ItemName);
    WIDGET(MallPriceTag, m_ItemPrice);
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(SceneObject, m_BtnLove);
    WIDGET(SceneObject, m_BtnMale);
    WIDGET(SceneObject, m_BtnFemale);
    WIDGET(SceneObject, m_BtnRewardPreview);
    WIDGET(SceneObject, m_BtnBuy);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    u32 PackID() const { return m_Goods ? m_Goods->ItemID() : 0; }
    void Select(int index);
    void LoadPlayer(Sex_Type sex);
    void OnClickBuy();

    Sex_Type m_SelectedSex{};
    GoodsList m_GiftListData;
    Shared<ClientGoodsData> m_Goods;
    CellList<UI_Cell_Mall_Gift_Bag> m_ListCell;
    u32 m_LoversClothsIndex = 0;
    ImageSlot m_BgAsset;
};

/// Lists what a pack may hold. Its data is the pack's drop ids, as a std::vector<u32>.
class UI_Mall_Gift_PreviewWnd : public QVNormalWnd {
    WIDGET(RewardList, m_RewardItemList);
    WIDGET(SceneObject, m_BtnClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
