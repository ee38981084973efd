#pragma once
#include "client/config/TableText.h"
#include "client/core/events/Messenger.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace ClientData {
class ClientItemData;
}

namespace Modules::UI {

/// A task's reward. Its button opens the item's details. The kit part is <task-reward>.
class RewardItemCtrl : public Component {
    OPTIONAL_WIDGET(UISprite, m_BGSp);
    OPTIONAL_WIDGET(UITexture, m_IconTex);
    WIDGET(UILabel, m_CountLbl);
    WIDGET(SceneObject, m_Btn);

public:
    void Start() override;

    void InitRewardItem(const Shared<ClientItemData>& item, std::string_view backgroundSprite = {});
    void OnClickTipBtn();
    void ClearTxIcon() { m_IconElem.Clear(); }
    void Clear() { ClearTxIcon(); }
    void Hide();

private:
    Shared<ClientItemData> m_ItemData;
    ImageSlot m_IconElem;
};

/// A reward with its duration. Its button broadcasts ItemRewardOnClikItemTip. The kit part is <item-reward>.
class UI_Cell_ItemReward : public Component {
    WIDGET(SceneObject, m_BtnTip);
    WIDGET(UILabel, m_LabelMature);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(UITexture, m_TxItemIcon);

public:
    void Awake() override;

    void ShowUI(const RewardItemElem& reward); // An item that the item table lacks hides the cell.
    void HideUI();
    void ClickBtnTip();

private:
    Shared<ClientItemData> m_Item;
    ImageSlot m_IconElem;
};

/// It marks a reward that a level still locks, and has no behaviour.
class UI_Cell_LockLevelReward : public Component {};

/// An item's picture with "X" and a count. The kit part is <currency-item>.
class UI_CurrencyItem : public Component {
    WIDGET(UITexture, m_SpriteCurrency);
    WIDGET(UILabel, m_LabelCount);

public:
    void Show(const TableText::RewardItem& reward);

private:
    ImageSlot m_CurrencyAsset;
};

} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<const Shared<ClientItemData>&> ItemRewardOnClikItemTip{"ItemRewardOnClikItemTip"};

} // namespace MessengerEventDef
