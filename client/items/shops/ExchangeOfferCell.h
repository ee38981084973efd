#pragma once
#include "client/config/TableText.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One offer of a shop that takes tokens. A tap selects it, and only then does it show its button. The kit part is
/// <exchange-offer>.
class ExchangeOfferCell : public Component {
    WIDGET(SceneObject, m_BtnTips);
    WIDGET(SceneObject, m_BtnExchangeGrey);
    WIDGET(SceneObject, m_ExchangedObj);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_Vaildity);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(UILabel, m_LabelPrice);
    WIDGET(UISprite, m_SpriteBG);
    WIDGET(UISprite, m_SpriteItemLabel);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(SceneObject, m_LightTagObj);
    WIDGET(SceneObject, m_IsEquipped);
    WIDGET(SceneObject, tagFlight);
    WIDGET(UISprite, m_CurrencyIcon);

public:
    void Awake() override;

    /// Replaces the handlers: of a tap on the offer, and of the button of an offer that has not been taken.
    void AddEvent(Callback<u32, const Shared<ClientItemData>&> clickSelf, Callback<u32> clickExchange);
    void Hide();
    void RefreshSelected(u32 selectedID);
    void RefreshExchanged(bool isExchange);
    void RefreshTriedOn(bool isTriedOn) { m_IsEquipped->SetActive(isTriedOn); }

    u32 ExchangeID() const { return m_ExchangeID; }
    const Shared<ClientItemData>& ItemData() const { return m_ItemData; }

protected:
    WIDGET(SceneObject, m_BtnExchange);

    /// The item must have a table row.
    void ShowOffer(u32 exchangeID, const TableText::RewardItem& offer, u32 price, std::string_view coin, bool isExchange);

private:
    Callback<u32, const Shared<ClientItemData>&> m_clickSelf;
    Callback<u32> m_clickItemExchange;
    ImageSlot m_IconElem;
    u32 m_ExchangeID = 0;
    bool m_IsExchanged = false;
    Shared<ClientItemData> m_ItemData;
};

} // namespace Modules::UI
