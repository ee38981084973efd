/*
 * Runs the handbook's first window: buttons to the pages, cells for the award periods, a countdown
 * and some models. The table kPages ties each button by its index to a window and a check for
 * news. OnShowWnd fills the window from the config and ClientHandbook, and messages later refresh
 * the cells or the countdown. Each cell counts its complete entries, derives a reward state from
 * them and hands that state to the reward window on a tap.
 */
#include "client/progress/handbook/UI_Illustration.h"

#include "client/core/events/Messenger.h"
#include "client/core/time/Spans.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_ActivityItem)
WINDOW(UI_Illustration, ui_illustration)

namespace {

// The check is a pointer to a member function of ClientHandbook, called on its singleton. Null
// means that the page has no red dot.
struct HandbookPage {
    UIFlag m_window;
    bool (ClientHandbook::*m_hasNews)() const;
};

// In the order of the buttons.
constexpr HandbookPage kPages[] = {
    {UIFlag::ui_illcloth, &ClientHandbook::ShowClothRP},
    {UIFlag::ui_illaccessory, &ClientHandbook::ShowAccessoryRP},
    {UIFlag::ui_illride, &ClientHandbook::ShowRideRP},
    {UIFlag::ui_illwing, &ClientHandbook::ShowWingRP},
    {UIFlag::ui_illspilit, &ClientHandbook::ShowSpilitRP},
    {UIFlag::ui_illbaby, &ClientHandbook::ShowBabyRP},
    {UIFlag::ui_illshop, nullptr},
};

// Names at most two units, the larger first: 93784 seconds are 1 day, 2 hours, 3 minutes and 4
// seconds, and the text gives the day and the hours. Minutes appear only below one day, seconds
// only below one hour.
std::string TimeLeft(i64 seconds)
{
    const i64 days = seconds / kDay, hours = seconds % kDay / kHour, minutes = seconds % kHour / kMinute;
    std::string text;
    // Counts of zero are left out, and the space is added only after an earlier unit, so exactly
    // two days give a single unit.
    const auto add = [&text](i64 count, std::string_view unit) {
        if (count > 0)
            text += (text.empty() ? "" : " ") + std::to_string(count) + Localization::Get(unit);
    };
    add(days, "天");
    add(hours, "小时");
    if (days == 0)
        add(minutes, "分钟");
    if (days == 0 && hours == 0)
        add(seconds % kMinute, "秒");
    // At zero or fewer seconds no unit is added and the text is empty, so the message that the
    // period has ended replaces it.
    return Format("[4E4E4EFF]{0}[-]\n[F94545FF]{1}[-]", Localization::Get("距离本期颁奖还剩:"),
        seconds > 0 ? text : Localization::Get("已结束"));
}

// Returns a view and not a copy. ShowReward therefore makes a string of it before handing it to
// another window.
std::string_view RewardOf(const Item_t_Illustratedhandbook_activity& period)
{
    return ForOwnSex(period.f_MaleActivityReward, period.f_FemaleActivityReward);
}

} // namespace

// ---- An award period

void UI_ActivityItem::Awake() { OnClick(Object(), {this, &UI_ActivityItem::ShowReward}); }

void UI_ActivityItem::Init(const Row<Item_t_Illustratedhandbook_activity>& period)
{
    m_Config = period;
    RefreshUI();
}

// Works everything out afresh from the handbook's data, so it can run after each change. Init has
// to set m_Config first.
void UI_ActivityItem::RefreshUI()
{
    using enum IllRewardState;
    const auto isComplete = [](const Row<Collection::Entry>& entry) {
        return Collection::ProgressOf(*entry, OwnSex()).IsComplete();
    };
    const u32 wanted = m_Config->f_Conditions;
    const u32 complete = static_cast<u32>(std::ranges::count_if(m_Config->ComposeList(), isComplete));
    const bool isTaken = ClientHandbook::Singleton().ActivityIdRewardTimeDict.Find(static_cast<u8>(m_Config->f_ID)) != nullptr;
    // Taken wins over the count. With 5 wanted, 3 complete entries give UnCanGet and 5 give
    // CanGet, while a taken period stays HasGet whatever the count is.
    m_rewardState = isTaken ? HasGet : complete < wanted ? UnCanGet : CanGet;
    m_SpriteIcon->SetSprite(Format(isTaken ? "btn_get{0}_un" : "btn_get{0}", m_Config->f_ID));
    m_SpriteHave->SetActive(isTaken);
    m_SpriteCanGet->SetActive(m_rewardState == CanGet);
    // The count is capped at the goal, so 7 complete of 5 wanted reads 5/5. A taken period shows
    // its goal on both sides without looking at the count.
    m_LabPlan->SetText(Format(isTaken ? "{0}[F94545FF]{1}/{2}[-]" : "{0}[49FFC5FF]{1}/{2}[-]",
        Localization::Get(isTaken ? "已集齐" : "新品收集"), isTaken ? wanted : std::min(complete, wanted), wanted));
}

void UI_ActivityItem::ShowReward()
{
    UI_IllRewardPrevious::Create({m_Config->f_ID, std::string(RewardOf(*m_Config)), m_rewardState, false});
}

// ---- The window

/* static */ void UI_Illustration::Create(std::optional<UIFlag> hideID)
{
    const bool isOpen = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_HandBook);
    if (!Refused({{!isOpen, "图鉴暂未开启"}}))
        UIManager::Open(UIFlag::ui_illustration, {.hides = hideID.value_or(UIFlag::none)});
}

void UI_Illustration::InitWndOnAwake()
{
    m_ActivityItemList.Make(*m_periodGrid, *m_period);
    OnClick(*BtnBack, {this, &UI_Illustration::Close});
    // The buttons set the length of the loop, so kPages needs an entry for each; both have 7. The
    // window is captured by value because i changes.
    for (int i = 0; i < m_pageButtons.size(); ++i)
        OnClick(m_pageButtons[i].Object(),
            m_life([window = kPages[i].m_window] { UIManager::Open(window, {.hides = UIFlag::ui_illustration}); }));
    // This leaves the whole method, so setup that is needed without babies has to stand above it.
    if (OwnBabies::All().empty())
        return;
    // The answer arrives in a callback. A code other than 0 is told in a box and leaves the cells
    // alone; success counts the periods again with the new data.
    ClientBaby::Singleton().GetBabyBagInfo(m_life([this](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        RefreshActivityUI();
    }));
}

void UI_Illustration::RegisterMessage()
{
    Messenger::AddListener(ClientHandbook::Str_HandBookActivityReward, {m_shown, this, &UI_Illustration::showActivityReward});
    Messenger::AddListener(ClientHandbook::Str_OnGetFinishHandbookReward, m_shown([this] { RefreshActivityUI(); }));
    // ShowTimeLeft reads EndTime anew, so this message renews the countdown as well as the cells.
    Messenger::AddListener(ClientHandbook::OnHandbookKnown, m_shown([this] {
        RefreshActivityUI();
        ShowTimeLeft();
    }));
}

void UI_Illustration::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto& periods = Config_t_Illustratedhandbook_activity::Singleton().IllActivityList();
    m_ActivityItemList.Show(
        periods.size(), [&](UI_ActivityItem& item, int i) { item.Init(periods[static_cast<std::size_t>(i)]); });
    // front() needs at least one period, so an empty config falls back to the collection's
    // entries.
    m_models->Show(periods.empty() ? Collection::Entries() : periods.front()->ClothConfigs());
    ShowTimeLeft();
}

void UI_Illustration::ShowTimeLeft() { m_deadline.Show(Tip.Get(), ClientHandbook::Singleton().EndTime, &TimeLeft); }

void UI_Illustration::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_models->Clear();
    m_deadline.Stop();
}

void UI_Illustration::RefreshActivityUI()
{
    // Redraws the cells with the periods they already have. A changed list of periods needs Show,
    // as in OnShowWnd.
    m_ActivityItemList.Each([](UI_ActivityItem& item, int) { item.RefreshUI(); });
}

void UI_Illustration::showActivityReward(u32 activityID)
{
    // The cells are refreshed even if the ID has no config row; only the reward window depends on
    // that row.
    RefreshActivityUI();
    if (const auto period = Config_t_Illustratedhandbook_activity::Singleton().GetConfig(activityID))
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(RewardOf(*period)));
}

std::vector<ILittleRedPoint*> UI_Illustration::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    // The shop has no check and is skipped, so seven buttons give six dots. The check is captured
    // by value, as the dot outlives this loop.
    for (int i = 0; i < m_pageButtons.size(); ++i)
        if (const auto hasNews = kPages[i].m_hasNews)
            dots.push_back(LittleRedPoint::Create(
                eFuncOpenKey::Illustration, m_pageButtons[i], [hasNews] { return (ClientHandbook::Singleton().*hasNews)(); }));
    return dots;
}

} // namespace Modules::UI
