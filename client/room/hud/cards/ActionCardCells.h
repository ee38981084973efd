/*
 * Declares the two cells that show an action card, one in the room's window and one in the
 * profile. Each is filled by its init method, which must run before the clicks or the other
 * methods, since these read the stored card. The room's cell works out its own state, while the
 * profile's is told by its owner whether it is selected or in use.
 */
#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_animation_card;

namespace Modules::UI {

class UI_ActionCardWnd;

/// A card in the room's window. It offers to use, equip or buy the card, or tells where it comes from.
class ActionCardItemCtrl : public Component {
    WIDGET(UILabel, nameLbl);
    WIDGET(SceneObject, canMoveFlagGo);
    WIDGET(UITexture, icomTex);
    WIDGET(UILabel, itemCountLbl);
    WIDGET(UISprite, useEquipUnequipBtnGo);
    WIDGET(UILabel, useLbl);
    WIDGET(SceneObject, buyBtnGo);
    WIDGET(UILabel, buyLbl);
    WIDGET(UISprite, moneyTypeSpr);
    WIDGET(SceneObject, fromBtnGo);
    WIDGET(SceneObject, lblNotForSale);
    // Shown in place of the use button when the card's spirit is not the leading one.
    WIDGET(SceneObject, spriteUnLeadingTips);
    WIDGET(SceneObject, tagFlight);

public:
    // EquipOn offers to put the item on, Unload to take it off, and Use to play the card.
    CLASS_ENUM(eBtnState, int, EquipOn, Unload, Use)

    void InitUI(Row<Item_t_animation_card> card, u32 roleId, UI_ActionCardWnd& window);
    void SetUseLblState(eBtnState state);

private:
    bool IsForSelf() const;
    void ShowSpiritMount();
    void ShowItem();
    void ShowEquipment();
    void ShowPrice();
    void ClickUseBtn();
    void ClickBuyBtn();

    Row<Item_t_animation_card> m_currActionCfg;
    // The player the card is meant for; the local player's own id makes it a card for oneself.
    u32 m_currRoleId = 0;
    Ref<UI_ActionCardWnd> m_actionWnd;
    ImageSlot m_IconElem;
};

/// A card in the profile's list of actions. Its layout is the kit's part "room-card-widget".
class UI_QVActionCardWidget : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(SceneObject, m_btnUse);
    WIDGET(SceneObject, m_btnStop);
    WIDGET(SceneObject, m_btnBuy);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UISprite, m_spriteCurrency);
    WIDGET(SceneObject, m_btnTips);
    WIDGET(SceneObject, m_flagNoSale);
    WIDGET(SceneObject, m_objSelected);

public:
    struct Handler {
        // Each callback receives the widget that was clicked, so one Handler can serve a whole
        // list.
        Callback<UI_QVActionCardWidget*> OnClick, UseAnim, StopAnim;
    };

    int Index = 0;

    void Init(Row<Item_t_animation_card> config, const Handler& handler, int index);
    Row<Item_t_animation_card> Config() const { return m_configCard; }
    u32 ItemCount() const;
    // Reads the count and the offer anew, so call it again when either changes.
    void ResetButtons(bool isSelected, bool isUsing);

private:
    Row<Item_t_animation_card> m_configCard;
    ImageSlot m_asset;
};

} // namespace Modules::UI
