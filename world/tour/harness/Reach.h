#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace World {

/// The middle of a widget or its object, in pixels from the bottom left of the screen.
Vec2 PlaceOnScreen(const SceneObject& object);
/// Whether a touch on that place would get to the object, or to a part of it.
bool IsInReach(const SceneObject& object);

} // namespace World
