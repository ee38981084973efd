#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/ObjectRenderer.h"

namespace engine {

/// One material on its triangles. It holds until the scene changes.
struct SeenSurface {
    const ObjectRenderer* m_renderer;
    const Mesh* m_mesh;
    const Material* m_material;
    SubMesh m_indices;
    float m_distance; // in front of the camera
    float m_farEnd = 0; // Solid surfaces are drawn in this order.

    bool IsBlended() const;
    int SortingOrder() const { return IsBlended() ? m_renderer->m_sortingOrder : 0; }
};

/// What a camera sees. Looking at a renderer blends its shapes and poses its skin, unless that is done already.
class CameraView {
public:
    explicit CameraView(const Camera& camera);

    const glm::mat4 m_view, m_projection, m_clip;

    bool Sees(ObjectRenderer& renderer) const;
    std::vector<SeenSurface> Surfaces() const; // in drawing order

private:
    /// Null when the camera sees nothing of it.
    const Mesh* SeenMesh(ObjectRenderer& renderer, float& distance, float& radius) const;

    const Camera& m_camera;
    std::array<Vec4, 6> m_planes;
};

} // namespace engine
