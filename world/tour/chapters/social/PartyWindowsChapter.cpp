/*
 * The stations play one long visit to the yacht's windows, from the list of parties through the
 * guide, the invitations and the form for a new party to the party itself and back to the city.
 * Each station goes on from the window that the one before it left open, so neither their order
 * nor a closing touch at the start of a station can change alone. Nearly everything happens
 * through touches and typing. The world is reached directly where the story would have to wait for
 * a real hour or for another player's own doing.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/party/Parties.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kYachtStations = {
    {"parties", "the dance hall's third tab lists the parties on the yacht",
        [](Tour& tour) {
            // This is set once for the whole chapter, and no later station turns it back.
            tour.GetWorld().SetResidentsActive(false);
            tour.Touch("ui_world/m_btnDancingHall");
            tour.Touch("ui_select_room/Tab2");
            tour.Read("Cake at sunset");
        },
        true},
    {"guide", "the guide shows what there is on board, and pages by itself",
        [](Tour& tour) {
            tour.Touch("ui_select_room/YachtGrideBtn");
            // No touch turns the pages, so the pause has to last until the page with the text
            // below has come up.
            tour.Wait(4);
            tour.ReadKey("记录我们爱的足迹");
        }},
    {"invitations", "she looks at her invitations",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_btnCloseGuide");
            tour.Touch("ui_select_room/m_MyInviteBtn");
            tour.Touch("ui_yacht_invitation/m_RightArrow");
            tour.Read("wedding anniversary");
        }},
    {"too early", "a party that has not begun takes no guests",
        [](Tour& tour) {
            tour.Touch("ui_yacht_invitation/m_EnterRoomBtn");
            tour.Find("ui_yacht_enterpartywarn/m_CloseBtn");
        }},
    {"plan", "she plans a party of her own for tomorrow",
        [](Tour& tour) {
            // The windows close from the top down, first the warning and then the invitations,
            // because the button for a new party belongs to ui_select_room beneath them.
            tour.Touch("ui_yacht_enterpartywarn/m_CloseBtn");
            tour.Touch("ui_yacht_invitation/m_CloseBtn");
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Touch("ui_yacht_createroom/openTimeArray1");
            tour.Type("ui_yacht_createroom/timeInput_H", "20");
            // The station "announced" looks for this same sentence in the list, so the two texts
            // must stay equal.
            tour.Type("ui_yacht_createroom/partyNoticeInput", "Dancing under the stars");
            tour.Type("ui_yacht_createroom/goldInput", "5000");
            tour.Touch("ui_yacht_createroom/roomPowerArray2");
        }},
    {"friends", "only chosen friends may come",
        [](Tour& tour) {
            tour.Touch("ui_yacht_createroom/m_ChooseFriendPowerBtn");
            // Friends are picked by their place in the list and not by name, so the account needs
            // enough of them for friendItem3 to exist.
            tour.Touch("m_FriendPopPanel/friendItem0");
            tour.Touch("m_FriendPopPanel/friendItem3");
        }},
    {"wedding day", "it becomes a party for her wedding day",
        [](Tour& tour) {
            tour.Touch("m_FriendPopPanel/m_btnDone");
            tour.Touch("ui_yacht_createroom/roomModeArray1");
            tour.Wait(1);
        }},
    {"yacht", "she buys the yacht first",
        [](Tour& tour) {
            tour.Touch("ui_yacht_createroom/m_BuyRoomBtn");
            tour.Find("ui_yacht_buyyacht/m_BuyBtn");
        }},
    {"bill", "so the party costs no more than its prizes",
        [](Tour& tour) {
            tour.Touch("ui_yacht_buyyacht/m_BuyBtn");
            tour.TouchText("OK");
            // The next button belongs to the form under this window, so the window has to be gone
            // before it is touched.
            tour.UntilGone("ui_yacht_buyyacht");
            tour.Touch("ui_yacht_createroom/m_CreateBtn");
            tour.Find("ui_yacht_createroom/m_PayBtn");
        }},
    {"announced", "the party is announced",
        [](Tour& tour) {
            tour.Touch("ui_yacht_createroom/m_PayBtn");
            tour.TouchText("OK");
            tour.UntilGone("ui_yacht_createroom");
            tour.Touch("ui_select_room/m_MyRoomBtn");
            tour.Read("Dancing under the stars");
        }},
    {"change", "a tap on it leads back to its settings",
        [](Tour& tour) {
            // While Party1 is there, the list still holds other parties. Once it has gone, Party0
            // is the only entry left and must be hers.
            tour.UntilGone("ui_select_room/Party1");
            tour.Touch("ui_select_room/Party0/m_RoomBg");
            tour.Touch("ui_yacht_enterpartywarn/m_ChangeBtn");
            tour.Find("ui_yacht_createroom/m_CancelBtn");
        }},
    {"begun", "its hour has come, and she goes on board",
        [](Tour& tour) {
            tour.Touch("ui_yacht_createroom/m_CloseBtn");
            tour.UntilGone("ui_yacht_createroom");
            // The start moves to one second before the saved server time: at 1000 it becomes 999,
            // so the party has begun however the comparison treats equal times. The result of Of
            // is used unchecked, so the party must have been announced before.
            tour.GetWorld().Get<Parties>().Of(tour.Me())->m_info.m_nStartTime =
                static_cast<u32>(ServerClock::SavedServerTime()) - 1;
            // A touch before the entry has changed would lead to the warning window again, as it
            // did in the station "change".
            tour.UntilGone("ui_select_room/Party0/m_Preobj"); // The list is fetched again every 15 seconds.
            tour.Touch("ui_select_room/Party0/m_RoomBg");
            tour.UntilShown(UIFlag::ui_yacht_partyroom);
            tour.UntilGone(Tour::kLoadingScreen);
        }},
    {"prizes", "she adds gems to the pot of the blessing game",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/m_RewardBtn");
            tour.Touch("ui_yacht_party_addreward/m_Add_AddGemBtn");
            tour.Touch("ui_yacht_party_addreward/m_SureBtn");
        }},
    {"guests", "she invites a free player",
        [](Tour& tour) {
            tour.Touch("ui_yacht_party_addreward/m_SureBtn");
            tour.UntilGone("ui_yacht_party_addreward");
            tour.Touch("ui_yacht_partyroom/m_InviteBtn");
            tour.Touch("ui_yacht_partyinvite/cellContent/#1/Invitee");
        }},
    {"line", "she writes a line for everybody",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyinvite/inviteBtn");
            tour.Touch("ui_yacht_partyinvite/objBackBtn");
            tour.UntilGone("ui_yacht_partyinvite");
            tour.Touch("ui_yacht_partyroom/m_GiftBtn");
            tour.Type("ui_yacht_barrage/m_TextInput", "Welcome on board!");
        }},
    {"lines", "her guest answers with gifts, and the lines cross the screen",
        [](Tour& tour) {
            tour.Touch("ui_yacht_barrage/m_SendBtn");
            tour.UntilGone("ui_yacht_barrage");
            const GameRoom& yacht = *tour.GetWorld().Get<Rooms>().Of(tour.Me());
            // She counts as one member herself, so the guest is there from the second member on.
            tour.Until("a guest", [&] { return yacht.m_members.size() > 1; });
            GameMsg_C2S_PartyBulletScreen line;
            line.m_nType = static_cast<u8>(MallCurrencyType::MallCurrencyType_Gem);
            line.m_strContent = "What a night!";
            for (const u32 gift : {10, 50, 100}) {
                line.m_nCost = gift;
                // The request is made in the guest's name, without a second client. The last
                // member is taken for the guest, which holds as long as newcomers are added behind
                // her.
                yacht.m_members.back().m_player->Ask(line);
            }
            tour.Wait(6);
        }},
    {"home", "back in the city",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/m_CloseBtn");
            // Leaving the party asks for a confirmation first, and only its OK leads back to the
            // city.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until("the city", Tour::IsInCity);
        }},
};
const Chapter kYachtChapter("yacht", "rich", kYachtStations);

} // namespace

} // namespace World
