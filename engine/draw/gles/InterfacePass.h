#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/gles/Gpu.h"
#include "engine/draw/gles/Program.h"

namespace engine {

/// Draws the interface: the toolkit's draw calls, all corners in one buffer, neighbours that look alike as one.
class InterfacePass {
public:
    explicit InterfacePass(Programs& programs);

    /// Takes over what the interface shows. The sizes are the screen's, in the toolkit's units and in pixels.
    void Take(const std::vector<const DrawCall*>& calls, const Vec2& size, const Vec2& pixels);
    /// Has all pictures on the device, with mipmaps: what pops up later begins small.
    void PreparePictures() const;
    /// The pixels that look different since this was last asked.
    PixelBox TakeChanges() { return std::exchange(m_changes, {}); }

    /// Begins anew; only pixels in the box are drawn.
    void Begin(const PixelBox& box);
    /// Draws what lies below this queue and has not been drawn since Begin.
    void DrawBelow(int queue);

    int BatchCount() const { return static_cast<int>(m_now.m_batches.size()); }

private:
    struct Batch {
        Shared<const Texture> m_texture;
        u32 m_version;
        Blend m_blend;
        ClipRegion m_clip;
        u32 m_first, m_count; // quads
        bool m_repeats, m_isOpaque, m_isMinified;
        Shared<const Material> m_material;
        bool LooksLike(const Batch& other) const;
        bool TakesOver(const Batch& next);
    };
    struct Call {
        int m_queue;
        u32 m_end; // after its last quad
    };
    struct Picture {
        Vec2 m_size{1}; // units
        Vec2 m_pixels{1};
        std::vector<UIVertex> m_vertices;
        std::vector<Batch> m_batches;
        std::vector<Call> m_calls; // a mesh may come between two of one batch
    };

    void Append(const Batch& next);
    PixelBox ChangesSince(const Picture& last) const;
    PixelBox BoxOf(const Vec2& min, const Vec2& max) const;
    PixelBox BoxOf(const ClipRegion& clip) const;
    void Draw(const Batch& batch, u32 first, u32 end);
    void GrowIndices(std::size_t quads);

    Programs& m_programs;
    Program m_plain, m_clipped;
    Shared<const Texture> m_white;
    GpuName m_array{Gpu::Kind::VertexArray}, m_corners{Gpu::Kind::Buffer}, m_indices{Gpu::Kind::Buffer};
    std::size_t m_indexedQuads = 0;
    Picture m_now, m_last;
    PixelBox m_changes;
    PixelBox m_box;
    u32 m_drawn = 0; // quads since Begin
    bool m_isUploaded = false;
};

} // namespace engine
