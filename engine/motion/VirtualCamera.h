#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

/// A point of view that draws nothing itself: a CameraBrain takes its camera there.
class VirtualCamera : public Component {
public:
    struct View {
        Vec3 m_position;
        Quat m_rotation;
        float m_fieldOfView;
    };

    float m_fieldOfView = 40; // degrees, vertical
    WIDGET(SceneObject, m_follow); // its local place counts from this one, not from its parent
    WIDGET(SceneObject, m_lookAt);
    SETTINGS(m_fieldOfView)

    View GetView() const;
};

/// Moves the camera on its object to the virtual cameras that are live. While there are none it leaves it alone.
class CameraBrain : public Component {
public:
    struct Shot {
        Ref<VirtualCamera> m_camera;
        float m_weight = 1;
    };

    /// These are live for this frame, mixed by their weights.
    void Show(std::vector<Shot> shots);

    /// This one alone is live for every brain, whatever they are shown; null ends that.
    static void SetSolo(VirtualCamera* camera);

    int LateOrder() const override { return 400; }
    void LateUpdate() override;

private:
    std::vector<Shot> m_shots;
    i64 m_shownFrame = -1;
};

} // namespace engine
