#pragma once
#include "client/items/mall/windows/UI_Cell_MallGoods.h"
#include "client/ui/bricks/Carousel.h"
#include "client/views/goods/RewardList.h"

enum class Sex_Type : int;

namespace Modules::UI {

/// A pack in the gift tab's carousel.
class UI_Cell_MallGiftGoods : public Component {
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblLeftTime);
    WIDGET(SceneObject, leftTimeObj);
    WIDGET(SceneObject, upProbability);
    WIDGET(UITexture, txIcon);
    WIDGET(MallPriceTag, m_packPrice);
    WIDGET(SceneObject, btnTips);
    WIDGET(UISprite, btnBuy);

public:
    void Show(const Shared<ClientGoodsData>& goods, bool isForOwnSex);

private:
    ImageSlot m_iconAsset;
};

/// A mall's gift tab: an endless carousel of packs. The contents of the one in the middle are listed below.
class UI_Mall_Gift : public Component {
    WIDGET(SceneObject, wrapContent);
    WIDGET(SceneObject, m_packPattern);
    WIDGET(RewardList, m_contents);
    WIDGET(SceneObject, itemArrow);

public:
    float minScale = 0.9f;
    SETTINGS(minScale)

    u32 FirstShowItemID = 0; // The next Show puts this pack first.
    Callback<u32> m_onPack; // The model shall wear this pack; 0 means that there is none.

    void Show(Sex_Type sexType, GoodsList packs, bool isForOwnSex);
    void Hide() { Object().SetActive(false); }
    bool IsShow() const { return Object().ActiveSelf(); }

    void LateUpdate() override;

private:
    int PackCount() const { return static_cast<int>(m_giftListData.size()); }
    int MiddleCell(int pack) const { return m_packs.Cells().Count() / PackCount() / 2 * PackCount() + pack; }
    void ShowDropItemCell();
    void ReturnToMiddle();
    void SnapToChosen();

    Sex_Type m_curSexType{};
    GoodsList m_giftListData;
    Carousel m_packs;
};

} // namespace Modules::UI
