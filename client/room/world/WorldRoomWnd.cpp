#include "client/room/world/WorldRoomWnd.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/RoomListCells.h"
#include "client/room/world/UI_ChangeRoomWnd.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

/// The shield behind an open panel closes it again.
void SlideList(TweenPosition& panel, SceneObject& shield, bool isOpen)
{
    panel.Play(isOpen);
    shield.SetActive(isOpen);
}

void BindList(Lifetime& life, TweenPosition& panel, SceneObject& opener, SceneObject& shield)
{
    for (SceneObject* button : {&opener, &shield})
        UIEventListener::Get(*button).m_onClick.Set(
            {life, [&panel, &shield] { SlideList(panel, shield, !shield.ActiveSelf()); }});
    panel.Sample(0, false);
}

} // namespace

void WorldRoomWnd::InitWndOnAwake()
{
    constexpr u16 kByInvitation = 2;
    using enum UIFlag;
    UIEventListener::Get(*btnClose).m_onClick.Set({this, &WorldRoomWnd::OnClickBtnClose});
    UIEventListener::Get(*btnQuickEnterCtrl).m_onClick.Set([] { UIManager::ShowUISync(ui_quick_enter, Vec3(120, 0, 0)); });
    UIEventListener::Get(*btnInvite).m_onClick.Set([] {
        UIManager::ShowUISync(ui_travel_world, ui_world_invite, none, false, {});
    });
    UIEventListener::Get(*btnChangeRoom).m_onClick.Set([] { UI_ChangeRoomWnd::Create(); });
    BindList(m_life, *tp_PlayerPanel, btnOpenPlayerPanelSpr->Object(), *playerPanelCollider);
    BindList(m_life, *tp_ShopPanel, btnOpenShopPanelSpr->Object(), *ShopPanelCollider);
    const Config_t_scene_pay& scenes = Config_t_scene_pay::Singleton();
    const Row<Item_t_scene_pay> scene = scenes.GetConfig(scenes.CurSceneID);
    btnInvite->SetActive(scene && scene->f_PayType == kByInvitation);
}

void WorldRoomWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(ClientRoom::QuitRoomFun, {m_shown, [] { ClientRoom::Singleton().SendMsgQuitRoom(); }});
    Messenger::AddListener(Events::Action_ReveciveDoAcion, {m_shown, &m_invitations, &ActionAskQueue::Add});
    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, {m_shown, this, &WorldRoomWnd::RefreshPlayerPanel});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &WorldRoomWnd::RefreshPlayerPanel});
    Messenger::AddListener(Events::RefreshOtherPlayerTopUI, {m_shown, this, &WorldRoomWnd::RefreshPlayerPanel});
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, {m_shown, [this] { // The town was joined again.
                                                                           RefreshRoomID();
                                                                           RefreshPlayerPanel();
                                                                       }});
    Messenger::AddListener(Events::OnSpeakToJapanNPC, {m_shown, [this] { SlideList(*tp_ShopPanel, *ShopPanelCollider, false); }});
    Messenger::AddListener(Events::Str_LocalPlayerGoToFishSuc,
                           {m_shown, [this] {
                                Messenger::Broadcast(Events::Str_IsShowFishUI, true);
                                UIManager::ShowUISync(UIFlag::ui_fishing, UIFlag::ui_fishing_common, UIID(), false, {});
                            }});
    Messenger::AddListener(Events::Str_IsShowFishUI, {m_shown, [this](bool isFishing) { Object().SetActive(!isFishing); }});
}

void WorldRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    RefreshRoomID();
    m_ListCell.Make(*m_CellContent, Template::Of(*m_playerCell), {this, &WorldRoomWnd::FillPlayer});
    listPlayer = ClientRoom::Singleton().CurrRoomInfo().AllPlayer();
    m_ListCell.Show(listPlayer.size());

    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (room && row.f_SceneID == room->GetRoomParam().m_StageID)
            npcConfigList.emplace_back(&row);
    m_ListCellNpc.Make(*m_ShopCellContent, Template::Of(*m_npcCell), {this, &WorldRoomWnd::FillNpc});
    m_ListCellNpc.Show(npcConfigList.size());
    btnOpenShopPanelSpr->Object().SetActive(!npcConfigList.empty());

    RefreshRefreshTipsLabel();
    Every(1, 1, {m_shown, this, &WorldRoomWnd::RefreshRefreshTipsLabel});
}

void WorldRoomWnd::OnClickBtnClose()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("确定退出场景吗？"), {m_shown, this, &WorldRoomWnd::Leave});
}

void WorldRoomWnd::RefreshRefreshTipsLabel()
{
    constexpr i32 kDay = 24 * 3600;
    static constexpr std::string_view kTexts[][2] = {
        {"烟火大会将于[ff0000]{0}:{1}:{2}[-]后开始", "烟火大会将于[ff0000]{0}:{1}:{2}[-]后结束"},
        {"海底寻宝将于[ff0000]{0}:{1}:{2}[-]后开始", "海底寻宝将于[ff0000]{0}:{1}:{2}[-]后结束"}};
    const std::optional<DayTimes> times = DailyEvent() ? ClientWorld::TimesOf(*DailyEvent()) : std::nullopt;
    if (!times)
        return lblNextRfTime->Object().Parent()->SetActive(false);
    const DateTime now = ClientPlayer::Singleton().CurDtServerTime();
    const bool isOn = times->Contains(now);
    const i32 left = ((isOn ? times->m_end : times->m_begin) - static_cast<i32>(now.TimeOfDay()) + kDay) % kDay;
    const auto twoDigits = [](i32 number) { return Format("{0}{1}", number / 10, number % 10); };
    lblNextRfTime->SetText(Format(Localization::Get(kTexts[static_cast<u8>(*DailyEvent())][isOn]), twoDigits(left / 3600),
                                  twoDigits(left / 60 % 60), twoDigits(left % 60)));
}

void WorldRoomWnd::Update() { m_invitations.Update(); }

void WorldRoomWnd::RefreshRoomID()
{
    lblRoomID->SetText(Format(Localization::Get(RoomNameKey()), ClientRoom::Singleton().CurrRoomInfo().roomNum));
}

void WorldRoomWnd::RefreshPlayerPanel()
{
    listPlayer = ClientRoom::Singleton().CurrRoomInfo().AllPlayer();
    m_ListCell.Update(listPlayer.size());
}

void WorldRoomWnd::FillPlayer(UI_Cell_RoomPlayerInfo& cell, int index) { cell.Show(*listPlayer.at(index)); }
void WorldRoomWnd::FillNpc(UI_Cell_NPCInfo& cell, int index) { cell.Reset(npcConfigList.at(index)); }

} // namespace Modules::UI
