#pragma once

namespace engine {

class SceneObject;

/// What is on its way out takes no clicks, and neither does anything below it. They do not get to what lies behind it either.
void SetTakesClicks(SceneObject& object, bool takes);
bool IsOnItsWayOut(const SceneObject& object);

} // namespace engine
