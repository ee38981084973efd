#pragma once

namespace engine {
class SceneObject;
}

namespace Modules::UI {

/// What can be dragged and tapped is not tapped where the drag ends.
void DragIsNoTap(engine::SceneObject& object);

} // namespace Modules::UI
