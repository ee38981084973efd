#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// The page of the two month cards, the crystal and the crown. Each is bought with real money and pays gems at once and a reward
/// every day; whoever holds both gets a third reward.
class UI_VIPMonthCardWnd : public UI_BaseWidget {
    WIDGET(UILabel, m_labelShijinState);
    WIDGET(SceneObject, m_btnShijinBuy);
    WIDGET(SceneObject, m_btnShijinReceive);
    WIDGET(UILabel, m_labelBtnShijinBuy);
    WIDGET(SceneObject, m_btnShowShijinRewards);
    WIDGET(RewardList, m_Crystal_Rewards);
    WIDGET(RewardList, m_Crystal_DailyRewards);
    WIDGET(UILabel, m_labelGemState);
    WIDGET(SceneObject, m_btnGemBuy);
    WIDGET(SceneObject, m_btnGemReceive);
    WIDGET(UILabel, m_labelBtnGemBuy);
    WIDGET(SceneObject, m_btnShowGemRewards);
    WIDGET(RewardList, m_Crown_Rewards);
    WIDGET(RewardList, m_Crown_DailyRewards);
    WIDGET(SceneObject, m_objDoubleOn);
    WIDGET(SceneObject, m_objDoubleOff);
    WIDGET(SceneObject, m_btnDoubleReceive);
    WIDGET(SceneObject, m_btnDoubleReceived);
    WIDGET(SceneObject, m_btnShowDoubleRewards);
    WIDGET(SceneObject, m_btnRewardsBG); // Its children "1", "2" and "3" mark the places of the rewards' pop-over.
    WIDGET(SceneObject, m_rewardRoot);
    WIDGET(RewardList, m_tableRewards);
    WIDGET(UILabel, m_labelTip);

public:
    CLASS_ENUM(CardState, i32, Unactived, NotReceived, Received)

    void Awake() override;
    void Reset();
    void ShowShijinRewards();
    void ShowGemRewards();
    void ShowDoubleRewards();
    void HideRewards();

private:
    struct Card {
        u32 m_id;
        u32 m_gems; // The row of t_Recharge whose gems the card pays at once.
        UILabel &m_stateLabel, &m_priceLabel;
        SceneObject &m_buy, &m_claim;
        RewardList &m_atOnce, &m_daily;
    };
    std::array<Card, 2> Cards() const;
    CardState ResetCard(const Card& card);
    void Claim(std::vector<u8> rewards);
    void OnClaimed(const std::vector<u8>& granted);
    void ShowRewards(u32 reward, CardState state);

    CardState m_stateShijin{}, m_stateGem{}, m_stateDouble{};
};

} // namespace Modules::UI
