/*
 * Keeps a picture's pixels together with a version that grows with each change, so that a renderer
 * can tell when its copy is old. The bytes may be absent; Pixels then has the device fill them in.
 * Sizes are checked before bytes are taken over.
 */
#include "engine/draw/Texture.h"

#include "engine/base/Format.h"

namespace engine {

namespace {

// A picture of 4 x 2 pixels takes 32 bytes as Rgba and 8 in the other formats.
std::size_t ByteCount(int width, int height, Texture::Format format)
{
    if (width <= 0 || height <= 0)
        throw std::invalid_argument(Format("a texture cannot be {0} x {1} pixels large", width, height));
    return static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * (format == Texture::Format::Rgba ? 4 : 1);
}

void CheckSize(const Bytes& pixels, std::size_t wanted)
{
    if (pixels.size() != wanted)
        throw std::invalid_argument(Format("a texture got {0} bytes of pixels instead of {1}", pixels.size(), wanted));
}

} // namespace

Texture::Texture(int width, int height, Format format) : Texture(width, height, Bytes(ByteCount(width, height, format)), format)
{}

Texture::Texture(int width, int height, Bytes pixels, Format format)
    : m_width(width), m_height(height), m_format(format), m_pixels(std::move(pixels))
{
    const std::size_t wanted = ByteCount(width, height, format);
    if (!m_pixels.empty()) // else the device has them
        CheckSize(m_pixels, wanted);
}

Texture::~Texture() = default;

const Bytes& Texture::Pixels() const
{
    // A target is read again on each call, since more may have been drawn in it. Other textures
    // are read once and then keep their bytes.
    if (m_isTarget || m_pixels.empty()) {
        m_pixels.resize(ByteCount(m_width, m_height, m_format));
        if (m_device)
            m_device->Read(m_pixels);
    }
    return m_pixels;
}

void Texture::SetPixels(Bytes pixels)
{
    CheckSize(pixels, ByteCount(m_width, m_height, m_format));
    m_pixels = std::move(pixels);
    ++m_version;
}

void Texture::SetPixels(int x, int y, int width, int height, const u8* pixels)
{
    // The sizes are subtracted on the right because x + width could overflow for a large x.
    if (x < 0 || y < 0 || width < 0 || height < 0 || x > m_width - width || y > m_height - height)
        throw std::out_of_range(engine::Format(
            "{0} x {1} pixels at {2}, {3} do not lie in a texture of {4} x {5}", width, height, x, y, m_width, m_height));
    const std::size_t bytes = m_format == Format::Rgba ? 4 : 1;
    const std::size_t row = static_cast<std::size_t>(width) * bytes;
    Pixels(); // the others stay
    for (int i = 0; i < height; ++i)
        std::copy_n(pixels + static_cast<std::size_t>(i) * row, row,
            m_pixels.data() +
                (static_cast<std::size_t>(y + i) * static_cast<std::size_t>(m_width) + static_cast<std::size_t>(x)) * bytes);
    ++m_version;
}

Shared<Texture> Texture::Target(int width, int height, Format format)
{
    // Called only for its check: the texture below starts with one pixel, so a wrong size would
    // otherwise pass unnoticed.
    ByteCount(width, height, format);
    Shared<Texture> target = MakeShared<Texture>(1, 1, format);
    target->m_width = width;
    target->m_height = height;
    target->m_pixels = {}; // only who reads them needs them
    target->m_isTarget = true;
    return target;
}

} // namespace engine
