/*
 * Sets up the waiting room's scene: its windows, and two cats when the stage is the café. The cats
 * are made once the stage has loaded, and a click that hits one is broadcast with the cat as its
 * argument.
 */
#include "client/core/UIFlag.h"
#include "client/pets/cats/Cat.h"
#include "client/room/waiting/GatheringRoom.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/base/Text.h"

namespace Room {

/// The scene of a dance room's waiting room. Two cats live in the café.
class WaitMatchRoom : public RoundGatheringRoom {
public:
    WaitMatchRoom() : RoundGatheringRoom(eRoomModel::Waite) {}

private:
    void LoadStageComplete() override
    {
        // The name is lowered before the search, so a stage called KaFeiBa_1 matches too.
        if (ToLower(GetRoomParam().m_StageName).find("kafeiba") != std::string::npos)
            LoadCat();
    }

    void LoadCat()
    {
        SceneObject* stage = StageObject(); // The cats go with it; the room's root outlives the room.
        const SceneObject* place = stage->Child("Cat");
        SceneObject* range = place ? place->Child("Range") : nullptr;
        // Either missing child, the place or its range, ends here with a log entry and a room
        // without cats.
        if (!range)
            return Log::Error("the stage {0} has no room for its cats", GetRoomParam().m_StageName);
        for (int i = 1; i <= 2; ++i)
            Cat::Create(i, *stage, *range, place->Child(Format("Bowl{0}", i)), {});
    }

    bool CheckHitFeedback(SceneObject& hit) override
    {
        Cat* cat = hit.Get<Cat>();
        if (cat)
            Messenger::Broadcast(MessengerEventDef::OnClickRoomCat, cat);
        // True tells the caller that the click has hit a cat.
        return cat;
    }

    std::vector<Window> Windows() const override
    {
        using enum UIFlag;
        return {{ui_joy_stick}, {ui_room_common}, {ui_waite_room}, {ui_world_chat_ctrl, ChatCtrlExtend{true, true, true}},
            {ui_chat_bubble}};
    }
};
ROOM(WaitMatchRoom, Waite)

} // namespace Room
