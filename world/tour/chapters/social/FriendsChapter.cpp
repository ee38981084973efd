/*
 * Shows the society window in two chapters. One browses what an account with friends already has:
 * remarks, requests, mail and the radar. The other builds a friendship from nothing, with
 * residents who answer or send messages of their own, and ends with a block that must survive a
 * new login. Both chapters use the same opener and move between the tabs of that one window, so it
 * stays open over most stations.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/others/Friends.h"
#include "client/social/chat/ChatRecords.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/NewLogin.h"

namespace World {

namespace {

// Needs the world's main window to be reachable. The first list names it directly as a step, while
// the second chapter calls it again after the new login.
void OpenSociety(Tour& tour)
{
    tour.Touch("ui_world/m_btnSocity");
    tour.UntilShown(UIFlag::ui_society);
}

const std::vector<Station> kFriendsStations = {
    {"friends", "she looks at her friends", OpenSociety, true, 45},
    {"remark", "she gives one a remark",
        [](Tour& tour) {
            tour.Touch("ui_society/m_CellContent/#2/m_BtnChangeName");
            tour.Type("ui_change_name/m_NewFriendName", "My rival");
            tour.Touch("ui_change_name/m_OkBtn");
            tour.UntilGone("ui_change_name");
            // Reads the remark after its dialog has gone, so the text comes from the list and not
            // from the input.
            tour.Read("My rival");
        }},
    {"search", "she looks for more", [](Tour& tour) { tour.Touch("ui_society/m_BtnAddFriend"); }},
    {"requests", "two players have asked her",
        [](Tour& tour) {
            tour.Touch("ui_search_friend/m_BtnClose");
            tour.Touch("ui_society/m_verifyTab");
        }},
    {"mail", "she accepts both and opens a mail",
        [](Tour& tour) {
            // One touch answers both requests, and the message is awaited before the tab changes.
            tour.Touch("ui_society/m_BtnAgreeAll");
            tour.ReadKey("Friend_AddAllFriendSuc");
            tour.Touch("ui_society/m_mailTab");
            tour.Touch("ui_society/m_MailGrid/0");
        }},
    {"stranger", "the radar finds a girl for her",
        [](Tour& tour) {
            tour.Touch("ui_society/Tab1");
            tour.Touch("ui_society/m_BtnFiltrate");
            tour.Touch("ui_friend_filtrate/m_ViewSex");
            tour.Touch("ui_friend_filtrate/m_ViewSex/m_choiceGrid/#3");
            tour.Touch("ui_friend_filtrate/m_BtnOK");
            tour.Wait(2);
        }},
    {"match", "she swipes right, and the like is returned",
        [](Tour& tour) {
            // Moves the card 200 to the right and not up or down, which counts as a like.
            tour.Drag("ui_society/m_card", {200, 0});
            // The button to chat shows that the like was returned.
            tour.Find("ui_society/m_Btn_To_Chat");
        }},
};
const Chapter kFriendsChapter("friends", "rich", kFriendsStations);

const std::vector<Station> kFriendshipStations = {
    {"found", "a newcomer finds a player by his number",
        [](Tour& tour) {
            OpenSociety(tour);
            tour.Touch("ui_society/m_BtnAddFriend");
            // Searches by number, taken at run time from the resident. The next line expects the
            // name Dante, so resident 3 has to be him.
            tour.Type("ui_search_friend/m_Input", std::to_string(tour.Resident(3).Id()));
            tour.Touch("ui_search_friend/m_BtnSearch");
            tour.Until("only him", [] { return Tour::Reads("Dante") && !Tour::Sees("ui_search_friend/m_NodeFriend/1"); });
        },
        true},
    {"accepted", "she asks him, and he appears in her open list when he accepts",
        [](Tour& tour) {
            tour.Touch("ui_search_friend/m_NodeFriend/0/m_ObjAddBtn");
            tour.Touch("ui_search_friend/m_BtnClose");
            // Looks for the name inside the list's own text, so a mention of him elsewhere on the
            // screen does not count. The wait lasts until he has accepted.
            tour.Until("his row", [] { return Tour::TextOf("ui_society/m_CellContent").find("Dante") != std::string::npos; });
        },
        false, 45},
    {"remarked", "she gives him a remark",
        [](Tour& tour) {
            tour.Touch("ui_society/m_CellContent/#1/m_BtnChangeName");
            tour.Type("ui_change_name/m_NewFriendName", "Teacher");
            tour.Touch("ui_change_name/m_OkBtn");
            tour.UntilGone("ui_change_name");
            tour.Read("Teacher");
        }},
    {"asked", "another player asks her",
        [](Tour& tour) {
            tour.Touch("ui_society/m_BtnClose");
            tour.UntilGone("ui_society");
            // The resident needs no client: his request is filled in here and sent in his name.
            // The role id is that of the player who is asked, not of the sender.
            GameMsg_C2S_FriendApplication application;
            application.m_RoleID = tour.Me().Id();
            tour.Resident(1).Ask(application);
            tour.Find("ui_friend_apply_box/okBtn");
        }},
    {"pestered", "she accepts, he is rude, and she opens his card",
        [](Tour& tour) {
            tour.Touch("ui_friend_apply_box/okBtn");
            // The rude line follows only after the client knows the friendship.
            tour.Until("the friendship", [&] { return Friends::IsFriend(tour.Resident(1).Id()); });
            GameMsg_C2S_Chat line;
            line.m_nChannel = static_cast<u8>(eChatChannel::Private);
            // A private line carries its receiver, which is she again.
            line.m_nReceiverRoleID = tour.Me().Id();
            line.m_strText = "Give me all your gems";
            tour.Resident(1).Ask(line);
            tour.Touch("ui_world_chat_ctrl/m_BtnPrivate");
            tour.Touch("ui_chat/priveDFSScrollView/m_BtnInfo");
            tour.Find("ui_chat_player_board/m_BtnAddBlack");
        }},
    {"blocked", "she blocks him",
        [](Tour& tour) {
            tour.Touch("ui_chat_player_board/m_BtnAddBlack");
            // Blocking may ask first or happen at once. The wait ends on either, and the test
            // below confirms the question just if there is one.
            tour.Until("a question or the block",
                [&] { return Tour::Sees("UI_MessageBox/m_BtnOK") || Friends::IsInBlackList(tour.Resident(1).Id()); });
            if (Tour::Sees("UI_MessageBox/m_BtnOK"))
                tour.Touch("UI_MessageBox/m_BtnOK");
            // The awaited text says that the block has succeeded.
            tour.ReadKey("拉黑成功!");
        }},
    {"kept", "after a new login the remark and the black list are still there",
        [](Tour& tour) {
            // After a new login the client has to get its lists anew, so what she reads next was
            // kept by the world and not just on the screen.
            LogInAnew(tour, "new");
            OpenSociety(tour);
            tour.Read("Teacher");
            tour.Touch("ui_society/m_titles4");
            // The blocked player is resident 1, who has to be Kai for this name to appear.
            tour.Until("his row", [] { return Tour::TextOf("ui_society/m_CellContent").find("Kai") != std::string::npos; });
        },
        false, 45},
    {"picker", "the picker offers the friend who is left",
        [](Tour& tour) {
            // Resident 1 is blocked by now, so the friend with the remark is the one left to
            // offer.
            tour.Touch("ui_society/m_RemoveFriends");
            tour.Touch("ui_select_friend/m_wrap/#1");
        }},
};
const Chapter kFriendshipChapter("friendship", "new", kFriendshipStations);

} // namespace

} // namespace World
