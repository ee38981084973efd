/*
 * Fills one gift pack's panel from its config row: rewards, texts, price, time left and the state
 * of the buy button. Reset does the full fill and passes through the two refresh steps, while
 * RefreshLeftTime is public so that the countdown can be renewed alone. Purchase counts are read
 * from ClientActivity at the moment of the call, so Reset has to run again after those counts
 * change.
 */
#include "client/progress/gifts/UI_SpecialGiftWidget.h"

#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/scene/Named.h"
#include "client/core/time/GameTime.h"
#include "client/core/time/Spans.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/role/clock/EndDate.h"
#include "client/role/clock/ServerClock.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Localization.h"

COMPONENT(UI_SpecialGiftWidget)

/* static */ bool UI_SpecialGiftWidget::CanRecharge(const Item_t_activity_recharge_shopping& pack)
{
    // Find gives null while no count is stored for this product. A limited pack then can't be
    // bought, but one with f_PurchaseTimes 0 has no limit and needs no count. With a limit of 3, a
    // count of 2 passes and 3 doesn't.
    const u32* bought = ClientActivity::Singleton().RechargeCount.Find(pack.f_RechargeID);
    return pack.f_PurchaseTimes == 0 || (bought && *bought < pack.f_PurchaseTimes);
}

void UI_SpecialGiftWidget::Reset(const Item_t_activity_recharge_shopping& pack)
{
    RefreshLeftTime(pack);
    m_rewardGrid->ShowBySex(pack.f_RewardM, pack.f_RewardF);
    RefreshBuyBtn(pack);
    m_packTitle->SetText(pack.f_Names());
    m_packContent->SetText(pack.f_Content());
}

void UI_SpecialGiftWidget::RefreshLeftTime(const Item_t_activity_recharge_shopping& pack)
{
    const std::optional<DateTime> end = DateTime::Parse(pack.f_EndDate);
    // A date that can't be parsed gives 0 seconds, the same as a pack that has ended, so the label
    // is hidden.
    const auto left = end ? static_cast<i64>(*end - ServerClock::CurDtServerTime()) : 0;
    // The order of the test matters: left is above 0 only if end holds a value, so *end is not
    // read when parsing failed. A pack that runs for good shows no countdown.
    m_leftTime->Object().SetActive(left > 0 && !IsForGood(*end));
    if (left > 0)
        m_leftTime->SetText(Common::CustomTime(static_cast<i32>(left))
                                .Fill(Localization::Get("[7D87CF]剩余[FF7CD0]{0}天 {1:D2}:{2:D2}:{3:D2}[-]")));
}

void UI_SpecialGiftWidget::RefreshBuyBtn(const Item_t_activity_recharge_shopping& pack)
{
    const bool canBuy = CanRecharge(pack);
    // The collider takes the taps, so switching it off blocks buying, while "on" and "off" change
    // just the look.
    m_btnBuy->Get<BoxCollider>()->SetEnabled(canBuy);
    Named(*m_btnBuy, "on").SetActive(canBuy);
    Named(*m_btnBuy, "off").SetActive(!canBuy);
    const u32* bought = ClientActivity::Singleton().RechargeCount.Find(pack.f_RechargeID);
    // The pointer itself is the condition: a stored count of 0 still shows the label, a missing
    // one hides it.
    m_leftCount->Object().SetActive(bought);
    if (bought)
        m_leftCount->SetText(Format(Localization::Get("[7D87CF]购买数量[FF7CD0]{0}[-]/{1}"), *bought, pack.f_PurchaseTimes));
    const auto product = Config_t_Recharge::Singleton().FirstRow(&Item_t_Recharge::f_ID, pack.f_RechargeID);
    m_packAmount->Object().SetActive(bool(product));
    if (product)
        m_packAmount->SetText(product->f_ShowPrice);
}
