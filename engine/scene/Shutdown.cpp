#include "engine/scene/Shutdown.h"

#include "engine/base/Singleton.h"
#include "engine/base/Task.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

namespace engine {

void Shutdown()
{
    Single<Tasks>().BeforeEnd();
    Single<Scene>().BeforeEnd();
    Single<Loop>().BeforeEnd();
    Singletons::EndAll();
}

} // namespace engine
