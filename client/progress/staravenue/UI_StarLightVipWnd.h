#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_activity_starlight_recharge;

namespace Modules::UI {

/// A way to take part in the star avenue.
class StarPass : public Component {
    WIDGET(UILabel, m_passTitle);
    WIDGET(UILabel, m_passText);
    WIDGET(UILabel, m_passPrice);
    OPTIONAL_WIDGET(UISprite, m_passButton); // The free one has none.

public:
    void Show(const Row<Item_t_activity_starlight_recharge>& pass);

private:
    void OnClickBuy();

    Row<Item_t_activity_starlight_recharge> m_pass;
};

/// The free way along the star avenue beside the two paid ones, of which a player can buy one.
class UI_StarLightVipWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_TxBG);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(UILabel, m_LabelTime);
    WIDGETS(StarPass, m_passes, 3);

public:
    static void Create();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void Fill();

    ImageSlot m_BGElem;
};

} // namespace Modules::UI
