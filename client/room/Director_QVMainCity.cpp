/*
 * Builds the arrival scene on Enter, with a stage, the local player's dancer and a window, and
 * destroys the stage and the window on Exit.
 */
#include "client/room/Director_QVMainCity.h"

#include "client/app/start/BuiltinWindow.h"
#include "client/player/ClientPlayer.h"
#include "client/player/PlainDancer.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

namespace Quovella {

/* static */ Own<DirectorBase> Director_QVMainCity::CreateMainCity() { return New<Director_QVMainCity>(); }

void Director_QVMainCity::Enter()
{
    DirectorBase::Enter();
    if (const Shared<const Template> stage = Assets::Builtin<Template>("Quovella/Prefab/ArrivalStage"))
        m_stage = &Instantiate(*stage);
    // Without role data or a stage there is no dancer, but the window is still shown.
    if (const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo; role && m_stage)
        MakePlainDancer(role->m_Sex != 0, role->m_RoleID, m_stage.Get());
    m_panel = ShowBuiltinWindow("Prefabs/Windows/ui_arrival");
}

void Director_QVMainCity::Exit()
{
    DirectorBase::Exit();
    Destroy(m_stage.Get());
    Destroy(m_panel.Get());
}

} // namespace Quovella
