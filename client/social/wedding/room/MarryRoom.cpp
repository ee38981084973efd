#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/waiting/GatheringRoom.h"
#include "client/social/wedding/WeddingSiteModule.h"

namespace Room {

/// The garden in which a couple gathers its guests. When the wedding starts, the ceremony takes its place.
class MarryRoom : public GatheringRoom {
public:
    MarryRoom() : GatheringRoom(eRoomModel::MarryRoom) {}

    void Start(const RoomParam& param) override
    {
        GatheringRoom::Start(param);
        Messenger::AddListener(ClientRoom::str_NotifyStartWeddingSuc, {this, &MarryRoom::OnStartWeddingSuc});
    }

private:
    std::vector<Window> Windows() const override
    {
        using enum UIFlag;
        return {{ui_joy_stick}, {ui_room_common}, {ui_marry_room}, {ui_chat_bubble}};
    }

    bool PlayEnterRoomAction(RoomPlayer& player) override { return PlayCostumeEntrance(player); }

    void OnStartWeddingSuc()
    {
        RoomPlayers guests = CopyPlayers(); // The room's list ends with the room.
        AppInterface::GetRoomModule().QuitRoom();
        AppInterface::GetWeddingSiteModule().BeginWeddingSite(std::move(guests));
    }
};
ROOM(MarryRoom, MarryRoom)

} // namespace Room
