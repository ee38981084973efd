/*
 * Declares the two panels of the designer shop and the cells they fill. The panels do not know
 * each other: the mall panel reports a chosen series through m_onGoods, and whoever owns both
 * hands it to the buy panel. The buy panel keeps the series, the shown sex and the selected style
 * as its state, and its private methods derive the list, the price and the figure from them.
 */
#pragma once
#include "client/config/SexType.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/blindboxes/UI_BliendBox_Billboard.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

struct Item_t_blindbox;

namespace Modules::UI {

/// A series in the designer shop.
class DesignerSeriesCell : public Component {
    WIDGET(UITexture, m_goodsIcon);
    WIDGET(UILabel, m_name);

public:
    void Show(const Item_t_blindbox_series& series);

private:
    ImageSlot m_picture;
};

/// All series of the designer shop, by category.
class UI_DesignerShopMallCtrl : public UI_BaseWidget {
    WIDGET(TweenPosition, m_anim);
    WIDGET(UI_TagManager, m_tag);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_objGoods);
    WIDGET(SceneObject, m_noGoods);
    WIDGET(UI_BliendBox_Billboard, m_billboard);

public:
    // The tag manager's index is cast straight to this enum, so the order here must match the
    // order of the tags. Min, at 0, has no list of its own.
    enum class MallSubTag { Min, Recommend, All, Cloth, MakeUp, Jewelry, Tattoo };
    // The index of Recommend.
    static constexpr int DefaultTag = 1;

    // Fired by the series cells and by the billboard alike.
    Callback<const Row<Item_t_blindbox_series>&> m_onGoods; // The player has chosen a series.

    void Show();
    void Hide();

    void Awake() override;

private:
    static ClientBlindBox::SeriesList GetGoodsList(MallSubTag tag);
    void Reset(int tag);

    CellList<DesignerSeriesCell> m_listGoodsObj;
};

/// A style in the designer shop.
class DesignerStyleCell : public Component {
    WIDGET(UITexture, m_goodsIcon);
    WIDGET(UISprite, m_currency);
    WIDGET(UILabel, m_price);
    WIDGET(SceneObject, m_reduced);
    WIDGET(UILabel, m_oldPrice);
    WIDGET(SceneObject, m_new);
    WIDGET(SceneObject, m_discount);
    WIDGET(UILabel, m_discountLabel);
    WIDGET(SceneObject, m_glow);
    WIDGET(SceneObject, m_bought);
    WIDGET(SceneObject, m_stage);
    WIDGET(SceneObject, m_selected);

public:
    // The place is the zero-based position in the list, and it decides whether m_stage is shown.
    void Show(const Item_t_blindbox& style, int place);
    void SetSelected(bool isSelected) { m_selected->SetActive(isSelected); }

private:
    ImageSlot m_picture;
};

/// The styles of one series. The chosen one is seen on an avatar, and can be bought.
class UI_DesignerShopBuyCtrl : public UI_BaseWidget {
    WIDGET(TweenPosition, m_anim);
    WIDGET(UILabel, m_labelSeries);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_objGoods);
    WIDGET(UISprite, m_spritePrice);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCount);
    WIDGET(PreviewHolder, m_characterTex);
    WIDGET(SceneObject, m_btnBuy);
    WIDGET(SceneObject, m_btnDetail);
    WIDGET(SceneObject, m_btnRevert);
    WIDGET(UISprite, m_btnSex);

public:
    void Show(const Row<Item_t_blindbox_series>& series);
    void Hide();
    // Refers to the live selection, so it changes with each choice and is empty when nothing is
    // selected.
    const Row<Item_t_blindbox>& SelectedGoodsConfig() const { return m_selectedGoods; }

    /// Whether the player has all that the style contains.
    static bool IsBought(const Item_t_blindbox& style);
    // True if at least one item in the style has a light effect.
    static bool IsEffect(const Item_t_blindbox& style);

    void Awake() override;

private:
    void SetCurrentSex(Sex_Type sex);
    // Rebuilds the list for the current series and sex, and keeps a selection that is still set.
    void Reset();
    void SelectGoods(const Row<Item_t_blindbox>& style);
    void ShowFigure();
    void Buy();
    void Order();
    void OnClickDetail();

    // Set by Show. Reset and ShowFigure read it without a check, so Show must come first.
    Row<Item_t_blindbox_series> m_series;
    Sex_Type m_curSex{};
    // Empty after Hide and while a baby series is previewed, which forces the next avatar to be
    // built in full.
    std::optional<Sex_Type> m_figureSex; // Of the avatar that stands there.
    // In the same order as the cells, so one index serves both.
    std::vector<Row<Item_t_blindbox>> m_goods;
    Row<Item_t_blindbox> m_selectedGoods; // None: the player's own outfit.
    CellList<DesignerStyleCell> m_listGoodsObj;
};

} // namespace Modules::UI
