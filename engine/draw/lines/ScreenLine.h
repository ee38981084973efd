#pragma once
#include <limits>

#include "engine/draw/Camera.h"
#include "engine/draw/ObjectRenderer.h"

namespace engine {

/// Keeps its object in front of a camera, so that its children count in pixels from the bottom left of the picture.
class LineCanvas : public Component {
public:
    WIDGET(Camera, m_camera); // the main camera unless one is bound
    float m_planeDistance = 1; // from the camera
    float m_height = 0; // how many of its units the picture is high; 0 makes a unit one pixel
    SETTINGS(m_planeDistance, m_height)

    void Fit();

    void OnEnable() override { Fit(); }
    void LateUpdate() override { Fit(); }
    int LateOrder() const override { return 600; }
};

ENUM(LineKind, u8, Continuous, Pairs)
/// The texture covers each segment, covers the whole line, or keeps its proportions and repeats.
ENUM(LineTexturing, u8, PerSegment, Stretched, Repeated)

/// A polyline in the xy plane of its object; below a LineCanvas its units are pixels. Changes show with the next Draw.
/// Segment i joins points i and i + 1, or with pairs 2i and 2i + 1. Ranges include their end and are cut to the line.
class ScreenLine : public ObjectRenderer {
public:
    std::vector<Vec2> m_points;
    LineKind m_kind = LineKind::Continuous;
    bool m_isWelded = true;
    float m_maxWeldDistance = 0; // a corner that would reach further out stays open; 0 means twice the width
    LineTexturing m_texturing = LineTexturing::PerSegment;
    float m_textureScale = 1; // lengthens a repeated texture
    bool m_hasSmoothColors = false; // a segment fades into the colour of the next one
    int m_drawStart = 0, m_drawEnd = std::numeric_limits<int>::max(); // indices of points
    int m_depth = 0; // a higher one covers a lower one

    ScreenLine() { m_shader = "Unlit/Transparent"; }
    /// A line on a new object below the canvas, on its layer. The texture may be null.
    static ScreenLine& Create(
        std::string name, SceneObject& canvas, std::vector<Vec2> points, Shared<const Texture> texture, float width);

    void SetTexture(Shared<const Texture> texture) { m_texture = std::move(texture); }
    void SetColor(const Color& color); // of all points
    void SetPointColor(int point, const Color& color);
    void SetSegmentColor(int first, int last, const Color& color);
    void SetWidth(float width); // of all segments
    void SetSegmentWidth(int first, int last, float width);

    // These write segments + 1 points from the index on, and lengthen the list when it is too short.
    void MakeCurve(
        const Vec2& anchor1, const Vec2& control1, const Vec2& anchor2, const Vec2& control2, int segments, int index = 0);
    void MakeCircle(const Vec2& center, float radius, int segments, int index = 0); // clockwise from the top

    void Draw();

    bool HasTriangles() const override { return !m_mesh.Indices().empty(); }
    const Mesh& MeshFor(const glm::mat4&) override { return m_mesh; }

private:
    /// The look of the segments that end and that begin at a point.
    struct Look {
        Color m_arriving, m_leaving;
        float m_width = 1; // of the one that begins here
    };
    std::size_t Stride() const { return m_kind == LineKind::Pairs ? 2 : 1; }
    void GrowLooks() { m_looks.resize(std::max(m_looks.size(), m_points.size()), m_plainLook); }
    std::vector<std::size_t> StartsOf(int firstSegment, int lastSegment);
    std::span<Vec2> RoomFor(int segments, int index);
    Vec2 EdgeAt(std::size_t start, std::size_t point) const;
    float TextureLength() const;

    Shared<const Texture> m_texture;
    Look m_plainLook; // for points that are added later
    std::vector<Look> m_looks;
    Mesh m_mesh{{}, {}};
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;
};

} // namespace engine
