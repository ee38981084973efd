#include "engine/draw/SeenSurfaces.h"

#include <algorithm>
#include <tuple>

namespace engine {

namespace {

constexpr int kFirstBlended = 2500;

auto RankOf(const SeenSurface& surface)
{
    const bool isBlended = surface.IsBlended();
    return std::tuple(
        isBlended, surface.SortingOrder(), surface.m_material->Queue(), isBlended ? -surface.m_distance : surface.m_farEnd);
}

/// Whether it was destroyed in this frame. Then what takes its place may stand there already, so only a camera that leaves
/// with it still sees it.
bool IsLeaving(Owner& owner) { return owner.Being().Now() != Life::State::Alive; }

} // namespace

bool SeenSurface::IsBlended() const { return m_material->Queue() >= kFirstBlended; }

CameraView::CameraView(const Camera& camera)
    : m_view(camera.ViewMatrix()), m_projection(camera.ProjectionMatrix()), m_clip(m_projection * m_view), m_camera(camera)
{
    const glm::mat4 rows = glm::transpose(m_clip);
    m_planes = {rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1], rows[3] + rows[2], rows[3] - rows[2]};
    for (Vec4& plane : m_planes)
        plane /= glm::length(Vec3(plane));
}

const Mesh* CameraView::SeenMesh(ObjectRenderer& renderer, float& distance, float& radius) const
{
    if (IsLeaving(renderer) && !IsLeaving(m_camera.Object()))
        return nullptr;
    const int layer = renderer.Object().Layer() & 31;
    if ((m_camera.m_layers >> layer & 1) == 0 || !renderer.IsShown())
        return nullptr;
    const Mesh& mesh = renderer.MeshFor(m_view);
    const Vec4 ball = renderer.BoundingBall(mesh), middle(Vec3(ball), 1);
    if (std::ranges::any_of(m_planes, [&](const Vec4& plane) { return glm::dot(plane, middle) < -ball.w; }))
        return nullptr;
    distance = (m_view * middle).z;
    radius = ball.w;
    if (std::isnan(distance + radius)) // it could not be sorted
        return nullptr;
    const float limit = m_camera.m_cullDistances[static_cast<std::size_t>(layer)];
    return limit > 0 && distance - ball.w > limit ? nullptr : &mesh;
}

bool CameraView::Sees(ObjectRenderer& renderer) const
{
    float distance = 0, radius = 0;
    return SeenMesh(renderer, distance, radius);
}

std::vector<SeenSurface> CameraView::Surfaces() const
{
    std::vector<SeenSurface> surfaces;
    for (ObjectRenderer* renderer : ObjectRenderer::All()) {
        float distance = 0, radius = 0;
        const Mesh* mesh = SeenMesh(*renderer, distance, radius);
        if (!mesh)
            continue;
        // What ends nearer is drawn first, so that the ground and the backdrop are not shaded where they are hidden. A flat
        // view keeps the order of its objects, which often share one depth.
        const float farEnd = m_camera.m_isOrthographic ? 0 : distance + radius;
        const std::vector<SubMesh>& parts = mesh->SubMeshes();
        const std::vector<Shared<Material>>& materials = renderer->Materials();
        const SubMesh whole{0, static_cast<u32>(mesh->Indices().size())};
        for (std::size_t i = 0; i < materials.size() && (parts.empty() || i < parts.size()); ++i)
            if (materials[i])
                surfaces.push_back({renderer, mesh, materials[i].get(), parts.empty() ? whole : parts[i], distance, farEnd});
    }
    std::ranges::stable_sort(surfaces, {}, RankOf);
    return surfaces;
}

} // namespace engine
