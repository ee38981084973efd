#pragma once
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/draw/DrawnPicture.h"

namespace engine {

/// One OpenGL ES context. What hangs on it may outlive it, or be given up by any thread, while its objects can only be
/// deleted here: so they are left in the trash, which is emptied before each frame.
class Gpu {
public:
    enum class Kind : u8 { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer };

    static const std::shared_ptr<Gpu>& Current(); // null without a renderer
    static void SetCurrent(std::shared_ptr<Gpu> gpu);

    Gpu();
    bool IsSoftware() const { return m_isSoftware; }
    /// The format of samples that can become the window's pixels on their way into it. 0 where the driver refuses that.
    u32 SamplesForWindow();

    void Discard(Kind kind, u32 name);
    void EmptyTrash();

private:
    bool m_isSoftware = false;
    std::optional<u32> m_samplesForWindow;
    std::mutex m_lock;
    std::vector<std::pair<Kind, u32>> m_trash;
};

/// The name of an OpenGL object, deleted with its owner.
class GpuName {
public:
    GpuName() = default;
    explicit GpuName(Gpu::Kind kind);
    GpuName(GpuName&& other) noexcept { *this = std::move(other); }
    GpuName& operator=(GpuName&& other) noexcept
    {
        std::swap(m_gpu, other.m_gpu);
        std::swap(m_kind, other.m_kind);
        std::swap(m_name, other.m_name);
        return *this;
    }
    ~GpuName();

    explicit operator bool() const { return m_name != 0; }
    u32 operator*() const { return m_name; }
    bool IsOf(const std::shared_ptr<Gpu>& gpu) const { return m_gpu.lock() == gpu; }

private:
    std::weak_ptr<Gpu> m_gpu;
    Gpu::Kind m_kind{};
    u32 m_name = 0;
};

/// A part of a picture: pixels from the bottom left, the far sides excluded.
struct PixelBox {
    int m_left = 0, m_bottom = 0, m_right = 0, m_top = 0;

    static PixelBox Of(const Vec2& size) { return {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}; }
    bool IsEmpty() const { return m_right <= m_left || m_top <= m_bottom; }
    PixelBox CutTo(const PixelBox& other) const;
    PixelBox With(const PixelBox& other) const;
    void Scissor() const; // from now on nothing outside is drawn
};

/// A texture's other half on the device. Colours lie there multiplied with their alpha, and rows from the bottom.
class GpuTexture final : public Texture::Device {
public:
    /// Uploads what has changed.
    static GpuTexture& Of(const Texture& texture);

    u32 Name() const { return *m_name; }
    bool IsOpaque() const { return m_isOpaque; }
    void NeedMipmaps();

    /// Makes a target the one that is drawn into. Its depths go into the other one, which is as large, or into a buffer of its
    /// own.
    void DrawInto(bool withDepth, const Texture* depths = nullptr);
    /// The same with several samples for each pixel, which have this format, and a depth buffer. DrawInto leads there too until
    /// Resolve, after which the target shows the picture.
    void DrawIntoSamples(int samples, u32 format);
    bool Resolve(); // False when no samples were drawn into.
    void CopyToWindow() const;
    /// Copies a target over all of what is drawn into now, which has this size. Samples of a target of the same size need no
    /// Resolve before.
    void Stretch(const Vec2& size);
    void Read(Bytes& pixels) override;

private:
    GpuTexture(const Texture& texture, std::unique_ptr<DrawnPicture> picture);
    void Upload(const Texture& texture);
    void Upload(const Texture& texture, const Bytes& pixels);

    std::unique_ptr<DrawnPicture> m_picture; // null when the texture keeps its pixels
    GpuName m_name{Gpu::Kind::Texture};
    GpuName m_framebuffer, m_depth;
    GpuName m_sampledFramebuffer, m_sampledColor, m_sampledDepth;
    int m_samples = 0;
    u32 m_sampledFormat = 0;
    int m_width, m_height;
    u32 m_version = 0;
    bool m_hasMipmaps = false;
    bool m_isOpaque = false;
    bool m_isSampling = false;
    bool m_hasOwnDepth = false; // its buffer is the one in force
};

/// Reads what is drawn into now, rows from the top.
void ReadPixels(int x, int y, int width, int height, Bytes& pixels);

} // namespace engine
