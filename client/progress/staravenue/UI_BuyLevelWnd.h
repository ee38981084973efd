#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_activity_starlight_buylevel;

namespace Modules::UI {

/// An offer of star-light levels.
class UI_CellBuyLevelItem : public Component {
    WIDGET(UISprite, m_SpriteIcon);
    WIDGET(UISprite, m_SpriteCurrencyType);
    WIDGET(UILabel, m_LabelPrice);
    WIDGET(UILabel, m_LabelBuyReward);
    WIDGET(UISprite, m_BtnBuy);

public:
    void Show(const Row<Item_t_activity_starlight_buylevel>& offer);

private:
    void ClickBuy();

    Row<Item_t_activity_starlight_buylevel> m_config;
};

/// Sells levels of the star avenue for the game's currencies.
class UI_BuyLevelWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(SceneObject, m_ObjCellBuyLevelItem);
    WIDGET(SceneObject, m_GridItemRoot);
    WIDGET(UILabel, m_LabelBuyLimit);

public:
    static void Create();
    static u32 MaxBuyLevel(); // The most levels that a player may buy.

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void Refresh();
    void BuyLevelRes();

    CellList<UI_CellBuyLevelItem> m_CellItem;
};

} // namespace Modules::UI
