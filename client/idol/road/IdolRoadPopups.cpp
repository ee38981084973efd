/*
 * Runs the popups around an idol road event: choosing and starting a city's present event, showing
 * it in a waiting room, speeding it up and buying energy. The windows keep little of their own;
 * the running event, its end and the day's counts come from ClientIdol's IdolRoadInfo. Clicks send
 * requests through ClientIdol, and messages then redraw or close the window. A running timed event
 * turns the city window's start button into the way to the speed-up window.
 */
#include "client/idol/road/IdolRoadPopups.h"

#include "client/config/items/ItemTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/idol/road/RoadPictures.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolRoad_CityEventWnd, ui_idol_cityevent, ui_idol)
WINDOW(UI_IdolRoad_EventDetail, ui_idol_event_detail, ui_idol)
WINDOW(UI_IdolRoad_SpeedUpWnd, ui_idol_speedup, ui_idol)
WINDOW(UI_IdolRoad_BuyEnergyWnd, ui_idol_buyenergy, ui_idol)
COMPONENT(SpeedUpItem)

namespace {

u32 IdolLevel()
{
    const Shared<ClientIdolRoleInfo>& role = ClientIdol::Singleton().m_roleInfo;
    return role ? role->idolLevel : 1;
}

} // namespace

// ---- The city

void UI_IdolRoad_CityEventWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_background.Show(*BgTexture, Backdrop("IdolBottomBg"));
    OnClick(BtnStart->Object(), {this, &UI_IdolRoad_CityEventWnd::OnStartClick});
    OnClick(*BtnGetReward, [] { ClientIdol::Singleton().SendMsgGetIdolEventReward(); });
}

void UI_IdolRoad_CityEventWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    const auto* const data = wndData.Get<Row<Item_t_idolroad_level>>();
    if (!data || !*data)
        return;
    m_config = *data;
    const Rows<Item_t_idolroad_event>& events = m_config->EventList();
    // The number of finished events serves as the index of the next one, which holds while they
    // are finished in order. With 2 of 3 done, m_curStep is 2, the third event.
    m_curStep = static_cast<std::size_t>(std::ranges::count_if(
        events, [](const Row<Item_t_idolroad_event>& event) { return ClientIdol::Singleton().HasDoneEvent(event->f_EventID); }));
    // Must run before the search below moves m_curStep back, or a finished city would lose some of
    // its marks.
    for (int i = 0; i < FootToggleArray.size(); ++i)
        FootToggleArray[i].SetActive(static_cast<std::size_t>(i) < m_curStep);
    // The loop has no break, so the last danced event wins. Without one, m_curStep stays past the
    // end, ShownEvent returns null and the window stops after its title.
    if (m_curStep >= events.size()) // A finished city offers its last dance again.
        for (std::size_t step = 0; step < events.size(); ++step)
            if (events[step]->f_Event_Type == IdolEventPanel::kDanced)
                m_curStep = step;
    Title->SetText(m_config->f_LevelName()); // The city's name. The event's stands on m_event.
    const Row<Item_t_idolroad_event> event = ShownEvent();
    if (!event)
        return;
    m_event->Show(*event);
    BtnStart->SetSprite(event->f_Event_Type == IdolEventPanel::kTimed ? "speedup" : "enter_room");
    m_picture.Show(*EventTexture, RoadPicture(event->f_EventRes));
    RefreshStartUI();
}

void UI_IdolRoad_CityEventWnd::RegisterMessage()
{
    Messenger::AddListener(ClientIdol::Str_RefreshIdolEventStartUI, {m_shown, this, &UI_IdolRoad_CityEventWnd::RefreshStartUI});
    Messenger::AddListener(ClientIdol::Str_UseIdolEventSpeedUpSuccess, // The new end comes right after it.
        m_shown([this] {
            // The redraw is put off because m_nTime still holds the old end here, and the
            // countdown would run to it.
            After(0, {m_shown, this, &UI_IdolRoad_CityEventWnd::RefreshStartUI});
        }));
    Messenger::AddListener(ClientIdol::Str_GetIdolEventRewardSuccess, m_shown([this] { CloseWnd(); }));
    Messenger::AddListener(ClientIdol::Str_EnterIdolDanceRoom, {m_shown, this, &UI_IdolRoad_CityEventWnd::EnterIdolWaitRoom});
}

Row<Item_t_idolroad_event> UI_IdolRoad_CityEventWnd::ShownEvent() const
{
    return m_config && m_curStep < m_config->EventList().size() ? m_config->EventList()[m_curStep] : nullptr;
}

void UI_IdolRoad_CityEventWnd::RefreshStartUI()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    const Row<Item_t_idolroad_event> event = ShownEvent();
    if (!event)
        return;
    // Stopped first, since the code below starts it again only for a running event; a countdown
    // left over would go on writing to the label.
    m_countDown.Stop();
    const bool isTimed = event->f_Event_Type == IdolEventPanel::kTimed;
    // A timed event has three states: not begun, running, and over with its reward waiting. Over
    // means that an event id is still set but nothing runs, and only then does the reward button
    // replace the start button.
    const bool isOver = isTimed && idol.IdolRoadInfo.m_nEventID != 0 && !idol.IsEventRunning();
    BtnGetReward->SetActive(isOver);
    BtnStart->Object().SetActive(!isOver);
    m_startText->SetKey(isTimed && idol.IsEventRunning() ? "加速" : "Start|开始");
    TimeDownLabel->Object().SetActive(!isTimed || idol.IsEventRunning());
    if (!isTimed)
        TimeDownLabel->SetKey("进入房间");
    else if (idol.IsEventRunning()) // The reward is there one second after the end.
        m_countDown.Show(TimeDownLabel.Get(), i64{idol.IdolRoadInfo.m_nTime}, &Deadline::Clock, m_shown([this] {
            After(1, {m_shown, this, &UI_IdolRoad_CityEventWnd::RefreshStartUI});
        }));
}

void UI_IdolRoad_CityEventWnd::OnStartClick()
{
    ClientIdol& idol = ClientIdol::Singleton();
    const Row<Item_t_idolroad_event> event = ShownEvent();
    if (!event || event->f_Event_Type > IdolEventPanel::kTimed)
        return;
    const bool isTimed = event->f_Event_Type == IdolEventPanel::kTimed;
    if (isTimed && idol.IsEventRunning())
        return UIManager::Open(UIFlag::ui_idol_speedup, {.data = event->f_EventID, .previous = UIFlag::ui_idol_cityevent});
    // Both kinds need a point left, and only a timed one checks the player's own level. This just
    // sends the request; EnterIdolWaitRoom opens the room when Str_EnterIdolDanceRoom arrives.
    if (!Refused({{idol.IdolRoadInfo.m_daily.m_nLeftPoint == 0, "你的偶像正能量不足"},
            {isTimed && IdolLevel() < event->f_IdolLevel_Ave, "偶像等级不足"}}))
        idol.SendMsgIdolEnterRoom(event->f_EventID);
}

void UI_IdolRoad_CityEventWnd::EnterIdolWaitRoom()
{
    if (const Row<Item_t_idolroad_event> event = ShownEvent())
        Quovella::EnterIdolRoom(Room::eRoomModel::IdolRoadWaitRoom, event->f_EventID);
}

// ---- The event of a waiting room

void UI_IdolRoad_EventDetail::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_background.Show(*BgTexture, Backdrop("idol_road_popwnd"));
}

void UI_IdolRoad_EventDetail::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    const Row<Item_t_idolroad_event> event = Config_t_idolroad_event::Singleton().GetItemById(wndData.Number<u32>().value_or(0));
    if (!event)
        return;
    Title->SetText(event->f_Event_Name());
    m_event->Show(*event);
}

// ---- Speeding up

void SpeedUpItem::Awake()
{
    OnClick(*BtnBuy, {this, &SpeedUpItem::BuyClickHandler});
    OnClick(*BtnUse, {this, &SpeedUpItem::UseClickHandler});
}

void SpeedUpItem::OnEnable() { FollowBag({ActiveLife(), this, &SpeedUpItem::Init}); }

void SpeedUpItem::Init()
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(SpeedUpItemID);
    if (!item)
        return;
    const u32 count = ClientItem::Singleton().GetItemAllCount(SpeedUpItemID);
    NameLabel->SetText(item->f_Name());
    // Buy and use never show together. With none in the bag and no offer in the mall, both stay
    // off.
    BtnBuy->SetActive(count == 0 && ClientMall::Singleton().GetOffer(SpeedUpItemID));
    BtnUse->SetActive(count != 0);
    CountLabel->Object().SetActive(count != 0);
    CountLabel->SetText(Format("x{0}", count));
    // f_Assignment counts seconds here, so 1800 shows as 30 minutes.
    Describe->SetText(Format(Localization::Get("加速{0}分钟"), item->f_Assignment / 60));
    m_icon.Show(*IconTexture, ItemPicture(item));
}

void SpeedUpItem::BuyClickHandler() { UI_QuickBuyWnd::CreateWnd(SpeedUpItemID, 1); }
// eventID is set by the window's OnShowWnd and read only at the click.
void SpeedUpItem::UseClickHandler() { ClientIdol::Singleton().SendMsgUseIdolEventSpeedUp(SpeedUpItemID, eventID); }

void UI_IdolRoad_SpeedUpWnd::InitWndOnAwake()
{
    // A click on the mask hides through m_anim, and its hide callback closes the window.
    OnClick(*Mask, {m_anim.Get(), &BackAndForthWindow::Hide});
    m_anim->SetOnHide({this, &UI_IdolRoad_SpeedUpWnd::Close});
}

void UI_IdolRoad_SpeedUpWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    for (int i = 0; i < ItemArray.size(); ++i)
        ItemArray[i].eventID = wndData.Number<u32>().value_or(0);
}

void UI_IdolRoad_SpeedUpWnd::RegisterMessage()
{
    // Looks again every 0.2 seconds, so the window goes away whether the event ran out or was sped
    // up to its end.
    Every(0.2f, 0.2f, m_shown([this] {
        if (!ClientIdol::Singleton().IsEventRunning())
            m_anim->Hide();
    }));
}

// ---- Energy

void UI_IdolRoad_BuyEnergyWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_background.Show(*BgTexture, Backdrop("idol_road_popwnd"));
    m_count.Bind({.m_minus = BtnLess.Get(), .m_plus = BtnAdd.Get(), .m_input = InputCount.Get()});
    m_count.m_onLimit.Set(m_life([](int side) { TellKey(side < 0 ? "购买数量不能小于1" : "超出可购买数量", Tell::Tip); }));
    // Looked up once; RefreshUI takes the price and the daily limit from it and does nothing
    // without it.
    m_idolLevelConfig = Config_t_idollevel::Singleton().GetConfig(IdolLevel());
}

void UI_IdolRoad_BuyEnergyWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    RefreshUI();
}

void UI_IdolRoad_BuyEnergyWnd::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnRefreshIdolEnergyHandle, {m_shown, this, &UI_IdolRoad_BuyEnergyWnd::RefreshUI});
}

void UI_IdolRoad_BuyEnergyWnd::RefreshUI()
{
    if (!m_idolLevelConfig)
        return;
    m_reward = m_idolLevelConfig->EnergyPrice();
    m_buyMaxCount = m_reward.ItemID == 0 ? 0 : m_idolLevelConfig->f_IdolEnergy_BuyCount; // Nothing is sold without a price.
    // std::min keeps the unsigned subtraction from wrapping: with a limit of 3 and 5 bought, left
    // is 0 and not a huge number.
    const u32 left = m_buyMaxCount - std::min(m_buyMaxCount, ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nBuyNum);
    TopTipLabel->SetText(Format(
        Localization::Get("[000000]我的偶像等级：[ff0000]{0}级[-]\n\n今日还可购买：[ff0000]{1}次[-][-]"), IdolLevel(), left));
    // The upper bound stays within UINT8_MAX because OnClickBtnOk sends the count as a u8. Passing
    // m_count.Value() hands the present choice back to the picker.
    m_count.Set(1, static_cast<int>(std::min<u32>(left, UINT8_MAX)), m_count.Value());
    From->ShowItem(m_reward, {.m_count = true});
    To->ShowItem(Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::IdolEnergy), 1, -1, {.m_count = true});
}

void UI_IdolRoad_BuyEnergyWnd::OnClickBtnOk()
{
    const ClientPlayer& player = ClientPlayer::Singleton();
    const RoleInfoData& role = *player.RoleInfo();
    const u32 count = static_cast<u32>(m_count.Value()), bought = ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nBuyNum;
    // Item ids 3, 2 and 1 are kept as fields of the role; other prices are counted in the bag.
    const u64 owned = m_reward.ItemID == 3   ? role.m_nGem
                      : m_reward.ItemID == 2 ? role.m_nPt
                      : m_reward.ItemID == 1 ? role.m_nGold
                                             : ClientItem::Singleton().GetItemAllCount(m_reward.ItemID);
    // The limit is tested again with the latest m_nBuyNum: 2 bought and 2 chosen is 4, over a
    // limit of 3. m_buyMaxCount is 0 until RefreshUI finds a price, which refuses a count of 1 or
    // more. The price is widened to 64 bits before the multiplication so that a large total does
    // not overflow.
    if (!Refused({{bought + count > m_buyMaxCount, "超出可购买数量"},
            {owned < static_cast<u64>(m_reward.ItemCount) * count, "货币不足"}}))
        ClientIdol::Singleton().SendMsgBuyIdolEnergy(static_cast<u8>(count));
}

} // namespace Modules::UI
