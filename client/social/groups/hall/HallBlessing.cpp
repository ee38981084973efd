// The part of the hall's window that shows the guardian god's blessing.

#include "client/config/ConstantsOf.h"
#include "client/config/TableText.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/UI_GuardianAngleWnd.h"
#include "client/social/groups/hall/UI_DanceRegimentWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/help/UI_CommonTipPanelWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

Row<Item_t_god> GodOfCeremony() { return Config_t_god::Singleton().GetConfig(GroupBlessing::Singleton().currBlessGodId); }
Row<Item_t_god_level> LevelOfCeremony()
{
    return Config_t_god_level::Singleton().GetConfig(GroupBlessing::Singleton().currBlessGodLv);
}
bool IsSelfBlessing() { return GroupBlessing::Singleton().CheckIsBlessingByRoleId(ClientPlayer::Singleton().RoleID()); }

struct BlessBag {
    u32 m_threshold;
    RewardItemElem m_reward;
};
std::array<BlessBag, 5> BagsOf(const Item_t_god& god)
{
    const auto bag = [](u32 threshold, std::string_view reward) {
        return BlessBag{threshold, reward.empty() ? RewardItemElem() : TableText::ParseRewardItem(reward)};
    };
    return {bag(god.f_BlessingValue1, god.f_BlessingReward1), bag(god.f_BlessingValue2, god.f_BlessingReward2),
        bag(god.f_BlessingValue3, god.f_BlessingReward3), bag(god.f_BlessingValue4, god.f_BlessingReward4),
        bag(god.f_BlessingValue5, god.f_BlessingReward5)};
}

/// What a full blessing does for the group, beside its items.
struct BlessEffect {
    u32 Item_t_god_level::*m_value;
    std::string_view m_key;
    std::string_view m_before; // It stands before the effect in the tip.
};
constexpr BlessEffect kBlessEffects[] = {{&Item_t_god_level::f_BuildingValue, "BlessEffect_Base", ""},
    {&Item_t_god_level::f_CultureValue, "BlessEffect_GodTree", "  "},
    {&Item_t_god_level::f_CleanValue, "BlessEffect_HotSpring", "\n"},
    {&Item_t_god_level::f_BlessingBagNum, "BlessEffect_BlessingBag", "  "}};

std::string Clocked(double seconds)
{
    const i32 left = static_cast<i32>(seconds);
    const auto twoDigits = [](i32 number) { return Format("{0}{1}", number / 10, number % 10); };
    return Format("{0}:{1}:{2}", twoDigits(left / 3600), twoDigits(left / 60 % 60), twoDigits(left % 60));
}

void ShowNode(SceneObject& node, bool isShown)
{
    if (node.ActiveSelf() != isShown)
        node.SetActive(isShown);
}

} // namespace

void UI_DanceRegimentWnd::BindBlessing()
{
    goBlessBtn->OnClick([] { UIManager::Open(UIFlag::ui_dance_stage_setting); });
    overBlessBtn->OnClick([] {
        if (IsSelfBlessing())
            Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelBless);
    });
    guardianAngleBtn->OnClick([] { UIManager::Open(UIFlag::ui_guardian_angle, {.data = UI_GuardianAngleWnd::Tab::Offerings}); });
    blessTipsBtn->OnClick({this, &UI_DanceRegimentWnd::ShowBlessTips});
}

void UI_DanceRegimentWnd::RegisterBlessing()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Str_IsShowGodBlessUI, {m_shown, this, &UI_DanceRegimentWnd::RefresnBlessBagsStatus});
    Messenger::AddListener(Events::Str_IsShowFishUI, m_shown([this] { RefresnBlessBagsStatus(false); }));
    Messenger::AddListener(Events::Str_RefreshBlessPoint, {m_shown, this, &UI_DanceRegimentWnd::RefreshBlessExp});
    Messenger::AddListener(Events::Str_JoinBlessSuc, {m_shown, this, &UI_DanceRegimentWnd::JoinBlessSuc});
}

void UI_DanceRegimentWnd::Update()
{
    constexpr float kSecondsBetweenRefreshes = 0.25f;
    if ((m_godTimeCounter += Clock::Delta()) < kSecondsBetweenRefreshes)
        return;
    m_godTimeCounter = 0;
    ShowTimeCounter();
}

// ---- The times

/// A new member has to wait before the god takes notice.
void UI_DanceRegimentWnd::ShowEnterGodFunTimeCounter()
{
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const i32 left = GuardianGod::Singleton().TimeLimit() - group.GetSelfJoinDanceGroupDuration();
    if (left < 1)
        labelCountDown->Hide();
    else
        labelCountDown->Show("{0:D2}:{1:D2}:{2:D2}", static_cast<float>(left), true);
    labelCountDown->onFinished = m_shown([this] { labelCountDown->Hide(); });
}

void UI_DanceRegimentWnd::ShowTimeCounter()
{
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const Row<Item_t_god_constant> constants = ConstantsOf(Config_t_god_constant::Singleton());
    const bool takesPart = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_God) &&
                           group.GetSelfJoinDanceGroupDuration() > GuardianGod::Singleton().TimeLimit();
    const double now = ServerClock::CurDtServerTime().TimeOfDay();
    const auto [preview, start, end] = constants ? constants->BlessHours() : std::array<i32, 3>{};
    const bool isAnnounced = constants && takesPart && preview <= now && now <= end, isRunning = isAnnounced && now > start;
    const bool isBlessing = isRunning && IsSelfBlessing();
    if (isAnnounced)
        timeCounterLbl->SetText(
            Format(Localization::Get(isRunning ? "GodEndBless" : "GodStartBless"), Clocked((isRunning ? end : start) - now)));
    ShowNode(*timeCounterNode, isAnnounced);
    ShowNode(*godBtnNode, isRunning);
    ShowNode(goBlessBtn->Object(), !isBlessing);
    ShowNode(overBlessBtn->Object(), isBlessing);
    ShowNode(*blessBagNode, isBlessing);
}

// ---- The bags

void UI_DanceRegimentWnd::RefresnBlessBagsStatus(bool isShowBlessUI)
{
    ShowNode(*blessBagNode, isShowBlessUI && IsSelfBlessing()); // Fishing raises the event too.
    ShowNode(*extendNode, !isShowBlessUI);
    ShowNode(*btnChangeRoom, !isShowBlessUI);
    RefreshBlessBagInfo(GroupBlessing::Singleton().currBlessGodId);
}

void UI_DanceRegimentWnd::RefreshBlessBagInfo(u32 godId)
{
    const Row<Item_t_god> god = Config_t_god::Singleton().GetConfig(godId);
    if (!god)
        return;
    u8 number = 0;
    for (const BlessBag& bag : BagsOf(*god)) {
        blessBagArray[number].ShowInfo(bag.m_reward, bag.m_threshold, static_cast<u8>(number + 1));
        ++number;
    }
}

void UI_DanceRegimentWnd::RefreshBlessBagsStatus()
{
    for (int index = 0; index < blessBagArray.size(); ++index)
        blessBagArray[index].RefreshStatus();
}

void UI_DanceRegimentWnd::RefreshBlessExp()
{
    constexpr float kSecondsToSeeTheBar = 2;
    const u32 points = GroupBlessing::Singleton().currBlessPoint, before = std::exchange(m_blessPoints, points);
    const Row<Item_t_god> god = GodOfCeremony();
    if (god && god->f_BlessingValue5 != 0)
        bleeExpValSpr->Set(std::min(static_cast<float>(points) / static_cast<float>(god->f_BlessingValue5), 1.0f));
    RefreshBlessBagsStatus();
    if (god && before < god->f_BlessingValue5 && god->f_BlessingValue5 <= points)
        After(kSecondsToSeeTheBar, {m_shown, this, &UI_DanceRegimentWnd::ShowExtraReward});
}

void UI_DanceRegimentWnd::ShowExtraReward()
{
    const Row<Item_t_god_level> level = LevelOfCeremony();
    if (!level)
        return;
    UI_ItemRewardWnd::Create(TableText::ParseRewardItems(level->f_ItemRewards));
    std::string effects;
    for (const BlessEffect& effect : kBlessEffects)
        if (const u32 value = (*level).*effect.m_value)
            effects += std::string(effect.m_before) + Format(Localization::Get(effect.m_key), value);
    if (!effects.empty())
        TellText(effects, Tell::Tip);
}

void UI_DanceRegimentWnd::JoinBlessSuc()
{
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const Row<Item_t_god> ownGod =
        Config_t_god::Singleton().GetConfig(group.CurrDanceGroupInfo() ? group.CurrDanceGroupInfo()->BaseInfo.m_nGodId : 0);
    u32 gained = 0;
    u8 number = 0;
    if (ownGod)
        for (const BlessBag& bag : BagsOf(*ownGod))
            if (GroupBlessing::Singleton().CheckContainBlessBagIndex(++number))
                gained += bag.m_reward.m_nCount;
    if (gained != 0) {
        TellText(Format(Localization::Get("GotGodBlessBag"), gained), Tell::Tip);
        GroupBlessing::Singleton().ClearBlessBagIndex();
    }
    RefreshBlessBagInfo(GroupBlessing::Singleton().currBlessGodId);
    m_blessPoints = GroupBlessing::Singleton().currBlessPoint;
    if (const Row<Item_t_god> god = GodOfCeremony(); god && god->f_BlessingValue5 != 0)
        bleeExpValSpr->Set(std::min(
            static_cast<float>(GroupBlessing::Singleton().currBlessPoint) / static_cast<float>(god->f_BlessingValue5), 1.0f));
    RefreshBlessBagsStatus();
}

void UI_DanceRegimentWnd::ShowBlessTips()
{
    constexpr std::pair<u32, std::string_view> kItemKeys[] = {
        {1, "BlessEffect_Gold"}, {4, "BlessEffect_Exp"}, {13, "BlessEffect_DanceGroupIcon"}};
    const Row<Item_t_god_constant> constants = ConstantsOf(Config_t_god_constant::Singleton());
    if (!constants)
        return;
    std::vector<std::string> rewards;
    if (const Row<Item_t_god_level> level = LevelOfCeremony()) {
        for (const TableText::RewardItem& reward : TableText::ParseRewards(level->f_ItemRewards))
            for (const auto& [item, key] : kItemKeys)
                if (item == reward.ItemID)
                    rewards.push_back(Format(Localization::Get(key), reward.ItemCount));
        for (const BlessEffect& effect : kBlessEffects)
            if (const u32 value = (*level).*effect.m_value)
                rewards.push_back(Format(Localization::Get(effect.m_key), value));
    }
    std::string list;
    for (const std::string& reward : rewards)
        list += (list.empty() ? "   " : "\n   ") + reward;
    CommonTipPanelExtend tips;
    tips.title = Localization::Get("福气说明");
    tips.content_01 =
        Format("{0}\n{1}\n{2}\n{3}", Format(Localization::Get("1.每隔 {0} 秒,福气自动增长。"), constants->f_BlessingSpeed),
            Localization::Get("2.赐福的人数越多,福气增长的越快。"), Localization::Get("3.福袋是自动获得的。"),
            Localization::Get("4.福气涨满时,可额外获得(奖励以赐福开启时的守护神等级为准):"));
    tips.content_02 = Format("[00A623]{0}[-]", list);
    UIManager::Open(UIFlag::ui_common_tip_panel, {.data = tips});
}

} // namespace Modules::UI
