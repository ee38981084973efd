/*
 * Drives the client through two walks over the couple windows, each a list of stations that touch,
 * type and wait. The first starts with a married player on the couple's tab and goes over
 * postures, mounts, diary and outfit to the church with its tree, rings and quests. The second
 * takes a single player from a confession to a couple and back again. Stations share one screen: a
 * station starts from the windows the one before it left open, and often begins by closing them,
 * so their order and their last steps depend on each other.
 */
#include "client/config/items/ItemTables.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/windows/UIManager.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// It has the signature of a station's step, so the confession list can name it directly as one.
// The previews are awaited here, and callers need no wait of their own for them.
void OpenCoupleTab(Tour& tour)
{
    OpenOwnProfile(tour);
    tour.Touch("ui_personal_info_new/TabCouple/#1");
    tour.UntilPreviews();
}

// Waits until the window is gone, so that the next touch is meant for what lies behind it. Windows
// opened from the profile, such as the diary, are closed before this is called.
void LeaveProfile(Tour& tour)
{
    tour.Touch("ui_personal_info_new/m_BtnClose");
    tour.UntilGone("ui_personal_info_new");
}

// The captions tell one story, so a new station has to fit both the story and the windows that are
// open at its place.
const std::vector<Station> kCouplesStations = {
    {"tab", "a married player opens the couple's tab",
        [](Tour& tour) {
            OpenCoupleTab(tour);
            tour.Read("Kai");
            tour.Wait(4);
        },
        true},
    {"declaration", "she writes a new declaration",
        [](Tour& tour) {
            tour.Type("m_inputLoveDeclaration1", "Every song is ours.");
            tour.Touch("m_btnDeclare");
            // Compares the couple data held by the client, not the text on the screen. The string
            // has to stay equal to the one typed above, or the wait cannot end well.
            tour.Until("the declaration",
                [] { return ClientCouple::Singleton().CoupleInfo()->m_strFemaleDeclaration == "Every song is ours."; });
        }},
    {"postures", "the couple's postures",
        [](Tour& tour) {
            tour.Touch("m_selectAnim");
            tour.UntilShown(UIFlag::ui_select_couple_posture);
            // The first posture is in use at the start. Stopping it brings up the button to use
            // it, which the next line looks for.
            tour.Touch("m_gridAction/0/m_btnStop");
            tour.Find("m_gridAction/0/m_btnUse");
        }},
    {"posture-bought", "she buys another one",
        [](Tour& tour) {
            tour.Touch("m_gridAction/3/m_btnBuy");
            tour.Touch("ui_confirm_buy_posture/m_btnConfirm");
            // A stop button on the entry just bought shows that the posture is in use at once,
            // without a touch on its use button.
            tour.Find("m_gridAction/3/m_btnStop");
            tour.Wait(1);
        }},
    {"mounts", "a mount for two",
        [](Tour& tour) {
            tour.Touch("ui_select_couple_posture/TabMounts/#1");
            tour.Touch("m_gridMount/0/m_btnUse");
            tour.Find("m_gridMount/0/m_btnStop");
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"diary", "she checks in and writes into the diary",
        [](Tour& tour) {
            // Ends the mount chosen in the station before, while its window is still open.
            tour.Touch("m_gridMount/0/m_btnStop");
            tour.Touch("ui_select_couple_posture/m_btnClose");
            tour.UntilGone("ui_select_couple_posture");
            tour.Touch("m_Diary");
            tour.Touch("ui_lover_diary/m_btnCheckIn");
            // The awaited text says that both partners have checked in, not just she.
            tour.ReadKey("双方已签到");
        }},
    {"diary-writing", "an entry of today",
        [](Tour& tour) {
            tour.Touch("ui_lover_diary/m_btnWrite");
            tour.Type("ui_lover_diary_writing/m_input", "Fireworks over the beach");
        }},
    {"diary-tips", "it will stay there for good",
        [](Tour& tour) {
            // Confirming the entry does not save it yet: a window with tips comes first, and the
            // next station has to confirm that one too before the writing window goes.
            tour.Touch("ui_lover_diary_writing/btnOK");
            tour.UntilShown(UIFlag::ui_lover_diary_tips);
        }},
    {"diary-written", "and there it is",
        [](Tour& tour) {
            tour.Touch("ui_lover_diary_tips/btnOK");
            tour.UntilGone("ui_lover_diary_writing");
            tour.Read("Fireworks over the beach");
        }},
    {"outfit", "an outfit for two on stage",
        [](Tour& tour) {
            // The diary was opened from the profile, so it is closed before the profile itself.
            tour.Touch("ui_lover_diary/m_btnClose");
            LeaveProfile(tour);
            // Opened by a direct call instead of a touch, which is why the profile can be left
            // first.
            GiftPacks::ShowLoversCloths(1);
            tour.UntilShown(UIFlag::ui_lovers_cloths_show);
            tour.UntilPreviews();
            tour.Wait(3);
        }},
    {"divorce", "all that could end",
        [](Tour& tour) {
            tour.Touch("ui_lovers_cloths_show/btnClose");
            OpenCoupleTab(tour);
            tour.Touch("m_breakUP");
            tour.UntilShown(UIFlag::ui_confirm_break_marriage);
        }},
    {"tree", "the love tree stands beside the church",
        [](Tour& tour) {
            // Closes the question instead of confirming it, so the marriage stands for the tree,
            // the rings and the quests that follow.
            tour.Touch("ui_confirm_break_marriage/m_btnClose");
            tour.UntilGone("ui_confirm_break_marriage");
            LeaveProfile(tour);
            tour.Touch("ui_world/m_btnLove");
            tour.Touch("ui_marry_lobby/m_btnChurch");
            tour.Touch("ui_church_map/m_BtnLoveTree");
            tour.UntilShown(UIFlag::ui_lovetree);
            tour.Wait(2);
        }},
    {"tree-watered", "ten drops of water",
        [](Tour& tour) {
            tour.Touch("ui_lovetree/m_btnWaterTen");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"rings", "the wedding rings",
        [](Tour& tour) {
            // A touch on the reward window itself dismisses it before the way back to the church
            // map.
            tour.Touch("ui_item_reward/m_Container");
            tour.Touch("ui_lovetree/m_BtnGoBack");
            tour.Touch("ui_church_map/m_BtnRing");
            tour.UntilShown(UIFlag::ui_church_ring);
            tour.UntilPreviews();
            // She puts on ring 1 here, while the next station raises the star of ring 0.
            tour.Touch("m_ringGrid/1/m_btnWear");
            tour.Wait(1);
        }},
    {"ring-star", "a ring gets another star",
        [](Tour& tour) {
            tour.Touch("m_ringGrid/0/m_btnStar");
            tour.UntilShown(UIFlag::ui_ring_star);
        }},
    {"ring-effects", "the stars have opened more effects",
        [](Tour& tour) {
            tour.Touch("ui_ring_star/m_btnRaise");
            tour.ReadKey("升星成功");
            tour.Wait(2);
            tour.Touch("ui_ring_star/m_btnClose");
            tour.Touch("ui_church_ring/TabEffects/#1");
            tour.Touch("m_effectGrid/1/m_btnWear");
            tour.Wait(2);
        }},
    {"quests", "the couple's quests",
        [](Tour& tour) {
            tour.Touch("ui_church_ring/m_BtnGoBack");
            tour.Touch("ui_church_map/m_BtnTask");
            tour.Find("coupleTaskCtrl/refreshBtn");
        }},
    {"quest-exchange", "one of them can be exchanged",
        [](Tour& tour) {
            tour.Touch("coupleTaskCtrl/refreshBtn");
            tour.UntilShown(UIFlag::ui_couple_quest_tips);
        }},
};
// The second argument names the account that plays the chapter. The list is defined above it, and
// objects of one source file are initialized in that order, so the stations exist when the chapter
// takes them.
const Chapter kCouplesChapter("couples", "rich", kCouplesStations);

const std::vector<Station> kConfessionStations = {
    {"single", "a single player opens the couple's tab", OpenCoupleTab, true},
    {"singles", "and finds others who are single",
        [](Tour& tour) {
            tour.Touch("m_searchCoupleRoot/m_btnSayLove");
            tour.Find("m_singlesGrid/1/m_btnConfess");
        }},
    {"styles", "there are two kinds of letters",
        [](Tour& tour) {
            tour.Touch("m_singlesGrid/1/m_btnConfess");
            tour.UntilShown(UIFlag::ui_express_love);
        }},
    {"letter", "she writes one",
        [](Tour& tour) {
            // The points are handed out before she picks the special letter. The evening for two
            // gives 10 for a normal one.
            tour.Me().Give(eConsumeItemType::Pt, 100);
            tour.Touch("ui_express_love/m_specialExpress");
            tour.Type("ui_write_love_letter/m_inputContent", "You dance like nobody else.\nWill you be my partner?");
        }},
    {"received", "meanwhile somebody has written to her",
        [](Tour& tour) {
            // Her own letter is cancelled, so the couple comes from the letter she receives, not
            // from the one she wrote.
            tour.Touch("ui_write_love_letter/m_btnCancel");
            tour.UntilGone("ui_write_love_letter");
            LeaveProfile(tour);
            tour.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
            tour.UntilShown(UIFlag::ui_receive_love_letter);
        }},
    {"lovers", "she says yes",
        [](Tour& tour) {
            tour.Touch("ui_receive_love_letter/m_btnConfirm");
            tour.UntilShown(UIFlag::ui_become_lovers);
            tour.Wait(1.5);
        }},
    {"new-couple", "the two on their tab",
        [](Tour& tour) {
            // No touch closes this window; it goes by itself, and the tab is opened after that.
            tour.UntilGone("ui_become_lovers");
            OpenCoupleTab(tour);
        }},
    {"break-up", "the way out",
        [](Tour& tour) {
            tour.Touch("m_breakUP");
            tour.UntilShown(UIFlag::ui_confirm_break_up);
        }},
    {"parted", "and single again",
        [](Tour& tour) {
            // Copies the code that the dialog shows into its input, so any code works. The label
            // is read before the typing starts, which needs the dialog to be up already, as the
            // station before made sure.
            tour.Type("ui_confirm_break_up/m_input", Tour::TextOf("ui_confirm_break_up/m_labelCode"));
            tour.Touch("ui_confirm_break_up/m_button");
            // The button to confess belongs to the tab of a single player, so finding it proves
            // the separation.
            tour.Find("m_searchCoupleRoot/m_btnSayLove");
        }},
};
const Chapter kConfessionChapter("confession", "new", kConfessionStations);

} // namespace

} // namespace World
