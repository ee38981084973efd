#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// The same as DecodePicture for a picture that is shown with sides of at most shownSide pixels: a larger one is scaled
/// down, a JPEG already as it is decoded.
Shared<Texture> DecodeSmallPicture(std::string_view bytes, int largestSide, int shownSide);

/// Pixels as they come out of a picture's file, rows from the top. None for a file that cannot be used.
struct PlainPixels {
    int m_width = 0, m_height = 0;
    Bytes m_bytes;
};
PlainPixels DecodePixels(std::string_view file, int largestSide, int shownSide);

/// One of the PNG pictures that follow each other in a file. Its size is what it claims.
struct PngPlace {
    std::string_view m_bytes;
    int m_width = 0, m_height = 0;
};
std::vector<PngPlace> FindPngs(std::string_view file);

/// The pixels of a part of a coloured picture in another size: each is the mean of those that lie below it.
Bytes ScaledPixels(const Texture& picture, int left, int top, int width, int height, int newWidth, int newHeight);

} // namespace engine
