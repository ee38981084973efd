#include "engine/ui/TextMetrics.h"

#include "engine/base/Singleton.h"
#include "engine/draw/text/Directions.h"
#include "engine/draw/text/Fonts.h"
#include "engine/ui/UILabel.h"

namespace engine {

namespace {

constexpr char32_t kJoiner = 0x200d;

/// In parts of the font's size; 0 when the font lacks one of the characters.
float WidthOfRun(std::u32string_view run, int font, bool isBold)
{
    std::vector<ShapedGlyph> glyphs;
    Single<Fonts>().Shape({run, 0, font, isBold, RunsLeft(run.front())}, glyphs);
    float width = 0;
    for (const ShapedGlyph& glyph : glyphs) {
        if (glyph.m_glyph == 0)
            return 0;
        width += glyph.m_advance;
    }
    return width;
}

float MeasureAdvance(char32_t character, char32_t previous, bool isBold)
{
    Fonts& fonts = Single<Fonts>();
    if (fonts.AreMissing() || character < ' ')
        return 0;
    const int previousFont = previous >= ' ' ? fonts.FontFor(previous, -1) : -1;
    const int font = fonts.FontFor(character, previousFont);
    if (previous == kJoiner && font == previousFont)
        return 0; // It is a part of the emoji before it.
    const float alone = WidthOfRun({&character, 1}, font, isBold);
    const float before = font == previousFont && alone > 0 ? WidthOfRun({&previous, 1}, font, isBold) : 0;
    const char32_t pair[] = {previous, character};
    return before > 0 ? WidthOfRun({pair, 2}, font, isBold) - before : alone; // a pair may be kerned
}

/// The advances measured so far. Shaping is slow, and most texts repeat the same few pairs of characters.
struct KnownAdvances {
    std::unordered_map<u64, float> m_byPair;
};

float AdvanceAfter(char32_t character, char32_t previous, bool isBold)
{
    constexpr std::size_t kMostPairs = 8192;
    std::unordered_map<u64, float>& known = Single<KnownAdvances>().m_byPair;
    const u64 key = u64{character} << 32 | u64{previous} << 1 | isBold;
    if (const auto found = known.find(key); found != known.end())
        return found->second;
    if (known.size() == kMostPairs)
        known.clear();
    return known[key] = MeasureAdvance(character, previous, isBold);
}

} // namespace

TextMetrics TextMetrics::Of(const UILabel& label)
{
    const float size = static_cast<float>(label.m_fontSize);
    return {[size, isBold = label.m_isBold](
                char32_t character, char32_t previous) { return AdvanceAfter(character, previous, isBold) * size; },
        label.m_spacing, size * kLineHeight + label.m_spacing.y, label.m_fontSize, label.m_hasMarkup};
}

} // namespace engine
