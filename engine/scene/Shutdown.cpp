#include "engine/scene/Shutdown.h"

#include "engine/base/Singleton.h"
#include "engine/base/Task.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

namespace engine {

void Shutdown()
{
    Single<Tasks>().BeforeEnd();
    Single<Loop>().BeforeEnd(); // A component that was destroyed in this frame still needs its object.
    Single<Scene>().BeforeEnd();
    Single<Loop>().BeforeEnd();
    Singletons::EndAll();
}

} // namespace engine
