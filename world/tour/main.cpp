#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "client/app/GameApp.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/io/Files.h"
#include "engine/window/Application.h"
#include "world/tour/Tour.h"

// The client, played through in the demo world: tour CONTENT FOLDER. Each station leaves a picture in the folder.

using namespace World;

namespace {

void Walk(Tour& tour, DemoWorld&)
{
    tour.Station("01-start", "the start's bar", [&] { tour.Until("the bar", [&] { return tour.Sees("ui_before_login"); }); });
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
        std::filesystem::remove_all(folder + "/data");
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
