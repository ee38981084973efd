/*
 * Drives the client's windows through a purchase at a stall, a jigsaw that gets a piece, and the
 * exchange and giving away of spare pieces. The steps stand in one table of stations, each with an
 * id, a caption and a function that acts on the Tour, and the table is handed to a Chapter. A
 * station picks up in the window where the one before it stopped, so their order matters. Two of
 * them end with the reward window open, and their successors clear it before touching anything
 * else.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Beach.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kJigsawStations = {
    {"sumi", "Sumi keeps a stall in the town",
        [](Tour& tour) {
            TravelToTown(tour);
            TalkTo(tour, "Sumi");
            tour.Wait(0.7);
        },
        true},
    {"stall", "she tries an offer on",
        [](Tour& tour) {
            tour.Touch("ui_npc_dialog/m_grid/2");
            tour.UntilShown(UIFlag::ui_sakura_coin_exchange);
            tour.UntilPreviews();
            tour.Touch("ui_sakura_coin_exchange/m_ArryExchangeItem1");
            tour.UntilPreviews();
        }},
    {"bought", "her sakura coins pay for it",
        [](Tour& tour) {
            tour.Touch("ui_sakura_coin_exchange/m_ArryExchangeItem1/m_BtnExchange");
            // The mark belongs to the same offer whose button was just touched, so a purchase of a
            // different offer would not end this wait.
            tour.Until(
                "the offer's mark", [] { return Tour::Sees("ui_sakura_coin_exchange/m_ArryExchangeItem1/m_ExchangedObj"); });
        }},
    {"jigsaw", "a picture of the town is nearly complete",
        [](Tour& tour) {
            tour.Touch("ui_sakura_coin_exchange/m_BtnClose");
            // The dialog with Sumi is used again next, so the shop has to be gone before its third
            // entry is touched.
            tour.UntilGone("ui_sakura_coin_exchange");
            tour.Touch("ui_npc_dialog/m_grid/3");
            tour.Find("ui_fashion_puzzle/m_gridCells/5");
            tour.UntilPreviews();
        }},
    {"piece", "one of her pieces opens its cell",
        [](Tour& tour) {
            tour.Touch("ui_fashion_puzzle/m_gridCells/5");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"next jigsaw", "another picture has just begun",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_fashion_puzzle/m_btnArrowLeft");
            tour.Read("Night of Fireworks");
            tour.UntilPreviews();
        }},
    {"swap", "Kenta takes pieces that she has several times",
        [](Tour& tour) {
            tour.Touch("ui_fashion_puzzle/m_btnClose");
            tour.UntilGone("ui_fashion_puzzle");
            TalkTo(tour, "Kenta");
            tour.Touch("ui_npc_dialog/m_grid/4");
            // Builds one path per number, the last being ui_fragment_exchange/m_gridFrags/4; the
            // entry at 3 is left out.
            for (const int piece : {1, 2, 4})
                tour.Touch(Format("ui_fragment_exchange/m_gridFrags/{0}", piece));
            tour.Touch("ui_fragment_exchange/m_btnAddNum");
        }},
    {"swapped", "he pays with sakura coins",
        [](Tour& tour) {
            tour.Touch("ui_fragment_exchange/m_btnExchange");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"give", "the others make good presents",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_fragment_exchange/m_btnClose");
            tour.UntilGone("ui_fragment_exchange");
            TalkTo(tour, "Kenta");
            tour.Touch("ui_npc_dialog/m_grid/5");
            tour.Find("ui_fragment_present/m_gridFrags/0/m_btnPresent");
        }},
    {"friend", "a friend gets one",
        [](Tour& tour) {
            tour.Touch("ui_fragment_present/m_gridFrags/0/m_btnPresent");
            tour.Touch("ui_select_friend/m_btnConfirm");
            tour.ReadKey("赠送成功!");
        }},
};
// Has to stay below the table: namespace-scope objects of one source file are initialized in the
// order of their definitions, and this constructor takes the table.
const Chapter kJigsawChapter("jigsaw", "rich", kJigsawStations);

} // namespace

} // namespace World
