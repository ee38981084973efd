#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

class UIFollow3DPosition;

namespace engine {
class Camera;
}

namespace Modules::UI {

/// A plate that floats over somebody in the scene. Whoever asked for one fills it and gives it back to the manager.
class UI_Billboard : public Component {
public:
    UIFollow3DPosition& FollowPos(); // where it floats
    void Follow(SceneObject* followTrans, Camera* ca, const Vec3& offset);
    virtual void Hide(); // who overrides it calls it
};

} // namespace Modules::UI
