/*
 * Takes a new player from the login window to a finished role by typing into widgets and tapping
 * buttons. LogIn and FillInAccount both go through FindForm, which waits until one of the two
 * login forms is there and returns its widget paths. CreateRole works on a later window and needs
 * neither form.
 */
#include "world/tour/windows/Newcomer.h"

#include "client/settings/ClientSetting.h"

namespace World {

namespace {

/// The login window has one form for the first visit and another for later ones.
struct LoginForm {
    const char *m_account, *m_password, *m_login, *m_register;
};
constexpr LoginForm kFirstForm{
    "m_NoCountWnd/m_InputCount", "m_NoCountWnd/m_InputPassword", "m_NoCountWnd/m_ButtonLogin", "m_NoCountWnd/m_ButtonRegist"};
constexpr LoginForm kKnownForm{
    "m_LoginWnd/m_InputLoginAccount", "m_LoginWnd/m_InputLoginPassword", "m_LoginWnd/m_BtnLogin", "m_LoginWnd/m_BtnRegister"};

const LoginForm& FindForm(Tour& tour)
{
    tour.Until("a login form", Newcomer::IsAtLogin);
    // The wait has shown that one of the forms can be reached, so the second form needs no check
    // of its own.
    return Tour::Sees(kFirstForm.m_login) ? kFirstForm : kKnownForm;
}

} // namespace

void Newcomer::LogIn(Tour& tour, const std::string& account, const std::string& password)
{
    const LoginForm& form = FindForm(tour);
    tour.Type(form.m_account, account);
    tour.Type(form.m_password, password);
    tour.Touch(form.m_login);
}

void Newcomer::FillInAccount(Tour& tour, const std::string& account)
{
    // With the registration window already open, the login form is left alone, so this can be
    // called again to try another account name.
    if (!Tour::Sees(kCreateAccount))
        tour.Touch(FindForm(tour).m_register);
    tour.Type("m_RegisterWnd/m_InputRegAccount", account);
    tour.Type("m_RegisterWnd/m_InputRegPassword", kPassword);
}

void Newcomer::CreateRole(Tour& tour, const std::string& name)
{
    tour.Type("ui_qv_create_role/m_inputName", name);
    tour.Touch(kCreateRole);
    ClientSetting::Singleton().SetOpenNewFlashStatus(false); // The player has read today's news.
}

bool Newcomer::IsAtLogin() { return Tour::Reaches(kFirstForm.m_login) || Tour::Reaches(kKnownForm.m_login); }

} // namespace World
