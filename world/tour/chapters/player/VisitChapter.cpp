/*
 * Looks at other players' profiles, starting from the small card of one resident and going on to
 * her info, album, partner, group and presents, then switching to a second resident who is single.
 * The stations up to the presents share one profile window and move between its tabs. The expected
 * names and texts belong to particular residents, so the indices used here must agree with how
 * those residents are set up.
 */
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/core/Line.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

Player& VisitedResident(Tour& tour) { return tour.Resident(6); } // She is married and leads a group.

const std::vector<Station> kVisitStations = {
    {"board", "a resident's name brings up her card",
        [](Tour& tour) {
            // The card is created directly with her number, without a touch on a name.
            Modules::UI::UI_Chat_PlayerBoardWnd::CreateUI(VisitedResident(tour).Id(), UIFlag::ui_world);
            tour.ReadKey("Player_StateLove");
        },
        true},
    {"info", "the card leads to her profile",
        [](Tour& tour) {
            tour.Touch("ui_chat_player_board/m_BtnOtherInfo");
            tour.UntilShown(UIFlag::ui_other_player_info_new);
            tour.UntilPreviews();
            // Her signature is looked for in the language the player has set, as the profile shows
            // it.
            tour.Read(InTongue(VisitedResident(tour).Role().m_strSignature, tour.Me().State<Tongue>().m_isChinese));
        }},
    {"album", "her whole album",
        [](Tour& tour) {
            tour.Touch("m_info/m_spriteMorePhoto");
            tour.UntilShown(UIFlag::ui_more_photo);
        }},
    {"couple", "her partner",
        [](Tour& tour) {
            // The album lies over the profile, so it is closed before a tab of the profile is
            // touched.
            tour.Touch("ui_more_photo/BtnClose");
            tour.Touch("ui_other_player_info_new/TabCouple/#1");
            tour.Read(tour.Resident(9).Name());
            tour.Read("Every last dance is hers.");
        }},
    {"group", "her dance group",
        [](Tour& tour) {
            tour.Touch("ui_other_player_info_new/TabCrew/#1");
            tour.Read("Night Owls");
        }},
    {"gifts", "her presents, and who gave most",
        [](Tour& tour) {
            tour.Touch("ui_other_player_info_new/TabGift/#1");
            tour.ReadKey("最特别的人");
        }},
    {"single", "another resident, found by his number, is single",
        [](Tour& tour) {
            // The station works with or without a profile left open: an open one is closed before
            // the second resident is looked up.
            if (Tour::Sees("ui_other_player_info_new"))
                tour.Touch("ui_other_player_info_new/m_BtnClose");
            VisitProfile(tour, tour.Resident(11).Id());
            tour.Touch("ui_other_player_info_new/TabCouple/#1");
            tour.Read("This player is single");
        },
        true},
};
const Chapter kVisitChapter("visit", "rich", kVisitStations);

} // namespace

} // namespace World
