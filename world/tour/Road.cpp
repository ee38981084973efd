/*
 * Plays a newcomer's visit as a table of stations, from the start's bar through registration,
 * arrival, a change of line, a lost link and several logins. A station picks up the screen that
 * the one before it has left, so the table's order is part of its logic. Its steps act through the
 * Tour and end by waiting for a visible sign of success. PrepareClient sets up the data folder and
 * the environment that the client needs for this, and the Newcomer functions hold the steps that
 * can also be used apart from the road.
 */
#include "world/tour/Road.h"

#include <cstdlib>

#include "engine/io/Files.h"
#include "engine/ui/Localization.h"

namespace World {

using namespace Newcomer;

namespace {

/// The form of a first visit, and the one for who has logged in before.
struct LoginForm {
    const char *m_account, *m_password, *m_login, *m_register;
};
constexpr LoginForm kFirstForm{"m_NoCountWnd/m_InputCount", "m_NoCountWnd/m_InputPassword", "m_NoCountWnd/m_ButtonLogin",
                               "m_NoCountWnd/m_ButtonRegist"};
constexpr LoginForm kKnownForm{"m_LoginWnd/m_InputLoginAccount", "m_LoginWnd/m_InputLoginPassword", "m_LoginWnd/m_BtnLogin",
                               "m_LoginWnd/m_BtnRegister"};

// Which form appears depends on whether somebody has logged in before, so it waits for either and
// then looks which one is there.
const LoginForm& FindForm(Tour& tour)
{
    tour.Until("a login form", IsAtLogin);
    return Tour::Sees(kFirstForm.m_login) ? kFirstForm : kKnownForm;
}

/// Waits for the text of a key, which must have one.
void Read(Tour& tour, const std::string& key)
{
    tour.Until("the text of '" + key + "'", [&] { return Localization::Has(key) && Tour::Reads(Localization::Get(key)); });
}

// The button alone would not tell whose floor it is, so the dancer's name must be on a label as
// well.
void Arrive(Tour& tour)
{
    tour.Until("the dance floor", [] { return IsOnTheFloor() && Tour::Reads(kDancer); });
}

// Stations often come in pairs: "lines" leaves its window open with the second line chosen, and
// "line-switched" touches the confirm button there. One put between them would have to leave that
// window as it was.
constexpr Station kRoad[] = {
    {.m_name = "start",
     .m_what = "the start's bar",
     .m_steps = [](Tour& tour) { tour.Until("the bar", [] { return Tour::Sees("ui_before_login/m_bar"); }); },
     .m_framesToSettle = 2},
    {"login", "the login screen", [](Tour& tour) { FindForm(tour); }},
    {"unknown-account", "an unknown account is refused in words",
     [](Tour& tour) {
         // The same account is registered two stations later, so this refusal depends on coming
         // first.
         LogIn(tour, kAccount, kPassword);
         Read(tour, "102");
     }},
    {"new-account", "an account of one's own", [](Tour& tour) { FillInAccount(tour, kAccount); }},
    {"intro", "it is created, logged in, and greeted with a dance",
     [](Tour& tour) {
         tour.Touch(kCreateAccount);
         // Both must be gone, since the login may vanish while the loading screen still covers the
         // stage.
         tour.Until("the stage", [] { return !Tour::Sees("ui_login") && !Tour::Sees(kLoadingScreen); });
     }},
    {"create-role", "a dancer is chosen", [](Tour& tour) { tour.Find(kCreateRole); }},
    {"arrival", "she has a name and arrives",
     [](Tour& tour) {
         CreateRole(tour, kDancer);
         Arrive(tour);
     }},
    {"lines", "the server's lines",
     [](Tour& tour) {
         tour.Touch("ui_arrival/m_btnLine");
         tour.Touch("ui_change_line/m_grid/#2");
     },
     true},
    {"line-switched", "she goes to another one",
     [](Tour& tour) {
         tour.Touch("ui_change_line/m_btnConfirm");
         // The message is awaited first because Arrive cannot tell one line from another.
         Read(tour, "切线成功！");
         Arrive(tour);
     }},
    {"language", "the screen speaks another language",
     [](Tour& tour) {
         tour.Touch("ui_arrival/m_btnLanguage");
         // The button's own label shows the language. It is compared whole, and the next station
         // waits for "Leave" after touching the same switch again.
         tour.Until("Chinese", [] { return Tour::TextOf("ui_arrival/m_btnLeave") == "离开"; });
     },
     true},
    {"language-back", "and the first one again",
     [](Tour& tour) {
         tour.Touch("ui_arrival/m_btnLanguage");
         tour.Until("English", [] { return Tour::TextOf("ui_arrival/m_btnLeave") == "Leave"; });
     }},
    {"reconnect-box", "the link is cut",
     [](Tour& tour) {
         // The world closes every session of the game server from its side, so the client has to
         // notice the loss by itself. Its message box stays open for "regained".
         for (const Own<Session>& session : tour.GetWorld().Game().Sessions())
             session->Close();
         tour.Find("UI_MessageBox/m_BtnOK");
     },
     true},
    {"regained", "and regained",
     [](Tour& tour) {
         tour.Touch("UI_MessageBox/m_BtnOK");
         Read(tour, "刚刚网络发生了一点小意外，现在已经重新连接成功。");
         Arrive(tour);
     }},
    {"leave", "a question before leaving",
     [](Tour& tour) {
         tour.Touch("ui_arrival/m_btnLeave");
         // Only the question is awaited. The box stays open, and "login-again" answers it.
         Read(tour, "Arrival_Leave");
     },
     true},
    {"login-again", "back at the login, known by name",
     [](Tour& tour) {
         tour.Touch("UI_MessageBox/m_BtnOK");
         FindForm(tour);
         tour.Until("the account's name", [] { return Tour::Reads(kAccount); });
     }},
    {"wrong-password", "a wrong password is refused",
     [](Tour& tour) {
         LogIn(tour, kAccount, "midnight1");
         Read(tour, "101");
     }},
    {"back-again", "the right one leads straight to the floor",
     [](Tour& tour) {
         // Type replaces what a field holds, so the wrong password of the last station needs no
         // clearing.
         LogIn(tour, kAccount, kPassword);
         Arrive(tour);
     }},
};

} // namespace

std::span<const Station> Road() { return kRoad; }

void PrepareClient(const DemoWorld& world, const std::string& folder)
{
    Files::SetDataFolder(folder);
    const DemoWorld::Package package = world.WritePackage(folder);
    // The variables are set for the whole process, replacing earlier values, and a Guest started
    // afterwards inherits them.
    setenv("QUOVELLA_PACKAGE", package.m_packages.c_str(), 1);
    setenv("QUOVELLA_PATCH_TRUST", package.m_trust.c_str(), 1);
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // no way to the user's keyring
}

// The form is chosen once, so both fields and the button belong to the same one. It does not wait
// for an outcome, because callers expect success as well as refusal.
void Newcomer::LogIn(Tour& tour, const std::string& account, const std::string& password)
{
    const LoginForm& form = FindForm(tour);
    tour.Type(form.m_account, account);
    tour.Type(form.m_password, password);
    tour.Touch(form.m_login);
}

// It works from a login form or with the registration already open. The confirm button is left
// untouched, so that the filled form can be seen before "intro" sends it. The password is
// kPassword, which later logins rely on.
void Newcomer::FillInAccount(Tour& tour, const std::string& account)
{
    if (!Tour::Sees(kCreateAccount))
        tour.Touch(FindForm(tour).m_register);
    tour.Type("m_RegisterWnd/m_InputRegAccount", account);
    tour.Type("m_RegisterWnd/m_InputRegPassword", kPassword);
}

void Newcomer::CreateRole(Tour& tour, const std::string& name)
{
    tour.Type("ui_qv_create_role/m_inputName", name);
    tour.Touch(kCreateRole);
}

// Reaches is stricter than Sees: a button that is visible but covered, as by a loading screen,
// does not count yet.
bool Newcomer::IsAtLogin() { return Tour::Reaches(kFirstForm.m_login) || Tour::Reaches(kKnownForm.m_login); }
bool Newcomer::IsOnTheFloor() { return Tour::Reaches("ui_arrival/m_btnLeave"); }

} // namespace World
