/*
 * Shows what passes between the operators and a player, in two chapters. The first pushes an
 * announcement, asks for the meaning of the gold, and sends a letter to the support. The second
 * restarts the client, publishes a notice, and logs out through the settings to meet it at the
 * login, from where the form for a new account leads to the user agreement. Windows, and once a
 * pressed finger, are handed on from station to station.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/scene/SceneObject.h"
#include "world/data/UpdateSite.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/Words.h"
#include "world/tour/windows/Newcomer.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

/// What the operators tell a player, and what she tells them.
const std::vector<Station> kServiceStations = {
    {"marquee", "an announcement of the operators runs across the screen",
        [](Tour& tour) {
            GameMsg_S2C_Chat line;
            line.m_nChannel = static_cast<u8>(eChatChannel::Admin);
            line.m_strText = Words::AreTranslated() ? "星光剧场通宵开放，快来收集你的星星！"
                                                    : "The starlight theatre is open all night. Come and collect your stars!";
            tour.Push(line);
            // The end of the text is compared, so the marquee may put words of its own before the
            // announcement.
            tour.Until("the marquee", [&] { return Tour::TextOf("UI_Marquee").ends_with(line.m_strText); });
            tour.Wait(3);
        },
        true},
    {"currency", "a finger that rests on her gold brings up what it is for",
        [](Tour& tour) {
            // The finger goes down on the button's parent and stays down when the station ends.
            // The next station has to release it before it touches anything else.
            Tour::Press(Tour::PlaceOf(*tour.Find("m_BtnBuyGold").Parent()));
            tour.ReadKey("Gold_Des");
        },
        true},
    {"support", "she writes to the support",
        [](Tour& tour) {
            Tour::Release({});
            tour.Touch("ui_world/m_btnCustomer");
            tour.Type("ui_service/m_InputSuggestion", "Please hang more lanterns on the beach.");
        }},
    {"sent", "and sends it",
        [](Tour& tour) {
            tour.Touch("ui_service/m_ButtonCommit");
            tour.ReadKey("提交成功！");
            tour.UntilGone("ui_service");
        }},
};
const Chapter kServiceChapter("service", "rich", kServiceStations);

const std::vector<Station> kNoticeStations = {
    {"notice", "on her next evening she logs out, and the login screen shows the operators' notice",
        [](Tour& tour) {
            tour.Restart("rich"); // The first run of the program shows no notice.
            // Published after the restart and before the logout, so the notice is there when the
            // login screen comes back.
            tour.GetWorld().Site().PublishNotice();
            OpenOwnProfile(tour);
            tour.Touch("TabSetting/#1");
            tour.Touch("m_UISettingCtrl/m_BtnQuitGame");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_notice);
            tour.Read("Welcome to Quovella");
        }},
    {"agreement", "the form for a new account leads to the user agreement",
        [](Tour& tour) {
            tour.Touch("ui_notice/m_ButtonClose");
            Newcomer::FillInAccount(tour, Newcomer::kAccount);
            tour.Touch("m_RegisterWnd/PrivacyGo");
            tour.UntilShown(UIFlag::ui_user_agreement);
        }},
    {"form", "which closes again",
        [](Tour& tour) {
            tour.Touch("ui_user_agreement/m_Close");
            // Finding the button again shows that the form is still there once the agreement has
            // closed.
            tour.Find(Newcomer::kCreateAccount);
        }},
};
const Chapter kNoticeChapter("notice", "rich", kNoticeStations, Chapter::kAtLogin);

} // namespace

} // namespace World
