#pragma once
#include "engine/draw/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ENUM(ClearMode, u8, Color, Depth, Nothing)

/// Draws the objects of its layers, onto the screen or into a texture. Left-handed, y up, z forward.
class Camera : public Component {
public:
    ClearMode m_clear = ClearMode::Color;
    Color m_background{0, 0, 0, 1};
    u32 m_layers = 0xFFFFFFFF;                                 // one bit for each layer
    float m_order = 0;                                         // lower ones draw first
    bool m_isOrthographic = false;
    float m_size = 1;                                          // half the visible height, when orthographic
    float m_fieldOfView = 60;                                  // degrees, vertical
    float m_near = 0.3f;
    float m_far = 1000;
    Vec4 m_viewport{0, 0, 1, 1};                               // left, bottom, width and height, in parts of the target

    SETTINGS(m_clear, m_background, m_layers, m_order, m_isOrthographic, m_size, m_fieldOfView, m_near, m_far, m_viewport)

    static Camera* Main();                                     // the first active one tagged "MainCamera"
    static std::vector<Camera*> All();                         // active ones in drawing order

    void SetTarget(Shared<Texture> target) { m_target = std::move(target); }
    const Shared<Texture>& Target() const { return m_target; }

    float Aspect() const;                                      // width / height, of the target unless set
    void SetAspect(float aspect) { m_aspect = aspect; }        // 0 goes back to the target's

    glm::mat4 ViewMatrix() const;
    glm::mat4 ProjectionMatrix() const;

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
    Shared<Texture> m_target;
    float m_aspect = 0;
};

} // namespace engine
