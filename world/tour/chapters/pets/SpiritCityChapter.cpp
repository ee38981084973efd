/*
 * Shows the spirit city from arrival to departure: its introduction, the wild spirits, a deer and
 * its present, a firework and the people who live there. Most steps touch windows, but the
 * firework station works out its positions from the city's scene. What one station brings up, such
 * as the present or the list of locals, is cleared away or used by the next.
 */
#include "client/core/UIFlag.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/scene/RoomBase.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kSpiritCityStations = {
    {"welcome", "the spirit city introduces itself",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnElfCity");
            tour.UntilShown(UIFlag::ui_spirit_tips);
            tour.Wait(2);
        },
        true},
    {"meadow", "spirits rest in the meadow",
        [](Tour& tour) {
            tour.Touch("ui_spirit_tips/btnClose");
            tour.UntilGone("ui_spirit_tips");
            // The room is asked again at each check, so spirits count as they arrive. At least
            // five must be there before the next station taps one of them.
            tour.Until(
                "the spirits", [&] { return TheSpiritCity(tour).Spirits().Count() >= 5; }, 30);
            tour.Wait(2);
        }},
    {"game", "one of them offers a game", [](Tour& tour) { TapWildSpirit(tour, eSpiritCatchType::SlotMachine); }},
    {"deer", "a deer lets itself be stroked",
        [](Tour& tour) {
            tour.Touch("ui_spirit_game_help/btnCannel");
            tour.UntilGone("ui_spirit_game_help");
            TapDeer(tour, 2);
            tour.Touch("ui_spirit/m_btnDaut");
            tour.Wait(1.8);
        }},
    {"present", "it leaves a present",
        [](Tour& tour) {
            tour.Until(
                "the present", [] { return Tour::Sees("ui_item_reward"); }, 20);
            tour.Wait(1);
        }},
    {"firework", "she lights a firework",
        [](Tour& tour) {
            // The deer's present is still on screen and has to be taken before anything in the
            // room can be touched.
            TakeReceivedItems(tour);
            const Room::SpiritCityRoom& city = TheSpiritCity(tour);
            // Takes the fourth entry, so the list must hold at least four. The number becomes part
            // of the object's path: a point of 7 would give InitFireworkPos/7.
            const u16 point = ClientWorld::Singleton().FireworkPosList().at(3);
            const Vec3 rocket = city.StageObject()->Child(Format("InitFireworkPos/{0}", point))->Position();
            // The rocket's position is in world space. For the avatar it is made local to the room
            // first, and the step of 1 and 0.8 to the side is added after that. The touch stays in
            // world space, 0.6 above the rocket's origin.
            PutAvatar(tour, city.RoomRoot().ToLocal(rocket) + Vec3(1, 0, 0.8f));
            TouchInRoom(tour, rocket + Vec3(0, 0.6f, 0));
            tour.Wait(2.4);
        },
        false, 0},
    {"locals", "the list of those who live here",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            // The list stays open, as the next station picks Fay from it. The angler station has
            // to open it again once the talk with her is over.
            tour.Touch("ui_spirit/btnOpenShopPanelSpr");
            tour.Read("Old Moss");
        }},
    {"keeper", "Fay looks after the spirits",
        [](Tour& tour) {
            tour.TouchText("Fay");
            tour.UntilShown(UIFlag::ui_npc_dialog);
            tour.Wait(1);
        }},
    {"angler", "Old Moss explains how to fish in the moon pool",
        [](Tour& tour) {
            tour.Touch("ui_npc_dialog/m_btnFullscreen");
            tour.UntilGone("ui_npc_dialog");
            tour.Touch("ui_spirit/btnOpenShopPanelSpr");
            tour.TouchText("Old Moss");
            tour.UntilShown(UIFlag::ui_npc_dialog);
            tour.Wait(0.5);
            tour.Touch("ui_npc_dialog/m_grid/10");
            tour.UntilShown(UIFlag::ui_help);
            tour.Wait(0.5);
        }},
    {"home", "and back to the city",
        [](Tour& tour) {
            tour.Touch("ui_help/BtnClose");
            LeaveSpiritCity(tour);
        }},
};
const Chapter kSpiritCityChapter("spirit-city", "rich", kSpiritCityStations);

} // namespace

} // namespace World
