#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Sets, from a scene, what the character controller collides with and walks on: one bit for each layer.
class LayersManager : public Component {
public:
    u32 collisionLayers = 0;
    u32 walkable = 0;
    SETTINGS(collisionLayers, walkable)

    static u32& colLayers(); // what all controllers use now
    static u32& walk();

    void Awake() override;
};
