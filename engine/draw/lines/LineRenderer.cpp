/*
 * Turns a list of points into a flat ribbon of triangles that faces the camera. LineRenderer and
 * TrailRenderer only gather world points, one from m_points, the other from marks that it drops in
 * LateUpdate; both hand them to Ribbon, which refills m_vertices, m_indices and m_mesh. The next
 * call overwrites the returned mesh, so it holds for one view at a time.
 */
#include "engine/draw/lines/LineRenderer.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/scene/Clock.h"

namespace engine {

COMPONENT(LineRenderer)
COMPONENT(TrailRenderer)

namespace {

Color Between(const Color& from, const Color& to, float part)
{
    return {
        glm::mix(from.r, to.r, part), glm::mix(from.g, to.g, part), glm::mix(from.b, to.b, part), glm::mix(from.a, to.a, part)};
}

} // namespace

const Mesh& RibbonRenderer::Ribbon(std::vector<Vec3> points, const glm::mat4& view)
{
    points.erase(std::unique(points.begin(), points.end()), points.end());
    m_vertices.clear();
    m_indices.clear();
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i)
        length += glm::distance(points[i - 1], points[i]);

    // An object without depth, as in the interface, still shows its ribbon.
    glm::mat4 world = Object().WorldMatrix();
    if (Vec3(world[2]) == Vec3(0))
        world[2] = Vec4(Object().Forward(), 0);
    // A single point leaves no length to divide by, and a matrix that is flattened in another way
    // has no inverse; both yield an empty mesh.
    if (length > 0 && glm::determinant(world) != 0) {
        const glm::mat4 toLocal = glm::inverse(world);
        const Vec3 ahead = glm::transpose(glm::mat3(view))[2];
        Vec3 side = glm::transpose(glm::mat3(view))[1];
        float walked = 0;
        for (std::size_t i = 0; i < points.size(); ++i) {
            // Inner points take their direction from both neighbours, end points from one. Where
            // it runs along the camera's depth axis the cross product is 0 and the previous side
            // stays.
            const Vec3 &before = points[i - (i > 0)], &after = points[i + (i + 1 < points.size())];
            walked += glm::distance(before, points[i]);
            if (const Vec3 across = glm::cross(ahead, after - before); glm::length(across) > 0)
                side = glm::normalize(across);
            const float part = walked / length, half = glm::mix(m_startWidth, m_endWidth, part) / 2;
            const u32 color = Packed(Between(m_startColor, m_endColor, part)), first = static_cast<u32>(m_vertices.size());
            for (const float v : {0.0f, 1.0f})
                m_vertices.push_back({Vec3(toLocal * Vec4(points[i] + side * half * (2 * v - 1), 1)), -ahead, {part, v}, color});
            // For i = 1, first is 2 and the triangles are 0, 1, 3 and 0, 3, 2.
            if (i > 0)
                m_indices.insert(m_indices.end(), {first - 2, first - 1, first + 1, first - 2, first + 1, first});
        }
    }
    m_mesh.Set(m_vertices, m_indices);
    return m_mesh;
}

bool LineRenderer::HasTriangles() const { return std::ranges::adjacent_find(m_points, std::not_equal_to()) != m_points.end(); }

const Mesh& LineRenderer::MeshFor(const glm::mat4& view)
{
    std::vector<Vec3> points = m_points;
    if (!m_usesWorldSpace)
        for (Vec3& point : points)
            point = Object().ToWorld(point);
    return Ribbon(std::move(points), view);
}

TrailRenderer::TrailRenderer()
{
    m_endWidth = 0;
    m_endColor.a = 0;
}

void TrailRenderer::LateUpdate()
{
    const Mark now{Object().Position(), Clock::Time()};
    if (m_isEmitting) {
        // The head follows the object until it is far enough from the mark behind it to stay.
        const bool isAtRest = !m_marks.empty() && m_marks[0].m_position == now.m_position;
        const bool isShort =
            m_marks.size() > 1 && glm::distance(m_marks[0].m_position, m_marks[1].m_position) < m_minVertexDistance;
        // With a minimum of 0.05 and steps of 0.02 from 0, the head slides to 0.06 and the next
        // step inserts a mark at 0.08. At rest a lone mark is renewed, while a longer trail is
        // left to age.
        if (isAtRest ? m_marks.size() == 1 : isShort)
            m_marks[0] = now;
        else if (!isAtRest)
            m_marks.insert(m_marks.begin(), now);
    }
    std::erase_if(m_marks, [&](const Mark& mark) { return now.m_time - mark.m_time > m_time; });
}

const Mesh& TrailRenderer::MeshFor(const glm::mat4& view)
{
    std::vector<Vec3> points(m_marks.size());
    std::ranges::transform(m_marks, points.begin(), &Mark::m_position);
    return Ribbon(std::move(points), view);
}

void TrailRenderer::OnDisable()
{
    // Otherwise a trail shown again elsewhere could be joined to its old marks.
    Clear();
    RibbonRenderer::OnDisable();
}

} // namespace engine
