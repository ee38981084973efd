#include "client/app/start/UI_BeforeLoginWnd.h"

#include "client/app/start/BuiltinWindow.h"
#include "client/app/start/RemoteABLoader.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

COMPONENT(UI_BeforeLoginWnd)

namespace {

constexpr float kPeriod = 0.3f;

struct Instance {
    Ref<UI_BeforeLoginWnd> s_instance;
};

} // namespace

/* static */ void UI_BeforeLoginWnd::Create() { ShowBuiltinWindow("Prefabs/Windows/ui_before_login"); }

/* static */ void UI_BeforeLoginWnd::Destroy()
{
    if (const Ref<UI_BeforeLoginWnd>& bar = Single<Instance>().s_instance; bar)
        engine::Destroy(&bar->Object());
}

/// Known from now on: whoever made it may be left before its first frame.
void UI_BeforeLoginWnd::Awake() { Single<Instance>().s_instance = this; }

void UI_BeforeLoginWnd::Start()
{
    Every(kPeriod, kPeriod, {this, &UI_BeforeLoginWnd::UpdateBar});
    UpdateBar();
}

void UI_BeforeLoginWnd::UpdateBar()
{
    const Quovella::RemoteABLoader& loader = Quovella::RemoteABLoader::Singleton();
    m_bar->SetPercent(loader.PercentComplete());
    if (loader.IsCatalogLoaded())
        Cancel({this, &UI_BeforeLoginWnd::UpdateBar});
}

} // namespace Modules::UI
