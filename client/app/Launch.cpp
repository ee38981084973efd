#include "client/app/Launch.h"

#include <malloc.h>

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
    GiveMemoryBack();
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

void GiveMemoryBack()
{
    // Files and pictures come and go. Left to itself, the allocator would keep up to 64 MB of what they leave behind. What a
    // frame of the software renderer needs has to stay, or getting it anew takes a third of the frame.
    constexpr int kLargeBlock = 256 << 10;
    mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    mallopt(M_TRIM_THRESHOLD, 32 * kLargeBlock);
}

} // namespace Quovella
