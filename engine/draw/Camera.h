#pragma once
#include <array>
#include <optional>

#include "engine/draw/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ENUM(ClearMode, u8, Color, Depth, Nothing, Skybox) // Skybox: the background colour, and over it the object's Skybox

/// Draws the objects of its layers, onto the screen or into a texture. Left-handed, y up, z forward.
class Camera : public Component {
public:
    ClearMode m_clear = ClearMode::Color;
    Color m_background{0, 0, 0, 1};
    u32 m_layers = 0xFFFFFFFF; // one bit for each layer
    float m_order = 0; // lower ones draw first
    bool m_isOrthographic = false;
    float m_size = 1; // half the visible height, when orthographic
    float m_fieldOfView = 60; // degrees, vertical
    float m_near = 0.3f;
    float m_far = 1000;
    Vec4 m_viewport{0, 0, 1, 1}; // left, bottom, width and height, in parts of the target

    std::array<float, 32> m_cullDistances{}; // for each layer: what lies further away is not drawn; 0 is the far plane

    SETTINGS(m_clear, m_background, m_layers, m_order, m_isOrthographic, m_size, m_fieldOfView, m_near, m_far, m_viewport)

    static Camera* Main(); // the first active one tagged "MainCamera"
    static std::vector<Camera*> All(); // active ones in drawing order

    /// Null is the screen. The depths of what it draws may be kept too, in a target of that format and of the same size.
    void SetTarget(Shared<Texture> target, Shared<Texture> depths = {});
    const Shared<Texture>& Target() const { return m_target; }
    const Shared<Texture>& DepthTarget() const { return m_depthTarget; }
    void Render(); // into its target, inside this call, also while it is not active

    float Aspect() const; // width / height, of the target unless set
    void SetAspect(float aspect) { m_aspect = aspect; } // 0 goes back to the target's

    glm::mat4 ViewMatrix() const;
    glm::mat4 ProjectionMatrix() const;
    // From now on it draws with these, whatever its place and its settings are. A view may be a mirrored one.
    void SetViewMatrix(const glm::mat4& view) { m_view = view; }
    void SetProjectionMatrix(const glm::mat4& projection) { m_projection = projection; }

    // Screen points are pixels from the bottom left; z is the distance in front of the camera.
    Vec3 WorldToScreen(const Vec3& point) const;
    Vec3 WorldToViewport(const Vec3& point) const;
    Vec3 ScreenToWorld(const Vec3& point) const;
    Vec3 ViewportToWorld(const Vec3& point) const;
    Ray ScreenToRay(const Vec2& point) const;

    int LateOrder() const override { return 400; }
    void OnEnable() override;
    void OnDisable() override;

private:
    Shared<Texture> m_target, m_depthTarget;
    std::optional<glm::mat4> m_view, m_projection;
    float m_aspect = 0;
};

} // namespace engine
