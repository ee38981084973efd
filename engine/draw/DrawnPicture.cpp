#include "engine/draw/DrawnPicture.h"

#include "engine/draw/Picture.h"

namespace engine {

namespace {

constexpr int kLargestSide = 4096;

} // namespace

DrawnPicture::DrawnPicture(std::string file, Bytes pixels) : m_file(std::move(file)), m_pixels(std::move(pixels)) {}

Shared<Texture> DrawnPicture::Decode(std::string file)
{
    PlainPixels read = DecodePixels(file, kLargestSide, kLargestSide);
    if (read.m_bytes.empty())
        return nullptr;
    const auto texture = MakeShared<Texture>(read.m_width, read.m_height, Bytes());
    texture->m_device = std::make_unique<DrawnPicture>(std::move(file), std::move(read.m_bytes));
    return texture;
}

Bytes DrawnPicture::Take()
{
    return m_pixels.empty() ? DecodePixels(m_file, kLargestSide, kLargestSide).m_bytes : std::exchange(m_pixels, {});
}

void DrawnPicture::Read(Bytes& pixels)
{
    pixels = m_pixels.empty() ? DecodePixels(m_file, kLargestSide, kLargestSide).m_bytes : m_pixels;
}

} // namespace engine
