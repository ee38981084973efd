#include "client/room/directors/GameLogic.h"

#include "client/config/player/LevelTables.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/RoomTrace.h"
#include "client/room/lobby/UI_LobbyWnd.h"
#include "client/social/wedding/lobby/UI_MarryLobbyWnd.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/NewFunManager.h"

namespace {

using Modules::UI::UIManager;

void GotoCommonRoom(const RoomInviterInfo& invitation)
{
    UIManager::HideUIWnd(UIFlag::ui_marry_lobby);
    if (UIManager::IsUIShowing(UIFlag::ui_select_room))
        UIManager::GetUIWnd<Modules::UI::RoomListWnd>(UIFlag::ui_select_room)->InviteEnterRoom(invitation);
    else
        Modules::UI::UI_LobbyWnd::Open(
            {invitation.m_nRoomType == CreateRoomType::StarSignRoom, true, invitation.m_nRoomId, invitation.m_sRoomPwd},
            UIFlag::none, UIFlag::ui_constellation);
}

void GotoWedding(const RoomInviterInfo& invitation)
{
    UIManager::HideUIWnd(UIFlag::ui_select_room);
    if (UIManager::IsUIShowing(UIFlag::ui_marry_lobby))
        UIManager::GetUIWnd<Modules::UI::UI_MarryLobbyWnd>(UIFlag::ui_marry_lobby)
            ->EnterRoom(invitation.m_nRoomId, invitation.m_sRoomPwd);
    else
        UIManager::Open(UIFlag::ui_marry_lobby, {.data = MarryLobbyExtendData{invitation.m_nRoomId, invitation.m_sRoomPwd}});
}

void InCity(const Callback<>& act)
{
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current())
        scene->InCity(act);
}

/// Leads from one room into another. The server moves her to her host in one step, so she keeps her room if she is not let in.
/// Two who accept each other's invitation at the same moment would otherwise both close the room in which they are awaited.
Task<> FollowInvitation(RoomInviterInfo invitation, Callback<> fromCity)
{
    const Modules::UI::WaitMask mask;
    const ClientRoomInfo& own = ClientRoom::Singleton().CurrRoomInfo();
    const CreateRoomType type = invitation.m_nRoomType;
    const u32 self = ClientPlayer::Singleton().RoleID();
    // He may have gone elsewhere since, or come to her. Of a couple, one may not be there yet, or be herself.
    for (const InviterInfo& host : invitation.m_listInfo) {
        if (host.m_nRoleId == self)
            continue;
        const bool isThere = co_await RoomTrace::IsIn(host.m_nRoleId, type, invitation.m_nRoomId);
        if (isThere || own.GetPlayerById(host.m_nRoleId))
            co_return RoomTrace::Singleton().TraceRoomRole(host.m_nRoleId, invitation.m_sRoomPwd, true);
    }
    // Others may have stayed there. A server that remembers the invitation moves her to them.
    if (RoomCommonDef::IsWaitingRoom(type) && RoomCommonDef::IsOpenWorld(own.roomType))
        InCity(fromCity); // She can come back at any time.
    else
        RoomTrace::Singleton().SwitchRoom(invitation.m_nRoomId);
}

/// The room's director opens the scene when the server lets the player in.
Task<> AsyncGotoIdolRoom(RoomInviterInfo invitation)
{
    const Modules::UI::WaitMask mask; // The second request raises its own.
    ClientRoom::Singleton().SendMsgEnterLobby(invitation.m_nRoomType);
    co_await NextFrame();
    ClientRoom::Singleton().SendMsgEnterRoom(invitation.m_nRoomId, invitation.m_sRoomPwd);
}

void GotoIdolRoom(const RoomInviterInfo& invitation)
{
    Lifetime& life = ClientRoom::Singleton().GetLife();
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current()) // In the town she is in a room, too.
        scene->QuitRoom(life([&life, invitation] { life.Run(AsyncGotoIdolRoom(invitation)); }));
}

} // namespace

/* static */ void GameLogic::GotoInvitersRoom(const RoomInviterInfo& inviterInfo)
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    const bool isIdolRoom = RoomCommonDef::IsIdolRoom(inviterInfo.m_nRoomType);
    const Callback<> go = rooms.GetLife()([isIdolRoom, inviterInfo] {
        const bool isWedding = inviterInfo.m_nRoomType == CreateRoomType::MarryRoom;
        (isIdolRoom ? GotoIdolRoom : isWedding ? GotoWedding : GotoCommonRoom)(inviterInfo);
    });
    if (isIdolRoom && !room.isInRoom) // The idols' scene leads there, too.
        go();
    else if (isIdolRoom || !room.isInRoom || inviterInfo.m_listInfo.empty())
        InCity(go);
    else
        rooms.GetLife().Run(FollowInvitation(inviterInfo, go));
}

/* static */ void GameLogic::LoadWorldUI(bool isLoadWorldMap)
{
    (void)isLoadWorldMap;
    Log::Error("This function LoadWorldUI is not used from now.");
}

/* static */ bool GameLogic::IsInWordMap()
{
    constexpr UIFlag kCityWindows[] = {
        UIFlag::ui_world, UIFlag::ui_world_map, UIFlag::ui_world_up_button, UIFlag::ui_world_chat_ctrl};
    // These belong to the scene behind the map and cover nothing.
    constexpr UIFlag kSceneWindows[] = {UIFlag::ui_chat_bubble, UIFlag::ui_joy_stick, UIFlag::ui_room_common, UIFlag::ui_japan};
    std::vector<UIFlag> shown = UIManager::SingleUIMgr().CurShowUIIDs();
    std::erase_if(shown, [&](UIFlag window) { return std::ranges::count(kSceneWindows, window) > 0; });
    return std::ranges::is_permutation(shown, kCityWindows);
}

/* static */ void GameLogic::ShowNewFunTipWnd()
{
    if (!IsInWordMap())
        return;
    ClientPlayer& self = ClientPlayer::Singleton();
    const NewFunExtendData levels{self.OldLevel(), self.NewLevel()};
    Messenger::Broadcast(
        ClientPlayer::Str_OnRefreshNewFuncHandle, static_cast<u16>(levels.oldLevel), static_cast<u16>(levels.newLevel));
    if (Config_t_levellock::Singleton().IsOpenNewFunc(levels.oldLevel, levels.newLevel, NewFunManager::Singleton().configList))
        Modules::UI::UIManager::Open(UIFlag::ui_new_fun_tip, {.data = levels});
}
