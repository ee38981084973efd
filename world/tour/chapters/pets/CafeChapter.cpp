/*
 * Creates a room from the world window, waits for its two cats and strokes one until it acts. The
 * first two stations click through the room windows. The last works in the scene itself, with
 * positions taken from the cat.
 */
#include "client/pets/cats/Cat.h"
#include "client/room/scene/RoomBase.h"
#include "engine/scene/Scene.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

std::vector<Cat*> Cats() { return Single<Scene>().FindComponents<Cat>(); }

const std::vector<Station> kCafeStations = {
    {"choice", "a room of one's own can be the cat café",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnDancingHall");
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Touch("ui_create_room/m_btnNext");
        },
        true},
    {"cafe", "two cats live there",
        [](Tour& tour) {
            tour.Touch("ui_create_room/m_MakeSureBtn");
            UntilInRoom(tour);
            tour.Until("the cats", [] { return Cats().size() == 2; });
            tour.Wait(2);
        }},
    {"cat", "a cat that is stroked does something",
        [](Tour& tour) {
            // front() needs at least one cat, which the station before has ensured by waiting for
            // two.
            const Ref<Cat> cat(Cats().front());
            const Room::RoomBase& room = UntilInRoom(tour);
            // Relies on the order of the enumerators: each state after Walk counts as an action.
            const auto isActing = [&] { return cat->State() > CatFSMStateType::Walk; };
            for (int tries = 0; tries < 5 && !isActing(); ++tries) {
                if (Finger::Sees("ui_quick_action")) // A guest stood before the cat.
                    tour.Touch("ui_quick_action/m_BgBtn");
                tour.Until("an idle cat", [&] { return cat->State() == CatFSMStateType::Idle; });
                // The cat's position is in world space. PutAvatar wants it local to the room,
                // while TouchInRoom takes it as it is.
                PutAvatar(tour, room.RoomRoot().ToLocal(cat->Object().Position() + Vec3(0.7f, 0, 0)));
                TouchInRoom(tour, cat->Object().Position() + Vec3(0, 0.2f, 0));
                tour.Wait(0.5);
            }
            tour.Until("an action", isActing);
            tour.Wait(1);
        }},
};
const Chapter kCafeChapter("cat-cafe", "rich", kCafeStations);

} // namespace

} // namespace World
