/*
 * Turns PNG and JPEG files into pixels and textures back into files, and finds PNGs that stand one
 * after another in a file. Decoding chooses the format by the first bytes, checks the size in the
 * header before it makes room for pixels, and reports failure by an empty result or null; encoding
 * throws instead. A JPEG is shrunk roughly while it is decoded, and Shrunk then averages what is
 * left down to the wanted side. The JPEG classes own the library's state, so their destructors
 * free it on each way out.
 */
#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>

#include "engine/base/Log.h"
#include "engine/draw/Picture.h"

namespace engine {

namespace {

constexpr std::string_view kPngMark = "\x89PNG\r\n\x1a\n";
constexpr std::string_view kJpegMark = "\xff\xd8\xff";
constexpr int kMostScans = 20; // programs write at most 18; a small file can name thousands, each as slow as a whole picture

bool IsTooLarge(u32 width, u32 height, int largestSide)
{
    // A negative limit would become a huge one in the cast, so it counts as 1. Refusing a side of
    // 0 also keeps ScaleTo from dividing by zero.
    const u32 most = static_cast<u32>(std::max(largestSide, 1));
    return width == 0 || height == 0 || width > most || height > most;
}

PlainPixels DecodePng(std::string_view bytes, int largestSide)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()))
        return {};
    Bytes pixels;
    bool isGood = !IsTooLarge(image.width, image.height, largestSide);
    if (isGood) {
        // The format has to be set before the size is asked for, since the macro counts its
        // channels: 3 x 2 pixels take 24 bytes.
        image.format = PNG_FORMAT_RGBA;
        pixels.resize(PNG_IMAGE_SIZE(image));
        isGood = png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr) != 0;
    }
    // Needed when the size was refused, as nothing has released the reader then. After
    // png_image_finish_read it has nothing left to do.
    png_image_free(&image);
    if (!isGood)
        return {};
    return {static_cast<int>(image.width), static_cast<int>(image.height), std::move(pixels)};
}

/// The library leaves an operation by a jump. So each operation here has only plain values on its stack.
struct JpegErrors : jpeg_error_mgr {
    JpegErrors()
    {
        // Fills in all the handlers, so our own two must come after it. The standard error_exit
        // would end the program.
        jpeg_std_error(this);
        error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegErrors*>(info->err)->m_back, 1); };
        output_message = [](j_common_ptr) {};
    }
    // Each method that can fail sets this anew before it calls the library, because a jump into a
    // method that has already returned is undefined.
    std::jmp_buf m_back;
};

class JpegReader {
public:
    JpegReader(std::string_view bytes)
    {
        m_info.err = &m_errors;
        // The library calls this while it works. At scan 21 it takes the same way out as any other
        // error.
        m_progress.progress_monitor = [](j_common_ptr info) {
            if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number > kMostScans)
                info->err->error_exit(info);
        };
        m_isGood = Begin(bytes.data(), bytes.size());
    }
    ~JpegReader() { jpeg_destroy_decompress(&m_info); }
    // The library's state points at this object's own errors and progress, which a copy would go
    // on using.
    JpegReader(const JpegReader&) = delete;

    bool IsGood() const { return m_isGood; }
    u32 Width() const { return m_info.image_width; }
    u32 Height() const { return m_info.image_height; }

    int OutputWidth() const { return static_cast<int>(m_info.output_width); }
    int OutputHeight() const { return static_cast<int>(m_info.output_height); }

    /// Has it decoded in the smallest size that is no smaller than this, in steps of an eighth.
    bool ScaleTo(int side)
    {
        if (setjmp(m_errors.m_back))
            return false;
        const u64 longer = std::max(Width(), Height());
        m_info.scale_denom = 8;
        // Eighths, rounded up and at most 8. For a longer side of 4000 and a wanted one of 900
        // this is (7200 + 3999) / 4000 = 2, so 2/8 and 1000 pixels. The sum is made in 64 bits, as
        // eight times a large side may not fit in 32.
        m_info.scale_num = static_cast<u32>(std::min<u64>((static_cast<u64>(side) * 8 + longer - 1) / longer, 8));
        jpeg_calc_output_dimensions(&m_info);
        return true;
    }

    bool Read(u8* pixels)
    {
        if (setjmp(m_errors.m_back))
            return false;
        // Must follow the header, whose reading sets a default here. The fourth byte of each pixel
        // is filled as opaque.
        m_info.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&m_info);
        while (m_info.output_scanline < m_info.output_height) {
            u8* row = pixels + static_cast<std::size_t>(m_info.output_scanline) * m_info.output_width * 4;
            jpeg_read_scanlines(&m_info, &row, 1);
        }
        jpeg_finish_decompress(&m_info);
        return true;
    }

private:
    bool Begin(const char* bytes, std::size_t count)
    {
        if (setjmp(m_errors.m_back))
            return false;
        jpeg_create_decompress(&m_info);
        // Creating the decompressor clears the whole structure except for the error handler, so
        // the monitor can be set only now.
        m_info.progress = &m_progress;
        jpeg_mem_src(&m_info, reinterpret_cast<const u8*>(bytes), count);
        return jpeg_read_header(&m_info, TRUE) == JPEG_HEADER_OK;
    }

    JpegErrors m_errors;
    jpeg_decompress_struct m_info{};
    jpeg_progress_mgr m_progress{};
    bool m_isGood = false;
};

PlainPixels DecodeJpeg(std::string_view bytes, int largestSide, int shownSide)
{
    JpegReader reader(bytes);
    // The order matters: the width and height mean something only after a good header, and ScaleTo
    // divides by the longer one.
    if (!reader.IsGood() || IsTooLarge(reader.Width(), reader.Height(), largestSide) || !reader.ScaleTo(shownSide))
        return {};
    const int width = reader.OutputWidth(), height = reader.OutputHeight();
    Bytes pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
    if (!reader.Read(pixels.data()))
        return {};
    return {width, height, std::move(pixels)};
}

Shared<Texture> Shrunk(const Shared<Texture>& picture, int side)
{
    const int width = picture->Width(), height = picture->Height(), longer = std::max(width, height);
    if (longer <= side)
        return picture;
    // The longer side becomes the wanted one and the other follows: 300 x 100 for 100 gives 100 x
    // 33. A very thin picture keeps at least one pixel.
    const auto scaled = [&](int length) { return std::max(static_cast<int>(i64{length} * side / longer), 1); };
    return MakeShared<Texture>(
        scaled(width), scaled(height), ScaledPixels(*picture, 0, 0, width, height, scaled(width), scaled(height)));
}

class JpegWriter {
public:
    JpegWriter()
    {
        m_info.err = &m_errors;
        jpeg_create_compress(&m_info);
    }
    ~JpegWriter()
    {
        jpeg_destroy_compress(&m_info);
        std::free(m_bytes);
    }
    JpegWriter(const JpegWriter&) = delete;

    bool Write(int width, int height, bool isGrey, const u8* pixels, int quality)
    {
        if (setjmp(m_errors.m_back))
            return false;
        // With a null address the library makes the memory itself and enlarges it as needed, which
        // is why the destructor frees it.
        jpeg_mem_dest(&m_info, &m_bytes, &m_count);
        m_info.image_width = static_cast<u32>(width);
        m_info.image_height = static_cast<u32>(height);
        m_info.input_components = isGrey ? 1 : 4;
        m_info.in_color_space = isGrey ? JCS_GRAYSCALE : JCS_EXT_RGBX;
        // The defaults depend on the colour space above and reset the tables that the quality
        // sets, so it must stand between the two.
        jpeg_set_defaults(&m_info);
        jpeg_set_quality(&m_info, std::clamp(quality, 1, 100), TRUE);
        jpeg_start_compress(&m_info, TRUE);
        while (m_info.next_scanline < m_info.image_height) {
            u8* row = const_cast<u8*>(pixels) + static_cast<std::size_t>(m_info.next_scanline) * m_info.image_width *
                                                    static_cast<std::size_t>(m_info.input_components);
            jpeg_write_scanlines(&m_info, &row, 1);
        }
        jpeg_finish_compress(&m_info);
        return true;
    }
    // Only after Write has returned true: the library stores the final address and length when it
    // finishes.
    Bytes Written() const { return Bytes(m_bytes, m_bytes + m_count); }

private:
    JpegErrors m_errors;
    jpeg_compress_struct m_info{};
    u8* m_bytes = nullptr;
    unsigned long m_count = 0;
};

[[noreturn]] void CannotEncode(const Texture& picture, std::string_view why)
{
    throw std::runtime_error(Format("the picture '{0}' of {1} x {2} pixels could not be encoded: {3}", picture.Name(),
        picture.Width(), picture.Height(), why));
}

} // namespace

Shared<Texture> DecodePicture(std::string_view bytes, int largestSide)
{
    // With both limits equal, a picture that is accepted is already small enough, so it keeps its
    // size.
    return DecodeSmallPicture(bytes, largestSide, largestSide);
}

// A PNG comes in full size whatever shownSide is, and a JPEG may still be somewhat larger than it.
// Callers who need the exact side must shrink the result.
PlainPixels DecodePixels(std::string_view file, int largestSide, int shownSide)
{
    return file.starts_with(kPngMark)    ? DecodePng(file, largestSide)
           : file.starts_with(kJpegMark) ? DecodeJpeg(file, largestSide, shownSide)
                                         : PlainPixels();
}

/// Each picture is its mark and pieces of a length, a name, the content and a check sum. The first piece begins with the size.
std::vector<PngPlace> FindPngs(std::string_view file)
{
    // Around each content stand 4 bytes each of length, name and check sum; the first piece begins
    // after the 8 bytes of the mark.
    constexpr std::size_t kAround = 12, kFirstPiece = 8;
    const auto number = [&](std::size_t at) {
        u32 value = 0;
        // The highest byte comes first: 0, 0, 1, 0 is 256.
        for (const char byte : file.substr(at, 4))
            value = value << 8 | static_cast<u8>(byte);
        return value;
    };
    std::vector<PngPlace> found;
    while (file.starts_with(kPngMark)) {
        std::size_t end = kFirstPiece;
        for (bool isLast = false; !isLast; end += kAround + number(end)) {
            // The end stays within the file, so these subtractions can't wrap, while a sum with a
            // huge length might. The first test also makes sure that the length can be read. A
            // first piece with 13 bytes of content moves the end from 8 to 33.
            if (file.size() - end < kAround || file.size() - end - kAround < number(end))
                return found; // it is cut off
            isLast = file.substr(end + 4, 4) == "IEND";
        }
        // Width and height are the first 8 bytes of the content, so a shorter first piece has
        // none. Pictures found before this one are still returned.
        if (number(kFirstPiece) < 8 || number(kFirstPiece + 8) > 0xFFFF || number(kFirstPiece + 12) > 0xFFFF)
            return found;
        found.push_back(
            {file.substr(0, end), static_cast<int>(number(kFirstPiece + 8)), static_cast<int>(number(kFirstPiece + 12))});
        file.remove_prefix(end);
    }
    return found;
}

Shared<Texture> DecodeSmallPicture(std::string_view bytes, int largestSide, int shownSide)
{
    PlainPixels read = DecodePixels(bytes, largestSide, shownSide);
    if (read.m_bytes.empty())
        return nullptr;
    return Shrunk(MakeShared<Texture>(read.m_width, read.m_height, std::move(read.m_bytes)), shownSide);
}

Bytes ScaledPixels(const Texture& picture, int left, int top, int width, int height, int newWidth, int newHeight)
{
    const u8* source = picture.Pixels().data();
    Bytes pixels;
    pixels.reserve(static_cast<std::size_t>(newWidth) * static_cast<std::size_t>(newHeight) * 4);
    for (int y = 0; y < newHeight; ++y)
        for (int x = 0; x < newWidth; ++x) {
            // Each new pixel is the mean of a block. From 5 columns to 2 the blocks hold 2 and 3,
            // so no column is lost or counted twice. When enlarging, a block would be empty and
            // gets one pixel: from 2 to 4 the columns are 0, 0, 1, 1. The source must have four
            // bytes for each pixel.
            const int firstRow = y * height / newHeight, firstColumn = x * width / newWidth;
            const int rows = std::max((y + 1) * height / newHeight - firstRow, 1),
                      columns = std::max((x + 1) * width / newWidth - firstColumn, 1);
            i64 sum[4] = {};
            for (int row = 0; row < rows; ++row)
                for (int i = 0; i < columns * 4; ++i)
                    sum[i % 4] += source[((top + firstRow + row) * picture.Width() + left + firstColumn) * 4 + i];
            for (const i64 channel : sum)
                pixels.push_back(static_cast<u8>(channel / (rows * columns)));
        }
    return pixels;
}

Bytes EncodePng(const Texture& picture, bool withAlpha)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<u32>(picture.Width());
    image.height = static_cast<u32>(picture.Height());
    const bool isColored = picture.PixelFormat() == Texture::Format::Rgba;
    image.format = !isColored ? PNG_FORMAT_GRAY : withAlpha ? PNG_FORMAT_RGBA : PNG_FORMAT_RGB;
    Bytes packed;
    // The library would take the bytes as they lie, three for each pixel, so the fourth has to go
    // first.
    if (isColored && !withAlpha)
        for (std::size_t i = 0; i < picture.Pixels().size(); i += 4)
            packed.insert(packed.end(), &picture.Pixels()[i], &picture.Pixels()[i] + 3);
    const Bytes& pixels = packed.empty() ? picture.Pixels() : packed;
    // An upper bound, so one call is enough. The library then puts the true length into count, and
    // the rest is cut off.
    png_alloc_size_t count = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes written(count);
    if (!png_image_write_to_memory(&image, written.data(), &count, 0, pixels.data(), 0, nullptr))
        CannotEncode(picture, image.message);
    written.resize(count);
    written.shrink_to_fit();
    return written;
}

Bytes EncodeJpeg(const Texture& picture, int quality)
{
    JpegWriter writer;
    // Alpha pictures are written as grey, one byte for each pixel. Colours lose their alpha, as
    // the writer skips the fourth byte.
    if (!writer.Write(
            picture.Width(), picture.Height(), picture.PixelFormat() == Texture::Format::Alpha, picture.Pixels().data(), quality))
        CannotEncode(picture, "the library gave up");
    return writer.Written();
}

} // namespace engine
