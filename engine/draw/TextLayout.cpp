#include "engine/draw/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/base/Letters.h"
#include "engine/base/Singleton.h"
#include "engine/draw/text/Directions.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/LineBreaks.h"
#include "engine/draw/text/Markup.h"
#include "engine/draw/text/NearestCaret.h"

namespace engine {

namespace {

constexpr float kBaseline = 1; // below the line's top, in parts of the font's size
constexpr float kUnderline = 0.12f, kStrike = -0.28f; // below the baseline
constexpr float kLineWidth = 0.06f;
constexpr float kSpaceWidth = 0.25f;
constexpr float kReadablePart = 0.65f; // of the size that a text is meant to have

struct TextState {
    float m_scale = 1;
};

/// One glyph or several that belong together, such as a letter with its accents.
struct Cluster {
    int m_character = 0; // the first one
    int m_firstGlyph = 0;
    int m_glyphCount = 0;
    float m_width = 0; // in parts of the font's size
};

struct Line {
    int m_first = 0; // clusters
    int m_end = 0;
    float m_width = 0; // units, without the spaces at its end
    bool m_isWrapped = false;
    bool m_runsLeft = false;
};

/// One text is set at a time, in the memory of the last one: the rows of a list change theirs while it scrolls.
struct Workspace {
    std::vector<TextCharacter> m_characters;
    std::vector<char32_t> m_codes;
    std::vector<ShapedGlyph> m_glyphs;
    std::vector<Cluster> m_clusters;
    std::vector<Line> m_lines;
    std::vector<int> m_order; // the clusters of one line as they stand, from left to right
};

/// A text whose glyphs are known but not yet where they stand.
class ShapedText {
public:
    ShapedText(std::string_view text, const TextStyle& style) : m_style(style)
    {
        ReadMarkup(text, style.m_hasMarkup, m_characters);
        m_deepest = FindDirections(m_characters);
        m_glyphs.clear();
        m_clusters.clear();
        Fonts& fonts = Single<Fonts>();
        if (fonts.AreMissing())
            m_characters.clear();
        std::vector<char32_t>& codes = m_work.m_codes;
        codes.clear();
        for (const TextCharacter& character : m_characters)
            codes.push_back(character.m_code == '\t' ? U' ' : character.m_code);

        if (style.m_smallestSize > 0) // Smaller letters save none of the text's own lines.
            m_ownLines = 1 + static_cast<int>(std::ranges::count(codes, U'\n'));
        const int count = static_cast<int>(codes.size());
        const auto code = [&](int i) { return codes[static_cast<std::size_t>(i)]; };
        for (int first = 0, font = -1; first < count;) {
            if (code(first) == '\n') {
                m_clusters.push_back({first});
                ++first;
                continue;
            }
            font = fonts.FontFor(code(first), font);
            int end = first + 1;
            while (end < count && code(end) != '\n' && IsBold(end) == IsBold(first) && Level(end) == Level(first) &&
                   fonts.FontFor(code(end), font) == font)
                ++end;
            const std::size_t firstGlyph = m_glyphs.size(), firstCluster = m_clusters.size();
            const auto run = std::span(codes).subspan(static_cast<std::size_t>(first), static_cast<std::size_t>(end - first));
            fonts.Shape({run, first, font, IsBold(first), RunsLeft(first)}, m_glyphs);
            AddClusters(firstGlyph);
            if (RunsLeft(first)) // Clusters come in the order in which they are read.
                std::reverse(m_clusters.begin() + static_cast<std::ptrdiff_t>(firstCluster), m_clusters.end());
            first = end;
        }
    }

    /// Drops the line breaks at the text's end. False without any.
    bool DropEmptyEnd()
    {
        const int before = m_ownLines;
        for (; EndsWithNewLine(); --m_ownLines) {
            m_characters.pop_back();
            m_clusters.pop_back();
        }
        return m_ownLines != before;
    }

    /// Puts spaces in the place of the text's own line breaks, one for those that follow one another. False without any.
    bool JoinLines()
    {
        bool hasJoined = false, isAfterBreak = false;
        for (Cluster& cluster : m_clusters) {
            char32_t& code = m_characters[static_cast<std::size_t>(cluster.m_character)].m_code;
            const bool isBreak = code == '\n';
            if (isBreak) {
                code = ' ';
                cluster.m_width = isAfterBreak ? 0 : kSpaceWidth;
            }
            hasJoined |= isBreak;
            isAfterBreak = isBreak;
        }
        m_deepest = FindDirections(m_characters); // Now the lines follow one another in the direction of the first.
        return hasJoined;
    }

    /// Finds where lines end at this font size. False when the text does not fit.
    bool Wrap(float size)
    {
        m_size = size;
        m_lines.clear();
        const int count = static_cast<int>(m_clusters.size());
        m_widest = 0;
        for (int first = 0; first < count || (first == count && EndsWithNewLine());) {
            if (!HasRoomForLine())
                return false;
            const Line line = NextLine(first);
            m_lines.push_back(line);
            m_widest = std::max(m_widest, IsStretched(line) ? m_style.m_maxWidth : line.m_width);
            first = line.m_end;
            if (first < count && CodeOf(first) == '\n')
                ++first;
            else if (first == count)
                break;
        }
        return true;
    }

    float Size() const { return m_size; }

    void Place(TextLayout& layout) const
    {
        layout.m_glyphs.clear();
        layout.m_lines = static_cast<int>(m_lines.size());
        layout.m_fontSize = static_cast<int>(m_size);
        layout.m_size = {
            m_widest, static_cast<float>(m_lines.size()) * LineHeight() - (m_lines.empty() ? 0 : m_style.m_spacing.y)};
        layout.m_glyphs.reserve(m_glyphs.size());
        for (int i = 0; i < layout.m_lines; ++i)
            PlaceLine(i, layout);
    }

    Vec2 Caret(int byte) const
    {
        Vec2 place(0);
        for (int i = 0; i < static_cast<int>(m_lines.size()); ++i) {
            const Line& line = m_lines[static_cast<std::size_t>(i)];
            int at = line.m_first;
            while (at < line.m_end && Character(at).m_index < byte)
                ++at;
            place = {CaretBefore(at, line), -static_cast<float>(i) * LineHeight()};
            if (at < line.m_end)
                return place;
            if (line.m_end < static_cast<int>(m_clusters.size()) && Character(line.m_end).m_index >= byte && !line.m_isWrapped)
                return place;
        }
        return place;
    }

private:
    bool IsBold(int character) const
    {
        return m_style.m_isBold || m_characters[static_cast<std::size_t>(character)].m_look.m_isBold;
    }
    int Level(int character) const { return m_characters[static_cast<std::size_t>(character)].m_level; }
    bool RunsLeft(int character) const { return Level(character) % 2 != 0; }
    const Cluster& At(int cluster) const { return m_clusters[static_cast<std::size_t>(cluster)]; }
    const TextCharacter& Character(int cluster) const { return m_characters[static_cast<std::size_t>(At(cluster).m_character)]; }
    char32_t CodeOf(int cluster) const { return Character(cluster).m_code; }
    float Width(int cluster) const { return At(cluster).m_width * m_size + m_style.m_spacing.x; }
    float LineHeight() const { return m_size * kLineHeight + m_style.m_spacing.y; }
    bool EndsWithNewLine() const { return !m_clusters.empty() && m_characters.back().m_code == '\n'; }

    void AddClusters(std::size_t firstGlyph)
    {
        for (std::size_t i = firstGlyph; i < m_glyphs.size(); ++i) {
            const ShapedGlyph& glyph = m_glyphs[i];
            if (i == firstGlyph || glyph.m_character != m_clusters.back().m_character)
                m_clusters.push_back({glyph.m_character, static_cast<int>(i)});
            ++m_clusters.back().m_glyphCount;
            m_clusters.back().m_width += glyph.m_advance;
        }
    }

    bool HasRoomForLine() const
    {
        const int lines = static_cast<int>(m_lines.size());
        if (m_style.m_maxLines > 0 && m_ownLines <= m_style.m_maxLines && lines >= m_style.m_maxLines)
            return false;
        // The last line needs no more than the letters do: a box of the font's own size holds one.
        return m_style.m_maxHeight <= 0 || static_cast<float>(lines) * LineHeight() + m_size <= m_style.m_maxHeight + 0.5f;
    }

    Line NextLine(int first) const
    {
        Line line{.m_first = first, .m_end = first};
        int breakAt = -1;
        float width = 0, widthAtBreak = 0, seenWidth = 0;
        const int count = static_cast<int>(m_clusters.size());
        line.m_runsLeft = first < count && Character(first).m_lineRunsLeft;
        int at = first;
        for (; at < count && CodeOf(at) != '\n'; ++at) {
            if (at > first && MayBreakBetween(CodeOf(at - 1), CodeOf(at))) {
                breakAt = at;
                widthAtBreak = seenWidth;
            }
            width += Width(at);
            if (IsSpace(CodeOf(at)))
                continue; // spaces may hang over the edge
            if (m_style.m_maxWidth > 0 && width - m_style.m_spacing.x > m_style.m_maxWidth + 0.01f && at > first) {
                line.m_isWrapped = true;
                const bool hasBreak = breakAt > 0;
                line.m_end = hasBreak ? breakAt : at;
                line.m_width = hasBreak ? widthAtBreak : seenWidth;
                return line;
            }
            seenWidth = width - m_style.m_spacing.x;
        }
        line.m_end = at;
        line.m_width = seenWidth;
        if (line.m_runsLeft) // The caret behind the last space stays in its field.
            line.m_width = std::max(seenWidth, std::min(width - m_style.m_spacing.x, m_style.m_maxWidth));
        return line;
    }

    bool IsStretched(const Line& line) const { return m_style.m_align == TextAlign::Justified && line.m_isWrapped; }

    float Indent(const Line& line) const
    {
        const float room = std::max(m_widest - line.m_width, 0.0f);
        return m_style.m_align == TextAlign::Center ? room / 2 : m_style.m_align == TextAlign::Right ? room : 0;
    }

    /// Finds the order in which the line's clusters stand, and returns where the first one begins.
    float Arrange(const Line& line) const
    {
        std::vector<int>& order = m_work.m_order;
        order.resize(static_cast<std::size_t>(line.m_end - line.m_first));
        std::iota(order.begin(), order.end(), line.m_first);
        float begin = Indent(line);
        if (m_deepest == 0)
            return begin;
        // The spaces at the line's end go with the text, whatever stands before them.
        for (int at = line.m_end; at > line.m_first && IsSpace(CodeOf(at - 1)); --at)
            m_characters[static_cast<std::size_t>(At(at - 1).m_character)].m_level = line.m_runsLeft ? 1 : 0;
        for (int level = m_deepest; level > 0; --level) {
            const auto isWithin = [&](int cluster) { return Level(At(cluster).m_character) >= level; };
            for (auto first = order.begin(), end = first; first != order.end(); first = end) {
                first = std::find_if(first, order.end(), isWithin);
                end = std::find_if_not(first, order.end(), isWithin);
                std::reverse(first, end);
            }
        }
        if (line.m_runsLeft) // Spaces at its end may hang over the edge on the left, too.
            begin = std::accumulate(order.begin(), order.end(), begin + line.m_width + m_style.m_spacing.x,
                [&](float place, int cluster) { return place - Width(cluster); });
        return begin;
    }

    /// Where a caret stands before a cluster of the line, or at its end.
    float CaretBefore(int cluster, const Line& line) const
    {
        float x = Arrange(line);
        if (line.m_first == line.m_end)
            return x;
        const int beside = std::min(cluster, line.m_end - 1);
        for (auto at = m_work.m_order.begin(); *at != beside; ++at)
            x += Width(*at);
        return RunsLeft(At(beside).m_character) == (beside == cluster) ? x + Width(beside) : x;
    }

    /// What a justified line adds at each place where it could also have ended.
    float Stretch(const Line& line) const
    {
        if (!IsStretched(line))
            return 0;
        int places = 0;
        for (int at = line.m_first + 1; at < line.m_end; ++at)
            places += MayBreakBetween(CodeOf(at - 1), CodeOf(at));
        return places > 0 ? (m_style.m_maxWidth - line.m_width) / static_cast<float>(places) : 0;
    }

    void PlaceLine(int index, TextLayout& layout) const
    {
        const Line& line = m_lines[static_cast<std::size_t>(index)];
        const float scale = TextScale();
        const float baseline = std::round((static_cast<float>(index) * LineHeight() + m_size * kBaseline) * scale);
        const float stretch = Stretch(line);
        float pen = Arrange(line) * scale;
        for (const int at : m_work.m_order) {
            const bool isApart = stretch > 0 && at > line.m_first && MayBreakBetween(CodeOf(at - 1), CodeOf(at));
            const float gap = isApart ? stretch * scale : 0; // It lies towards what is read before.
            const bool runsLeft = RunsLeft(At(at).m_character);
            PlaceCluster(at, Vec2(pen + (runsLeft ? 0 : gap), -baseline), layout);
            pen += Width(at) * scale + gap;
        }
    }

    /// Pictures stand on whole pixels, so that a text that is not scaled is as sharp as its font.
    void PlaceCluster(int cluster, Vec2 pen, TextLayout& layout) const
    {
        const TextLook& look = Character(cluster).m_look;
        const float scale = TextScale(), pixels = m_size * scale;
        float x = pen.x;
        for (int i = 0; i < At(cluster).m_glyphCount; ++i) {
            const ShapedGlyph& shaped = m_glyphs[static_cast<std::size_t>(At(cluster).m_firstGlyph + i)];
            const Vec2 place(x + shaped.m_offset.x * pixels, std::round(pen.y + shaped.m_offset.y * pixels));
            const GlyphPicture picture =
                Single<Fonts>().Picture({shaped.m_glyph, shaped.m_font, look.m_isItalic, pixels, place.x - std::floor(place.x)});
            const Vec2 whole(std::floor(place.x), place.y);
            if (picture.m_page)
                Add(picture, whole + picture.m_min, whole + picture.m_max, cluster, pen.y, layout);
            x += shaped.m_advance * pixels;
        }
        const auto addLine = [&](float below) {
            const float thickness = std::max(std::round(kLineWidth * pixels), 1.0f);
            const float top = std::round(pen.y - below * pixels);
            Add(Single<Fonts>().Filled(), {std::floor(pen.x), top - thickness}, {std::floor(pen.x + Width(cluster) * scale), top},
                cluster, pen.y, layout);
        };
        if (look.m_isUnderlined)
            addLine(kUnderline);
        if (look.m_isStruck)
            addLine(kStrike);
    }

    void Add(const GlyphPicture& picture, Vec2 min, Vec2 max, int cluster, float baseline, TextLayout& layout) const
    {
        const TextCharacter& character = Character(cluster);
        const float scale = TextScale();
        Glyph glyph{min / scale, max / scale, picture.m_uvMin, picture.m_uvMax};
        if (character.m_look.m_hasColor) {
            glyph.m_top = character.m_look.m_color;
            glyph.m_top.a *= m_style.m_color.a;
            glyph.m_bottom = glyph.m_top;
        } else {
            glyph.m_top = Shade(max.y - baseline);
            glyph.m_bottom = Shade(min.y - baseline);
        }
        if (picture.m_page->PixelFormat() == Texture::Format::Rgba) // An emoji has colours of its own.
            for (Color* color : {&glyph.m_top, &glyph.m_bottom})
                *color = {1, 1, 1, color->a};
        glyph.m_index = character.m_index;
        glyph.m_page = picture.m_page;
        layout.m_glyphs.push_back(std::move(glyph));
    }

    /// The gradient's colour so many pixels above the baseline. It runs over the height of capital letters.
    Color Shade(float above) const
    {
        const float part = std::clamp(1 - above / (0.75f * m_size * TextScale()), 0.0f, 1.0f);
        const Color &top = m_style.m_color, &bottom = m_style.m_gradientBottom;
        return {std::lerp(top.r, bottom.r, part), std::lerp(top.g, bottom.g, part), std::lerp(top.b, bottom.b, part),
            std::lerp(top.a, bottom.a, part)};
    }

    const TextStyle& m_style;
    Workspace& m_work = Single<Workspace>();
    std::vector<TextCharacter>& m_characters = m_work.m_characters;
    std::vector<ShapedGlyph>& m_glyphs = m_work.m_glyphs;
    std::vector<Cluster>& m_clusters = m_work.m_clusters;
    std::vector<Line>& m_lines = m_work.m_lines;
    u8 m_deepest = 0; // the highest level
    int m_ownLines = 0;
    float m_size = 0;
    float m_widest = 0;
};

/// Wraps at the largest size that fits. False when even the smallest one does not.
bool FitSize(ShapedText& shaped, const TextStyle& style)
{
    const int largest = std::max(style.m_fontSize, 1);
    if (shaped.Wrap(static_cast<float>(largest)))
        return true;
    int fits = std::clamp(style.m_smallestSize > 0 ? style.m_smallestSize : largest, 1, largest), tooLarge = largest;
    if (fits == largest || !shaped.Wrap(static_cast<float>(fits)))
        return false;
    while (tooLarge - fits > 1) {
        const int middle = (fits + tooLarge) / 2;
        (shaped.Wrap(static_cast<float>(middle)) ? fits : tooLarge) = middle;
    }
    return shaped.Wrap(static_cast<float>(fits));
}

/// Letters that one can read matter more than the lines in which a player has written: forty line breaks, or a few in a label
/// of one line, would make a speck of his text.
bool Fit(ShapedText& shaped, const TextStyle& style)
{
    bool fits = FitSize(shaped, style);
    if (style.m_smallestSize <= 0)
        return fits;
    const auto largest = static_cast<float>(style.m_fontSize);
    if (shaped.Size() < largest && shaped.DropEmptyEnd())
        fits = FitSize(shaped, style);
    return shaped.Size() < kReadablePart * largest && shaped.JoinLines() ? FitSize(shaped, style) : fits;
}

} // namespace

void SetTextScale(float pixelsPerUnit) { Single<TextState>().m_scale = std::clamp(pixelsPerUnit, 0.05f, 20.0f); }
float TextScale() { return Single<TextState>().m_scale; }

void LayoutText(std::string_view text, const TextStyle& style, TextLayout& layout)
{
    ShapedText shaped(text, style);
    layout.m_isCut = !Fit(shaped, style);
    shaped.Place(layout);
}

TextLayout LayoutText(std::string_view text, const TextStyle& style)
{
    TextLayout layout;
    LayoutText(text, style, layout);
    return layout;
}

Vec2 CaretPlace(std::string_view text, const TextStyle& style, int byte)
{
    ShapedText shaped(text, style);
    Fit(shaped, style);
    return shaped.Caret(byte);
}

std::size_t NearestCaret(std::string_view text, const TextStyle& style, const Vec2& place)
{
    ShapedText shaped(text, style);
    Fit(shaped, style);
    const float line = shaped.Size() * kLineHeight;
    const auto distance = [&](std::size_t byte) {
        const Vec2 away = glm::abs(shaped.Caret(static_cast<int>(byte)) - Vec2(0, line / 2) - place);
        return std::pair(std::floor(away.y / line + 0.5f), away.x); // the right line first
    };
    std::size_t nearest = 0, byte = 0;
    for (const std::string_view character : SeenCharacters(text))
        if (byte += character.size(); distance(byte) < distance(nearest))
            nearest = byte;
    return nearest;
}

} // namespace engine
