#pragma once
#include "client/core/scene/CameraLayer.h"
#include "engine/draw/Camera.h"

/// The camera of a model in a window, with its texture from the pool. Its users are counted, and it goes with the last one.
class ModelView {
public:
    static constexpr u32 kLayers = LayerMask({CameraLayer::Default, CameraLayer::UIModel, CameraLayer::Character});

    struct Lens {
        Vec3 m_position{0}, m_angles{0};
        float m_fieldOfView = 15, m_near = 1, m_far = 18, m_order = -2;
        u32 m_layers = kLayers;
        ClearMode m_clear = ClearMode::Color;
        Color m_background{0, 0, 0, 0};
    };

    /// Counts one more user. The first one makes the camera below the parent; it draws onto the screen until SetSize.
    Camera& Open(SceneObject& parent, const Lens& lens);
    /// Lets the camera draw into a texture of this size, and gives the previous texture back.
    void SetSize(int width, int height);
    void Close();

    Camera* GetCamera() const { return m_camera.Get(); } // Null while it is closed.
    /// Returns the ray through a point of the picture, which runs from (0, 0) at the bottom left to (1, 1).
    Ray Pick(const Vec2& point) const;

private:
    Ref<Camera> m_camera;
    int m_users = 0;
};
