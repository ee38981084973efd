#pragma once
#include "client/ui/bricks/EffectSlot.h"

/// Makes the point on the ground that stays below a figure's hips.
SceneObject& MakeFoot(SceneObject& figure, SceneObject* hips);

/// Loads a figure's shadow into the slot, unless it has one. Without a scale it has a grown dancer's size.
void ShowShadow(EffectSlot& slot, SceneObject& foot, std::optional<Vec3> scale = {});
