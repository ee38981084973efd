/*
 * Shows the seven-day fight as a turntable of days with two panels that replace each other: the
 * quests of one day, or the stars and their box. Opening the window requests fresh data and holds
 * back its display until the answer arrives, which then turns the table to today. Clicks on stars
 * and the box only send requests through ClientSevenDays; its events bring the results back and
 * cause the redraw. Quest events redraw the selected day, and a successful box request runs a
 * timed animation before the reward window opens.
 */
#include "client/progress/sevendays/UI_SevenDaysOfBattleWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/QuestEvents.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_SevenDaysBattleWidget)
WINDOW(UI_SevenDaysOfBattleWnd, ui_seven_days_of_battle)

namespace {

/// The turntable's angles that bring each day to the right.
constexpr float kAngleOfDay[] = {-90, -35, 20, 75, 120, 170, 225};

Own<ImageAssetItem> ActivityPicture(std::string_view name) { return New<ImageAssetItem>(UIManager::ActivityBg, name, false); }

} // namespace

// Selection takes precedence over being open in the choice of sprite, but the label still follows
// the day alone. With DayNum at 3 and day 3 selected, day 2 gets the open sprite, and day 5 gets
// the closed sprite and its label.
void UI_SevenDaysBattleWidget::Show(bool isSelected)
{
    const bool isOpen = ClientSevenDays::Singleton().DayNum() >= dayid;
    m_LabelIsOpen->SetActive(!isOpen);
    m_SpriteBack->SetSprite(isSelected ? "days_select" : isOpen ? "btn_days_open" : "btn_days_not_open");
}

// Replaces the rotation each time, so the handlers that turn m_TurnBottom need not turn the days
// back themselves.
void UI_SevenDaysBattleWidget::LateUpdate() { Object().SetRotation(Quat(1, 0, 0, 0)); }

/* static */ void UI_SevenDaysOfBattleWnd::Create() { UIManager::Open(UIFlag::ui_seven_days_of_battle); }

void UI_SevenDaysOfBattleWnd::InitWndOnAwake()
{
    constexpr float kDegreesForEachDrag = 4.5f;
    QVNormalWnd::InitWndOnAwake();
    OnClick(*Btn_Close, {this, &UI_SevenDaysOfBattleWnd::Close});
    OnClick(*m_BtnUltimateAward, {this, &UI_SevenDaysOfBattleWnd::OnClickUltimateAward});
    // The click only sends the request. The animation starts from clientSevenDaysFightRewardRes,
    // once the server has accepted it.
    OnClick(*m_Box, m_life([] { ClientSevenDays::Singleton().SendActivitySevenFightReward(); }));
    // Each drag event turns the table by a fixed 4.5 degrees; only the sign of the vertical
    // movement matters, not its length. Twenty events in one direction thus turn it by 90 degrees.
    const auto turn = [this](SceneObject*, const Vec2& pixels) {
        const float degrees = pixels.y > 0 ? kDegreesForEachDrag : -kDegreesForEachDrag;
        m_TurnBottom->SetLocalAngles(m_TurnBottom->LocalAngles() + Vec3(0, 0, degrees));
    };
    UIEventListener::Get(*m_TurnBottom).m_onDrag.Add(m_life(turn));
    // The days take the same drag handler as the table, so a drag that begins on a day turns it
    // too. As they also react to clicks, DragIsNoTap keeps the two gestures apart.
    for (const Ref<UI_SevenDaysBattleWidget>& day : m_ListDays) {
        OnClick(day->Object(), m_life([this, id = day->dayid] { ShowDay(id); }));
        UIEventListener::Get(day->Object()).m_onDrag.Add(m_life(turn));
        DragIsNoTap(day->Object());
    }
    m_ListTaskCell.Make(*m_TaskGrid, *m_taskPattern);
}

void UI_SevenDaysOfBattleWnd::RegisterMessage()
{
    using Events = ClientSevenDays;
    Messenger::AddListener(MessengerEventDef::SubmitQuestRes, {m_shown, this, &UI_SevenDaysOfBattleWnd::SubmitQuestRes});
    Messenger::AddListener(MessengerEventDef::RefreshTaskInfo, {m_shown, this, &UI_SevenDaysOfBattleWnd::RefreshQuests});
    Messenger::AddListener(Events::clientSevenDaysGetDataRes, {m_shown, this, &UI_SevenDaysOfBattleWnd::onGetSevenDataRes});
    Messenger::AddListener(Events::clientSevenDaysFightLightRes, {m_shown, this, &UI_SevenDaysOfBattleWnd::OnLit});
    // Success hands the rewards to the animation, which gives them to the reward window only at
    // its end. A refusal shows its code and leaves the stars as they are.
    Messenger::AddListener(
        Events::clientSevenDaysFightRewardRes, m_shown([this](u32 code, const std::vector<RewardItemElem>& rewards) {
            if (code == 0)
                m_shown.Run(ShowFinalReward(UnseenRewards(rewards)));
            else
                TellCode(code, Tell::Tip);
        }));
}

void UI_SevenDaysOfBattleWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The window is marked as not ready before the request goes out, and onGetSevenDataRes marks
    // it ready. The delayed check uses that same mark to tell whether an answer came, and closes
    // the window if none did.
    SetReadyShow(false);
    ClientSevenDays::Singleton().SendGetActivitySevenFight();
    After(TimedRequest::kPatience, m_shown([this] {
        if (ReadyShow())
            return;
        TellKey("Request_NoAnswer", Tell::Tip);
        Close();
    }));
}

// These two lists name all the picture and effect slots of the window. A new slot has to be added
// here to be cleared on hiding as well.
void UI_SevenDaysOfBattleWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    for (ImageSlot* picture : {&m_assetRightPic, &m_assetUltimateAwardPic})
        picture->Clear();
    for (EffectSlot* effect : {&m_assetArrows, &m_assetCollect, &m_assetBox})
        effect->Clear();
}

void UI_SevenDaysOfBattleWnd::onGetSevenDataRes()
{
    // The clamp keeps the index within the angle table: day 0, before the server has told it,
    // becomes 1, and day 9 becomes 7. Day 3 reads index 2 and turns the table to 20 degrees. This
    // runs for each data answer, so one that arrives after a new day also takes an open window to
    // the new today.
    const u32 today = std::clamp<u32>(ClientSevenDays::Singleton().DayNum(), 1, ClientSevenDays::kStars);
    SetReadyShow(true);
    m_TurnBottom->SetLocalAngles({0, 0, kAngleOfDay[today - 1]});
    ShowDay(today);
}

// Switches to the day panel and fills it. Days still to come can be chosen too; they show their
// hint and a preview of their quests.
void UI_SevenDaysOfBattleWnd::ShowDay(u32 day)
{
    m_SelectedID = day;
    m_WidgetC->SetActive(true);
    m_WidgetC_Ultimate->SetActive(false);
    for (const Ref<UI_SevenDaysBattleWidget>& widget : m_ListDays)
        widget->Show(widget->dayid == day);
    // A day missing from the table is shown through an empty row, which spares the code below a
    // null check. That row is a local, so no pointer to it may be kept after the call.
    const Row<Item_t_activity_7day_fight> known = Config_t_activity_7day_fight::Singleton().GetConfig(day);
    const Item_t_activity_7day_fight none{};
    const Row<Item_t_activity_7day_fight> row = known ? known : &none;
    m_TxRightPic->Object().SetActive(!row->f_Pic.empty());
    if (!row->f_Pic.empty())
        m_assetRightPic.Show(*m_TxRightPic, ActivityPicture(row->f_Pic));

    const bool isOpen = ClientSevenDays::Singleton().DayNum() >= day;
    m_LableHiht->Object().SetActive(!isOpen);
    m_LableHiht->SetText(Format(Localization::Get("SevenDaysLoginHiht"), day));
    // Quest ids without a table row are dropped first, so the cell index i counts the quests found
    // and need not match the position in TaskId.
    Rows<Item_t_quest> quests;
    for (const u32 id : row->TaskId())
        if (const Row<Item_t_quest> quest = Config_t_quest::Singleton().GetConfig(id))
            quests.push_back(quest);
    // An open day shows the live quest if ClientTask has it. Otherwise the cell is filled from the
    // table, with a progress of 0, or of DayNum for quests that count login days: on day 3, such a
    // quest of day 5 shows 3. If the day is open and the live quest is absent, the cell is then
    // marked as rewarded.
    m_ListTaskCell.Show(quests.size(), [&](QuestRow& cell, int i) {
        if (const auto quest = ClientTask::Singleton().GetQuestInfoById(quests[i]->f_TaskId); quest && isOpen)
            return cell.Show(quest);
        const bool countsDays = quests[i]->f_Event == static_cast<u32>(EQuest_Complete_Type::EQuest_Complete_SevenLogin);
        cell.Show(*quests[i], countsDays ? ClientSevenDays::Singleton().DayNum() : 0);
        if (isOpen) // The server forgets quests that are done.
            cell.ShowState(eQuestState::eQuestState_HasReward, false, "");
    });
}

// Removes the selection from the days on the table but keeps m_SelectedID. RefreshQuests does not
// use it while the day panel is hidden.
void UI_SevenDaysOfBattleWnd::OnClickUltimateAward()
{
    m_WidgetC->SetActive(false);
    m_WidgetC_Ultimate->SetActive(true);
    for (const Ref<UI_SevenDaysBattleWidget>& widget : m_ListDays)
        widget->Show(false);
    const std::string_view picture = Config_t_activity_7day_fight_reward::Singleton().FirstRow()->f_Pic;
    m_assetUltimateAwardPic.Show(*m_TxUltimateAwardPic, ActivityPicture(picture));
    RefreshStar();
}

// Draws the stars and the box from the current state. With 3 stars lit, indexes 0 to 2 are bright
// and index 3 is the next to light. At 7 the grey box gives way to the one that can be clicked,
// and after opening, the stars disappear and the open box shows.
void UI_SevenDaysOfBattleWnd::RefreshStar()
{
    const ClientSevenDays& fight = ClientSevenDays::Singleton();
    const u32 lit = fight.LightNum();
    m_finalRewards->Show(ClientSevenDays::RewardItem(), fight.Got());
    m_starPrice->Show(Config_t_activity_7day_fight_reward::Singleton().FirstRow()->f_Activate);
    m_SpBoxGray->SetActive(lit < ClientSevenDays::kStars);
    m_Box->SetActive(lit >= ClientSevenDays::kStars && !fight.Got());
    m_boxIsOpen->SetActive(fight.Got());
    // Hidden first, because the loop shows the arrows again only if the next star can be paid for.
    // At most one star has the index lit, and at 7 none has.
    m_assetArrows.Hide();
    for (u32 i = 0; i < ClientSevenDays::kStars; ++i) {
        UISprite& star = m_SpSatar[i];
        star.Object().SetActive(!fight.Got());
        star.SetSprite(i < lit ? "star_lighten" : "star_gray");
        // Whether a star is the next one is fixed when its handler is made. The stars must
        // therefore be refreshed after the count changes, or a click would go by the old count.
        OnClick(star.Object(), m_life([isNext = i == lit] {
            if (isNext)
                ClientSevenDays::Singleton().SendActivitySevenFightLight();
        }));
        if (i == lit && !fight.Got() && ClientSevenDays::CanLight())
            m_assetArrows.Show(EffectAssetHelp::Subfolder_UI_SevenDays, "uifx_7day_001", star.Object());
    }
}

// ClientSevenDays has already raised its count when this event arrives, so the refresh draws the
// new star as lit.
void UI_SevenDaysOfBattleWnd::OnLit(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("点亮成功", Tell::Tip);
    RefreshStar();
}

void UI_SevenDaysOfBattleWnd::SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply)
{
    if (reply.m_nMsgCode == 0)
        RefreshQuests();
}

void UI_SevenDaysOfBattleWnd::RefreshQuests()
{
    // ShowDay switches panels, so without this check a quest update would throw the player out of
    // the star panel.
    if (m_WidgetC->ActiveSelf())
        ShowDay(m_SelectedID);
}

/// The stars fly into the box, which then opens.
Task<> UI_SevenDaysOfBattleWnd::ShowFinalReward(UnseenRewards rewards)
{
    // The three waits add up to 5 seconds. The mask is a local of the coroutine and so lasts
    // through all of them, until the function ends.
    constexpr float kFlight = 2, kGlow = 2, kBurst = 1;
    const EmptyMask mask;
    std::vector<Vec3> places;
    // The tween works in the space of the star's parent, so the box's position is converted into
    // it. The starting places are saved first, since the flight overwrites them.
    for (const Ref<UISprite>& star : m_SpSatar) {
        SceneObject& object = star->Object();
        places.push_back(object.LocalPosition());
        TweenPosition::Begin(object, kFlight, object.Parent()->ToLocal(m_Box->Position()));
    }
    co_await Seconds(kFlight);
    // Each star is hidden before it is put back, so its return from the box is not seen. The saved
    // places have the same order as m_SpSatar, which lets one index serve both.
    for (std::size_t i = 0; i < places.size(); ++i) {
        m_SpSatar[i].Object().SetActive(false);
        m_SpSatar[i].Object().SetLocalPosition(places[i]);
    }
    m_assetCollect.Show(EffectAssetHelp::Subfolder_UI_SevenDays, "uifx_7day_002", *m_Box);
    co_await Seconds(kGlow);
    m_assetBox.Show(EffectAssetHelp::Subfolder_UI_SevenDays, "uifx_7day_003", *m_Box);
    co_await Seconds(kBurst);
    // Got is already true here, so the refresh keeps the stars hidden and swaps the box for the
    // open one before the reward window appears.
    RefreshStar();
    UI_ItemRewardWnd::Create(rewards.Take());
}

std::vector<ILittleRedPoint*> UI_SevenDaysOfBattleWnd::GetLittleRedPoint()
{
    // Makes one dot for the award button and one for each day. The conditions are functions that
    // read the state when called; a day's function holds its own copy of the id.
    constexpr int kDepth = 100;
    std::vector<ILittleRedPoint*> dots{LittleRedPoint::Create(eFuncOpenKey::None, *m_BtnUltimateAward,
        [] { return ClientSevenDays::Singleton().FinalisRewardNeedShowRedPoint(); }, kDepth, {158, 24, 0})};
    for (const Ref<UI_SevenDaysBattleWidget>& day : m_ListDays)
        dots.push_back(LittleRedPoint::Create(eFuncOpenKey::None, day->Object(),
            [id = day->dayid] { return ClientSevenDays::DaysNeedShowRedPoint(id); }, kDepth, {32, 32, 0}));
    return dots;
}

} // namespace Modules::UI
