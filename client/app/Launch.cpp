#include "client/app/Launch.h"

#include "client/app/GameApp.h"
#include "client/app/PackageConfig.h"
#include "client/app/platform/DesktopAdvertisements.h"
#include "client/app/platform/DesktopPlatform.h"
#include "client/app/platform/LocationService.h"
#include "client/app/start/PatchTrust.h"
#include "client/guide/settings/ClientQuality.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Renderer.h"
#include "engine/window/Application.h"

namespace Quovella {

void Launch()
{
    LaunchWithoutWindow();
    Application::Open({});
    if (const Renderer* renderer = Renderer::Current())
        ClientQuality::Singleton().SuitRenderer(renderer->IsSoftware());
    DesktopPlatform::Install();
    DesktopAdvertisements::Install();
}

void LaunchWithoutWindow()
{
    Assets::KeepBuiltins();
    PackageConfig::Config();
    PatchTrust::ReadRule();
    DesktopLocation::Install();
    SceneObject::Create("Launcher").Add<Launcher>();
}

} // namespace Quovella
