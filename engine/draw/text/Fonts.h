#pragma once
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

/// One glyph of a run, measured in parts of the font's size.
struct ShapedGlyph {
    u32 m_glyph = 0;
    int m_font = 0;
    int m_character = 0; // the first one it stands for
    float m_advance = 0;
    Vec2 m_offset{0};
};

/// A glyph's picture. Places are pixels, y up, from the pen's place on the baseline.
struct GlyphPicture {
    Shared<const Texture> m_page; // null when there is nothing to see; coloured for an emoji
    Vec2 m_uvMin{0}, m_uvMax{0};
    Vec2 m_min{0}, m_max{0};
};

/// The interface's fonts, and the pictures of the glyphs that were needed so far. Main thread only.
class Fonts {
public:
    Fonts();
    ~Fonts();

    bool AreMissing() const { return m_fonts.empty(); }

    /// The font that has the character. One that reads well in any font stays with its neighbour's.
    int FontFor(char32_t character, int neighboursFont);

    /// Characters that share a font and a direction. Shape appends their glyphs.
    struct Run {
        std::span<const char32_t> m_characters;
        int m_first = 0; // the number of the first one
        int m_font = 0;
        bool m_isBold = false;
        bool m_runsLeft = false; // its glyphs come from left to right all the same
    };
    void Shape(const Run& run, std::vector<ShapedGlyph>& out);

    struct Wanted {
        u32 m_glyph = 0;
        int m_font = 0;
        bool m_isItalic = false;
        float m_size = 0; // pixels
        float m_shift = 0; // 0 to 1: where within a pixel the pen stands
    };
    GlyphPicture Picture(const Wanted& wanted);

    /// A filled pixel of a page that is in use: for lines under and through texts.
    GlyphPicture Filled();

private:
    struct Font;
    struct Page;
    struct Library;

    GlyphPicture Draw(const Wanted& wanted);
    const Page& RoomFor(Texture::Format format, int width, int height, int& x, int& y);
    Page* NewestPage(Texture::Format format) const;

    std::unique_ptr<Library> m_library;
    std::vector<std::unique_ptr<Font>> m_fonts; // regular and bold of each family, one after the other
    std::vector<std::unique_ptr<Page>> m_pages;
    std::unordered_map<u64, GlyphPicture> m_pictures;
};

} // namespace engine
