#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// The same as DecodePicture for a picture that is shown with sides of at most shownSide pixels: a larger one is scaled
/// down, a JPEG already as it is decoded.
Shared<Texture> DecodeSmallPicture(std::string_view bytes, int largestSide, int shownSide);

/// The pixels of a part of a coloured picture in another size: each is the mean of those that lie below it.
Bytes ScaledPixels(const Texture& picture, int left, int top, int width, int height, int newWidth, int newHeight);

} // namespace engine
