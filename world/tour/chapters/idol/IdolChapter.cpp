/*
 * Shows idol groups from two sides: a player who has a group looks after it, and a newcomer looks
 * for one and then founds his own. Both enter by the same city button, and the window that opens
 * depends on whether the player has a group. Within a chapter the windows lie on top of each
 * other, so a station first closes what the last one opened and then goes on from the window
 * beneath.
 */
#include "client/core/UIFlag.h"
#include "client/idol/groups/ClientIdol.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

// Doesn't wait for a window, because which one opens depends on the player. Each caller waits for
// the one it expects.
void OpenIdols(Tour& tour) { tour.Touch("ui_world/m_btnIdol"); }

const std::vector<Station> kGroupStations = {
    {"practice", "she visits her idol group in its practice room",
        [](Tour& tour) {
            OpenIdols(tour);
            // This window is for players who have a group; the second chapter's newcomer gets
            // ui_idol_entry instead.
            tour.UntilShown(UIFlag::ui_idol_combination);
            tour.Wait(2);
        },
        true, 60},
    {"applications", "two players want to join",
        [](Tour& tour) {
            tour.Touch("ui_idol_combination/headBtn");
            // Looks for the button in row #2, so that the list must hold both applicants and not
            // just the first.
            tour.Find("ui_idol_combination/m_applyGrid/#2/agreeBtn");
        }},
    {"accepted", "she takes one of them, who joins the others on the stage",
        [](Tour& tour) {
            // The order matters: she accepts one first and then refuses all who are left. The
            // other way round nobody would be left to accept.
            tour.Touch("ui_idol_combination/m_applyGrid/#1/agreeBtn");
            tour.Touch("ui_idol_combination/refuseAllBtn");
            // The list closes without a tap of its own once no applicant remains. The pause that
            // follows gives the stage time to show the new member.
            tour.UntilGone("ui_idol_combination/idolApplyCtrl");
            tour.Wait(4);
        }},
    {"edit", "she could change the name and the logo",
        [](Tour& tour) {
            tour.Touch("ui_idol_combination/editBtn");
            // Only looks for the confirm button and leaves it alone, so the group keeps its name
            // and logo.
            tour.Find("ui_idol_combination/makeSureBtn");
        }},
    {"members", "she looks at the members",
        [](Tour& tour) {
            tour.Touch("ui_idol_combination/idolEditCtrl/closeBtn");
            tour.Touch("ui_idol_combination/messageBtn");
            tour.UntilShown(UIFlag::ui_idol_member);
            // The window is shown before its figures are drawn, so the previews need a wait of
            // their own.
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"card", "a card has a back",
        [](Tour& tour) {
            tour.Touch("ui_idol_member/m_root/1");
            tour.Wait(1);
        }},
    {"groups", "there are other groups in the city",
        [](Tour& tour) {
            // The member window covers the group's window, where the list button is.
            tour.Touch("ui_idol_member/m_btnBack");
            tour.Touch("ui_idol_combination/listBtn");
            tour.UntilShown(UIFlag::ui_idol_grouplist);
        }},
    {"throne", "the champions sit on the throne",
        [](Tour& tour) {
            tour.Touch("ui_idol_grouplist/m_btnBack");
            tour.Touch("ui_idol_combination/throneBtn");
            // A question comes up before the throne, and the window opens after it is confirmed.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_idol_throne);
            tour.Wait(2);
        }},
    {"worship", "she worships their leader",
        [](Tour& tour) {
            tour.Touch("ui_idol_throne/throneBtnsArray0/worshipBtn");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"home", "her group waits for her, and she returns to the city",
        [](Tour& tour) {
            tour.Touch("ui_item_reward/m_Container");
            // The reward lies over the throne window, so it must be gone before the close button
            // beneath can be tapped.
            tour.UntilGone("ui_item_reward");
            tour.Touch("ui_idol_throne/closeBtn");
            // Closes the windows from the top down, throne first and then the group, until the
            // city is free.
            tour.Touch("ui_idol_combination/closeBtn");
            tour.Until("the city", Tour::IsInCity);
        }},
};
const Chapter kGroupChapter("idols", "rich", kGroupStations);

const std::vector<Station> kFoundingStations = {
    {"entry", "a newcomer without a group comes to the idols",
        [](Tour& tour) {
            OpenIdols(tour);
            tour.UntilShown(UIFlag::ui_idol_entry);
        },
        true},
    {"help", "he reads what idols do",
        [](Tour& tour) {
            tour.Touch("ui_idol_entry/BtnHelp");
            tour.UntilShown(UIFlag::ui_help);
        }},
    {"list", "he looks for a group",
        [](Tour& tour) {
            tour.Touch("ui_help/BtnClose");
            // Waits for the help to vanish, as the button for the group list lies under it.
            tour.UntilGone("ui_help");
            tour.Touch("ui_idol_entry/m_btnShowGroupList");
            tour.UntilShown(UIFlag::ui_idol_grouplist);
        }},
    {"search", "he finds one by its number",
        [](Tour& tour) {
            // The search goes by the group's number, not its name, so a group 1002 has to exist.
            tour.Type("ui_idol_grouplist/m_inputGroupId", "1002");
            tour.Touch("ui_idol_grouplist/m_btnSearch");
            // The filter's switch disappears when the search result replaces the full list, and
            // that is taken as the sign that the search has been answered.
            tour.UntilGone("ui_idol_grouplist/m_toggleCanApplyGroup");
        }},
    {"price", "a group of his own has its price",
        [](Tour& tour) {
            tour.Touch("ui_idol_grouplist/m_btnBack");
            tour.Touch("ui_idol_entry/m_btnCreate");
            // The name stays in the open dialog, and the next station confirms it. Nothing is
            // founded or paid for yet.
            tour.Type("ui_idol_entry/m_inputName", "Sunday Stars");
        }},
    {"founded", "it begins with him alone",
        [](Tour& tour) {
            tour.Touch("ui_idol_entry/m_btnDialogConfirm");
            // The newcomer now gets the same window as a member of any group, where ui_idol_entry
            // opened before.
            tour.UntilShown(UIFlag::ui_idol_combination);
            tour.Wait(2);
        },
        false, 60},
};
const Chapter kFoundingChapter("idol-founding", "new", kFoundingStations);

} // namespace

} // namespace World
