#pragma once
#include <functional>

#include "client/core/Core.h"
#include "engine/draw/Camera.h"

/// A flat surface that reflects the scene; its object's up axis looks out of it. Whoever draws calls Reflect when a camera
/// is about to show the surface. Its materials then find the reflection in "_ReflectionTex" and "_ReflectionDepthTex", by
/// the matrix whose columns are "_ProjMatrix0" to "_ProjMatrix3".
class MirrorReflection : public Component {
public:
    /// The scene as the camera sees it in the mirror. Triangles turn the other way round in it.
    struct View {
        Vec3 m_position;
        glm::mat4 m_worldToCamera;
        glm::mat4 m_projection;                                // its near plane lies on the mirror: nothing behind it is seen
        u32 m_layers;
        bool m_hasPixelLights;
    };
    using Painter = std::function<void(const View& view, const Shared<Texture>& color, const Shared<Texture>& depth)>;

    bool m_DisablePixelLights = true;
    int m_TextureSize = 256;
    float m_ClipPlaneOffset = 0.07f;                           // of the plane, along its normal
    u32 m_ReflectLayers = 0xFFFFFFFF;                          // water is never reflected
    SETTINGS(m_DisablePixelLights, m_TextureSize, m_ClipPlaneOffset, m_ReflectLayers)

    void Reflect(const Camera& viewer, const Painter& paint);
    View ViewOf(const Camera& viewer) const;
    glm::mat4 SurfaceToScreen(const Camera& viewer) const;     // from the surface's own space to parts of that screen

    void OnDisable() override;

private:
    Shared<Texture> m_ReflectionTexture, m_ReflectionDepthTexture;
};
