/*
 * Fills and slides the panels of players and characters, keeps the room's number current and opens
 * the fishing controls. InitWndOnAwake wires the buttons, OnShowWnd fills both lists, and the
 * messages from RegisterMessage refresh them afterwards. The row lists know only a count and ask
 * back by index through FillPlayer and FillNpc, so m_listPlayer and m_npcConfigList must be filled
 * before their sizes are passed on.
 */
#include "client/room/world/RoomListsWnd.h"

#include <functional>

#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/RoomListCells.h"
#include "client/room/world/UI_ChangeRoomWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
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

// Opener and shield get the same handler, and whether the shield is active is the only record of
// whether the panel is open. The handler keeps references to the panel and the shield, so both
// must live as long as the given lifetime lets it run.
void BindList(Lifetime& life, TweenPosition& panel, SceneObject& opener, SceneObject& shield, const std::function<void()>& raise)
{
    for (SceneObject* button : {&opener, &shield})
        UIEventListener::Get(*button).m_onClick.Set(life([&panel, &shield, raise] {
            raise(); // The room's other controls would lie over the panel.
            SlideList(panel, shield, !shield.ActiveSelf());
        }));
    // This sets only the panel to its start. The shield must be inactive in the layout, or the
    // first tap would close instead of open.
    panel.Sample(0, false);
}

} // namespace

void RoomListsWnd::InitWndOnAwake()
{
    UIEventListener::Get(*btnChangeRoom).m_onClick.Set([] { UI_ChangeRoomWnd::Create(); });
    const auto raise = [this] { FixDepth(Object(), GetUIFlag()); };
    BindList(m_life, *tp_PlayerPanel, btnOpenPlayerPanelSpr->Object(), *playerPanelCollider, raise);
    BindList(m_life, *tp_ShopPanel, btnOpenShopPanelSpr->Object(), *ShopPanelCollider, raise);
}

void RoomListsWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Action_ReveciveDoAcion, {m_shown, &m_invitations, &ActionAskQueue::Add});
    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, {m_shown, this, &RoomListsWnd::RefreshPlayerPanel});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &RoomListsWnd::RefreshPlayerPanel});
    Messenger::AddListener(Events::RefreshOtherPlayerTopUI, {m_shown, this, &RoomListsWnd::RefreshPlayerPanel});
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, m_shown([this] { // The town was joined again.
        RefreshRoomID();
        RefreshPlayerPanel();
    }));
    // It passes false instead of toggling, so a panel that is already closed stays closed.
    Messenger::AddListener(Events::OnSpeakToJapanNPC, m_shown([this] { SlideList(*tp_ShopPanel, *ShopPanelCollider, false); }));
    Messenger::AddListener(Events::Str_LocalPlayerGoToFishSuc, {m_shown, this, &RoomListsWnd::OpenFishing});
    Messenger::AddListener(Events::Str_IsShowFishUI, m_shown([this](bool isFishing) { SetIsShow(!isFishing); }));
}

/// The controls make way for the rod's, and without those nobody could stop fishing.
void RoomListsWnd::OpenFishing()
{
    // A null rod means that the window didn't open. The broadcast that hides these controls is
    // therefore sent only once the rod's controls exist.
    const auto onOpened = [](const UIWndBase* rod) {
        if (rod)
            return Messenger::Broadcast(MessengerEventDef::Str_IsShowFishUI, true);
        if (ClientFish::Singleton().fishingFoodID == 0) // It was called off meanwhile.
            return;
        // The player still counts as fishing here, so the cancel message has to end it along with
        // the tip.
        TellKey("Window_LoadFailed", Tell::Tip);
        Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelFish);
    };
    UIManager::Open(UIFlag::ui_fishing_common, {.previous = UIID(), .onOpened = m_shown(onOpened)});
}

void RoomListsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    RefreshRoomID();
    m_ListCell.Make(*m_CellContent, Template::Of(*m_playerCell), {this, &RoomListsWnd::FillPlayer});
    m_listPlayer = ClientRoom::Singleton().CurrRoomInfo().AllPlayer();
    m_ListCell.Show(m_listPlayer.size());

    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    // The loop takes rows by reference because their addresses are kept; a copy would be gone
    // after its turn. With a stage id of 5, rows for scenes 5, 7 and 5 give two cells. Without a
    // room nothing matches.
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (room && row.f_SceneID == room->GetRoomParam().m_StageID)
            m_npcConfigList.emplace_back(&row);
    m_ListCellNpc.Make(*m_ShopCellContent, Template::Of(*m_npcCell), {this, &RoomListsWnd::FillNpc});
    m_ListCellNpc.Show(m_npcConfigList.size());
    // A room without characters of its own doesn't offer the panel at all.
    btnOpenShopPanelSpr->Object().SetActive(!m_npcConfigList.empty());
}

void RoomListsWnd::RefreshRoomID()
{
    // The number goes in after the translation, so each language can place {0} where it likes.
    // Room 12 turns an untranslated 房间{0} into 房间12.
    lblRoomID->SetText(Format(Localization::Get(RoomNameKey()), ClientRoom::Singleton().CurrRoomInfo().roomNum));
}

void RoomListsWnd::RefreshPlayerPanel()
{
    // The new list must be in place before Update, since refilled rows read it by index.
    m_listPlayer = ClientRoom::Singleton().CurrRoomInfo().AllPlayer();
    m_ListCell.Update(m_listPlayer.size());
}

void RoomListsWnd::FillPlayer(UI_Cell_RoomPlayerInfo& cell, int index) { cell.Show(*m_listPlayer.at(index)); }
void RoomListsWnd::FillNpc(UI_Cell_NPCInfo& cell, int index) { cell.Reset(m_npcConfigList.at(index)); }

} // namespace Modules::UI
