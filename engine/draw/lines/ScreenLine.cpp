/*
 * Draws lines given in the flat coordinates of a canvas as textured quads, one per segment. Fit
 * lays the canvas onto a plane before the camera; ScreenLine::Draw calls it, sets up the material
 * and rebuilds the mesh from m_points and m_looks. The setters for colours and widths and the Make
 * methods only change these lists, so their effect shows at the next Draw. GrowLooks runs before
 * m_looks is indexed by point.
 */
#include "engine/draw/lines/ScreenLine.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/DrawList.h"

namespace engine {

COMPONENT(LineCanvas)
COMPONENT(ScreenLine)

namespace {

constexpr int kLineQueue = 3000;

Vec2 LeftOf(const Vec2& from, const Vec2& to)
{
    // From (0, 0) to (1, 0) gives (0, 1). Equal points give 0, since normalising would divide by
    // 0.
    return from == to ? Vec2(0) : glm::normalize(Vec2(from.y - to.y, to.x - from.x));
}

} // namespace

void LineCanvas::Fit()
{
    const Camera* camera = m_camera ? m_camera.Get() : Camera::Main();
    if (!camera)
        return;
    const Vec3 bottom = camera->ViewportToWorld({0, 0, m_planeDistance}), top = camera->ViewportToWorld({0, 1, m_planeDistance});
    const float height = m_height > 0 ? m_height : camera->WorldToScreen(top).y - camera->WorldToScreen(bottom).y;
    const Vec3 parentScale = Object().Parent() ? Object().Parent()->Scale() : Vec3(1);
    if (!(height > 0) || parentScale.y == 0)
        return;
    Object().SetPosition(bottom);
    Object().SetRotation(camera->Object().Rotation());
    // The view's height in the world is spread over the canvas units: 10 world units over a height
    // of 1000, under a parent scaled by 2, give 0.005.
    Object().SetLocalScale(Vec3(glm::distance(bottom, top) / height / parentScale.y));
}

ScreenLine& ScreenLine::Create(
    std::string name, SceneObject& canvas, std::vector<Vec2> points, Shared<const Texture> texture, float width)
{
    SceneObject& object = SceneObject::Create(std::move(name), &canvas);
    object.SetLayer(canvas.Layer());
    ScreenLine& line = object.Add<ScreenLine>();
    line.m_points = std::move(points);
    line.SetTexture(std::move(texture));
    line.SetWidth(width);
    return line;
}

// ---- Colours and widths

std::vector<std::size_t> ScreenLine::StartsOf(int firstSegment, int lastSegment)
{
    GrowLooks();
    std::vector<std::size_t> starts;
    // Stops at the last segment whose second point exists: 5 points with a stride of 2 have the
    // starts 0 and 2. The counter is an i64 so that a lastSegment of the largest int cannot
    // overflow it.
    for (i64 i = std::max(firstSegment, 0); i <= lastSegment && static_cast<std::size_t>(i) * Stride() + 1 < m_points.size(); ++i)
        starts.push_back(static_cast<std::size_t>(i) * Stride());
    return starts;
}

void ScreenLine::SetColor(const Color& color)
{
    m_plainLook.m_arriving = m_plainLook.m_leaving = color;
    for (Look& look : m_looks)
        look.m_arriving = look.m_leaving = color;
}

void ScreenLine::SetPointColor(int point, const Color& color)
{
    GrowLooks();
    // A negative point becomes a huge unsigned number and fails the same test as one past the end.
    if (const auto at = static_cast<std::size_t>(point); at < m_looks.size())
        m_looks[at].m_arriving = m_looks[at].m_leaving = color;
}

void ScreenLine::SetSegmentColor(int first, int last, const Color& color)
{
    // Writes the two colours that face this segment, so its neighbours keep theirs.
    for (const std::size_t start : StartsOf(first, last))
        m_looks[start].m_leaving = m_looks[start + 1].m_arriving = color;
}

void ScreenLine::SetWidth(float width)
{
    m_plainLook.m_width = width;
    for (Look& look : m_looks)
        look.m_width = width;
}

void ScreenLine::SetSegmentWidth(int first, int last, float width)
{
    for (const std::size_t start : StartsOf(first, last))
        m_looks[start].m_width = width;
}

// ---- Fills

std::span<Vec2> ScreenLine::RoomFor(int segments, int index)
{
    // With an empty span the loops of the callers, which divide by segments, do not run.
    if (segments < 1 || index < 0)
        return {};
    const auto first = static_cast<std::size_t>(index), count = static_cast<std::size_t>(segments) + 1;
    // Four segments at index 10 use the points 10 to 14, so the list grows to at least 15; it is
    // not shortened here.
    m_points.resize(std::max(m_points.size(), first + count));
    return std::span(m_points).subspan(first, count);
}

void ScreenLine::MakeCurve(
    const Vec2& anchor1, const Vec2& control1, const Vec2& anchor2, const Vec2& control2, int segments, int index)
{
    int step = 0;
    for (Vec2& point : RoomFor(segments, index)) {
        const float t = static_cast<float>(step++) / static_cast<float>(segments), s = 1 - t;
        point = anchor1 * (s * s * s) + control1 * (3 * s * s * t) + control2 * (3 * s * t * t) + anchor2 * (t * t * t);
    }
}

void ScreenLine::MakeCircle(const Vec2& center, float radius, int segments, int index)
{
    int step = 0;
    for (Vec2& point : RoomFor(segments, index)) {
        // The remainder gives the last point angle 0 again, exactly equal to the first, which
        // EdgeAt requires to weld a closed line.
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(step++ % segments) / static_cast<float>(segments);
        point = center + Vec2(std::sin(angle), std::cos(angle)) * radius;
    }
}

// ---- Triangles

/// From one of a segment's two points to the left edge of the line.
Vec2 ScreenLine::EdgeAt(std::size_t start, std::size_t point) const
{
    const float half = m_looks[start].m_width / 2;
    const Vec2 own = LeftOf(m_points[start], m_points[start + 1]);
    const std::size_t last = m_points.size() - 1;
    const bool isEnd = point == 0 || point == last;
    if (!m_isWelded || m_kind == LineKind::Pairs || (isEnd && m_points.front() != m_points.back()))
        return own * half;
    // The segment on the other side of the point. In a closed line of 5 points, point 0 finds
    // segment 3 and point 4 finds segment 0.
    const std::size_t neighbour = point == start ? (point == 0 ? last : point) - 1 : point == last ? 0 : point;
    const Vec2 other = LeftOf(m_points[neighbour], m_points[neighbour + 1]);
    // At a right angle with half = 1 the normals (0, 1) and (1, 0) weld to (1, 1), at distance 1
    // and within the default limit of 4. If the line turns straight back the divisor is 0, the
    // comparison with NaN fails and the plain edge is used.
    const Vec2 welded = (own + other) * (half / (1 + glm::dot(own, other)));
    const float limit = m_maxWeldDistance > 0 ? m_maxWeldDistance : 4 * half;
    return glm::distance(welded, own * half) <= limit ? welded : own * half;
}

/// How much of the line one copy of the texture covers.
float ScreenLine::TextureLength() const
{
    if (m_texturing == LineTexturing::Repeated) {
        const float aspect = m_texture ? static_cast<float>(m_texture->Width()) / static_cast<float>(m_texture->Height()) : 1;
        return m_plainLook.m_width * aspect * m_textureScale;
    }
    float length = 0;
    for (std::size_t i = 0; i + 1 < m_points.size(); i += Stride())
        length += glm::distance(m_points[i], m_points[i + 1]);
    return length;
}

void ScreenLine::Draw()
{
    if (LineCanvas* canvas = Object().GetAbove<LineCanvas>())
        canvas->Fit();
    if (Materials().empty())
        OnSettings();
    if (const Shared<Material> material = OwnMaterial()) {
        material->SetQueue(kLineQueue + m_depth);
        if (m_texture || m_textureName.empty())
            material->SetTexture("_MainTex", m_texture);
    }

    GrowLooks();
    m_vertices.clear();
    m_indices.clear();
    const i64 end = std::min<i64>(m_drawEnd, std::ssize(m_points) - 1);
    const float textureLength = std::max(TextureLength(), 1e-3f);
    float walked = 0;
    for (std::size_t start = 0; static_cast<i64>(start) < end; start += Stride()) {
        const float length = glm::distance(m_points[start], m_points[start + 1]);
        const Vec2 u = m_texturing == LineTexturing::PerSegment ? Vec2(0, 1) : Vec2(walked, walked + length) / textureLength;
        walked += length;
        // Skipped only after walked has advanced, so the texture stays in place when m_drawStart
        // moves.
        if (static_cast<i64>(start) < m_drawStart || !(length > 0))
            continue;
        const Look& next = m_looks[start + 1];
        // Smooth colours end a segment in the colour with which the next one leaves; the last
        // segment has no next and ends in its arriving colour.
        const bool fadesOn = m_hasSmoothColors && m_kind == LineKind::Continuous && start + 2 < m_points.size();
        const u32 colors[] = {Packed(m_looks[start].m_leaving), Packed(fadesOn ? next.m_leaving : next.m_arriving)};
        const auto first = static_cast<u32>(m_vertices.size());
        for (const int side : {0, 1}) {
            const std::size_t point = start + static_cast<std::size_t>(side);
            const Vec2 edge = EdgeAt(start, point);
            m_vertices.push_back({Vec3(m_points[point] - edge, 0), {0, 0, -1}, {u[side], 0}, colors[side]});
            m_vertices.push_back({Vec3(m_points[point] + edge, 0), {0, 0, -1}, {u[side], 1}, colors[side]});
        }
        m_indices.insert(m_indices.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
    }
    m_mesh.Set(m_vertices, m_indices);
}

} // namespace engine
