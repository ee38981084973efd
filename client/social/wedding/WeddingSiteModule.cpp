#include "client/social/wedding/WeddingSiteModule.h"

#include "client/social/wedding/ceremony/WeddingSiteControl.h"
#include "engine/scene/Loop.h"

namespace WeddingSite {

WeddingSiteModule::WeddingSiteModule() = default;
WeddingSiteModule::~WeddingSiteModule() = default;

void WeddingSiteModule::BeginWeddingSite(std::vector<Shared<RoomPlayerData>> players)
{
    if (control)
        return;
    control = New<WeddingSiteControl>();
    control->Load(std::move(players));
}

void WeddingSiteModule::EndWeddingSite()
{
    if (!control)
        return;
    Loop::Guarded("ending a wedding", [this] { control->Destroy(); });
    Retire(std::move(control));
}

void WeddingSiteModule::Update()
{
    if (control)
        control->Update();
}

} // namespace WeddingSite
