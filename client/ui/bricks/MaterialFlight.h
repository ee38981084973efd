#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"

/// Shows how a material is used up: it bursts, and a trail flies to what is made of it.
class MaterialFlight {
public:
    /// The carrier is an empty object, which takes the trail along.
    void Start(SceneObject& material, SceneObject& carrier, const SceneObject& product);

private:
    EffectSlot m_burst, m_trail;
};

/// Waits for the trails and lets the product burst. Until that is over the player's touches do nothing.
Task<> MaterialsArrive(Ref<SceneObject> product);
