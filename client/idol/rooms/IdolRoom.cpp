/*
 * Provides the three waiting rooms of the idols, which share one base and differ in their room
 * model; the playoffs also set the song. The base starts at once if the player is in a room
 * already, and otherwise asks the server for one and starts on admission. Its stage and windows
 * are then those of a gathering room with some changes.
 */
#include "client/core/UIFlag.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/Admission.h"
#include "client/room/waiting/GatheringRoom.h"
#include "client/social/chat/ChatRecords.h"

namespace Room {

/// A waiting room of the idols, in their practice room. Without a room on the server it asks for one first.
class IdolRoom : public RoundGatheringRoom {
public:
    using RoundGatheringRoom::RoundGatheringRoom;

    void Start(const RoomParam& param) override
    {
        if (ClientRoom::Singleton().CurrRoomInfo().isInRoom)
            return RoundGatheringRoom::Start(param);
        // The wait is set up before the request goes out, so the answer cannot be missed. The
        // parameters are copied because the start happens after this call has returned.
        AwaitAdmission(m_entering, m_life([this, param] { RoundGatheringRoom::Start(param); }));
        ClientRoom::Singleton().SendMsgQuickEnterRoom();
    }

    void Dispose() override
    {
        // Ending the wait first keeps a late admission from starting a room that is being disposed
        // of.
        m_entering.End();
        RoundGatheringRoom::Dispose();
    }

protected:
    void LoadStageComplete() override
    {
        // A stage without one of these cameras is fine, as the missing child is skipped.
        for (const char* camera : {"Camera_ouxiang_tonggao", "Camera_ouxiang_lianxishi"}) // They belong to the idols' scene.
            if (SceneObject* object = StageObject()->Child(camera))
                object->SetActive(false);
    }

    std::vector<Window> Windows() const override
    {
        using enum UIFlag;
        return {{ui_joy_stick}, {ui_room_common}, {ui_waite_room, GetRoomParam().extend},
            {ui_world_chat_ctrl, ChatCtrlExtend{true, true, true}}, {ui_chat_bubble}};
    }

private:
    Lifetime m_entering;
};

struct IdolNoticeRoom : IdolRoom {
    IdolNoticeRoom() : IdolRoom(eRoomModel::IdolNoticeRoom) {}
};
ROOM(IdolNoticeRoom, IdolNoticeRoom)

/// The song is the election's, not the player's.
struct IdolPlayoffRoom : IdolRoom {
    IdolPlayoffRoom() : IdolRoom(eRoomModel::IdolPlayoffRoom)
    {
        // This happens in the constructor, so the song is set before Start can ask for a room. An
        // empty list leaves the dance as it was.
        for (const ClientIdolMusicInfo& song : ClientIdol::Singleton().m_competeMusicList)
            ClientRoom::Singleton().SetDance(
                song.musicId, static_cast<SongLevel>(song.level), static_cast<eDanceGameMode>(song.mode));
    }
};
ROOM(IdolPlayoffRoom, IdolPlayoffRoom)

struct IdolRoadWaitRoom : IdolRoom {
    IdolRoadWaitRoom() : IdolRoom(eRoomModel::IdolRoadWaitRoom) {}
};
ROOM(IdolRoadWaitRoom, IdolRoadWaitRoom)

} // namespace Room
