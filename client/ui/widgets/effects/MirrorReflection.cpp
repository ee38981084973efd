#include "client/ui/widgets/effects/MirrorReflection.h"

#include <algorithm>

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Singleton.h"
#include "engine/draw/MeshRenderer.h"

COMPONENT(MirrorReflection)

namespace {

constexpr u32 kWater = 1u << 4;

/// A mirror that is seen in a mirror shows no reflection of its own.
struct Reflecting {
    bool m_isInside = false;
};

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
    const Vec4 corner = glm::inverse(projection) * Vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
    const Vec4 scaled = plane * (2 / glm::dot(plane, corner));
    return glm::row(projection, 2, scaled - glm::row(projection, 3));
}

} // namespace

MirrorReflection::View MirrorReflection::ViewOf(const Camera& viewer) const
{
    const Vec3 place = Object().Position(), normal = Object().Up();
    const glm::mat4 reflection = ReflectionAt(normal, -glm::dot(normal, place) - m_ClipPlaneOffset);
    const glm::mat4 worldToCamera = viewer.ViewMatrix() * reflection;
    const Vec3 point(worldToCamera * Vec4(place + normal * m_ClipPlaneOffset, 1));
    const Vec3 away = glm::normalize(Vec3(worldToCamera * Vec4(normal, 0)));
    return {Vec3(reflection * Vec4(viewer.Object().Position(), 1)), worldToCamera,
            WithNearPlane(viewer.ProjectionMatrix(), {away, -glm::dot(point, away)}), m_ReflectLayers & ~kWater,
            !m_DisablePixelLights};
}

glm::mat4 MirrorReflection::SurfaceToScreen(const Camera& viewer) const
{
    const glm::mat4 toPart = glm::scale(glm::translate(glm::mat4(1), Vec3(0.5f)), Vec3(0.5f));
    const glm::mat4 surface = glm::scale(Object().WorldMatrix(), 1.0f / Object().Scale());
    return toPart * viewer.ProjectionMatrix() * viewer.ViewMatrix() * surface;
}

void MirrorReflection::Reflect(const Camera& viewer, const Painter& paint)
{
    const MeshRenderer* surface = Object().Get<MeshRenderer>();
    Reflecting& now = Single<Reflecting>();
    if (!IsActive() || !surface || !surface->IsActive() || !surface->SharedMaterial() || now.m_isInside)
        return;
    const int size = std::max(m_TextureSize, 1);
    if (!m_ReflectionTexture || m_ReflectionTexture->Width() != size) {
        m_ReflectionTexture = Texture::Target(size, size);
        m_ReflectionDepthTexture = Texture::Target(size, size);
    }
    now.m_isInside = true;
    try {
        paint(ViewOf(viewer), m_ReflectionTexture, m_ReflectionDepthTexture);
    } catch (...) {
        now.m_isInside = false;
        throw;
    }
    now.m_isInside = false;

    const glm::mat4 toScreen = SurfaceToScreen(viewer);
    constexpr std::string_view kColumns[] = {"_ProjMatrix0", "_ProjMatrix1", "_ProjMatrix2", "_ProjMatrix3"};
    for (const Shared<Material>& material : surface->Materials()) {
        material->SetTexture("_ReflectionTex", m_ReflectionTexture);
        material->SetTexture("_ReflectionDepthTex", m_ReflectionDepthTexture);
        for (int column = 0; column < 4; ++column)
            material->SetVector(kColumns[column], toScreen[column]);
    }
}

void MirrorReflection::OnDisable() { m_ReflectionTexture = m_ReflectionDepthTexture = nullptr; }
