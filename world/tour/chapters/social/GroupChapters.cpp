#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/ProfileSteps.h"

namespace World {

namespace {

void OpenOwnGroup(Tour& tour)
{
    tour.Touch("ui_world/m_btnRace");
    tour.UntilShown(UIFlag::ui_dance_base);
}

void ChoosePage(Tour& tour, const std::string& page) { tour.Touch("ui_dance_base/Tab" + page); }

const std::vector<Station> kNewcomerStations = {
    {"list", "a newcomer looks at the dance groups",
     [](Tour& tour) {
         tour.Touch("ui_world/m_btnRace");
         tour.Read("Night Owls");
         tour.Touch("ui_dance_regiment_list/m_nextPage");
         tour.Read("First Steps");
         tour.Touch("ui_dance_regiment_list/m_previousPage");
         tour.Read("Night Owls");
     },
     true},
    {"card", "she reads the card of one", [](Tour& tour) { tour.Touch("ui_dance_regiment_list/m_groupGrid/5/infoBtn"); }},
    {"applied", "she applies there",
     [](Tour& tour) {
         tour.HoldKey("Escape");
         tour.Touch("ui_dance_regiment_list/m_groupGrid/5/applyBtn");
         tour.ReadKey("申请加入成功");
         tour.Touch("ui_dance_regiment_list/selfApplyBtn");
     }},
    {"member", "the leader takes her in",
     [](Tour& tour) {
         tour.UntilGone("ui_dance_regiment_list");
         OpenOwnGroup(tour);
     }},
    {"founder", "she leaves again, and founds a group of her own",
     [](Tour& tour) {
         ChoosePage(tour, "m_memberPage");
         tour.Touch("ui_dance_base/btnQuitDanceGroup");
         tour.Touch("UI_MessageBox/m_BtnOK");
         tour.UntilGone("ui_dance_base");
         tour.Touch("ui_world/m_btnRace");
         tour.Touch("ui_dance_regiment_list/createBtn");
         tour.Type("ui_create_dance_regiment/inPut", "Nova Crew");
     }},
    {"own group", "it is hers",
     [](Tour& tour) {
         tour.Touch("ui_create_dance_regiment/okBtn");
         tour.UntilShown(UIFlag::ui_dance_base);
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
         tour.HoldKey("Escape");
         OpenOwnGroup(tour);
     }},
    {"applications", "she lets an applicant in",
     [](Tour& tour) {
         tour.Touch("ui_dance_base/m_applyTab");
         const i32 members = ClientDanceRegiment::Singleton().CurrMemberCount();
         tour.Touch("ui_dance_base/m_applyPage/okBtn");
         tour.Until("the new member", [=] { return ClientDanceRegiment::Singleton().CurrMemberCount() == members + 1; });
     }},
    {"ranking", "and compares the groups", [](Tour& tour) { ChoosePage(tour, "m_ranking"); }},
    {"news", "she reads what has happened", [](Tour& tour) { ChoosePage(tour, "m_eventPage"); }},
    {"members", "she counts the contributions", [](Tour& tour) { ChoosePage(tour, "m_memberPage"); }},
    {"member", "she picks a member", [](Tour& tour) { tour.Touch("ui_dance_base/memberListWrapContentHelper/#4"); }},
    {"post", "who gets another post", [](Tour& tour) { tour.Touch("ui_view_information/changePostBtn"); }},
    {"mail", "she writes to the group",
     [](Tour& tour) {
         tour.Touch("ui_transfor_post/grid/2/btn");
         tour.ReadKey("DanceGroup_SucTransferTitle");
         tour.Touch("ui_dance_base/sendGroupMailBtn");
         tour.Type("ui_dance_regiment_group_mail/inputTitle", "Practice");
         tour.Type("ui_dance_regiment_group_mail/input", "Tonight at eight, as always. Bring water!");
         tour.Touch("ui_dance_regiment_group_mail/grid/1/checkBox");
     }},
    {"election", "she votes for a new leader",
     [](Tour& tour) {
         tour.Touch("ui_dance_regiment_group_mail/okBtn");
         tour.ReadKey("DanceGroup_MailSendSuc");
         tour.Touch("ui_dance_base/electionBtn");
         tour.Touch("ui_election_master/wrapContentHelper/#2/Vote");
         tour.Touch("UI_MessageBox/m_BtnOK");
         tour.ReadKey("已投票");
     }},
};
const Chapter kOfficerChapter("group-officer", "rich", kOfficerStations);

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
         tour.Touch("ui_add_dg_post/okBtn");
         tour.Read("Captain");
         tour.Touch("ui_dance_base/noticeTitleGo");
         tour.Type("ui_dance_base/editNoticeCtrl/input", "New posts are open. Tell me if you want one!");
     }},
    {"name", "he thinks about another name",
     [](Tour& tour) {
         tour.Touch("ui_dance_base/editNoticeCtrl/okBtn");
         tour.UntilGone("ui_dance_base/editNoticeCtrl");
         tour.Touch("ui_dance_base/changeNameBtn");
         tour.Type("ui_dance_base/changeDGNameCtrl/input", "Fast Motion");
     }},
    {"admission", "he decides who may join",
     [](Tour& tour) {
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
         tour.Touch("ui_dance_base/dissovleCtrl/cancelBtn");
         tour.Touch("ui_dance_base/transforLeaderBtn");
         tour.Touch("ui_dance_base/m_memberGrid/0");
     }},
    {"retired", "he is an ordinary member now",
     [](Tour& tour) {
         tour.Touch("ui_dance_base/changerLeaderCtrl/okBtn");
         tour.Until("the new leader", [] { return !ClientDanceRegiment::Singleton().IsLeader(); });
     }},
};
const Chapter kLeaderChapter("group-leader", "richboy", kLeaderStations);

} // namespace

} // namespace World
