#include <cstdio>

#include "client/app/GameApp.h"
#include "client/app/PackageConfig.h"
#include "client/config/ConfigTable.h"
#include "engine/base/Singleton.h"
#include "engine/window/Application.h"

/// The first scene holds a Launcher, and nothing else.
int main()
{
    try {
        PackageConfig::Config();                               // without its package the client can do nothing at all
        Application::Open({});
        SceneObject::Create("Launcher").Add<Quovella::Launcher>();
        Application::Run();
    } catch (const config::BrokenTable&) {
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    Singletons::EndAll();
    return 0;
}
