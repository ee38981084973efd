/*
 * Makes pictures in memory, encodes them and decodes them again, whole, reduced, cut short or
 * damaged. Halves gives a picture whose two colours are easy to find again at any size, and
 * Progressive writes a JPEG with a chosen number of scans directly through libjpeg. The last case
 * checks how a part of a Texture is replaced.
 */
#include <cstdio>

#include <doctest/doctest.h>
#include <jpeglib.h>

#include "engine/draw/Picture.h"
#include "tests/Game.h"

using namespace engine;

namespace {

// Only borrows the bytes. A temporary given to it lives until the end of the full expression, long
// enough for a decoding call around it.
std::string_view View(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

/// Left half one colour, right half another.
Shared<Texture> Halves(int width, int height)
{
    Bytes pixels;
    for (int i = 0; i < width * height; ++i)
        for (const int part : i % width < width / 2 ? std::array{250, 20, 90, 255} : std::array{10, 200, 240, 255})
            pixels.push_back(static_cast<u8>(part));
    return MakeShared<Texture>(width, height, std::move(pixels));
}

/// A progressive picture. It can have a scan for each of the 64 frequencies.
std::string Progressive(int side, int scans)
{
    jpeg_compress_struct info{};
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    u8* bytes = nullptr;
    unsigned long count = 0;
    // libjpeg allocates the buffer itself and leaves it to the caller, hence the free below.
    // Pointer and size are final only after jpeg_finish_compress.
    jpeg_mem_dest(&info, &bytes, &count);
    info.image_width = info.image_height = static_cast<u32>(side);
    info.input_components = 1;
    info.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&info);
    std::vector<jpeg_scan_info> script;
    // Each scan takes one frequency, and the last one takes all the rest up to 63. With 18 scans
    // these are 0, 1 and so on to 16, then 17 to 63. The first has to stay alone at 0, since a
    // progressive scan may not mix frequency 0 with others.
    for (int i = 0; i < scans; ++i)
        script.push_back({1, {0}, i, i + 1 < scans || i == 0 ? i : 63, 0, 0});
    info.scan_info = script.data();
    info.num_scans = scans;
    jpeg_start_compress(&info, TRUE);
    Bytes row(static_cast<std::size_t>(side), 90);
    // The same grey row is written each time; the library moves next_scanline on, which ends the
    // loop.
    for (u8* start = row.data(); info.next_scanline < info.image_height;)
        jpeg_write_scanlines(&info, &start, 1);
    jpeg_finish_compress(&info);
    const std::string file(reinterpret_cast<char*>(bytes), count);
    jpeg_destroy_compress(&info);
    std::free(bytes);
    return file;
}

} // namespace

TEST_CASE("a progressive picture has no more scans than programs write: each takes as long as a whole picture")
{
    CHECK(DecodePicture(Progressive(64, 18)));
    CHECK_FALSE(DecodePicture(Progressive(64, 64)));
}

TEST_CASE("a picture survives PNG exactly and JPEG nearly")
{
    Game game;
    const Shared<Texture> picture = Halves(32, 16);
    const Shared<Texture> png = DecodePicture(View(EncodePng(*picture)));
    CHECK(png->Width() == 32);
    CHECK(png->Height() == 16);
    CHECK(png->Pixels() == picture->Pixels());

    const Shared<Texture> jpeg = DecodePicture(View(EncodeJpeg(*picture, 95)));
    REQUIRE(jpeg->Pixels().size() == picture->Pixels().size());
    // Red of the first pixel, green of the last one in the top row, and blue of the first one in
    // row 8: all far from the border of the two colours, where JPEG blurs.
    for (const std::size_t at : {0, 31 * 4 + 1, 8 * 32 * 4 + 2})
        CHECK(std::abs(jpeg->Pixels()[at] - picture->Pixels()[at]) < 12);
}

TEST_CASE("a picture comes no larger than it is shown, and keeps its form")
{
    Game game;
    const Shared<Texture> picture = Halves(300, 180);
    for (const Bytes& whole : {EncodePng(*picture), EncodeJpeg(*picture, 95)})
        for (const int side : {1, 50, 100, 300, 400}) {
            CAPTURE(side);
            const Shared<Texture> small = DecodeSmallPicture(View(whole), 300, side);
            // The width is at most the original 300, and the height follows it: 50 gives 50 by 30,
            // 400 stays at 300 by 180. A width of 1 would give a height of 0, so that is raised to
            // 1.
            const int width = std::min(side, 300), height = std::max(width * 180 / 300, 1);
            REQUIRE(small->Width() == width);
            REQUIRE(small->Height() == height);
            // One pixel cannot show both halves. Otherwise the middle of each half is compared by
            // its red, 250 on the left and 10 on the right.
            if (side > 1)
                for (const int x : {width / 4, width * 3 / 4})
                    CHECK(std::abs(small->Pixels()[(height / 2 * width + x) * 4] - (x < width / 2 ? 250 : 10)) < 12);
        }
}

TEST_CASE("what is no picture, is cut off, damaged or too large gives none and never harm")
{
    Game game;
    const Shared<Texture> picture = Halves(40, 24);
    CHECK_FALSE(DecodePicture(""));
    CHECK_FALSE(DecodePicture("GIF89a and more"));
    for (const Bytes& whole : {EncodePng(*picture), EncodeJpeg(*picture)}) {
        // The last argument limits the side: a width of 40 is refused at 39 and taken at 40.
        CHECK_FALSE(DecodePicture(View(whole), 39));
        CHECK(DecodePicture(View(whole), 40));
        // A file that is cut may still give a picture, but then it has the full width.
        for (std::size_t length = 0; length < whole.size(); length += 7)
            if (const Shared<Texture> cut = DecodePicture(View(whole).substr(0, length)))
                CHECK(cut->Width() == 40);
        // One byte at a time is changed, in every third place. Either outcome is accepted, as long
        // as the call comes back.
        for (std::size_t at = 0; at < whole.size(); at += 3) {
            Bytes damaged = whole;
            damaged[at] ^= 0x5a;
            DecodePicture(View(damaged));
        }
    }
    CHECK_FALSE(DecodePicture(View(EncodePng(*picture)).substr(0, 100)));
}

TEST_CASE("a part of a texture is changed in its place, and never beyond its edge")
{
    Game game;
    Texture texture(4, 3, Texture::Format::Alpha);
    const u32 version = texture.Version();
    const u8 part[] = {1, 2, 3, 4};
    texture.SetPixels(2, 1, 2, 2, part);
    // One byte a pixel and four a row: the part starts at 1 * 4 + 2 = 6, and its second row at 10.
    CHECK(texture.Pixels() == Bytes{0, 0, 0, 0, 0, 0, 1, 2, 0, 0, 3, 4});
    CHECK(texture.Version() != version);
    // Columns 3 and 4 are asked for, but the last one is 3. Below, 11 bytes are too few for 4 by 3
    // pixels.
    CHECK_THROWS(texture.SetPixels(3, 1, 2, 2, part));
    CHECK_THROWS(texture.SetPixels(Bytes(11)));
    CHECK_THROWS(Texture(0, 3));
}
