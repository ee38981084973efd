/*
 * Gives a scene's window its buttons, its way out and a countdown that is rewritten each second.
 * Each override first calls the one of RoomListsWnd and then adds its own part. The close button
 * asks before Leave is called, while the QuitRoomFun message leads to Leave directly. The subclass
 * supplies Leave and, if it has one, the daily event whose times the countdown uses.
 */
#include "client/room/world/WorldRoomWnd.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/Spans.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void WorldRoomWnd::InitWndOnAwake()
{
    constexpr u16 kByInvitation = 2;
    using enum UIFlag;
    RoomListsWnd::InitWndOnAwake();
    UIEventListener::Get(*btnClose).m_onClick.Set({this, &WorldRoomWnd::OnClickBtnClose});
    UIEventListener::Get(*btnQuickEnterCtrl).m_onClick.Set([] { UIManager::Open(ui_quick_enter, {.data = Vec3(120, 0, 0)}); });
    UIEventListener::Get(*btnInvite).m_onClick.Set([] { UIManager::Open(ui_world_invite); });
    const Config_t_scene_pay& scenes = Config_t_scene_pay::Singleton();
    const Row<Item_t_scene_pay> scene = scenes.GetConfig(scenes.CurSceneID);
    // Decided once, when the window awakes: a scene without a row in the table hides the button,
    // just as another pay type does.
    btnInvite->SetActive(scene && scene->f_PayType == kByInvitation);
}

void WorldRoomWnd::RegisterMessage()
{
    RoomListsWnd::RegisterMessage();
    Messenger::AddListener(ClientRoom::QuitRoomFun, {m_shown, this, &WorldRoomWnd::Leave});
}

void WorldRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    RoomListsWnd::OnShowWnd(wndData);
    // Fills the label at once, so that it does not show an old text until the timer's first tick.
    RefreshRefreshTipsLabel();
    Every(1, 1, {m_shown, this, &WorldRoomWnd::RefreshRefreshTipsLabel});
}

void WorldRoomWnd::OnClickBtnClose()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("确定退出场景吗？"), {m_shown, this, &WorldRoomWnd::Leave});
}

void WorldRoomWnd::RefreshRefreshTipsLabel()
{
    static constexpr std::string_view kTexts[][2] = {
        {"烟火大会将于[ff0000]{0}:{1}:{2}[-]后开始", "烟火大会将于[ff0000]{0}:{1}:{2}[-]后结束"},
        {"海底寻宝将于[ff0000]{0}:{1}:{2}[-]后开始", "海底寻宝将于[ff0000]{0}:{1}:{2}[-]后结束"}};
    const std::optional<DayTimes> times = DailyEvent() ? ClientWorld::TimesOf(*DailyEvent()) : std::nullopt;
    // Without an event, or without times for it, the label's parent is hidden and not just the
    // text.
    if (!times)
        return lblNextRfTime->Object().Parent()->SetActive(false);
    const DateTime now = ServerClock::CurDtServerTime();
    const bool isOn = times->Contains(now);
    // Seconds to the end of a running event, or else to its next beginning. Adding kDay before the
    // remainder carries the count over midnight: at 21:00 (75600), a beginning at 20:00 (72000)
    // gives -3600 + 86400 = 82800, which is shown as 23:00:00.
    const i32 left = ((isOn ? times->m_end : times->m_begin) - static_cast<i32>(now.TimeOfDay()) + kDay) % kDay;
    const auto twoDigits = [](i32 number) { return Format("{0}{1}", number / 10, number % 10); };
    // The rows of kTexts follow the values of WorldEvent, and isOn picks the second text, the one
    // about the end. A further event therefore needs its row here. DailyEvent() holds a value at
    // this point, since times came from it.
    lblNextRfTime->SetText(Format(Localization::Get(kTexts[static_cast<u8>(*DailyEvent())][isOn]), twoDigits(left / 3600),
        twoDigits(left / 60 % 60), twoDigits(left % 60)));
}

} // namespace Modules::UI
