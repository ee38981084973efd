#include "client/room/Director_QVMainCity.h"

#include "client/app/start/BuiltinWindow.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

namespace Quovella {

/* static */ Own<DirectorBase> Director_QVMainCity::CreateMainCity() { return New<Director_QVMainCity>(); }

void Director_QVMainCity::Enter()
{
    DirectorBase::Enter();
    if (const Shared<const Template> stage = Assets::Builtin<Template>("Quovella/Prefab/ArrivalStage"))
        m_stage = &Instantiate(*stage);
    m_panel = ShowBuiltinWindow("Prefabs/Windows/ui_arrival");
}

void Director_QVMainCity::Exit()
{
    DirectorBase::Exit();
    Destroy(m_stage.Get());
    Destroy(m_panel.Get());
}

} // namespace Quovella
