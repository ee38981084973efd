#pragma once
#include "client/app/DirectorBase.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

/// The main city. Until it is built, the player arrives on a plain dance floor, under his name.
class Director_QVMainCity : public DirectorBase {
public:
    static Own<DirectorBase> CreateMainCity();

    void Enter() override;
    void Exit() override;

private:
    Ref<SceneObject> m_stage;
    Ref<SceneObject> m_panel;
};

} // namespace Quovella
