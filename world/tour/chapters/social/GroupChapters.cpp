/*
 * Shows the dance groups from five sides, one chapter each: a newcomer who joins and then founds a
 * group, an officer, a leader who gives up his post, a visit to the hall, and an evening there
 * with bath and blessing. The chapters meet in the hall and in the group's base window, which two
 * small helpers open and page through. Within a chapter, a station often confirms what the one
 * before it typed or chose, so that the filled-in form can be seen in between.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupBlessing.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// The base window is reached from the hall, so this enters the hall first. Callers must have
// closed other windows that cover the way there.
void OpenOwnGroup(Tour& tour)
{
    EnterHall(tour);
    tour.Touch("ui_dance_regiment/baseBtn");
    tour.UntilShown(UIFlag::ui_dance_base);
}

// Builds the tab's path from the page's name: "m_ranking" becomes "ui_dance_base/Tabm_ranking".
// The base window must be open.
void ChoosePage(Tour& tour, const std::string& page) { tour.Touch("ui_dance_base/Tab" + page); }

// The newcomer starts without a group; the race button therefore leads her to the list and not
// into a hall.
const std::vector<Station> kNewcomerStations = {
    {"list", "a newcomer looks at the dance groups",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnRace");
            tour.Read("Night Owls");
            tour.Touch("ui_dance_regiment_list/m_nextPage");
            tour.Read("First Steps");
            // Goes back to the first page, because the entries touched in the next stations are
            // counted on the page that is shown.
            tour.Touch("ui_dance_regiment_list/m_previousPage");
            tour.Read("Night Owls");
        },
        true},
    {"card", "she reads the card of one", [](Tour& tour) { tour.Touch("ui_dance_regiment_list/m_groupGrid/5/infoBtn"); }},
    {"applied", "she applies there",
        [](Tour& tour) {
            // Closes the card, which was opened for the same entry 5 that she now applies to.
            tour.HoldKey("Escape");
            tour.Touch("ui_dance_regiment_list/m_groupGrid/5/applyBtn");
            tour.ReadKey("申请加入成功");
            tour.Touch("ui_dance_regiment_list/selfApplyBtn");
        }},
    {"member", "the leader takes her in",
        [](Tour& tour) {
            // She does not close the list herself. It goes when the leader has taken her in, and
            // only then is there a group of her own to open.
            tour.UntilGone("ui_dance_regiment_list");
            OpenOwnGroup(tour);
        }},
    {"founder", "she leaves again, and founds a group of her own",
        [](Tour& tour) {
            ChoosePage(tour, "m_memberPage");
            tour.Touch("ui_dance_base/btnQuitDanceGroup");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilGone("ui_dance_base");
            // Leaving the group also takes her out of its hall, so she has to be back in the city
            // before the list can be opened again.
            tour.Until("the city", Tour::IsInCity);
            tour.Touch("ui_world/m_btnRace");
            tour.Touch("ui_dance_regiment_list/createBtn");
            tour.Type("ui_create_dance_regiment/inPut", "Nova Crew");
        }},
    {"own group", "it is hers, and has a hall of its own",
        [](Tour& tour) {
            // The name was typed in the station before; this touch founds the group.
            tour.Touch("ui_create_dance_regiment/okBtn");
            tour.UntilShown(UIFlag::ui_dance_regiment);
            TheHall(tour);
            tour.Touch("ui_dance_regiment/baseBtn");
            tour.Read("Nova Crew");
        }},
};
const Chapter kNewcomerChapter("group-newcomer", "new", kNewcomerStations);

const std::vector<Station> kOfficerStations = {
    {"profile", "an officer sees her group in her profile",
        [](Tour& tour) {
            OpenOwnProfile(tour);
            tour.Touch("ui_personal_info_new/TabCrew");
            tour.Read("Night Owls");
        },
        true},
    {"online", "she looks who of the group is online",
        [](Tour& tour) {
            // Closes the profile, which would otherwise cover the way to the hall.
            tour.HoldKey("Escape");
            OpenOwnGroup(tour);
        }},
    {"applications", "she lets an applicant in",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/m_applyTab");
            // The count is taken before the touch and copied into the condition. With 7 members
            // before, the wait ends at exactly 8.
            const i32 members = ClientDanceRegiment::Singleton().CurrMemberCount();
            tour.Touch("ui_dance_base/m_applyPage/okBtn");
            tour.Until("the new member", [=] { return ClientDanceRegiment::Singleton().CurrMemberCount() == members + 1; });
        }},
    {"ranking", "and compares the groups", [](Tour& tour) { ChoosePage(tour, "m_ranking"); }},
    {"news", "she reads what has happened", [](Tour& tour) { ChoosePage(tour, "m_eventPage"); }},
    {"members", "she counts the contributions", [](Tour& tour) { ChoosePage(tour, "m_memberPage"); }},
    {"chat", "and writes to one of them",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/memberListWrapContentHelper/#4");
            tour.Touch("ui_view_information/chatBtn");
            tour.UntilShown(UIFlag::ui_chat);
        }},
    {"member", "whom she then picks from the list",
        [](Tour& tour) {
            // The chat replaced the member's card, so the page and the same entry #4 are chosen
            // again to get it back.
            tour.Touch("ui_chat/m_BtnClose");
            ChoosePage(tour, "m_memberPage");
            tour.Touch("ui_dance_base/memberListWrapContentHelper/#4");
        }},
    {"post", "who gets another post", [](Tour& tour) { tour.Touch("ui_view_information/changePostBtn"); }},
    {"mail", "she writes to the group",
        [](Tour& tour) {
            // Picks the new post in the dialog that the last station opened, and waits for the
            // success message before the mail is started.
            tour.Touch("ui_transfor_post/grid/2/btn");
            tour.ReadKey("DanceGroup_SucTransferTitle");
            tour.Touch("ui_dance_base/sendGroupMailBtn");
            tour.Type("ui_dance_regiment_group_mail/inputTitle", "Practice");
            tour.Type("ui_dance_regiment_group_mail/input", "Tonight at eight, as always. Bring water!");
            tour.Touch("ui_dance_regiment_group_mail/grid/1/checkBox");
        }},
    {"election", "she votes for a new leader",
        [](Tour& tour) {
            // Sends the mail written before. The election opens after its success message has been
            // seen.
            tour.Touch("ui_dance_regiment_group_mail/okBtn");
            tour.ReadKey("DanceGroup_MailSendSuc");
            tour.Touch("ui_dance_base/electionBtn");
            tour.Touch("ui_election_master/wrapContentHelper/#2/Vote");
            // A vote has to be confirmed. The text awaited next says that it has been cast.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.ReadKey("已投票");
        }},
};
const Chapter kOfficerChapter("group-officer", "rich", kOfficerStations);

// He has to be the leader at the start, and the last station takes that away. So stations that
// need his rights belong before it.
const std::vector<Station> kLeaderStations = {
    {"posts", "a leader looks at the posts of his group",
        [](Tour& tour) {
            OpenOwnGroup(tour);
            ChoosePage(tour, "m_rightPage");
            tour.Touch("ui_dance_base/rightWrapContentHelper/#4/itemBgSpr");
        },
        true},
    {"new post", "he adds one",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/addPostBtn");
            tour.Type("ui_add_dg_post/posNameInput", "Captain");
            tour.Touch("ui_add_dg_post/posJusContentGrid/1/checkBox");
            tour.Touch("ui_add_dg_post/iconGrid/6");
        }},
    {"announcement", "he writes an announcement",
        [](Tour& tour) {
            // Saves the post with the name, the right and the icon chosen before; its name is then
            // read from the page.
            tour.Touch("ui_add_dg_post/okBtn");
            tour.Read("Captain");
            tour.Touch("ui_dance_base/noticeTitleGo");
            tour.Type("ui_dance_base/editNoticeCtrl/input", "New posts are open. Tell me if you want one!");
        }},
    {"name", "he thinks about another name",
        [](Tour& tour) {
            // The announcement is saved first, and its editor must be gone before the button for
            // the name is touched.
            tour.Touch("ui_dance_base/editNoticeCtrl/okBtn");
            tour.UntilGone("ui_dance_base/editNoticeCtrl");
            tour.Touch("ui_dance_base/changeNameBtn");
            tour.Type("ui_dance_base/changeDGNameCtrl/input", "Fast Motion");
        }},
    {"admission", "he decides who may join",
        [](Tour& tour) {
            // This really renames the group, and the new name is read back to prove it.
            tour.Touch("ui_dance_base/changeDGNameCtrl/okBtn");
            tour.Read("Fast Motion");
            ChoosePage(tour, "m_onlinePage");
            tour.Touch("ui_dance_base/applySetBtn");
            tour.Touch("ui_dance_base/applySetCtrl/addBtn");
        }},
    {"badge", "he may change the badge",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/applySetCtrl/okBtn");
            tour.UntilGone("ui_dance_base/applySetCtrl");
            tour.Touch("ui_dance_base/badgeBtn");
        }},
    {"dissolve", "he almost dissolves the group",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/m_buttonPhotoDefault");
            ChoosePage(tour, "m_memberPage");
            tour.Touch("ui_dance_base/dissolveDGBtn");
        }},
    {"hand over", "and hands it over to a friend",
        [](Tour& tour) {
            // Cancelling keeps the group alive. Without that there would be nothing left to hand
            // over.
            tour.Touch("ui_dance_base/dissovleCtrl/cancelBtn");
            tour.Touch("ui_dance_base/transforLeaderBtn");
            tour.Touch("ui_dance_base/m_memberGrid/#1");
        }},
    {"retired", "he is an ordinary member now",
        [](Tour& tour) {
            tour.Touch("ui_dance_base/changerLeaderCtrl/okBtn");
            // Waits for the client's own state to change, as the touch alone does not show that
            // the post has passed on.
            tour.Until("the new leader", [] { return !ClientDanceRegiment::Singleton().IsLeader(); });
        }},
};
const Chapter kLeaderChapter("group-leader", "richboy", kLeaderStations);

const std::vector<Station> kHallStations = {
    {"hall", "the hall of her group fills with members",
        [](Tour& tour) {
            // The hall has to be entered before others can share it with her.
            EnterHall(tour);
            ShareRoom(tour, 8);
        },
        true},
    {"help", "what one can do there",
        [](Tour& tour) {
            tour.Touch("ui_dance_regiment/BtnHelp");
            tour.ReadKey("help_dance_group");
        }},
    {"locals", "Momo keeps the bath house",
        [](Tour& tour) {
            tour.Touch("ui_help/BtnClose");
            tour.UntilGone("ui_help");
            tour.Touch("ui_dance_regiment/btnOpenShopPanelSpr");
            // Momo is found by the name shown, not by a path as the buttons are.
            tour.TouchText("Momo");
            tour.UntilShown(UIFlag::ui_npc_dialog);
            tour.Wait(0.5);
        }},
    {"card", "she signs her card",
        [](Tour& tour) {
            // The dialog is closed by a touch on its button over the full screen, and must be gone
            // before the card can be opened.
            tour.Touch("ui_npc_dialog/m_btnFullscreen");
            tour.UntilGone("ui_npc_dialog");
            tour.Touch("ui_dance_regiment/cardBtn");
            tour.Find("ui_dg_card/signCardBtn");
        }},
    {"signed", "which pays",
        [](Tour& tour) {
            tour.Touch("ui_dg_card/signCardBtn");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"facilities", "she builds up the base",
        [](Tour& tour) {
            // Signing the card left the reward window open; it is cleared before the card beneath
            // it is closed.
            TakeReceivedItems(tour);
            tour.Touch("ui_dg_card/closeBtn");
            tour.Touch("ui_dance_regiment/facilityBtn");
            tour.Touch("ui_build_dg_base/itemArray0/useBtn");
            tour.Read("The base has grown");
        }},
    {"tree care", "and cares for the tree",
        [](Tour& tour) {
            tour.Touch("ui_dance_facility/fosterBtn");
            tour.Read("Cared for the tree today");
        }},
    {"tree", "the tree has lots to draw",
        [](Tour& tour) {
            tour.Touch("ui_dance_facility/closeBtn");
            // Closing the facility must also end the building window it was opened from, or that
            // would still cover the hall.
            tour.UntilGone("ui_build_dg_base");
            tour.Touch("ui_dance_regiment/treeSignBtn");
            tour.Find("ui_tree_asksign/askOneBtn");
        }},
    {"tree prizes", "she looks at what the lots may bring",
        [](Tour& tour) {
            tour.Touch("ui_tree_asksign/previewBtn");
            tour.UntilShown(UIFlag::ui_common_reward_preview);
            tour.UntilPreviews();
        }},
    {"blossoms", "she catches falling blossoms in a basket",
        [](Tour& tour) {
            tour.Touch("ui_common_reward_preview/m_BtnClose");
            tour.Touch("ui_tree_asksign/gameBtn");
            tour.Find("ui_tree_asksign/m_game/m_basket");
            tour.Wait(1);
            // Draws the basket 280 to the side after the game has run for a moment, then leaves it
            // there for six seconds to catch what falls.
            tour.Drag("ui_tree_asksign/m_game/m_basket", {280, 0});
            tour.Wait(6);
        }},
    {"lots", "she draws ten",
        [](Tour& tour) {
            // The game is ended by hand, since the lots are drawn from the window behind it.
            tour.Touch("ui_tree_asksign/m_game/m_endGame");
            tour.Touch("ui_tree_asksign/askTenBtn");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"back", "and back to the city",
        [](Tour& tour) {
            // The ten prizes are taken first, then the tree is closed, and then she leaves the
            // hall.
            TakeReceivedItems(tour);
            tour.Touch("ui_tree_asksign/closeBtn");
            LeaveHall(tour);
        }},
};
const Chapter kHallChapter("group-hall", "rich", kHallStations);

const std::vector<Station> kEveningStations = {
    {"bath", "an evening in the hot spring",
        [](Tour& tour) {
            EnterHall(tour);
            // The residents are switched on for this evening, as the bath and the blessing need
            // others in the hall.
            tour.GetWorld().SetResidentsActive(true);
            // Takes her into the water. The same call brings her out again before the blessing, so
            // the two belong together.
            CrossPoolEdge(tour);
            tour.Wait(5);
        },
        true},
    {"bubbles", "bubbles rise from the water, and she pops them",
        [](Tour& tour) {
            tour.Touch("ui_dance_regiment/btnBubbles");
            tour.Wait(2.5);
            // The bubbles appear over time, after the wait above. If the second or so has brought
            // none, the station stops with an error instead of touching nothing.
            const SceneObject* bubble = Tour::Seek("ui_dance_regiment/m_bubbleGame/m_field/#2");
            if (!bubble)
                throw std::runtime_error("no bubble rises");
            tour.Touch(Tour::PlaceOf(*bubble)); // It does not stand still.
            // Any score other than "0" will do, so the test does not depend on what a bubble is
            // worth.
            tour.Until("a point", [] { return Tour::TextOf("ui_dance_regiment/m_bubbleGame/m_gameScore") != "0"; });
            tour.Wait(0.2);
        }},
    {"soap", "she writes on a soap",
        [](Tour& tour) {
            tour.Touch("ui_dance_regiment/m_bubbleGame/m_endGame");
            tour.Touch("ui_dance_regiment/btnThrowSoap");
            tour.Type("ui_throw_soap/contentInput", "Who is up for a dance later?");
        }},
    {"thrown", "throws it, and finds another one",
        [](Tour& tour) {
            // Throws her own soap with the text typed before.
            tour.Touch("ui_throw_soap/itemArray1/btnUse");
            tour.UntilGone("ui_throw_soap");
            // Another member throws a soap as well, by a message sent in his name. It goes out
            // before she picks one up, so there is one to find.
            GameMsg_C2S_DanceGroup_ThrowSoap soap;
            soap.m_nSoapLv = 2;
            soap.m_strContent = "The water is lovely tonight!";
            tour.GetWorld().FindPlayer("Orion")->Ask(soap);
            tour.Touch("ui_dance_regiment/btnPickUpSoap");
            tour.UntilShown(UIFlag::ui_item_reward);
            // The reward covers the soap that was found, so it is taken before the soap's window
            // is looked for.
            TakeReceivedItems(tour);
            tour.Find("ui_pickup_soap/btnOK");
        }},
    {"altar", "in the evening the blessing begins",
        [](Tour& tour) {
            tour.Touch("ui_pickup_soap/btnTopClose");
            tour.UntilGone("ui_pickup_soap");
            // She leaves the water before the hour is set and the stage opened.
            CrossPoolEdge(tour);
            // The hour is a decimal number: 20.1 is six minutes past eight.
            SetHour(tour, 20.1);
            tour.Touch("ui_dance_regiment/goBlessBtn");
            tour.Find("ui_dance_stage_setting/stageParent/2");
        }},
    {"blessing", "she dances around the guardian god",
        [](Tour& tour) {
            // Starts at place 2 and moves on while somebody stands there. With 2 and 3 taken, she
            // gets 4.
            u8 place = 2;
            while (GroupBlessing::Singleton().GetDancePosIsHaveRole(place))
                ++place;
            tour.Touch(Format("ui_dance_stage_setting/stageParent/{0}", place));
            // Asks the hall whether she has joined, since a touch on a place does not yet mean
            // that she stands there.
            tour.Until("her place", [&] { return TheHall(tour).SelfIsInBless(); });
            tour.Wait(14);
        }},
    {"bags", "what the blessing brings",
        [](Tour& tour) {
            tour.Touch("ui_dance_regiment/blessTipsBtn");
            // The awaited text is the heading of an explanation of the blessing.
            tour.ReadKey("福气说明");
        }},
    {"back", "and back to the city",
        [](Tour& tour) {
            tour.Touch("ui_common_tip_panel/closeBtn");
            tour.Touch("ui_dance_regiment/overBlessBtn");
            // She can leave the hall after the dance has ended, so this waits until the hall no
            // longer counts her among the dancers.
            tour.Until("the end of her dance", [&] { return !TheHall(tour).SelfIsInBless(); });
            LeaveHall(tour);
        }},
};
const Chapter kEveningChapter("group-evening", "rich", kEveningStations);

} // namespace

} // namespace World
