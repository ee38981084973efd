/*
 * Walks through the family window of one player: the relatives' cards and remarks, presents, the
 * invitation, the frames, the shop and the quests. The family window stays open beneath while the
 * stations open one window after another from it, and most of them start by closing or confirming
 * what the last one left.
 */
#include "client/core/UIFlag.h"
#include "client/social/family/ClientFamily.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// The stations address relatives by their place in the window, so they expect the account's family
// in a fixed order.
const std::vector<Station> kFamilyStations = {
    {"family", "her family around her",
        [](Tour& tour) {
            OpenOwnProfile(tour);
            tour.Touch("ui_personal_info_new/m_SpriteFamily");
            tour.UntilShown(UIFlag::ui_family);
            tour.Read("Little sister");
        },
        true},
    {"card", "a relative's card",
        [](Tour& tour) {
            tour.Touch("ui_family/memberArray1/m_person");
            tour.UntilShown(UIFlag::ui_family_member_card);
        }},
    {"remarks", "what she calls him",
        [](Tour& tour) {
            tour.Touch("ui_family_member_card/btnTopClose");
            tour.UntilGone("ui_family_member_card");
            // The same relative gets the remark here and the present in the next station.
            tour.Touch("ui_family/memberArray2/btnEditRemarks");
            tour.Type("ui_family_remarks/inputSetRemarks", "Big brother");
        }},
    {"present", "a present brings them closer",
        [](Tour& tour) {
            // The remark typed before takes effect with this touch. Its text is then read back in
            // the family window, so both strings must match.
            tour.Touch("ui_family_remarks/btnOK");
            tour.UntilGone("ui_family_remarks");
            tour.Read("Big brother");
            tour.Touch("ui_family/memberArray2/btnAddKinship");
            tour.UntilShown(UIFlag::ui_family_present);
            tour.Touch("ui_family_present/m_grid/0/btnUsed");
            tour.Read("230");
        }},
    {"invite", "there is room for one more",
        [](Tour& tour) {
            tour.Touch("ui_family_present/btnReturn");
            // An empty place offers the invitation; the station looks for the button but sends
            // none.
            tour.Touch("ui_family/memberArray5/noMemberObj");
            tour.UntilShown(UIFlag::ui_family_invite);
            tour.Find("ui_family_invite/btnInvite");
        }},
    {"frames", "the frames that kinship earns",
        [](Tour& tour) {
            tour.Touch("ui_family_invite/btnTopClose");
            tour.UntilGone("ui_family_invite");
            tour.Touch("ui_family/btnHelp");
            tour.UntilShown(UIFlag::ui_family_help);
        }},
    {"shop", "gifts from the family's shop",
        [](Tour& tour) {
            tour.Touch("ui_family_help/btnTopClose");
            tour.UntilGone("ui_family_help");
            tour.Touch("ui_family/btnShop");
            tour.UntilShown(UIFlag::ui_family_shop);
            tour.Touch("ui_family_shop/cellGrid/0");
            tour.UntilPreviews();
        }},
    {"receiver", "who gets it",
        [](Tour& tour) {
            tour.Touch("cellGrid/0/btnExchange");
            tour.Find("sendListWnd/btnSend");
        }},
    {"quests", "the family's quests",
        [](Tour& tour) {
            // The list of receivers is closed without sending, so the gift is chosen but never
            // given.
            tour.Touch("sendListWnd/btnClose");
            tour.Touch("ui_family_shop/btnClose");
            tour.Touch("ui_family/btnQuest");
            tour.UntilShown(UIFlag::ui_task);
        }},
};
// The chapter plays on the rich account, whose family already exists.
const Chapter kFamilyChapter("family", "rich", kFamilyStations);

} // namespace

} // namespace World
