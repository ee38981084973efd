/*
 * Runs the rooms where participants gather. The base room broadcasts a UI flag, true once the
 * interface has loaded and false on disposal, and passes ready states on to the avatars. The round
 * variant adds the player's levels to that broadcast step, adjusts the camera when the local
 * avatar is placed, and can report ready when loading finishes.
 */
#include "client/room/waiting/GatheringRoom.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/settings/ClientSetting.h"

namespace Room {

void GatheringRoom::Dispose()
{
    RoomBase::Dispose();
    Messenger::Broadcast(MessengerEventDef::SetRecordShowingUIState, false);
}

void GatheringRoom::SetPlayerReadyEffectState(RoleRoomState state, const RoomPlayerData& playerInfo)
{
    if (RoomPlayer* player = GetRoomPlayer(playerInfo.roleId))
        player->SetRoomStateEffect(state);
}

void GatheringRoom::LoadUIComplete() { Messenger::Broadcast(MessengerEventDef::SetRecordShowingUIState, true); }

RoomPlayers GatheringRoom::CopyPlayers()
{
    RoomPlayers copies;
    for (const Shared<RoomPlayerData>& player : ClientRoom::Singleton().CurrRoomInfo().AllPlayer())
        copies.push_back(player->Clone());
    return copies;
}

void RoundGatheringRoom::LoadUIComplete()
{
    GatheringRoom::LoadUIComplete();
    const ClientPlayer& self = ClientPlayer::Singleton();
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, self.OriginLevel, self.NowLevel);
}

void RoundGatheringRoom::RegisterMessage()
{
    GatheringRoom::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::FinishLoading, {this, &RoundGatheringRoom::OnFinishLoading});
}

void RoundGatheringRoom::OnPlayerPlaced(RoomPlayer& player)
{
    // SetPlayerReadyEffectState drops a state while the participant has no avatar here, so the
    // record's state is applied on placing.
    player.SetRoomStateEffect(player.roomPlayer->roleState);
    if (!player.IsLocal())
        return;
    // The list of players covers the right. Whoever stands at the left end of the row looks a little towards the others, who
    // would be under the list.
    constexpr float kDegrees = 15, kShift = 0.1f;
    // At x 1 the camera turns 15 degrees and shifts 0.1; from x 2 on it stays at 30 and 0.2, and
    // at x 0 or below nothing is added.
    const float aside = std::clamp(player.Body().LocalPosition().x, 0.0f, 2.0f);
    Quovella::QVCameraController& camera = Quovella::QVDanceRoot::Singleton().CameraController();
    // The turn adds to the current angle, whereas the offset's x is replaced below.
    camera.SetMouseX(camera.MouseX() + kDegrees * aside);
    camera.SetOffset({kShift * aside, camera.Offset().y});
    camera.ClearSmoothData();
}

void RoundGatheringRoom::OnFinishLoading()
{
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    // Hosts and audience never report ready from here, and dancers do so only with the setting on.
    if (self && !self->isHost && self->roleRoomType == RoleRoomType::Dancer && ClientSetting::Singleton().GetAutoPrepare())
        ClientRoom::Singleton().SendMsgChangeRoleState(RoleRoomState::Ready);
}

} // namespace Room
