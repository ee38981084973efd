#include "client/core/MessengerEventDef.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/pets/cats/Cat.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/chat/ChatRecords.h"
#include "client/ui/UIFlag.h"

namespace Room {

/// The scene of a dance room's waiting room. Two cats live in the café.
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
    void LoadStageComplete() override
    {
        if (ToLower(GetRoomParam().m_StageName).find("kafeiba") != std::string::npos)
            LoadCat();
    }

    void LoadCat()
    {
        const SceneObject* place = StageObject()->Child("Cat");
        SceneObject* range = place ? place->Child("Range") : nullptr;
        if (!range)
            return Log::Error("the stage {0} has no room for its cats", GetRoomParam().m_StageName);
        for (int i = 1; i <= 2; ++i)
            Cat::Create(i, RoomRoot(), *range, place->Child(Format("Bowl{0}", i)), {});
    }

    bool CheckHitFeedback(SceneObject& hit) override
    {
        Cat* cat = hit.Get<Cat>();
        if (cat)
            Messenger::Broadcast(MessengerEventDef::OnClickRoomCat, cat);
        return cat;
    }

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
