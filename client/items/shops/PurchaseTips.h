#pragma once
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

struct Item_t_animation_card;

namespace ClientData {

ENUM(TipType, i32, None, MysticShop, LimitBuy)

/// Which package the player is about to buy again, and what buys it.
struct BuyTipsData {
    TipType m_TipType{};
    u32 m_BuyID = 0;
    Callback<> m_action;
};

} // namespace ClientData

namespace Modules::UI {

/// Warns that a package holds equipment that the player owns already.
class UI_RepeatBuy_Tip : public UI_PopupWnd {
    WIDGET(RewardList, itemCenterGrid);

public:
    static void Create(BuyTipsData data);
    static std::vector<TableText::RewardItem> OwnedEquipment(std::vector<TableText::RewardItem> package);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    Callback<> m_back;
};

/// Asks whether gems shall pay for missing points. Features reach it through Purchase::ConfirmPoints.
class UI_ConvertPtTips : public UI_VagueBackgroundWnd {
    WIDGET(SceneObject, m_hint_btnOk);
    WIDGET(SceneObject, m_hint_btnCancel);
    WIDGET(UIToggle, m_hint_box);
    WIDGET(UILabel, m_LabelCostGem);

public:
    static void CreateUI(Callback<> okCallback, u64 gem);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    struct Question {
        Callback<> okCallback;
        u64 costGem = 0;
    };
    void OnClickOk();

    Question m_question;
};

/// Buys the card of a couple's posture and uses it. It is opened with the card's Row<Item_t_animation_card>.
class UI_ConfirmBuyPostureWnd : public UI_VagueBackgroundWnd {
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelDescription);
    WIDGET(UILabel, m_labelTime);
    WIDGET(UISprite, m_spritePrice);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(SceneObject, m_btnConfirm);
    WIDGET(SceneObject, m_btnCancel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickConfirm();

    Row<Item_t_animation_card> m_cardConfig;
    ImageSlot m_iconAsset;
};

} // namespace Modules::UI
