#pragma once
#include "client/core/IModule.h"

namespace engine {
class Light;
class SceneObject;
class Texture;
} // namespace engine

namespace Room {

/// Holds the open room; rooms come here.
class RoomModule : public IModule {
public:
    bool IsInRoom() const { return false; }
    void QuitRoom() {}
    Shared<const Texture> RampTexture() const { return {}; } // the open room's; none without one
    bool IsLocalPlayerInHotSpring() const { return false; }

    /// The one light that stages share. It is made below the first parent and goes with it.
    SceneObject& GetRoomLight(SceneObject& parent, float intensity);

private:
    Ref<Light> m_light;
};

} // namespace Room
