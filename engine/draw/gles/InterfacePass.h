#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/gles/Gpu.h"
#include "engine/draw/gles/Program.h"

namespace engine {

/// Draws the interface: the toolkit's draw calls, all corners in one buffer, neighbours that look alike as one.
class InterfacePass {
public:
    explicit InterfacePass(Shared<const Texture> white);

    /// Takes over what the interface shows. The size is the screen's, in the toolkit's units.
    void Take(const std::vector<const DrawCall*>& calls, const Vec2& size, float pixelsPerUnit);
    /// The same for two frames that look alike.
    u64 Mark() const { return m_mark; }

    /// Begins anew, for a target of so many pixels.
    void Begin(const Vec2& target);
    /// Draws what lies below this queue and has not been drawn since Begin.
    void DrawBelow(int queue);

    int BatchCount() const { return static_cast<int>(m_batches.size()); }

private:
    struct Batch {
        Shared<const Texture> m_texture;
        Blend m_blend;
        ClipRegion m_clip;
        int m_queue, m_lastQueue;
        u32 m_first, m_count;                                  // quads
        bool m_repeats, m_isMinified;
        bool TakesOver(const Batch& next);
    };

    void Draw(const Batch& batch);
    bool Scissor(const ClipRegion& clip) const;
    void GrowIndices(std::size_t quads);

    Program m_plain, m_clipped;
    Shared<const Texture> m_white;
    GpuName m_array{Gpu::Kind::VertexArray}, m_corners{Gpu::Kind::Buffer}, m_indices{Gpu::Kind::Buffer};
    std::size_t m_indexedQuads = 0;
    std::vector<UIVertex> m_vertices;
    std::vector<Batch> m_batches;
    std::size_t m_next = 0;
    Vec2 m_size{1};
    Vec2 m_target{1};
    u64 m_mark = 0;
    bool m_isUploaded = false;
};

} // namespace engine
