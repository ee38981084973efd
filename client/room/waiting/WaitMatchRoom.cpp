#include "client/core/MessengerEventDef.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/chat/ChatRecords.h"
#include "client/ui/UIFlag.h"

namespace Room {

/// The scene of a dance room's waiting room.
/// TODO(pets): two cats live in a stage whose name contains "kafeiba", and a tap on one broadcasts OnClickRoomCat.
class WaitMatchRoom : public RoomBase {
public:
    WaitMatchRoom() : RoomBase(eRoomModel::Waite) {}

    void Dispose() override
    {
        RoomBase::Dispose();
        Messenger::Broadcast(MessengerEventDef::SetRecordShowingUIState, false);
    }

    void SetPlayerReadyEffectState(RoleRoomState state, const RoomPlayerData& playerInfo) override
    {
        if (RoomPlayer* player = GetRoomPlayer(playerInfo.roleId))
            player->SetRoomStateEffect(state);
    }

private:
    std::vector<Window> Windows() const override
    {
        using enum UIFlag;
        return {{ui_joy_stick, ui_joy_stick},
                {ui_room_common, ui_room_common},
                {ui_waite_room, ui_waite_room},
                {ui_world, ui_world_chat_ctrl, ChatCtrlExtend{true, true, true}},
                {ui_world, ui_chat_bubble}};
    }

    /// The seat's card has told of a newcomer's state before there was a plate to show it.
    void OnPlayerPlaced(RoomPlayer& player) override { player.SetRoomStateEffect(player.roomPlayer->roleState); }

    void LoadUIComplete() override
    {
        const ClientPlayer& self = ClientPlayer::Singleton();
        Messenger::Broadcast(MessengerEventDef::SetRecordShowingUIState, true);
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, self.OriginLevel, self.NowLevel);
    }

    void RegisterMessage() override
    {
        RoomBase::RegisterMessage();
        Messenger::AddListener(MessengerEventDef::FinishLoading, {this, &WaitMatchRoom::OnFinishLoading});
    }

    void OnFinishLoading()
    {
        const Shared<RoomPlayerData> self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
        if (self && !self->isHost && self->roleRoomType == RoleRoomType::Dancer && ClientSetting::Singleton().GetAutoPrepare())
            ClientRoom::Singleton().SendMsgChangeRoleState(RoleRoomState::Ready);
    }
};
ROOM(WaitMatchRoom, Waite)

} // namespace Room
