/*
 * Plays a newcomer's first session: a refused login, a new account and role, a change of line and
 * of language, a lost link, and a second login with a wrong and then the right password. A station
 * starts on the screen that the one before it left, so the order matters. Arrive is the common
 * gate after the steps that lead into the city.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/GameApp.h"
#include "client/settings/LanguageSetting.h"
#include "world/net/GameServer.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/Newcomer.h"

namespace World {

namespace {

// Being in the city is not enough for the stations that follow: the bag's button must also be
// within reach and the dancer's name readable, and the three must hold in the same check.
void Arrive(Tour& tour)
{
    tour.Until(
        "the city", [] { return Tour::IsInCity() && Tour::Reaches("ui_world/m_btnBag") && Tour::Reads(Newcomer::kDancer); });
}

/// A newcomer's way from the first frame to the city, out of the game and in again.
const std::vector<Station> kEntranceStations = {
    {.m_name = "start",
        .m_what = "the start's bar",
        .m_steps = [](Tour& tour) { tour.Until("the bar", [] { return Tour::Sees("ui_before_login/m_bar"); }); },
        .m_framesToSettle = 2},
    {"login", "the login screen", [](Tour& tour) { tour.Until("a login form", Newcomer::IsAtLogin); }},
    {"unknown-account", "an unknown account is refused in words",
        [](Tour& tour) {
            // This must come before the stations that create the account under this very name, or
            // the login would not be refused.
            Newcomer::LogIn(tour, Newcomer::kAccount, Newcomer::kPassword);
            tour.ReadKey("102");
        }},
    {"new-account", "an account of one's own", [](Tour& tour) { Newcomer::FillInAccount(tour, Newcomer::kAccount); }},
    {"intro", "it is created, logged in, and greeted with a dance",
        [](Tour& tour) {
            tour.Touch(Newcomer::kCreateAccount);
            // The stage is recognised by what is gone: neither the login nor the loading screen
            // may be seen.
            tour.Until("the stage", [] { return !Tour::Sees("ui_login") && !Tour::Sees(Tour::kLoadingScreen); });
        }},
    {"create-role", "a dancer is chosen", [](Tour& tour) { tour.Find(Newcomer::kCreateRole); }},
    {"arrival", "she has a name and arrives",
        [](Tour& tour) {
            Newcomer::CreateRole(tour, Newcomer::kDancer);
            Arrive(tour);
        }},
    {"lines", "the server's lines",
        [](Tour& tour) {
            tour.Open(UIFlag::ui_change_line);
            tour.Touch("ui_change_line/m_grid/#2");
        },
        true},
    {"line-switched", "she goes to another one",
        [](Tour& tour) {
            tour.Touch("ui_change_line/m_btnConfirm");
            tour.ReadKey("切线成功！");
            Arrive(tour);
        }},
    {"language", "the screen speaks another language",
        [](Tour& tour) {
            LanguageSetting::SetCurrentLanguage(Language::Chinese);
            // Both language stations watch the same button, first for 背包 and then for Bag, so a
            // switch counts when a text that was already on the screen has changed.
            tour.Until("Chinese", [] { return Tour::TextOf("ui_world/m_btnBag") == "背包"; });
        },
        true},
    {"language-back", "and the first one again",
        [](Tour& tour) {
            LanguageSetting::SetCurrentLanguage(Language::English);
            tour.Until("English", [] { return Tour::TextOf("ui_world/m_btnBag") == "Bag"; });
        }},
    {"reconnect-box", "the link is cut",
        [](Tour& tour) {
            // The sessions are closed on the world's side, and the client has to notice it and
            // offer the box by itself.
            for (const Own<Session>& session : tour.GetWorld().Game().Sessions())
                session->Close();
            tour.Find("UI_MessageBox/m_BtnOK");
        },
        true},
    {"regained", "and regained",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.ReadKey("刚刚网络发生了一点小意外，现在已经重新连接成功。");
            Arrive(tour);
        }},
    {"login-again", "back at the login, known by name",
        [](Tour& tour) {
            Quovella::GameApp::Singleton().BackToLogin();
            tour.Until("a login form", Newcomer::IsAtLogin);
            // Nothing has been typed since the return to the login, so the name can only be there
            // because the client remembered it.
            tour.Until("the account's name", [] { return Tour::Reads(Newcomer::kAccount); });
        },
        true},
    {"wrong-password", "a wrong password is refused",
        [](Tour& tour) {
            Newcomer::LogIn(tour, Newcomer::kAccount, "midnight1");
            tour.ReadKey("101");
        }},
    {"back-again", "the right one leads straight to the city",
        [](Tour& tour) {
            // The account has its dancer by now, so no role is created on this way to the city.
            Newcomer::LogIn(tour, Newcomer::kAccount, Newcomer::kPassword);
            Arrive(tour);
        }},
};
const Chapter kEntranceChapter("road", "", kEntranceStations);

} // namespace

} // namespace World
