/*
 * Carries textures from the processor's memory to OpenGL ES and back. A GpuName owns one GL object
 * and hands it to its Gpu when it dies; EmptyTrash deletes it later. GpuTexture::Of finds or makes
 * the copy of a texture and uploads it when the versions differ, with the rows turned round and
 * the colours multiplied with their alpha; ReadPixels undoes both. DrawInto binds a copy as the
 * target. After DrawIntoSamples the picture lies in separate buffers until Resolve or Stretch
 * takes it out.
 */
#include "engine/draw/gles/Gpu.h"

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/base/Singleton.h"

namespace engine {

namespace {

struct CurrentGpu {
    std::shared_ptr<Gpu> m_gpu;
};

/// Turns rows into what the device wants: from the bottom, colours multiplied with their alpha. So edges stay clean when
/// the picture is scaled. Returns the least alpha.
u32 ForDevice(const u8* from, std::size_t row, std::size_t rows, bool isColored, u8* to)
{
    // Pictures without colours report 0, so they do not count as opaque.
    u32 leastAlpha = isColored ? 255 : 0;
    for (std::size_t y = rows; y-- > 0; from += row) {
        u8* line = to + y * row;
        if (!isColored) {
            std::copy_n(from, row, line);
            continue;
        }
        for (std::size_t x = 0; x < row; x += 4) {
            const u32 alpha = from[x + 3];
            leastAlpha = std::min(leastAlpha, alpha);
            // Adding 127 rounds to the nearest value: 101 at alpha 128 gives (12928 + 127) / 255 =
            // 51, where plain division would give 50.
            for (std::size_t part = 0; part < 3; ++part)
                line[x + part] = static_cast<u8>((from[x + part] * alpha + 127) / 255);
            line[x + 3] = static_cast<u8>(alpha);
        }
    }
    return leastAlpha;
}

constexpr std::size_t kUploadedAtOnce = 256 << 10; // bytes: they stay in the processor's cache

} // namespace

const std::shared_ptr<Gpu>& Gpu::Current() { return Single<CurrentGpu>().m_gpu; }
void Gpu::SetCurrent(std::shared_ptr<Gpu> gpu) { Single<CurrentGpu>().m_gpu = std::move(gpu); }

Gpu::Gpu()
{
    const auto* text = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // GL returns null when it fails, and a string_view must not be built from null.
    const std::string_view name = text ? text : "";
    for (const std::string_view software : {"llvmpipe", "softpipe", "SwiftShader"})
        m_isSoftware |= name.find(software) != name.npos;
}

// Returns a colour format whose samples can be resolved straight into the window, or 0 when
// neither can. The answer is kept, the 0 included, so the trial runs once for each Gpu.
u32 Gpu::SamplesForWindow()
{
    if (m_samplesForWindow)
        return *m_samplesForWindow;
    // A driver may call equal formats different, so one pixel tries it out.
    const GpuName framebuffer(Kind::Framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, *framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glGetError(); // from here on it is the trial's
    for (const u32 format : {GL_RGBA8, GL_RGB8}) {
        const GpuName color(Kind::Renderbuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, *color);
        // Two samples turn the blit below into a resolve, which fails when the formats of the two
        // sides differ.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, 2, format, 1, 1);
        glFramebufferRenderbuffer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, *color);
        glBlitFramebuffer(0, 0, 1, 1, 0, 0, 1, 1, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        if (glGetError() == GL_NO_ERROR)
            return m_samplesForWindow.emplace(format);
    }
    return m_samplesForWindow.emplace(0);
}

// Makes no GL call, so a name can be given up on a thread that has no GL context.
void Gpu::Discard(Kind kind, u32 name)
{
    const std::scoped_lock lock(m_lock);
    m_trash.emplace_back(kind, name);
}

void Gpu::EmptyTrash()
{
    std::vector<std::pair<Kind, u32>> trash;
    {
        // The list is swapped out so that the lock is not held during the GL calls.
        const std::scoped_lock lock(m_lock);
        trash.swap(m_trash);
    }
    for (const auto& [kind, name] : trash)
        switch (kind) {
        case Kind::Texture: glDeleteTextures(1, &name); break;
        case Kind::Buffer: glDeleteBuffers(1, &name); break;
        case Kind::VertexArray: glDeleteVertexArrays(1, &name); break;
        case Kind::Framebuffer: glDeleteFramebuffers(1, &name); break;
        case Kind::Renderbuffer: glDeleteRenderbuffers(1, &name); break;
        }
}

// Needs a current context. The Gpu of this moment is remembered, because a name means nothing in
// another one.
GpuName::GpuName(Gpu::Kind kind) : m_gpu(Gpu::Current()), m_kind(kind)
{
    switch (kind) {
    case Gpu::Kind::Texture: glGenTextures(1, &m_name); break;
    case Gpu::Kind::Buffer: glGenBuffers(1, &m_name); break;
    case Gpu::Kind::VertexArray: glGenVertexArrays(1, &m_name); break;
    case Gpu::Kind::Framebuffer: glGenFramebuffers(1, &m_name); break;
    case Gpu::Kind::Renderbuffer: glGenRenderbuffers(1, &m_name); break;
    }
}

GpuName::~GpuName()
{
    // When the Gpu is gone, the name is simply dropped.
    if (m_name != 0)
        if (const std::shared_ptr<Gpu> gpu = m_gpu.lock())
            gpu->Discard(m_kind, m_name);
}

// Boxes that do not meet give a right side left of the left one: 0 to 10 cut to 20 to 30 becomes
// 20 to 10. Scissor turns that into a width of 0.
PixelBox PixelBox::CutTo(const PixelBox& other) const
{
    return {std::max(m_left, other.m_left), std::max(m_bottom, other.m_bottom), std::min(m_right, other.m_right),
        std::min(m_top, other.m_top)};
}

PixelBox PixelBox::With(const PixelBox& other) const
{
    // An empty box has to be left out, as its corners would still widen the result.
    if (IsEmpty() || other.IsEmpty())
        return IsEmpty() ? other : *this;
    return {std::min(m_left, other.m_left), std::min(m_bottom, other.m_bottom), std::max(m_right, other.m_right),
        std::max(m_top, other.m_top)};
}

void PixelBox::Scissor() const
{
    glEnable(GL_SCISSOR_TEST);
    // GL rejects a negative size and would keep the previous scissor box.
    glScissor(m_left, m_bottom, std::max(m_right - m_left, 0), std::max(m_top - m_bottom, 0));
}

// The reference is valid until the texture dies or its copy is replaced, which happens here once
// another Gpu is current.
GpuTexture& GpuTexture::Of(const Texture& texture)
{
    auto* device = dynamic_cast<GpuTexture*>(texture.m_device.get());
    if (!device || !device->m_name.IsOf(Gpu::Current())) {
        // Resetting m_device below frees what it held, so whatever is still needed is taken out
        // first: the picture of a copy from another Gpu, the DrawnPicture itself, or the pixels of
        // a different device.
        std::unique_ptr<DrawnPicture> picture;
        if (device)
            picture = std::move(device->m_picture);
        else if (dynamic_cast<DrawnPicture*>(texture.m_device.get()))
            picture.reset(static_cast<DrawnPicture*>(texture.m_device.release()));
        else if (texture.m_device)
            texture.Pixels(); // a tall one that is not drawn in parts
        device = new GpuTexture(texture, std::move(picture));
        texture.m_device.reset(device);
    }
    if (device->m_version != texture.Version())
        device->Upload(texture);
    return *device;
}

GpuTexture::GpuTexture(const Texture& texture, std::unique_ptr<DrawnPicture> picture)
    : m_picture(std::move(picture)), m_width(texture.Width()), m_height(texture.Height())
{
    glBindTexture(GL_TEXTURE_2D, *m_name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    if (texture.PixelFormat() == Texture::Format::Alpha) { // white ink: its colour comes from the vertices
        // A stored 0.5 is read as 0.5 in all four parts, which is white already multiplied with
        // its alpha.
        for (const GLenum part : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }
    if (texture.PixelFormat() == Texture::Format::Depth) // depths cannot be mixed
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

void GpuTexture::Upload(const Texture& texture)
{
    glBindTexture(GL_TEXTURE_2D, *m_name);
    const bool isColored = texture.PixelFormat() == Texture::Format::Rgba;
    if (texture.PixelFormat() == Texture::Format::Depth)
        glTexImage2D(
            GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, m_width, m_height, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, nullptr);
    else if (m_version == 0)
        glTexImage2D(GL_TEXTURE_2D, 0, isColored ? GL_RGBA8 : GL_R8, m_width, m_height, 0, isColored ? GL_RGBA : GL_RED,
            GL_UNSIGNED_BYTE, nullptr);
    // After a change the picture is out of date and the texture's own pixels count. A target gets
    // storage only, since its contents are drawn.
    if (m_picture && texture.Version() == 1) // Nobody has changed it.
        Upload(texture, m_picture->Take());
    else if (!texture.IsTarget())
        Upload(texture, texture.Pixels());
    if (glGetError() != GL_NO_ERROR)
        Log::Error(
            "The texture '{0}' of {1} x {2} pixels does not fit into the graphics memory", texture.Name(), m_width, m_height);
    // Noted even after an error, so that a texture that does not fit is not uploaded again at each
    // use.
    m_version = texture.Version();
    if (m_hasMipmaps)
        glGenerateMipmap(GL_TEXTURE_2D);
}

// Writes into the storage that the other Upload has made and bound.
void GpuTexture::Upload(const Texture& texture, const Bytes& pixels)
{
    const bool isColored = texture.PixelFormat() == Texture::Format::Rgba;
    const std::size_t row = static_cast<std::size_t>(m_width) * (isColored ? 4 : 1), all = static_cast<std::size_t>(m_height);
    // The replacement has the right size, so this calls itself only once.
    if (pixels.size() != row * all) // Its file turned out to be broken.
        return Upload(texture, Bytes(row * all));
    // Rows of 1024 coloured pixels take 4096 bytes, so 64 go at once. A row beyond the limit still
    // goes whole.
    const std::size_t atOnce = std::clamp<std::size_t>(kUploadedAtOnce / row, 1, all);
    Bytes part(row * atOnce);
    u32 leastAlpha = 255;
    // By default GL expects rows to start at multiples of 4 bytes, which those with one byte per
    // pixel need not do.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (std::size_t done = 0; done < all;) {
        const std::size_t rows = std::min(atOnce, all - done);
        leastAlpha = std::min(leastAlpha, ForDevice(pixels.data() + done * row, row, rows, isColored, part.data()));
        done += rows;
        // The first rows belong at the top, which GL counts last: of 100 rows in parts of 64, the
        // first part goes to 36 and the second, of 36 rows, to 0.
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, static_cast<int>(all - done), m_width, static_cast<int>(rows),
            isColored ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, part.data());
    }
    m_isOpaque = leastAlpha == 255;
}

void GpuTexture::NeedMipmaps()
{
    // Later uploads see the flag and renew the smaller levels themselves.
    if (std::exchange(m_hasMipmaps, true))
        return;
    glBindTexture(GL_TEXTURE_2D, *m_name);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void GpuTexture::DrawInto(bool withDepth, const Texture* depths)
{
    // The storage was made without data, so its contents are undefined until this clears them.
    if (!m_framebuffer) {
        m_framebuffer = GpuName(Gpu::Kind::Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, *m_framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, *m_name, 0);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // Until the samples are resolved, drawing goes on in their framebuffer, which has a depth
    // buffer of its own; both parameters are ignored.
    if (m_isSampling) {
        glBindFramebuffer(GL_FRAMEBUFFER, *m_sampledFramebuffer);
        glViewport(0, 0, m_width, m_height);
        return;
    }
    glBindFramebuffer(GL_FRAMEBUFFER, *m_framebuffer);
    if (depths) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, Of(*depths).Name(), 0);
        // The shared depths have displaced the own buffer, so a later call that wants its own must
        // make and attach one again.
        m_hasOwnDepth = false;
    } else if (withDepth && !std::exchange(m_hasOwnDepth, true)) {
        m_depth = GpuName(Gpu::Kind::Renderbuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, *m_depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, m_width, m_height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, *m_depth);
    }
    glViewport(0, 0, m_width, m_height);
}

void GpuTexture::DrawIntoSamples(int samples, u32 format)
{
    m_isSampling = true;
    // True for any other number of samples, a smaller one too.
    const bool isLarger = std::exchange(m_samples, samples) != samples;
    if (std::exchange(m_sampledFormat, format) != format || isLarger) {
        int most = 0;
        glGetIntegerv(GL_MAX_SAMPLES, &most);
        m_sampledFramebuffer = GpuName(Gpu::Kind::Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, *m_sampledFramebuffer);
        const auto attach = [&](GLenum stored, GLenum place) {
            GpuName buffer(Gpu::Kind::Renderbuffer);
            glBindRenderbuffer(GL_RENDERBUFFER, *buffer);
            // m_samples keeps the number asked for, not the capped one: if 8 are asked for and 4
            // are possible, the next call with 8 finds no change and keeps the buffers.
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, most), stored, m_width, m_height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, *buffer);
            return buffer;
        };
        m_sampledColor = attach(format, GL_COLOR_ATTACHMENT0);
        m_sampledDepth = attach(GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, *m_sampledFramebuffer);
    glViewport(0, 0, m_width, m_height);
}

bool GpuTexture::Resolve()
{
    // The flag must fall before DrawInto, which would otherwise bind the samples again as the
    // target of their own resolve.
    if (!std::exchange(m_isSampling, false))
        return false;
    // The scissor test would cut the blit, too.
    glDisable(GL_SCISSOR_TEST);
    DrawInto(false);
    // DrawInto has bound the texture's framebuffer for both reading and drawing; only the reading
    // side changes here.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, *m_sampledFramebuffer);
    glBlitFramebuffer(0, 0, m_width, m_height, 0, 0, m_width, m_height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, *m_framebuffer);
    return true;
}

// Needs a framebuffer from an earlier DrawInto or Resolve, and leaves the window bound for
// drawing.
void GpuTexture::CopyToWindow() const
{
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, *m_framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, m_width, m_height, 0, 0, m_width, m_height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

// Draws into whatever framebuffer the caller has bound for drawing. From samples the size must
// equal the texture's, because GL resolves only between equal rectangles.
void GpuTexture::Stretch(const Vec2& size)
{
    const PixelBox box = PixelBox::Of(size);
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, std::exchange(m_isSampling, false) ? *m_sampledFramebuffer : *m_framebuffer);
    glBlitFramebuffer(0, 0, m_width, m_height, 0, 0, box.m_right, box.m_top, GL_COLOR_BUFFER_BIT,
        box.m_top == m_height ? GL_NEAREST : GL_LINEAR);
}

void GpuTexture::Read(Bytes& pixels)
{
    if (m_picture)
        return m_picture->Read(pixels);
    // Without anything drawn under the current Gpu, the caller's bytes stay as they are.
    if (!m_framebuffer || !m_name.IsOf(Gpu::Current()))
        return;
    glBindFramebuffer(GL_FRAMEBUFFER, *m_framebuffer);
    ReadPixels(0, 0, m_width, m_height, pixels);
}

// Colours come back only roughly: 101 at alpha 128 was stored as 51 and returns as (13005 + 64) /
// 128 = 102. At alpha 0 they stay as read, since there is nothing to divide by.
void ReadPixels(int x, int y, int width, int height, Bytes& pixels)
{
    const std::size_t row = static_cast<std::size_t>(width) * 4, rows = static_cast<std::size_t>(height);
    pixels.resize(row * rows);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Of 5 rows, 0 and 4 change places, then 1 and 3; the middle one stays.
    for (std::size_t i = 0; i < rows / 2; ++i)
        std::swap_ranges(pixels.begin() + static_cast<std::ptrdiff_t>(i * row),
            pixels.begin() + static_cast<std::ptrdiff_t>((i + 1) * row),
            pixels.begin() + static_cast<std::ptrdiff_t>((rows - 1 - i) * row));
    // Back from colours that were multiplied with their alpha.
    for (std::size_t at = 0; at < pixels.size(); at += 4)
        if (const u32 alpha = pixels[at + 3]; alpha != 0 && alpha != 255)
            for (std::size_t part = at; part < at + 3; ++part)
                pixels[part] = static_cast<u8>(std::min((pixels[part] * 255 + alpha / 2) / alpha, 255u));
}

} // namespace engine
