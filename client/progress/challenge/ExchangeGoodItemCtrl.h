#pragma once
#include "client/config/progress/ChallengeTables.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// An item that party points buy. Some must be unlocked with gems first.
class ExchangeGoodItemCtrl : public Component {
    WIDGET(GoodsItemCtrl, exchangeItem);
    WIDGET(UILabel, exchangeNameLbl);
    WIDGET(UILabel, costPriceLbl);
    WIDGET(SceneObject, unlockNode);
    WIDGET(UILabel, unlockPriceLbl);
    WIDGET(SceneObject, exchangedFlag);
    WIDGET(UIButton, exchangeBtn);
    WIDGET(UILabel, exchangeLbl);
    WIDGET(SceneObject, chosenMark);
    WIDGET(SceneObject, wornMark); // The avatar tries it on.

public:
    Callback<const ExchangeGoodItemCtrl&> m_onTapped;

    void Awake() override;
    void ShowUI(const DancePartyPointExchange& entry);
    void ShowMarks(bool isChosen, bool isWorn);
    u32 ExchangeID() const { return m_entry.nExchangeID; }
    const Shared<ClientItemData>& ItemData() const { return m_itemData; } // Null for a prize that the tables lack.

private:
    void OnClickExchange();

    DancePartyPointExchange m_entry;
    Row<Item_t_challenge_exchange> m_row;
    Shared<ClientItemData> m_itemData;
};

} // namespace Modules::UI
