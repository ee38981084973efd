/*
 * Lets the player choose how often to make an activity exchange, and sends the request. The Create
 * overloads settle what is needed first: the config row and the number of exchanges already made,
 * which may have to be fetched. In the window the picker's count drives the material and reward
 * amounts through Redraw. The success message then reaches OnDone, which reports the count and
 * closes.
 */
#include "client/progress/gifts/UI_CommonExchargeWnd.h"

#include "client/config/RowParts.h"
#include "client/config/progress/ActivityTables.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_CommonExchargeWnd, ui_common_excharge, common)

namespace {

constexpr u32 kMostAtOnce = 255;

void Send(const Item_t_activity_exchange& row, u32 count, Callback<int> onDone = {})
{
    ClientActivity::Singleton().SendMsgGetActivityExchangeReward(row.f_Type, row.f_ID, count, std::move(onDone));
}

} // namespace

/* static */ void UI_CommonExchargeWnd::Create(
    const Row<Item_t_activity_exchange>& row, u32 hasExchangeCount, Callback<int> onDone)
{
    // A limit of 1 leaves nothing to choose, so the request goes out at once. Any other limit, 0
    // included, opens the window.
    if (row->f_LimitNum != 1)
        UIManager::Open(UIFlag::ui_common_excharge, {.data = CommomExchargeData{row, hasExchangeCount, std::move(onDone)}});
    else if (!Refused({{ClientItem::Singleton().GetItemAllCount(row->Material().m_nItemID) == 0, "材料不足"}}))
        Send(*row, 1, std::move(onDone));
}

/* static */ void UI_CommonExchargeWnd::Create(u32 activityType, u32 id, Callback<int> onDone)
{
    const auto row = Config_t_activity_exchange::Singleton().GetExchargeItemByID(activityType, id);
    if (!row)
        return Log::Error("Activity {0} has no exchange {1}", activityType, id);
    ClientActivity& activities = ClientActivity::Singleton();
    // The exchange count is read when this runs, not when it is made, so after a request it uses
    // the number that has just arrived.
    const auto open = [row, onDone] {
        Create(row, ClientActivity::Singleton().GetExchangeCount(row->f_Type, row->f_ID), onDone);
    };
    if (activities.IsExchangeKnown(activityType))
        open();
    else
        activities.SendMsgGetActivityExchangeInfo(activityType, activities.GetLife()(open));
}

void UI_CommonExchargeWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_count.Bind({.m_minus = BtnLess.Get(),
        .m_plus = BtnAdd.Get(),
        .m_fewest = BtnMin.Get(),
        .m_most = BtnMax.Get(),
        .m_input = InputCount.Get()});
    m_count.m_onChange.Set({this, &UI_CommonExchargeWnd::Redraw});
}

void UI_CommonExchargeWnd::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::Str_GetActivityExchangeRewardSuccessWithoutParam, {m_shown, this, &UI_CommonExchargeWnd::OnDone});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] { // The player's count stays.
        // The upper bound never falls below the chosen count. If 5 exchanges use up the material
        // and the bag changes before the success message, the range becomes 1 to 5 and OnDone
        // still reports 5.
        m_count.Set(1, std::max(static_cast<int>(CanExchargeMaxCount()), m_count.Value()), m_count.Value());
        Redraw();
    }));
}

void UI_CommonExchargeWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const auto* data = wndData.Get<CommomExchargeData>()) {
        m_exData = *data;
        SetCount(1);
    }
}

u32 UI_CommonExchargeWnd::CanExchargeMaxCount() const
{
    const RewardItemElem material = m_exData.Config->Material();
    const u32 limit = m_exData.Config->f_LimitNum;
    // Whole exchanges only: 17 held at 5 each allow 3. A material count of 0 gives 0 and avoids
    // dividing by it.
    const u32 byMaterial =
        material.m_nCount == 0 ? 0 : ClientItem::Singleton().GetItemAllCount(material.m_nItemID) / material.m_nCount;
    // A limit of 0 means no limit. With a limit of 5, 3 made and material for 4, the result is 2.
    // The inner minimum keeps the unsigned subtraction from wrapping if more were made than the
    // limit.
    return limit == 0 ? byMaterial : std::min(byMaterial, limit - std::min(limit, m_exData.HasExchargeCount));
}

void UI_CommonExchargeWnd::SetCount(u32 count)
{
    m_count.Set(1, static_cast<int>(CanExchargeMaxCount()), static_cast<int>(count));
    Redraw();
}

void UI_CommonExchargeWnd::Redraw()
{
    const auto count = static_cast<u32>(m_count.Value());
    const RewardItemElem material = m_exData.Config->Material();
    FromItem->Show(material, false, true, false);
    // What is held against what the chosen count costs: 17 held and 2 exchanges at 5 each show
    // 17/10.
    m_fromCount->SetText(
        Format("{0}/{1}", ClientItem::Singleton().GetItemAllCount(material.m_nItemID), material.m_nCount * count));
    std::vector<RewardItemElem> rewards =
        TableText::ParseRewardItems(ForOwnSex(m_exData.Config->f_RewardMale, m_exData.Config->f_RewardFemale));
    // The table gives the rewards of one exchange, so each amount is multiplied by the count.
    for (RewardItemElem& reward : rewards)
        reward.m_nCount *= count;
    ToGrid->Show(rewards);
}

void UI_CommonExchargeWnd::OnClickBtnOk()
{
    // The picker's range does not include this cap, so a larger count can be chosen and is refused
    // only here.
    if (m_exData.Config && !Refused({{m_count.Value() > static_cast<int>(kMostAtOnce), "单次购买数量不超过255"}}))
        Send(*m_exData.Config, static_cast<u32>(m_count.Value()));
}

void UI_CommonExchargeWnd::OnDone()
{
    // The success message brings no count, so the picker's value is reported, before the window
    // closes.
    m_exData.ExchangeSuccCallback(m_count.Value());
    TellKey("兑换成功", Tell::Tip);
    CloseWnd();
}

} // namespace Modules::UI
