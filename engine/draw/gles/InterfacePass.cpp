/*
 * Joins the interface's draw calls into one run of quads and a list of batches, finds the pixels
 * that differ from the picture before, and draws the batches in slices, so that other things can
 * come between. Take fills m_now, keeps the former picture in m_last and adds the difference to
 * m_changes. Begin then sends the corners to the device, once for each Take, and DrawBelow goes on
 * from m_drawn up to a queue. Vertices, indices, batches and calls all count quads from the start
 * of the picture, so one number fits them all.
 */
#include "engine/draw/gles/InterfacePass.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>

#include <GLES3/gl3.h>

#include "engine/scene/Clock.h"

namespace engine {

namespace {

// u_scale is 2 / size, so positions counted from the middle of the screen end up between -1 and 1.
// The colour is multiplied with its alpha here, as SetBlend expects.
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

// u_region holds the middle and the half size, and the fade runs inwards from the edge. With a
// half width of 100 and a softness of 10, a point 95 from the middle gets (100 - 95) / 10 = 0.5.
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

bool AreOpaque(const std::vector<UIVertex>& vertices)
{
    return std::ranges::all_of(vertices, [](const UIVertex& vertex) { return vertex.m_color >= 0xFF000000u; });
}

bool ReachesBeyond(const std::vector<UIVertex>& vertices)
{
    // Room for rounding: a corner at 1.0005 still counts as the edge. Otherwise Repeat would be
    // chosen, which lets the opposite edge bleed in and splits batches.
    constexpr float kEdge = 0.001f;
    for (const UIVertex& vertex : vertices)
        if (vertex.m_uv.x < -kEdge || vertex.m_uv.x > 1 + kEdge || vertex.m_uv.y < -kEdge || vertex.m_uv.y > 1 + kEdge)
            return true;
    return false;
}

/// Grows whenever what the material draws may look different.
u32 VersionOf(const Material* material)
{
    if (!material)
        return 0;
    // A moving shader looks different in each frame though the material stays the same, so the
    // frame number makes ChangesSince redraw its quads.
    return material->Version() + (material->GetShader().m_isMoving ? static_cast<u32>(Clock::Frame()) : 0);
}

/// Whether the quad shows its picture at less than half of its size.
bool IsMinified(const UIVertex* quad, const Texture& texture, float pixelsPerUnit)
{
    const UIVertex &near = quad[0], &far = quad[2];
    const Vec2 texels = glm::abs(far.m_uv - near.m_uv) * Vec2(texture.Width(), texture.Height());
    const Vec2 pixels = glm::abs(far.m_position - near.m_position) * pixelsPerUnit;
    return texels.x > pixels.x * 2 && texels.y > pixels.y * 2;
}

/// Makes the quad one of the part in which it lies, if there is one.
Shared<const Texture> PlaceInPart(const TallPicture& tall, UIVertex* quad)
{
    // low and high refer to the quad's own corners, so the part is sought before the loop changes
    // them. minmax puts them in order for a picture that is upside down.
    const auto [low, high] = std::minmax(quad[0].m_uv.y, quad[2].m_uv.y);
    const TallPicture::Part* part = tall.PartWith(low, high);
    if (!part)
        return nullptr;
    for (int corner = 0; corner < 4; ++corner)
        quad[corner].m_uv.y = (quad[corner].m_uv.y - part->m_bottom) / part->m_height;
    return part->m_texture;
}

} // namespace

bool InterfacePass::Batch::LooksLike(const Batch& other) const
{
    return m_texture == other.m_texture && m_blend == other.m_blend && m_clip == other.m_clip && m_repeats == other.m_repeats &&
           m_isMinified == other.m_isMinified && m_material == other.m_material;
}

// Only the count grows, so next has to begin right after this batch's last quad, as it does in
// Take.
bool InterfacePass::Batch::TakesOver(const Batch& next)
{
    if (!LooksLike(next))
        return false;
    m_count += next.m_count;
    m_isOpaque &= next.m_isOpaque;
    return true;
}

InterfacePass::InterfacePass(Programs& programs)
    : m_programs(programs), m_plain(kVertex, kPlain), m_clipped(kVertex, kClipped), m_white(programs.White())
{
    glBindVertexArray(*m_array);
    glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
    // The vertex array keeps this binding, and each attribute keeps the buffer that is bound when
    // it is set. Later uploads into the same names need no new setup.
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

void InterfacePass::Take(const std::vector<const DrawCall*>& calls, const Vec2& size, const Vec2& pixels)
{
    std::swap(m_now, m_last);
    m_now.m_vertices.clear();
    m_now.m_batches.clear();
    m_now.m_calls.clear();
    // At least 1, as BoxOf and Draw divide by it.
    m_now.m_size = glm::max(size, Vec2(1));
    m_now.m_pixels = pixels;
    m_isUploaded = false;
    for (const DrawCall* call : calls) {
        const u32 first = static_cast<u32>(m_now.m_vertices.size() / 4), quads = static_cast<u32>(call->m_vertices.size() / 4);
        if (quads == 0)
            continue;
        const Shared<const Texture>& texture = call->m_texture ? call->m_texture : m_white;
        m_now.m_vertices.insert(m_now.m_vertices.end(), call->m_vertices.begin(), call->m_vertices.begin() + quads * 4);
        // Ends add up: calls of 3 and 2 quads end at 3 and 5. DrawBelow searches them by queue, so
        // the calls must come sorted by it.
        m_now.m_calls.push_back({call->m_queue, first + quads});
        Batch next{texture, texture->Version() + VersionOf(call->m_material.get()), call->m_blend, call->m_clip, first, quads,
            ReachesBeyond(call->m_vertices), AreOpaque(call->m_vertices), false, call->m_material};
        if (texture->PixelFormat() != Texture::Format::Rgba) { // Letters have no mipmaps.
            Append(next);
            continue;
        }
        const TallPicture* tall = TallPicture::Of(*texture);
        next.m_count = 1;
        // Each quad may be minified or lie in a part of its own, so they go in one by one, and
        // Append joins those that still match.
        for (; next.m_first < first + quads; ++next.m_first) {
            UIVertex* quad = &m_now.m_vertices[next.m_first * 4];
            next.m_isMinified = IsMinified(quad, *texture, pixels.y / m_now.m_size.y);
            const Shared<const Texture> part = tall ? PlaceInPart(*tall, quad) : nullptr;
            next.m_texture = part ? part : texture;
            Append(next);
        }
    }
    m_changes = m_changes.With(ChangesSince(m_last));
}

void InterfacePass::Append(const Batch& next)
{
    // Only the last batch is asked. Joining an earlier one would draw the quad below what lies
    // between.
    if (m_now.m_batches.empty() || !m_now.m_batches.back().TakesOver(next))
        m_now.m_batches.push_back(next);
}

void InterfacePass::PreparePictures() const
{
    for (const Batch& batch : m_now.m_batches)
        UseTexture(*batch.m_texture, 0, Wrap::Clamp, Mipmaps::Blended);
}

PixelBox InterfacePass::ChangesSince(const Picture& last) const
{
    // Batches follow each other without gaps, so equal looks and counts also mean that a quad has
    // the same place in both vertex lists. Anything else redraws the whole screen.
    const bool isAlike = m_now.m_size == last.m_size && m_now.m_pixels == last.m_pixels &&
                         std::ranges::equal(m_now.m_batches, last.m_batches, [](const Batch& one, const Batch& other) {
                             return one.LooksLike(other) && one.m_count == other.m_count;
                         });
    if (!isAlike)
        return PixelBox::Of(m_now.m_pixels);
    PixelBox changes;
    for (std::size_t i = 0; i < m_now.m_batches.size(); ++i) {
        const Batch& batch = m_now.m_batches[i];
        const bool isRedrawn = batch.m_version != last.m_batches[i].m_version;
        Vec2 min(INFINITY), max(-INFINITY);
        for (std::size_t at = batch.m_first * 4; at < (batch.m_first + batch.m_count) * 4; at += 4) {
            const UIVertex *quad = &m_now.m_vertices[at], *before = &last.m_vertices[at];
            if (!isRedrawn && std::memcmp(quad, before, 4 * sizeof(UIVertex)) == 0)
                continue;
            // Both the old and the new place count: a quad that went from 0..10 to 20..30 changes
            // 0..30, as what it uncovers must be drawn too.
            for (int corner = 0; corner < 4; ++corner) {
                min = glm::min(min, glm::min(quad[corner].m_position, before[corner].m_position));
                max = glm::max(max, glm::max(quad[corner].m_position, before[corner].m_position));
            }
        }
        if (min.x <= max.x)
            changes = changes.With(BoxOf(min, max).CutTo(BoxOf(batch.m_clip)));
    }
    return changes;
}

/// Every pixel that the units touch.
PixelBox InterfacePass::BoxOf(const Vec2& min, const Vec2& max) const
{
    // Units are counted from the middle, pixels from the bottom left. With 200 units on 400
    // pixels, -50 to 0.3 becomes 100 to 200.6, and so 100 to 201.
    const Vec2 scale = m_now.m_pixels / m_now.m_size;
    const Vec2 first = glm::floor((min + m_now.m_size * 0.5f) * scale), end = glm::ceil((max + m_now.m_size * 0.5f) * scale);
    const PixelBox box{static_cast<int>(first.x), static_cast<int>(first.y), static_cast<int>(end.x), static_cast<int>(end.y)};
    return box.CutTo(PixelBox::Of(m_now.m_pixels));
}

/// Whole pixels only: what is left of a soft edge is up to the program.
PixelBox InterfacePass::BoxOf(const ClipRegion& clip) const
{
    if (clip.m_halfSize == Vec2(0))
        return PixelBox::Of(m_now.m_pixels);
    // Moving the sides in by half a pixel before BoxOf rounds outwards keeps the pixels whose
    // middle is inside: 10.6 to 20.4 becomes 11.1 to 19.9, and so 11 to 20.
    const Vec2 half = Vec2(0.5f) * m_now.m_size / m_now.m_pixels;
    return BoxOf(clip.m_center - clip.m_halfSize + half, clip.m_center + clip.m_halfSize - half);
}

void InterfacePass::Begin(const PixelBox& box)
{
    m_box = box;
    m_drawn = 0;
    if (std::exchange(m_isUploaded, true))
        return;
    GrowIndices(m_now.m_vertices.size() / 4);
    glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_now.m_vertices.size() * sizeof(UIVertex)), m_now.m_vertices.data(),
        GL_STREAM_DRAW);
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
    // An index buffer is bound into the current vertex array, so without this another pass's array
    // could end up with this one.
    glBindVertexArray(0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *m_indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(u32)), indices.data(), GL_STATIC_DRAW);
}

void InterfacePass::DrawBelow(int queue)
{
    // The first call that is not below the queue. With ends 4, 6, 9 for queues 1, 3, 3, a queue of
    // 3 stops at 4, and one of 4 goes on to 9.
    const auto above = std::ranges::lower_bound(m_now.m_calls, queue, {}, &Call::m_queue);
    const u32 end = above == m_now.m_calls.begin() ? 0 : std::prev(above)->m_end;
    if (end <= m_drawn)
        return;
    glBindVertexArray(*m_array);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    for (const Batch& batch : m_now.m_batches)
        Draw(batch, std::max(batch.m_first, m_drawn), std::min(batch.m_first + batch.m_count, end));
    m_drawn = end;
    glDisable(GL_SCISSOR_TEST);
    glBindVertexArray(0);
}

void InterfacePass::Draw(const Batch& batch, u32 first, u32 end)
{
    if (first >= end)
        return;
    const PixelBox box = BoxOf(batch.m_clip).CutTo(m_box);
    if (box.IsEmpty())
        return;
    box.Scissor();
    const bool isSoft = batch.m_clip.m_softness.x > 0 || batch.m_clip.m_softness.y > 0;
    const Program& program =
        batch.m_material ? m_programs.Use(*batch.m_material, {.m_drawn = Drawn::Widget, .m_mainTexture = batch.m_texture.get()})
        : isSoft         ? m_clipped
                         : m_plain;
    program.Use();
    program.Set("u_scale", 2.0f / m_now.m_size);
    program.Set("u_cover", batch.m_blend == Blend::Additive ? 0.0f : 1.0f);
    // Uniforms stay in a program from batch to batch, so an old soft edge has to be taken off.
    // Zero makes the widget program skip the fade, and the scissor cuts alone.
    if (!isSoft && batch.m_material)
        program.Set("u_region", Vec4(0));
    if (isSoft) {
        program.Set("u_region", Vec4(batch.m_clip.m_center, batch.m_clip.m_halfSize));
        // Where only one direction is soft the other is 0, which the program would divide by.
        program.Set("u_softness", glm::max(batch.m_clip.m_softness, Vec2(1e-3f)));
    }
    if (!batch.m_material)
        UseTexture(*batch.m_texture, 0, batch.m_repeats ? Wrap::Repeat : Wrap::Clamp,
            batch.m_isMinified ? Mipmaps::Blended : Mipmaps::None);
    // Blending can be left out only if every pixel covers fully. What a material's program puts
    // out is not known here, so its batches keep their own blend.
    const bool coversAll = !batch.m_material && batch.m_isOpaque && batch.m_blend == Blend::Normal && !isSoft &&
                           GpuTexture::Of(*batch.m_texture).IsOpaque();
    SetBlend(coversAll ? Blend::Replace : batch.m_blend);
    // The last argument counts bytes: quad 5 begins at 5 * 6 * 4 = 120.
    glDrawElements(GL_TRIANGLES, static_cast<int>((end - first) * 6), GL_UNSIGNED_INT,
        reinterpret_cast<const void*>(static_cast<std::size_t>(first) * 6 * sizeof(u32)));
}

} // namespace engine
