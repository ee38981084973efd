/*
 * Lights a star, looks at the boss, draws from the star plate, follows links from the suits to
 * other windows, and finally starts a challenge from a room of her own. Control runs through one
 * window for long stretches, with its tabs switched between stations, and then moves to the room
 * windows. There the client's windows alone are not enough, so the last station also looks into
 * the world's own room data before it starts.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kStarStations = {
    {"signs", "the star signs have a window of their own",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_btnStarsign");
            tour.UntilShown(UIFlag::ui_constellation);
            tour.UntilPreviews();
        },
        true},
    {"star", "a star waits for sand", [](Tour& tour) { tour.Touch("ui_constellation/m_starRoot/3"); }},
    {"lit", "she holds the button until the star is lit",
        [](Tour& tour) {
            // The button is held, not tapped, with 4 as the length of the hold; the reward window
            // then tells that the star is lit.
            tour.Hold("ui_constellation_inject_sand/m_btnInject", 4);
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"way", "a line leads on to the next star",
        [](Tour& tour) {
            // The reward lies over the sand window, so it is taken first, and then the sand window
            // is awaited to go away by itself.
            TakeReceivedItems(tour);
            tour.UntilGone("ui_constellation_inject_sand");
            tour.Wait(1);
        }},
    {"treasure", "the boss guards a treasure", [](Tour& tour) { tour.Touch("ui_constellation/m_btnWatchRewards"); }},
    {"boss", "and has a profile",
        [](Tour& tour) {
            tour.Touch("ui_constellation_boss_drop/m_btnClose");
            tour.UntilGone("ui_constellation_boss_drop");
            tour.Touch("ui_constellation/m_btnBossInfo");
        }},
    {"plate", "the star plate",
        [](Tour& tour) {
            tour.Touch("ui_constellation_boss_info/m_btnClose");
            tour.Touch("ui_constellation/Tab1");
        }},
    {"spin", "it turns", [](Tour& tour) { tour.Touch("ui_constellation/m_btnTen"); }},
    {"drawn", "ten draws at once", [](Tour& tour) { tour.UntilShown(UIFlag::ui_item_reward); }},
    {"suits", "each sign has its suits",
        [](Tour& tour) {
            // Clears the reward window of the ten draws, which the station before had only waited
            // for, so that the next tab can be touched.
            TakeGifts(tour);
            tour.Touch("ui_constellation/Tab2");
        }},
    {"piece", "a piece leads to its formula",
        [](Tour& tour) {
            tour.Touch("ui_constellation/m_cardGrid/0/m_partGrid/0");
            tour.UntilShown(UIFlag::ui_synthesis);
        }},
    {"recipe", "and a card to the tailor",
        [](Tour& tour) {
            // The link to the formula opened a second window over the star signs; it is closed to
            // reach the cards again.
            tour.Touch("ui_synthesis/m_BtnClose");
            tour.Touch("ui_constellation/m_cardGrid/2/m_cardTitle");
            tour.UntilShown(UIFlag::ui_magic_shop);
        }},
    {"challenge", "the challenge leads to the bosses' rooms",
        [](Tour& tour) {
            tour.Touch("ui_magic_shop/m_BtnClose");
            tour.Touch("ui_constellation/Tab0");
            tour.Touch("ui_constellation/m_btnChallengeBoss");
            tour.UntilShown(UIFlag::ui_select_room);
        }},
    {"choose", "as the host she chooses the boss",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Touch("ui_create_room/m_MakeSureBtn");
            tour.UntilShown(UIFlag::ui_waite_room);
            // The waiting room's window being shown is not taken as enough; the settings are
            // opened after this second wait as well.
            UntilInRoom(tour);
            tour.Touch("ui_waite_room/m_SetRoomBtn");
            tour.Touch("ui_change_star_sign_boss/m_signGrid/1");
            tour.UntilPreviews();
        }},
    {"energy", "a note explains the challenge",
        [](Tour& tour) {
            tour.Touch("ui_change_star_sign_boss/m_btnOk");
            tour.UntilGone("ui_change_star_sign_boss");
            tour.Touch("ui_waite_room/m_energyBtn");
        }},
    {"versus", "she and the boss face each other",
        [](Tour& tour) {
            tour.Touch("ui_qv_tips_Constellation/m_btnClose");
            // The state is read from the world's room, and looked up again at each check, so a
            // dancer who arrives during the wait counts too.
            tour.Until("ready dancers", [&] { // A visitor may just have come in.
                // The host is exempt from being ready. With a host and two visitors of whom one is
                // ready, the result is false until the other is ready as well; with the host alone
                // it is true at once.
                return std::ranges::all_of(tour.GetWorld().Get<Rooms>().Of(tour.Me())->Dancers(), [](const RoomMember* dancer) {
                    return dancer->m_isHost || dancer->m_state == ERoomRoleState::ERoomRoleState_Ready;
                });
            });
            tour.Touch("ui_waite_room/startGameSpr");
            tour.UntilShown(UIFlag::ui_star_sign_begin);
            tour.Wait(5);
        }},
};
const Chapter kStars("stars", "rich", kStarStations);

} // namespace

} // namespace World
