#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Dance {

/// Moves a camera to another of its object's children whenever the object's animation has run through, and aims it at a target.
class FreeCameraSwitcher : public Component {
public:
    void Init(SceneObject& camera, SceneObject& target);
    void ResetCamera(SceneObject& camera);
    void DisposeCamera();
    /// With fewer than two points the camera stays.
    void changePoint();

    void Update() override;
    void LateUpdate() override;
    int LateOrder() const override { return 400; }

private:
    Ref<SceneObject> m_stageCamera, m_lookTarget;
    std::vector<Ref<SceneObject>> m_cameraPoints;
    i32 m_pointIndex = -1;
    std::optional<int> m_pass; // The number of passes that the animation has finished; it is empty while none plays.
};

/// Turns a camera towards a target, with a lag.
class CameraSwitcher {
public:
    float rotationSpeed = 2;

    void Init(SceneObject& camera, SceneObject& followed);
    void Update();

private:
    Ref<SceneObject> m_trsCamera, m_target;
    Vec3 m_followPoint{0};
};

} // namespace Dance
