#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

class UIFollow3DPosition;

namespace engine {
class Camera;
}

namespace Modules::UI {

/// A plate that floats over a figure in the scene. The code that took it fills it and returns it to the manager.
class UI_Billboard : public Component {
public:
    UIFollow3DPosition& FollowPos(); // where it floats
    void Follow(SceneObject* followTrans, Camera* ca, const Vec3& offset);
    virtual void Hide(); // an override must call this one
};

} // namespace Modules::UI
