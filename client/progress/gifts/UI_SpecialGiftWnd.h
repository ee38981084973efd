/*
 * Declares the discount window and its tile. The window makes the tiles from a pattern object,
 * gives each its config row through Reset, and sends one shared time text to all of them through
 * ShowLeftTime.
 */
#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

struct Item_t_activity_recharge_shopping1;

namespace Modules::UI {

/// A gift of the discount.
class SpecialGiftTile : public Component {
    WIDGET(UISprite, Background);
    WIDGET(UILabel, m_giftTitle);
    WIDGET(UILabel, m_giftLeft);
    WIDGET(UILabel, m_giftTime);
    WIDGET(UIButton, BtnBuy);
    WIDGET(UILabel, m_giftPrice);
    WIDGET(RewardList, m_giftItems);

public:
    void Reset(const Item_t_activity_recharge_shopping1& gift);
    // Kept apart from Reset so that the frequent countdown doesn't rebuild rewards, price and
    // button.
    void ShowLeftTime(std::string_view text) { m_giftTime->SetText(text); }
};

/// The discount: gifts for real money, which all end at the same time.
class UI_SpecialGiftWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UITexture, m_textureBg);
    // The pattern that m_gifts copies into m_grid.
    WIDGET(SceneObject, m_objGift);
    WIDGET(SceneObject, m_grid);
    WIDGET(BackAndForthWindow, m_anim);

public:
    static void Create();
    // Public and static because SpecialGiftTile uses it without having the window.
    static std::string GetGiftBgName(const Item_t_activity_recharge_shopping1& gift);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void Reset();
    bool RefreshLeftTime(); // It tells whether the discount still runs.
    void OnBought(u32 rechargeID);
    void Hide();

    CellList<SpecialGiftTile> m_gifts;
    // Filled when the window is shown and cleared when it is hidden.
    ImageSlot m_background;
};

} // namespace Modules::UI
