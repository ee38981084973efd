#include "engine/draw/gles/QualityLevel.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace engine {

namespace {

constexpr QualityLevel kQualityLevels[] = {
    {720, 540, 1, 1, false},
    {720, 0, 1, 2, false},
    {0, 0, 4, 4, true},
    {0, 0, 8, 4, true},
};
constexpr std::size_t kTrianglesOfCrowd = 15'000;

} // namespace

const QualityLevel& QualityLevel::Current() { return kQualityLevels[Screen::Quality()]; }

bool QualityLevel::SavesOnCrowd(const Camera& camera) const
{
    if (m_crowdRows == 0 || camera.Target())
        return false;
    // Figures out of sight count too, so that the picture does not change as the camera turns.
    std::size_t triangles = 0;
    for (const ObjectRenderer* renderer : ObjectRenderer::All())
        if (const auto* skin = dynamic_cast<const SkinnedMeshRenderer*>(renderer);
            skin && skin->IsShown() && (camera.m_layers >> (skin->Object().Layer() & 31) & 1) != 0)
            triangles += skin->GetMesh()->Indices().size() / 3;
    return triangles >= kTrianglesOfCrowd;
}

} // namespace engine
