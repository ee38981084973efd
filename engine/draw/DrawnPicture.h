#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// The pixels of a picture that is there to be drawn. The renderer takes them with it, so that they are not in memory twice;
/// who asks the texture for them later gets them decoded anew, from the file as it came.
class DrawnPicture final : public Texture::Device {
public:
    /// The same as DecodePicture.
    static Shared<Texture> Decode(std::string file);

    DrawnPicture(std::string file, Bytes pixels);
    Bytes Take();
    void Read(Bytes& pixels) override;

private:
    const std::string m_file;
    Bytes m_pixels; // until they are taken
};

} // namespace engine
