/*
 * Shows the month's check-in days as cells, plus the progress towards the next cumulative reward.
 * ClientCheckIn holds the state; the window and its cells read it afresh whenever they redraw. A
 * tap on a cell goes back to the window, which sends the check-in or asks about a paid fill-in.
 * The replies come back through the Messenger listeners to OnAnswer, which either tells the
 * refusal or redraws and shows the rewards. The cells must be built by ShowMonth before Refresh
 * can update them.
 */
#include "client/progress/checkin/UI_CheckInWnd.h"

#include "client/config/RowParts.h"
#include "client/config/progress/CalendarTables.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Cell_CheckInItem)
WINDOW(UI_CheckInWnd, ui_checkin)

namespace {

constexpr std::string_view kRefusal = "MsgCode:{0}"; // A refused fill-in or reward. Without such a text the code's own serves.

} // namespace

// ---- A day

void UI_Cell_CheckInItem::Show(const Row<Item_t_check>& day, UI_CheckInWnd& wnd)
{
    m_day = day;
    m_CheckInWnd = &wnd;
    const TableText::RewardItem& reward = day->Reward(ClientPlayer::Singleton().RoleInfo()->RoleSex() == Sex_Type::Boy);
    const auto item = ClientItemData::CreateItem(reward.ItemID, static_cast<u32>(reward.ItemCount));
    m_LabelCount->SetText(std::to_string(reward.ItemCount));
    // The number is hidden for a single item and shown from 2 upwards.
    m_LabelCount->Object().SetActive(reward.ItemCount >= 2);
    // A VIP limit of 0 means that the day has no VIP bonus to announce.
    m_VipTips->SetActive(day->f_VIPLimit != 0);
    m_LabelVipLevel->SetText(Format(Localization::Get("CheckIn_VipDouble"), day->f_VIPLimit));
    if (item)
        m_IconElem.Show(*m_TxIcon, ItemPicture(item->ConfigData()));
    OnClick(Object(), m_life([item] { UI_ItemInfoWnd::Create(item); }));
    OnClick(*m_ButtonTips, {this, &UI_Cell_CheckInItem::OnClickSelf});
    RefreshState();
}

void UI_Cell_CheckInItem::RefreshState()
{
    using enum CheckInItemState;
    // The state is asked for on each call, so Refresh can update a cell without passing the day to
    // it again.
    const CheckInItemState state = ClientCheckIn::Singleton().GetStateByDay(m_day->f_Days);
    m_AlreadySignedIn->SetActive(state == AlreadyCheckIn);
    m_ButtonTips->SetActive(state == CheckIn || state == FillCheckIn);
    // The last sprite serves every state other than filled in or already checked in, the day open
    // for check-in included.
    m_SpriteState->SetSprite(state == FillCheckIn ? "sprite_2" : state == AlreadyCheckIn ? "sprite_3" : "sprite_4");
    m_LabelState->SetText(
        state == FillCheckIn ? Localization::Get("补签") : Format(Localization::Get("Day {0}|{0}天"), m_day->f_Days));
    TweenColor& pulse = Object().Need<TweenColor>();
    pulse.SetEnabled(state == CheckIn);
    // The tween may stop halfway through its colours, so a cell that no longer pulses is set back
    // to plain white.
    if (state != CheckIn)
        Object().Need<UISprite>().SetColor({1, 1, 1, 1});
}

void UI_Cell_CheckInItem::OnClickSelf()
{
    // The tap area is active only for CheckIn and FillCheckIn, so the other branch means an
    // ordinary check-in. DoCheckIn still tests for itself whether it is allowed.
    if (ClientCheckIn::Singleton().GetStateByDay(m_day->f_Days) == CheckInItemState::FillCheckIn)
        m_CheckInWnd->DoFillCheckIn(m_day->f_Days);
    else
        m_CheckInWnd->DoCheckIn();
}

// ---- The window

void UI_CheckInWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_CheckInWnd::OnClickBtnClose});
    m_BtnAccAward->OnClick(m_life([] { ClientCheckIn::Singleton().GetCumulativeReward(); }));
    m_ListItem.Make(*m_CellParent, *m_dayPattern);
}

void UI_CheckInWnd::RegisterMessage()
{
    // This reply carries a single reward, which is wrapped in a list to fit OnAnswer. It passes no
    // refusal key, so code 12 looks up the text "12", while the two listeners below look up
    // "MsgCode:12".
    Messenger::AddListener(CheckInCommonDef::Str_OnCheckInRes,
        m_shown([this](const GameMsg_S2C_CheckIn& reply) { OnAnswer(reply.m_nMsgCode, {reply.m_ItemReward}); }));
    Messenger::AddListener(CheckInCommonDef::Str_OnFillCheckInRes,
        m_shown([this](const GameMsg_S2C_FillCheckIn& reply) { OnAnswer(reply.m_nMsgCode, reply.m_ItemReward, kRefusal); }));
    Messenger::AddListener(CheckInCommonDef::Str_OnGetCumulativeReward,
        m_shown([this](const GameMsg_S2C_CheckIn_Reward& reply) { OnAnswer(reply.m_nMsgCode, reply.m_ItemReward, kRefusal); }));
    Messenger::AddListener(CheckInCommonDef::Str_OnCheckInInfo, {m_shown, this, &UI_CheckInWnd::Refresh});
    // A new day may also start a new month, so the title and the cells are rebuilt, not just
    // refreshed.
    Messenger::AddListener(OnNewDay, {m_shown, this, &UI_CheckInWnd::ShowMonth});
}

void UI_CheckInWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The calendar is drawn first, from the state known now. The reply to the check-in below then
    // redraws it through OnAnswer.
    ShowMonth();
    if (!ClientCheckIn::Singleton().IsCheckIn())
        DoCheckIn();
}

void UI_CheckInWnd::ShowMonth()
{
    m_LabelTitle->SetKey(Format("CheckInAtMonth_{0}", ClientCheckIn::CurrentMonth()));
    const Rows<Item_t_check> days = ClientCheckIn::GetCurrentMonthCheckInInfo();
    m_ListItem.Show(days.size(), [&](UI_Cell_CheckInItem& cell, int i) { cell.Show(days[i], *this); });
    Refresh();
}

void UI_CheckInWnd::OnClickBtnClose()
{
    // Read before Close, so that the value does not depend on what closing does to it.
    const UIFlag previous = PreUIID();
    Close();
    if (previous != UIFlag::none)
        UIManager::Open(previous);
}

void UI_CheckInWnd::ShowCumulativeRewardUI()
{
    const ClientCheckIn& checkIn = ClientCheckIn::Singleton();
    const CheckInCumulativeReward next = checkIn.GetCurrentCumulativeRewardProgress();
    // Without a next reward there is no config to read below, so only the award list is cleared.
    if (!next.m_Config)
        return m_AccAwards->Clear();
    // Capped at the goal: 12 days towards a goal of 10 show as 10/10 and a full bar, while 4 days
    // show as 4/10 and 0.4. The cap also lets the button test below use equality.
    const u32 done = std::min<u32>(checkIn.TotalCheckInCount(), next.m_DaysCount);
    m_LabelAccCount->SetText(Format("{0}[F9F530]/{1}[-]", done, next.m_DaysCount));
    m_accProgress->Set(static_cast<float>(done) / static_cast<float>(next.m_DaysCount));
    m_AccAwards->ShowBySex(next.m_Config->f_RewardMale, next.m_Config->f_RewardFemale, next.IsGet);
    m_BtnAccAward->SetOn(!next.IsGet && done == next.m_DaysCount);
}

void UI_CheckInWnd::Refresh()
{
    ShowCumulativeRewardUI();
    m_LabelAlreadyCheckInTips->SetActive(ClientCheckIn::Singleton().IsCheckIn());
    m_ListItem.Each([](UI_Cell_CheckInItem& cell, int) { cell.RefreshState(); });
}

void UI_CheckInWnd::DoCheckIn()
{
    if (ClientCheckIn::Singleton().IsCheckIn())
        return Log::Error("DoCheckIn Error! IsCheckIn == true!");
    ClientCheckIn::Singleton().CheckIn();
}

void UI_CheckInWnd::DoFillCheckIn(u32 day)
{
    const ClientCheckIn& checkIn = ClientCheckIn::Singleton();
    // Today's own check-in has to come first, and fill-in prices must exist before one is
    // calculated.
    if (Refused({{!checkIn.IsCheckIn(), "CheckIn_FillCheckIn", Tell::Box},
            {!ClientCheckIn::HasFillCheckInPrices(), "You can't catch up on missed days now.|现在无法补签。", Tell::Box}}))
        return;
    // The number of days to pay for, not the day tapped: day 10 with 6 check-ins so far gives 4.
    // The subtraction is signed because day 5 with 6 check-ins must give -1 and be caught below,
    // not wrap to a huge count.
    const i32 days = static_cast<i32>(day) - static_cast<i32>(checkIn.TotalCheckInCount());
    if (days <= 0)
        return Log::Error("DoFillCheckIn Error! want to CheckIn Days:{0}", day);
    const u32 price = checkIn.CalculateFillCheckInPrices(days);
    // Days and price are copied, so what the player confirms is what gets checked and sent. The
    // gems are checked only after the confirmation.
    const auto fill = [days, price] {
        if (Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, price))
            ClientCheckIn::Singleton().FillCheckIn(static_cast<u32>(days));
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("CheckIn_UseGemFillCheckIn"), price, days), m_shown(fill));
}

void UI_CheckInWnd::OnAnswer(u32 code, const std::vector<RewardItemElem>& rewards, std::string_view refusalKey)
{
    // Code 0 is success. For other codes a text under the given key wins, and TellCode handles
    // those that have none.
    if (const std::string key = Format(refusalKey, code); code != 0 && Localization::Has(key))
        return TellKey(key, Tell::Box);
    if (code != 0)
        return TellCode(code, Tell::Box);
    Refresh();
    UI_ItemRewardWnd::Create(rewards);
}

} // namespace Modules::UI
