#pragma once
#include <string>

#include "engine/base/Life.h"

namespace engine {

/// A picture in memory, or one that the scene is drawn into. The renderer uploads it when it is first drawn.
class Texture {
public:
    enum class Format : u8 { Rgba, Alpha, Depth }; // depth is for targets, and only shaders read it

    Texture(int width, int height, Format format = Format::Rgba);
    Texture(int width, int height, Bytes pixels, Format format = Format::Rgba); // rows from the top
    ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    Format PixelFormat() const { return m_format; }
    /// Rows from the top; of a target what is drawn in it now, which is slow.
    const Bytes& Pixels() const;
    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    /// Changes the pixels, all or a part of them; drawn from the next frame on.
    void SetPixels(Bytes pixels);
    void SetPixels(int x, int y, int width, int height, const u8* pixels);

    /// The renderer keeps its copy here; it is freed with the texture, on the drawing thread.
    struct Device {
        virtual ~Device() = default;
        virtual void Read(Bytes&) {} // a target's picture
    };
    mutable std::unique_ptr<Device> m_device;
    u32 Version() const { return m_version; } // grows with every change

    bool IsTarget() const { return m_isTarget; }
    /// A texture that cameras draw into. Without a renderer it stays blank, in the right size.
    static Shared<Texture> Target(int width, int height, Format format = Format::Rgba);
    /// How many samples a pixel gets when a camera draws into it. The device and Screen::Quality may allow fewer.
    int Samples() const { return m_samples; }
    void SetSamples(int samples) { m_samples = samples; }

private:
    int m_width;
    int m_height;
    Format m_format;
    mutable Bytes m_pixels;
    std::string m_name;
    u32 m_version = 1;
    int m_samples = 1;
    bool m_isTarget = false;
};

/// Reads a PNG or JPEG picture; null for anything else, for a broken one and for one beyond the limit. From any thread.
Shared<Texture> DecodePicture(std::string_view bytes, int largestSide = 4096);
Bytes EncodePng(const Texture& picture, bool withAlpha = true);
Bytes EncodeJpeg(const Texture& picture, int quality = 75);

} // namespace engine
