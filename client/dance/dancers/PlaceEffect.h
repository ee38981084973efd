#pragma once
#include "client/core/Core.h"
#include "engine/scene/Template.h"

namespace Dance {

/// Returns an inactive copy of an effect or a prop, upright and in its own size, at a place below the parent.
inline SceneObject& PlaceEffect(const Template& original, SceneObject& parent, const Vec3& place = Vec3(0))
{
    SceneObject& copy = Instantiate(original, &parent);
    copy.SetActive(false);
    copy.SetLocalPosition(place);
    copy.SetLocalAngles(Vec3(0));
    copy.SetLocalScale(Vec3(1));
    return copy;
}

/// Plays an effect from its start, also while it is playing. Null is ignored.
inline void RestartEffect(const Ref<SceneObject>& effect)
{
    if (!effect)
        return;
    effect->SetActive(false);
    effect->SetActive(true);
}

} // namespace Dance
