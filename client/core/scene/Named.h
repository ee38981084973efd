#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Returns the object of this name at any depth below the root, or the one at a path such as "Root/Icon". Code that cannot do
/// without a part of a layout or model asks for it here: if it is missing, the error says so and ends that call only.
SceneObject& Named(const SceneObject& root, std::string_view name);

template <class T>
T& Named(const SceneObject& root, std::string_view name)
{
    return *Ref(Named(root, name).Get<T>());
}
