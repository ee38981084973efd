#include "engine/draw/gles/InterfacePass.h"

#include <cstring>
#include <limits>

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr std::string_view kVertex = R"(
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
uniform vec2 u_scale;
out vec2 v_uv;
out vec4 v_color;
out vec2 v_position;
void main()
{
    v_uv = a_uv;
    v_color = vec4(a_color.rgb * a_color.a, a_color.a);
    v_position = a_position;
    gl_Position = vec4(a_position * u_scale, 0.0, 1.0);
})";

constexpr std::string_view kPlain = R"(
in vec2 v_uv;
in vec4 v_color;
uniform sampler2D u_texture;
uniform float u_cover;
out vec4 o_color;
void main()
{
    vec4 color = texture(u_texture, v_uv) * v_color;
    o_color = vec4(color.rgb, color.a * u_cover);
})";

constexpr std::string_view kClipped = R"(
in vec2 v_uv;
in vec4 v_color;
in vec2 v_position;
uniform sampler2D u_texture;
uniform float u_cover;
uniform vec4 u_region;
uniform vec2 u_softness;
out vec4 o_color;
void main()
{
    vec2 inside = (u_region.zw - abs(v_position - u_region.xy)) / u_softness;
    vec4 color = texture(u_texture, v_uv) * v_color * clamp(min(inside.x, inside.y), 0.0, 1.0);
    o_color = vec4(color.rgb, color.a * u_cover);
})";

void Mix(u64& mark, u64 value)
{
    mark = (mark ^ value) * 0x9E3779B97F4A7C15u;
    mark ^= mark >> 32;
}

void MixBytes(u64& mark, const void* bytes, std::size_t count)
{
    const u8* at = static_cast<const u8*>(bytes);
    for (; count >= sizeof(u64); count -= sizeof(u64), at += sizeof(u64)) {
        u64 value;
        std::memcpy(&value, at, sizeof value);
        Mix(mark, value);
    }
    for (; count > 0; --count)
        Mix(mark, *at++);
}

bool ReachesBeyond(const std::vector<UIVertex>& vertices)
{
    constexpr float kEdge = 0.001f;
    for (const UIVertex& vertex : vertices)
        if (vertex.m_uv.x < -kEdge || vertex.m_uv.x > 1 + kEdge || vertex.m_uv.y < -kEdge || vertex.m_uv.y > 1 + kEdge)
            return true;
    return false;
}

/// Whether the first quad shows its picture at less than half of its size.
bool IsMinified(const DrawCall& call, float pixelsPerUnit)
{
    if (!call.m_texture || call.m_vertices.size() < 3)
        return false;
    const UIVertex &near = call.m_vertices[0], &far = call.m_vertices[2];
    const Vec2 texels = glm::abs(far.m_uv - near.m_uv) * Vec2(call.m_texture->Width(), call.m_texture->Height());
    const Vec2 pixels = glm::abs(far.m_position - near.m_position) * pixelsPerUnit;
    return texels.x > pixels.x * 2 && texels.y > pixels.y * 2;
}

} // namespace

bool InterfacePass::Batch::TakesOver(const Batch& next)
{
    // A gap between the queues is kept free for something else.
    if (m_texture != next.m_texture || m_blend != next.m_blend || m_clip != next.m_clip || m_repeats != next.m_repeats ||
        m_isMinified != next.m_isMinified || next.m_queue > m_lastQueue + 1)
        return false;
    m_lastQueue = next.m_queue;
    m_count += next.m_count;
    return true;
}

InterfacePass::InterfacePass(Shared<const Texture> white)
    : m_plain(kVertex, kPlain), m_clipped(kVertex, kClipped), m_white(std::move(white))
{
    glBindVertexArray(*m_array);
    glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *m_indices);
    const auto attribute = [](u32 place, int count, GLenum type, bool isNormalized, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isNormalized, sizeof(UIVertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(UIVertex, m_position));
    attribute(1, 2, GL_FLOAT, false, offsetof(UIVertex, m_uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(UIVertex, m_color));
    glBindVertexArray(0);
}

void InterfacePass::Take(const std::vector<const DrawCall*>& calls, const Vec2& size, float pixelsPerUnit)
{
    m_vertices.clear();
    m_batches.clear();
    m_size = glm::max(size, Vec2(1));
    m_isUploaded = false;
    u64 mark = 0;
    MixBytes(mark, &m_size, sizeof m_size);
    for (const DrawCall* call : calls) {
        const u32 quads = static_cast<u32>(call->m_vertices.size() / 4);
        if (quads == 0)
            continue;
        const Batch next{call->m_texture ? call->m_texture : m_white, call->m_blend, call->m_clip, call->m_queue, call->m_queue,
                         static_cast<u32>(m_vertices.size() / 4), quads, ReachesBeyond(call->m_vertices),
                         IsMinified(*call, pixelsPerUnit)};
        m_vertices.insert(m_vertices.end(), call->m_vertices.begin(), call->m_vertices.begin() + quads * 4);
        Mix(mark, reinterpret_cast<std::uintptr_t>(next.m_texture.get()));
        Mix(mark, next.m_texture->Version() << 8 | static_cast<u64>(next.m_blend));
        MixBytes(mark, &next.m_clip, sizeof next.m_clip);
        if (m_batches.empty() || !m_batches.back().TakesOver(next))
            m_batches.push_back(next);
    }
    MixBytes(mark, m_vertices.data(), m_vertices.size() * sizeof(UIVertex));
    m_mark = mark;
}

void InterfacePass::Begin(const Vec2& target)
{
    m_target = target;
    m_next = 0;
    if (std::exchange(m_isUploaded, true))
        return;
    GrowIndices(m_vertices.size() / 4);
    glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_vertices.size() * sizeof(UIVertex)), m_vertices.data(), GL_STREAM_DRAW);
}

void InterfacePass::GrowIndices(std::size_t quads)
{
    if (quads <= m_indexedQuads)
        return;
    m_indexedQuads = std::max(quads, m_indexedQuads * 2);
    std::vector<u32> indices;
    indices.reserve(m_indexedQuads * 6);
    for (u32 first = 0; first < m_indexedQuads * 4; first += 4)
        for (const u32 corner : {0, 1, 2, 0, 2, 3})
            indices.push_back(first + corner);
    glBindVertexArray(0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *m_indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(u32)), indices.data(), GL_STATIC_DRAW);
}

void InterfacePass::DrawBelow(int queue)
{
    if (m_next == m_batches.size() || m_batches[m_next].m_queue >= queue)
        return;
    glBindVertexArray(*m_array);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    for (; m_next < m_batches.size() && m_batches[m_next].m_queue < queue; ++m_next)
        Draw(m_batches[m_next]);
    glDisable(GL_SCISSOR_TEST);
    glBindVertexArray(0);
}

/// Cuts away whole pixels beyond the region, so that only its soft edge is left to the program.
bool InterfacePass::Scissor(const ClipRegion& clip) const
{
    if (clip.m_halfSize == Vec2(0)) {
        glDisable(GL_SCISSOR_TEST);
        return true;
    }
    const Vec2 pixelsPerUnit = m_target / m_size;
    const Vec2 min = glm::clamp(glm::round((clip.m_center - clip.m_halfSize + m_size * 0.5f) * pixelsPerUnit), Vec2(0), m_target);
    const Vec2 max = glm::clamp(glm::round((clip.m_center + clip.m_halfSize + m_size * 0.5f) * pixelsPerUnit), Vec2(0), m_target);
    if (max.x <= min.x || max.y <= min.y)
        return false;
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(min.x), static_cast<int>(min.y), static_cast<int>(max.x - min.x), static_cast<int>(max.y - min.y));
    return true;
}

void InterfacePass::Draw(const Batch& batch)
{
    if (!Scissor(batch.m_clip))
        return;
    const bool isSoft = batch.m_clip.m_softness.x > 0 || batch.m_clip.m_softness.y > 0;
    const Program& program = isSoft ? m_clipped : m_plain;
    program.Use();
    program.Set("u_scale", 2.0f / m_size);
    program.Set("u_cover", batch.m_blend == Blend::Additive ? 0.0f : 1.0f);
    if (isSoft) {
        program.Set("u_region", Vec4(batch.m_clip.m_center, batch.m_clip.m_halfSize));
        program.Set("u_softness", glm::max(batch.m_clip.m_softness, Vec2(1e-3f)));
    }
    SetBlend(batch.m_blend);
    UseTexture(*batch.m_texture, 0, batch.m_repeats ? Wrap::Repeat : Wrap::Clamp, batch.m_isMinified);
    glDrawElements(GL_TRIANGLES, static_cast<int>(batch.m_count * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(static_cast<std::size_t>(batch.m_first) * 6 * sizeof(u32)));
}

} // namespace engine
