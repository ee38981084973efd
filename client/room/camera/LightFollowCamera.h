#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"

namespace Quovella {

/// Keeps a light shining from where a camera looks. The light of whole stages comes with the rooms.
class LightFollowCamera : public Component {
public:
    static constexpr Vec3 RotationOffset{0, -18, 0}; // a little from the side, so that shapes show

    /// Makes it the white light of the models that this camera shows.
    static void InitUIModelLight(SceneObject* lightObj, Camera* camera);

    void ResetCamera(Camera* cam);

    void LateUpdate() override;
    int LateOrder() const override;

private:
    Ref<Camera> m_camera;
};

} // namespace Quovella
