#pragma once
#include <vector>

#include "engine/base/Types.h"
#include "engine/draw/Texture.h"

namespace engine {

class Material;

struct UIVertex {
    Vec2 m_position; // in the toolkit's units, the screen's centre is the origin
    Vec2 m_uv; // 0, 0 is the picture's bottom left corner, 1, 1 its top right one
    u32 m_color; // bytes in the order red, green, blue, alpha
};

u32 Packed(const Color& color);

/// A clip region in the same units: the centre, half its size, and the width of the soft edge inside each side.
struct ClipRegion {
    Vec2 m_center{0};
    Vec2 m_halfSize{0}; // 0: nothing is clipped
    Vec2 m_softness{0};
    bool operator==(const ClipRegion&) const = default;
};

enum class Blend : u8 { Normal, Additive, Replace };

/// Quads that are drawn together: four vertices each, around the corner.
struct DrawCall {
    Shared<const Texture> m_texture; // null: plain colour
    Blend m_blend = Blend::Normal;
    ClipRegion m_clip;
    int m_queue = 3000; // higher is drawn later
    std::vector<UIVertex> m_vertices;
    Shared<const Material> m_material; // null: the plain look of widgets. The texture is its "_MainTex".
};

} // namespace engine
