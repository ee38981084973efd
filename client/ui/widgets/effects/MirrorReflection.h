#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ObjectRenderer.h"

/// A flat surface that reflects the scene; its object's up axis looks out of it. Before a camera shows the surface, another
/// one draws what that camera sees in it. The surface's shader, such as "Mirror", finds this in "_ReflectionTex" and
/// "_ReflectionDepthTex", by "_ProjMatrix".
class MirrorReflection : public Component, public DrawHook {
public:
    bool m_DisablePixelLights = true; // the engine has no lights yet that a picture could do without
    int m_TextureSize = 256;
    float m_ClipPlaneOffset = 0.07f; // of the plane, along its normal
    u32 m_ReflectLayers = 0xFFFFFFFF; // water is never reflected
    SETTINGS(m_DisablePixelLights, m_TextureSize, m_ClipPlaneOffset, m_ReflectLayers)

    void OnWillDraw(Camera& viewer) override;
    void OnDisable() override;

private:
    struct Pair {
        Ref<Camera> m_viewer;
        Ref<Camera> m_reflection;
    };

    Camera& CreateMirrorObjects(Camera& viewer);
    void Aim(Camera& reflection, const Camera& viewer) const;
    void HandOverTextures() const;

    std::vector<Pair> m_ReflectionCameras;
    Shared<Texture> m_ReflectionTexture, m_ReflectionDepthTexture;
};
