/*
 * Finds the installed fonts, turns runs of characters into placed glyphs with HarfBuzz, and draws
 * those glyphs with FreeType into shared texture pages. FontFor gives a font index, Shape turns a
 * run in that font into glyph numbers, and Picture takes glyph and index and tells where the
 * pixels lie. Picture asks its map first; on a miss Draw makes the ink and RoomFor finds it a
 * place. Glyph numbers mean something only together with the font index that Shape returned with
 * them. Indices come in pairs, the regular font at an even one and its bold at the next.
 */
#include "engine/draw/text/Fonts.h"

#include <cmath>

#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/Log.h"
#include "engine/draw/Picture.h"

namespace engine {

namespace {

/// Where Debian's packages put them. A character is looked for in each family, in this order.
struct FontFiles {
    const char* m_regular;
    const char* m_bold; // empty for one that has none
    const char* m_family; // in a collection of several; else empty
    bool m_hasFixedWidths; // its glyphs stand on whole pixels
    const char* m_package; // empty for one that is only a help
};
// A missing family is left out, which moves the indices of those behind it. Picture's key has four
// bits for an index, enough for eight families.
constexpr FontFiles kFamilies[] = {
    {"/usr/share/fonts/truetype/manrope/Manrope-Medium.ttf", "/usr/share/fonts/truetype/manrope/Manrope-ExtraBold.ttf", "", false,
        "fonts-manrope"},
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
        "Noto Sans CJK SC", true, "fonts-noto-cjk"},
    {"/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", "", "", true, "fonts-noto-color-emoji"},
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", "", false, ""},
};

constexpr int kPageSize = 1024, kColoredPageSize = 512;
// Pages of both formats count together.
constexpr std::size_t kMostPages = 8;
constexpr int kGap = 1; // between glyphs, so that none bleeds into another
// The filled square in a page's corner is three pixels wide, so its middle pixel has filled
// neighbours on all sides and smooth sampling there stays full.
constexpr int kFilledSize = 3;
constexpr float kLargestPicture = 256; // larger glyphs are stretched
// Picture's key has three bits for the shift, so this may not go above 8.
constexpr int kShifts = 4; // places within a pixel that get a picture of their own
constexpr double kSlant = 0.2;

/// No ligatures: who asks for the place of a character finds it.
constexpr hb_feature_t kOneGlyphEach[] = {
    {HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};

/// Quotation marks, dashes and dots that Chinese and Latin texts share.
bool FitsAnyFont(char32_t character)
{
    return character == ' ' || character == 0xb7 || character == 0x2013 || character == 0x2014 ||
           (character >= 0x2018 && character <= 0x201d) || character == 0x2026;
}

/// Many emoji are put together of several characters, some of which are plain signs by themselves. Emoji fonts have digits
/// and spaces too, which are as wide as an emoji.
bool MayBeEmoji(char32_t character) { return character > 0xff; }

/// A glyph that has been drawn. Its place is that of a GlyphPicture.
struct Ink {
    Texture::Format m_format = Texture::Format::Alpha;
    int m_width = 0, m_height = 0;
    Bytes m_pixels;
    Vec2 m_min{0}, m_max{0};
};

// Gives the glyph's coverage, a byte per pixel with the top row first. An ink without width stands
// for failure as well as for a glyph without pixels, such as a space.
Ink DrawOutline(FT_Face face, const Fonts::Wanted& wanted)
{
    // FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel: size 16.5 becomes
    // 1056.
    if (FT_Set_Char_Size(face, 0, std::lround(wanted.m_size * 64), 72, 72) ||
        FT_Load_Glyph(face, wanted.m_glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
        face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    // The outline leans around the baseline: a point 10 pixels up moves 2 to the right, one below
    // it moves left. 0x10000 is 1 in FreeType's fixed point.
    if (wanted.m_isItalic) {
        const FT_Matrix slant{0x10000, static_cast<FT_Fixed>(kSlant * 0x10000), 0, 0x10000};
        FT_Outline_Transform(&face->glyph->outline, &slant);
    }
    // Slant and shift change the outline, so both must come before it is rendered. A shift of 0.25
    // is 16 of 64 parts.
    FT_Outline_Translate(&face->glyph->outline, std::lround(wanted.m_shift * 64), 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL))
        return {};

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // The rows are copied one by one, because the bitmap's pitch may be larger than its width.
    Ink ink{Texture::Format::Alpha, width, height, Bytes(static_cast<std::size_t>(width) * static_cast<std::size_t>(height))};
    for (int row = 0; row < height; ++row)
        std::copy_n(bitmap.buffer + row * bitmap.pitch, width, ink.m_pixels.begin() + static_cast<std::ptrdiff_t>(row) * width);
    // bitmap_top counts from the baseline up to the top edge: with 12 and a height of 15 the
    // picture reaches from -3 to 12.
    ink.m_min = Vec2(face->glyph->bitmap_left, face->glyph->bitmap_top - height);
    ink.m_max = ink.m_min + Vec2(width, height);
    return ink;
}

/// The font has its pictures in one size, so they are scaled down here. Larger ones are stretched.
Ink DrawEmoji(FT_Face face, const Fonts::Wanted& wanted)
{
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, wanted.m_glyph, FT_LOAD_COLOR) ||
        face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || face->glyph->bitmap.width == 0)
        return {};
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // For pictures made for 100 pixels, size 25 gives 0.25 and size 200 gives 2.
    const float scale = wanted.m_size / static_cast<float>(face->size->metrics.y_ppem);
    const auto scaled = [&](int length) {
        // Never enlarges, and keeps at least one pixel of a very flat picture.
        return std::max(static_cast<int>(std::lround(static_cast<float>(length) * std::min(scale, 1.0f))), 1);
    };
    Ink ink{Texture::Format::Rgba, scaled(width), scaled(height)};
    // Four bytes make a pixel, so this copy is as wide as the pitch and may include padding to the
    // right of the glyph.
    const Texture whole(bitmap.pitch / 4, height, Bytes(bitmap.buffer, bitmap.buffer + height * bitmap.pitch));
    // Scaled while the colours are still multiplied with alpha, so that transparent pixels do not
    // tint the edges.
    ink.m_pixels = ScaledPixels(whole, 0, 0, width, height, ink.m_width, ink.m_height);
    // The font's colours come in another order, multiplied with their alpha.
    for (std::size_t at = 0; at < ink.m_pixels.size(); at += 4) {
        u8* pixel = &ink.m_pixels[at];
        std::swap(pixel[0], pixel[2]);
        // Undoes the multiplication: 64 at alpha 128 becomes 127. Alpha 0 is passed over, since it
        // would divide by zero.
        for (int part = 0; part < 3 && pixel[3] != 0; ++part)
            pixel[part] = static_cast<u8>(std::min(pixel[part] * 255 / pixel[3], 255));
    }
    // Rounded, so that a picture which is not stretched stands on whole pixels.
    ink.m_min = glm::round(Vec2(face->glyph->bitmap_left, face->glyph->bitmap_top - height) * scale);
    // Above scale 1 the ink keeps the font's own size and only its place grows: 100 pixels cover
    // 200 at scale 2.
    ink.m_max = ink.m_min + Vec2(ink.m_width, ink.m_height) * std::max(scale, 1.0f);
    return ink;
}

} // namespace

// Must outlive the fonts, whose faces belong to m_free.
struct Fonts::Library {
    Library() { FT_Init_FreeType(&m_free); }
    ~Library()
    {
        hb_buffer_destroy(m_buffer);
        FT_Done_FreeType(m_free);
    }
    FT_Library m_free = nullptr;
    // One buffer serves all calls of Shape, which resets it first.
    hb_buffer_t* m_buffer = hb_buffer_create();
};

// Opens the same face twice, with FreeType for drawing and with HarfBuzz for measuring. Both use
// the same index in the file, so a glyph number means the same to both. When the file cannot be
// opened, m_face and m_shaper stay null.
struct Fonts::Font {
    Font(const Library& library, const char* file, std::string_view family, bool hasFixedWidths)
        : m_hasFixedWidths(hasFixedWidths)
    {
        int index = 0;
        // The number of faces is known only after the first is open, so the count starts at 1 and
        // is corrected inside.
        for (int count = 1; index < count; ++index) {
            if (FT_New_Face(library.m_free, file, index, &m_face))
                return;
            count = static_cast<int>(m_face->num_faces);
            if (family.empty() || family == m_face->family_name)
                break;
            // Leaves null behind, so that a collection without the family ends the loop with no
            // face.
            FT_Done_Face(std::exchange(m_face, nullptr));
        }
        if (!m_face)
            return;
        // The shaper keeps its own references to face and blob, so both can be given up below.
        hb_blob_t* blob = hb_blob_create_from_file(file);
        hb_face_t* face = hb_face_create(blob, static_cast<u32>(index));
        m_shaper = hb_font_create(face); // measures in the font's own units
        // HarfBuzz's scale is the units per em unless it is set. Shape divides by this: an advance
        // of 500 in a font of 1000 units is half the size.
        m_unitsPerSize = static_cast<float>(hb_face_get_upem(face));
        hb_face_destroy(face);
        hb_blob_destroy(blob);
    }
    ~Font()
    {
        hb_font_destroy(m_shaper);
        if (m_face)
            FT_Done_Face(m_face);
    }
    Font(const Font&) = delete;

    /// A font of coloured pictures, all in one size.
    bool IsColored() const { return FT_HAS_COLOR(m_face) && !FT_IS_SCALABLE(m_face); }

    bool Has(char32_t character) const
    {
        hb_codepoint_t glyph = 0;
        return m_shaper && hb_font_get_nominal_glyph(m_shaper, character, &glyph);
    }

    FT_Face m_face = nullptr;
    hb_font_t* m_shaper = nullptr;
    float m_unitsPerSize = 1;
    bool m_hasFixedWidths;
};

/// Glyphs stand in rows of about their height.
struct Fonts::Page {
    struct Row {
        int m_y = 0;
        int m_height = 0;
        // Where the next glyph starts, gap included.
        int m_used = 0;
    };

    Page(Texture::Format format)
        : m_size(format == Texture::Format::Alpha ? kPageSize : kColoredPageSize),
          m_texture(MakeShared<Texture>(m_size, m_size, format))
    {
        m_texture->SetName("glyphs");
        // Four bytes per pixel are enough for either format.
        const Bytes filled(kFilledSize * kFilledSize * 4, 255);
        m_texture->SetPixels(0, 0, kFilledSize, kFilledSize, filled.data());
    }

    /// Takes room for a glyph; false when there is none left.
    bool Place(int width, int height, int& x, int& y)
    {
        // A row takes glyphs from three quarters of its height up to all of it, so one of 20 takes
        // 15 to 20. Smaller ones would waste too much of it.
        for (Row& row : m_rows)
            if (height <= row.m_height && height * 4 >= row.m_height * 3 && row.m_used + width <= m_size)
                return Take(row, width, x, y);
        // The first row starts below the filled square.
        const int top = m_rows.empty() ? kFilledSize + kGap : m_rows.back().m_y + m_rows.back().m_height + kGap;
        if (top + height > m_size || width > m_size)
            return false;
        m_rows.push_back({top, height, 0});
        return Take(m_rows.back(), width, x, y);
    }

    // Must stay above m_texture, which is made with it.
    int m_size;
    Shared<Texture> m_texture;

private:
    static bool Take(Row& row, int width, int& x, int& y)
    {
        x = row.m_used;
        y = row.m_y;
        row.m_used += width + kGap;
        return true;
    }

    std::vector<Row> m_rows;
};

// Adds two fonts for each family that has a regular one, so that adding 1 to a regular index is
// always valid.
Fonts::Fonts() : m_library(std::make_unique<Library>())
{
    for (const FontFiles& files : kFamilies) {
        auto regular = std::make_unique<Font>(*m_library, files.m_regular, files.m_family, files.m_hasFixedWidths);
        if (!regular->m_face) {
            if (*files.m_package)
                Log::Warning("A font is missing, so some texts cannot be read: install the package {0}", files.m_package);
            continue;
        }
        auto bold = std::make_unique<Font>(*m_library, files.m_bold, files.m_family, files.m_hasFixedWidths);
        // An empty or missing bold file falls back on the regular one and keeps the pairs whole.
        if (!bold->m_face)
            bold = std::make_unique<Font>(*m_library, files.m_regular, files.m_family, files.m_hasFixedWidths);
        m_fonts.push_back(std::move(regular));
        m_fonts.push_back(std::move(bold));
    }
}

// The faces go while the library still lives. It is defined here because the private types are
// complete only in this place.
Fonts::~Fonts() { m_fonts.clear(); }

// Returns the index of a regular font, provided the neighbour's is one too. A negative neighbour
// means there is none.
int Fonts::FontFor(char32_t character, int neighboursFont)
{
    if (neighboursFont >= 0) {
        const Font& neighbours = *m_fonts[static_cast<std::size_t>(neighboursFont)];
        // Next to an emoji any sign above 0xff that its font has stays there, so that a joined
        // sequence is not torn into several runs.
        if ((neighbours.IsColored() ? MayBeEmoji(character) : FitsAnyFont(character)) && neighbours.Has(character))
            return neighboursFont;
    }
    for (std::size_t i = 0; i < m_fonts.size(); i += 2)
        if (m_fonts[i]->Has(character))
            return static_cast<int>(i);
    return std::max(neighboursFont, 0); // its sign for an unknown character
}

// The run's font must be a regular one; the index that goes out already includes bold.
void Fonts::Shape(const Run& run, std::vector<ShapedGlyph>& out)
{
    const int index = run.m_font + (run.m_isBold ? 1 : 0);
    const Font& shaped = *m_fonts.at(static_cast<std::size_t>(index));
    hb_buffer_t* buffer = m_library->m_buffer;
    hb_buffer_reset(buffer);
    const int length = static_cast<int>(run.m_characters.size());
    // Clusters count from the start of the span, so m_first is added below: cluster 2 of a run
    // that begins at 10 is character 12.
    hb_buffer_add_utf32(buffer, reinterpret_cast<const u32*>(run.m_characters.data()), length, 0, length);
    // Needed for the script; the direction is the caller's and replaces the guessed one.
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, run.m_runsLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_shape(shaped.m_shaper, buffer, kOneGlyphEach, std::size(kOneGlyphEach));

    u32 count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    const float size = 1 / shaped.m_unitsPerSize;
    for (u32 i = 0; i < count; ++i)
        out.push_back({glyphs[i].codepoint, index, run.m_first + static_cast<int>(glyphs[i].cluster),
            static_cast<float>(places[i].x_advance) * size, Vec2(places[i].x_offset, places[i].y_offset) * size});
}

// Rounds size and shift so that similar wishes share a picture, then moves and stretches a copy of
// it. Empty results are kept too, so a glyph that cannot be drawn is not tried again.
GlyphPicture Fonts::Picture(const Wanted& wanted)
{
    const Font& font = *m_fonts.at(static_cast<std::size_t>(wanted.m_font));
    const float size = std::clamp(wanted.m_size, 1.0f, kLargestPicture);
    const int shifts = font.m_hasFixedWidths ? 1 : kShifts;
    // With four shifts 0.3 gives 1, a quarter pixel. 0.9 gives 4, which is shift 0 in the next
    // pixel.
    const int nearest = static_cast<int>(std::lround(wanted.m_shift * static_cast<float>(shifts)));
    const int shift = nearest % shifts;
    // From the top: glyph, size in 64ths, font, shift and slant. The largest size is 16384, which
    // ends well below the glyph's bits.
    const u64 key = static_cast<u64>(wanted.m_glyph) << 32 | static_cast<u64>(std::lround(size * 64)) << 8 |
                    static_cast<u64>(wanted.m_font) << 4 | static_cast<u64>(shift) << 1 | static_cast<u64>(wanted.m_isItalic);
    auto found = m_pictures.find(key);
    if (found == m_pictures.end()) {
        const GlyphPicture drawn =
            Draw({wanted.m_glyph, wanted.m_font, wanted.m_isItalic, size, static_cast<float>(shift) / kShifts});
        found = m_pictures.emplace(key, drawn).first; // after Draw, which may have emptied the map
    }
    GlyphPicture picture = found->second;
    // Size 512 uses the picture for 256 at twice its measures.
    if (wanted.m_size > kLargestPicture) {
        picture.m_min *= wanted.m_size / size;
        picture.m_max *= wanted.m_size / size;
    }
    picture.m_min.x += static_cast<float>(nearest / shifts); // the next pixel was nearer
    picture.m_max.x += static_cast<float>(nearest / shifts);
    return picture;
}

GlyphPicture Fonts::Draw(const Wanted& wanted)
{
    const Font& font = *m_fonts[static_cast<std::size_t>(wanted.m_font)];
    const Ink ink = font.IsColored() ? DrawEmoji(font.m_face, wanted) : DrawOutline(font.m_face, wanted);
    // An alpha glyph within these limits fits on an empty page.
    if (ink.m_width == 0 || ink.m_height == 0 || ink.m_width > kPageSize || ink.m_height > kPageSize / 2)
        return {};
    int x = 0, y = 0;
    const Page& page = RoomFor(ink.m_format, ink.m_width, ink.m_height, x, y);
    page.m_texture->SetPixels(x, y, ink.m_width, ink.m_height, ink.m_pixels.data());
    const float side = static_cast<float>(page.m_size);
    // Pixel rows count from the top, texture places from the bottom: a glyph 20 high at y 4 of
    // 1024 reaches from 1000 to 1020.
    return {page.m_texture, Vec2(x, page.m_size - y - ink.m_height) / side, Vec2(x + ink.m_width, page.m_size - y) / side,
        ink.m_min, ink.m_max};
}

const Fonts::Page& Fonts::RoomFor(Texture::Format format, int width, int height, int& x, int& y)
{
    // Older pages are not searched again, even if they have gaps.
    Page* newest = NewestPage(format);
    if (newest && newest->Place(width, height, x, y))
        return *newest;
    if (m_pages.size() == kMostPages) { // texts that show the old ones keep them
        m_pages.clear();
        // These hold the old textures as well, which would stay in memory if only the pages went.
        m_pictures.clear();
    }
    m_pages.push_back(std::make_unique<Page>(format));
    m_pages.back()->Place(width, height, x, y);
    return *m_pages.back();
}

Fonts::Page* Fonts::NewestPage(Texture::Format format) const
{
    const auto found = std::find_if(
        m_pages.rbegin(), m_pages.rend(), [&](const auto& page) { return page->m_texture->PixelFormat() == format; });
    return found == m_pages.rend() ? nullptr : found->get();
}

GlyphPicture Fonts::Filled()
{
    const Page* page = NewestPage(Texture::Format::Alpha);
    if (!page)
        page = m_pages.emplace_back(std::make_unique<Page>(Texture::Format::Alpha)).get();
    // Both corners are the same point, so the picture can be stretched to any size and stays
    // filled.
    const Vec2 middle = Vec2(kFilledSize / 2.0f, kPageSize - kFilledSize / 2.0f) / static_cast<float>(kPageSize);
    return {page->m_texture, middle, middle, Vec2(0), Vec2(1)};
}

} // namespace engine
