#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/wishing/WishThemeCells.h"
#include "client/progress/wishing/WishingTypes.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The page of one of the well's two pools: its themes, what the chosen one gives and looks like, and the buttons that wish.
class UI_WishPool : public UI_BaseWidget {
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_themePattern);
    WIDGETS(GoodsItemCtrl, m_ShowPic, 5);
    WIDGET(PreviewHolder, m_CharacterPic);
    // One, ten and a hundred wishes.
    WIDGETS(UIButton, m_BtnWish, 3);
    WIDGETS(UILabel, m_LblWish, 3);
    WIDGETS(UITexture, m_Currency, 3);
    WIDGETS(UILabel, m_LblPrice, 3);
    WIDGET(UIButton, m_rewardBtn);
    WIDGET(UIButton, m_AnimBtn);
    WIDGET(SceneObject, m_AnimSelectBtn); // The tick of a skipped show.

public:
    static constexpr u32 kWishes[] = {1, 10, 100};

    struct Handlers {
        Callback<eWishingWellCallType> m_wish;
        Callback<> m_showRewards, m_toggleAnimation;
    };

    void Bind(eWishingWellType type, const Handlers& handlers);
    void InitPool(); // On the default theme.
    void Close();
    void RefreshCurrencyData();
    void ShowIsFree(bool isFree);
    void ShowAnimSwitch(bool isShowAnim);

    const Row<Item_t_wish_pool>& Theme() const { return m_theme; } // Null while the pool offers none.

private:
    void OnClickCell(UI_Cell_ThemeItem& cell);
    void RefreshPageData();
    std::vector<u32> DisplayIds() const;

    eWishingWellType m_type{};
    bool m_isFree = false;
    Row<Item_t_wish_pool> m_theme;
    CellList<UI_Cell_ThemeItem> m_themes;
    std::array<ImageSlot, 3> m_currencyIcons;
};

} // namespace Modules::UI
