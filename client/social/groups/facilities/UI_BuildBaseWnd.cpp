/*
 * Runs one window for three facilities. A table gives each facility its texts, its sprites and the
 * columns to read from an option's row, so the methods need no branches of their own for them.
 * SetBaseInfo picks the facility and refills the counter and the items. A press on an item passes
 * MayDoGroupActivity, then raises m_onUsed, whose handler remembers the item and sends the
 * request; the answer uses that memory to tell the reward.
 */
#include "client/social/groups/facilities/UI_BuildBaseWnd.h"

#include "client/config/TableText.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/god/GuardianTabs.h"
#include "client/social/groups/hall/GroupPrice.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BuildItemCtrl)
WINDOW(UI_BuildBaseWnd, ui_build_dg_base, ui_dance_regiment)

namespace {

using Option = Item_t_dance_company_facilities;

/// Where a facility's ways of working stand in their rows, and how they are called. {0} is the row's key.
struct FacilityLook {
    eBaseBuildType m_facility;
    std::string_view m_window, m_title, m_icon, m_word, m_count, m_done;
    // Pointers to members, because the facilities keep their figures in different columns of the
    // same row. The price of option 2 is f_CultureNum for the tree and f_CleanNum for the hot
    // spring, both from row 2.
    u32 Option::*m_price;
    MallCurrencyType Option::*m_currency;
    u32 Option::*m_value;
    Cell Option::*m_reward;
};
// The first entry doubles as the fallback of LookOf, so its place matters. With key 2, the tree's
// title becomes DanceGroup_Foster_2 and its icon new/forster_2.
constexpr FacilityLook kFacilityLooks[] = {
    {eBaseBuildType::BaseBuild, "Build up the base|建设基地", "DanceGroup_Build_{0}", "DanceGroup_Build__{0}", "DanceGroup_Build",
        "DanceGroup_BaseBuildTimes", "DanceGroup_Suc_BaseBuild", &Option::f_BuildingNum, &Option::f_BuildingCurrency,
        &Option::f_BuildingValue, &Option::f_BuildingReward},
    {eBaseBuildType::FosterTree, "Care for the tree|培养神树", "DanceGroup_Foster_{0}", "new/forster_{0}", "DanceGroup_Foster",
        "DanceGroup_FosterTreeTimes", "DanceGroup_Suc_FosterTree", &Option::f_CultureNum, &Option::f_CultureCurrency,
        &Option::f_CultureValue, &Option::f_CultureReward},
    {eBaseBuildType::CleanHotSpring, "Clean the hot spring|清洁温泉", "DanceGroup_Clean_{0}", "new/clean_{0}", "DanceGroup_Clean",
        "DanceGroup_HotSpringTimes", "DanceGroup_Suc_CleanHotSpring", &Option::f_CleanNum, &Option::f_CleanCurrency,
        &Option::f_BubbleValue, &Option::f_CleanReward},
};

// A facility that has no entry gets the look of the first one, so the callers always have a valid
// reference.
const FacilityLook& LookOf(eBaseBuildType facility)
{
    const auto found = std::ranges::find(kFacilityLooks, facility, &FacilityLook::m_facility);
    return found == std::end(kFacilityLooks) ? kFacilityLooks[0] : *found;
}

} // namespace

// Has to run again for each change of facility, as the click handler holds the price and currency
// found here. If the table has no row for index, the item keeps what it showed before.
void BuildItemCtrl::InitInfo(eBaseBuildType buildType)
{
    const auto option = Config_t_dance_company_facilities::Singleton().GetConfig(static_cast<u32>(index));
    if (!option)
        return;
    const FacilityLook& look = LookOf(buildType);
    const u32 price = (*option).*look.m_price;
    const MallCurrencyType currency = (*option).*look.m_currency;
    const std::vector<TableText::RewardItem> rewards = TableText::ParseRewards((*option).*look.m_reward);
    // Only the first reward is counted, and none at all gives 0. The same number is shown here and
    // told after a success.
    m_rewardCount = rewards.empty() ? 0 : static_cast<u32>(rewards.front().ItemCount);
    titleLbl->SetKey(Format(look.m_title, index));
    iconSpr->SetSprite(Format(look.m_icon, index));
    rewardValLbl->SetText(Format("+{0}", m_rewardCount));
    buildTypeLbl->SetText(Format("{0}[47ff90]{1}", Localization::Get(look.m_word), (*option).*look.m_value));
    moneyIconSpr->SetSprite(MallCurrencySprite(currency));
    costLbl->SetText(std::to_string(price));
    useBtn->OnClick(m_life([this, buildType, currency, price] {
        if (MayDoGroupActivity(buildType, currency, price))
            m_onUsed(index);
    }));
}

/* static */ void UI_BuildBaseWnd::Open(eBaseBuildType facility, Lifetime& opener)
{
    // A window that is already there just changes its facility; it is not placed anew.
    if (auto* open = UIManager::GetUIWnd<UI_BuildBaseWnd>(UIFlag::ui_build_dg_base))
        return open->SetBaseInfo(facility);
    opener.Run(UIManager::OpenAsync(UIFlag::ui_build_dg_base, {.data = facility}), TaskHost::UI);
}

void UI_BuildBaseWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_BuildBaseWnd::Close});
    // row is the item's place in itemArray, from 0, while option is its key in the table. The
    // request needs the key, the answer needs the place.
    for (int row = 0; row < itemArray.size(); ++row)
        itemArray[row].m_onUsed.Set(m_life([this, row](int option) {
            m_used = row;
            GroupFacilities::Singleton().SendMsgUpdateFacility(m_baseBuildType, static_cast<u8>(option));
        }));
}

void UI_BuildBaseWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::DanceGroupSyncUpdateFacility, {m_shown, this, &UI_BuildBaseWnd::RefreshCountInfo});
    // The VIP event redraws the counter as well, so GetMaxCount is asked afresh then.
    Messenger::AddListener(Events::OnRefreshVIPInfo, {m_shown, this, &UI_BuildBaseWnd::RefreshCountInfo});
    Messenger::AddListener(Events::DanceGroupUpdateFacilityRes, {m_shown, this, &UI_BuildBaseWnd::SendMsgUpdateFacilityRes});
}

void UI_BuildBaseWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kBesideFacilities = 214;
    QVNormalWnd::OnShowWnd(wndData);
    // Beside the facility window the frame moves 214 to the side and drops its shade, since that
    // window has one of its own. Both are decided only here, at the time of showing.
    const bool isAlone = !UIManager::IsUIShowing(UIFlag::ui_dance_facility);
    m_shade->SetActive(isAlone);
    m_frame->SetLocalPosition({isAlone ? 0 : kBesideFacilities, 0, 0});
    FitBelowGuardianTabs(*m_frame, *m_shade);
    // Data without a facility opens the base.
    SetBaseInfo(wndData.Number<eBaseBuildType>().value_or(eBaseBuildType::BaseBuild));
}

void UI_BuildBaseWnd::SetBaseInfo(eBaseBuildType facility)
{
    // Must be set before RefreshCountInfo, which reads it.
    m_baseBuildType = facility;
    m_facilityLbl->SetKey(std::string(LookOf(facility).m_window));
    RefreshCountInfo();
    for (int row = 0; row < itemArray.size(); ++row)
        itemArray[row].InitInfo(facility);
}

void UI_BuildBaseWnd::RefreshCountInfo()
{
    // The inner text is the count and its limit, such as 2/5, and takes the place of {0} in the
    // facility's own sentence.
    tipsLbl->SetText(Format(Localization::Get(LookOf(m_baseBuildType).m_count),
        Format("{0}/{1}", GroupFacilities::Singleton().GetFacilityCountByBuildType(m_baseBuildType),
            GroupFacilities::GetMaxCount(m_baseBuildType))));
}

void UI_BuildBaseWnd::SendMsgUpdateFacilityRes(const GameMsg_S2C_DanceGroup_UpdateFacilityRes& result)
{
    // A failure tells only its code, and no reward is named.
    if (result.m_nMsgCode != 0)
        return TellCode(result.m_nMsgCode, Tell::Tip);
    TellText(Format(Localization::Get(LookOf(m_baseBuildType).m_done), itemArray[m_used].RewardCount()), Tell::Tip);
}

} // namespace Modules::UI
