#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "client/app/GameApp.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "engine/window/Application.h"
#include "world/tour/Tour.h"

// The client, played through in the demo world: tour CONTENT FOLDER. Each station leaves a picture in the folder.

using namespace World;

namespace {

constexpr const char* kAccount = "miravale";
constexpr const char* kPassword = "moonlight7";
constexpr const char* kDancer = "Mira Vale";

void LogIn(Tour& tour, const std::string& password)
{
    tour.Type("m_NoCountWnd/m_InputCount", kAccount);
    tour.Type("m_NoCountWnd/m_InputPassword", password);
    tour.Touch("m_NoCountWnd/m_ButtonLogin");
}

void CutLinks(DemoWorld& world)
{
    for (const Own<Session>& session : world.Game().Sessions())
        session->Close();
}

void Walk(Tour& tour, DemoWorld& world)
{
    const auto hasArrived = [&] { return tour.Sees("ui_arrival") && tour.Reads(kDancer); };

    tour.Station("01-start", "the start's bar", [&] { tour.Until("the bar", [&] { return tour.Sees("ui_before_login/m_bar"); }); }, 2);
    tour.Station("02-login", "the login screen", [&] { tour.Find("ui_login/m_NoCountWnd/m_ButtonLogin"); });
    tour.Station("03-wrong-password", "an unknown account is refused in words", [&] {
        LogIn(tour, "midnight1");
        tour.Until("the reason", [&] { return tour.Reads(Localization::Get("102")); });
    });
    tour.Station("04-account-created", "an account of one's own", [&] {
        tour.Touch("m_NoCountWnd/m_ButtonRegist");
        tour.Type("m_RegisterWnd/m_InputRegAccount", kAccount);
        tour.Type("m_RegisterWnd/m_InputRegPassword", kPassword);
        tour.Touch("m_RegisterWnd/m_BtnRegConfirm");
        tour.Until("the way back to the login", [&] { return !tour.Sees("m_RegisterWnd"); });
    });
    tour.Station("05-create-role", "the first login leads to a new dancer", [&] {
        if (tour.Sees("m_NoCountWnd"))
            LogIn(tour, kPassword);
        tour.Find("ui_qv_create_role/m_btnOK");
    });
    tour.Station("06-arrival", "the dancer has a name and arrives", [&] {
        tour.Type("ui_qv_create_role/m_inputName", kDancer);
        tour.Touch("ui_qv_create_role/m_btnOK");
        tour.Until("the dance floor", hasArrived);
    });
    tour.Station("07-line", "another line of the server", [&] {
        tour.Touch("ui_arrival/m_btnLine");
        tour.Find("ui_change_line");
    });
    tour.Station("08-reconnect-box", "the link is cut", [&] {
        CutLinks(world);
        tour.Find("UI_MessageBox/m_BtnOK");
    });
    tour.Station("09-regained", "and regained", [&] {
        tour.Touch("UI_MessageBox/m_BtnOK");
        tour.Until("the dance floor", hasArrived);
    });
    tour.Station("10-leave", "a question before leaving", [&] {
        tour.Touch("ui_arrival/m_btnLeave");
        tour.Find("UI_MessageBox/m_BtnOK");
    });
    tour.Station("11-login-again", "back at the login, known by name", [&] {
        tour.Touch("UI_MessageBox/m_BtnOK");
        tour.Find("ui_login/m_BtnLogin");
    });
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER\n", arguments[0]);
        return 2;
    }
    try {
        const std::string folder = arguments[2];
        std::filesystem::remove_all(folder);
        Files::SetDataFolder(folder + "/data");
        DemoWorld world({.m_content = arguments[1]});
        const DemoWorld::Package package = world.WritePackage(folder + "/data");
        setenv("QUOVELLA_PACKAGE", package.m_packages.c_str(), 1);
        setenv("QUOVELLA_PATCH_TRUST", package.m_trust.c_str(), 1);
        Application::Open({});
        SceneObject::Create("Launcher").Add<Quovella::Launcher>();
        Tour tour(world, folder);
        Walk(tour, world);
        std::printf("%d stations reached, %d missed\n", tour.Passed(), tour.Failed());
        return tour.Failed() == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the tour ends: %s\n", error.what());
        return 1;
    }
}
