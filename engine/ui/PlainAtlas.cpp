/*
 * Draws a handful of white shapes into one texture, side by side, and hands out the same atlas to
 * all callers. A shape is a function that gives the alpha at a point; most of them work out a
 * distance to the outline and let Covered turn it into a soft edge. Draw calls it for the pixels
 * of the shape's cell and enters the cell as a sprite.
 */
#include "engine/ui/PlainAtlas.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Singleton.h"

namespace engine {

namespace {

constexpr int kSide = 32; // of each shape's cell; one pixel on each side stays free
constexpr float kRadius = 10;

/// How far a point is outside a box with round corners around the origin; negative inside.
float OutsideRoundBox(const Vec2& point, float half, float radius)
{
    // With half 15 and radius 10, the point (15, 0) gives the corner (10, -5), so 10 + 0 - 10 = 0:
    // it lies on the edge.
    const Vec2 corner = glm::abs(point) - Vec2(half - radius);
    return glm::length(glm::max(corner, Vec2(0))) + std::min(std::max(corner.x, corner.y), 0.0f) - radius;
}

float OutsideLine(const Vec2& point, const Vec2& from, const Vec2& to, float halfWidth)
{
    const Vec2 way = to - from;
    // Clamping to the ends makes them round. The two ends must differ, or this divides by zero.
    const float part = std::clamp(glm::dot(point - from, way) / glm::dot(way, way), 0.0f, 1.0f);
    return glm::distance(point, from + way * part) - halfWidth;
}

// The edge fades over one pixel: -0.5 is full, 0 is half, 0.5 is empty.
float Covered(float outside) { return std::clamp(0.5f - outside, 0.0f, 1.0f); }

constexpr float kHalf = (kSide - 2) / 2.0f;

/// Points count from the cell's centre, y down.
struct Shape {
    const char* m_name;
    int m_border; // kept by slicing
    float (*m_alpha)(const Vec2& point);
};

constexpr Shape kShapes[] = {
    {"box", 0, [](const Vec2&) { return 1.0f; }},
    {"round", 12, [](const Vec2& point) { return Covered(OutsideRoundBox(point, kHalf, kRadius)); }},
    {"ring", 12, [](const Vec2& point) { return Covered(std::abs(OutsideRoundBox(point, kHalf, kRadius) + 1) - 1); }},
    {"shadow", 15,
        [](const Vec2& point) {
            // Half and radius are equal, so this is a circle; the alpha rises smoothly over 14
            // pixels inwards.
            const float near = std::clamp(-OutsideRoundBox(point, kHalf, kHalf) / 14, 0.0f, 1.0f);
            return near * near * (3 - 2 * near);
        }},
    {"disc", 0, [](const Vec2& point) { return Covered(glm::length(point) - kHalf); }},
    {"check", 0,
        [](const Vec2& point) {
            return Covered(std::min(OutsideLine(point, {-9, 1}, {-3, 7}, 2.2f), OutsideLine(point, {-3, 7}, {9, -7}, 2.2f)));
        }},
    {"arrow", 0,
        [](const Vec2& point) {
            // The slopes run through (9, -5) and (0, 6); 14.2 is about the length of (11, 9),
            // which makes the result a distance in pixels.
            return Covered(
                std::max(-5 - point.y, (11 * (std::abs(point.x) - 9) + 9 * (point.y + 5)) / 14.2f)); // flat top, two slopes
        }},
};

Shared<const SpriteAtlas> Draw()
{
    constexpr int kCount = static_cast<int>(std::size(kShapes));
    constexpr int kWidth = kSide * kCount;
    auto atlas = MakeShared<SpriteAtlas>();
    atlas->m_name = kPlainAtlas;
    Bytes pixels(static_cast<std::size_t>(kWidth * kSide * 4), 0xff);
    for (int i = 0; i < kCount; ++i) {
        const Shape& shape = kShapes[i];
        for (int y = 0; y < kSide; ++y)
            for (int x = 0; x < kSide; ++x) {
                const Vec2 point = Vec2(x, y) + 0.5f - Vec2(kSide) * 0.5f;
                pixels[static_cast<std::size_t>((y * kWidth + i * kSide + x) * 4 + 3)] =
                    static_cast<u8>(std::lround(shape.m_alpha(point) * 255));
            }
        const int border = shape.m_border;
        // The rectangle leaves out the cell's outer pixels: the third shape begins at x = 65 and
        // is 30 wide.
        atlas->m_sprites.Set(shape.m_name, {i * kSide + 1, 1, kSide - 2, kSide - 2, border, border, border, border});
    }
    atlas->m_texture = MakeShared<const Texture>(kWidth, kSide, std::move(pixels));
    return atlas;
}

struct Drawn {
    Shared<const SpriteAtlas> m_atlas = Draw();
};

} // namespace

Shared<const SpriteAtlas> PlainAtlas() { return Single<Drawn>().m_atlas; }

} // namespace engine
