#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// The pixels of a picture that is there to be drawn. The renderer takes them with it, so that they are not in memory twice;
/// who asks the texture for them later gets them decoded anew, from the file as it came.
class DrawnPicture final : public Texture::Device {
public:
    /// The same as DecodePicture. A PNG file may hold several pictures of one width, which make one tall picture. Without a
    /// renderer a PNG picture is decoded only when somebody asks for its pixels; a damaged one is blank then.
    static Shared<Texture> Decode(std::string file);
    /// The file that this texture keeps. Null if it keeps none.
    static Shared<const std::string> FileOf(const Texture& texture);

    DrawnPicture(Shared<const std::string> file, std::string_view part, Bytes pixels);
    const Shared<const std::string>& File() const { return m_file; }
    Bytes Take();
    void Read(Bytes& pixels) override;

private:
    const Shared<const std::string> m_file;
    const std::string_view m_part; // of the file
    Bytes m_pixels; // until they are taken
};

/// A tall picture, an atlas mostly. Each part is a texture of its own and takes no memory before it is drawn.
class TallPicture final : public Texture::Device {
public:
    struct Part {
        Shared<const Texture> m_texture;
        float m_bottom, m_height; // in the whole, whose height is 1
    };
    explicit TallPicture(std::vector<Part> parts) : m_parts(std::move(parts)) {} // from the top
    static const TallPicture* Of(const Texture& texture) { return dynamic_cast<const TallPicture*>(texture.m_device.get()); }

    /// The part in which these heights lie. Null when they lie in different ones.
    const Part* PartWith(float low, float high) const;
    void Read(Bytes& pixels) override;
    const std::vector<Part>& Parts() const { return m_parts; }

private:
    const std::vector<Part> m_parts;
};

} // namespace engine
