/*
 * Starts, steps and ends the one ceremony through m_control, whose presence alone marks a running
 * wedding.
 */
#include "client/social/wedding/WeddingSiteModule.h"

#include "client/social/wedding/ceremony/WeddingSiteControl.h"
#include "engine/scene/Loop.h"

namespace WeddingSite {

WeddingSiteModule::WeddingSiteModule() = default;
WeddingSiteModule::~WeddingSiteModule() = default;

void WeddingSiteModule::BeginWeddingSite(std::vector<Shared<RoomPlayerData>> players)
{
    if (m_control)
        return;
    m_control = New<WeddingSiteControl>();
    m_control->Load(std::move(players));
}

void WeddingSiteModule::EndWeddingSite()
{
    if (!m_control)
        return;
    Loop::Guarded("ending a wedding", [this] { m_control->Destroy(); });
    // The call may come from the control's own EndWedding, which is then still running, so the
    // control goes to Retire instead of being deleted on the spot.
    Retire(std::move(m_control));
}

void WeddingSiteModule::Update()
{
    if (m_control)
        m_control->Update();
}

} // namespace WeddingSite
