/*
 * Runs the page of two month cards and of the third reward for holding both. Cards binds each
 * card's number to its widgets, so Awake and ResetCard treat both cards alike. Reset works out a
 * state for each reward from ClientVIP, and the buttons and the pop-over both follow these states.
 * Claims go through ClientVIP::GetMonthCardReward, whose answer ends in OnClaimed, where the page
 * is reset and the granted rewards are shown.
 */
#include "client/progress/vip/UI_VIPMonthCardWnd.h"

#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/scene/Named.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_VIPMonthCardWnd)

namespace {

// The equal numbers are unrelated: the first is an item, the second is the ID of the reward for
// both cards.
constexpr u32 kGemItem = 3, kBothCards = 3;

// Each card named in Cards needs a row in this table, as the product is read from it directly.
u32 ProductOfCard(u32 card)
{
    return Config_t_activity_card::Singleton().FirstRow(&Item_t_activity_card::f_CardID, card)->f_RechargeID;
}

std::string_view DailyReward(u32 reward)
{
    const auto row = Config_t_activity_card_reward::Singleton().FirstRow(&Item_t_activity_card_reward::f_ID, reward);
    if (!row)
        return {};
    return ForOwnSex(row->f_DailyRewardM, row->f_DailyRewardF);
}

} // namespace

// The list is built on each call, but its entries refer to the page's own widgets, so changes
// through them reach the screen.
std::array<UI_VIPMonthCardWnd::Card, 2> UI_VIPMonthCardWnd::Cards() const
{
    return {{{1, 4002, *m_labelShijinState, *m_labelBtnShijinBuy, *m_btnShijinBuy, *m_btnShijinReceive, *m_Crystal_Rewards,
                 *m_Crystal_DailyRewards},
        {2, 4003, *m_labelGemState, *m_labelBtnGemBuy, *m_btnGemBuy, *m_btnGemReceive, *m_Crown_Rewards, *m_Crown_DailyRewards}}};
}

void UI_VIPMonthCardWnd::Awake()
{
    for (const Card& card : Cards()) {
        // The handlers copy the card's number, because the list of cards is gone once the loop
        // ends.
        OnClick(card.m_buy, m_life([id = card.m_id] { ClientVIP::Singleton().Charge(ProductOfCard(id)); }));
        OnClick(card.m_claim, m_life([this, id = card.m_id] { Claim({static_cast<u8>(id)}); }));
    }
    // Asks for all three rewards in one request; the answer tells which of them were granted.
    OnClick(*m_btnDoubleReceive, m_life([this] { Claim({1, 2, kBothCards}); }));
    OnClick(*m_btnRewardsBG, {this, &UI_VIPMonthCardWnd::HideRewards});
    OnClick(*m_btnShowShijinRewards, {this, &UI_VIPMonthCardWnd::ShowShijinRewards});
    OnClick(*m_btnShowGemRewards, {this, &UI_VIPMonthCardWnd::ShowGemRewards});
    OnClick(*m_btnShowDoubleRewards, {this, &UI_VIPMonthCardWnd::ShowDoubleRewards});
}

void UI_VIPMonthCardWnd::Reset()
{
    using enum CardState;
    const auto cards = Cards();
    // Both cards come first, since the state of the double reward is worked out from theirs.
    m_stateShijin = ResetCard(cards[0]);
    m_stateGem = ResetCard(cards[1]);
    const bool hasBoth = m_stateShijin != Unactived && m_stateGem != Unactived;
    m_stateDouble = !hasBoth ? Unactived : ClientVIP::Singleton().MonthCardRewardReceived(kBothCards) ? Received : NotReceived;
    m_btnDoubleReceive->SetActive(m_stateDouble == NotReceived);
    m_btnDoubleReceived->SetActive(m_stateDouble == Received);
    m_objDoubleOn->SetActive(hasBoth);
    m_objDoubleOff->SetActive(!hasBoth);
}

UI_VIPMonthCardWnd::CardState UI_VIPMonthCardWnd::ResetCard(const Card& card)
{
    using enum CardState;
    const ClientVIP& vip = ClientVIP::Singleton();
    float leftDays = 0;
    const bool isActive = vip.GetMonthCardInfo(card.m_id, leftDays);
    const CardState state = !isActive ? Unactived : vip.MonthCardRewardReceived(card.m_id) ? Received : NotReceived;
    // The cast drops the fraction: 2.9 days are shown as 2, and an active card with half a day
    // left shows 0.
    card.m_stateLabel.SetText(isActive ? Format(Localization::Get("[7480EA]剩余[FF76B0]{0}[-]日"), static_cast<int>(leftDays))
                                       : Localization::Get("[7480EA]未激活"));
    // Exactly one of the two buttons is seen. A card can be bought while inactive, or renewed once
    // its reward is received; a waiting reward puts the claim button first.
    card.m_buy.SetActive(state != NotReceived);
    card.m_claim.SetActive(state == NotReceived);
    const Row<Item_t_Recharge> product = ClientVIP::ProductOf(ProductOfCard(card.m_id));
    card.m_priceLabel.SetText(Format(Localization::Get(isActive ? "[b]续费{0}[-]" : "[b]充值{0}[-]"), product->f_ShowPrice));
    card.m_daily.Show(DailyReward(card.m_id));
    card.m_atOnce.Show(std::vector<RewardItemElem>{{kGemItem, ClientVIP::ProductOf(card.m_gems)->f_RechargeDiamonds, -1}});
    return state;
}

void UI_VIPMonthCardWnd::Claim(std::vector<u8> rewards)
{
    ClientVIP::Singleton().GetMonthCardReward(rewards, {this, &UI_VIPMonthCardWnd::OnClaimed});
}

void UI_VIPMonthCardWnd::OnClaimed(const std::vector<u8>& granted)
{
    // Runs even when nothing was granted, so the buttons match what ClientVIP now knows.
    Reset();
    if (granted.empty())
        return TellKey("未知原因，领取失败。", Tell::Box);
    // The rewards are gathered in one list, so that a claim of several opens a single window.
    std::vector<RewardItemElem> rewards;
    for (const u8 reward : granted)
        TableText::ParseRewardItems(DailyReward(reward), rewards);
    UI_ItemRewardWnd::Create(std::move(rewards));
}

// The number of the reward picks both its row in the table and the child object that marks the
// place. The state is the one found by the last Reset.
void UI_VIPMonthCardWnd::ShowRewards(u32 reward, CardState state)
{
    m_btnRewardsBG->SetActive(true);
    m_rewardRoot->SetPosition(Named(*m_btnRewardsBG, std::to_string(reward)).Position());
    m_labelTip->SetKey(state == CardState::Received      ? "此奖励已领取"
                       : state == CardState::NotReceived ? "此奖励未领取"
                                                         : "未激活");
    m_tableRewards->Show(DailyReward(reward));
}

void UI_VIPMonthCardWnd::ShowShijinRewards() { ShowRewards(1, m_stateShijin); }
void UI_VIPMonthCardWnd::ShowGemRewards() { ShowRewards(2, m_stateGem); }
void UI_VIPMonthCardWnd::ShowDoubleRewards() { ShowRewards(kBothCards, m_stateDouble); }
void UI_VIPMonthCardWnd::HideRewards() { m_btnRewardsBG->SetActive(false); }

} // namespace Modules::UI
