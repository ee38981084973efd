#pragma once
#include "client/core/Core.h"

namespace engine {
class Texture;
}

namespace ClientData {

/// Decodes a picture that came from another player. A small file can be made to take long, so a worker thread does it. The
/// texture is scaled down to the size in which such pictures are shown. The callback runs in a later frame; it gets null if the
/// file is no picture or has a longer side than the given one.
void DecodePhoto(Shared<const std::string> file, int largestSide, Callback<Shared<const Texture>> onDone);

} // namespace ClientData
