#include "client/ui/UIFlag.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kFriendsStations = {
    {"friends", "she looks at her friends", [](Tour& tour) { tour.Open(UIFlag::ui_society); }, true, 45},
    {"remark", "she gives one a remark",
     [](Tour& tour) {
         tour.Touch("ui_society/m_CellContent/1/m_BtnChangeName");
         tour.Type("ui_change_name/m_NewFriendName", "My rival");
         tour.Touch("ui_change_name/m_OkBtn");
         tour.UntilGone("ui_change_name");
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
         tour.Drag("ui_society/m_card", {200, 0});
         tour.Find("ui_society/m_Btn_To_Chat");
     }},
};
const Chapter kFriendsChapter("friends", "rich", kFriendsStations);

} // namespace

} // namespace World
