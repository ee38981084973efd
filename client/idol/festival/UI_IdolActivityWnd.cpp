/*
 * Runs the idol road event window, with a tab for drops, one for exchanges and one for handing
 * items in against a capped reward. The tabs fill themselves from the config tables and redraw
 * from the counts in ClientItem and ClientActivity when the bag changes or the server answers. In
 * the recycle tab each row holds a chosen count and reports changes to its parent, which sums them
 * up for the slider and the checks before sending. The window itself checks repeatedly which
 * activities are open, updates their times and closes when one that was open ends.
 */
#include "client/idol/festival/UI_IdolActivityWnd.h"

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/gifts/UI_CommonExchargeWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/settings/Setting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/UIContinuousClick.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolActivityWnd, ui_idol_activity, ui_idol)
COMPONENT(UI_IdolActivity_TabDrop)
COMPONENT(UI_IdolActivity_TabExchange)
COMPONENT(UI_IdolActivity_TabRecycle)
COMPONENT(UI_IdolActivity_ExchargeItem)
COMPONENT(UI_IdolActivity_RecycleItem)

namespace {

// The position here is also the index of the tab in m_names, m_times, m_isShown and TagManger, so
// the order has to match the layout.
constexpr u32 kTabs[] = {ClientActivity::kIdolRoadDrop, ClientActivity::kIdolRoadExchange, ClientActivity::kIdolRoadRecycle};

Row<Item_t_activity> ActivityOf(u32 id) { return Config_t_activity::Singleton().GetConfig(id); }
Row<Item_t_activity_idolroad_constant> Constants() { return Config_t_activity_idolroad_constant::Singleton().FirstRow(); }

void ShowTime(UILabel& label, u32 activity)
{
    // Without a config row the label keeps the text it had.
    if (const Row<Item_t_activity> row = ActivityOf(activity))
        label.SetText(row->f_StartTime());
}

} // namespace

// ---- What drops

void UI_IdolActivity_TabDrop::Awake()
{
    ShowTime(*ActivityTime, ClientActivity::kIdolRoadDrop);
    if (const Row<Item_t_activity> row = ActivityOf(ClientActivity::kIdolRoadDrop))
        ActivityDetail->SetText(row->f_Detail());
    const u32 today = ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nDropNum;
    const Row<Item_t_idolroad_event> event = Config_t_idolroad_event::Singleton().FirstRow();
    // The event row names a drop group, and the first row of that group supplies the item to show.
    // Without an event there is no group to look up.
    const Row<Item_t_drop> drop =
        event ? Config_t_drop::Singleton().FirstRow(&Item_t_drop::f_DropId, event->f_SpecialDrop) : nullptr;
    GoodItem->ShowActivityTag(true);
    if (drop && !drop->DropData().empty()) {
        // Only the item and its hold time come from the table; the number on it is what the player
        // has got today.
        const TableText::RewardItem& item = drop->DropData().front();
        GoodItem->ShowItem(item.ItemID, static_cast<i32>(today), item.HoldTime, {.m_count = true});
    }
    // Without a constants row the limit reads 0.
    const u32 most = Constants() ? TableText::ParseRewardItem(Constants()->f_Activity_Drop_Limit).m_nCount : 0;
    TodayDrop->SetText(Format(Localization::Get("[000000]今日掉落数量：[-][ff0000]{0}/{1}[-]"), today, most));
}

// ---- Exchanges

void UI_IdolActivity_ExchargeItem::Awake()
{
    m_itemList.Make(*Grid, *m_rewardPattern);
    OnClick(BtnExcharge->Object(), {this, &UI_IdolActivity_ExchargeItem::OnClickExcharge});
    TipToggle->m_onChange.Add(m_life([this](UIToggle* toggle) {
        // The choice is saved under the row's own key and per server. Before ShowItem there is no
        // row and so no key.
        if (m_config)
            Setting<bool>(m_config->PreferencesKey(), false, SettingScope::Server).Set(toggle->Value());
    }));
}

void UI_IdolActivity_ExchargeItem::OnEnable()
{
    Messenger::AddListener(MessengerEventDef::Str_GetActivityExchangeRewardSuccess,
        {ActiveLife(), this, &UI_IdolActivity_ExchargeItem::OnExchanged});
    FollowBag({ActiveLife(), this, &UI_IdolActivity_ExchargeItem::RefreshUI});
}

std::string_view UI_IdolActivity_ExchargeItem::Rewards() const
{
    // Both the cells and the reward window take their list from here, so what is promised and what
    // is announced agree. It needs m_config to be set.
    return ForOwnSex(m_config->f_RewardMale, m_config->f_RewardFemale);
}

void UI_IdolActivity_ExchargeItem::ShowItem(const Item_t_activity_exchange& config)
{
    // Only the address is kept, so the row has to outlive the cell; the tab passes rows of the
    // config table.
    m_config = &config;
    TipToggle->Set(Setting<bool>(config.PreferencesKey(), false, SettingScope::Server).Get(), false);
    const RewardItemElem material = config.Material();
    FromItem->ShowItem(material.m_nItemID, static_cast<i32>(material.m_nCount), material.m_nMatune, {.m_count = true});
    RefreshUI();
    const std::vector<TableText::RewardItem> rewards = TableText::ParseRewards(Rewards());
    m_itemList.Show(rewards.size(),
        [&](UI_Idol_GoodItemBase& cell, int i) { cell.ShowItem(rewards[static_cast<std::size_t>(i)], {.m_count = true}); });
}

void UI_IdolActivity_ExchargeItem::RefreshUI()
{
    // A bag change can reach the cell before ShowItem has given it a row.
    if (!m_config)
        return;
    const RewardItemElem material = m_config->Material();
    const u32 owned = ClientItem::Singleton().GetItemAllCount(material.m_nItemID);
    const u32 done = ClientActivity::Singleton().GetExchangeCount(m_config->f_Type, m_config->f_ID), limit = m_config->f_LimitNum;
    // A limit of 0 means no limit. With a limit of 5 the button stays after 4 exchanges and goes
    // after the fifth.
    const bool isOpen = limit == 0 || done < limit;
    // Too little material only turns the button grey; a used-up limit hides it.
    BtnExcharge->SetSprite(owned < material.m_nCount ? "festival/grey" : "festival/yellow");
    BtnExcharge->Object().SetActive(isOpen);
    HasItemCount->SetText(Format("{0}/{1}", owned, material.m_nCount));
    TipLabel->SetText(limit == 0 ? Localization::Get("无兑换限制") : Format("{0}/{1}", done, limit));
    ExchargeLabel->SetKey(isOpen ? "兑换" : "已兑换");
}

void UI_IdolActivity_ExchargeItem::OnClickExcharge()
{
    const RewardItemElem material = m_config->Material();
    // A grey button can still be tapped, so the amount is checked again here against the current
    // bag.
    if (ClientItem::Singleton().GetItemAllCount(material.m_nItemID) >= material.m_nCount)
        UI_CommonExchargeWnd::Create(m_config, ClientActivity::Singleton().GetExchangeCount(m_config->f_Type, m_config->f_ID));
}

void UI_IdolActivity_ExchargeItem::OnExchanged(u16 activityID, u16 exchangeID, u8 count)
{
    // Each cell hears about each exchange. One of another activity is ignored, one of the same
    // activity redraws the cell, and only the cell with the matching id goes on to announce the
    // reward.
    if (!m_config || activityID != m_config->f_Type)
        return;
    RefreshUI();
    if (exchangeID != m_config->f_ID)
        return;
    std::vector<RewardItemElem> rewards = TableText::ParseRewardItems(Rewards());
    // The table gives the reward for a single exchange, so three exchanges of a reward of 2 are
    // announced as 6.
    for (RewardItemElem& reward : rewards)
        reward.m_nCount *= count;
    UI_ItemRewardWnd::Create(std::move(rewards));
}

void UI_IdolActivity_TabExchange::Awake()
{
    ShowTime(*ActivityTime, ClientActivity::kIdolRoadExchange);
    m_itemList.Make(*Grid, *m_rowPattern);
    const auto& rows = Config_t_activity_exchange::Singleton().GetItemsByActivityType(ClientActivity::kIdolRoadExchange);
    m_itemList.Show(
        rows.size(), [&](UI_IdolActivity_ExchargeItem& cell, int i) { cell.ShowItem(*rows[static_cast<std::size_t>(i)]); });
}

// ---- What is handed in

void UI_IdolActivity_RecycleItem::Awake()
{
    m_count.Bind({.m_minus = BtnLess.Get(), .m_plus = BtnSelf.Get()});
    for (SceneObject* button : {BtnLess.Get(), BtnSelf.Get()}) {
        UIContinuousClick& click = UIContinuousClick::Get(*button);
        click.thresholdValue = 0.2f;
        click.firstInterval = click.minInterval = 0.1f;
    }
    // Stepping with the buttons does not pass through SetRecycleCount, so the label and the
    // parent's sum are renewed from here.
    m_count.m_onChange.Set({this, &UI_IdolActivity_RecycleItem::RefreshRecycleLabel});
}

void UI_IdolActivity_RecycleItem::InitItem(const Item_t_activity_idolroad_recycle& config, UI_IdolActivity_TabRecycle& parent)
{
    // The row and the parent have to be in place before SetRecycleCount below, which reads the
    // item's id for the limit and then calls the parent.
    m_config = &config;
    m_parent = &parent;
    m_singleValue = TableText::ParseRewardItem(config.f_Recovery_Reward).m_nCount;
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(config.f_ItemID)) {
        ItemName->SetText(item->f_Name());
        m_icon.Show(*ItemIcon, ItemPicture(item));
    }
    SetRecycleCount(0);
}

u32 UI_IdolActivity_RecycleItem::ItemID() const { return m_config->f_ItemID; }
u32 UI_IdolActivity_RecycleItem::RecycleLimited() const { return ClientItem::Singleton().GetItemAllCount(m_config->f_ItemID); }

void UI_IdolActivity_RecycleItem::SetRecycleCount(u32 count)
{
    // The upper bound is read from the bag on each call, so setting a count also brings the range
    // up to date.
    m_count.Set(0, static_cast<int>(RecycleLimited()), static_cast<int>(count));
    RefreshRecycleLabel();
}

void UI_IdolActivity_RecycleItem::RefreshRecycleLabel()
{
    RecycleLable->SetText(Format("{0}/{1}", RecycleCount(), RecycleLimited()));
    BtnLess->SetActive(RecycleCount() > 0);
    // Each change of a count ends here, which keeps the parent's sum, slider and buttons in step
    // with the rows.
    m_parent->UpdateSliderValue();
}

void UI_IdolActivity_TabRecycle::Awake()
{
    OnClick(BtnOneKey->Object(), {this, &UI_IdolActivity_TabRecycle::OnClickOneKey});
    OnClick(BtnRecycle->Object(), {this, &UI_IdolActivity_TabRecycle::OnClickRecycle});
    ShowTime(*ActivityTime, ClientActivity::kIdolRoadRecycle);
    if (const Row<Item_t_activity> row = ActivityOf(ClientActivity::kIdolRoadRecycle))
        RecycleTypeName->SetText(row->f_Detail());
    // Read before the rows are made, since each InitItem already redraws the slider against this
    // limit.
    if (Constants())
        m_maxRecycleValue = TableText::ParseRewardItem(Constants()->f_Recovery_Reward_Limit).m_nCount;
    // Has to stay a reference: the cells keep the addresses of these rows, and a local copy would
    // leave them dangling.
    const auto& rows = Config_t_activity_idolroad_recycle::Singleton().Array;
    NoneRecycleTip->SetActive(rows.empty());
    ScrollView->SetActive(!rows.empty());
    m_itemList.Make(*Grid, *m_rowPattern);
    m_itemList.Show(
        rows.size(), [&](UI_IdolActivity_RecycleItem& cell, int i) { cell.InitItem(rows[static_cast<std::size_t>(i)], *this); });
    // With no rows nothing has drawn the slider yet; with rows this sums them once all are filled.
    UpdateSliderValue();
    // The first row decides which reward is pictured, and front() on an empty list would be
    // undefined.
    if (rows.empty())
        return;
    const u32 reward = TableText::ParseRewardItem(rows.front().f_Recovery_Reward).m_nItemID;
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(reward))
        m_icon.Show(*RecycleTexture, ItemPicture(item));
}

void UI_IdolActivity_TabRecycle::OnEnable()
{
    Messenger::AddListener(
        MessengerEventDef::Str_RecycleIdolItemsSuccess, {ActiveLife(), this, &UI_IdolActivity_TabRecycle::OnRecycled});
    FollowBag({ActiveLife(), this, &UI_IdolActivity_TabRecycle::Recount});
}

/// Some of the pile may have been exchanged meanwhile, and the server may have told what was paid already.
void UI_IdolActivity_TabRecycle::Recount()
{
    // Each row gets its own count again, only to renew its range from the bag. The call after it
    // matters when there are no rows to trigger a redraw.
    m_itemList.Each([](UI_IdolActivity_RecycleItem& row, int) { row.SetRecycleCount(row.RecycleCount()); });
    UpdateSliderValue();
}

bool UI_IdolActivity_TabRecycle::IsFull() const
{
    // Looks only at what has been paid already, not at the chosen counts, so choosing too much
    // does not lock the buttons. A limit of 0 counts as full.
    return m_itemList.Count() == 0 || ClientActivity::Singleton().HasRecycleRewardCount >= m_maxRecycleValue;
}

void UI_IdolActivity_TabRecycle::UpdateSliderValue()
{
    // Summed anew from all rows instead of adjusted, so it cannot drift. OnClickRecycle relies on
    // this value.
    m_wantRecycleValue = 0;
    m_itemList.Each([this](const UI_IdolActivity_RecycleItem& row, int) { m_wantRecycleValue += row.Value(); });
    const u32 total = ClientActivity::Singleton().HasRecycleRewardCount + m_wantRecycleValue;
    // With a limit of 100, 60 paid and 50 chosen, this shows 110/100 in red while the slider stops
    // at its end. Exactly 100 stays black.
    RecycleSliderLabel->SetText(
        Format("[{0}]{1}/{2}[-]", m_maxRecycleValue < total ? "ff0000" : "000000", total, m_maxRecycleValue));
    if (m_maxRecycleValue != 0)
        RecycleSlider->Set(std::min(static_cast<float>(total) / static_cast<float>(m_maxRecycleValue), 1.0f));
    BtnOneKey->SetSprite(IsFull() ? "festival/grey" : "festival/yellow");
    BtnRecycle->SetSprite(IsFull() ? "festival/grey" : "festival/blue");
}

// Fills the limit greedily in row order and returns one count per row. With a limit of 100, three
// items worth 20 all fit and leave 40; of ten worth 15, 40 / 15 = 2 fit and leave 10 for the next
// row.
std::vector<u32> UI_IdolActivity_TabRecycle::GetMaxValue(u32 limit) const
{
    std::vector<u32> counts;
    m_itemList.Each([&](const UI_IdolActivity_RecycleItem& row, int) {
        const u32 owned = row.RecycleLimited(), value = row.SingleValue();
        // The product is taken in 64 bits, as a large pile could overflow 32. A value of 0 always
        // fits, so the division below never sees it.
        const bool fits = u64{owned} * value <= limit;
        counts.push_back(fits ? owned : limit / value);
        // The count just added never costs more than what is left, so this cannot wrap below zero.
        limit -= counts.back() * value;
    });
    return counts;
}

void UI_IdolActivity_TabRecycle::OnClickOneKey()
{
    if (IsFull())
        return;
    // IsFull has ruled out a paid amount at or above the limit, so the difference is positive. The
    // result replaces counts chosen by hand and does not add to them.
    const std::vector<u32> counts = GetMaxValue(m_maxRecycleValue - ClientActivity::Singleton().HasRecycleRewardCount);
    m_itemList.Each([&](UI_IdolActivity_RecycleItem& row, int i) { row.SetRecycleCount(counts[static_cast<std::size_t>(i)]); });
}

void UI_IdolActivity_TabRecycle::OnClickRecycle()
{
    const u32 total = ClientActivity::Singleton().HasRecycleRewardCount + m_wantRecycleValue;
    // A full tab stays silent, while the other two cases tell the player why. With a limit of 100
    // and 60 paid, choosing 40 goes through and 41 is refused.
    if (!IsFull() && !Refused({{m_maxRecycleValue < total, "回收超限"}, {m_wantRecycleValue == 0, "请先添加要回收的物品"}}))
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("你确定要回收吗？"), {this, &UI_IdolActivity_TabRecycle::SendRecycle});
}

void UI_IdolActivity_TabRecycle::SendRecycle()
{
    std::vector<RewardItemElem> pile;
    // The counts are read when the player confirms, not when the question is asked. Rows at 0 are
    // left out.
    m_itemList.Each([&](const UI_IdolActivity_RecycleItem& row, int) {
        if (row.RecycleCount() != 0)
            pile.push_back({row.ItemID(), row.RecycleCount(), -1});
    });
    ClientActivity::Singleton().SendMsgRecycleItems(std::move(pile));
}

void UI_IdolActivity_TabRecycle::OnRecycled(const std::vector<RewardItemElem>& rewards)
{
    UI_ItemRewardWnd::Create(rewards);
    // Each row starts again from 0 with a fresh limit, so the same choice is not sent twice by a
    // second tap.
    m_itemList.Each([](UI_IdolActivity_RecycleItem& row, int) { row.SetRecycleCount(0); });
}

// ---- The window

void UI_IdolActivityWnd::InitWndOnAwake()
{
    m_background.Show(*BgTexture, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "idol_road_festical"));
    m_panel.Show(*WndTexture, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "idol_road_popwnd"));
    OnClick(*BtnClose, {this, &UI_IdolActivityWnd::Close});
    if (Constants())
        TopTitle->SetText(Constants()->f_Activity_Name());
    for (int i = 0; i < m_names.size(); ++i)
        if (const Row<Item_t_activity> row = ActivityOf(kTabs[i]))
            for (UILabel* label : {&m_names[i], &m_selectedNames[i]})
                label->SetText(row->f_Name());
}

void UI_IdolActivityWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Cleared together with the tabs, because RefreshActivityState acts only on differences. Each
    // open activity then counts as new and turns its tab on, and one that is closed from the start
    // does not close the window.
    m_isShown = {};
    for (int i = 0; i < m_names.size(); ++i)
        TagManger->SetTagStatus(i, false);
    Every(0, 1, {m_shown, this, &UI_IdolActivityWnd::RefreshActivityState});
    // Called directly as well, since m_isShown has to be filled before the first open tab is
    // looked for. If none is open, no tab is selected.
    RefreshActivityState();
    const auto first = std::ranges::find(m_isShown, true);
    if (first != m_isShown.end())
        TagManger->SetSelectedIndex(static_cast<int>(first - m_isShown.begin()));
}

void UI_IdolActivityWnd::RefreshActivityState()
{
    constexpr i64 kSeason = 90 * 86'400; // Longer ones have no countdown.
    const DateTime now = ServerClock::CurDtServerTime();
    for (int i = 0; i < m_names.size(); ++i) {
        const Row<Item_t_activity> row = ActivityOf(kTabs[i]);
        const bool isOpen = row && row->IsOpen(now);
        // Stores the new state and compares it with the old in one step. A change to closed can
        // only follow an earlier open state, so it means that the activity ended while the window
        // was up.
        if (std::exchange(m_isShown[static_cast<std::size_t>(i)], isOpen) != isOpen) {
            TagManger->SetTagStatus(i, isOpen);
            if (!isOpen)
                return Close();
        }
        if (!isOpen)
            continue;
        const i64 seconds = static_cast<i64>(row->EndTime() - now);
        // Shorter periods show the time left, and from 90 days on the text of the start time takes
        // its place.
        const std::string left = seconds < kSeason ? GetTime(seconds) : row->f_StartTime();
        m_times[i].SetText(left);
        m_selectedTimes[i].SetText(left);
    }
}

/* static */ std::string UI_IdolActivityWnd::GetTime(i64 seconds)
{
    // Hours are not split into days: 200000 seconds give 55:33:20, and 89 days give 2136:00:00.
    return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

} // namespace Modules::UI
