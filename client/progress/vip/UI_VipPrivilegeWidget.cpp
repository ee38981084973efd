/*
 * Draws the page of one VIP level and claims the reward for reaching it. Both page buttons move
 * m_selectedLevel through SetSelectedLevel() and then call Reset(), which reads that level's row,
 * builds the texts and asks ClientVIP which rewards are open or taken. A claim goes through the
 * same ClientVIP check, then to the server, and on success is noted in the client's VIP record
 * before the page is drawn again.
 */
#include "client/progress/vip/UI_VipPrivilegeWidget.h"

#include "client/config/items/ShopTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/progress/vip/ClaimButton.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/KickProtection.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_VipPrivilegeWidget)

void UI_VipPrivilegeWidget::Awake()
{
    // The step is added as a signed number and may leave the range by one, which
    // SetSelectedLevel() wraps. From level 1 a step of -1 gives 0 and so the last level; from the
    // last level a step of 1 gives level 1.
    const auto turn = [this](int step) {
        SetSelectedLevel(static_cast<u32>(static_cast<int>(SelectedLevel()) + step));
        Reset();
    };
    OnClick(*m_btnPageDown, m_life([turn] { turn(-1); }));
    OnClick(*m_btnPageUp, m_life([turn] { turn(1); }));
    OnClick(*m_btnLevelUpReward, {this, &UI_VipPrivilegeWidget::ClaimLevelUpReward});
}

u32 UI_VipPrivilegeWidget::SelectedLevel()
{
    // With no valid choice the page falls back to the player's own level, or to 1 for a player at
    // VIP 0. The result is stored, so the page stays there even if the player's level rises later.
    if (m_selectedLevel == 0 || m_selectedLevel > ClientVIP::MaxVIPLevel())
        m_selectedLevel = std::max<u32>(ClientVIP::Singleton().VIPLevel(), 1);
    return m_selectedLevel;
}

void UI_VipPrivilegeWidget::SetSelectedLevel(u32 level)
{
    m_selectedLevel = level > ClientVIP::MaxVIPLevel() ? 1 : level == 0 ? ClientVIP::MaxVIPLevel() : level;
}

Row<Item_t_vip> UI_VipPrivilegeWidget::SelectedLevelInfo() { return Config_t_vip::Singleton().GetConfig(SelectedLevel()); }

void UI_VipPrivilegeWidget::Reset(u32 level)
{
    SetSelectedLevel(level);
    Reset();
}

void UI_VipPrivilegeWidget::Reset()
{
    // A level without a row is drawn from this empty one, so the titles, texts and buttons are
    // still set and nothing of the previous level stays on the page.
    static const Item_t_vip kNothing;
    const Row<Item_t_vip> known = SelectedLevelInfo();
    const Item_t_vip& row = known ? *known : kNothing;
    const auto title = [&](UILabel& label, std::string_view key) {
        label.SetText(Format(Localization::Get(key), SelectedLevel()));
    };
    title(*m_privilegeTitle, "VIP{0} 特权");
    title(*m_upgradeRewardsTitle, "VIP{0} 升级奖励物品");
    title(*m_dailyRewardsTitle, "VIP{0} 每日奖励");
    m_privilegeDescription->SetText(PrivilegeText(row));
    m_descriptionView->ResetPosition();

    bool isLevelUpTaken = false, isDailyTaken = false;
    // For the daily reward only the taken flag is used and the answer itself is dropped, as this
    // page has a claim button for the level-up reward alone.
    const bool canClaim = CanReceive(false, isLevelUpTaken);
    CanReceive(true, isDailyTaken);
    m_upgradeRewards->ShowBySex(row.f_VIPRewardM, row.f_VIPRewardF, isLevelUpTaken);
    m_dailyRewards->ShowBySex(row.f_DailyRewardM, row.f_DailyRewardF, isDailyTaken);
    m_btnLevelUpReward->Get<BoxCollider>()->SetEnabled(canClaim);
    ShowClaimable(*m_btnLevelUpReward, canClaim);
    // The text depends on the taken flag and not on canClaim. A level that is neither taken nor
    // claimable still reads as claimable, but its collider is off and the button gets no clicks.
    m_labelBtnLevelUpReward->SetKey(isLevelUpTaken ? "ItemStatusFlagReceived" : "领取");
}

std::string UI_VipPrivilegeWidget::PrivilegeText(const Item_t_vip& row) const
{
    std::string text;
    int number = 0;
    // The number goes up only for a line that is added, so the list has no gaps: if f_PhotoNum is
    // 0 and f_EnergyBuyNum is not, the energy line becomes number 1. In the keys {0} is this
    // number and the values start at {1}.
    const auto add = [&](bool holds, std::string_view key, const auto&... values) {
        if (holds)
            text += Format(Localization::Get(key), ++number, values...) + "\n";
    };
    // The free and the other refreshes are shown as one sum, so 2 and 3 read as 5. Widening the
    // first operand keeps the addition in 32 bits.
    const u32 spiritRefreshes = u32{row.f_RefreshNumOfSpiritExchange_Free} + row.f_RefreshNumOfSpiritExchange;
    const u32 level = row.f_VIP;
    add(row.f_PhotoNum != 0, "特权{0}：可使用的相册格子数：[42FC64]{1}[-]", row.f_PhotoNum);
    add(row.f_EnergyBuyNum != 0, "特权{0}：能量的每日购买次数：[42FC64]{1}[-]", row.f_EnergyBuyNum);
    add(row.f_PtGain != 0 && row.f_EXPGain != 0, "特权{0}: 舞蹈大厅，与您共舞的所有人，经验奖励+{1}%、点卷奖励+{2}%",
        row.f_EXPGain, row.f_PtGain);
    add(row.f_FashionCollocationNum != 0, "特权{0}：可使用的时装搭配位：[42FC64]{1}[-]", row.f_FashionCollocationNum);
    add(row.f_BuildingNumOfDance != 0, "特权{0}：家族的建设次数：[42FC64]{1}[-]", row.f_BuildingNumOfDance);
    add(row.f_RefreshNumOfWishPoolExchange != 0, "特权{0}：时尚商店的刷新次数：[42FC64]{1}[-]",
        row.f_RefreshNumOfWishPoolExchange);
    add(row.f_RefreshNumOfSpiritExchange != 0, "特权{0}：精灵孵化商店的刷新次数：[42FC64]{1}[-]", spiritRefreshes);
    // The guard also keeps the unsigned level - 1 from wrapping at 0 and from naming VIP0 at level
    // 1.
    add(level > 1, "特权{0}：含有VIP{1}的全部内容", level - 1);
    // This holds at levels 1, 4, 7, 10 and 13.
    add(level <= 13 && level % 3 == 1, "特权{0}：解锁新的选美特效（详见个人信息界面的“美化”功能）");
    add(IsSafeFromKicks(level), "特权{0}：舞蹈大厅，不会被低于您VIP等级的玩家踢出房间");
    return text;
}

// Answers for the selected level, not the player's. The return value says whether the reward can
// be claimed now; received separates a reward already taken from one refused for another reason.
bool UI_VipPrivilegeWidget::CanReceive(bool isDaily, bool& received)
{
    const ClientVIP& vip = ClientVIP::Singleton();
    std::string text;
    if (isDaily) {
        i32 days = 0;
        CanGetVipDailyReward reason{};
        const bool canGet = vip.CanGetDailyReward(SelectedLevel(), days, reason, text);
        received = reason == CanGetVipDailyReward::HaveReceived;
        return canGet;
    }
    CanGetVIPLevelUpReward reason{};
    const bool canGet = vip.CanGetLevelUpReward(static_cast<u16>(SelectedLevel()), reason, text);
    received = reason == CanGetVIPLevelUpReward::HaveReceived;
    return canGet;
}

/* static */ bool UI_VipPrivilegeWidget::CanGetReward()
{
    const ClientVIP& vip = ClientVIP::Singleton();
    i32 days = 0;
    CanGetVipDailyReward reason{};
    std::string text;
    // Asks about the player's own level, whatever page is open, so it needs no widget. VIP 0 is
    // asked about as level 1.
    return vip.CanGetDailyReward(std::max<u32>(vip.VIPLevel(), 1), days, reason, text);
}

void UI_VipPrivilegeWidget::ClaimLevelUpReward()
{
    // The level is fixed here and captured by the reply handler. If the player turns the page
    // before the reply, the claimed level is still the one recorded, while Reset() draws the page
    // then selected.
    const u8 level = static_cast<u8>(SelectedLevel());
    CanGetVIPLevelUpReward reason{};
    std::string text;
    if (!ClientVIP::Singleton().CanGetLevelUpReward(level, reason, text))
        return TellText(text, Tell::Tip);
    const auto take = [this, level] {
        std::vector<u8>& taken = ClientVIP::Singleton().VIPInfo()->m_listRecord;
        // A level already in the record is not entered twice.
        if (std::ranges::count(taken, level) == 0)
            taken.push_back(level);
        if (const Row<Item_t_vip> row = Config_t_vip::Singleton().GetConfig(level))
            UI_ItemRewardWnd::Create(TableText::ParseRewardItems(ForOwnSex(row->f_VIPRewardM, row->f_VIPRewardF)));
        Reset();
    };
    // The code is ignored, so each refusal that gets here shows the same tip.
    const Callback<u32> onRefused = [](u32) { TellKey("未知原因，领取失败。", Tell::Tip); };
    AppInterface::Requests<VIPRequests>().SendMsgGetVIPLevelUpReward(level, Ask(m_life, take, Tell::Silent, onRefused));
}

} // namespace Modules::UI
