/*
 * Renders what a flat surface mirrors into a texture when a camera is about to draw it. For each
 * viewer OnWillDraw takes a camera from CreateMirrorObjects, has Aim mirror it at the surface's
 * plane, renders it, and gives the textures and a projection matrix to the surface's materials.
 * Cameras and textures are reused between draws until OnDisable drops them.
 */
#include "client/ui/widgets/effects/MirrorReflection.h"

#include <algorithm>

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Singleton.h"
#include "engine/scene/Loop.h"

COMPONENT(MirrorReflection)

namespace {

constexpr u32 kWater = 1u << 4;
constexpr int kLargestTexture = 4096;

/// A mirror that is seen in a mirror shows no reflection of its own.
struct Reflecting {
    bool m_isInside = false;
};

/// Tells components apart in the names of what they make.
u64 IdOf(const Component& component) { return reinterpret_cast<std::uintptr_t>(&component); }

// Runs for each reflection, so changes to the viewer carry over. The layers, target and matrices
// are left to Aim.
void UpdateCameraModes(const Camera& src, Camera& dest)
{
    dest.m_clear = src.m_clear;
    dest.m_background = src.m_background;
    dest.m_near = src.m_near;
    dest.m_far = src.m_far;
    dest.m_isOrthographic = src.m_isOrthographic;
    dest.m_fieldOfView = src.m_fieldOfView;
    dest.m_size = src.m_size;
    dest.SetAspect(src.Aspect());
}

// Moves a point p to p - 2 * (dot(normal, p) + distance) * normal, which needs a normal of length
// 1. With the normal pointing up and a distance of -3, a height of 5 becomes 5 - 2 * 2 = 1.
glm::mat4 ReflectionAt(const Vec3& normal, float distance)
{
    glm::mat4 reflection(1);
    for (int column = 0; column < 3; ++column)
        reflection[column] -= Vec4(normal * (2 * normal[column]), 0);
    reflection[3] -= Vec4(normal * (2 * distance), 0);
    return reflection;
}

/// The same projection with another near plane, which is given in the camera's space.
glm::mat4 WithNearPlane(const glm::mat4& projection, const Vec4& plane)
{
    // The corner of the far plane on the side the plane faces, taken back into the camera's space.
    // Scaling the plane to give 2 there keeps that corner at depth 1.
    const Vec4 corner = glm::inverse(projection) * Vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
    const Vec4 scaled = plane * (2 / glm::dot(plane, corner));
    // Only the depth row changes, so the picture keeps its shape. Depth plus w is now the scaled
    // plane, which is zero on the plane itself, and that is where the near limit of -1 lies.
    return glm::row(projection, 2, scaled - glm::row(projection, 3));
}

} // namespace

void MirrorReflection::OnWillDraw(Camera& viewer)
{
    const ObjectRenderer* surface = Object().Get<ObjectRenderer>();
    bool& isInside = Single<Reflecting>().m_isInside;
    if (!surface || !surface->SharedMaterial() || isInside)
        return;
    Camera& reflection = CreateMirrorObjects(viewer);
    Aim(reflection, viewer);
    isInside = true;
    Loop::Guarded("a reflection", [&] { reflection.Render(); });
    // If this stayed set, no mirror would draw a reflection again.
    isInside = false;

    HandOverTextures();
    // Takes the range from -1 to 1 over to 0 to 1, as texture coordinates need: -1 becomes 0.5 -
    // 0.5 = 0, and 1 becomes 1.
    const glm::mat4 toPart = glm::scale(glm::translate(glm::mat4(1), Vec3(0.5f)), Vec3(0.5f));
    // Position and rotation without the scale, so the matrix fits points that already have the
    // object's size.
    const glm::mat4 unscaled = glm::translate(glm::mat4(1), Object().Position()) * glm::mat4_cast(Object().Rotation());
    for (const Shared<Material>& material : surface->Materials())
        if (material)
            material->SetMatrix("_ProjMatrix", toPart * viewer.ProjectionMatrix() * viewer.ViewMatrix() * unscaled);
}

Camera& MirrorReflection::CreateMirrorObjects(Camera& viewer)
{
    const int size = std::clamp(m_TextureSize, 1, kLargestTexture);
    // Also true after OnDisable has dropped the textures, so they are made anew when the mirror is
    // used again.
    if (!m_ReflectionTexture || m_ReflectionTexture->Width() != size) {
        m_ReflectionTexture = Texture::Target(size, size);
        m_ReflectionTexture->SetName(Format("__MirrorReflection{0}", IdOf(*this)));
        m_ReflectionDepthTexture = Texture::Target(size, size, Texture::Format::Depth);
        m_ReflectionDepthTexture->SetName(Format("__MirrorReflectionDepth{0}", IdOf(*this)));
    }
    // Cameras whose viewer is gone are destroyed first. Pairs without a camera must leave the list
    // before the search below, which dereferences m_reflection unchecked.
    for (const Pair& pair : m_ReflectionCameras)
        if (pair.m_reflection && !pair.m_viewer)
            Destroy(&pair.m_reflection->Object());
    std::erase_if(m_ReflectionCameras, [](const Pair& pair) { return !pair.m_reflection; });
    for (const Pair& pair : m_ReflectionCameras)
        if (pair.m_viewer.Get() == &viewer)
            return *pair.m_reflection;

    Camera& camera = SceneObject::Create(Format("Mirror Refl Camera id{0} for {1}", IdOf(*this), IdOf(viewer))).Add<Camera>();
    camera.SetEnabled(false); // it draws when it is asked to
    m_ReflectionCameras.push_back({&viewer, &camera});
    return camera;
}

void MirrorReflection::Aim(Camera& reflection, const Camera& viewer) const
{
    UpdateCameraModes(viewer, reflection);
    // The water layer is left out even when m_ReflectLayers contains it.
    reflection.m_layers = m_ReflectLayers & ~kWater;
    reflection.SetTarget(m_ReflectionTexture, m_ReflectionDepthTexture);

    const Vec3 normal = Object().Up(), onPlane = Object().Position() + normal * m_ClipPlaneOffset;
    // The negative dot product puts the mirror plane through onPlane. The world is mirrored first
    // and then seen through the viewer's own matrix.
    const glm::mat4 view = viewer.ViewMatrix() * ReflectionAt(normal, -glm::dot(normal, onPlane));
    const Vec3 point(view * Vec4(onPlane, 1)), away = glm::normalize(Vec3(view * Vec4(normal, 0)));
    reflection.SetViewMatrix(view);
    // The plane is zero at point and positive on the side the normal faces, so what lies behind
    // the surface is cut off instead of covering the reflection.
    reflection.SetProjectionMatrix(WithNearPlane(viewer.ProjectionMatrix(), {away, -glm::dot(point, away)}));
}

void MirrorReflection::HandOverTextures() const
{
    if (const ObjectRenderer* surface = Object().Get<ObjectRenderer>())
        for (const Shared<Material>& material : surface->Materials())
            if (material) {
                material->SetTexture("_ReflectionTex", m_ReflectionTexture);
                material->SetTexture("_ReflectionDepthTex", m_ReflectionDepthTexture);
            }
}

void MirrorReflection::OnDisable()
{
    m_ReflectionTexture = m_ReflectionDepthTexture = nullptr;
    HandOverTextures(); // the materials would keep them, and the last picture
    // The list is emptied before the loop, so no pair is left pointing to a destroyed camera.
    for (const Pair& pair : std::exchange(m_ReflectionCameras, {}))
        if (pair.m_reflection)
            Destroy(&pair.m_reflection->Object());
}
