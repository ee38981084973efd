#pragma once
#include "engine/draw/ObjectRenderer.h"

namespace engine {

/// A ribbon through points of the scene that faces each camera. Widths are in units of the world. The texture's u runs
/// from the start to the end, its v across.
class RibbonRenderer : public ObjectRenderer {
public:
    float m_startWidth = 0.1f, m_endWidth = 0.1f;
    Color m_startColor, m_endColor;
    MORE_SETTINGS(ObjectRenderer, m_startWidth, m_endWidth, m_startColor, m_endColor)

    RibbonRenderer() { m_shader = "Unlit/Transparent"; }

protected:
    /// Points in the world; those that repeat their predecessor are dropped.
    const Mesh& Ribbon(std::vector<Vec3> points, const glm::mat4& view);

private:
    Mesh m_mesh{{}, {}};
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;
};

/// A ribbon through a list of points, which may be rewritten at any time.
class LineRenderer : public RibbonRenderer {
public:
    std::vector<Vec3> m_points;
    bool m_usesWorldSpace = false;
    MORE_SETTINGS(RibbonRenderer, m_points, m_usesWorldSpace)

    bool HasTriangles() const override;
    const Mesh& MeshFor(const glm::mat4& view) override;
};

/// A ribbon that its object leaves behind in the world. It starts at the object, and is cleared when it is hidden.
class TrailRenderer : public RibbonRenderer {
public:
    float m_time = 0.5f; // how many seconds a piece lasts
    float m_minVertexDistance = 0.05f;
    bool m_isEmitting = true;
    MORE_SETTINGS(RibbonRenderer, m_time, m_minVertexDistance, m_isEmitting)

    TrailRenderer();
    void Clear() { m_marks.clear(); } // after a jump that shall leave no trail

    bool HasTriangles() const override { return m_marks.size() > 1; }
    const Mesh& MeshFor(const glm::mat4& view) override;

    void LateUpdate() override;
    int LateOrder() const override { return 700; } // after everything that moves objects
    void OnDisable() override;

private:
    struct Mark {
        Vec3 m_position;
        double m_time;
    };
    std::vector<Mark> m_marks; // the newest first
};

} // namespace engine
