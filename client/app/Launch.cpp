#include "client/app/Launch.h"

#include "client/app/start/PatchTrust.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/app/GameApp.h"
#include "client/platform/DesktopPlatform.h"
#include "client/platform/LocationService.h"
#include "client/platform/ads/DesktopAdvertisements.h"
#include "client/settings/ClientQuality.h"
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
