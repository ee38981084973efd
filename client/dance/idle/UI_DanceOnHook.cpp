/*
 * Shows today's coins against the day's limit while the avatar dances by itself, and turns the
 * room's camera to a target for that time. The room type picks a CoinRule, which names the texts,
 * the config fields and the counter to read. ShowCoinRule runs once per showing and stores the
 * limit; RefreshCoinValue runs after it and again on each coin message.
 */
#include "client/dance/idle/UI_DanceOnHook.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_DanceOnHook, ui_dance_onhook, ui_dance)

namespace {

/// Says which coin a kind of room pays for dancing.
struct CoinRule {
    CreateRoomType m_room;
    const char* m_limitKey;
    const char* m_rateKey;
    // These are pointers to members, so another room type needs only another row and no new
    // branch.
    u32 Item_t_world_constant::*m_rate;
    u32 Item_t_world_constant::*m_limit;
    u16 ClientWorld::*m_today;
};

constexpr CoinRule kCoinRules[] = {
    {CreateRoomType::Japan, "跳舞樱花币日上限：", "{0}樱花币/分钟", &Item_t_world_constant::f_AutoDanceRewardPerMinute,
        &Item_t_world_constant::f_DanceRewardLimit, &ClientWorld::todaySakuraValue},
    {CreateRoomType::SpriteRoom, "跳舞樱花币日上限：", "{0}樱花币/分钟", &Item_t_world_constant::f_AutoDanceRewardPerMinute,
        &Item_t_world_constant::f_DanceRewardLimit, &ClientWorld::todaySakuraValue},
    {CreateRoomType::Hawaii, "跳舞彩虹币日上限：", "{0}彩虹币/分钟", &Item_t_world_constant::f_RainbowCoinPerMinute,
        &Item_t_world_constant::f_RainbowCoinLimit, &ClientWorld::todayRainBowValue},
};

const CoinRule* CoinRuleOfRoom()
{
    const auto found = std::ranges::find(kCoinRules, ClientRoom::Singleton().CurrRoomInfo().roomType, &CoinRule::m_room);
    // Null means that no rule covers this type of room, and both callers check for it.
    return found == std::end(kCoinRules) ? nullptr : found;
}

} // namespace

/* static */ void UI_DanceOnHook::CreateUI(SceneObject* target)
{
    UIManager::Open(UIFlag::ui_dance_onhook, {.data = Ref(target)});
}

void UI_DanceOnHook::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    // The click only asks. Agreeing sends the request to end the dance and does not itself close
    // the window.
    btnClose->OnClick(m_life([this] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("跳累了？休息会儿"), m_shown([] { ClientWorld::Singleton().SendMsgEndTaikoDance(); }));
    }));
    btnChat->OnClick([] { UIManager::Open(UIFlag::ui_chat, {.previous = UIFlag::ui_world}); });
    engine::OnClick(btnHide->Object(), [] { Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, false); });
}

void UI_DanceOnHook::RegisterMessage()
{
    Messenger::AddListener(ClientWorld::Str_RefreshSakuraCoin, {m_shown, this, &UI_DanceOnHook::RefreshCoinValue});
}

void UI_DanceOnHook::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The limit must be stored before the next call prints it.
    ShowCoinRule();
    RefreshCoinValue();
    // The data may be absent or hold an empty reference; no camera message is sent then.
    if (const auto* target = wndData.Get<Ref<SceneObject>>(); target && *target)
        Messenger::Broadcast(MessengerEventDef::ChangeRoomCameraState, true, target->Get(), CameraDis);
}

void UI_DanceOnHook::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // This is sent even if no target was given at showing.
    Messenger::Broadcast(MessengerEventDef::ChangeRoomCameraState, false, static_cast<SceneObject*>(nullptr), CameraDis);
}

void UI_DanceOnHook::ShowCoinRule()
{
    const CoinRule* rule = CoinRuleOfRoom();
    const auto& constants = Config_t_world_constant::Singleton().Array;
    if (!rule || constants.empty())
        return;
    // Only the table's first row is read, and the check above ensures that it exists.
    m_maxCoinValue = constants.front().*rule->m_limit;
    lblLimitUpTips->SetText(Localization::Get(rule->m_limitKey));
    lblAddValue->SetText(Format(Localization::Get(rule->m_rateKey), constants.front().*rule->m_rate));
}

void UI_DanceOnHook::RefreshCoinValue()
{
    if (const CoinRule* rule = CoinRuleOfRoom())
        m_currentCoinValue = ClientWorld::Singleton().*rule->m_today;
    // In a room without a rule the last values are printed, which are 0/0 in a new window.
    lblLimitUp->SetText(Format("{0}/{1}", m_currentCoinValue, m_maxCoinValue));
}

} // namespace Modules::UI
