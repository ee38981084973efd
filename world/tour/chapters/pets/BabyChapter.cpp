/*
 * Opens the baby house and broadcasts an action result for the first of her own babies, which
 * starts the dance without a touch on any menu.
 */
#include "client/pets/babies/BabyEvents.h"
#include "client/role/babies/OwnBabies.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/BabyHouse.h"

namespace World {

namespace {

const std::vector<Station> kBabyStations = {
    {"act", "the child dances, and the cat comes to play",
        [](Tour& tour) {
            constexpr u32 kDance = 5035;
            OpenBabyHouse(tour);
            // At least one baby must be known by now, because front is read unchecked.
            Messenger::Broadcast(MessengerEventDef::Baby_OnExecuteActionRes, OwnBabies::All().front()->m_nID, kDance);
            tour.Wait(3);
        },
        true},
};
const Chapter kBabyChapter("babies", "rich", kBabyStations);

} // namespace

} // namespace World
