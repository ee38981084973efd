#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/RewardList.h"

struct Item_t_activity_recharge_shopping;

/// A gift pack of the VIP window. The page binds the buy button and fetches how often each pack was bought. The kit part is
/// <special-gift>.
class UI_SpecialGiftWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_btnBuy); // Its children "on" and "off" are its two looks.
    WIDGET(UILabel, m_leftTime);
    WIDGET(UILabel, m_leftCount);
    WIDGET(UILabel, m_packAmount);
    WIDGET(UILabel, m_packTitle);
    WIDGET(UILabel, m_packContent);
    WIDGET(RewardList, m_rewardGrid);

public:
    static bool CanRecharge(const Item_t_activity_recharge_shopping& pack);

    void Reset(const Item_t_activity_recharge_shopping& pack);
    void RefreshLeftTime(const Item_t_activity_recharge_shopping& pack);

private:
    void RefreshBuyBtn(const Item_t_activity_recharge_shopping& pack);
};
