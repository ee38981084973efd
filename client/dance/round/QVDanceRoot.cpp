#include "client/dance/round/QVDanceRoot.h"

#include "engine/base/Singleton.h"

namespace Quovella {

namespace {

struct DanceRoot {
    Ref<QVDanceRoot> s_singleton;
};

} // namespace

/* static */ QVDanceRoot& QVDanceRoot::Singleton()
{
    Ref<QVDanceRoot>& root = Single<DanceRoot>().s_singleton;
    if (!root) {
        SceneObject& object = SceneObject::Create("DanceRoot");
        object.KeepOnSceneLoad();
        object.SetPosition({200, 0, 0});
        root = &object.Add<QVDanceRoot>();
    }
    return *root;
}

/* static */ QVDanceRoot& QVDanceRoot::Create() { return Singleton(); }

} // namespace Quovella
