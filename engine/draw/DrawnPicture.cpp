/*
 * Turns an image file into a texture whose pixels are held by a device, which keeps the file and
 * can decode them again. Decode either reads the pixels at once or leaves that to the first Take
 * or Read. Several PNGs in one file become a TallPicture, whose parts are textures with a
 * DrawnPicture each, all sharing the one file.
 */
#include "engine/draw/DrawnPicture.h"

#include <algorithm>

#include "engine/draw/Picture.h"
#include "engine/draw/Renderer.h"

namespace engine {

namespace {

constexpr int kLargestSide = 4096;

Shared<Texture> MakeTexture(int width, int height, std::unique_ptr<Texture::Device> device)
{
    const auto texture = MakeShared<Texture>(width, height, Bytes());
    texture->m_device = std::move(device);
    return texture;
}

/// A texture whose pixels are decoded when it is drawn. Null unless all pictures are as wide as the first and together no taller
/// than one may be.
Shared<Texture> MakeLater(const Shared<const std::string>& file, const std::vector<PngPlace>& places)
{
    // The height is a running sum, so the limit holds for the whole: 2000 + 2000 passes, and a
    // third picture of 2000 makes 6000 and gives null.
    int height = 0;
    for (const PngPlace& place : places) {
        height += place.m_height;
        if (place.m_width != places.front().m_width || place.m_width > kLargestSide || height > kLargestSide)
            return nullptr;
    }
    if (places.size() == 1)
        return MakeTexture(places.front().m_width, height, std::make_unique<DrawnPicture>(file, *file, Bytes()));
    std::vector<TallPicture::Part> parts;
    int top = 0;
    for (const PngPlace& place : places) {
        // Places run from the top but heights count from the bottom. Of 300 and 100 rows the first
        // part gets bottom 0.25 and height 0.75, the second bottom 0 and height 0.25.
        top += place.m_height;
        parts.push_back({MakeTexture(place.m_width, place.m_height, std::make_unique<DrawnPicture>(file, place.m_bytes, Bytes())),
            static_cast<float>(height - top) / static_cast<float>(height),
            static_cast<float>(place.m_height) / static_cast<float>(height)});
    }
    return MakeTexture(places.front().m_width, height, std::make_unique<TallPicture>(std::move(parts)));
}

} // namespace

// The part is only a view into the file's text, so the shared file must live as long as this
// object does.
DrawnPicture::DrawnPicture(Shared<const std::string> file, std::string_view part, Bytes pixels)
    : m_file(std::move(file)), m_part(part), m_pixels(std::move(pixels))
{}

Shared<Texture> DrawnPicture::Decode(std::string bytes)
{
    // The bytes move to their final place first, because the places found below point into them.
    const auto file = MakeShared<const std::string>(std::move(bytes));
    // Decoded as it is loaded, a picture is ready when it is first drawn. Without a renderer that may never be.
    if (const std::vector<PngPlace> places = FindPngs(*file); places.size() > 1 || (!places.empty() && !Renderer::Current()))
        return MakeLater(file, places);
    PlainPixels read = DecodePixels(*file, kLargestSide, kLargestSide);
    if (read.m_bytes.empty())
        return nullptr;
    return MakeTexture(read.m_width, read.m_height, std::make_unique<DrawnPicture>(file, *file, std::move(read.m_bytes)));
}

Shared<const std::string> DrawnPicture::FileOf(const Texture& texture)
{
    // Each part holds the whole file, so the first one will do.
    if (const TallPicture* tall = TallPicture::Of(texture))
        return FileOf(*tall->Parts().front().m_texture);
    const auto* picture = dynamic_cast<const DrawnPicture*>(texture.m_device.get());
    return picture ? picture->File() : nullptr;
}

Bytes DrawnPicture::Take()
{
    // The first call hands over the kept pixels and leaves none; a later one decodes the part
    // again.
    return m_pixels.empty() ? DecodePixels(m_part, kLargestSide, kLargestSide).m_bytes : std::exchange(m_pixels, {});
}

void DrawnPicture::Read(Bytes& pixels)
{
    Bytes read = m_pixels.empty() ? DecodePixels(m_part, kLargestSide, kLargestSide).m_bytes : m_pixels;
    if (read.size() == pixels.size()) // else the file is broken, and the picture stays blank
        pixels = std::move(read);
}

const TallPicture::Part* TallPicture::PartWith(float low, float high) const
{
    // Allows for rounding in the divisions of MakeLater. It is far less than one row, which is at
    // least 1/4096, about 0.00024.
    constexpr float kEdge = 1e-5f;
    const auto found = std::ranges::find_if(
        m_parts, [&](const Part& part) { return low >= part.m_bottom - kEdge && high <= part.m_bottom + part.m_height + kEdge; });
    return found == m_parts.end() ? nullptr : &*found;
}

void TallPicture::Read(Bytes& pixels)
{
    // All parts have the same width, so their bytes one after another, from the top, are the rows
    // of the whole.
    auto to = pixels.begin();
    for (const Part& part : m_parts)
        to = std::ranges::copy(part.m_texture->Pixels(), to).out;
}

} // namespace engine
